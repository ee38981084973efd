/*
 * Measures the interface toolkit: the frame cost of a window at rest, moving, changed and
 * reworded, the time to open that window from a template, and the heap use of a scrolling list.
 * Window builds the widgets for the first two cases, which use them straight on a stage or written
 * out to JSON and loaded as an asset. The heap check relies on the replaced operator new, which
 * counts for the whole program, so allocations on other threads count too.
 */
#include "bench/Bench.h"
#include "tests/engine/assets/Content.h"
#include "tests/engine/ui/Stage.h"

#include <atomic>
#include <cstdlib>
#include <new>

#include <nlohmann/json.hpp>

#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/ui/UILabel.h"

#ifndef __SANITIZE_ADDRESS__
// Counts what is taken from the heap: a list must scroll without it.
static std::atomic<long> s_allocations{0};
// malloc may return null for size 0, while operator new must not, so one byte is asked for. Both
// deletes below must stay paired with malloc.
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
// With the sanitizer its own operators stay in place, so this remains 0 and the check on taken
// memory holds without measuring.
static long s_allocations = 0;
#endif

namespace {

/// The best of so many turns.
double BestSecondsOf(int turns, const auto& work)
{
    double best = INFINITY;
    while (turns-- > 0)
        best = std::min(best, SecondsOf(work));
    return best;
}

using Modules::UI::UIManager;

constexpr UIFlag kWindow = UIFlag::ui_baby_rank;

struct BenchWnd : Modules::UI::QVNormalWnd {
    UIFlag GetUIFlag() const override { return kWindow; }
};
COMPONENT(BenchWnd)

struct BenchCell : Component {
    WIDGET(UISprite, m_icon);
    WIDGET(UILabel, m_name);
};
COMPONENT(BenchCell)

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
        UIEventListener::Get(stage.Widget(cell, {95, 0}, 40, 40, 2).Object());
    }
    return window;
}

} // namespace

TEST_CASE("a window of 300 widgets is laid out and batched")
{
    Stage stage;
    SceneObject& window = Window(stage);
    stage.Frames(2);
    UIPanel& panel = *window.Get<UIPanel>();
    REQUIRE(panel.Widgets().size() == 300);
    const auto frame = [&] { stage.Frames(1); };
    float shift = 0;
    const double resting = BestSecondsOf(1000, frame);
    const double moving = BestSecondsOf(1000, [&] {
        // The shift alternates between 1 and 0, so the window has a new position in every turn.
        window.SetLocalPosition({shift = 1 - shift, 0, 0});
        frame();
    });
    const double changed = BestSecondsOf(500, [&] {
        for (UIWidget* widget : panel.Widgets())
            widget->MarkChanged();
        frame();
    });
    int number = 0;
    // The number goes on across turns: 100 labels in 100 turns get 1 to 10,000, so no number comes
    // twice.
    const double reworded = BestSecondsOf(100, [&] {
        for (UILabel* label : window.AllBelow<UILabel>())
            label->SetText(std::to_string(++number));
        frame();
    });
    MESSAGE("with 100 new texts: ", reworded * 1e3, " ms; draw calls: ", Stage::Drawn().size());
    Report("a frame with 300 widgets at rest", 0.01, BesidePlainWork(resting));
    Report("a frame with 300 widgets that move", 0.15, BesidePlainWork(moving));
    Report("a frame with 300 widgets that change", 0.15, BesidePlainWork(changed));
    CHECK(Stage::Drawn().size() < 10);
}

TEST_CASE("a window of 300 widgets opens")
{
    // Only the JSON outlives the stage, which is gone before the game starts.
    Json tree;
    {
        Stage stage;
        tree = Template::Of(Window(stage))->Tree(); // with every setting written out
        tree["components"].push_back({{"kind", "BenchWnd"}});
    }
    Game game;
    Content content(game.Folder());
    const std::string address = Format("{0}@{0}", kWindow);
    content.Add(address, AssetKind::Template, "window.json", tree.dump());
    content.Load();
    const Shared<Load<Template>> kept = Assets::Begin<Template>(address); // reading the file is a worker's job
    REQUIRE(game.Until([&] { return kept->IsDone(); }));

    double best = INFINITY;
    for (int turn = 0; turn < 500; ++turn) {
        const double seconds = SecondsOf([&] { // from the call to the end of the frame that shows it
            UIManager::Open(kWindow, {.package = kWindow});
            // The wait ends at the first draw call, so nothing may be drawn when a turn begins;
            // the check after hiding ensures it for the next one.
            REQUIRE(game.Until([] { return !Stage::Drawn().empty(); }));
            game.Frames(1); // and the next one, in which its components start
        });
        best = std::min(best, seconds);
        REQUIRE(UIManager::GetUIWnd(kWindow)->Object().Get<UIPanel>()->Widgets().size() == 300);
        UIManager::HideUIWnd(kWindow);
        game.Frames(2);
        REQUIRE(Stage::Drawn().empty());
    }
    Report("opening a window of 300 widgets", 2, BesidePlainWork(best));
}

TEST_CASE("a recycled list of 10,000 rows scrolls without taking memory")
{
    Stage stage;
    UIPanel& panel = stage.Panel(1);
    panel.m_clipping = Clipping::Soft;
    panel.m_clipSize = {400, 600};
    UIScrollView& view = panel.Object().Add<UIScrollView>();
    stage.Widget(stage.m_root, {0, 0}, 400, 600).Object().Add<UIDragScrollView>().m_scrollView = &view; // between the rows
    SceneObject& row = stage.Widget(stage.m_root, {0, 0}, 400, 48).Object();
    row.Add<UIDragScrollView>();
    row.Add<BenchCell>();
    stage.Widget(row, {-150, 0}, 40, 40, 1).Object().SetName("m_icon");
    stage.Widget<UILabel>(row, {0, 0}, 300, 30, 2).Object().SetName("m_name");
    // The row is a pattern for the list's cells and should not be drawn itself.
    row.SetActive(false);

    std::vector<std::string> names;
    // 7919 shares no factor with 10,000, so all the numbers differ, and each has five digits: item
    // 3 gives 23,757 % 10,000 = 3,757, hence 13757.
    for (int i = 0; i < 10000; ++i)
        names.push_back(Format("[ffd36b]{0}[-] Dancer 安", 10000 + i * 7919 % 10000));
    int filled = 0;
    RowList<BenchCell> cells;
    UIWrapContentHelper& list = SceneObject::Create("content", &panel.Object()).Add<UIWrapContentHelper>();
    list.cellHeight = 48;
    // The function refers to filled and names, which are declared earlier and so outlive cells.
    cells.Make(list, Template::Of(row), cells.GetLife()([&](BenchCell& cell, int item) {
        ++filled;
        cell.m_icon->SetSprite(item % 2 == 0 ? "disc" : "check");
        cell.m_name->SetText(names.at(static_cast<std::size_t>(item)));
    }));
    cells.Show(names.size());
    stage.Frames(2);
    const auto scroll = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            // A drag lasts 20 frames, pressed at -250 and released at 225. 1000 frames make 50
            // drags and 23,750 units of travel, about 495 rows of 48, which the check for over 300
            // fills builds on.
            const float along = static_cast<float>(i % 20) * 25 - 250;
            if (i % 20 == 0)
                UITouches::Press(0, Stage::Pixels({0, along}));
            UITouches::Move(0, Stage::Pixels({0, along}));
            if (i % 20 == 19)
                UITouches::Release(0, Stage::Pixels({0, along}));
            stage.Frames(1);
        }
    };
    scroll(1000); // every letter has been seen once
    filled = 0;
    const long before = s_allocations;
    scroll(1000);
    // Taken before MESSAGE, which may itself use the heap.
    const long taken = s_allocations - before;
    MESSAGE("1000 frames of scrolling filled ", filled, " rows and took memory ", taken, " times");
    CHECK(filled > 300);
    CHECK(taken == 0);
    // The last drag was released one frame ago, so the list must still be coasting; this shows
    // that the drags did reach it.
    CHECK(view.IsMoving());
}
