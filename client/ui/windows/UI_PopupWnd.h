#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// Base of small dialogs. They shrink before they close; each of the buttons may be missing.
class UI_PopupWnd : public QVNormalWnd {
protected:
    OPTIONAL_WIDGET(SceneObject, btnTopClose);
    OPTIONAL_WIDGET(SceneObject, btnCannel);
    OPTIONAL_WIDGET(SceneObject, btnOK);
    WIDGET(TweenScale, tsRoot); // the way in; the way out is its reverse

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void InitWndOnAwake() override;

    virtual void CloseWnd();
    virtual void OnCloseAnimFinished();

    // An override does its own work first and then calls CloseWnd.
    virtual void OnClickBtnTopClose();
    virtual void OnClickCannel();
    virtual void OnClickBtnOk();
};

} // namespace Modules::UI
