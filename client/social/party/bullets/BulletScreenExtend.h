#pragma once
#include "client/core/Core.h"

namespace ClientData {
class OtherPlayerInfo;
}

/// What ui_yacht_partybuttlescreen is opened with: the hosts whom the paid lines congratulate.
struct BulletScreenExtend {
    Shared<ClientData::OtherPlayerInfo> player1;
    Shared<ClientData::OtherPlayerInfo> player2; // It is null at a birthday party.
};
