/*
 * Starts, steps and ends the one dance round that may run at a time. A mode is looked up among the
 * registered round kinds, whose entry makes the object that m_danceLogic then owns. Other calls
 * pass through to that round. FinishDance and DropDance share End, which disposes of the round,
 * retires it and leads on only for the former.
 */
#include "client/dance/round/DanceModule.h"

#include "client/dance/charts/JudgeWindows.h"
#include "client/role/room/ClientRoom.h"
#include "engine/scene/Loop.h"

// The linker defines these two symbols as the bounds of the dance_rounds section, so a new round
// needs no change here.
extern "C" const Dance::RoundKind __start_dance_rounds[], __stop_dance_rounds[];

namespace Dance {

namespace {

/// Returns null for a mode without a round class.
const RoundKind* KindOf(eDanceGameMode mode)
{
    const std::span<const RoundKind> kinds(__start_dance_rounds, __stop_dance_rounds);
    const auto kind = std::ranges::find(kinds, mode, &RoundKind::m_mode);
    return kind == kinds.end() ? nullptr : &*kind;
}

} // namespace

void ICoreGame::NoteJudged(eNoteJudgeLevel level)
{
    // Later results in the enum are worse, so max never improves one: after a miss the result
    // stays Finish.
    if (level == eNoteJudgeLevel::Miss)
        mineDanceResult = std::max(mineDanceResult, eDanceResult::Finish);
    else if (level < eNoteJudgeLevel::Great)
        mineDanceResult = std::max(mineDanceResult, eDanceResult::AC);
}

bool DanceModule::IsOnlySolo(eDanceGameMode mode)
{
    const RoundKind* kind = KindOf(mode);
    return kind && !kind->m_isForRooms;
}

void DanceModule::StartDance(eDanceGameMode mode, const DanceParameter& param)
{
    if (const RoundKind* kind = KindOf(mode))
        return StartDance(Own<ICoreGame>(kind->m_make()), param);

    Log::Error("the dance mode {0} has no round, so none starts", static_cast<i32>(mode));
    ClientRoom& rooms = ClientRoom::Singleton();
    if (rooms.CurrRoomInfo().isInRoom && !m_danceLogic) {
        ClientRoom::SendMsgQuitHalfway();
        rooms.GoBackWaiRoom();
    }
}

void DanceModule::StartDance(Own<ICoreGame> round, const DanceParameter& param)
{
    if (m_danceLogic) {
        Log::Warning("a round starts while another still runs, so the older one ends");
        // Dropping skips LeadOn, whose screen would get in the way of the new round.
        DropDance();
    }
    m_danceLogic = std::move(round);
    m_danceLogic->Start(param);
}

void DanceModule::FinishDance() { End(true); }
void DanceModule::DropDance() { End(false); }

void DanceModule::End(bool leadsOn)
{
    // Dispose may lead back here, and the flag stops a second ending.
    if (!m_danceLogic || m_isEnding)
        return;
    // The reference outlives the move below, because a retired round is kept until the end of the
    // frame.
    ICoreGame& round = *m_danceLogic;
    m_isEnding = true;
    round.GetLife().End();
    Loop::Guarded("ending a dance round", [&] { round.Dispose(); });
    Retire(std::move(m_danceLogic));
    m_isEnding = false;
    if (!leadsOn)
        return;
    if (round.isServerWaiting)
        ClientRoom::SendMsgQuitHalfway();
    // By now m_danceLogic is given up, so LeadOn may start another round.
    round.LeadOn();
}

i32 DanceModule::DancerCount() const { return m_danceLogic ? m_danceLogic->DanceCount() : 0; }
bool DanceModule::IsDanceEnd() const { return !m_danceLogic || m_isEnding; }
float DanceModule::DanceMusicTime() const { return m_danceLogic ? m_danceLogic->DanceMusicTime() : 0; }

Vec3 DanceModule::GetPlayerPosByScreenPoint(i32 pos) const
{
    return m_danceLogic ? m_danceLogic->GetPlayerPosByScreenPoint(pos) : Vec3(0);
}

void DanceModule::ShowStage(bool state)
{
    if (m_danceLogic)
        m_danceLogic->ShowStage(state);
}

void DanceModule::EnableCameraMove(bool enable)
{
    if (m_danceLogic)
        m_danceLogic->EnableCameraMove(enable);
}

void DanceModule::BeginShowTime()
{
    if (m_danceLogic)
        m_danceLogic->BeginShowTime();
}

void DanceModule::QuitShowTime()
{
    if (m_danceLogic)
        m_danceLogic->QuitShowTime();
}

void DanceModule::Update()
{
    if (m_danceLogic)
        m_danceLogic->Update();
}

} // namespace Dance
