/*
 * Trades a married player's coins for random rewards, which are both given to the player and
 * listed in the reply, and adds one point of intimacy per coin.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "world/areas/social/couples/Couples.h"

namespace World {

/// The love tree gives one reward of its drop for each coin.
class LoveTreeArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_WaterMarryTree>(this); }

    GameMsg_S2C_WaterMarryTreeRes On(Player& player, const GameMsg_C2S_WaterMarryTree& request)
    {
        constexpr u8 kMostCoins = 10;
        const Couple* couple = Get<Couples>().Of(player);
        // Stands before the payment, so that coins are only asked for with a count of 1 to 10.
        Require(couple && couple->IsMarried() && request.count >= 1 && request.count <= kMostCoins);
        player.Pay(eConsumeItemType::LoveTreeCoin, request.count);
        GameMsg_S2C_WaterMarryTreeRes reply;
        // Three coins make three separate rolls, gathered in one list.
        for (int i = 0; i < request.count; ++i)
            AddReward(reply.rewardList, RollDrop(Table<Config_t_marry_tree>().FirstRow()->f_DropID));
        player.Give(reply.rewardList);
        Get<Couples>().AddIntimacy(player, request.count);
        return reply;
    }
};
AREA(LoveTreeArea)

} // namespace World
