#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// Shows the gift for the first purchase. Its button claims the gift, or leads to the gems while nothing was bought.
class UI_FirstRechargeWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureVague);
    WIDGET(SceneObject, m_btnClose);
    WIDGET(SceneObject, m_btnRecharge);
    WIDGET(UILabel, m_labelButton);
    WIDGET(RewardList, m_rewards);

public:
    static void Create(UIFlag preID);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ShowButton();
    void Leave();
    void OnClickRecharge();
    void OnGiftClaimed();
};

} // namespace Modules::UI
