#pragma once
#include "client/protocol/room/RoomRecords.h"

ENUM(RoleRoomType, u8, None, Dancer, Audience, Operator, Max)
ENUM(RoleRoomState, u8, None, Wait, Ready, Busy, Playing, Max)
ENUM(RoomRoleMoveType, int, Walk, DriveCar, Fly, Sprite, Flight, DriveFlight, SpriteFlight)
ENUM(RoomPosState, u8, Open, Close, Max)

/// What the player can do with a participant whom he has tapped.
ENUM(QuickActionType, i32, None = -1, Personal = 0, Host, Kick, SayLove, Action, Gift, Friend, Chat, Max, Change)

struct RoomCommonDef {
    static constexpr i32 MAX_ROOM_PLAYER = 4; // The dancer seats of a waiting room; the audience seats follow them.
    static constexpr i32 MAX_ROOM_AUDIENCE = 4;
    static constexpr i32 MAX_MARRYROOM_PLAYER = 12;
    static constexpr i32 MAX_PARTYROOM_PLAYER = 14;
    static constexpr i32 MARRYROOM_AUDIENCE_BEGINPOS = 4;

    static constexpr i32 kRandomScene = 20000; // As the chosen stage, it stands for a random one.

    static constexpr bool IsFlightMoveType(RoomRoleMoveType type)
    {
        return type >= RoomRoleMoveType::Flight && type <= RoomRoleMoveType::SpriteFlight;
    }
    static constexpr bool IsFlightMoveType(ERoomMoveType type) { return IsFlightMoveType(static_cast<RoomRoleMoveType>(type)); }
    /// What the server tells; a number that the game does not know is a walk.
    static constexpr RoomRoleMoveType MoveTypeOf(ERoomMoveType type)
    {
        return type < ERoomMoveType::ERoomMoveType_Max ? static_cast<RoomRoleMoveType>(type) : RoomRoleMoveType::Walk;
    }

    /// A waiting room has seats for dancers and for an audience.
    static constexpr bool IsWaitingRoom(CreateRoomType type)
    {
        return type == CreateRoomType::Normal || type == CreateRoomType::StarSignRoom;
    }
    static constexpr bool IsIdolRoom(CreateRoomType type)
    {
        using enum GMClient::ERoomType;
        return type == IdolNoticeRoom || type == IdolPlayoffRoom || type == IdolRoadWaitRoom;
    }
    /// In an open-world room everybody walks and flies freely.
    static constexpr bool IsOpenWorld(CreateRoomType type)
    {
        using enum GMClient::ERoomType;
        return type == SpriteRoom || type == DanceGroupRoom || type == Japan || type == Hawaii;
    }
};
