#pragma once
#include "engine/scene/SceneObject.h"

/// Hears the platform's answers; they come here.
class VoskSDK : public engine::Component {};
