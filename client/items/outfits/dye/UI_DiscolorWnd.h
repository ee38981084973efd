#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/outfits/UI_Cell_ClothItem.h"
#include "client/items/outfits/dye/DyeEditor.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The window that dyes one item of the bag. It is opened with a Payload.
class UI_DiscolorWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_SpriteClose);
    WIDGET(UITexture, m_TxBG);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(UI_Cell_ClothItem, m_cloth);
    WIDGET(DyeEditor, m_editor);

public:
    struct Payload {
        Callback<> synDiscolor; // It runs after a successful save.
        Shared<ClientItemData> itemData;
    };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnAvatar();
    void OnSaved();

    Payload m_payload;
};

} // namespace Modules::UI
