#pragma once
#include "client/ui/ImageSlot.h"
#include "client/ui/UIWndBase.h"
#include "client/ui/bricks/Carousel.h"

struct Item_t_newsflash;

namespace Modules::UI {

/// A page of the billboard.
class NewsPage : public Component {
    WIDGET(UITexture, m_newsPicture);
    WIDGET(SceneObject, GoToBtn);
    WIDGET(SceneObject, BlueBtnURL);

public:
    void Show(const Row<Item_t_newsflash>& news, UIFlag window);

private:
    ImageSlot m_picture;
};

/// The news as pages that turn by themselves until the player drags them.
class UI_NewFlashBillboardWnd : public QVNormalWnd {
    WIDGET(UIScrollView, scrollView);
    WIDGET(SceneObject, m_pageGrid);
    WIDGET(SceneObject, m_CellBillBoard);
    WIDGET(SceneObject, pointGrid);
    WIDGET(SceneObject, m_pointPattern);
    WIDGET(SceneObject, m_BtnClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void BeginTimer();
    void OnAutoChangeTexture();
    void ShowPoints();

    Carousel m_pages;
    CellList<SceneObject> pointList;
    Lifetime m_waiting; // It ends when the countdown to the next page does.
};

} // namespace Modules::UI
