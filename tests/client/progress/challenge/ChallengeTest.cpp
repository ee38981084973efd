/*
 * Tests the dance challenge from its plain rules up to its window. The first cases set the stars
 * or the clock and ask ClientChallenge for grades and opening hours; the later ones open
 * ui_bulim_gather, then tap, push messages or fix the world's answers. Prizes are checked by the
 * points and gems paid and by the marks in the grid, matches by the rooms and by how many
 * GameMsg_C2S_QuitHalfway the client has sent.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/ChallengeTables.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/DancePartyMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/areas/dance/round/DanceRounds.h"

namespace {

// The cancel button appears once the search is on, so callers can leave or interrupt it right
// after this returns.
void SearchOpponent(InGame& game)
{
    game.Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
    game.Touch("matchBtn");
    game.Find("cancelMatchBtn");
}

} // namespace

TEST_CASE("three stars make a grade, and the first and last grade have no end")
{
    struct Standing {
        i32 m_stars, m_grade, m_lit;
        std::string_view m_name;
    };
    // The grade is the stars divided by three, rounded up and held between 1 and 10. 14 stars fill
    // four grades with 12 and light 2 in the fifth; 3 stars are a full first grade, not an empty
    // second; 45 would be grade 15 but stays at 10 with all three lit.
    constexpr Standing kStandings[] = {{0, 1, 0, "wumang"}, {3, 1, 3, "wumang"}, {4, 2, 1, "wuyuan"}, {14, 5, 2, "wuxia"},
        {30, 10, 3, "wushen"}, {45, 10, 3, "wushen"}};
    Game game;
    for (const Standing& wanted : kStandings) {
        CAPTURE(wanted.m_stars);
        ClientChallenge& challenge = ClientChallenge::Singleton();
        // The total is written straight into the client, and grade, lit stars and name must follow
        // from it with no message in between.
        challenge.currTotalStarCount = wanted.m_stars;
        CHECK(challenge.CurrDanGrade() == wanted.m_grade);
        CHECK(challenge.CurrStarCount() == wanted.m_lit);
        CHECK(challenge.GetLevelSprname() == wanted.m_name);
    }
}

TEST_CASE("matches are found at two times of the day, up to the last second")
{
    InGame game("rich");
    // The game starts at 14:00, so taking 14 hours off gives the midnight from which the times
    // below are counted.
    constexpr i64 kMidnight = InGame::kStartTime - 14 * 3600;
    struct Time {
        i64 m_second;
        bool m_canMatch;
        std::string_view m_countdown, m_range;
    };
    // An opening excludes its first second and includes its last: at 06:00:00 it is still closed,
    // at 16:00:00 still open. One second past six leaves 9:59:59 until 16:00. At 23:59:59 the
    // evening is over, and 6:00:01 remain until the next morning.
    constexpr Time kTimes[] = {{6 * 3600, false, "begin in 0:00:00", "06:00-16:00"},
        {6 * 3600 + 1, true, "end in 9:59:59", "06:00-16:00"}, {16 * 3600, true, "end in 0:00:00", "06:00-16:00"},
        {16 * 3600 + 1, false, "begin in 0:59:59", "17:00-23:59"}, {86399, false, "begin in 6:00:01", "Back tomorrow"}};
    const ClientChallenge& challenge = ClientChallenge::Singleton();
    for (const Time& time : kTimes) {
        CAPTURE(time.m_second);
        ServerClock::SetSavedServerTime(kMidnight + time.m_second);
        CHECK(challenge.IsCanMatch() == time.m_canMatch);
        // Only the end is compared, as the text may carry something before the words and the time.
        CHECK(challenge.GetStartTimeCountDownOrEndTimeCountDown().ends_with(time.m_countdown));
        CHECK(challenge.GetCurrShowTimeRange() == time.m_range);
    }
}

TEST_CASE("a locked prize asks before it is unlocked, and points pay for it once")
{
    constexpr const char* kLocked = "exchangeGrid/4/exchangeBtn";
    InGame game("rich");
    const u64 points = game.Me().Count(eConsumeItemType::PartyPoints), gems = game.Me().Count(eConsumeItemType::Gem);
    game.Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
    game.Touch("integrationBtn");
    game.Touch(kLocked);
    game.Touch("UI_MessageBox/m_BtnOK");
    // The same button unlocks first and exchanges later, so the lock has to be gone before it is
    // touched again.
    game.Until("the lower lock", [] { return !InGame::Sees("exchangeGrid/4/unlockNode"); });
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - 50);
    game.Touch(kLocked);
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Me().Count(eConsumeItemType::PartyPoints) == points - 120);
    // Sent past the window, to see that the world itself refuses a second exchange: it answers
    // with its code for something already done, and the points stay as they were.
    ClientChallenge::Singleton().SendMsgExchanegGood(5);
    game.ReadKey(std::to_string(World::kAlreadyDone));
    CHECK(game.Me().Count(eConsumeItemType::PartyPoints) == points - 120);
}

TEST_CASE("the prizes tell how many points the player has, whatever page has covered them")
{
    InGame game("rich");
    game.Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
    game.Touch("integrationBtn");
    game.Open(UIFlag::ui_task);
    // In the first round the points arrive while the task page lies over the prizes, in the second
    // with nothing on top. The label must be right both times.
    for (const bool isCovered : {true, false}) {
        CAPTURE(isCovered);
        game.Me().Give(eConsumeItemType::PartyPoints, 5);
        // Lets the new amount arrive before the page is taken away, so the covered window has to
        // catch up by itself.
        game.Frames(3);
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_task);
        CHECK(game.TextOf("integrationInfoNode/pointsLbl") == std::to_string(game.Me().Count(eConsumeItemType::PartyPoints)));
    }
}

TEST_CASE("the answers alone mark what was taken, before the server sends the lists again")
{
    InGame game("rich");
    GameMsg_S2C_OpenDancePartyTreasure chest;
    // Index 0 of the client's list is cell 0 of the grid touched below, so the answer names the
    // very chest that is opened; the prize works the same way.
    chest.m_nTreasureID = ClientChallenge::Singleton().m_listDancePartyDailyTreasure.at(0).nTreasureID;
    game.GetWorld().Answer<GameMsg_C2S_OpenDancePartyTreasure>(chest);
    GameMsg_S2C_ExchangeDancePartyExchangeID prize;
    prize.m_nExchangeID = ClientChallenge::Singleton().m_listDancePartyPointExchange.at(0).nExchangeID;
    game.GetWorld().Answer<GameMsg_C2S_ExchangeDancePartyExchangeID>(prize);
    game.Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
    game.Touch("openDailyBoxBtn");
    game.Touch("treasureGrid/0/getRewardBtn");
    game.Find("treasureGrid/0/receivedMark");
    game.Touch("goBackBtn");
    game.Touch("integrationBtn");
    game.Touch("exchangeGrid/0/exchangeBtn");
    game.Find("exchangeGrid/0/exchangedFlag");
}

TEST_CASE("a search that is cancelled, or whose window is left, finds nobody any more")
{
    for (const bool isLeft : {false, true}) {
        CAPTURE(isLeft);
        InGame game("rich");
        SearchOpponent(game);
        if (isLeft)
            Modules::UI::UIManager::HideUIWnd(UIFlag::ui_bulim_gather);
        else
            game.Touch("cancelMatchBtn");
        // Time enough for an opponent to turn up if the search were still running.
        game.Wait(8);
        CHECK(InGame::Sees("matchBtn") == !isLeft);
        // Asks the world and not the client, as a search left running there could still put the
        // player into a room.
        const World::GameRoom* room = game.GetWorld().Get<World::Rooms>().Of(game.Me());
        CHECK_FALSE(room);
    }
}

TEST_CASE("an opponent who was found is not kept waiting by a player who has left the search or the draw")
{
    for (const bool isDrawing : {false, true}) {
        CAPTURE(isDrawing);
        InGame game("rich");
        SearchOpponent(game);
        if (isDrawing)
            game.Until("an opponent", [&] { return game.TextOf("matchOtherName") != "?"; });
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_bulim_gather);
        // Leaving during the draw gives up a match already made; here the match arrives after the
        // window has gone. Both must send one quit, so that the other side is not left waiting.
        if (!isDrawing) // It was on the way already.
            game.Push(GameMsg_S2C_DancePartyPrepareMatch());
        game.Frames(3);
        CHECK(game.Sent<GameMsg_C2S_QuitHalfway>().size() == 1);
        // The match message alone does not put the client into a room; only the player who had
        // reached the draw is in one.
        CHECK(ClientRoom::Singleton().CurrRoomInfo().isInRoom == isDrawing);
    }
}

TEST_CASE("a match without an opponent is left, and the search finds another one")
{
    InGame game("rich");
    SearchOpponent(game);
    // This message names no opponent, so the client must quit that match and keep searching. A
    // count of one at the end shows that the real match found afterwards was not left as well.
    game.Push(GameMsg_S2C_DancePartyPrepareMatch());
    game.Until(
        "an opponent", [&] { return game.TextOf("matchOtherName") != "?"; }, 10);
    CHECK(game.Sent<GameMsg_C2S_QuitHalfway>().size() == 1);
}

TEST_CASE("a tapped prize is marked and tried on, and a second tap takes it off")
{
    InGame game("rich");
    game.Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
    game.Touch("integrationBtn");
    const auto& prizes = ClientChallenge::Singleton().m_listDancePartyPointExchange;
    // A prize counts as a dress when the first item of its reward can be worn; a prize with no row
    // in the table is passed over.
    const auto isDress = [](const DancePartyPointExchange& prize) {
        const auto row = Config_t_challenge_exchange::Singleton().GetConfig(prize.nExchangeID);
        const auto item = row ? ClientItemData::CreateItem(TableText::ParseRewardItems(row->f_RewardF).at(0).m_nItemID) : nullptr;
        return item && item->IsEquip();
    };
    const auto dress = std::ranges::find_if(prizes, isDress);
    REQUIRE(dress != prizes.end());
    // The grid shows the prizes in the order of the list, so the distance from its start is the
    // cell's number.
    const std::string cell = Format("exchangeGrid/{0}", dress - prizes.begin());
    for (const bool isWorn : {true, false}) {
        // Touches the name and not the exchange button, which would buy the prize instead of
        // trying it on.
        game.Touch(cell + "/exchangeNameLbl");
        game.Frames(2);
        CHECK(InGame::Sees(cell + "/chosenMark"));
        CHECK(InGame::Sees(cell + "/wornMark") == isWorn);
    }
}
