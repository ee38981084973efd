/*
 * Checks the theatre from its score arithmetic up to songs danced in a running client with a
 * simulated world. Some tests hand results straight to the world's hooks or replace single
 * replies, which checks a rule without a dance; others go through the lesson, the round and the
 * settlement. Replies that are replaced, refused or ignored are arranged before the touch that
 * sends the request. Song rows count from 0, and a row's lock shows whether the songs before it
 * were cleared.
 */
#include "world/tour/dance/Theatre.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"

#include "client/config/dance/SettlementTable.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/ClientStarlightTheatre.h"
#include "client/dance/theatre/StarlightTheatreDance.h"
#include "client/dance/theatre/UI_StarlightTheatreSongWnd.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "tests/client/dance/LoseFiles.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/dance/Lessons.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

using Dance::StarlightTheatreDance;
using World::SongRow;

// Opens the song window directly with the album's config row, so the theatre window and its album
// strip are not involved. It returns only when the list is there, and callers can touch a row at
// once.
void OpenSongsOf(InGame& game, i32 albumId)
{
    Modules::UI::UIManager::Open(
        UIFlag::ui_starlight_theatre_song, {.data = Config_t_perform_album::Singleton().GetById(albumId), .isReturn = true});
    World::UntilSongList(game);
}

bool IsSongLocked(int index) { return InGame::Sees(SongRow(index) + "/m_objLock"); }

// The canned reply must be in place before the request goes out, otherwise the world would answer
// with its own albums. The two frames let the reply reach the client before the caller looks at
// the result.
void AnswerAlbums(InGame& game, std::vector<PerformAlbumInfo> albums)
{
    GameMsg_S2C_Perform_GetAlbumInfoRes reply;
    reply.m_listInfos = std::move(albums);
    game.Answer<GameMsg_C2S_Perform_GetAlbumInfo>(reply);
    ClientStarlightTheatre::Singleton().RequestAllAlbumsInfo();
    game.Frames(2);
}

} // namespace

TEST_CASE("A theatre song's grades come from its mode's columns, and the score of grade C opens the next song")
{
    InGame game;
    using enum eSettlementLevel;
    // The two columns differ only in their lower bound, 80 against 95, so the result tells which
    // one was read. Bubble takes the trajectory column and Track the plain one. A mode without a
    // column and the grade None both throw.
    const Item_t_settlement_coefficient grades{.f_SEvaluateSection = "80|100", .f_TrajectorySEvaluateSection = "95|100"};
    CHECK(StarlightTheatreDance::GetScoreLevelPercent(eDanceGameMode::Bubble, S, grades) == 95);
    CHECK(StarlightTheatreDance::GetScoreLevelPercent(eDanceGameMode::Track, S, grades) == 80);
    CHECK_THROWS(StarlightTheatreDance::GetScoreLevelPercent(eDanceGameMode::VOS, S, grades));
    CHECK_THROWS(StarlightTheatreDance::GetScoreLevelPercent(eDanceGameMode::Bubble, None, grades));

    const auto chart = MakeShared<Dance::MusicTool::MusicData>();
    chart->TotalScoreBubble = {1000, 2'000'000'000};
    // Star 2 selects the second total, and grade S asks for 90 percent of it: 1'800'000'000. The
    // result fits an i32, but 2'000'000'000 times 90 does not, so the product needs a wider type.
    // Star 3 has no total here and yields 1, not 0.
    CHECK(StarlightTheatreDance::GetLevelScore(S, {.f_MusicMode = 1, .f_MusicStar = 2}, *chart) == 1'800'000'000);
    CHECK(StarlightTheatreDance::GetLevelScore(S, {.f_MusicMode = 1, .f_MusicStar = 3}, *chart) == 1);

    const Item_t_perform_music lesson{.f_MusicMode = 1, .f_MusicStar = 1};
    const Item_t_perform_music later{.f_MusicIndex = 1, .f_MusicMode = 1, .f_MusicStar = 1};
    const auto played = [](i32 score, eSettlementLevel grade) {
        return std::optional(PerformMusicInfo{.m_nMaxScore = score, .m_nGrade = static_cast<u8>(grade)});
    };
    // With a total of 1000, grade C needs 400 points. The first song opens the next one by grade
    // C, even with 10 points, or by 400 points, even with grade D. The later song counts by points
    // alone: 399 with a C does not open, 400 with a D does. The result 2 lies one past the two
    // songs listed.
    const struct {
        std::optional<PerformMusicInfo> m_lesson, m_later;
        i32 m_lastOpen;
    } cases[] = {{{}, {}, 0}, {played(10, C), {}, 1}, {played(400, D), {}, 1}, {played(399, D), {}, 0},
        {played(400, C), played(399, C), 1}, {played(400, C), played(400, D), 2}};
    for (const auto& [first, second, lastOpen] : cases)
        CHECK(Modules::UI::UI_StarlightTheatreSongWnd::GetLastUnlockIndex({{&lesson, first, chart}, {&later, second, chart}}) ==
              lastOpen);
}

TEST_CASE("Who has danced well in a mode elsewhere may skip its lesson in the theatre")
{
    // Each grade gets a new game, so the B cannot profit from what the D left in the player's
    // record.
    for (const auto grade : {eSettlementLevel::D, eSettlementLevel::B}) {
        InGame game("rich");
        World::GameRoom& room = game.GetWorld().Get<World::Rooms>().Open(ERoomType::Normal, 0);
        room.State<World::DanceRound>().m_dance.m_nMusicMode = static_cast<u8>(eDanceGameMode::Audition);
        std::vector<DancingResult> results{{.m_nRoleID = game.Me().Id(), .m_nGrade = static_cast<u8>(grade)}};
        // Calling the world's result hooks stands in for a danced round: they receive the room,
        // whose mode was set above, and the grade. This has to happen before the song list is
        // opened and shows its locks.
        for (const auto& hook : game.GetWorld().Get<World::DanceRounds>().m_onResults)
            hook(room, results);
        OpenSongsOf(game, 102);
        // Grade D leaves the second song locked, grade B opens it.
        CHECK(IsSongLocked(1) == (grade == eSettlementLevel::D));
        ClientStarlightTheatre::Singleton().RequestAllAlbumsInfo();
        game.Frames(3);
        CHECK_FALSE(ClientStarlightTheatre::Singleton().GetAlbumInfo(102)); // She has never danced in it.
    }
}

TEST_CASE("The guide's lesson counts in the theatre")
{
    InGame game("rich");
    game.Me().Ask(GameMsg_C2S_NewPlayerGuide(1, 2, 1)); // It is over.
    OpenSongsOf(game, 201);
    CHECK_FALSE(IsSongLocked(1));
}

TEST_CASE("A lesson that counts in the theatre still does after a poor dance of its song")
{
    InGame game("rich");
    game.Me().Ask(GameMsg_C2S_NewPlayerGuide(1, 2, 1));
    // A granted start puts her into a room. The hooks below dereference that room, so the test
    // cannot go on without it.
    REQUIRE(game.Me().Ask(GameMsg_C2S_Perform_StartMusic(201, 0)));
    std::vector<DancingResult> results{{.m_nRoleID = game.Me().Id(), .m_nMark = 10}};
    for (const auto& hook : game.GetWorld().Get<World::DanceRounds>().m_onResults)
        hook(*game.GetWorld().Get<World::Rooms>().Of(game.Me()), results);
    // The result went in with a mark and no grade; the hooks wrote the D into it.
    CHECK(results[0].m_nGrade == static_cast<u8>(eSettlementLevel::D));
    // The second song may still be started: the poor grade has not replaced the lesson that
    // already counted.
    CHECK(game.Me().Ask(GameMsg_C2S_Perform_StartMusic(201, 1)));
    ClientStarlightTheatre::Singleton().RequestAllAlbumsInfo();
    game.Frames(3);
    CHECK(ClientStarlightTheatre::Singleton().GetAlbumInfo(201)); // She has danced there now.
}

TEST_CASE("The theatre pays the greater reward for the first clear of a song, and for no other")
{
    InGame game("rich");
    game.Me().Ask(GameMsg_C2S_NewPlayerGuide(1, 2, 1)); // It opens the next song, but pays nothing here.
    // The order of the rows matters, since one player dances them in turn. The first dance misses
    // the clear and pays 0, which leaves the first reward open. The second clears the song for
    // 200. The third repeats it for 40, and the huge score of the fourth does not raise that.
    const struct {
        i32 m_score;
        u16 m_hits;
        u64 m_gold;
    } dances[] = {{10, 0, 0}, {10, 999, 200}, {10, 999, 40}, {100'000'000, 999, 40}}; // With enough hits she follows the lesson.
    for (const auto& [score, hits, reward] : dances) {
        REQUIRE(game.Me().Ask(GameMsg_C2S_Perform_StartMusic(201, 0)));
        // The hits are entered as bad ones, and they still count as following the lesson.
        std::vector<DancingResult> results{{.m_nRoleID = game.Me().Id(), .m_nMark = score, .m_nBad = hits}};
        // The purse is read just before the hooks run, so the difference is the pay of this dance
        // alone.
        const u64 gold = game.Me().Count(1u);
        for (const auto& hook : game.GetWorld().Get<World::DanceRounds>().m_onResults)
            hook(*game.GetWorld().Get<World::Rooms>().Of(game.Me()), results);
        CHECK(game.Me().Count(1u) - gold == reward);
    }
}

TEST_CASE("Each album's first song opens with its mode's lesson, and its clear opens the second")
{
    // Every album is played in a game of its own, so a lesson done for one mode cannot open a song
    // of the next.
    for (const auto& [album, lesson] : {std::pair(102, eDanceGameMode::AuditionGuide),
             std::pair(103, eDanceGameMode::DynamicGuide), std::pair(104, eDanceGameMode::TrackGuide)}) {
        InGame game("rich");
        OpenSongsOf(game, album);
        CHECK(IsSongLocked(1));
        game.Touch(SongRow(0));
        // A dialog stands before the lesson and another after it. Both have to be tapped away, or
        // the lesson and then the song would not begin.
        World::TapDialog(game);
        World::DoLesson(game, lesson);
        World::TapDialog(game);
        World::DanceUntil(game, 13);
        game.Picture(Format("theatre_round_{0}", album));
        World::DanceTheatreSong(game);
        // Lesson and song together report one end to the server, and the theatre sends no
        // preparing progress.
        CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
        CHECK(game.Sent<GameMsg_C2S_PreparingProgress>().empty());
        game.Touch("ui_settlement/m_GoBackBtn");
        World::UntilSongList(game);
        CHECK_FALSE(IsSongLocked(1));
        // One clear opens just one further song.
        CHECK(IsSongLocked(2));
        game.Frames(3);
        CHECK(ClientStarlightTheatre::Singleton().GetAlbumInfo(album)->m_nAPCount == 1);
    }
}

TEST_CASE("A first song can be left during its lesson, and leaves no lesson for the next ordinary round")
{
    InGame game("rich");
    World::EnterOnlineCity(game);
    OpenSongsOf(game, 101);
    game.Touch(SongRow(0));
    game.Find("m_Btn_Next");
    // The guide mode is set while the lesson is on. Leaving must reset it to the zero value, which
    // is checked below once the song list is back.
    CHECK(ClientRoom::Singleton().danceGuideMode_New == eDanceGameMode::BubbleGuide);
    game.Touch("ui_dance_bubble_guide_new/m_btnLeave");
    game.Touch("UI_MessageBox/m_BtnOK");
    World::UntilSongList(game);
    CHECK(ClientRoom::Singleton().danceGuideMode_New == eDanceGameMode{});
    game.Touch("ui_starlight_theatre_song/m_buttonClose");
    game.Touch("ui_starlight_theatre/m_buttonClose");

    // The ordinary round uses the same mode as the abandoned lesson, so a leftover guide mode
    // would show itself here.
    World::HostRoom(game, 1);
    World::StartRound(game, eDanceGameMode::Bubble);
    World::DanceUntil(game, 5);
}

TEST_CASE("The first clear of an album's last song announces the next album, unless the album ends its theme")
{
    for (const auto& [album, isAnnounced] : {std::pair(102, true), std::pair(104, false)}) {
        InGame game("rich");
        GameMsg_S2C_Perform_GetMusicInfoRes songs;
        // A good result for the song with order 3 opens the fifth row, which is touched below.
        // That row has no result yet, so its clear is the first.
        songs.m_listInfos = {{.m_nOrderID = 3, .m_nMaxScore = 1'000'000, .m_nGrade = 1}};
        game.Answer<GameMsg_C2S_Perform_GetMusicInfo>(songs);
        // The start is granted by a canned reply and the world sets up no round. The messages that
        // enter, start and end the dance are therefore pushed by hand, in that order.
        game.Answer<GameMsg_C2S_Perform_StartMusic>(GameMsg_S2C_Perform_StartMusicRes());
        OpenSongsOf(game, album);
        game.Touch(SongRow(4));
        game.Touch("m_buttonStartDance");
        game.Until("the loaded round", [&] { return !game.Sent<GameMsg_C2S_WaitToStart>().empty(); });
        game.Push(GameMsg_S2C_EnterDancingScene());
        game.Push(GameMsg_S2C_StartDancing());
        // The song has to be running before its end is pushed.
        World::UntilSongTime(game, 1);
        GameMsg_S2C_EndDancing end;
        end.m_listResult = {{.m_nRoleID = game.Me().Id(), .m_nMark = 1'000'000}};
        game.Push(end);
        CHECK_FALSE(game.Sees("ui_dance/m_btnBack")); // Nothing is left to quit.
        game.Touch("ui_settlement/m_GoBackBtn");
        World::UntilSongList(game);
        game.Wait(1);
        // The equality checks both directions: the message must appear for album 102 and must stay
        // away for 104.
        CHECK(game.Reads(Localization::Get("下一个专辑解锁了。")) == isAnnounced);
    }
}

TEST_CASE("Assistants are friends who have not assisted yet, and a refused start leaves none behind")
{
    InGame game("rich");
    const FriendList friends = Friends::ListFriend();
    // With more than two friends, the span below is not empty and exactly two friends remain free
    // to assist.
    REQUIRE(friends.size() > 2);
    GameMsg_S2C_Perform_GetAssistedRes assisted;
    for (const Shared<FriendInfo>& one : std::span(friends).subspan(2))
        assisted.m_setRoleID.push_back(one->m_RoleID);
    game.Answer<GameMsg_C2S_Perform_GetAssisted>(assisted);
    OpenSongsOf(game, 101);
    game.Touch(SongRow(1));
    CHECK(game.TextOf("m_labelRewardTitle") == "Reward");
    // One press takes both free friends, which gives the 10 percent. The third button then finds
    // nobody left and says so.
    game.Touch("m_buttonOneKeyReq");
    CHECK(game.Reads("score +10%"));
    game.Touch("m_reqButtons2");
    game.ReadKey("无助战玩家，请添加更多的好友。");
    game.TouchText("OK");

    // Only the next start is refused. The request still carries the second friend, which shows
    // that the assistants were chosen and sent before the refusal.
    game.RefuseNext<GameMsg_C2S_Perform_StartMusic>(World::kNotPossible);
    game.Touch("m_buttonStartDance");
    game.ReadKey("200");
    CHECK(game.Sent<GameMsg_C2S_Perform_StartMusic>().at(0).m_mapAssistPlayer.Find(friends[1]->m_RoleID));
    game.TouchText("OK");

    game.Touch(SongRow(0));
    game.Find("m_Btn_Next");
    // A dancer count of one means that she stands alone: the assistants of the refused start have
    // not been carried into this song.
    CHECK(AppInterface::GetDanceModule().DancerCount() == 1);
}

TEST_CASE("An assistant dances with his own face, and his name does not lie between the notes")
{
    InGame game("rich");
    OpenSongsOf(game, 101);
    game.Touch(SongRow(1));
    game.Touch("m_buttonOneKeyReq");
    game.Touch("m_buttonStartDance");
    World::UntilSongTime(game, 1);
    game.Picture("theatre_assistants");
    // The cast is to a reference, so a round of another kind throws here instead of giving a null
    // pointer.
    const auto& round = dynamic_cast<Dance::BaseDance&>(*Ref(AppInterface::GetDanceModule().DanceLogic()));
    // Indices 1 to 3 are the assistants; she herself is not among them.
    for (const std::size_t index : {1, 2, 3}) {
        const RoomPlayerData& assistant = *round.DancersCtrl().at(index)->playerData;
        const auto& face = game.GetWorld().FindPlayer(assistant.roleId)->Info().m_dataPinchFace;
        // Two empty faces would be equal too, so the comparison below means something only when
        // the world has a face for him.
        REQUIRE(!face.empty());
        CHECK(assistant.DataPinchFace.PinchData == face);
        CHECK_FALSE(InGame::Reads(assistant.roleName));
    }
}

TEST_CASE("A theatre request that gets no answer gives up within ten seconds")
{
    InGame game("rich");
    OpenSongsOf(game, 101);
    game.Touch(SongRow(2));
    // doctest runs the test once for each subcase. This one silences the start itself, the other
    // the profile of an assistant, which has to be silenced before the assistants are picked.
    SUBCASE("the start") { game.GetWorld().Ignore<GameMsg_C2S_Perform_StartMusic>(); }
    SUBCASE("an assistant's profile")
    {
        game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
        game.Touch("m_buttonOneKeyReq");
    }
    game.Touch("m_buttonStartDance");
    // Half a second more than the limit. By then the message must be up, the mask gone and the
    // start button within reach for another try.
    game.Wait(10.5);
    CHECK(game.Reads(Localization::Get("Request_NoAnswer")));
    CHECK_FALSE(game.Sees(game.kWaitMask));
    CHECK(game.Reaches("m_buttonStartDance"));
}

TEST_CASE("A theatre song that the server grants too late is given back")
{
    InGame game("rich");
    OpenSongsOf(game, 101);
    game.Touch(SongRow(2));
    // Twelve seconds of silence at 30 frames a second outlast the ten that the client waits, so
    // the grant comes after it has given up. The wait of 14 seconds leaves time for the late grant
    // and for the client's answer to it.
    game.m_framesOfSilence = 12 * 30;
    game.Touch("m_buttonStartDance");
    game.Wait(14);
    CHECK(game.Sent<GameMsg_C2S_Perform_StartMusic>().size() == 1);
    // The world had put her into a room with the late grant. No room now means that the client has
    // left it again.
    CHECK_FALSE(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("A theatre round that the server does not start or end leads back to the song list")
{
    InGame game("rich");
    // Tells the shared steps below which of the two requests to wait for.
    bool isStartLost = false;
    SUBCASE("the start")
    {
        game.GetWorld().Ignore<GameMsg_C2S_WaitToStart>();
        isStartLost = true;
    }
    SUBCASE("the end") { game.GetWorld().Ignore<GameMsg_C2S_WaitToEnd>(); }
    OpenSongsOf(game, 101);
    game.Touch(SongRow(2));
    game.Touch("m_buttonStartDance");
    // The clock of the lost request starts when it is sent. The limit is long because in the
    // second case the whole song has to play first.
    game.Until(
        "the lost request",
        [&] { return isStartLost ? !game.Sent<GameMsg_C2S_WaitToStart>().empty() : !game.Sent<GameMsg_C2S_WaitToEnd>().empty(); },
        180);
    World::RoundOf(game).m_since += 1000; // The world would drop the player before.
    game.Until(
        "the message", [] { return InGame::Reads(Localization::Get("Request_NoAnswer")); }, 140);
    // The list returns while the message is still open, so it is awaited first and the message is
    // closed after it.
    World::UntilSongList(game);
    game.TouchText("OK");
    game.Find(SongRow(2));
    CHECK_FALSE(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("A theatre song that lacks its chart or its stage says so, and the song list stays usable")
{
    InGame game("rich");
    // True when the list is opened and the song chosen before any file goes missing. The chart is
    // lost earlier, because choosing the song already loads it.
    bool isListed = false;
    SUBCASE("the chart") { LoseFiles({".chart"}); }
    SUBCASE("the stage") { isListed = true; }
    OpenSongsOf(game, 101);
    game.Touch(SongRow(2));
    if (isListed) {
        LoseFiles({"neonrooftop", "moongarden", "sunsetdeck"}); // The song draws its stage by chance.
        game.Touch("m_buttonStartDance");
    }
    game.Until(
        "the message", [] { return InGame::Reads(Localization::Get("DanceLoadFailed")); }, 10);
    if (isListed) {
        World::UntilSongList(game);
        game.TouchText("OK");
    }
    game.Find(SongRow(2));
    // A missing chart is noticed before the server is asked, so no start is sent. A missing stage
    // is noticed only after the grant, so one start is sent and the room has to be left again.
    CHECK(game.Sent<GameMsg_C2S_Perform_StartMusic>().size() == (isListed ? 1 : 0));
    CHECK_FALSE(game.Sees(game.kWaitMask));
    CHECK_FALSE(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("A first song whose lesson cannot be loaded says so, and is danced without it")
{
    InGame game("rich");
    OpenSongsOf(game, 101);
    // Only the lesson's window is lost; the chart and the stage still load.
    LoseFiles({"ui_dance_bubble_guide_new"});
    game.Touch(SongRow(0));
    game.Until(
        "the message", [] { return InGame::Reads("couldn't be loaded"); }, 10);
    World::DanceUntil(game, 12);
    // A score above zero shows that the song really runs and is judged, not merely that its scene
    // is open.
    CHECK(World::MyDancing(game).m_score > 0);
    CHECK_FALSE(ClientRoom::Singleton().isNewGuid);
}

TEST_CASE("The city's building and the jump lead to the theatre")
{
    InGame game("rich");
    QVFuncJumpHelper::Jump(QVFuncJumpType::WndStarlightTheatre);
    game.Touch("ui_starlight_theatre/m_buttonClose");
    World::OpenMap(game);
    World::TouchBuilding(game, WorldMapView::BuildingType::Arena);
    game.Touch("ui_starlight_theatre/m_buttonClose");
    // Closed after the jump, the theatre simply goes away; closed after the building was touched,
    // it must leave the map open behind it.
    game.Find("ui_world_map/m_btnBack");
}

TEST_CASE("The album strip starts at the furthest album, follows a drag and refuses a locked theme")
{
    // Level 11 is one short of the 12 that the last theme asks for below.
    InGame game("rich", [](World::Player& player) { player.Role().m_nLev = 11; });
    // Five passed songs complete album 102, so the strip starts at the one after it. Dragging that
    // album to the right brings the one before it to the middle, and its count reads 5/5 as in
    // this reply.
    AnswerAlbums(game, {{.m_nAlbumID = 102, .m_nPassedCount = 5}});
    World::OpenTheatre(game);
    CHECK(game.TextOf("m_labelAlbumName") == "Lantern Walk");
    game.Drag("ui_starlight_theatre/m_grid/2", {240, 0});
    const Vec2 place = InGame::PlaceOf(game.Find("ui_starlight_theatre/m_grid/1"));
    CHECK(place.x == doctest::Approx(InGame::PlaceOf(*game.Seek("m_animShowAlbums")).x).epsilon(0.01));
    CHECK(game.TextOf("m_labelProcessSong") == "5/5");

    game.Touch("m_themeWidgets1/1");
    game.Touch("m_themeWidgets2/2");
    game.Read("You need to reach level 12.");
    game.TouchText("OK");
    // The refusal keeps the theme chosen before it, and its album stays on show.
    CHECK(game.Sees("m_themeWidgets1/m_Selected"));
    CHECK(game.TextOf("m_labelAlbumName") == "Gala Night");
    game.Picture("theatre_locked_theme");
}

TEST_CASE("An album's rewards are claimed one by one, and the last of them closes the window")
{
    InGame game("rich");
    CHECK_FALSE(ClientStarlightTheatre::HasRewardToReceive());
    // An album id that the client has no data for counts as having no reward.
    CHECK_FALSE(ClientStarlightTheatre::HasRewardToReceive(999));
    // Six S grades reach the rewards, and reward 0 is already taken, so 1 and 2 are left to claim.
    AnswerAlbums(game, {{.m_nAlbumID = 101, .m_nSCount = 6, .m_gotReward = {0}}});
    CHECK(ClientStarlightTheatre::HasRewardToReceive());
    World::OpenTheatre(game);
    game.Touch("m_buttonReward");
    game.Touch("ui_starlight_theatre_reward/m_grid/2/m_buttonReceive"); // The world knows of only one S.
    game.ReadKey("200");
    game.TouchText("OK");

    // From here on the claims are granted. After reward 2 the window stays because reward 1 is
    // still open; after reward 1 nothing is left and it closes.
    game.Answer<GameMsg_C2S_Perform_GetAlbumReward>(GameMsg_S2C_Perform_GetAlbumRewardRes());
    for (const int index : {2, 1}) {
        game.Touch(Format("ui_starlight_theatre_reward/m_grid/{0}/m_buttonReceive", index));
        game.UntilShown(UIFlag::ui_item_reward);
        // The reward popup is hidden first, because it would otherwise lie over the window that is
        // touched next.
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
        game.Wait(1);
        CHECK(game.Sees("ui_starlight_theatre_reward") == (index == 2));
    }
    CHECK_FALSE(ClientStarlightTheatre::HasRewardToReceive());
}

TEST_CASE("The theatre's own result window names the judgements one step up, and shows the reward")
{
    InGame game("rich");
    const auto assistant = MakeShared<RoomPlayerData>();
    assistant->roleId = game.Resident(0).Id();
    assistant->roleName = game.Resident(0).Name();
    const auto info = MakeShared<SettlementInfo>();
    DancingResult result{.m_nMark = 15820};
    result.m_nGrade = static_cast<u8>(eSettlementLevel::A);
    // Twelve greats have to be shown as "Perfect 12", one step up from the name of the field.
    result.m_nGreat = 12;
    result.m_nBad = 1;
    result.m_nMaxCombo = 80;
    info->listPlayer.emplace_back(result, Sex_Type::Girl, "");
    // The two rewards have different amounts, so reading 555 proves that the first one is shown
    // and not the repeated one.
    const Item_t_perform_music song{.f_FirstAward = "1,555", .f_Award = "1,111"};
    Modules::UI::UIManager::Open(UIFlag::ui_starlight_theatre_settlement,
        {.data = MakeShared<StarlightSettlement>(StarlightSettlement{{assistant}, info, &song, 0, 1000, 80})});
    game.Read("555");
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
    game.UntilPreviews();
    game.Picture("theatre_result");
    CHECK(game.TextOf("m_labelPerfect") == "Perfect 12");
    CHECK(game.TextOf("m_labelAllCombo") == "AC");
    CHECK(game.TextOf("m_assetPlayers0/m_labelName") == assistant->roleName);
    // Only one assistant was passed in, so the second place shows the text for an empty slot.
    CHECK(game.TextOf("m_assetPlayers1/m_labelName") == Localization::Get("无助战玩家"));
    // The settlement data points to song, which is destroyed before game when the test ends. The
    // window is therefore closed, and its end awaited, while song still exists.
    game.Touch("ui_starlight_theatre_settlement/m_buttonClose");
    game.UntilGone("ui_starlight_theatre_settlement");
}
