#pragma once
#include "engine/base/Enum.h"

/// How it stands with something that others wait for. After a failure it can be asked for again.
ENUM(LoadState, int, UnderWay, There, Failed)
