#include "client/config/items/ShopTables.h"
#include "client/protocol/progress/VIPMessages.h"
#include "world/Area.h"

namespace World {

/// Keeps each player's VIP record: player.State<CVIPUpdateInfo>().
class VipArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_SetHideVIP>(this); }

    GameMsg_S2C_SetHideVIPRes On(Player& player, const GameMsg_C2S_SetHideVIP& request)
    {
        GameMsg_S2C_SetHideVIPRes reply;
        reply.m_bHideVIP = player.State<CVIPUpdateInfo>().m_bHideVIP = request.m_bHideVIP;
        return reply;
    }

    void Prepare(Player& player, Preset preset) override
    {
        CVIPUpdateInfo& vip = player.State<CVIPUpdateInfo>();
        vip.m_nLevel = static_cast<u8>(preset == Preset::Rich       ? kRichLevel
                                       : preset == Preset::Resident ? player.Id() % (kRichLevel + 1)
                                                                    : 0);
        if (const Row<Item_t_vip> level = Table<Config_t_vip>().GetConfig(vip.m_nLevel))
            vip.m_nGrowth = level->f_GrowthValue;
    }

    void OnEnter(Player& player) override
    {
        GameMSG_S2C_UpdateVIPInfo push;
        push.m_VIPInfo = player.State<CVIPUpdateInfo>();
        player.Send(push);
    }

    void Describe(Player& player, BasePlayerInfo& info) override
    {
        info.m_nVipLev = player.State<CVIPUpdateInfo>().m_nLevel;
        info.m_bHideVIP = player.State<CVIPUpdateInfo>().m_bHideVIP;
    }

private:
    static constexpr u32 kRichLevel = 3;
};
AREA(VipArea)

} // namespace World
