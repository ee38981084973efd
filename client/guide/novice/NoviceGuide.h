#pragma once

/// The first steps of a new player, shown one by one. The guide comes here.
class NoviceGuide {
public:
    static bool IsRunning() { return false; }
    static void TryEndGuide() {}
};
