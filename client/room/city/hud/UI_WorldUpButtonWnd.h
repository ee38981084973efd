#pragma once
#include <deque>

#include "client/core/events/Messenger.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The row of shops and activities at the top of the city and of the open-world rooms. A part of it folds away.
class UI_WorldUpButtonWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_btnRecharge);
    WIDGET(SceneObject, m_BtnActivity);
    WIDGET(SceneObject, m_BtnShop);
    WIDGET(SceneObject, m_BtnWishingWell);
    WIDGET(SceneObject, m_btnOpenMenu); // Its first child is the arrow.
    WIDGET(SceneObject, m_BtnSpecialGift);
    WIDGET(SceneObject, m_BtnStarLight);
    WIDGET(SceneObject, m_ComeAcrossBtn);
    WIDGET(SceneObject, m_BtnBlindBox);
    WIDGET(SceneObject, m_BtnNewFlash);
    WIDGET(SceneObject, m_slotMachine);
    WIDGET(SceneObject, m_btnStarsign);
    WIDGET(SceneObject, m_btnSevenLogin);
    WIDGET(SceneObject, m_BtnIdolActivity); // The festival of the idol road, while it lasts.
    // These two stay hidden, whether their activities are open or not.
    WIDGET(SceneObject, m_BtnFishExchange);
    WIDGET(SceneObject, m_BtnShowMystic);
    WIDGET(UIGrid, m_UpBtnRootGrid);
    WIDGET(UILabel, m_labelRecharge);
    WIDGET(UILabel, m_IdolActivityName);
    WIDGET(UIWidget, m_WidgetAnchor);
    WIDGET(BackAndForthWindow, m_anim);

public:
    void InitWndOnAwake() override;
    /// A number as the window's data is the distance of the bar's top anchor.
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    bool IsOpenMenu() const { return m_isOpenMenu; }
    void SetIsOpenMenu(bool isOpen);
    void SetIsShowFoldButton(bool isShown);
    void RefreshChargeButton();
    /// Returns whether the player can make an exchange of the idol road now, and has asked to be reminded of it.
    bool CheckFestivalNeedShowRedLittlePoint() const;

    // No button uses these three. They are there for scripts.
    void ClickWish();
    void OnClickBingoBtn();
    void LoadEffect(UIWidget& parent, std::string_view effectName);

private:
    void OnClickIdolActivity();
    void ShowButton(SceneObject& button, bool isShown);

    bool m_isOpenMenu = false;
    std::deque<EffectSlot> m_effects;
};

} // namespace Modules::UI

namespace MessengerEventDef {

inline constexpr Event<> OnActivityGettedOpeningIDs{"OnActivityGettedOpeningIDs"}; // Only scripts raise it.

} // namespace MessengerEventDef
