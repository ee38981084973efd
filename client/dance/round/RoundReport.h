#pragma once
#include "client/dance/charts/JudgeWindows.h"
#include "client/protocol/room/RoomRecords.h"

namespace GMClient {
struct GameMsg_C2S_SyncRoundMark;
} // namespace GMClient

namespace Dance {

/// Collects judgements for one report to the server. The mode decides when to send and how its rounds are numbered.
///
///   m_report.Add(level, score, {.isShowTime = true, .nodeLevel = 6});
///   m_report.Send(groupIndex + 1);
class RoundReport {
public:
    /// The mark's rank comes from the level; the mode fills the other fields that it has.
    void Add(eNoteJudgeLevel level, i32 score, RankMark mark = {});
    bool IsEmpty() const { return m_marks.empty(); }
    i32 RoundScore() const { return m_score; }

    /// With a bonus the report closes a run of critical notes.
    GameMsg_C2S_SyncRoundMark Build(i32 round, std::optional<i32> critBonus = {}) const;
    /// Signs and sends the report, and begins an empty one.
    void Send(i32 round, std::optional<i32> critBonus = {});

private:
    std::vector<RankMark> m_marks;
    i32 m_score = 0;
};

} // namespace Dance
