#pragma once
#include <set>

#include "client/protocol/room/RoomRecords.h"
#include "world/areas/dance/round/SongPlan.h"
#include "world/areas/room/model/Rooms.h"

namespace GMClient {
struct GameMsg_C2S_ChangeDropSettings;
struct GameMsg_C2S_DancingVote;
struct GameMsg_C2S_PreparingProgress;
struct GameMsg_C2S_QuitHalfway;
struct GameMsg_C2S_RequestToStart;
struct GameMsg_C2S_SyncRoundMark;
struct GameMsg_C2S_UpdateEffect;
struct GameMsg_C2S_WaitToEnd;
struct GameMsg_C2S_WaitToStart;
struct GameMsg_S2C_ChangeDropSettingsRes;
struct GameMsg_S2C_RequestToStartFail;
} // namespace GMClient

namespace World {

/// How far a rider of a race gets by its marks, on the song's clock. The clients show it, and it decides the race against a boss.
class RaceRoad {
public:
    RaceRoad();
    void Mark(eNoteJudgeLevel level, double time);
    double At(double time) const { return m_distance + m_speed * (time - m_since); }

private:
    double m_since = 0, m_distance = 0;
    float m_speed;
};

/// What one dancer has done in a round.
struct RoundDancer {
    Player* m_player = nullptr;
    ERoomTeamColor m_color{}; // The dancers of one colour are a couple.
    i32 m_score = 0;
    std::array<u16, 5> m_counts{}; // They are indexed by eNoteJudgeLevel.
    u16 m_combo = 0, m_maxCombo = 0, m_love = 0;
    std::size_t m_judged = 0;
    RaceRoad m_road;
    Dance::MusicTool::StepTally m_tally; // Only residents have one.
    std::optional<u16> m_lastRound;
};

/// A room's round: room.State<DanceRound>(). It keeps the last round until the next begins.
struct DanceRound {
    enum class Phase { None, Loading, Dancing };

    Phase m_phase = Phase::None;
    u32 m_serial = 0;
    DanceInfo m_dance; // Nothing in it is random any more.
    bool m_isForCouples = false;
    Secret<std::string> m_key;
    SongPlan m_plan;
    std::vector<RoundDancer> m_dancers; // Whoever quits is taken out.
    std::map<ERoomTeamColor, std::pair<i64, i64>> m_leftBehind; // The love and the score that quitters leave to their couple.
    std::vector<S2CRankMark> m_bossScript; // It is empty without a boss.
    std::vector<i32> m_bossScores; // What the boss has after each entry of his script.
    std::set<u32> m_persons; // They are the persons who still dance or watch.
    std::set<u32> m_awaited; // They have yet to load, or to finish the song.
    std::set<u32> m_voters;
    double m_since = 0; // The phase began then.
    double m_opening = 0; // The song sounds about so many seconds after the scene has opened.
    std::optional<i32> m_target; // The dancers win if they reach it together. It is a boss's score.
    u32 m_bonus = 0; // It is added to the persons' reports, in hundredths of a percent.
    bool m_paysGains = true; // An area that pays by its own rules clears it.

    bool IsRace() const;
    RoundDancer* Find(const Player& player); // It returns null for anybody who does not dance.
    RaceRoad BossRoad() const;
    /// Returns whether the target has been reached. In a race each rider has to be ahead of the boss at the end of the song.
    bool HasWon(const RoundDancer& dancer) const;
};

/// What a player has earned by dancing today.
struct DailyDanceGains {
    u32 m_gold = 0, m_exp = 0, m_pt = 0, m_intimacy = 0;
    FIELDS(m_gold, m_exp, m_pt, m_intimacy)
};

/// What the player wants to find after a round. It is chosen in the waiting room.
struct DropSettings {
    bool m_stars = true, m_starSign = true;
    FIELDS(m_stars, m_starSign)
};

/// Runs the rounds of all rooms, from the host's request to the results. Residents load, vote and dance along.
class DanceRounds : public Area {
public:
    void Start() override;
    void Step() override;
    void OnNewDay(Player& player) override;

    /// Starts a round of the room's dance at once, whoever is ready. Other areas start their own kinds of rounds with it.
    void Begin(GameRoom& room);
    DanceInfo Resolve(GameRoom& room); // Returns the room's dance, with a choice for all that is left to chance.
    SongPlan PlanOf(const DanceInfo& dance, bool isForCouples);
    /// Takes the energy that a drop costs. Without energy, or against the player's wish, nothing drops.
    static bool PayForDrop(Player& player, bool DropSettings::*kind);

    // Other areas add to these in their Start.
    std::vector<std::function<void(GameRoom&)>> m_beforeStart; // The host wants to start; they may refuse.
    /// The results have not been sent yet, and may be changed.
    std::vector<std::function<void(GameRoom&, std::vector<DancingResult>&)>> m_onResults;

    std::optional<GameMsg_S2C_RequestToStartFail> On(Player& player, const GameMsg_C2S_RequestToStart& request);
    GameMsg_S2C_ChangeDropSettingsRes On(Player& player, const GameMsg_C2S_ChangeDropSettings& request);
    void On(Player& player, const GameMsg_C2S_PreparingProgress& request);
    void On(Player& player, const GameMsg_C2S_WaitToStart& request);
    void On(Player& player, const GameMsg_C2S_DancingVote& request);
    void On(Player& player, const GameMsg_C2S_SyncRoundMark& request);
    void On(Player& player, const GameMsg_C2S_UpdateEffect& request);
    void On(Player& player, const GameMsg_C2S_WaitToEnd& request);
    void On(Player& player, const GameMsg_C2S_QuitHalfway& request);

private:
    /// Returns the room in which the player is in that phase of a round, or null. Some rounds have a room of their own, apart
    /// from the one that the player is in.
    GameRoom* RoomIn(const Player& player, DanceRound::Phase phase);
    /// Calls after the seconds, unless that round is over by then.
    void During(GameRoom& room, double seconds, std::function<void(GameRoom&)> call);
    void Proceed(GameRoom& room);
    void OpenScene(GameRoom& room);
    void Withdraw(GameRoom& room, Player& player);
    void DropLaggards(GameRoom& room);
    void BackToWaiting(GameRoom& room);

    // Scores and results (DanceScores.cpp)
    static void Count(DanceRound& round, RoundDancer& dancer, eNoteJudgeLevel level, u8 keys);
    static void Relay(GameRoom& room, const RoundDancer& dancer, u16 roundNumber, eNoteJudgeLevel level);
    eNoteJudgeLevel RollJudgement(u32 skill);
    void DanceAlong(GameRoom& room, std::size_t steps, u16 roundNumber);
    void ScriptBoss(GameRoom& room);
    void ScoreBoss(const GameRoom& room, DanceRound& round) const;
    void Finish(GameRoom& room);
    void Reward(const DanceRound& round, const RoundDancer& dancer, DancingResult& result);

    u32 m_lastSerial = 0;
};

} // namespace World
