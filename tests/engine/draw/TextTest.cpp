/*
 * Lays out strings and checks the glyphs that result: their place, page, colour, line and order,
 * and where the caret stands among them. Each test makes a Game before it lays out text, then
 * varies one TextStyle, so a setting made early in a test still holds further down. Indices into
 * text are bytes of UTF-8, not characters, and y falls below zero from the top line downwards.
 */
#include <doctest/doctest.h>

#include "engine/base/Text.h"
#include "engine/draw/text/NearestCaret.h"
#include "tests/Game.h"

using namespace engine;

namespace {

/// The lines as text: the characters that can be seen, by their height.
std::vector<std::string> Lines(std::string_view text, const TextStyle& style)
{
    const TextLayout layout = LayoutText(text, style);
    // Sized by the layout's own count, so that lines without a glyph remain as empty strings.
    // Spaces have no glyph and are missing from the result.
    std::vector<std::string> lines(static_cast<std::size_t>(layout.m_lines));
    for (const Glyph& glyph : layout.m_glyphs) {
        const float middle = -(glyph.m_min.y + glyph.m_max.y) / 2;
        // Dividing the depth of the glyph's middle by the height of a line gives the line's
        // number; at() throws if the layout counted too few lines.
        std::string& line = lines.at(static_cast<std::size_t>(middle / (static_cast<float>(layout.m_fontSize) * kLineHeight)));
        std::size_t end = static_cast<std::size_t>(glyph.m_index) + 1;
        // Bytes of the form 10xxxxxx continue a UTF-8 character, so the whole character is copied,
        // not just its first byte.
        while (end < text.size() && (static_cast<u8>(text[end]) & 0xc0) == 0x80)
            ++end;
        line += text.substr(static_cast<std::size_t>(glyph.m_index), end - static_cast<std::size_t>(glyph.m_index));
    }
    return lines;
}

} // namespace

TEST_CASE("text of every language is there, inside its size and on its page")
{
    Game game;
    for (const std::string_view text :
        {"Sign in", "登录游戏，你好", "Não há vagas, você não dança", "¿Olvidaste tu contraseña?", "Đăng nhập để nhảy ỗ Ế"}) {
        CAPTURE(text);
        TextStyle style;
        const TextLayout layout = LayoutText(text, style);
        REQUIRE(layout.m_glyphs.size() >= 5);
        CHECK(layout.m_lines == 1);
        for (const Glyph& glyph : layout.m_glyphs) {
            CHECK(glyph.m_min.x >= -2);
            CHECK(glyph.m_max.x <= layout.m_size.x + 2);
            CHECK(glyph.m_min.y >= -layout.m_size.y - 1);
            CHECK(glyph.m_max.y <= 3);
            // Some of the glyph's pixels are inked.
            const Texture& page = *glyph.m_page;
            const Vec2 middle = (glyph.m_uvMin + glyph.m_uvMax) / 2.0f;
            // v counts from the bottom of the page but rows are stored from the top, hence 1 - y.
            // Such a page has one byte per pixel, so the row starts at row * Width().
            const int row = static_cast<int>((1 - middle.y) * static_cast<float>(page.Height()));
            const auto* pixels = page.Pixels().data() + row * page.Width();
            CHECK(std::any_of(pixels + static_cast<int>(glyph.m_uvMin.x * static_cast<float>(page.Width())),
                pixels + static_cast<int>(glyph.m_uvMax.x * static_cast<float>(page.Width())), [](u8 ink) { return ink > 60; }));
        }
    }
}

TEST_CASE("emoji are one coloured picture each, also those of several characters, and texts around them stay as they are")
{
    Game game;
    TextStyle style;
    style.m_color = {0, 0, 0, 0.5f};
    const float letters = LayoutText("a b", style).m_size.x;
    for (const std::string_view emoji : {"🎉", "😀", "👍🏽", "🇨🇳", "👩‍🎤", "🤷‍♂️"}) {
        CAPTURE(emoji);
        const TextLayout layout = LayoutText(Format("a{0} b", emoji), style);
        REQUIRE(layout.m_glyphs.size() == 3);
        CHECK(layout.m_size.x == doctest::Approx(letters + 1.25 * 24).epsilon(0.02));
        const Glyph& picture = layout.m_glyphs[1];
        CHECK(picture.m_page->PixelFormat() == Texture::Format::Rgba);
        // Only the alpha of the text's colour reaches the picture; black would otherwise blot out
        // its own colours.
        CHECK(picture.m_top == Color{1, 1, 1, 0.5f});
        CHECK(layout.m_glyphs[2].m_page->PixelFormat() == Texture::Format::Alpha);
    }
}

TEST_CASE("lines end between words, between Chinese characters, and never before a closing sign")
{
    Game game;
    TextStyle style;
    style.m_fontSize = 20;
    style.m_maxWidth = 90;
    CHECK(Lines("dance with your friends", style) == std::vector<std::string>{"dance", "withyour", "friends"});
    // At size 20 a Chinese character is 20 wide, so four fit into 90. The comma would be the fifth
    // and may not begin a line, so it takes the character before it along.
    CHECK(Lines("你好世界，跳舞", style) == std::vector<std::string>{"你好世", "界，跳舞"});
    CHECK(Lines("邀请成员 · 改名", style) == std::vector<std::string>{"邀请成", "员·改名"});
    CHECK(Lines("one\n\ntwo\n", style) == std::vector<std::string>{"one", "", "two", ""});
    for (const std::string& line : Lines("incomprehensibilities", style))
        CHECK(line.size() < 12);
    CHECK(LayoutText("incomprehensibilities", style).m_size.x <= 90);

    style.m_maxLines = 2;
    CHECK(LayoutText("dance with your friends", style).m_isCut);
    CHECK(Lines("dance with your friends", style).size() == 2);
    style.m_smallestSize = 6;
    // With a smaller size allowed, the text shrinks just until two lines hold it, instead of being
    // cut.
    const TextLayout shrunk = LayoutText("dance with your friends", style);
    CHECK_FALSE(shrunk.m_isCut);
    CHECK(shrunk.m_lines == 2);
    CHECK(shrunk.m_fontSize < 20);
    CHECK(shrunk.m_fontSize > 14);
}

TEST_CASE("however many lines a player writes, one can read them")
{
    Game game;
    TextStyle style;
    style.m_fontSize = 20;
    style.m_smallestSize = 1;
    style.m_maxWidth = 300;
    // Shrinking alone would not do: 41 lines in a height of 102 leave about 2.5 for each. There
    // the breaks give way and the size stays at 20. Six lines of weekdays do shrink, and may then
    // exceed the label's four, since 102 / 150 of size 20 is still 13.6.
    const struct {
        std::string m_text;
        int m_lines, m_height; // of the label
        std::vector<std::string> m_shown;
        int m_smallest;
    } cases[] = {
        {"Mon\nTue\nWed\nThu\nFri\nSat", 4, 102, {"Mon", "Tue", "Wed", "Thu", "Fri", "Sat"}, 13},
        {"See you" + std::string(40, '\n') + "there", 4, 102, {"Seeyouthere"}, 20},
        {"Every evening\nat eight" + std::string(12, '\n'), 4, 102, {"Everyevening", "ateight"}, 20},
        {"one\ntwo", 1, 26, {"onetwo"}, 20}, {PlainText("אב\nHi\nגד"), 1, 26, {"דגHiבא"}, 20}, // The first stands on the right.
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_text);
        style.m_maxLines = one.m_lines;
        style.m_maxHeight = static_cast<float>(one.m_height);
        CHECK(Lines(one.m_text, style) == one.m_shown);
        CHECK(LayoutText(one.m_text, style).m_fontSize >= one.m_smallest);
    }
}

TEST_CASE("codes restyle and are not shown; what is no code is; another player's codes have no force")
{
    Game game;
    struct {
        std::string_view m_text;
        std::string_view m_seen;
    } const cases[] = {
        {"[505050]grey[-] [b]bold[-]", "grey bold"},
        {"[ff00FF80]half[-][i]a[/i][b]b[/b]c", "halfabc"},
        {"[-]x[/b]", "x"},
        {"[ff00f] [12345g] [x] [] [", "[ff00f] [12345g] [x] [] ["},
        {"a[b", "a[b"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_text);
        CHECK(StripMarkup(one.m_text) == one.m_seen);
        TextStyle style, plain;
        plain.m_hasMarkup = false;
        CHECK(LayoutText(one.m_text, style).m_glyphs.size() == LayoutText(one.m_seen, plain).m_glyphs.size());
    }

    TextStyle style;
    const TextLayout nested = LayoutText("a[ff0000]b[00ff00]c[-]d[-]e", style);
    REQUIRE(nested.m_glyphs.size() == 5);
    // Four letters and three strokes, under a and b and through d; c has none.
    CHECK(LayoutText("[u]ab[/u]c[s]d[/s]", style).m_glyphs.size() == 7); // with a piece of line for each
    const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, white;
    // Colours nest like a stack: the first [-] returns to red, the second to the style's white.
    const Color wanted[] = {white, red, green, red, white};
    for (std::size_t i = 0; i < 5; ++i)
        CHECK(nested.m_glyphs[i].m_top == wanted[i]);

    // The name ends in an open bracket that would form a bold code with the "b]" after it. All 14
    // characters must show instead: 12 of the name and 2 that follow.
    const std::string name = PlainText("[ff0000]Bob[");
    const TextLayout shown = LayoutText(name + "b]", style);
    CHECK(shown.m_glyphs.size() == 14);
    CHECK(shown.m_glyphs.front().m_top == white);
}

TEST_CASE("Hebrew and Arabic run from right to left, and nothing else in or beside them does")
{
    Game game;
    TextStyle style;
    // The first strong letter sets a line's direction, so a line that opens in Hebrew ends on the
    // left, while numbers and English words inside it still read left to right. A name from
    // PlainText keeps its direction to itself and does not turn the sentence around it.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        // as it is read, and what stands on each line from left to right
        {"hi אב, גד!", {"hiדג,בא!"}}, {"אב 50% (hi you) 12:30!", {"!12:30)hiyou(50%בא"}},
        {"אב Neon\nHi, you!", {"Neonבא", "Hi,you!"}}, {PlainText("אב Neon\nHi, you!"), {"Neonבא", "Hi,you!"}},
        {Replace(PlainText("אב Neon | Tide $5 גד"), "|", "\n"), {"Neonבא", "דגTide$5"}}, // broken afterwards
        {PlainText("אב") + " and " + PlainText("گل") + " (2 of 6)!", {"באandلگ(2of6)!"}},
        {PlainText("\u2069אב\u2068") + ": hi!", {"בא:hi!"}}, // marks of his own
    };
    for (const auto& [text, wanted] : cases) {
        CAPTURE(text);
        CHECK(Lines(text, style) == wanted);
    }

    const std::string_view text = "a אב"; // two bytes for each of the latter
    // Offsets 2, 4 and 6 are before, between and after the two Hebrew letters, so x shrinks as the
    // offset grows.
    CHECK(CaretPlace(text, style, 2).x > CaretPlace(text, style, 4).x);
    CHECK(CaretPlace(text, style, 4).x > CaretPlace(text, style, 6).x);
    CHECK(NearestCaret(text, style, CaretPlace(text, style, 4)) == 4);

    style.m_maxWidth = 150;
    CHECK(CaretPlace("אב ", style, 5).x >= 0);
    // The space at which a line ends parts no words in it.
    CHECK(LayoutText("אבגד Neon Tide", style).m_glyphs[4].m_min.x == LayoutText("אבגד Neon", style).m_glyphs[4].m_min.x);

    style.m_align = TextAlign::Justified; // widens the spaces, not the words
    const TextLayout stretched = LayoutText("אבג דהו זחט יכל אבג", style);
    // Glyphs 1 and 2 belong to one word, 2 and 3 to different ones.
    CHECK(stretched.m_glyphs[2].m_min.x - stretched.m_glyphs[1].m_max.x < 6);
    CHECK(stretched.m_glyphs[3].m_min.x - stretched.m_glyphs[2].m_max.x > 6);
}

TEST_CASE("the caret stands before the character of its byte, also after a space and in the next line")
{
    Game game;
    TextStyle style;
    const std::string_view text = "ab 你\nc";
    const float afterSpace = CaretPlace(text, style, 3).x;
    CHECK(CaretPlace(text, style, 0) == Vec2(0));
    CHECK(afterSpace > CaretPlace(text, style, 2).x);
    // The Chinese character takes bytes 3 to 5, so offset 6 is behind it, one character's width of
    // 24 further on. Offset 7 follows the break and starts the next line, 30 lower.
    CHECK(CaretPlace(text, style, 6).x == doctest::Approx(afterSpace + 24).epsilon(0.02));
    CHECK(CaretPlace(text, style, 7) == Vec2(0, -30));
    // An offset past the end counts as the end, here behind the c.
    CHECK(CaretPlace(text, style, 99).x > 5);
}
