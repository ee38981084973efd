#pragma once
#include "client/core/Core.h"

/// Which functions the player's level has opened.
class FuncOpenManager {
public:
    // Opening by level comes here; until then nothing has to be listened to.
    static void AddEventListen() {}
    static void RemoveEventListen() {}
    static bool IsEnabled(int /*key*/) { return true; }
};
