/*
 * Takes dance rounds through the OnStage fixture from loading to the return to the room, and also
 * tests the places, scores and reports beneath them directly. A test sets the room and m_param
 * before Start or Play, because the round is built from them. Start leaves loading, opening the
 * scene and waiting for the song to the test, which can therefore step in at any of these points.
 * Results come through EndWith, after which the clips, the settlement and the module's state are
 * checked. Broadcast messages stand in for events that other parts of the client would send.
 */
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/round/DancerPlaces.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/round/RoundReport.h"
#include "client/dance/round/Score.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/assets/Assets.h"
#include "engine/io/Files.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UIWidget.h"
#include "tests/client/dance/LoseFiles.h"
#include "tests/client/dance/round/OnStage.h"
#include "world/net/GameServer.h"
#include "world/tour/dance/Race.h"

using namespace Dance;

namespace {

/// Lets all assets whose place contains the part be read from this file.
void Redirect(const std::string& part, const std::string& file)
{
    // The hook is called long after this function has returned, so it captures copies of both
    // strings. With the part ".chart", every location that contains it leads to the one file, and
    // all others stay as they are.
    Assets::SetLocationHook([=](const std::string& url, const AssetInfo&) { return url.find(part) == url.npos ? url : file; });
}

} // namespace

TEST_CASE("a round loads, waits for the server, dances the song, says once that it is over and leads back to the room")
{
    OnStage game(3);
    game.RoomInfo().checkKey = std::string("key");
    game.m_param.MusicID = OnStage::kLongSong;
    game.Start();
    game.UntilLoaded();
    const std::vector<GameMsg_C2S_PreparingProgress> progress = game.Sent<GameMsg_C2S_PreparingProgress>();
    // The reported progress may repeat a value but must not fall, and it has to end at 100.
    CHECK(std::ranges::is_sorted(progress, {}, &GameMsg_C2S_PreparingProgress::m_nRate));
    CHECK(progress.back().m_nRate == 100);
    // Being loaded is not enough: without the server's word the loading screen stays, and the
    // dancers wait in their opening row, where the outermost of four stands at -2.25.
    game.Wait(3);
    CHECK(game.Sees(InGame::kLoadingScreen));
    CHECK(game.Stands(game.Dancer(3), -2.25f, 0));

    game.OpenScene();
    game.Wait(10);
    CHECK(!game.Sees(InGame::kLoadingScreen));
    CHECK(!game.Round().IsBeginDancing());
    game.UntilPlaying();
    game.Until("the dancers' places in the round", [&] { return game.Stands(game.Dancer(1), 2, -1); });
    CHECK(game.Seek("ui_dance/whiteLight")->Get<UIWidget>()->m_color.a == 1); // Nobody sees them jump there.
    game.UntilSongTime(14);
    CHECK(game.Round().Player() == &game.Dancer(0));
    CHECK(game.Stands(game.Dancer(0), 0, 0));
    CHECK(game.Stands(game.Dancer(1), 2, -1));
    game.Picture("dance_round_verse");
    game.UntilSongTime(34);
    game.Picture("dance_round_chorus");

    game.Until(
        "the last beat", [&] { return !game.Sent<GameMsg_C2S_WaitToEnd>().empty(); }, 100);
    game.Wait(1);
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
    // The winner is the second resident, who is Dancer(2), as the local player is Dancer(0). The
    // unknown 999 between them must be logged and skipped without upsetting the places of the
    // others.
    game.EndWith({game.Resident(1).Id(), 999, game.Me().Id()});
    game.Wait(1);
    CHECK(game.ClipOf(game.Dancer(2)) == "xm_shengli");
    CHECK(game.ClipOf(game.Dancer(0)) == "zhuhe");
    CHECK(game.Logged("result not find roleID: 999"));

    // Called twice on purpose: the second call must find the round finished and change nothing.
    game.Module().FinishDance();
    game.Module().FinishDance();
    CHECK(game.Module().IsDanceEnd());
    CHECK(game.RoomInfo().checkKey.IsEmpty());
    World::UntilInRoom(game);
    // Leaves time for a settlement window that was still due, which must not open once the player
    // is back in the room.
    game.Wait(4);
    CHECK(!Modules::UI::UIManager::GetUIWnd(UIFlag::ui_settlement));
}

TEST_CASE("a spectator sees the front place taken, and never reports the end")
{
    OnStage game(2);
    // Both the room and the parameters carry the role, so they are set together. With no dancer of
    // the player's own, the round takes the first resident as its Player().
    game.RoomInfo().meInfo->roleRoomType = game.m_param.RoleType = RoleRoomType::Audience;
    game.Play();
    game.Wait(45);
    CHECK(game.Round().Player() == &game.Dancer(0));
    CHECK(game.Stands(game.Dancer(0), 0, 0));
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().empty());
}

TEST_CASE("a lone dancer gets three partners, who can be hidden, and the round ends when only they are left")
{
    OnStage game(0);
    game.m_param.StageName = "MoonGarden";
    // Set before the round starts, so that the partners are hidden from the beginning.
    ClientSetting::Singleton().SetIsOpenNpc(false);
    game.Play();
    game.Wait(1);
    REQUIRE(game.Round().DancersCtrl().size() == 4);
    CHECK(game.Module().DancerCount() == 1);
    // Hidden partners are kept far below the stage instead of being removed. All four therefore
    // stay in the list, while DancerCount counts the real one alone, and showing them is just a
    // move back up.
    CHECK(game.Dancer(1).LocalPosition().y < -100);
    Messenger::Broadcast(ClientRoom::str_NotifyDancingShowNpc);
    CHECK(std::abs(game.Dancer(1).LocalPosition().y) < 0.2f);
    game.UntilSongTime(16);
    game.Picture("dance_round_partners");

    GameMsg_S2C_NotifyDancingKick kick;
    kick.m_listPlayers = {game.Me().Id()};
    game.Push(kick);
    // Checked without waiting a frame: once the last real dancer is gone, the round has to end
    // while the notice is being handled.
    CHECK(!game.Module().DanceLogic());
    World::UntilInRoom(game);
}

TEST_CASE("dancers change places with their ranks, and those who quit leave the stage")
{
    OnStage game(3);
    const u32 me = game.Me().Id(), first = game.Resident(0).Id(), second = game.Resident(1).Id(), third = game.Resident(2).Id();
    game.Start();
    // Comes while the round is loading, so the dancer is left out of the stage, and the text about
    // it appears once the scene is open.
    game.Quits(third);
    game.UntilLoaded();
    game.OpenScene();
    game.Read(game.Resident(2).Name() + " left");
    CHECK(game.Round().DancersCtrl().size() == 3);
    game.UntilPlaying();
    game.Wait(1);

    // Sends a ranking as the room would, best first, and lets the given number of frames pass,
    // which decides whether the move ends or is still under way.
    const auto rank = [&](std::vector<u32> roles, int frames) {
        Messenger::Broadcast(ClientRoom::str_UpdatePlayerPos, roles);
        game.Frames(frames);
    };
    // As long as nobody has scored, a ranking means nothing and the dancers must keep their
    // places, even though this one puts the player second.
    game.Round().isAllScoreZero = true;
    rank({first, me, second}, 20);
    CHECK(game.Stands(game.Dancer(0), 0, 0));

    game.Round().isAllScoreZero = false;
    rank({second, first, me}, 5);
    // Five frames were too few for the previous move to end, so this one starts from places in
    // between. The id of the dancer who left takes up no place: the next one gets the front at (0,
    // 0), and the player, fourth in the list, gets the third place.
    rank({third, first, second, me}, 17); // It overtakes the last move, and still names the one who has left.
    CHECK(game.Stands(game.Dancer(1), 0, 0));
    CHECK(game.Stands(game.Dancer(0), -1.7f, -1));

    game.Quits(first); // The cameras were following her.
    game.Quits(12345);
    game.Wait(1);
    CHECK(game.Stands(game.Dancer(0), 0, 0));
    CHECK(game.Logged("DeleteQuitHalfwayPlayer Not Find RoleID:12345"));
    // From show time on the places are fixed, so the ranking that follows must not move the player
    // from the front.
    game.Module().BeginShowTime();
    rank({second, me}, 20);
    CHECK(game.Stands(game.Dancer(0), 0, 0));
    // Even results that name nobody have to end the song.
    game.EndWith({});
    CHECK(game.Round().IsSongEnd());
}

TEST_CASE("couples swap rows however fast the lead changes, stay when one quits, and end as couples")
{
    using enum ERoomTeamColor;
    OnStage game(3);
    game.FormCouples();
    game.m_param.StageName = "SunsetDeck";
    game.Play();
    game.UntilSongTime(12);
    CHECK(game.Stands(game.Dancer(0), 1.843f, 0.5f));
    CHECK(game.Stands(game.Dancer(3), -1.866f, -1.3f));
    // Partners dance two halves of one figure: the second plays the clip of the first with "_02"
    // added to its name.
    CHECK(game.ClipOf(game.Dancer(1)) == game.ClipOf(game.Dancer(0)) + "_02");

    // Four frames are too short for a swap, so each new lead interrupts the last one. What counts
    // is the final leader, Blue: the rows at z 0.5 and -1.3 are exchanged, and each dancer keeps
    // its x.
    for (const ERoomTeamColor leader : {ERoomTeamColor_Blue, ERoomTeamColor_Red, ERoomTeamColor_Blue}) {
        Messenger::Broadcast(ClientRoom::str_UpdateCouplePlayerPos, leader);
        game.Frames(4);
    }
    game.Quits(game.Resident(2).Id());
    game.Wait(1);
    CHECK(game.Stands(game.Dancer(0), 1.843f, -1.3f));
    CHECK(game.Stands(game.Dancer(3), -1.866f, 0.5f));
    Messenger::Broadcast(MessengerEventDef::ChangeCoupleLoveLevel, ERoomTeamColor_Blue, 3);
    game.Wait(2);
    game.Picture("dance_round_couples");

    // The first name decides for its couple. The second resident is Dancer(2), so dancers 2 and 3
    // play the "shengli" pair, although Dancer(3) has quit, and the player's couple plays the
    // other one.
    game.EndWith({game.Resident(1).Id(), game.Me().Id()});
    game.Wait(0.5);
    std::vector<std::string> clips;
    for (const Own<DancerController>& dancer : game.Round().DancersCtrl())
        clips.push_back(game.ClipOf(*dancer));
    CHECK(Join(clips, " ") == "qinglv_shibai_l qinglv_shibai_r qinglv_shengli_l qinglv_shengli_r");
}

TEST_CASE("the boss stands in front, and wins unless the server says that it was beaten, however badly")
{
    OnStage game(0);
    game.m_param.gameType = eDanceGameType::StarBoss;
    game.m_param.BossId = game.RoomInfo().bossId = 1;
    game.Play();
    game.UntilSongTime(8);
    // The boss is kept apart from the dancers, so the list holds the player alone.
    CHECK(game.Round().DancersCtrl().size() == 1);
    CHECK(game.Stands(game.Dancer(0), 1.7f, -1));
    CHECK(glm::length(game.Round().Boss()->LocalPosition()) < 0.2f);
    CHECK(game.ClipOf(*game.Round().Boss()) == game.ClipOf(game.Dancer(0)));

    // Both subcases end with the lowest grade and no score. The notice that the target was beaten
    // is the only difference between them, and so it alone must swap the two clips.
    std::string winner = "xm_shengli", loser = "zhuhe";
    SUBCASE("unbeaten") {}
    SUBCASE("beaten")
    {
        Messenger::Broadcast(ClientRoom::str_PushDancingBeatTheTarget);
        std::swap(winner, loser);
    }
    game.EndWith({game.Me().Id()}, 0, static_cast<u8>(eSettlementLevel::D));
    game.Wait(0.5);
    CHECK(game.ClipOf(*game.Round().Boss()) == winner);
    CHECK(game.ClipOf(game.Dancer(0)) == loser);
}

TEST_CASE("the settlement gets the merged rewards, and a win by the rule of the occasion")
{
    // Catches the settlement's data where the window would open, so that the outcome can be read
    // without any window.
    struct Recording : ModeDance {
        Recording() : ModeDance(eDanceGameMode::Bubble, New<SilentPlay>()) {}
        void OpenSettlementWnd(const Shared<SettlementInfo>& info) override { m_info = info; }
        Shared<SettlementInfo> m_info;
    };
    struct Case {
        eDanceGameType m_type;
        bool m_isFirst;
        i64 m_target; // of a notice whose two dancers have scored 3 each
        bool m_isWin;
    };
    using enum eDanceGameType;
    OnStage game(1);
    // The first entry names its type, which fixes the element type for the rest of the list. For
    // an IdolNotice the place does not matter: a score of 3 reaches the target of 3 but not that
    // of 4. Neither the sum of both dancers, 6, nor the earlier 100 may count, since either would
    // win the last case.
    for (const Case& round : {Case{Common, true, 0, true}, {Common, false, 0, false}, {DanceParty, true, 0, true},
             {IdolNotice, false, 3, true}, {IdolNotice, true, 4, false}}) {
        game.m_param.gameType = round.m_type;
        game.Start(New<Recording>());
        game.UntilLoaded();
        game.OpenScene();
        game.UntilPlaying();
        ClientIdol::Singleton().noticeScore = 100; // Somebody who has left counts no more.
        ClientIdol::Singleton().targetScore = round.m_target;
        // Item 5 comes twice and must become one entry with 2 + 3 = 5 pieces, which leaves two
        // rewards out of three.
        Messenger::Broadcast(MessengerEventDef::PushRoomReward, std::vector<RewardItemElem>{{5, 2}, {6, 1}, {5, 3}});
        const u32 me = game.Me().Id(), other = game.Resident(0).Id();
        game.EndWith(round.m_isFirst ? std::vector{me, other} : std::vector{other, me}, 3);

        const SettlementInfo& info = *dynamic_cast<Recording&>(game.Round()).m_info;
        CHECK(info.isWin == round.m_isWin);
        CHECK(info.listPlayer.size() == 2);
        CHECK(info.rewardList.size() == 2);
        CHECK(info.rewardList.at(0).m_nCount == 5);
    }
}

TEST_CASE("whoever is left in a ranked match has won it, however badly, in a race too")
{
    OnStage game(1);
    game.m_param.gameType = eDanceGameType::DanceParty;
    SUBCASE("a dance") { game.Play(); }
    SUBCASE("a race")
    {
        game.Start(New<Quovella::RidingDance>());
        game.UntilLoaded();
        game.OpenScene();
        // The race is started by hand, which cuts its opening show short.
        game.Push(GameMsg_S2C_StartDancing());
        game.Until("the race", [] { return World::TheRace().IsBeginDancing(); });
    }
    game.Quits(game.Resident(0).Id());
    game.EndWith({game.Me().Id()}, 0, static_cast<u8>(eSettlementLevel::D));
    game.UntilShown(UIFlag::ui_settlement);
    CHECK(Ref(game.Seek("m_WinLoseSp"))->Need<UISprite>().m_spriteName == "win");
}

TEST_CASE("rewards that come during a song are shown after it, and before the results")
{
    OnStage game(1);
    game.Play();
    Modules::UI::UI_ItemRewardWnd::Create({{1, 100, 0}});
    Modules::UI::UI_ItemRewardWnd::Create({{2, 100, 0}});
    game.Wait(1);
    CHECK_FALSE(game.Sees("ui_item_reward"));
    game.EndWith({game.Me().Id()});
    // The rewards come one after the other, each staying until it is touched. The four seconds
    // make sure that the settlement is really waiting for them and is not just late.
    for (int reward = 0; reward < 2; ++reward) {
        game.UntilShown(UIFlag::ui_item_reward);
        game.Wait(4);
        CHECK_FALSE(game.Sees("ui_settlement"));
        game.Touch("ui_item_reward/m_btnFroGuide");
    }
    game.UntilShown(UIFlag::ui_settlement);
}

TEST_CASE("results that cannot be loaded do not hold anybody on the stage")
{
    OnStage game(1);
    game.Play();
    // Removed only after the round is running, so that its loading succeeds and just the
    // settlement fails.
    LoseFiles({"ui_settlement"});
    game.EndWith({game.Me().Id()});
    game.ReadKey("Window_LoadFailed");
    World::UntilInRoom(game);
}

TEST_CASE("a round that cannot be loaded says so and leads back to the room")
{
    OnStage game(1);
    std::string reason = Localization::Get("DanceLoadFailed");
    // If the chart or the sound is at fault, the message names the song. An unknown song or a
    // missing stage gets the general text.
    const std::string blamesSong = Format(Localization::Get("DanceSongFailed"), Localization::Get("music_10008"));
    SUBCASE("an unknown song") { game.m_param.MusicID = 7; }
    SUBCASE("a missing stage") { game.m_param.StageName = "Nowhere"; }
    SUBCASE("a missing chart")
    {
        reason = blamesSong;
        Redirect(".chart", game.Folder() + "/none");
    }
    SUBCASE("a missing sound")
    {
        reason = blamesSong;
        Redirect("audio_music/", game.Folder() + "/none");
    }
    SUBCASE("a chart without a tempo")
    {
        reason = blamesSong;
        // This file exists and can be parsed, unlike the missing chart above, so the round has to
        // reject the tempo of 0 itself.
        REQUIRE(Files::Write(game.Folder() + "/still.chart", R"({"Name": "still", "BPM": 0})"));
        Redirect(".chart", game.Folder() + "/still.chart");
    }
    game.Start();
    game.Read(reason);
    World::UntilInRoom(game);
    CHECK(!game.Module().DanceLogic());
    // The server is told exactly once that the player drops out, however loading failed.
    CHECK(game.Sent<GameMsg_C2S_QuitHalfway>().size() == 1);
}

TEST_CASE("a mode without a round class leads back to the room")
{
    OnStage game(0);
    AppInterface::GetRoomModule().QuitRoom();
    game.Module().StartDance(eDanceGameMode::MaxDanceMode, game.m_param);
    CHECK(game.Module().IsDanceEnd());
    World::UntilInRoom(game);
}

TEST_CASE("being taken out of the room ends the round, but a finished idol round waits for its settlement")
{
    OnStage game(1);
    bool isIdols = false;
    GameMsg_S2C_QuitRoomSuc quit;
    quit.m_nQuitType = ERoomQuitType::ERoomQuitType_RoomDestroy;
    SUBCASE("an ordinary round") {}
    SUBCASE("an ordinary round, for a reason that the client does not know") { quit.m_nQuitType = ERoomQuitType{99}; }
    SUBCASE("an idol round") { isIdols = true; }
    game.m_param.gameType = isIdols ? eDanceGameType::IdolRoadDance : eDanceGameType::Common;
    game.Play();
    game.EndWith({game.Me().Id()});
    // The idol round gets the notice as a broadcast inside the client, the ordinary one as a
    // message from the server. Afterwards only the idol round may still exist, because its
    // settlement is yet to come.
    if (isIdols)
        Messenger::Broadcast(ClientRoom::str_NotifyQuitRoomSucHandle, quit);
    else
        game.Push(quit);
    CHECK(bool(game.Module().DanceLogic()) == isIdols);
    if (!isIdols)
        game.Read(Modules::UI::RefusalText(TextOf(quit.m_nQuitType)));
}

TEST_CASE("the next song replaces a round that has just ended, and keeps its own key")
{
    OnStage game(1);
    game.RoomInfo().checkKey = std::string("first");
    game.Play();
    game.EndWith({game.Me().Id()});
    // A Ref does not keep the round alive and becomes empty when it is destroyed, which is how the
    // test sees that the first round is gone.
    const Ref<ICoreGame> first = game.Module().DanceLogic();
    GameMsg_S2C_Preparing next;
    next.m_info = {.m_nScene = 20002, .m_nMusicLevel = 1, .m_nMusicMode = 2, .m_nMusicID = OnStage::kLongSong};
    next.m_strCheckCode = std::string("second");
    game.Push(next);
    game.Wait(5);
    CHECK(!first);
    CHECK(game.Round().DanceMusicID() == OnStage::kLongSong);
    // Finishing a round clears the room's key. Here the old round ends after the new key has
    // arrived, so it must leave that key alone, or the second round would be without one.
    CHECK(game.RoomInfo().checkKey.Reveal() == "second");
    CHECK(!AppInterface::GetRoomModule().IsInRoom());
    CHECK(!Modules::UI::UIManager::GetUIWnd(UIFlag::ui_settlement));
}

TEST_CASE("a link that is lost in the middle of the song ends the round, and the player returns to the city")
{
    OnStage game(1);
    game.Play();
    game.UntilSongTime(5);
    // The connection is cut on the server's side, so the client has to notice the loss by itself.
    for (const Own<World::Session>& session : game.GetWorld().Game().Sessions())
        session->Close();
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the city", InGame::IsInCity);
    CHECK(!game.Module().DanceLogic());
}

TEST_CASE("twenty rounds that end at every stage leave nothing behind")
{
    OnStage game(3);
    std::size_t objects = 0;
    for (int round = 0; round < 20; ++round) {
        CAPTURE(round);
        std::weak_ptr<const AnimationClip> clip;
        // Round 0 goes through everything and sets the mark for the number of objects. After it
        // the stages run from 1 to 9 and from 0 to 9: up to 5 the round is dropped after 3 * stage
        // frames of loading, at 6 and 7 around the opening of the scene, at 8 during the song and
        // at 9 after the results.
        const int stage = round == 0 ? 9 : round % 10;
        game.Start();
        const Ref<ICoreGame> running = game.Module().DanceLogic();
        game.Frames(stage < 6 ? 3 * stage : 0);
        if (stage >= 6) {
            game.UntilLoaded();
            game.OpenScene(stage == 7);
            game.Wait(stage == 7 ? 2 : 0);
        }
        if (stage >= 8) {
            game.UntilPlaying();
            game.UntilSongTime(1);
            clip = game.Dancer(0).player->CurrentAnimState()->Clip();
            game.Module().BeginShowTime();
            Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, game.Me().Id(), 2, game.Dancer(0).BoneFoot());
        }
        if (stage == 9)
            game.EndWith({game.Me().Id()});
        game.Module().DropDance();
        game.Wait(stage == 9 ? 4 : 0.1);
        CHECK(!running);
        // The pointer is filled from stage 8 on. An empty weak_ptr counts as expired too, so the
        // check also holds for the earlier stages.
        CHECK(clip.expired());
        CHECK(!game.Sees(InGame::kLoadingScreen));
        if (round == 0)
            objects = OnStage::ObjectCount();
        CHECK(OnStage::ObjectCount() <= objects); // A round that ends early has made no spare name plates.
    }
}

TEST_CASE("the places of the dancers")
{
    // Each pair holds a computed place and the expected one. The arguments are the place, counted
    // from 1, and the number of dancers. The index goes into the message, since a failed distance
    // would not tell which pair it was.
    const std::pair<Vec3, Vec3> places[] = {{getDancerPos(1, 3), {-1.5f, 0, 0}}, {getDancerPos(2, 3), {1.5f, 0, 0}},
        {getDancerPos(2, 4), {2.25f, 0, 0}}, {getDueDancerPos(1, 2), {-0.566f, 0, 0}}, {getDueDancerPos(2, 4), {-0.757f, 0, 0}},
        {GetDancerPosByStarBoss(1, 2), {-0.75f, 0, -1.5f}}, {GetDancerPosByStarBoss(2, 3), {-1, 0, -1.5f}},
        {GetDancerPosByStarBoss(5, 6), {-2.25f, 0, -1.5f}}, {GetRankPos(2, 4), {-1.2f, 0, -1}}, {GetRankPos(3, 4), {0.8f, 0, -2}},
        {GetRankPos(4, 5), {-0.8f, 0, -2}}, {GetRankPos(1, 6), {-0.8f, 0, -2}}};
    for (std::size_t i = 0; i < std::size(places); ++i)
        CHECK_MESSAGE(glm::distance(places[i].first, places[i].second) < 0.001f, i);
}

TEST_CASE("scores follow the mode's combo rule, and large ones do not overflow")
{
    using enum eNoteJudgeLevel;
    ScoreRules rules{ComboRule::Notes, 100, 80, 50, 20, 150, {{10, 110}, {20, 120}}};
    // 80 percent of 155 are 124. Under the Notes rule a combo of 10 does not yet earn the 110
    // percent, but 11 does: 136.4, cut to 136. The flag then applies the 150 percent, which gives
    // 204.
    CHECK(rules.Of(155, Great, 10) == 124);
    CHECK(rules.Of(155, Great, 11) == 136);
    CHECK(rules.Of(155, Great, 11, true) == 204);
    CHECK(rules.Of(155, Miss, 11) == 0);
    // 300,000 * 120 * 150 no longer fits into 32 bits, so multiplying first and dividing last in
    // that width would give a wrong score.
    CHECK(rules.Of(300'000, Perfect, 21, true) == 540'000);
    rules.m_rule = ComboRule::Arrows;
    // Under the Arrows rule the first level applies from the first hit, and 20 itself reaches the
    // second. Levels count from 0, so ComboLevel(20) is 1.
    CHECK(rules.Of(100, Perfect, 1) == 110);
    CHECK(rules.Of(100, Perfect, 20) == 120);
    CHECK(rules.ComboLevel(20) == 1);
    CHECK(ScaleScore(300'000, 10'000) == 300'000);
}

TEST_CASE("a report carries its marks and the bonus, is signed, and begins anew")
{
    OnStage game(0);
    game.GetWorld().Ignore<GameMsg_C2S_SyncRoundMark>();
    game.RoomInfo().checkKey = std::string("key");
    RoundReport report;
    report.Add(eNoteJudgeLevel::Perfect, 120, {.m_bBurst = true});
    report.Add(eNoteJudgeLevel::Cool, -50);
    report.Send(7, 30);
    CHECK(report.IsEmpty());
    game.Frames(2);

    GameMsg_C2S_SyncRoundMark sent = game.Sent<GameMsg_C2S_SyncRoundMark>().at(0);
    // The marks add up with their signs and the bonus from Send comes on top: 120 - 50 + 30 = 100.
    // One burst among the marks is enough to set m_bAllBurst.
    CHECK(sent.m_nMark == 100);
    CHECK(sent.m_bAllBurst);
    CHECK(sent.m_lstRoundRank.at(0).m_nRank == 5);
    // The tag is computed with the room's key in this field, so the key has to be put there before
    // the tag can be recomputed and compared.
    sent.m_strMD5Code = std::string("key");
    CHECK(sent.m_strTag == sent.Tag());
}
