/*
 * Declares the window for changing lines. It owns the line widgets, which are copied from a
 * template, and the mask shown while it waits for an answer. WaitMask and SwitchLineResult are
 * only declared ahead, which keeps their headers out of this one.
 */
#pragma once
#include "client/app/login/line/UI_ChangeLineWidget.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILists.h"

namespace GMClient {
// The fixed underlying type makes it complete enough to pass by value.
enum class SwitchLineResult : int;
}

namespace Modules::UI {

class WaitMask;

/// Moves the player to another line of his server.
class UI_ChangeLineWnd : public QVNormalWnd {
    WIDGET(UILabel, m_labelTitle);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnConfirm);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UIGrid, m_grid);
    WIDGET(UI_ChangeLineWidget, m_template);

public:
    static void Create();

    // Constructor and destructor are defined in the source file, where WaitMask is complete.
    UI_ChangeLineWnd();
    ~UI_ChangeLineWnd() override;
    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void Refresh();
    void OnClickWidget(UI_ChangeLineWidget* clicked);
    void OnConfirm();
    void OnSwitched(SwitchLineResult result);
    void OnCreateRoleSuc();
    void CloseWithAnimation();

    std::vector<Ref<UI_ChangeLineWidget>> m_widgets; // in the order of the lines
    std::unique_ptr<WaitMask> m_mask;
};

} // namespace Modules::UI
