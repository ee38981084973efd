/*
 * Tells the client that the shop is open, gives an end for each row of its table and sells a row
 * for gems. It keeps no state of its own, so no purchase is noted here and none is refused for
 * being repeated.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "world/DemoWorld.h"

namespace World {

/// Keeps the mystic shop, which is always open.
class MysticShopArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_GetActivityMystic, GameMsg_C2S_ActivityMysticBuy>(this); }

    void SendDay(Player& player) override
    {
        GameMsg_S2C_SynActivityMystic mystic;
        mystic.isOpen = true;
        player.Send(mystic);
    }

    GameMsg_S2C_GetActivityMysticRes On(Player&, const GameMsg_C2S_GetActivityMystic&)
    {
        GameMsg_S2C_GetActivityMysticRes reply;
        // The length of an offer follows from the id of its row: 1 asks for two days and 2 for
        // three.
        for (const Item_t_shop_mystic& row : Table<Config_t_shop_mystic>().Array)
            reply.mysticDic[static_cast<u8>(row.f_ShopID)] = static_cast<u32>(GetWorld().EndOfOffer(row.f_ShopID + 1));
        return reply;
    }

    GameMsg_S2C_ActivityMysticBuyRes On(Player& player, const GameMsg_C2S_ActivityMysticBuy& request)
    {
        const Row<Item_t_shop_mystic> row = Table<Config_t_shop_mystic>().GetConfig(request.m_id);
        Require(static_cast<bool>(row));
        // Payment comes first, so a player whose payment is refused gets no goods.
        player.Pay(eConsumeItemType::Gem, row->f_NewPrice);
        player.Give(player.Sex() == Sex_Type::Boy ? row->f_MaleReward : row->f_FemaleReward);
        GameMsg_S2C_ActivityMysticBuyRes reply;
        reply.id = request.m_id;
        return reply;
    }
};
AREA(MysticShopArea)

} // namespace World
