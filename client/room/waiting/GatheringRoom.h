#pragma once
#include "client/room/scene/RoomBase.h"

namespace Room {

/// A room in which players gather for something that begins for all at once. While it is open, the windows that keep a player
/// busy are recorded.
class GatheringRoom : public RoomBase {
public:
    using RoomBase::RoomBase;
    void Dispose() override;
    /// The plate over the player's head shows whether he is ready.
    void SetPlayerReadyEffectState(RoleRoomState state, const RoomPlayerData& playerInfo) override;

protected:
    void LoadUIComplete() override;
    /// Copies of everybody's data, for a ceremony that goes on while the room's list changes.
    static RoomPlayers CopyPlayers();
};

/// A gathering for dance rounds. It tells a player of his new level, and readies a guest who wants that.
class RoundGatheringRoom : public GatheringRoom {
public:
    using GatheringRoom::GatheringRoom;

protected:
    void LoadUIComplete() override;
    void RegisterMessage() override;
    /// The seat's card has told of a newcomer's state before there was a plate to show it.
    void OnPlayerPlaced(RoomPlayer& player) override;

private:
    void OnFinishLoading();
};

} // namespace Room
