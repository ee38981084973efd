#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Types.h"

namespace engine {

/// How one character looks, by the codes before it.
struct TextLook {
    Color m_color;
    bool m_hasColor = false; // else the style's own
    bool m_isBold = false;
    bool m_isItalic = false;
    bool m_isUnderlined = false;
    bool m_isStruck = false;
};

struct TextCharacter {
    char32_t m_code = 0;
    int m_index = 0; // its first byte
    TextLook m_look;
    u8 m_level = 0; // how deep it lies in runs of the other direction; an odd one runs from right to left
    bool m_lineRunsLeft = false; // the line as a whole, by its first letter that is not isolated
};

/// The characters that can be seen, take room or tell of directions, each with its look. Without markup, codes are characters
/// too.
void ReadMarkup(std::string_view text, bool hasMarkup, std::vector<TextCharacter>& characters);

} // namespace engine
