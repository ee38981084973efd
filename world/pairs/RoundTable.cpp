/*
 * Lists the ways a round can go and picks some of them in which every possible pair of values
 * still meets. AllRounds counts through the combinations of all columns and keeps what IsPossible
 * allows. RoundTable draws from that list until no pair is missing. Name and Dice follow from the
 * values alone, so a case built again has the same name and the same chance.
 */
#include <random>
#include <set>

#include "world/pairs/Rounds.h"

namespace World {

namespace {

constexpr std::size_t kColumns = RoundCase::kCounts.size();

/// Two columns with their values.
using Meeting = std::array<int, 4>;

void ForEachMeeting(const RoundCase& round, const auto& call)
{
    for (std::size_t a = 0; a < kColumns; ++a)
        for (std::size_t b = a + 1; b < kColumns; ++b)
            call(Meeting{static_cast<int>(a), round.m_values[a], static_cast<int>(b), round.m_values[b]});
}

} // namespace

u32 RoundCase::Dice() const
{
    // The values are digits in base 31, wrapping at 32 bits: zeros, then skill 1 and event 2, give
    // 1 * 31 + 2 = 33.
    u32 dice = 0;
    for (const int value : m_values)
        dice = dice * 31 + static_cast<u32>(value);
    return dice;
}

std::string RoundCase::Name() const
{
    return Format("rounds/{0}-{1}-{2}-{3}/{4}-{5}/{6}", NameOf(Mode()), NameOf(Room()), Dancers(), NameOf(Sexes()),
        NameOf(Seat()), NameOf(Skill()), NameOf(Event()));
}

bool RoundCase::IsPossible() const
{
    using enum RoundEvent;
    const bool isWatched = Seat() == RoundSeat::Audience;
    const std::size_t others = Dancers() - (isWatched ? 0 : 1);
    // Relies on the order of RoundEvent: from OneLeavesLoading to AllButOneLeave somebody goes, so
    // there must be another dancer.
    const bool isOver = Event() >= OneLeavesLoading && Event() <= AllButOneLeave;
    return !(Room() == RoundRoom::Notice && (isWatched || Mode() > eDanceGameMode::Track)) && // So idols dance.
           !(Room() == RoundRoom::Couples && Dancers() % 2 == 1) && // Teams are even.
           !(Room() == RoundRoom::ForTwo && others > 1) && !(Seat() == RoundSeat::Guest && others == 0) &&
           !(isWatched && (Skill() != RoundSkill::Idle || Event() == LevelUp)) && !(isOver && others == 0) &&
           !(Event() == HostLeaves && Seat() == RoundSeat::Host) && !(Event() == AllButOneLeave && others < 2);
}

std::vector<RoundCase> AllRounds()
{
    std::vector<RoundCase> rounds;
    for (RoundCase next; next.m_values[0] < RoundCase::kCounts[0];) {
        if (next.IsPossible())
            rounds.push_back(next);
        // Counts like an odometer: when the event reaches 15 it returns to 0 and the skill rises.
        // The first column is never reset, which ends the outer loop.
        std::size_t column = kColumns - 1;
        while (++next.m_values[column] == RoundCase::kCounts[column] && column > 0)
            next.m_values[column--] = 0;
    }
    return rounds;
}

/// Of many possible rounds it takes the one that brings most that has not met yet.
std::vector<RoundCase> RoundTable(u32 seed)
{
    constexpr int kTries = 1000;
    const std::vector<RoundCase> all = AllRounds();
    std::set<Meeting> missing;
    // Only pairs that occur in a possible round are missing, so the loop below can find each of
    // them.
    for (const RoundCase& round : all)
        ForEachMeeting(round, [&](const Meeting& meeting) { missing.insert(meeting); });
    std::mt19937 dice(seed);
    std::vector<RoundCase> table;
    while (!missing.empty()) {
        const RoundCase* best = nullptr;
        std::size_t most = 0;
        // After its tries it draws on until one round gains something, since a gain of 0 never
        // becomes the best.
        for (int tried = 0; tried < kTries || !best; ++tried) {
            const RoundCase& round = all[dice() % all.size()];
            std::size_t gain = 0;
            ForEachMeeting(round, [&](const Meeting& meeting) { gain += missing.count(meeting); });
            if (gain > most) {
                most = gain;
                best = &round;
            }
        }
        ForEachMeeting(*best, [&](const Meeting& meeting) { missing.erase(meeting); });
        table.push_back(*best);
    }
    return table;
}

} // namespace World
