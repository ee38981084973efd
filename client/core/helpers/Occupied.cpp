/*
 * Keeps two shared counts, of all living holders and of those that hold back popups, which the
 * queries compare with 0.
 */
#include "client/core/helpers/Occupied.h"

#include <memory>

#include "engine/base/Singleton.h"

namespace {

struct Holders {
    int m_count = 0;
    int m_holdingBackPopups = 0; // How many of them do that.
};

} // namespace

Occupied::Occupied(Popups popups) : m_popups(popups)
{
    ++engine::Single<Holders>().m_count;
    engine::Single<Holders>().m_holdingBackPopups += popups == Popups::Wait;
}

Occupied::~Occupied()
{
    LetPopupsCome();
    --engine::Single<Holders>().m_count;
}

void Occupied::LetPopupsCome()
{
    // The exchange makes a second call harmless: the destructor comes here again, and a holder may
    // leave the popup count only once.
    if (std::exchange(m_popups, Popups::Come) == Popups::Wait)
        --engine::Single<Holders>().m_holdingBackPopups;
}

void Occupied::During(Lifetime& life, Popups popups)
{
    // The action does nothing itself; it keeps its captured holder alive.
    life.AtEnd([held = std::make_shared<Occupied>(popups)] {});
}
bool Occupied::IsNow() { return engine::Single<Holders>().m_count > 0; }
bool Occupied::HoldsBackPopups() { return engine::Single<Holders>().m_holdingBackPopups > 0; }
