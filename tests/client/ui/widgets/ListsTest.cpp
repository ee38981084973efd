/*
 * Checks lists that show many items with few rows, grids that lay out their children, and popups
 * that report a choice. ListStage builds a clipped view with a wrapping list; the list calls
 * onInitItem whenever it gives a row new items, the stage records that in m_shown, and Seen reads
 * the visible rows back as text. The other tests build their objects on a plain Stage, partly from
 * templates, and listen to callbacks.
 */
#include "tests/engine/ui/Stage.h"

#include <set>

#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/widgets/lists/UICenterGrid.h"
#include "client/ui/widgets/lists/UIGridCustom.h"
#include "client/ui/widgets/lists/UI_CellDrag.h"
#include "client/ui/widgets/lists/UI_PopupListView.h"
#include "client/ui/widgets/lists/UI_PopupList_Renew.h"

namespace {

/// A list of 200 x 250 with rows of 50 units.
struct ListStage : Stage {
    // The members are built in this order, and later ones use earlier ones, so the panel has to
    // come before the view and the content.
    UIPanel& m_panel = Panel(1);
    UIScrollView& m_view = m_panel.Object().Add<UIScrollView>();
    SceneObject& m_content = SceneObject::Create("content", &m_panel.Object());
    UIWrapContentEx& m_wrap = m_content.Add<UIWrapContentEx>();
    UIWrapContentHelper& m_list = m_content.Add<UIWrapContentHelper>();
    SceneObject& m_cell = Widget(m_root, {0, 0}, 200, 50).Object();
    std::map<int, SceneObject*> m_shown; // by their first item
    std::vector<SceneObject*> m_rows;

    ListStage(int rows, int columns)
    {
        m_panel.m_clipping = Clipping::Hard;
        m_panel.m_clipSize = {200, 250};
        // The middle of the first row: a view 250 high reaches from 125 to -125, so its five rows
        // lie at 100, 50, 0, -50 and -100.
        m_content.SetLocalPosition({0, 100, 0});
        m_list.cellHeight = 50;
        m_list.maxRows = rows;
        m_list.maxColumns = columns;
        // Height, rows and columns have to be set before, as the rows are made from them.
        m_rows = m_list.PrepareCell(m_cell);
        m_list.onInitItem = m_owner.GetLife()([this](SceneObject* row, int place, int first, int last) {
            CHECK(row == m_rows.at(static_cast<std::size_t>(place)));
            // Rows are used again for other items, so what this row showed before must go, or Seen
            // could find it under two numbers.
            std::erase_if(m_shown, [&](const auto& old) { return old.second == row; });
            m_shown[first] = row;
            // The last number may lie beyond the items: with 25 items in two columns the final row
            // is told 24 and 25, though 25 does not exist. A callback has to check that itself.
            CHECK(last == first + m_list.maxColumns - 1);
        });
    }
    void Show(int count)
    {
        // Forgets the former items first, since a list that has become shorter need not report the
        // rows it no longer fills.
        m_shown.clear();
        m_list.SetItemRange(count);
        // Goes back to the top, unlike ResetChildPositions, which keeps the place.
        m_list.ResetPanelAndClildPos();
    }
    /// What the view shows from top to bottom: its first items, and a dash for each row that is missing.
    std::string Seen() const
    {
        std::string seen;
        for (int y = 100; y >= -100; y -= 50) {
            const auto found = std::ranges::find_if(m_shown, [&](const auto& row) {
                // Measured from the root and not from the content, because the content moves while
                // scrolling and the five places of the view do not.
                const Vec3 place = m_root.ToLocal(row.second->Position());
                return row.second->IsActive() && std::abs(place.y - static_cast<float>(y)) < 1;
            });
            seen += (found == m_shown.end() ? "-" : std::to_string(found->first)) + " ";
        }
        return seen;
    }
};

/// Two of them lie in one row.
struct TestRankCell : Component {
    WIDGET(UILabel, m_name);
};
// Makes the class known by its name, so that a template can ask for it as a kind.
COMPONENT(TestRankCell)

} // namespace

TEST_CASE("a long list shows its items with few rows; what has no item is hidden")
{
    // Wrapping is on once there are at least as many rows of items as rows to show them: 4 items
    // in 6 rows need none, 6 do. In two columns 25 items fill 13 rows, so the end begins with item
    // 16.
    const struct {
        int m_rows, m_columns, m_count;
        bool m_wraps;
        const char *m_start, *m_end;
    } cases[] = {
        {6, 1, 4, false, "0 1 2 3 - ", "0 1 2 3 - "},
        {6, 1, 6, true, "0 1 2 3 4 ", "1 2 3 4 5 "},
        {7, 1, 1000, true, "0 1 2 3 4 ", "995 996 997 998 999 "},
        {7, 2, 25, true, "0 2 4 6 8 ", "16 18 20 22 24 "},
        {1, 1, 1, true, "0 - - - - ", "0 - - - - "},
        {6, 1, 0, false, "- - - - - ", "- - - - - "},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_count);
        ListStage stage(one.m_rows, one.m_columns);
        stage.Show(one.m_count);
        CHECK(stage.m_wrap.IsEnabled() == one.m_wraps);
        CHECK(stage.Seen() == one.m_start);
        stage.Frames(1);
        stage.m_view.MoveBy({0, 70000, 0}); // far beyond the end
        // Pulls the view back to the end at once, so that no frames are needed for a spring.
        stage.m_view.RestrictWithinBounds(true);
        CHECK(stage.Seen() == one.m_end);
    }
}

TEST_CASE("a list keeps its place when its items change, and goes back when there are fewer")
{
    ListStage stage(7, 1);
    stage.Show(100);
    // Fifty rows of 50 units, which puts item 50 at the top.
    stage.m_wrap.ScrollTo(50 * 50);
    CHECK(stage.Seen() == "50 51 52 53 54 ");
    // More items change nothing. With 53 the view cannot stay at 50 and shows the last five, 48 to
    // 52; with 3 it goes to the top and leaves two places empty, and it stays there when 9 follow.
    for (const auto& [count, seen] : {std::pair(101, "50 51 52 53 54 "), std::pair(53, "48 49 50 51 52 "),
             std::pair(20, "15 16 17 18 19 "), std::pair(3, "0 1 2 - - "), std::pair(9, "0 1 2 3 4 ")}) {
        CAPTURE(count);
        stage.m_list.SetItemRange(count);
        stage.m_list.ResetChildPositions();
        CHECK(stage.Seen() == seen);
        // Looks again after two frames, as a late correction by the view would move the rows.
        stage.Frames(2);
        CHECK(stage.Seen() == seen);
    }
}

TEST_CASE("a list and its scroll bar follow each other")
{
    ListStage stage(7, 1);
    UISlider& bar = stage.Widget(stage.m_root, {300, 0}, 20, 250).Object().Add<UISlider>();
    stage.m_list.verticalScrollBar = &bar;
    stage.Frames(1);
    stage.Show(25); // 1250 units, 1000 of them beyond the view
    // Half of the 1000 units beyond the view are 500, which is ten rows.
    bar.Set(0.5f);
    CHECK(stage.m_panel.m_clipOffset.y == doctest::Approx(-500));
    CHECK(stage.Seen() == "10 11 12 13 14 ");
    stage.m_view.SpringTo({0, 250, 0});
    // Enough frames for the spring to come to rest; 250 of 1000 units then make 0.25.
    stage.Frames(90);
    CHECK(stage.m_list.ScrollBarValue() == doctest::Approx(0.25f));
    // Nothing lies beyond the view now, so there is no way to take a share of; the bar has to read
    // 0.
    stage.m_list.SetItemRange(5); // exactly as high as the view
    stage.m_view.SpringTo({0, 0, 0});
    stage.Frames(90);
    CHECK(stage.m_list.ScrollBarValue() == 0);
}

TEST_CASE("a window's rows are cells of one class")
{
    ListStage stage(7, 2);
    const Shared<const Template> row = Template::Parse(R"({"name": "row", "children": [
        {"name": "left", "components": [{"kind": "TestRankCell"}], "children": [{"name": "m_name", "components": [{"kind": "UILabel"}]}]},
        {"name": "right", "components": [{"kind": "TestRankCell"}], "children": [{"name": "m_name", "components": [{"kind": "UILabel"}]}]}]})");
    // A second list beside that of the stage, since this one gets its rows from RowList and not
    // from PrepareCell.
    SceneObject& object = SceneObject::Create("list", &stage.m_panel.Object());
    UIWrapContentHelper& list = object.Add<UIWrapContentHelper>();
    object.SetLocalPosition({0, 100, 0}); // the first row's place in the view
    list.cellHeight = 50;
    list.maxColumns = 2;
    list.maxRows = 7;
    RowList<TestRankCell> cells;
    CHECK_FALSE(cells.IsMade());
    cells.Make(
        list, row, cells.GetLife()([](TestRankCell& cell, int item) { cell.m_name->SetText("rank " + std::to_string(item)); }));
    const auto texts = [&] {
        std::set<std::string> seen;
        for (const TestRankCell* cell : object.AllBelow<TestRankCell>())
            seen.insert(cell->m_name->Text());
        return seen;
    };
    // Three items in two columns leave the right cell of the second row without one, and no fourth
    // text may turn up.
    cells.Show(3);
    CHECK(texts() == std::set<std::string>{"rank 0", "rank 1", "rank 2"});
    cells.Show(100);
    CHECK(texts().size() > 5);
    // Far beyond the end. Update then fills the rows at the place where the list stands, so the
    // last item is among them.
    list.WrapContent().ScrollTo(1e6f);
    cells.Update(100);
    CHECK(texts().contains("rank 99"));
}

TEST_CASE("the custom grid's second line runs back; the centring grid stands around its middle")
{
    Stage stage;
    SceneObject& holder = SceneObject::Create("grid", &stage.m_root);
    for (int i = 0; i < 7; ++i)
        SceneObject::Create(std::to_string(9 - i), &holder);
    const auto places = [&] {
        std::string text;
        for (const SceneObject* child : holder.Children())
            text += Format("{0},{1} ", child->LocalPosition().x, child->LocalPosition().y);
        return text;
    };
    Modules::UI::UIGridCustom& grid = holder.Add<Modules::UI::UIGridCustom>();
    grid.m_cellWidth = 10;
    grid.m_cellHeight = 5;
    grid.m_maxPerLine = 3;
    grid.Reposition();
    // Three in a line: the second line starts at x = 20 under the end of the first and runs back
    // to 0, and the third runs on from there.
    CHECK(places() == "0,0 10,0 20,0 20,-5 10,-5 0,-5 0,-10 ");
    grid.m_pivot = Pivot::Center;
    grid.Reposition();
    // The same places moved by half the size: 20 wide and 10 high give a shift of {-10, 5}.
    CHECK(places() == "-10,5 0,5 10,5 10,0 0,0 -10,0 -10,-5 ");
    grid.m_arrangement = GridArrangement::Vertical;
    grid.m_pivot = Pivot::BottomRight;
    grid.Reposition();
    // Filled by columns nothing runs back: the second column begins at the top again. The pivot
    // moves all by the whole width and height, {-20, 10}.
    CHECK(places() == "-20,10 -20,5 -20,0 -10,10 -10,5 -10,0 0,10 ");

    UICenterGrid& row = holder.Add<UICenterGrid>();
    row.hideInactive = row.isSortByName = true;
    // Hides 9, 8, 7 and 6. Just 5, 4 and 3 take up room, sorted as 3, 4, 5 from left to right
    // around 0.
    for (int i = 0; i < 4; ++i)
        holder.ChildAt(i).SetActive(false);
    stage.Frames(2);
    CHECK(holder.ChildAt(4).LocalPosition().x == 50);
    CHECK(holder.ChildAt(5).LocalPosition().x == 0);
    CHECK(holder.ChildAt(6).LocalPosition().x == -50);
}

TEST_CASE("a list of texts drops down, tells the middle one, and closes by a touch beside it")
{
    Stage stage;
    // Two fields are bound to the same object by path, as none is named after them. The view of 90
    // holds three items of 30.
    SceneObject& object = Instantiate(*Template::Parse(R"({"name": "popup", "active": false,
        "components": [{"kind": "UI_PopupListView", "bind": {"m_WrapContent": "panel/content", "m_Center": "panel/content"}}],
        "children": [{"name": "m_Txt", "components": [{"kind": "UILabel"}]},
            {"name": "panel", "components": [{"kind": "UIPanel", "m_depth": 1, "m_clipping": "Hard", "m_clipSize": [200, 90]}, {"kind": "UIScrollView"}],
             "children": [{"name": "content", "components": [{"kind": "UIWrapContentEx", "m_itemSize": 30}, {"kind": "UICenterOnChild"}],
                "children": [{"name": "a", "components": [{"kind": "UILabel"}]}, {"name": "b", "components": [{"kind": "UILabel"}]},
                             {"name": "c", "components": [{"kind": "UILabel"}]}, {"name": "d", "components": [{"kind": "UILabel"}]}]}]}]})"),
        &stage.m_root);
    UI_PopupListView& popup = *object.Get<UI_PopupListView>();
    const SceneObject& content = *object.Child("panel/content");
    std::string events;
    popup.onCenterCallback = stage.m_owner.GetLife()([&] { events += std::to_string(popup.CenterIndex()) + " "; });
    popup.onHideCallback = stage.m_owner.GetLife()([&] { events += "hidden "; });
    popup.InitContent({"all", "friends", "group"});
    popup.Show();
    stage.Frames(60);
    CHECK(object.Child("m_Txt")->Get<UILabel>()->Text() == "all");
    // Four labels are there for three texts, so the spare one is hidden.
    CHECK(std::ranges::count_if(content.Children(), &SceneObject::ActiveSelf) == 3);
    // The children were named a to d in the template; by now they go by the index of their text.
    content.Get<UICenterOnChild>()->CenterOn(content.Child("2"));
    stage.Frames(60);
    CHECK(popup.CenterIndex() == 2);
    CHECK(object.Child("m_Txt")->Get<UILabel>()->Text() == "group");

    // Drops what the centring has told, so that afterwards just the closing is on record.
    events.clear();
    SceneObject& top = stage.Button("top", stage.Panel(2).Object(), {0, 200}, 50, 50);
    stage.Button("beside", *top.Parent(), {0, -200}, 50, 50);
    // A touch on an object with this tag does not count as one beside the list.
    top.SetTag("Top");
    stage.Click({0, 200});
    CHECK(object.ActiveSelf());
    stage.Click({0, -200});
    CHECK_FALSE(object.ActiveSelf());
    CHECK(events == "hidden ");
    popup.InitContent({"one"});
    popup.Show();
    stage.Frames(30);
    // The new content starts at its first text, not at the index 2 from before.
    CHECK(popup.CenterIndex() == 0);
    CHECK(object.Child("m_Txt")->Get<UILabel>()->Text() == "one");
    stage.Click({500, 0}); // where there is nothing at all
    CHECK_FALSE(object.ActiveSelf());
}

TEST_CASE("a few choices drop down; the choice, or the last one, is told")
{
    Stage stage;
    SceneObject& object = Instantiate(*Template::Parse(R"({"name": "popup", "components": [{"kind": "UI_PopupList_Renew"}],
        "children": [{"name": "boxColl"}, {"name": "taPanel", "components": [{"kind": "TweenAlpha"}]},
            {"name": "tsBG", "components": [{"kind": "TweenScale", "m_duration": 0.2}]}, {"name": "selected"},
            {"name": "cellRoot", "children": [{"name": "c_0"}, {"name": "c_1"}, {"name": "c_2"}, {"name": "c_3"}]}]})"),
        &stage.m_root);
    UI_PopupList_Renew& popup = *object.Get<UI_PopupList_Renew>();
    std::string chosen;
    popup.onPopupListChange = stage.m_owner.GetLife()([&](int index) { chosen += std::to_string(index) + " "; });
    stage.Frames(1);
    CHECK_FALSE(object.ActiveSelf());
    const SceneObject& cells = *object.Child("cellRoot");
    // Show hangs the mark below the chosen cell while the popup has no height. The mark must keep
    // its own scale of 1 there, whatever its parents have.
    object.SetLocalScale({1, 0, 1}); // folded up
    popup.Show(1);
    CHECK(cells.Child("c_1/selected")->LocalScale() == Vec3(1));
    stage.Frames(10);
    // The choice moves the mark at once, but the popup stays active until it has folded up, which
    // takes 0.2 seconds.
    UIEventListener::Get(*cells.Child("c_3")).OnClick();
    CHECK(cells.Child("c_3/selected")->LocalPosition() == Vec3(0, 2, 0));
    CHECK(object.ActiveSelf());
    stage.Frames(10);
    CHECK_FALSE(object.ActiveSelf());
    popup.Show(1);
    UIEventListener::Get(*object.Child("boxColl")).OnClick();
    // A touch on the box beside the choices tells the one that Show was given, so the listener
    // hears one number for each closing.
    CHECK(chosen == "3 1 ");
}

TEST_CASE("a cell bends onto its curve while its list moves")
{
    // The left-hand values fit sqrt(350 * 350 - y * y) - 380: y = 0 gives -30 and y = 350 gives
    // -380. At 360 there is no root any more, and x is all but 0.
    const struct {
        bool m_isLeft;
        float m_y, m_x;
    } cases[] = {{true, 0, -30}, {true, 350, -380}, {true, 360, 0.00001f}, {false, 0, -30}, {false, -350, 114.974747f}};
    for (const auto& one : cases) {
        CAPTURE(one.m_y);
        Stage stage;
        SceneObject& view = stage.Panel(1).Object();
        view.Add<UIScrollView>();
        SceneObject& grid = SceneObject::Create("grid", &view);
        grid.Add<UIGrid>();
        SceneObject& cell = SceneObject::Create("cell", &grid);
        cell.Add<UI_CellDrag>().m_IsLeft = one.m_isLeft;
        // The cell gets one frame to start before it is moved.
        stage.Frames(1);
        // The 7 lies on no curve, so it shows whether the component has set x: it is replaced
        // while the cell moves and stays once it rests.
        cell.SetLocalPosition({7, one.m_y, 0});
        stage.Frames(1);
        CHECK(cell.LocalPosition().x == doctest::Approx(one.m_x));
        stage.Frames(40);
        cell.SetLocalPosition({7, one.m_y, 0}); // by now it rests
        stage.Frames(1);
        CHECK(cell.LocalPosition().x == 7);
    }
}
