/*
 * Drives AudioManager, UI_Sound and the background music through simulated frames and checks what
 * the scene's audio sources then play. AudioBench writes silent sounds into a folder, lists them
 * in a catalog and initialises the manager, so a test can name a sound without shipping one.
 * Thirty frames make one second here, which turns the frame counts below into positions in a song.
 * Sounds load in the background, so a test that needs one to start at once calls Preload first.
 */
#include <doctest/doctest.h>

#include <filesystem>

#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/events/Messenger.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/songs/BGMModule.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/sound/AudioManager.h"
#include "client/sound/UI_Sound.h"
#include "engine/io/Files.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/ContentCatalog.h"

namespace {

constexpr eAudioChannel Sound_UI = eAudioChannel::Sound_UI;

/// The audio manager over a catalog of silent sounds, each four seconds long.
struct AudioBench : Game {
    explicit AudioBench(const std::vector<std::string>& files = {"audio_music/one", "audio_music/two", "audio_effect/tick"})
    {
        Offer(files);
        AudioManager::Init();
    }

    void Offer(const std::vector<std::string>& files)
    {
        // The fmt block as little-endian words: its length 16, format 1 (PCM) with 1 channel, 8000
        // samples and 8000 bytes a second, then 1 byte a frame with 8 bits a sample. 32,000 bytes
        // at 8000 a second give the four seconds that the tests count on.
        const u32 header[] = {16, 1 | 1 << 16, 8000, 8000, 1 | 8 << 16}, size = 32'000;
        // The four dots hold the place of the RIFF size field. Samples of 8 bits are unsigned in a
        // WAV file, so silence is the middle value 0x80 and not zero.
        const std::string wav = "RIFF....WAVEfmt " + std::string(reinterpret_cast<const char*>(header), sizeof header) + "data" +
                                std::string(reinterpret_cast<const char*>(&size), sizeof size) + std::string(size, '\x80');
        const std::string folder = Folder() + "/sounds";
        for (const std::string& file : files) {
            std::filesystem::create_directories(std::filesystem::path(folder + "/" + file).parent_path());
            Files::Write(folder + "/" + file + ".wav", wav);
        }
        // The catalog is made from the folder, so the files must be in place first. Calling Offer
        // again lists the folder anew, also with no names when files were copied in by other
        // means.
        Files::Write(folder + "/catalog.json", World::ContentCatalog(folder));
        const auto catalog = Assets::LoadCatalog(folder + "/catalog.json");
        REQUIRE(Until([&] { return catalog->IsDone(); }));
    }

    void Preload(std::string_view folder, std::string_view name)
    {
        bool isLoaded = false;
        AudioManager::PreLoadAudio(folder, name, m_owner.GetLife()([&] { isLoaded = true; }));
        REQUIRE(Until([&] { return isLoaded; }));
    }

    static AudioSource& Music() { return *AudioManager::GetAudioSource(eAudioChannel::BGM); }
    static float Time() { return AudioManager::GetAudioTime(eAudioChannel::BGM); }
    // Counts over the whole scene and not by channel, so music, effects and loops add up in one
    // number.
    static std::size_t Playing()
    {
        return static_cast<std::size_t>(
            std::ranges::count_if(Single<Scene>().FindComponents<AudioSource>(), &AudioSource::IsPlaying));
    }

    Owner m_owner;
};

} // namespace

TEST_CASE("the music clock runs through lead-in, pause, seek and stop")
{
    AudioBench bench;
    bench.Preload(AudioAssetHelp::SubFolder_Music, "one");
    AudioManager::PlayAudio("one", eAudioChannel::BGM);
    // A song begins with a second of lead-in, during which the clock is negative. After 60 frames,
    // two seconds, the clock stands at 1 and agrees with the source's own position.
    CHECK(bench.Time() == doctest::Approx(-1));
    bench.Frames(60);
    CHECK(bench.Time() == doctest::Approx(1).epsilon(1e-4));
    CHECK(bench.Music().Position() == doctest::Approx(1).epsilon(1e-4));

    AudioManager::PauseBGM();
    bench.Frames(30);
    CHECK(bench.Time() == doctest::Approx(1).epsilon(1e-4));
    AudioManager::RePlayBGM();
    CHECK(bench.Time() == doctest::Approx(2).epsilon(1e-4)); // The pause counts.

    // A seek is held within the clip: -0.6 ends at 0, not in the lead-in, and 99 ends at 4, the
    // clip's length.
    for (const auto& [wanted, reached] : {std::pair{3.f, 3.f}, {-0.6f, 0.f}, {99.f, 4.f}}) {
        AudioManager::SetAudioTime(eAudioChannel::BGM, wanted);
        CHECK(bench.Time() == doctest::Approx(reached));
        CHECK(bench.Music().Position() == doctest::Approx(reached));
    }
    AudioManager::Stop(eAudioChannel::BGM);
    CHECK(bench.Time() == 0);
}

TEST_CASE("sounds overlap on pooled sources, and only the latest request for a loading sound or song plays")
{
    AudioBench bench;
    int loads = 0;
    const Callback<AudioAssetItem&> count = bench.m_owner.GetLife()([&] { ++loads; });
    AudioManager::SetAudioVol(Sound_UI, 1.5f);
    // Nothing is preloaded here, so these requests meet a sound that is still loading. The second
    // request for "tick" replaces the first, and the missing sound does not call back, which
    // leaves one load and one playing source.
    AudioManager::PlayAudio("tick", Sound_UI, count);
    AudioManager::PlayAudio("tick", Sound_UI, count);
    AudioManager::PlayAudio("missing", Sound_UI, count);
    REQUIRE(bench.Until([&] { return loads > 0; }));
    CHECK(bench.Playing() == 1);
    // Moves on to a new frame, so that the next request is not taken for a repeat of the one that
    // just played.
    bench.Frames(1);
    AudioManager::PlayAudio("tick", Sound_UI, count);
    AudioManager::PlayAudio("tick", Sound_UI, count); // Twice in one frame is once.
    CHECK(loads == 1);
    // The sound from the first round still rings for its four seconds, and the two requests of
    // this frame add one more.
    CHECK(bench.Playing() == 2);
    // The source is capped at full volume, while the channel keeps the 1.5 it was given.
    CHECK(Single<Scene>().Find("uiSounds1")->Get<AudioSource>()->m_volume == 1);
    CHECK(AudioManager::GetAudioVolume(Sound_UI) == 1.5f);

    const Ref<AudioSource> loop = AudioManager::PlayLoopEffAudio("tick");
    // 150 frames are five seconds, longer than the clip, so the single sounds have run out and
    // just the loop is left.
    bench.Frames(150);
    CHECK(bench.Playing() == 1);
    CHECK(loop->IsPlaying());

    AudioManager::PlayAudio("one", eAudioChannel::BGM);
    AudioManager::PlayAudio("two", eAudioChannel::BGM);
    REQUIRE(bench.Until([&] { return bench.Music().IsPlaying(); }));
    CHECK(bench.Music().Clip()->Name() == "two");

    AudioManager::Dispose();
    CHECK(bench.Playing() == 0);
    // Dispose also lets go of what was loaded, so the same sound has to load again and calls back
    // a second time.
    AudioManager::PlayAudio("tick", Sound_UI, count);
    CHECK(bench.Until([&] { return loads == 2; }));
}

TEST_CASE("a button sounds on its own trigger only, and the click needs no catalog")
{
    AudioBench bench({"audio_effect/btn_begin"});
    bench.Preload(AudioAssetHelp::SubFolder_Effect, "btn_begin");
    UI_Sound& sound = SceneObject::Create("button").Add<UI_Sound>();
    // The bench offers btn_begin alone, so a click that looked its sound up in the catalog would
    // leave the message in the log.
    sound.OnClick();
    CHECK_FALSE(bench.Logged("there is no asset"));

    sound.trigger = UI_Sound::Trigger::OnRelease;
    sound.soundType = eUISoundType::begin;
    sound.OnPress(true);
    CHECK(bench.Playing() == 0);
    sound.OnPress(false);
    CHECK(bench.Playing() == 1);
}

TEST_CASE("no server needs to have the hit sounds")
{
    AudioBench bench({"audio_effect/tick"});
    // Tries the modes from 0 up to RoomDanceTaiko by number. A mode numbered after that one would
    // need a new upper bound here.
    for (i32 mode = 0; mode <= static_cast<i32>(eDanceGameMode::RoomDanceTaiko); ++mode)
        AudioManager::InitAndroidAudio(static_cast<eDanceGameMode>(mode));
    CHECK_FALSE(bench.Logged("there is no asset"));
}

TEST_CASE("a fade begun during a fade ends on the later song at the first volume")
{
    AudioBench bench;
    bench.Preload(AudioAssetHelp::SubFolder_Music, "one");
    bench.Preload(AudioAssetHelp::SubFolder_Music, "two");
    AudioManager::FadePlayBGMAudio("one");
    // Eight frames, about a quarter of a second, stop in the middle of the first fade with the
    // volume already lowered.
    bench.Frames(8);
    CHECK(bench.Music().m_volume < 0.5f);
    AudioManager::FadePlayBGMAudio("two");
    bench.Frames(30);
    CHECK(bench.Music().IsPlaying());
    CHECK(bench.Music().Clip()->Name() == "two");
    // The second fade must aim at the volume from before the first one. Had it taken the lowered
    // volume as its goal, the song would stay below 0.5.
    CHECK(bench.Music().m_volume == 0.8f);
}

TEST_CASE("background music starts by itself, moves on before a song ends, and is restored after a preview")
{
    AudioBench bench;
    DemoContent::LoadTables();
    std::vector<std::string> files;
    for (const Item_t_bgm& song : Config_t_bgm::Singleton().Array)
        files.push_back(Format("audio_music/{0}", song.f_Resources));
    bench.Offer(files);
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    player.Register();
    const Own<BGM::BGMModule> module = New<BGM::BGMModule>();
    module->Start();
    // Starting the module a second time must do no harm.
    module->Start();
    // Updates the module by hand at each check. Plain bench.Frames does not update it, which the
    // steps below use to let a song run out unattended.
    const auto until = [&](const auto& condition) { return bench.Until([&] { return module->Update(), condition(); }); };

    module->GetBGM().SetActive(true);
    REQUIRE(until([&] { return bench.Time() > 3; }));
    CHECK(player.currSongTimeLength > 0);
    bool ranOut = false;
    // The clock falls below 0 when the next song enters its lead-in. Seeing it above 3.8 before
    // that would mean that the module let the old song come too close to its end at 4.
    REQUIRE(until([&] { return ranOut |= bench.Time() > 3.8f, bench.Time() < 0; }));
    CHECK_FALSE(ranOut);

    REQUIRE(until([&] { return bench.Time() > 1; }));
    // Eight seconds without an update outlast the song, so the music falls silent. The next update
    // has to notice this and start another song.
    bench.Frames(240); // No frame comes near the end of this song.
    CHECK_FALSE(bench.Music().IsPlaying());
    REQUIRE(until([&] { return bench.Time() > 1; }));
    const Shared<const SoundClip> song = bench.Music().Clip();
    // The test fills in the record itself: that music was playing, and where. ReplayMusicBG then
    // silences it for the preview, and RecoverBGMState must bring back the same clip at the
    // recorded time, though another song has used the channel since.
    player.recordIsPlayingBGM = true;
    player.recordTime = bench.Time();
    Messenger::Broadcast(MessengerEventDef::ReplayMusicBG);
    CHECK_FALSE(bench.Music().IsPlaying());
    bench.Preload(AudioAssetHelp::SubFolder_Music, "one");
    AudioManager::PlayAudio("one", eAudioChannel::BGM);
    bench.Frames(70);
    Messenger::Broadcast(MessengerEventDef::RecoverBGMState);
    CHECK(bench.Music().IsPlaying());
    CHECK(bench.Music().Clip() == song);
    CHECK(bench.Music().Position() == doctest::Approx(player.recordTime));

    AudioManager::PauseBGM();
    // Five seconds of pause are longer than the song. The clock counts them, so the module must
    // not take that clock for the amount played, or it would change songs here. The wait therefore
    // looks at the source's position.
    bench.Frames(150);
    AudioManager::RePlayBGM();
    REQUIRE(until([&] { return bench.Music().Position() > 3; }));
    CHECK(bench.Music().Clip() == song); // A long pause costs nothing of it.
}

TEST_CASE("a sound with a key is played in the key of the music, and as it is when there is none")
{
    AudioBench bench;
    for (const char* file : {"audio_music/harbour_lights.ogg", "audio_effect/au_perfect3.ogg"})
        std::filesystem::copy_file(DemoContent::Folder() + "/" + file, bench.Folder() + "/sounds/" + file);
    // No new sounds are written. This lists the two copied files, whose folders exist because the
    // constructor has made them.
    bench.Offer({});
    bench.Preload(AudioAssetHelp::SubFolder_Effect, "au_perfect3");
    bench.Preload(AudioAssetHelp::SubFolder_Music, "harbour_lights");
    const auto speed = [&] {
        // A new frame for each call, since a repeat within one frame would be dropped.
        bench.Frames(1);
        AudioManager::PlayAudio("au_perfect3", Sound_UI);
        const float found = AudioManager::GetAudioSource(Sound_UI)->m_speed;
        AudioManager::Stop(Sound_UI);
        return found;
    };
    CHECK(speed() == 1);
    AudioManager::PlayAudio("harbour_lights", eAudioChannel::BGM); // It is in E major, four semitones above C.
    // Four of the twelve semitones in an octave give 2^(4/12), a speed of about 1.26.
    CHECK(speed() == doctest::Approx(std::exp2(4 / 12.0)));
    AudioManager::Stop(eAudioChannel::BGM);
    CHECK(speed() == 1);
}
