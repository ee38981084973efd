#pragma once
#include <deque>
#include <set>

#include "client/core/events/Messenger.h"
#include "client/dance/round/RoundReport.h"
#include "client/dance/round/Score.h"

namespace Dance {
class BaseDance;
class StarBossController;
} // namespace Dance

namespace Dance::MusicTool {

struct MusicData;

/// A run of consecutive critical notes. The mode chooses the keys by which it knows its notes.
struct CriticalRound {
    std::set<i32> m_open; // These notes have not been judged yet.
    bool m_isBroken = false; // One of its notes was missed, so the others count as plain ones.
};

/// What the controllers of charted notes share: the song's clock, combo and score, critical runs, reports and show time.
class NoteController : public Owner {
public:
    bool IsEnd = false;
    u32 TotalComboNum = 0; // It is the number of judgements that the chart holds.
    i32 totalScore = 0;
    i32 totalNoteScore = 0; // It is the best score that the chart allows.

    /// Returns the music clock of the last step.
    float SourceTime() const { return m_sourceTime; }

protected:
    /// The events by which a mode tells its windows.
    struct Events {
        Event<u32, float> m_comboAdd;
        Event<> m_comboStop;
        Event<i32> m_comboLevel, m_perfectCount;
        std::optional<Event<i32, i32>> m_bonusAdded;
    };
    struct Judgement {
        eNoteJudgeLevel m_rank;
        u32 m_points;
        u8 m_nodeType;
        i32 m_key; // It names the note in its critical run, and to the boss.
        bool m_isFinal = true; // The press of a long bubble is not.
        bool m_isLast = false; // The report goes out at once.
        u8 m_skillId = 0;
    };

    /// A report's round number is the number of judgements so far plus the offset. Without a round nothing is reported.
    NoteController(BaseDance* round, MusicData& chart, const Events& events, i32 roundOffset);

    /// Reads the music clock, and announces a critical run that is due. It returns false while the song does not play;
    /// a song that has stopped by itself ends the notes.
    bool StepClock();
    /// Sends the marks that are still open, and sets IsEnd.
    void Finish();

    void AnnounceCriticalRun(float time); // StepClock announces it then.
    /// Adds a note to the last critical run, or begins a run that is announced at the given time.
    void AddCriticalNote(i32 key, bool beginsRun, float challengeTime);
    i32 CritBonusOf(u32 hits) const { return CritBonus(hits, m_critNoteScore, m_critRoundRatio); }
    /// Returns whether a note that is still to be judged belongs to a critical run without a miss.
    bool IsUnbroken(i32 key) const;

    void Judge(const Judgement& judgement);

    /// A note as a star boss plays it. A rest has no judgements.
    struct BossNote {
        u32 m_points;
        i32 m_judgements; // One for each part that counts in the combo.
        bool m_isCritical, m_endsRun;
    };
    /// Scores the boss's script for the notes of the chart.
    void ScoreBoss(StarBossController& boss, i32 count, const std::function<BossNote(std::size_t)>& noteAt) const;
    virtual i32 AdjustScore(const Judgement&, i32 score) const { return score; }
    virtual void OnComboLevel() {}
    virtual void OnRunBroken() {}

    void BeginShowtime(float endTime);
    /// Ends a show time whose time is over, and returns whether it did.
    bool QuitShowtime();
    bool IsShowtime() const { return m_showtimeEndTime.has_value(); }

    BaseDance* const m_round; // It is null in an authoring tool.
    MusicData& m_musicData;
    const bool m_isAudience, m_isCoupleDance;
    const float m_musicEndTime;
    const float m_playerOffset; // In seconds.
    ScoreRules m_rules;
    u32 m_critNoteScore = 0, m_critRoundRatio = 0;
    float m_sourceTime = 0;
    u32 m_comboNow = 0;
    i32 m_currentComboLvl = 0;

private:
    i32 ScoreHit(const Judgement& judgement, bool isCounted);
    void ScoreMiss(i32 key);
    void SendReport(bool closesRun);

    const Events m_events;
    const i32 m_roundOffset;
    std::deque<float> m_challengeTimePoint;
    std::deque<CriticalRound> m_criticalRounds; // The first one is being played.
    RoundReport m_currRound;
    float m_sendNoteTime = 0;
    i32 m_calculateCount = 0, m_clickPerfectCount = 0;
    u16 m_clickCritCount = 0;
    std::optional<float> m_showtimeEndTime;
};

} // namespace Dance::MusicTool
