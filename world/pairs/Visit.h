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

/// A player in one of the places, with wings, a mount, a baby and a spirit, and others whom she can ask for company.
class Visit {
public:
    static constexpr u32 kWings = 21001, kMount = 22001, kCloud = 22002;

    struct Company {
        u32 m_girl, m_boy; // Their roles.
    };
    /// Gives a player what the doings need, before the login.
    static void Equip(Player& player);

    Visit(Finger& finger, const Place& place, Company company);
    /// Goes there from the city.
    void Enter();
    /// Waits until the place stands. The windows that are open now belong to it.
    void Arrive();

    Finger& GetFinger() const { return m_finger; }
    const Place& GetPlace() const { return m_place; }
    Room::RoomBase& TheRoom() const; // Both throw NotPossible when there is none.
    Room::RoomPlayer& Self() const;
    Company Others() const { return m_company; }
    bool IsHere() const; // Whether this place is still open, with the player in it.

    void Touch(const std::string& path); // It soon gives up, and then throws NotPossible.
    bool TouchIfInReach(const std::string& path);
    void Wear(u32 item, bool isOn = true);
    // These throw NotPossible when she does not set off, or does not get there.
    void SetOff(const Vec3& goal); // As a tap on the ground does.
    void GoTo(const Vec3& place); // Walks to a place in the room's space, and waits.
    void CarryBaby();
    void Note(std::string step) { m_steps.push_back(std::move(step)); }
    const std::vector<std::string>& Steps() const { return m_steps; }

    void BeginAnew(); // Forgets the steps, and what has been touched in vain.
    /// Does what a player would do who wants to stand on her own feet again, until nothing is left to do. Returns what is
    /// wrong then.
    std::vector<std::string> ComeToRest();
    /// Does the next such thing, and returns false when there is none.
    bool StepBack();
    /// Leaves for the city, and returns what is wrong if she does not get there.
    std::string TryExit();

    // Only the client that shares its process with the world can do these. Elsewhere they throw NotPossible.
    Tour* FindTour() const { return dynamic_cast<Tour*>(&m_finger); } // Null there.
    Tour& GetTour() const;
    Player& Girl() const { return Resident(m_company.m_girl); }
    Player& Boy() const { return Resident(m_company.m_boy); }
    GameRoom* ServerRoom() const; // Null where the player is alone, as in her yard.
    GameRoom& OtherRoom(ERoomType type) const; // Another one than hers, which residents keep open.
    void AcceptInvitation(ERoomType type); // It comes from the host of such a room.
    /// Makes everything as it was when the player arrived: her place, her clothes and her company.
    void Renew();
    /// Walks, lets the residents walk, and compares client and server.
    std::vector<std::string> TryControls();

private:
    Player& Resident(u32 role) const;
    void Put(const Vec3& place); // Brings her there without the walk, and tells the others.
    bool Tap(const std::string& path, const Vec2& place);
    void BringResidents();
    bool CloseBox();
    bool CloseWindow();
    bool EndSkill();
    void TouchFloor();
    std::vector<std::string> WhatKeepsHer();
    std::vector<std::string> Disagreements();
    bool Walks();

    Finger& m_finger;
    const Place& m_place;
    const Company m_company;
    std::set<UIFlag> m_windows; // Those that belong to the place.
    Vec3 m_start{};
    std::vector<std::string> m_steps;
    std::map<std::string, int> m_touches; // By path, since the pair began.
    int m_rounds = 0;
    bool m_hasChangedClothes = false;
    bool m_wantsOut = false; // She has just touched a way out, so she confirms what she is asked.
};

} // namespace World
