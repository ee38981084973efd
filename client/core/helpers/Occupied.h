#pragma once
#include "client/core/Core.h"

/// While one exists, something needs the player's whole attention: a song, a ceremony, a fish that bites. Whatever it is holds
/// one for as long as it lasts. What others put on the screen waits for the end (Invitations), and so do popups: rewards and
/// whatever else comes up by itself (PopWndQueue).
class Occupied {
public:
    /// Popups come all the same where the player is given rewards on the way, as between the games for a spirit.
    enum class Popups : u8 { Wait, Come };

    explicit Occupied(Popups popups = Popups::Wait);
    ~Occupied();
    Occupied(const Occupied&) = delete;
    void operator=(const Occupied&) = delete;

    void LetPopupsCome(); // From now on.

    static void During(Lifetime& life, Popups popups = Popups::Wait);
    static bool IsNow();
    static bool HoldsBackPopups();

private:
    Popups m_popups;
};
