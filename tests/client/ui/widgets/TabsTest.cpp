/*
 * Tries tabs, check boxes, held buttons, dragged lists and small windows by clicking them or
 * calling them from code. Two things are watched throughout: what can be seen, such as active
 * objects, alphas and scales, and what is reported to listeners, which is gathered in a text or a
 * counter. A choice made by code may stay silent where the same choice made by the player is told.
 * Fades and tweens run over several frames, so visible results are checked after a wait.
 */
#include "tests/engine/ui/Stage.h"

#include "client/ui/widgets/CheckIsDragOverUI.h"
#include "client/ui/widgets/UICheckBox.h"
#include "client/ui/widgets/UIContinuousClick.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/scene/Template.h"

namespace {

// Numbers begin at 1 here, so the initial 2 means tab1 with page1. The third tab has no page,
// which leaves both pages hidden when it is selected.
constexpr const char* kTabs = R"({"name": "tabs", "children": [
    {"name": "tab0", "components": [{"kind": "UI_Tag_Cell"}], "children": [{"name": "m_Selected"}, {"name": "m_Unselected"}]},
    {"name": "tab1", "components": [{"kind": "UI_Tag_Cell"}], "children": [{"name": "m_Selected"}, {"name": "m_Unselected"}]},
    {"name": "tab2", "components": [{"kind": "UI_Tag_Cell"}], "children": [{"name": "m_Selected"}, {"name": "m_Unselected"}]},
    {"name": "page0"}, {"name": "page1"}],
    "components": [{"kind": "UI_TagManager", "m_BeginZeroIndex": false, "m_InitIndex": 2, "m_TagArray": [
        {"cellPath": "tab0", "panelPath": "page0"}, {"cellPath": "tab1", "panelPath": "page1"}, {"cellPath": "tab2"}]}]})";

} // namespace

TEST_CASE("tabs switch pages, and tell only what the player chose")
{
    Game game;
    SceneObject& object = Instantiate(*Template::Parse(kTabs));
    UI_TagManager& tabs = *object.Get<UI_TagManager>();
    std::string chosen;
    tabs.onChooseHandle.Add(object.GetLife()([&](int index) { chosen += std::to_string(index) + " "; }));
    // A tab counts only when its first child is on and its second one off, so a half switched tab
    // shows up as missing.
    const auto shown = [&] { // the selected tab and the visible page
        std::string text;
        for (const char* name : {"tab0", "tab1", "tab2"})
            if (object.Child(name)->ChildAt(0).ActiveSelf() && !object.Child(name)->ChildAt(1).ActiveSelf())
                text += name;
        for (const char* name : {"page0", "page1"})
            if (object.Child(name)->ActiveSelf())
                text += name;
        return text;
    };
    CHECK(shown() == "tab1page1");
    // 0 changes nothing that can be seen, but it is kept as the selected index. 4 lies past the
    // last tab and leaves none selected.
    const std::pair<int, const char*> selections[] = {{1, "tab0page0"}, {0, "tab0page0"}, {3, "tab2"}, {4, ""}};
    for (const auto& [index, expected] : selections) {
        tabs.SetSelectedIndex(index);
        CHECK(shown() == expected);
        CHECK(tabs.SelectedIndex() == index);
    }
    CHECK(chosen.empty());
    // The unselected picture of a tab is what receives the click. This way the choice is told,
    // with the number 3 counted from 1.
    UIEventListener::Get(object.Child("tab2")->ChildAt(1)).OnClick();
    CHECK(shown() == "tab2");
    CHECK(chosen == "3 ");
    tabs.SetTagStatus(3, false);
    // There is no fourth tab; the call has to pass without harm.
    tabs.SetTagStatus(4, false);
    CHECK_FALSE(object.Child("tab2")->ActiveSelf());
}

TEST_CASE("of a group of boxes one is checked; a box can refuse its state")
{
    Stage stage;
    std::vector<UICheckBox*> boxes;
    std::string changed;
    for (int i = 0; i < 3; ++i) {
        SceneObject& object = stage.Widget(stage.Panel(i).Object(), {100 * i, 0}, 50, 50).Object();
        UICheckBox& box = object.Add<UICheckBox>();
        box.group = 4;
        box.mIndex = i;
        box.startsActive = i == 1;
        box.activeSprite = &stage.Widget(object, {0, 0}, 20, 20);
        // Writes the box and its new state, so the text also shows the order: the old box goes off
        // before the new one is reported.
        box.onChange = stage.m_owner.GetLife()(
            [&](UICheckBox* one) { changed += Format("{0}{1} ", one->mIndex, one->value() ? "+" : "-"); });
        boxes.push_back(&box);
    }
    stage.Frames(1);
    CHECK(UICheckBox::GetActiveToggle(4) == boxes[1]);
    CHECK(boxes[0]->activeSprite->m_color.a == 0);
    CHECK(boxes[1]->activeSprite->m_color.a == 1);
    stage.Click({200, 0});
    CHECK(changed == "1- 2+ ");
    stage.Click({200, 0}); // the only one stays
    // A click by pointer -2 does not check the box.
    stage.Click({0, 0}, -2);
    CHECK(changed == "1- 2+ ");
    // Six frames are 0.2 seconds, enough for the sprites to finish fading.
    stage.Frames(6);
    CHECK(boxes[1]->activeSprite->m_color.a == 0);
    CHECK(boxes[2]->activeSprite->m_color.a == 1);

    boxes[2]->optionCanBeNone = true;
    // Refuses to be checked but would allow being unchecked, so the click on box 0 must leave box
    // 2 as the active one.
    boxes[0]->validator = stage.m_owner.GetLife()([](bool choice, bool& isAllowed) { isAllowed = !choice; });
    stage.Click({0, 0});
    CHECK(UICheckBox::GetActiveToggle(4) == boxes[2]);
    // With optionCanBeNone the checked box can be clicked off, and the group is left without an
    // active one.
    stage.Click({200, 0});
    CHECK_FALSE(UICheckBox::GetActiveToggle(4));
    // The second argument keeps the change from being told, so the text gains only the "2- " of
    // the click before.
    boxes[1]->Set(true, false);
    CHECK(changed == "1- 2+ 2- ");

    boxes[1]->Object().SetActive(false); // in the middle of its fade
    // Set while the object is inactive, when no fade can run. Once it is active again, the sprite
    // has to end at the new state and not go on with the old fade.
    boxes[1]->Set(false, false);
    boxes[1]->Object().SetActive(true);
    stage.Frames(6);
    CHECK(boxes[1]->activeSprite->m_color.a == 0);
}

TEST_CASE("a check box moves what belongs to it")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 50, 50).Object();
    SceneObject& knob = SceneObject::Create("knob", &object);
    // Two parts below the knob with different goals. The check on the second shows that the box
    // plays the tweens of the children too, and not just the first it finds.
    for (const Vec3& to : {Vec3(2), Vec3(3)}) {
        TweenScale& tween = SceneObject::Create("part", &knob).Add<TweenScale>();
        tween.m_to = to;
        tween.m_duration = 0.1f;
        tween.m_group = 7;
        // Switched off, so that nothing moves until the box starts it.
        tween.SetEnabled(false);
    }
    TweenPosition& first = knob.Add<TweenPosition>();
    first.m_to = {30, 0, 0};
    first.m_duration = 0.1f;
    first.m_group = 7;
    first.SetEnabled(false);
    UICheckBox& box = object.Add<UICheckBox>();
    box.tweenPath = "knob";
    stage.Frames(2);
    stage.Click({0, 0});
    // Still on its way: the knob travels and does not jump to 30.
    CHECK(knob.LocalPosition().x < 20);
    stage.Frames(6);
    CHECK(knob.LocalPosition().x == 30);
    CHECK(knob.ChildAt(1).LocalScale().x == 3);
    // The second click plays the same tweens backwards, so the knob returns to 0.
    stage.Click({0, 0});
    stage.Frames(6);
    CHECK(knob.LocalPosition().x == 0);
}

TEST_CASE("a held button repeats, faster and faster, and does not click again when it is let go")
{
    // The longer holds give a range instead of an exact number, as the count depends on how the
    // repeats fall on the frames. Up to 0.85 seconds a hold is still a single click.
    const struct {
        double m_seconds;
        int m_least, m_most;
    } holds[] = {{0.5, 1, 1}, {0.85, 1, 1}, {2, 8, 24}, {5, 50, 84}};
    for (const auto& hold : holds) {
        CAPTURE(hold.m_seconds);
        Stage stage;
        SceneObject& button = stage.Widget(stage.Panel(1).Object(), {0, 0}, 50, 50).Object();
        int clicks = 0;
        UIContinuousClick::Get(button).onClick.Set(stage.m_owner.GetLife()([&] { ++clicks; }));
        stage.Frames(1);
        stage.Press({0, 0});
        // Thirty frames make a second; 0.85 * 30 = 25.5 is cut to 25.
        stage.Frames(static_cast<int>(hold.m_seconds * 30));
        stage.Release({0, 0});
        // Leaves time for a late repeat or a second click on release, which would then exceed the
        // upper bound.
        stage.Frames(30);
        CHECK(clicks >= hold.m_least);
        CHECK(clicks <= hold.m_most);
    }
}

TEST_CASE("a dragged list is let go when the mouse leaves the interface")
{
    Stage stage;
    UIPanel& panel = stage.Panel(1);
    UIScrollView& view = panel.Object().Add<UIScrollView>();
    // 200 wide and high, so it reaches 100 from the middle: the move to 50 stays on it and the one
    // to 300 leaves it.
    SceneObject& back = stage.Widget(stage.Panel(0).Object(), {0, 0}, 200, 200).Object();
    back.Add<UIDragScrollView>().m_scrollView = &view;
    back.Add<CheckIsDragOverUI>();
    // The pointer -1 is the mouse, whose drag is ended outside the interface. A finger, here 0,
    // keeps its hold until it is lifted.
    for (const auto& [id, staysHeld] : {std::pair(-1, false), std::pair(0, true)}) {
        stage.Press({0, 0}, id);
        stage.Move({0, 50}, id);
        CHECK(view.IsDragging());
        stage.Move({0, 300}, id);
        stage.Frames(1);
        CHECK(view.IsDragging() == staysHeld);
        // Ends the touch in both rounds, so that the second one starts with a list that nobody
        // holds.
        stage.Release({0, 300}, id);
    }
}

namespace Modules::UI {

namespace {

// Opens up the button and the tween of the window, so that the test can click the one and measure
// the other.
struct TestPopupWnd : UI_PopupWnd {
    UIFlag GetUIFlag() const override { return UIFlag::ui_world_map; }
    SceneObject& Ok() const { return *btnOK; }
    TweenScale& Way() const { return *tsRoot; }
};
COMPONENT(TestPopupWnd)

} // namespace

TEST_CASE("a small window shrinks before it closes, and one that is kept comes back in full size")
{
    Game game;
    SceneObject& object = Instantiate(*Template::Parse(R"({"name": "popup", "components": [{"kind": "TestPopupWnd"}],
        "children": [{"name": "btnOK"}, {"name": "tsRoot", "components": [{"kind": "TweenScale", "m_duration": 0.2, "m_from": [0, 0, 0]}]}]})"));
    TestPopupWnd& wnd = *object.Get<TestPopupWnd>();
    wnd.OnShowWnd(UIWndData(UIFlag::none, false, {}));
    game.Frames(10);
    UIEventListener::Get(wnd.Ok()).OnClick();
    // Three frames are 0.1 of the tween's 0.2 seconds, so the window is caught while it shrinks.
    game.Frames(3);
    CHECK(wnd.Way().Object().LocalScale().x < 1);
    wnd.OnHideWnd();
    game.Frames(10);
    // Hidden in the middle of shrinking, it must not keep the small scale, or a window that is
    // kept would appear too small the next time.
    CHECK(wnd.Way().Object().LocalScale().x == 1);
}

} // namespace Modules::UI
