#pragma once
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Changes a camera's picture each time it has been drawn, while it is active on the camera's object.
/// Several run in the order of the components.
class ImageEffect : public Component {
public:
    /// The sides of the picture that it gets are divided by this, because it shows nothing finer.
    virtual int Reduction() { return 1; }
    /// Fills the target; null is the window.
    virtual void Apply(const Shared<Texture>& source, const Shared<Texture>& target) = 0;

    static bool AreSupported(); // false without a renderer
};

/// A target for a moment's work, with whatever was last drawn in it. Once nobody holds it, it is handed out again.
Shared<Texture> TemporaryTarget(int width, int height);

/// Draws a picture over the whole of a target, through a pass of the material's shader as its "_MainTex"; without a
/// material it is copied. What is larger or smaller is scaled smoothly.
void Blit(const Shared<const Texture>& source, const Shared<Texture>& target, const Material* material = nullptr, int pass = 0);

} // namespace engine
