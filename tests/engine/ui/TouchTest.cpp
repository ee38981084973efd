/*
 * Checks which object a touch reaches and which events follow, in what order. Buttons and
 * listeners append to the stage's record, so a single string comparison proves both that the
 * events came and that no others did. Touches go in through Stage, a frame delivers them, and
 * Record empties the string for the next step. Later tests cover several fingers, handlers that
 * destroy or throw, windows that take no clicks, and selection, hovering and scrolling.
 */
#include "tests/engine/ui/Stage.h"

#include "engine/scene/BoxCollider.h"
#include "engine/ui/ClosingClicks.h"

TEST_CASE("a touch reaches what is seen on top")
{
    Stage stage;
    UIPanel &low = stage.Panel(1), &high = stage.Panel(2);
    // Depth 50 does not help this button: the panel's depth counts before the widget's, so high1
    // with depth 1 still covers it.
    stage.Button("low", low.Object(), {0, 0}, 200, 200, 50);
    SceneObject& high1 = stage.Button("high1", high.Object(), {50, 0}, 100, 100, 1);
    stage.Button("high2", high.Object(), {90, 0}, 100, 100, 2);
    stage.Widget(high.Object(), {0, 0}, 1280, 720, 99); // decoration takes no touches
    stage.Click({-60, 0});
    stage.Click({20, 0});
    // At x 70 both high1 (0 to 100) and high2 (40 to 140) are hit; the greater depth decides.
    stage.Click({70, 0});
    CHECK(stage.Record() == "low high1 high2 ");

    high.m_clipping = Clipping::Hard; // what is clipped away is not there
    // Leaves x -40 to 40 of the panel, so the click at 70 falls through to low while the one at 20
    // still reaches high1.
    high.m_clipSize = {80, 80};
    stage.Frames(1);
    stage.Click({70, 0});
    stage.Click({20, 0});
    CHECK(stage.Record() == "low high1 ");

    // A disabled collider and an alpha of 0 each let the click through to low; one is restored
    // before the other is tried.
    high1.Get<BoxCollider>()->SetEnabled(false);
    stage.Click({20, 0});
    high1.Get<BoxCollider>()->SetEnabled(true);
    high1.Get<UIWidget>()->SetAlpha(0);
    stage.Click({20, 0});
    high1.Get<UIWidget>()->SetAlpha(1);
    Screen::SetSize(640, 360); // the same place of the window on half the pixels
    stage.Frames(1);
    // Given in pixels because a unit is now half a pixel: 10 pixels right of the middle are 20
    // units, which is on high1.
    UITouches::Press(0, {320 + 10, 180});
    UITouches::Release(0, {320 + 10, 180});
    stage.Frames(1);
    CHECK(stage.Record() == "low low high1 ");
}

TEST_CASE("a small part of a container takes its touches, the container the rest")
{
    Stage stage;
    SceneObject& group = SceneObject::Create("group", &stage.Panel(1).Object());
    stage.Widget(group, {0, 0}, 300, 100, 5);
    // It has the same depth as the wide widget, so depth cannot decide between the two.
    stage.Button("inner", group, {100, 0}, 50, 50, 5);
    // The group has no widget of its own; it is clicked where its children lie. At -200 there is
    // nothing, since the wide one ends at -150.
    engine::OnClick(group, stage.m_owner.GetLife()([&](SceneObject*) { stage.m_record += "group "; }));
    stage.Click({100, 0});
    stage.Click({-100, 0});
    stage.Click({-200, 0});
    CHECK(stage.Record() == "inner group ");
}

TEST_CASE("press, drag, drop and click come in their order")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    SceneObject &a = stage.Button("a", panel, {-100, 0}, 100, 100), &b = stage.Button("b", panel, {100, 0}, 100, 100);
    // Marks in the record: + press, - release, ~ drag start, | drag end, 2 double click, a>b for a
    // dropped on b, and the bare name for a click.
    const auto watch = [&](SceneObject& object) {
        UIEventListener& listener = UIEventListener::Get(object);
        // The name is copied into the handlers, as they live on after watch and say have returned.
        const auto say = [&, name = object.Name()](
                             const char* what) { return [&, name, what] { stage.m_record += name + what + " "; }; };
        Lifetime& life = stage.m_owner.GetLife();
        listener.m_onPress.Add(
            life([&, name = object.Name()](SceneObject*, bool isDown) { stage.m_record += name + (isDown ? "+ " : "- "); }));
        listener.m_onDragStart.Add(life(say("~")));
        listener.m_onDragEnd.Add(life(say("|")));
        listener.m_onDoubleClick.Add(life(say("2")));
        listener.m_onDrop.Add(life(
            [&, name = object.Name()](SceneObject*, SceneObject* other) { stage.m_record += other->Name() + ">" + name + " "; }));
    };
    watch(a);
    watch(b);
    Vec2 dragged(0);
    UIEventListener::Get(a).m_onDrag.Add(stage.m_owner.GetLife()([&](SceneObject*, Vec2 pixels) { dragged += pixels; }));

    stage.Press({-100, 0});
    stage.Move({-96, 0}); // a tremble
    CHECK(stage.Record() == "a+ ");
    // Now the finger is far enough from its start for a drag to begin.
    stage.Move({0, 0});
    stage.Move({100, 10});
    stage.Release({100, 10});
    // The release comes before the drop, and the drag's end last. There is no click, as the finger
    // was lifted over another object.
    CHECK(stage.Record() == "a~ a- a>b a| ");
    // The sum starts at -96, where the tremble ended: 96 + 100 = 196.
    CHECK(dragged == Vec2(196, 10));

    stage.Click({-100, 0});
    stage.Click({-100, 0});
    stage.Click({-100, 0});
    // The second click completes a double click, told after the click itself; the third does not
    // make another pair with the second.
    CHECK(stage.Record() == "a+ a- a a+ a- a a2 a+ a- a ");

    // Enough time passes for the next click not to count as the second half of a double click.
    stage.Frames(15);
    stage.Press({-100, 0}); // back to where it began is still a click, unless told otherwise
    stage.Move({0, 0});
    stage.Release({-100, 0});
    CHECK(stage.Record() == "a+ a~ a- a| a ");
    stage.Press({-100, 0});
    // The touch is listed once it is pressed, so its rule is changed between press and move. With
    // BasedOnDelta the way travelled rules out a click, even when the finger returns.
    const_cast<UITouch&>(UITouches::Active()[0]).m_clicks = ClickNotification::BasedOnDelta;
    stage.Move({0, 0});
    stage.Release({-100, 0});
    CHECK(stage.Record() == "a+ a~ a- a| ");
}

TEST_CASE("several fingers go their own ways, and a touch is listed until its release is over")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    SceneObject &a = stage.Button("a", panel, {-100, 0}, 100, 100), &b = stage.Button("b", panel, {100, 0}, 100, 100);
    std::size_t listed = 0;
    UIEventListener::Get(a).m_onPress.Add(stage.m_owner.GetLife()([&](SceneObject*, bool isDown) {
        if (!isDown) {
            listed = UITouches::Active().size();
            // During a handler Current is the touch being handled; after the frame it is null
            // again.
            CHECK(UITouches::Current()->m_id == 4);
        }
    }));
    stage.Press({-100, 0}, 4);
    stage.Press({100, 0}, 5);
    // Touches are listed in the order in which they were pressed.
    CHECK(UITouches::Active()[1].m_pressed == &b);
    stage.Release({-100, 0}, 4);
    CHECK(listed == 2);
    CHECK(UITouches::Active().size() == 1);
    CHECK(UITouches::Current() == nullptr);
    stage.Release({100, 0}, 5);
    CHECK(stage.Record() == "a b ");
}

TEST_CASE("handlers may destroy their object, change the list and fail")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    Lifetime& life = stage.m_owner.GetLife();
    // The reference turns false once the object is destroyed, so it can be checked after the
    // click.
    const Ref<SceneObject> doomed(&stage.Button("doomed", panel, {0, 0}, 100, 100));
    stage.Button("behind", panel, {0, 0}, 100, 100, -1);
    UIEventListener::Get(*doomed).m_onPress.Add(life([&](SceneObject* object, bool isDown) {
        if (!isDown) {
            // The name is read after this, so the object must stay usable until the handler ends.
            Destroy(object);
            // The new button lies on top where the finger is lifted, but the press did not begin
            // on it, so it gets no click either.
            stage.Button("new", panel, {0, 0}, 100, 100, 5);
            stage.m_record += object->Name() + "! ";
        }
    }));
    stage.Click({0, 0});
    CHECK_FALSE(doomed);
    CHECK(stage.Record() == "doomed! "); // it is gone: nobody gets its click
    stage.Click({0, 0});
    CHECK(stage.Record() == "new ");

    engine::OnClick(*panel.Child("new"), life([&](SceneObject*) { throw std::runtime_error("no luck"); }));
    int heard = 0;
    // Counts 1 for a click on an object and 100 for one on nothing, so the sum tells which kinds
    // came.
    UITouches::OnClick().Add(life([&](SceneObject* object) { heard += object ? 1 : 100; }));
    stage.Click({0, 0});
    CHECK(stage.Logged("no luck"));
    // A handler that throws is logged and does not keep the general click event from being sent.
    CHECK(heard == 1);
    stage.Click({500, 300});
    CHECK(heard == 101);
}

TEST_CASE("what is on its way out takes no clicks, not even one that has begun, and keeps them from what lies behind it")
{
    Stage stage;
    stage.Button("behind", stage.Panel(1).Object(), {0, 0}, 100, 100);
    SceneObject& window = stage.Panel(2).Object();
    stage.Button("ok", window, {0, 0}, 100, 100);
    stage.Press({0, 0});
    // Switched off between press and release, so the click already begun must be dropped too.
    SetTakesClicks(window, false);
    stage.Release({0, 0});
    stage.Click({0, 0});
    CHECK(stage.Record().empty());
    SetTakesClicks(window, true);
    stage.Click({0, 0});
    CHECK(stage.Record() == "ok ");
}

TEST_CASE("a click selects, a drag does not; the pointer hovers and scrolls")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    SceneObject &a = stage.Button("a", panel, {-100, 0}, 100, 100), &b = stage.Button("b", panel, {100, 0}, 100, 100);
    Lifetime& life = stage.m_owner.GetLife();
    std::string selections;
    UITouches::OnSelect().Add(
        life([&](SceneObject* object, bool isSelected) { selections += object->Name() + (isSelected ? "+" : "-"); }));
    stage.Click({-100, 0});
    CHECK(UITouches::Selected() == &a);
    stage.Press({100, 0});
    // The finger stays on b, whose edge is at y 50, so it is the movement that prevents the
    // selection.
    stage.Move({100, 40});
    stage.Release({100, 40});
    CHECK(UITouches::Selected() == &a);
    stage.Click({100, 0});
    stage.Click({500, 300});
    // The old selection is told first, then the new one; a click on nothing clears it.
    CHECK(selections == "a+a-b+b-");

    std::string hovers;
    float scrolled = 0;
    for (SceneObject* object : {&a, &b})
        UIEventListener::Get(*object).m_onHover.Add(
            life([&](SceneObject* over, bool isOver) { hovers += over->Name() + (isOver ? "+" : "-"); }));
    UIEventListener::Get(b).m_onScroll.Add(life([&](SceneObject*, float delta) { scrolled += delta; }));
    // Moving without a press makes the pointer hover.
    stage.Move({-100, 0}, -1);
    stage.Move({100, 0}, -1);
    // No frame runs before b is switched off, so the scroll finds nobody to take it.
    UITouches::Scroll(2, Stage::Pixels({100, 0}));
    b.SetActive(false); // it goes from under a pointer that rests
    stage.Frames(1);
    CHECK(hovers == "a+a-b+b-");
    CHECK(scrolled == 0);
    CHECK(UITouches::Hovered() == nullptr);
}
