/*
 * Watches the background music's source and asks ClientMusicPlayer for another song when it nears
 * its end or falls silent. Update records the source's state in each frame, for
 * OnAudioDeviceChanged, but makes its decisions only in every fifth one while active. Playing and
 * paused music push m_nextTry ahead; silence lets it pass, and each attempt then doubles the wait.
 * Messages can also pause, resume or restore the music through ReplayMucicBG and RecoverBGMState.
 */
#include "client/dance/songs/BGMModule.h"

#include "client/core/UIFlag.h"
#include "client/core/events/Messenger.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SongProgress.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"
#include "engine/sound/Sound.h"

namespace BGM {

namespace {

constexpr i32 kFramesPerCheck = 5;
constexpr float kChangeBeforeEnd = 0.5f; // seconds
constexpr double kLongestSilence = 3, kLongestPatience = 60; // A round that is about to load may stop the music first.

} // namespace

void GameBGM::Start()
{
    m_life.End();
    Messenger::AddListener(MessengerEventDef::ReplayMusicBG, {this, &GameBGM::ReplayMucicBG});
    Messenger::AddListener(MessengerEventDef::RecoverBGMState, {this, &GameBGM::RecoverBGMState});
    SoundDevice::OnChanged().Add({this, &GameBGM::OnAudioDeviceChanged});
}

void GameBGM::Dispose()
{
    m_life.End();
    // Update then stops before its decisions, though it still records the source's state.
    SetActive(false);
}

void GameBGM::SetActive(bool isActive)
{
    m_isActive = isActive;
    // Zero lies before any clock time, so the next check tries at once. If silence lasts, the
    // following waits are 6, 12, 24, 48 and then 60 seconds.
    m_nextTry = 0; // The first song does not wait.
    m_patience = kLongestSilence;
}

Ref<AudioSource> GameBGM::BGMSource() const { return AudioManager::GetAudioSource(eAudioChannel::BGM); }

void GameBGM::Update()
{
    // This comes before the check for activity, so that a device change can be handled even while
    // no songs are being chosen.
    BGMSourceUpdate();
    if (!m_isActive || ++m_counter < kFramesPerCheck)
        return;
    m_counter = 0;
    const Ref<AudioSource> source = BGMSource();
    if (!source || Modules::UI::UIManager::IsUIShowing(UIFlag::ui_set_room))
        return;
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    const bool isPlayerOpen = Modules::UI::UIManager::IsUIShowing(UIFlag::ui_music_player);
    const double now = Clock::UnscaledTime();
    // A stopped source with a position above 0 counts as paused. It is treated like a playing one
    // below, so a pause by the player brings no new song.
    const bool isPaused = !source->IsPlaying() && source->Position() > 0;
    if (source->IsPlaying() || isPaused) {
        m_patience = kLongestSilence;
        // Renewed at each check, this makes the first attempt come 3 seconds after the music was
        // last seen alive.
        m_nextTry = now + m_patience;
        if (!isPaused && !isPlayerOpen && SongProgress::Now().m_left <= kChangeBeforeEnd) // The music clock counts pauses, too.
            player.RandomSongAndPlay({}, true);
        return;
    }
    if (now < m_nextTry)
        return;
    // The wait is set before the attempt, so a song that is slow to load or fails is not asked for
    // again at the next check.
    m_patience = std::min(2 * m_patience, kLongestPatience);
    m_nextTry = now + m_patience;
    // A source without a clip has not had a song yet. That one is loaded first and started by the
    // callback.
    if (!source->Clip())
        return RequestFirstSong();
    if (!isPlayerOpen)
        return player.RandomSongAndPlay({}, true);
    if (const Shared<SongItemData> next = player.SwitchBGMConfig(false)) { // The player's window keeps to its order.
        player.currSongItemData = next;
        player.PlaySelectSong();
    }
}

void GameBGM::RequestFirstSong()
{
    ClientMusicPlayer::Singleton().RandomSongAndPlay({this, &GameBGM::RefreshMusicCtrlState}, false);
}

void GameBGM::ReplayMucicBG()
{
    // This is a toggle: a playing source is paused and a silent one goes on. Without a source, a
    // first song is requested instead.
    const Ref<AudioSource> source = BGMSource();
    if (!source)
        RequestFirstSong();
    else if (source->IsPlaying())
        source->Pause();
    else
        source->Play();
}

void GameBGM::RefreshMusicCtrlState() { ClientMusicPlayer::Singleton().PlaySelectSong(); }

void GameBGM::RecoverBGMState()
{
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    if (player.currSongItemData) {
        player.ChangeBGM();
        // The position has to be set after the song was changed, since it belongs to the recorded
        // one.
        AudioManager::SetAudioTime(eAudioChannel::BGM, player.recordTime);
    }
    if (player.recordIsPlayingBGM)
        ReplayMucicBG();
}

void GameBGM::BGMSourceUpdate()
{
    // Without a source the last values stay as they were.
    if (const Ref<AudioSource> source = BGMSource()) {
        m_wasPlaying = source->IsPlaying();
        m_lastPosition = source->Position();
    }
}

void GameBGM::OnAudioDeviceChanged()
{
    // The state of the last frame tells a song that the device change has stopped from one the
    // player had paused. Only the former is started again, at most about a frame back.
    if (const Ref<AudioSource> source = BGMSource(); source && m_wasPlaying && !source->IsPlaying()) {
        source->SetPosition(m_lastPosition);
        source->Play();
    }
}

} // namespace BGM
