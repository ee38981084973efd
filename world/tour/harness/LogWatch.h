#pragma once
#include <cstdio>
#include <mutex>
#include <string>
#include <vector>

namespace World {

/// Takes over the log while it lives, and collects the faults in it: unhandled errors and unanswered requests.
class LogWatch {
public:
    explicit LogWatch(const std::string& file = {}); // The lines also go to this file, if one is named.
    ~LogWatch();

    std::vector<std::string> Lines() const;
    std::vector<std::string> TakeFaults();

private:
    mutable std::mutex m_lock;
    std::FILE* m_file = nullptr;
    std::vector<std::string> m_lines;
    std::vector<std::string> m_faults;
};

} // namespace World
