#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Shows a window that ships with the program, at its template's depths: for the time before the catalog. None, and a log
/// line, when it is missing.
SceneObject* ShowBuiltinWindow(std::string_view path);
