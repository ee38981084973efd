#pragma once
#include <map>

#include "world/monkey/Dice.h"
#include "world/tour/Tour.h"
#include "world/tour/harness/MaskWatch.h"
#include "world/tour/harness/Targets.h"

namespace World {

/// Taps, drags and types at random, and prefers what it has not touched yet. It throws when a mask outlasts its time or a screen
/// has no way on.
class Monkey {
public:
    Monkey(Tour& tour, Dice& dice, std::function<void(const std::string&)> note);
    ~Monkey();

    void Step();
    /// Goes on, preferring what looks like a way out, until it sees the bare city or the login.
    void FindWayHome();

private:
    static bool IsHome();
    const Target& Choose(const std::vector<Target>& targets, float wayOutBonus);
    void Use(const Target& target);
    void Stroke(const Vec2& from, const Vec2& to, int frames);
    Vec2 AnyPlace();

    Tour& m_tour;
    Dice& m_dice;
    const std::function<void(const std::string&)> m_note;
    std::map<std::string, int> m_touches; // By path without its digits, so that the cells of a list count as one.
    MaskWatch m_masks;
};

} // namespace World
