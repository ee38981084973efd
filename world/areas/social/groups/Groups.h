#pragma once
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "world/Area.h"

namespace World {

/// The result codes of the dance groups (text/groups.txt).
enum GroupCode : u32 {
    kNotInGroup = 24001,
    kInGroupAlready,
    kNoSuchGroup,
    kGroupFull,
    kTooManyApplications,
    kNoSuchApplication,
    kNoGroupRight,
    kLeaderMustStay,
    kNoAttemptLeft,
    kTitleFull,
    kNoVote,
    kNoSoap,
    kTooNew = 24015,
};

/// What happens in a group. The client makes the sentence (text/groups.txt) with the names that go with it.
enum class GroupNews : u32 { Founded = 24101, Joined, Left, Removed, Renamed, NewLeader, Built, Grown, Cleaned, Level };

struct GroupMember {
    u32 m_role = 0;
    u32 m_title = static_cast<u32>(EDanceGroupDefaultTitleID::EDanceGroupDefaultTitleID_Member);
    u32 m_build = 0, m_buildTime = 0, m_totalBuild = 0; // Contributions: this week's, the latest one's time, all.
    u32 m_joined = 0, m_votedFor = 0, m_votedTime = 0;
    FIELDS(m_role, m_title, m_build, m_buildTime, m_totalBuild, m_joined, m_votedFor, m_votedTime)
};

struct GroupApplicant {
    u32 m_role = 0, m_time = 0;
    FIELDS(m_role, m_time)
};

/// A dance group as the world keeps it.
struct DanceGroup {
    DanceGroupBaseInfo m_base;
    EDanceGroupApplyType m_applyType = EDanceGroupApplyType::EDanceGroupApplyType_Reply;
    u16 m_applyLevel = 1;
    std::vector<DanceGroupTitle> m_titles; // The custom ones.
    std::vector<GroupMember> m_members; // In the order of their joining.
    std::vector<GroupApplicant> m_applicants;
    std::vector<DanceGroupRecord> m_news; // The newest comes last.
    std::vector<DanceGroupSoapData> m_soaps; // They float in the hot spring.
    u32 m_voteOpened = 0; // 0 while no vote for a new leader is open.
    FIELDS(m_base, m_applyType, m_applyLevel, m_titles, m_members, m_applicants, m_news, m_soaps, m_voteOpened)

    GroupMember* Find(u32 roleId); // Both return null when there is no such member.
    GroupMember* Leader();
};

/// All dance groups. Residents have founded some. Other areas reach it with Get<DanceGroups>().
class DanceGroups : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void OnLeave(Player& player) override;
    void OnNewInfo(Player& player) override;
    void Describe(Player& player, BasePlayerInfo& info) override;
    void Step() override;

    std::map<u32, DanceGroup>& All();
    DanceGroup* Of(const Player& player); // Null when the player is in none.
    DanceGroup& RequireGroup(const Player& player);
    /// Whoever is new in the group has to wait for the prayers, the rite and the blessing of the guardian god.
    void RequireLongMembership(DanceGroup& group, const Player& player) const;
    /// Returns the player's group, and refuses unless their title carries the right.
    DanceGroup& RequireRight(const Player& player, EDanceGroupRight right);
    bool HasRight(const DanceGroup& group, u32 title, EDanceGroupRight right) const;
    bool IsFull(const DanceGroup& group) const;
    u8 RankOf(const DanceGroup& group, u32 title) const;
    std::vector<Player*> MembersOf(const DanceGroup& group) const; // Without those whose accounts have gone.
    DanceGroupMember RecordOf(const DanceGroup& group, const GroupMember& member);

    /// Sends to every member but the one left out.
    template <class Msg>
    void Tell(const DanceGroup& group, Msg msg, const Player* leftOut = nullptr)
    {
        for (Player* member : MembersOf(group))
            if (member != leftOut)
                member->Send(msg);
    }
    void Note(DanceGroup& group, GroupNews news, const std::vector<std::string>& names = {});
    /// Adds a member's work to a facility, which may reach its next level, and tells everybody.
    void Contribute(DanceGroup& group, Player& player, EDanceGroupFacilityType facility, u32 value);
    /// The same with an item, which is none of the day's attempts.
    void ContributeItem(DanceGroup& group, Player& player, EDanceGroupFacilityType facility, u32 value);
    void Join(DanceGroup& group, Player& player); // It withdraws the player's applications.
    void Leave(DanceGroup& group, Player& player, const Player* kicker = nullptr);
    void ChangeLeader(DanceGroup& group, u32 roleId);

    /// Areas that keep more of a group's members add to this in their Start. The player is a member no more.
    std::vector<std::function<void(DanceGroup&, Player&)>> m_onLeft;

    GameMsg_S2C_DanceGroup_GetListRes On(Player& player, const GameMsg_C2S_DanceGroup_GetList& request);
    GameMsg_S2C_DanceGroup_SearchGroupRes On(Player& player, const GameMsg_C2S_DanceGroup_SearchGroup& request);
    GameMsg_S2C_DanceGroup_GetSelfApplyListRes On(Player& player, const GameMsg_C2S_DanceGroup_GetSelfApplyList& request);
    GameMsg_S2C_DanceGroup_ApplyRes On(Player& player, const GameMsg_C2S_DanceGroup_Apply& request);
    GameMsg_S2C_DanceGroup_CancelApplyRes On(Player& player, const GameMsg_C2S_DanceGroup_CancelApply& request);
    GameMsg_S2C_DanceGroup_CreateRes On(Player& player, const GameMsg_C2S_DanceGroup_Create& request);
    GameMsg_S2C_DanceGroup_QuitRes On(Player& player, const GameMsg_C2S_DanceGroup_Quit& request);
    GameMsg_S2C_DanceGroup_GetApplyListRes On(Player& player, const GameMsg_C2S_DanceGroup_GetApplyList& request);
    GameMsg_S2C_DanceGroup_ReplyApplyRes On(Player& player, const GameMsg_C2S_DanceGroup_ReplyApply& request);
    GameMsg_S2C_DanceGroup_BatchReplyApplyRes On(Player& player, const GameMsg_C2S_DanceGroup_BatchReplyApply& request);
    GameMsg_S2C_DanceGroup_GetApplySettingRes On(Player& player, const GameMsg_C2S_DanceGroup_GetApplySetting& request);
    GameMsg_S2C_DanceGroup_UpdateApplySettingRes On(Player& player, const GameMsg_C2S_DanceGroup_UpdateApplySetting& request);
    void On(Player& resident, const GameMsg_S2C_DanceGroup_NotifyApply& push);

private:
    struct Book {
        std::map<u32, DanceGroup> m_groups;
        u32 m_lastId = 11;
        i64 m_week = 0;
        FIELDS(m_groups, m_lastId, m_week)
    };

    void FoundResidentGroups();
    void Grow(DanceGroup& group, Player& player, EDanceGroupFacilityType facility, u32 value);
    std::vector<DanceGroup*> Ranking(); // The group that has built most comes first.
    void RewardRanking();
    DanceGroupListInfo ListingOf(Player& viewer, DanceGroup& group);
    void Admit(DanceGroup& group, u32 applicant, bool isAllowed);
    bool Withdraw(DanceGroup& group, u32 applicant);
    void TellStanding(Player& player);
    void KeepResidentsWords();
    void SyncInfo(Player& player);
};

} // namespace World
