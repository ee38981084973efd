#include "engine/base/Log.h"

#include <chrono>
#include <cstdio>
#include <mutex>
#include <utility>

namespace engine {

namespace {

/// Peers can set off a line with each message, and nobody may be watching the disk.
constexpr std::size_t kMostInHour = 8 << 20;

struct Output {
    std::mutex m_lock;
    Log::Sink m_sink;
    std::chrono::hours m_hour{};
    std::size_t m_writtenInHour = 0;
};

/// Outlives every singleton, since their ends may still be logged.
Output& TheOutput()
{
    static Output& output = *new Output;
    return output;
}

} // namespace

void Log::Write(LogLevel level, const std::string& text)
{
    Output& output = TheOutput();
    const std::scoped_lock lock(output.m_lock);
    if (output.m_sink) {
        output.m_sink(level, text);
        return;
    }
    const auto hour = std::chrono::floor<std::chrono::hours>(std::chrono::steady_clock::now().time_since_epoch());
    if (std::exchange(output.m_hour, hour) != hour)
        output.m_writtenInHour = 0;
    if (output.m_writtenInHour >= kMostInHour)
        return;
    static constexpr const char* kMarks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", kMarks[static_cast<int>(level)], text.c_str());
    output.m_writtenInHour += text.size() + 1;
    if (output.m_writtenInHour >= kMostInHour)
        std::fprintf(stderr, "warning: the log has grown by 8 MB within an hour, and leaves out the rest of that hour\n");
}

void Log::SetSink(Sink sink)
{
    Output& output = TheOutput();
    const std::scoped_lock lock(output.m_lock);
    output.m_sink = std::move(sink);
}

} // namespace engine
