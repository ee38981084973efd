/*
 * Keeps the idol groups and answers the requests to found, find, join, lead and leave them.
 * Messages arrive in the On overloads together with the player concerned, while other areas call
 * the lookups directly for a player's group, its members or the player's idol values. A group
 * stores ids, and MembersOf turns them into players, which is also how SendAll reaches them. The
 * lookups hand out groups that are not const, so a caller can change what it finds.
 */
#pragma once
#include "client/protocol/idol/IdolRecords.h"
#include "world/Area.h"

namespace GMClient {
// Names are enough here, as the messages appear just as references and as return types of declared
// methods. A source file that defines or calls one of those overloads needs the full types.
struct GameMsg_C2S_Idol_Apply;
struct GameMsg_C2S_Idol_AutoApply;
struct GameMsg_C2S_Idol_BatchReplyApply;
struct GameMsg_C2S_Idol_CancelApply;
struct GameMsg_C2S_Idol_ChangeLeader;
struct GameMsg_C2S_Idol_ChangedLogo;
struct GameMsg_C2S_Idol_Create;
struct GameMsg_C2S_Idol_Dismiss;
struct GameMsg_C2S_Idol_GetApplyList;
struct GameMsg_C2S_Idol_GetList;
struct GameMsg_C2S_Idol_KickMember;
struct GameMsg_C2S_Idol_Quit;
struct GameMsg_C2S_Idol_Rename;
struct GameMsg_C2S_Idol_ReplyApply;
struct GameMsg_C2S_Idol_SearchGroup;
struct GameMsg_S2C_Idol_ApplyRes;
struct GameMsg_S2C_Idol_AutoApplyRes;
struct GameMsg_S2C_Idol_BatchReplyApplyRes;
struct GameMsg_S2C_Idol_CancelApplyRes;
struct GameMsg_S2C_Idol_ChangeLeaderRes;
struct GameMsg_S2C_Idol_CreateRes;
struct GameMsg_S2C_Idol_DismissRes;
struct GameMsg_S2C_Idol_GetApplyListRes;
struct GameMsg_S2C_Idol_GetListRes;
struct GameMsg_S2C_Idol_KickMemberRes;
struct GameMsg_S2C_Idol_NotifyApply;
struct GameMsg_S2C_Idol_QuitRes;
struct GameMsg_S2C_Idol_RenameRes;
struct GameMsg_S2C_Idol_ReplyApplyRes;
struct GameMsg_S2C_Idol_SearchGroupRes;
} // namespace GMClient

namespace World {

/// An idol group as the world keeps it.
struct IdolGroup {
    static constexpr std::size_t kMostMembers = 4;

    u32 m_id = 0;
    std::string m_name;
    bool m_isCustomLogo = false;
    // Leader() reads the front entry without a test, so the list must not be empty when it is
    // called, and a new leader has to be moved to the front. With {7, 9} the leader is 7.
    std::vector<u32> m_members; // The leader comes first.
    std::vector<u32> m_applicants;
    FIELDS(m_id, m_name, m_isCustomLogo, m_members, m_applicants)

    u32 Leader() const { return m_members.front(); }
    // Counts the stored ids, so a member whose account has gone still takes a place here, although
    // MembersOf leaves that member out. Three ids leave room, four do not.
    bool IsFull() const { return m_members.size() >= kMostMembers; }
};

/// The idol groups with their members and applications. The residents have groups of their own; those who are free apply to
/// the groups of persons. Other areas reach it with Get<IdolGroups>().
class IdolGroups : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void OnLeave(Player& player) override;
    void OnNewInfo(Player& player) override;

    std::vector<IdolGroup*> All();
    IdolGroup* Find(u32 groupId); // Both return null when there is no such group.
    IdolGroup* Of(const Player& player);
    // Gives a reference, so the caller has no null to test as with Of. The idol road calls it for
    // the check alone and drops the result.
    IdolGroup& RequireGroup(const Player& player);
    IdolGroup& RequireLed(const Player& leader);
    /// Leaves out those whose accounts have gone, and those whose careers cannot be read.
    std::vector<Player*> MembersOf(const IdolGroup& group) const;
    IdolGroupListInfo ListingOf(const IdolGroup& group, const Player& viewer);

    // The idol road reads idolLevel from this, both to admit a player to a timed event and to find
    // how much energy may be bought in a day.
    IdolBaseInfo ValuesOf(Player& player) const;
    /// Gives fans, and tells the player and the group.
    void GiveFans(Player& player, u32 fans);

    GameMsg_S2C_Idol_CreateRes On(Player& player, const GameMsg_C2S_Idol_Create& request);
    GameMsg_S2C_Idol_GetListRes On(Player& player, const GameMsg_C2S_Idol_GetList& request);
    GameMsg_S2C_Idol_SearchGroupRes On(Player& player, const GameMsg_C2S_Idol_SearchGroup& request);
    GameMsg_S2C_Idol_ApplyRes On(Player& player, const GameMsg_C2S_Idol_Apply& request);
    GameMsg_S2C_Idol_AutoApplyRes On(Player& player, const GameMsg_C2S_Idol_AutoApply&);
    GameMsg_S2C_Idol_CancelApplyRes On(Player& player, const GameMsg_C2S_Idol_CancelApply& request);
    void On(Player& player, const GameMsg_C2S_Idol_ChangedLogo& request);
    GameMsg_S2C_Idol_RenameRes On(Player& player, const GameMsg_C2S_Idol_Rename& request);
    GameMsg_S2C_Idol_ChangeLeaderRes On(Player& player, const GameMsg_C2S_Idol_ChangeLeader& request);
    GameMsg_S2C_Idol_DismissRes On(Player& player, const GameMsg_C2S_Idol_Dismiss&);
    GameMsg_S2C_Idol_KickMemberRes On(Player& player, const GameMsg_C2S_Idol_KickMember& request);
    GameMsg_S2C_Idol_GetApplyListRes On(Player& player, const GameMsg_C2S_Idol_GetApplyList&);
    GameMsg_S2C_Idol_ReplyApplyRes On(Player& player, const GameMsg_C2S_Idol_ReplyApply& request);
    GameMsg_S2C_Idol_BatchReplyApplyRes On(Player& player, const GameMsg_C2S_Idol_BatchReplyApply& request);
    GameMsg_S2C_Idol_QuitRes On(Player& player, const GameMsg_C2S_Idol_Quit&);
    // Unlike the overloads above, this one takes a message of the S2C kind, with a resident as the
    // player it reaches.
    void On(Player& resident, const GameMsg_S2C_Idol_NotifyApply& application);

private:
    IdolGroup& Found(const std::string& name, std::vector<u32> members);
    std::string FreeName(std::string_view name) const;
    void PayInPoints(Player& player, u32 setting);
    void Apply(IdolGroup& group, Player& player);
    void Withdraw(IdolGroup& group, u32 applicant);
    void Admit(IdolGroup& group, Player& newcomer);
    void Remove(IdolGroup& group, Player& member, bool tellsMember);
    void LetResidentsApply(u32 groupId);
    void SendRole(Player& player);
    void SendGroup(Player& player, const IdolGroup& group);
    void TellAboutMember(Player& member);
    IdolMemberInfo RecordOf(Player& member, const IdolGroup& group) const;
    IdolApplyInfo ApplicationOf(Player& player) const;
    template <class Record>
    void Describe(Player& player, Record& record) const;
    // Skips leftOut by comparing addresses; with the default null nobody is skipped. Of four
    // stored ids with one account gone and one player left out, two are sent the message.
    template <class Msg>
    void SendAll(const IdolGroup& group, const Msg& msg, const Player* leftOut = nullptr) const
    {
        for (Player* member : MembersOf(group))
            if (member != leftOut)
                member->Send(msg);
    }
};

} // namespace World
