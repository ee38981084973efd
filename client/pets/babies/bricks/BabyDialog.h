#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Base of the babies' dialogs. They grow into view, and shrink before they close.
class BabyDialog : public QVNormalWnd {
protected:
    WIDGET(BackAndForthWindow, m_anim);
    OPTIONAL_WIDGET(SceneObject, m_btnClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void Hide();

protected:
    /// Closes the dialog, and then runs the action.
    void HideThen(Callback<> action);
};

} // namespace Modules::UI
