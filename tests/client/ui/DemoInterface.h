#pragma once
#include <string>

#include "tests/Game.h"

#include "engine/scene/SceneObject.h"

/// The client's interface with the demo world's windows, tables and texts, in English. The message windows are loaded.
struct DemoInterface : Game {
    DemoInterface();

    /// Clicks a widget where it is seen.
    void Click(const engine::SceneObject& object);
    void Click(std::string_view name) { Click(Find(name)); }

    /// "UI_Loading/m_Bar" is the widget m_Bar anywhere in the window UI_Loading. An error when it is missing.
    static engine::SceneObject& Find(std::string_view name);
    static std::string TextOf(std::string_view name); // of a label that is seen; else empty
    static bool IsSeen(std::string_view name);

protected:
    struct Unloaded {};
    explicit DemoInterface(Unloaded) {} // for who lets the client load everything itself
};
