/*
 * Plays one song's chart in Track and in VOS mode, each in a fresh round, and reports the middle
 * and the longest frame. The client's players become dancers before loading, and the automatic
 * player comes in only at the song time where the timing starts.
 */
#include "bench/Bench.h"
#include "client/dance/round/BaseDance.h"
#include "client/role/room/ClientRoom.h"
#include "engine/draw/SeenSurfaces.h"
#include "tests/client/dance/notes/NoteRound.h"

/// The frames also hold the work of the demo world and of the automatic player.
TEST_CASE("the frames of the hardest chart on the track and in the lanes")
{
    for (const eDanceGameMode mode : {eDanceGameMode::Track, eDanceGameMode::VOS}) {
        NoteRound game(5);
        for (const Shared<RoomPlayerData>& player : ClientRoom::Singleton().CurrRoomInfo().AllPlayer())
            player->roleRoomType = RoleRoomType::Dancer;
        game.Load(mode, World::kDeathSong, 3);
        REQUIRE(game.Round().DancersCtrl().size() == 6);
        const Dance::MusicTool::MusicData& chart = *game.Round().musicData();
        World::UntilSongTime(game, chart.TimeOf(1, 0));

        const World::AutoPlayer player(game);
        std::vector<double> frames;
        // LastBeatTime counts milliseconds and the music time seconds: a last beat at 90,000 ends
        // the timing at 89.8, shortly before that beat.
        while (game.Round().DanceMusicTime() < static_cast<float>(chart.LastBeatTime) / 1000 - 0.2f)
            frames.push_back(SecondsOf([&] {
                game.Frames(1);
                REQUIRE(!CameraView(game.Round().DanceCamera()).Surfaces().empty());
            }));
        // Any other judgement would mean that the round played was not the one to be measured.
        World::ExpectOnly(game, eNoteJudgeLevel::Perfect);
        std::ranges::sort(frames);
        Report(Format("{0}: a frame with six dancers", NameOf(mode)).c_str(), 3, BesidePlainWork(frames[frames.size() / 2]));
        Report(Format("{0}: the longest frame", NameOf(mode)).c_str(), 8, BesidePlainWork(frames.back()));
    }
}
