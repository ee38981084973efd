/*
 * Shows the duel and takes the player's keys. The three rows of arrows are three answers to the
 * same exchange: direction keys advance or clear them side by side, and the beat key settles on a
 * completed one. The outcome is left in the group that the controller shares with this window. Hit
 * points, changes and the witch's next move come back as events, on which the labels, bars and
 * icon are updated.
 */
#include "client/pets/catching/witch/UI_DanceAuditionChallengeWitch.h"

#include "client/assets/AssetItems.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_DanceAuditionChallengeWitch, ui_dance_audition_witch, ui_dance_audition)

void UI_DanceAuditionChallengeWitch::OnShowWnd(const UIWndData& wndData)
{
    ArrowRowWnd::OnShowWnd(wndData);
    const RoleInfoData& self = *ClientPlayer::Singleton().m_RoleInfo;
    m_selfPhoto.ShowHead(*txSelfIcon, self.RoleID(), self.RoleSex());
    m_witchIconAsset.Show(*txWitchIcon, New<ImageAssetItem>(TextureFolders::Str_RoleIconFolderName, "witch"));
    const auto colored = [](Sex_Type sex, std::string_view name) {
        return ChatCommonDef::ColoredName(ChatCommonDef::NameColor_World, sex, name);
    };
    lblSelfName->SetText(colored(self.RoleSex(), self.RoleName()));
    lblWitchName->SetText(colored(Sex_Type::Girl, Localization::Get("魔女")));
    // The labels for changes stay open but transparent until ShowChange gives them an opaque
    // colour.
    lbl_SelfChangeHp->SetAlpha(0);
    lbl_WitchChangeHp->SetAlpha(0);
    OnChangeWitchNextSkillType(eChallengeWitchAttType::None);
}

void UI_DanceAuditionChallengeWitch::OnHideWnd()
{
    ArrowRowWnd::OnHideWnd();
    // The pictures are released with each hiding and loaded again by OnShowWnd.
    m_selfPhoto.Clear();
    m_witchIconAsset.Clear();
}

void UI_DanceAuditionChallengeWitch::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    using Self = UI_DanceAuditionChallengeWitch;
    ArrowRowWnd::RegisterMessage();
    Messenger::AddListener(Events::AuditionDisplayArrowsByWitch, {m_shown, this, &Self::OnDisplayArrows});
    Messenger::AddListener(Events::ChallengeWitchRefreshSelfHp, {m_shown, this, &Self::OnRefreshSelfHp});
    Messenger::AddListener(Events::ChallengeWitchRefreshWitchHp, {m_shown, this, &Self::OnRefreshWitchHp});
    Messenger::AddListener(Events::OnShowSelfChangeHp, {m_shown, this, &Self::OnShowSelfChangeHp});
    Messenger::AddListener(Events::OnShowWitchChangeHp, {m_shown, this, &Self::OnShowWitchChangeHp});
    Messenger::AddListener(Events::OnShowWitchNextSkillType, {m_shown, this, &Self::OnChangeWitchNextSkillType});
}

// ---- The rows

std::vector<UICenterGrid*> UI_DanceAuditionChallengeWitch::Rows() const
{
    // The order is that of the actions, Attack, Defense and Remedy, because a row's position is
    // also its action.
    return {arrowGrid.Get(), &m_moreRows[0], &m_moreRows[1]};
}

void UI_DanceAuditionChallengeWitch::OnDisplayArrows(AuditionWitchGroup& group, float beatTime)
{
    // The cells of all rows lie in one list, so the quotient is the row and the remainder the
    // place in it. With 8 cells a row, cell 10 would be place 2 of row 1. Each cell is reset
    // first, so those past the end of a shorter row stay blank.
    for (std::size_t cell = 0; cell < m_cells.size(); ++cell) {
        const std::vector<Dance::AuditionArrows>& row = group.rows.at(cell / kCellsPerRow).arrowsList;
        m_cells[cell].m_arrow->Reset();
        if (const std::size_t index = cell % kCellsPerRow; index < row.size())
            ShowArrow(cell, row[index].arrowsDir, row[index].arrowType);
    }
    BeginGroup(group, beatTime);
}

/// The key counts in each row that waits for it, and clears those that wait for another one.
void UI_DanceAuditionChallengeWitch::OnDirectionKey(AuditionArrowsDirection direction)
{
    bool isWrong = true;
    for (std::size_t action = 0; action < Group().rows.size(); ++action) {
        AuditionGroup& row = Group().rows[action];
        // The cell is worked out before CheckNextHit, so it still names the arrow being struck if
        // that call moves the index on.
        const std::size_t first = action * kCellsPerRow, cell = first + static_cast<std::size_t>(row.curArrowIndex);
        // A complete row is neither advanced nor cleared by further keys, so it stays ready for
        // the beat.
        if (row.IsAllHit())
            continue;
        if (row.CheckNextHit(direction)) {
            m_cells.at(cell).m_arrow->SetState(true, false);
            ShowHit(cell);
            isWrong = false;
            continue;
        }
        // The key that clears a row is not tried again as its first arrow. With rows Left Up and
        // Left Down, the keys Left and Down complete the second row and clear the first.
        row.ResetArrowsHit();
        for (std::size_t index = 0; index < kCellsPerRow; ++index)
            m_cells.at(first + index).m_arrow->SetState(false, false);
    }
    // The sound is for a key that no row has taken. Clearing one row while another advances is
    // normal play.
    if (isWrong)
        PlayWrongKey();
}

void UI_DanceAuditionChallengeWitch::OnBeatKey()
{
    const eChallengeWitchAttType completed = Group().CompletedRow();
    // Without a complete row nothing is judged and attackType is left as it was, but the beat is
    // still marked as hit below.
    if (completed != eChallengeWitchAttType::None) {
        JudgeBeatRound();
        Group().attackType = completed;
    }
    Group().isHitBeat = true;
}

// ---- The fighters

/* static */ void UI_DanceAuditionChallengeWitch::ShowHp(UILabel& label, SceneObject& bar, i32 hp, i32 maxHp)
{
    label.SetText(Format("{0}/{1}", hp, maxHp));
    // The text shows the number as it is, while the bar is held between 0 and 1: -5 of 100 gives
    // an empty bar. The lower limit of 1 avoids a division by zero.
    TweenSliderValue::Begin(bar, 0.4f, std::clamp(static_cast<float>(hp) / static_cast<float>(std::max(1, maxHp)), 0.0f, 1.0f));
}

// Lets a number rise from a dancer's head and fade. A loss has to come in as a negative number,
// since the sign chooses both colour and text, and a change of 0 shows nothing.
void UI_DanceAuditionChallengeWitch::ShowChange(UILabel& label, std::size_t dancer, i32 hp, bool isCritical)
{
    constexpr Color kLoss{1, 54 / 255.0f, 54 / 255.0f, 1}, kGain{4 / 255.0f, 227 / 255.0f, 40 / 255.0f, 1};
    constexpr float kRise = 40;
    const Dance::ICoreGame* round = AppInterface::GetDanceModule().DanceLogic();
    const SceneObject* head = round && dancer < round->DancersCtrl().size() ? round->DancersCtrl()[dancer]->BoneHead() : nullptr;
    if (hp == 0 || !head)
        return;
    label.SetText(hp > 0 ? Format("+{0}", hp) : isCritical ? Format(Localization::Get("暴击{0}"), hp) : ToText(hp));
    label.SetColor(hp > 0 ? kGain : kLoss);
    // The head is a point in the world and the label lives in the interface, so the place goes
    // through the camera's viewport. It is taken once, and the label does not follow the dancer
    // afterwards.
    const Vec3 place =
        Quovella::QVUIRoot::Singleton().TransformViewPointToWidgetPos(round->DanceCamera().WorldToViewport(head->Position()));
    label.Object().SetLocalPosition(place);
    TweenPosition::Begin(label.Object(), 0.9f, place + Vec3(0, kRise, 0));
    // The fade outlasts the rise by 0.3 seconds, so the number stands still for its last moment.
    // It starts from the opaque colour set above.
    TweenAlpha::Begin(label.Object(), 1.2f, 0);
}

void UI_DanceAuditionChallengeWitch::OnChangeWitchNextSkillType(eChallengeWitchAttType type)
{
    // The sprites are numbered one above the enum: Attack (0) uses skill_1. None (-1) gives
    // skill_0, but the icon is then hidden.
    sp_NextSkil->SetSprite(Format("witch/skill_{0}", static_cast<i32>(type) + 1));
    sp_NextSkil->Object().SetActive(type != eChallengeWitchAttType::None);
}

} // namespace Modules::UI
