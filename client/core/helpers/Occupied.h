#pragma once
#include "client/core/Core.h"

/// While one exists, something needs the player's whole attention: a song, a ceremony, a fish that bites. Whatever it is holds
/// one for as long as it lasts. What others put on the screen waits for the end (Invitations), and so do rewards and whatever
/// else comes up by itself (PopWndQueue).
class Occupied {
public:
    /// Rewards come all the same where the player is given some on the way, as between the games for a spirit.
    enum class Rewards : u8 { Wait, Come };

    explicit Occupied(Rewards rewards = Rewards::Wait);
    ~Occupied();
    Occupied(const Occupied&) = delete;
    void operator=(const Occupied&) = delete;

    void LetRewardsCome(); // From now on.

    static void During(Lifetime& life, Rewards rewards = Rewards::Wait);
    static bool IsNow();
    static bool KeepsRewards();

private:
    Rewards m_rewards;
};
