#pragma once
#include "client/ui/bricks/Carousel.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The world tour's entrance: a row of cards, one for each scene. Its data is the number of the card to show, from 1.
class UI_TravelWorldWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureBackground);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, BtnHelp);
    WIDGET(SceneObject, m_entry);
    WIDGET(SceneObject, m_grid);

public:
    /// Opens the window, unless the server has switched the world tour off.
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowCards();

    ImageSlot m_imageAsset;
    Carousel m_entryList;
    i32 m_offsetIndex = 0;
};

} // namespace Modules::UI
