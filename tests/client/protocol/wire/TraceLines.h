#pragma once
#include "client/protocol/wire/CTrace.h"

/// Takes the network log's lines, each with its level before it: "ERROR Parse message…".
inline std::vector<std::string> TraceLines()
{
    Lifetime life;
    std::vector<std::string> lines;
    CTrace::Singleton().update(life([&](std::time_t, ETracerLevel level, const std::string& text, const char*, i32) {
        lines.push_back(TextOf(level) + " " + text);
    }));
    return lines;
}

/// The same without the lines that tell of every message.
inline std::vector<std::string> TraceTroubles()
{
    std::vector<std::string> lines = TraceLines();
    std::erase_if(lines, [](const std::string& line) { return line.starts_with("DEBUG"); });
    return lines;
}
