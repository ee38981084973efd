#pragma once
#include <string_view>

#include "client/protocol/room/RoomRecords.h"

/// Returns the text key of a room into which players can follow each other, or an empty one.
constexpr std::string_view FollowedRoomKey(GMClient::ERoomType type)
{
    using enum GMClient::ERoomType;
    switch (type) {
    case Normal: return "普通{0:D3}房";
    case StarSignRoom: return "星座{0:D3}房";
    case SpriteRoom: return "精灵城";
    case DanceGroupRoom: return "舞团基地";
    case MarryRoom: return "婚礼花园";
    case Japan: return "樱花小镇";
    case Hawaii: return "棕榈海滩";
    default: return {};
    }
}
