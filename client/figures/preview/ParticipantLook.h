#pragma once
#include "client/figures/preview/UIPlayerLook.h"

namespace ClientData {
class RoomPlayerData;
}

/// How a participant of a room looks, without the spirit.
NewPlayer::UIPlayerLook LookOf(const ClientData::RoomPlayerData& participant);
