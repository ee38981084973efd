/*
 * Checks scrolling, wrapped rows, centring and the placing of children in grids and tables. Most
 * tests build a List, move it by a drag or a direct call, and let frames pass until it rests
 * before they read its place. Scrolling moves the panel itself while its clip offset goes the
 * opposite way, so the visible window stays where it is. Scrolled is therefore the panel's own
 * height, and it grows as the finger moves up.
 */
#include "tests/engine/ui/Stage.h"

#include <set>

#include "engine/ui/UITweens.h"

namespace {

/// A clipped panel of 200 x 300 with rows of 50 units, the first at the top, that scrolls under the finger.
struct List {
    Stage& m_stage;
    UIPanel& m_panel;
    UIScrollView& m_view;
    SceneObject& m_content;
    std::vector<SceneObject*> m_rows;

    // The members are built in the order of their declaration, and that order is needed: the view
    // is added to the panel's object, and the content is created below it.
    List(Stage& stage, int rows)
        : m_stage(stage), m_panel(stage.Panel(1)), m_view(m_panel.Object().Add<UIScrollView>()),
          m_content(SceneObject::Create("content", &m_panel.Object()))
    {
        m_panel.m_clipping = Clipping::Hard;
        m_panel.m_clipSize = {200, 300};
        // The view reaches from -150 to 150, so a row 50 high with its middle at 125 touches the
        // top edge.
        m_content.SetLocalPosition({0, 125, 0});
        for (int i = 0; i < rows; ++i) {
            SceneObject& row = stage.Button(std::to_string(i), m_content, {0, -50 * i}, 200, 50);
            row.Add<UIDragScrollView>();
            m_rows.push_back(&row);
        }
        stage.Frames(1);
    }

    float Scrolled() const { return m_panel.Object().LocalPosition().y; }
    // Leaves the finger down. The caller releases it, at once for a throw or after some still
    // frames for none.
    void Drag(float from, float to, int frames)
    {
        m_stage.Press({0, from});
        for (int i = 1; i <= frames; ++i)
            m_stage.Move({0, from + (to - from) * static_cast<float>(i) / static_cast<float>(frames)});
    }
    void Rest() { m_stage.Frames(120); }
};

} // namespace

TEST_CASE("a list follows the finger, glides on, and springs back from beyond its ends")
{
    Stage stage;
    List list(stage, 20); // 1000 units in a view of 300
    std::string events;
    Lifetime& life = stage.m_owner.GetLife();
    list.m_view.m_onDragStarted.Add(life([&] { events += "start "; }));
    list.m_view.m_onPressEnded.Add(life([&] { events += "end "; }));
    list.m_view.m_onStoppedMoving.Add(life([&] { events += "still "; }));

    list.Drag(-100, 0, 5);
    CHECK(list.Scrolled() == doctest::Approx(100));
    CHECK(list.m_panel.m_clipOffset.y == doctest::Approx(-100));
    stage.Frames(30); // the finger rests: no throw
    stage.Release({0, 0});
    list.Rest();
    CHECK(list.Scrolled() == doctest::Approx(100));
    CHECK(events == "start end still ");
    CHECK(stage.Record().empty()); // who scrolls does not choose
    // With 100 scrolled, the middle of row i lies at 225 - 50 * i. Row 4 is at 25 and reaches from
    // 0 to 50, so it holds the point 10.
    stage.Click({0, 10});
    CHECK(stage.Record() == "4 ");

    list.Drag(-100, 0, 3);
    stage.Release({0, 0});
    const float released = list.Scrolled();
    list.Rest();
    CHECK(list.Scrolled() > released + 30);

    // 1 stands for the far end, 1000 - 300 = 700. The next drag pulls 200 further but must move
    // the list by less than 150.
    list.m_view.SetPosition({0, 1});
    CHECK(list.Scrolled() == doctest::Approx(700));
    CHECK(list.m_view.Position().y == doctest::Approx(1));
    list.Drag(-100, 100, 4);
    CHECK(list.Scrolled() > 700);
    CHECK(list.Scrolled() < 850); // it resists
    stage.Release({0, 100});
    list.Rest();
    CHECK(list.Scrolled() == doctest::Approx(700).epsilon(0.001));
    list.m_view.ResetPosition();
    CHECK(std::abs(list.Scrolled()) < 0.01f);

    UITouches::Scroll(-2, Stage::Pixels({0, 0}));
    list.Rest();
    CHECK(list.Scrolled() == doctest::Approx(120).epsilon(0.05));
}

TEST_CASE("a content that fits stays where it is, if so wished, and else comes back to the start")
{
    Stage stage;
    List list(stage, 3);
    list.Drag(0, 80, 4);
    CHECK(list.Scrolled() > 30);
    stage.Release({0, 80});
    list.Rest();
    CHECK(list.Scrolled() == doctest::Approx(0).epsilon(0.001));
    list.m_view.m_onlyWhenLarger = true;
    list.Drag(100, 20, 4);
    CHECK(list.Scrolled() == doctest::Approx(0));
}

TEST_CASE("a wrapped list shows every item with few rows, each filled when it comes in")
{
    Stage stage;
    List list(stage, 8);
    UIWrapContent& wrap = list.m_content.Add<UIWrapContent>();
    std::map<SceneObject*, int> shown;
    std::set<int> seen;
    wrap.m_itemSize = 50;
    wrap.m_minIndex = -9999;
    wrap.m_onInitializeItem.Set(stage.m_owner.GetLife()([&](SceneObject* row, int place, int index) {
        CHECK(row == list.m_rows[static_cast<std::size_t>(place)]);
        shown[row] = index;
        seen.insert(index);
    }));
    stage.Frames(1);
    const auto covers = [&](int first, int last) { // the view's rows are there, each in its place
        for (int index = first; index >= last; --index)
            if (std::ranges::none_of(shown, [&](const auto& row) {
                    return row.second == index && row.first->ActiveSelf() &&
                           row.first->LocalPosition().y == doctest::Approx(index * 50);
                }))
                return false;
        return true;
    };
    CHECK(covers(0, -5));
    // Steps of 45 are shorter than a row, so no item can be jumped over. They add up to 2700 units
    // or 54 rows, which leaves -54 to -59 in view. A spare row has been filled with -60, so 61
    // items from 0 down were seen.
    for (int i = 0; i < 60; ++i)
        list.m_view.MoveBy({0, 45, 0});
    CHECK(covers(-54, -59));
    CHECK(*seen.begin() == -60);
    CHECK(seen.size() == 61); // none was left out
    // 10000 items of 50 units less the view of 300 give 499700 as the farthest place. The first
    // row in view is then -9994 and the last -9999.
    for (const float place : {499700.0f, 250000.0f, 0.0f}) { // leaps, to both ends
        list.m_view.MoveBy({0, place - list.Scrolled(), 0});
        const int first = -static_cast<int>(place) / 50;
        CHECK(covers(first, first - 5));
    }
    CHECK(*seen.begin() >= -9999);
    CHECK(*seen.rbegin() == 0);
}

TEST_CASE("rows beyond a short list's end hide, and one item is no endless list")
{
    Stage stage;
    List list(stage, 6);
    UIWrapContent& wrap = list.m_content.Add<UIWrapContent>();
    std::string filled;
    wrap.m_itemSize = 50;
    wrap.m_isBounded = true;
    wrap.m_onInitializeItem.Set(
        stage.m_owner.GetLife()([&](SceneObject*, int, int index) { filled += std::to_string(index) + " "; }));
    stage.Frames(1);
    list.m_view.MoveBy({0, 400, 0});
    list.m_view.MoveBy({0, -400, 0});
    // Item 0 is the only one within the bounds, and scrolling away and back does not fill it
    // again. Lowering m_minIndex to -2 then makes RefreshAll fill three.
    CHECK(filled == "0 ");
    CHECK(list.m_rows[0]->ActiveSelf());
    CHECK_FALSE(list.m_rows[1]->ActiveSelf());
    wrap.m_minIndex = -2;
    wrap.RefreshAll();
    CHECK(filled == "0 0 -1 -2 ");
    CHECK(list.m_rows[2]->ActiveSelf());
}

TEST_CASE("the child nearest to the middle comes to rest there")
{
    Stage stage;
    List list(stage, 20);
    UICenterOnChild& center = list.m_content.Add<UICenterOnChild>();
    std::string events;
    center.m_onCenter.Add(stage.m_owner.GetLife()([&](SceneObject* child) { events += child->Name() + " "; }));
    center.m_onFinished.Add(stage.m_owner.GetLife()([&] { events += "there "; }));
    list.Rest();
    events.clear();
    const auto middle = [&](int row) {
        // Measured from the panel's parent, because the panel itself moves when the list scrolls.
        return Vec2(list.m_panel.Object().Parent()->ToLocal(list.m_rows[static_cast<std::size_t>(row)]->Position())).y;
    };
    center.CenterOn(list.m_rows[7]);
    list.Rest();
    CHECK(center.Centered() == list.m_rows[7]);
    CHECK(middle(7) == doctest::Approx(0).epsilon(0.01));
    CHECK(events == "7 there ");
    // Row 7 is in the middle, so 60 units up bring row 8 from -50 to 10. That is nearer than row 9
    // at -40.
    list.Drag(0, 60, 6);
    stage.Frames(30);
    stage.Release({0, 60});
    list.Rest();
    CHECK(middle(8) == doctest::Approx(0).epsilon(0.01));
    CHECK(events == "7 there 8 there ");
}

TEST_CASE("grids and tables place their active children")
{
    Stage stage;
    SceneObject& holder = SceneObject::Create("grid", &stage.m_root);
    UIGrid& grid = holder.Add<UIGrid>();
    std::vector<SceneObject*> cells;
    for (int i = 0; i < 6; ++i)
        cells.push_back(&stage.Widget(holder, {7, 7}, 20 + 10 * i, 10 + 10 * i).Object());
    cells[1]->SetActive(false); // takes no cell
    grid.m_cellWidth = 100;
    grid.m_cellHeight = 50;
    grid.m_maxPerLine = 2;
    const auto place = [&](int i) {
        return glm::round(Vec2(cells[static_cast<std::size_t>(i)]->LocalPosition()) * 100.0f) / 100.0f;
    };
    // The active cells are 0, 2, 3, 4 and 5. With two to a line, cell 5 is alone on the third
    // line, at (0, -100).
    grid.Reposition();
    CHECK(place(0) == Vec2(0, 0));
    CHECK(place(2) == Vec2(100, 0));
    CHECK(place(5) == Vec2(0, -100));
    grid.m_pivot = Pivot::Center;
    grid.m_arrangement = GridArrangement::Vertical;
    // Two to a column now make three columns that span 200 by 50 between the outer cells. The
    // centre pivot shifts them by (-100, 25), so cell 5 goes from (200, 0) to (100, 25).
    grid.Reposition();
    CHECK(place(0) == Vec2(-100, 25));
    CHECK(place(2) == Vec2(-100, -25));
    CHECK(place(5) == Vec2(100, 25));
    grid.m_movesSmoothly = true;
    grid.m_pivot = Pivot::TopLeft;
    grid.Reposition();
    CHECK(place(5) == Vec2(100, 25));
    stage.Frames(60);
    CHECK(place(5) == Vec2(200, 0));

    UITable& table = holder.Add<UITable>();
    table.m_columns = 2;
    table.m_padding = {5, 5};
    // A column is as wide as its widest cell and a row as high as its highest, with the padding
    // once between neighbours. The first column is 70 wide because of cell 5, so cell 2 begins at
    // 75 and has its middle at 95.
    table.Reposition(); // sizes 20 x 10, 40 x 30; 50 x 40, 60 x 50; 70 x 60
    CHECK(place(0) == Vec2(10, -5));
    CHECK(place(2) == Vec2(70 + 5 + 20, -15));
    CHECK(place(3) == Vec2(25, -30 - 5 - 20));
    CHECK(place(5) == Vec2(35, -30 - 5 - 50 - 5 - 30));
}
