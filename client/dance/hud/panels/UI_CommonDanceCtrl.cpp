/*
 * Fills the dancers' heads and keeps the total score of idol rounds up to date. InitHeads decides
 * between a single head for the player and the list of dancers, then places the list and the total
 * to fit. Later scores come in by seat or, in IdolCompete, through a message as well, and both
 * paths end in RefreshCommonTotalScore.
 */
#include "client/dance/hud/panels/UI_CommonDanceCtrl.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/room/ClientRoom.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

/// In these rooms the player dances alone, whatever the seat.
bool IsSoloDanceRoom()
{
    const CreateRoomType type = ClientRoom::Singleton().CurrRoomInfo().roomType;
    return type == CreateRoomType::SpriteRoom || type == CreateRoomType::DanceGroupRoom;
}

} // namespace

COMPONENT(UI_CommonDanceCtrl)

void UI_CommonDanceCtrl::InitHeads()
{
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    const bool isIdol = dance && dance->IsIdolDance();
    const bool isCompete = dance && dance->Type() == eDanceGameType::IdolCompete;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();

    // Where ranks mean nothing, the list moves to the right and takes them off the screen.
    float x = 0;
    // A player who dances alone takes the first head, whatever the seat. Of these cases only a
    // DanceGroupRoom outside IdolCompete moves the list, by 70.
    if (isCompete || IsSoloDanceRoom()) {
        roleHeads[0].InitInfo(*ClientRoom::Singleton().GetSelfRoomData());
        x = !isCompete && room.roomType == CreateRoomType::DanceGroupRoom ? 70 : 0;
    } else {
        ShowDancers();
        const bool isAudience = room.meInfo && room.meInfo->roleRoomType == RoleRoomType::Audience;
        // Idol rounds stay at 0. Otherwise the list moves by 65 for an audience member or when
        // fewer than two dance. meInfo may be null, which counts as not being in the audience.
        x = !isIdol && (isAudience || room.GetDancerCount() < 2) ? 65 : 0;
    }
    m_transformList->SetLocalPosition({x, -70, 0});

    totalScoreLbl->Object().Parent()->SetActive(isIdol);
    PlaceTotalBelow(isCompete || IsSoloDanceRoom() ? 1 : static_cast<int>(room.GetDancerCount()));
    RefreshCommonTotalScore();
    if (isCompete) {
        Messenger::AddListener(MessengerEventDef::BubbleModeScoreChange, {m_shown, this, &UI_CommonDanceCtrl::onScoreChange});
        Messenger::AddListener(
            MessengerEventDef::RefreshDanceProgressRatio, {m_shown, this, &UI_CommonDanceCtrl::RefreshSelfProgressRatio});
    }
}

/// It follows the last score, so that it hides none of the dancers.
void UI_CommonDanceCtrl::PlaceTotalBelow(int heads)
{
    constexpr float kRow = 48;
    SceneObject& total = *totalScoreLbl->Object().Parent();
    // The first position is kept, since measuring from the current one would push the total
    // further up each time the heads are set up.
    m_totalHome = m_totalHome.value_or(total.LocalPosition());
    // Each unused row lifts the total by 48. With four heads and two dancers that is 2 * 48 = 96,
    // and a count of 0 is treated as 1.
    total.SetLocalPosition(
        *m_totalHome + Vec3(0, kRow * static_cast<float>(roleHeads.size() - std::clamp(heads, 1, roleHeads.size())), 0));
}

void UI_CommonDanceCtrl::RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex)
{
    // This must match InitHeads, which put the lone dancer in head 0.
    ShowScore(IsSoloDanceRoom() ? 0 : pos, score, roundIndex);
    RefreshCommonTotalScore();
}

void UI_CommonDanceCtrl::onScoreChange(i32 score, i32 totalNoteScore)
{
    // The base class takes in the score first, so that the total is worked out afterwards.
    UI_RankingPanel::onScoreChange(score, totalNoteScore);
    RefreshCommonTotalScore();
}

void UI_CommonDanceCtrl::RefreshCommonTotalScore()
{
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    if (!dance || !dance->IsIdolDance())
        return;
    // IdolNotice rounds also hand the total to ClientIdol each time it is refreshed.
    if (dance->Type() == eDanceGameType::IdolNotice)
        ClientIdol::Singleton().SetNoticeScore(TotalScore());
    totalScoreLbl->SetText(Format(Localization::Get("IdolCall"), TotalScore()));
}

} // namespace Modules::UI
