/*
 * Carries out idling, moving and playing an action. Idle and Move keep their clip going with
 * PlayLoop in each frame, while an action plays its clip once and ends with it. Move and the
 * action end themselves through Exit, after which the machine enters Idle.
 */
#include "client/figures/minigame/QVPlayerStates.h"

#include "client/figures/minigame/QVPlayer.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Quovella {

// The name is read at entry, so a changed AnimIdle shows only when Idle is entered again.
void QVState_Idle::OnEnter() { m_animIdle = GetAnim(Parent.GetOwner().PlayerProp.AnimIdle); }
void QVState_Idle::OnExit() {}

void QVState_Idle::OnExecute()
{
    if (m_animIdle)
        m_animIdle->PlayLoop(1);
}

// ---- Move

bool QVState_Move::CanEnter() const { return !Parent.GetOwner().Died(); }

float QVState_Move::Speed() const
{
    const ClientPlayer& record = ClientPlayer::Singleton();
    const float speed = Run ? record.DefaultRunSpeed() : record.DefaultWalkSpeed();
    // A recorded speed of 0 or less gives way to the constant: a run with SpeedScale 2 then goes
    // at 3 * 2 = 6.
    return (speed > 0 ? speed : Run ? DefaultRunSpeed : DefaultWalkSpeed) * Parent.GetOwner().PlayerProp.SpeedScale;
}

void QVState_Move::OnEnter()
{
    const QVPlayer& player = Parent.GetOwner();
    if (!player.NavMeshAgent) {
        Log::Error("Not found component [NavMeshAgent] on '{0}'", player.Object().Path());
        // Actived is already set, so this ends the state at once.
        return Exit();
    }
    player.NavMeshAgent->SetEnabled(true);
    player.NavMeshAgent->m_stoppingDistance = StoppingDistance;
    player.NavMeshAgent->m_speed = Speed();
    player.NavMeshAgent->SetDestination(Destination);
    m_playingAnim = GetAnim(Run ? player.PlayerProp.AnimRun : player.PlayerProp.AnimWalk);
}

bool QVState_Move::Reached() const
{
    const Ref<NavMeshAgent>& agent = Parent.GetOwner().NavMeshAgent;
    // Without the floor of 0.1, a StoppingDistance of 0 could never be undercut and the move would
    // not end.
    return !agent ||
           (!agent->HasPath() && !agent->PathPending() && agent->RemainingDistance() < std::max(0.1f, agent->m_stoppingDistance));
}

void QVState_Move::OnExecute()
{
    QVPlayer& player = Parent.GetOwner();
    if (m_playingAnim)
        m_playingAnim->PlayLoop(player.PlayerProp.SpeedScale);
    if (player.NavMeshAgent)
        player.RotateDelta(player.NavMeshAgent->SteeringTarget() - player.Object().Position());
    if (Reached())
        Exit();
}

void QVState_Move::OnExit()
{
    m_playingAnim = nullptr;
    if (const Ref<NavMeshAgent>& agent = Parent.GetOwner().NavMeshAgent)
        agent->SetEnabled(false);
}

// ---- PlayAction

void QVState_Action::OnEnter()
{
    m_anim = GetAnim(AnimName);
    if (m_anim)
        m_anim->PlayOnce(1);
}

void QVState_Action::OnExecute()
{
    // A clip that is not on the body yet does not play either, so the action then ends at its
    // first Execute.
    if (!m_anim || !m_anim->IsPlaying())
        Exit();
}

// Taken out before the call, so a callback that starts another action does not have its new
// OnFinished wiped.
void QVState_Action::OnExit() { std::exchange(OnFinished, {})(); }

} // namespace Quovella
