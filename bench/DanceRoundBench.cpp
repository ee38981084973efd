#include <malloc.h>

#include "bench/Bench.h"
#include "client/core/MessengerEventDef.h"
#include "engine/draw/SeenSurfaces.h"
#include "tests/client/dance/round/OnStage.h"

TEST_SUITE_BEGIN("bench");

TEST_CASE("the frames of a song with six dancers" * doctest::skip())
{
    OnStage game(5);
    for (const Shared<RoomPlayerData>& player : game.RoomInfo().AllPlayer())
        player->roleRoomType = RoleRoomType::Dancer;
    game.m_param.MusicID = OnStage::kLongSong;
    game.Play();
    REQUIRE(game.Round().DancersCtrl().size() == 6);
    game.UntilSongTime(0);

    std::vector<double> frames;
    while (game.Module().DanceMusicTime() < 80) {
        frames.push_back(SecondsOf([&] {
            if (frames.size() == 1500)
                game.Module().BeginShowTime();
            if (frames.size() % 200 == 0)
                Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, game.Me().Id(),
                                     static_cast<u8>(frames.size() / 200), game.Dancer(0).BoneFoot());
            game.Frames(1);
            REQUIRE(!CameraView(game.Round().DanceCamera()).Surfaces().empty());
        }));
    }
    std::ranges::sort(frames);
    Report("a frame of a round with six dancers, against 3 ms", 1, {0.003, frames[frames.size() / 2]});
    Report("the longest frame of the song, against 8 ms", 1, {0.008, frames.back()});
}

/// The heap's size stands for all that a round could leave behind: assets, listeners and tasks.
TEST_CASE("the memory after twenty rounds" * doctest::skip())
{
    OnStage game(3);
    std::vector<double> used;
    for (int round = 0; round < 20; ++round) {
        game.Play();
        game.UntilSongTime(2);
        game.EndWith({game.Me().Id()});
        game.Wait(5);
        game.Module().FinishDance();
        World::UntilInRoom(game);
        game.Wait(3);
        used.push_back(static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd));
    }
    std::printf("the heap after the second round: %.0f KB, after the last: %.0f KB\n", used[1] / 1024, used.back() / 1024);
    CHECK(used.back() <= used[1] * 1.01);
}

TEST_SUITE_END();
