#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"

struct Item_t_newsflash;

namespace Modules::UI {

/// A page of the news stack.
class UI_CellNewFlash : public Component {
    WIDGET(UITexture, m_TxBg);
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, blueGoBtn);
    WIDGET(SceneObject, openURLBtn);

public:
    void Init(const Row<Item_t_newsflash>& news, UIFlag window, Callback<> onClose);

private:
    ImageSlot m_imageAsset;
};

/// The news as a stack of pages: closing one shows the next. It answers to the same identifier as UI_NewFlashWnd, and opens
/// from the package of the billboard.
class UI_NewFlashNewWnd : public UIWndBase {
    WIDGET(SceneObject, m_NewFlashRoot);
    WIDGET(SceneObject, m_CellNewFlash);

public:
    static void Create();

    void SetWndFlag() override;
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowPage(int page);

    CellList<UI_CellNewFlash> m_AllNewFlashList;
};

} // namespace Modules::UI
