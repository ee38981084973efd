#pragma once
#include "client/player/preview/UIPlayerLook.h"

namespace GMClient {
struct CRankPlayerInfo;
}

/// How somebody in a ranking looks.
NewPlayer::UIPlayerLook LookOf(const GMClient::CRankPlayerInfo& ranked);
