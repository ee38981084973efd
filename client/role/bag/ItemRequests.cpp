#include "client/net/requests/items/ItemRequests.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Outcome.h"

namespace ClientData {

using Modules::UI::Announced;
using Modules::UI::Ask;
using Modules::UI::Tell;

void ClientItem::UseItem(i64 singleID, u32 count, u32 option)
{
    GameMsg_C2S_Item_Use msg;
    msg.m_nSingleID = singleID;
    msg.m_nCount = static_cast<u8>(count);
    msg.m_nOptional = static_cast<u8>(option);
    AppInterface::Requests<ItemRequests>().SendMsg_Item_Use(msg, Announced(m_life, Str_OnUseItemResHandle, {}));
}

void ClientItem::ResolveItem(OrderedMap<i64, u8> counts, const Secret<std::string>& code, Callback<bool> onReply)
{
    GameMsg_C2S_Item_Decompose msg;
    msg.m_mapItems = std::move(counts);
    msg.m_strCode = code;
    AppInterface::Requests<ItemRequests>().SendMsg_Item_Decompose(msg, Announced(m_life, Str_OnResolveItemResHandle, onReply));
}

void ClientItem::DecomposeCode(const Secret<std::string>& oldCode, const Secret<std::string>& newCode, Callback<> onDone)
{
    MSG_C2S_Item_DecomposeCode msg;
    msg.m_strOldCode = oldCode;
    msg.m_strNewCode = newCode;
    const auto changed = [this, onDone](const MSG_S2C_Item_DecomposeCodeRes& reply) {
        m_resolvePwd = reply.m_strNewCode;
        onDone();
    };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_DecomposeCode(msg, Ask(m_life, changed, Tell::Box));
}

} // namespace ClientData
