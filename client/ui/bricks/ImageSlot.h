#pragma once
#include "client/core/Core.h"
#include "engine/ui/UITexture.h"

namespace Common {
class ImageAssetItem;
}

/// Manages the picture of a texture widget: it loads the picture, shows it if it is still wanted, and releases it.
class ImageSlot : public Owner {
public:
    ImageSlot();
    ~ImageSlot() override;

    /// The widget is empty until the picture comes.
    void Show(UITexture& widget, Own<ImageAssetItem> picture, Callback<> onShown = {});
    void Clear();
    bool IsEmpty() const { return !m_picture; }

private:
    void OnLoaded();

    Ref<UITexture> m_widget;
    Own<ImageAssetItem> m_picture;
    Callback<> m_onShown;
};
