/*
 * Tries Child first, searches all depths only if that finds nothing, and throws if both fail.
 */
#include "client/core/scene/Named.h"

#include "engine/base/Text.h"

SceneObject& Named(const SceneObject& root, std::string_view name)
{
    SceneObject* found = root.Child(name);
    if (!found && !(found = root.FindBelow(name)))
        throw std::runtime_error(Format("'{0}' has no '{1}'", root.Path(), name));
    return *found;
}
