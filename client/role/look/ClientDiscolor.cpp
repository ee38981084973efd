/*
 * Keeps the dyes of the local player's items by single id and exchanges them with the server. A
 * load replaces the whole map, while the reply to a save sets just the items it names; both go
 * through Keep, which announces the new look. Queries about worn items first get the worn stacks
 * from ClientClothGroups, because a dye belongs to a stack and not to an item id.
 */
#include "client/role/look/ClientDiscolor.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/items/DiscolorRequests.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

u32 ClientDiscolor::ToStored(float position)
{
    // The cast cuts off decimals, and 0.01 makes up for the float's rounding: 0.29f times 10000 is
    // about 2899.9999, which would become 2899 instead of 2900. Positions above 1 count as 1,
    // those below 0 as 0.
    return position > 0 ? static_cast<u32>(std::min(position, 1.0f) * double(colorFloatToInt) + 0.01) : 0;
}

void ClientDiscolor::Keep(const OrderedMap<i64, ItemDiscolor>& dyes)
{
    for (const auto& [singleID, dye] : dyes)
        m_myDiscolorInfo.Set(singleID, MakeShared<ItemDiscolor>(dye));
    if (!dyes.empty())
        Messenger::Broadcast(ClientClothGroups::Str_OnLookChanged);
}

void ClientDiscolor::GetDiscolorData()
{
    AppInterface::Requests<DiscolorRequests>().GetDiscolor(
        Modules::UI::Masked(m_life, [this](const GameMsg_S2C_Item_GetDiscolorInfoRes& reply) {
            m_myDiscolorInfo.Clear();
            Keep(reply.itemsDiscolor);
        }));
}

void ClientDiscolor::UpdateDiscolorData(i64 itemId, const OrderedMap<u8, Vec4>& dic, Callback<> done)
{
    ItemDiscolor dye;
    for (const auto& [area, sliders] : dic)
        dye.m_mapPosColor.Set(area, {ToStored(sliders.x), ToStored(sliders.y), ToStored(sliders.z), 0});
    const auto answered = [this, done](const GameMsg_S2C_Item_UpdateDiscolorRes& reply) {
        // Whatever dyes the reply carries are kept even if it has an error code; done runs on
        // success alone.
        Keep(reply.itemsDiscolor);
        if (reply.errorCode == 0)
            done();
        else
            TellCode(reply.errorCode, Modules::UI::Tell::Box);
    };
    AppInterface::Requests<DiscolorRequests>().SendUpdateDiscolor({{itemId, dye}}, Modules::UI::Masked(m_life, answered));
}

Shared<ItemDiscolor> ClientDiscolor::GetMyDiscolor(i64 singleID) const
{
    const Shared<ItemDiscolor>* dye = m_myDiscolorInfo.Find(singleID);
    return dye ? *dye : nullptr;
}

Shared<ItemDiscolor> ClientDiscolor::EquipedDiscolor(u32 itemId) const
{
    for (const Shared<ClientItemData>& worn : ClientClothGroups::Singleton().GetCurrentEquipedCloth())
        if (worn->ItemID() == itemId)
            return GetMyDiscolor(worn->SingleID());
    return {};
}

OrderedMap<u32, ItemDiscolor> ClientDiscolor::WornItems() const
{
    OrderedMap<u32, ItemDiscolor> items;
    for (const Shared<ClientItemData>& worn : ClientClothGroups::Singleton().GetCurrentEquipedCloth()) {
        const Shared<ItemDiscolor> dye = GetMyDiscolor(worn->SingleID());
        // An item without a dye gets an empty one, so that it is still listed.
        items.Set(worn->ItemID(), dye ? *dye : ItemDiscolor());
    }
    return items;
}

} // namespace ClientData
