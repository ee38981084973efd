/*
 * Drives a stack of overlapping cells with simulated touches and reads its state from the names
 * and places of the cells. A touch reaches the grid through a surface of its own, which passes on
 * presses and drags, and the grid answers with callbacks in which each test cell renames its
 * object. Seen joins these names into one text. After a release the grid needs some frames to
 * slide into place, so the tests let them pass before they check the outcome.
 */
#include "tests/engine/ui/Stage.h"

#include "client/room/lobby/RoomListCards.h"
#include "client/ui/widgets/lists/UIOverlappedGrid.h"
#include "engine/scene/Clock.h"

namespace {

// The name keeps only the latest callback, so a check on it also tells which one came last.
struct TestStackCell : UIOverlappedCell {
    Signal<const std::string&> m_heard;
    void OnCellCreate(UIOverlappedGrid&, int) override {}
    void OnCellSelect(int index) override { Object().SetName("top " + std::to_string(index)); }
    void OnCellRefresh(int index) override { Object().SetName("new " + std::to_string(index)); }
    void OnCellShow(int index) override { Object().SetName("shown " + std::to_string(index)); }
    void OnCellHide() override { Object().SetName("hidden"); }
};
COMPONENT(TestStackCell)

/// Hands touches on, as the room list does.
struct TestSurface : Component, UITouchHandler {
    Ref<UIOverlappedGrid> m_grid;
    void OnPress(bool isDown) override { m_grid->Press(isDown); }
    void OnDrag(const Vec2& pixels) override { m_grid->Drag(pixels); }
};

struct StackStage : Stage {
    // The surface is larger than the cells, so a drag can go on well outside the 100 units of a
    // cell.
    SceneObject& m_surface = Widget(Panel(1).Object(), {0, 0}, 600, 400).Object();
    SceneObject& m_cell = Widget(m_root, {0, 0}, 100, 100).Object();
    UIOverlappedGrid& m_grid = SceneObject::Create("grid", &Panel(2).Object()).Add<UIOverlappedGrid>();

    StackStage()
    {
        m_surface.Add<TestSurface>().m_grid = &m_grid;
        UIEventListener::Get(m_surface);
        m_cell.Add<TestStackCell>();
        m_grid.m_CellPrefab = &m_cell;
    }
    /// What can be seen, the middle first.
    std::string Seen() const
    {
        std::string seen;
        // Cells that are not in use stay children of the grid but are inactive, so they are
        // skipped here.
        for (const SceneObject* cell : m_grid.Object().Children())
            if (cell->ActiveSelf())
                seen += cell->Name() + " at " + std::to_string(std::lround(cell->LocalPosition().x)) + ", ";
        return seen;
    }
    /// Slowly, so that nothing is thrown.
    void Drag(float way)
    {
        Press({0, 0});
        Move({way / 2, 0});
        Move({way, 0});
        Frames(40);
    }
};

} // namespace

TEST_CASE("the top of a stack is dragged aside, and its neighbour takes its place when it went far enough")
{
    StackStage stage;
    stage.m_grid.InitGrid(3);
    stage.Frames(1);
    CHECK(stage.Seen() == "top 0 at 0, ");
    stage.Drag(100); // there is none before the first
    CHECK(stage.Seen() == "top 0 at 0, ");
    stage.Release({100, 0});
    // 49 is one short of the distance that changes the cell: the neighbour shows underneath, but
    // the top slides back. The drag of 50 further down is just enough.
    stage.Drag(-49);
    CHECK(stage.Seen() == "top 0 at -49, shown 1 at 0, ");
    stage.Release({-49, 0});
    stage.Frames(10);
    CHECK(stage.Seen() == "top 0 at 0, ");
    stage.Drag(-50);
    stage.Release({-50, 0});
    CHECK(stage.m_grid.Sliding());
    // A refresh is ignored while the stack slides. The same call after it has come to rest gives
    // the name "new 1".
    stage.m_grid.RefreshCell(); // not now
    stage.Frames(20);
    CHECK(stage.Seen() == "top 1 at 0, ");
    stage.m_grid.RefreshCell();
    CHECK(stage.Seen() == "new 1 at 0, ");

    stage.Drag(-500);
    // However far the finger goes, the cell stops 200 from the middle.
    CHECK(stage.Seen() == "new 1 at -200, shown 2 at 0, ");
    stage.Move({-300, 0});
    // The direction changes within one touch, so the neighbour changes too: cell 0 is shown and
    // cell 2 has to be hidden again.
    stage.Move({50, 0}); // across the middle
    CHECK(stage.Seen().starts_with("shown 0 at 0, "));
    CHECK(stage.Seen().find("shown 2") == std::string::npos);
    stage.Release({50, 0});
    stage.Frames(30);
    CHECK_FALSE(stage.m_grid.Sliding());

    stage.m_grid.ReInitGrid();
    CHECK(stage.Seen() == "top 0 at 0, ");
    // Starting over goes back to the first cell and reuses the three there are; it must not add
    // more.
    CHECK(stage.m_grid.Object().ChildCount() == 3);
}

TEST_CASE("two cells show any number of items once it is known")
{
    StackStage stage;
    stage.m_grid.m_CellMode = UIOverlappedGrid::CellMode::Dynamic;
    // This mode needs two cells to take turns, so one is refused with a logged error.
    stage.m_grid.InitGrid(1);
    CHECK(stage.Logged("UIOverlappedGrid DynamicInit error.CellList can not be empty"));
    stage.m_grid.InitGrid(2);
    stage.Frames(1);
    // The number of items is not known yet, so there is no neighbour to drag to.
    stage.Drag(-100);
    CHECK(stage.Seen() == "top 0 at 0, ");
    stage.Release({-100, 0});
    // Now item 7 of 9 is on top. The cell keeps the name "top 0", as it gets no new callback for
    // this, but its neighbours are counted from 7 and become 6 and 8.
    stage.m_grid.SyncCell(7, 9);
    stage.m_grid.DragPrevious();
    CHECK(stage.Seen() == "top 0 at 0, shown 6 at 0, ");
    stage.m_grid.DragNext();
    CHECK(stage.Seen() == "top 0 at 0, shown 8 at 0, ");
    // The first throw goes from 7 to 8. The second finds nothing behind it and falls back to the
    // same item.
    for (const char* seen : {"top 8 at 0, ", "top 8 at 0, "}) { // the ninth is the last one
        stage.Drag(-150);
        stage.Release({-150, 0});
        stage.Frames(20);
        CHECK(stage.Seen() == seen);
    }
}

TEST_CASE("a stack's neighbour grows and fades in, and gets its own looks back; a thumb shows the place")
{
    StackStage stage;
    stage.m_grid.m_Zoom = stage.m_grid.m_Alpha = true;
    stage.m_grid.m_ScrollShow = UIOverlappedGrid::ScrollShow::Dragging;
    stage.m_grid.m_ScrollLen = 100;
    UISprite& thumb = stage.Widget(stage.m_grid.Object(), {0, -80}, 1, 4);
    SceneObject& begin = SceneObject::Create("begin", &stage.m_grid.Object());
    begin.SetLocalPosition({-50, -80, 0});
    stage.m_grid.m_ScrollSprite = &thumb;
    stage.m_grid.m_ScrollPos = &begin;
    // Run by hand once the thumb and its starting point are set, and before the grid is filled.
    stage.m_grid.Awake();
    stage.m_grid.InitGrid(4);
    stage.Frames(1);
    CHECK(thumb.m_color.a == 0);
    stage.Drag(-100);
    // Kept as a reference, because the cell gets another name when it becomes the top one and
    // could not be found by this name later.
    const SceneObject& next = *stage.m_grid.Object().Child("shown 1");
    // The drag of 100 is half of the 200 at which the top cell stops, and there the scale and the
    // alpha both stand at 0.55.
    CHECK(next.LocalScale().x == doctest::Approx(0.55f));
    CHECK(next.Get<UISprite>()->m_color.a == doctest::Approx(0.55f));
    CHECK(thumb.m_color.a == 1);
    // Four cells share a length of 100, so the thumb, one unit wide, is stretched to 25. It begins
    // at -50 and moves on by 25 for each cell, which gives -25 for the second one.
    CHECK(thumb.Object().LocalScale().x == doctest::Approx(25));
    CHECK(thumb.Object().LocalPosition().x == doctest::Approx(-50));
    stage.Release({-100, 0});
    stage.Frames(40);
    CHECK(next.LocalScale().x == 1);
    CHECK(next.Get<UISprite>()->m_color.a == 1);
    CHECK(thumb.m_color.a == 0);
    stage.Press({0, 0});
    CHECK(thumb.Object().LocalPosition().x == doctest::Approx(-25));
}

TEST_CASE("all of a stack's top cell covers all of its neighbour, to either side")
{
    StackStage stage;
    stage.Widget(stage.m_cell, {0, 0}, 10, 10, 5);
    stage.m_grid.InitGrid(2);
    stage.Frames(1);
    const SceneObject& cells = stage.m_grid.Object();
    // The first drag uncovers cell 1 beneath cell 0. After it cell 1 is on top, so the second drag
    // goes the other way and the roles are swapped.
    for (const auto& [way, top] : {std::pair(-100.0f, 0), std::pair(100.0f, 1)}) {
        stage.Drag(way);
        // The top cell's lowest widget is compared with the neighbour's child, which has a depth
        // of its own. Raising the top by a single step would not be enough.
        CHECK(cells.ChildAt(top).Get<UIWidget>()->m_depth > cells.ChildAt(1 - top).ChildAt(0).Get<UIWidget>()->m_depth);
        stage.Release({way, 0});
        stage.Frames(20);
        // The raised depth is taken back after the slide; otherwise it would grow with every drag.
        CHECK(cells.ChildAt(top).ChildAt(0).Get<UIWidget>()->m_depth == 5);
    }
}

TEST_CASE("a stack that moves up and down lets a short, quick throw through")
{
    StackStage stage;
    stage.m_grid.m_DragMode = UIOverlappedGrid::DragMode::Vertical;
    stage.m_grid.InitGrid(2);
    stage.Frames(1);
    // Done without Drag, whose waiting frames would use up the speed that this throw depends on.
    stage.Press({0, 0});
    stage.Move({90, 45}); // upwards lies the next one; 45 alone would not do
    // Only the upward part of the movement counts; the 90 to the side are dropped.
    CHECK(stage.m_grid.Object().ChildAt(0).LocalPosition().y == doctest::Approx(45));
    stage.Release({90, 45});
    stage.Frames(20);
    CHECK(stage.Seen() == "top 1 at 0, ");
}

TEST_CASE("the stack of rooms refreshes its top page half a minute after it has loaded last")
{
    StackStage stage;
    auto& list = stage.m_grid.Object().Parent()->Add<Modules::UI::UI_RoomList>();
    // Goes by the game clock and not by a number of frames, since the list measures its half
    // minute in seconds.
    const auto wait = [&](double seconds) {
        for (const double end = Clock::Time() + seconds; Clock::Time() < end;)
            stage.Frames(1);
    };
    list.ReinitList(3);
    list.SetLoading(false);
    wait(20);
    list.SetLoading(false);
    // 49 seconds after the first loading but only 29 after the second, so a refresh here would
    // mean that the count had not begun again.
    wait(29);
    CHECK(stage.Seen() == "top 0 at 0, ");
    wait(2);
    CHECK(stage.Seen() == "new 0 at 0, ");
}
