#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

/// The player has got items or has fewer now. Whoever shows how many she has follows this. The bag that comes with a login is no
/// change: it comes in parts, and perhaps before the mall and whatever else a window shows.
inline constexpr Event<> OnBagChanged{"OnBagChanged"};
inline constexpr Event<> OnGiftLimits{"OnGiftLimits"}; // It is known when the packs that wait open.

} // namespace MessengerEventDef

/// Draws what depends on the bag: now, and anew whenever it changes.
inline void FollowBag(const Callback<>& draw)
{
    Messenger::AddListener(MessengerEventDef::OnBagChanged, draw);
    draw();
}
