#pragma once
#include "client/dance/charts/TrackRoundMark.h"
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/notes/NoteController.h"

namespace Dance {
class CoupleDanceModeCtrl;
class StarBossController;
} // namespace Dance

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
    const std::vector<TrackNote*>& AllNotes() const { return noteAllList; }

private:
    // Set-up
    void InitLinks(const std::vector<TrackRoundLink>& links, std::vector<TrackNote>& notes);
    void InitRound(TrackRound& round, std::vector<TrackNote>& notes);
    void InitJudgeRanges(TrackNote& note) const;
    float TimeOf(i32 beat, i32 noteIndex) const;
    float Quarters(i32 count) const { return oneBeatTime * static_cast<float>(count) * 0.25f; }

    // The step
    void PassTimePoints();
    void MoveLine(TrackRound& round);
    void SpawnNote();
    void CreateRound();
    void GetNextRound();
    float RatioAfter(float seconds) const;
    void End();
    void OnSetCurrentLongLineGrey();
    void CloseRefreshJudgeCirclePos() { isOpenJudgePos = false; }

    // The score
    void CalculateNoteTotalScore();
    void InitBossScore();
    void CalculeNoteScore(i32 noteIndex);
    void CalculeLongNoteHoldScore(i32 noteIndex);
    i32 ScoreSubNotes(const TrackNote& note, i32 count);
    void SendRoundMark(bool isCritEnd);
    void ShowCombo(u32 combo, eNoteJudgeLevel level);
    void OnPlayCoupleLoveAnim(eNoteJudgeLevel lvl, Vec3 pos);
    bool IsInCritRun() const { return isOpenCrit && !isMissCrit; }
    bool IsCriticalAt(std::size_t index) const;
    bool ClosesReport(std::size_t index) const;

    StarBossController* const starBossCtrl; // It is null in other rounds.
    const float oneBeatTime, noteLeadTime;
    Own<TrackLineView> m_view; // The audience has none.
    std::deque<TrackRound> roundQueue; // The first one is being drawn.
    std::deque<TrackNote*> noteQueue; // The first one is spawned next.
    std::vector<TrackNote*> noteAllList;
    std::deque<float> displayCirtJudgeCirclePoint, hideCirtJudgeCirclePoint;
    std::deque<std::pair<float, float>> m_showTimes; // Each has its beginning and its end.
    bool isOpenJudgePos = true;
    i32 m_unscoredNotes = 0; // The window shows them.

    std::optional<TrackRoundMark> currentRoundMark;
    i32 roundMarkCount = 0, totalRoundMarkCount = 0;
    u32 currentCritCount = 0;
    Own<CoupleDanceModeCtrl> coupleMode;
    bool isInCoupleLove = false;
};

} // namespace Dance::MusicTool
