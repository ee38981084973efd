/*
 * Hands the picture to the effect's material, or drops it when Mat finds no shader.
 */
#include "client/ui/widgets/effects/CameraBackground.h"

#include "engine/draw/Material.h"

namespace Modules::UI {

COMPONENT(CameraBackground)

void CameraBackground::SetTexture(Shared<const Texture> tex)
{
    if (Material* material = Mat())
        material->SetTexture("_BackgroundTex", std::move(tex));
}

} // namespace Modules::UI
