#pragma once
#include "world/tour/harness/LoseFiles.h"

using World::LoseFiles;
