/*
 * Decides when and how a rider's rounds are marked, in two families. Riders of real players wait
 * for the server's marks and boosts, which reach all listeners and are filtered by role. The local
 * player's AI also judges clicks, reports the result and slides the avatar sideways, but leaves
 * speed and combo to the server's echo. Automatic riders pick a level per circle, wait for the
 * circle to reach it and mark themselves without the server. Both families end in
 * RidingPlayer::ProcessMsgS2C_SyncRound.
 */
#include "client/dance/riding/riders/RidingPlayerAI.h"

#include <numeric>

#include "client/config/TableText.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/QVGameEvent.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/riding/riders/RidingPlayerKinds.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundReport.h"
#include "client/dance/track/TrackPoints.h"
#include "client/figures/minigame/QVPlayerStateMachine.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"

namespace Quovella {

// ---- Another player

void RidingPlayerAI_Remote::Init(QVPlayer& owner)
{
    m_owner = &dynamic_cast<RidingPlayer&>(owner);
    Messenger::AddListener(QVGameEvent::Event_RidingPlayerAI_OnSyncRound, {this, &RidingPlayerAI_Remote::OnSyncRound});
    Messenger::AddListener(QVGameEvent::Event_RidingPlayer_OnUseBombGas, {this, &RidingPlayerAI_Remote::OnUseBombGas});
}

void RidingPlayerAI_Remote::Update() {}
void RidingPlayerAI_Remote::Release() { m_life.End(); }
void RidingPlayerAI_Remote::OnMarked([[maybe_unused]] eNoteJudgeLevel level) {}

void RidingPlayerAI_Remote::OnSyncRound(const GameMsg_S2C_SyncRoundMark& msg)
{
    if (msg.m_nRoleID != m_owner->RoleID())
        return;
    // OnMarked runs after the rider has taken over the mark, and not at all for an invalid rank.
    if (const std::optional<eNoteJudgeLevel> level = m_owner->ProcessMsgS2C_SyncRound(msg))
        OnMarked(*level);
}

void RidingPlayerAI_Remote::OnUseBombGas(const GameMsg_S2C_UseBombGasRes& ret)
{
    if (ret.RoleID == m_owner->RoleID())
        m_owner->UseBombGas();
}

// ---- The local player

void RidingPlayerAI_Local::Init(QVPlayer& owner)
{
    // The base listeners are needed here too, because the local rider gets its speed, combo and
    // boosts through them.
    RidingPlayerAI_Remote::Init(owner);
    namespace Bus = QVGameEvent;
    Messenger::AddListener(Bus::Event_LocalRidingPlayerAI_OnHit, {this, &RidingPlayerAI_Local::DoLocalJudge});
    Messenger::AddListener(Bus::Event_RidingPlayerCircle_OnLocalJudge, {this, &RidingPlayerAI_Local::OnLocalJudgeFinished});
    Messenger::AddListener(Bus::Event_LocalRidingPlayer_UseBombGas, {this, &RidingPlayerAI_Local::UseBombGas});
}

RidingPlayer_Local& RidingPlayerAI_Local::Rider() const { return static_cast<RidingPlayer_Local&>(*m_owner); }
bool RidingPlayerAI_Local::IsMoving() const { return m_owner->StateMachine->CurrentState() == QVPlayerStateType::RideMove; }

void RidingPlayerAI_Local::DoLocalJudge(const RidingClickEvent& clickEvent)
{
    // Presses and releases both go to the track, even while the rider stands still; only the
    // sideways slide depends on moving.
    if (m_owner->Track)
        m_owner->Track->TryLocalJudge(clickEvent);
    ResetHorOffset(clickEvent);
}

void RidingPlayerAI_Local::ResetHorOffset(const RidingClickEvent& clickEvent)
{
    if (!IsMoving())
        return;
    m_isPress = clickEvent.IsDown();
    // A release keeps the target, so the avatar finishes its slide before Update sends it back.
    if (!m_isPress)
        return;
    // Two presses on opposite sides within MaxJudgeInterval count as one double press. The first
    // has already set a side as the target, and the second replaces it with the middle.
    const bool isBoth = m_lastClick && m_lastClick->IsLeft() != clickEvent.IsLeft() &&
                        clickEvent.Time - m_lastClick->Time <= RidingButtonPair::MaxJudgeInterval;
    m_horOffset = isBoth ? 0 : clickEvent.IsLeft() ? -RidingTrackCircle::CircleOffsetHor : RidingTrackCircle::CircleOffsetHor;
    // Only presses get this far, so a release between two presses does not disturb the test for a
    // double press.
    m_lastClick = clickEvent;
}

void RidingPlayerAI_Local::Update()
{
    if (!IsMoving())
        return;
    const float place = Rider().HorOffset(), step = HorMoveSpeed * Clock::Delta();
    // The exact comparison works because the clamp below returns the target itself once it is
    // within one step. A short tap therefore still reaches the side before the way back begins.
    if (place == m_horOffset && !m_isPress)
        m_horOffset = 0;
    // The avatar moves towards the target by at most one step and cannot overshoot. With a frame
    // of 0.02 s the step is 0.12, so from 0 towards 1 it gets to 0.12, and from 0.95 it lands on
    // 1.
    Rider().SetHorOffset(std::clamp(m_horOffset, place - step, place + step));
}

// The combo is still the one before this round, because it changes only with the server's echo.
void RidingPlayerAI_Local::OnLocalJudgeFinished(RidingTrackCircle* circle)
{
    const eNoteJudgeLevel level = circle->Note.judgeLevel;
    const i32 distance = Rider().Rules().Of(Dance::MusicTool::TrackPointsOf(circle->Note), level, m_owner->CurrentCombo());
    Dance::RoundReport report;
    report.Add(level, distance, {.m_nNodeType = 1, .nodeLevel = 1});
    // The round number lets the server's echo find the same circle again through Track->GetCircle.
    report.Send(circle->Round());
}

// Unlike in the dances, a Great already ends an all-perfect run.
void RidingPlayerAI_Local::OnMarked(eNoteJudgeLevel level)
{
    const eDanceResult earned = level == eNoteJudgeLevel::Perfect ? eDanceResult::AP
                                : level == eNoteJudgeLevel::Miss  ? eDanceResult::Finish
                                                                  : eDanceResult::AC;
    // The maximum keeps the result from returning to an earlier value of the enum, so a Perfect
    // after a Great does not bring AP back.
    if (Dance::ICoreGame* round = AppInterface::GetDanceModule().DanceLogic())
        round->mineDanceResult = std::max(round->mineDanceResult, earned);
}

void RidingPlayerAI_Local::UseBombGas()
{
    // This only asks the server. The gas is spent in OnUseBombGas, when the answer for this role
    // arrives.
    if (m_owner->BombGasCount() > 0)
        AppInterface::Requests<RoomRequests>().SendMsg_UseBombGas();
}

// ---- Riders that mark their own rounds

void RidingPlayerAI_Auto::Init(QVPlayer& owner) { m_owner = &dynamic_cast<RidingPlayer&>(owner); }
void RidingPlayerAI_Auto::Release() {}

void RidingPlayerAI_Auto::Update()
{
    if (!m_owner->Track)
        return;
    AutoJudge();
    // Boosting comes after judging, so gas earned by a mark in this frame is spent at once.
    m_owner->UseBombGas();
}

void RidingPlayerAI_Auto::AutoJudge()
{
    const std::vector<Ref<RidingTrackCircle>>& circles = m_owner->Track->Circles();
    // Several circles can be settled in one frame. The level is reset only when the index moves
    // on, so a circle keeps its chosen level over all the frames in which it is awaited.
    for (; m_nextCircle < circles.size(); ++m_nextCircle, m_nextLevel.reset()) {
        if (!m_nextLevel)
            m_nextLevel = NextLevel();
        // Without a level the index stays where it is, and the remaining circles are left
        // unmarked.
        if (!m_nextLevel)
            return;
        const RidingTrackCircle& circle = *circles[m_nextCircle];
        const bool isInRange = circle.IsInJudgeRange(*m_nextLevel);
        // A circle still on its way ends the search until the next frame. One that has passed
        // without being caught in its band, for example during a long frame, becomes a Miss.
        if (!isInRange && !circle.HasPassed())
            return;
        m_owner->ProcessMsgS2C_SyncRound(isInRange ? *m_nextLevel : eNoteJudgeLevel::Miss, circle.Round());
    }
}

/* static */ eNoteJudgeLevel RidingPlayerAI_Robot::RandomJudgeLevel(std::vector<i32> weights)
{
    // Short lists are filled with zeros and longer ones cut, so the index below is always a valid
    // level.
    weights.resize(static_cast<std::size_t>(eNoteJudgeLevel::Perfect) + 1);
    i32 rest = Random::Range(0, std::accumulate(weights.begin(), weights.end(), 0));
    // Each weight is taken off the draw until the rest fits into one. With the weights 10, 20, 30,
    // 40, 0 a draw of 25 leaves 15 after the first and fits into the second, which gives level 1.
    // A draw of 0 skips the loop and gives Miss.
    for (std::size_t level = 0; level < weights.size() && rest > 0; rest -= weights[level++])
        if (rest <= weights[level])
            return static_cast<eNoteJudgeLevel>(level);
    return eNoteJudgeLevel::Miss;
}

std::optional<eNoteJudgeLevel> RidingPlayerAI_Robot::NextLevel()
{
    return RandomJudgeLevel(TableText::ParseIntArray(static_cast<RidingPlayer_Robot&>(*m_owner).BossConfig->f_DetermineWeight));
}

void RidingPlayerAI_StarBoss::Init(QVPlayer& owner)
{
    RidingPlayerAI_Auto::Init(owner);
    // The levels are copied in the order of the nodes, one for each circle. The boss's controller
    // must have loaded its data by now.
    for (const Dance::BossNode& node : dynamic_cast<RidingPlayer_StarBoss&>(owner).BossCtrl().ListBossNode)
        m_queueNodes.push_back(node.judgeLevel);
}

std::optional<eNoteJudgeLevel> RidingPlayerAI_StarBoss::NextLevel()
{
    if (m_queueNodes.empty())
        return {};
    const eNoteJudgeLevel level = m_queueNodes.front();
    m_queueNodes.pop_front();
    return level;
}

} // namespace Quovella
