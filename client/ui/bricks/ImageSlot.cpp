#include "client/ui/bricks/ImageSlot.h"

#include "client/assets/AssetItems.h"

ImageSlot::ImageSlot() = default;
ImageSlot::~ImageSlot() = default;

void ImageSlot::Show(UITexture& widget, Own<ImageAssetItem> picture, Callback<> onShown)
{
    // What somebody holds is there at once, so that a list doesn't flicker when it is shown anew.
    const Shared<const Texture> held = Assets::Held<Texture>(picture->AddressName());
    Clear();
    m_widget = &widget;
    m_widget->SetTexture(held);
    m_picture = std::move(picture);
    m_onShown = std::move(onShown);
    m_picture->Load({this, &ImageSlot::OnLoaded});
}

void ImageSlot::Clear()
{
    m_picture.reset();
    if (m_widget)
        m_widget->SetTexture(nullptr);
}

void ImageSlot::OnLoaded()
{
    if (!m_widget)
        return;
    m_widget->SetTexture(m_picture->TexObject());
    m_onShown();
}
