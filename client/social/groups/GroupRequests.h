#pragma once
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Ask.h"

// Only the modules of the dance group include this.

namespace ClientData {

inline ClientDanceRegiment& Regiment() { return ClientDanceRegiment::Singleton(); }

/// Makes the handler that hands a reply to the windows, whatever its code. The wait mask is up until then.
template <class Reply>
auto Tells(Lifetime& life, const Event<const Reply&>& event)
{
    return Modules::UI::Masked(life, [event](const Reply& reply) { Messenger::Broadcast(event, reply); });
}

} // namespace ClientData
