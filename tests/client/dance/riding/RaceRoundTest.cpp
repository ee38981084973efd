/*
 * Plays whole riding races through the InRace fixture, with a simulated server on the other end,
 * and checks what the riders, the camera, the windows and the log show. A test first prepares the
 * room or the chart, then starts the race, waits for a point such as a song time, and pushes
 * server messages or touches buttons before it reads the race again. The waits let the game
 * advance, so a check has to come after the frames or seconds that its change needs. Where a test
 * has subcases, doctest runs the whole body once for each of them, with a fresh fixture.
 */
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/riding/QVPlayerCamera.h"
#include "client/dance/riding/riders/RidingPlayerAI.h"
#include "client/dance/riding/riders/RidingPlayerKinds.h"
#include "client/dance/round/DanceModule.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Localization.h"
#include "tests/client/dance/LoseFiles.h"
#include "tests/client/dance/riding/InRace.h"
#include "world/tour/dance/AutoPlayer.h"

namespace {

using Quovella::RidingPlayer;

// Built by hand so that a test chooses the moment at which a rider quits, even one before the race
// has loaded.
GameMsg_S2C_QuitHalfway RiderQuits(u32 roleId)
{
    GameMsg_S2C_QuitHalfway notice;
    notice.m_nRoleID = roleId;
    return notice;
}

} // namespace

TEST_CASE("the server's marks change the speed and combo of their rider only, and marks that do not fit are ignored")
{
    InRace game(2);
    // Without notes there is nothing in the chart to be marked for, so the speeds below follow
    // from the marks that the test sends itself.
    game.Start([](Dance::MusicTool::MusicData& chart) { chart.EasyTrackNotes.clear(); });
    game.UntilRunning();
    const RidingPlayer& rival = *game.Riders().at(2);
    CHECK(game.Riders()[0]->IsSelf());
    // The local rider is expected at index 0 and the others behind it by rising role id. Tests
    // that index Riders() depend on this order.
    CHECK(game.Riders()[1]->RoleID() < rival.RoleID());

    // Each row builds on the one before. Rank 1 ends the combo and costs 0.1, but not below the
    // base speed of 30, so the first row stays at 30 while the last goes from 30.15 to 30.05. Rank
    // 5 adds 0.1 and rank 3 adds 0.05, each with one more combo. Ranks 0 and 6 lie outside the
    // range and must leave both values as they were.
    const struct {
        u8 m_rank;
        u32 m_combo;
        float m_speed;
    } steps[] = {{1, 0, 30}, {5, 1, 30.1f}, {3, 2, 30.15f}, {0, 2, 30.15f}, {6, 2, 30.15f}, {1, 0, 30.05f}};
    for (const auto& [rank, combo, speed] : steps) {
        game.Mark(rival.RoleID(), rank);
        CHECK(rival.CurrentCombo() == combo);
        // At a speed of 30 this tolerance is about 0.0003. It absorbs float rounding, yet is far
        // smaller than the least step of 0.05, so a mark that was lost or counted twice would
        // show.
        CHECK(rival.CurrentSpeed() == doctest::Approx(speed).epsilon(0.00001));
    }
    CHECK(game.Logged("Unknown level"));
    game.Mark(987654, 5);
    CHECK(game.Logged("987654, who does not ride"));
    // The pause gives a mark that reached the wrong rider time to show in the local speed, which
    // has to be exactly the base value.
    game.Wait(2);
    CHECK(game.Rider().CurrentSpeed() == 30);
    CHECK(game.Race().TracksController()->SortDescendingByScore().front() == &rival);
}

TEST_CASE("the team's combo earns a boost, which the server grants, and the road keeps up with it")
{
    InRace game(1);
    game.Start();
    game.UntilRunning();
    const SceneObject& root = *game.Race().TransScene()->Child("Root");
    CHECK(root.Child("StartPoint")->ActiveSelf());
    CHECK(!InRace::Sees("ui_qv_dance_ride/m_btnBombGas"));
    // Setting the counters directly saves riding a long combo. Even 6000 must not turn into a
    // boost on the client alone: two frames later the count is still 0, and it takes the answer to
    // the mark below to raise it.
    game.Rider().SetCombo4BombGas(6000);
    game.Riders()[1]->SetCombo4BombGas(3999);
    game.Frames(2);
    CHECK(game.Rider().BombGasCount() == 0);
    game.Mark(game.Me().Id(), 5);
    game.Read("Boost X1");
    // The other rider shares in the team's boost, although the test marked only the local player,
    // and its counter starts again from 0 instead of keeping the 3999.
    CHECK(game.Riders()[1]->BombGasCount() == 1);
    CHECK(game.Riders()[1]->Combo4BombGas() == 0);
    game.Picture("race_boost");

    game.Touch("ui_qv_dance_ride/m_btnBombGas");
    game.UntilGone("ui_qv_dance_ride/m_btnBombGas");
    game.Wait(3.5);
    // The boost adds 1000 to the base speed of 30, and the tolerance of about 1 leaves room for
    // the small gains from marks. The other rider holds a boost too but has not used it, so its
    // speed has to stay below 31.
    CHECK(game.Rider().CurrentSpeed() == doctest::Approx(1030).epsilon(0.001));
    CHECK(game.Riders()[1]->CurrentSpeed() < 31);
    CHECK(!root.Child("StartPoint")->ActiveSelf());
    std::vector<float> ahead;
    // The value is the camera's z minus the piece's z, so it grows for pieces at a lower z,
    // further along the road. After sorting, the first of the three pieces must be level with the
    // camera or behind it and the last more than 140 units ahead. If the pieces were not moved on
    // at boost speed, the camera would run off the road.
    for (const SceneObject* piece : root.Children())
        if (piece->Name().starts_with("Road"))
            ahead.push_back(game.Race().DanceCamera().Object().Position().z - piece->Position().z);
    std::ranges::sort(ahead);
    REQUIRE(ahead.size() == 3);
    CHECK((ahead[0] <= 0 && ahead[2] > 140));
}

TEST_CASE("the race's views follow each other in a ring, and the place of the line is remembered")
{
    InRace game(0);
    game.Start();
    World::UntilSongTime(game, 1);
    const Quovella::QVPlayerCamera& camera = game.Race().TracksController()->PlayerCamera();
    // The direction is compared and not the position, because the camera travels with the rider
    // and would be elsewhere after each wait even in the same view.
    const Vec3 first = camera.Object().Forward();
    // Three touches make a full circle: the first two must show other views and the third the
    // initial one again. The wait lets the camera finish its turn before it is compared.
    for (const bool isFirst : {false, false, true}) {
        game.Touch("ui_qv_dance_ride/m_btnCamera");
        game.Wait(1.5);
        CHECK((glm::distance(camera.Object().Forward(), first) < 0.01f) == isFirst);
    }

    CHECK(game.Rider().CircleObj->LocalPosition().z == doctest::Approx(5.5));
    // Dragging the slider to the right raises the stored offset to 1, and one step of the offset
    // moves the line by 0.1, from 5.5 to 5.6.
    game.Drag("ui_qv_dance_ride/m_sliderCircleOffset", {200, 0});
    game.Frames(2);
    CHECK(game.Rider().CircleObj->LocalPosition().z == doctest::Approx(5.6));
    CHECK(Quovella::RidingPlayer_Local::GetCircleOffset() == 1);

    // Entries are separated by bars. The first has just three values and is dropped, so index 0 is
    // the second entry, whose fifth value is 170. If no complete entry is left, as in the next
    // line, a built-in view takes its place: the 11 does not occur in the text.
    CHECK(Quovella::RidingDance::DecodeCameraParams("1,2,3|9,0,0,0,170,20,0,1,0|").at(0).MouseX == 170);
    CHECK(Quovella::RidingDance::DecodeCameraParams("1,2,3").at(0).Distance == 11);
}

TEST_CASE("a rider who leaves the race takes the track along, and one who left while it loaded is gone at its start")
{
    InRace game(3);
    game.Start();
    // Pushed right after the start, while the race is still loading, so the rider has to be
    // missing from the riders that the loaded race sets up.
    game.Push(RiderQuits(game.Resident(0).Id()));
    World::UntilSongTime(game, 1);
    REQUIRE(game.Riders().size() == 3);
    CHECK_FALSE(game.Sees("m_CommonCtrl/roleHeads1"));
    CHECK(game.Sees("m_CommonCtrl/roleHeads2"));

    GameMsg_S2C_NotifyDancingKick kick;
    // One list mixes a rider to remove, the local player, an empty id and an unknown one. Only the
    // first may disappear: two riders are left, the local one and the third resident. The unknown
    // id is logged and must not stop the rest from being handled.
    kick.m_listPlayers = {game.Resident(1).Id(), game.Me().Id(), 0, 987654};
    game.Push(kick);
    game.Wait(1);
    REQUIRE(game.Riders().size() == 2);
    CHECK(game.Riders()[1]->RoleID() == game.Resident(2).Id());
    CHECK(!game.Race().TransScene()->Child(Format("{0}_route", game.Resident(1).Id())));
    CHECK(!game.Race().TransScene()->Child(ToText(game.Resident(1).Id())));
    CHECK(game.Logged("Not Find RoleID:987654"));

    // Whoever is taken out of the room does not return to it.
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_DancingKick);
    game.ReadKey("ERoomQuitType_DancingKick");
    CHECK(!World::RunningRace());
    game.Until("the city", InRace::IsInCity);
    CHECK(!InRace::Sees("ui_waite_room"));
}

TEST_CASE("a start that comes early cuts the race's opening show short")
{
    InRace game(2);
    game.Start();
    SUBCASE("while the race loads") {}
    SUBCASE("during the parade")
    {
        game.UntilShown(UIFlag::ui_dress_select);
        game.Wait(3.7); // The camera is on its way to the second rider.
    }
    game.Push(GameMsg_S2C_StartDancing());
    World::UntilSongTime(game, 4);
    CHECK(!InRace::Sees("ui_dress_select"));
    CHECK(InRace::Sees("ui_dance"));
    CHECK(InRace::Sees("ui_qv_dance_ride/m_btnLeft"));
    const SceneObject& camera = game.Race().DanceCamera().Object();
    CHECK(!camera.FindBelow("Open_light_Mask"));
    CHECK(glm::distance(camera.Position(), game.Rider().CircleObj->Position()) < 17);
    // The opening show moves the models about. A show that is cut short still has to put the model
    // back on its rider, or it would ride beside its own track.
    CHECK(game.Rider().Model->ModelObj()->LocalPosition() == Vec3(0));
    // At a speed of 30, 150 units are five seconds of riding. The 21 seconds of song up to the
    // next check add 630, which makes about 780, so the limit of 770 there would not be reached if
    // a second start had set the rider back.
    CHECK(game.Rider().DistanceFromBornPos() == doctest::Approx(150).epsilon(0.02));

    World::UntilSongTime(game, 25); // The world's own notice has come meanwhile, and has not started the race again.
    CHECK(game.Rider().DistanceFromBornPos() > 770);
}

TEST_CASE("the rider with the most votes celebrates before the race, and the others applaud")
{
    InRace game(2);
    // The world must not answer votes here, so that the notice below alone decides who is ahead.
    game.GetWorld().Ignore<GameMsg_C2S_DancingVote>();
    game.Start();
    game.Until("the vote", [] { return InRace::Sees("ui_dress_select/m_btnSelect_1"); });
    GameMsg_S2C_NotifyDancingVote vote;
    vote.m_nUpdateRoleID = game.Riders().at(1)->RoleID();
    game.Push(vote);
    game.Until(
        "the celebration", [&] { return game.Riders()[1]->Model->IsAnimPlay("xm_shengli"); }, 8);
    CHECK(game.Rider().Model->IsAnimPlay("zhuhe"));
    CHECK(game.Riders()[2]->Model->IsAnimPlay("zhuhe"));
    game.Read("First Steps");
    const auto untilPanelIsGone = [&] {
        game.Until("the end of the song's panel", [] { return !InRace::Sees("ui_dress_select/m_lblSongName"); });
    };
    SUBCASE("the world lets the whole show play")
    {
        untilPanelIsGone();
        CHECK(!game.Race().IsBeginDancing());
    }
    SUBCASE("a start that comes while the song's panel is up waits for its end")
    {
        game.Push(GameMsg_S2C_StartDancing());
        // The start is held back, not lost: half a second later the race has not begun, and two
        // frames after the panel is gone it has, without another message.
        game.Wait(0.5);
        CHECK(!game.Race().IsBeginDancing());
        untilPanelIsGone();
        game.Frames(2);
        CHECK(game.Race().IsBeginDancing());
    }
}

TEST_CASE("the boss rides by its script at any speed of the circles, and the distance decides the race against it")
{
    using enum eNoteJudgeLevel;
    // The levels for the boss's first ten notes. They mix hits and misses, so that a shift by one
    // note would be noticed, and end before the chart does, so that the note after them can be
    // checked as unjudged.
    const std::vector<eNoteJudgeLevel> script = {Miss, Perfect, Bad, Miss, Great, Cool, Perfect, Perfect, Perfect, Perfect};
    bool isRidden = false;
    SUBCASE("the player rides") { isRidden = true; }
    SUBCASE("the player does nothing") {}

    InRace game(0);
    World::DanceAgainstBoss(game, 1);
    game.Start([&](Dance::MusicTool::MusicData& chart) {
        // The last two notes make the circles cover four units in a frame. The fourth and the fifth note are long.
        chart.BPM = 180;
        chart.Duration = 20;
        chart.EasyTrackNotes.clear();
        // The first ten notes stand two apart, from 4 to 22, and the others one apart, from 24 to
        // 53. The wide spacing covers just the notes that the script judges.
        for (i32 i = 0; i < 40; ++i)
            chart.EasyTrackNotes.push_back({i < 10 ? 4 + 2 * i : 14 + i, 0, i == 3 || i == 4 ? 4 : 0, eTrackDirection::Left,
                i == 3 || i == 4 ? eTrackChannelType::LongSingle : eTrackChannelType::Single});
        chart.EasyTrackNotes.push_back({53, 1, 0, eTrackDirection::Right, eTrackChannelType::Single});
        // Done in the same callback as the chart, so that the script belongs to this round.
        // Clearing comes first because entries left over would shift every level. Ranks are one
        // higher than the enum's values, hence the added 1.
        ClientRoom::Singleton().listBossRank.clear();
        for (const eNoteJudgeLevel level : script)
            ClientRoom::Singleton().listBossRank.push_back({static_cast<u8>(static_cast<int>(level) + 1)});
    });
    game.UntilRunning();
    const RidingPlayer& boss = *game.Race().Boss();
    CHECK(game.Riders().at(1) == &boss);
    CHECK(game.Rider().Model->CurrentVehicle()->ItemID == 22002); // It is the boss's mount.
    CHECK(boss.Object().Position().y == 0);
    // Optional, because the player exists in one subcase only. It is declared after the game and
    // therefore destroyed before it, and it stays alive until the race is over.
    std::optional<World::AutoPlayer> player;
    if (isRidden)
        player.emplace(game);
    World::UntilSongTime(game, 3);
    game.Picture("race_boss");
    World::UntilSettlement(game);

    // Circles and result are read while the settlement is still open, before LeaveSettlement takes
    // the player out of the round.
    for (std::size_t i = 0; i < script.size(); ++i) {
        CHECK(boss.Track->Circles()[i]->IsJudged);
        CHECK(boss.Track->Circles()[i]->Note.judgeLevel == script[i]);
    }
    CHECK(!boss.Track->Circles()[script.size()]->IsJudged);
    CHECK(game.Race().IsWin() == isRidden); // The player has the first place either way.
    World::LeaveSettlement(game);
}

TEST_CASE("a rider with wings flies, and one without gets the default mount in place of the own")
{
    InRace game(2);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The equipment is changed before the start, since the avatars are put together from it while
    // the race loads.
    room.GetPlayerById(game.Resident(0).Id())->equipIdList = {21001};
    room.GetPlayerById(game.Resident(1).Id())->equipIdList = {22002};
    game.Start();
    World::UntilSongTime(game, 1);
    const auto avatarOf = [&](std::size_t resident) -> const NewPlayer::Player& {
        // Kept in a variable because find returns an iterator into the vector. The first star then
        // yields the pointer to the rider, the second the rider's avatar.
        const std::vector<RidingPlayer*> riders = game.Riders();
        return *(*std::ranges::find(riders, game.Resident(resident).Id(), &RidingPlayer::RoleID))->Model;
    };
    CHECK(!avatarOf(0).CurrentVehicle());
    CHECK(avatarOf(0).IsAnimPlay("zoulu_fly"));
    CHECK(avatarOf(1).IsAnimPlay("ride_22001_daiji_b"));
    CHECK(avatarOf(1).CurrentVehicle()->CostumeObj->Position() == avatarOf(1).ModelObj()->Position());
}

TEST_CASE("a robot marks its own circles by the weights of its boss")
{
    using Quovella::RidingPlayerAI_Robot;
    InRace game(0);
    std::set<eNoteJudgeLevel> drawn;
    // The set reduces 200 draws to the levels that occurred, which makes a random function
    // checkable: levels without weight must be absent, and those with weight are practically
    // certain to turn up.
    for (int i = 0; i < 200; ++i)
        drawn.insert(RidingPlayerAI_Robot::RandomJudgeLevel({0, 0, 500, 0, 500, 9000}));
    drawn.erase(eNoteJudgeLevel::Miss); // A draw of 0 is one.
    CHECK(drawn == std::set{eNoteJudgeLevel::Cool, eNoteJudgeLevel::Perfect});
    CHECK(RidingPlayerAI_Robot::RandomJudgeLevel({}) == eNoteJudgeLevel::Miss);

    game.Start();
    game.UntilRunning();
    CHECK(!Quovella::RidingPlayer_Robot::Create(game.Race(), 999));
    const Own<Quovella::RiderLoad> load = Quovella::RidingPlayer_Robot::Create(game.Race(), 1);
    game.Until("the robot", [&] { return load->IsDone(); });
    // This track is not one of the race's own. The test therefore has to start and update it
    // itself, in steps of a thirtieth of a second, while Frames keeps the rest of the game going
    // beside it.
    const Own<Quovella::RidingTrack> track = New<Quovella::RidingTrack>(*game.Race().TracksController(), game.Race().musicData(),
        1, *load->Finish(), Vec3(203, 0, -30), Vec3(0, 0, -1), MakeShared<Dance::MusicTool::TrackDanceEditorData>());
    track->StartRun();
    while (track->MovingTimer() < 20) {
        track->Update(1.0f / 30);
        game.Frames(1);
    }
    for (const Ref<Quovella::RidingTrackCircle>& circle : track->Circles())
        CHECK(circle->IsJudged == (circle->Distance2Player < 4));
    CHECK(track->Player()->CurrentSpeed() > 30);
}

TEST_CASE("a spectator follows the first rider who is left, and sends no end")
{
    InRace game(2);
    World::GameRoom& room = World::MyDanceRoom(game);
    // The role has to change on both sides before the start: here in the client's room and in the
    // next line in the server's. Otherwise one side would still count the player as a dancer.
    ClientRoom::Singleton().CurrRoomInfo().meInfo->roleRoomType = RoleRoomType::Audience;
    room.Find(game.Me().Id())->m_isDancer = false;
    game.Start();
    World::UntilSongTime(game, 15);
    REQUIRE(!game.Race().LocalRider());
    CHECK(!InRace::Sees("ui_qv_dance_ride"));
    CHECK(game.Riders().at(0)->Track->Circles().at(0)->IsJudged);

    game.Resident(0).Ask(GameMsg_C2S_QuitHalfway());
    game.Wait(3);
    REQUIRE(game.Riders().size() == 1);
    CHECK(glm::distance(game.Race().DanceCamera().Object().Position(), game.Riders()[0]->CircleObj->Position()) < 17);
    World::UntilSettlement(game);
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().empty());
}

TEST_CASE("a race leaves the server time to drop a slow rider, and gives up only on a silent server")
{
    InRace game(2);
    SUBCASE("the scene never opens")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToStart>();
        game.Start();
        game.UntilLoaded();
    }
    SUBCASE("no start follows the opening show")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToStart>();
        game.Start();
        game.UntilLoaded();
        // The silent world does not open the scene, so the test does. The show then plays to its
        // end, and it is the start after it that stays away.
        game.Push(GameMsg_S2C_EnterDancingScene());
        game.UntilShown(UIFlag::ui_dress_select);
        game.Until("the show's end", [] { return InRace::Sees("ui_dance/m_SongNameLbl"); });
    }
    SUBCASE("no results follow the last mark")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToEnd>();
        game.Start([](Dance::MusicTool::MusicData& chart) { chart.Duration = 12; });
        game.Until("the end", [&] { return !game.Sent<GameMsg_C2S_WaitToEnd>().empty(); });
    }
    World::RoundOf(game).m_phase = World::DanceRound::Phase::None; // The world would drop the player before.
    // After 80 seconds of silence the race must still be running, because the server may need that
    // long to remove a slow rider. Only then may the client give up by itself.
    game.Wait(80);
    REQUIRE(World::RunningRace());
    game.Until(
        "the race's end", [] { return !World::RunningRace(); }, 60);
    game.ReadKey("Request_NoAnswer");
    game.TouchText("OK");
    World::UntilInRoom(game);
}

TEST_CASE("a race that lacks a file says so and leads back to the waiting room")
{
    InRace game(1);
    SUBCASE("the stage") { LoseFiles({"harbourrace"}); }
    SUBCASE("the track lines") { LoseFiles({"track_data/"}); }
    SUBCASE("the buttons") { LoseFiles({"ui_qv_dance_ride"}); }
    const Shared<ClientData::RoomPlayerData> rival = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(game.Resident(0).Id());
    // Remembered before the subcase overwrites it, and put back at the end, so that the shared
    // room data does not keep a body that cannot be loaded.
    const auto body = rival->modelIndex;
    SUBCASE("a rider's body") { rival->modelIndex = 99; }
    ClientRoom::Singleton().SendMsgChangeMusic({20001, 1, static_cast<u8>(eDanceGameMode::Ride), World::kShortSong, 0}, {});
    game.Frames(2);
    game.Touch("ui_waite_room/startGameSpr");
    game.Until(
        "the message", [] { return InRace::Reads(Localization::Get("DanceLoadFailed")); }, 10);
    CHECK(!World::RunningRace());
    CHECK(game.Sent<GameMsg_C2S_QuitHalfway>().size() == 1);
    game.TouchText("OK");
    World::UntilInRoom(game);
    game.Find("ui_waite_room/startGameSpr");
    rival->modelIndex = body;
}

TEST_CASE("the settings of a race's room show the race, and lead from it to the other modes")
{
    InRace game(0);
    ClientRoom::Singleton().SendMsgChangeMusic({20001, 1, static_cast<u8>(eDanceGameMode::Ride), World::kShortSong, 0}, {});
    game.Touch("ui_waite_room/m_SetRoomBtn");
    game.UntilShown(UIFlag::ui_set_room);
    game.Picture("race_settings");
    CHECK(game.TextOf("ui_set_room/modeNameLbl") == Localization::Get("Ride"));
    game.Touch("ui_set_room/m_ModeContentGrid/Previous");
    game.Wait(1);
    CHECK(game.TextOf("ui_set_room/modeNameLbl") == Localization::Get("Track"));
    game.Touch("ui_set_room/m_ModeContentGrid/Next");
    game.Wait(1);
    CHECK(game.TextOf("ui_set_room/modeNameLbl") == Localization::Get("Ride"));
}

TEST_CASE("a race that lacks its chart or the server's answer ends with a message in the waiting room")
{
    InRace game(0);
    std::string message = "Request_NoAnswer";
    SUBCASE("the song has no chart")
    {
        Dance::DanceParameter param;
        param.MusicID = 987654;
        // The player leaves the room first because this subcase starts the dance directly, without
        // the server and its room taking part.
        AppInterface::GetRoomModule().QuitRoom();
        AppInterface::GetDanceModule().StartDance(eDanceGameMode::Ride, param);
        message = "DanceLoadFailed";
    }
    SUBCASE("the start never comes")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToStart>();
        game.Start();
        game.UntilShown(UIFlag::ui_dress_select);
        game.Wait(5);
        CHECK(game.Sent<GameMsg_C2S_WaitToStart>().empty()); // A lone rider sees the opening show first.
        game.UntilLoaded();
    }
    SUBCASE("the results never come")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToEnd>();
        game.Start([](Dance::MusicTool::MusicData& chart) { chart.Duration = 12; });
        game.Until("the end", [&] { return !game.Sent<GameMsg_C2S_WaitToEnd>().empty(); });
    }
    // The subcase without a chart may have no race left by now, and then there is no round whose
    // phase could be changed.
    if (World::RunningRace())
        World::RoundOf(game).m_phase = World::DanceRound::Phase::None; // The world would drop the player before.
    game.Until(
        "the race's end", [] { return !World::RunningRace(); }, 140);
    game.ReadKey(message);
    game.TouchText("OK");
    World::UntilInRoom(game);
    game.Find("ui_waite_room/startGameSpr");
}
