#pragma once
#include <map>

#include "client/dance/round/ICoreGame.h"
#include "world/monkey/Dice.h"
#include "world/tour/Tour.h"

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
    struct Target {
        Ref<SceneObject> m_object;
        Vec2 m_place;
        std::string m_path;
    };

    static std::vector<Target> Targets();
    static bool IsHome();
    const Target& Choose(const std::vector<Target>& targets, float wayOutBonus);
    void Use(const Target& target);
    void Stroke(const Vec2& from, const Vec2& to, int frames);
    Vec2 AnyPlace();
    void WatchMasks();

    Tour& m_tour;
    Dice& m_dice;
    const std::function<void(const std::string&)> m_note;
    std::map<std::string, int> m_touches; // By path without its digits, so that the cells of a list count as one.
    std::map<std::string, int> m_framesUp; // By mask.
    Ref<Dance::ICoreGame> m_round;
};

} // namespace World
