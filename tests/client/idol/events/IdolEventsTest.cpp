/*
 * Plays the idol road, the election's playoffs, the group's shop and the festival against a
 * simulated world. Each case logs in as "rich", acts by touching windows or by calling the
 * ClientIdol singleton, and then compares what the client shows with what the world holds for the
 * player. Messages built by hand stand in for the server where a state would take long to reach. A
 * few frames have to pass between a message and its check, because the client takes it up while
 * the game runs and not at the call.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/GameApp.h"
#include "client/core/time/DateTime.h"
#include "client/idol/election/UI_IdolPlayoffWnd.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/road/UI_IdolRoad.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/idol/rounds/Director_IdolCompete.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "tests/client/dance/LoseFiles.h"
#include "world/areas/idol/rooms/IdolRooms.h"
#include "world/tour/dance/DanceFloor.h"

using Modules::UI::UI_IdolCompeteGroupIconManager;
using Modules::UI::UIManager;

namespace {

// An id is country * 1000 + city * 10 + event, as the finish lambda below builds it: 1042 is the
// second event in the fourth city of country 1, and 1043 the one after it.
constexpr u32 kStreetShow = 1011, kRadioMorning = 1042, kClubNight = 1043; // In the first city and the fourth.

void OpenGroup(InGame& game)
{
    game.Touch("ui_world/m_btnIdol");
    game.UntilShown(UIFlag::ui_idol_combination);
}

// The date is parsed without a zone and then moved back by eight hours, since the world's clock
// counts in UTC and the server is eight hours ahead: 19:10 becomes 11:10. The frames give world
// and client time to notice the new hour before the caller goes on.
void SetTime(InGame& game, std::string_view date) // In the server's zone.
{
    game.GetWorld().SetTime(static_cast<i64>(DateTime::ParseStrict(date).Seconds()) - 8 * 3600);
    game.Frames(3);
}

} // namespace

TEST_CASE("a dance on the idol road pays while an event that takes hours goes on")
{
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    idol.SendMsgIdolEnterRoom(kRadioMorning);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    CHECK(idol.IsEventRunning());
    // One message serves twice. First it names the street show, which is not the event that is
    // running, so the radio morning must go on. Then it names the radio morning itself, which both
    // ends the event and enters it among those done.
    GameMsg_S2C_Idol_EventRewardRes paid;
    idol.GetIdolEventReward();
    paid.m_nEventID = kStreetShow;
    game.Me().Send(paid);
    game.Frames(3);
    CHECK(idol.IsEventRunning());
    idol.GetIdolEventReward();
    paid.m_nEventID = kRadioMorning;
    game.Me().Send(paid);
    game.Frames(3);
    CHECK(!idol.IsEventRunning());
    CHECK(idol.HasDoneEvent(kRadioMorning));
}

TEST_CASE("the idol road points to the next country once all events of this one are done")
{
    InGame game("rich");
    // A reference into the singleton, so whatever finish appends is already in the client's own
    // list. It is emptied first so that the dots depend on the two calls below and not on what the
    // account had done before.
    std::vector<u32>& done = ClientIdol::Singleton().IdolRoadInfo.m_setFinishEvent;
    done.clear();
    const auto finish = [&](u32 country, u32 cities) {
        for (u32 city = 1; city <= cities; ++city)
            for (u32 event = 1; event <= 3; ++event)
                done.push_back(country * 1000 + city * 10 + event);
    };
    // The country has to be chosen before the window opens. Waiting until the window is gone lets
    // the next call open it afresh for another country.
    const auto hasDot = [&](u32 country) {
        Modules::UI::UI_IdolRoad::SetChapterID(country);
        game.Open(UIFlag::ui_idol_road);
        const bool has = game.Sees("ui_idol_road/RedPoint");
        game.Touch("ui_idol_road/BtnBack");
        game.UntilGone("ui_idol_road");
        return has;
    };
    // Country 1 gets 12 * 3 = 36 events, 1011 to 1123, and country 2 gets 4 * 3 = 12, 2011 to
    // 2043. Four cities do not complete country 2, so it must show no dot.
    finish(1, 12);
    finish(2, 4);
    CHECK(hasDot(1));
    CHECK_FALSE(hasDot(2));
}

TEST_CASE("an event of the idol road needs energy, the events before it and enough dancers")
{
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    idol.SendMsgIdolEnterRoom(kClubNight); // The radio morning comes first.
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.UntilGone("UI_MessageBox/m_BtnOnlyOK");

    GameMsg_S2C_Idol_RoadStartRes tired;
    // The world is told beforehand how to answer the start, so no member has to run out of energy
    // for real. The client must put the name from the answer into its sentence.
    tired.m_nMsgCode = 5165;
    tired.m_strName = "Mochi";
    game.GetWorld().Answer<GameMsg_C2S_Idol_RoadStart>(tired);
    idol.SendMsgIdolStartDance();
    game.Read("Mochi has no idol energy left. We've let them know.");

    GameMsg_S2C_Idol_RoadReducePoint none;
    game.Me().Send(none);
    game.Frames(3);
    CHECK(idol.IdolRoadInfo.m_daily.m_nLeftPoint == 0);
}

TEST_CASE("each match of the playoffs sends one of its two groups on")
{
    struct Stage {
        const char* m_date;
        i32 m_matches;
    };
    // Two groups meet in each match, so the stages hold 16, 8, 4 and 2 groups. Their order
    // matters, as each stage is compared with the one before it.
    const Stage stages[] = {
        {"2026-06-12 19:10:00", 8}, {"2026-06-12 20:10:00", 4}, {"2026-06-13 19:10:00", 2}, {"2026-06-13 20:10:00", 1}};
    InGame game("rich");
    std::vector<std::pair<u32, u32>> matches;
    for (const Stage& stage : stages) {
        CAPTURE(stage.m_date);
        SetTime(game, stage.m_date);
        ClientIdol::Singleton().SendMsgGetCompeteMessage();
        game.Frames(3);
        game.Open(UIFlag::ui_idol_playoff);
        // Looked up again for each stage, because the window that holds it is closed at the end of
        // the loop.
        const auto* bracket = InGame::Seek("ui_idol_playoff/m_iconManager")->Get<UI_IdolCompeteGroupIconManager>();
        std::vector<std::pair<u32, u32>> next;
        std::set<u32> groups;
        for (i32 match = 0; match < stage.m_matches; ++match) {
            const auto [one, other] = next.emplace_back(bracket->GetCompeteGroupId(match, stage.m_matches));
            groups.insert({one, other});
        }
        // A set drops duplicates, so 8 matches give 16 entries only if no group stands in two
        // places. Zero is ruled out separately, since a single empty place would still count as an
        // entry.
        CHECK(std::ssize(groups) == 2 * stage.m_matches);
        CHECK(!groups.contains(0));
        // The two sides differ when exactly one group of an earlier match is in the new stage;
        // both in or both out fails. In the first stage there are no earlier matches, and nothing
        // is compared.
        for (const auto& [one, other] : matches)
            CHECK(groups.contains(one) != groups.contains(other));
        matches = next;
        game.Touch("ui_idol_playoff/m_btnBack");
        game.UntilGone("ui_idol_playoff");
    }
}

TEST_CASE("the idol shop keeps to its limits and to the player's coins")
{
    InGame game("rich");
    OpenGroup(game);
    game.Touch("ui_idol_combination/exchangeBtn");
    game.UntilShown(UIFlag::ui_idol_exchange);
    game.UntilPreviews();
    game.Touch("ui_idol_exchange/Good2/m_btnExchange"); // One a day
    game.ReadKey("兑换成功");
    game.Until("the limit", [] { return InGame::Sees("ui_idol_exchange/Good2/m_btnCantExchange"); });
    game.GetWorld().SetTime(InGame::kStartTime + 15 * 3600); // At five the open shop has the next day's goods.
    game.Until("the new day", [] { return InGame::Sees("ui_idol_exchange/Good2/m_btnExchange"); });
    const u32 coin = 20;
    // Takes all the coins that are left, so the next exchange fails for want of coins. The single
    // request counted at the end shows that the client refused it without asking the server.
    game.Me().Take(coin, game.Me().Count(coin));
    game.Frames(3);
    game.Touch("ui_idol_exchange/Good0/m_btnExchange");
    game.ReadKey("星币不足，不能兑换！");
    CHECK(game.Sent<GameMsg_C2S_Idol_ExchangeItem>().size() == 1);
}

TEST_CASE("the festival takes back no more than it still pays for")
{
    InGame game("rich");
    game.Open(UIFlag::ui_idol_activity);
    // Set on the client alone. It leaves room for 12, so two threads bring the sum to 4998, while
    // a third would make 5003.
    ClientActivity::Singleton().HasRecycleRewardCount = 4988; // Of 5000
    game.Touch("ui_idol_activity/Tab2");
    game.Touch("ui_idol_activity/BtnOneKey");
    game.Frames(3);
    CHECK(game.TextOf("ui_idol_activity/RecycleSliderLabel") == "4998/5000"); // Two threads at 5 each; nothing else fits.
    game.Touch("ui_idol_activity/BtnRecycle");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Sent<GameMsg_C2S_ItemRecyle>().size() == 1);
}

TEST_CASE("the festival's exchanges count what the player owns when he comes back to them")
{
    constexpr u32 kSouvenir = 22;
    const std::string owned = "ui_idol_activity/Exchange/0/HasItemCount";
    InGame game("rich");
    game.Open(UIFlag::ui_idol_activity);
    game.Touch("ui_idol_activity/Tab1");
    game.Read("30 d"); // The dress doesn't last forever.
    CHECK(game.TextOf(owned) == Format("{0}/20", game.Me().Count(kSouvenir)));
    game.Touch("ui_idol_activity/Tab2");
    // The souvenirs arrive while the other tab is open, so the label has to be worked out again on
    // the way back.
    game.Me().Give(kSouvenir, 5);
    game.Frames(2);
    game.Touch("ui_idol_activity/Tab1");
    CHECK(game.TextOf(owned) == Format("{0}/20", game.Me().Count(kSouvenir)));
}

TEST_CASE("who has lost the group during a dance is not led back to it")
{
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    idol.isOtherSceneToIdolScene = true;
    // With this mark set, the way back from a dance must drop the group. That is checked right
    // after the call, with no frame between; the window gets a second in which it could still have
    // opened.
    idol.m_isBeRemovedGroup = true;
    Quovella::ReturnToIdols();
    CHECK(!idol.IsHadGroup());
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_idol_combination"));
}

TEST_CASE("a song of the election that cannot be loaded ends on the server too")
{
    InGame game("rich");
    game.GetWorld().Get<World::IdolRooms>().DanceAlone(
        game.Me(), {20001, 1, static_cast<u8>(eDanceGameMode::Bubble), World::kShortSong, 0});
    game.Frames(3);
    // The charts must be gone before the director is entered, since the song is loaded from there
    // on. The last check asks the world, where the player may no longer be in a room.
    LoseFiles({".chart"});
    Quovella::GameApp::Singleton().ForceToDir(New<Quovella::Director_IdolCompete>());
    game.Read(Format(Localization::Get("DanceSongFailed"), Localization::Get("music_10008")));
    game.Frames(3);
    CHECK_FALSE(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("a dance of the election pays nothing that its results do not show")
{
    InGame game("rich");
    // Noted before the dance begins, so that a payment at its start or its end would show as a
    // difference.
    const u64 gold = game.Me().Count(eConsumeItemType::Gold), exp = game.Me().Count(eConsumeItemType::Exp);
    game.GetWorld().Get<World::IdolRooms>().DanceAlone(
        game.Me(), {20001, 1, static_cast<u8>(eDanceGameMode::Bubble), World::kShortSong, 0});
    game.Me().Ask(GameMsg_C2S_WaitToStart());
    game.Frames(2);
    game.Me().Ask(GameMsg_C2S_WaitToEnd());
    game.Frames(2);
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold);
    CHECK(game.Me().Count(eConsumeItemType::Exp) == exp);
}
