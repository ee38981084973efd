/*
 * Members' requests become counted daily actions, rewards and news for the group, and a timed vote
 * can replace a leader who stays away. Paid actions go through Spend, which compares the count in
 * the player's Day with a limit from her VIP row before it takes the price. The vote is kept in
 * the group itself: asking for the votes can open it, Step closes it after ClosingTime, and the
 * leader's return ends it without a result.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/social/groups/Groups.h"
#include "world/core/FairShare.h"

namespace World {

/// What members do each day: the facilities, the sign-in, the tree's lots, the soaps and the vote for a new leader.
/// Residents take care of their groups too.
class GroupDayArea : public Area {
    using Facility = EDanceGroupFacilityType;
    using Operation = EDanceGroupOperationType;

public:
    void Start() override
    {
        Handle<GameMsg_C2S_DanceGroup_UpdateFacility, GameMsg_C2S_DanceGroup_Sign, GameMsg_C2S_DanceGroup_DrawLots,
            GameMsg_C2S_DanceGroup_ThrowSoap, GameMsg_C2S_DanceGroup_PickUpSoap, GameMsg_C2S_DanceGroup_GetRecordList,
            GameMsg_C2S_DanceGroup_RequestVotes, GameMsg_C2S_DanceGroup_Vote>(this);
    }

    /// A leader who is back keeps her group. Residents are never away, and a vote in their groups goes on.
    void OnEnter(Player& player) override
    {
        DanceGroup* group = Groups().Of(player);
        // Leader() may find nobody, so the two member records are compared as pointers and neither
        // is read.
        if (group && group->Find(player.Id()) == group->Leader() && !player.IsResident())
            EndVote(*group);
    }

    void OnNewDay(Player& player) override { player.State<Day>() = {}; }

    // The counts are kept under plain numbers and turned back into operations here. An operation
    // not counted today has no entry and is left out.
    void SendDay(Player& player) override
    {
        GameMsg_S2C_DanceGroup_SyncFacility counts;
        for (const auto& [operation, count] : player.State<Day>().m_counts)
            counts.m_mapData[static_cast<Operation>(operation)] = count;
        player.Send(counts);
    }

    void Drive(Player& resident) override
    {
        // One call in 400 acts on average. Roll(3) gives 0 to 2, and level 1 picks the first
        // option of the price table.
        if (Roll(400) != 0)
            return;
        GameMsg_C2S_DanceGroup_UpdateFacility request;
        request.m_nFacilityType = static_cast<Facility>(Roll(3));
        request.m_nLevel = 1;
        resident.Ask(request);
    }

    void Step() override
    {
        for (auto& [id, group] : Groups().All())
            if (group.m_voteOpened != 0 && Now() >= ClosingTime(group))
                CloseVote(group);
    }

    GameMsg_S2C_DanceGroup_UpdateFacilityRes On(Player& player, const GameMsg_C2S_DanceGroup_UpdateFacility& request)
    {
        DanceGroup& group = Groups().RequireGroup(player);
        // The requested level picks a row of prices and rewards. It is not the level of the
        // facility, which stands in the group's base data.
        const auto option = Table<Config_t_dance_company_facilities>().GetConfig(request.m_nLevel);
        Require(option && request.m_nFacilityType < Facility::EDanceGroupFacilityType_Max);
        DanceGroupBaseInfo& base = group.m_base;
        switch (request.m_nFacilityType) {
        case Facility::EDanceGroupFacilityType_Tree:
            // The tree may be one level ahead of the group, but no further help is taken then: in
            // a group of level 3, a tree of level 3 passes and one of level 4 is refused. The hot
            // spring follows the same rule.
            Require(base.m_nTreeLv <= base.m_nLevel);
            Spend(player, Operation::EDanceGroupOperationType_Tree, &Item_t_vip::f_CultureNumOfDanceTree,
                option->f_CultureCurrency, option->f_CultureNum);
            player.Give(option->f_CultureReward);
            Groups().Contribute(group, player, request.m_nFacilityType, option->f_CultureValue);
            break;
        case Facility::EDanceGroupFacilityType_HotSpring:
            Require(base.m_nSpringLv <= base.m_nLevel);
            Spend(player, Operation::EDanceGroupOperationType_Spring, &Item_t_vip::f_CleanNumOfDanceHotSpring,
                option->f_CleanCurrency, option->f_CleanNum);
            player.Give(option->f_CleanReward);
            Groups().Contribute(group, player, request.m_nFacilityType, option->f_BubbleValue);
            break;
        // The type was checked against the maximum above, so what is left here counts as work on
        // the main base, which has no level check.
        default:
            Spend(player, Operation::EDanceGroupOperationType_MainBase, &Item_t_vip::f_BuildingNumOfDance,
                option->f_BuildingCurrency, option->f_BuildingNum);
            player.Give(option->f_BuildingReward);
            Groups().Contribute(group, player, request.m_nFacilityType, option->f_BuildingValue);
        }
        return {};
    }

    GameMsg_S2C_DanceGroup_SignRes On(Player& player, const GameMsg_C2S_DanceGroup_Sign&)
    {
        Groups().RequireGroup(player);
        // The sign-in has a fixed limit of one and no price, so it does without Spend, whose
        // limits depend on the VIP level.
        u8& count = player.State<Day>().Count(Operation::EDanceGroupOperationType_Sign);
        Require(count == 0, kAlreadyDone);
        count = 1;
        player.Give(Table<Config_t_system_config>().GetConfig(SystemSetting::kGroupSignRewards)->f_value);
        return {};
    }

    /// Each lot costs what the tree's level says.
    GameMsg_S2C_DanceGroup_DrawLotsRes On(Player& player, const GameMsg_C2S_DanceGroup_DrawLots& request)
    {
        const DanceGroup& group = Groups().RequireGroup(player);
        const auto level = Table<Config_t_dance_company_tree>().GetConfig(group.m_base.m_nTreeLv);
        Require(level && request.m_nCount > 0);
        const TableText::RewardItem& price = level->DivinationItem();
        // The product is formed in 64 bits, so that a large count cannot wrap round to a small
        // price. Ten lots at 5 items cost 50. The price is taken before the first lot is drawn.
        player.Take(price.ItemID, u64{request.m_nCount} * static_cast<u32>(price.ItemCount));
        GameMsg_S2C_DanceGroup_DrawLotsRes reply;
        // Each lot is a separate roll, so the same item may come up several times. The player's
        // sex decides which drop is used.
        for (int lot = 0; lot < request.m_nCount; ++lot)
            reply.m_listItems.push_back(
                OneOf(player.Sex() == Sex_Type::Boy ? level->f_DivinationDropM : level->f_DivinationDropF));
        player.Give(reply.m_listItems);
        return reply;
    }

    GameMsg_S2C_DanceGroup_ThrowSoapRes On(Player& player, const GameMsg_C2S_DanceGroup_ThrowSoap& request)
    {
        constexpr std::size_t kMostSoaps = 30;
        DanceGroup& group = Groups().RequireGroup(player);
        const auto soap = Table<Config_t_dance_company_soap>().GetConfig(request.m_nSoapLv);
        Require(bool(soap));
        Spend(player, Operation::EDanceGroupOperationType_ThrowSoap, &Item_t_vip::f_ThrowNoapNum, soap->f_SoapCurrency,
            soap->f_SoapNum);
        player.Give(soap->f_SoapReward);
        // Room is made before the new soap is added, so the new one cannot be dropped for it. The
        // field passed here tells whose soap is whose.
        MakeRoom(group.m_soaps, kMostSoaps, &DanceGroupSoapData::m_nRoleID);
        group.m_soaps.push_back(
            {player.Id(), player.Name(), static_cast<u8>(player.Sex()), request.m_nSoapLv, request.m_strContent});
        GameMsg_S2C_NotifyThrowSoap news;
        news.m_nRoleID = player.Id();
        Groups().Tell(group, news);
        return {};
    }

    GameMsg_S2C_DanceGroup_PickUpSoapRes On(Player& player, const GameMsg_C2S_DanceGroup_PickUpSoap&)
    {
        DanceGroup& group = Groups().RequireGroup(player);
        // Finds the first soap that somebody else has thrown. New soaps are added at the end, so
        // the search meets older ones first. It comes before Spend, so a player who finds none
        // loses no attempt.
        const auto found = std::ranges::find_if(group.m_soaps, [&](const auto& soap) { return soap.m_nRoleID != player.Id(); });
        Require(found != group.m_soaps.end(), kNoSoap);
        // Picking up is free, so the currency is left empty and the price is 0. Just the attempt
        // is counted.
        Spend(player, Operation::EDanceGroupOperationType_PickUpSoap, &Item_t_vip::f_PickUpNoapNum, {}, 0);
        GameMsg_S2C_DanceGroup_PickUpSoapRes reply;
        // The soap is copied into the reply, then gets the thrower's present name. If she cannot
        // be found, the name saved with the soap stays.
        reply.m_soap = *found;
        if (const Player* thrower = FindPlayer(found->m_nRoleID))
            reply.m_soap.m_strName = thrower->Name();
        reply.m_listItems.push_back(OneOf(Table<Config_t_dance_company_soap>().GetConfig(found->m_nSoapLv)->f_SoapDropID));
        player.Give(reply.m_listItems);
        // Erasing makes the iterator invalid, so it has to come after the last use of the found
        // soap.
        group.m_soaps.erase(found);
        return reply;
    }

    GameMsg_S2C_DanceGroup_GetRecordListRes On(Player& player, const GameMsg_C2S_DanceGroup_GetRecordList&)
    {
        GameMsg_S2C_DanceGroup_GetRecordListRes reply;
        if (const DanceGroup* group = Groups().Of(player))
            reply.m_listRecord = group->m_news;
        return reply;
    }

    // ---- The vote for a new leader

    GameMsg_S2C_DanceGroup_RequestVotesRes On(Player& player, const GameMsg_C2S_DanceGroup_RequestVotes&)
    {
        GameMsg_S2C_DanceGroup_RequestVotesRes reply;
        DanceGroup* group = Groups().Of(player);
        if (!group)
            return reply;
        // Looking at the votes also opens the vote if the leader is away. Later requests keep the
        // first opening time, so they cannot put off the closing.
        if (group->m_voteOpened == 0 && IsLeaderAway(*group))
            group->m_voteOpened = static_cast<u32>(Now());
        reply.m_nOpenTime = group->m_voteOpened;
        reply.m_nVotingRoleId = group->Find(player.Id())->m_votedFor;
        // Members without votes are left out of the list.
        for (const GroupMember& member : group->m_members)
            if (const VoteInfo votes = VotesFor(*group, member.m_role); votes.nVotes != 0)
                reply.voteList.push_back(votes);
        return reply;
    }

    GameMsg_S2C_DanceGroup_VoteRes On(Player& player, const GameMsg_C2S_DanceGroup_Vote& request)
    {
        DanceGroup& group = Groups().RequireGroup(player);
        GroupMember& voter = *group.Find(player.Id());
        Require(group.m_voteOpened != 0, kNoVote);
        // Zero stands for not having voted, and a vote cannot be changed until EndVote clears it.
        // Members may vote for themselves or for the present leader.
        Require(voter.m_votedFor == 0, kAlreadyDone);
        Require(group.Find(request.m_nRoleId) != nullptr, kHasLeft);
        voter.m_votedFor = request.m_nRoleId;
        voter.m_votedTime = static_cast<u32>(Now());
        GameMsg_S2C_DanceGroup_VoteRes reply;
        reply.m_nRoleId = request.m_nRoleId;
        return reply;
    }

private:
    // What the player has used up today. OnNewDay replaces it with an empty one, and Count adds a
    // missing operation with 0.
    struct Day {
        std::map<u8, u8> m_counts; // By EDanceGroupOperationType.
        FIELDS(m_counts)

        u8& Count(Operation operation) { return m_counts[static_cast<u8>(operation)]; }
    };

    DanceGroups& Groups() const { return Get<DanceGroups>(); }

    /// Takes one of the day's attempts and its price.
    void Spend(Player& player, Operation operation, u16 Item_t_vip::*limit, MallCurrencyType currency, u32 price)
    {
        // The caller names the VIP column that holds the limit, so one method serves the different
        // operations. With a limit of 3, a count of 2 still passes and becomes 3, and the next
        // attempt is refused.
        const Row<Item_t_vip> vip = Table<Config_t_vip>().GetConfig(player.Info().m_nVipLev);
        u8& count = player.State<Day>().Count(operation);
        Require(vip && count < (*vip).*limit, kNoAttemptLeft);
        if (price != 0)
            player.Pay(currency, price);
        // The attempt is counted after the payment, so a payment that throws leaves the count as
        // it was.
        ++count;
    }

    // Picks one entry of the drop with a single roll over the length of the list, without weights.
    // An empty list makes at() throw.
    RewardItemElem OneOf(u32 drop)
    {
        const std::vector<RewardItemElem> rewards = TableText::ParseRewardItems(Table<Config_t_drop>().GetConfig(drop)->f_ItemId);
        return rewards.at(Roll(static_cast<u32>(rewards.size())));
    }

    /// For so long that the members are offered an election.
    bool IsLeaderAway(DanceGroup& group) const
    {
        // A group without a leader, or with one who cannot be found, counts as abandoned, so its
        // members can vote at once.
        const Player* leader = group.Leader() ? FindPlayer(group.Leader()->m_role) : nullptr;
        const auto longest = Table<Config_t_system_config>().GetConfig(SystemSetting::kGroupLeaderAway);
        return !leader || Now() - leader->LastSeen() >= ParseOrZero<u32>(longest->f_value);
    }

    // Counts from the members' own records, so whoever leaves the group takes her vote along. The
    // time kept is that of the latest vote for the candidate, the moment when she reached her
    // present total. CloseVote uses it to settle ties.
    static VoteInfo VotesFor(const DanceGroup& group, u32 candidate)
    {
        VoteInfo votes{candidate};
        for (const GroupMember& voter : group.m_members)
            if (voter.m_votedFor == candidate) {
                ++votes.nVotes;
                votes.nVotedTime = std::max(votes.nVotedTime, voter.m_votedTime);
            }
        return votes;
    }

    /// Five o'clock in the morning, so many days after the vote was opened.
    i64 ClosingTime(const DanceGroup& group) const
    {
        // The days count from the morning that belongs to the opening date, not from the hour.
        // With a setting of 3, votes opened at 10:00 and at 20:00 on one day close at the same
        // moment.
        const i64 days = ParseOrZero<u32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kGroupVoteDays)->f_value);
        return GetWorld().TimeOf(MorningOf(GetWorld().DateOf(group.m_voteOpened)) + days * kDay);
    }

    void CloseVote(DanceGroup& group)
    {
        VoteInfo best;
        for (const GroupMember& member : group.m_members) {
            const VoteInfo votes = VotesFor(group, member.m_role);
            // More votes win, and on a tie the candidate who reached her total first. With 3 votes
            // each, the last ones cast at 500 and at 400, the second candidate wins.
            if (votes.nVotes > best.nVotes || (votes.nVotes == best.nVotes && votes.nVotedTime < best.nVotedTime))
                best = votes;
        }
        // The best result is a copy, so the records can be cleared before the leader changes.
        EndVote(group);
        // Without any votes, or if the present leader wins, she keeps the group.
        if (best.nVotes != 0 && group.Leader() && group.Leader()->m_role != best.nRoleId)
            Groups().ChangeLeader(group, best.nRoleId);
    }

    static void EndVote(DanceGroup& group)
    {
        group.m_voteOpened = 0;
        // Each member's vote has to be cleared as well, or the next vote would refuse her as one
        // who has already voted.
        for (GroupMember& member : group.m_members)
            member.m_votedFor = member.m_votedTime = 0;
    }
};
AREA(GroupDayArea)

} // namespace World
