/*
 * Keeps the sounds of the client in one AudioState and plays them in two ways. Songs and ordinary
 * sounds are AudioAssetItems in a cache: PlayAudio finds or loads one, then PlayClip puts it on a
 * source of its channel. Hit sounds are bare clips in a sample pool and go straight to the device,
 * without a source. Init has to run before sources exist; until then, calls that need one do
 * nothing. The music has a single source and a start time on the device's clock, from which
 * GetAudioTime tells the position while it plays.
 */
#include "client/sound/AudioManager.h"

#include <cmath>
#include <set>

#include "client/assets/AssetItems.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/events/Messenger.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/TweenAudioVolume.h"
#include "client/sound/UI_Sound.h"
#include "client/ui/widgets/UICheckBox.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIDropDown.h"

namespace Common {

namespace {

// Used for a channel whose volume has not been stored yet.
constexpr float kDefaultVolume = 0.8f;
// This is the dying away of stopped music and also each half of a cross-fade, so fading from one
// song to the next takes twice as long, one second.
constexpr float kFadeSeconds = 0.5f;
constexpr int kSemitones = 12, kMostDown = 5; // An octave has so many, and a sound is moved at most so many down, or one more up.
constexpr std::string_view kSampleFolder = "audio/androideffect/";

// One row for each pair of mode and sound, so a mode may have many rows. A mode without a row
// loads nothing in InitAndroidAudio.
constexpr std::pair<eDanceGameMode, std::string_view> kHitSounds[] = {
    {eDanceGameMode::Bubble, AudioDefine::Effect_SingleNote_Critical},
    {eDanceGameMode::Bubble, AudioDefine::Effect_SingleNote_Normal},
    {eDanceGameMode::Bubble, AudioDefine::Effect_LongNote_Critical},
    {eDanceGameMode::Bubble, AudioDefine::Effect_LongNote_Normal},
    {eDanceGameMode::Bubble, AudioDefine::Effect_LongNote_NormalEnd},
    {eDanceGameMode::Bubble, AudioDefine::Effect_LongNote_CriticalEnd},
    {eDanceGameMode::Bubble, AudioDefine::Effect_SingleNote_Perfect},
    {eDanceGameMode::Bubble, AudioDefine::Effect_SingleNote_Critical_Perfect},
    {eDanceGameMode::Audition, AudioDefine::Effect_Au_Hit},
    {eDanceGameMode::Audition, AudioDefine::Effect_WrongKey},
    {eDanceGameMode::Dynamic, AudioDefine::Effect_Dyn_Hit},
    {eDanceGameMode::Dynamic, AudioDefine::Effect_WrongKey},
    {eDanceGameMode::VOS, AudioDefine::Effect_VOS_Single_Normal},
    {eDanceGameMode::VOS, AudioDefine::Effect_VOS_Single_Critical},
    {eDanceGameMode::VOS, AudioDefine::Effect_VOS_Slider_Normal},
    {eDanceGameMode::VOS, AudioDefine::Effect_VOS_Slider_Critical},
    {eDanceGameMode::VOS, AudioDefine::Effect_VOS_Long_Normal},
    {eDanceGameMode::VOS, AudioDefine::Effect_VOS_Long_Critical},
    {eDanceGameMode::RoomDanceTaiko, AudioDefine::Effect_Taiko_Red},
    {eDanceGameMode::RoomDanceTaiko, AudioDefine::Effect_Taiko_Blue},
};

// The list of sources grows when all of them are busy and is emptied only by Init. Stop reaches
// these sources but not the followers, which merely share the volume.
struct AudioChannel {
    std::string_view m_sourceName;
    std::string_view m_volumeKey;
    std::vector<Ref<AudioSource>> m_sources; // the main source comes first
    std::vector<Ref<AudioSource>> m_followers; // They have its volume, and play what their owners want.
};

using SamplePool = std::map<std::string, Shared<Load<SoundClip>>, std::less<>>;

struct AudioState : Owner {
    Ref<SceneObject> m_root;
    AudioChannel m_ui{"uiSound", AudioManager::m_SoundUI};
    AudioChannel m_effect{"effectSound", AudioManager::m_SoundEF};
    AudioChannel m_music{"bgmSound", AudioManager::m_BGM};
    // An item may be in here while its load is running or after it has failed; Loaded() tells
    // whether it can be played.
    std::map<std::string, Own<AudioAssetItem>, std::less<>> m_cache;
    std::optional<SamplePool> m_samples;
    // The device time at which the song is at its position 0. It lies in the future during the
    // lead-in.
    double m_trackBGMStartTime = 0;
    std::string m_wantedSong; // Of several songs that are still loading, only this one may start.
    std::set<std::string, std::less<>> m_begun; // the sounds of the frame
    i64 m_frame = -1;
    bool m_clicksByItself = false; // what was touched last

    /// The same sound twice at once would only be heard as a louder one.
    bool HasBegunInFrame(std::string_view name)
    {
        // The exchange stores the current frame and yields the previous one, so the first question
        // of a new frame forgets the names of the old.
        if (std::exchange(m_frame, Clock::Frame()) != Clock::Frame())
            m_begun.clear();
        // Asking also marks the name as begun, so ask only when the sound is really about to play.
        // Clips and samples share this set.
        return !m_begun.emplace(name).second;
    }

    // Gives null for a value that is none of the three channels. KnownOrEffect turns that case
    // into the effect channel.
    AudioChannel* Known(eAudioChannel channel)
    {
        return channel == eAudioChannel::Sound_UI       ? &m_ui
               : channel == eAudioChannel::Sound_Effect ? &m_effect
               : channel == eAudioChannel::BGM          ? &m_music
                                                        : nullptr;
    }
    AudioChannel& KnownOrEffect(eAudioChannel channel) { return Known(channel) ? *Known(channel) : m_effect; }

    Ref<AudioSource> AddSource(AudioChannel& channel, float volume)
    {
        const std::size_t count = channel.m_sources.size();
        // The main source has the plain name and later ones a number: "uiSound", then "uiSounds1",
        // "uiSounds2".
        const std::string name = count == 0 ? std::string(channel.m_sourceName) : Format("{0}s{1}", channel.m_sourceName, count);
        AudioSource& source = SceneObject::Create(name, &*m_root).Add<AudioSource>();
        source.SetVolume(volume);
        return channel.m_sources.emplace_back(&source);
    }

    /// A source that is set to loop belongs to its caller, also while its sound is still loading.
    Ref<AudioSource> FreeSource(AudioChannel& channel)
    {
        if (!m_root)
            return {};
        // Sources are reused before a new one is made, so a channel has no more of them than it
        // once needed at the same time.
        for (const Ref<AudioSource>& source : channel.m_sources)
            if (!source->IsPlaying() && !source->m_loops)
                return source;
        // The volume comes from the main source and not from the preferences, because
        // SetAudioVolume may have applied one that was never stored.
        return AddSource(channel, channel.m_sources.front()->m_volume);
    }

    // Null means unknown, still loading or failed alike. Callers answer it with Replace(), so a
    // second request during a load begins a new item.
    AudioAssetItem* Loaded(std::string_view name)
    {
        const auto found = m_cache.find(name);
        return found != m_cache.end() && found->second->Clip() ? found->second.get() : nullptr;
    }

    AudioAssetItem& Replace(std::string_view subFolder, std::string_view name)
    {
        // An old item of this name has to leave by way of Destroy and Retire, which a mere
        // assignment to its map entry would skip.
        AudioManager::DeleteAudio(name);
        return *(m_cache[std::string(name)] = New<AudioAssetItem>(subFolder, name));
    }

    Load<SoundClip>& Sample(std::string_view name)
    {
        AudioManager::MakePool();
        Shared<Load<SoundClip>>& load = (*m_samples)[std::string(name)];
        // A new entry is null and needs a load. A load that ended without an asset is tried again,
        // while one that is running or has succeeded is shared.
        if (!load || (load->IsDone() && !load->Asset()))
            load = Assets::Begin<SoundClip>(AssetAddress(Format("{0}{1}", kSampleFolder, name)));
        return *load;
    }
};

AudioState& Audio() { return Single<AudioState>(); }
Ref<AudioSource> MusicSource() { return AudioManager::GetAudioSource(eAudioChannel::BGM); }

float SpeedInKeyOfMusic(const SoundClip& clip)
{
    const Ref<AudioSource> music = MusicSource();
    // Without playing music, or if either clip has no key, the sound keeps its own speed.
    const std::optional<int> from = clip.Key(), to = music && music->IsPlaying() ? music->Clip()->Key() : std::nullopt;
    if (!from || !to)
        return 1;
    // Picks the nearer way round the octave, from 5 down to 6 up. With keys from 0 to 11, going
    // from 0 to 7 gives 24 % 12 - 5 = -5, and from 0 to 6 gives 23 % 12 - 5 = 6. Adding kSemitones
    // keeps the left side of % from being negative.
    const int up = (*to - *from + kSemitones + kMostDown) % kSemitones - kMostDown;
    // Twelve semitones double the speed, so 6 up gives about 1.41 and 5 down about 0.75.
    return std::exp2(static_cast<float>(up) / kSemitones);
}

void Restart(AudioSource& source, const Shared<const SoundClip>& clip)
{
    source.Stop();
    source.SetClip(clip);
    // The clip is set before this line, so music that is restarted can at most be compared with
    // itself, which gives 0 semitones and speed 1. A null clip has no key to ask for.
    source.m_speed = clip ? SpeedInKeyOfMusic(*clip) : 1;
    source.Play();
}

/// Ends a cross-fade where it is and gives the music its volume back.
void CancelFade()
{
    const Ref<AudioSource> source = MusicSource();
    if (TweenAudioVolume* fade = source ? source->Object().Get<TweenAudioVolume>() : nullptr; fade && fade->IsEnabled()) {
        // The callback goes first, so that no later step can start the song to which the fade was
        // leading.
        fade->m_onFinished.Clear();
        fade->SetEnabled(false);
        fade->SetFactor(0);
        // During a fade the source has a volume in between; the resting one is kept in the tween's
        // from.
        source->SetVolume(fade->from);
    }
}

// The clip must not be null. Sounds take any free source and may overlap, while a song replaces
// the one before it and is scheduled ahead.
void PlayClip(const Shared<const SoundClip>& clip, eAudioChannel channel)
{
    if (channel != eAudioChannel::BGM) {
        if (Audio().HasBegunInFrame(clip->Name()))
            return;
        if (const Ref<AudioSource> source = Audio().FreeSource(Audio().KnownOrEffect(channel)))
            Restart(*source, clip);
    } else if (const Ref<AudioSource> source = MusicSource()) {
        CancelFade();
        // With a lead-in of 1, a request at device time 50 sets 51, and at 50.4 the music clock
        // reads -0.6. PlayAt gets the same value, so the clock reaches 0 with the first sample.
        Audio().m_trackBGMStartTime = SoundDevice::Time() + AudioManager::kLeadIn;
        source->Stop();
        source->SetClip(clip);
        source->PlayAt(Audio().m_trackBGMStartTime);
    }
}

/// What answers a click sounds without a UI_Sound, unless it is a button: the keys of a dance have sounds of their own. What only
/// keeps touches from others is silent.
bool ClicksByItself(const SceneObject& object)
{
    if (object.Get<UI_Sound>() || object.Get<UIButton>())
        return false;
    const UIEventListener* listener = object.Get<UIEventListener>();
    return (listener && listener->m_onClick) || object.Get<UIToggle>() || object.Get<UICheckBox>() || object.Get<UIDropDown>();
}

} // namespace

// Calling it again does nothing while the root lives. If the root has ended, the sources are built
// anew.
void AudioManager::Init(SceneObject* parent)
{
    AudioState& audio = Audio();
    if (audio.m_root)
        return;
    audio.m_root = &SceneObject::Create("Audio", parent);
    audio.m_root->KeepOnSceneLoad();
    for (const eAudioChannel channel : {eAudioChannel::Sound_UI, eAudioChannel::Sound_Effect, eAudioChannel::BGM}) {
        // References to the sources of an earlier root would be dead, and front() has to be the
        // new main source.
        audio.Known(channel)->m_sources.clear();
        audio.AddSource(*audio.Known(channel), GetAudioVolume(channel));
    }
    MusicSource()->m_fadeOut = kFadeSeconds;
    // The listeners are tied to the life of the root, so a later Init with a new root does not
    // make each click sound twice.
    Messenger::AddListener(
        MessengerEventDef::PlayUIButtonSound, audio.m_root->GetLife()([](eUISoundType type) { OnPlayUIButtonSound(type); }));
    // A click may end the object that it touches, so the release before it has to tell.
    UITouches::OnPress().Add(audio.m_root->GetLife()(
        [](SceneObject* touched, bool isDown) { Audio().m_clicksByItself = !isDown && touched && ClicksByItself(*touched); }));
    UITouches::OnClick().Add(audio.m_root->GetLife()([] {
        if (Audio().m_clicksByItself)
            Messenger::Broadcast(MessengerEventDef::PlayUIButtonSound, eUISoundType::common);
    }));
}

void AudioManager::Dispose()
{
    StopAll();
    // DeleteAudio erases the entry, so the loop takes the first one again each time. The key is
    // copied because it lives in the map node that is erased.
    while (!Audio().m_cache.empty())
        DeleteAudio(std::string(Audio().m_cache.begin()->first));
    if (const Ref<AudioSource> source = MusicSource())
        source->SetClip(nullptr); // The background music starts again on an empty channel.
    DeleteAllAndroidAudio();
}

Ref<AudioSource> AudioManager::GetAudioSource(eAudioChannel channel)
{
    const AudioChannel* known = Audio().Known(channel);
    return known && !known->m_sources.empty() ? known->m_sources.front() : Ref<AudioSource>();
}

float AudioManager::GetAudioVolume(eAudioChannel channel)
{
    const AudioChannel* known = Audio().Known(channel);
    return known ? Preferences::GetFloat(known->m_volumeKey, kDefaultVolume) : 1;
}

void AudioManager::SetAudioVol(eAudioChannel channel, float value)
{
    if (const AudioChannel* known = Audio().Known(channel))
        Preferences::SetFloat(known->m_volumeKey, value);
    SetAudioVolume(channel, value);
}

void AudioManager::SetAudioVolume(eAudioChannel channel, float value)
{
    if (!Audio().m_root)
        return;
    AudioChannel& changed = Audio().KnownOrEffect(channel);
    // Followers belong to others and may have ended, so the dead ones are dropped before the loop
    // uses the rest.
    std::erase_if(changed.m_followers, [](const Ref<AudioSource>& source) { return !source; });
    for (const Ref<AudioSource>& source : changed.m_followers)
        source->SetVolume(value);
    for (const Ref<AudioSource>& source : changed.m_sources) {
        source->SetVolume(value);
        // A running fade computes the volume from its from, so without this its next step would
        // bring the old volume back.
        if (TweenAudioVolume* fade = source->Object().Get<TweenAudioVolume>())
            fade->from = source->m_volume;
    }
}

void AudioManager::Follow(AudioSource& source, eAudioChannel channel)
{
    // Only a reference is kept; the source still belongs to the caller, who also has to stop it.
    Audio().KnownOrEffect(channel).m_followers.emplace_back(&source);
    source.SetVolume(GetAudioVolume(channel));
    if (channel == eAudioChannel::BGM)
        source.m_fadeOut = kFadeSeconds;
}

void AudioManager::PlayAudio(const Shared<const SoundClip>& clip, eAudioChannel channel)
{
    // Whatever the main source was playing is cut off, even if other sources of the channel are
    // free.
    if (const Ref<AudioSource> source = GetAudioSource(channel))
        Restart(*source, clip);
}

void AudioManager::PlayAudio(std::string_view name, eAudioChannel channel, Callback<AudioAssetItem&> callback)
{
    const bool isSong = channel == eAudioChannel::BGM;
    // Noted also for a cached song. If A is still loading and B is then asked for, B plays, and A
    // finds another name here when its load ends and stays silent.
    if (isSong)
        Audio().m_wantedSong = name;
    if (const AudioAssetItem* item = Audio().Loaded(name))
        return PlayClip(item->Clip(), channel);

    AudioAssetItem& item = Audio().Replace(isSong ? AudioAssetHelp::SubFolder_Music : AudioAssetHelp::SubFolder_Effect, name);
    item.Load(item.GetLife()([&item, channel, isSong, callback] {
        const Shared<const SoundClip> clip = item.Clip();
        // After a failed load, or for a song that is no longer wanted, the callback does not run
        // either.
        if (!clip || (isSong && Audio().m_wantedSong != item.Name()))
            return;
        callback(item);
        PlayClip(clip, channel);
    }));
}

Ref<AudioSource> AudioManager::PlayLoopEffAudio(std::string_view name)
{
    const Ref<AudioSource> source = Audio().FreeSource(Audio().m_effect);
    if (!source)
        return {};
    // Set before the clip is there, so that FreeSource does not give this silent source to another
    // sound during the load.
    source->SetLoops(true);
    if (const AudioAssetItem* item = Audio().Loaded(name)) {
        Restart(*source, item->Clip());
        return source;
    }
    AudioAssetItem& item = Audio().Replace(AudioAssetHelp::SubFolder_Effect, name);
    item.Load(item.GetLife()([&item, source] {
        if (source && source->m_loops) // The caller may have ended the sound meanwhile.
            Restart(*source, item.Clip());
    }));
    return source;
}

void AudioManager::PreLoadAudio(
    std::string_view subFolder, std::string_view name, Callback<> onLoaded, Callback<AudioAssetItem&> onItem)
{
    if (AudioAssetItem* item = Audio().Loaded(name)) {
        onItem(*item);
        onLoaded();
        return;
    }
    // onItem may delete the item, so a Ref is held and tested afterwards. In that case nothing is
    // loaded and onLoaded does not run.
    const Ref<AudioAssetItem> item = &Audio().Replace(subFolder, name);
    onItem(*item);
    if (item)
        item->Load(std::move(onLoaded));
}

void AudioManager::ChangeBGMAudio(std::string_view name)
{
    const AudioAssetItem* item = Audio().Loaded(name);
    if (const Ref<AudioSource> source = MusicSource(); source && item)
        source->SetClip(item->Clip());
}

void AudioManager::FadePlayBGMAudio(std::string_view name)
{
    const AudioAssetItem* item = Audio().Loaded(name);
    const Ref<AudioSource> source = MusicSource();
    if (!item || !source)
        return;
    TweenAudioVolume* fade = source->Object().Get<TweenAudioVolume>();
    const bool isFading = fade && fade->IsEnabled();
    if (!fade)
        fade = &source->Object().Add<TweenAudioVolume>();
    // A fade that is under way has already lowered the volume, say from 0.8 to 0.3. Taking 0.3 as
    // the start would leave the music that quiet for good.
    if (!isFading)
        fade->from = source->m_volume;
    fade->audioSource = source;
    fade->to = 0;
    fade->m_duration = kFadeSeconds;
    // Runs at volume 0: the new song starts at once, without a lead-in, and the tween goes back
    // up. The callback is then cleared, or the end of the way up would start the song again. The
    // clip is captured, so the cached item may go during the fade.
    fade->m_onFinished.Set(fade->GetLife()([fade, clip = item->Clip()] {
        Restart(*fade->audioSource, clip);
        fade->PlayReverse();
        fade->m_onFinished.Clear();
    }));
    fade->PlayForward();
}

void AudioManager::Stop(eAudioChannel channel)
{
    if (!Audio().m_root)
        return;
    AudioChannel& stopped = Audio().KnownOrEffect(channel);
    if (&stopped == &Audio().m_music) {
        // A song that is still loading would otherwise start after the stop.
        Audio().m_wantedSong.clear();
        CancelFade();
    }
    for (const Ref<AudioSource>& source : stopped.m_sources) {
        source->Stop();
        // This gives the looping sources back to FreeSource, and a loop whose sound is still
        // loading will not start.
        if (&stopped == &Audio().m_effect)
            source->SetLoops(false);
    }
}

void AudioManager::StopAll()
{
    for (const eAudioChannel channel : {eAudioChannel::BGM, eAudioChannel::Sound_Effect, eAudioChannel::Sound_UI})
        Stop(channel);
}

void AudioManager::PauseBGM()
{
    // The start time stays as it is, so the music clock runs on through the pause.
    if (const Ref<AudioSource> source = MusicSource())
        source->Pause();
}

void AudioManager::RePlayBGM()
{
    // Calling Play on music that is already playing is avoided. It starts whatever clip is in
    // place, such as one from ChangeBGMAudio.
    if (const Ref<AudioSource> source = MusicSource(); source && !source->IsPlaying())
        source->Play();
}

float AudioManager::GetAudioTime(eAudioChannel channel)
{
    const Ref<AudioSource> source = GetAudioSource(channel);
    if (!source)
        return 0;
    // The device's clock can go below zero in the lead-in, which a position in the clip cannot
    // express.
    const bool isMusicPlaying = channel == eAudioChannel::BGM && source->IsPlaying();
    return static_cast<float>(isMusicPlaying ? SoundDevice::Time() - Audio().m_trackBGMStartTime : source->Position());
}

void AudioManager::SetAudioTime(eAudioChannel channel, float time)
{
    const Ref<AudioSource> source = MusicSource();
    if (channel != eAudioChannel::BGM || !source || !source->Clip())
        return;
    // Times outside the song are brought to its ends: in a song of 180 seconds, 200 becomes 180
    // and -1 becomes 0.
    const double position = time > 0 ? std::min<double>(time, source->Clip()->Length()) : 0;
    source->SetPosition(position);
    // Moves the start so that the clock agrees with the new position: at device time 100, position
    // 30 gives 70, and 100 - 70 is 30 again.
    Audio().m_trackBGMStartTime = SoundDevice::Time() - position;
}

void AudioManager::DeleteAudio(std::string_view name)
{
    const auto found = Audio().m_cache.find(name);
    if (found == Audio().m_cache.end())
        return;
    // The item leaves the cache before Destroy, so a lookup during Destroy no longer finds it.
    // Retire then takes over the ownership.
    Own<AudioAssetItem> item = std::move(found->second);
    Audio().m_cache.erase(found);
    item->Destroy();
    Retire(std::move(item));
}

void AudioManager::ClearSongSource(Ref<AudioAssetItem> item)
{
    if (!item)
        return;
    const auto found = Audio().m_cache.find(item->Name());
    // The name may belong to a newer item by now, so the pointers are compared. Deleting by name
    // alone would take the wrong one.
    if (found != Audio().m_cache.end() && found->second.get() == &*item)
        DeleteAudio(item->Name());
    else
        item->Destroy();
}

void AudioManager::MakePool()
{
    if (!Audio().m_samples)
        Audio().m_samples.emplace();
}

void AudioManager::InitAndroidAudio(eDanceGameMode mode)
{
    MakePool();
    for (const auto& [modeOfSound, name] : kHitSounds)
        if (modeOfSound == mode)
            InitAndroidAudio(name);
}

// Only starts the load, or joins one that exists; playing is left to PlayAndroidAudio.
void AudioManager::InitAndroidAudio(std::string_view name) { Audio().Sample(name); }

void AudioManager::InitAndroidAudio(std::span<const std::string_view> names)
{
    for (const std::string_view name : names)
        InitAndroidAudio(name);
}

void AudioManager::LoadAndPlayAndroidAudio(std::string_view name, eAudioChannel channel)
{
    // The name is copied, since the caller's text may be gone when the load ends. After a failed
    // load PlayAndroidAudio finds no asset and stays silent.
    Audio().Sample(name).OnDone(Audio().GetLife()([name = std::string(name), channel] { PlayAndroidAudio(name, channel); }));
}

void AudioManager::PlayAndroidAudio(std::string_view name, eAudioChannel channel)
{
    const std::optional<SamplePool>& samples = Audio().m_samples;
    // HasBegunInFrame comes last because it marks the name: a sample that is not loaded must not
    // count as begun.
    if (!samples || !samples->contains(name) || !samples->find(name)->second->Asset() || Audio().HasBegunInFrame(name))
        return;
    const Ref<AudioSource> source = channel == eAudioChannel::BGM ? Ref<AudioSource>() : GetAudioSource(channel);
    // No source takes part, so the sample is not moved to the key of the music. For BGM, or
    // without a source, its volume is 1.
    SoundDevice::PlayNow(samples->find(name)->second->Asset(), source ? source->m_volume : 1);
}

void AudioManager::DeleteAndroidAudio(std::string_view name)
{
    std::optional<SamplePool>& samples = Audio().m_samples;
    // The entry is taken out first, and the extracted node keeps the load alive until Release has
    // returned.
    if (samples && samples->contains(name))
        samples->extract(samples->find(name)).mapped()->Release();
}

void AudioManager::DeleteAllAndroidAudio()
{
    // The pool is emptied before the releases begin. Without a pool the loop runs over an empty
    // one, and the next Sample() makes a new pool.
    for (const auto& [name, load] : std::exchange(Audio().m_samples, {}).value_or(SamplePool()))
        load->Release();
}

void AudioManager::OnPlayUIButtonSound(eUISoundType type)
{
    // The common click uses the quick device voices and is loaded at its first use. Other types
    // make no sound.
    if (type == eUISoundType::begin)
        PlayAudio(AudioDefine::Effect_UI_Begin, eAudioChannel::Sound_UI);
    else if (type == eUISoundType::common)
        LoadAndPlayAndroidAudio(AudioDefine::Effect_UI_Common, eAudioChannel::Sound_UI);
}

} // namespace Common
