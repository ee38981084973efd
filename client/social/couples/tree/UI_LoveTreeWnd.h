#pragma once
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Married players water the love tree with coins. The server draws a reward for each coin.
class UI_LoveTreeWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(UIButton, m_btnWaterOnce);
    WIDGET(UIButton, m_btnWaterTen);
    WIDGET(UIButton, m_btnShowReward);
    WIDGET(UIButton, m_btnShowAnim);
    WIDGET(UISprite, m_spriteShowAnim);
    OPTIONAL_WIDGET(UIButton, m_btnSelectExchange); // It leads to the shop for stars.

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    Task<> AwaitTree();
    void Watering(u32 totalPrice);
    void OnWateringCallback(u32 code, const std::vector<RewardItemElem>& listItem);
    Task<> ShowReceived(UnseenRewards rewards);
    void OnClickShowReward();
    void OnClickShowAnim();
    void OnClickSelectExchange();
    void OnClickGoBack();
    void ShowAnimSwitch();

    std::shared_ptr<EmptyMask> m_Panel; // It is up from the request until the reward shows.
};

/// A small menu of what lovers can do.
class UI_LoveWnd : public QVNormalWnd {
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnChurch);
    WIDGET(UIButton, m_btnBaby);

public:
    void InitWndOnAwake() override;
};

} // namespace Modules::UI
