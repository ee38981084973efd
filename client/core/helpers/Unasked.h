#pragma once

/// While one exists, the client sees to something that the player has not asked for, such as a push of the server. No wait mask
/// comes up then, because the player is busy with something else.
class Unasked {
public:
    Unasked();
    ~Unasked();
    Unasked(const Unasked&) = delete;

    static bool IsNow();
};
