#include "client/dance/tools/SongTool.h"

#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/tools/BeatAdjust.h"
#include "client/sound/AudioManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/scene/Loop.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool {

namespace {

constexpr std::string_view kToolsDefaultSong = "neon_tide";

} // namespace

void SongTool::Start()
{
    Restart->OnClick({this, &SongTool::RestartGame});
    Exit->OnClick([] { Loop::Quit(); });
    AudioManager::Init();
    RestartGame();
}

void SongTool::RestartGame()
{
    m_run.End();
    m_run.Run(Run());
}

void SongTool::SetLabelShow(std::string_view data) { ShowLabel->SetText(data); }

std::string SongTool::SongName()
{
    return AuthoringTool::Subject().empty() ? std::string(kToolsDefaultSong) : AuthoringTool::Subject();
}

Task<bool> SongTool::Prepare() { co_return true; }

Task<> SongTool::Run()
{
    AudioManager::Stop(eAudioChannel::BGM);
    const std::string song = SongName();
    const Own<Loads> loads = New<Loads>();
    const auto& chart = loads->Add(New<MusicDataAssetItem>(song));
    const auto& laneChart = loads->Add(New<VOSMusicAssetItem>(song));
    loads->Start();
    co_await loads->Ended();
    const bool isPrepared = co_await Prepare();
    if (!chart.AssetData() || !isPrepared) {
        SetLabelShow(Format("{0} cannot be loaded.", isPrepared ? song : "The tool"));
        co_return;
    }
    m_musicData = chart.AssetData()->Clone();
    m_vosData = laneChart.AssetData();
    SetLabelShow(Format("{0}, {1} BPM", song, m_musicData->BPM));
    AudioManager::PlayAudio(m_musicData->Name, eAudioChannel::BGM);
    Begin(*AudioManager::GetAudioSource(eAudioChannel::BGM));
}

/// Plays a song for the beat adjustment below it.
class BeatTool : public SongTool {
    void Begin(AudioSource& source) override { Ref(Object().GetBelow<Editor::BeatAdjust>())->Init(*m_musicData, source); }
};
COMPONENT(BeatTool)
AUTHORING_TOOL(beat, "dance_tools@beat_tool")

} // namespace Dance::MusicTool
