#pragma once
#include "client/ui/widgets/effects/BlurEffects.h"

namespace Modules::UI {

/// Draws a picture behind what its camera sees.
class CameraBackground : public PostEffectRenderer {
public:
    std::string_view ShaderName() const override { return "Quovella/UI/Post Effect/Camera Background"; }
    void SetTexture(Shared<const Texture> tex);
};

} // namespace Modules::UI
