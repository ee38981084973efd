/*
 * Changes a player's name against a card or the price in the sundry table. The new name is checked
 * first, then the change is paid for, and only then is the name written and told to the player's
 * room, if there is one.
 */
#include "client/config/items/ItemTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Letters.h"
#include "world/Area.h"
#include "world/areas/room/model/Rooms.h"
#include "world/core/PayInPoints.h"

namespace World {

/// Sells a new name.
class RenameArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_ChangeRoleName>(this); }

    // A card takes precedence: with m_bUseCard set, one card is due whatever the table asks.
    GameMsg_S2C_ChangeRoleNameRes On(Player& player, const GameMsg_C2S_ChangeRoleName& request)
    {
        Require(IsSeen(request.m_strRoleName));
        Require(!FindPlayer(request.m_strRoleName), kNameTaken);
        const Row<Item_t_sundry> price = Table<Config_t_sundry>().GetConfig(SundryType::ChangeNickNamePrice);
        if (request.m_bUseCard)
            player.Pay(eConsumeItemType::CardForRename, 1);
        else if (price->f_CurrencyType == MallCurrencyType::MallCurrencyType_Pt)
            PayInPoints(player, price->PriceList().at(0), Purse::GemToPtScale);
        else
            player.Pay(price->f_CurrencyType, price->PriceList().at(0));
        GameMsg_S2C_ChangeRoleNameRes reply;
        // The role takes the new name before player.Name() is read for the room, so that the
        // room's message does not carry the old one.
        reply.m_strName = player.Role().m_strRoleName = request.m_strRoleName;
        GameMsg_S2C_UpdateRoleName change;
        change.m_nRoleID = player.Id();
        change.m_strName = player.Name();
        if (GameRoom* room = Get<Rooms>().Of(player))
            room->Send(change, &player);
        return reply;
    }
};
AREA(RenameArea)

} // namespace World
