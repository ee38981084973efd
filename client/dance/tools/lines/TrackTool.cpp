/*
 * Lets an author edit the track of one song round by round, preview it and write it to a file. The
 * chart stays in memory, and m_edited points at the list of lines, or of camera lines, that the
 * editor currently shows. OpenRound copies the editor's lines back through that pointer before it
 * loads another list, and Export does so before it writes. Button actions end in ShowState, which
 * rebuilds the path, the markers and the status from the current selection.
 */
#include <nlohmann/json.hpp>

#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/tools/SongTool.h"
#include "client/dance/tools/lines/DanceTrackControl.h"
#include "client/dance/tools/lines/TrackLineManager.h"
#include "client/sound/AudioManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Localization.h"

namespace Dance::MusicTool::Editor {

/// The line editor for one song. It edits the lines or the camera lines of one round at a time, plays the chart back, and
/// exports it to the data folder.
class TrackTool : public SongTool {
    WIDGET(TrackLineManager, m_editor);
    WIDGET(UIToggle, m_isCamera);
    WIDGET(UIToggle, m_showsNotes);
    WIDGET(UIToggle, m_dragsAll);
    WIDGET(UIToggle, m_isPlaying);
    WIDGET(UISlider, m_cameraStart);
    WIDGET(UILabel, m_status);

public:
    void Start() override
    {
        SongTool::Start();
        BindButtons();
        // A switch reopens the current round: OpenRound saves the edits to the old list, then
        // picks the list and the playback that the switches now ask for.
        for (UIToggle* view : {m_isCamera.Get(), m_showsNotes.Get(), m_isPlaying.Get()})
            view->m_onChange.Set(m_life([this] { OpenRound(m_difficulty, m_round); }));
        m_dragsAll->m_onChange.Set(m_life([this] {
            // Switching either way makes the present place the new base, so UndoDrag takes back
            // only what was dragged since the last switch.
            m_editor->TotalUseNowOffset();
            m_editor->AllLineMove(m_dragsAll->Value());
        }));
        m_cameraStart->m_onChange.Set(m_life([this] { m_editor->SetCombineLineColor(m_cameraStart->Value(), m_line); }));
    }

private:
    static constexpr float kNudge = 20, kTurn = 15, kGrowth = 0.1f;

    Task<bool> Prepare() override
    {
        Playback().Stop();
        // The stored chart is read once. Later calls keep the chart in memory, so edits survive
        // them.
        if (m_isLoaded)
            co_return true;
        const Own<TrackLineAssetItem> stored = New<TrackLineAssetItem>(SongName());
        stored->Load();
        co_await stored->Ended();
        if (stored->AssetData())
            m_chart = *stored->AssetData();
        // A song without stored data also counts as loaded; its chart stays empty, and OpenRound
        // gives it a first round.
        co_return m_isLoaded = true;
    }

    void Begin(AudioSource&) override { OpenRound(m_difficulty, m_round); }

    void BindButtons()
    {
        const auto add = [this](eLineType type) {
            m_editor->AddTrack(type);
            // New lines go to the end of the list, so the last index selects the one just added.
            m_line = m_editor->LineCount() - 1;
        };
        const auto turn = [this](float angle) {
            // LineRotate counts its angle from the start of a run. Ending the run at each press
            // makes two presses turn the line by 30; without this, the second press would leave it
            // at 15.
            m_editor->ChooseLine();
            m_editor->LineRotate(m_line, angle);
        };
        const std::pair<std::string_view, std::function<void()>> actions[] = {
            {"Difficulty", [this] { OpenRound(m_difficulty % 3 + 1, 0); }},
            {"NextRound", [this] { OpenRound(m_difficulty, m_round + 1); }},
            {"NextLine", [this] { m_line = (m_line + 1) % std::max(m_editor->LineCount(), 1); }},
            {"AddLine", [add] { add(eLineType::Line); }},
            {"AddCurve", [add] { add(eLineType::Curve); }},
            {"AddCircle", [add] { add(eLineType::Circle); }},
            {"Extend", [this] { m_editor->AddCurvePoint(m_line); }},
            {"Delete", [this] { m_editor->LineDelete(m_line); }},
            {"Clear", [this] { m_editor->ClearAllLine(); }},
            {"Earlier", [this] { m_editor->LineMoveForward(m_line); }},
            {"Later", [this] { m_editor->LineMoveBack(m_line); }},
            {"Reverse", [this] { m_editor->BeginEndExchange(m_line); }},
            {"MirrorX", [this] { m_editor->XAxleMirror(m_line); }},
            {"MirrorY", [this] { m_editor->YAxleMirror(m_line); }},
            {"Align", [this] { m_editor->AlignLine(false); }},
            {"AlignMiddle", [this] { m_editor->AlignLine(true); }},
            {"TurnLeft", [turn] { turn(kTurn); }},
            {"TurnRight", [turn] { turn(-kTurn); }},
            {"Grow", [this] { m_editor->LineScale(m_line, kGrowth); }},
            {"Shrink", [this] { m_editor->LineScale(m_line, -kGrowth); }},
            {"GrowAll", [this] { m_editor->AllLineScale(kGrowth); }},
            {"ShrinkAll", [this] { m_editor->AllLineScale(-kGrowth); }},
            {"MoveLeft",
                [this] {
                    m_editor->LineMove(m_line, {-kNudge, 0});
                }},
            {"MoveRight",
                [this] {
                    m_editor->LineMove(m_line, {kNudge, 0});
                }},
            {"MoveUp",
                [this] {
                    m_editor->LineMove(m_line, {0, kNudge});
                }},
            {"MoveDown",
                [this] {
                    m_editor->LineMove(m_line, {0, -kNudge});
                }},
            {"UndoDrag", [this] { m_editor->ResetTotalLineMove(); }},
            {"Export", [this] { Export(); }},
        };
        // Each listener gets its own copy of the action, since the array is gone when this method
        // returns. The names must match objects below this one.
        for (const auto& [name, action] : actions)
            Ref(Ref(Object().FindBelow(name))->Get<UIButton>())->OnClick(m_life([this, action = action] {
                // Until OpenRound has run with a loaded song there is no list to edit and no round
                // for ShowState to show.
                if (!m_edited)
                    return;
                action();
                ShowState();
            }));
    }

    DanceTrackControl& Playback() const { return *Ref(m_editor->Object().Get<DanceTrackControl>()); }
    TrackRoundViewManager& Preview() const { return *Ref(m_editor->Object().Get<TrackRoundViewManager>()); }
    std::vector<TrackRound>& Rounds()
    {
        return ByDifficulty(m_difficulty, m_chart.EasyData, m_chart.NormalData, m_chart.HardData);
    }

    void KeepEdits()
    {
        // The pointer leads into the rounds of m_chart. It stays good because OpenRound adds a
        // round only to an empty list, so no existing round is moved.
        if (m_edited)
            *m_edited = m_editor->GetAllLineData();
    }

    void OpenRound(i32 difficulty, std::size_t index)
    {
        if (!m_musicData)
            return;
        // The edits are saved while m_edited still names the old list; after it changes below,
        // they would land in the wrong round.
        KeepEdits();
        m_difficulty = difficulty;
        if (Rounds().empty())
            Rounds().push_back(RoundOfAllNotes());
        // The index wraps around: with 5 rounds, index 5 opens round 0.
        TrackRound& round = Rounds()[m_round = index % Rounds().size()];
        m_edited = m_isCamera->Value() ? &round.CameraLineList : &round.LineList;
        // InitNewLineGroup skips as many records as the editor holds lines, so the old lines have
        // to go first.
        m_editor->ClearAllLine();
        // The drag total belongs to the old lines; if it were kept, UndoDrag would shift the new
        // ones by it.
        m_editor->TotalUseNowOffset();
        m_editor->InitNewLineGroup(*m_edited);
        m_line = 0;
        Playback().Stop();
        if (m_isPlaying->Value())
            Play(round);
        ShowState();
    }

    /// Gives a song without lines its first round.
    TrackRound RoundOfAllNotes() const
    {
        const std::vector<TrackNote>& notes = m_musicData->TrackNotes(m_difficulty);
        // The range is taken from the first and last note, so the notes must be in order of beat.
        const i32 first = notes.empty() ? 1 : notes.front().Beat, last = notes.empty() ? 16 : notes.back().Beat;
        // Both the first and the last beat count: notes from beat 3 to beat 10 give 4 * (10 + 1 -
        // 3) = 32. Without notes, beats 1 to 16 give 64.
        return {.Beat = first, .Duration = 4 * (last + 1 - first), .AheadMoveTime = 12};
    }

    void Play(const TrackRound& round)
    {
        // The music starts ahead of the round by its AheadMoveTime and one more beat.
        const float start = m_musicData->TimeOf(round.Beat, round.NoteIndex - round.AheadMoveTime) - m_musicData->BeatSeconds();
        AudioManager::SetAudioTime(eAudioChannel::BGM, start);
        Playback().curEditorData = m_chart;
        Playback().Init(*AudioManager::GetAudioSource(eAudioChannel::BGM), *m_musicData, m_difficulty);
    }

    void ShowState()
    {
        const TrackRound& round = Rounds()[m_round];
        // Playback takes precedence over the camera view when both switches are on.
        const bool isPlaying = m_isPlaying->Value(), isCamera = m_isCamera->Value() && !isPlaying;
        // The old markers go first, because the path below them is rebuilt and ViewRoundNote only
        // adds to those present.
        Preview().ViewRoundNote(false, round, {});
        m_editor->CombineLine(isPlaying || (m_showsNotes->Value() && !isCamera));
        // CombineLine(true) has hidden the single lines; hiding the path as well clears the sheet
        // for the playback.
        if (isPlaying)
            m_editor->combineLine->Object().SetActive(false);
        else if (isCamera)
            m_editor->DisplayRoundLine(true, round);
        // This follows the choice of path, since the markers are laid along whichever path is
        // shown by then.
        if (m_showsNotes->Value() && !isPlaying)
            Preview().ViewRoundNote(true, round, m_musicData->TrackNotes(m_difficulty));

        m_cameraStart->Object().SetActive(isCamera);
        m_cameraStart->Set(m_editor->GetCameraLineRatio(m_line), false);
        // Marking needs the path from DisplayRoundLine, so it comes after it.
        if (isCamera)
            m_editor->SetCombineLineColor(m_editor->GetCameraLineRatio(m_line), m_line);
        for (i32 index = 0; index < m_editor->LineCount(); ++index) {
            ScreenLine& line = *m_editor->LineAt(index)->line;
            line.SetColor(index == m_line ? Color{0.3f, 0.9f, 1, 1} : Color{1, 1, 1, 1});
            line.Draw();
        }
        m_status->SetText(Format(
            Localization::Get(
                "Level {0}, round {1} of {2}, line {3} of {4}, length {5}|难度{0}，第{1}回合（共{2}个），第{3}条线（共{4}条），长度{5}"),
            m_difficulty, m_round + 1, Rounds().size(), m_editor->LineAt(m_line) ? m_line + 1 : 0, m_editor->LineCount(),
            std::lround(m_editor->GetAllLineLength())));
    }

    void Export()
    {
        KeepEdits();
        Json json;
        {
            // The inner block ends the writer's life before the JSON is dumped.
            JsonWriter writer(json);
            m_chart.Fields(writer);
        }
        // The song name is put in lower case, so a song called AbC goes to track_data/abc.chart.
        const std::string path = Files::InData(Format("track_data/{0}.chart", ToLower(SongName())));
        SetLabelShow(Format(Localization::Get(Files::Write(path, json.dump()) ? "Exported to {0}|已导出到{0}"
                                                                              : "{0} can't be written.|无法写入{0}。"),
            path));
    }

    TrackDanceEditorData m_chart;
    bool m_isLoaded = false;
    i32 m_difficulty = 1, m_line = 0;
    std::size_t m_round = 0;
    std::vector<TrackRoundLine>* m_edited = nullptr; // The editor holds these lines of the chart.
};
COMPONENT(TrackTool)
AUTHORING_TOOL(track, "dance_tools@track_tool")

} // namespace Dance::MusicTool::Editor
