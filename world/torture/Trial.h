#pragma once
#include <string>
#include <vector>

namespace World {

class Chapter;

struct Verdict {
    bool m_hasStruck = false; // Whether the fault came up in this run.
    std::string m_complaint; // It is empty when the client passed the trial.
    std::string m_told; // What the player read about the fault, if anything.
    int m_frames = 0; // How long the trial was.
    std::vector<std::string> m_occasions; // All faults that could have been injected.
};

/// Plays a chapter with one fault (see Saboteur), or with none when the name is empty. The player must either reach every
/// station, or be told what went wrong and get back to the city. No error may go unhandled, no mask may stay up and no
/// setting may get lost. A trial needs a process and a folder of its own.
Verdict RunTrial(const Chapter& chapter, const std::string& content, const std::string& folder, const std::string& fault);

} // namespace World
