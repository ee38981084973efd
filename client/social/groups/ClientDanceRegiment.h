#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {
struct GameMsg_S2C_DanceGroup_NotifyMemberOut;
struct GameMsg_S2C_DanceGroup_NotifyUpdateFacility;
struct GameMsg_S2C_DanceGroup_SyncFacility;
struct GameMsg_S2C_DanceGroup_SyncInfo;
struct GameMsg_S2C_DanceGroup_UpdateMemberInfo;
} // namespace GMClient

namespace ClientData {

ENUM(ePosJurisdiction, i32, None = -1, UpdateTitle, AssignTitle, SendMail, KickMember, ReplyApply, Rename, UpdateAnnouncement,
     Max)
ENUM(eBaseBuildType, i32, BaseBuild, FosterTree, CleanHotSpring, ThrowSoap, PickUpSoap)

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

/// The local player's dance group. Without a group, the queries return false, 0, null or nothing. Members and titles are
/// handed out as copies.
/// TODO(social): The other requests, applications, votes, the guardian god's rites, the blessing, the hall's avatars and the red
/// dots.
class ClientDanceRegiment : public CSingleton<ClientDanceRegiment>, public IClentDataProcesser {
public:
    static constexpr u32 DanceGroupSceneID = 60001;
    static constexpr u32 Leader_TitleId = 1;

    Shared<DanceGroupInfo> danceGroupInfo;
    std::vector<DanceGroupTitle> AllDanceGroupTitle;
    // What the player has done today
    bool CanSign = true;
    u8 BuildCount = 0, TreeGrowCount = 0, SpringCleanCount = 0, ThrowSoapCount = 0, PickUpSoapCount = 0;

    void RegisterMessage() override;
    void ClearData() override;

    bool IsJoinDanceGroup() const { return bool(danceGroupInfo); }
    const Shared<DanceGroupInfo>& CurrDanceGroupInfo() const { return danceGroupInfo; }
    u32 SelfDGID() const { return danceGroupInfo ? danceGroupInfo->BaseInfo.m_nID : 0; }
    std::string SelfDGName() const { return danceGroupInfo ? danceGroupInfo->BaseInfo.m_strName : std::string(); }
    /// The answer is broadcast as CreateDanceGroupRes, and the new group comes in a push.
    void CreateDanceGroup(const std::string& name);
    void ClearDacneGroupData() { danceGroupInfo = nullptr; }
    static std::string_view DanceGroupStageName();
    /// Tells the player, back in the main city, of being removed from the group while in its hall.
    void ShowKickedOutTips();

    // Members
    Shared<DanceGroupMember> LeaderInfo() const;
    bool ChechIsLeader(u32 roleId) const;
    bool IsLeader() const;
    i32 CurrMemberCount() const { return static_cast<i32>(Members().size()); }
    u32 MemberCountUpperLimit() const;
    u16 TitleMemberUpperLimit() const { return static_cast<u16>(MemberCountUpperLimit()); }
    static u32 GetMemberCountUpperLimitByLevel(u32 level);
    std::vector<DanceGroupMember> GetPostMemberListByTitleId(u32 titleId) const;
    std::vector<Shared<RedefineDanceGroupMember>> GetMemberList(bool isContainMine) const;
    std::vector<DanceGroupMember> GetOnLineMemberList() const; // Those who have contributed most come first.

    // Titles and rights
    void RefreshTitleList();
    std::vector<RedefineDanceGroupTitle> GetTitleList();
    Shared<DanceGroupTitle> GetTitleInfoById(u32 titleId) const;
    Shared<DanceGroupTitle> GetTitleInfoFromAllDanceGroupById(u32 titleId) const;
    bool HasRight(u32 roleId, ePosJurisdiction right) const;
    static u32 GetRightFromArrayDecimalism(const std::vector<i32>& rights);
    static u32 GetBinaryFromDecimalism(std::string_view rights);

    static i32 GetMaxCount(eBaseBuildType type); // How often the player's VIP level allows it each day.

private:
    const std::vector<DanceGroupMember>& Members() const;
    DanceGroupMember* Member(u32 roleId) const;
    void PushDanceGroupSyncInfoHandle(const GameMsg_S2C_DanceGroup_SyncInfo& msg);
    void OnMemberInfo(const GameMsg_S2C_DanceGroup_UpdateMemberInfo& msg);
    void OnMemberOut(const GameMsg_S2C_DanceGroup_NotifyMemberOut& msg);
    void OnFacilityCounts(const GameMsg_S2C_DanceGroup_SyncFacility& msg);
    void OnFacilityUpdate(const GameMsg_S2C_DanceGroup_NotifyUpdateFacility& msg);
    void RegisterGroupChanges();

    bool isShowKickedOutTips = false;
};

} // namespace ClientData
