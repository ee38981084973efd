/*
 * Plays a race under the automatic player, times each frame until the music time reaches 85, and
 * reports the middle and the longest time.
 */
#include "bench/Bench.h"
#include "client/role/room/ClientRoom.h"
#include "engine/draw/SeenSurfaces.h"
#include "tests/client/dance/riding/InRace.h"
#include "world/tour/dance/AutoPlayer.h"

TEST_CASE("the frames of a race with six riders")
{
    InRace game(5);
    // The client and the world each keep their own record of the room, so both must name everyone
    // a dancer before the round starts.
    for (const Shared<RoomPlayerData>& player : ClientRoom::Singleton().CurrRoomInfo().AllPlayer())
        player->roleRoomType = RoleRoomType::Dancer;
    for (World::RoomMember& member : World::MyDanceRoom(game).m_members) {
        member.m_isDancer = true;
        member.m_state = ERoomRoleState::ERoomRoleState_Ready;
    }
    World::StartRound(game, eDanceGameMode::Ride, World::kSongWithShowTime, 3);
    World::UntilSongTime(game, 0);
    REQUIRE(game.Riders().size() == 6);

    const World::AutoPlayer player(game);
    std::vector<double> frames;
    while (game.Race().DanceMusicTime() < 85) {
        frames.push_back(SecondsOf([&] {
            game.Frames(1);
            // Gathering the camera's surfaces counts in the frame's time, and an empty view fails
            // the case.
            REQUIRE(!CameraView(game.Race().DanceCamera()).Surfaces().empty());
        }));
    }
    std::ranges::sort(frames);
    Report("a frame of a race with six riders", 1, BesidePlainWork(frames[frames.size() / 2]));
    Report("the longest frame of the race", 8, BesidePlainWork(frames.back()));
}
