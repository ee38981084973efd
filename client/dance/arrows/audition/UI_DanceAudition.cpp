/*
 * Shows the current group as a row of arrows, which the player enters with the direction keys and
 * confirms with the beat key. A display message hands over the group; the direction keys then
 * advance or reset the progress kept inside it, and the beat key judges the round if the row is
 * complete. The key handlers reach the group through Group(), so one must have been displayed
 * before a key arrives.
 */
#include "client/dance/arrows/audition/UI_DanceAudition.h"

#include "client/assets/EffectNameDefine.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/sound/AudioManager.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

WINDOW(UI_DanceAudition, ui_dance_audition)

void UI_DanceAudition::RegisterMessage()
{
    ArrowRowWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::AuditionDisplayArrows, {m_shown, this, &UI_DanceAudition::OnDisplayArrows});
    Messenger::AddListener(MessengerEventDef::AuditionShowFinishMove, {m_shown, this, &UI_DanceAudition::OnShowFinishMoveEffect});
}

void UI_DanceAudition::LoadUIEff()
{
    ArrowRowWnd::LoadUIEff();
    LoadEffect(m_finishMove, EffectNameDefine::UI_Audition_FinishMove, *effRoot);
}

void UI_DanceAudition::OnDisplayArrows(AuditionGroup& group, float beatTime)
{
    ShowGroup(group, beatTime);
    // The type reverse marks a finishing move here, for which the show-time sprite takes the place
    // of the level.
    const bool isFinishMove = group.groupType == AuditionArrowType::reverse;
    sp_ShowTime->SetAlpha(isFinishMove ? 1 : 0);
    ShowLevel(!isFinishMove);
}

void UI_DanceAudition::OnHideArrows()
{
    ArrowRowWnd::OnHideArrows();
    sp_ShowTime->SetAlpha(0);
}

void UI_DanceAudition::OnDirectionKey(AuditionArrowsDirection direction)
{
    // The index is read before the check, because a right key moves the group on and the cell to
    // light is the one that was waiting.
    const auto index = static_cast<std::size_t>(Group().curArrowIndex);
    if (Group().CheckNextHit(direction)) {
        m_cells.at(index).m_arrow->SetState(true, m_isCoupleLove);
        ShowHit(index);
    } else if (!Group().IsAllHit()) {
        PlayWrongKey();
        Group().ResetArrowsHit();
        for (Cell& cell : m_cells)
            cell.m_arrow->SetState(false, m_isCoupleLove);
    }
}

void UI_DanceAudition::OnBeatKey()
{
    if (Group().IsAllHit())
        JudgeBeatRound();
    // The mark is set for an incomplete row too, although nothing is judged for it here.
    Group().isHitBeat = true;
}

void UI_DanceAudition::OnShowFinishMoveEffect(float seconds)
{
    m_finishMove.Hide();
    // The effect starts two beats before the given time is over: with 3 seconds and beats of 0.5
    // it waits 2 seconds. If less than two beats are left, it starts without a delay.
    After(std::max(0.0f, seconds - 2 * m_oneBeatTime), {m_shown, this, &UI_DanceAudition::PlayFinishMoveEffect});
}

void UI_DanceAudition::PlayFinishMoveEffect()
{
    m_finishMove.Restart();
    AudioManager::PlayAudio("finishmove", eAudioChannel::Sound_UI);
}

} // namespace Modules::UI
