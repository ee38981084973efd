#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/draw/DrawList.h"

namespace engine {

/// How a surface or a picture is drawn. Shaders are found by name; their properties by the names that data use.
/// Each one for surfaces has a twin whose name ends with " 1": it draws only inside "_Area", the left, bottom, right and top
/// of a rectangle in the world.
class Shader {
public:
    enum class Kind : u8 {
        Texture, // white when there is none
        Decal, // a texture that does not repeat; clear when there is none
        Ramp, // a texture that says how light falls off; softly when there is none
        Reflection, // what a mirror shows; clear when there is none, and in a mirror
        Number, // in x
        Vector, // or a colour
        Matrix,
    };
    struct Property {
        std::string_view m_name;
        Kind m_kind;
        Vec4 m_initial{0};
        /// Defined in the programs while this property has a texture, or another value than its initial one. What a
        /// material does not use costs nothing then, which counts where the processor draws.
        std::string_view m_switch;
    };

    std::string m_name;
    int m_queue = 2000; // from 2500 on: drawn from back to front, over the solid ones
    Blend m_blend = Blend::Replace;
    bool m_isTwoSided = false;
    std::vector<Property> m_properties;
    std::vector<std::string_view> m_passes; // the fragment programs
    bool m_isOutlined = false; // the second pass draws the back faces, pushed out by "_OutlineWidth"
    bool m_isMoving = false; // it reads u_time
    std::string_view m_defines; // stands before its programs
    std::string_view m_functions; // what its fragment programs share
    bool m_isClipped = false; // the twin

    static const Shader* Find(std::string_view name); // null when there is no such shader
    const Property* FindProperty(std::string_view name) const;
};

} // namespace engine
