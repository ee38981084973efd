/*
 * Runs a round whose notes are handled by an exchangeable play object. Loading opens the play's
 * window first and then lets the play load its own things. BeginGame starts a coroutine that opens
 * the dance window, starts the base round and then the play. From there Update drives the play
 * once a frame until it ends, and Dispose stops it before the base class clears up.
 */
#include "client/dance/round/ModeDance.h"

#include "client/dance/dancers/OtherPlayerGradeController.h"
#include "client/dance/round/RoundEnd.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"

namespace Dance {

using Modules::UI::UIManager;

Task<bool> DancePlay::Load(Ref<BaseDance>) { co_return true; }

ModeDance::ModeDance(eDanceGameMode mode, Own<DancePlay> play) : BaseDance(mode), m_play(std::move(play)) {}
ModeDance::~ModeDance() = default;

Task<> ModeDance::LoadFootEff()
{
    if (m_play->m_traits.m_hasFootEffects)
        co_await BaseDance::LoadFootEff();
}

Task<bool> ModeDance::LoadUI()
{
    const DancePlay::Traits& traits = m_play->m_traits;
    // A spectator gets this window only if the traits allow it. Without a window the play is
    // loaded at once.
    if (traits.m_window != UIFlag::none && (traits.m_isWindowForAudience || !IsAudience())) {
        co_await UIManager::OpenAsync(traits.m_window);
        if (!UIManager::GetUIWnd(traits.m_window))
            co_return false;
    }
    const bool isLoaded = co_await m_play->Load(this);
    co_return isLoaded;
}

Task<> ModeDance::LoadExtra()
{
    if (m_play->m_traits.m_coversDancers)
        co_return;
    m_grades = New<OtherPlayerGradeController>();
    co_await m_grades->Init(&m_dancers);
}

void ModeDance::BeginGame() { m_life.Run(AsynBeginGame()); }

Task<> ModeDance::ShowDanceWnd()
{
    return UIManager::OpenAsync(UIFlag::ui_dance, {.data = Type(), .hides = UIFlag::ui_dress_select});
}

Task<> ModeDance::AsynBeginGame()
{
    DeleteQuitHalfwayPlayer(); // The window ranks only those who are still there.
    if (m_isDanceEnd)
        co_return;
    co_await ShowDanceWnd();
    BaseDance::BeginGame();
    // The round can end after the first test, and a play must not begin in a round that is over.
    if (!m_isDanceEnd)
        BeginPlay();
}

void ModeDance::BeginPlay()
{
    m_isSendEndRoom = false;
    m_play->Begin(*this);
    m_isPlaying = !m_isDanceEnd;
}

void ModeDance::StopPlay()
{
    // The flag is cleared before Stop runs, so a second call does nothing.
    if (std::exchange(m_isPlaying, false))
        m_play->Stop();
}

void ModeDance::Update()
{
    BaseDance::Update();
    if (m_isPlaying)
        m_play->Update();
    // The play's own Update may have stopped it, so the flag is read again. The exchange stands
    // last, so that it marks the end only once IsEnd is true.
    if (m_isPlaying && m_play->IsEnd() && !std::exchange(m_isSendEndRoom, true))
        OnPlayEnd();
}

void ModeDance::OnPlayEnd()
{
    if (!m_isSongEnd)
        LimitWaitForServer(m_awaitingServer);
    if (!IsAudience())
        ClientRoom::Singleton().SendMsgWaitToEnd();
}

void ModeDance::Dispose()
{
    m_isDanceEnd = true;
    Loop::Guarded("stopping the notes", [this] { StopPlay(); });
    m_play->GetLife().End();
    // The grades were given the address of m_dancers, so they go before the base class disposes of
    // the round.
    m_grades.reset();
    if (m_play->m_traits.m_window != UIFlag::none)
        UIManager::HideUIWnd(m_play->m_traits.m_window);
    BaseDance::Dispose();
}

} // namespace Dance
