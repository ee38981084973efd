/*
 * Shows a burst group and feeds the player's keys into it. Each arrow that is used up leaves its
 * cell as a hit or a miss, and a wrong key does not reset the row as in the audition mode. The
 * beat key can therefore judge a row that is only partly hit. Warnings from the controller play as
 * separate effects.
 */
#include "client/dance/arrows/burst/UI_DanceBurstAu.h"

#include "client/assets/AssetHelp.h"
#include "client/dance/arrows/ArrowEvents.h"

namespace Modules::UI {

COMPONENT(UI_BurstAuArrows)
WINDOW(UI_DanceBurstAu, ui_dance_burst_au, ui_dance_audition)

void UI_BurstAuArrows::SetState(ArrowState state, bool isCoupleLove)
{
    // A row is a state, and its columns are the common, the reverse and the double arrow.
    constexpr std::array<std::array<i32, 3>, 3> kStyles{{{1, 3, 5}, {2, 2, 6}, {4, 4, 7}}};
    IsSetHit = state != ArrowState::eNone;
    // Common and reverse arrows share style 2 for a hit and 4 for a miss, while a double arrow
    // gets 6 or 7. The couple look is kept for hits.
    ShowStyle(kStyles.at(static_cast<std::size_t>(state)).at(static_cast<std::size_t>(arrowType)),
        state == ArrowState::eHit && isCoupleLove);
}

// The two-state call of the base maps false to eNone, so it clears a cell and never shows a miss.
void UI_BurstAuArrows::SetState(bool isHit, bool isCoupleLove)
{
    SetState(isHit ? ArrowState::eHit : ArrowState::eNone, isCoupleLove);
}

// ---- The window

void UI_DanceBurstAu::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    ArrowRowWnd::RegisterMessage();
    Messenger::AddListener(Events::BurstAuDisplayArrows, {m_shown, this, &UI_DanceBurstAu::OnDisplayArrows});
    Messenger::AddListener(Events::BurstReverseKeyWarning, {m_shown, this, &UI_DanceBurstAu::OnShowReverseWarningEffect});
    Messenger::AddListener(Events::BurstDoubleKeyWarning, {m_shown, this, &UI_DanceBurstAu::OnShowDoubleWarningEffect});
}

void UI_DanceBurstAu::LoadUIEff()
{
    ArrowRowWnd::LoadUIEff();
    // Both warnings can share one place, because the controller sends at most one of them in each
    // announcement.
    const EffectSlot::Options warning{.m_position = {0, 112, 0}, .m_seconds = 2};
    LoadEffect(m_reverseWarning, EffectAssetHelp::Subfolder_UI, "UIFX_fanjianyujing_001", *effRoot, warning);
    LoadEffect(m_doubleWarning, EffectAssetHelp::Subfolder_UI, "UIFX_shuangjianyujing_001", *effRoot, warning);
}

void UI_DanceBurstAu::OnDisplayArrows(BurstAuGroup& group, float beatTime) { ShowGroup(group, beatTime); }

void UI_DanceBurstAu::OnDirectionKey(AuditionArrowsDirection direction)
{
    if (Group().IsAllHit())
        return;
    const i32 index = Group().curArrowIndex;
    const bool isRight = Group().CheckNextHit(direction);
    // Each right press shows the hit effect, so a double key shows it on its first press as well.
    // Its cell changes state only when the group's index moves on.
    if (isRight)
        ShowHit(static_cast<std::size_t>(index));
    if (Group().curArrowIndex == index) // A double key waits for its second press.
        return;
    if (!isRight)
        PlayWrongKey();
    using enum UI_BurstAuArrows::ArrowState;
    // The three-state call exists only in the burst cell. A cell of another type would make this
    // cast throw std::bad_cast.
    dynamic_cast<UI_BurstAuArrows&>(*m_cells.at(static_cast<std::size_t>(index)).m_arrow)
        .SetState(isRight ? eHit : eMiss, m_isCoupleLove);
}

void UI_DanceBurstAu::OnBeatKey()
{
    // One hit is enough to judge the row. Without a hit the key is ignored, and isHitBeat stays as
    // it was.
    if (!Group().HasOneHit())
        return;
    JudgeBeatRound();
    Group().isHitBeat = true;
}

void UI_DanceBurstAu::OnShowReverseWarningEffect() { m_reverseWarning.Restart(); }

void UI_DanceBurstAu::OnShowDoubleWarningEffect() { m_doubleWarning.Restart(); }

} // namespace Modules::UI
