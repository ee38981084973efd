#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "world/DemoWorld.h"

namespace World {

/// Plays through the client as somebody with eyes and a finger would: it waits until something can be seen, touches it,
/// types, and keeps a picture of each station.
class Tour {
public:
    Tour(DemoWorld& world, std::string folder) : m_world(world), m_folder(std::move(folder)) {}

    /// A station is reached when its steps end without an error. The rest is still tried. Its picture is taken some frames
    /// later, when windows and tips have unfolded.
    void Station(const std::string& name, const std::string& what, const std::function<void()>& steps, int frames = 15);
    int Failed() const { return m_failed; }
    int Passed() const { return m_passed; }

    void Frames(int count);
    /// Runs frames until it holds; an error that names what was awaited after so many seconds.
    void Until(const std::string& what, const std::function<bool()>& holds, double seconds = 8);

    /// The active object of this name that a finger can reach, waited for; "Window/Button" for one below another.
    SceneObject& Find(const std::string& path);
    bool Sees(const std::string& path);
    bool Reads(const std::string& text);                       // some label that can be seen has it
    void Touch(const std::string& path);
    void Type(const std::string& path, const std::string& text);   // instead of what stands there

private:
    void Frame();
    void SavePicture(const std::string& name);

    DemoWorld& m_world;
    const std::string m_folder;
    int m_passed = 0;
    int m_failed = 0;
};

} // namespace World
