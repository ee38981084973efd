#pragma once
#include "client/core/events/Messenger.h"

namespace ClientData {

/// The game's day has changed while the player is in the game. The server sends anew what it sends at the login. Whoever goes by
/// the clock, or has asked for something that counts by the day, listens.
inline constexpr Event<> OnNewDay{"OnNewDay"};

} // namespace ClientData
