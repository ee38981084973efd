#pragma once
#include <deque>

#include "client/ui/ImageSlot.h"
#include "client/ui/bricks/Carousel.h"
#include "engine/scene/Loop.h"

struct Item_t_mall_billboard;

namespace Modules::UI {

/// The banner above the hot goods. Its pages turn by themselves, and a tap leads to what a page advertises.
class UI_Mall_Hot : public Component {
    WIDGET(SceneObject, centerOnChild);
    WIDGET(SceneObject, m_bannerPage);
    WIDGET(SceneObject, pointGrid);
    WIDGET(SceneObject, m_bannerDot);

public:
    Callback<u32> m_onGiftPack; // The mall shall show this pack.

    void Show();
    void Hide();
    int NowIndex() const { return m_pages.Chosen(); }

private:
    void Build();
    void OnCentered();
    void StopTurning() { Cancel({this, &UI_Mall_Hot::Turn}); }
    void Turn();
    void Jump(const Item_t_mall_billboard& row);

    bool isShow = false;
    Carousel m_pages;
    CellList<SceneObject> pointList;
    std::deque<ImageSlot> assetList;
};

} // namespace Modules::UI
