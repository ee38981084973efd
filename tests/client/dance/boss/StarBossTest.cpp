/*
 * Checks that the boss's score and skills, as the client works them out and shows them, agree with
 * what the world holds for the same round. The first case feeds a script and a score sheet
 * straight to a controller: the script must be in ClientRoom before InitData, and ScoreNodes and
 * TimeSkills come before Update and ShowBossScore. The later cases go through InGame and the World
 * helpers, as a dancer or from the audience, and mostly compare the m_bossScore label with the
 * target of the world's round. The last one pushes two server messages itself, in both orders.
 */
#include "client/config/dance/MusicTables.h"
#include "client/core/UIFlag.h"
#include "client/dance/boss/BossEvents.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/charts/ScoreSheet.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/SongProgress.h"
#include "engine/base/Text.h"
#include "tests/InGame.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("A boss's script becomes runs of skills, also when it is short or names unknown skills")
{
    InGame game;
    // Skill 2 on nodes 1 and 2 makes one run. The unknown 99 on node 3 parts it from the lone
    // skill 2 on node 4, and skill 3 begins on node 5. Seven entries against nine steps leave
    // nodes 7 and 8 without a script.
    ClientRoom::Singleton().listBossRank = {{5, 0}, {5, 2}, {0, 2}, {4, 99}, {5, 2}, {9, 3}, {5, 3}};
    const Own<Dance::StarBossController> boss = New<Dance::StarBossController>(1);
    boss->InitData();
    Dance::MusicTool::ScoreSheet sheet;
    sheet.m_rules = {Dance::ComboRule::Arrows, 100, 100, 100, 100};
    for (i32 group = 0; group < 9; ++group)
        sheet.m_steps.push_back({.m_node = group, .m_points = 300'000});
    boss->ScoreNodes(sheet, 2);
    boss->TimeSkills(6, [](i32 index) { return std::pair<float, float>(index * 10, index * 10 + 5); });
    // The argument 2 doubles the step's 300,000 points, and rank 5 gives the boss 95 per cent of
    // the 600,000. Rank 0 on node 2 earns nothing, and past the script's end the running total
    // stays where node 6 left it.
    CHECK(boss->ListBossNode.at(1).nodeScore == 570'000);
    CHECK(boss->ListBossNode.at(2).nodeScore == 0);
    CHECK(boss->ListBossNode.at(8).totalScore == boss->ListBossNode.at(6).totalScore);
    CHECK(boss->AdjustScore(1, eNoteJudgeLevel::Great, 1'000'000) == 700'000);
    CHECK(boss->AdjustScore(50, eNoteJudgeLevel::Great, 100) == 100);

    Lifetime listening;
    std::string heard;
    Messenger::AddListener(MessengerEventDef::BossReleasedSkill,
        listening([&](u32 id, float seconds) { heard += Format("{0}:{1} ", id, seconds); }));
    Messenger::AddListener(MessengerEventDef::RefreshBossScore, listening([&](i32 total) { heard += Format("={0} ", total); }));
    boss->Update(9);
    // All three runs have begun by second 100, yet this call releases just the first. It lasts
    // from second 10, where node 1 begins, to second 25, where node 2 ends, hence 2:15.
    boss->Update(100);
    CHECK(heard == "2:15 ");
    // Node 1 shows the total of 2 × 570,000. Going back to node 0 or on to the missing node 50
    // broadcasts no score, while the updates release the two runs that are left. Skill 3 lasts 5
    // seconds and not 15, because TimeSkills was given six nodes, which leaves out node 6.
    for (const i32 node : {1, 0, 50}) {
        boss->ShowBossScore(node);
        boss->Update(100);
    }
    CHECK(heard == "2:15 =1140000 2:5 3:5 ");
}

TEST_CASE("The boss's score on the screen is the one that the world measures the dancers against")
{
    InGame game("rich");
    World::HostRoom(game);
    World::DanceAgainstBoss(game, 1);
    World::StartRound(game, eDanceGameMode::Audition);
    const World::AutoPlayer player(game);
    game.Until("a skill", [&] { return game.Sees("roleHeads0/m_skillCD"); });
    game.Picture("star_boss");
    game.Until("the results", [&] { return World::RoundOf(game).m_phase == World::DanceRound::Phase::None; });
    CHECK(game.TextOf("m_bossScore") == ToText(*World::RoundOf(game).m_target));
    // A score equal to the target beats the boss. The check compares both sides instead of
    // expecting a win, so it holds however the round went.
    CHECK(Dance::StarBossController::IsBeatBoss() == (World::MyDancing(game).m_score >= *World::RoundOf(game).m_target));
    CHECK(ClientRoom::Singleton().ListStarBossReward.empty() != Dance::StarBossController::IsBeatBoss());
    CHECK(game.Sent<GameMsg_C2S_SyncRoundMark>().at(2).m_lstRoundRank.at(0).skillID != 0);
}

TEST_CASE("Spectators see the boss's score grow, and the results as soon as the song is over")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    World::DanceAgainstBoss(game, 2);
    World::WatchFromAudience(game);
    for (const eDanceGameMode mode : {eDanceGameMode::Bubble, eDanceGameMode::Track, eDanceGameMode::VOS}) {
        CAPTURE(NameOf(mode));
        room.m_dance = {World::GameRoom::kRandomStage, 1, static_cast<u8>(mode), World::kShortSong, 1};
        game.GetWorld().Get<World::DanceRounds>().Begin(room);
        World::UntilSongTime(game, 20);
        const i32 score = ParseOrZero<i32>(game.TextOf("m_bossScore")), target = *World::RoundOf(game).m_target;
        CHECK(score > 0);
        CHECK(score < target);
        game.Until("the end of the song", [] { return SongProgress::Now().m_left == 0; });
        game.Until(
            "the results", [&] { return !room.m_isDancing; }, 5);
        CHECK(game.TextOf("m_bossScore") == ToText(target));
    }
}

TEST_CASE("A boss is as strong as the dancers are many when the scene opens")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    World::DanceAgainstBoss(game, 2);
    World::StartRound(game, eDanceGameMode::Audition);
    game.Until("the announcement", [&] { return game.Sees("ui_star_sign_begin"); });
    // The scene has opened for two dancers by now. If the client or the world counted the dancers
    // anew after this, the two totals would part.
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(0));
    const World::AutoPlayer player(game);
    game.Until("the results", [&] { return !room.m_isDancing; });
    CHECK(game.TextOf("m_bossScore") == ToText(*World::RoundOf(game).m_target));
}

TEST_CASE("A spectator who still looks at the results of a star room is taken into the next round")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    World::DanceAgainstBoss(game, 2);
    ClientRoom::Singleton().SendMsgChangeRoomHost(1);
    game.TouchText("Audience");
    game.Touch("ui_waite_room/btnJoin");
    game.Until("her seat in the audience", [&] { return room.Dancers().size() == 1; });
    room.m_dance = {World::GameRoom::kRandomStage, 1, static_cast<u8>(eDanceGameMode::Audition), World::kShortSong, 1};
    game.GetWorld().Get<World::DanceRounds>().Begin(room);
    World::UntilSongTime(game, 1);
    World::UntilSettlement(game);

    // The second round begins while the results of the first are still open, so the client has to
    // close them by itself. Nothing is touched in between.
    game.GetWorld().Get<World::DanceRounds>().Begin(room);
    game.Frames(5);
    CHECK_FALSE(game.Sees("ui_settlement"));
    World::UntilSongTime(game, 5);
}

TEST_CASE("A boss round is announced with its own song, whether its dance or its script comes first")
{
    InGame game("rich");
    World::HostRoom(game);
    World::DanceAgainstBoss(game, 2);
    GameMsg_S2C_SyncStarSignBossInfo script;
    script.listRankMark = {{5, 0, 1}};
    GameMsg_S2C_Preparing dance;
    dance.m_info = {.m_nScene = 20002, .m_nMusicLevel = 1, .m_nMusicMode = 2, .m_nMusicID = World::kDeathSong};
    // doctest runs the whole body again for each SUBCASE, so both orders start from a fresh game
    // and share the checks below. With the script alone nothing may be announced, since the song
    // is named by the other message.
    SUBCASE("The script")
    {
        game.Push(script);
        game.Wait(1);
        CHECK_FALSE(game.Sees("ui_star_sign_begin"));
        game.Push(dance);
    }
    SUBCASE("The dance")
    {
        game.Push(dance);
        game.Push(script);
    }
    game.UntilShown(UIFlag::ui_star_sign_begin);
    CHECK(
        game.TextOf("ui_star_sign_begin/m_labelSong") == Config_t_music::Singleton().GetConfigById(World::kDeathSong)->f_Name());
}
