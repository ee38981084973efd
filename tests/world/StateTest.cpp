/*
 * Starts worlds from state files written out as text, and checks how much survives when the state
 * comes from another version or holds a record that cannot be read. A test writes state.json into
 * the folder of its Game, builds a World::DemoWorld on it, sends requests as its players, and
 * compares answers, records or the file itself. The text "?" where a record belongs makes that one
 * record unreadable, while the role beside it can still be read. Among the accounts, "lost" and
 * "bare" carry such records, and "past" is an intact player who has to be served in full in spite
 * of them.
 */
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "client/config/items/ItemTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/RankMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "engine/base/Json.h"
#include "engine/io/Files.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/groups/GroupGod.h"
#include "world/areas/social/mail/Mailbox.h"

namespace {

/// The first version, which kept weeks and seasons by the second in which they began, in UTC+8. It is Thursday there, on the 24th
/// of December 2026.
constexpr const char* kFirstVersion = R"({
    "world": {"DanceGroups::Book": {"m_week": 1797800400, "m_lastId": 12, "m_groups":
        [[12, {"m_base": {"m_nID": 12, "m_strName": "Night Owls"}, "m_members": [{"m_role": 1001, "m_title": 1, "m_build": 40}]}]]}},
    "accounts": {"nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {
        "LastSeen": {"m_day": 20811},
        "QuestLog": {"m_day": {"m_nUpdateTime": 1798070000, "m_nRandNum": 1}},
        "ChallengeRecord": {"m_stars": 14, "m_season": 1797696000}}}}
})";
constexpr i64 kThursdayMorning = 1'798'077'600; // 10:00 in UTC+8.

} // namespace

// The saved week began at 1797800400, which is Monday, 05:00 in UTC+8, and the saved season at
// 1797696000, which is Sunday, 00:00 there. Day 20811, counted from 1970, is the Thursday on which
// the test begins. One file goes through five runs, so each world takes over what the one before
// has left.
TEST_CASE("neither an update nor a move to another time zone ends a day, a week or a season before its time, or twice")
{
    // At kThursdayMorning it is 02:00 in UTC and so 21:00 on the evening before at -5. A world
    // that changed its zone at once would fall back from day 20811 to day 20810, so it has to stay
    // in the old one for a while.
    constexpr i32 kFarWest = -5; // It is still Wednesday there.
    // Wednesday 21:00 plus four days and nine hours is Monday, 06:00 at -5, an hour past the time
    // of day at which the saved week began. The last row comes an hour later and expects the same
    // numbers, because a week or season that ended again would add mails.
    const struct {
        i64 m_hours; // Since Thursday morning.
        i32 m_timeZone; // In which the world lives.
        u8 m_draws;
        u32 m_contribution;
        std::size_t m_mails;
    } runs[] = {
        {0, 8, 1, 40, 0},
        {1, 8, 1, 40, 0},
        {24, kFarWest, 1, 40, 0}, // Thursday has come there, too.
        {4 * 24 + 9, kFarWest, 0, 0, 2}, // On Monday morning the season and the week have ended.
        {4 * 24 + 10, kFarWest, 0, 0, 2},
    };
    const Game game;
    const std::string state = game.Folder() + "/state.json";
    // A map is saved as a list of pairs, so [0][1] is the second half of the first pair: the group
    // itself, without its number. The value comes from the file and not from the world because the
    // file is what the next run starts with.
    const auto contribution = [&] {
        const Json saved = ParseJson(Files::Read(state).value());
        return saved["world"]["DanceGroups::Book"]["m_groups"][0][1]["m_members"][0]["m_build"].get<u32>();
    };
    Files::Write(state, kFirstVersion);
    for (const auto& run : runs) {
        CAPTURE(run.m_hours);
        {
            // The block ends this world before the file is read and before the next world opens
            // it. The far western zone is asked for in each run, also in the first two, where the
            // world must still answer 8.
            World::DemoWorld world({.m_content = DemoContent::Folder(),
                .m_state = state,
                .m_time = kThursdayMorning + run.m_hours * kHour,
                .m_timeZone = kFarWest});
            World::Player& nova = *world.FindAccount("nova");
            world.MoveToLine(nova, 1);
            world.Step();
            CHECK(world.TimeZone() == run.m_timeZone);
            // The saved count of 1 must stay as long as it is the same day. After 24 hours it is
            // Friday in UTC+8 but Thursday, 21:00 at -5, which is day 20811 once more, so the
            // count is not reset there.
            CHECK(nova.State<World::QuestLog>().m_day.m_nRandNum == run.m_draws);
            CHECK(nova.State<World::Mailbox>().m_mails.size() == run.m_mails);
        }
        CHECK(contribution() == run.m_contribution);
    }
}

TEST_CASE("accounts of a later version are left alone")
{
    const Game game;
    const std::string state = game.Folder() + "/state.json", later = R"({"version": 9999, "world": {}, "accounts": {}})";
    Files::Write(state, later);
    CHECK_THROWS_WITH(World::DemoWorld({.m_content = DemoContent::Folder(), .m_state = state}),
        doctest::Contains("a later version of the game"));
    // Refusing to start is not enough. The file has to keep its exact text, or the later version
    // would no longer find its accounts.
    CHECK(Files::Read(state) == later);
}

TEST_CASE("a record that cannot be read costs its player the place in the ranking, and nobody else the ranking or the news")
{
    const Game game;
    const std::string state = game.Folder() + "/state.json";
    // The ranking has to be drawn up although the standing of one account and the bags of two
    // others, one of them a resident, cannot be read. Level 99 would put "bare" far ahead of the
    // others, who have level 9.
    Files::Write(state, R"({"version": 1, "world": {}, "accounts": {
        "nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {}},
        "lost": {"role": {"m_RoleID": 1002, "m_strRoleName": "Lost", "m_nLev": 9}, "records": {"RankArea::Standing": "?", "RingBox": "?"}},
        "bare": {"role": {"m_RoleID": 1003, "m_strRoleName": "Bare", "m_nLev": 99, "m_nExp": 900000}, "records": {"Inventory": "?"}},
        "past": {"role": {"m_RoleID": 1004, "m_strRoleName": "Past", "m_nLev": 9}, "records": {}},
        "resident luna": {"role": {"m_RoleID": 901, "m_strRoleName": "Luna", "m_nLev": 9}, "records": {"Inventory": "?"}}}})");
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_state = state});
    World::Player& nova = *world.FindAccount("nova");
    world.MoveToLine(nova, 1);
    CHECK(nova.Ask(GameMsg_C2S_GetRankHall()));

    // The former partner is set by hand, which spares the test a marriage and a divorce. The
    // change of name has to reach this ring box although the one of "lost" cannot be read.
    World::RingBox& past = world.FindAccount("past")->State<World::RingBox>();
    past.m_formerPartnerId = nova.Id();
    GameMsg_C2S_ChangeRoleName rename;
    rename.m_strRoleName = "Supernova";
    rename.m_bUseCard = true;
    nova.Give(eConsumeItemType::CardForRename, 1);
    REQUIRE(nova.Ask(rename));
    CHECK(past.m_formerPartner == "Supernova");
}

TEST_CASE("the members of an idol group get their rewards once, also if a record of one of them cannot be read")
{
    const Game game;
    const std::string state = game.Folder() + "/state.json";
    // In the list of members, the one whose mailbox is broken stands between the two who are
    // checked. A loop that gave up at 1002 would pay 1001 and leave out 1003.
    Files::Write(state, R"({"version": 1, "world": {
        "GroupBook": {"m_groups": [[1, {"m_id": 1, "m_name": "Night Owls", "m_members": [1001, 1002, 1003, 1004]}]]},
        "ElectionBook": {"m_week": 1, "m_joined": [1]}}, "accounts": {
        "nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {}},
        "lost": {"role": {"m_RoleID": 1002, "m_strRoleName": "Lost", "m_nLev": 9}, "records": {"Mailbox": "?"}},
        "bare": {"role": {"m_RoleID": 1004, "m_strRoleName": "Bare", "m_nLev": 9}, "records": {"IdolCareer": "?"}},
        "past": {"role": {"m_RoleID": 1003, "m_strRoleName": "Past", "m_nLev": 9}, "records": {}}}})");
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_state = state, .m_time = kThursdayMorning});
    // More than one step is needed to see a repetition: if a payment broke off halfway and was
    // tried again with the next step, the first member would end up with more than two mails.
    for (int step = 0; step < 3; ++step)
        world.Step();
    for (const char* account : {"nova", "past"})
        CHECK(world.FindAccount(account)->State<World::Mailbox>().m_mails.size() == 2); // For the qualifiers and the playoffs.
}

TEST_CASE("a dance group can complete a stage and be dismissed, also if the bag and the mails of a member cannot be read")
{
    constexpr u32 kReward = 16; // Of the first stage, which needs 120000.
    const Game game;
    const std::string state = game.Folder() + "/state.json";
    // The rite lacks 10 points, 119990 of 120000, so a single offering can complete the stage. The
    // member without a readable bag or mailbox again stands between the two others in the list.
    Files::Write(state, R"({"version": 1, "world": {"DanceGroups::Book": {"m_lastId": 12, "m_groups": [[12, {
        "m_base": {"m_nID": 12, "m_strName": "Night Owls", "m_nGodId": 1},
        "m_members": [{"m_role": 1001, "m_title": 1}, {"m_role": 1002, "m_title": 3}, {"m_role": 1003, "m_title": 3}]}]]},
        "GroupGod::Rites": {"m_byGroup": [[12, {"m_score": 119990, "m_scores": [[1, [[1001, 40], [1002, 50], [1003, 60]]]]}]]}}, "accounts": {
        "nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {}},
        "lost": {"role": {"m_RoleID": 1002, "m_strRoleName": "Lost", "m_nLev": 9}, "records": {"Mailbox": "?", "Inventory": "?"}},
        "past": {"role": {"m_RoleID": 1003, "m_strRoleName": "Past", "m_nLev": 9}, "records": {}}}})");
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_state = state});
    World::Player &nova = *world.FindAccount("nova"), &past = *world.FindAccount("past");
    world.MoveToLine(nova, 1);
    GameMsg_C2S_God_Sacrifice offering;
    offering.isQuick = true;
    offering.m_nStageID = 1;
    CHECK(nova.Ask(offering));
    // This member has sent no request in the test. The reward has to come from the offering of
    // another, and past the member before, whose bag cannot be read.
    CHECK(past.Count(kReward) == 10);
    CHECK(nova.Ask(GameMsg_C2S_DanceGroup_Dismiss()));
    // Both mails have to be there after the dismissal, which must also get past the broken mailbox
    // of 1002.
    CHECK(past.State<World::Mailbox>().m_mails.size() == 2);
}

TEST_CASE("a round ends and pays all dancers, also if the records of one of them cannot be read")
{
    const Game game;
    DemoContent::LoadTables();
    const std::string state = game.Folder() + "/state.json";
    Files::Write(state, R"({"version": 1, "world": {}, "accounts": {
        "nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {}},
        "lost": {"role": {"m_RoleID": 1002, "m_strRoleName": "Lost", "m_nLev": 9}, "records": {"DailyDanceGains": "?", "FriendBook": "?"}},
        "past": {"role": {"m_RoleID": 1003, "m_strRoleName": "Past", "m_nLev": 9}, "records": {}}}})");
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_state = state});
    World::GameRoom& room = world.Get<World::Rooms>().Open(ERoomType::Normal, 0);
    World::Player* const dancers[] = {world.FindAccount("nova"), world.FindAccount("lost"), world.FindAccount("past")};
    for (World::Player* dancer : dancers) {
        world.MoveToLine(*dancer, 1);
        world.Get<World::Rooms>().Join(room, *dancer);
    }
    world.Get<World::DanceRounds>().Begin(room);
    // All three report that they are ready before the first one reports the end. The round may
    // close only once the last dancer has reported, and the broken records belong to the one in
    // the middle.
    for (World::Player* dancer : dancers)
        dancer->Ask(GameMsg_C2S_WaitToStart());
    for (World::Player* dancer : dancers)
        dancer->Ask(GameMsg_C2S_WaitToEnd());
    CHECK_FALSE(room.m_isDancing);
    CHECK(dancers[2]->State<World::DailyDanceGains>().m_gold > 0);
    // The two mates are the other dancers. The one whose own book of friends cannot be read still
    // counts in the books of the others.
    CHECK(dancers[2]->State<World::FriendBook>().m_danceMates.size() == 2);
}

TEST_CASE("an earlier version's rite forgets those who had left the group")
{
    const Game game;
    const std::string state = game.Folder() + "/state.json";
    // Player 1002 has 50 points, more than the 40 of player 1001, but is no longer among the
    // members. If the entry stayed, 1002 would come first in the rite.
    Files::Write(state, R"({"version": 1, "world": {
        "DanceGroups::Book": {"m_lastId": 12, "m_groups": [[12, {"m_base": {"m_nID": 12, "m_nGodId": 1}, "m_members": [{"m_role": 1001}]}]]},
        "GroupGod::Rites": {"m_byGroup": [[12, {"m_score": 90, "m_scores": [[1, [[1001, 40], [1002, 50]]]]}]]}}, "accounts": {
        "nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {}},
        "past": {"role": {"m_RoleID": 1002, "m_strRoleName": "Past", "m_nLev": 9}, "records": {}}}})");
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_state = state});
    const auto rite = world.Get<World::GroupGod>().On(*world.FindAccount("nova"), GameMsg_C2S_God_GetSacrificeInfo());
    CHECK(rite.m_nFirstRoleId == 1001);
    // The group keeps what the departed member has brought in: 40 + 50 = 90. Only the personal
    // entry goes.
    CHECK(rite.info.m_nScore == 90);
}

TEST_CASE("a leader who was here yesterday is not away, also if the world ended during her visit")
{
    const Game game;
    const std::string state = game.Folder() + "/state.json";
    // Day 20802 is nine days before the Thursday of day 20811. The other time, 1790000000, falls
    // on day 20717 and is months older, so whoever took it for her latest visit would think her
    // long gone.
    Files::Write(state, R"({"version": 1, "world": {"DanceGroups::Book": {"m_lastId": 12, "m_groups": [[12, {
        "m_base": {"m_nID": 12}, "m_members": [{"m_role": 1001, "m_title": 1}, {"m_role": 1002, "m_title": 3}]}]]}},
        "accounts": {
        "nova": {"role": {"m_RoleID": 1001, "m_strRoleName": "Nova", "m_nLev": 9}, "records": {
            "LastSeen": {"m_day": 20802}, "IdolCareer": {"m_lastSeen": 1790000000}}},
        "past": {"role": {"m_RoleID": 1002, "m_strRoleName": "Past", "m_nLev": 9}, "records": {}}}})");
    u32 lastSeen = 0;
    // Each call starts a new world on the same file, so the visits add up from call to call. The
    // result is true only if both the call for votes and the vote itself are accepted.
    const auto canVoteAfter = [&](i64 days, const std::string& visitor) {
        World::DemoWorld world(
            {.m_content = DemoContent::Folder(), .m_state = state, .m_time = kThursdayMorning + days * kDay, .m_timeZone = 8});
        world.MoveToLine(*world.FindAccount(visitor), 1);
        lastSeen = world.FindAccount("nova")->LastSeen();
        World::Player& past = *world.FindAccount("past");
        GameMsg_C2S_DanceGroup_Vote vote;
        vote.m_nRoleId = past.Id();
        return past.Ask(GameMsg_C2S_DanceGroup_RequestVotes()) && past.Ask(vote);
    };
    // Eight days before Thursday is day 20803, the day after her noted visit.
    CHECK_FALSE(canVoteAfter(-8, "past")); // An earlier version noted only the day of her latest visit.
    // She is still there when this world ends. Her time has to be in the file nevertheless,
    // because the next call relies on it.
    CHECK_FALSE(canVoteAfter(0, "nova"));
    CHECK_FALSE(canVoteAfter(1, "past"));
    // The value comes from the call before, a day later, in which she did not appear. It is the
    // moment of her own visit and not that of the visitor.
    CHECK(lastSeen == kThursdayMorning);
    CHECK(canVoteAfter(8, "past"));
}
