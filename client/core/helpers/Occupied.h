#pragma once
#include "client/core/Core.h"

/// While one exists, something needs the player's whole attention: a song, a ceremony, a fish that bites. Whatever it is holds
/// one for as long as it lasts. What others put on the screen waits for the end (Invitations).
class Occupied {
public:
    Occupied();
    ~Occupied();
    Occupied(const Occupied&) = delete;

    static void During(Lifetime& life);
    static bool IsNow();
};
