#pragma once
#include "client/core/Core.h"
#include "engine/base/Singleton.h"

namespace Modules::UI {

/// Counts how often the player has been told something: by a tip, by a box, or by a handler that knows a better way and says
/// Tell::Silent. So a refusal that nobody tells can be found.
class Tellings {
public:
    static u32 Count() { return engine::Single<Tellings>().m_count; }
    static void Add() { ++engine::Single<Tellings>().m_count; }

private:
    u32 m_count = 0;
};

} // namespace Modules::UI
