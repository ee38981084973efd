/*
 * Checks windows that PlainWindow builds from a component's declared members when there is no
 * template. The components below declare members of many kinds; their kind is looked up by name,
 * the built window is instantiated under the stage's root, and two frames pass before it is
 * examined. One test walks the bindings and compares the boxes of the widgets, the other clicks,
 * types and drags as a player would. Both rely on Bindings, so a member added to PlainTestWindow
 * is checked for place and name without further code.
 */
#include "tests/engine/ui/Stage.h"

#include "engine/scene/BoxCollider.h"
#include "engine/ui/PlainWindow.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITweens.h"

namespace {

/// A cell whose members include one of its own kind: no end, unless somebody sees to it.
struct PlainTestCell : Component {
    WIDGET(UISprite, m_icon);
    WIDGET(UILabel, m_lblCount);
    WIDGET(PlainTestCell, m_next);
};
COMPONENT(PlainTestCell)

struct PlainTestWindow : Component {
    WIDGET(UILabel, m_lblTitle);
    WIDGET(UIInput, m_inputName);
    WIDGET(UIButton, m_btnOk);
    // Bound as a bare object, not a button; it must take clicks all the same.
    WIDGET(SceneObject, m_btnHelp);
    WIDGET(UIToggle, m_toggleSound);
    WIDGET(UISlider, m_volume);
    WIDGET(UITexture, m_texPhoto);
    WIDGETS(UISprite, m_stars, 5);
    WIDGET(UIScrollView, m_view);
    WIDGET(UIGrid, m_grid);
    WIDGET(UIWrapContent, m_rows);
    WIDGET(PlainTestCell, m_cell);
    WIDGET(TweenScale, m_tsRoot);

    int m_awake = 0, m_closed = 0;
    // Adds 1 when the window's members and those of its cell are bound by now, and 100 when they
    // are not. A total of 1 thus proves a single Awake that came after binding.
    void Awake() override { m_awake += m_btnOk && m_cell->m_lblCount ? 1 : 100; }
    // Counts up for "Close" alone; other operations are reported as not handled.
    bool Receive(std::string_view operation, std::string_view) override { return operation == "Close" && ++m_closed; }
};
COMPONENT(PlainTestWindow)

/// Far more than fits, and one cell that is taller than the screen.
struct PlainTestTallCell : Component {
    WIDGETS(UIButton, m_choices, 60);
};
COMPONENT(PlainTestTallCell)
struct PlainTestCrowd : Component {
    WIDGETS(UILabel, m_names, 100);
    WIDGET(PlainTestTallCell, m_cell);
};
COMPONENT(PlainTestCrowd)

Vec2 UnitsOf(const SceneObject& object) { return Single<UISystem>().CurrentView()(object.Position()); }

} // namespace

TEST_CASE("all members of a plain window lie on the screen, apart from each other")
{
    for (const char* name : {"PlainTestWindow", "PlainTestCrowd"}) {
        CAPTURE(name);
        Stage stage;
        SceneObject& object = Instantiate(*PlainWindow(*Kind::Find(name)), &stage.m_root);
        stage.Frames(2);
        std::vector<std::pair<Vec2, Vec2>> boxes;
        // Relies on the window's component being the first on its object.
        for (const BoundBase* binding : object.Components().front()->Bindings())
            for (int i = 0; i < binding->Count(); ++i)
                if (const UIWidget* widget = binding->BoundObject(i)->Get<UIWidget>()) {
                    // Corners 0 and 2 are opposite ones, the lower left and the upper right.
                    const std::array<Vec3, 4> corners = widget->WorldCorners();
                    const Vec2 min = Single<UISystem>().CurrentView()(corners[0]),
                               max = Single<UISystem>().CurrentView()(corners[2]);
                    // The second pair of parentheses is needed because doctest cannot take apart
                    // an expression with && in it.
                    CHECK((min.x >= -640 && min.y >= -360 && max.x <= 640 && max.y <= 360));
                    // Two boxes are apart if one ends before the other begins on at least one
                    // axis. The tolerance of 0.1 lets neighbours touch: a box starting at 99.95
                    // passes beside one ending at 100. Comparing with earlier boxes alone covers
                    // each pair once.
                    for (const auto& [otherMin, otherMax] : boxes)
                        CHECK((min.x >= otherMax.x - 0.1f || max.x <= otherMin.x + 0.1f || min.y >= otherMax.y - 0.1f ||
                               max.y <= otherMin.y + 0.1f));
                    boxes.emplace_back(min, max);
                }
        // Without this the test would also pass if hardly a widget had been found.
        CHECK(boxes.size() > 10);
    }
}

TEST_CASE("a window without a template opens from its declared members, and each can be used")
{
    Stage stage;
    SceneObject& object = Instantiate(*PlainWindow(*Kind::Find("PlainTestWindow")), &stage.m_root);
    PlainTestWindow& window = *object.Get<PlainTestWindow>();
    stage.Frames(2);
    CHECK(window.m_awake == 1);
    for (const BoundBase* binding : window.Bindings())
        for (int i = 0; i < binding->Count(); ++i) {
            CAPTURE(binding->PlaceName(i));
            // REQUIRE, since the next line uses the bound object.
            REQUIRE(binding->IsBound(i));
            CHECK(binding->BoundObject(i)->Name() == binding->PlaceName(i));
        }

    // No text is declared; the label shows what follows the prefix in the member's name.
    CHECK(window.m_btnOk->Object().GetBelow<UILabel>()->Text() == "Ok");

    std::string events;
    Lifetime& life = stage.m_owner.GetLife();
    window.m_btnOk->OnClick({life, [&] { events += "ok "; }});
    engine::OnClick(*window.m_btnHelp, {life, [&] { events += "help "; }});
    window.m_toggleSound->m_onChange.Add({life, [&] { events += "sound "; }});
    window.m_volume->m_onChange.Add({life, [&] { events += "volume "; }});
    for (const SceneObject* clicked :
         {&window.m_btnOk->Object(), &*window.m_btnHelp, &window.m_toggleSound->Object(), &window.m_volume->Object()})
        stage.Click(UnitsOf(*clicked));
    // One event per click, in the order of the list above.
    CHECK(events == "ok help sound volume ");
    // The click gives the input the focus, so that the typed text goes to it.
    stage.Click(UnitsOf(window.m_inputName->Object()));
    UIKeyboard::Type("Ann");
    stage.Frames(1);
    CHECK(window.m_inputName->Value() == "Ann");

    // The grid lies in the declared scroll view, the other list in one of its own; both scroll.
    CHECK(window.m_grid->Object().Parent() == &window.m_view->Object());
    CHECK(window.m_rows->Object().GetAbove<UIScrollView>());
    // The ten cells start at one spot and are laid out by Reposition, which gives the view enough
    // content to scroll.
    for (int i = 0; i < 10; ++i)
        stage.Widget(window.m_grid->Object(), {0, 0}, 200, 40);
    window.m_grid->Reposition();
    stage.Frames(1);
    // Taken before the drag, because the view's object itself moves along with the finger.
    const Vec2 place = UnitsOf(window.m_view->Object());
    stage.Press(place);
    stage.Move(place + Vec2(0, 50));
    CHECK(window.m_view->Object().LocalPosition().y == doctest::Approx(50));
    stage.Release(place + Vec2(0, 50));

    // The close button is not a declared member, so it is found by name; its click reaches the
    // window through Receive.
    stage.Click(UnitsOf(*object.FindBelow("PlainClose")));
    CHECK(window.m_closed == 1);
    CHECK(stage.TakeLog().empty());

    // Building the same kind a second time must give a window that is bound and awake like the
    // first.
    SceneObject& again = Instantiate(*PlainWindow(*Kind::Find("PlainTestWindow")), &stage.m_root);
    CHECK(again.Get<PlainTestWindow>()->m_awake == 1);
}
