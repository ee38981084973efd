/*
 * Shows a renderer's babies in a UITexture and turns the shown one when the player drags. A
 * renderer is created on first need and kept until Clean destroys it. ShowOnFoot serves a baby's
 * record, while ShowChildIn and LeavePreview borrow the picture of a preview and give it back.
 */
#include "client/pets/babies/views/UI_BabyTexture.h"

#include "client/figures/preview/PreviewHolder.h"
#include "client/role/bag/ClientItemData.h"

namespace Modules::UI {

COMPONENT(UI_BabyTexture)

void UI_BabyTexture::OnDrag(const Vec2& pixels)
{
    // Dragging by 40 pixels changes the angle by 20.
    constexpr float RotateSpeedRate = 0.5f;
    if (m_babyRenderer)
        m_babyRenderer->RotateBaby(pixels.x * RotateSpeedRate);
}

void UI_BabyTexture::CreateBabyRenderer()
{
    if (m_babyRenderer)
        return;
    m_babyRenderer = &UIBabyImageRenderer::Create(type);
    UITexture& picture = UITextureObj();
    const Shared<const Texture> image = m_babyRenderer->BabyImage();
    picture.SetTexture(image);
    const float shape = static_cast<float>(picture.m_width) / static_cast<float>(picture.m_height);
    // Crops the image around its centre so that it fills the widget without being stretched. A 300
    // by 600 widget with a 720 by 720 image gives a share of 0.5, so the middle half of the width
    // and the full height are seen.
    const float share = shape * static_cast<float>(image->Height()) / static_cast<float>(image->Width());
    const Vec2 seen{std::min(share, 1.0f), std::min(1 / share, 1.0f)};
    picture.SetUv({(1 - seen.x) / 2, (1 - seen.y) / 2, seen.x, seen.y});
}

/* static */ UI_BabyTexture& UI_BabyTexture::ShowChildIn(PreviewHolder& preview, Sex_Type sex, const std::vector<u32>& clothes)
{
    preview.Clear();
    UI_BabyTexture& picture = preview.Object().Need<UI_BabyTexture>();
    // Without this, CreateBabyRenderer would keep the old renderer, and the new child would not be
    // the one shown.
    picture.Clean();
    picture.CreateBabyRenderer();
    picture.m_babyRenderer->CreateModel(BabyInfo::Stage::Child, sex, clothes);
    return picture;
}

/* static */ void UI_BabyTexture::LeavePreview(PreviewHolder& preview)
{
    UI_BabyTexture* picture = preview.Object().Get<UI_BabyTexture>();
    if (!picture || !picture->m_babyRenderer)
        return;
    picture->Clean();
    picture->UITextureObj().SetTexture(nullptr);
    picture->UITextureObj().SetUv({0, 0, 1, 1});
}

/* static */ std::vector<u32> UI_BabyTexture::ClothesOnFoot(const BabyInfo& baby)
{
    std::vector<u32> clothes = baby.ClothTypesClone();
    // Ids for which no item can be created stay in the list.
    std::erase_if(clothes, [](u32 id) {
        const Shared<ClientItemData> item = ClientItemData::CreateItem(id);
        return item && item->IsVehicle();
    });
    return clothes;
}

void UI_BabyTexture::ShowOnFoot(const BabyInfo& baby)
{
    CreateBabyRenderer();
    m_babyRenderer->CreateModel(baby.modelId(), ClothesOnFoot(baby));
}

void UI_BabyTexture::Clean()
{
    // Clears the member first, and skips a renderer that is already gone.
    if (const Ref<UIBabyImageRenderer> renderer = std::exchange(m_babyRenderer, nullptr))
        renderer->Destroy();
}

} // namespace Modules::UI
