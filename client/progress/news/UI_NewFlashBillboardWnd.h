#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/bricks/TurningBanner.h"
#include "client/ui/windows/UIWndBase.h"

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

/// The present news as pages.
class NewsBanner : public TurningBanner {
    std::vector<Page> MakePages() override;
};

/// The billboard with the news.
class UI_NewFlashBillboardWnd : public QVNormalWnd {
    WIDGET(NewsBanner, m_banner);
    WIDGET(SceneObject, m_BtnClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
};

} // namespace Modules::UI
