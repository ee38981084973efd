#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

ENUM(ShowResolvePwdType, i32, Set, Change, Remove, Resolve, QuickResolve)

/// Sets, changes or removes the decomposition password, or asks for it before a decomposition.
class UI_Bag_ResolvePwd : public QVNormalWnd {
    WIDGET(UILabel, m_Title);
    WIDGET(SceneObject, SetWnd);
    WIDGET(UILabel, Tip);
    WIDGET(UILabel, Hint);
    WIDGET(UIInput, Pwd);
    WIDGET(SceneObject, ChangeWnd);
    WIDGET(UIInput, Pwd1); // The old password.
    WIDGET(UIInput, Pwd2);
    WIDGET(SceneObject, BtnOK);
    WIDGET(SceneObject, BtnCancel);
    WIDGET(SceneObject, BtnClose);

public:
    static void Create(ShowResolvePwdType mode, UIFlag preID);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickOK();
    void OnChanged();

    ShowResolvePwdType m_showType{};
};

} // namespace Modules::UI
