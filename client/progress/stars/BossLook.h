#pragma once
#include "client/figures/preview/UIPlayerLook.h"

namespace ClientData {
class ClientStarSignData;
}

/// Returns the local player's own figure in the outfit of a sign's boss.
NewPlayer::UIPlayerLook LookOfBoss(const ClientStarSignData& sign);
