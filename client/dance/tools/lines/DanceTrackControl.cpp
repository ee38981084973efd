/*
 * Plays a chart's rounds and notes in step with the position of an audio source. Init needs
 * curEditorData filled; it turns the chart into a queue of rounds and a queue of timed notes,
 * drops what the song has already passed and builds the first line. Each Update reads the song's
 * position, moves the line of the front round, and passes at most one note on from each queue:
 * waiting, then shown, then circled, then destroyed with its sound. RatioAfter ties the parts
 * together, as it turns seconds into a fraction of the front round, and so needs a round in the
 * queue.
 */
#include "client/dance/tools/lines/DanceTrackControl.h"

#include "client/assets/AssetHelp.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/tools/lines/UI_TrackNote.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool::Editor {

namespace {

constexpr float kPlaybackSpacing = 5;

/// The sounds of a tap, of the start of a hold and of its end. Each has a plain and a critical form.
constexpr std::string_view kPlaybackSounds[][2] = {
    {AudioDefine::Effect_SingleNote_Normal, AudioDefine::Effect_SingleNote_Critical},
    {AudioDefine::Effect_LongNote_Normal, AudioDefine::Effect_LongNote_Critical},
    {AudioDefine::Effect_LongNote_NormalEnd, AudioDefine::Effect_LongNote_CriticalEnd},
};

void LoopInterfaceSound(bool loops)
{
    // Looping is set on the channel and not on one sound, so it has to be turned off again when a
    // hold ends or the playback stops.
    if (const Ref<AudioSource> channel = AudioManager::GetAudioSource(eAudioChannel::Sound_UI))
        channel->SetLoops(loops);
}

} // namespace

COMPONENT(DanceTrackControl)

void DanceTrackControl::Init(AudioSource& source, const MusicData& musicData, i32 difficulty)
{
    // This comes before the source is set, because Stop clears it. It also destroys the old judge
    // object, so a new one is made below.
    Stop();
    m_playSource = &source;
    m_oneBeatTime = musicData.BeatSeconds();
    m_noteLeadTime = musicData.NoteLeadBeat * m_oneBeatTime;
    for (const auto& forms : kPlaybackSounds)
        for (const std::string_view sound : forms)
            AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
    m_judgeObj = &Instantiate(*Template::Of(*judgePrefab), noteRoot.Get());
    LoadRoundData(musicData, difficulty);

    m_audioTime = static_cast<float>(source.Position());
    // A hold and its end marker each flip the flag. If the song starts at 10 s within a hold from
    // 9 s to 11 s, only the start is dropped, the flag stays true, and the marker later plays the
    // end sound.
    for (; !m_noteQueue.empty() && m_noteQueue.front().JudgeTime <= m_audioTime; m_noteQueue.pop_front())
        m_isPlayLong ^= m_noteQueue.front().IsLong();
    // A round gives way once the next one is due to appear. With display times 0, 8 and 16 and the
    // song at 9, the first is dropped and the second kept. The last round always stays.
    while (m_roundQueue.size() > 1 && m_roundQueue[1].m_chart.DisplayTime <= m_audioTime)
        m_roundQueue.pop_front();
    CreateRound();
}

void DanceTrackControl::LoadRoundData(const MusicData& musicData, i32 difficulty)
{
    const std::vector<TrackRoundLink>& links = curEditorData.Links(difficulty);
    for (const TrackRound& stored : curEditorData.Rounds(difficulty)) {
        // Duration and length are divisors later on, so neither may be 0. The negated comparison
        // also rejects a length that is not a number.
        if (stored.Duration <= 0 || !(stored.JoinedLines().GetLength() > 0))
            continue;
        Round round{stored.Clone()};
        round.m_chart.BeginTime = musicData.TimeOf(stored.Beat, stored.NoteIndex);
        // The line appears ahead of its beat: with beats of 0.5 s and an AheadMoveTime of 4
        // quarters, a round that begins at 10 s is shown from 9.5 s.
        round.m_chart.DisplayTime = round.m_chart.BeginTime - Quarters(stored.AheadMoveTime);
        const auto add = [&](TrackNote note) {
            note.JudgeTime = musicData.TimeOf(note.Beat, note.NoteIndex);
            note.DisplayTime = note.JudgeTime - Quarters(stored.AheadMoveTime);
            m_noteQueue.push_back(note);
        };
        const std::size_t earlierNotes = m_noteQueue.size();
        for (TrackNote note : musicData.TrackNotes(difficulty)) {
            const i32 quarter = QuarterOf(note.Beat, note.NoteIndex) - QuarterOf(stored.Beat, stored.NoteIndex);
            if (quarter < 0 || quarter > stored.Duration)
                continue;
            const auto link =
                std::ranges::find_if(links, [&](const auto& one) { return one.IsInLink(note.Beat, note.NoteIndex); });
            note.NoteType = link == links.end() ? eNoteType::Normal : link->RoundType;
            add(note);
            if (!note.IsLong())
                continue;
            round.m_holds.push_back(note);
            // The copy becomes the end marker, so the hold had to be stored before this. Duration
            // counts quarters of a beat: 6 of them from beat 3, index 0 lead to beat 4, index 2.
            // The marker is still long, which DeleteNote relies on.
            note.Beat += note.Duration / 4;
            note.NoteIndex += note.Duration % 4;
            add(note);
        }
        // A round that added no notes is left out, so its line is never shown.
        if (m_noteQueue.size() > earlierNotes)
            m_roundQueue.push_back(std::move(round));
    }
}

void DanceTrackControl::Stop()
{
    m_playSource = nullptr;
    m_roundQueue.clear();
    m_noteQueue.clear();
    m_judgeNoteQueue.clear();
    m_deleteNoteQueue.clear();
    ClearLine();
    for (SceneObject* child : noteRoot->Children())
        Destroy(child);
    if (std::exchange(m_isPlayLong, false))
        LoopInterfaceSound(false);
}

// ---- Lines

void DanceTrackControl::ClearLine()
{
    noteRoot->SetLocalPosition(Vec3(0));
    if (m_judgeObj)
        m_judgeObj->SetActive(false);
    if (m_vLine)
        Destroy(&m_vLine->Object());
    for (const LongNoteLine& longLine : std::exchange(m_longLines, {}))
        Destroy(&longLine.Line->Object());
    m_caLineQueue.clear();
}

void DanceTrackControl::CreateRound()
{
    ClearLine();
    if (m_roundQueue.empty())
        return;
    const TrackPrefabMain& sheet = *Ref(Object().Get<TrackPrefabMain>());
    const TrackRound& round = m_roundQueue.front().m_chart;
    const auto addLine = [&](std::string name, std::vector<Vec2> points, float width, int depth) {
        ScreenLine& line = sheet.NewLine(std::move(name), std::move(points), noteRoot.Get());
        line.SetWidth(width);
        line.m_depth = depth;
        line.m_drawEnd = 0;
        line.Draw();
        return &line;
    };
    const LinePointData joined = round.JoinedLines();
    // With evenly spaced points a fraction of the point count is also that fraction of the length.
    // MoveLine needs this to keep the drawn part in step with the judge object.
    m_originPosList = LinePointData(EvenPoints(joined, kPlaybackSpacing));
    m_vLine = addLine("Line", m_originPosList.PointList, sheet.lineWidth, 1);

    const float quarterLength = joined.GetLength() / static_cast<float>(round.Duration);
    for (const TrackNote& note : m_roundQueue.front().m_holds) {
        const i32 quarter = QuarterOf(note.Beat, note.NoteIndex) - QuarterOf(round.Beat, round.NoteIndex);
        // For a length of 800 and a Duration of 16, a quarter is 50 long. A hold of 8 quarters
        // from quarter 4 then covers the distances 200 to 600, which is about points 40 to 120.
        const i32 begin = m_originPosList.SegmentAt(quarterLength * static_cast<float>(quarter));
        const i32 end = m_originPosList.SegmentAt(quarterLength * static_cast<float>(quarter + note.Duration));
        const std::vector<Vec2> points(m_originPosList.PointList.begin() + begin, m_originPosList.PointList.begin() + end);
        ScreenLine* line = addLine(Format("LongLine_{0}", m_longLines.size()), points, sheet.longLineWidth, 2);
        line->SetColor(Color{1, 0.8f, 0.3f, 1});
        m_longLines.push_back({.Line = line, .BeginIndex = begin, .EndIndex = end});
    }
    for (const TrackRoundLine& line : round.CameraLineList) {
        CameraLineData& path = m_caLineQueue.emplace_back(LinePointData(line.Points), line.Ratio);
        // The camera line is followed at the speed of the round's line: one that starts at 0.25
        // and is 200 long beside a line of 800 ends at 0.5.
        path.EndRatio = line.Ratio + path.LineData.GetLength() / m_originPosList.GetLength();
    }
}

float DanceTrackControl::RatioAfter(float seconds) const
{
    return std::clamp(seconds / Quarters(m_roundQueue.front().m_chart.Duration), 0.0f, 1.0f);
}

void DanceTrackControl::MoveLine(const TrackRound& round)
{
    const auto indexAfter = [this](float seconds) {
        return static_cast<i32>(static_cast<float>(m_originPosList.PointCount()) * RatioAfter(seconds));
    };
    // The drawn part reaches AheadMoveTime before and behind the judge object. With beats of 0.5
    // s, a lead of 4 quarters, a Duration of 16 and a start at 10 s, the song at 11 s gives an end
    // of 0.75, a start of 0.25 and a judge place of 0.5.
    const i32 endIndex = m_vLine->m_drawEnd = indexAfter(m_audioTime - round.DisplayTime);
    const i32 startIndex = m_vLine->m_drawStart = indexAfter(m_audioTime - round.BeginTime - Quarters(round.AheadMoveTime));
    m_vLine->Draw();
    if (m_audioTime < round.BeginTime)
        return;

    for (LongNoteLine& longLine : m_longLines) {
        longLine.Line->Object().SetActive(longLine.Active = longLine.IsInRange(startIndex, endIndex));
        if (!longLine.Active)
            continue;
        // A hold's line has only its own points, so the indices are counted from its first one: 60
        // on the round's line is 20 for a hold that begins at 40.
        longLine.Line->m_drawStart = startIndex - longLine.BeginIndex;
        longLine.Line->m_drawEnd = endIndex - longLine.BeginIndex;
        longLine.Line->Draw();
    }
    const float curRatio = RatioAfter(m_audioTime - round.BeginTime);
    // Moving the root by the difference brings the followed point to the middle of the sheet: for
    // (800, 400) the shift is (-160, -40). Without a followed point the root stays where it is.
    if (const std::optional<Vec2> followed = FollowCameraPath(m_caLineQueue, curRatio))
        noteRoot->SetLocalPosition(Vec3(kSheetSize / 2.0f - *followed, 0));
    m_judgeObj->SetActive(true);
    m_judgeObj->SetLocalPosition(Vec3(m_originPosList.GetPoint01(curRatio), 0));
    // The clamp in RatioAfter makes exactly 1 reachable. The parameter refers to the front round,
    // so it must not be used after the pop.
    if (curRatio == 1) {
        m_roundQueue.pop_front();
        CreateRound();
    }
}

// ---- Notes

void DanceTrackControl::Update()
{
    if (!m_playSource)
        return;
    m_audioTime = static_cast<float>(m_playSource->Position());
    if (!m_roundQueue.empty() && m_audioTime >= m_roundQueue.front().m_chart.DisplayTime)
        MoveLine(m_roundQueue.front().m_chart);
    // A note is placed on the line of the front round, so none is made without one. The line moves
    // first, so that a finished round has already been replaced.
    if (!m_roundQueue.empty() && !m_noteQueue.empty() && m_audioTime >= m_noteQueue.front().DisplayTime) {
        CreateNote(m_noteQueue.front());
        m_noteQueue.pop_front();
    }
    if (!m_judgeNoteQueue.empty() && m_audioTime >= m_judgeNoteQueue.front()->noteData.JudgeTime - m_noteLeadTime) {
        m_deleteNoteQueue.emplace_back(m_judgeNoteQueue.front())->ShowCircleAnim(m_noteLeadTime);
        m_judgeNoteQueue.pop_front();
    }
    if (!m_deleteNoteQueue.empty() && m_audioTime >= m_deleteNoteQueue.front()->noteData.JudgeTime)
        DeleteNote();
}

void DanceTrackControl::CreateNote(const TrackNote& note)
{
    SceneObject& pattern = note.Channel == eTrackChannelType::Slider ? *playedSliderPrefab : *singlePrefab;
    SceneObject& object = Instantiate(*Template::Of(pattern), noteRoot.Get());
    object.SetActive(true);
    // For a note of this round both display times have the same lead, so the place is the one the
    // judge object reaches at the note's JudgeTime.
    object.SetLocalPosition(
        Vec3(m_originPosList.GetPoint01(RatioAfter(note.DisplayTime - m_roundQueue.front().m_chart.DisplayTime)), 0));
    m_judgeNoteQueue.emplace_back(object.Get<UI_TrackNote>())->StartJudge(note, m_noteLeadTime);
}

void DanceTrackControl::DeleteNote()
{
    UI_TrackNote& widget = *m_deleteNoteQueue.front();
    m_deleteNoteQueue.pop_front();
    const TrackNote& note = widget.noteData;
    // The flag flips before the sound is chosen: the start of a hold makes it true and takes row
    // 1, its marker makes it false and takes row 2, and a tap leaves it alone and takes row 0.
    m_isPlayLong ^= note.IsLong();
    const auto& forms = kPlaybackSounds[!note.IsLong() ? 0 : m_isPlayLong ? 1 : 2];
    AudioManager::PlayAudio(forms[note.NoteType == eNoteType::Critical], eAudioChannel::Sound_UI);
    LoopInterfaceSound(m_isPlayLong);
    // The note is a reference into the widget, so the widget is destroyed last.
    Destroy(&widget.Object());
}

} // namespace Dance::MusicTool::Editor
