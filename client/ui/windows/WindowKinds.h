#pragma once

enum class UIFlag : int;

namespace Modules::UI {

/// Returns whether this client has a class for the window. Asking for one that it lacks gives the tip "Room_NotOpenYet", so
/// whoever opens a window that the player has not asked for checks first.
bool HasWindow(UIFlag id);

} // namespace Modules::UI
