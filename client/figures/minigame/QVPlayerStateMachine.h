#pragma once
#include <map>

#include "client/figures/minigame/QVAnimClip.h"

namespace Quovella {

class QVPlayerStateMachine;

ENUM(QVPlayerStateType, i32, Idle, Move, PlayAction, RideIdle, RideMove, ShootSpirit)

class PartyPlayerStateTypeHelper {
public:
    static bool CanSwitchTo(QVPlayerStateType from, QVPlayerStateType to);
};

/// A state of a mini-game's player. It lives as long as its machine, and may end itself with Exit.
class QVPlayerState : public Owner {
public:
    QVPlayerState(QVPlayerStateMachine& parent, QVPlayerStateType type) : Parent(parent), StateType(type) {}

    QVPlayerStateMachine& Parent;
    const QVPlayerStateType StateType;
    QVPlayerStateType LastState = QVPlayerStateType::Idle; // the current one when this one was last asked to enter
    bool Actived = false;

    bool Enter();
    void Execute();
    void Exit();
    virtual bool CanEnter() const;
    virtual void Release();

    static float GetFrameTime(float frame); // in seconds, at 30 frames a second

protected:
    virtual void OnEnter() = 0;
    virtual void OnExecute() = 0;
    virtual void OnExit() = 0;
    QVAnimClip* GetAnim(std::string_view name) const;
};

/// What the machine asks of the riding race's state RideMove.
class QVRideMoveState : public QVPlayerState {
public:
    explicit QVRideMoveState(QVPlayerStateMachine& parent) : QVPlayerState(parent, QVPlayerStateType::RideMove) {}

    Vec3 Dir{0};
    virtual void SpeedUp(float rate) = 0;
    virtual void SpeedDown() = 0;
    virtual void StartShowTime(i32 comboCount, float duration) = 0;
    virtual void UseBombGas() = 0;
};

/// What the machine asks of the spirit game's state ShootSpirit.
class QVShootState : public QVPlayerState {
public:
    explicit QVShootState(QVPlayerStateMachine& parent) : QVPlayerState(parent, QVPlayerStateType::ShootSpirit) {}

    Vec2 Dir{0};
    float Force = 0;
};

/// It has the states Idle, Move and PlayAction; a game's players register theirs. When a state has ended, Idle follows.
class QVPlayerStateMachine {
public:
    explicit QVPlayerStateMachine(QVPlayer& owner);

    QVPlayer& GetOwner() const { return m_owner; }
    QVPlayerStateType CurrentState() const { return m_curStateType; }
    bool CanMove() const;

    void RegisterState(Own<QVPlayerState> state);
    QVPlayerState& GetState(QVPlayerStateType type) const; // an error when it is not registered
    bool EnterState(QVPlayerStateType next);
    void ResetToIdle();

    bool MoveTo(const Vec3& destination, float stopDistance, bool run);
    void StopMove();
    /// While an action runs it is refused, but its callback takes the running one's place.
    bool PlayAction(std::string_view animName, Callback<> onFinished);

    void RidingDance_ResetToIdle();
    bool RidingDance_MoveBy(const Vec3& dir);
    void RidingDance_SpeedUp(float rate);
    void RidingDance_SpeedDown();
    void RidingDance_StartShowTime(i32 comboCount, float duration);
    void RidingDance_UseBombGas();
    void ShootSpirit(const Vec2& dir, float force);

    QVAnimClip* GetAnim(std::string_view animName); // null for an empty name
    void Update();
    void Release();

private:
    QVRideMoveState& RideMove() const;

    QVPlayer& m_owner;
    std::map<std::string, Own<QVAnimClip>, std::less<>> m_anims;
    std::map<QVPlayerStateType, Own<QVPlayerState>> m_states;
    QVPlayerStateType m_curStateType = QVPlayerStateType::Idle;
};

} // namespace Quovella
