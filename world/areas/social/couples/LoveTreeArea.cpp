#include <numeric>

#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/TableText.h"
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
        Require(couple && couple->IsMarried() && request.count >= 1 && request.count <= kMostCoins);
        player.Pay(eConsumeItemType::LoveTreeCoin, request.count);
        GameMsg_S2C_WaterMarryTreeRes reply;
        for (int i = 0; i < request.count; ++i)
            Add(reply.rewardList, Draw());
        player.Give(reply.rewardList);
        Get<Couples>().AddIntimacy(player, request.count);
        return reply;
    }

private:
    static void Add(std::vector<RewardItemElem>& rewards, const RewardItemElem& won)
    {
        const auto same = std::ranges::find(rewards, won.m_nItemID, &RewardItemElem::m_nItemID);
        if (same == rewards.end())
            rewards.push_back(won);
        else
            same->m_nCount += won.m_nCount;
    }

    RewardItemElem Draw()
    {
        const Row<Item_t_drop> drop = Table<Config_t_drop>().GetConfig(Table<Config_t_marry_tree>().FirstRow()->f_DropID);
        const std::vector<RewardItemElem> rewards = TableText::ParseRewardItems(drop->f_ItemId);
        const std::vector<u32> weights = TableText::ParseUIntArray(drop->f_RewardWeight);
        u32 ticket = Roll(std::accumulate(weights.begin(), weights.end(), 0u));
        for (std::size_t i = 0; i < std::min(rewards.size(), weights.size()); ++i) {
            if (ticket < weights[i])
                return rewards[i];
            ticket -= weights[i];
        }
        return rewards.at(0);
    }
};
AREA(LoveTreeArea)

} // namespace World
