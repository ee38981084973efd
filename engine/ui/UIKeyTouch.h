#pragma once
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

/// Lets a key stand in for a finger: pressing and releasing it is a touch on this object's collider. Of the widgets
/// that have the key, the topmost one that a finger could reach gets it. No key does while a text field has the focus.
class UIKeyTouch : public Component {
public:
    std::string m_key; // SDL's name, such as "Left", "Space", "D" or "Escape"; several are separated by commas
    /// The finger is dragged by so many units while the key is down. Such keys share the finger that a key already
    /// holds on this object, and their drags add up: four of them make a joystick.
    Vec2 m_drag{0};
    bool m_showsKey = false; // a key cap is shown while a keyboard is in use
    Vec2 m_capShift{0}; // moves the cap, for a collider that is much larger than its picture
    SETTINGS(m_key, m_drag, m_showsKey, m_capShift)

    // The window and tests put keys in; they are delivered in the next input phase, in order with the touches.
    static void Press(std::string_view key);
    static void Release(std::string_view key);

    static bool IsKeyboardInUse();
    static void SetKeyboardInUse(bool isInUse); // a key sets it too

    bool HasKey(std::string_view key) const;

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    void MakeCap();

    Ref<SceneObject> m_cap;
};

} // namespace engine
