#include "client/pets/babies/views/UI_BabyTexture.h"

namespace Modules::UI {

COMPONENT(UI_BabyTexture)

void UI_BabyTexture::OnDrag(const Vec2& pixels)
{
    constexpr float RotateSpeedRate = 0.5f;
    if (m_babyRenderer)
        m_babyRenderer->RotateBaby(pixels.x * RotateSpeedRate);
}

void UI_BabyTexture::CreateBabyRenderer()
{
    if (m_babyRenderer)
        return;
    m_babyRenderer = &UIBabyImageRenderer::Create(type);
    UITextureObj().SetTexture(m_babyRenderer->BabyImage());
}

void UI_BabyTexture::Clean()
{
    if (const Ref<UIBabyImageRenderer> renderer = std::exchange(m_babyRenderer, nullptr))
        renderer->Destroy();
}

} // namespace Modules::UI
