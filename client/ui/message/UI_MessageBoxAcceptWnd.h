#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// An invitation: to accept, to refuse, or to close without an answer. A new one takes the place of the one shown.
class UI_MessageBoxAcceptWnd : public Component {
    WIDGET(SceneObject, m_Root);
    WIDGET(UILabel, m_Tip); // the title
    WIDGET(UILabel, m_Content);
    WIDGET(UIButton, m_BtnOK);
    WIDGET(UIButton, m_BtnCancel);
    WIDGET(UIButton, m_Close);

public:
    void Awake() override;

private:
    void OnShowMsgBoxAccept(const std::string& tip, const std::string& content, const Callback<>& ok, const Callback<>& cancel,
        const Callback<>& close);
    void OnClickOK();
    void OnClickCancel();
    void OnClickClose();
    void Answer(Callback<> action);

    Callback<> m_OKCallBack;
    Callback<> m_CancelCallBack;
    Callback<> m_CloseCallBack;
};

} // namespace Modules::UI
