#pragma once
#include "client/ui/requests/Ask.h"

namespace Modules::UI {

/// Makes the handler for a request whose outcome others follow, too. Whoever has asked is told first whether it has worked; only
/// there may the player hear of it, because the event reaches every open window.
inline auto Announced(Lifetime& life, Event<bool> event, const Callback<bool>& onReply)
{
    const auto tell = [event, onReply](bool isDone) {
        onReply(isDone);
        Messenger::Broadcast(event, isDone);
    };
    return Ask(
        life, [tell] { tell(true); }, Tell::Box, life([tell] { tell(false); }));
}

} // namespace Modules::UI
