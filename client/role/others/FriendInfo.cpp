/*
 * Turns the server's different player records into one FriendInfo. The constructor for
 * BasePlayerInfo fills the common fields, and the others delegate to it and then add what only
 * their own record knows, such as the online state. Fields that a record does not supply keep the
 * defaults from the struct.
 */
#include "client/role/others/FriendInfo.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/GameTime.h"
#include "client/core/time/Spans.h"
#include "client/protocol/social/DanceGroupRecords.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

namespace {

// With a limit of 64, a name may hold 64 Latin characters or 32 others.
std::string Shortened(std::string_view name) { return CommonFunc::GetStringByLength(name, ChatParam::kWidestName); }

} // namespace

FriendInfo::FriendInfo(const BasePlayerInfo& person)
    : m_RoleID(person.m_nRoleID), m_Name(Shortened(person.m_strName)), m_Sex(static_cast<Sex_Type>(person.m_nSex)),
      m_Constellation(person.m_nConstellation), m_Level(person.m_nLev), m_CityName(Shortened(person.m_strCity)),
      m_VIPLevel(person.m_nVipLev), m_bHideVIP(person.m_bHideVIP), m_DGName(Shortened(person.m_strDanceGroupName)),
      frameID(person.m_nHeadFrame)
{}

FriendInfo::FriendInfo(const CFriendBaseInfo& record, bool isNew) : FriendInfo(record.basePlayerInfo)
{
    m_State = static_cast<FriendState>(record.m_nState);
    m_IsOnline = record.m_bIsOnline;
    m_Time = record.m_nTime;
    m_Comment = Shortened(record.m_strComment);
    m_IsNew = isNew;
}

FriendInfo::FriendInfo(const OtherPlayerInfo& profile) : FriendInfo(profile.BaseInfo())
{
    m_IsOnline = profile.IsOnline();
    m_Time = profile.OffTime();
}

FriendInfo::FriendInfo(const DanceGroupMember& member, const std::string& groupName) : FriendInfo(member)
{
    m_IsOnline = member.m_bOnline;
    m_Time = member.m_nOfflineTime;
    // Replaces the group name that the base constructor took from the member's own record.
    m_DGName = groupName;
}

std::string FriendInfo::CityName() const
{
    // The key is translated at each call, so m_CityName must stay a key and never hold translated
    // text. An empty key falls back to the default city.
    return PlainText(Localization::Get(m_CityName.empty() ? "PersonInfoDefaultCity" : m_CityName));
}

} // namespace ClientData
