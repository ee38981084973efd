#include "client/dance/tools/lines/DanceTrackControl.h"

#include "client/dance/charts/MusicData.h"
#include "client/dance/tools/lines/UI_TrackNote.h"
#include "client/guide/audio/AudioDefine.h"
#include "client/guide/audio/AudioManager.h"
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
    if (const Ref<AudioSource> channel = AudioManager::GetAudioSource(eAudioChannel::Sound_UI))
        channel->SetLoops(loops);
}

} // namespace

COMPONENT(DanceTrackControl)

void DanceTrackControl::Init(AudioSource& source, const MusicData& musicData, i32 difficulty)
{
    Stop();
    playSource = &source;
    OneBeatTime = musicData.BeatSeconds();
    noteLeadTime = musicData.NoteLeadBeat * OneBeatTime;
    for (const auto& forms : kPlaybackSounds)
        for (const std::string_view sound : forms)
            AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
    judgeObj = &Instantiate(*Template::Of(*judgePrefab), noteRoot.Get());
    LoadRoundData(musicData, difficulty);

    audioTime = static_cast<float>(source.Position());
    for (; !noteQueue.empty() && noteQueue.front().JudgeTime <= audioTime; noteQueue.pop_front())
        isPlayLong ^= noteQueue.front().IsLong();
    while (roundQueue.size() > 1 && roundQueue[1].m_chart.DisplayTime <= audioTime)
        roundQueue.pop_front();
    CreateRound();
}

void DanceTrackControl::LoadRoundData(const MusicData& musicData, i32 difficulty)
{
    const std::vector<TrackRoundLink>& links = curEditorData.Links(difficulty);
    for (const TrackRound& stored : curEditorData.Rounds(difficulty)) {
        if (stored.Duration <= 0 || !(stored.JoinedLines().GetLength() > 0))
            continue;
        Round round{stored.Clone()};
        round.m_chart.BeginTime = musicData.TimeOf(stored.Beat, stored.NoteIndex);
        round.m_chart.DisplayTime = round.m_chart.BeginTime - Quarters(stored.AheadMoveTime);
        const auto add = [&](TrackNote note) {
            note.JudgeTime = musicData.TimeOf(note.Beat, note.NoteIndex);
            note.DisplayTime = note.JudgeTime - Quarters(stored.AheadMoveTime);
            noteQueue.push_back(note);
        };
        const std::size_t earlierNotes = noteQueue.size();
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
            note.Beat += note.Duration / 4;
            note.NoteIndex += note.Duration % 4;
            add(note);
        }
        if (noteQueue.size() > earlierNotes)
            roundQueue.push_back(std::move(round));
    }
}

void DanceTrackControl::Stop()
{
    playSource = nullptr;
    roundQueue.clear();
    noteQueue.clear();
    judgeNoteQueue.clear();
    deleteNoteQueue.clear();
    ClearLine();
    for (SceneObject* child : noteRoot->Children())
        Destroy(child);
    if (std::exchange(isPlayLong, false))
        LoopInterfaceSound(false);
}

// ---- Lines

void DanceTrackControl::ClearLine()
{
    noteRoot->SetLocalPosition(Vec3(0));
    if (judgeObj)
        judgeObj->SetActive(false);
    if (vLine)
        Destroy(&vLine->Object());
    for (const LongNoteLine& longLine : std::exchange(m_longLines, {}))
        Destroy(&longLine.Line->Object());
    caLineQueue.clear();
}

void DanceTrackControl::CreateRound()
{
    ClearLine();
    if (roundQueue.empty())
        return;
    const TrackPrefabMain& sheet = *Ref(Object().Get<TrackPrefabMain>());
    const TrackRound& round = roundQueue.front().m_chart;
    const auto addLine = [&](std::string name, std::vector<Vec2> points, float width, int depth) {
        ScreenLine& line = sheet.NewLine(std::move(name), std::move(points), noteRoot.Get());
        line.SetWidth(width);
        line.m_depth = depth;
        line.m_drawEnd = 0;
        line.Draw();
        return &line;
    };
    const LinePointData joined = round.JoinedLines();
    originPosList = LinePointData(EvenPoints(joined, kPlaybackSpacing));
    vLine = addLine("Line", originPosList.PointList, sheet.lineWidth, 1);

    const float quarterLength = joined.GetLength() / static_cast<float>(round.Duration);
    for (const TrackNote& note : roundQueue.front().m_holds) {
        const i32 quarter = QuarterOf(note.Beat, note.NoteIndex) - QuarterOf(round.Beat, round.NoteIndex);
        const i32 begin = originPosList.SegmentAt(quarterLength * static_cast<float>(quarter));
        const i32 end = originPosList.SegmentAt(quarterLength * static_cast<float>(quarter + note.Duration));
        const std::vector<Vec2> points(originPosList.PointList.begin() + begin, originPosList.PointList.begin() + end);
        ScreenLine* line = addLine(Format("LongLine_{0}", m_longLines.size()), points, sheet.longLineWidth, 2);
        line->SetColor(Color{1, 0.8f, 0.3f, 1});
        m_longLines.push_back({.Line = line, .BeginIndex = begin, .EndIndex = end});
    }
    for (const TrackRoundLine& line : round.CameraLineList) {
        CameraLineData& path = caLineQueue.emplace_back(LinePointData(line.Points), line.Ratio);
        path.EndRatio = line.Ratio + path.LineData.GetLength() / originPosList.GetLength();
    }
}

float DanceTrackControl::RatioAfter(float seconds) const
{
    return std::clamp(seconds / Quarters(roundQueue.front().m_chart.Duration), 0.0f, 1.0f);
}

void DanceTrackControl::MoveLine(const TrackRound& round)
{
    const auto indexAfter = [this](float seconds) {
        return static_cast<i32>(static_cast<float>(originPosList.PointCount()) * RatioAfter(seconds));
    };
    const i32 endIndex = vLine->m_drawEnd = indexAfter(audioTime - round.DisplayTime);
    const i32 startIndex = vLine->m_drawStart = indexAfter(audioTime - round.BeginTime - Quarters(round.AheadMoveTime));
    vLine->Draw();
    if (audioTime < round.BeginTime)
        return;

    for (LongNoteLine& longLine : m_longLines) {
        longLine.Line->Object().SetActive(longLine.Active = longLine.IsInRange(startIndex, endIndex));
        if (!longLine.Active)
            continue;
        longLine.Line->m_drawStart = startIndex - longLine.BeginIndex;
        longLine.Line->m_drawEnd = endIndex - longLine.BeginIndex;
        longLine.Line->Draw();
    }
    const float curRatio = RatioAfter(audioTime - round.BeginTime);
    if (const std::optional<Vec2> followed = FollowCameraPath(caLineQueue, curRatio))
        noteRoot->SetLocalPosition(Vec3(kSheetSize / 2.0f - *followed, 0));
    judgeObj->SetActive(true);
    judgeObj->SetLocalPosition(Vec3(originPosList.GetPoint01(curRatio), 0));
    if (curRatio == 1) {
        roundQueue.pop_front();
        CreateRound();
    }
}

// ---- Notes

void DanceTrackControl::Update()
{
    if (!playSource)
        return;
    audioTime = static_cast<float>(playSource->Position());
    if (!roundQueue.empty() && audioTime >= roundQueue.front().m_chart.DisplayTime)
        MoveLine(roundQueue.front().m_chart);
    if (!roundQueue.empty() && !noteQueue.empty() && audioTime >= noteQueue.front().DisplayTime) {
        CreateNote(noteQueue.front());
        noteQueue.pop_front();
    }
    if (!judgeNoteQueue.empty() && audioTime >= judgeNoteQueue.front()->noteData.JudgeTime - noteLeadTime) {
        deleteNoteQueue.emplace_back(judgeNoteQueue.front())->ShowCircleAnim(noteLeadTime);
        judgeNoteQueue.pop_front();
    }
    if (!deleteNoteQueue.empty() && audioTime >= deleteNoteQueue.front()->noteData.JudgeTime)
        DeleteNote();
}

void DanceTrackControl::CreateNote(const TrackNote& note)
{
    SceneObject& pattern = note.Channel == eTrackChannelType::Slider ? *playedSliderPrefab : *singlePrefab;
    SceneObject& object = Instantiate(*Template::Of(pattern), noteRoot.Get());
    object.SetActive(true);
    object.SetLocalPosition(
        Vec3(originPosList.GetPoint01(RatioAfter(note.DisplayTime - roundQueue.front().m_chart.DisplayTime)), 0));
    judgeNoteQueue.emplace_back(object.Get<UI_TrackNote>())->StartJudge(note, noteLeadTime);
}

void DanceTrackControl::DeleteNote()
{
    UI_TrackNote& widget = *deleteNoteQueue.front();
    deleteNoteQueue.pop_front();
    const TrackNote& note = widget.noteData;
    isPlayLong ^= note.IsLong();
    const auto& forms = kPlaybackSounds[!note.IsLong() ? 0 : isPlayLong ? 1 : 2];
    AudioManager::PlayAudio(forms[note.NoteType == eNoteType::Critical], eAudioChannel::Sound_UI);
    LoopInterfaceSound(isPlayLong);
    Destroy(&widget.Object());
}

} // namespace Dance::MusicTool::Editor
