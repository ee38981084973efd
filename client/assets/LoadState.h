#pragma once
#include "engine/base/Enum.h"

/// The state of a load that others wait for. A failed load can be started again.
ENUM(LoadState, int, UnderWay, There, Failed)
