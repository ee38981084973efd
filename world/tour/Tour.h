#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "world/DemoWorld.h"

namespace World {

/// Plays the client as somebody with eyes and a finger would: it waits until something can be seen, touches it and types.
/// A path names an active object of the interface; "Window/Button" is one anywhere below another, "List/#2" a second child.
class Tour {
public:
    explicit Tour(DemoWorld& world) : m_world(world) {}

    DemoWorld& GetWorld() const { return m_world; }

    void Frames(int count);
    /// Runs frames until it holds; after a minute of the game's time an error names what was awaited.
    void Until(const std::string& what, const std::function<bool()>& holds);

    static bool Sees(const std::string& path);
    static bool Reaches(const std::string& path); // nothing lies between it and the finger
    static bool Reads(const std::string& text); // some label that can be seen has it
    static std::string TextOf(const std::string& path); // all that can be read on it
    static void SavePicture(const std::string& file);

    SceneObject& Find(const std::string& path); // waits until it can be reached and rests
    void Touch(const std::string& path);
    void Type(const std::string& path, const std::string& text); // instead of what stands there

    std::function<void()> m_watch; // after every frame
    std::function<bool()> m_clearTheWay; // while it waits; true when it has done something

private:
    void Frame(int milliseconds);

    DemoWorld& m_world;
};

} // namespace World
