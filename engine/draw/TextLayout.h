#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Types.h"
#include "engine/draw/Texture.h"

namespace engine {

ENUM(TextAlign, u8, Automatic, Left, Center, Right, Justified)
ENUM(TextEffect, u8, None, Shadow, Outline)

struct TextStyle {
    int m_fontSize = 24;
    int m_smallestSize = 0; // the font shrinks down to it until the text fits; 0: it does not
    Vec2 m_spacing{0}; // added between letters and between lines
    TextAlign m_align = TextAlign::Left;
    float m_maxWidth = 0; // 0: lines end only where the text says so
    float m_maxHeight = 0;
    int m_maxLines = 0;
    bool m_isBold = false;
    bool m_hasMarkup = true;
    Color m_color;
    Color m_gradientBottom; // equal to m_color for none
};

struct Glyph {
    Vec2 m_min, m_max; // y up, the text's top left corner is the origin
    Vec2 m_uvMin, m_uvMax; // at m_min and m_max
    Color m_top, m_bottom;
    int m_index = 0; // the byte of the text where its character begins
    Shared<const Texture> m_page;
};

struct TextLayout {
    std::vector<Glyph> m_glyphs; // of what can be seen: spaces have none
    Vec2 m_size{0}; // shorter lines are aligned to the widest one
    int m_lines = 0;
    int m_fontSize = 0; // the one that fitted
    bool m_isCut = false; // not all of the text fitted
};

/// Sets a text. The markup can only restyle: [RRGGBB], [RRGGBBAA], [-], [b] [/b], [i] [/i], [u] [/u], [s] [/s];
/// [b] may also end with [-]. What is no code is shown as it is written.
TextLayout LayoutText(std::string_view text, const TextStyle& style);
void LayoutText(std::string_view text, const TextStyle& style, TextLayout& layout); // in the memory that it has

/// How many pixels one unit covers on the screen: glyphs are made for that size. The interface's root sets it;
/// a text that was set for another scale is blurred until it is set again.
void SetTextScale(float pixelsPerUnit);
float TextScale();

/// Lines are this much higher than the font's size, before m_spacing.
inline constexpr float kLineHeight = 1.25f;

/// Where a caret before the character at this byte has its upper end; after the last one for any byte beyond.
Vec2 CaretPlace(std::string_view text, const TextStyle& style, int byte);

/// The text without its codes.
std::string StripMarkup(std::string_view text);
/// The words as a part of a sentence: Hebrew and Arabic in them turn nothing round that stands beside them.
std::string Isolated(std::string_view words);
/// The same with their codes out of force, for another player's words inside a text with markup.
std::string PlainText(std::string_view words);

} // namespace engine
