/*
 * Puts widgets on a Stage and checks what they would draw and how large they become. Sprites come
 * from Sprite(), which builds a fresh small atlas for each; Quads() lets a widget fill its
 * geometry and hands back the corners of the first part, and Area() turns those into a number to
 * compare. Checks on anchors let stage.Frames() run first, so that the new sizes have been worked
 * out. Positions count from the middle of a sprite here, so a width of 80 runs from -40 to 40.
 */
#include "tests/engine/ui/Stage.h"

#include <cmath>

#include "engine/draw/TextLayout.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace {

/// An atlas of 100 x 50 pixels with one sprite that has borders and room around it.
Shared<const SpriteAtlas> Atlas()
{
    auto atlas = MakeShared<SpriteAtlas>();
    atlas->m_name = "test";
    atlas->m_texture = MakeShared<const Texture>(100, 50);
    atlas->m_sprites.Set("plain", {0, 0, 50, 50});
    atlas->m_sprites.Set("word", {0, 0, 50, 20});
    atlas->m_sprites.Set("word@Chinese", {0, 20, 30, 20});
    // The borders come after the rectangle: 10 pixels at the left and right, 5 at the lower and
    // upper edge.
    atlas->m_sprites.Set("framed", {50, 0, 40, 20, 10, 10, 5, 5});
    // The last four numbers are the room at the left, right, bottom and top, so the whole picture
    // measures 5 + 40 + 15 by 0 + 40 + 20 pixels.
    atlas->m_sprites.Set("airy", {0, 0, 40, 40, 0, 0, 0, 0, 5, 15, 0, 20});
    return atlas;
}

std::vector<UIVertex> Quads(UIWidget& widget)
{
    std::vector<UIWidget::Geometry> parts;
    widget.Fill(parts);
    return parts.empty() ? std::vector<UIVertex>() : parts.front().m_vertices;
}

// Adds up the signed strip between each edge and the x axis. Corners in clockwise order give a
// positive area, the other order a negative one, so overlapping quads of opposite order would
// cancel out. The number of vertices has to be a multiple of four.
float Area(const std::vector<UIVertex>& vertices)
{
    float area = 0;
    for (std::size_t quad = 0; quad < vertices.size(); quad += 4)
        for (std::size_t i = 0; i < 4; ++i) {
            const Vec2 a = vertices[quad + i].m_position, b = vertices[quad + (i + 1) % 4].m_position;
            area += (b.x - a.x) * (b.y + a.y) / 2;
        }
    return area;
}

UISprite& Sprite(Stage& stage, std::string_view name, SpriteType type, int width, int height)
{
    UISprite& sprite = stage.Widget(stage.m_root, {0, 0}, width, height);
    sprite.SetAtlas(Atlas());
    sprite.SetSprite(name);
    sprite.m_type = type;
    return sprite;
}

} // namespace

TEST_CASE("a filled sprite covers its part of the area, whatever the direction, with the picture in its place")
{
    Stage stage;
    UISprite& sprite = Sprite(stage, "plain", SpriteType::Filled, 80, 40);
    for (const FillDirection direction : {FillDirection::Horizontal, FillDirection::Vertical, FillDirection::Radial90,
             FillDirection::Radial180, FillDirection::Radial360})
        for (const bool isInverted : {false, true})
            for (const float amount : {0.0f, 0.25f, 0.5f, 1.0f}) {
                CAPTURE(static_cast<int>(direction));
                CAPTURE(isInverted);
                CAPTURE(amount);
                sprite.m_fillDirection = direction;
                sprite.m_isInverted = isInverted;
                sprite.SetFillAmount(amount);
                const std::vector<UIVertex> vertices = Quads(sprite);
                // Half and quarter turns about the middle cut a rectangle into equal parts, so the
                // full circle can be checked at each amount: 0.25 of 80 x 40 is 800. The sign is
                // dropped because the order of the corners is left open here.
                if (direction != FillDirection::Radial90 && direction != FillDirection::Radial180)
                    CHECK(std::abs(Area(vertices)) == doctest::Approx(80 * 40 * amount));
                else if (amount == 0.5f || amount == 1) // between them equal angles cover unequal areas
                    CHECK(std::abs(Area(vertices)) == doctest::Approx(80 * 40 * amount));
                for (const UIVertex& vertex : vertices) {
                    // "plain" takes the left half of the texture and its full height, so u ends at
                    // 0.5 and v at 1. A corner at x = 0 must show u = 0.25, however much is
                    // filled: the picture is cut, not squeezed.
                    CHECK(vertex.m_uv.x == doctest::Approx((vertex.m_position.x + 40) / 80 * 0.5f));
                    CHECK(vertex.m_uv.y == doctest::Approx((vertex.m_position.y + 20) / 40));
                }
            }
    // An area does not tell which quarter is visible, so one case checks the place as well.
    sprite.m_fillDirection = FillDirection::Radial360;
    sprite.m_isInverted = false;
    sprite.SetFillAmount(0.25f);
    for (const UIVertex& vertex : Quads(sprite)) // clockwise from the top: the upper right quarter
        CHECK((vertex.m_position.x >= -0.01f && vertex.m_position.y >= -0.01f));
}

TEST_CASE("slicing keeps the corners, tiling repeats, room around a picture stays free")
{
    Stage stage;
    UISprite& sliced = Sprite(stage, "framed", SpriteType::Sliced, 100, 100);
    const std::vector<UIVertex> nine = Quads(sliced);
    // Nine quads of four corners. In each quad corner 0 is the lower left and corner 2 the upper
    // right one.
    REQUIRE(nine.size() == 36);
    CHECK(nine[0].m_position == Vec2(-50, -50));
    CHECK(nine[2].m_position == Vec2(-40, -45)); // the lower left corner: 10 x 5 pixels
    // The sprite starts at 50 and its border is 10 wide: 60 of 100 pixels.
    CHECK(nine[2].m_uv.x == doctest::Approx(0.6));
    // v counts from below: 50 - 20 + 5 = 35.
    CHECK(nine[2].m_uv.y == doctest::Approx(35.0 / 50)); // the sprite's lower edge lies 20 pixels below the picture's top
    CHECK(Area(nine) == doctest::Approx(100 * 100));
    sliced.m_hasCenter = false;
    CHECK(Quads(sliced).size() == 32);
    // The borders need 20 x 10 units and get 10 x 4. They have to shrink until the quads cover
    // just 40 square units.
    sliced.SetSize(10, 4); // smaller than its corners
    CHECK(Area(Quads(sliced)) == doctest::Approx(40));

    UISprite& tiled = Sprite(stage, "framed", SpriteType::Tiled, 100, 30);
    // Tiles of 40 x 20 need three columns for 100 and two rows for 30. The area below shows that
    // the last column and row are cut at the edge.
    CHECK(Quads(tiled).size() == 3 * 2 * 4);
    CHECK(Area(Quads(tiled)) == doctest::Approx(100 * 30));
    tiled.SetSize(100000, 30); // no size makes it a flood of quads
    CHECK(Quads(tiled).size() <= 64 * 2 * 4);

    UISprite& airy = Sprite(stage, "airy", SpriteType::Simple, 120, 120);
    const std::vector<UIVertex> one = Quads(airy); // 5 + 40 + 15 pixels wide: two units each
    // The room at the left is 5 pixels, or 10 units, so the picture starts at -60 + 10. At the
    // right 30 units stay free and at the top 40, which gives 60 - 30 and 60 - 40 for the opposite
    // corner.
    CHECK(one[0].m_position == Vec2(-50, -60));
    CHECK(one[2].m_position == Vec2(30, 20));
    airy.MakePixelPerfect();
    CHECK(airy.m_width == 60);
}

TEST_CASE("lettering shows the sprite of the current language, where there is one")
{
    Stage stage;
    const UISprite& sprite = Sprite(stage, "word", SpriteType::Simple, 50, 20);
    for (const auto& [language, width] : {std::pair("English", 50), {"Chinese", 30}, {"Spain", 50}}) {
        // The sprite itself is not touched between the checks, so the name has to be looked up for
        // the language of the moment. "Spain" has no sprite of its own and falls back to the plain
        // "word".
        Localization::SetLanguage(language);
        CHECK(sprite.Sprite()->m_width == width);
    }
}

TEST_CASE("an unknown sprite shows nothing and is told once")
{
    Stage stage;
    UISprite& sprite = Sprite(stage, "nobody", SpriteType::Simple, 10, 10);
    CHECK(Quads(sprite).empty());
    CHECK(Quads(sprite).empty());
    // Two fills by hand and two frames together may leave just one line in the log.
    stage.Frames(2);
    CHECK(stage.LogCount("nobody") == 1);
}

TEST_CASE("anchors follow their target's size, place and own anchors")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    UISprite& frame = stage.Widget(panel, {0, 0}, 100, 100);
    frame.Object().SetName("frame");
    UISprite& bar = stage.Widget(panel, {0, 0}, 30, 20);
    // The distances are left, bottom, right and top: the bar is 10 + 10 units narrower than the
    // frame, 1280 - 20 = 1260.
    bar.SetAnchor(&frame.Object(), 10, 5, -10, 0); // it follows the frame, which follows the screen
    bar.m_top = {}; // its height is its own
    bar.SetHeight(20);
    frame.SetAnchor(&panel);
    // One frame has to settle both, although the bar was anchored before the frame was.
    stage.Frames(1);
    CHECK(frame.m_width == 1280);
    CHECK(bar.m_width == 1260);
    CHECK(bar.m_height == 20);
    // The screen's lower edge is at -360; the bar starts 5 above it, and its middle lies half its
    // height, 10, higher.
    CHECK(bar.Object().LocalPosition().y == doctest::Approx(-360 + 5 + 10));

    Screen::SetSize(1024, 768);
    stage.Frames(2);
    // The height stays 720 units whatever the screen, so the width becomes 720 * 1024 / 768 = 960.
    CHECK(frame.m_width == 960);
    CHECK(bar.m_width == 940);

    frame.m_aspectMode = AspectMode::FromHeight; // it keeps its shape and lies in the middle
    frame.m_aspect = 2;
    stage.Frames(1);
    // The width comes from the height, 720 * 2, even though that is wider than the panel.
    CHECK(frame.m_width == 1440);
    CHECK(frame.Object().LocalPosition().x == doctest::Approx(0));

    UISprite& loose = stage.Widget(panel, {0, 0}, 10, 10);
    loose.SetAnchor(&frame.Object());
    loose.m_left = loose.m_right = loose.m_bottom = loose.m_top = {};
    Destroy(&loose.Object()); // it is forgotten, anchored or not
    stage.Frames(2);

    SceneObject& copy = Instantiate(panel, &stage.m_root); // anchors are paths: a copy's hold on to its own parts
    copy.Child("frame")->Get<UISprite>()->m_aspect = 1;
    stage.Frames(1);
    // The copied frame is 720 * 1 wide, less 20 for the bar. A bar still tied to the original
    // frame would be 1420 wide.
    CHECK(copy.ChildAt(1).Get<UISprite>()->m_width == 700);
}

TEST_CASE("a cell's copy keeps its name and comes into its parent's place and layer")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    panel.SetLayer(8);
    SceneObject& original = stage.Widget(stage.m_root, {30, 40}, 100, 50).Object();
    // Place and scale differ from the defaults, so that the checks below can tell a reset from a
    // plain copy.
    original.SetLocalScale(Vec3(2));
    SceneObject::Create("part", &original);
    SceneObject& copy = AddChild(panel, original);
    CHECK(copy.Name() == original.Name());
    CHECK(copy.Parent() == &panel);
    CHECK(copy.LocalPosition() == Vec3(0));
    CHECK(copy.LocalScale() == Vec3(1));
    // The layer has to reach the children too, not just the top object of the copy.
    CHECK(copy.Child("part")->Layer() == 8);
    CHECK(copy.Get<UISprite>()->m_width == 100);
    CHECK(copy.Get<UISprite>()->Sprite());
}

TEST_CASE("a collider keeps its widget's size unless it was given another")
{
    Stage stage;
    UISprite& sprite = stage.Widget(stage.m_root, {0, 0}, 100, 50);
    UIEventListener::Get(sprite.Object());
    BoxCollider& collider = *sprite.Object().Get<BoxCollider>();
    CHECK(Vec2(collider.m_size) == Vec2(100, 50));
    sprite.SetPivot(Pivot::BottomLeft);
    // The picture stays where it was: its left edge was at -50, and now the object sits on that
    // edge.
    CHECK(sprite.Object().LocalPosition().x == doctest::Approx(-50));
    sprite.SetSize(40, 40);
    CHECK(Vec2(collider.m_size) == Vec2(40, 40));
    // With the pivot in the lower left corner, the middle of 40 x 40 lies at 20, 20.
    CHECK(Vec2(collider.m_center) == Vec2(20, 20));
    // This size no longer matches the widget's 40 x 40, which marks it as set by hand; the next
    // resize must leave it alone.
    collider.m_size = {130, 60, 1};
    sprite.SetSize(10, 10);
    CHECK(Vec2(collider.m_size) == Vec2(130, 60));
}

TEST_CASE("labels keep to their box or resize it, and follow a change of language")
{
    Stage stage;
    UILabel& label = stage.Widget<UILabel>(stage.m_root, {0, 0}, 200, 40);
    label.SetText("A rather long line of text that does not fit");
    // Half a unit is left for rounding. By default the letters shrink from 24 until the line fits.
    CHECK(label.PrintedSize().x <= 200.5f);
    CHECK(label.Layout().m_fontSize < 24);
    // Clamp keeps the letters at full size and cuts the text instead. Layout() has to notice the
    // new mode without a call of MarkChanged().
    label.m_overflow = Overflow::Clamp;
    CHECK(label.Layout().m_isCut);
    CHECK(label.Layout().m_fontSize == 24);
    label.m_overflow = Overflow::ResizeFreely;
    label.SetText("short");
    const int width = label.m_width;
    label.SetText("short, but longer");
    CHECK(label.m_width > width);

    Localization::Add("KEY\tEnglish\tSpanish\nhello\tHello\tHola, ¿qué tal?");
    Localization::SetLanguage("English");
    label.SetKey("hello");
    CHECK(label.Text() == "Hello");
    UILabel& hidden = stage.Widget<UILabel>(stage.m_root, {0, 0}, 200, 40);
    hidden.SetKey("hello");
    // An inactive label misses the change of language and has to catch up as soon as it is active
    // again, before a frame has run.
    hidden.Object().SetActive(false);
    const int english = label.m_width;
    Localization::SetLanguage("Spanish");
    stage.Frames(1);
    CHECK(label.Text() == "Hola, ¿qué tal?");
    CHECK(label.m_width > english);
    hidden.Object().SetActive(true);
    CHECK(hidden.Text() == "Hola, ¿qué tal?");
    label.SetText("mine"); // from now on these words
    Localization::SetLanguage("English");
    stage.Frames(1);
    CHECK(label.Text() == "mine");
}

TEST_CASE("shadows and outlines lie under all letters")
{
    Stage stage;
    UILabel& label = stage.Widget<UILabel>(stage.m_root, {0, 0}, 200, 40);
    label.SetText("ab");
    const std::size_t plain = Quads(label).size();
    REQUIRE(plain == 8);
    label.m_effect = TextEffect::Outline;
    label.m_effectColor = {0, 0, 0, 1};
    label.MarkChanged();
    const std::vector<UIVertex> quads = Quads(label);
    // Four shifted copies of the whole text and then the text itself, 5 * 8 corners. Since the
    // copies come first, the outline of "b" cannot cover the letter "a".
    REQUIRE(quads.size() == 5 * plain);
    // Corner 31 is the last of the black copies, corner 32 the first of the white letters.
    CHECK(quads[4 * plain - 1].m_color == Packed({0, 0, 0, 1}));
    CHECK(quads[4 * plain].m_color == Packed({1, 1, 1, 1}));
}
