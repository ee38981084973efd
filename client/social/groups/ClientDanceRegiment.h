#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupRecords.h"

struct Item_t_dance_company_tree;

namespace GMClient {
struct GameMsg_C2S_DanceGroup_SendMail;
struct GameMsg_S2C_DanceGroup_NotifyMemberOut;
struct GameMsg_S2C_DanceGroup_NotifyUpdateFacility;
struct GameMsg_S2C_DanceGroup_RequestVotesRes;
struct GameMsg_S2C_DanceGroup_SyncFacility;
struct GameMsg_S2C_DanceGroup_SyncInfo;
struct GameMsg_S2C_DanceGroup_UpdateMemberInfo;
struct GameMsg_S2C_GodBless_SyncCancel;
struct GameMsg_S2C_GodBless_SyncInfo;
} // namespace GMClient

namespace ClientData {

class ClientItemData;
struct GodFetaSettlement;

ENUM(
    ePosJurisdiction, i32, None = -1, UpdateTitle, AssignTitle, SendMail, KickMember, ReplyApply, Rename, UpdateAnnouncement, Max)
ENUM(eBaseBuildType, i32, BaseBuild, FosterTree, CleanHotSpring, ThrowSoap, PickUpSoap)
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

/// The god and the stage at the start of a rite dance.
struct GodFeteStart {
    u32 godId = 0;
    u32 stageId = 0;

    bool CheckIsNewGod(u32 god) const { return god != godId; }
    bool CheckIsNewStage(u32 stage) const { return stage != stageId; }
    bool CheckIsCurrGodLastStage() const;
};

/// The local player's dance group. Without a group, the queries return false, 0, null or nothing. Members and titles are
/// handed out as copies.
///
/// Every reply is broadcast, whatever its code; the window that listens tells the code. What the player does or pages
/// through holds the wait mask until the reply, so no window raises one. The four queries that the module also sends by
/// itself raise none: SearchDanceGroupById, SendMsgDanceGroupGetApplyList, SendMsgGetSacrificeInfo and SendMsgGetPrayInfo.
/// Changes to the group come as pushes, also those that the player has made.
class ClientDanceRegiment : public CSingleton<ClientDanceRegiment>, public IClentDataProcesser {
public:
    using Items = std::vector<Shared<ClientItemData>>;

    static constexpr u32 DanceGroupSceneID = 60001;
    static constexpr u32 Leader_TitleId = 1;
    static constexpr std::string_view titleIconPath = "Icon/title_icon_{0}";
    static constexpr i32 titleIconCount = 10;
    static constexpr std::string_view rewardGroupCSpriteName = "new/s_group_c_little";
    /// The extra value of the room parameters with which a rite dance returns to the hall.
    static constexpr std::string_view OpenFetaStartWnd = "OpenFetaStartWnd";
    static constexpr i32 FetaRankPerPageCount = 20;
    static constexpr i32 DanceGroupList_PerPageCount = 6;
    static constexpr i32 ApplyUpperLimit = 5;

    static constexpr Event<bool> Str_DGQuickApplyShowOrHide{"Str_DGQuickApplyShowOrHide"}; // Applicants wait for the player.

    void RegisterMessage() override;
    void ClearData() override;

    // ---- The group
    Shared<DanceGroupInfo> danceGroupInfo;
    bool IsJoinDanceGroup() const { return bool(danceGroupInfo); }
    const Shared<DanceGroupInfo>& CurrDanceGroupInfo() const { return danceGroupInfo; }
    u32 SelfDGID() const { return danceGroupInfo ? danceGroupInfo->BaseInfo.m_nID : 0; }
    std::string SelfDGName() const { return danceGroupInfo ? danceGroupInfo->BaseInfo.m_strName : std::string(); }
    void ClearDacneGroupData() { danceGroupInfo = nullptr; }
    static std::string_view DanceGroupStageName();
    /// Tells the player, back in the main city, of being removed from the group while in its hall.
    void ShowKickedOutTips();

    // ---- Members
    Shared<DanceGroupMember> GetMember(u32 roleId) const;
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
    i32 GetJoinDanceGroupDurationById(u32 roleId) const; // In seconds.
    i32 GetSelfJoinDanceGroupDuration() const;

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

    // ---- Other groups, and the player's way into one and out of it (GroupApplications.cpp)
    i32 DanceGroupList_CurrPage = 0, DanceGroup_CurrApplyCount = 0, DanceGroup_TotalCount = 0; // From the latest list.
    void GetDanceGroupList(i32 page);
    i32 CurrTotalPages() const; // The highest page with groups on it, from 0.
    void SearchDanceGroupById(u32 id);
    void ApplyDanceGroup(const DanceGroupListInfo& group);
    void CancelApplyDanceGroup(const DanceGroupListInfo& group);
    void GetSelfApplyList();
    const std::vector<DanceGroupListInfo>& SelfApplyGroupList() const { return m_selfApplyList; }
    i32 ApplyDanceGroupCount() const { return static_cast<i32>(m_selfApplyList.size()); }
    bool CanApply() const { return ApplyDanceGroupCount() < ApplyUpperLimit; }
    void CreateDanceGroup(const std::string& name);
    void SendMsgQuitDanceGroup();

    // ---- Applications to the player's group (GroupApplications.cpp)
    std::vector<DanceGroupApplyInfo> DanceGroupApplyInfoList;
    void SendMsgDanceGroupGetApplyList();
    void SendMsgDanceGroupReplyApply(u32 roleId, bool isAllowed);
    void SendMsgDanceGroupBatchReplyApply(bool isAllowed);
    void SendMsgGetApplySetting();
    void SendMsgDanceGroupUpdateApplySetting(EDanceGroupApplyType type, u16 level);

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

    // ---- What members do each day (GroupFacilities.cpp)
    bool CanSign = true;
    u8 BuildCount = 0, TreeGrowCount = 0, SpringCleanCount = 0, ThrowSoapCount = 0, PickUpSoapCount = 0;
    u8 GetFacilityCountByBuildType(eBaseBuildType type) const;
    static i32 GetMaxCount(eBaseBuildType type); // How often the player's VIP level allows it each day.
    static i32 BuildMaxCount() { return GetMaxCount(eBaseBuildType::BaseBuild); }
    static i32 TreeGrowMaxCount() { return GetMaxCount(eBaseBuildType::FosterTree); }
    static i32 SpringCleanMaxCount() { return GetMaxCount(eBaseBuildType::CleanHotSpring); }
    // There is an attempt left, and the player can pay for one of the ways to do it.
    bool IsCanBuildBase() const;
    bool IsCanCultivateTree() const;
    bool IsCanCleanHotSpring() const;
    void SendMsgUpdateFacility(eBaseBuildType type, u8 option); // The option is a key of t_dance_company_facilities.
    void SengMsgDanceGroupSign();
    static Items GetDanceGroupCardData(); // The rewards for signing.
    void SendMsgDrawLots(u8 count);
    void SendMsgThrowSoap(u8 level, const std::string& content);
    void SendMsgPickUpSoap();

    std::vector<DanceGroupRecord> DanceGroupRecordList; // What has happened in the group, newest first.
    void GetEventList();

    // ---- Levels of the facilities: what a level takes in all, and how far the group is in its own
    static u32 GetUpLevelNeedBuildValByLevel(u32 level);
    static u32 GetTreeUpLevelNeedCultureValByLevel(u32 level);
    static u32 GetHotSpringUpLevelNeedCleanValByLevel(u32 level);
    u32 CurrUpLevelNeedBuildVal() const;
    u32 CurrTreeUpLevelNeedCultureVal() const;
    u32 CurrHotSpringUpLevelNeedCleanVal() const;
    u32 CurrLevelBuildVal() const;
    u32 CurrTreeLevelCultureVal() const;
    u32 CurrHotSpringLevelCleanVal() const;

    // ---- Rewards of the tree for the player's sex
    static Items GetRewardListByTreeLevel(const Item_t_dance_company_tree& level);
    static u32 GetTreeRewardUnlockLevelById(const ClientItemData& item); // 1 when no level gives it.
    Items AllTreeRewardDataList() const; // From the group's level up, each once.
    std::vector<u32> AllTreeRewardIdList() const;

    // ---- The vote for a new leader (GroupElection.cpp)
    /// Ends with Str_DanceGroupRequestVote. An answer is good for five minutes unless a new one is forced.
    void DanceGroupRequestVote(bool isForced);
    void SendMsgVote(u32 roleId);

    // ---- The guardian god (GroupGod.cpp)
    Shared<GodSacrificeInfo> CurrGodSacrificeInfo;
    u8 GodSacrificeBuyCount = 0, GodSacrificeLeftCount = 0; // Attempts at the rite.
    bool HasGodFetaTimes() const { return GodSacrificeLeftCount != 0; }
    i32 TimeLimit() const; // Whoever has been a member for no longer may neither pray nor dance in the rite.
    void SendMsgAddGodExp(u32 itemId, u8 count);
    void SendMsgGodUpgrade();
    void SendMsgGetSacrificeInfo();
    void SendMsgGod_BuySacrificeCount(); // Ends with Str_BuyFetaTimesRes on success; a refusal is told here.
    void SendMsgGod_Sacrifice(u16 stageId, bool isQuick);

    std::vector<SacrificeRankInfo> StageRankList;
    bool hadFetaCurrStage = false;
    void SendMsg_GetStageRank(u16 stageId);

    std::vector<SacrificeRankInfo> CurrSacrificeRankList; // One page.
    u16 mySelfRank = 0;
    i32 CurrFetaRankPage = 0, TotalFetaRankCount = 0;
    void SendMsg_GetSacrificeRank(u16 page);
    i32 FetaRankTotakPages() const; // The highest page with rows on it, from 0.

    Shared<GodFetaSettlement> tmpGodFetaSettlement; // The progress of the running rite dance, for its settlement.
    void CreateTmpGodFetaSettlement();
    Shared<GodFeteStart> FeteStartTmpData;
    void RefreshGodFeteStart(u32 godId, u32 stageId) { FeteStartTmpData = MakeShared<GodFeteStart>(godId, stageId); }
    void ClearFeteStartTmpData() { FeteStartTmpData = nullptr; }
    /// Shows what a completed stage has brought. During a dance that waits until the hall opens again.
    void ShowStageReward();

    std::vector<u32> CurrPrayRoleIdList; // Who has prayed today.
    bool NowCanPay = false; // The player may pray now.
    void SendMsgGetPrayInfo();
    void SendMsgGodPray(u8 prayId);

    // ---- The blessing ceremony (GroupBlessing.cpp)
    u32 currBlessMusicId = 0, currBlessGodId = 0, currBlessPoint = 0;
    u16 currBlessGodLv = 0;
    const std::map<u32, u8>& CurrBlessData() const { return m_dicBless; } // Places by role id.
    void AddBleePosData(u32 roleId, u8 blessPos) { m_dicBless.try_emplace(roleId, blessPos); } // Who has a place keeps it.
    void RemoveBlessData(u32 roleId) { m_dicBless.erase(roleId); }
    void ClearBlessData() { m_dicBless.clear(); }
    bool GetDancePosIsHaveRole(u8 pos) const;
    std::optional<u8> GetBlessPosDataByRoleId(u32 roleId) const;
    bool CheckIsBlessingByRoleId(u32 roleId) const { return m_dicBless.contains(roleId); }
    std::optional<u8> RandomPosIndex() const; // A free place.
    bool CheckContainBlessBagIndex(u8 bag) const { return std::ranges::count(m_currBlessBagIndexList, bag) != 0; } // From 1.
    void RemoveBlessBagIndex(u8 bag) { std::erase(m_currBlessBagIndexList, bag); }
    void ClearBlessBagIndex() { m_currBlessBagIndexList.clear(); }

    // ---- Red dots (GroupRedDots.cpp)
    bool ShowRedPoint(); // Any of those below.
    bool CanBuildBase() const;
    bool HavePlayersInAskList(); // It also broadcasts its answer.
    bool CanCard() const { return CanSign && IsJoinDanceGroup(); }
    bool CanGrowTree() const { return IsCanCultivateTree(); }
    bool CanCleanSpring() const { return IsCanCleanHotSpring(); }
    static bool CanPrayByGold();
    static bool CanPrayByPt();
    bool CanPray() const;
    bool CanFeta() const;
    static bool HasPearls(); // The player can offer them to the god.

private:
    const std::vector<DanceGroupMember>& Members() const;
    DanceGroupMember* Member(u32 roleId) const;
    const DanceGroupBaseInfo& Base() const; // An empty one without a group.

    void PushDanceGroupSyncInfoHandle(const GameMsg_S2C_DanceGroup_SyncInfo& msg);
    void RegisterGroupChanges();
    void RegisterApplications();
    void RegisterFacilities();
    void RegisterGod();
    void RegisterBlessing();
    void OnMemberInfo(const GameMsg_S2C_DanceGroup_UpdateMemberInfo& msg);
    void OnMemberOut(const GameMsg_S2C_DanceGroup_NotifyMemberOut& msg);
    void OnFacilityCounts(const GameMsg_S2C_DanceGroup_SyncFacility& msg);
    void OnFacilityUpdate(const GameMsg_S2C_DanceGroup_NotifyUpdateFacility& msg);
    void RemoveApplyInfoById(u32 roleId);
    void RequestVoteRes(const GameMsg_S2C_DanceGroup_RequestVotesRes& votes);
    void GetGodRedPointDatal();
    void RefrenSacrificeInfo(const GodSacrificeInfo& info);
    void OnBlessPositions(const GameMsg_S2C_GodBless_SyncInfo& msg);
    void OnBlessLeft(const GameMsg_S2C_GodBless_SyncCancel& msg);

    bool m_isShowKickedOutTips = false;
    std::vector<DanceGroupListInfo> m_selfApplyList; // The groups that the player has applied to.
    std::vector<DanceGroupMember> m_voteInfoList;
    u32 m_votedFor = 0, m_voteOpenTime = 0;
    i64 m_votesFetched = 0;
    std::map<u32, u8> m_dicBless;
    std::vector<u8> m_currBlessBagIndexList;
    std::vector<RewardItemElem> m_stageReward; // The player has yet to see it.
};

} // namespace ClientData
