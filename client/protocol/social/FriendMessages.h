/*
 * Defines the messages about friends: applications and their answers, removal, searching and
 * recommending players, likes, the blacklist and remarks. A request usually names a player by role
 * id alone, while messages about someone who becomes a friend bring a whole CFriendBaseInfo,
 * enough to show him without asking again. Outcomes come in several shapes: a ResultMsg, a code
 * with a text or data, or separate messages for success and failure. A handler therefore has to
 * follow the shape of its own message.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/social/FriendRecords.h"

namespace GMClient {

// The ids count up from 2304, so MSG_S2C_FriendList is 2305. Their order is part of the protocol;
// inserting one shifts those that follow.
ENUM(FriendMsgType, u16, MSG_Friend_MsgBegin = 2304, MSG_S2C_FriendList, MSG_S2C_FriendApplicationList, MSG_C2S_FriendApplication,
    MSG_S2C_FriendApplicationForward, MSG_S2C_FriendApplication, MSG_C2S_BatchFriendApplication, MSG_S2C_BatchFriendApplication,
    MSG_C2S_AcceptApplication, MSG_S2C_AcceptApplicationSuc, MSG_S2C_AcceptApplicationFail, MSG_S2C_NotityHasBeenAccepted,
    MSG_C2S_RefuseApplication, MSG_S2C_RefuseApplication, MSG_S2C_BeRefuseApplication, MSG_C2S_RemoveFriend, MSG_S2C_RemoveFriend,
    MSG_S2C_HasBeenRemovedFriend, MSG_C2S_FindPlayer, MSG_S2C_FindPlayerRes, MSG_C2S_GetRecentlyDanceMate,
    MSG_S2C_GetRecentlyDanceMateSuc, MSG_S2C_GetRecentlyDanceMateFail, MSG_S2C_UpdateFriendInfo, MSG_C2S_GetRecommendFriends,
    MSG_S2C_GetRecommendFriendsResult, MSG_C2S_MakeLikeOrDislike, MSG_S2C_MakeLikeOrDislike, MSG_S2C_NotityHasMakePair,
    MSG_C2S_BatchReplyApplication, MSG_S2C_BatchReplyApplicationRes, MSG_S2C_SyncBlacklist, MSG_C2S_AddBlacklist,
    MSG_S2C_AddBlacklistRes, MSG_S2C_NotifyAddBlacklist, MSG_C2S_RemoveBlacklist, MSG_S2C_RemoveBlacklistRes,
    MSG_C2S_ChangeComment, MSG_S2C_ChangeCommentRes)

struct CFindPlayerCondition {
    // Says which of the fields below the search goes by; the default is the role id. All of them
    // are recorded whatever the type, so the unused ones travel with their defaults.
    eFindFriendType m_nType{};
    u32 m_nRoleId{};
    std::string m_strRoleName;
    u8 m_nSex{};
    FIELDS(m_nType, m_nRoleId, m_strRoleName, m_nSex)
};

struct GameMsg_S2C_FriendList : ServerMsg<FriendMsgType::MSG_S2C_FriendList> {
    std::vector<CFriendBaseInfo> m_ListFriend;
    FIELDS(m_ListFriend)
};

// Has the same layout as the friend list; the message id alone tells applicants from friends.
struct GameMsg_S2C_FriendApplicationList : ServerMsg<FriendMsgType::MSG_S2C_FriendApplicationList> {
    std::vector<CFriendBaseInfo> m_ListFriend;
    FIELDS(m_ListFriend)
};

struct GameMsg_C2S_FriendApplication : ClientMsg<FriendMsgType::MSG_C2S_FriendApplication> {
    u32 m_RoleID{};
    FIELDS(m_RoleID)
};

struct GameMsg_S2C_FriendApplicationForward : ServerMsg<FriendMsgType::MSG_S2C_FriendApplicationForward> {
    CFriendBaseInfo m_friendInfo;
    FIELDS(m_friendInfo)
};
// The id lacks the Res of the struct's name. The role id comes back with the result, so the answer
// can be matched to one of several applications.
struct GameMsg_S2C_FriendApplicationRes : ServerMsg<FriendMsgType::MSG_S2C_FriendApplication> {
    u32 m_nRoleID{};
    u16 m_nResult{};
    std::string m_strResult; // a text key
    FIELDS(m_nRoleID, m_nResult, m_strResult)
};

struct GameMsg_C2S_BatchFriendApplication : ClientMsg<FriendMsgType::MSG_C2S_BatchFriendApplication> {
    std::vector<u32> m_listRoleID;
    FIELDS(m_listRoleID)
};
// Says no more than that the batch was answered: there is neither a result nor a list of the ids
// concerned.
struct GameMsg_S2C_BatchFriendApplication : ServerMsg<FriendMsgType::MSG_S2C_BatchFriendApplication> {
    NO_FIELDS
};

struct GameMsg_C2S_AcceptApplication : ClientMsg<FriendMsgType::MSG_C2S_AcceptApplication> {
    u32 m_RoleID{};
    FIELDS(m_RoleID)
};
// Success and failure are separate messages here, so neither has a result code. This one brings
// the new friend's record.
struct GameMsg_S2C_AcceptApplicationSuc : ServerMsg<FriendMsgType::MSG_S2C_AcceptApplicationSuc> {
    CFriendBaseInfo m_FriendInfo;
    FIELDS(m_FriendInfo)
};
// Has the text alone, without a role id, so it does not tell which application failed.
struct GameMsg_S2C_AcceptApplicationFail : ServerMsg<FriendMsgType::MSG_S2C_AcceptApplicationFail> {
    std::string m_StrRes;
    FIELDS(m_StrRes)
};

// The struct is spelled Notify and its id Notity, so a search for one misses the other.
struct GameMsg_S2C_NotifyHasBeenAccepted : ServerMsg<FriendMsgType::MSG_S2C_NotityHasBeenAccepted> {
    CFriendBaseInfo m_FriendInfo;
    FIELDS(m_FriendInfo)
};

struct GameMsg_C2S_RefuseApplication : ClientMsg<FriendMsgType::MSG_C2S_RefuseApplication> {
    u32 m_RoleID{};
    FIELDS(m_RoleID)
};

struct GameMsg_S2C_RefuseApplicaion : ServerMsg<FriendMsgType::MSG_S2C_RefuseApplication> {
    u32 m_nRoleID{};
    u16 m_nResult{};
    std::string m_strResult;
    FIELDS(m_nRoleID, m_nResult, m_strResult)
};

struct GameMSG_S2C_BeRefuseApplication : ServerMsg<FriendMsgType::MSG_S2C_BeRefuseApplication> {
    u32 m_nRefuseRoleID{};
    std::string m_strRefuseRoleName;
    NAMES_AND_FIELDS((m_strRefuseRoleName), m_nRefuseRoleID, m_strRefuseRoleName)
};

struct GameMsg_C2S_RemoveFriend : ClientMsg<FriendMsgType::MSG_C2S_RemoveFriend> {
    std::vector<u32> m_listRoleID;
    // Takes a list even for a single friend. The vector is moved in, and without an argument the
    // list is empty.
    explicit GameMsg_C2S_RemoveFriend(std::vector<u32> roleIds = {}) : m_listRoleID(std::move(roleIds)) {}
    FIELDS(m_listRoleID)
};
struct GameMsg_S2C_RemoveFriend : ServerMsg<FriendMsgType::MSG_S2C_RemoveFriend> {
    // The ids are listed again, so the friends can be taken out from the answer without keeping
    // the request.
    std::vector<u32> m_listTargetID;
    FIELDS(m_listTargetID)
};

struct GameMsg_S2C_HasBeenRemovedFriend : ServerMsg<FriendMsgType::MSG_S2C_HasBeenRemovedFriend> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};

struct GameMsg_C2S_FindPlayer : ClientMsg<FriendMsgType::MSG_C2S_FindPlayer> {
    CFindPlayerCondition m_FindPlayerCondition;
    FIELDS(m_FindPlayerCondition)
};
// The players come as BasePlayerInfo, without the line, room and online state that a friend's
// record has. The list is recorded whatever the code is.
struct GameMsg_S2C_FindPlayerRes : ServerMsg<FriendMsgType::MSG_S2C_FindPlayerRes> {
    u32 m_nMsgCode{};
    std::vector<BasePlayerInfo> m_listFindPlayer;
    FIELDS(m_nMsgCode, m_listFindPlayer)
};

struct GameMsg_C2S_GetRecentlyDanceMate : ClientMsg<FriendMsgType::MSG_C2S_GetRecentlyDanceMate> {
    NO_FIELDS
};
struct GameMsg_S2C_GetRecentlyDanceMateSuc : ServerMsg<FriendMsgType::MSG_S2C_GetRecentlyDanceMateSuc> {
    std::vector<CFriendBaseInfo> m_ListFriend;
    FIELDS(m_ListFriend)
};
struct GameMsg_S2C_GetRecentlyDanceMateFail : ServerMsg<FriendMsgType::MSG_S2C_GetRecentlyDanceMateFail> {
    std::string m_strError;
    FIELDS(m_strError)
};

// Brings the complete record, not just what changed. The friend it belongs to is found by the role
// id inside basePlayerInfo.
struct GameMsg_S2C_UpdateFriendInfo : ServerMsg<FriendMsgType::MSG_S2C_UpdateFriendInfo> {
    CFriendBaseInfo friendInfo;
    FIELDS(friendInfo)
};

struct GameMsg_C2S_GetRecommendFriends : ClientMsg<FriendMsgType::MSG_C2S_GetRecommendFriends> {
    // Left untouched, it asks for either sex, since m_nSex starts as 2 and not 0.
    CFindRecommondCondition condition;
    FIELDS(condition)
};
struct GameMsg_S2C_GetRecommendFriendsResult : ServerMsg<FriendMsgType::MSG_S2C_GetRecommendFriendsResult> {
    u32 m_nResult{};
    std::vector<BasePlayerInfo> m_listFindPlayerInfo;
    FIELDS(m_nResult, m_listFindPlayerInfo)
};

struct GameMsg_C2S_MakeLikeOrDislike : ClientMsg<FriendMsgType::MSG_C2S_MakeLikeOrDislike> {
    u8 m_nTypeIndex{}; // 0 like, 1 dislike
    u32 m_nRoleId{};
    FIELDS(m_nTypeIndex, m_nRoleId)
};
// Repeats whether it was a like or a dislike, but not the role id, so the sender has to remember
// whom it was about.
struct GameMsg_S2C_MakeLikeOrDislike : ServerMsg<FriendMsgType::MSG_S2C_MakeLikeOrDislike> {
    u8 m_nTypeIndex{};
    u32 m_nCode{};
    FIELDS(m_nTypeIndex, m_nCode)
};

/// Two who like each other are friends now.
struct GameMsg_S2C_NotityHasMakePair : ServerMsg<FriendMsgType::MSG_S2C_NotityHasMakePair> {
    CFriendBaseInfo m_FriendInfo;
    FIELDS(m_FriendInfo)
};

/// Answers all pending applications.
struct GameMSG_C2S_BatchReplyApplication : ClientMsg<FriendMsgType::MSG_C2S_BatchReplyApplication> {
    // One flag holds for the whole batch; there are no ids to accept some and refuse others.
    bool isAccept{};
    FIELDS(isAccept)
};
struct GameMSG_S2C_BatchReplyApplicationRes : ServerMsg<FriendMsgType::MSG_S2C_BatchReplyApplicationRes> {
    u32 code{};
    // The choice comes back with the answer, so a handler can tell the two cases apart without
    // having kept the request.
    bool isAccept{};
    std::vector<CFriendBaseInfo> friendInfoList;
    FIELDS(code, isAccept, friendInfoList)
};

struct GameMsg_S2C_SyncBlacklist : ServerMsg<FriendMsgType::MSG_S2C_SyncBlacklist> {
    std::vector<BasePlayerInfo> m_listBlacklist;
    FIELDS(m_listBlacklist)
};

struct GameMsg_C2S_AddBlacklist : ClientMsg<FriendMsgType::MSG_C2S_AddBlacklist> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_AddBlacklistRes : ServerMsg<FriendMsgType::MSG_S2C_AddBlacklistRes> {
    u32 m_nMsgCode{};
    BasePlayerInfo blackInfo; // only on success
    void Fields(Archive& archive) override
    {
        // The code goes first because the test below needs it. On reading, a code other than 0
        // ends the message here and leaves blackInfo with its defaults, so look at the code before
        // using it.
        archive.Record("m_nMsgCode", m_nMsgCode);
        if (m_nMsgCode == 0)
            archive.Record("blackInfo", blackInfo);
    }
};

// Has just the role id, in contrast to the answer above with its player record.
struct GameMsg_S2C_NotifyAddBlacklist : ServerMsg<FriendMsgType::MSG_S2C_NotifyAddBlacklist> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};

struct GameMsg_C2S_RemoveBlacklist : ClientMsg<FriendMsgType::MSG_C2S_RemoveBlacklist> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_RemoveBlacklistRes : ResultMsg<FriendMsgType::MSG_S2C_RemoveBlacklistRes> {};

// Struct and id share one name, so the id needs FriendMsgType in front. The answer adds no fields,
// so neither the friend nor the new remark comes back with it.
struct MSG_C2S_ChangeComment : ClientMsg<FriendMsgType::MSG_C2S_ChangeComment> {
    u32 m_nFiendRoleID{};
    std::string m_strComment;
    FIELDS(m_nFiendRoleID, m_strComment)
};
struct MSG_S2C_ChangeCommentRes : ResultMsg<FriendMsgType::MSG_S2C_ChangeCommentRes> {};

} // namespace GMClient
