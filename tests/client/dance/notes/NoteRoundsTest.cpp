/*
 * Runs whole rounds of the note modes from two unusual positions: watching from the audience, and
 * quitting while a note is held. Both look for what should be absent, such as notes, reports,
 * sounds and scene objects.
 */
#include "client/dance/round/RoundEvents.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "tests/client/dance/notes/NoteRound.h"

TEST_CASE("note modes: a spectator sees show time and the challenge, but no notes, and reports nothing")
{
    for (const eDanceGameMode mode : {eDanceGameMode::Bubble, eDanceGameMode::VOS, eDanceGameMode::Track}) {
        NoteRound game(2);
        World::GameRoom& room = World::MyDanceRoom(game);
        World::WatchFromAudience(game);
        room.m_dance = {World::GameRoom::kRandomStage, 1, static_cast<u8>(mode), World::kShortSong, 1};
        Lifetime listening;
        std::set<char> seen;
        Messenger::AddListener(MessengerEventDef::ShowUltimateChallengeEffect, listening([&] { seen.insert('c'); }));
        Messenger::AddListener(MessengerEventDef::DanceEndShowTime, listening([&] { seen.insert('s'); }));
        // The player sits in the audience, so a resident has to ask for the start.
        game.Resident(0).Ask(GameMsg_C2S_RequestToStart());
        World::UntilRound(game);
        World::UntilSongTime(game, 9);
        CHECK_FALSE(game.Sees("ui_single_note"));
        CHECK_FALSE(game.Sees("ui_dance_vos/m_BtnsRoot"));
        CHECK_FALSE(Single<Scene>().Find("TrackLineRoot"));
        World::UntilSettlement(game);
        // The set keeps one letter for each kind of event, however often it comes, so a size of 2
        // means that both were seen.
        CHECK(seen.size() == 2);
        CHECK(game.Ranks().empty());
        CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().empty());
    }
}

TEST_CASE("note modes: a round that is quit during a hold leaves no sound and no object to the next")
{
    NoteRound game;
    // The glow shows that a hold is under way when the round is quit. Bubble comes twice, so that
    // it also follows the other modes.
    for (const auto& [mode, glow] :
        {std::pair(eDanceGameMode::Bubble, "UIFX_Note_Hold"), {eDanceGameMode::VOS, "uifx_vos_xvli_001"},
            {eDanceGameMode::Track, "UIFX_GJ_Note_Hold_Red"}, {eDanceGameMode::Bubble, "UIFX_Note_Hold"}}) {
        World::StartRound(game, mode);
        World::DanceUntilSeen(game, glow, 0);
        game.Touch("ui_dance/m_btnBack");
        game.Touch("m_BtnOK");
        World::UntilInRoom(game);
        CHECK_FALSE(Single<Scene>().Find("CritBalls"));
        CHECK_FALSE(Single<Scene>().Find("TrackLineRoot"));
        CHECK_FALSE(game.Sees("ui_long_note"));
        CHECK_FALSE(NoteRound::SomethingLoops());
        // The quit came in the middle of a hold, so fingers may still be down. All ten are lifted,
        // or the next round would begin with them pressed.
        for (int finger = 0; finger < 10; ++finger)
            game.Release({}, finger);
    }
}
