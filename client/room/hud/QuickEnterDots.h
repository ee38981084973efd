#pragma once
#include "client/core/Core.h"

enum class HandleType : u8;

/// A room's shortcuts and their red dots.
struct QuickEnterDots {
    static std::vector<HandleType> GetRoomQuickEnterList();
    static bool ShowRedPoint(HandleType shortcut);
    // These are false while the quick-entry window shows its own dots.
    static bool ShowRedPoint_QuickEnterButton();
    static bool ShowRedPoint_QuickEnterButton_ExpectSpirit();
};
