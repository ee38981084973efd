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

namespace {

constexpr std::size_t kGuests = 11;

/// The player is alone on the beach until the guests come, one after the other.
struct BeachWithGuests : InGame {
    Room::RoomBase& m_beach = World::VisitBeach(*this);
    World::GameRoom& m_room = *GetWorld().Get<World::Rooms>().Of(Me());
    const Vec3 m_centre = m_room.Find(Me().Id())->m_position;
    std::vector<double> m_arrivals; // the seconds of each frame

    BeachWithGuests() : InGame("rich", OpenAsPlayers)
    {
        World::Rooms& rooms = GetWorld().Get<World::Rooms>();
        for (World::Player* resident : GetWorld().Residents())
            rooms.Leave(*resident);
        Wait(2); // The loading screen leaves something to tidy up.
        for (std::size_t guest = 0; guest < kGuests; ++guest) {
            rooms.Join(m_room, Resident(guest), m_centre);
            for (int i = 0; i < 60; ++i)
                m_arrivals.push_back(SecondsOfFrame());
        }
        REQUIRE(m_beach.Participants().size() == kGuests + 1);
    }

    double SecondsOfFrame()
    {
        return SecondsOf([&] {
            Frames(1);
            REQUIRE(!CameraView(m_beach.CurrentCamera()).Surfaces().empty());
        });
    }
};

} // namespace

/// The game plays alike each time. So the least time of a frame is its own, and the rest is due to others on the machine.
TEST_CASE("avatars arrive one after the other")
{
    std::vector<double> least(kGuests * 60, INFINITY);
    for (int visit = 0; visit < 3; ++visit)
        std::ranges::transform(least, BeachWithGuests().m_arrivals, least.begin(), std::ranges::min);
    Report("the longest frame of an arrival", 4, BesidePlainWork(std::ranges::max(least)));
}

TEST_CASE("a room of twelve walking avatars")
{
    BeachWithGuests game;
    std::vector<double> frames;
    for (int turn = 0; turn < 10; ++turn) {
        for (std::size_t guest = 0; guest < kGuests; ++guest) {
            const float angle = static_cast<float>(guest) + static_cast<float>(turn) * 3;
            GameMsg_C2S_PlayerMoveTo move;
            move.m_fPosX = game.m_centre.x + 3 * std::cos(angle);
            move.m_fPosY = game.m_centre.y;
            move.m_fPosZ = game.m_centre.z + 3 * std::sin(angle);
            game.Resident(guest).Ask(move);
        }
        for (int i = 0; i < 60; ++i)
            frames.push_back(game.SecondsOfFrame());
    }
    std::ranges::sort(frames);
    Report("a frame with twelve avatars", 1, BesidePlainWork(frames[frames.size() / 2]));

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
