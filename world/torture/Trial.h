#pragma once
#include <string>
#include <vector>

namespace World {

struct Verdict {
    bool m_hasStruck = false; // else the fault's occasion did not come up in this run
    std::string m_complaint; // empty when the client has stood the trial
    std::string m_told; // what the player read about the fault, if anything
    std::vector<std::string> m_occasions; // all that could have gone wrong
};

/// Walks the road while one thing goes wrong (see Saboteur; empty: nothing). Either the player gets to every station
/// all the same, or he is told in fitting words what stops him, and the screens lead him on to the dance floor.
/// No error may go unhandled, no mask stay up, no setting get lost. It takes the whole process, and the folder.
Verdict RunTrial(const std::string& content, const std::string& folder, const std::string& fault);

} // namespace World
