#include "client/config/items/ItemTables.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/Area.h"
#include "world/core/Inventory.h"

namespace World {

/// Gives a new role the outfit and the figure that the player chose when creating it.
class FirstGiftArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_RequestGiveFirstLoginGift>(this); }

    void Prepare(Player& player, Preset) override
    {
        player.State<Gift>().m_isDue = player.State<Inventory>().CurrentOutfit().m_mapClothes.empty();
    }

    /// The notice must arrive before the role data, because the client asks for the gift when that comes.
    void AddRoleData(Player& player, RoleData&) override
    {
        if (player.State<Gift>().m_isDue)
            player.Send(GameMsg_S2C_NotifyFirstLogin());
    }

    std::optional<GameMsg_S2C_GiveFirstLoginGiftRet> On(Player& player, const GameMsg_C2S_RequestGiveFirstLoginGift& request)
    {
        if (!std::exchange(player.State<Gift>().m_isDue, false))
            return std::nullopt;
        std::vector<u32> clothes = request.m_itemIDs;
        std::erase_if(clothes, [this](u32 item) {
            const Row<Item_t_item> row = Table<Config_t_item>().GetConfig(item);
            return !row || row->f_Type1 != 0;
        });
        player.Role().m_dicPinchFace = request.m_dicSomato;
        player.Wear(clothes);
        return GameMsg_S2C_GiveFirstLoginGiftRet();
    }

private:
    struct Gift {
        bool m_isDue = false;
        FIELDS(m_isDue)
    };
};
AREA(FirstGiftArea)

} // namespace World
