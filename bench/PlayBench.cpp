#include <GLES3/gl3.h>
#include <sched.h>

#include <array>
#include <cstdlib>
#include <numeric>

#include "bench/Bench.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "tests/InGame.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

// These cases draw every frame with the software renderer, and count wall time as a player does. They need a quiet machine.

namespace {

constexpr double kLeastFramesASecond = 30;
constexpr double kMostMegabytes = 450; // the client with its renderer and the demo world, at the lowest level
constexpr i32 kRooftop = 20001, kGarden = 20002, kDeck = 20003;

struct Drawn {
    double m_rate; // frames a second
    double m_work; // the least processor time that a frame took, which a busy machine hardly changes
};

/// Keeps this thread, and the threads that it starts meanwhile, on four cores.
class FourCores {
public:
    FourCores()
    {
        sched_getaffinity(0, sizeof m_before, &m_before);
        cpu_set_t four = m_before;
        for (int core = 0; CPU_COUNT(&four) > 4; ++core)
            CPU_CLR(core, &four);
        sched_setaffinity(0, sizeof four, &four);
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
        setenv("LP_NUM_THREADS", "4", 1);
    }
    ~FourCores() { sched_setaffinity(0, sizeof m_before, &m_before); }

private:
    cpu_set_t m_before{};
};

/// A stage has no formation for six. They would stand in one spot and hide each other, which is cheaper to draw.
void SpreadDancers()
{
    const auto* round = dynamic_cast<const Dance::BaseDance*>(AppInterface::GetDanceModule().DanceLogic());
    if (!round)
        return;
    constexpr Vec3 kPlaces[] = {{0, 0, 0}, {1.2f, 0, -0.8f}, {-1.2f, 0, -0.8f}, {0.7f, 0, -2}, {-0.7f, 0, -2}, {2.1f, 0, -2}};
    for (std::size_t i = 0; i < round->DancersCtrl().size(); ++i)
        round->DancersCtrl()[i]->SetLocalPosition(kPlaces[i]);
}

struct DrawnGame : FourCores, InGame {
    /// The window is there before the city, whose blur needs it.
    DrawnGame() : InGame("rich", OpenAsPlayers)
    {
        REQUIRE(Renderer::Current());
        double load = 0;
        getloadavg(&load, 1);
        std::printf("%s, %d x %d, load average %.1f\n%-28s level  median ms  worst ms  frames/s  processor ms  memory MB\n",
            glGetString(GL_RENDERER), Screen::Width(), Screen::Height(), load, "");
    }

    void DrawnFrame()
    {
        Frames(1);
        SpreadDancers();
        Renderer::Current()->DrawFrame();
        glFinish();
    }

    /// Prints one row and saves a picture. The first frames after a change of level do not count.
    Drawn Measure(const std::string& scene, int level, int frames)
    {
        Screen::SetQuality(level);
        for (int i = 0; i < 3; ++i)
            DrawnFrame();
        std::vector<double> times;
        double work = INFINITY;
        for (int i = 0; i < frames; ++i) {
            const double begin = TimeOf(CLOCK_MONOTONIC), workBegin = TimeOf(CLOCK_PROCESS_CPUTIME_ID);
            DrawnFrame();
            times.push_back(TimeOf(CLOCK_MONOTONIC) - begin);
            work = std::min(work, TimeOf(CLOCK_PROCESS_CPUTIME_ID) - workBegin);
        }
        const double rate = frames / std::reduce(times.begin(), times.end());
        std::ranges::sort(times);
        std::printf("%-28s %5d %10.1f %9.1f %9.1f %13.1f %10.0f\n", scene.c_str(), level, times[times.size() / 2] * 1e3,
            times.back() * 1e3, rate, work * 1e3, ResidentMegabytes());
        SavePicture(Format("out/bench/{0} {1}.png", scene, level));
        return {rate, work};
    }

    std::array<Drawn, 4> MeasureLevels(const std::string& scene)
    {
        const Drawn lowest = Measure(scene, 0, 120);
        CHECK(ResidentMegabytes() < kMostMegabytes);
        return {lowest, Measure(scene, 1, 45), Measure(scene, 2, 45), Measure(scene, 3, 45)};
    }

    /// Brings eleven residents to the player on the beach.
    void FillBeach()
    {
        const Room::RoomBase& beach = World::VisitBeach(*this);
        World::Rooms& rooms = GetWorld().Get<World::Rooms>();
        World::GameRoom& room = *rooms.Of(Me());
        const Vec3 centre = room.Find(Me().Id())->m_position;
        for (World::Player* resident : GetWorld().Residents())
            rooms.Leave(*resident);
        for (std::size_t guest = 0; guest < 11; ++guest) {
            const float angle = static_cast<float>(guest) * 0.571f;
            rooms.Join(room, Resident(guest), centre + Vec3(std::cos(angle), 0, std::sin(angle)) * 2.0f);
        }
        Wait(5);
        REQUIRE(beach.Participants().size() == 12);
    }

    /// A waiting room has four seats for dancers, so two of the audience are made dancers on both sides.
    void StartRound(eDanceGameMode mode, i32 stage, std::size_t dancers)
    {
        World::GameRoom& room = World::HostRoom(*this, dancers - 1);
        ClientRoom& client = ClientRoom::Singleton();
        client.SendMsgChangeMusic({stage, 3, static_cast<u8>(mode), World::kSongWithShowTime, 1}, room.m_teamType);
        Frames(2);
        for (World::RoomMember& member : room.m_members) {
            member.m_isDancer = true;
            member.m_state = ERoomRoleState::ERoomRoleState_Ready;
        }
        for (const Shared<RoomPlayerData>& player : client.CurrRoomInfo().AllPlayer())
            player->roleRoomType = RoleRoomType::Dancer;
        client.SendMsgStartGame();
        World::UntilRound(*this);
        World::DanceUntil(*this, 15);
        REQUIRE(World::RoundOf(*this).m_dancers.size() == dancers);
    }
};

} // namespace

TEST_CASE("drawn frames in the city, a full room and a round, at each quality level")
{
    DrawnGame game;
    game.Wait(3);
    const std::array<Drawn, 4> city = game.MeasureLevels("city");

    game.FillBeach();
    const std::array<Drawn, 4> room = game.MeasureLevels("room of twelve");
    CHECK(room[2].m_work < 3.5 * room[1].m_work); // Multisampling costs what is hidden too.

    game.StartRound(eDanceGameMode::Bubble, kRooftop, 6);
    const World::AutoPlayer player(game);
    const std::array<Drawn, 4> round = game.MeasureLevels("round of six");
    CHECK(round[0].m_rate >= kLeastFramesASecond);
    CHECK(city[0].m_work < 2 * round[0].m_work); // The home screen is a blurred scene with one figure.
}

TEST_CASE("drawn frames of every dance mode and stage at the lowest level")
{
    using enum eDanceGameMode;
    const std::pair<eDanceGameMode, i32> rounds[] = {{Bubble, kGarden}, {Audition, kDeck}, {Dynamic, kRooftop}, {Track, kGarden},
        {BurstAu, kDeck}, {VOS, kRooftop}, {Ride, kRooftop}};
    DrawnGame game;
    for (const auto& [mode, stage] : rounds) {
        game.StartRound(mode, stage, mode == Ride ? 4 : 6); // The race track has four lanes.
        const World::AutoPlayer player(game);
        const std::string name = mode == Ride ? "Ride" : Format("{0} on stage {1}", NameOf(mode), stage);
        CHECK(game.Measure(name, 0, 90).m_rate >= kLeastFramesASecond);
        World::UntilSettlement(game);
        World::LeaveSettlement(game);
    }
}
