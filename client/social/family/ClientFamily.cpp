#include "client/social/family/ClientFamily.h"

#include "client/core/AppInterface.h"
#include "client/net/requests/social/FamilyRequests.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/ui/requests/Ask.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientFamily)

void ClientFamily::RegisterMessage()
{
    AppInterface::Requests<FamilyRequests>().RegNotifyRecvFamilyApplication({this, &ClientFamily::OnInvitation});
}

std::string ClientFamily::ColoredName(const BasePlayerInfo& player)
{
    return ChatCommonDef::ColoredName(ChatCommonDef::NameColor_World, static_cast<Sex_Type>(player.m_nSex), player.m_strName);
}

void ClientFamily::OnInvitation(const GameMsg_S2C_RecvFamilyApplication& msg)
{
    if (std::ranges::count(m_inviters, msg.m_playerInfo.m_nRoleID, &BasePlayerInfo::m_nRoleID) > 0)
        return;
    m_inviters.push_back(msg.m_playerInfo);
    Messenger::Broadcast(strRecvFamilyApplyRes);
}

void ClientFamily::SendMsgAppectFamilyApple(bool isAccept)
{
    if (!HasApplicant())
        return;
    const BasePlayerInfo inviter = std::move(m_inviters.front());
    m_inviters.pop_front();
    if (!isAccept || inviter.m_nRoleID == 0)
        return;
    const auto joined = [name = ColoredName(inviter)] {
        Modules::UI::TellText(Format(Localization::Get("您和{0}成为了家属"), name), Modules::UI::Tell::Tip);
    };
    AppInterface::Requests<FamilyRequests>().SendMsgProcessFamilyApplication(inviter.m_nRoleID, Modules::UI::Ask(m_life, joined));
}

} // namespace ClientData
