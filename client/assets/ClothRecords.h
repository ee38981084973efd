#pragma once
#include "client/core/Core.h"
#include "engine/scene/Template.h"

namespace Common {

/// A bone that a piece of clothing adds to its wearer.
struct BoneInfo {
    std::string BoneName;
    std::string RootName; // the name of its parent bone
    Vec3 LocalPos{0};
    Vec3 LocalEuler{0}; // degrees
    std::vector<std::string> ChildList;
    FIELDS(BoneName, RootName, LocalPos, LocalEuler, ChildList)
};

/// An effect that a piece of clothing carries.
struct EffectElement {
    std::string EffectName;
    std::string RootName; // "root", "Bip002" or a bone
    Vec3 LocalOffset{0};
    Vec3 LocalEuler{0}; // degrees
    FIELDS(EffectName, RootName, LocalOffset, LocalEuler)

    // While it is worn
    Shared<const Template> Prefab;
    Ref<SceneObject> effectObj, rootObj; // Only scripts use them.
};

} // namespace Common
