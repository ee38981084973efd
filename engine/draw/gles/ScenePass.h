#pragma once
#include <functional>

#include "engine/draw/SeenSurfaces.h"
#include "engine/draw/gles/Gpu.h"
#include "engine/draw/gles/Program.h"

namespace engine {

/// Draws what one camera sees of the scene into what is drawn into now.
class ScenePass {
public:
    explicit ScenePass(Programs& programs) : m_programs(programs) {}

    /// Tells the hooks of all that the camera will draw. They may draw themselves, so this comes before the target is chosen.
    static void Announce(Camera& camera);

    /// Called before anything of a higher queue is drawn, at last with the highest there is: others draw in between.
    using Between = std::function<void(int queue)>;
    void Draw(const Camera& camera, const Vec2& target, const Between& between = nullptr);
    /// Another picture begins; cameras clear only what lies in the box.
    void Begin(const PixelBox& box);
    /// Draws a triangle that covers no pixel. Drivers finish compiling a program only when it first draws into a kind of target.
    void Rehearse(const Material& material, const Programs::Usage& usage);

private:
    void Clear(const Camera& camera, const Vec2& target, bool needsDepth);
    void DrawSky(const Material& sky, const CameraView& view, bool isBehindDepths);
    void DrawSurface(const SeenSurface& surface, int pass, const CameraView& view, float height, bool dissolves);

    void KeepRasteriserBusy(u32 indices);

    Programs& m_programs;
    PixelBox m_box;
    u32 m_unflushedIndices = 0;
    bool m_isDepthUsed = true; // holds what the next one must not see
};

} // namespace engine
