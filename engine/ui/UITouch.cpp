/*
 * Turns presses, moves, releases and wheel turns into calls on the handlers of the object
 * underneath. The public entry points only post to UISystem; when the posted calls run, they
 * update the list of touches in the shared State, ask Raycast what was hit, and pass the news on
 * through Tell to the object's components and through Announce to the global signals. Handlers may
 * destroy objects or select others in the middle of this, so objects are held by Ref and looked at
 * again after calls. A release is first treated as a last move, then ends the press, the drag, and
 * at last selects and clicks.
 */
#include "engine/ui/UITouch.h"

#include <algorithm>
#include <limits>

#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/TouchDelivery.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UIWidget.h"

namespace engine {

COMPONENT(UIEventListener)

namespace {

// A touch becomes a drag after so much of the screen's height: fingers tremble more than a mouse does.
constexpr float kFingerThreshold = 0.015f;
// On a screen 1000 pixels high a finger may stray 15 pixels and a mouse 6 before the press becomes
// a drag.
constexpr float kMouseThreshold = 0.006f;
constexpr double kDoubleClickSeconds = 0.35;

struct State {
    std::vector<UITouch> m_active;
    UITouch* m_current = nullptr;
    UITouch m_pointer; // the mouse while no button is down
    bool m_hasPointer = false;
    Vec2 m_lastPosition{0};
    Vec3 m_lastHit{0};
    Ref<SceneObject> m_hovered;
    Ref<SceneObject> m_selected;
    Ref<SceneObject> m_lastClicked;
    double m_lastClickTime = -1;
    int m_locks = 0;
    std::vector<Ref<SceneObject>> m_closing; // these take no clicks
    Signal<SceneObject*> m_onClick;
    Signal<SceneObject*, bool> m_onSelect;
    Signal<SceneObject*, bool> m_onPress;
};

State& Now() { return Single<State>(); }

/// Calls an operation of each component that touches speak to. Any of them may destroy itself or the object.
template <class... P, class... A>
void Tell(const Ref<SceneObject>& target, void (UITouchHandler::*operation)(P...), A... arguments)
{
    const Ref<SceneObject> object = target; // its place may get another meanwhile
    // The loop has no step of its own, because the list may shrink during the call.
    for (std::size_t i = 0; object && i < object->Components().size();) {
        Component* component = object->Components()[i].get();
        if (UITouchHandler* handler = dynamic_cast<UITouchHandler*>(component); handler && component->IsEnabled())
            Loop::Guarded("a touch handler", [&] { (handler->*operation)(arguments...); });
        // Goes on only if the same component still sits at this index. When the first of two
        // removes itself, the second slides into index 0, and staying there keeps it from being
        // skipped.
        i += object && i < object->Components().size() && object->Components()[i].get() == component;
    }
}

template <class... A>
void Announce(const Signal<A...>& signal, std::type_identity_t<A>... arguments)
{
    Loop::Guarded("a touch listener", [&] { signal(arguments...); });
}

// An entry in m_closing also blocks the objects below it, and a single refusing handler speaks for
// the whole object.
bool TakesClicks(const SceneObject& object)
{
    const auto holds = [&](const Ref<SceneObject>& closing) { return closing && object.IsBelow(*closing); };
    return std::ranges::none_of(Now().m_closing, holds) &&
           std::ranges::all_of(object.Components(), [](const Own<Component>& component) {
               const UITouchHandler* handler = dynamic_cast<const UITouchHandler*>(component.get());
               return !handler || handler->TakesClicks();
           });
}

// Under a lock touches are still tracked, but they find nothing, so the hovered object is told
// that the pointer left.
SceneObject* Hit(const Vec2& position) { return Now().m_locks > 0 ? nullptr : UITouches::Raycast(position); }

void Hover(SceneObject* object)
{
    State& now = Now();
    if (now.m_hovered == object)
        return;
    // The new object is stored before anybody is told, so a handler that asks Hovered() already
    // gets the new answer.
    const Ref<SceneObject> last = std::exchange(now.m_hovered, Ref<SceneObject>(object));
    Tell(last, &UITouchHandler::OnHover, false);
    Tell(now.m_hovered, &UITouchHandler::OnHover, true);
}

// The result points into m_active and holds only until a touch is added or removed there.
UITouch* Find(int id)
{
    const auto found = std::ranges::find(Now().m_active, id, &UITouch::m_id);
    return found == Now().m_active.end() ? nullptr : &*found;
}

/// Marks the touch whose events are being delivered.
class Delivery {
public:
    // The touch marked before is remembered and comes back in the destructor, so one delivery may
    // run inside another.
    explicit Delivery(UITouch& touch) : m_last(std::exchange(Now().m_current, &touch))
    {
        Now().m_lastPosition = touch.m_position;
    }
    Delivery(const Delivery&) = delete;
    ~Delivery() { Now().m_current = m_last; }

private:
    UITouch* m_last;
};

// Updates the position, what lies underneath and the hover, and decides when a press becomes a
// drag. A move to the same place only clears m_delta.
void MoveTouch(UITouch& touch, const Vec2& position)
{
    touch.m_delta = position - touch.m_position;
    if (touch.m_delta == Vec2(0))
        return;
    touch.m_position = position;
    touch.m_totalDelta += touch.m_delta;
    const Delivery delivery(touch);
    touch.m_current = Hit(position);
    Hover(touch.m_current.Get());
    if (!touch.m_dragged && touch.m_pressed) {
        const float threshold = (touch.m_id < 0 ? kMouseThreshold : kFingerThreshold) * static_cast<float>(Screen::Height());
        // m_totalDelta is the way from the press in a straight line, not the length of the path:
        // 10 pixels right and 10 back add up to 0 and start no drag.
        if (glm::length(touch.m_totalDelta) <= threshold)
            return;
        // The drag belongs to the object that was pressed, wherever the touch goes from here.
        touch.m_dragged = touch.m_pressed;
        Tell(touch.m_dragged, &UITouchHandler::OnDragStart);
    }
    // The move that starts a drag also reports it here, but with this step alone; the pixels
    // gathered below the threshold are not handed on.
    Tell(touch.m_dragged, &UITouchHandler::OnDrag, touch.m_delta);
}

void Click(const UITouch& touch)
{
    State& now = Now();
    const double time = Clock::UnscaledTime();
    const bool isDouble =
        now.m_lastClicked && now.m_lastClicked == touch.m_pressed && time - now.m_lastClickTime <= kDoubleClickSeconds;
    // A double click uses up both clicks. Of clicks at 0, 0.2 and 0.4 seconds the second is double
    // and the third begins a new pair; without the reset the third would be double too.
    now.m_lastClicked = isDouble ? Ref<SceneObject>() : touch.m_pressed;
    now.m_lastClickTime = time;
    if (TakesClicks(*touch.m_pressed)) {
        // The second click of a pair is reported as a plain click first and then as a double one.
        Tell(touch.m_pressed, &UITouchHandler::OnClick);
        if (isDouble)
            Tell(touch.m_pressed, &UITouchHandler::OnDoubleClick);
    }
}

void EndTouch(UITouch& touch)
{
    const Delivery delivery(touch);
    // All verdicts are reached before the first handler runs, since handlers may destroy the
    // objects or change the locks that they depend on.
    const bool wasDragged = static_cast<bool>(touch.m_dragged);
    // A click needs the touch to end on the object where it began; sliding off before letting go
    // cancels it.
    const bool isOver = touch.m_pressed && touch.m_current == touch.m_pressed;
    const bool isClick = isOver && (touch.m_clicks == ClickNotification::Always ||
                                       (touch.m_clicks == ClickNotification::BasedOnDelta && !wasDragged));
    // A touch that began and ended over empty space. Under a lock nothing is ever hit, so such a
    // touch must not count as one on empty space.
    const bool isForNobody = !touch.m_pressed && !touch.m_current && Now().m_locks == 0;
    Tell(touch.m_pressed, &UITouchHandler::OnPress, false);
    Announce(Now().m_onPress, touch.m_pressed.Get(), false);
    if (wasDragged) {
        // The drop comes before OnDragEnd, so the receiver hears of the dragged object before that
        // object ends its drag. Letting go over the dragged object itself is no drop.
        if (touch.m_current && touch.m_current != touch.m_dragged)
            Tell(touch.m_current, &UITouchHandler::OnDrop, touch.m_dragged.Get());
        Tell(touch.m_dragged, &UITouchHandler::OnDragEnd);
    }
    // A tap on empty space passes null and so clears the selection; a drag leaves it alone.
    if (!wasDragged && (isOver || isForNobody))
        UITouches::Select(touch.m_pressed.Get());
    // The pressed object is looked at again because the calls above may have destroyed it, and
    // Click dereferences it.
    if (isClick && touch.m_pressed)
        Click(touch);
    if (isClick || isForNobody)
        Announce(Now().m_onClick, touch.m_pressed.Get());
}

void RemoveTouch(int id)
{
    std::erase_if(Now().m_active, [&](const UITouch& touch) { return touch.m_id == id; });
}

} // namespace

void touch::PressAt(int id, const Vec2& position)
{
    if (const UITouch* earlier = Find(id)) // its release was lost
        Record(Change::Lost, id, earlier->m_position);
    RemoveTouch(id);
    Record(Change::Down, id, position);
    SceneObject* hit = Hit(position);
    // This reference points into m_active. It survives the handlers below because UITouches::Press
    // only posts and does not lengthen the list on the spot.
    UITouch& touch = Now().m_active.emplace_back();
    touch.m_id = id;
    touch.m_position = position;
    touch.m_pressed = hit;
    touch.m_current = hit;
    touch.m_pressTime = Clock::UnscaledTime();
    const Delivery delivery(touch);
    Now().m_lastHit = Single<UISystem>().ToWorld(position);
    Hover(touch.m_pressed.Get());
    Tell(touch.m_pressed, &UITouchHandler::OnPress, true);
    Announce(Now().m_onPress, touch.m_pressed.Get(), true);
}

void touch::MoveTo(int id, const Vec2& position)
{
    // Noted for unknown touches as well, before it is clear whether one is down.
    Now().m_lastPosition = position;
    if (UITouch* touch = Find(id)) {
        Record(Change::Move, id, position);
        MoveTouch(*touch, position);
    } else if (id < 0) {
        // A mouse without a pressed button has no touch. Its place is only kept here, and
        // FollowPointer works out the hover from it.
        Now().m_pointer.m_position = position;
        Now().m_hasPointer = true;
    }
}

void touch::ReleaseAt(int id, const Vec2& position)
{
    Now().m_lastPosition = position;
    UITouch* touch = Find(id);
    if (!touch)
        return;
    Record(Change::Up, id, position);
    // A release may lie elsewhere than the last move; treating it as a move lets that last stretch
    // still start or continue a drag.
    MoveTouch(*touch, position);
    // MoveTouch looks underneath only when the position changed, so a touch that rested needs this
    // fresh look.
    touch->m_current = Hit(position); // what lay there may have gone meanwhile
    EndTouch(*touch);
    // Must come last: the pointer from Find leads into the list and is useless after the removal.
    RemoveTouch(id);
    if (id < 0) {
        Now().m_pointer.m_position = position;
        Now().m_hasPointer = true;
    } else if (Now().m_active.empty()) {
        // With the last finger lifted there is nothing left that could hover.
        Hover(nullptr);
    }
}

namespace {

void ScrollAt(float delta, const Vec2& position)
{
    touch::RecordWheel(delta);
    // This touch lives only for the call and never enters m_active, so Find cannot mistake it for
    // a pressed button. It is declared before the delivery and thus outlives the mark that points
    // to it.
    UITouch wheel;
    wheel.m_id = -3;
    wheel.m_position = position;
    wheel.m_current = Hit(position);
    const Delivery delivery(wheel);
    Tell(wheel.m_current, &UITouchHandler::OnScroll, delta);
}

// ---- What lies under a touch

bool Contains(const BoxCollider& collider, const Vec2& world)
{
    // Columns 0 and 1 of the matrix are the object's axes in the world and column 3 is its origin;
    // z plays no part.
    const glm::mat4& place = collider.Object().WorldMatrix();
    const Vec2 x(place[0]), y(place[1]), away = world - Vec2(place[3]);
    const float area = x.x * y.y - x.y * y.x;
    // The axes lie on one line, as with a scale of 0: there is no surface to hit, and the division
    // below would fail.
    if (area == 0)
        return false;
    // Solves away = local.x * x + local.y * y. With the axes (2, 0) and (0, 2), the origin (10, 0)
    // and the point (14, 2), away is (4, 2), area is 4 and local is (2, 1).
    const Vec2 local((away.x * y.y - away.y * y.x) / area, (x.x * away.y - x.y * away.x) / area);
    // Neighbours meet on a line: a touch on it must not fall between them.
    const Vec2 distance = glm::abs(local - Vec2(collider.m_center)) - 0.01f;
    // A collider 100 wide around 0 takes touches up to 50.01 in its own units.
    return distance.x <= collider.m_size.x * 0.5f && distance.y <= collider.m_size.y * 0.5f;
}

bool IsClippedAway(const UIPanel& panel, const Vec2& world)
{
    const ClipRegion clip = panel.WorldClip();
    // A size of zero stands for a panel that does not clip, not for one that hides everything.
    if (clip.m_halfSize == Vec2(0))
        return false;
    // The clip region is kept in the toolkit's units around the screen's centre, so the point has
    // to go through the view first.
    const Vec2 distance = glm::abs(Single<UISystem>().CurrentView()(Vec3(world, 0)) - clip.m_center);
    return distance.x > clip.m_halfSize.x || distance.y > clip.m_halfSize.y;
}

/// How high a collider lies in its panel: as its widget does, or as the lowest one below it.
int DepthOf(const SceneObject& object)
{
    if (const UIWidget* widget = object.Get<UIWidget>())
        return widget->m_depth;
    int lowest = std::numeric_limits<int>::max();
    for (const UIWidget* widget : object.AllBelow<UIWidget>())
        lowest = std::min(lowest, widget->m_depth);
    // Without any widget the answer is the smallest int, which puts the collider beneath all
    // others of its panel.
    return lowest == std::numeric_limits<int>::max() ? std::numeric_limits<int>::min() : lowest;
}

struct Candidate {
    SceneObject* m_object = nullptr;
    const UIPanel* m_panel = nullptr;
    int m_depth = 0;

    // Panels decide first, then depth, then the order in which Raycast meets the colliders.
    // Anything is above an empty candidate, which is how the first hit gets in.
    bool IsAbove(const Candidate& other) const
    {
        if (!other.m_object || m_panel != other.m_panel)
            return !other.m_object || m_panel->IsAbove(*other.m_panel);
        if (m_depth != other.m_depth)
            return m_depth > other.m_depth;
        // If a child was found first and its parent follows with the same depth, the child stays
        // on top.
        return !other.m_object->IsBelow(*m_object); // what became active later lies higher, but not its parent
    }
};

} // namespace

SceneObject* UITouches::Raycast(const Vec2& screenPosition)
{
    const Vec2 world(Single<UISystem>().ToWorld(screenPosition));
    Candidate top;
    for (BoxCollider* collider : BoxCollider::All()) {
        SceneObject& object = collider->Object();
        // An object that is on its way to destruction may still have its collider in the list, so
        // its state is asked as well.
        if (!Contains(*collider, world) || collider->Being().Now() != Life::State::Alive)
            continue;
        const UIPanel* panel = UIPanel::Of(object);
        if (!panel || !panel->IsActive() || IsClippedAway(*panel, world))
            continue;
        const UIWidget* widget = object.Get<UIWidget>();
        // What is practically invisible lets touches through to whatever lies below. Without a
        // widget of its own the object counts as visible as its panel.
        if ((widget ? widget->FinalAlpha() : panel->FinalAlpha()) < 0.002f)
            continue;
        const Candidate found{&object, panel, DepthOf(object)};
        if (found.IsAbove(top))
            top = found;
    }
    return top.m_object;
}

// ---- Events from outside

void UITouches::Press(int id, const Vec2& position)
{
    // The arguments are captured by value, because the event runs after this call has returned.
    Single<UISystem>().Post([=] { touch::PressAt(id, position); });
}
void UITouches::Move(int id, const Vec2& position)
{
    Single<UISystem>().Post([=] { touch::MoveTo(id, position); });
}
void UITouches::Release(int id, const Vec2& position)
{
    Single<UISystem>().Post([=] { touch::ReleaseAt(id, position); });
}
void UITouches::Scroll(float delta, const Vec2& position)
{
    Single<UISystem>().Post([=] { ScrollAt(delta, position); });
}

void UITouches::FollowPointer()
{
    // While a touch is down, MoveTouch looks after the hover instead.
    if (Now().m_hasPointer && Now().m_active.empty())
        Hover(Hit(Now().m_pointer.m_position));
}

// ---- State

const std::vector<UITouch>& UITouches::Active() { return Now().m_active; }
UITouch* UITouches::Current() { return Now().m_current; }
Vec2 UITouches::LastPosition() { return Now().m_lastPosition; }
Vec3 UITouches::LastHit() { return Now().m_lastHit; }
SceneObject* UITouches::Hovered() { return Now().m_hovered.Get(); }
SceneObject* UITouches::Selected() { return Now().m_selected.Get(); }

void UITouches::Select(SceneObject* object)
{
    State& now = Now();
    if (now.m_selected == object)
        return;
    // Both are held in local references, since a handler may call Select again and change
    // m_selected.
    const Ref<SceneObject> next(object), last = std::exchange(now.m_selected, next);
    if (last) {
        Tell(last, &UITouchHandler::OnSelect, false);
        Announce(now.m_onSelect, last.Get(), false);
    }
    // If A's handler answers the loss of the selection by choosing C, B is no longer selected here
    // and must not be told that it is.
    if (next && now.m_selected == next) { // a handler may have selected something else
        Tell(next, &UITouchHandler::OnSelect, true);
        Announce(now.m_onSelect, next.Get(), true);
    }
}

// The layer is a shift count into a 32-bit mask, so it must lie between 0 and 31. Cameras that
// draw into a target are passed over, and without a root the answer is null.
Camera* UITouches::CameraForLayer(int layer)
{
    if (const UIRoot* root = UIRoot::Current())
        for (Camera* camera : root->Object().AllBelow<Camera>())
            if (camera->IsEnabled() && !camera->Target() && (camera->m_layers & (1u << layer)) != 0)
                return camera;
    return nullptr;
}

Camera* UITouches::CurrentCamera() { return Single<UISystem>().InterfaceCamera(); }

Signal<SceneObject*>& UITouches::OnClick() { return Now().m_onClick; }
Signal<SceneObject*, bool>& UITouches::OnSelect() { return Now().m_onSelect; }
Signal<SceneObject*, bool>& UITouches::OnPress() { return Now().m_onPress; }

void UITouches::Lock() { ++Now().m_locks; }
// Stops at 0: a count of -1 would swallow the next Lock.
void UITouches::Unlock() { Now().m_locks = std::max(Now().m_locks - 1, 0); }

void SetTakesClicks(SceneObject& object, bool takes)
{
    std::vector<Ref<SceneObject>>& closing = Now().m_closing;
    // Drops an earlier entry of the object along with those whose object is gone, so repeated
    // calls never list it twice.
    std::erase_if(closing, [&](const Ref<SceneObject>& one) { return !one || one == &object; });
    if (!takes)
        closing.emplace_back(&object);
}

bool IsOnItsWayOut(const SceneObject& object)
{
    // Asks about this very object only, whereas TakesClicks also looks at what it lies below.
    return std::ranges::any_of(Now().m_closing, [&](const Ref<SceneObject>& one) { return one == &object; });
}

// ---- Listeners

UIEventListener& UIEventListener::Get(SceneObject& object)
{
    UIEventListener& listener = object.Need<UIEventListener>();
    if (!object.Get<BoxCollider>()) {
        BoxCollider& collider = object.Add<BoxCollider>();
        if (UIWidget* widget = object.Get<UIWidget>()) {
            widget->FitCollider();
        } else if (const WidgetBounds bounds = BoundsOf(object, object, Inactive::Include); !bounds.m_isEmpty) {
            collider.m_center = Vec3(bounds.Center(), 0);
            collider.m_size = Vec3(bounds.Size(), 1);
        }
    }
    return listener;
}

// A listener that was not added through Get receives its collider here; one that is already there
// is left as it is.
void UIEventListener::Awake() { Get(Object()); }

void UIEventListener::OnPress(bool isDown) { m_onPress(&Object(), isDown); }
void UIEventListener::OnClick() { m_onClick(&Object()); }
void UIEventListener::OnDoubleClick() { m_onDoubleClick(&Object()); }
void UIEventListener::OnSelect(bool isSelected) { m_onSelect(&Object(), isSelected); }
void UIEventListener::OnHover(bool isOver) { m_onHover(&Object(), isOver); }
void UIEventListener::OnDragStart() { m_onDragStart(&Object()); }
void UIEventListener::OnDrag(const Vec2& pixels) { m_onDrag(&Object(), pixels); }
void UIEventListener::OnDragEnd() { m_onDragEnd(&Object()); }
void UIEventListener::OnDrop(SceneObject* dragged) { m_onDrop(&Object(), dragged); }
void UIEventListener::OnScroll(float delta) { m_onScroll(&Object(), delta); }

void OnClick(SceneObject& object, Callback<SceneObject*> handler)
{
    // Get also supplies the collider, without which Raycast would never find the object.
    UIEventListener::Get(object).m_onClick.Set(std::move(handler));
}

} // namespace engine
