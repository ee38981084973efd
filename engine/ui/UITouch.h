#pragma once
#include <vector>

#include "engine/base/Signal.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ENUM(ClickNotification, u8, None, Always, BasedOnDelta)

/// A finger, or a mouse button: -1 the first, -2 the second one, -3 the wheel.
struct UITouch {
    int m_id = -1;
    Vec2 m_position{0}; // pixels from the bottom left
    Vec2 m_delta{0};
    Vec2 m_totalDelta{0};
    Ref<SceneObject> m_pressed; // what was under it when it came down
    Ref<SceneObject> m_current; // what is under it now
    Ref<SceneObject> m_dragged; // set once it has moved further than the threshold
    ClickNotification m_clicks = ClickNotification::Always; // BasedOnDelta: no click after a drag
    double m_pressTime = 0;
};

/// Where touches go. The topmost collider under a touch takes it; the handlers and listeners on its object hear of it.
class UITouches {
public:
    // Devices and tests put events in; they are delivered in the next frame's input phase, in order.
    static void Press(int id, const Vec2& position);
    static void Move(int id, const Vec2& position);
    static void Release(int id, const Vec2& position);
    static void Scroll(float delta, const Vec2& position);

    static const std::vector<UITouch>& Active(); // still holds one whose release is being delivered
    static UITouch* Current(); // the one whose events are being delivered
    static Vec2 LastPosition();
    static Vec3 LastHit(); // in the world
    static SceneObject* Hovered();

    static SceneObject* Selected();
    static void Select(SceneObject* object);

    static Camera* CameraForLayer(int layer); // the first interface camera that draws it
    static Camera* CurrentCamera();
    /// The object that a touch at this place would reach.
    static SceneObject* Raycast(const Vec2& screenPosition);

    static Signal<SceneObject*>& OnClick(); // after the object's own listeners; null for empty space
    static Signal<SceneObject*, bool>& OnSelect();
    static Signal<SceneObject*, bool>& OnPress();

    /// Touches reach nothing while somebody holds a lock: a closing window, a running animation.
    static void Lock();
    static void Unlock();

private:
    friend class UISystem;
    static void FollowPointer(); // things move under a pointer that rests
};

/// A component that receives the touches on its own object. They reach every such component, in the object's order.
class UITouchHandler {
public:
    virtual ~UITouchHandler() = default;
    virtual void OnPress(bool /*isDown*/) {}
    virtual void OnClick() {}
    virtual void OnDoubleClick() {}
    virtual void OnSelect(bool /*isSelected*/) {}
    virtual void OnHover(bool /*isOver*/) {}
    virtual void OnDragStart() {}
    virtual void OnDrag(const Vec2& /*pixels*/) {}
    virtual void OnDragEnd() {}
    virtual void OnDrop(SceneObject* /*dragged*/) {} // the other one was dragged here
    virtual void OnScroll(float /*delta*/) {}
    virtual bool TakesClicks() const { return true; } // one that refuses keeps them from the whole object
};

/// Reports the touches on one object through signals.
class UIEventListener : public Component, public UITouchHandler {
public:
    static UIEventListener& Get(SceneObject& object); // adds one, and a collider of the widget's size, when missing

    Signal<SceneObject*> m_onClick;
    Signal<SceneObject*> m_onDoubleClick;
    Signal<SceneObject*, bool> m_onPress;
    Signal<SceneObject*, bool> m_onSelect;
    Signal<SceneObject*, bool> m_onHover;
    Signal<SceneObject*, Vec2> m_onDrag; // by how many pixels
    Signal<SceneObject*> m_onDragStart;
    Signal<SceneObject*> m_onDragEnd;
    Signal<SceneObject*, SceneObject*> m_onDrop; // the other one was dragged here
    Signal<SceneObject*, float> m_onScroll;

    void Awake() override;
    void OnPress(bool isDown) override;
    void OnClick() override;
    void OnDoubleClick() override;
    void OnSelect(bool isSelected) override;
    void OnHover(bool isOver) override;
    void OnDragStart() override;
    void OnDrag(const Vec2& pixels) override;
    void OnDragEnd() override;
    void OnDrop(SceneObject* dragged) override;
    void OnScroll(float delta) override;
};

/// Sets the only click handler of the object.
void OnClick(SceneObject& object, Callback<SceneObject*> handler);

} // namespace engine
