#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Shows a built-in window at its template's depths, for the time before the catalog has loaded. Logs and returns null if the
/// window is missing.
SceneObject* ShowBuiltinWindow(std::string_view path);
