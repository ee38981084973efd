/*
 * Keeps one counting function per kind in a single shared map; a later Offer for the same kind
 * replaces the earlier one.
 */
#include "engine/base/Census.h"

#include <map>

#include "engine/base/Singleton.h"

namespace engine {

namespace {

struct CensusKeepers {
    std::map<Census::Kind, std::function<std::size_t()>> m_counts;
};

} // namespace

void Census::Offer(Kind kind, std::function<std::size_t()> count) { Single<CensusKeepers>().m_counts[kind] = std::move(count); }

std::size_t Census::Count(Kind kind)
{
    // A kind without a keeper gets an empty function here, which counts as 0.
    const std::function<std::size_t()>& count = Single<CensusKeepers>().m_counts[kind];
    return count ? count() : 0;
}

} // namespace engine
