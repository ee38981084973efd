/*
 * Each place keeps its own position in the crowd's list, so leaving it or moving to the back needs
 * no search.
 */
#include "world/net/Crowd.h"

#include <algorithm>

namespace World {

Crowd::Place::Place(Crowd& crowd, std::function<bool()> giveWay)
    : m_crowd(crowd), m_giveWay(std::move(giveWay)), m_at(crowd.m_places.insert(crowd.m_places.end(), this))
{}

Crowd::Place::~Place()
{
    if (!m_hasGivenWay)
        m_crowd.m_places.erase(m_at);
}

void Crowd::Place::SpeakUp()
{
    if (!m_hasGivenWay)
        m_crowd.m_places.splice(m_crowd.m_places.end(), m_crowd.m_places, m_at);
}

bool Crowd::MakeRoom()
{
    if (m_places.size() < m_most)
        return true;
    const auto quietest = std::ranges::find_if(m_places, [](const Place* place) { return place->m_giveWay(); });
    if (quietest == m_places.end())
        return false;
    (*quietest)->m_hasGivenWay = true;
    // The place lives on without its entry; the flag keeps its destructor and SpeakUp away from
    // the erased position.
    m_places.erase(quietest);
    return true;
}

} // namespace World
