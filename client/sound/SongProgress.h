#pragma once
#include "client/core/Core.h"

/// How far the music is and what is left of it, in seconds, as a player is told. Its lead-in and its pauses do not count.
struct SongProgress {
    static SongProgress Now(); // It is zero without music, and after its end.

    float m_played = 0, m_left = 0;
};

std::string MinutesAndSeconds(float seconds); // "03:07"
