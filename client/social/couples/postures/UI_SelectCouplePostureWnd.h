#pragma once
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

struct Item_t_animation_card;

namespace Modules::UI {

/// A posture of the couple, or a mount for two.
class UI_CouplePostureItem : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(UILabel, m_labelTime);
    WIDGET(SceneObject, m_priceRoot);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UIButton, m_btnBuy);
    WIDGET(UIButton, m_btnUse);
    WIDGET(UIButton, m_btnStop);
    WIDGET(SceneObject, m_usingMark);

public:
    void Reset(Row<Item_t_animation_card> card);
    void ResetMount(Row<Item_t_animation_card> card);

private:
    void ShowItem(const Item_t_animation_card& card);
    void ShowState(bool isOwned, bool isUsed);

    ImageSlot m_iconAsset;
};

/// Some layouts know it by this name.
class UI_LoverPostureWidget : public UI_CouplePostureItem {};

/// The couple's posture cards, and the mounts that seat two. It opens beside the couple's preview, with a Ref to it.
class UI_SelectCouplePostureWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UI_TagManager, m_TagManager);
    WIDGET(SceneObject, m_gridAction);
    WIDGET(SceneObject, m_gridMount);
    WIDGET(SceneObject, m_postureTemp);
    WIDGET(SceneObject, m_noMounts);

public:
    static void Create(const Ref<AnimationCouple>& couple);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void Reset();
    void SetHorseCardIDSucRes(u32 horseCardID);

    Ref<AnimationCouple> m_animCouple;
    CellList<UI_CouplePostureItem> m_widgets, m_MountWidgets;
};

} // namespace Modules::UI
