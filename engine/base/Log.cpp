#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace engine {

namespace {

struct Output {
    std::mutex m_lock;
    Log::Sink m_sink;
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
    static constexpr const char* kMarks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", kMarks[static_cast<int>(level)], text.c_str());
}

void Log::SetSink(Sink sink)
{
    Output& output = TheOutput();
    const std::scoped_lock lock(output.m_lock);
    output.m_sink = std::move(sink);
}

} // namespace engine
