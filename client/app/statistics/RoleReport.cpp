#include <nlohmann/json.hpp>

#include "client/platform/VoskSDKManager.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "engine/base/Json.h"

namespace ClientData {

void ClientPlayer::VoskSDKSendUserInfo(i32 sendEvent) const
{
    if (!m_RoleInfo)
        return;
    const RoleInfoData& role = *m_RoleInfo;
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const Shared<DanceGroupMember> leader = group.LeaderInfo();
    const Json info = {
        {"serverId", ToText(role.SereverID())},
        {"serverName", ToText(role.SereverID())},
        {"roleId", ToText(role.RoleID())},
        {"roleName", role.RoleName()},
        {"roleLevel", ToText(role.Level())},
        {"roleSex", role.RoleSex() == Sex_Type::Boy ? "Boy" : "Girl"},
        {"rolePower", ToText(role.Wealth())},
        {"vipLevel", ToText(role.VipLevel())},
        {"mGems", ToText(role.GemCount())},
        {"createTime", ToText(role.CreateTime())},
        {"accountId", ToText(role.Account())},
        {"dgId", ToText(group.SelfDGID())},
        {"dgName", group.SelfDGName()},
        {"partyRoleId", ToText(group.IsLeader() ? 1
                               : leader         ? leader->m_nRoleID
                                                : 0)},
        {"partyRoleName", leader ? leader->m_strName : std::string()},
        {"city", role.City()},
    };
    VoskSDKManager::Singleton().SendUserInfo(sendEvent, info.dump(-1, ' ', false, Json::error_handler_t::replace));
}

} // namespace ClientData
