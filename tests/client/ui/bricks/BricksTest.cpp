/*
 * Drives small reusable pieces of the interface on a simulated stage and checks what a player or a
 * caller would notice. Tests that load pictures or effects write their own content first and then
 * run frames until the load has ended, since loading takes time. The others click, press, move and
 * release at positions measured from the middle of the stage. Callbacks are bound to the stage's
 * owner and only write into locals, which the checks read afterwards.
 */
#include <doctest/doctest.h>

#include "tests/engine/assets/Content.h"
#include "tests/engine/ui/Stage.h"

#include "client/assets/Loads.h"
#include "client/ui/bricks/BatchButton.h"
#include "client/ui/bricks/Carousel.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/bricks/Pager.h"
#include "client/ui/bricks/PoolByKind.h"
#include "client/ui/bricks/TabPages.h"
#include "engine/ui/UIInput.h"

namespace {

// A stage with two pictures and two effects in its content folder. The name "missing" is left out,
// so that asking for it is how the tests get a failed load.
struct AssetStage : Stage {
    AssetStage()
    {
        Content content(Folder());
        const Bytes png = EncodePng(Texture(2, 2));
        for (const std::string name : {"frame", "photo"})
            content.Add(
                ImageAssetItem("ui", name).AddressName(), AssetKind::Texture, name + ".png", std::string(png.begin(), png.end()));
        for (const std::string name : {"glow", "burst"})
            content.Add(
                EffectAssetItem("ui", name).AddressName(), AssetKind::Template, name + ".json", R"({"name": ")" + name + R"("})");
        content.Load();
    }
};

} // namespace

TEST_CASE("a list of loads ends once, also when some fail or there are none")
{
    AssetStage game;
    Loads loads;
    int ended = 0;
    const Callback<> count = game.m_owner.GetLife()([&] { ++ended; });
    loads.Start(count);
    // Nothing was added yet, so Start has nothing to wait for and calls back at once.
    CHECK(ended == 1);

    EffectAssetItem& good = loads.Add(New<EffectAssetItem>("ui", "glow"));
    EffectAssetItem& missing = loads.Add(New<EffectAssetItem>("ui", "missing"));
    loads.Start(count);
    CHECK(loads.Progress() < 1);
    // One load succeeds and one fails, and the two together give a single call. A failed load
    // counts as finished, so the progress still reaches 1.
    REQUIRE(game.Until([&] { return ended == 2; }));
    CHECK(good.Prefab());
    CHECK(loads.Progress() == 1);

    missing.OnLoadedEvent(count); // A callback that comes after the failure runs too.
    CHECK(ended == 3);
    // Loading again puts the item back into waiting: the count stays at 3 until the second failure
    // makes it 4.
    missing.Load(count); // A new try is waited for.
    CHECK(ended == 3);
    REQUIRE(game.Until([&] { return ended == 4; }));

    loads.Add(New<EffectAssetItem>("ui", "burst"));
    loads.Start(count);
    // Clear drops a load that is still under way, and its callback with it. Without that the five
    // frames below could raise the count to 5.
    loads.Clear();
    game.Frames(5);
    CHECK(ended == 4);
}

TEST_CASE("an effect slot shows only the newest effect, for its time, and takes it away at its end")
{
    AssetStage game;
    SceneObject& parent = SceneObject::Create("parent", &game.m_root);
    parent.SetLayer(7);
    Own<EffectSlot> slot = New<EffectSlot>();
    int over = 0;
    const EffectSlot::Options brief{.m_seconds = 0.5f, .m_onOver = game.m_owner.GetLife()([&] { ++over; })};
    slot->Show("ui", "glow", parent);
    // Follows before "glow" can have arrived, so the late "glow" must be thrown away. The single
    // child named "burst" proves that.
    slot->Show("ui", "burst", parent, brief);
    REQUIRE(game.Until([&] { return slot->Shown(); }));
    REQUIRE(parent.ChildCount() == 1);
    CHECK(parent.ChildAt(0).Name() == "burst");
    CHECK(parent.ChildAt(0).Layer() == 7);
    // A frame lasts a thirtieth of a second, so 20 frames are about 0.67 seconds and outlast the
    // 0.5 that were asked for.
    game.Frames(20);
    // The effect is switched off at its end and not destroyed: Shown still returns it, and showing
    // the same effect again makes it active without a wait.
    CHECK((over == 1 && !slot->Shown()->IsActive()));
    slot->Show("ui", "burst", parent);
    CHECK(slot->Shown()->IsActive());

    slot->Show("ui", "missing", parent, brief);
    // An effect that cannot be loaded must still report its end, or a caller that waits for
    // m_onOver would wait forever.
    CHECK(game.Until([&] { return over == 2; }));
    slot->Show("ui", "glow", parent);
    REQUIRE(game.Until([&] { return slot->Shown(); }));
    // The slot owns what it shows, so its end removes the object from the parent at once.
    slot.reset();
    CHECK(parent.ChildCount() == 0);
}

TEST_CASE("a picture that is shown anew does not vanish, and another one never shows the old one meanwhile")
{
    AssetStage game;
    UITexture& widget = game.Widget<UITexture>(game.m_root, {0, 0}, 40, 40);
    const Own<ImageSlot> slot = New<ImageSlot>();
    const auto show = [&](std::string_view name) { slot->Show(widget, New<ImageAssetItem>("ui", name)); };
    show("frame");
    CHECK_FALSE(widget.MainTexture());
    REQUIRE(game.Until([&] { return widget.MainTexture(); }));
    // The same picture again keeps its texture during the new request. A different one clears the
    // widget first, so it is empty until the new texture is there.
    show("frame");
    CHECK(widget.MainTexture());
    show("photo");
    CHECK_FALSE(widget.MainTexture());
}

TEST_CASE("a pool hands an object out once, however often it was given back")
{
    Stage game;
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& pattern = SceneObject::Create("note");
    // The pattern is inactive, so the active object below shows that Take switches its objects on.
    pattern.SetActive(false);
    PoolByKind pool;
    pool.AddKind(1, pattern, parent, 1);
    SceneObject* first = pool.Take(1);
    CHECK((first->IsActive() && parent.ChildCount() == 1));
    pool.Give(first);
    // The second Give must change nothing. If it put the object into the pool twice, the next two
    // calls of Take would both return it and two users would share one object.
    pool.Give(first);
    CHECK(pool.Take(1) == first);
    CHECK(pool.Take(1) != first);
    CHECK(pool.Take(2) == nullptr);
    // Both objects are still handed out here, and Clear destroys them all the same. Pointers from
    // Take must not be used after it.
    pool.Clear();
    CHECK(parent.ChildCount() == 0);
}

TEST_CASE("a carousel reuses its cells and tells only the player's choice")
{
    Stage game;
    UIPanel& panel = game.Panel(1);
    panel.Object().Add<UIScrollView>().m_movement = ScrollMovement::Horizontal;
    SceneObject& holder = SceneObject::Create("grid", &panel.Object());
    holder.Add<UIGrid>();
    Carousel carousel;
    carousel.Make(holder, game.Widget(panel.Object(), {0, 0}, 100, 100).Object());
    std::vector<int> chosen;
    carousel.m_onChosen.Add(game.m_owner.GetLife()([&](int index) { chosen.push_back(index); }));
    carousel.Show(
        5, [](SceneObject&, int) {}, 0);
    // The second list needs three of the five cells. The other two stay as children but are
    // switched off, which the cell named "3" shows.
    carousel.Show(
        3, [](SceneObject&, int) {}, 1);
    game.Frames(60);
    CHECK(holder.ChildCount() == 5);
    CHECK_FALSE(holder.Child("3")->ActiveSelf());
    // Being placed on an index by Show is not a choice, so m_onChosen stays silent until the
    // click.
    CHECK(chosen.empty());
    game.Click({200, 0});
    game.Frames(60);
    CHECK(chosen == std::vector{2});
}

TEST_CASE("a count picker keeps every way of choosing inside its limits")
{
    Stage game;
    SceneObject& panel = game.Panel(1).Object();
    UIInput& input = game.Widget<UILabel>(panel, {0, 100}, 100, 40).Object().Add<UIInput>();
    CountPicker picker;
    picker.Bind({.m_minus = &game.Widget(panel, {-100, 0}, 60, 60).Object(),
        .m_plus = &game.Widget(panel, {100, 0}, 60, 60).Object(),
        .m_input = &input});
    int limit = 0;
    picker.m_onLimit.Add(game.m_owner.GetLife()([&](int side) { limit = side; }));
    // The arguments are the least, the most and the current value. At 1 the minus button changes
    // nothing and reports the lower limit as -1; the upper one is reported as 1.
    picker.Set(1, 20, 1);
    game.Frames(2);
    game.Click({-100, 0});
    CHECK((picker.Value() == 1 && limit == -1));
    game.Click({100, 0});
    CHECK(input.Value() == "2");
    // This number is too large for any integer type, so it must end at the upper limit and not
    // fail or wrap around.
    input.SetValue("99999999999999999999999");
    CHECK((picker.Value() == 20 && limit == 1 && input.Value() == "20"));
    // With a most of 0 below a least of 1 the range is empty, and the least wins.
    picker.Set(1, 0, 5);
    CHECK(picker.Value() == 1);

    // What is typed counts at once; the field itself is tidied when the player leaves it.
    for (const auto& [text, value, shown] : {std::tuple("", 5, ""), {"2", 5, "2"}, {"12", 12, "12"}, {"99", 20, "20"}}) {
        CAPTURE(text);
        picker.Set(5, 20, 7);
        input.Select();
        while (!input.Value().empty())
            input.DeleteBack();
        input.Insert(text);
        CHECK((picker.Value() == value && input.Value() == shown));
        input.Select(false);
        CHECK(input.Value() == std::to_string(value));
    }
}

TEST_CASE("a pager turns by arrow and swipe, and never leaves its pages")
{
    Stage game;
    SceneObject& panel = game.Panel(1).Object();
    SceneObject& next = game.Widget(panel, {300, 0}, 60, 60).Object();
    Pager pager;
    // The swipe area reaches from -200 to 200 and the button begins at 270, so neither takes the
    // other's input. There is no button for the way back, which leaves it to the swipe.
    pager.Bind({.m_next = &next, .m_swipeArea = &game.Widget(panel, {0, 0}, 400, 400).Object()});
    pager.SetPages(2);
    game.Frames(1);
    game.Click({300, 0});
    CHECK((pager.Page() == 1 && !next.ActiveSelf()));
    // A swipe to the right turns back: the first goes from page 1 to 0, the second finds no page
    // before it and stays.
    for (int swipe = 0; swipe < 2; ++swipe) {
        game.Press({-100, 0});
        game.Move({100, 0});
        game.Release({100, 0});
        CHECK(pager.Page() == 0);
    }
    pager.Go(1);
    pager.SetPages(0);
    CHECK(pager.Page() == 0);
}

TEST_CASE("the work of a tab's page ends when the page is left")
{
    Game game;
    Owner owner;
    Callback<> work;
    TabPages pages;
    // The page binds its work to the visit it is handed, so the callback turns empty when that
    // visit ends.
    pages.Add(0, owner.GetLife()([&](Lifetime& visit) { work = visit([] {}); }));
    pages.Select(0);
    CHECK(work);
    // Nothing was added under 1, yet selecting it still ends the visit to page 0.
    pages.Select(1);
    CHECK_FALSE(work);
}

TEST_CASE("a batch goes when the finger is lifted on its button, and is dropped when it has slid away or scrolled the list")
{
    // The button is 50 high, so a finger 60 away from its middle is beside it. In the last case
    // the button has moved by the same 60 and is still under the finger, but the scrolling alone
    // drops the batch. A shift of 8 is tolerated.
    const struct {
        const char* m_what;
        double m_seconds;
        Vec2 m_drift;
        float m_scrolled;
        u32 m_most, m_least; // How many pieces are sent.
    } cases[] = {
        {"a tap", 0.1, {0, 0}, 0, 1, 1},
        {"a hold", 3, {0, 0}, 0, 9, 9},
        {"a trembling finger", 3, {12, 8}, 8, 9, 9},
        {"a finger beside the button", 3, {0, 60}, 0, 0, 0},
        {"a finger that scrolls the list", 3, {0, 60}, 60, 0, 0},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_what);
        Stage stage;
        SceneObject& button = stage.Widget(stage.Panel(1).Object(), {0, 0}, 100, 50).Object();
        u32 sent = 0, shown = 0;
        BatchButton batch;
        batch.Bind(button);
        batch.SetMost(9);
        batch.m_onCount.Set(stage.m_owner.GetLife()([&](u32 pieces) { shown = pieces; }));
        batch.m_onSend.Set(stage.m_owner.GetLife()([&](u32 pieces) { sent += pieces; }));
        stage.Frames(1);
        stage.Press({0, 0});
        // Half of the time passes before the drift and half after it, at 30 frames a second: 3
        // seconds are 45 and 45 frames, and a tap of 0.1 seconds is 1 and 1.
        stage.Frames(static_cast<int>(one.m_seconds * 15));
        button.SetLocalPosition({0, one.m_scrolled, 0});
        stage.Move(one.m_drift);
        stage.Frames(static_cast<int>(one.m_seconds * 15));
        stage.Release(one.m_drift);
        CHECK(sent >= one.m_least);
        CHECK(sent <= one.m_most);
        // A dropped batch must also take its count back to 0, or the player would see pieces that
        // were not sent.
        CHECK(shown == sent);
    }
}

TEST_CASE("a held button gives its first piece after 0.8 seconds, and a pouring one soon gives one in each frame")
{
    using enum BatchButton::Pace;
    for (const auto& [pace, afterTwoSeconds, afterThree] : {std::tuple(Counting, 9u, 24u), {Pouring, 18, 48}}) {
        CAPTURE(static_cast<int>(pace));
        Stage stage;
        SceneObject& button = stage.Widget(stage.Panel(1).Object(), {0, 0}, 100, 50).Object();
        u32 pieces = 0;
        BatchButton batch;
        batch.Bind(button, pace);
        batch.SetMost(100);
        batch.m_onCount.Set(stage.m_owner.GetLife()([&](u32 now) { pieces = now; }));
        stage.Frames(1);
        stage.Press({0, 0});
        // The steps add up to 22, 28, 60 and 90 frames. The first piece is due at 0.8 * 30 = 24,
        // between the first two. In the last 30 frames Pouring goes from 18 to 48, one in each,
        // and Counting from 9 to 24, one in two.
        for (const auto& [frames, expected] : {std::pair(22, 0u), {6, 1}, {32, afterTwoSeconds}, {30, afterThree}}) {
            stage.Frames(frames);
            CHECK(pieces == expected);
        }
    }
}
