#pragma once
#include <string_view>

/// Without its stage or its figures a scene has nothing to show: the player is told so, back at the login.
void LeaveFailedStage(std::string_view stageName);
