/*
 * Drives the mixer in one of three ways: by the callback of a sound card, by a thread that keeps
 * real time when there is no card, or by the time of the frames when those are followed. A card
 * gets its blocks through a CardFeed, which converts them to the card's rate, while the Clockwork
 * drops what it asks for. With followed frames, GetMixer itself makes up the time since its last
 * call, by skipping or recording it, so it has to be called before a change that depends on the
 * clock. Card and Clockwork must never run together, since the mixer's voices belong to one
 * thread.
 */
#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <thread>

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/base/Singleton.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SteppedTime.h"
#include "engine/sound/Device.h"
#include "engine/sound/SoundRecording.h"

namespace engine {

namespace {

constexpr int kBlock = Mixer::kBlock;
constexpr std::size_t kQuickVoices = 16;
constexpr double kLookAgainAfter = 3; // seconds

// Kept apart from Device, so that FollowFrames can be called before there is a Device, without
// making one. The constructor of Device then picks the choice up.
struct SoundPace {
    bool m_followsFrames = false;
    bool m_hasDevice = false;
};

/// Where frames are stepped, a stall counts in full, as it does for a device.
i64 FrameTimeInSamples()
{
    // Rounds the whole time, not the step of one frame, so that rounding errors do not add up.
    return std::llround((SteppedTime::IsOn() ? Clock::SinceStart() : Clock::UnscaledTime()) * Mixer::kRate);
}

bool IsDummyDriver()
{
    // Null as long as no driver has been started.
    const char* driver = SDL_GetCurrentAudioDriver();
    return driver && std::string_view(driver) == "dummy";
}

} // namespace

/// Calls for a block whenever its time has come, and drops it.
struct Device::Clockwork {
    explicit Clockwork(Mixer& mixer) : m_thread([this, &mixer] { Run(mixer); }) {}
    ~Clockwork()
    {
        // The join waits for the thread's current sleep, about one block.
        m_isEnding = true;
        m_thread.join();
    }

    void Run(Mixer& mixer)
    {
        std::array<float, kBlock * 2> block;
        // 512 frames at 44100 Hz last about 11.6 ms.
        constexpr std::chrono::nanoseconds kLength(1'000'000'000LL * kBlock / Mixer::kRate);
        for (auto next = std::chrono::steady_clock::now(); !m_isEnding; std::this_thread::sleep_until(next)) {
            // Counts on from the planned moment, so small delays do not add up. After a long stall
            // at most 20 blocks, about 0.23 s, are made up for.
            next = std::max(next + kLength, std::chrono::steady_clock::now() - 20 * kLength);
            if (m_isPaused)
                continue;
            mixer.OnAsked(0);
            mixer.Mix(block.data(), kBlock);
        }
    }

    std::atomic<bool> m_isEnding{false}, m_isPaused{false};
    // Declared last: the thread starts in the constructor and reads the flags above, which must
    // exist by then.
    std::thread m_thread;
};

CardFeed::CardFeed(Mixer& mixer, int cardRate)
    : m_mixer(mixer), m_mixedPerFrame(static_cast<double>(Mixer::kRate) / cardRate),
      m_converter(SDL_NewAudioStream(AUDIO_F32SYS, 2, Mixer::kRate, AUDIO_F32SYS, 2, cardRate))
{}

CardFeed::~CardFeed() { SDL_FreeAudioStream(m_converter); }

void CardFeed::Fill(float* out, int frames)
{
    constexpr int kFrameBytes = 2 * sizeof(float);
    const int wanted = frames * kFrameBytes;
    // What was made counts in the mixer's frames, what was given in the card's. For a card at
    // 48000 Hz m_mixedPerFrame is 0.91875, so 1024 made and 512 given leave about 553.6.
    m_mixer.OnAsked(static_cast<double>(m_made) - static_cast<double>(m_given) * m_mixedPerFrame);
    std::array<float, kBlock * 2> block;
    while (m_converter && SDL_AudioStreamAvailable(m_converter) < wanted) {
        m_mixer.Mix(block.data(), kBlock);
        m_made += kBlock;
        if (SDL_AudioStreamPut(m_converter, block.data(), sizeof block) != 0)
            break;
    }
    // An error gives a negative number, which counts as nothing. The rest of the buffer is then
    // filled with silence, because SDL expects the callback to write all of it.
    const int given = std::max(SDL_AudioStreamGet(m_converter, out, wanted), 0);
    m_given += given / kFrameBytes;
    std::fill_n(out + given / sizeof(float), (wanted - given) / sizeof(float), 0.0f);
}

Device::Device()
{
    SoundPace& pace = Single<SoundPace>();
    pace.m_hasDevice = true;
    FollowFrames(pace.m_followsFrames);
    Single<Loop>().Join(Phase::Input, m_life([this] {
        GetMixer(); // so that a recording hears what each frame changes
        LookForCard();
    }));
}

void Device::FollowFrames(bool follows)
{
    // Brings the mixer up to this moment in the old mode. Close then ends the card's callback or
    // the thread before the mode changes.
    GetMixer();
    Close();
    m_followsFrames = follows;
    if (follows) {
        // Only time from now on counts.
        m_followed = FrameTimeInSamples();
        return;
    }
    Open();
}

Device::~Device()
{
    Close();
    if (m_hasDriver)
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Device::Open()
{
    if (!OpenCard()) {
        if (!IsDummyDriver())
            Log::Warning("There is no sound device, so the game stays silent until one is connected");
        // Keeps the clock running and lets voices end although nothing is heard.
        m_clockwork = std::make_unique<Clockwork>(m_mixer);
    }
    SetPaused(m_isPaused);
}

/// A sound server that has been started anew does not announce itself.
void Device::LookForCard()
{
    // A Clockwork exists only while a card is lacking, so nothing is looked for when frames are
    // followed.
    if (!m_clockwork || IsDummyDriver() || Clock::UnscaledTime() < m_nextLook)
        return;
    m_nextLook = Clock::UnscaledTime() + kLookAgainAfter;
    if (!OpenCard())
        return;
    // The new card is still paused. The thread has to end before SetPaused lets the card ask for
    // blocks, or two threads would mix at once.
    m_clockwork.reset();
    SetPaused(m_isPaused);
    m_onChanged(true);
}

/// Tries the default output. It stays silent until SetPaused.
bool Device::OpenCard()
{
    SDL_SetHint(SDL_HINT_AUDIO_RESAMPLING_MODE, "medium");
    m_hasDriver = m_hasDriver || SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::kRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = kBlock;
    wanted.userdata = this;
    wanted.callback = [](void* device, u8* out, int bytes) {
        static_cast<Device*>(device)->m_feed->Fill(reinterpret_cast<float*>(out), bytes / static_cast<int>(2 * sizeof(float)));
    };
    // The card may choose its own rate and block size, but not the format or the channels, so Fill
    // can count on stereo floats.
    SDL_AudioSpec given = wanted;
    // Without a card ALSA would write a page of complaints when it is asked for one.
    if (m_hasDriver && !IsDummyDriver() &&
        (std::string_view(SDL_GetCurrentAudioDriver()) != "alsa" || SDL_GetNumAudioDevices(0) > 0))
        m_device =
            SDL_OpenAudioDevice(nullptr, 0, &wanted, &given, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE | SDL_AUDIO_ALLOW_SAMPLES_CHANGE);
    // Made while the card is still paused, so the callback finds it there.
    m_feed = IsReal() ? std::make_unique<CardFeed>(m_mixer, given.freq) : nullptr;
    // In the mixer's frames: a block of 1024 at 48000 Hz is 940. The product is taken in 64 bits,
    // as a large block times 44100 can exceed an int.
    m_block = IsReal() ? static_cast<int>(i64{given.samples} * Mixer::kRate / given.freq) : kBlock;
    return IsReal();
}

// SDL has no call that tells. Its drivers ask for a block when the last one is waiting, and for ALSA it is the last two.
int Device::FramesAhead() const
{
    if (m_device == 0)
        return 0;
    return std::string_view(SDL_GetCurrentAudioDriver()) == "alsa" ? 2 * m_block : m_block;
}

double Device::BufferLength() const
{
    return static_cast<double>(FramesAhead() + m_block + (m_device != 0 ? CardFeed::kMostLeft : 0)) / Mixer::kRate;
}

void Device::Close()
{
    m_clockwork.reset();
    // SDL waits here for a running callback, so the feed is no longer in use when it is dropped.
    if (m_device != 0)
        SDL_CloseAudioDevice(std::exchange(m_device, 0));
    m_feed.reset(); // before the driver goes, whose converter it uses
}

void Device::OnOutputsChanged(bool isAdded)
{
    // A new output matters only while there is none. A lost one leads to reopening in any case.
    if (isAdded && (IsReal() || IsDummyDriver()))
        return;
    if (!m_followsFrames) {
        Close();
        Open();
    }
    m_onChanged(true);
}

Mixer& Device::GetMixer()
{
    if (m_followsFrames) {
        // The exchange makes time count once: a second call in the same frame finds 0 passed.
        // While paused, m_followed still moves on, so the pause is not made up for later.
        const i64 now = FrameTimeInSamples(), passed = now - std::exchange(m_followed, now);
        if (passed > 0 && !m_isPaused) {
            if (SoundRecording* recording = SoundRecording::Current())
                recording->Take(m_mixer, passed);
            else
                m_mixer.Skip(passed);
        }
    }
    return m_mixer;
}

void Device::SetPaused(bool paused)
{
    // Must come before the flag changes, so that the time up to now is treated by the old state.
    GetMixer();
    m_isPaused = paused;
    if (!paused && !m_followsFrames)
        m_mixer.Begin(FramesAhead());
    if (m_device != 0)
        SDL_PauseAudioDevice(m_device, paused);
    else if (m_clockwork)
        m_clockwork->m_isPaused = paused;
}

std::shared_ptr<Voice> Device::Play(const SoundClip& clip, double position, i64 beginsAt, float volume, bool loops, float speed)
{
    // A higher speed asks for fewer frames per second, which the mixer still plays at 44100. At
    // speed 2 the rate is 22050, so the sound takes half as long and lies an octave higher.
    const int rate = static_cast<int>(std::lround(Mixer::kRate / speed));
    // Counts frames of the resampled stream: 3 s at speed 2 is frame 66150.
    const i64 from = std::llround(position * rate);
    std::unique_ptr<SoundStream> stream = Resampled(clip.Open(), rate);
    SoundRecording* recording = m_followsFrames ? SoundRecording::Current() : nullptr;
    // Without a recording, followed frames decode nothing, so the seek is spared; the voice still
    // learns its place from `from`.
    if (from > 0 && (!m_followsFrames || recording))
        stream->Seek(from);
    const auto voice = std::make_shared<Voice>(std::move(stream), beginsAt, from);
    voice->m_volume = volume;
    voice->m_loops = loops;
    GetMixer().Add(voice);
    if (recording)
        recording->Add(clip.Name(), voice);
    return voice;
}

void Device::PlayQuick(const SoundClip& clip, float volume)
{
    std::erase_if(m_quick, [](const std::shared_ptr<Voice>& voice) { return voice->IsDone(); });
    if (m_quick.size() == kQuickVoices) {
        // The voice leaves only this list at once, and fades out in the mixer.
        m_quick.front()->m_isStopped = true;
        m_quick.erase(m_quick.begin());
    }
    m_quick.push_back(Play(clip, 0, Voice::kAtOnce, volume, false));
}

double SoundDevice::Time() { return Single<Device>().GetMixer().Now() / Mixer::kRate; }
double SoundDevice::BufferLength() { return Single<Device>().BufferLength(); }
bool SoundDevice::IsReal() { return Single<Device>().IsReal(); }
void SoundDevice::SetVolume(float volume) { Single<Device>().GetMixer().SetVolume(std::clamp(volume, 0.0f, 1.0f)); }
void SoundDevice::SetPaused(bool paused) { Single<Device>().SetPaused(paused); }
void SoundDevice::FollowFrames(bool follows)
{
    SoundPace& pace = Single<SoundPace>();
    // Before there is a Device the choice is just stored.
    if (std::exchange(pace.m_followsFrames, follows) != follows && pace.m_hasDevice)
        Single<Device>().FollowFrames(follows);
}
void SoundDevice::OnOutputsChanged(bool isAdded) { Single<Device>().OnOutputsChanged(isAdded); }
Signal<bool>& SoundDevice::OnChanged() { return Single<Device>().m_onChanged; }
void SoundDevice::PlayNow(const Shared<const SoundClip>& clip, float volume)
{
    if (clip)
        Single<Device>().PlayQuick(*clip, volume);
}

} // namespace engine
