#pragma once
#include <any>

#include "client/core/Core.h"

namespace Room {

ENUM(eRoomModel, u8, Waite = 1, DanceGroup, SpiritCity, MarryRoom, IdolNoticeRoom, IdolPlayoffRoom, Japan, Hawaii, PartyRoom,
    IdolRoadWaitRoom, Guide_SpiritCity = 100, CourtyardExternal, CourtyardInternal)

/// What a room is started with.
struct RoomParam {
    std::string m_StageName; // The stage's asset, which also finds the row of the scene table.
    u32 m_StageID = 0;
    std::any extend; // Only the room's own class reads it.
    std::string m_MusicName;
};

} // namespace Room
