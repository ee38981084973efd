/*
 * Runs a player's states, one current at a time, and keeps the clips they play. EnterState judges
 * a change by the wanted state's CanEnter, the switch table and whether the current state is still
 * active. Update executes the current state, or enters Idle when that state has ended. Commands
 * such as MoveTo write their parameters into the target state before asking for it, so even a
 * refused request has changed them.
 */
#include "client/figures/minigame/QVPlayerStateMachine.h"

#include "client/figures/minigame/QVPlayerStates.h"

namespace Quovella {

namespace {

/// A row for each current state, and a column for each next one.
constexpr bool StateSwitchTable[6][6] = {
    {1, 1, 1, 1, 1, 1}, // Idle
    {1, 1, 1, 1, 1, 0}, // Move
    {0, 0, 0, 0, 0, 0}, // PlayAction
    {0, 0, 0, 1, 1, 0}, // RideIdle
    {0, 0, 0, 1, 1, 0}, // RideMove
    {0, 0, 0, 0, 0, 0}, // ShootSpirit
};

} // namespace

/* static */ bool PartyPlayerStateTypeHelper::CanSwitchTo(QVPlayerStateType from, QVPlayerStateType to)
{
    // A negative value becomes a huge one in the cast, so anything outside the six types yields
    // false and never reads past the table. From Move to ShootSpirit, row 1 and column 5 give 0.
    const auto row = static_cast<std::size_t>(from), column = static_cast<std::size_t>(to);
    return std::max(row, column) < std::size(StateSwitchTable) && StateSwitchTable[row][column];
}

// ---- A state

bool QVPlayerState::Enter()
{
    if (!CanEnter())
        return false;
    // Set before OnEnter, so a state can end itself in there with Exit. Enter returns true even
    // then.
    Actived = true;
    OnEnter();
    return true;
}

void QVPlayerState::Execute()
{
    if (Actived)
        OnExecute();
}

void QVPlayerState::Exit()
{
    // Cleared before OnExit, so an action's callback can start the next action: the current state
    // no longer blocks it. OnExit also runs for a state that was not active, and must cope with
    // that.
    Actived = false;
    OnExit();
}

bool QVPlayerState::CanEnter() const { return true; }
void QVPlayerState::Release() {}
/* static */ float QVPlayerState::GetFrameTime(float frame) { return frame / 30; }
QVAnimClip* QVPlayerState::GetAnim(std::string_view name) const { return Parent.GetAnim(name); }

// ---- The machine

QVPlayerStateMachine::QVPlayerStateMachine(QVPlayer& owner) : m_owner(owner)
{
    RegisterState(New<QVState_Idle>(*this));
    RegisterState(New<QVState_Move>(*this));
    RegisterState(New<QVState_Action>(*this));
    // Needs Idle registered, as GetState throws otherwise. Idle gets an Exit here before its first
    // Enter.
    ResetToIdle();
}

void QVPlayerStateMachine::RegisterState(Own<QVPlayerState> state)
{
    if (!state)
        throw std::invalid_argument("state");
    // Read first, because try_emplace takes the state away when it succeeds.
    const QVPlayerStateType type = state->StateType;
    if (!m_states.try_emplace(type, std::move(state)).second)
        throw std::invalid_argument(Format("Already register state: {0}", TextOf(type)));
}

QVPlayerState& QVPlayerStateMachine::GetState(QVPlayerStateType type) const
{
    const auto found = m_states.find(type);
    if (found == m_states.end())
        throw std::logic_error(Format("the player has no state {0}", TextOf(type)));
    return *found->second;
}

bool QVPlayerStateMachine::CanMove() const
{
    // Asks the table alone. After an action has ended this stays false until Update has entered
    // Idle.
    return PartyPlayerStateTypeHelper::CanSwitchTo(m_curStateType, QVPlayerStateType::Move);
}

bool QVPlayerStateMachine::EnterState(QVPlayerStateType next)
{
    QVPlayerState &wanted = GetState(next), &current = GetState(m_curStateType);
    // Asked before anything changes, so a refusal leaves the current state running.
    if (!wanted.CanEnter())
        return false;
    wanted.LastState = m_curStateType;
    const bool isAllowed = PartyPlayerStateTypeHelper::CanSwitchTo(m_curStateType, next);
    // Entering the same state again skips Exit: a second MoveTo takes its new destination without
    // the agent going off in between.
    if (next == m_curStateType && isAllowed)
        return current.Enter();
    // An ended state blocks nothing. PlayAction's row is all zeros, yet any registered state can
    // follow once it is inactive.
    if (current.Actived && !isAllowed)
        return false;
    if (current.Actived)
        current.Exit();
    wanted.Enter();
    // Changed after Enter, so within OnEnter CurrentState still names the previous state.
    m_curStateType = next;
    return true;
}

void QVPlayerStateMachine::ResetToIdle()
{
    // Exit comes first, as rows without Idle, such as PlayAction's, would otherwise refuse the
    // change.
    GetState(m_curStateType).Exit();
    EnterState(QVPlayerStateType::Idle);
}

bool QVPlayerStateMachine::MoveTo(const Vec3& destination, float stopDistance, bool run)
{
    // The cast throws if a state of another class is registered under this type.
    auto& move = dynamic_cast<QVState_Move&>(GetState(QVPlayerStateType::Move));
    move.Destination = destination;
    move.StoppingDistance = stopDistance;
    move.Run = run;
    return EnterState(QVPlayerStateType::Move);
}

void QVPlayerStateMachine::StopMove()
{
    // Only ends the state; the next Update brings in Idle.
    if (m_curStateType == QVPlayerStateType::Move || m_curStateType == QVPlayerStateType::RideMove)
        GetState(m_curStateType).Exit();
}

bool QVPlayerStateMachine::PlayAction(std::string_view animName, Callback<> onFinished)
{
    auto& action = dynamic_cast<QVState_Action&>(GetState(QVPlayerStateType::PlayAction));
    // A running action keeps its clip, since the name is read only in OnEnter.
    action.AnimName = animName;
    action.OnFinished = std::move(onFinished);
    return EnterState(QVPlayerStateType::PlayAction);
}

QVRideMoveState& QVPlayerStateMachine::RideMove() const
{
    return dynamic_cast<QVRideMoveState&>(GetState(QVPlayerStateType::RideMove));
}

void QVPlayerStateMachine::RidingDance_ResetToIdle()
{
    GetState(m_curStateType).Exit();
    // Throws unless the game's player has registered a RideIdle state.
    EnterState(QVPlayerStateType::RideIdle);
}

bool QVPlayerStateMachine::RidingDance_MoveBy(const Vec3& dir)
{
    RideMove().Dir = dir;
    return EnterState(QVPlayerStateType::RideMove);
}

void QVPlayerStateMachine::RidingDance_SpeedUp(float rate) { RideMove().SpeedUp(rate); }
void QVPlayerStateMachine::RidingDance_SpeedDown() { RideMove().SpeedDown(); }
void QVPlayerStateMachine::RidingDance_StartShowTime(i32 comboCount, float duration)
{
    RideMove().StartShowTime(comboCount, duration);
}
void QVPlayerStateMachine::RidingDance_UseBombGas() { RideMove().UseBombGas(); }

void QVPlayerStateMachine::ShootSpirit(const Vec2& dir, float force)
{
    auto& shot = dynamic_cast<QVShootState&>(GetState(QVPlayerStateType::ShootSpirit));
    shot.Dir = dir;
    shot.Force = force;
    // Among active states only Idle gives way to a shot.
    EnterState(QVPlayerStateType::ShootSpirit);
}

QVAnimClip* QVPlayerStateMachine::GetAnim(std::string_view animName)
{
    if (animName.empty()) {
        Log::Error("Anim name is empty");
        return nullptr;
    }
    // A name gets one clip, shared by all states that ask for it. The pointer handed out holds
    // until Release.
    Own<QVAnimClip>& clip = m_anims[std::string(animName)];
    if (!clip)
        clip = New<QVAnimClip>(m_owner, std::string(animName));
    return clip.get();
}

void QVPlayerStateMachine::Update()
{
    if (QVPlayerState& current = GetState(m_curStateType); current.Actived)
        current.Execute();
    else
        EnterState(QVPlayerStateType::Idle);
}

void QVPlayerStateMachine::Release()
{
    // States are released before the clips they point to; the states themselves stay in m_states.
    for (const auto& [type, state] : m_states)
        state->Release();
    for (const auto& [name, clip] : m_anims)
        clip->Release();
    m_anims.clear();
}

} // namespace Quovella
