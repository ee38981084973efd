#include "client/ui/message/CurrencyInText.h"

#include <algorithm>

#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

namespace {

constexpr std::string_view kRoomForIcon = "\u3000\u3000";

/// The text with room for an icon in place of each mark, and the byte at which the last one begins; -1 without any.
std::pair<std::string, int> WithRoomForIcon(std::string_view text)
{
    std::string result;
    int last = -1;
    for (std::size_t mark; (mark = text.find(kCurrencyMark)) != text.npos; text.remove_prefix(mark + kCurrencyMark.size())) {
        result += text.substr(0, mark);
        last = static_cast<int>(result.size());
        result += kRoomForIcon;
    }
    return {result + std::string(text), last};
}

/// The glyphs on both sides of a place in the label's text; either may be missing.
std::pair<const Glyph*, const Glyph*> GlyphsAround(UILabel& label, int index)
{
    const std::vector<Glyph>& glyphs = label.Layout().m_glyphs;
    const auto after = std::ranges::find_if(glyphs, [&](const Glyph& glyph) { return glyph.m_index >= index; });
    return {after == glyphs.begin() ? nullptr : &after[-1], after == glyphs.end() ? nullptr : &*after};
}

float MiddleOf(const Glyph& glyph) { return (glyph.m_min.y + glyph.m_max.y) / 2; }

} // namespace

void ShowWithCurrency(UILabel& label, std::string_view text, UISprite& icon, MallCurrencyType currency, Vec2 offset)
{
    const auto [words, mark] = WithRoomForIcon(text);
    label.SetText(words);
    const auto [before, after] = GlyphsAround(label, mark);
    icon.Object().SetActive(before != nullptr);
    if (!before)
        return;
    Vec2 place = label.TextOrigin() + Vec2(before->m_max.x, MiddleOf(*before)) + offset;
    if (after && place.x + icon.LocalMax().x > label.LocalMax().x) { // The icon begins the next line.
        label.SetText(std::string(words).insert(static_cast<std::size_t>(mark), "\n"));
        if (const Glyph* first = GlyphsAround(label, mark).second)
            place = label.TextOrigin() + Vec2(first->m_min.x - offset.x, MiddleOf(*first) + offset.y);
    }
    icon.SetSprite(CommonClass::GetCurrencySpriteName(currency));
    icon.Object().SetLocalPosition(Vec3(place, 0));
}

} // namespace Modules::UI
