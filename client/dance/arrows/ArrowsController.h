#pragma once
#include "client/dance/charts/ScoreSheet.h"
#include "client/dance/round/ModeDance.h"

struct Item_t_star_sign_skill;

namespace GMClient {
struct RankMark;
}

namespace Dance {

class CoupleDanceModeCtrl;

/// What the controllers of the three arrow modes share: the run of Perfects, scores, reports, love and show time.
/// A controller makes its groups from the chart's beat grid, and the window writes the player's keys into them.
class ArrowsController : public Owner {
public:
    ArrowsController(BaseDance& round, eDanceGameMode mode);
    ~ArrowsController() override;

    virtual void Init() = 0;
    virtual void Update() = 0;
    virtual void Stop();

    virtual i32 TotalComboCount() const = 0; // It is the number of groups.
    /// Returns the moments at which couples begin their show-time dances.
    virtual std::vector<float> ShowTimeAnimBeginTimes() const = 0;

    bool IsEnd = false;
    i32 totalScore = 0;
    i32 totalNoteScore = 0; // It is the best score that the song allows.

protected:
    using SkillBounds = const std::vector<float>& (Item_t_star_sign_skill::*)() const;

    /// Returns the judge windows of a group, which a boss's skill may narrow.
    MusicTool::JudgeWindows WindowsOf(i32 groupIndex, std::span<const float> bounds, SkillBounds skillBounds) const;
    /// Makes the sheet of the groups. The round's boss and its couples are scored by it too.
    void InitSheet();

    void ReadClock();
    bool HasMusicEnded() const;
    void CountJudgement(eNoteJudgeLevel level);
    /// Adds what a boss's skill leaves of the group's score, and tells the server, the score panels and the couple's love.
    void Report(i32 groupIndex, i32 progress, eNoteJudgeLevel level, i32 score, RankMark mark);
    void UpdateComboLevel();
    void BeginShowtime(float endTime);
    void QuitShowtime();

    BaseDance& m_round;
    const MusicTool::MusicData& m_musicData;
    StarBossController* const m_starBossCtrl; // It is null in other rounds.
    const bool m_isDeath;
    const float m_oneBeatTime, m_leadDisplayTime, m_musicEndTime;
    MusicTool::ScoreSheet m_sheet; // Its steps are the groups.
    float m_sourceTime = 0; // It is the music clock of this frame.
    u16 m_perfectComboNum = 0;
    std::optional<float> m_showtimeEndTime; // It is set during show time.

private:
    const eDanceGameMode m_mode;
    Own<CoupleDanceModeCtrl> m_coupleMode;
    i32 m_curComboLevel = 0;
};

/// The way of playing that belongs to an arrow mode's controller.
class ArrowsPlay : public DancePlay {
public:
    Task<bool> Load(Ref<BaseDance> round) override;
    void Begin(BaseDance& round) override;
    void Update() override;
    bool IsEnd() const override;
    void Stop() override;

    ArrowsController* ArrowsCtrl() const { return m_controller.get(); } // It is null before Begin and after Stop.

protected:
    ArrowsPlay(eDanceGameMode mode, UIFlag window);
    virtual Own<ArrowsController> MakeController(BaseDance& round) const = 0;

private:
    const eDanceGameMode m_mode;
    Own<ArrowsController> m_controller;
};

} // namespace Dance
