#pragma once
#include <memory>

#include "engine/draw/Texture.h"

namespace engine {

class Camera;
class Material;

/// Draws what the cameras see and the interface, with OpenGL ES 3. The window begins it when its context stands and
/// ends it before the context goes; in between there is one. All on the main thread.
class Renderer {
public:
    Renderer(); // an error when the context is not good enough
    ~Renderer();
    Renderer(const Renderer&) = delete;

    static Renderer* Current(); // null: nothing is drawn, pictures stay blank

    /// Draws a frame into the window. False when it would look like the last one: then nothing was done.
    bool DrawFrame();
    void ForgetWindow(); // it lost its picture

    /// Draws what the screen shows into a target of the screen's size.
    void DrawScreen(const Shared<Texture>& target);

    void DrawTarget(Camera& camera); // see Camera::Render
    Shared<Texture> TakeTarget(int width, int height); // see TemporaryTarget

    /// See Blit. Without a target it draws into the window.
    void DrawPicture(const Shared<const Texture>& source, const Shared<Texture>& target, const Material* material, int pass);

    /// Compiles the programs of the scene's rigid surfaces, hidden ones included, and those that effects use. Otherwise a
    /// program is compiled when it is first drawn, and that frame comes late. The mipmaps of the interface's pictures are made
    /// here for the same reason.
    void PrepareShaders();

    /// Gives back the memory that what is gone has left with the graphics driver and the allocator. It can take a frame's time,
    /// so it is for the moment after a change of scene.
    void FreeUnused();

    bool IsSoftware() const; // Whether the processor draws, for lack of a graphics card.
    int BatchCount() const; // of the interface, in the last frame
    int ProgramCount() const; // how many have been compiled so far

private:
    struct State;
    std::unique_ptr<State> m_state;
};

} // namespace engine
