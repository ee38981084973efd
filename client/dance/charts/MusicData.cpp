/*
 * Reads a song's chart from JSON into one shared, constant MusicData, and hands out copies, scores
 * and a binary form of it. Decode sets defaults, reads the JSON over them, settles the times and
 * then checks the notes and cues against the limits. A round takes a Clone, so what it fills in
 * never reaches the shared chart. Encode writes its parts in a fixed order with no names between
 * them, so its reader must follow the same order.
 */
#include "client/dance/charts/MusicData.h"

#include "client/assets/ChartFile.h"
#include "client/dance/charts/ModeDefs.h"
#include "client/dance/charts/NoteLimits.h"
#include "client/dance/charts/ScoreSheet.h"
#include "client/dance/charts/TotalScores.h"
#include "client/protocol/wire/NetWriteBuffer.h"

namespace Dance::MusicTool {

namespace {

constexpr float kSlowestTempo = 10, kFastestTempo = 1000;
constexpr i32 kLongestSong = 3'600'000; // milliseconds
// Decode puts this in before reading, so a time that still holds it was left out of the chart,
// while 0 remains a time that a chart can give.
constexpr i32 kNotGiven = std::numeric_limits<i32>::min();
constexpr i32 kDifficulties[] = {1, 2, 3};

/// Works out the times that the chart leaves out, and refuses a song that cannot be played.
void SettleTimes(MusicData& chart)
{
    constexpr double kBeatsBeforeArrows = 16, kBeatsAfterLast = 2;
    // The range is tested and then negated so that a NaN tempo is refused too. The division below
    // relies on a tempo above 0.
    if (!(chart.BPM >= kSlowestTempo && chart.BPM <= kFastestTempo))
        throw std::runtime_error(Format("wanted a tempo from {0} to {1}, found {2}", kSlowestTempo, kFastestTempo, chart.BPM));
    // At 120 BPM, with the first beat at 1000 ms and 180 seconds of music, a beat is 500 ms and
    // 358 beats fit. The arrows then start at 1000 + 16 * 500 = 9000 ms, and the last beat is at
    // 1000 + 356 * 500 = 179000 ms.
    const double beat = 60'000 / double{chart.BPM}, beats = std::floor((chart.Duration * 1000.0 - chart.FirstBeatTime) / beat);
    const auto timeOf = [&](double count) {
        // The clamp keeps the value within an i32 for the cast. Its bound of two hours lies
        // outside the hour accepted below, so a far-off time is still refused.
        return static_cast<i32>(
            std::clamp(std::round(chart.FirstBeatTime + count * beat), -2.0 * kLongestSong, 2.0 * kLongestSong));
    };
    if (chart.AuFirstBeatTime == kNotGiven)
        chart.AuFirstBeatTime = timeOf(kBeatsBeforeArrows);
    // A song shorter than two beats gets its last beat on its first.
    if (chart.LastBeatTime == kNotGiven)
        chart.LastBeatTime = timeOf(std::max(beats - kBeatsAfterLast, 0.0));
    for (const i32 time : {chart.FirstBeatTime, chart.LastBeatTime, chart.AuFirstBeatTime})
        if (time < -kLongestSong || time > kLongestSong)
            throw std::runtime_error(Format("wanted beat times within an hour, found {0} ms", time));
}

template <class T>
std::vector<T> ClonesOf(const std::vector<T>& entries)
{
    // Clone leaves out what a round fills in, such as DisplayTime; a plain copy of the vector
    // would carry it along.
    std::vector<T> clones;
    clones.reserve(entries.size());
    for (const T& entry : entries)
        clones.push_back(entry.Clone());
    return clones;
}

void EncodeList(NetWriteBuffer& buffer, const auto& entries)
{
    buffer.PutUShort(static_cast<u16>(entries.size()));
    for (const auto& entry : entries)
        entry.Encode(buffer);
}

} // namespace

Shared<const MusicData> MusicData::Decode(const AssetSource& source)
{
    const Shared<MusicData> chart = MakeShared<MusicData>();
    // These must be set before the JSON is read, or they would overwrite the chart's own values.
    chart->NoteLeadBeat = 2;
    chart->AuFirstBeatTime = chart->LastBeatTime = kNotGiven;
    FromJson(ParseJson(source.m_bytes), *chart);
    SettleTimes(*chart);
    for (const i32 difficulty : kDifficulties) {
        // The limits keep position sums small: beat 100000 with index 4096 is 4 * 99999 + 4096 =
        // 404092 quarter beats.
        ChartFile::KeepPlayable(source, "bubbles", chart->BubbleNotes(difficulty), [](const BubbleNote& note) {
            return ChartFile::IsSpan(note.Beat, note.NoteIndex, note.Duration) && ChartFile::IsPoint(note.Position) &&
                   ChartFile::IsPoint(note.Position_B);
        });
        ChartFile::KeepPlayable(source, "track notes", chart->TrackNotes(difficulty),
            [](const TrackNote& note) { return ChartFile::IsSpan(note.Beat, note.NoteIndex, note.Duration); });
    }
    for (std::vector<DanceBeatAnim>* cues : {&chart->DanceAnimList, &chart->DueDanceAnimList})
        ChartFile::KeepPlayable(
            source, "dance cues", *cues, [](const DanceBeatAnim& cue) { return ChartFile::IsSpan(cue.DanceBeat, 0, 0); });
    return chart;
}

Shared<MusicData> MusicData::Clone() const
{
    const Shared<MusicData> copy = MakeShared<MusicData>(*this);
    for (std::vector<DanceBeatAnim>* cues : {&copy->DanceAnimList, &copy->DueDanceAnimList}) {
        *cues = ClonesOf(*cues);
        // The sort is stable, so cues on the same beat keep the chart's order.
        std::ranges::stable_sort(*cues, {}, &DanceBeatAnim::DanceBeat);
    }
    for (const i32 difficulty : kDifficulties) {
        copy->BubbleNotes(difficulty) = ClonesOf(BubbleNotes(difficulty));
        copy->TrackNotes(difficulty) = ClonesOf(TrackNotes(difficulty));
    }
    copy->EasyPaPonNotes = copy->NormalPaPonNotes = copy->HardPaPonNotes = {};
    copy->PaPonNoteLeadBeat = 1;
    return copy;
}

void MusicData::Reset()
{
    // The beat times and the stored totals keep their values. BPM becomes 0, and BeatSeconds and
    // TimeOf divide by it, so a tempo must be set before either is used again.
    Artist = Name = AudioGUID = "";
    Style = eMusicStyle::other;
    Language = eMusicLanguage::other;
    BPM = Duration = NoteLeadBeat = 0;
    DanceAnimList.clear();
    DueDanceAnimList.clear();
    for (const i32 difficulty : kDifficulties) {
        BubbleNotes(difficulty).clear();
        TrackNotes(difficulty).clear();
    }
}

std::vector<i32> TotalScoresOf(const MusicData& chart, i32 mode)
{
    // A mode's place here is its number less 1. Modes 2 and 3 are also cast to eDanceGameMode
    // below, so this order is tied to that enum.
    const std::vector<i32>* const totals[] = {
        &chart.TotalScoreBubble, &chart.TotalScoreAudition, &chart.TotalScoreDynamic, &chart.TotalScoreTrack};
    if (mode < 1 || mode > std::ssize(totals))
        throw std::logic_error(Format("Unknown music mode: {0}", mode));
    // Totals stored in the chart win over computed ones. The track list is returned even when
    // empty, because a TrackSheet also needs TrackDanceEditorData, which is not at hand here.
    if (!totals[mode - 1]->empty() || totals[mode - 1] == &chart.TotalScoreTrack)
        return *totals[mode - 1];
    std::vector<i32> worked;
    for (const i32 difficulty : kDifficulties)
        worked.push_back((mode == 1 ? BubbleSheet(chart, difficulty, false)
                                    : ArrowSheet(static_cast<eDanceGameMode>(mode), chart, difficulty, false, 0))
                             .BestScore());
    return worked;
}

float MusicData::TimeOf(i32 beat, i32 noteIndex) const
{
    // A quarter beat lasts 60 / 4 = 15 seconds divided by the tempo. With a first beat at 1000 ms
    // and 120 BPM, beat 3 with index 2 is 10 quarters in, at 1 + 10 * 15 / 120 = 2.25 seconds.
    return static_cast<float>(FirstBeatTime / 1000.0 + QuarterOf(beat, noteIndex) * 15.0 / BPM);
}

void MusicData::Encode(NetWriteBuffer& buffer, const DanceConfigData& danceConfig, bool isDeath) const
{
    // Only the score enters the buffer; the mode and the difficulty go to the log alone.
    const auto putTotal = [&](std::string_view mode, const auto& difficulty, i32 score) {
        buffer.PutInt(score);
        Log::Info("Name:{0}, 模式:{1}, 难度:{2}, Score:{3}", Name, mode, difficulty, score);
    };
    constexpr std::string_view kLevelNames[] = {"", "easy", "Normal", "Hard"};

    buffer.PutString(Name);
    buffer.PutFloat(BPM);
    buffer.PutFloat(Duration);
    buffer.PutInt(FirstBeatTime);
    buffer.PutInt(LastBeatTime);
    buffer.PutFloat(NoteLeadBeat);
    for (const i32 difficulty : kDifficulties) {
        const std::vector<BubbleNote>& notes = BubbleNotes(difficulty);
        EncodeList(buffer, notes);
        putTotal("泡泡", kLevelNames[difficulty], BubbleDef::CalculateTotalScore(notes, danceConfig));
        putTotal("泡泡Couple", kLevelNames[difficulty], BubbleDef::CalculateCoupleScore(notes, danceConfig));
    }
    for (const i32 difficulty : kDifficulties) {
        const std::vector<AuditionGroup> groups = AuditionDef::GetAuditionRoundData(*this, difficulty, isDeath);
        EncodeList(buffer, groups);
        putTotal("Au", difficulty, AuditionDef::CalculateTotalScore(groups, danceConfig));
    }
    for (const i32 difficulty : kDifficulties) {
        const std::vector<DynamicGroup> groups = DynamicDef::GetDynamicRoundData(*this, difficulty, isDeath);
        EncodeList(buffer, groups);
        putTotal("动感", difficulty, DynamicDef::CalculateTotalScore(groups, danceConfig));
    }
    for (const i32 difficulty : kDifficulties) {
        const std::vector<TrackNote>& notes = TrackNotes(difficulty);
        EncodeList(buffer, notes);
        putTotal("轨迹", kLevelNames[difficulty], TrackDef::CalculateTotalScore(notes, danceConfig));
        putTotal("轨迹Couple", kLevelNames[difficulty], TrackDef::CalculateCoupleScore(notes, danceConfig));
    }
    for (const i32 difficulty : kDifficulties) {
        // The groups depend on the number of reversed keys, so each difficulty is written once for
        // every count, with its own score after it.
        for (i32 reverseCount = 1; reverseCount <= static_cast<i32>(ReverseKeyType::eReverseKey_6); ++reverseCount) {
            const std::vector<BurstAuGroup> groups = BurstAuDef::GetRoundData(*this, difficulty, reverseCount);
            EncodeList(buffer, groups);
            const i32 score = BurstAuDef::CalculateTotalScore(groups, danceConfig);
            buffer.PutInt(score);
            Log::Info(
                "Name:{0}, 模式:{1}, 难度:{2}, ReverseKeyCount:{3}, Score:{4}", Name, "BurstAu", difficulty, reverseCount, score);
        }
    }
}

} // namespace Dance::MusicTool
