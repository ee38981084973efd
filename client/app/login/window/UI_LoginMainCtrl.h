#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/io/Http.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

class WaitMask;

/// The login window's main panel: the chosen server, and the button that begins.
class UI_LoginMainCtrl : public Component {
    WIDGET(UIButton, button_Begin);
    WIDGET(UIButton, button_SelcetServer);
    WIDGET(UIButton, button_SDKCount);
    WIDGET(UILabel, label_ServerName);
    WIDGET(UISprite, sprite_ServerStatus);
    WIDGET(SceneObject, node_AnchorBottom);
    OPTIONAL_WIDGET(SceneObject, privacyToggle);

public:
    UI_LoginMainCtrl();
    ~UI_LoginMainCtrl() override;

    Task<> NotifyPrivacyAni(); // draws the eye to the privacy check box

    void Awake() override;
    void OnEnable() override;

private:
    void OnBegin();
    void OnSelectServer();
    void OnAccount();
    void CheckLogin();
    void OnUpdateInfo(const HttpResult& result);

    std::unique_ptr<WaitMask> m_mask; // held while the server list reloads
};

} // namespace Modules::UI
