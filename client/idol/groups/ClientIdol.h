#pragma once
#include <set>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/idol/groups/IdolCompeteType.h"
#include "client/idol/groups/IdolGroups.h"
#include "client/protocol/idol/IdolRecords.h"

namespace GMClient {
struct GameMsg_S2C_Idol_BatchReplyApplyRes;
struct GameMsg_S2C_Idol_BattleInfoRes;
struct GameMsg_S2C_Idol_EventRewardRes;
struct GameMsg_S2C_Idol_ExchangeItemRes;
struct GameMsg_S2C_Idol_GetNoticeRewardRes;
struct GameMsg_S2C_Idol_NotifyApply;
struct GameMsg_S2C_Idol_NotifyChangeLeader;
struct GameMsg_S2C_Idol_NotifyMemberIn;
struct GameMsg_S2C_Idol_NotifyMemberOut;
struct GameMsg_S2C_Idol_ReceiveNoticeRes;
struct GameMsg_S2C_Idol_RenameRes;
struct GameMsg_S2C_Idol_ReplyApplyRes;
struct GameMsg_S2C_Idol_RoadEnterRes;
struct GameMsg_S2C_Idol_SyncGroupInfo;
struct GameMsg_S2C_Idol_SyncRoleInfo;
struct GameMsg_S2C_Idol_WorshipRes;
} // namespace GMClient

enum class MallCurrencyType : int;
enum class UIFlag : int;
enum class eDanceGameMode : i32;
struct Item_t_idolroad_chapter;
struct Item_t_notice;
struct Item_t_teambattle_reward;

namespace Modules::UI {
class UI_IdolGroupItem;
}
namespace Dance::MusicTool {
class MusicData;
}

namespace ClientData {

class OtherPlayerInfo;

/// What the client knows of the idols. Everybody reads it, and ClientIdol alone changes it.
struct IdolState {
    // The player and the group
    Shared<ClientIdolRoleInfo> m_roleInfo; // Null before the server has told it.
    Shared<ClientIdolGroupInfo> m_groupInfo; // Null without a group.
    Shared<IdolBaseInfo> old_BaseInfo, new_BaseInfo; // Before and after the last idol level-up; null before the first one.
    bool isUpgrade = false; // The last change of the idol's values raised the level.
    std::vector<IdolApplyInfo> CurrApplyList; // The applications to the player's group.
    OrderedMap<u32, Shared<IdolCombinationData>> dicOtherPlayerData; // How the members on a 3D stage look, by role id.
    bool m_isQuitGroup = false; // The player's own request to leave is on its way.
    bool m_isBeJoinedApplyGroup = false; // An application was accepted, and the group's record has not come yet.
    bool m_isBeRemovedGroup = false, m_isGroupDismiss = false; // A round or an idol room shows the group until it has ended.
    bool isIncludeMineWithGetGroup = true; // The next list of groups contains the player's own.

    bool isOtherSceneToIdolScene = false, isOtherSceneToIdolRoad = false; // After a dance the player returns there.

    // The weekly election
    EIdolBattleStage m_competeStage{},
        m_minebattleStage{}; // The server's stage, and the one that the player's group has reached.
    IdolCompeteType m_competeType{};
    u32 m_endTime = 0; // The end of the stage, in the server's time.
    bool m_isJoinCompete = false; // The player's group has signed up.
    std::vector<ClientIdolMusicInfo> m_competeMusicList;
    OrderedMap<u8, IdolBattleGroupInfo, OnRepeat::Reject> m_competeGroupDic; // By rank; kNotInPlayoff is outside the best.
    u8 m_mineGroupCompeteRank = 0;
    std::vector<ClientIdolPlayoffGroupInfo> m_playoffGroupList;
    bool m_isCanCompete = false; // The player's group may dance now.
    std::string cantCompeteHint; // Why it may not; empty if there is nothing to tell.
    bool m_isCompeteNotFinish = false; // It may dance, and has not danced every song yet.
    bool m_isGetCompeteMessage = false; // The election's state is known, and its countdown is watched.
    u32 m_refreshCount = 0; // Frames since the countdown was looked at.
    bool isDanceEndToCompetePanel = false; // The group has danced, so the election is asked for again.
    IdolBattleDebuff battleDebuff;
    bool isEnterSignUpWnd = false; // The player has seen that groups can sign up.
    bool isEnterCompeteWnd = false; // The player waits for the election's state, to go there.

    // Notices, the shop and the throne
    std::vector<IdolNotice> CurrNoticeList; // The highest id comes first.
    u8 CurrDayGotRewardCount = 0;
    i64 targetScore = 0, noticeScore = 0; // What a notice's dance has to reach, and what all dancers have reached.
    Shared<GMClient::IdolExchangeInfo> IdolExchangeInfo; // What the player has bought; null before the server has told it.
    u16 CurrExchangeId = 0; // The purchase that is on its way.
    Shared<IdolThroneInfo> throneInfo; // Null before it was asked for.

    // The idol road
    IdolRoleRoad IdolRoadInfo; // Until the server has told it, no event is finished and no energy is left.
    u32 CurIdolRoadEventID = 0; // The event of the waiting room that the player enters.
    u32 chapterID = 0, eventNum = 0; // The chapter's reward that is on its way.
};

/// The data module of the idols: the player's group, the weekly election, notices, the idol shop and the throne.
class ClientIdol : public CSingleton<ClientIdol>, public IClentDataProcesser, public IdolState {
public:
    // Events that carry a u32 first carry the result code.
    static constexpr Event<const Shared<ClientIdolGroupListInfo>&> msg_idolShowGroupMember{"msg_idolShowGroupMember"};
    static constexpr Event<u16, const std::vector<IdolGroupListInfo>&> msg_idolGetGroupListFinish{"msg_idolGetGroupListFinish"};
    static constexpr Event<Modules::UI::UI_IdolGroupItem*> msg_idolGroupItemClickedToApply{"msg_idolGroupItemClickedToApply"};
    static constexpr Event<u32, u32> msg_idolApplyGroupFinish{"msg_idolApplyGroupFinish"};
    static constexpr Event<u32, const std::vector<u32>&> msg_idolAutoApplyGroupFinish{"msg_idolAutoApplyGroupFinish"};
    static constexpr Event<u32, u32> msg_idolCancelApplyGroupFinish{"msg_idolCancelApplyGroupFinish"};
    static constexpr Event<u32> msg_idolCreateGroupFinish{"msg_idolCreateGroupFinish"};
    static constexpr Event<bool, const IdolGroupListInfo&> msg_idolSearchGroupFinish{"msg_idolSearchGroupFinish"};
    static constexpr Event<const GameMsg_S2C_Idol_RenameRes&> msg_idolRenameGroupFinish{"msg_idolRenameGroupFinish"};
    static constexpr Event<u32, u32> msg_idolChangeLeaderFinish{"msg_idolChangeLeaderFinish"};
    static constexpr Event<u32> msg_idolDismissGroupFinish{"msg_idolDismissGroupFinish"};
    static constexpr Event<u32, u32> msg_idolRemoveMemberFinish{"msg_idolRemoveMemberFinish"};
    static constexpr Event<> msg_idolGetApplyListFinish{"msg_idolGetApplyListFinish"};
    static constexpr Event<> msg_idolNotifyChangeLeader{"msg_idolNotifyChangeLeader"};
    static constexpr Event<> msg_idolBecomeNewLeader{"msg_idolBecomeNewLeader"};
    static constexpr Event<> msg_idolBeRemovedGroup{"msg_idolBeRemovedGroup"}; // Also after a dismissal.
    static constexpr Event<const GameMsg_S2C_Idol_ReplyApplyRes&> msg_idolReplyApplyFinish{"msg_idolReplyApplyFinish"};
    static constexpr Event<const GameMsg_S2C_Idol_BatchReplyApplyRes&> msg_idolBaatchReplyApplyFinish{
        "msg_idolBaatchReplyApplyFinish"};
    static constexpr Event<> msg_idolJoinApplyGroupFinish{"msg_idolJoinApplyGroupFinish"};
    static constexpr Event<u32> msg_idolQuitGroupFinish{"msg_idolQuitGroupFinish"};
    static constexpr Event<u32> msg_idolMemberOut{"msg_idolMemberOut"}; // It carries the role id, and comes before the change.
    static constexpr Event<> MsgGetCombinationOtherPlayerDataRes{"MsgGetCombinationOtherPlayerDataRes"};
    static constexpr Event<> Notify_idolRenameGroupFinish{"Notify_idolRenameGroupFinish"};
    static constexpr Event<> Notify_idolRefreshCharacterCount{"Notify_idolRefreshCharacterCount"};
    static constexpr Event<> Notify_idolMemberChanged{"Notify_idolMemberChanged"};
    static constexpr Event<> SetDefaultIdolIcon{"SetDefaultIdolIcon"};
    static constexpr Event<> Refresh_SelfIdolInfo{"Refresh_SelfIdolInfo"};
    static constexpr Event<> Notice_ApplyRes{"Notice_ApplyRes"};
    static constexpr Event<> MsgIdolLevelUpgrade{"MsgIdolLevelUpgrade"};

    static constexpr Event<u32> msg_idolSignUpCompeteFinish{"msg_idolSignUpCompeteFinish"};
    static constexpr Event<u32> msg_idolStartCompeteFinish{"msg_idolStartCompeteFinish"};
    static constexpr Event<u32> msg_idolStartPlayoffFinish{"msg_idolStartPlayoffFinish"};
    static constexpr Event<> msg_idolGetCompeteMessageFinish{"msg_idolGetCompeteMessageFinish"};
    static constexpr Event<> msg_idolGetCompeteMessageFailed{"msg_idolGetCompeteMessageFailed"};
    static constexpr Event<const std::vector<IdolBattleHistory>&> msg_idolSearchBattleGroupMessageFinish{
        "msg_idolSearchBattleGroupMessageFinish"};

    static constexpr Event<> MgsGetNoticeListRes{"MgsGetNoticeListRes"};
    static constexpr Event<const GameMsg_S2C_Idol_GetNoticeRewardRes&> MsgGetNoticeRewardRes{"MsgGetNoticeRewardRes"};
    static constexpr Event<const GameMsg_S2C_Idol_ReceiveNoticeRes&> IdolReceiveNoticeRes{"IdolReceiveNoticeRes"};
    static constexpr Event<> MsgGetExchangeListRes{"GetExchangeListRes"};
    static constexpr Event<> MsgExchangeRefreshRes{"ExchangeRefreshRes"};
    static constexpr Event<const GameMsg_S2C_Idol_ExchangeItemRes&, u16> MsgExchangeRes{"ExchangeRes"}; // With the offer's id.
    static constexpr Event<> MsgGetThroneChampionInfoRes{"GetThroneChampionInfoRes"};
    static constexpr Event<const GameMsg_S2C_Idol_WorshipRes&> MsgWorshipChampionRes{"WorshipChampionRes"};

    static constexpr Event<> Str_EnterIdolDanceRoom{
        "Str_EnterIdolDanceRoom"}; // The server admits the player to the event's room.
    static constexpr Event<> Str_RefreshIdolEventStartUI{"Str_RefreshIdolEventStartUI"};
    static constexpr Event<> Str_UseIdolEventSpeedUpSuccess{"Str_UseIdolEventSpeedUpSuccess"};
    static constexpr Event<> Str_GetIdolEventRewardSuccess{"Str_GetIdolEventRewardSuccess"};
    /// It tells the chapter, the number of events and what the player got.
    static constexpr Event<u32, u32, const std::vector<RewardItemElem>&> Str_GetIdolChapterSucess{"Str_GetIdolChapterSucess"};
    static constexpr Event<const Row<Item_t_idolroad_chapter>&> Str_RefreshIdolRoad{
        "Str_RefreshIdolRoad"}; // The chapter to show.

    static constexpr u16 maxRankShowCount = 16, competeSoundCount = 3;
    static constexpr u8 kNotInPlayoff = maxRankShowCount + 1; // The rank of a group that has not reached the last 16.
    enum eNoticeRedPointPos : u8 { None, Left, Right, Double };

    void RegisterMessage() override;
    void RemoveMessage() override;
    void ClearData() override;
    void ForgetRole() override { isEnterSignUpWnd = false; }
    void Update() override; // Asks for the election again when its stage has ended.

    // ---- The group

    bool IsHadGroup() const { return bool(m_groupInfo); }
    u32 mineGroupId() const { return m_groupInfo ? m_groupInfo->groupId : 0; }
    bool isLeader() const;
    bool IsShowApplyRedPoint() const { return IsHadGroup() && !CurrApplyList.empty(); }
    /// Returns how much of an idol level is done, with both numbers. The top level is full.
    static float GetExpBarValLevel(u32 level, u32 currExp, u32& currVal, u32& totalVal);

    // These raise the wait mask until the answer comes, which an event passes on.
    void SendMsgCreateGroup(const std::string& groupName);
    void SendMsgGetGroupList(u16 pageNum, EIdolGroupSearchType type);
    void BrowseGroups(bool isIncludeMine); // Begins a new list, which the requests for its further pages go on with.
    void SendMsgApplyGroup(u32 groupId);
    void SendMsgAutoApplyGroup();
    void SendMsgCancelApplyGroup(u32 groupId);
    void SendMsgSearchGroup(u32 groupId);
    void SendMsgGroupRename(const std::string& newGroupName);
    void SendMsgChangeLeader(u32 roleId);
    void SendMsgDismissGroup();
    void SendMsgRemoveMember(u32 roleId);
    void SendMsgGetApplyList();
    void SendMsgReplyApply(u32 roleId, bool isAllow);
    void SendMsgBatchReplyApply(bool isAllow);
    void SendMsgQuitGroup();
    static void SendMsgChangeGroupLogo(bool isCustom); // It has no answer.

    void ClearGroupMessage(); // After the player has left the group.
    void ForgetEndedGroup(); // In the city, if others have ended it for the player in a round or an idol room.
    /// Remembers the group's window or that of the idol road, which opens when the player is back in the city, or neither.
    void SetWayBack(UIFlag window);

    // ---- How the members look

    void ClearOtherPlayerInfo() { dicOtherPlayerData.Clear(); }
    void RemoveMemberOtherPlayerInfoById(u32 roleId) { dicOtherPlayerData.Remove(roleId); }
    /// While registered, the module stores the profiles that GetOtherPlayerInfoById has asked for.
    void RegisterGetOtherPlayerInfo();
    void UnRegisterGetOtherPlayerInfo();
    void GetOtherPlayerInfoById(u32 roleId);
    /// Returns the member's place in the practice room. The local player has place 1.
    u8 GetCombinationPosById(u32 roleId) const;
    static std::string GetCombinationPostName(i32 allCount, u8 index);
    std::string GetGetCombinationPostNameByRoleId(u32 roleId) const;

    // ---- The election (IdolElection.cpp)

    void SendMsgGetCompeteMessage();
    void EnterElection(); // Asks for it because the player wants to go there.
    void SetDanceEnd() { isDanceEndToCompetePanel = true; }
    /// The player looks at the challenges, so it is no news any more if groups can sign up.
    void NoteSignUpSeen() { isEnterSignUpWnd |= m_isGetCompeteMessage && m_competeType == IdolCompeteType::SignUp; }
    void SendMsgSignUpCompeteMessage();
    void SendMsgStartCompeteMessage(u32 musicId);
    void SendMsgStartPlayoffMessage();
    void SendMsgSearchBattleGroupMessage(const std::vector<u32>& battleGroupList, EIdolBattleStage stage);

    static IdolCompeteType BattleStage2CompeteType(EIdolBattleStage preStage, EIdolBattleStage currentStage);
    static EIdolBattleStage CompeteType2BattleStage(IdolCompeteType type);
    u32 remainTime() const;
    bool isEndTimeTrue() const;
    const IdolBattleGroupInfo* mineCompeteGroupMessage() const { return m_competeGroupDic.Find(m_mineGroupCompeteRank); }
    u32 GetPlayoffCount() const; // How often the group has danced in this stage.
    i32 GetPlayoffGroupCount(EIdolBattleStage stage) const;
    static Rows<Item_t_teambattle_reward> GetRewardPreviewList(IdolCompeteType type);
    bool IsConsecutiveWin(u32 idolID, std::string& iconName) const;
    void ShowDebuffTipsUI(u32 idolID) const;
    void SetCantCompete(std::string_view reason); // The key of a text.
    static std::string GetPlayoffDanceStartAnimationName(i32 allCount, i32 index);
    bool IsShowCompeteRedPoint() const;

    // ---- Notices, the shop and the throne (IdolCareer.cpp)

    void SendMsgGetNoticeList();
    void SendMsgGetNoticeReward(u16 noticeId);
    void SendMsgIdolReceiveNotice(u16 noticeId);
    void SendMsgGetExchangeInfo(Callback<> onArrived = {});
    void SendMsgExchangeRefresh();
    void SendMsgExchange(u16 exchangeID);
    void SendMsgGetThroneChampionInfo();
    void SendMsgWorshipChampion(u32 roleId);
    void SetTargetScore(i64 score) { targetScore = score; }
    void SetNoticeScore(i64 score) { noticeScore = score; }

    i32 CurrNoticeCount() const { return static_cast<i32>(CurrNoticeList.size()); }
    bool HadGotAllNoticeReward() const; // Despite its name: whether more rewards can be had today.
    bool HasExtractRewardNotice() const;
    bool IsShowNoticeRedPoint() const { return IsHadGroup() && HadGotAllNoticeReward() && HasExtractRewardNotice(); }
    /// Returns on which sides of a notice others have a reward waiting.
    eNoticeRedPointPos CheckNoticeRedPointById(u32 id) const;
    void SetNoticeFinishStatusById(u32 id);
    void RemoveFinishNotice();
    static i32 GetNoticeScore(i32 targetLevel, u8 diffLevel, i32 mode, const Dance::MusicTool::MusicData& musicData);
    /// A notice that leaves its mode, level or grade open has no target.
    static i32 TargetOf(const Item_t_notice& notice, const Dance::MusicTool::MusicData& musicData);
    /// Finds the target of a notice's dance. Whoever was invited has not chosen the notice, and may have looked at others.
    void FindTargetScore(u32 song, i32 level, eDanceGameMode mode, const Dance::MusicTool::MusicData& musicData);
    const std::vector<u32>& refreshExchangePrices() const { return m_refreshExchangePrices; }
    MallCurrencyType refreshCurrencyType() const { return m_refreshCurrencyType; }
    static std::string GetCurrWeekSeequallyonRange();

    // ---- The idol road (IdolRoad.cpp)

    void SendMsgIdolEnterRoom(u32 m_nEventID);
    void SetRoadEvent(u32 eventID) { CurIdolRoadEventID = eventID; } // For a room to which somebody invites the player.
    void SendMsgIdolStartDance();
    void SendMsgUseIdolEventSpeedUp(u32 itemID, u32 eventID);
    void SendMsgIdolRoadReward(u32 chapter, u32 finishedEvents);
    void SendMsgGetIdolEventReward();
    void GetIdolEventReward(); // Takes the reward that the server sends by itself after a dance.
    void SendMsgBuyIdolEnergy(u8 buyCount);

    bool HasDoneEvent(u32 eventID) const { return std::ranges::count(IdolRoadInfo.m_setFinishEvent, eventID) > 0; }
    u32 GetFinishedEventCountByID(u32 chapter) const;
    static u32 GetEventCountByID(u32 chapter); // Despite its name: the number of levels.
    /// Returns whether a chapter that opens another one is finished. Both arguments are switches.
    static bool isHaveDoneAll(bool open, u32 curChapterId);
    /// Returns the mean idol level of the player's group, or 0 without one.
    u32 MeanIdolLevel() const;
    /// Returns whether the event that was begun last still takes its time.
    bool IsEventRunning() const;

private:
    void ReadRefreshPrices();
    void RegisterPushes();
    void UpdateBaseInfo(const IdolBaseInfo& baseInfo);
    void NotifyApply(const GameMsg_S2C_Idol_NotifyApply& msg);
    void NotifyChangeLeader(const GameMsg_S2C_Idol_NotifyChangeLeader& msg);
    void NotifyDismiss();
    void NotifyMemberIn(const GameMsg_S2C_Idol_NotifyMemberIn& msg);
    void NotifyMemberOut(const GameMsg_S2C_Idol_NotifyMemberOut& msg);
    void EndGroup(std::string_view news);
    void SyncGroupInfo(const GameMsg_S2C_Idol_SyncGroupInfo& msg);
    void SyncRoleInfo(const GameMsg_S2C_Idol_SyncRoleInfo& msg);
    void AddOwnLook();
    void GetOtherPlayerInfoByIdRes(const Shared<OtherPlayerInfo>& otherInfo);
    void OnGetCompeteMessageResultHandle(const GameMsg_S2C_Idol_BattleInfoRes& reply);
    bool TakeElection(const GameMsg_S2C_Idol_BattleInfoRes& reply);
    void TakePlayoffGroups(const std::vector<IdolBattleGroupStage>& bracket);
    std::string_view ReasonNotToCompete() const;
    void RegisterRoad();
    void OnRoadEnter(const GameMsg_S2C_Idol_RoadEnterRes& reply);
    void OnEventReward(const GameMsg_S2C_Idol_EventRewardRes& reply);
    void OnExchangeResHandle(const GameMsg_S2C_Idol_ExchangeItemRes& reply);

    std::vector<u32> m_refreshExchangePrices;
    MallCurrencyType m_refreshCurrencyType{};
    Lifetime m_hearingProfiles;
    std::set<u32> m_askedProfiles;
};

} // namespace ClientData
