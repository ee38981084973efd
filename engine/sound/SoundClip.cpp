/*
 * Turns the bytes of a WAV or Ogg Vorbis file into a clip, whose Open gives out streams of stereo
 * float frames at the sound's own rate. Decode picks the reader by the first bytes. WAV and short
 * Vorbis end up as 16-bit samples in memory, while longer Vorbis keeps its compressed bytes and
 * sets up a new decoder with each Open. Clip and streams share the samples or bytes through shared
 * pointers, so a stream may outlive its clip, and each stream keeps a place of its own.
 */
#include <algorithm>
#include <array>
#include <cstring>

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include "engine/sound/Sound.h"
#include "engine/sound/SoundStream.h"

namespace engine {

namespace {

constexpr double kShort = 8; // seconds: shorter sounds are decoded at once
// Both readers refuse a rate outside this range, so the divisions by a clip's rate never meet a
// zero.
constexpr int kLowestRate = 4000, kHighestRate = 192000;

// ---- Sounds that lie decoded in memory

struct Samples {
    // It is 0 only while there are no values, and Decode returns null for that before a clip could
    // divide by it.
    int m_rate = 0;
    std::vector<i16> m_values; // left and right in turn
    // Counted in frames: 88200 values are 44100 frames.
    i64 Length() const { return std::ssize(m_values) / 2; }
};

class SampleStream final : public SoundStream {
public:
    explicit SampleStream(std::shared_ptr<const Samples> samples) : m_samples(std::move(samples)) {}
    int Rate() const override { return m_samples->m_rate; }
    i64 Length() const override { return m_samples->Length(); }
    // Keeping the place within 0 and Length means that Read never works out a negative count. A
    // place beyond the end just makes Read return 0.
    void Seek(i64 frame) override { m_next = std::clamp<i64>(frame, 0, Length()); }
    int Read(float* out, int frames) override
    {
        // With 100 frames left and 512 wanted it gives 100, and 0 from then on, which callers take
        // for the end.
        const int count = static_cast<int>(std::min<i64>(frames, Length() - m_next));
        const i16* from = m_samples->m_values.data() + m_next * 2;
        // Dividing by 32768 maps the lowest value, -32768, to exactly -1; the highest comes out
        // just below 1.
        std::transform(from, from + count * 2, out, [](i16 value) { return static_cast<float>(value) / 32768; });
        m_next += count;
        return count;
    }

private:
    std::shared_ptr<const Samples> m_samples;
    i64 m_next = 0;
};

class SampleClip final : public SoundClip {
public:
    // The samples move into one constant block that Open hands to its streams without copying it.
    SampleClip(std::string name, Samples samples, std::optional<int> key)
        : m_name(std::move(name)), m_samples(std::make_shared<const Samples>(std::move(samples))), m_key(key)
    {}
    const std::string& Name() const override { return m_name; }
    double Length() const override { return static_cast<double>(m_samples->Length()) / m_samples->m_rate; }
    int SampleRate() const override { return m_samples->m_rate; }
    std::optional<int> Key() const override { return m_key; }
    std::unique_ptr<SoundStream> Open() const override { return std::make_unique<SampleStream>(m_samples); }

private:
    std::string m_name;
    std::shared_ptr<const Samples> m_samples;
    std::optional<int> m_key;
};

// ---- WAV

Samples ReadWav(std::string_view bytes)
{
    SDL_AudioSpec form{};
    u8* read = nullptr;
    u32 length = 0;
    // The 1 makes SDL close its reader itself, whether the loading succeeds or not.
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &form, &read, &length))
        return {};
    // From here on SDL's buffer is freed on each way out.
    const std::unique_ptr<u8, void (*)(u8*)> data(read, SDL_FreeWAV);
    SDL_AudioCVT converter;
    // The rate is the same on both sides: only the sample format and the number of channels are
    // converted here. A change of rate is left to Resampled.
    if (form.freq < kLowestRate || form.freq > kHighestRate ||
        SDL_BuildAudioCVT(&converter, form.format, form.channels, form.freq, AUDIO_S16SYS, 2, form.freq) < 0)
        return {};
    // SDL converts in place, and the data may grow to len_mult times its length on the way, so the
    // buffer must have that size from the start. The 1 rounds an odd number of bytes up: 1001
    // bytes with a len_mult of 1 need 501 values.
    Samples samples{form.freq, std::vector<i16>((static_cast<std::size_t>(length) * converter.len_mult + 1) / 2)};
    converter.buf = reinterpret_cast<u8*>(samples.m_values.data());
    converter.len = static_cast<int>(length);
    std::copy_n(read, length, converter.buf);
    SDL_ConvertAudio(&converter);
    // Cuts the buffer to whole frames of four bytes, two values each. A result of 1002 bytes makes
    // 250 frames, so 500 values stay.
    samples.m_values.resize(static_cast<std::size_t>(converter.len_cvt) / 4 * 2);
    samples.m_values.shrink_to_fit();
    return samples;
}

// ---- Ogg Vorbis

/// A letter, "#" or "b", and "m" for a minor key, which has the notes of the major one three semitones higher.
std::optional<int> KeyNamed(std::string_view name)
{
    // Semitones above C.
    constexpr std::array<int, 7> kPlaces{9, 11, 0, 2, 4, 5, 7}; // of A to G
    if (name.empty() || name[0] < 'A' || name[0] > 'G')
        return std::nullopt;
    int place = kPlaces.at(static_cast<std::size_t>(name[0] - 'A'));
    // A flat adds 11 instead of taking 1 away, which is the same modulo 12 and keeps the sum from
    // going below 0. "F#m" gives 5 + 1 + 3 = 9, which is A major; "Bbm" gives 11 + 11 + 3 = 25,
    // which ends as 1. Other characters count nothing.
    for (const char mark : name.substr(1))
        place += mark == '#' ? 1 : mark == 'b' ? 11 : mark == 'm' ? 3 : 0;
    return place % 12;
}

// Decodes while it is read, with vorbisfile fetching the compressed bytes through Take and Go. The
// decoder keeps the address of this object for those calls, so the object must stay where it was
// made, and copying is ruled out.
class VorbisStream final : public SoundStream {
public:
    explicit VorbisStream(std::shared_ptr<const std::string> bytes) : m_bytes(std::move(bytes))
    {
        // These stand in for the reading, seeking and telling of a file. The closing one is null,
        // because the bytes go with their shared pointer.
        const ov_callbacks callbacks{[](void* to, std::size_t size, std::size_t count, void* self) {
                                         return static_cast<VorbisStream*>(self)->Take(to, size * count);
                                     },
            [](void* self, ogg_int64_t offset, int from) { return static_cast<VorbisStream*>(self)->Go(offset, from); }, nullptr,
            [](void* self) { return static_cast<long>(static_cast<VorbisStream*>(self)->m_at); }};
        m_isOpen = ov_open_callbacks(this, &m_file, nullptr, 0, callbacks) == 0;
        if (m_isOpen) {
            m_rate = static_cast<int>(ov_info(&m_file, -1)->rate);
            // This is a negative error code if the length can't be found, which IsGood turns down
            // as well.
            m_length = ov_pcm_total(&m_file, -1);
        }
    }
    ~VorbisStream() override
    {
        // A failed open has already cleared the decoder's state, so only a successful one is
        // cleared here.
        if (m_isOpen)
            ov_clear(&m_file);
    }
    VorbisStream(const VorbisStream&) = delete;

    // To be asked before Key, Read or Seek, which need an open decoder. Streams from
    // VorbisClip::Open skip the question, since Decode has asked it for the same bytes.
    bool IsGood() const { return m_isOpen && m_length > 0 && m_rate >= kLowestRate && m_rate <= kHighestRate; }
    std::optional<int> Key()
    {
        constexpr std::string_view kTag = "INITIALKEY=";
        const vorbis_comment& tags = *ov_comment(&m_file, -1);
        // The first tag with this name decides, even if KeyNamed finds no key in it. The entries
        // are read by their stored lengths, not up to a zero byte.
        for (int i = 0; i < tags.comments; ++i)
            if (const std::string_view tag(tags.user_comments[i], static_cast<std::size_t>(tags.comment_lengths[i]));
                tag.starts_with(kTag))
                return KeyNamed(tag.substr(kTag.size()));
        return std::nullopt;
    }
    int Rate() const override { return m_rate; }
    i64 Length() const override { return m_length; }
    void Seek(i64 frame) override { ov_pcm_seek(&m_file, std::clamp<i64>(frame, 0, m_length)); }

    int Read(float* out, int frames) override
    {
        int count = 0;
        // One call of the decoder may give fewer frames than asked for, so this goes on until the
        // block is full or the sound ends. The limit of 64 keeps a badly damaged file from holding
        // up the caller; the frames read so far are returned.
        for (int broken = 0; count < frames && broken < 64;) {
            float** channels = nullptr;
            // The channel arrays belong to the decoder and last only until its next call, so they
            // are copied out at once.
            const long read = ov_read_float(&m_file, &channels, frames - count, nullptr);
            if (read == 0)
                break;
            if (read < 0) { // a damaged place: the decoder finds the next good one
                ++broken;
                continue;
            }
            const float* left = channels[0];
            // A mono sound goes to both sides. The number of channels is asked for after each
            // read, as it may change between the links of a chained file.
            const float* right = ov_info(&m_file, -1)->channels > 1 ? channels[1] : left;
            for (long i = 0; i < read; ++i, ++count) {
                out[count * 2] = left[i];
                out[count * 2 + 1] = right[i];
            }
        }
        return count;
    }

private:
    std::size_t Take(void* to, std::size_t count)
    {
        // Go never lets m_at pass the size, so this difference can't wrap around. At the end the
        // count is 0, which the decoder takes for the end of the file.
        count = std::min(count, m_bytes->size() - m_at);
        std::memcpy(to, m_bytes->data() + m_at, count);
        m_at += count;
        return count;
    }
    // Works like fseek: 0 for success, -1 for a place outside the bytes, and then m_at stays as it
    // was. The place just behind the last byte is allowed, because the decoder goes there to learn
    // the size.
    int Go(i64 offset, int from)
    {
        const i64 size = std::ssize(*m_bytes);
        const i64 place = offset + (from == SEEK_CUR ? static_cast<i64>(m_at) : from == SEEK_END ? size : 0);
        if (place < 0 || place > size)
            return -1;
        m_at = static_cast<std::size_t>(place);
        return 0;
    }

    std::shared_ptr<const std::string> m_bytes;
    std::size_t m_at = 0;
    OggVorbis_File m_file{};
    bool m_isOpen = false;
    int m_rate = 0;
    i64 m_length = 0;
};

class VorbisClip final : public SoundClip {
public:
    // The opened stream only lends its rate, length and key; it is not kept.
    VorbisClip(std::string name, std::shared_ptr<const std::string> bytes, VorbisStream& opened)
        : m_name(std::move(name)), m_bytes(std::move(bytes)), m_rate(opened.Rate()), m_length(opened.Length()),
          m_key(opened.Key())
    {}
    const std::string& Name() const override { return m_name; }
    double Length() const override { return static_cast<double>(m_length) / m_rate; }
    int SampleRate() const override { return m_rate; }
    std::optional<int> Key() const override { return m_key; }
    std::unique_ptr<SoundStream> Open() const override { return std::make_unique<VorbisStream>(m_bytes); }

private:
    std::string m_name;
    std::shared_ptr<const std::string> m_bytes;
    int m_rate;
    i64 m_length;
    std::optional<int> m_key;
};

Samples ReadAll(SoundStream& stream)
{
    Samples samples{stream.Rate(), {}};
    samples.m_values.reserve(static_cast<std::size_t>(stream.Length()) * 2);
    std::array<float, 2048> part;
    // Decoded values may lie a little beyond 1, and without the clamp they would overflow 16 bits.
    // 0.5 becomes 16383. The loop ends when Read returns 0.
    while (const int count = stream.Read(part.data(), static_cast<int>(part.size() / 2)))
        for (int i = 0; i < count * 2; ++i)
            samples.m_values.push_back(static_cast<i16>(std::clamp(part[static_cast<std::size_t>(i)], -1.0f, 1.0f) * 32767));
    return samples;
}

} // namespace

Shared<const SoundClip> SoundClip::Decode(std::string name, std::string_view bytes)
{
    Samples samples;
    std::optional<int> key;
    if (bytes.starts_with("OggS")) {
        // The caller's bytes are only a view, so they are copied once, for the stream here and for
        // a long clip with all its later streams.
        const auto kept = std::make_shared<const std::string>(bytes);
        VorbisStream stream(kept);
        if (!stream.IsGood())
            return nullptr;
        // A sound of exactly 8 seconds is still decoded at once. At 44100 Hz that takes 8 * 44100
        // * 4 bytes, about 1.4 MB.
        if (static_cast<double>(stream.Length()) / stream.Rate() > kShort)
            return std::make_shared<const VorbisClip>(std::move(name), kept, stream);
        samples = ReadAll(stream);
        key = stream.Key();
    } else if (bytes.starts_with("RIFF") && bytes.substr(0, 12).ends_with("WAVE")) {
        samples = ReadWav(bytes);
    }
    // Catches bytes of another format, a WAV that could not be read and a Vorbis sound that gave
    // no frames.
    if (samples.m_values.empty())
        return nullptr;
    return std::make_shared<const SampleClip>(std::move(name), std::move(samples), key);
}

} // namespace engine
