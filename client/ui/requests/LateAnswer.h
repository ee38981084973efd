#pragma once
#include "client/core/Core.h"

namespace Modules::UI {

/// A request that opens something on the server, such as a place or a round, may be granted when nobody waits for it any more:
/// its window has closed, or its time was up. Then it is given back, since the server would keep it open for ever.
///
///   client.SendMsg_Perform_StartMusic(msg, OrGiveBack(module.GetLife(), m_request.Await(onReply), giveBack));
template <class Reply, class F>
Callback<const Reply&> OrGiveBack(Lifetime& life, const Callback<const Reply&>& onReply, F giveBack)
{
    return life([onReply, giveBack](const Reply& reply) {
        if (onReply)
            onReply(reply);
        else if (reply.m_nMsgCode == 0)
            giveBack(reply);
    });
}

} // namespace Modules::UI
