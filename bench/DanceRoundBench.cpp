/*
 * Plays whole dance rounds and checks their frame times, their file reads and shader programs,
 * what they leave behind, and the marks of a faultless player. BenchFloor hosts a room and makes
 * everybody in it a ready dancer. Its Dance method starts a round and hands the song's frames to
 * the caller; the first two test cases work through it, while the other two start their rounds
 * themselves. Each test case makes a new floor for each mode, so the modes do not share a room.
 */
#include "bench/Bench.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/ui/windows/PopWndQueue.h"
#include "engine/base/Census.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SeenSurfaces.h"
#include "engine/window/Application.h"
#include "tests/client/dance/round/OnStage.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"

namespace {

using enum eDanceGameMode;

constexpr eDanceGameMode kBenchModes[] = {Bubble, Audition, BurstAu, Dynamic};
constexpr eDanceGameMode kCountedModes[] = {Bubble, Audition, BurstAu, Dynamic, Ride}; // The race has its own frame benchmark.

/// The player's room, whose rounds the demo world runs.
struct BenchFloor : InGame {
    /// A room has four seats for dancers. More dancers are taken from the audience.
    explicit BenchFloor(std::size_t dancers) : InGame("rich"), m_room(World::HostRoom(*this, dancers - 1))
    {
        // The player's data and the room's members are two separate records, and both have to say
        // that everybody dances.
        for (const Shared<RoomPlayerData>& player : OnStage::RoomInfo().AllPlayer())
            player->roleRoomType = RoleRoomType::Dancer;
        MakeReady();
    }
    // Also called before each of the twenty rounds, so that every round starts with all members
    // ready.
    void MakeReady()
    {
        for (World::RoomMember& member : m_room.m_members) {
            member.m_isDancer = true;
            member.m_state = ERoomRoleState::ERoomRoleState_Ready;
        }
    }
    /// Dances a hard round faultlessly, and runs the work for each frame of its song.
    void Dance(eDanceGameMode mode, const std::function<void()>& begin, const std::function<void()>& frame)
    {
        // Has to live until the song is over, so it is a local of this method and not of a
        // callback.
        const World::AutoPlayer player(*this);
        World::StartRound(*this, mode, World::kSongWithShowTime, 3, 3);
        World::UntilSongTime(*this, 1);
        // Runs once, when the song has already come to its first second. What the start of the
        // round costs is therefore not in the caller's measurement.
        begin();
        // Goes on until 0.1 s after the last step, so that the last step is included. The callback
        // has to run the game's frames, for nothing else in this loop moves the song on.
        while (OnStage::Module().DanceMusicTime() < World::RoundOf(*this).m_plan.m_steps.back().m_time + 0.1f)
            frame();
    }

    World::GameRoom& m_room;
};

} // namespace

TEST_CASE("the frames of a song with six dancers")
{
    for (const eDanceGameMode mode : kBenchModes) {
        BenchFloor game(6);
        std::vector<double> frames;
        const auto begin = [] { REQUIRE(OnStage::Round().DancersCtrl().size() == 6); };
        game.Dance(mode, begin, [&] {
            // Gathering the surfaces is timed together with the frame, as it is part of the main
            // thread's work for each picture.
            frames.push_back(SecondsOf([&] {
                game.Frames(1);
                REQUIRE(!CameraView(OnStage::Round().DanceCamera()).Surfaces().empty());
            }));
        });
        std::ranges::sort(frames);
        Report(Format("{0}: the middle frame", mode).c_str(), 0.6, BesidePlainWork(frames[frames.size() / 2]));
        Report(Format("{0}: the longest frame", mode).c_str(), 8, BesidePlainWork(frames.back()));
    }
}

TEST_CASE("a song reads no file and compiles no shader")
{
    for (const eDanceGameMode mode : kCountedModes) {
        for (const std::string_view occasion : {"rivals", "couples", "boss"}) {
            CAPTURE(Format("{0}, {1}", mode, occasion));
            BenchFloor game(4);
            Application::Open({.m_drawsFrames = false});
            Screen::SetSize(160, 90);
            if (occasion == "couples")
                World::DanceAsCouples(game);
            else if (occasion == "boss")
                World::DanceAgainstBoss(game, 1);
            // Both numbers only matter as a difference between two moments, so files and programs
            // from the loading do not count.
            const auto counts = [] {
                return std::pair(Census::Count(Census::Kind::FilesRead), Renderer::Current()->ProgramCount());
            };
            std::pair<std::size_t, int> before;
            game.Dance(
                mode,
                [&] {
                    // The first capture comes before the counting, so what it needs to draw the
                    // scene for the first time is not held against the song.
                    Screen::Capture();
                    before = counts();
                },
                [&] {
                    game.Frames(10);
                    Screen::Capture();
                });
            CHECK(counts().first == before.first);
            CHECK(counts().second == before.second);
        }
    }
}

TEST_CASE("twenty rounds leave the counts as the first left them")
{
    for (const eDanceGameMode mode : kCountedModes) {
        CAPTURE(mode);
        BenchFloor game(4);
        game.Push(GameMsg_S2C_Sprite_CarrySkillTrigger()); // Its bubble would come at some time, and stay.
        PopWndQueue::Singleton(); // The first new level would make it, and it stays.
        const World::AutoPlayer player(game);
        std::string first;
        std::size_t firstAssets = 0;
        for (int round = 1; round <= 20; ++round) {
            game.MakeReady();
            World::StartRound(game, mode);
            World::UntilSettlement(game);
            World::LeaveSettlement(game);
            // Gives what still fades or waits after the settlement time to end before anything is
            // counted.
            game.Wait(10);
            using enum Census::Kind;
            const std::string counts = Format(
                "{0} objects, {1} listeners, {2} tasks", OnStage::ObjectCount(), Census::Count(Listeners), Census::Count(Tasks));
            // The first round sets the measure, since it also makes what is made once and then
            // kept. A single object left behind by each round would show in round 2.
            if (round == 1) {
                first = counts;
                firstAssets = Census::Count(Assets);
                std::printf("%s: %s, %zu assets\n", ToText(mode).c_str(), counts.c_str(), firstAssets);
            }
            CAPTURE(round);
            CHECK(counts == first);
            // The room's four avatars draw their idle clips by chance, and may share them or not.
            CHECK(Census::Count(Assets) <= firstAssets + 4);
        }
    }
}

TEST_CASE("a faultless player is Perfect against the running mixer")
{
    for (const eDanceGameMode mode : kBenchModes) {
        BenchFloor game(4);
        World::StartRound(game, mode, World::kShortSong, 3);
        std::string measured;
        // An exception is recorded as a failure, and the loop still goes on to the next mode.
        CHECK_NOTHROW(measured = World::DanceInRealTime(game));
        std::printf("%s: %s\n", ToText(mode).c_str(), measured.c_str());
    }
}
