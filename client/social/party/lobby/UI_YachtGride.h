#pragma once
#include "client/ui/ImageSlot.h"
#include "client/ui/bricks/Carousel.h"
#include "engine/ui/UILabel.h"

namespace engine {
class UIScrollView;
}

namespace Modules::UI {

/// The panel that explains the yacht, with its rules and with eight pictures that page by themselves.
class UI_YachtGride : public Component {
    WIDGET(UILabel, m_YachtShowLabel);
    WIDGET(SceneObject, m_YachtShowBg);
    WIDGET(SceneObject, m_btnCloseGuide);
    WIDGET(UITexture, showBgTexture);
    WIDGET(UIScrollView, scrollView);
    WIDGET(SceneObject, centerOnChild);
    WIDGET(SceneObject, m_page);
    WIDGET(SceneObject, pointGrid);
    WIDGET(SceneObject, m_point);

public:
    void Awake() override;
    void OnEnable() override;
    void Update() override;

private:
    void ShowPages();
    void ShowPoint(int page);

    Carousel m_pages;
    CellList<SceneObject> pointList;
    std::vector<Own<ImageSlot>> assets;
    ImageSlot bgAsset;
    float m_restSeconds = 0; // The page has stood still for so long.
};

} // namespace Modules::UI
