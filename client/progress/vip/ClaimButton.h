#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Gives a button its golden look while a reward can be taken, and its quiet one otherwise. The text follows.
void ShowClaimable(SceneObject& button, bool canClaim);
