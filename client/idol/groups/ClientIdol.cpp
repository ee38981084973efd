/*
 * Keeps the record of the player's idol group in step with the server's pushes, and collects how
 * the members look on the 3D stage. SyncRoleInfo brings the player's own values and SyncGroupInfo
 * creates the group's record; until that exists, pushes about renames, leaders and members leave
 * the group alone. Handlers change the shared IdolState and then broadcast, except that
 * msg_idolMemberOut goes out while the member is still listed. When others end the membership,
 * EndGroup either clears the record at once or leaves it for ForgetEndedGroup.
 */
#include "client/idol/groups/ClientIdol.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/dance/round/DanceModule.h"
#include "client/idol/groups/IdolTables.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/friends/Invitations.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientIdol)
RED_DOT_CONDITION(Idol, ClientIdol, IsShowApplyRedPoint)
RED_DOT_CONDITION(Idol, ClientIdol, IsShowNoticeRedPoint)
RED_DOT_CONDITION(Challenge, ClientIdol, IsShowCompeteRedPoint)

namespace {

std::string TextAbout(std::string_view key, const std::string& name) { return Format(Localization::Get(key), PlainText(name)); }
void TellNews(std::string_view key, const std::string& group) { Invitations::Singleton().TellNews(TextAbout(key, group)); }

/// The group's own window tells who comes and goes.
void TellInGroupWindow(std::string_view key, const std::string& name)
{
    // With the window closed the tip is dropped, not kept for later.
    if (Modules::UI::UIManager::IsUIShowing(UIFlag::ui_idol_combination))
        Modules::UI::TellText(TextAbout(key, name), Modules::UI::Tell::Tip);
}

bool IsDancing() { return AppInterface::GetDanceModule().DanceLogic() != nullptr; }

} // namespace

void ClientIdol::RegisterMessage()
{
    m_endTime = 0;
    m_isQuitGroup = m_isBeJoinedApplyGroup = m_isBeRemovedGroup = m_isGroupDismiss = m_isGetCompeteMessage = false;
    ReadRefreshPrices();
    RegisterPushes();
}

void ClientIdol::RemoveMessage() { AppInterface::Requests<IdolRequests>().RemoveAllIdolRegisterMsg(); }

// Both flags are written on each call, so at most one is set, and any other window clears the two.
void ClientIdol::SetWayBack(UIFlag window)
{
    isOtherSceneToIdolScene = window == UIFlag::ui_idol_combination;
    isOtherSceneToIdolRoad = window == UIFlag::ui_idol_road;
}

/// The server tells everything anew, except for what the player has seen.
void ClientIdol::ClearData()
{
    // The assignment below resets only the IdolState part of this object. The refresh prices are
    // private members outside it and stay, as does the set of asked profiles until
    // UnRegisterGetOtherPlayerInfo empties it. The sign-up flag lies inside that part, so it has
    // to be carried across.
    const bool hasSeenSignUp = isEnterSignUpWnd;
    static_cast<IdolState&>(*this) = {};
    isEnterSignUpWnd = hasSeenSignUp;
    UnRegisterGetOtherPlayerInfo();
}

void ClientIdol::ReadRefreshPrices()
{
    // The row's value is a list such as "10|20|50", which gives three prices in that order.
    // Without the row the list stays empty and the currency keeps its former value.
    m_refreshExchangePrices.clear();
    if (const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(SundryType::IdolShopRefreshPrice)) {
        m_refreshExchangePrices = ReadNumbers<u32>(row->f_Value, "|");
        m_refreshCurrencyType = row->f_CurrencyType;
    }
}

// ---- Pushes

void ClientIdol::RegisterPushes()
{
    // Handlers that need more than a few lines are bound as methods, the others as lambdas tied to
    // m_life. RemoveMessage takes the registrations back through the same request object.
    auto client = AppInterface::Requests<IdolRequests>();
    client.RegPushMsgIdolUpdateBaseInfo(
        m_life([this](const GameMsg_S2C_Idol_UpdateBaseInfo& msg) { UpdateBaseInfo(msg.baseInfo); }));
    client.RegPushMsgIdolNotifyApply({this, &ClientIdol::NotifyApply});
    client.RegPushMsgIdolNotifyApplyInvalid(m_life([](const GameMsg_S2C_Idol_NotifyApplyInvalid&) {})); // The next list tells.
    client.RegPushMsgIdolNotifyChangeLeader({this, &ClientIdol::NotifyChangeLeader});
    client.RegPushMsgIdolNotifyDismiss(m_life([this](const GameMsg_S2C_Idol_NotifyDismiss&) { NotifyDismiss(); }));
    client.RegPushMsgIdolNotifyMemberIn({this, &ClientIdol::NotifyMemberIn});
    client.RegPushMsgIdolNotifyMemberOut({this, &ClientIdol::NotifyMemberOut});
    client.RegPushMsgIdolNotifyRename(m_life([this](const GameMsg_S2C_Idol_NotifyRename& msg) {
        if (!m_groupInfo)
            return;
        m_groupInfo->groupName = msg.newName;
        Messenger::Broadcast(Notify_idolRenameGroupFinish);
    }));
    client.RegPushMsgIdolSyncGroupInfo({this, &ClientIdol::SyncGroupInfo});
    client.RegPushMsgIdolSyncRoleInfo({this, &ClientIdol::SyncRoleInfo});
    client.RegPushMsgIdolUpdateMemberInfo(m_life([this](const GameMsg_S2C_Idol_UpdateMemberInfo& msg) {
        if (!m_groupInfo)
            return;
        m_groupInfo->RefreshMemberMessage(msg.menberInfo);
        Messenger::Broadcast(Notify_idolMemberChanged);
    }));
    client.RegPushMsgFinishNotice(
        m_life([this](const GameMsg_S2C_Idol_NotifyFinisNotice& msg) { SetNoticeFinishStatusById(msg.m_nID); }));
    RegisterRoad();
}

void ClientIdol::UpdateBaseInfo(const IdolBaseInfo& baseInfo)
{
    if (m_roleInfo) {
        IdolBaseInfo& mine = *m_roleInfo;
        // The levels must be compared, and the old values copied, before the record is overwritten
        // below. Level 4 followed by 5 sets the flag and fills both copies; a push with an equal
        // level clears the flag but leaves the copies of the last level-up in place.
        isUpgrade = mine.idolLevel < baseInfo.idolLevel;
        if (isUpgrade) {
            old_BaseInfo = MakeShared<IdolBaseInfo>(mine);
            new_BaseInfo = MakeShared<IdolBaseInfo>(baseInfo);
        }
        mine = baseInfo;
        if (isUpgrade)
            Messenger::Broadcast(MsgIdolLevelUpgrade);
        Messenger::Broadcast(Refresh_SelfIdolInfo);
    }
    if (!m_groupInfo)
        return;
    // The group holds its own entry for the player, so the same values are written there too, even
    // if the role's record has not come yet.
    m_groupInfo->RefreshMineMessage(baseInfo);
    Messenger::Broadcast(Notify_idolMemberChanged);
}

void ClientIdol::NotifyApply(const GameMsg_S2C_Idol_NotifyApply& msg)
{
    // Only a withdrawal uses this search. One for an unknown role changes nothing, but the event
    // is still sent.
    const auto known = std::ranges::find(CurrApplyList, msg.info.roleId(), &IdolApplyInfo::roleId);
    if (msg.isApply)
        CurrApplyList.push_back(msg.info);
    else if (known != CurrApplyList.end())
        CurrApplyList.erase(known);
    Messenger::Broadcast(Notice_ApplyRes);
}

void ClientIdol::NotifyChangeLeader(const GameMsg_S2C_Idol_NotifyChangeLeader& msg)
{
    if (!m_groupInfo)
        return;
    // This has to come first, because isLeader below reads the leader's id from the group's
    // record. A player who does not lead after the change loses the list of applications, and a
    // new leader asks the server for it.
    m_groupInfo->ChangeLeader(msg.oldLeaderId, msg.newLeaderId);
    Messenger::Broadcast(msg_idolNotifyChangeLeader);
    if (!isLeader())
        return CurrApplyList.clear();
    SendMsgGetApplyList();
    Messenger::Broadcast(msg_idolBecomeNewLeader);
    TellNews("IdolGroupBecomeNewLeader", m_groupInfo->groupName);
}

void ClientIdol::NotifyDismiss()
{
    if (!m_groupInfo)
        return;
    // The flag is set before EndGroup, which may clear the record and the flag with it. If the
    // record has to stay for now, the flag also stays and tells ForgetEndedGroup to finish the
    // work.
    m_isGroupDismiss = true;
    EndGroup("IdolGroupBeDismissed");
}

void ClientIdol::NotifyMemberIn(const GameMsg_S2C_Idol_NotifyMemberIn& msg)
{
    if (!m_groupInfo)
        return;
    m_groupInfo->AddMember(msg.menberInfo);
    Messenger::Broadcast(Notify_idolRefreshCharacterCount);
    TellInGroupWindow("IdolMemberIn", msg.menberInfo.name());
}

void ClientIdol::NotifyMemberOut(const GameMsg_S2C_Idol_NotifyMemberOut& msg)
{
    if (!m_groupInfo)
        return;
    if (msg.roleId != ClientPlayer::Singleton().RoleID()) {
        // The name is looked up before RemoveMember takes the entry away. A role that the group
        // does not list gives no tip, but the rest still runs.
        if (const Shared<ClientIdolMemberInfo> member = m_groupInfo->Member(msg.roleId))
            TellInGroupWindow("IdolMemberOut", member->name());
        Messenger::Broadcast(msg_idolMemberOut, msg.roleId);
        m_groupInfo->RemoveMember(msg.roleId);
        RemoveMemberOtherPlayerInfoById(msg.roleId);
        return Messenger::Broadcast(Notify_idolRefreshCharacterCount);
    }
    // The player's own request to leave is under way, so this push is not treated as a removal by
    // others and brings no such news.
    if (m_isQuitGroup)
        return;
    m_isBeRemovedGroup = true;
    EndGroup("IdolBeRemovedGroup");
}

void ClientIdol::SyncGroupInfo(const GameMsg_S2C_Idol_SyncGroupInfo& msg)
{
    const bool isNew = !m_groupInfo;
    if (isNew)
        m_groupInfo = MakeShared<ClientIdolGroupInfo>();
    // Init runs on every sync, while the applications are asked for only with a new record. Later
    // changes to them come through NotifyApply and NotifyChangeLeader.
    m_groupInfo->Init(msg.groupInfo);
    SendMsgGetNoticeList();
    if (isNew && isLeader())
        SendMsgGetApplyList();
    // The exchange clears the flag while reading it, so the news of an accepted application is
    // told once and a further sync stays silent.
    if (!std::exchange(m_isBeJoinedApplyGroup, false))
        return;
    TellNews("IdolJoinApplyGroupSuccess", m_groupInfo->groupName);
    Messenger::Broadcast(msg_idolJoinApplyGroupFinish);
}

void ClientIdol::SyncRoleInfo(const GameMsg_S2C_Idol_SyncRoleInfo& msg)
{
    const bool isFirst = !m_roleInfo;
    if (isFirst)
        m_roleInfo = MakeShared<ClientIdolRoleInfo>();
    // This compares the old record with the message, so it must run before the assignment below. A
    // change from no group to group 7 counts as joining; the first sync after login does not,
    // since there is nothing to compare it with.
    const bool hasJoined = !isFirst && !m_roleInfo->isHaveGroup() && msg.roleInfo.groupId != 0;
    // isLeader needs the group's record. If that is already here and names the player as leader,
    // she did not get in by an application, and no such news is prepared.
    if (hasJoined && !isLeader())
        m_isBeJoinedApplyGroup = true;
    if (m_groupInfo)
        m_groupInfo->RefreshMineMessage(msg.roleInfo);
    // Only the base part is overwritten. The object itself stays, so whoever shares the pointer
    // sees the new values.
    static_cast<IdolRoleInfo&>(*m_roleInfo) = msg.roleInfo;
    if (isFirst || hasJoined)
        SendMsgGetCompeteMessage();
}

/// The news waits for the end of a song by itself. A round and an idol room need the group's record until she is in the city.
void ClientIdol::EndGroup(std::string_view news)
{
    // The news needs the group's name, so it is told before the record can be cleared. During a
    // round nothing more happens here, not even the event; in an idol room the event is sent while
    // the record is still there.
    TellNews(news, m_groupInfo->groupName);
    if (IsDancing())
        return;
    if (!RoomCommonDef::IsIdolRoom(ClientRoom::Singleton().CurrRoomInfo().roomType))
        ClearGroupMessage();
    Messenger::Broadcast(msg_idolBeRemovedGroup);
}

void ClientIdol::ForgetEndedGroup()
{
    // Without either flag this does nothing, so it can be called on each return to the city.
    if (m_isGroupDismiss || m_isBeRemovedGroup)
        ClearGroupMessage();
}

void ClientIdol::ClearGroupMessage()
{
    m_groupInfo = nullptr;
    // The role's record outlives the group. SyncRoleInfo looks at it to recognise the next group
    // as newly joined.
    if (m_roleInfo)
        m_roleInfo->groupId = 0;
    CurrApplyList.clear();
    dicOtherPlayerData.Clear();
    m_minebattleStage = {};
    m_isJoinCompete = m_isBeRemovedGroup = m_isGroupDismiss = m_isCompeteNotFinish = m_isCanCompete = false;
}

// ---- Queries

bool ClientIdol::isLeader() const { return m_groupInfo && m_groupInfo->leaderId == ClientPlayer::Singleton().RoleID(); }

/* static */ float ClientIdol::GetExpBarValLevel(u32 level, u32 currExp, u32& currVal, u32& totalVal)
{
    // The table holds the total number of fans at which a level begins. A level that is missing
    // from it yields the caller's fallback.
    const auto fansAt = [](u32 idolLevel, u32 otherwise) {
        const Row<Item_t_idollevel> row = Config_t_idollevel::Singleton().GetConfig(idolLevel);
        return row ? row->f_IdolExp : otherwise;
    };
    // If level 2 begins at 100 and level 3 at 250, then 160 fans at level 2 give 60 of 150, which
    // is 0.4. Fewer fans than the level's start count as 0, because the unsigned subtraction would
    // wrap.
    const u32 base = fansAt(level, 0), next = fansAt(level + 1, base);
    currVal = currExp > base ? currExp - base : 0;
    totalVal = next > base ? next - base : 0;
    // Without a higher level the span is 0, so the span of the level before is shown as full: with
    // level 3 at 250 on top and level 2 at 100, both numbers are 150. If the level before is
    // missing too, both are 0, and the check below avoids a division by zero.
    if (totalVal == 0)
        currVal = totalVal = base - std::min(base, fansAt(level - 1, base));
    return totalVal == 0 ? 0 : static_cast<float>(currVal) / static_cast<float>(totalVal);
}

// ---- How the members look

void ClientIdol::AddOwnLook()
{
    // The player's own look comes from local records and needs no request. The role's record must
    // already be there.
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    const auto look = MakeShared<IdolCombinationData>();
    look->roleId = role->RoleID();
    look->roleName = role->RoleName();
    look->roleLevel = role->Level();
    look->vipLevel = role->VipLevel();
    look->danceGroupName = ClientDanceRegiment::Singleton().SelfDGName();
    look->modelId = role->ModelID();
    look->sexType = static_cast<u8>(role->RoleSex());
    look->DataPinchFace = role->DataPinchFace();
    look->equip = ClientClothGroups::Singleton().GetCurrentEquipedCloth();
    dicOtherPlayerData.Set(look->roleId, look);
}

void ClientIdol::RegisterGetOtherPlayerInfo()
{
    // Ending the previous registration first keeps a repeated call from storing each profile
    // twice.
    m_hearingProfiles.End();
    Messenger::AddListener(
        ClientProfiles::Str_OnGetOtherPlayerInfoHandle, {m_hearingProfiles, this, &ClientIdol::GetOtherPlayerInfoByIdRes});
}

void ClientIdol::UnRegisterGetOtherPlayerInfo()
{
    m_hearingProfiles.End();
    // An answer that arrives after this is ignored, even if the module has registered again,
    // unless the role is asked for anew.
    m_askedProfiles.clear();
}

void ClientIdol::GetOtherPlayerInfoById(u32 roleId)
{
    // The id is noted before the request goes out, since the answer is matched against it.
    m_askedProfiles.insert(roleId);
    ClientProfiles::Singleton().GetOtherPlayerInfoAsync(roleId);
}

/// Windows ask for profiles too, and those players do not belong on the stage.
void ClientIdol::GetOtherPlayerInfoByIdRes(const Shared<OtherPlayerInfo>& otherInfo)
{
    const u32 roleId = otherInfo->RoleID();
    // The erase both tests and uses up the request: one answer is taken for each noted id, and a
    // second one needs a new call to GetOtherPlayerInfoById.
    if (m_askedProfiles.erase(roleId) == 0)
        return;
    Shared<IdolCombinationData>& look = dicOtherPlayerData[roleId];
    // Name, level and the like are filled in once, when the entry is made. Clothes and face are
    // renewed with each accepted answer.
    if (!look) {
        look = MakeShared<IdolCombinationData>();
        look->roleId = roleId;
        look->modelId = otherInfo->ModelID();
        look->sexType = static_cast<u8>(otherInfo->RoleSex());
        look->roleName = otherInfo->Name();
        look->roleLevel = otherInfo->Level();
        look->vipLevel = otherInfo->VipLevel();
        look->isHideVIP = otherInfo->IsHideVIP();
        look->danceGroupName = otherInfo->DanceGroupName();
    }
    look->equip = otherInfo->Equip();
    look->DataPinchFace = otherInfo->DataPinchFace();
    Messenger::Broadcast(MsgGetCombinationOtherPlayerDataRes);
}

u8 ClientIdol::GetCombinationPosById(u32 roleId) const
{
    const u32 own = ClientPlayer::Singleton().RoleID();
    if (roleId == own)
        return 1;
    std::vector<u32> others;
    for (const auto& [id, look] : dicOtherPlayerData)
        if (id != own)
            others.push_back(id);
    // Places follow the role ids, not the order in which profiles arrive. With others 70, 20 and
    // 90, role 70 gets place 3. A role without a stored look gets the place after the last, here
    // 5, and places can shift while looks are still coming in.
    std::ranges::sort(others);
    return static_cast<u8>(2 + (std::ranges::find(others, roleId) - others.begin()));
}

/* static */ std::string ClientIdol::GetCombinationPostName(i32 allCount, u8 index)
{
    // A count of 3 and an index of 2 give "lianxishi_3ren_02".
    return Format("lianxishi_{0}ren_0{1}", allCount, index);
}

std::string ClientIdol::GetGetCombinationPostNameByRoleId(u32 roleId) const
{
    // This needs a group, as the record is read without a check. The count comes from that record,
    // but the place from the looks stored so far.
    return GetCombinationPostName(m_groupInfo->m_currentMemberCount, GetCombinationPosById(roleId));
}

} // namespace ClientData
