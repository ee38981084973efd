#include "client/core/helpers/Occupied.h"

#include <memory>

#include "engine/base/Singleton.h"

namespace {

struct Holders {
    int m_count = 0;
    int m_keepingRewards = 0; // So many of them.
};

} // namespace

Occupied::Occupied(Rewards rewards) : m_rewards(rewards)
{
    ++engine::Single<Holders>().m_count;
    engine::Single<Holders>().m_keepingRewards += rewards == Rewards::Wait;
}

Occupied::~Occupied()
{
    LetRewardsCome();
    --engine::Single<Holders>().m_count;
}

void Occupied::LetRewardsCome()
{
    if (std::exchange(m_rewards, Rewards::Come) == Rewards::Wait)
        --engine::Single<Holders>().m_keepingRewards;
}

void Occupied::During(Lifetime& life, Rewards rewards)
{
    life.AtEnd([held = std::make_shared<Occupied>(rewards)] {});
}
bool Occupied::IsNow() { return engine::Single<Holders>().m_count > 0; }
bool Occupied::KeepsRewards() { return engine::Single<Holders>().m_keepingRewards > 0; }
