#pragma once
#include "client/figures/preview/UIPlayerLook.h"

namespace GMClient {
struct CRankPlayerInfo;
}

/// How somebody in a ranking looks.
NewPlayer::UIPlayerLook LookOf(const GMClient::CRankPlayerInfo& ranked);
