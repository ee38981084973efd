#pragma once
#include <functional>

#include "engine/base/Types.h"

namespace engine {

class UILabel;

/// How a label measures its text, in its own units, for code that breaks lines itself. Tests fill one with fixed advances.
struct TextMetrics {
    static TextMetrics Of(const UILabel& label);

    /// The advance of a character after another one (0 for none), without the spacing. It is 0 when no font has it.
    std::function<float(char32_t character, char32_t previous)> m_advance;
    Vec2 m_spacing{0}; // added after each character and between lines
    float m_lineHeight = 0; // with the spacing
    int m_fontSize = 0;
    bool m_hasMarkup = true;
};

} // namespace engine
