/*
 * Keeps the players' friend books and answers the client's requests about them. A friendship is
 * stored twice, once in the book of either side, and Befriend, Part and the blacklist handler
 * change both. An application goes through Apply, which files it in the other's book, and then
 * through Accept, which turns it into a friendship; a returned like goes straight to Befriend.
 * RecordOf describes one player as another sees them and fills the lists and notices. Changes of
 * presence or info reach the friends through TellFriends, and dance results feed the list of
 * recent mates.
 */
#include <ranges>

#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/player/RoleRecords.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/core/Sentence.h"

namespace World {

/// Friends, applications, the black list and the search for players. Residents accept every application, and the girls among
/// them return a like.
class FriendsArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_FriendApplication, GameMsg_C2S_BatchFriendApplication, GameMsg_C2S_AcceptApplication,
            GameMsg_C2S_RefuseApplication, GameMSG_C2S_BatchReplyApplication, GameMsg_C2S_RemoveFriend, GameMsg_C2S_FindPlayer,
            GameMsg_C2S_GetRecentlyDanceMate, GameMsg_C2S_GetRecommendFriends, GameMsg_C2S_MakeLikeOrDislike,
            GameMsg_C2S_AddBlacklist, GameMsg_C2S_RemoveBlacklist, MSG_C2S_ChangeComment>(this);
        Hear<GameMsg_S2C_FriendApplicationForward>(this);
        // Every ordered pair of dancers is noted, so both sides remember each other: three dancers
        // make six notes. Comparing addresses is enough to skip the dancer's own entry, as both
        // references point into the same vector.
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom&, const std::vector<DancingResult>& results) {
            EachOf(results, [&](const DancingResult& dancer) {
                for (const DancingResult& mate : results)
                    if (&dancer != &mate)
                        NoteDanceMate(RequirePlayer(dancer.m_nRoleID), mate.m_nRoleID);
            });
        });
    }

    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        // Needs at least eleven residents, since at() throws for a missing index. The two
        // applicants, 4 and 5, are not among those befriended, so they can still be accepted or
        // refused.
        const std::vector<Player*> residents = Residents();
        for (const std::size_t index : {0, 1, 2, 3, 10})
            Befriend(player, *residents.at(index));
        Book(player).m_applicants = {residents.at(4)->Id(), residents.at(5)->Id()};
    }

    void OnEnter(Player& player) override
    {
        Later(0, [this, &player] { SendLists(player); }); // After a line switch the client first empties its lists.
        // This need not wait like the lists, because it writes to the friends' clients and not to
        // the player's own.
        TellFriends(player);
    }

    void OnLeave(Player& player) override
    {
        // The records are built when the deferred call runs, so they carry the online flag and the
        // last-seen time of that moment.
        Later(0, [this, &player] { TellFriends(player); });
    }

    void OnNewInfo(Player& player) override { TellFriends(player); }

    GameMsg_S2C_FriendApplicationRes On(Player& player, const GameMsg_C2S_FriendApplication& request)
    {
        GameMsg_S2C_FriendApplicationRes reply;
        reply.m_nRoleID = request.m_RoleID;
        if (!Apply(player, request.m_RoleID)) {
            reply.m_nResult = kNotPossible;
            // Tells an existing friendship apart from the other refusals, which get the plain code
            // as text. If A and B apply to each other and B accepts first, A's next application
            // ends here.
            const bool areFriends = Book(player).m_friends.contains(request.m_RoleID); // Both may have asked at once.
            reply.m_strResult = areFriends ? "Friend_Have_Added" : std::to_string(kNotPossible);
        }
        return reply;
    }

    GameMsg_S2C_BatchFriendApplication On(Player& player, const GameMsg_C2S_BatchFriendApplication& request)
    {
        // Applications that Apply turns down are passed over, and the reply does not name them.
        for (const u32 roleId : request.m_listRoleID)
            Apply(player, roleId);
        return {};
    }

    void On(Player& player, const GameMsg_C2S_AcceptApplication& request)
    {
        // Success and failure are different message types, so this handler sends its answer itself
        // instead of returning it.
        if (const std::optional<CFriendBaseInfo> added = Accept(player, request.m_RoleID)) {
            GameMsg_S2C_AcceptApplicationSuc reply;
            reply.m_FriendInfo = *added;
            return player.Send(reply);
        }
        GameMsg_S2C_AcceptApplicationFail failure;
        failure.m_StrRes = std::to_string(kNotPossible);
        player.Send(failure);
    }

    GameMsg_S2C_RefuseApplicaion On(Player& player, const GameMsg_C2S_RefuseApplication& request)
    {
        std::erase(Book(player).m_applicants, request.m_RoleID);
        GameMsg_S2C_RefuseApplicaion reply;
        reply.m_nRoleID = request.m_RoleID;
        return reply;
    }

    GameMSG_S2C_BatchReplyApplicationRes On(Player& player, const GameMSG_C2S_BatchReplyApplication& request)
    {
        GameMSG_S2C_BatchReplyApplicationRes reply;
        reply.isAccept = request.isAccept;
        // Refusing clears the list first, so the loop below finds nothing to accept and the reply
        // carries an empty list.
        if (!request.isAccept)
            Book(player).m_applicants.clear();
        // Goes over a copy, because Accept erases from m_applicants through Befriend and would
        // invalidate the iterators. Whoever cannot be accepted stays an applicant: with 198
        // friends and five known applicants, two get in and three remain.
        for (const u32 roleId : std::vector(Book(player).m_applicants))
            if (const std::optional<CFriendBaseInfo> added = Accept(player, roleId))
                reply.friendInfoList.push_back(*added);
        return reply;
    }

    GameMsg_S2C_RemoveFriend On(Player& player, const GameMsg_C2S_RemoveFriend& request)
    {
        for (const u32 roleId : request.m_listRoleID)
            Part(player, roleId);
        GameMsg_S2C_RemoveFriend reply;
        reply.m_listTargetID = request.m_listRoleID; // Also whoever has removed the player just now.
        return reply;
    }

    GameMsg_S2C_FindPlayerRes On(Player& player, const GameMsg_C2S_FindPlayer& request)
    {
        using enum eFindFriendType;
        const CFindPlayerCondition& wish = request.m_FindPlayerCondition;
        GameMsg_S2C_FindPlayerRes reply;
        // A search by id or name also finds friends and blocked players; the stranger test applies
        // to the search by sex alone. The searching player is left out by Search in all three
        // cases.
        reply.m_listFindPlayer = Search(player, [&](const BasePlayerInfo& other) {
            if (wish.m_nType == eFindFriendType_RoleID)
                return other.m_nRoleID == wish.m_nRoleId;
            if (wish.m_nType == eFindFriendType_RoleName)
                return IsFoundBy(other.m_strName, SmallLetters(wish.m_strRoleName));
            return IsStrangerOfSex(player, other, wish.m_nSex);
        });
        return reply;
    }

    GameMsg_S2C_GetRecommendFriendsResult On(Player& player, const GameMsg_C2S_GetRecommendFriends& request)
    {
        const CFindRecommondCondition& wish = request.condition;
        GameMsg_S2C_GetRecommendFriendsResult reply;
        reply.m_listFindPlayerInfo = Search(player, [&](const BasePlayerInfo& other) {
            // The year is the first four characters of the birthday, so "1998-05-01" gives 1998.
            // Text that cannot be parsed gives 0, which fails any range with a minimum above 0.
            const u16 year = ParseOrZero<u16>(other.m_strBirthDay.substr(0, 4));
            return IsStrangerOfSex(player, other, wish.m_nSex) &&
                   (wish.m_nYearMax == 0 || (year >= wish.m_nYearMin && year <= wish.m_nYearMax)) &&
                   (wish.m_nConstellation == 0 || wish.m_nConstellation == other.m_nConstellation);
        });
        return reply;
    }

    GameMsg_S2C_MakeLikeOrDislike On(Player& player, const GameMsg_C2S_MakeLikeOrDislike& request)
    {
        Player& other = RequirePlayer(request.m_nRoleId);
        GameMsg_S2C_MakeLikeOrDislike reply;
        reply.m_nTypeIndex = request.m_nTypeIndex;
        // The old like goes first, so a repeated like leaves a single entry. Type index 0 is a
        // like; any other value just withdraws an earlier one and returns below.
        std::erase(Book(player).m_liked, other.Id());
        if (request.m_nTypeIndex != 0)
            return reply;
        Book(player).m_liked.push_back(other.Id());
        // A resident keeps no likes to compare, so the sex decides; a real player must already
        // have liked this one. The first of two likes therefore makes no pair, and the second
        // does.
        if (other.IsResident() ? other.Sex() == Sex_Type::Girl : std::ranges::count(Book(other).m_liked, player.Id()) > 0) {
            Befriend(player, other);
            // Runs once for each side, so that both get a record of the partner written from their
            // own point of view, with their own remark.
            for (const auto& [one, partner] : {std::pair(&player, &other), {&other, &player}}) {
                GameMsg_S2C_NotityHasMakePair pair;
                pair.m_FriendInfo = RecordOf(*partner, *one);
                one->Send(pair);
            }
        }
        return reply;
    }

    GameMsg_S2C_GetRecentlyDanceMateSuc On(Player& player, const GameMsg_C2S_GetRecentlyDanceMate&)
    {
        GameMsg_S2C_GetRecentlyDanceMateSuc reply;
        reply.m_ListFriend = RecordsOf(Book(player).m_danceMates, player);
        return reply;
    }

    GameMsg_S2C_AddBlacklistRes On(Player& player, const GameMsg_C2S_AddBlacklist& request)
    {
        constexpr std::size_t kMostBlocked = 50;
        Player& other = RequirePlayer(request.m_nRoleID);
        // The checks stand before any change, so a refused request leaves both books as they were.
        // A player with 49 entries can still add one; with 50 the next is refused.
        Require(&other != &player && !Book(player).Blocks(other.Id()) && Book(player).m_blocked.size() < kMostBlocked);
        // Blocking cuts the ties in both directions: friendship, pending application and like. If
        // one side kept its entry, the two books would disagree about the friendship.
        for (const auto& [owner, stranger] : {std::pair(&player, &other), {&other, &player}}) {
            Book(*owner).m_friends.erase(stranger->Id());
            std::erase(Book(*owner).m_applicants, stranger->Id());
            std::erase(Book(*owner).m_liked, stranger->Id());
        }
        Book(player).m_blocked.push_back(other.Id());
        GameMsg_S2C_NotifyAddBlacklist news;
        news.m_nRoleID = player.Id();
        other.Send(news);
        GameMsg_S2C_AddBlacklistRes reply;
        reply.blackInfo = other.Info();
        return reply;
    }

    GameMsg_S2C_RemoveBlacklistRes On(Player& player, const GameMsg_C2S_RemoveBlacklist& request)
    {
        // Lifts the block and nothing more. A friendship that ended when the block was set has to
        // be applied for again.
        std::erase(Book(player).m_blocked, request.m_nRoleID);
        return {};
    }

    MSG_S2C_ChangeCommentRes On(Player& player, const MSG_C2S_ChangeComment& request)
    {
        // Without this check, the operator[] below would insert an unknown id and so create a
        // friend in one book only.
        Require(Book(player).m_friends.contains(request.m_nFiendRoleID));
        Book(player).m_friends[request.m_nFiendRoleID] = request.m_strComment;
        return {};
    }

    void On(Player& resident, const GameMsg_S2C_FriendApplicationForward& application)
    {
        // Carries the role id rather than the message, which is a reference and may be gone when
        // the call runs. Accept then looks the applicant up again and does nothing if the
        // application has been withdrawn meanwhile.
        Later(2, [this, &resident, roleId = application.m_friendInfo.basePlayerInfo.m_nRoleID] { Accept(resident, roleId); });
    }

private:
    static constexpr std::size_t kMostFriends = 200;

    static FriendBook& Book(Player& player) { return player.State<FriendBook>(); }

    static void NoteDanceMate(Player& dancer, u32 mate)
    {
        std::vector<u32>& mates = Book(dancer).m_danceMates;
        // Erasing before inserting moves a known mate to the front instead of listing them twice:
        // 7, 5, 9 becomes 9, 7, 5 after another dance with 9.
        std::erase(mates, mate);
        mates.insert(mates.begin(), mate);
    }

    void Befriend(Player& one, Player& other)
    {
        for (const auto& [owner, added] : {std::pair(&one, &other), {&other, &one}}) {
            // emplace leaves an existing entry alone, so a remark survives and the quest advances
            // for new friendships only. Telling the clients is left to the callers.
            if (Book(*owner).m_friends.emplace(added->Id(), "").second)
                Get<QuestArea>().Advance(*owner, EQuest_Complete_Type::EQuest_Complete_AddFriend);
            std::erase(Book(*owner).m_applicants, added->Id());
        }
    }

    static bool IsStrangerOfSex(Player& player, const BasePlayerInfo& other, u8 sex)
    {
        return !Book(player).m_friends.contains(other.m_nRoleID) && !Book(player).Blocks(other.m_nRoleID) &&
               (sex == static_cast<u8>(Sex_Type::Both) || sex == other.m_nSex);
    }

    /// Returns the players who pass the test, in a random order.
    std::vector<BasePlayerInfo> Search(Player& player, const std::function<bool(const BasePlayerInfo&)>& test)
    {
        std::vector<BasePlayerInfo> found;
        for (Player* other : Players())
            if (const BasePlayerInfo info = other->Info(); other != &player && test(info))
                found.insert(found.begin() + Roll(found.size() + 1), info);
        return found;
    }

    // Describes the subject for one viewer: the remark comes from the viewer's book and is empty
    // if the two are not friends.
    CFriendBaseInfo RecordOf(Player& subject, Player& viewer)
    {
        constexpr u8 kIdle = 0, kWaiting = 1, kDancing = 3;
        const GameRoom* room = Get<Rooms>().Of(subject);
        const auto remark = Book(viewer).m_friends.find(subject.Id());
        CFriendBaseInfo record{subject.Info()};
        record.m_nRoomID = room ? room->m_id : 0;
        // A room that is no waiting room counts as idle, although its id is still sent. In a
        // waiting room the state is 3 during a dance and 1 otherwise.
        record.m_nState = !room || !room->IsWaitingRoom() ? kIdle : room->m_isDancing ? kDancing : kWaiting;
        record.m_bIsOnline = subject.IsOnline();
        record.m_nTime = subject.LastSeen();
        record.m_strComment = remark == Book(viewer).m_friends.end() ? "" : remark->second;
        return record;
    }

    // Takes any range of role ids, so vectors and the key view of the friends map both fit. Ids
    // without a player are skipped, and the result can be shorter than the input.
    std::vector<CFriendBaseInfo> RecordsOf(const auto& roleIds, Player& viewer)
    {
        std::vector<CFriendBaseInfo> records;
        for (const u32 roleId : roleIds)
            if (Player* subject = FindPlayer(roleId))
                records.push_back(RecordOf(*subject, viewer));
        return records;
    }

    void SendLists(Player& player)
    {
        GameMsg_S2C_SyncBlacklist blocked;
        for (const CFriendBaseInfo& record : RecordsOf(Book(player).m_blocked, player))
            blocked.m_listBlacklist.push_back(record.basePlayerInfo);
        player.Send(blocked);
        GameMsg_S2C_FriendList friends;
        friends.m_ListFriend = RecordsOf(std::views::keys(Book(player).m_friends), player);
        player.Send(friends);
        GameMsg_S2C_FriendApplicationList applicants;
        applicants.m_ListFriend = RecordsOf(Book(player).m_applicants, player);
        player.Send(applicants);
    }

    void TellFriends(Player& player)
    {
        for (const auto& [roleId, remark] : Book(player).m_friends)
            if (Player* other = FindPlayer(roleId)) {
                GameMsg_S2C_UpdateFriendInfo update;
                update.friendInfo = RecordOf(player, *other);
                other->Send(update);
            }
    }

    bool Apply(Player& player, u32 roleId)
    {
        Player* other = FindPlayer(roleId);
        // Nobody can apply to themselves, to a friend or to someone who has blocked them.
        if (!other || other == &player || Book(*other).Blocks(player.Id()) || Book(player).m_friends.contains(roleId))
            return false;
        // A repeated application moves to the end of the list and is announced again, but never
        // appears twice.
        std::erase(Book(*other).m_applicants, player.Id());
        Book(*other).m_applicants.push_back(player.Id());
        GameMsg_S2C_FriendApplicationForward application;
        application.m_friendInfo = RecordOf(player, *other);
        other->Send(application);
        return true;
    }

    std::optional<CFriendBaseInfo> Accept(Player& player, u32 roleId)
    {
        Player* other = FindPlayer(roleId);
        if (other && Book(player).m_friends.contains(roleId)) // Each has accepted the other.
            return RecordOf(*other, player);
        // An application must be on file, so a client cannot befriend somebody who never asked.
        // The limit counts the accepting player's friends: the 200th is accepted, the next is not,
        // and that application stays in the list.
        if (!other || std::ranges::count(Book(player).m_applicants, roleId) == 0 || Book(player).m_friends.size() >= kMostFriends)
            return std::nullopt;
        Befriend(player, *other);
        GameMsg_S2C_NotifyHasBeenAccepted news;
        news.m_FriendInfo = RecordOf(player, *other);
        other->Send(news);
        constexpr u32 kFriendsNow = 21004;
        GameMsg_S2C_Chat line;
        line.m_nChannel = static_cast<u8>(eChatChannel::System);
        line.m_strText = Sentence(kFriendsNow, {player.Name()});
        other->Send(line);
        return RecordOf(*other, player);
    }

    void Part(Player& player, u32 roleId)
    {
        // The other side is told only if it still had the player as a friend, so removing somebody
        // twice sends one notice.
        if (Player* other = FindPlayer(roleId); other && Book(*other).m_friends.erase(player.Id())) {
            GameMsg_S2C_HasBeenRemovedFriend news;
            news.m_nRoleID = player.Id();
            other->Send(news);
        }
        // Runs even if the other player is not found, so that a stale entry can still be removed.
        Book(player).m_friends.erase(roleId);
    }
};
AREA(FriendsArea)

} // namespace World
