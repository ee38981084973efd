#pragma once
#include "client/core/Core.h"
#include "engine/scene/Template.h"

// Who asks for a plate while its template still loads gets one that works already, and that looks plain until then.

/// An inactive object with a component of this kind and a plain widget for each that it declares.
Component& MakePlain(const Kind& kind, SceneObject& parent);

/// Gives such a component the look of its template. What was set on its widgets meanwhile stays.
void Furnish(Component& component, const Template& original);
