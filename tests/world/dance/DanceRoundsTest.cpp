/*
 * Runs rounds with a client and its world side by side, and compares what the player sees with
 * what the world has recorded. A case usually opens a room, sets its members and mode, starts a
 * round and lets time run to a moment in the song, the settlement or the results. Residents act on
 * the world directly, while the player mostly goes through the client's messages and screens. Room
 * settings must stand before the round begins, and listeners for results before they are sent.
 */
#include <filesystem>

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"
#include "client/figures/avatar/Player.h"
#include "client/protocol/progress/VIPRecords.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/io/Files.h"
#include "engine/motion/Animation.h"
#include "engine/ui/UISprite.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"
#include "world/areas/social/couples/Couples.h"
#include "world/net/GameServer.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

/// The player gives the room to the first of its two residents, who starts a round for both while the player watches.
void WatchResidents(InGame& game, World::GameRoom& room, eDanceGameMode mode)
{
    World::WatchFromAudience(game);
    // She has to be in the audience first, or she would be counted among the dancers and the round
    // would be hers too.
    REQUIRE(room.Dancers().size() == 2);
    room.m_dance = {World::GameRoom::kRandomStage, 1, static_cast<u8>(mode), World::kShortSong, 1};
    game.Resident(0).Ask(GameMsg_C2S_RequestToStart());
    World::UntilRound(game);
}

} // namespace

TEST_CASE("Only the host starts a round, when all are ready, and what was left to chance is settled")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 2);
    // This is the room's own record, not a copy, so the states written below are what the next
    // request is judged by.
    World::RoomMember& guest = *room.Find(game.Resident(0).Id());
    // The refusals come one at a time: first the asker is not the host, then a guest is busy, and
    // last the three dancers are to form couples, which three cannot.
    CHECK_FALSE(game.Resident(0).Ask(GameMsg_C2S_RequestToStart()));
    guest.m_state = ERoomRoleState::ERoomRoleState_Busy;
    CHECK_FALSE(game.Me().Ask(GameMsg_C2S_RequestToStart()));
    guest.m_state = ERoomRoleState::ERoomRoleState_Ready;
    room.m_teamType = ERoomTeamType::ERoomTeamType_Couple;
    CHECK_FALSE(game.Me().Ask(GameMsg_C2S_RequestToStart()));

    room.m_teamType = {};
    game.Frames(2);
    // The frames before this let the client deal with the refusals, so that a message box they
    // bring up is already there to be hidden and does not cover the start.
    Modules::UI::UIMessageMgr::HideMessageBoxImmediate();
    World::StartRound(game, eDanceGameMode::Dynamic, 0);
    CHECK_FALSE(game.Me().Ask(GameMsg_C2S_RequestToStart()));
    World::UntilSongTime(game, 0);
    // The drawn song goes into the round's own copy of the settings, and the client must dance to
    // that one. The room keeps its 0, so its choice stays with chance.
    CHECK(AppInterface::GetDanceModule().DanceLogic()->DanceMusicID() == World::RoundOf(game).m_dance.m_nMusicID);
    CHECK(room.m_dance.m_nMusicID == 0);
}

TEST_CASE("A round to a song with a broken chart begins, so that the clients find that out and quit at once")
{
    Game game;
    // The game's folder gets links to the demo content except for the music data. That folder has
    // to be its own, since writing a chart through a link would change the content that other
    // tests read.
    for (const auto& entry : std::filesystem::directory_iterator(DemoContent::Folder()))
        if (entry.path().filename() != "music_data")
            std::filesystem::create_symlink(entry.path(), std::filesystem::path(game.Folder()) / entry.path().filename());
    // The tempo ends in the letter O, not in a zero, so it looks like 110 but cannot be read as a
    // number.
    Files::Write(game.Folder() + "/music_data/first_steps.chart", R"({"BPM": "11O"})");
    World::DemoWorld world({.m_content = game.Folder()});
    const DanceInfo dance{20001, 1, static_cast<u8>(eDanceGameMode::Bubble), World::kShortSong, 1};
    // The plan is still made, just without a chart, and the log has to name the file, the field
    // and the text found.
    CHECK(!world.Get<World::DanceRounds>().PlanOf(dance, false).m_chart);
    CHECK(game.Logged("first_steps.chart cannot be used: BPM: wanted a number, found \"11O\""));
}

TEST_CASE("Chance brings no song twice in a row")
{
    InGame game("new");
    World::GameRoom& room = game.GetWorld().Get<World::Rooms>().Open(ERoomType::Normal, 0);
    room.m_dance.m_nMusicMode = static_cast<u8>(eDanceGameMode::Bubble);
    i32 last = 0;
    for (int draw = 0; draw < 20; ++draw) {
        const i32 song = static_cast<i32>(game.GetWorld().Get<World::DanceRounds>().Resolve(room).m_nMusicID);
        // The exchange stores the new song and hands back the one before, so each draw is compared
        // with its predecessor. As the first is compared with 0, it also shows that a song has
        // really been chosen.
        CHECK(song != std::exchange(last, song));
    }
}

TEST_CASE("Who dances alone and misses every note is first, but has won nothing")
{
    InGame game("new");
    eDanceGameMode mode = eDanceGameMode::Bubble;
    // The case runs again from the top for each subcase, with a new game, and this one keeps the
    // mode set above.
    SUBCASE("in a dance") {}
    SUBCASE("in a race") { mode = eDanceGameMode::Ride; }
    World::HostRoom(game, 0);
    World::StartRound(game, mode);
    // No auto player is created here, so the notes pass without a hit.
    World::UntilSettlement(game);
    game.Picture("missed_alone");
    CHECK(game.TextOf("m_DancersArray0/m_labelRank") == "1");
    // With nobody else in the round the rank is 1 in any event, which is why winning has to be
    // checked apart from it.
    CHECK(Ref(game.Seek("m_WinLoseSp"))->Need<UISprite>().m_spriteName == "lose");
}

TEST_CASE("A round pays by grade up to the daily caps, ignores forged reports, and can be followed by the next")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // Parting comes before joining, so that the couple whose intimacy is checked at the end is a
    // new one.
    couples.Part(game.Me());
    const World::Couple& couple = couples.Join(game.Me(), game.Resident(0));
    // She starts 50 short of 20'000 for the day, and the settlement below pays exactly these 50,
    // however much the grade would have earned.
    game.Me().State<World::DailyDanceGains>().m_gold = 19'950;
    game.Resident(0).State<CVIPUpdateInfo>().m_nLevel = 5;
    const u64 gold = game.Me().Count(eConsumeItemType::Gold), stars = game.Me().Count(eConsumeItemType::GoldStar);
    World::StartRound(game, eDanceGameMode::Audition);
    game.Touch("ui_dress_select/m_btnSelect_1");
    game.Frames(2);
    CHECK(game.TextOf("m_btnSelect_1/Label") == "1");

    const World::AutoPlayer player(game);
    game.Until("a report", [&] { return World::MyDancing(game).m_judged == 1; });
    // The key is copied while the round still has it. It is empty after the settlement, but the
    // log is searched for it later.
    const std::string key = World::RoundOf(game).m_key.Reveal();
    GameMsg_C2S_SyncRoundMark report = game.Sent<GameMsg_C2S_SyncRoundMark>().at(0);
    // First the genuine report is repeated, then it is sent again as that of round 2. Her score
    // must still be the mark of the one real report.
    game.Me().Ask(report);
    report.m_nRound = 2;
    game.Me().Ask(report);
    CHECK(World::MyDancing(game).m_score == report.m_nMark);

    World::UntilSettlement(game);
    // The auto player reaches the best score of the plan, so the forged reports have neither added
    // to the score nor kept the later ones from counting.
    CHECK(World::MyDancing(game).m_score == World::RoundOf(game).m_plan.m_bestScore);
    CHECK(World::RoundOf(game).Find(game.Resident(0))->m_score > 0);
    CHECK(World::RoundOf(game).m_key.IsEmpty());
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold + 50);
    CHECK(game.TextOf("m_GoldLbl") == "x50");
    CHECK(game.TextOf("m_PtLbl") == "x22"); // A tenth more, because a VIP has danced with her.
    CHECK(game.Me().Count(eConsumeItemType::GoldStar) == stars + 3);
    CHECK(couple.m_info.m_nIntimacy == 32); // The two have danced together.

    World::LeaveSettlement(game);
    CHECK(ClientRoom::Singleton().CurrRoomInfo().checkKey.IsEmpty());
    CHECK_FALSE(game.Logged(key));
    game.Touch("ui_waite_room/togglePower");
    game.Frames(2);
    CHECK_FALSE(World::DanceRounds::PayForDrop(game.Me(), &World::DropSettings::m_stars));
    // A start needs everybody ready, so the residents may act until this one is, and are then
    // stopped again before the round.
    game.GetWorld().SetResidentsActive(true);
    game.Until("the resident is ready again",
        [&] { return room.Find(game.Resident(0).Id())->m_state == ERoomRoleState::ERoomRoleState_Ready; });
    game.GetWorld().SetResidentsActive(false);
    World::StartRound(game, eDanceGameMode::BurstAu);
    // Her dancing is looked up anew at each check, so the count belongs to the new round and not
    // to the one already paid.
    game.Until("a report of the next round", [&] { return World::MyDancing(game).m_judged == 1; });
}

TEST_CASE("Two dancers are one couple, also when one of them has changed the team")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    World::DanceAsCouples(game);
    // Two of different colours are left as they are, since the case needs them apart and a change
    // could bring them together.
    if (room.m_members.at(0).m_color == room.m_members.at(1).m_color)
        ClientRoom::Singleton().SendMsgChangeRoomTeamColor();
    game.Frames(2);
    REQUIRE(room.m_members.at(0).m_color != room.m_members.at(1).m_color);
    i32 level = 0;
    // Declared after the level that the listener writes to, and therefore destroyed before it.
    Lifetime listening;
    Messenger::AddListener(MessengerEventDef::ChangeCoupleLoveLevel, listening([&](ERoomTeamColor, i32 now) { level = now; }));
    World::StartRound(game, eDanceGameMode::Audition);
    const World::AutoPlayer player(game);
    game.Until("the results", [&] { return !room.m_isDancing; });
    // The world ends the round first; the client needs a moment to receive the results and to
    // change the animation.
    game.Wait(0.5);
    CHECK(level >= 2);
    for (const auto& dancer : AppInterface::GetDanceModule().DanceLogic()->DancersCtrl())
        CHECK(ToLower(dancer->player->CurrentAnimState()->Name()).starts_with("qinglv_shengli"));
    game.Picture("lone_couple");
}

TEST_CASE("Whoever quits leaves love and score to the partner")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 3);
    World::DanceAsCouples(game);
    u8 place = 0;
    // The listener is added before the start. As the place begins at 0, a 1 at the end can only
    // have come from the results.
    game.GetWorld().Get<World::DanceRounds>().m_onResults.push_back(
        [&](World::GameRoom&, const std::vector<DancingResult>& results) {
            place = std::ranges::find(results, game.Me().Id(), &DancingResult::m_nRoleID)->m_nPlace;
        });
    World::StartRound(game, eDanceGameMode::Audition);
    World::UntilSongTime(game, 5);
    World::Player* partner = nullptr;
    for (World::RoundDancer& dancer : World::RoundOf(game).m_dancers)
        if (dancer.m_player != &game.Me() && dancer.m_color == World::MyDancing(game).m_color) {
            dancer.m_love = 1000;
            partner = dancer.m_player;
        }
    // Without a partner the rest would prove nothing, and there would be no one to take out of the
    // room.
    REQUIRE(partner);
    game.GetWorld().Get<World::Rooms>().Leave(*partner);
    game.Until("the results", [&] { return !room.m_isDancing; });
    CHECK(place == 1);
}

TEST_CASE("A lone dancer who quits earns nothing and can start again at once")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game);
    World::StartRound(game, eDanceGameMode::Dynamic);
    World::UntilSongTime(game, 7);
    // Leaving in mid-song takes two touches, the second of which confirms it.
    game.Touch("ui_dance/m_btnBack");
    game.Touch("m_BtnOK");
    World::UntilInRoom(game);
    CHECK_FALSE(room.m_isDancing);
    // Seven seconds of the song have been played, yet nothing has been added to her gains of the
    // day.
    CHECK(game.Me().State<World::DailyDanceGains>().m_exp == 0);
    World::StartRound(game, eDanceGameMode::Audition);
    World::UntilSongTime(game, 1);
}

TEST_CASE("A round that starts while the waiting room is still loading is danced")
{
    InGame game("rich");
    // Begins the round in the world itself, because the client has no waiting room on screen yet
    // from which to ask for one.
    const auto begin = [&](World::GameRoom& room) {
        room.m_dance = {World::GameRoom::kRandomStage, 1, static_cast<u8>(eDanceGameMode::Audition), World::kShortSong, 1};
        game.GetWorld().Get<World::DanceRounds>().Begin(room);
    };
    SUBCASE("with the loading screen")
    {
        World::GameRoom& room = World::EnterNewRoom(game);
        game.Until("the loading screen", [&] { return game.Sees(InGame::kLoadingScreen); });
        // Makes sure that the round really starts before the waiting room appears; otherwise the
        // case would test an ordinary start.
        REQUIRE_FALSE(game.Sees("ui_waite_room"));
        begin(room);
    }
    SUBCASE("in the frame in which she enters")
    {
        // Has to be registered before she enters, as the round begins from within the notice of
        // her joining.
        game.GetWorld().Get<World::Rooms>().m_onJoined.push_back([&](World::GameRoom& room, World::Player&) { begin(room); });
        World::EnterNewRoom(game);
    }
    World::DanceToTheEnd(game);
    CHECK_FALSE(game.Sees("ui_waite_room"));
    World::UntilSettlement(game);
    World::LeaveSettlement(game);
}

TEST_CASE("A spectator watches the residents dance to the end, and reports nothing")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 2);
    WatchResidents(game, room, eDanceGameMode::Audition);
    // Their scores come with the song, although only the clock tells the world where it has got to.
    const World::DanceRound& round = World::RoundOf(game);
    // The times are taken from the plan, 0.4 seconds to either side of the first step. If that
    // came at 10 seconds, nothing would be judged at 9.6 and one step at 10.4.
    const double firstStep = round.m_plan.m_steps.at(0).m_time;
    World::UntilSongTime(game, static_cast<float>(firstStep - 0.4));
    CHECK(round.m_dancers.at(0).m_judged == 0);
    World::UntilSongTime(game, static_cast<float>(firstStep + 0.4));
    CHECK(round.m_dancers.at(0).m_judged == 1);
    game.Picture("dance_spectator");
    CHECK_FALSE(game.Sees("ui_dance_audition"));

    World::UntilSettlement(game);
    CHECK_FALSE(game.Sees("m_WinLoseSp"));
    // Looks at what the client has sent: a spectator has no marks to report and does not tell the
    // world that her song is over.
    CHECK(game.Sent<GameMsg_C2S_SyncRoundMark>().empty());
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().empty());
}

TEST_CASE("A spectator is back in the waiting room as soon as nobody is left to dance")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 2);
    eDanceGameMode mode = eDanceGameMode::Audition;
    bool isSongPlaying = false;
    SUBCASE("while a dance loads") {}
    SUBCASE("while a race loads") { mode = eDanceGameMode::Ride; }
    SUBCASE("in a race")
    {
        mode = eDanceGameMode::Ride;
        isSongPlaying = true;
    }
    SUBCASE("in a couples' round")
    {
        World::DanceAsCouples(game);
        isSongPlaying = true;
    }
    WatchResidents(game, room, mode);
    // In the two loading subcases this wait is left out, so the residents go before the song has
    // begun.
    if (isSongPlaying)
        World::UntilSongTime(game, 3);
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(0));
    game.Frames(2);
    // One dancer is enough to keep the round alive. If it ended here already, the second departure
    // would show nothing.
    REQUIRE(AppInterface::GetDanceModule().DanceLogic());
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(1));
    game.Read(game.Resident(1).Name() + " left");
    World::UntilInRoom(game);
    CHECK_FALSE(room.m_isDancing);
}

TEST_CASE("Whoever watches goes along to the next round from the results, in every room and after every round")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // Set by whichever subcase runs, before anything below uses it.
    World::GameRoom* room = nullptr;
    eDanceGameMode mode = eDanceGameMode::Audition;
    SUBCASE("after a race")
    {
        room = &World::HostRoom(game, 1);
        ClientRoom::Singleton().SendMsgChangeRoomHost(1);
        mode = eDanceGameMode::Ride;
    }
    SUBCASE("in the room of two who have met by chance")
    {
        room = &rooms.Open(ERoomType::Meet, 10001, "Room for two");
        // The resident leaves first, so that he is in no other room when he joins this one.
        rooms.Leave(game.Resident(0));
        rooms.Join(*room, game.Resident(0));
        ClientRoom::Singleton().SendMsgEnterRoom(room->m_id, {});
        game.Until("a seat", [&] { return room->m_members.size() == 2; });
        game.Frames(2);
        World::UntilInRoom(game);
    }
    game.TouchText("Audience");
    game.Touch("ui_waite_room/btnJoin");
    game.Frames(3);
    CHECK(ClientRoom::Singleton().GetSelfRoomData()->roleRoomType == RoleRoomType::Audience);
    // Skips the request of a host and the check that all are ready, and is used twice: for the
    // round she watches and for the one that follows.
    const auto begin = [&](eDanceGameMode next) {
        room->m_dance = {World::GameRoom::kRandomStage, 1, static_cast<u8>(next), World::kShortSong, 1};
        game.GetWorld().Get<World::DanceRounds>().Begin(*room);
        World::UntilSongTime(game, 1);
    };
    begin(mode);
    World::UntilSettlement(game);
    // The next round begins while the results are still on screen, and she does not leave them
    // herself. The client has to close them and go along.
    begin(eDanceGameMode::Bubble);
    CHECK_FALSE(game.Sees("ui_settlement"));
}

TEST_CASE("In a race everybody rides alone, also in a room for couples")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 3);
    World::DanceAsCouples(game);
    std::vector<DancingResult> results;
    // The results are copied, since they are examined after the call is over.
    game.GetWorld().Get<World::DanceRounds>().m_onResults.push_back(
        [&](World::GameRoom&, const std::vector<DancingResult>& all) { results = all; });
    World::StartRound(game, eDanceGameMode::Ride);
    World::UntilSongTime(game, 3);
    game.Picture("race_among_couples");
    CHECK(game.Sees("ui_dance/roleHeads3/lbl_Score"));
    game.Until("the results", [&] { return !room.m_isDancing; });
    // Ordered from the highest mark down, the places must not decrease.
    std::ranges::sort(results, std::greater(), &DancingResult::m_nMark);
    CHECK(results.size() == 4);
    CHECK(std::ranges::is_sorted(results, {}, &DancingResult::m_nPlace));
    // Two couples would share the places 1 and 2, so a last place beyond 2 shows that the four
    // were ranked one by one.
    CHECK(results.back().m_nPlace > 2);
}

TEST_CASE("A dancer who never finishes loading, or never the song, is taken out of the room")
{
    InGame game("rich");
    World::HostRoom(game);
    double patience = 100;
    SUBCASE("loading")
    {
        // The world disregards this message, so to it the client seems to be loading for good,
        // although the client itself works as usual.
        game.GetWorld().Ignore<GameMsg_C2S_WaitToStart>();
        World::StartRound(game, eDanceGameMode::Audition);
    }
    SUBCASE("the song")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToEnd>();
        World::StartRound(game, eDanceGameMode::Audition);
        World::UntilSongTime(game, 1);
        // The limit must cover the whole song as well as the time that the world waits after it,
        // so it is reckoned from the length in the plan.
        patience = World::RoundOf(game).m_plan.m_seconds + 125; // Nobody waits for her.
    }
    game.Until(
        "the end of the round", [] { return AppInterface::GetDanceModule().IsDanceEnd(); }, patience);
    // Ending the round is not enough: she must no longer belong to any room.
    CHECK(game.GetWorld().Get<World::Rooms>().Of(game.Me()) == nullptr);
}

TEST_CASE("The settlement gives way to the next song, and to the reason why the player was taken out of the room")
{
    InGame game("rich");
    World::HostRoom(game);
    World::StartRound(game, eDanceGameMode::Audition);
    World::UntilSettlement(game);
    // Started from the open settlement, without leaving it first, so the new dance has to replace
    // both the results and the panel of the former mode.
    World::StartRound(game, eDanceGameMode::Dynamic);
    World::UntilSongTime(game, 1);
    CHECK(game.Sees("ui_dance_dynamic"));
    CHECK_FALSE(game.Sees("ui_settlement"));
    CHECK_FALSE(game.Sees("ui_dance_audition"));

    World::UntilSettlement(game);
    // She is taken out while the second settlement is showing, and the reason given here must
    // still reach her as a message.
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_HostKick);
    game.Wait(1);
    game.ReadKey("ERoomQuitType_HostKick");
}

TEST_CASE("A link that is lost in mid-song ends the round on both sides")
{
    // The longer wait lasts four minutes, in which the message about the lost link must not
    // disappear unread.
    double seconds = 8;
    SUBCASE("at once") {}
    SUBCASE("when the player has not looked for minutes") { seconds = 240; }
    InGame game("rich");
    // The id is kept and not the room, because the room may be gone once she has lost her link.
    const u32 roomId = World::HostRoom(game, 1).m_id;
    World::StartRound(game, eDanceGameMode::Audition);
    const World::AutoPlayer player(game);
    World::UntilSongTime(game, 12);
    // The world closes the link from its side, and the client has to notice that by itself.
    game.GetWorld().Game().Sessions().back()->Close();
    game.Wait(seconds);
    const World::GameRoom* room = game.GetWorld().Get<World::Rooms>().Find(roomId);
    // Either outcome will do, a room that has been closed or one that still exists, provided that
    // no round is running in it.
    CHECK_FALSE((room && room->m_isDancing));

    game.Touch("m_BtnOK");
    game.Until("the city", [&] { return game.IsInCity(); });
    CHECK(AppInterface::GetDanceModule().IsDanceEnd());
    CHECK_FALSE(game.Sees("ui_dance_audition"));
}
