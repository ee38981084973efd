#pragma once
#include "engine/assets/Assets.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class SoundStream;
class Voice;

/// A sound: Ogg Vorbis, decoded while it plays when it is long, or WAV.
class SoundClip {
public:
    virtual ~SoundClip() = default;
    virtual const std::string& Name() const = 0;
    virtual double Length() const = 0; // seconds
    virtual int SampleRate() const = 0;
    /// The major key that has its notes, from 0 for C to 11 for B, if the file's tag INITIALKEY names a key, such as "F#m".
    virtual std::optional<int> Key() const { return std::nullopt; }
    virtual std::unique_ptr<SoundStream> Open() const = 0; // its samples, for the mixer
    static Shared<const SoundClip> Decode(std::string name, std::string_view bytes); // null when it is no sound
};

/// The sound device. Its clock counts the samples played; without a device it runs on by real time.
class SoundDevice {
public:
    static double Time(); // seconds, exact to a sample
    static double BufferLength(); // how far a sound that starts now lies ahead
    static bool IsReal();
    static void SetVolume(float volume); // of everything
    static void SetPaused(bool paused); // the clock stands still too

    /// For runs that step frames by hand: nothing is heard or decoded, and the clock advances exactly with the frames'
    /// unscaled time. After a change the clock carries on, but a sound that is playing may jump.
    static void FollowFrames(bool follows);

    /// The system has gained or lost an output. If that concerns us, the default output is opened anew; the clock and
    /// all sounds carry on from where they were.
    static void OnOutputsChanged(bool isAdded);
    static Signal<bool>& OnChanged(); // after such a change; the flag says that the device itself is another one

    /// Short sounds at once, on one of 16 voices; the oldest gives way. For hits that must not come late.
    static void PlayNow(const Shared<const SoundClip>& clip, float volume = 1);
};

/// Plays one clip on a scene object.
class AudioSource : public Component {
public:
    std::string m_clipName; // its address, for templates
    bool m_playsOnAwake = false;
    bool m_loops = false;
    float m_volume = 1;
    float m_speed = 1; // which raises the pitch too, from the next start on
    float m_fadeOut = 0; // seconds over which it dies away when it is stopped
    SETTINGS(m_clipName, m_playsOnAwake, m_loops, m_volume)

    AudioSource();
    ~AudioSource() override;

    void SetClip(Shared<const SoundClip> clip);
    const Shared<const SoundClip>& Clip() const { return m_clip; }
    void Play(); // from the start; a paused one goes on
    void PlayAt(double deviceTime); // exact to a sample; until then it counts as playing
    void PlayOnce(const Shared<const SoundClip>& clip, float volume = 1); // beside what plays
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const;
    double Position() const; // seconds into the clip, as heard
    void SetPosition(double seconds); // of one that does not play: where it will start
    void SetVolume(float volume);
    void SetLoops(bool loops);
    void SetMuted(bool muted); // plays on, unheard

    void OnSettings() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Begin(double deviceTime);
    void EndVoice(float fadeOut = 0);
    float Loudness() const { return m_isMuted ? 0 : m_volume; }

    Shared<const SoundClip> m_clip;
    std::shared_ptr<Voice> m_voice; // while it plays
    double m_position = 0; // where it goes on when it does not play
    bool m_isPaused = false;
    bool m_isMuted = false;
};

/// Where sounds are heard. The client has one.
class AudioListener : public Component {};

} // namespace engine
