#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

/// Saves a part of the screen for sharing, as it looks in the next frame: whatever is hidden now is not in it, nor is the spark
/// of the tap that has asked for it. The place counts from the bottom left. It returns false if the file cannot be written.
Task<bool> SaveScreen(std::string file, int x, int y, int width, int height);
