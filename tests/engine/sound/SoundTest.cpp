/*
 * Checks playback from decoded samples up to the time at which they are heard. The lower tests
 * pull blocks out of a Mixer by hand and compare single frames, mostly with clips whose samples
 * count upwards, so that a wrong value shows how far a sound is out of place. The upper ones drive
 * an AudioSource on the shared SoundDevice, which goes either by its own time or by the game's
 * frames; FollowFrames(false) has to come before the sources of a test that wants the former.
 */
#include <doctest/doctest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/io/Files.h"
#include "engine/sound/Device.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundRecording.h"
#include "tests/Game.h"

using namespace engine;

namespace {

constexpr int kRate = Mixer::kRate;

// Appends the value's bytes as they lie in memory. The type of the argument sets the width of the
// field, hence the casts at the calls, and a little-endian machine gives the order that WAV wants.
template <class T>
void Put(std::string& to, T value)
{
    to.append(reinterpret_cast<const char*>(&value), sizeof value);
}

/// One channel, in which each frame holds its own number, so that a place can be read off a sample.
std::string CountingWav(int frames, int rate = kRate)
{
    // Numbers beyond 32767 wrap to negative ones, so the tests that read samples use clips of at
    // most 30000 frames.
    std::string data;
    for (int i = 0; i < frames; ++i)
        Put(data, static_cast<i16>(i));
    std::string wav = "RIFF";
    // The size leaves out the first 8 bytes of the file: the header has 44, and 44 - 8 = 36.
    Put(wav, static_cast<u32>(36 + data.size()));
    wav += "WAVEfmt ";
    Put(wav, u32{16});
    // Format 1 is plain PCM, followed by one channel. After the rate come the bytes per second,
    // the bytes per frame (2) and the bits per sample (16).
    for (const int value : {1, 1})
        Put(wav, static_cast<u16>(value));
    Put(wav, rate);
    Put(wav, rate * 2);
    for (const int value : {2, 16})
        Put(wav, static_cast<u16>(value));
    wav += "data";
    Put(wav, static_cast<u32>(data.size()));
    return wav + data;
}

Shared<const SoundClip> Counting(int frames, int rate = kRate)
{
    return SoundClip::Decode("counting", CountingWav(frames, rate));
}

/// Its samples are one and a quarter in turn.
class Teeth final : public SoundStream {
public:
    explicit Teeth(i64 length) : m_length(length) {}
    int Rate() const override { return kRate; }
    i64 Length() const override { return m_length; }
    void Seek(i64 frame) override { m_next = frame; }
    int Read(float* out, int frames) override
    {
        // A read near the end gives fewer frames than asked for, and at the end 0.
        const int count = static_cast<int>(std::min<i64>(frames, m_length - m_next));
        for (int i = 0; i < count; ++i)
            out[i * 2] = out[i * 2 + 1] = m_next++ % 2 == 0 ? 1 : 0.25f;
        return count;
    }

private:
    i64 m_length, m_next = 0;
};

/// Blocks as a device would ask for them, as whole numbers of the left side.
std::vector<int> Mixed(Mixer& mixer, int frames)
{
    std::vector<float> out(static_cast<std::size_t>(frames) * 2);
    // The last block may be short: 250 frames are asked for as 100, 100 and 50. Each frame takes
    // two floats, left and right, hence the doubled offset.
    for (int at = 0; at < frames; at += 100) {
        mixer.OnAsked(0);
        mixer.Mix(out.data() + at * 2, std::min(100, frames - at));
    }
    std::vector<int> left;
    // Multiplying by 32768 turns a sample back into the number that CountingWav wrote.
    for (std::size_t i = 0; i < out.size(); i += 2)
        left.push_back(static_cast<int>(std::lround(out[i] * 32768)));
    return left;
}

// Starts the clip at the given frame of the mixer's own count. The voice is shared with the mixer,
// so a test can still loop, fade or stop it afterwards.
std::shared_ptr<Voice> Begin(Mixer& mixer, const SoundClip& clip, i64 at)
{
    const auto voice = std::make_shared<Voice>(Resampled(clip.Open(), kRate), at);
    mixer.Add(voice);
    return voice;
}

} // namespace

TEST_CASE("a scheduled sound begins with its very sample, loops without a gap and adds up with others")
{
    Game game;
    Mixer mixer;
    const Shared<const SoundClip> clip = Counting(1000);
    const std::shared_ptr<Voice> looping = Begin(mixer, *clip, 250);
    looping->m_loops = true;
    Begin(mixer, *clip, 1300);
    const std::vector<int> heard = Mixed(mixer, 2600);
    CHECK(heard[249] == 0);
    CHECK(heard[251] == 1);
    CHECK(heard[1249] == 999);
    CHECK(heard[1251] == 1); // the second round
    // The second round began at 1250 and the other sound at 1300, so frame 1310 adds their samples
    // 60 and 10.
    CHECK(heard[1310] == 60 + 10);
    CHECK(heard[2400] == 150); // the other one has ended
    CHECK_FALSE(looping->IsDone());
    // The loop stands at sample 350 by now and its samples go on rising, so falling values can
    // only come from the fade. Its 300 frames end within the 400 mixed here.
    looping->m_fadeOut = 300;
    looping->m_isStopped = true;
    const std::vector<int> dying = Mixed(mixer, 400);
    CHECK(dying[0] > dying[100]);
    CHECK(dying[100] > dying[250]);
    CHECK(dying[250] > 0);
    CHECK(looping->IsDone());
    CHECK(Mixed(mixer, 100) == std::vector<int>(100));
}

TEST_CASE("sounds that are too loud together keep their shape, and the first gets its loudness back when the other ends")
{
    Mixer mixer;
    const auto first = std::make_shared<Voice>(std::make_unique<Teeth>(40000), 0);
    // Both begin on an even frame, so their loud samples coincide and an odd frame of the sum is a
    // quarter of an even one.
    const auto second = std::make_shared<Voice>(std::make_unique<Teeth>(1000), 1000);
    first->m_volume = 0.5f;
    mixer.Add(first);
    mixer.Add(second);
    const std::vector<int> heard = Mixed(mixer, 40000);
    CHECK(heard[900] == 16384);
    CHECK(std::ranges::max(heard) <= 0.9 * 32768);
    CHECK(heard[1500] == doctest::Approx(0.89 * 32768).epsilon(0.001));
    // Scaling keeps the ratio, clipping would not: from a sum of 1.5, clipping leaves 0.375 *
    // 32768 = 12288 on the odd frame instead of about 7291.
    CHECK(heard[1501] == doctest::Approx(heard[1500] / 4).epsilon(0.001));
    // The second sound ended at frame 2000. The first alone would give 16384 here, so the gain
    // comes back gradually, not at once.
    CHECK(heard[2100] < 12000);
    CHECK(heard[39000] == doctest::Approx(16384).epsilon(0.001));
}

TEST_CASE("what a device keeps waiting has not been heard yet")
{
    Mixer mixer;
    // Begin takes the number of frames that the device holds back. With a full second waiting, the
    // half second mixed next is still unheard, and the time stays at 0 instead of going negative.
    mixer.Begin(kRate);
    Mixed(mixer, kRate / 2);
    CHECK(mixer.Now() == 0);
    mixer.Begin(0);
    Mixed(mixer, 100);
    CHECK(mixer.Now() >= kRate / 2);
    CHECK(mixer.Now() <= kRate / 2 + 100);
}

TEST_CASE("the clock tells what a device plays that asks late now and then, and that has run dry")
{
    HeardClock clock;
    clock.Begin(500);
    double lost = 0, worst = 0;
    for (int block = 0; block < 1000; ++block) {
        if (block == 400)
            lost = 3000;
        // Times are in frames too. Block 8 is due at 4000 and, being 60 late, is asked for at
        // 4060, when 3560 frames have been heard.
        const double due = block * 500.0 + lost, late = block % 7 * 60.0; // It has played all but 500 frames when it is due.
        clock.OnAsked(block * 500, due + late);
        // From block 400 on, the device is 3000 frames behind. The clock gets until block 600 to
        // settle on that, and has to be exact again afterwards.
        if (block < 400 || block > 600)
            worst = std::max(worst, std::abs(clock.At(due + late) - (block * 500.0 - 500 + late)));
    }
    CHECK(worst < 1);
}

TEST_CASE("a card with a rate and a block of its own plays at the right pitch, and the clock tells what is heard")
{
    using RealTime = std::chrono::steady_clock;
    using Seconds = std::chrono::duration<double>;
    constexpr int kCardRate = 48000, kCardBlock = 1024, kBlocks = 24;
    constexpr double kBlockSeconds = static_cast<double>(kCardBlock) / kCardRate;
    Mixer mixer;
    CardFeed feed(mixer, kCardRate);
    Begin(mixer, *Counting(30000), 0);
    mixer.Begin(std::lround(kBlockSeconds * kRate)); // It asks for a block when the last one begins to play.
    std::vector<float> out(std::size_t{kCardBlock} * kBlocks * 2);
    const RealTime::time_point start = RealTime::now();
    double tolerance = 0.002;
    for (int block = 0; block < kBlocks; ++block) {
        const Seconds due(block * kBlockSeconds);
        std::this_thread::sleep_until(start + std::chrono::duration_cast<RealTime::duration>(due));
        // The worst delay so far widens the limits below, since a block asked for late is also
        // heard late.
        tolerance = std::max(tolerance, Seconds(RealTime::now() - start - due).count()); // A busy machine asks late.
        feed.Fill(out.data() + std::size_t{kCardBlock} * block * 2, kCardBlock);
    }
    // What is filled now begins to sound one block later, about 21 ms. The clock is read between
    // two calls of this, which bracket the true value.
    const auto played = [&] { return Seconds(RealTime::now() - start).count() - kBlockSeconds; };
    const double earliest = played(), heard = mixer.Now() / kRate, latest = played();
    CHECK(heard > earliest - tolerance);
    CHECK(heard < latest + tolerance);
    // Card frame 24000 is half a second in, so it has to hold sample kRate / 2.
    for (const std::size_t frame : {5000, 10000, 24000})
        CHECK(out[frame * 2] * 32768 == doctest::Approx(frame * double{kRate} / kCardRate).epsilon(0.002));
}

TEST_CASE("a sound of another rate keeps its length and pitch")
{
    Game game;
    Mixer mixer;
    // At half the rate, 1000 frames fill 2000 of the mixer's: frame 501 falls near sample 250, and
    // frame 2010 is past the end.
    const Shared<const SoundClip> clip = Counting(1000, kRate / 2);
    CHECK(clip->Length() == doctest::Approx(1000.0 * 2 / kRate));
    Begin(mixer, *clip, 0);
    const std::vector<int> heard = Mixed(mixer, 2200);
    CHECK(heard[501] == doctest::Approx(250).epsilon(0.01));
    CHECK(heard[1980] == doctest::Approx(990).epsilon(0.01));
    CHECK(heard[2010] == 0);
}

TEST_CASE("what is no sound is none, and a damaged one does no harm")
{
    Game game;
    CHECK_FALSE(SoundClip::Decode("x", ""));
    CHECK_FALSE(SoundClip::Decode("x", "OggS, but not really an Ogg file at all"));
    const std::string wav = CountingWav(50);
    // A cut file may be refused or give a shorter clip, but no more than the 50 frames it was made
    // from.
    for (std::size_t length = 0; length < wav.size(); ++length)
        if (const Shared<const SoundClip> cut = SoundClip::Decode("x", std::string_view(wav).substr(0, length)))
            CHECK(cut->Length() <= 50.0 / kRate);
    // Bytes 12 to 43 are the format chunk and the head of the data chunk. The outcome is left
    // open; decoding only has to return.
    for (std::size_t at = 12; at < 44; ++at) {
        std::string damaged = wav;
        damaged[at] = static_cast<char>(~damaged[at]);
        SoundClip::Decode("x", damaged);
    }
}

TEST_CASE("a source keeps to the device's clock through start, pause, seek and end")
{
    Game game;
    SoundDevice::FollowFrames(false);
    AudioSource& source = SceneObject::Create("music").Add<AudioSource>();
    source.SetClip(Counting(kRate / 2));
    // The start lies ahead, so the source already counts as playing while its position is still 0.
    const double begin = SoundDevice::Time() + 0.08;
    source.PlayAt(begin);
    CHECK(source.IsPlaying());
    CHECK(source.Position() == 0);
    const auto keepsTime = [&] { // The device goes on while it is asked, and the machine may be busy with something else.
        // The device's time is read before and after the position, so time that passes between the
        // calls cannot fail the check. The buffer's length is allowed on either side.
        const double earliest = SoundDevice::Time() - begin - SoundDevice::BufferLength();
        const double position = source.Position();
        return position >= earliest && position <= SoundDevice::Time() - begin + SoundDevice::BufferLength();
    };
    REQUIRE(game.Until([&] { return source.Position() > 0.05; }));
    CHECK(keepsTime());

    int notices = 0;
    SoundDevice::OnChanged().Add(source.GetLife()([&] { ++notices; }));
    SoundDevice::OnOutputsChanged(false);
    const double changed = source.Position();
    REQUIRE(game.Until([&] { return source.Position() > changed + 0.03; }));
    CHECK(notices == 1);
    CHECK(keepsTime());

    source.Pause();
    const double paused = source.Position();
    CHECK_FALSE(source.IsPlaying());
    // A condition that stays false makes this a plain wait of 0.03 seconds.
    game.Until([] { return false; }, 0.03);
    CHECK(source.Position() == paused);
    source.Resume();
    CHECK(source.IsPlaying());
    CHECK(source.Position() >= paused);

    // The clip lasts half a second, so about 0.05 seconds remain until it ends by itself.
    source.SetPosition(0.45);
    CHECK(source.Position() >= 0.45);
    REQUIRE(game.Until([&] { return !source.IsPlaying(); }, 2));
    const double again = SoundDevice::Time();
    source.Play();
    const double position = source.Position();
    // Play after the end starts from the beginning; going on from the old place would give about
    // 0.5.
    CHECK(position <= SoundDevice::Time() - again);
    source.Object().SetActive(false);
    CHECK_FALSE(source.IsPlaying());
    CHECK(source.Position() == 0);
}

TEST_CASE("a sound server that comes back is heard again, without a notice from the system")
{
    Game game;
    const std::string output = game.Folder() + "/server"; // Without this folder the driver opens no device.
    // SDL reads these variables when it opens its audio, so they are set before the device leaves
    // the frames.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", (output + "/heard").c_str(), 1);
    SoundDevice::FollowFrames(false);
    CHECK_FALSE(SoundDevice::IsReal());
    for (int restart = 0; restart < 2; ++restart) {
        std::filesystem::create_directory(output);
        // Nothing tells the device about the new folder; it has to find the output again while
        // frames go by.
        game.Frames(100);
        CHECK(SoundDevice::IsReal());
        std::filesystem::remove_all(output);
        SoundDevice::OnOutputsChanged(false);
        CHECK_FALSE(SoundDevice::IsReal());
        const double before = SoundDevice::Time();
        CHECK(game.Until([&] { return SoundDevice::Time() > before; })); // Silence keeps the beat.
    }
    // Later tests in this process must not inherit the disk driver. A failed CHECK carries on to
    // these lines, which a REQUIRE would not.
    unsetenv("SDL_AUDIODRIVER");
    unsetenv("SDL_DISKAUDIOFILE");
}

TEST_CASE("a device that follows the frames plays exactly as far as they have come")
{
    Game game;
    AudioSource& source = SceneObject::Create("music").Add<AudioSource>();
    source.SetClip(Counting(kRate));
    source.PlayAt(SoundDevice::Time() + 0.5);
    // 30 frames make one second: half of it passes before the start, and half is played.
    game.Frames(30);
    CHECK(source.Position() == doctest::Approx(0.5).epsilon(1e-4));

    SoundDevice::SetPaused(true);
    game.Frames(60);
    SoundDevice::SetPaused(false);
    // The 60 paused frames count for nothing. 14 more bring the source to about 0.97 of its one
    // second, and the next 2 past the end.
    game.Frames(14);
    CHECK(source.IsPlaying());
    game.Frames(2);
    CHECK_FALSE(source.IsPlaying());

    source.SetPosition(0.75); // A source that has run out starts where it is put.
    source.SetLoops(true);
    source.Play();
    // 45 frames are 1.5 seconds: 0.75 + 1.5 = 2.25, which is 0.25 into another round.
    game.Frames(45);
    CHECK(source.Position() == doctest::Approx(0.25).epsilon(1e-3));
}

TEST_CASE("a recording holds what the frames have played, and tells when")
{
    Game game;
    const std::string name = game.Folder() + "/heard";
    {
        const SoundRecording recording(name);
        AudioSource& source = SceneObject::Create("music").Add<AudioSource>();
        source.SetClip(Counting(20000));
        source.PlayAt(SoundDevice::Time() + 0.25);
        game.Frames(60);
    }
    const Shared<const SoundClip> heard = SoundClip::Decode("heard", Files::Read(name + ".wav").value_or(""));
    REQUIRE(heard);
    std::array<float, 2> sample{};
    const std::unique_ptr<SoundStream> samples = heard->Open();
    // The source starts a quarter of a second into the recording, so sample 10000 lies that much
    // later in the file. One frame fills both floats.
    samples->Seek(kRate / 4 + 10000);
    samples->Read(sample.data(), 1);
    CHECK(sample[0] * 32768 == doctest::Approx(10000).epsilon(0.001));
    CHECK(Files::Read(name + ".txt").value_or("").starts_with("0.250\t0.7"));
}
