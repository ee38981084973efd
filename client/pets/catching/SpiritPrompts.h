#pragma once
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Offers gems for the points that a further try of a catch game lacks.
class UI_SpiritConsumeTipsWnd : public UI_PopupWnd {
    WIDGET(UIToggle, checkBoxTips);
    WIDGET(UILabel, lblContent);

public:
    /// Returns false, and shows nothing, if the player has silenced the question for today. The caller then goes on at once.
    static bool CreateWnd(Callback<> okReturn, Callback<> cancelReturn, u32 needCount);

    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void OnClickBtnOk() override;
    void OnClickCannel() override;
    void OnClickBtnTopClose() override;

private:
    struct TipsParam {
        Callback<> okReturn, cancelReturn;
        u32 needPrice = 0; // In points.
    };
    void Answer(Callback<> TipsParam::*answer);

    TipsParam m_returnParam;
};

/// Introduces the spirit city in three pictures, which the opening clip shows one by one.
class UI_SpiritTipsWnd : public QVNormalWnd {
    WIDGET(SceneObject, btnClose);
    WIDGET(UIToggle, checkBoxTips);
    WIDGETS(SceneObject, m_panels, 3);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    Task<> ShowPanels();
};

} // namespace Modules::UI
