/*
 * Plays the games in which spirits are caught. CatchSpirit comes first and ends when the game's
 * window or song is there, and LeaveGame returns to the city. DecideSpin and DecideFate fix an
 * outcome beforehand, so they must be called before the player spins. AttackWitchUntil plays the
 * duel by reading the client's own arrows and song time.
 */
#include "world/tour/places/SpiritGames.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ModeDance.h"
#include "client/pets/catching/witch/AuditionWitchController.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

using Modules::UI::UIManager;

void CatchSpirit(Tour& tour, eSpiritCatchType game)
{
    // Indexed by the value of eSpiritCatchType, so the order here must follow that enum. Test has
    // a song instead of a window and does not use the table.
    static constexpr UIFlag kWindows[] = {UIFlag::ui_spirit_lottery, UIFlag::ui_spirit_sports, UIFlag::none,
        UIFlag::ui_spirit_whell_fortune, UIFlag::ui_qv_qte_shoot_spirit};
    TapWildSpirit(tour, game);
    tour.Touch("ui_spirit_game_help/btnOK");
    if (game == eSpiritCatchType::Test)
        UntilSongTime(tour, 1);
    else
        tour.UntilShown(kWindows[static_cast<std::size_t>(game)]);
}

void LeaveGame(Tour& tour, UIFlag window)
{
    // The reward is taken first, then a question is cancelled, and only then is the game's window
    // closed. The frames between give the next window time to appear.
    if (Tour::Sees("ui_item_reward"))
        TakeReceivedItems(tour);
    tour.Frames(5);
    if (Tour::Sees("UI_MessageBox/m_BtnCancel"))
        tour.Touch("UI_MessageBox/m_BtnCancel");
    tour.Frames(5);
    if (window != UIFlag::ui_spirit_whell_fortune)
        UIManager::HideUIWnd(window);
    else if (UIManager::GetUIWnd(window)) // A box with chips has ended the game.
        tour.Touch("ui_spirit_whell_fortune/btnClose");
    tour.Until("the city", [] { return Tour::Reaches("ui_spirit/btnClose"); });
}

void DecideSpin(Tour& tour)
{
    GameMsg_S2C_Sprite_DoSlotMachineRes spin;
    spin.m_nRewardLv = 1;
    spin.m_nLeftCount = 3;
    spin.m_listItems = {{301, 2}};
    tour.Answer<GameMsg_C2S_Sprite_DoSlotMachine>(spin);
    tour.Me().State<Catching>().m_tries = 1;
}

void DecideFate(Tour& tour, bool isAngel)
{
    GameMsg_S2C_Sprite_DestinyRandomRes fate;
    fate.m_bAngel = isAngel;
    fate.m_nLeftCount = 2;
    tour.Answer<GameMsg_C2S_Sprite_DestinyRandom>(fate);
    // The reply and the player's Catching state are set separately, and both must name the same
    // outcome.
    tour.Me().State<Catching>().m_isAngel = isAngel;
    tour.Me().State<Catching>().m_tries = 1;
}

void AttackWitchUntil(Tour& tour, const std::function<bool()>& isEnough)
{
    // Gives the exchange on show, or null if the round is of another kind, the duel has ended, or
    // the group is absent or hidden. It can therefore be asked at any moment of the song.
    const auto exchange = []() -> const AuditionWitchGroup* {
        const auto* round = dynamic_cast<Dance::ModeDance*>(AppInterface::GetDanceModule().DanceLogic());
        const auto* play = round ? dynamic_cast<const Dance::ArrowsPlay*>(&round->Play()) : nullptr;
        const auto* duel = play ? dynamic_cast<const Dance::AuditionWitchController*>(play->ArrowsCtrl()) : nullptr;
        const AuditionWitchGroup* group = duel && !duel->IsEnd ? duel->CurrGroup() : nullptr;
        return group && group->isShow ? group : nullptr;
    };
    const auto songTime = [] { return AppInterface::GetDanceModule().DanceMusicTime(); };
    for (;;) {
        tour.Until(
            "an exchange", [&] { return isEnough() || exchange(); }, 200);
        // The condition is checked only between exchanges, so one that has begun is played to its
        // end.
        if (isEnough())
            return;
        const AuditionWitchGroup& group = *exchange();
        const i32 index = group.groupIndex;
        const float beats = 4 + group.rangeList.m_ranges.back().EndBeat;
        // The show time is divided evenly into beats, and the target is the end of the fourth.
        // Shown from 10 to 16 with an EndBeat of 8, there are 12 beats, and the target is 10 + 6 *
        // 4 / 12 = 12.
        const float target = group.displayTime + (group.hideTime - group.displayTime) * 4 / beats;
        // Collected before the first press, so that the presses do not depend on the arrow list
        // while the song goes on.
        std::vector<std::string_view> keys;
        for (const Dance::AuditionArrows& arrow : group.rows[0].arrowsList)
            keys.push_back(NameOf(arrow.arrowsDir));
        for (const std::string_view key : keys)
            tour.HoldKey(std::string(key));
        // The wait may end up to one frame early, since waiting for the target itself could
        // overshoot it by a frame.
        tour.Until("the fourth beat", [&] { return songTime() >= target - Finger::kFrameSeconds; });
        tour.HoldKey("Space");
        // Waits until this group is hidden or replaced. Otherwise the loop would find the same
        // exchange and attack twice.
        tour.Until("the blows", [&] { return !exchange() || exchange()->groupIndex != index; });
    }
}

} // namespace World
