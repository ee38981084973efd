#pragma once
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/notes/NoteController.h"

namespace Dance::MusicTool {

class TrackLineAssets;
class TrackLineView;

/// Runs the notes of one song in the track mode. It times them, moves the line, tells the window where and when a note
/// appears, and scores what the window has judged. The two speak through events only.
class TrackNoteController : public NoteController {
public:
    /// The assets must outlive the controller.
    TrackNoteController(BaseDance& round, const TrackLineAssets& assets, const TrackDanceEditorData& lines);
    ~TrackNoteController() override;

    void Update();

    /// Returns all notes in the order of their numbers. One on the border of two rounds is there twice.
    const std::vector<TrackNote*>& AllNotes() const { return m_noteAllList; }

private:
    // Set-up
    void InitLinks(const std::vector<TrackRoundLink>& links);
    void InitRound(TrackRound& round, std::vector<TrackNote>& notes);
    void InitJudgeRanges(TrackNote& note) const;
    float TimeOf(i32 beat, i32 noteIndex) const;
    float Quarters(i32 count) const { return m_oneBeatTime * static_cast<float>(count) * 0.25f; }

    // The step
    void PassTimePoints();
    void MoveLine(TrackRound& round);
    void SpawnNote();
    void CreateRound();
    void GetNextRound();
    float RatioAfter(float seconds) const;
    void End();
    void OnSetCurrentLongLineGrey();
    void CloseRefreshJudgeCirclePos() { m_isOpenJudgePos = false; }

    // The score
    void CalculeNoteScore(i32 noteIndex);
    void CalculeLongNoteHoldScore(i32 noteIndex);
    bool ClosesReport(i32 node) const;
    bool EndsReport(const Judgement& judgement) const override { return ClosesReport(judgement.m_node); }
    void OnComboLevel() override;
    void OnRunBroken() override;
    void OnLoveCombo() override;
    void OnPlayCoupleLoveAnim(eNoteJudgeLevel lvl, Vec3 pos);

    const float m_oneBeatTime, m_noteLeadTime;
    Own<TrackLineView> m_view; // The audience has none.
    std::deque<TrackRound> m_roundQueue; // The first one is being drawn.
    std::deque<TrackNote*> m_noteQueue; // The first one is spawned next.
    std::vector<TrackNote*> m_noteAllList;
    std::deque<float> m_displayCirtJudgeCirclePoint, m_hideCirtJudgeCirclePoint;
    std::deque<std::pair<float, float>> m_showTimes; // Each has its beginning and its end.
    bool m_isOpenJudgePos = true;
    i32 m_unscoredNotes = 0; // The window shows them.
};

} // namespace Dance::MusicTool
