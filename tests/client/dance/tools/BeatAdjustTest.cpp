/*
 * Loads the beat tool's template under the UI root, starts a song and taps Space at chosen song
 * times, then reads the judgement sprite, the cursor and the measured offset. With 60 BPM and a
 * first beat at 500 ms, a beat falls on 4.5 seconds: 500 + 4 * 1000 ms.
 */
#include "client/dance/tools/BeatAdjust.h"

#include "client/dance/charts/MusicData.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "tests/InGame.h"
#include "world/tour/dance/AutoPlayer.h"

TEST_CASE("The beat tool judges one press for each mark and measures it, and its cursor meets the mark on the beat")
{
    InGame game;
    Modules::UI::UIManager::CleanAllWnd();
    const auto load = Assets::Begin<Template>("dance_tools@beat_adjust");
    game.Until("the template", [&] { return load->IsDone(); });
    SceneObject& tool = AddChild(Quovella::QVUIRoot::Singleton().Object(), *load->Asset());
    AudioManager::PlayAudio("neon_tide", eAudioChannel::BGM);
    game.Wait(1.2);
    AudioSource& music = *AudioManager::GetAudioSource(eAudioChannel::BGM);
    tool.GetBelow<Dance::MusicTool::Editor::BeatAdjust>()->Init({.BPM = 60, .FirstBeatTime = 500}, music);

    // The tap comes up to 50 ms early, since the frames do not meet the moment exactly. One more
    // frame lets the tool show its judgement.
    const auto pressAt = [&](double seconds) {
        game.Until("that moment", [&] { return music.Position() >= seconds - 0.05; });
        World::AutoPlayer::Tap("Space");
        game.Frames(1);
        return tool.FindBelow("sp_rank")->Get<UISprite>()->m_spriteName;
    };
    CHECK(pressAt(4.5) == "sp_rank_perfect");
    CHECK(std::abs(tool.FindBelow("trs_cursor")->LocalPosition().x - 50) < 2);
    // Returns the offset with its sign, late as positive and early as negative. The %5s stops
    // after five characters, so they fit the buffer with their closing zero.
    const auto measured = [&] {
        int offset = 0, firstBeat = 0;
        char side[8] = "";
        const std::string text = tool.FindBelow("lbl_offset")->Get<UILabel>()->Text();
        CHECK(std::sscanf(text.c_str(), "%d ms %5s First beat: %d", &offset, side, &firstBeat) == 3);
        return std::pair(std::string_view(side) == "late." ? offset : -offset, firstBeat);
    };
    CHECK(std::abs(measured().first) < 60);
    // The offset moves the first beat: 20 ms late would give 520.
    CHECK(measured().second == 500 + measured().first);
    // This second press belongs to a mark already judged, so the earlier sprite stays.
    CHECK(pressAt(4.8) == "sp_rank_perfect");
    CHECK(pressAt(8.15) == "sp_rank_cool");
    CHECK(pressAt(11) == "sp_rank_miss");
}
