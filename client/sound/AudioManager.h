#pragma once
#include <span>
#include <string_view>

#include "client/core/Core.h"
#include "client/core/events/Messenger.h"

ENUM(eAudioChannel, int, Sound_UI = 1, Sound_Effect, BGM)
ENUM(eUISoundType, int, common, begin)
enum class eDanceGameMode : i32;

namespace engine {
class AudioSource;
class SceneObject;
class SoundClip;
} // namespace engine

namespace Common {

class AudioAssetItem;

/// Plays music and sounds on three channels, caches them by name and tells the time of the music. While music plays, a
/// sound that has a key is played in the key of the music. Music that is stopped dies away.
/// The cache owns the items that it hands to callbacks: keep one as a Ref.
class AudioManager {
public:
    static constexpr std::string_view m_BGM = "BGM", m_SoundUI = "SoundUI", m_SoundEF = "SoundEF"; // keys of the volumes
    static constexpr double kLeadIn = 1; // seconds between a song's request and its first sample

    static void Init(SceneObject* parent = nullptr);
    static void Dispose(); // stops everything and empties the cache; the sources stay
    static Ref<AudioSource> GetAudioSource(eAudioChannel channel); // the channel's main source; none before Init

    static float GetAudioVolume(eAudioChannel channel); // as stored
    static void SetAudioVol(eAudioChannel channel, float value); // stores and applies
    static void SetAudioVolume(eAudioChannel channel, float value); // only applies

    /// For a sound that plays outside the channels: from now on it has this channel's volume.
    static void Follow(AudioSource& source, eAudioChannel channel);

    /// Plays at once on the channel's main source, without touching the music clock.
    static void PlayAudio(const Shared<const SoundClip>& clip, eAudioChannel channel);
    /// The callback runs just before playing, and only if the sound had to be loaded. A song starts after the lead-in.
    static void PlayAudio(std::string_view name, eAudioChannel channel, Callback<AudioAssetItem&> callback = {});
    /// The caller ends the sound with SetLoops(false) and Stop() on the source.
    static Ref<AudioSource> PlayLoopEffAudio(std::string_view name);
    /// onItem runs at once. onLoaded runs when the load has ended, also after a failure: check the item there.
    static void PreLoadAudio(
        std::string_view subFolder, std::string_view name, Callback<> onLoaded = {}, Callback<AudioAssetItem&> onItem = {});
    static void ChangeBGMAudio(std::string_view name); // puts a cached song in place without starting it
    static void FadePlayBGMAudio(std::string_view name); // fades over to a cached song

    static void Stop(eAudioChannel channel);
    static void StopAll();
    static void PauseBGM();
    static void RePlayBGM();

    /// For BGM this is the music clock: from -1 to 0 in the lead-in, then the seconds since the song began, pauses
    /// included. While the music does not play it is the source's position.
    static float GetAudioTime(eAudioChannel channel);
    static void SetAudioTime(eAudioChannel channel, float time);

    static void DeleteAudio(std::string_view name);
    static void ClearSongSource(Ref<AudioAssetItem> item);

    // Hit sounds, which play on the device's low-latency voices.
    static void MakePool();
    static void InitAndroidAudio(eDanceGameMode mode);
    static void InitAndroidAudio(std::string_view name);
    static void InitAndroidAudio(std::span<const std::string_view> names);
    static void LoadAndPlayAndroidAudio(std::string_view name, eAudioChannel channel);
    static void PlayAndroidAudio(std::string_view name, eAudioChannel channel); // nothing unless it is loaded
    static void DeleteAndroidAudio(std::string_view name);
    static void DeleteAllAndroidAudio();

    static void OnPlayUIButtonSound(eUISoundType type);
};

} // namespace Common

enum class eUISoundType : int;

namespace MessengerEventDef {

inline constexpr Event<eUISoundType> PlayUIButtonSound{"PlayUIButtonSound"};

} // namespace MessengerEventDef
