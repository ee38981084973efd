#pragma once
#include <map>
#include <set>
#include <stdexcept>

#include "client/room/scene/RoomBase.h"
#include "world/areas/room/model/Rooms.h"
#include "world/tour/Tour.h"
#include "world/tour/harness/Targets.h"

namespace World {

struct Place;

/// The game offers no way to begin something here, or refuses it. That is no fault.
struct NotPossible : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A player in one of the places, with wings, a mount, a baby and a spirit, and beside her two residents.
class Visit {
public:
    static constexpr u32 kWings = 21001, kMount = 22001, kCloud = 22002;

    /// The player is in the city.
    Visit(Tour& tour, const Place& place);

    Tour& GetTour() { return m_tour; }
    const Place& GetPlace() const { return m_place; }
    Room::RoomBase& TheRoom() const; // Both throw NotPossible when there is none.
    Room::RoomPlayer& Self() const;
    GameRoom* ServerRoom(); // Null where the player is alone, as in her yard.
    Player& Girl() { return m_tour.Resident(0); }
    Player& Boy() { return m_tour.Resident(1); }
    bool IsHere() const; // Whether this place is still open, with the player in it.

    void Touch(const std::string& path); // It soon gives up, and then throws NotPossible.
    bool TouchIfInReach(const std::string& path);
    void Wear(u32 item, bool isOn = true);
    void Note(std::string step) { m_steps.push_back(std::move(step)); }
    const std::vector<std::string>& Steps() const { return m_steps; }

    /// Makes everything as it was when the player arrived: her place, her clothes and her company.
    void Renew();
    /// Does what a player would do who wants to stand on her own feet again, until nothing is left to do. Returns what is
    /// wrong then.
    std::vector<std::string> ComeToRest();
    /// Does the next such thing, and returns false when there is none.
    bool StepBack();
    /// Walks, lets the residents walk, and compares client and server.
    std::vector<std::string> TryControls();
    /// Leaves for the city, and returns what is wrong if she does not get there.
    std::string TryExit();

private:
    bool Tap(const std::string& path, const Vec2& place);
    void CarryBaby();
    void BringResidents();
    bool CloseBox();
    bool CloseWindow();
    bool EndSkill();
    void TouchFloor();
    std::vector<std::string> WhatKeepsHer();
    std::vector<std::string> Disagreements();
    bool Walks();

    Tour& m_tour;
    const Place& m_place;
    std::set<UIFlag> m_windows; // Those that belong to the place.
    Vec3 m_start{};
    std::vector<std::string> m_steps;
    std::map<std::string, int> m_touches; // By path, since the pair began.
    int m_rounds = 0;
    bool m_hasChangedClothes = false;
    bool m_wantsOut = false; // She has just touched a way out, so she confirms what she is asked.
};

} // namespace World
