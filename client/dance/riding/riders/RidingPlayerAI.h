#pragma once
#include <deque>

#include "client/dance/riding/RidingEvents.h"
#include "client/dance/riding/riders/RidingPlayer.h"

// The AI of a rider decides how its rounds are marked.

namespace Quovella {

class RidingPlayer_Local;

/// Follows the server's marks and boosts for the rider's role.
class RidingPlayerAI_Remote : public IQVPlayerAI {
public:
    void Init(QVPlayer& owner) override;
    void Update() override;
    void Release() override;

protected:
    virtual void OnMarked(eNoteJudgeLevel level);

    Ref<RidingPlayer> m_owner;

private:
    void OnSyncRound(const GameMsg_S2C_SyncRoundMark& msg);
    void OnUseBombGas(const GameMsg_S2C_UseBombGasRes& ret);
};

/// Turns the two buttons into judgements and reports them. Like everybody else, the rider moves by the server's echo.
class RidingPlayerAI_Local : public RidingPlayerAI_Remote {
public:
    static constexpr float HorMoveSpeed = 6;

    void Init(QVPlayer& owner) override;
    void Update() override;

protected:
    void OnMarked(eNoteJudgeLevel level) override;

private:
    RidingPlayer_Local& Rider() const;
    bool IsMoving() const;
    void DoLocalJudge(const RidingClickEvent& clickEvent);
    void ResetHorOffset(const RidingClickEvent& clickEvent);
    void OnLocalJudgeFinished(RidingTrackCircle* circle);
    void UseBombGas();

    std::optional<RidingClickEvent> m_lastClick; // It is the last press.
    float m_horOffset = 0; // The avatar slides to this place.
    bool m_isPress = false;
};

/// Marks each circle with a level that it has chosen beforehand, when the circle reaches that level's band.
class RidingPlayerAI_Auto : public IQVPlayerAI {
public:
    void Init(QVPlayer& owner) override;
    void Update() override;
    void Release() override;

protected:
    /// Returns the level of the next circle, or nothing if no further circle is to be marked.
    virtual std::optional<eNoteJudgeLevel> NextLevel() = 0;

    Ref<RidingPlayer> m_owner;

private:
    void AutoJudge();

    std::optional<eNoteJudgeLevel> m_nextLevel;
    std::size_t m_nextCircle = 0;
};

class RidingPlayerAI_Robot : public RidingPlayerAI_Auto {
public:
    /// Draws a level by five weights, from Miss to Perfect. Missing weights count as 0.
    static eNoteJudgeLevel RandomJudgeLevel(std::vector<i32> weights);

protected:
    std::optional<eNoteJudgeLevel> NextLevel() override;
};

class RidingPlayerAI_StarBoss : public RidingPlayerAI_Auto {
public:
    void Init(QVPlayer& owner) override;

protected:
    std::optional<eNoteJudgeLevel> NextLevel() override;

private:
    std::deque<eNoteJudgeLevel> m_queueNodes;
};

} // namespace Quovella
