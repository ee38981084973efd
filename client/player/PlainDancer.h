#pragma once
#include "client/core/Core.h"

namespace engine {
class SceneObject;
}

/// A figure of simple shapes that stands for a player until there are avatars. An outfit is a colour.
SceneObject* MakePlainDancer(bool isGirl, u32 outfit, SceneObject* parent);
