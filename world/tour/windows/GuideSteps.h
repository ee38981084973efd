#pragma once
#include "client/protocol/player/RoleRecords.h"
#include "world/tour/Tour.h"

namespace World {

/// Switches the novice guide on and starts it from this saved progress.
void StartNoviceGuide(std::vector<RoleProgress::GuideStep> saved = {});
/// Waits for the guide's dialog with the text of this key, and taps it away.
void ReadGuideDialog(Tour& tour, const std::string& key);
/// Taps the widget at which the guide points.
void TouchGuideTarget(Tour& tour);

} // namespace World
