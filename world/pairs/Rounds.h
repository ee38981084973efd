#pragma once
#include <array>

#include "client/config/dance/eDanceGameMode.h"
#include "world/tour/Tour.h"

namespace World {

// What meets in a round. One more value meets all others.

ENUM(RoundRoom, int, Open, Couples, Boss, ForTwo, Notice)
ENUM(RoundSexes, int, Mixed, Girls, Boys)
ENUM(RoundSeat, int, Host, Guest, Audience)
ENUM(RoundSkill, int, Perfect, Late, Idle, TripsAtTheEnd)
ENUM(RoundEvent, int, None, OneLeavesLoading, OneLeavesOpening, OneLeavesSong, OneLeavesAtTheEnd, OneLeavesResults, HostLeaves,
    AllButOneLeave, Stall, Chat, Invitation, LevelUp, NextAtOnce, ChildsView, Reconnect)

/// One way in which a round can go.
struct RoundCase {
    static constexpr std::array<int, 7> kCounts{7, 5, 4, 3, 3, 4, 15}; // So many values each column has.

    std::array<int, 7> m_values{}; // The mode, the room, the dancers, their sexes, her seat, her skill and what happens.

    eDanceGameMode Mode() const { return static_cast<eDanceGameMode>(m_values[0] + 1); }
    RoundRoom Room() const { return static_cast<RoundRoom>(m_values[1]); }
    std::size_t Dancers() const { return static_cast<std::size_t>(m_values[2]) + 1; }
    RoundSexes Sexes() const { return static_cast<RoundSexes>(m_values[3]); }
    RoundSeat Seat() const { return static_cast<RoundSeat>(m_values[4]); }
    RoundSkill Skill() const { return static_cast<RoundSkill>(m_values[5]); }
    RoundEvent Event() const { return static_cast<RoundEvent>(m_values[6]); }
    /// What is left to chance follows from it, so a round can be danced again.
    u32 Dice() const;

    std::string Name() const; // "rounds/Ride-Couples-4-Mixed/Audience-Idle/Chat"
    bool IsPossible() const;
};

/// All possible rounds.
std::vector<RoundCase> AllRounds();
/// Some of them, in which any two values meet at least once. Each seed makes another choice.
std::vector<RoundCase> RoundTable(u32 seed);

/// Dances a round and begins another, and compares what the client shows with what the world has counted. It returns what
/// differs, and leaves a picture of it in the folder. The player is in the city before and after.
std::vector<std::string> DanceRoundOf(const RoundCase& round, Tour& tour, const std::string& folder);

} // namespace World
