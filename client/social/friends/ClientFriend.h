#pragma once
#include <deque>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/social/FriendRecords.h"
#include "client/role/others/Friends.h"
#include "client/role/others/ProfileRequest.h"
#include "client/ui/requests/TimedRequest.h"

namespace GMClient {
struct GameMsg_C2S_FindPlayer;
struct GameMsg_S2C_AcceptApplicationFail;
struct GameMsg_S2C_AcceptApplicationSuc;
struct GameMsg_S2C_FindPlayerRes;
struct GameMsg_S2C_GetRecommendFriendsResult;
struct GameMsg_S2C_MakeLikeOrDislike;
struct GameMsg_S2C_RefuseApplicaion;
} // namespace GMClient

ENUM(eMakePairType, u8, eMakePairType_Like, eMakePairType_Dislike)

enum class Sex_Type : int;

namespace ClientData {

/// The data module of friends, applications, the black list and recommended players.
class ClientFriend : public CSingleton<ClientFriend>, public IClentDataProcesser {
public:
    static constexpr Event<bool, std::string> Str_OnFriendApplyRes{"OnFriendApplyRes"};
    static constexpr Event<u32> Str_OnFriendAcceptApplySuc{"OnFriendAcceptApplySuc"};
    static constexpr Event<> Str_OnFriendAcceptApplyAll{"OnFriendAcceptApplyAll"};
    static constexpr Event<std::string> Str_OnFriendAcceptApplyFail{"OnFriendAcceptApplyFail"};
    static constexpr Event<bool, u32, std::string> Str_OnFriendRefuseApplyRes{"OnFriendRefuseApplyRes"};
    static constexpr Event<const std::vector<u32>&> Str_OnFriendRemoveRes{"OnFriendRemoveRes"};
    static constexpr Event<const GameMsg_S2C_FindPlayerRes&> Str_OnFriendFindPlayerRes{"OnFriendFindPlayerSuc"};
    static constexpr Event<> Str_OnRefreshAllPlayers{"OnRefreshAllPlayers"};
    static constexpr Event<const FriendList&> Str_OnFriendGetRecentlyDanceSuc{"OnFriendGetRecentlyDanceSuc"};
    static constexpr Event<std::string> Str_OnFriendGetRecentlyDanceFail{"OnFriendGetRecentlyDanceFail"};
    static constexpr Event<const GameMsg_S2C_GetRecommendFriendsResult&> Str_OnGetRecommendFriendsRes{"OnGetRecommendFriendsRes"};
    static constexpr Event<const GameMsg_S2C_MakeLikeOrDislike&> Str_OnMakeLikeOrDislike{"OnMakeLikeOrDislike"};
    static constexpr Event<u32> Str_OnFriendNotifyHasMakePair{"OnFriendNotifyHasMakePair"};
    // These three come before the lists change.
    static constexpr Event<const GameMsg_S2C_RefuseApplicaion&> Str_FriendApplyBoxWndRefuseRes{"FriendApplyBoxWndRefuseRes"};
    static constexpr Event<const GameMsg_S2C_AcceptApplicationSuc&> Str_FriendApplyBoxWndAccepySuc{"FriendApplyBoxWndAccepySuc"};
    static constexpr Event<const GameMsg_S2C_AcceptApplicationFail&> Str_FriendApplyBoxWndAccepyFail{
        "FriendApplyBoxWndAccepyFail"};
    static constexpr Event<u32> Str_CleanPrvChatDataCallback{"CleanPrvChatDataCallback"};
    static constexpr Event<> Str_FriendRemoveBlackListRes{"FriendRemoveBlackListRes"};
    static constexpr Event<u32> Str_ChangeCommentRes{"ChangeCommentRes"};
    /// The friends, the applicants or the blocked players have changed, or what one of them is like.
    static constexpr Event<> Str_OnListsChanged{"OnFriendListsChanged"};

    bool IsShowApplyWndFinishLoadingStage = false; // After the next loading, who waits for an answer is shown.
    Shared<FriendInfo> LoverFriend; // It is null until GetLoveFriendInfo has found one.
    std::deque<BasePlayerInfo> QueueRecommendFriend;

    void RegisterMessage() override;
    void ClearData() override;

    // Other features ask Friends.
    FriendList ListFriend() const { return Friends::ListFriend(); }
    FriendList ListFriendApply() const { return ListOf(m_DicApply); }
    FriendList ListBlackList() const { return ListOf(Friends::Singleton().m_DicBlackList); }
    FriendList GetFriendListBySex(Sex_Type type) const { return Friends::GetFriendListBySex(type); }
    static FriendList GetDanceGroupFriendInfo();
    Shared<FriendInfo> GetFriend(u32 roleID) const { return Friends::GetFriend(roleID); } // Both return null for anybody else.
    Shared<FriendInfo> GetFriendApply(u32 roleID) const { return IsFriendApplying(roleID) ? m_DicApply.at(roleID) : nullptr; }

    bool IsFriend(u32 roleID) const { return Friends::IsFriend(roleID); }
    bool IsFriendApplying(u32 roleID) const { return m_DicApply.contains(roleID); }
    bool IsInBlackList(u32 roleId) const { return Friends::IsInBlackList(roleId); }
    bool IsKnownOffline(u32 roleID) const { return Friends::IsKnownOffline(roleID); }
    bool NoneFriend() const { return Friends::Singleton().m_DicFriend.empty(); }
    bool FriendIsFull() const { return Friends::Singleton().m_DicFriend.size() >= Friends::MaxFriendNum; }
    bool BlackListIsFull() const { return Friends::BlackListIsFull(); }
    bool HasNotApplyFriends() const { return !m_DicApply.empty(); } // An application has not been answered.
    bool RefusedAsBlocked(u32 roleId) const { return Friends::RefusedAsBlocked(roleId); }
    void ClearApplyQueue() { m_applyQueue.clear(); }
    void FinishLoading(); // Shows who has asked for friendship meanwhile.

    // Requests. They tell the player their results, unless their event carries a code or a key.
    void FriendApply(u32 roleID, Sex_Type sexType, const std::string& roleName);
    void BatchFriendApply(const std::vector<u32>& idList);
    void FriendAcceptApply(u32 roleID);
    void FriendRefuseApply(u32 roleID);
    void FriendAcceptAll(bool isAccept);
    void FriendRemove(const std::vector<u32>& roleID);
    void FriendFindPlayer(const GameMsg_C2S_FindPlayer& msg);
    void GetRecentlyDance();
    void GetRecommendFriend(const CFindRecommondCondition& condition = {});
    void FriendMakeLikeOrDislike(eMakePairType type, u32 roleId);
    void SendMsgAddInBlackList(u32 roleId);
    void SendMsgRemoveBlackList(u32 roleId);
    void SendMsgChangeComment(u32 roldId, const std::string& commentName);
    void GetLoveFriendInfo(); // It ends with RefreshSocietyLoverList.

private:
    using Players = std::map<u32, Shared<FriendInfo>>;
    static FriendList ListOf(const Players& players);

    bool RefusedAsFull() const;
    Shared<FriendInfo> Befriend(const CFriendBaseInfo& record);
    void Forget(u32 roleId);
    void OnApplication(const CFriendBaseInfo& record, bool isNew);
    void OnFriendChanged(const CFriendBaseInfo& record);
    void AnnounceWaitingApplication();
    bool MayShowApplication(); // One that a round keeps back is shown after it.
    void ShowNextApplication();

    Players m_DicApply;
    std::deque<u32> m_applyQueue; // The applicants whom the application box has not shown yet.
    ProfileRequest m_lover;
    Modules::UI::TimedRequest m_fetchingMates;
};

} // namespace ClientData
