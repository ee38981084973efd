/*
 * Shows one server of ClientServer's list with its name, badge and status colour. InitUI takes the
 * record by its place and keeps it, and a click broadcasts that record as the selected server.
 */
#include "client/app/login/server/UI_Cell_Server.h"

#include "client/app/login/ClientServer.h"
#include "client/app/login/ServerData.h"
#include "client/core/helpers/CommonFunc.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_Server)

namespace {

std::string_view BadgeOf(std::string_view label)
{
    // The labels are compared exactly as the server list gives them; any other text gives no
    // badge.
    return label == UI_Cell_Server::m_LabelNew         ? "new/s_sprite_1"
           : label == UI_Cell_Server::m_LabelHot       ? "new/s_sprite_2"
           : label == UI_Cell_Server::m_LabelRecommend ? "new/s_sprite_3"
                                                       : "";
}

} // namespace

void UI_Cell_Server::Awake() { m_ButtonSelect->OnClick({this, &UI_Cell_Server::SelectClick}); }

void UI_Cell_Server::InitUI(int index)
{
    // Throws if the index lies outside the list.
    const Shared<ServerData>& server = ClientServer::Singleton().GetServerData().at(static_cast<std::size_t>(index));
    if (server == m_ServerData) // a new list has new records, also at the same place
        return;
    m_ServerData = server;
    m_labelName->SetText(Localization::Get(server->name));
    const std::string_view badge = BadgeOf(server->label);
    // An empty name stands for no badge, so the sprite is switched off and a reused cell does not
    // keep the old one.
    m_spriteLabel->SetEnabled(!badge.empty());
    m_spriteLabel->SetSprite(badge);
    m_spriteState->SetColor(CommonFunc::GetServerColor(server->serverStatus));
}

void UI_Cell_Server::SelectClick() { Messenger::Broadcast(ClientServer::Str_OnServerSelect, m_ServerData); }

} // namespace Modules::UI
