#pragma once
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Ask.h"

// Only the modules of the dance group include this.

namespace ClientData {

using Modules::UI::Masked;
using Modules::UI::Relay;

inline ClientDanceRegiment& Regiment() { return ClientDanceRegiment::Singleton(); }

} // namespace ClientData
