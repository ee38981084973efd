/*
 * Writes what the mixer makes into a 16-bit stereo WAV file, and lists beside it when each sound
 * began and ended. While frames are followed, Device passes the elapsed time to Take and each new
 * voice to Add. The list is written in the destructor, which also completes the header.
 */
#include "engine/sound/SoundRecording.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/sound/Mixer.h"

namespace engine {

namespace {

constexpr int kFrameBytes = 4; // two channels of 16 bits

SoundRecording* s_current = nullptr;

} // namespace

SoundRecording* SoundRecording::Current() { return s_current; }

SoundRecording::SoundRecording(const std::string& name) : m_name(name), m_file(name + ".wav", std::ios::binary)
{
    // Holds the place with a length of 0; the destructor writes over it.
    WriteHeader();
    s_current = this;
}

SoundRecording::~SoundRecording()
{
    s_current = nullptr;
    m_file.seekp(0);
    WriteHeader(); // Now its length is known.

    // What still plays ends with the recording.
    for (const Playing& sound : m_playing)
        m_entries[sound.m_entry].m_end = m_frames;
    std::erase_if(m_entries, [](const Entry& entry) { return entry.m_end < entry.m_begin; }); // stopped before it was due
    std::ranges::stable_sort(m_entries, {}, &Entry::m_begin);
    std::ofstream list(m_name + ".txt");
    for (const Entry& entry : m_entries)
        list << Format("{0:F3}\t{1:F3}\t{2}\n", static_cast<double>(entry.m_begin) / Mixer::kRate,
            static_cast<double>(entry.m_end) / Mixer::kRate, entry.m_text);
}

void SoundRecording::WriteHeader()
{
    const u32 size = static_cast<u32>(m_frames * kFrameBytes);
    // 36 is the header's length after this field. The format packs pairs of 16-bit fields into 32
    // bits, low half first: 1 | 2 << 16 is PCM with two channels.
    const u32 whole = size + 36, format[] = {16, 1 | 2 << 16, Mixer::kRate, Mixer::kRate * kFrameBytes, kFrameBytes | 16 << 16};
    const auto put = [this](const auto& value) { m_file.write(reinterpret_cast<const char*>(&value), sizeof value); };
    m_file << "RIFF";
    put(whole);
    m_file << "WAVEfmt ";
    put(format);
    m_file << "data";
    put(size);
}

void SoundRecording::Note(const std::string& text) { m_entries.push_back({m_frames, m_frames, text}); }

void SoundRecording::Add(const std::string& sound, const std::shared_ptr<Voice>& voice)
{
    // Must come before Note, as the size is the index of the entry that Note is about to add.
    m_playing.push_back({voice, m_entries.size()});
    Note(Format("{0} at {1:F2}", sound, voice->m_volume.load()));
}

void SoundRecording::Take(Mixer& mixer, i64 frames)
{
    std::array<float, Mixer::kBlock * 2> block;
    std::array<i16, Mixer::kBlock * 2> samples;
    for (const i64 end = m_frames + frames; m_frames < end;) {
        // The offset turns the mixer's clock into frames of the file, and must be taken before Mix
        // moves that clock on. With the file at 4000 and the mixer at 100000 it is -96000, so a
        // voice that begins at 100500 is listed at 4500.
        const i64 count = std::min<i64>(end - m_frames, Mixer::kBlock), offset = m_frames - mixer.Mixed();
        mixer.Mix(block.data(), static_cast<int>(count));
        std::ranges::transform(block, samples.begin(), [](float value) { return static_cast<i16>(std::lround(value * 32767)); });
        m_file.write(reinterpret_cast<const char*>(samples.data()), count * kFrameBytes);
        m_frames += count;
        std::erase_if(m_playing, [&](const Playing& sound) {
            Entry& entry = m_entries[sound.m_entry];
            if (sound.m_voice->Begin() != Voice::kAtOnce)
                entry.m_begin = sound.m_voice->Begin() + offset;
            entry.m_end = m_frames;
            return sound.m_voice->IsDone();
        });
    }
    // No device holds blocks back here, so all that was mixed counts as heard.
    mixer.HearAll();
}

} // namespace engine
