#pragma once
#include "client/core/Core.h"

enum class HandleType : u8;

/// The red dots of a room's shortcuts.
struct QuickEnterDots {
    static bool ShowRedPoint(HandleType shortcut);
    // These are false while the quick-entry window shows its own dots.
    static bool ShowRedPoint_QuickEnterButton();
    static bool ShowRedPoint_QuickEnterButton_ExpectSpirit();
};
