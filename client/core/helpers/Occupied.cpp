#include "client/core/helpers/Occupied.h"

#include <memory>

#include "engine/base/Singleton.h"

namespace {

struct Holders {
    int m_count = 0;
};

} // namespace

Occupied::Occupied() { ++engine::Single<Holders>().m_count; }
Occupied::~Occupied() { --engine::Single<Holders>().m_count; }
void Occupied::During(Lifetime& life)
{
    life.AtEnd([held = std::make_shared<Occupied>()] {});
}
bool Occupied::IsNow() { return engine::Single<Holders>().m_count > 0; }
