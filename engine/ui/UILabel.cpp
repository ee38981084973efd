/*
 * Turns a label's words and settings into laid-out glyphs, and those into quads. A change of text,
 * key or font size ends in ShowText, which marks the widget as changed and, in the resizing
 * overflow modes, fits its size to the text. Layout keeps its last result, and the printed size,
 * the origin and the quads are read from there. A label with a key fetches its words again when it
 * is enabled, when its settings change and when the language does.
 */
#include "engine/ui/UILabel.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/draw/Colors.h"
#include "engine/ui/Localization.h"

namespace engine {

COMPONENT(UILabel)

namespace {

// Decides whether Layout may keep its glyphs. Whatever Style fills in has to be compared here too,
// or a change of it would leave the old layout standing.
bool IsSame(const TextStyle& one, const TextStyle& other)
{
    const auto all = [](const TextStyle& style) {
        return std::tie(style.m_fontSize, style.m_smallestSize, style.m_spacing, style.m_align, style.m_maxWidth,
            style.m_maxHeight, style.m_maxLines, style.m_isBold, style.m_hasMarkup, style.m_color, style.m_gradientBottom);
    };
    return all(one) == all(other);
}

// The small tolerance keeps float noise from adding a unit: 40.0005 gives 40, but 40.2 gives 41.
int RoundedUp(float length) { return static_cast<int>(std::ceil(length - 1e-3f)); }

} // namespace

// ---- The text

UILabel::UILabel() { m_isSharp = true; }

void UILabel::SetText(std::string_view text)
{
    // The key goes even if the words are the same, or the next OnLanguage would replace them.
    m_key.clear();
    if (m_text == text)
        return;
    m_text = text;
    ShowText();
}

void UILabel::SetKey(std::string_view key)
{
    // An empty key leaves the present text standing, because OnLanguage then returns at once.
    m_key = key;
    OnLanguage();
}

void UILabel::SetFontSize(int size)
{
    if (std::exchange(m_fontSize, size) != size)
        ShowText();
}

void UILabel::OnLanguage()
{
    if (m_key.empty())
        return;
    std::string text = Localization::Get(m_key);
    if (text == m_text)
        return;
    m_text = std::move(text);
    ShowText();
}

void UILabel::OnEnable()
{
    OnLanguage(); // it may have changed meanwhile
    UIWidget::OnEnable();
    ShowText();
}

void UILabel::OnSettings()
{
    UIWidget::OnSettings();
    OnLanguage();
    ShowText();
}

void UILabel::ShowText()
{
    MarkChanged();
    if (m_overflow != Overflow::ResizeFreely && m_overflow != Overflow::ResizeHeight)
        return;
    // With ResizeHeight the style is limited to m_width, so the text wraps there and the height
    // follows. With ResizeFreely it has no width limit, so the new size does not act back on the
    // layout.
    const Vec2 size = Layout().m_size;
    SetSize(m_overflow == Overflow::ResizeFreely ? RoundedUp(size.x) : m_width, RoundedUp(size.y));
}

// ---- Its layout

TextStyle UILabel::Style() const
{
    TextStyle style;
    style.m_fontSize = m_fontSize;
    style.m_smallestSize = m_overflow == Overflow::Shrink ? 1 : 0;
    style.m_spacing = m_spacing;
    style.m_align = m_align;
    if (m_align == TextAlign::Automatic) {
        // This relies on pivots being numbered row by row, left to right: pivot 5 gives 5 % 3 = 2,
        // which is Right.
        constexpr TextAlign kByPivot[] = {TextAlign::Left, TextAlign::Center, TextAlign::Right};
        style.m_align = kByPivot[static_cast<int>(m_pivot) % 3];
    }
    if (m_overflow != Overflow::ResizeFreely)
        style.m_maxWidth = static_cast<float>(m_width);
    if (m_overflow == Overflow::Shrink || m_overflow == Overflow::Clamp)
        style.m_maxHeight = static_cast<float>(m_height);
    style.m_maxLines = m_maxLines;
    style.m_isBold = m_isBold;
    style.m_hasMarkup = m_hasMarkup;
    const Color tint{m_color.r, m_color.g, m_color.b, 1}; // fading sets no text anew
    style.m_color = m_hasGradient ? Times(m_gradientTop, tint) : tint;
    style.m_gradientBottom = m_hasGradient ? Times(m_gradientBottom, tint) : tint;
    return style;
}

const TextLayout& UILabel::Layout()
{
    const TextStyle style = Style();
    // The text scale counts as well: the same words are laid out anew when it changes.
    if (m_isLaidOut && IsSame(style, m_laidOutStyle) && m_text == m_laidOutText && m_textScale == TextScale())
        return m_layout;
    LayoutText(m_text, style, m_layout);
    m_laidOutStyle = style;
    m_laidOutText = m_text;
    m_textScale = TextScale();
    m_isLaidOut = true;
    return m_layout;
}

Vec2 UILabel::PrintedSize() { return Layout().m_size; }

Vec2 UILabel::TextOrigin()
{
    const TextLayout& layout = Layout();
    // The room is negative where the text is larger than the widget; the text then sticks out
    // according to the alignment and pivot.
    const Vec2 room = Vec2(m_width, m_height) - layout.m_size;
    // Layout has run by now, so this alignment is already resolved from Automatic.
    const float across = m_laidOutStyle.m_align == TextAlign::Center  ? 0.5f
                         : m_laidOutStyle.m_align == TextAlign::Right ? 1.0f
                                                                      : 0.0f;
    const Vec2 origin(LocalMin().x + room.x * across, LocalMax().y - room.y * (1 - PivotOffset().y));
    return glm::round(origin * TextScale()) / TextScale(); // letters are sharp on whole pixels only
}

void UILabel::MakePixelPerfect()
{
    TextStyle style = Style();
    // Measures without limits, in a layout of its own, so the kept one stays as it is.
    style.m_maxWidth = style.m_maxHeight = 0;
    const Vec2 size = LayoutText(m_text, style).m_size;
    SetSize(RoundedUp(size.x), RoundedUp(size.y));
}

// ---- Its quads

void UILabel::Fill(std::vector<Geometry>& out)
{
    const TextLayout& layout = Layout();
    const Vec2 origin = TextOrigin();
    const Vec2 far = m_effectDistance;
    const std::array<Vec2, 4> shifts{Vec2(far.x, -far.y), Vec2(-far.x, far.y), Vec2(far.x, far.y), Vec2(-far.x, -far.y)};
    // A shadow takes just the first shift, to the right and down for positive distances; the other
    // effects draw a copy towards each of the four corners.
    const std::size_t copies = m_effect == TextEffect::None ? 0 : m_effect == TextEffect::Shadow ? 1 : shifts.size();

    // All shadows lie under all letters, so that none darkens its neighbour.
    for (std::size_t copy = 0; copy < copies; ++copy)
        for (const Glyph& glyph : layout.m_glyphs) {
            const u32 color =
                Packed({m_effectColor.r, m_effectColor.g, m_effectColor.b, m_effectColor.a * glyph.m_top.a * m_color.a});
            AddQuad(QuadsFor(out, glyph.m_page), origin + glyph.m_min + shifts[copy], origin + glyph.m_max + shifts[copy],
                glyph.m_uvMin, glyph.m_uvMax, color, color);
        }
    const auto faded = [&](Color color) {
        // Style sets the label's alpha to 1, so it has to be applied here. Fading thus changes the
        // quads but not the layout.
        color.a *= m_color.a;
        return Packed(color);
    };
    for (const Glyph& glyph : layout.m_glyphs)
        AddQuad(QuadsFor(out, glyph.m_page), origin + glyph.m_min, origin + glyph.m_max, glyph.m_uvMin, glyph.m_uvMax,
            faded(glyph.m_bottom), faded(glyph.m_top));
}

} // namespace engine
