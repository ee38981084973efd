/*
 * Checks how panels turn widgets into draw calls, reading the result from the finished call list
 * rather than from the widgets. A test builds panels and widgets on a Stage, runs a frame and then
 * looks widgets up by colour with Find, so a colour has to be unique among the things drawn.
 * Changes made between frames show in that list after the next Frames call, which is why the
 * checks follow one. The tests cover the virtual screen size, batching by depth, changes of
 * transform, alpha and parent, nested clip regions and the numbering of render queues.
 */
#include "tests/engine/ui/Stage.h"

#include "engine/ui/UITexture.h"

namespace {

// Returns a new texture on every call, so widgets filled from separate calls cannot share a draw
// call; keep the result to let them join.
Shared<const Texture> Picture() { return MakeShared<const Texture>(4, 4); }

/// Where a widget of this colour is drawn: the number of its draw call and its quad's lower left corner.
struct Found {
    // Stays -1 when no quad has the colour, which is how the tests recognise something hidden.
    int m_call = -1;
    Vec2 m_corner{0};
    float m_alpha = 0;
};
// Looks at every fourth vertex, the first of a quad, and compares the low 24 bits, so a faded
// widget is still found. Alpha comes from the top byte. The first match in draw order wins.
Found Find(const Color& color)
{
    const std::vector<const DrawCall*>& calls = Stage::Drawn();
    for (std::size_t i = 0; i < calls.size(); ++i)
        for (std::size_t k = 0; k < calls[i]->m_vertices.size(); k += 4)
            if (const UIVertex& vertex = calls[i]->m_vertices[k]; ((vertex.m_color ^ Packed(color)) & 0xffffff) == 0)
                return {static_cast<int>(i), vertex.m_position, static_cast<float>(vertex.m_color >> 24) / 255};
    return {};
}

constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

} // namespace

TEST_CASE("the virtual screen follows the fit rule and the screen's shape")
{
    // The expected size keeps the screen's shape and fixes one side at 1280 or 720. 2400 x 1080
    // fitted by height gives 720 * 2400 / 1080 = 1600 wide; 1024 x 768 fitted by width gives 1280
    // * 768 / 1024 = 960 high. With both rules the larger result holds, so that 1280 x 720 still
    // fits inside.
    struct {
        int m_width, m_height;
        bool m_fitWidth, m_fitHeight;
        Vec2 m_size;
    } cases[] = {
        {2400, 1080, false, true, {1600, 720}},
        {1024, 768, true, false, {1280, 960}},
        {1024, 768, false, true, {960, 720}},
        {1024, 768, true, true, {1280, 960}},
    };
    for (const auto& expected : cases) {
        // A new stage for each case keeps the fit rule and screen size of one from leaking into
        // the next.
        Stage stage;
        UIRoot& root = *UIRoot::Current();
        root.m_fitWidth = expected.m_fitWidth;
        root.m_fitHeight = expected.m_fitHeight;
        Screen::SetSize(expected.m_width, expected.m_height);
        stage.Frames(1);
        CHECK(root.Size().x == doctest::Approx(expected.m_size.x));
        CHECK(root.Size().y == doctest::Approx(expected.m_size.y));
        // The virtual height spans two world units, so 720 units give a scale of 2 / 720.
        CHECK(root.Object().LocalScale().x == doctest::Approx(2 / expected.m_size.y));
    }
}

TEST_CASE("a panel draws by depth and joins what has one texture, unless something lies between")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    const Shared<const Texture> picture = Picture();
    // Rows are 30 apart and 28 high, so they do not overlap. The background of row 1 (depth 3) may
    // therefore be drawn before the picture of row 0 (depth 1), and 60 widgets need three calls:
    // backgrounds, pictures, marks. Background and mark share the atlas but cannot join, as the
    // picture lies between them.
    for (int row = 0; row < 20; ++row) { // rows of background, picture and mark, each row above the last
        const Vec2 place(0, 300 - 30 * row);
        stage.Widget(panel, place, 400, 28, row * 3);
        stage.Widget<UITexture>(panel, place, 20, 20, row * 3 + 1).SetTexture(picture);
        stage.Widget(panel, place, 10, 10, row * 3 + 2);
    }
    stage.Frames(1);
    REQUIRE(Stage::Drawn().size() == 3);
    CHECK(Stage::Drawn()[1]->m_texture == picture);

    // These two cover the rows, so depth alone must place them: -1 in the first call, 99 in the
    // last.
    stage.Widget(panel, {0, 0}, 1000, 1000, -1).SetColor(kRed);
    stage.Widget(panel, {0, 0}, 1000, 1000, 99).SetColor(kBlue);
    stage.Frames(1);
    CHECK(Find(kRed).m_call == 0);
    CHECK(Find(kBlue).m_call == static_cast<int>(Stage::Drawn().size()) - 1);
}

TEST_CASE("what moves, fades, hides or dies is seen so in the same frame")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    // The sprite sits two levels below the panel, so the changes to panel, group and holder
    // further down must all be passed on to it.
    SceneObject& group = SceneObject::Create("group", &panel);
    UIWidget& holder = group.Add<UIWidget>();
    UISprite& sprite = stage.Widget(group, {0, 0}, 100, 50);
    sprite.SetColor(kRed);
    stage.Frames(1);
    CHECK(Find(kRed).m_corner == Vec2(-50, -25));

    panel.SetLocalPosition({10, 0, 0});
    group.SetLocalScale(Vec3(2));
    stage.Frames(1);
    // The sprite's corner (-50, -25) is doubled by the group and then shifted by the panel: -100 +
    // 10 = -90, and -50.
    CHECK(Find(kRed).m_corner == Vec2(-90, -50));

    holder.SetAlpha(0.5f);
    panel.Get<UIPanel>()->SetAlpha(0.5f);
    stage.Frames(1);
    // The holder's and the panel's alpha multiply to 0.25. The tolerance is there because a vertex
    // stores alpha in 8 bits, where 0.25 falls between 63 and 64.
    CHECK(Find(kRed).m_alpha == doctest::Approx(0.25).epsilon(0.02));

    SceneObject& other = stage.Panel(2).Object();
    other.Get<UIPanel>()->m_queueMode = QueueMode::StartAt;
    other.Get<UIPanel>()->m_startQueue = 4000;
    group.SetParent(&other, Keep::Local); // it belongs to the panel that is above it now
    stage.Frames(1);
    CHECK(sprite.Panel() == other.Get<UIPanel>());
    // StartAt gives the panel's first draw call the start queue itself.
    CHECK(sprite.DrawQueue() == 4000);

    group.SetActive(false);
    stage.Frames(1);
    CHECK(Find(kRed).m_call == -1);
    group.SetActive(true);
    stage.Frames(1);
    // The sprite is the sole thing drawn, hence call 0.
    CHECK(Find(kRed).m_call == 0);
    Destroy(&sprite.Object());
    stage.Frames(1);
    CHECK(Find(kRed).m_call == -1);
}

TEST_CASE("a panel added or taken away later takes or leaves the widgets below it")
{
    Stage stage;
    SceneObject& group = SceneObject::Create("group", &stage.m_root);
    UISprite& sprite = stage.Widget(group, {0, 0}, 100, 50);
    UIPanel* first = sprite.Panel();
    CHECK(first == stage.m_root.Get<UIPanel>());
    UIPanel& later = group.Add<UIPanel>();
    // Adding a panel takes effect at once, without a frame; removal below is checked after one.
    CHECK(sprite.Panel() == &later);
    Destroy(&later);
    stage.Frames(1);
    CHECK(sprite.Panel() == first);
    // The sprite has its old panel back by now; one more frame passes before its queue is checked.
    stage.Frames(1);
    CHECK(sprite.DrawQueue() == 3000);
}

TEST_CASE("clip regions hide what lies outside, also inside one another")
{
    Stage stage;
    UIPanel& outer = stage.Panel(1);
    outer.m_clipping = Clipping::Soft;
    outer.m_clipSize = {200, 100};
    UIPanel& inner = stage.Panel(2, &outer.Object());
    inner.m_clipping = Clipping::Hard;
    inner.m_clipSize = {200, 100};
    inner.Object().SetLocalPosition({150, 0, 0});
    // In the outer panel's units red covers x 60 to 80, inside both regions. Blue covers 140 to
    // 160, inside the inner region (50 to 250) but outside the outer one (-100 to 100).
    stage.Widget(inner.Object(), {-80, 0}, 20, 20).SetColor(kRed);
    stage.Widget(inner.Object(), {0, 0}, 20, 20).SetColor(kBlue);
    stage.Frames(1);
    CHECK(Find(kRed).m_call == 0);
    CHECK(Find(kBlue).m_call == -1);
    // The common part runs from x 50 to 100, so its centre is 75 and its half width 25; the height
    // of 100 is shared in full.
    const ClipRegion clip = inner.WorldClip();
    CHECK(clip.m_center.x == doctest::Approx(75));
    CHECK(clip.m_halfSize.x == doctest::Approx(25));
    CHECK(clip.m_halfSize.y == doctest::Approx(50));

    // A list scrolls by moving the panel and its region against each other.
    int moves = 0;
    outer.m_onClipMove.Add(stage.m_owner.GetLife()([&] { ++moves; }));
    // The panel goes up by 500 and its region down by 500, so the region stays at y 0 while the
    // content leaves it. The two changes count as one move in the frame.
    outer.Object().SetLocalPosition({0, 500, 0});
    outer.SetClipOffset({0, -500});
    stage.Frames(1);
    CHECK(moves == 1);
    CHECK(Find(kRed).m_call == -1);
    CHECK(outer.WorldClip().m_center.y == doctest::Approx(0).epsilon(0.001));

    inner.Object().SetLocalPosition({900, 0, 0}); // nothing is common to both: nothing, not everything, shows
    stage.Frames(1);
    CHECK(Stage::Drawn().empty());
}

TEST_CASE("draw calls and effects share one row of queues in the panels' order")
{
    // Effects are declared before the stage, so they are destroyed after it: small is still
    // attached to a panel when the test ends.
    struct Glow : UIPanel::Effect {
        int m_count, m_first = 0;
        explicit Glow(int count) : m_count(count) {}
        int QueueCount() const override { return m_count; }
        void SetQueue(int first) override { m_first = first; }
    } small(1), large(3);
    Stage stage;
    // Created out of depth order, so that the queues can be seen to follow depth: low 3, fixed 5,
    // together 6, high 7.
    UIPanel &high = stage.Panel(7), &low = stage.Panel(3), &fixed = stage.Panel(5), &together = stage.Panel(6);
    const auto fill = [&](UIPanel& panel) {
        stage.Widget(panel.Object(), {0, 0}, 50, 50, 1);
        // The texture differs from the atlas, which gives each panel exactly two draw calls.
        stage.Widget<UITexture>(panel.Object(), {0, 0}, 50, 50, 2).SetTexture(Picture());
    };
    for (UIPanel* panel : {&high, &low, &fixed, &together})
        fill(*panel);
    low.AddEffect(small);
    low.AddEffect(large);
    fixed.m_queueMode = QueueMode::StartAt;
    fixed.m_startQueue = 3100;
    together.m_queueMode = QueueMode::Explicit;
    together.m_startQueue = 3200;
    stage.Frames(2);
    const auto queues = [](const UIPanel& panel) {
        return std::pair(panel.DrawCalls()[0].m_queue, panel.DrawCalls()[1].m_queue);
    };
    CHECK(queues(low) == std::pair(3000, 3001));
    // Effects start after the panel's own two calls, at 3002, and share that start instead of
    // being lined up behind one another.
    CHECK(large.m_first == 3002);
    CHECK(small.m_first == 3002);
    CHECK(queues(fixed) == std::pair(3100, 3101));
    // Explicit puts both calls of the panel into the one queue; the next panel goes on from there
    // with 3201.
    CHECK(queues(together) == std::pair(3200, 3200));
    CHECK(queues(high) == std::pair(3201, 3202));

    low.m_depth = 9; // depths may change at any time
    low.RemoveEffect(large);
    stage.Frames(1);
    // With depth 9 low is now the last panel and follows high's 3202.
    CHECK(queues(low) == std::pair(3203, 3204));
    CHECK(std::ranges::is_sorted(Stage::Drawn(), {}, &DrawCall::m_queue));
}
