#pragma once
#include "client/figures/states/machine/StateMachine.h"
#include "client/pets/spirits/RoomSpirit.h"

namespace Room {

ENUM(eRoomSpiritState, int, None, SpiritIdle, SpiritMove, SpiritOnceAnim, SpiritRangeIdle)

/// Base of what a spirit does that belongs to nobody.
class RoomSpiritState : public Dance::Behavior::FigureState<RoomSpirit, eRoomSpiritState> {
public:
    using FigureState::FigureState;
};

class RoomSpiritIdleState : public RoomSpiritState {
public:
    static constexpr eRoomSpiritState kState = eRoomSpiritState::SpiritIdle;
    RoomSpiritIdleState() : RoomSpiritState(kState) {}
    void Enter() override;
};

/// Walks straight to a point near its own.
class RoomSpiritMoveState : public RoomSpiritState {
public:
    static constexpr eRoomSpiritState kState = eRoomSpiritState::SpiritMove;
    Vec3 DestPosition{0};

    RoomSpiritMoveState() : RoomSpiritState(kState) {}
    void Enter() override;
    void Update() override;
};

class RoomSpiritOnceAnimState : public RoomSpiritState {
public:
    static constexpr eRoomSpiritState kState = eRoomSpiritState::SpiritOnceAnim;
    std::string AnimName;

    RoomSpiritOnceAnimState() : RoomSpiritState(kState) {}
    void Enter() override;
    void Update() override;
};

/// Stands for a while, and then plays, walks or goes on standing. The wait does not heed the game's speed.
class RoomSpiritRangeIdleState : public RoomSpiritState {
public:
    static constexpr eRoomSpiritState kState = eRoomSpiritState::SpiritRangeIdle;
    RoomSpiritRangeIdleState() : RoomSpiritState(kState) {}
    void Enter() override;
    void Update() override;

private:
    void Wait();
    void RangeState();

    float m_elapseTime = 0, m_timePoint = 0;
};

/// Hands out the states with their parameters filled in. All spirits share one pool.
class RoomSpiritStateFactory {
public:
    static constexpr Dance::Behavior::StateGetter<RoomSpiritIdleState> GetIdleState{};
    static constexpr Dance::Behavior::StateGetter<RoomSpiritMoveState, &RoomSpiritMoveState::DestPosition> GetMoveState{};
    static constexpr Dance::Behavior::StateGetter<RoomSpiritOnceAnimState, &RoomSpiritOnceAnimState::AnimName> GetOnceAnimState{};
    static constexpr Dance::Behavior::StateGetter<RoomSpiritRangeIdleState> GetRangeIdleState{};
    static void DisposeState(const Shared<RoomSpiritState>& state) { Dance::Behavior::GiveState(state); }
};

class RoomSpiritStateController : public Owner, public Dance::Behavior::StateController<RoomSpiritState, RoomSpiritStateFactory> {
public:
    using StateController::StateController;
};

} // namespace Room
