/*
 * Shows the name and status colour of the selected server, and asks for the server list when the
 * change button is clicked. Show is static so that UI_LoginMainCtrl can fill its own widgets the
 * same way.
 */
#include "client/app/login/window/UI_ChosenServer.h"

#include "client/app/login/ClientServer.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/ServerData.h"
#include "client/app/login/window/UI_LoginWnd.h"
#include "client/core/helpers/CommonFunc.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_ChosenServer)

/* static */ void UI_ChosenServer::Show(UILabel* name, UISprite* status)
{
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    if (!server)
        return;
    // Either widget may be null, and the other is still filled.
    if (name)
        name->SetText(Localization::Get(server->name));
    if (status)
        status->SetColor(CommonFunc::GetServerColor(server->serverStatus));
}

void UI_ChosenServer::Awake()
{
    if (m_btnChange)
        m_btnChange->OnClick(
            [] { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::ChangeServer); });
}

// Filled each time it is enabled, as the selection may have changed meanwhile.
void UI_ChosenServer::OnEnable() { Show(m_labelName.Get(), m_spriteStatus.Get()); }

} // namespace Modules::UI
