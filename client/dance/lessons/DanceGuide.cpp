/*
 * Runs tutorial rounds that put a lesson and an optional practice window before the song. Start
 * plays waiting music, and LoadUI opens the lesson window before the play's own UI. The lesson
 * then sends messages: one opens the practice window, another begins the song through BeginDance.
 * When the play ends, the music returns and NoviceGuide_EndDance is broadcast. The structs for the
 * modes differ in play and lesson window, and some add a listener or a loading step.
 */
#include "client/dance/lessons/DanceGuide.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/arrows/audition/AuditionDance.h"
#include "client/dance/arrows/dynamic/DynamicDance.h"
#include "client/dance/bubble/BubbleDance.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/lessons/LessonEvents.h"
#include "client/dance/lessons/UI_DancePracticeWnd.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/track/TrackDance.h"
#include "client/sound/AudioManager.h"
#include "client/sound/TweenAudioVolume.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/assets/Assets.h"
#include "engine/sound/Sound.h"

namespace Dance {

using Modules::UI::UIManager;

// The time the waiting music takes to climb from silence to its own volume after the song.
constexpr float kRiseSeconds = 4;

struct BubbleDanceGuide : DanceGuide {
    BubbleDanceGuide() : DanceGuide(eDanceGameMode::BubbleGuide, New<BubblePlay>(), UIFlag::ui_dance_bubble_guide) {}
};
SOLO_ROUND(BubbleDanceGuide, BubbleGuide)

struct AuditionDanceGuide : DanceGuide {
    AuditionDanceGuide() : DanceGuide(eDanceGameMode::AuditionGuide, New<AuditionPlay>(), UIFlag::ui_dance_audition_guide) {}
    void RegisterMessenger() override
    {
        // The two shared messages stay in use. The extra one leads to BeginDance as well, which
        // ignores a call once dancing has begun.
        DanceGuide::RegisterMessenger();
        Messenger::AddListener(MessengerEventDef::NoviceGuide_BeginAuditionDance, m_life([this] { BeginDance(); }));
    }
};
SOLO_ROUND(AuditionDanceGuide, AuditionGuide)

struct DynamicDanceGuide : DanceGuide {
    DynamicDanceGuide() : DanceGuide(eDanceGameMode::DynamicGuide, New<DynamicPlay>(), UIFlag::ui_dance_dynamic_guide) {}
};
SOLO_ROUND(DynamicDanceGuide, DynamicGuide)

struct TrackDanceGuide : DanceGuide {
    TrackDanceGuide() : DanceGuide(eDanceGameMode::TrackGuide, New<TrackPlay>(), UIFlag::ui_track_dance_guide) {}
    Task<> LoadFootEff() override { co_return; }
    Task<bool> LoadUI() override
    {
        // This round needs two windows with similar flags: ui_dance_track_guide is opened here and
        // ui_track_dance_guide by the base. If either is not there afterwards, loading reports
        // false.
        co_await UIManager::OpenAsync(UIFlag::ui_dance_track_guide);
        if (!UIManager::GetUIWnd(UIFlag::ui_dance_track_guide))
            co_return false;
        const bool hasLesson = co_await DanceGuide::LoadUI();
        co_return hasLesson;
    }
};
SOLO_ROUND(TrackDanceGuide, TrackGuide)

DanceGuide::DanceGuide(eDanceGameMode mode, Own<DancePlay> play, UIFlag lessonWindow)
    : ModeDance(mode, std::move(play)), m_lessonWindow(lessonWindow)
{
    isServerWaiting = false;
}

void DanceGuide::Start(const DanceParameter& param)
{
    // The source lives on a scene object of its own, which Dispose has to destroy. The music
    // starts before the base does, so it already plays while the round loads.
    m_audioSource = &SceneObject::Create("Bubble_dance_guide_audio").Add<AudioSource>();
    m_audioSource->SetClip(Assets::Builtin<SoundClip>("Music/creatrole"));
    AudioManager::Follow(*m_audioSource, eAudioChannel::BGM);
    m_audioSource->SetLoops(true);
    m_audioSource->Play();
    ModeDance::Start(param);
}

void DanceGuide::RegisterMessenger()
{
    Messenger::AddListener(MessengerEventDef::NoviceGuide_BeginCountDown, {this, &DanceGuide::BeginCountDown});
    Messenger::AddListener(MessengerEventDef::NoviceGuide_BeginDance, {this, &DanceGuide::BeginDance});
}

Task<bool> DanceGuide::LoadUI()
{
    co_await UIManager::OpenAsync(m_lessonWindow);
    // The awaited call gives no result here, so success is read from whether the window exists.
    // Without a lesson window nothing would send the messages that move the round on, so the
    // play's UI is not loaded either.
    if (!UIManager::GetUIWnd(m_lessonWindow))
        co_return false;
    const bool hasPlay = co_await ModeDance::LoadUI();
    co_return hasPlay;
}

void DanceGuide::SendPreparingProgress(float rate, bool) { Modules::UI::UIMessageMgr::ShowLoadingWnd(rate, true); }

void DanceGuide::SendMsgWaitToStart()
{
    m_isOpeningOver = true;
    m_awaitingServer.End(); // The player may take any time over the lesson.
    ModeDance::SendMsgWaitToStart();
}

// Beginning the round only turns the dance emotion on. The base's BeginGame is held back until
// BeginDance, because the lesson comes first.
void DanceGuide::BeginGame() { SetIsUseDanceEmotion(true); }

void DanceGuide::CameraBeginMove() { Messenger::Broadcast(MessengerEventDef::DanceCameraShowtime, Player()->ModelTrans()); }

// Running the task through m_life ties the wait for the window to this round.
void DanceGuide::BeginCountDown() { m_life.Run(ShowPracticeWnd()); }

Task<> DanceGuide::ShowPracticeWnd()
{
    const Modules::UI::OpenOptions options{
        .data = Modules::UI::UI_DancePracticeWnd::Content{m_danceParam, m_danceModel}, .previous = UIFlag::ui_dance_bubble};
    co_await UIManager::OpenAsync(UIFlag::ui_dance_practice, options);
    if (!UIManager::GetUIWnd(UIFlag::ui_dance_practice)) // Nothing else would begin the song.
        BeginDance();
}

void DanceGuide::BeginDance()
{
    // The lesson's message, the audition message and a practice window that failed to open can all
    // lead here, so a repeated call must not restart the song.
    if (m_isBeginDancing)
        return;
    if (m_audioSource)
        m_audioSource->Stop();
    // The qualified call passes over the override above, which would only set the emotion again.
    BaseDance::BeginGame();
    // The base call may find that the dance has already ended, and then no play may start.
    if (!m_isDanceEnd)
        BeginPlay();
}

void DanceGuide::OnDanceEnd()
{
    SetIsUseDanceEmotion(false);
    if (m_audioSource) { // The coach has more to say, but most players go on at once: the music comes back softly.
        TweenAudioVolume& rise = m_audioSource->Object().Add<TweenAudioVolume>();
        rise.audioSource = m_audioSource;
        rise.from = 0;
        // The goal is read before the volume is set to 0 below. In the other order the tween could
        // rise from 0 to 0 and the music would stay silent.
        rise.to = m_audioSource->m_volume;
        rise.m_duration = kRiseSeconds;
        rise.PlayForward();
        m_audioSource->SetVolume(0);
        m_audioSource->Play();
    }
    Messenger::Broadcast(MessengerEventDef::NoviceGuide_EndDance);
}

void DanceGuide::Dispose()
{
    if (m_audioSource)
        Destroy(&m_audioSource->Object());
    // The practice window is named too, since the round may be dropped while it is open.
    UIManager::HideUIWnd({m_lessonWindow, UIFlag::ui_dance_practice});
    ModeDance::Dispose();
}

} // namespace Dance
