#pragma once
#include "engine/base/Singleton.h"

/// What has become of the player's link to the game. Whoever behaves differently without it asks here.
class GameLink {
public:
    enum class State {
        There, // or not missed yet: before the first login
        Lost, // The player is asked whether to connect again, unless a script sees to it.
        Away, // The player has left or is on her way back, so nobody is told of a loss.
    };
    static bool IsThere() { return Now() == State::There; }
    static bool IsLost() { return Now() == State::Lost; }
    static void Set(State state) { engine::Single<GameLink>().m_state = state; }

private:
    static State Now() { return engine::Single<GameLink>().m_state; }
    State m_state = State::There;
};
