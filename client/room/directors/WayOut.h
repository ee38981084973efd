#pragma once

enum class UIFlag : int;

/// Takes the player out of the room again if this window is the one with the way out, and could not be loaded.
void LeaveRoomWithout(UIFlag window);
