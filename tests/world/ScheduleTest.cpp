// What begins anew with the week, and what has to last beyond its end.
#include "client/core/time/DateTime.h"
#include "client/core/time/Spans.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/progress/ranks/ClientRank.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "tests/InGame.h"
#include "world/areas/idol/election/IdolElection.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/social/mail/Mailbox.h"

namespace {

void GoTo(InGame& game, const DateTime& date) // On the server's clock.
{
    game.GetWorld().SetTime(game.GetWorld().TimeOf(date));
    game.Wait(1);
}

/// The first group of the playoffs for which this holds. Null if there is none.
const ClientIdolPlayoffGroupInfo* InPlayoffs(InGame& game, const std::function<bool(const ClientIdolPlayoffGroupInfo&)>& holds)
{
    ClientIdol::Singleton().SendMsgGetCompeteMessage();
    game.Frames(3);
    const auto& groups = ClientIdol::Singleton().m_playoffGroupList;
    const auto found = std::ranges::find_if(groups, holds);
    return found == groups.end() ? nullptr : &*found;
}

/// Asks for this week's ranking by popularity.
const ClientRank& RankingOfWeek(InGame& game)
{
    ClientRank& ranks = ClientRank::Singleton();
    ranks.currPage = 9;
    ranks.SendMsgGetRankDate(ERankDetailType::ERankDetailType_CurrentWeek, ERankType::ERankDataType_Popularity, 0);
    game.Until("the ranking", [&] { return ranks.currPage == 0; });
    return ranks;
}

/// The player's group signs up on this Monday, and dances best in each stage of the week.
void DanceThroughElection(InGame& game, const DateTime& monday)
{
    const u32 own = game.GetWorld().Get<World::IdolGroups>().Of(game.Me())->m_id;
    GoTo(game, monday + 12.0 * kHour);
    ClientIdol::Singleton().SendMsgSignUpCompeteMessage();
    game.Frames(3);
    for (const double hours : {2 * 24 + 12.0, 4 * 24 + 19.1, 4 * 24 + 20.1, 5 * 24 + 19.1, 5 * 24 + 20.1}) {
        GoTo(game, monday + hours * kHour);
        game.GetWorld().Get<World::IdolElection>().AddScore(own, 1, 50'000'000);
    }
}

} // namespace

TEST_CASE("a group that wins the election is paid at once, and stays the champion when its members leave")
{
    InGame game("rich");
    auto& election = game.GetWorld().Get<World::IdolElection>();
    const u32 own = game.GetWorld().Get<World::IdolGroups>().Of(game.Me())->m_id;
    const auto isOwn = [own](const ClientIdolPlayoffGroupInfo& group) { return group.groupId == own; };
    const auto hasWon = [](const ClientIdolPlayoffGroupInfo& group) {
        return group.stage == EIdolBattleStage::EIdolBattleStage_Champion;
    };
    GoTo(game, {2026, 12, 27, 12}); // Whoever looks at the election on this Sunday does not fix the next one.
    CHECK(InPlayoffs(game, hasWon)->groupId == election.Champion());
    DanceThroughElection(game, {2026, 12, 28});
    GoTo(game, {2027, 1, 2, 21});
    REQUIRE(InPlayoffs(game, isOwn));
    const std::vector<CMailInfo>& mails = game.Me().State<World::Mailbox>().m_mails;
    CHECK(mails.back().m_listItems.at(0).m_nCount == 1000); // As the list of rewards promises for the throne.
    GameMsg_C2S_Idol_ChangeLeader heir;
    heir.newLeaderId = game.GetWorld().FindPlayer("Mochi")->Id();
    REQUIRE(game.Me().Ask(heir));
    REQUIRE(game.Me().Ask(GameMsg_C2S_Idol_Quit()));
    for (const DateTime& later : {DateTime(2027, 1, 3, 12), DateTime(2027, 1, 4, 9)}) {
        GoTo(game, later);
        REQUIRE(InPlayoffs(game, hasWon));
        CHECK(InPlayoffs(game, hasWon)->groupId == own);
        CHECK(election.Champion() == own);
    }
    GoTo(game, {2027, 1, 4, 12});
    CHECK_FALSE(InPlayoffs(game, hasWon));
    CHECK(election.Champion() == own);
}

TEST_CASE("an election whose week has begun on Sunday is danced and paid like any other")
{
    InGame game("rich");
    GoTo(game, {2027, 1, 4, 12});
    GoTo(game, {2027, 1, 3, 12}); // The clock was wrong.
    DanceThroughElection(game, {2027, 1, 4});
    GoTo(game, {2027, 1, 9, 21});
    CHECK(game.Me().State<World::Mailbox>().m_mails.back().m_listItems.at(0).m_nCount == 1000);
    GoTo(game, {2027, 1, 10, 12});
    const u32 own = game.GetWorld().Get<World::IdolGroups>().Of(game.Me())->m_id;
    CHECK(game.GetWorld().Get<World::IdolElection>().Champion() == own);
}

TEST_CASE("in two weeks, everything that counts by the week begins anew twice")
{
    using enum IdolCompeteType;
    constexpr IdolCompeteType kElection[] = {PlayoffEnd, SignUp, SignUp, Compete, Compete, CompeteEnd, PlayoffEnd_4};
    constexpr u32 kTwentySongs = 6102;
    InGame game("rich");
    const std::vector<CMailInfo>& mails = game.Me().State<World::Mailbox>().m_mails;
    const std::size_t before = mails.size();
    for (int day = 1; day <= 14; ++day) {
        const DateTime morning = DateTime(2026, 12, 26, 5, 0, 10) + static_cast<double>(day * kDay);
        CAPTURE(ToText(morning));
        const bool isMonday = morning.DayOfWeek() == 1;
        game.Me().State<World::QuestLog>().Find(kTwentySongs)->m_eState = eQuestState::eQuestState_HasReward;
        GoTo(game, morning);
        CHECK(ClientTask::Singleton().GetQuestInfoById(kTwentySongs)->IsClaimed() == !isMonday);
        if (isMonday) {
            CHECK(RankingOfWeek(game).currMyRank == 0);
            game.Me().Role().m_nPopularity += 100'000; // Nobody looks at the ranking before the next day.
        } else if (day > 2) {
            CHECK(RankingOfWeek(game).currMyRank == 1);
            CHECK(RankingOfWeek(game).currTotalCount > 10);
        }
        GoTo(game, morning + 8.0 * kHour);
        InPlayoffs(game, [](const auto&) { return true; });
        CHECK(ClientIdol::Singleton().m_competeType == kElection[morning.DayOfWeek()]);
    }
    // For her group's place twice, for the season in which she has danced, and for both parts of her group's election.
    CHECK(mails.size() == before + 5);
}

TEST_CASE("the end of a season brings nothing to those who have danced no ranked match")
{
    InGame game("new");
    const std::size_t mails = game.Me().State<World::Mailbox>().m_mails.size();
    GoTo(game, {2026, 12, 27, 12});
    CHECK(game.Me().State<World::Mailbox>().m_mails.size() == mails);
}
