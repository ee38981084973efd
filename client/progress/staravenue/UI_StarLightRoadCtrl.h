#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/staravenue/StarLevelCells.h"
#include "client/ui/widgets/lists/RowList.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The road of the star avenue: the player's progress, the two tracks of rewards, and the next outfit to look forward to.
class UI_StarLightRoadCtrl : public Component {
    WIDGET(UILabel, m_LabelLevel);
    WIDGET(UILabel, m_LabelExp);
    WIDGET(UISlider, m_SliderLevel);
    WIDGET(UIWrapContentHelper, m_WrapContentComm);
    WIDGET(UIWrapContentHelper, m_WrapContentVip);
    WIDGET(SceneObject, m_commPattern);
    WIDGET(SceneObject, m_vipPattern);
    WIDGET(UI_CellCommAwardItem, m_PreviewCommAwardItem);
    WIDGET(UI_CellVipAwardItem, m_PreviewVipAwardItem);
    WIDGET(PreviewHolder, m_CharacterCtr);
    WIDGET(SceneObject, m_SpriteCommArrows); // They point at the track whose reward the avatar wears.
    WIDGET(SceneObject, m_SpriteVipArrows);
    WIDGET(SceneObject, m_changeSex); // The button shows while a child stands there.
    WIDGET(UISprite, m_SpriteChangeSex);

public:
    void Awake() override;
    void Show();
    void Fill(); // No track moves.
    void RefreshPanel(); // After a claim.
    void Hide();

private:
    void ScrollToUnclaimed();
    void ShowModel();
    void ShowChild(Sex_Type sex);

    Row<Item_t_activity_starlight_level> m_CurrShowConfig; // The level whose reward the avatar wears.
    Sex_Type m_CurrBabySex{};
    RowList<UI_CellCommAwardItem> m_ListCommItem;
    RowList<UI_CellVipAwardItem> m_ListVipItem;
};

} // namespace Modules::UI
