#pragma once
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

/// Lets a key stand in for a finger: pressing and releasing it is a touch on this object's collider. Of the widgets
/// that have the key, the topmost one that a finger could reach gets it. No key does while a text field has the focus.
class UIKeyTouch : public Component {
public:
    /// SDL's name, such as "Left", "Space" or "Escape"; several are separated by commas. A letter names a place: the key
    /// that writes it on an English keyboard.
    std::string m_key;
    /// The finger is dragged by so many units while the key is down. Such keys share the finger that a key already
    /// holds on this object, and their drags add up: four of them make a joystick.
    Vec2 m_drag{0};
    /// The key touches nothing by itself. It only drags the finger of another key, whichever of the two comes first.
    bool m_onlyJoins = false;
    bool m_showsKey = false; // a key cap is shown while a keyboard is in use
    Vec2 m_capShift{0}; // moves the cap, for a collider that is much larger than its picture
    SETTINGS(m_key, m_drag, m_onlyJoins, m_showsKey, m_capShift)

    // The window and tests put keys in; they are delivered in the next input phase, in order with the touches.
    static void Press(std::string_view key);
    static void Release(std::string_view key);

    static bool Reaches(std::string_view key); // whether it would touch anything now
    static bool IsKeyboardInUse();
    static void SetKeyboardInUse(bool isInUse); // a key sets it too
    static void SetLetter(std::string_view key, std::string_view letter); // what the player's own keyboard has there

    bool HasKey(std::string_view key) const;

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    void MakeCap();
    void WriteCap();

    Ref<SceneObject> m_cap;
    std::string m_capText;
};

} // namespace engine
