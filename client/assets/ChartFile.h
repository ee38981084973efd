#pragma once
#include <nlohmann/json.hpp>

#include "client/core/Core.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"

// Charts are downloaded, so their readers check every number that later becomes a count, an index or a divisor.
// Only .cpp files include this header.

namespace Dance::MusicTool::ChartFile {

constexpr std::size_t kMostEntries = 20'000;

template <class Chart>
Shared<Chart> Read(const AssetSource& source)
{
    const Shared<Chart> chart = MakeShared<Chart>();
    FromJson(ParseJson(source.m_bytes), *chart);
    return chart;
}

/// Drops the entries that cannot be played, with one line in the log. A list of absurd length fails the whole chart.
template <class T, class Test>
void KeepPlayable(const AssetSource& source, std::string_view what, std::vector<T>& entries, const Test& isPlayable)
{
    if (entries.size() > kMostEntries)
        throw std::runtime_error(Format("wanted at most {0} {1}, found {2}", kMostEntries, what, entries.size()));
    const auto first = std::ranges::find_if_not(entries, isPlayable) - entries.begin() + 1;
    if (const std::size_t dropped = std::erase_if(entries, [&](const T& entry) { return !isPlayable(entry); }))
        Log::Warning("The chart {0} has {1} {2} that cannot be played: they are left out. The first of them is number {3}",
            source.m_name, dropped, what, first);
}

} // namespace Dance::MusicTool::ChartFile
