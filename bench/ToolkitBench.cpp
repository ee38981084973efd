#include "tests/ui/Stage.h"

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <new>

#include "engine/scene/Template.h"
#include "engine/ui/UILabel.h"

#ifndef __SANITIZE_ADDRESS__
// Counts what is taken from the heap: a list must scroll without it.
static std::atomic<long> s_allocations{0};
[[gnu::noinline]] void* operator new(std::size_t size)
{
    s_allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
#else
static long s_allocations = 0;
#endif

namespace {

double MillisecondsOf(int times, const auto& work)
{
    work();
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i)
        work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count() / times;
}

/// A window of 300 widgets: 50 rows of a frame, two pictures, a name, a number and a button.
SceneObject& Window(Stage& stage)
{
    SceneObject& window = stage.Panel(1).Object();
    for (int row = 0; row < 50; ++row) {
        SceneObject& cell = SceneObject::Create("row", &window);
        cell.SetLocalPosition({row % 5 * 250 - 500, row / 5 * 70 - 315, 0});
        stage.Widget(cell, {0, 0}, 240, 66, 1).m_type = SpriteType::Sliced;
        stage.Widget(cell, {-90, 0}, 50, 50, 2);
        stage.Widget(cell, {-90, -20}, 20, 20, 3);
        stage.Widget<UILabel>(cell, {0, 15}, 120, 24, 4).SetText("Player " + std::to_string(row));
        stage.Widget<UILabel>(cell, {0, -15}, 120, 24, 4).SetText("安 " + std::to_string(row * 137));
        stage.Widget(cell, {95, 0}, 40, 40, 2);
    }
    return window;
}

} // namespace

TEST_SUITE_BEGIN("bench");

TEST_CASE("a window of 300 widgets is laid out and batched in under 1 ms" * doctest::skip())
{
    Stage stage;
    SceneObject& window = Window(stage);
    stage.Frames(2);
    UIPanel& panel = *window.Get<UIPanel>();
    REQUIRE(panel.Widgets().size() == 300);
    const auto frame = [&] { stage.Frames(1); };
    float shift = 0;
    const double resting = MillisecondsOf(1000, frame);
    const double moving = MillisecondsOf(1000, [&] {
        window.SetLocalPosition({shift = 1 - shift, 0, 0});
        frame();
    });
    const double changed = MillisecondsOf(500, [&] {
        for (UIWidget* widget : panel.Widgets())
            widget->MarkChanged();
        frame();
    });
    int number = 0;
    const double reworded = MillisecondsOf(100, [&] {
        for (UILabel* label : window.AllBelow<UILabel>())
            label->SetText(std::to_string(++number));
        frame();
    });
    const Shared<const Template> original = Template::Of(window);
    const double opened = MillisecondsOf(20, [&] { Destroy(&Instantiate(*original, &stage.m_root)); });
    MESSAGE("made from its template in ", opened, " ms");
    MESSAGE("frame with 300 widgets at rest: ", resting, " ms, moved: ", moving, " ms, all changed: ", changed,
            " ms, with 100 new texts: ", reworded, " ms; draw calls: ", Stage::Drawn().size());
    CHECK(resting < 0.1);
    CHECK(moving < 1);
    CHECK(changed < 1);
    CHECK(Stage::Drawn().size() < 10);
}

TEST_CASE("a recycled list of 10,000 rows scrolls without taking memory" * doctest::skip())
{
    Stage stage;
    UIPanel& panel = stage.Panel(1);
    panel.m_clipping = Clipping::Soft;
    panel.m_clipSize = {400, 600};
    UIScrollView& view = panel.Object().Add<UIScrollView>();
    SceneObject& content = SceneObject::Create("content", &panel.Object());
    for (int i = 0; i < 15; ++i) {
        SceneObject& row = stage.Button("row", content, {0, -50 * i}, 400, 48);
        row.Add<UIDragScrollView>();
        stage.Widget(row, {-150, 0}, 40, 40, 1);
        stage.Widget<UILabel>(row, {0, 0}, 200, 30, 2).SetText("row");
    }
    UIWrapContent& wrap = content.Add<UIWrapContent>();
    wrap.m_itemSize = 50;
    wrap.m_minIndex = -9999;
    int filled = 0;
    wrap.m_onInitializeItem.Set({stage.m_owner.GetLife(), [&](SceneObject* row, int, int index) {
                                     ++filled;
                                     row->ChildAt(0).Get<UISprite>()->SetSprite(index % 2 == 0 ? "disc" : "check");
                                 }});
    stage.Frames(2);
    const auto scroll = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            const float along = static_cast<float>(i % 20) * 25 - 250;
            if (i % 20 == 0)
                UITouches::Press(0, Stage::Pixels({0, along}));
            UITouches::Move(0, Stage::Pixels({0, along}));
            if (i % 20 == 19)
                UITouches::Release(0, Stage::Pixels({0, along}));
            stage.Frames(1);
        }
    };
    scroll(200);
    filled = 0;
    const long before = s_allocations;
    scroll(1000);
    const long taken = s_allocations - before;
    MESSAGE("1000 frames of scrolling filled ", filled, " rows and took memory ", taken, " times");
    CHECK(filled > 300);
    CHECK(taken == 0);
    CHECK(view.IsMoving());
}

TEST_SUITE_END();
