#pragma once
#include <string>
#include <vector>

namespace World {

class Chapter;

struct Trial {
    const Chapter* m_chapter;
    std::string m_fault;

    std::string Name() const; // For example "bag: load ui_bag/ui_bag.xml 1".
};

/// What a chapter meets when it is played without a fault.
struct ChapterSurvey {
    const Chapter* m_chapter;
    int m_frames = 0;
    std::vector<std::string> m_faults;
};

/// Returns one trial for each fault, in the shortest chapter that meets it. Faults that only repeat others are left out.
std::vector<Trial> PlanTrials(std::vector<ChapterSurvey> surveys);
std::vector<Trial> SampleOf(const std::vector<Trial>& trials);
/// Reads a file with the name of a trial in each line.
std::vector<Trial> ReadTrials(const std::string& file);

} // namespace World
