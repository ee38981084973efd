#pragma once
#include <any>

#include "client/core/Core.h"

enum class UIFlag : int;

namespace Modules::UI {

class UIWndBase;

/// How UIManager::Open opens a window. All of it may be left out.
struct OpenOptions {
    std::any data = {}; // The window reads it with UIWndData::Get or Number.
    UIFlag hides = {}; // This window is closed when the new one has loaded.
    UIFlag previous = {}; // The player comes from this window; the new one may lead back there (PreUIID).
    bool isReturn = false; // The player comes back to the window: it keeps the previous one that it knows.
    UIFlag package = {}; // Its layout lies here, and not where WINDOW says.
    Callback<UIWndBase*> onOpened = {}; // It gets null if the window cannot be opened, and has to tell the player.
};

} // namespace Modules::UI
