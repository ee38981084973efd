/*
 * Multiplies a formula's materials, price and product by the requested count, refuses when a
 * material is short, and otherwise charges the player and hands over the product.
 */
#include "client/config/items/ItemTables.h"
#include "client/protocol/items/ItemMessages.h"
#include "world/Area.h"

namespace World {

/// Turns materials and money into a formula's product.
class WorkshopArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_Item_Synthesize>(this); }

    GameMsg_S2C_Item_SynthesizeRes On(Player& player, const GameMsg_C2S_Item_Synthesize& request)
    {
        const Row<Item_t_synthetise> formula = Table<Config_t_synthetise>().GetConfig(request.m_nFormulaID);
        Require(formula && formula->f_IsLocked != 1 && request.m_nCount >= 1);
        std::vector<RewardItemElem> materials = TableText::ParseRewardItems(formula->f_MaterialItem);
        // The whole loop runs before anything is charged, so a shortage of the last material
        // leaves money and items untouched.
        for (RewardItemElem& material : materials) {
            material.m_nCount *= request.m_nCount;
            Require(player.Count(material.m_nItemID) >= material.m_nCount, kNotEnoughItems);
        }
        // The price is widened before the multiplication: 100000 times 50000 is 5000000000, which
        // would not fit in 32 bits.
        player.Pay(formula->f_CurrencyType, u64{formula->f_CurrencyNum} * request.m_nCount);
        player.Take(materials);

        GameMsg_S2C_Item_SynthesizeRes reply;
        reply.m_synthesizeID = request.m_nFormulaID;
        reply.m_reward = TableText::ParseRewardItem(formula->f_SynthetiseItem);
        reply.m_reward.m_nCount *= request.m_nCount;
        player.Give(std::vector{reply.m_reward});
        return reply;
    }
};
AREA(WorkshopArea)

} // namespace World
