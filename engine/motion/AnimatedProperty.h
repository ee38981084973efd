#pragma once
#include <optional>
#include <string_view>

#include "engine/base/Types.h"

namespace engine {

class SceneObject;

/// Something of an object that clips can move. A further one is a further row in AnimatedProperty.cpp.
struct AnimatedProperty {
    enum class Kind : u8 {
        Numbers,
        Rotation, // keys are degrees; read, mixed and written as a quaternion
        Switch, // keys are 0 or 1, with nothing between them
    };

    std::string_view m_name;
    std::size_t m_width; // numbers in a key's value
    Kind m_kind;
    std::optional<Vec4> (*m_read)(const SceneObject& object, int index); // empty when the object has no such thing
    void (*m_write)(SceneObject& object, int index, const Vec4& value); // the index chooses one of several blend shapes

    static const AnimatedProperty* Find(std::string_view name);
};

} // namespace engine
