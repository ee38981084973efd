#pragma once
#include "client/config/SexType.h"
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {
struct GameMsg_C2S_DanceGroup_SendMail;
struct GameMsg_S2C_DanceGroup_NotifyMemberOut;
struct GameMsg_S2C_DanceGroup_SyncInfo;
struct GameMsg_S2C_DanceGroup_UpdateMemberInfo;
} // namespace GMClient

namespace ClientData {

ENUM(
    ePosJurisdiction, i32, None = -1, UpdateTitle, AssignTitle, SendMail, KickMember, ReplyApply, Rename, UpdateAnnouncement, Max)
ENUM(eTitleType, i32, None, AddTitle, UpdateTitle, Max)

/// One cell of the titles panel. The last one is for adding a title.
struct RedefineDanceGroupTitle {
    bool isLastItem = false;
    bool isSelect = false;
    DanceGroupTitle titleInfo;
};

/// One row of a member picker.
class RedefineDanceGroupMember {
public:
    std::string danceGroupName;
    bool isSelect = false;
    DanceGroupMember memberInfo;
};

/// What the editor of titles opens with.
struct ParamAddTitle {
    eTitleType titleType = eTitleType::None;
    u32 titleId = 0;
};

/// A member as an avatar for a scene of the group.
struct DanceGroupPlayer {
    u32 roleId = 0;
    Sex_Type sexType = Sex_Type::Both;
    std::string roleName;
    u16 roleLevel = 0, roleVipLevel = 0;
    u8 modelIndex = 0;
    std::vector<u32> equipIdList;
    Vec3 spwanPosition{0};
};

/// The local player's dance group: its members, their titles and what officers do. Without a group, the queries return
/// false, 0, null or nothing. Members and titles are handed out as copies. GroupApplications, GroupFacilities, GuardianGod,
/// GroupBlessing and GroupElection have the rest.
///
/// Every reply is broadcast, whatever its code; the window that listens tells the code. What the player does or pages
/// through holds the wait mask until the reply, so no window raises one. The four queries that the modules also send by
/// themselves raise none: SearchDanceGroupById, SendMsgDanceGroupGetApplyList, SendMsgGetSacrificeInfo and SendMsgGetPrayInfo.
/// Changes to the group come as pushes, also those that the player has made.
class ClientDanceRegiment : public CSingleton<ClientDanceRegiment>, public IClentDataProcesser {
public:
    static constexpr u32 DanceGroupSceneID = 60001;
    static constexpr u32 Leader_TitleId = 1;
    static constexpr std::string_view titleIconPath = "Icon/title_icon_{0}";
    static constexpr i32 titleIconCount = 10;
    static constexpr std::string_view rewardGroupCSpriteName = "new/s_group_c_little";

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override { m_isShowKickedOutTips = false; }

    // ---- The group
    Shared<DanceGroupInfo> danceGroupInfo;
    bool IsJoinDanceGroup() const { return bool(danceGroupInfo); }
    const Shared<DanceGroupInfo>& CurrDanceGroupInfo() const { return danceGroupInfo; }
    u32 SelfDGID() const { return danceGroupInfo ? danceGroupInfo->BaseInfo.m_nID : 0; }
    std::string SelfDGName() const { return danceGroupInfo ? danceGroupInfo->BaseInfo.m_strName : std::string(); }
    const DanceGroupBaseInfo& Base() const; // An empty one without a group.
    void ClearDacneGroupData(); // The player is in none now.
    static std::string_view DanceGroupStageName();
    /// Tells the player, back in the main city, of being removed from the group while in its hall.
    void ShowKickedOutTips();

    // ---- Members
    const std::vector<DanceGroupMember>& Members() const;
    DanceGroupMember* Member(u32 roleId) const;
    Shared<DanceGroupMember> GetMember(u32 roleId) const;
    Shared<DanceGroupMember> LeaderInfo() const;
    bool ChechIsLeader(u32 roleId) const;
    bool IsLeader() const;
    void ResetCurrMembersContributionVal(); // A new week begins.
    i32 CurrMemberCount() const { return static_cast<i32>(Members().size()); }
    u32 MemberCountUpperLimit() const;
    u16 TitleMemberUpperLimit() const { return static_cast<u16>(MemberCountUpperLimit()); }
    static u32 GetMemberCountUpperLimitByLevel(u32 level);
    std::vector<DanceGroupMember> GetPostMemberListByTitleId(u32 titleId) const;
    std::vector<Shared<RedefineDanceGroupMember>> GetMemberList(bool isContainMine) const;
    std::vector<DanceGroupMember> GetOnLineMemberList() const; // Those who have contributed most come first.
    i32 GetJoinDanceGroupDurationById(u32 roleId) const; // In seconds.
    i32 GetSelfJoinDanceGroupDuration() const;
    static std::vector<DanceGroupPlayer> AllDGPlayerList(); // For scripts: the local player alone, as she looks now.

    // ---- Titles and rights
    std::vector<DanceGroupTitle> AllDanceGroupTitle;
    void RefreshTitleList();
    std::vector<RedefineDanceGroupTitle> GetTitleList();
    Shared<DanceGroupTitle> GetTitleInfoById(u32 titleId) const;
    Shared<DanceGroupTitle> GetTitleInfoFromAllDanceGroupById(u32 titleId) const;
    bool HasRight(u32 roleId, ePosJurisdiction right) const;
    bool SelfHasRight(ePosJurisdiction right) const;
    static u32 GetRightFromArrayDecimalism(const std::vector<i32>& rights);
    static u32 GetBinaryFromDecimalism(std::string_view rights);

    // ---- What officers do (GroupAdministration.cpp)
    void SendMsgDanceGroupRename(const std::string& name);
    void SendMsgDanceGroupUpdateAnnoncement(const std::string& text);
    void SendMsgDanceGroupAddTitle(const DanceGroupTitle& title); // The server gives the id.
    void SendMsgDanceGroupUpdateTitle(const DanceGroupTitle& title);
    void SendMsgDanceGroupRemoveTitle(u32 titleId);
    void SendMsgDanceGroupAssignTitle(u32 roleId, u32 titleId);
    void SendMsgDanceGroupKickMember(u32 roleId);
    void SendMsgDanceGroupChangeLeader(u32 roleId);
    void SendMsgDanceGroupDismiss();
    void SendMsgDanceGroupSendMail(const GameMsg_C2S_DanceGroup_SendMail& msg);
    void SendMsgDanceGroupChangedPhoto(bool isCustom); // The badge.

    bool ShowRedPoint(); // Any of the group's red dots.

private:
    void PushDanceGroupSyncInfoHandle(const GameMsg_S2C_DanceGroup_SyncInfo& msg);
    void RegisterGroupChanges();
    void OnMemberInfo(const GameMsg_S2C_DanceGroup_UpdateMemberInfo& msg);
    void OnMemberOut(const GameMsg_S2C_DanceGroup_NotifyMemberOut& msg);

    bool m_isShowKickedOutTips = false;
};

} // namespace ClientData
