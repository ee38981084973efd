#include <malloc.h>

#include "bench/Bench.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "engine/base/Census.h"
#include "engine/draw/SeenSurfaces.h"
#include "tests/InGame.h"
#include "tests/client/dance/round/OnStage.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("a room of twelve walking avatars")
{
    constexpr std::size_t kGuests = 11;
    InGame game("rich", OpenAsPlayers);
    Room::RoomBase& beach = World::VisitBeach(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& room = *rooms.Of(game.Me());
    const Vec3 centre = room.Find(game.Me().Id())->m_position;
    const auto frame = [&] {
        return SecondsOf([&] {
            game.Frames(1);
            REQUIRE(!CameraView(beach.CurrentCamera()).Surfaces().empty());
        });
    };
    for (World::Player* resident : game.GetWorld().Residents())
        rooms.Leave(*resident);
    game.Wait(2); // The loading screen leaves something to tidy up.

    std::vector<double> longest; // the longest frame of each arrival
    for (std::size_t guest = 0; guest < kGuests; ++guest) {
        rooms.Join(room, game.Resident(guest), centre);
        longest.push_back(0);
        for (int i = 0; i < 60; ++i)
            longest.back() = std::max(longest.back(), frame());
    }
    REQUIRE(beach.Participants().size() == kGuests + 1);

    std::vector<double> frames;
    for (int turn = 0; turn < 10; ++turn) {
        for (std::size_t guest = 0; guest < kGuests; ++guest) {
            const float angle = static_cast<float>(guest) + static_cast<float>(turn) * 3;
            GameMsg_C2S_PlayerMoveTo move;
            move.m_fPosX = centre.x + 3 * std::cos(angle);
            move.m_fPosY = centre.y;
            move.m_fPosZ = centre.z + 3 * std::sin(angle);
            game.Resident(guest).Ask(move);
        }
        for (int i = 0; i < 60; ++i)
            frames.push_back(frame());
    }
    std::ranges::sort(frames);
    std::ranges::sort(longest);
    Report("a frame with twelve avatars", 1, BesidePlainWork(frames[frames.size() / 2]));
    Report("the longest frame of an arrival", 4, BesidePlainWork(longest[kGuests / 2]));

    game.Picture("twelve_avatars"); // Drawing uploads the textures and compiles the shaders.
    // The pictures on the graphics device are nearly half of it; 28 MB are the samples of the usual level.
    std::printf("the client and the demo world hold %.0f MB, at most 400\n", ResidentMegabytes());
    CHECK(ResidentMegabytes() < 400);
}

/// A frame counts as the time that it took, but at least as its thirtieth of a second, and the loading screen's
/// closing does not count.
TEST_CASE("entering a room whose assets have been loaded before")
{
    InGame game("rich");
    World::HostRoom(game, 3);
    const Ref<Room::RoomBase> first = &World::UntilInRoom(game);
    bool isOpen = false;
    double seconds = 0, frameBegin = TimeOf(CLOCK_MONOTONIC);
    game.m_afterFrame = [&] {
        const double now = TimeOf(CLOCK_MONOTONIC);
        if (!isOpen)
            seconds += std::max(now - std::exchange(frameBegin, now), InGame::kFrameSeconds);
        const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
        isOpen = room && room != first.Get() && room->IsAllLoadComplete();
    };
    World::HostRoom(game, 3);
    game.m_afterFrame = {};
    Report("from the request to the open room, against 1.5 s", 1, {1.5, seconds});
}

TEST_CASE("fifty changes of room leave nothing behind")
{
    using enum Census::Kind;
    constexpr std::size_t kAvatars = 4;
    InGame game("rich");
    std::vector<std::string> counts;
    std::vector<std::size_t> assets;
    std::vector<double> heap;
    for (int change = 0; change <= 50; ++change) {
        World::HostRoom(game, kAvatars - 1);
        game.Wait(4);
        counts.push_back(Format(
            "{0} objects, {1} listeners, {2} tasks", OnStage::ObjectCount(), Census::Count(Listeners), Census::Count(Tasks)));
        assets.push_back(Census::Count(Assets));
        heap.push_back(static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd));
    }
    const std::size_t middle = counts.size() / 2; // By then all is there that is made once and kept, such as the spirit's bubble.
    for (const std::size_t room : {middle, counts.size() - 1})
        std::printf("after change %zu: %s, %zu assets, %.0f KB\n", room, counts[room].c_str(), assets[room], heap[room] / 1024);
    CHECK(counts.back() == counts[middle]);
    CHECK(assets.back() <= assets[middle] + kAvatars); // Avatars draw their idle clips by chance, and may share them or not.
    CHECK(heap.back() <= heap[middle] * 1.01);
}
