#pragma once
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Asks how the player wants to dance at a position: at the drums on one of three levels, or idly.
class UI_Japan_DanceSettingWnd : public UI_PopupWnd {
    WIDGET(SceneObject, diffRoot); // Its children are the toggles, each named after its level.

public:
    static void CreateUI(u8 pos);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    void ChangeDiff(UIToggle* toggle);

    u32 m_randomMusicID = 10097;
    i32 m_chooseDiff = 1;
    u8 m_choosePos = 0;
};

} // namespace Modules::UI
