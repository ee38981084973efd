/*
 * Declares the feeding window and its food cell. The window owns the cells through m_food and
 * handles their clicks itself, while a cell only draws its item and the effect of eating it.
 */
#pragma once
#include "client/pets/babies/bricks/BabyGoodsCell.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct BabyInfo;
}

namespace Modules::UI {

/// Food. The whole cell is its button.
class UI_BabyFeedItem : public BabyGoodsCell {
public:
    void Awake() override;
    void ResetSelf() override;
};

/// Feeds a baby until it becomes a child, and gives a child new energy.
class UI_BabyFeedWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureModel);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_objItem);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelValue);
    WIDGET(UISlider, m_valueBar);
    WIDGET(UI_BabyTexture, m_babyTexture);
    WIDGET(UIButton, m_helpBtn);
    WIDGET(UIButton, m_btnClose);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    // Plays the closing animation, after which the window closes. OnGrown calls Close directly
    // instead.
    void Hide();

private:
    void ResetValue();
    void OnBabyChanged();
    void OnGrown();
    void OnClickItem(UI_BabyFeedItem& item);
    void OnFed(u32 code, bool hasGrown);

    // Babies are looked up by this ID each time they are needed, so no stale record is kept
    // between messages.
    u32 m_babyID = 0;
    // The stage as it was when the window was shown. OnBabyChanged compares it with the present
    // one.
    bool m_isChild = false;
    CellList<UI_BabyFeedItem> m_food;
};

} // namespace Modules::UI
