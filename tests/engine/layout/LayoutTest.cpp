#include "engine/layout/Layout.h"

#include <nlohmann/json.hpp>

#include "engine/base/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIDropDown.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/ui/UIScrollBar.h"
#include "tests/engine/ui/Stage.h"

namespace {

struct LayoutStage : Stage {
    SceneObject& m_window;

    explicit LayoutStage(std::string_view text) : m_window(Instantiate(Template(ExpandLayout("test", text)), &m_root))
    {
        Frames(2);
    }

    SceneObject& Find(std::string_view name) const { return *Ref<SceneObject>(m_window.FindBelow(name)); }

    /// Left, top, width and height, from the top left of the screen.
    std::string Rectangle(std::string_view name) const
    {
        const UIWidget& widget = *Find(name).Get<UIWidget>();
        const Vec2 corner = Vec2(m_root.ToLocal(widget.WorldCorners()[1])) * Vec2(1, -1) + Screen::Size() / 2.0f;
        return Format("{0} {1} {2} {3}", std::lround(corner.x), std::lround(corner.y), widget.m_width, widget.m_height);
    }

    void Touch(const SceneObject& object) { Click(Vec2(m_root.ToLocal(object.Position()))); }
};

std::string LayoutFault(const std::string& text)
{
    try {
        ExpandLayout("test", text);
        return "no fault";
    } catch (const LayoutError& error) {
        return error.what();
    }
}

} // namespace

TEST_CASE("a layout puts each element where its attributes say")
{
    const std::pair<const char*, const char*> cases[] = {
        {R"(<box name="x" w="100" h="40"/>)", "590 340 100 40"},
        {R"(<row pad="10 20" gap="8"><box w="100"/><box name="x" grow="1"/><box grow="3"/></row>)", "128 10 281 700"},
        {R"(<col justify="end" align="start" pad="1 2 3 4"><box name="x" size="50"/></col>)", "4 667 50 50"},
        {R"(<box name="x" at="top-right" shift="-6 6" size="20"/>)", "1254 6 20 20"},
        {R"(<box name="x" at="bottom-fill" shift="10 -5" h="30"/>)", "10 685 1260 30"},
        {R"(<box name="x" at="top-left" size="20" local="-66 3" pivot="bottom-right"/>)", "0 0 20 20"},
        {R"(<grid columns="2" gap="20"><box each="a; b; c; x" name="$it" h="50"/></grid>)", "650 70 630 50"},
        {R"(<grid across="true" rows="2" gap="20"><box each="a; b; x" name="$it" w="50"/></grid>)", "70 0 50 350"},
        {R"(<grid columns="4" from="center"><box name="x" h="50"/></grid>)", "480 0 320 50"},
        {R"(<table across="true" gap="5"><box name="a" w="30"/><box name="x" w="70"/></table>)", "35 0 70 720"},
        {R"(<part name="two" side="10"><row><box w="$side"/><slot/></row></part><two side="25"><box name="x" w="5"/></two>)",
            "25 0 5 720"},
    };
    for (const auto& [elements, rectangle] : cases) {
        INFO(std::string(elements));
        CHECK(LayoutStage(Format("<window>{0}</window>", elements)).Rectangle("x") == rectangle);
    }
}

TEST_CASE("pinned elements follow the edges of a wider screen, and the others stay in its middle")
{
    LayoutStage stage(
        R"(<window><box name="Pinned" pin="top-right" shift="-10 10" size="40"/><box name="Bar" pin="bottom-fill" h="30"/>
                         <box name="Loose" at="top-right" size="40"/></window>)");
    Screen::SetSize(1560, 720);
    stage.Frames(2);
    CHECK(stage.Rectangle("Pinned") == "1510 10 40 40");
    CHECK(stage.Rectangle("Bar") == "0 690 1560 30");
    CHECK(stage.Rectangle("Loose") == "1380 0 40 40");
}

TEST_CASE("the tree of a layout is what code expects: no objects for plain rows, patterns beside their grid, panels above lists")
{
    LayoutStage stage(
        R"(<window m_depth="50"><col><row><button name="Ok"><box name="Mine" at="top" size="9" local="-66 3"/></button></row>
                           <box grow="1"><list id="Grid"><box name="Row" h="50" is="pattern"/></list><box name="Over" size="50"/></box>
                         </col></window>)");
    CHECK(stage.Find("Ok").Parent() == &stage.m_window);
    CHECK(stage.Find("Mine").IsBelow(stage.Find("Ok").ChildAt(0)));
    CHECK(stage.Find("Mine").LocalPosition() == Vec3(-66, 3, 0));
    CHECK(stage.Find("Grid").ChildCount() == 0);
    CHECK_FALSE(stage.Find("Row").ActiveSelf());
    CHECK(UIPanel::Of(stage.Find("Grid"))->m_depth == 51);
    CHECK(UIPanel::Of(stage.Find("Over"))->m_depth == 52);
}

TEST_CASE("a fault in a layout names the file, the line and the likely word")
{
    const std::pair<const char*, const char*> cases[] = {
        {"<buton/>", "there is no part <buton>; did you mean 'button'?"},
        {R"(<button txet="a"/>)", "<button> takes no 'txet'; did you mean 'text'?"},
        {R"(<box bg="a" color="wram"/>)", "there is no colour 'wram'; did you mean 'warm'?"},
        {R"(<box is="hiden"/>)", "there is no style 'hiden' for <box>; did you mean 'hidden'?"},
        {R"(<box w="1" w="2"/>)", "the attribute 'w' is given twice"},
        {R"(<box w="1e30"/>)", "w wants numbers up to 100000, not '1e30'"},
        {R"(<row w="100"><box w="130"/></row>)", "its children need 30 more than the 100 width that it has"},
        {R"(<icon of="a"><box/></icon>)", "<icon> takes no children"},
        {R"(<box color="ink/50"><box/></box>)",
            "its alpha would fade its children too: put the colour on a <box at=\"fill\"/> inside"},
        {"<box></row>", "Start-end tags mismatch"},
    };
    for (const auto& [element, fault] : cases)
        CHECK(LayoutFault(Format("<window>\n\n{0}\n</window>", element)) == Format("test.xml:3: {0}", fault));
}

TEST_CASE("a hostile layout ends in an error before it uses up the stack or the memory")
{
    const auto repeated = [](std::string_view text, std::size_t count) {
        return Join(std::vector(count, std::string(text)), "");
    };
    const std::pair<std::string, const char*> cases[] = {
        {repeated("<box>", 50000) + repeated("</box>", 50000), "nested too deeply"},
        {R"(<part name="loop"><box><loop/></box></part><loop/>)", "nested too deeply"},
        {"<part name='deep'>" + repeated("<box>", 30) + "<slot/>" + repeated("</box>", 30) + "</part>" + repeated("<deep>", 20) +
                repeated("</deep>", 20),
            "nested too deeply"},
        {R"(<box each="2000000000"/>)", "at most 256 copies"},
        {repeated(R"(<box each="200">)", 4) + repeated("</box>", 4), "more than 20000 elements"},
        {R"(<part name="twice" a="x"><twice a="$a$a$a$a"/></part><twice/>)", "too much text"},
        {repeated(" ", 2000000), "at most 1 MB"},
    };
    for (const auto& [elements, fault] : cases) {
        const std::string found = LayoutFault("<window>" + elements + "</window>");
        CHECK_MESSAGE(found.find(fault) != found.npos, found);
    }
}

TEST_CASE("misspelt components, settings and bindings of a layout are found")
{
    Game game;
    const Json tree = ExpandLayout("test", R"(<window>
        <box class="UIButon"/>
        <box bg="a" m_fillAmout="1" m_left='{"m_traget": ".."}'/>
        <box name="a"><UIToggle bind.m_mark="." m_group="three"/></box>
        <box name="b"><UIInput m_hint="12" m_value="'12'" enabled="false"/></box></window>)",
        LayoutNotes::With);
    CHECK(Join(CheckSettings(tree), "\n") ==
          "test.xml:2: UIButon is no component; it needs COMPONENT or WINDOW in its .cpp file\n"
          "test.xml:3: UISprite has no setting 'm_fillAmout'\n"
          "test.xml:3: UISprite.m_left has no setting 'm_traget'\n"
          "test.xml:4: UIToggle.bind has no setting 'm_mark'\n"
          "test.xml:4: UIToggle: m_group: wanted a number, found \"three\"");
}

TEST_CASE("a text with both languages follows the language, and other texts with a bar stay whole")
{
    LayoutStage stage(R"(<window><label name="Both" text="Bag|背包"/><label name="Fixed" text="=VS"/></window>)");
    CHECK(stage.Find("Both").Get<UILabel>()->Text() == "Bag");
    Localization::SetLanguage("Chinese");
    stage.Frames(1);
    CHECK(stage.Find("Both").Get<UILabel>()->Text() == "背包");
    CHECK(stage.Find("Fixed").Get<UILabel>()->Text() == "VS");
    for (const char* text : {"1|2", "a|甲|乙"})
        CHECK(Localization::Get(text) == text);
}

TEST_CASE("Escape presses the close button of a dialog")
{
    LayoutStage stage(R"(<dialog h="300"/>)");
    bool isClosed = false;
    stage.Find("m_btnClose").Get<UIButton>()->OnClick(stage.m_owner.GetLife()([&] { isClosed = true; }));
    stage.Frames(10);
    UIKeyTouch::Press("Escape");
    UIKeyTouch::Release("Escape");
    stage.Frames(2);
    CHECK(isClosed);
}

TEST_CASE("a row that hugs its text follows the text and its active children, and keeps its side")
{
    LayoutStage stage(R"(<window><row name="Row" at="top-right" w="400" h="40" pad="0 10" gap="5" hug="true" justify="end">
                           <box name="Icon" size="20"/><label name="Text" text="=Hi"/></row></window>)");
    UILabel& label = *stage.Find("Text").Get<UILabel>();
    label.SetText("A longer name");
    stage.Frames(1);
    const int text = static_cast<int>(std::ceil(label.PrintedSize().x));
    CHECK(stage.Rectangle("Row") == Format("{0} 0 {1} 40", 1280 - text - 45, text + 45));
    CHECK(stage.Rectangle("Icon") == Format("{0} 10 20 20", 1280 - text - 35));
    stage.Find("Icon").SetActive(false);
    stage.Frames(1);
    CHECK(stage.Rectangle("Row") == Format("{0} 0 {1} 40", 1280 - text - 20, text + 20));
}

TEST_CASE("a drop-down tells of a new choice, and a touch beside its list only closes it")
{
    LayoutStage stage(
        R"(<window><col justify="center" align="center"><drop-down name="Level" w="200" choices="Easy|简单; Hard|困难"/>
                           <list w="200" h="200" grow="0"><box h="200" is="tap"/></list></col></window>)");
    UIDropDown& dropDown = *stage.Find("Level").Get<UIDropDown>();
    dropDown.m_onChange.Set(stage.m_owner.GetLife()([&](int index) { stage.m_record += std::to_string(index); }));
    stage.Touch(dropDown.Object());
    stage.Frames(1);
    stage.Touch(stage.Find("m_choiceGrid").ChildAt(1)); // it lies above the list
    CHECK(dropDown.m_chosenLabel->Text() == "Hard");
    CHECK_FALSE(dropDown.m_choiceList->ActiveSelf());
    stage.Touch(dropDown.Object());
    REQUIRE(dropDown.m_choiceList->ActiveSelf());
    stage.Click({500, 300});
    CHECK_FALSE(dropDown.m_choiceList->ActiveSelf());
    CHECK(stage.Record() == "1");
    dropDown.SetChoices({});
    CHECK(dropDown.Chosen() == -1);
}

TEST_CASE("a strip scrolls sideways under the finger, and a list's scroll bar moves its list")
{
    LayoutStage stage(R"(<window><col pad="0 40"><strip><box each="20" name="Card$i" w="200" is="tap"/></strip>
                           <list bar="true"><box each="20" name="Row$i" h="90" is="tap"/></list></col></window>)");
    const Vec3 before = stage.Find("Card3").Position();
    stage.Press({0, 200});
    for (const float x : {-50.0f, -150.0f})
        stage.Move({x, 200 + x / 5});
    CHECK(stage.Find("Card3").Position().x < before.x);
    CHECK(stage.Find("Card3").Position().y == before.y);
    stage.Find("ScrollBar").Get<UIScrollBar>()->Set(1);
    stage.Frames(2);
    CHECK(stage.Rectangle("Row19") == "40 626 1200 90");
}
