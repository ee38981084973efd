#pragma once
#include <optional>
#include <span>
#include <string_view>

#include "client/room/activity/Activity.h"
#include "client/room/scene/RoomParam.h"

namespace World {

class Visit;

// What the pairs and the twins are made of. One more row meets all others.

struct Place {
    std::string_view m_name;
    Room::eRoomModel m_model;
    void (*m_enter)(Visit&); // From the city.
    const char* m_exit; // The control that leads back there. The town has none.
    bool m_isPrivate = false; // Nobody else comes here.
};

/// Something that a player can do.
struct Doing {
    std::string_view m_name;
    std::optional<Room::Activity> m_activity; // What it begins. A gesture begins nothing.
    void (*m_begin)(Visit&);
    std::string_view m_places = ""; // The names of the places that have it. None stands for all.

    bool IsIn(const Place& place) const { return m_places.empty() || m_places.find(place.m_name) != m_places.npos; }
};

/// Something that happens to her.
struct Incident {
    std::string_view m_name;
    void (*m_happen)(Visit&);
};

std::span<const Place> Places();
std::span<const Doing> Doings();
std::span<const Incident> Incidents();
std::span<const Incident> Troubles(); // They begin before an activity, and change how the world answers to it.
void EndTroubles(Visit& visit);

} // namespace World
