/*
 * Sends the player's requests about bag items. Each method fills a message and hands it to
 * ItemRequests with a reply handler. Using and decomposing report their outcome as a broadcast
 * bool, while changing the code reports through a callback. The stacks themselves are not touched
 * here.
 */
#include "client/net/requests/items/ItemRequests.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Tell;

namespace {

/// Makes the reply handler that broadcasts whether the request succeeded.
auto AnnounceOutcome(Lifetime& life, Event<bool> event)
{
    return Ask(
        life, [event] { Messenger::Broadcast(event, true); }, Tell::Box, life([event] { Messenger::Broadcast(event, false); }));
}

} // namespace

void ClientItem::UseItem(i64 singleID, u32 count, u32 option)
{
    GameMsg_C2S_Item_Use msg;
    msg.m_nSingleID = singleID;
    // The cast keeps the low 8 bits, so 256 would go out as 0; MAXUSECOUNT, which is 99, fits.
    msg.m_nCount = static_cast<u8>(count);
    msg.m_nOptional = static_cast<u8>(option);
    AppInterface::Requests<ItemRequests>().SendMsg_Item_Use(msg, AnnounceOutcome(m_life, Str_OnUseItemResHandle));
}

void ClientItem::ResolveItem(OrderedMap<i64, u8> counts, const Secret<std::string>& code)
{
    GameMsg_C2S_Item_Decompose msg;
    msg.m_mapItems = std::move(counts);
    msg.m_strCode = code;
    AppInterface::Requests<ItemRequests>().SendMsg_Item_Decompose(msg, AnnounceOutcome(m_life, Str_OnResolveItemResHandle));
}

void ClientItem::DecomposeCode(const Secret<std::string>& oldCode, const Secret<std::string>& newCode, Callback<> onDone)
{
    MSG_C2S_Item_DecomposeCode msg;
    msg.m_strOldCode = oldCode;
    msg.m_strNewCode = newCode;
    const auto changed = [this, onDone](const MSG_S2C_Item_DecomposeCodeRes& reply) {
        // The stored code comes from the reply and changes only once that arrives. It is set
        // before onDone, so the callback already sees the new one.
        m_resolvePwd = reply.m_strNewCode;
        onDone();
    };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_DecomposeCode(msg, Ask(m_life, changed, Tell::Box));
}

} // namespace ClientData
