/*
 * Keeps the lines of the log in memory, sets faults apart by how a line begins, and copies all to
 * a file if one is open.
 */
#include "world/tour/harness/LogWatch.h"

#include <filesystem>

#include "engine/base/Log.h"

namespace World {

LogWatch::LogWatch(const std::string& file)
{
    if (!file.empty()) {
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        m_file = std::fopen(file.c_str(), "w");
    }
    engine::Log::SetSink([this](engine::LogLevel, const std::string& line) {
        const std::scoped_lock lock(m_lock);
        m_lines.push_back(line);
        if (line.starts_with("unhandled") || line.starts_with("unanswered"))
            m_faults.push_back(line);
        if (m_file) {
            std::fprintf(m_file, "%s\n", line.c_str());
            // Flushed at each line, so that the file is complete up to a crash.
            std::fflush(m_file);
        }
    });
}

LogWatch::~LogWatch()
{
    // The sink uses this object, so it must go before the file is closed.
    engine::Log::SetSink({});
    if (m_file)
        std::fclose(m_file);
}

std::vector<std::string> LogWatch::Lines() const
{
    const std::scoped_lock lock(m_lock);
    return m_lines;
}

std::vector<std::string> LogWatch::TakeFaults()
{
    const std::scoped_lock lock(m_lock);
    // The faults are handed over and cleared under one lock, so each is reported once.
    return std::exchange(m_faults, {});
}

} // namespace World
