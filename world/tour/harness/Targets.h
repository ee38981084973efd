#pragma once
#include <string>
#include <vector>

#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace World {

/// Something of the interface that a finger can touch now, and where.
struct Target {
    Ref<SceneObject> m_object;
    Vec2 m_place;
    std::string m_path; // The names from the window's root down.
};

std::vector<Target> TargetsInReach();
/// Whether the name of a control promises that it closes, leaves or confirms something.
bool LooksLikeWayOut(std::string name);
bool IsInBareCity(); // Whether the city's own buttons are in reach.
std::string ShownWindows(); // For messages: each name with a space before it.

} // namespace World
