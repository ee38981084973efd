/*
 * Declares the window that raises a ring star by star. It keeps the row of the present star and
 * derives the next one from it through NextRing, so the two can't drift apart. Material cells
 * decide together whether a raise is affordable.
 */
#pragma once
#include "client/items/workshop/synthesis/SynthesisCells.h"
#include "client/social/couples/rings/RingManager.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// Raises a wedding ring star by star. It opens with the ring's id.
class UI_RingLStarsWnd : public QVNormalWnd {
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnRaise);
    WIDGET(UILabel, m_labelRingName);
    WIDGET(UITexture, m_ringIcon);
    WIDGET(SceneObject, m_effectRoot);
    // Shows the star to be reached, not the present one, while a raise is on offer.
    WIDGETS(UISprite, m_stars, 3);
    WIDGET(SceneObject, itemsGroup);
    WIDGET(SceneObject, m_needPattern);
    WIDGET(UILabel, m_labelPrice);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    Row<Item_t_marry_ring> NextRing() const; // Null at the top star.
    void ShowFormulaInfo();
    void CountMaterials();
    void SetRingStar(u32 star, bool isLastBlinking);
    void ClickLStarBtn();
    void RingLevelUpCallBack(u32 code);
    Task<> PlayRaise();
    void CloseAndTell();

    // The window's own step through the table. It doesn't follow the model's entry by itself, so
    // each raise has to move it.
    Row<Item_t_marry_ring> m_currentRing;
    CellList<UI_Cell_SynthesisNeedItem> m_NeedItems;
    // Set by CountMaterials and covers the materials only; gold is checked on the click.
    bool m_IsEnough = false;
    ImageSlot m_ringAsset;
};

} // namespace Modules::UI
