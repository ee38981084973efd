#pragma once
#include <deque>
#include <set>

#include "client/core/events/Messenger.h"
#include "client/dance/charts/JudgeWindows.h"
#include "client/dance/charts/ScoreSheet.h"
#include "client/dance/round/RoundReport.h"

namespace Dance {
class BaseDance;
class CoupleDanceModeCtrl;
class StarBossController;
} // namespace Dance

namespace Dance::MusicTool {

struct MusicData;

/// A run of consecutive critical notes.
struct CriticalRound {
    std::set<i32> m_open; // These notes have not been judged yet.
    bool m_hasBegun = false; // One of its notes has been judged.
    bool m_isBroken = false; // One of its notes was missed, so the others count as plain ones.
};

/// What the controllers of charted notes share: the song's clock and show time, and the one way in which a judgement becomes
/// points, combo, love and a report. A note is known by its place in the chart.
class NoteController : public Owner {
public:
    bool IsEnd = false;
    u32 TotalComboNum = 0; // It is the combo of a faultless dancer.
    i32 totalScore = 0;
    i32 totalNoteScore = 0; // It is the best score that the chart allows.

    struct Judgement {
        eNoteJudgeLevel m_level;
        i32 m_node;
        i32 m_hits = 1; // A hit adds them to the combo. A held note on a track has several.
        bool m_isFinal = true; // The press of a held bubble is not.
        bool m_isLetGo = false; // A held note was released early: it earned its hits, and then the combo ends.
        RankMark m_mark{}; // It tells the server what only the mode knows.
    };
    void Judge(const Judgement& judgement);

protected:
    /// The events by which a mode tells its windows.
    struct Events {
        Event<u32, float> m_comboAdd;
        Event<> m_comboStop;
        Event<i32> m_comboLevel, m_perfectCount;
        std::optional<Event<i32, i32>> m_bonusAdded;
    };

    /// A report's number is that of the judgements so far plus the offset. Without an offset the reports themselves are numbered,
    /// and each run's end is marked in them, even if no note was hit. Without a round nothing is reported.
    NoteController(BaseDance* round, MusicData& chart, const Events& events, std::optional<i32> roundOffset);
    ~NoteController() override;

    /// Scores the player by the sheet from now on, and the round's boss and its couples too.
    void SetSheet(ScoreSheet sheet);
    /// Returns the judge windows of a note, which a boss's skill may narrow.
    JudgeWindows WindowsOf(i32 node, std::span<const float> bounds) const;
    /// Each of the boss's skills lasts until its last note is due.
    void TimeBossSkills(const auto& notes, float leadTime)
    {
        std::vector<float> shown;
        for (const auto& note : notes)
            shown.push_back(note.DisplayTime);
        TimeBossSkills(shown, leadTime);
    }

    /// Reads the music clock, steps the boss and announces a critical run that is due. It returns false while the song does not
    /// play; a song that has stopped by itself ends the notes.
    bool StepClock();
    /// Sends the marks that are still open, and sets IsEnd.
    void Finish();

    void AnnounceCriticalRun(float time); // StepClock announces it then.
    /// Returns whether a note that is still to be judged belongs to a critical run without a miss.
    bool IsUnbroken(i32 node) const;
    /// Returns whether such a run is being played.
    bool IsInCriticalRun() const;

    /// Shows a combo, also one that a held note has only promised yet.
    void ShowCombo(u32 combo);
    /// Adds the love of so many hits of a note that is still held. Its judgement adds the rest.
    void AddHeldLove(eNoteJudgeLevel level, i32 hits);
    void FollowLoveCombo(u32 combo);

    /// Returns whether the report goes out with this judgement. The end of a critical run sends it in any case.
    virtual bool EndsReport(const Judgement& judgement) const;
    virtual void OnComboLevel() {}
    virtual void OnRunBroken() {}
    virtual void OnLoveCombo() {} // It has begun or ended.

    void BeginShowtime(float endTime);
    /// Ends a show time whose time is over, and returns whether it did.
    bool QuitShowtime();
    bool IsShowtime() const { return m_showtimeEndTime.has_value(); }

    BaseDance* const m_round; // It is null in an authoring tool.
    MusicData& m_musicData;
    StarBossController* const m_starBossCtrl; // It is null in other rounds.
    const bool m_isAudience, m_isCoupleDance;
    const float m_musicEndTime;
    const float m_playerOffset; // In seconds.
    ScoreSheet m_sheet;
    float m_sourceTime = 0; // The music clock of the last step.
    u32 m_comboNow = 0;
    i32 m_currentComboLvl = 0;
    Own<CoupleDanceModeCtrl> m_coupleMode; // It is null in other rounds, and in a mode without love.
    bool m_isInCoupleLove = false;

private:
    void TimeBossSkills(const std::vector<float>& shown, float leadTime);
    i32 ScoreHits(const Judgement& judgement, bool isCounted);
    void StopCombo();
    void BreakRun(i32 node);
    void AddLove(eNoteJudgeLevel level, i32 hits, u32 combo);
    void SendReport(bool closesRun);
    void ShowBossScore(float time); // What he has earned by then.

    const Events m_events;
    const std::optional<i32> m_roundOffset;
    std::deque<float> m_challengeTimePoint;
    std::size_t m_bossStep = 0; // The next one that he dances.
    std::deque<CriticalRound> m_criticalRounds; // The first one is being played.
    RoundReport m_currRound;
    float m_sendNoteTime = 0;
    i32 m_calculateCount = 0, m_reportCount = 0, m_clickPerfectCount = 0;
    u16 m_clickCritCount = 0;
    i32 m_heldHits = 0; // The love of the held note's first hits has been added.
    std::optional<float> m_showtimeEndTime;
};

} // namespace Dance::MusicTool

namespace MessengerEventDef {

inline constexpr Event<i32, i32> CollectAllCritBall{"CollectAllCritBall"};

} // namespace MessengerEventDef
