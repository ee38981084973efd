#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Is shown while the avatar dances by itself. The server counts the coins; this window shows them against the day's limit.
class UI_DanceOnHook : public QVFullScreenWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(UIButton, btnChat);
    WIDGET(UISprite, btnHide);
    WIDGET(UILabel, lblLimitUp);
    WIDGET(UILabel, lblAddValue);
    WIDGET(UILabel, lblLimitUpTips);

public:
    static constexpr float CameraDis = 6;

    /// The room's camera turns to `target`, unless that is null.
    static void CreateUI(SceneObject* target);

    bool IsHide3DScene() const override { return false; }
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowCoinRule();
    void RefreshCoinValue();

    u32 m_currentCoinValue = 0, m_maxCoinValue = 0;
};

} // namespace Modules::UI
