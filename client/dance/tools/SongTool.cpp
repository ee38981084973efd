/*
 * Runs one song as the shared frame of the authoring tools, and holds the tool that adjusts its
 * beat. Start and each Restart end the run under way and begin a coroutine that loads the chart
 * and the lane chart, lets the subclass prepare, checks that the song can be played, starts its
 * music and hands the audio source to Begin. The chart members are filled before Begin, so a
 * subclass can use them there. A failure ends the run with a text in the label instead.
 */
#include "client/dance/tools/SongTool.h"

#include "client/config/dance/MusicTables.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/tools/BeatAdjust.h"
#include "client/sound/AudioManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/scene/Loop.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool {

namespace {

constexpr std::string_view kToolsDefaultSong = "neon_tide";

bool IsInContent(const auto& item) { return !Assets::Locations(item.AddressName()).empty(); }

/// A chart without notes, at the tempo of the song's row in the tables. Without a row the tempo is 0.
Shared<MusicData> EmptyChart(const std::string& song)
{
    const Row<Item_t_music> row = Config_t_music::Singleton().FirstRow(&Item_t_music::f_Resources, Cell(song));
    const Row<Item_t_bgm> background = Config_t_bgm::Singleton().FirstRow(&Item_t_bgm::f_Resources, Cell(song));
    const Shared<MusicData> chart = MakeShared<MusicData>();
    chart->Name = song;
    // The row in t_music wins over the one in t_bgm: with 128 in the first and 120 in the second
    // the chart gets 128.
    chart->BPM = static_cast<float>(row ? row->f_BPM : background ? background->f_BPM : 0);
    return chart;
}

/// What keeps a song from being played; empty if nothing does.
std::string_view FaultOf(const MusicDataAssetItem& stored, const MusicData& chart)
{
    // A chart that is in the content but gave no data has failed to load, so the song is refused.
    // One that is absent from the content passes here, and its tempo decides next.
    if (!stored.AssetData() && IsInContent(stored))
        return "the log tells what is wrong with its chart";
    if (chart.BPM == 0)
        return "it has neither a chart nor a row in t_music";
    return IsInContent(AudioAssetItem(AudioAssetHelp::SubFolder_Music, chart.Name)) ? "" : "its sound is not in audio_music";
}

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
    // The old run has to end first, or two coroutines could fill the same members and start the
    // music twice.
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
    if (!isPrepared)
        co_return SetLabelShow("The tool cannot be loaded.");
    // The clone lets a tool change its chart without touching the loaded asset.
    m_musicData = chart.AssetData() ? chart.AssetData()->Clone() : EmptyChart(song);
    if (const std::string_view fault = FaultOf(chart, *m_musicData); !fault.empty())
        co_return SetLabelShow(Format("{0} cannot be played: {1}.", song, fault));
    m_vosData = laneChart.AssetData();
    SetLabelShow(Format("{0}, {1} BPM{2}", song, m_musicData->BPM, chart.AssetData() ? "" : ", no chart yet"));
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
