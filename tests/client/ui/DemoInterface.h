#pragma once
#include <string>

#include "tests/Game.h"

#include "engine/scene/SceneObject.h"
#include "world/tour/Finger.h"

/// The client's interface with the demo world's windows, tables and texts, in English. The message windows are loaded.
/// It serves the tests of what comes before the game. A feature is tested with InGame.
struct DemoInterface : Game {
    DemoInterface();

    /// Touches a widget with the tour's finger, which waits until it is in reach.
    void Touch(const engine::SceneObject& object);
    void Touch(std::string_view name) { Touch(Find(name)); }

    /// "UI_Loading/m_Bar" is the widget m_Bar anywhere in the window UI_Loading. An error when it is missing.
    static engine::SceneObject& Find(std::string_view name);
    static std::string TextOf(std::string_view name); // of a label that is seen; else empty
    static bool IsSeen(std::string_view name);

protected:
    struct Unloaded {};
    explicit DemoInterface(Unloaded) {} // for who lets the client load everything itself
};
