#pragma once
#include <fstream>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Types.h"

namespace engine {

class Mixer;
class Voice;

/// While it lives, a run that steps frames by hand is heard after all: in a WAV file. A list beside it tells when each sound
/// begins and ends. It may outlast the client.
class SoundRecording {
public:
    /// The files have this name, and the endings ".wav" and ".txt".
    explicit SoundRecording(const std::string& name);
    ~SoundRecording();
    SoundRecording(const SoundRecording&) = delete;

    static SoundRecording* Current(); // null without one

    void Note(const std::string& text); // A line of the list that stands for this moment.

    void Add(const std::string& sound, const std::shared_ptr<Voice>& voice);
    void Take(Mixer& mixer, i64 frames);

private:
    struct Entry {
        i64 m_begin, m_end;
        std::string m_text;
    };
    struct Playing {
        std::shared_ptr<Voice> m_voice;
        std::size_t m_entry;
    };

    void WriteHeader();

    const std::string m_name;
    std::ofstream m_file;
    i64 m_frames = 0;
    std::vector<Entry> m_entries;
    std::vector<Playing> m_playing;
};

} // namespace engine
