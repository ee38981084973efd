/*
 * Grants the share reward and tells the client whether today's has been taken, both by comparing
 * one stored day with the present one.
 */
#include "client/config/social/ChatTables.h"
#include "client/protocol/progress/ActivityChargeMessages.h"
#include "world/Area.h"

namespace World {

struct ShareRecord {
    // Nothing needs to reset this at midnight: a new day no longer equals it. 0 means that no
    // reward has been taken yet.
    i64 m_lastDay = 0; // In days since 1970.
    FIELDS(m_lastDay)
};

/// Rewards a player once a day for sharing the game.
class ShareArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_GetFacebookShareReward>(this); }

    void SendDay(Player& player) override
    {
        GameMsg_S2C_Facebook_SynInfo info;
        info.m_bShare = player.State<ShareRecord>().m_lastDay == Today();
        player.Send(info);
    }

    GameMsg_S2C_GetFacebookShareRewardRes On(Player& player, const GameMsg_C2S_GetFacebookShareReward&)
    {
        Require(player.State<ShareRecord>().m_lastDay != Today(), kAlreadyDone);
        player.State<ShareRecord>().m_lastDay = Today();
        player.Give(Table<Config_t_facebook>().FirstRow(&Item_t_facebook::f_Index, 1)->f_RewardID);
        return {};
    }
};
AREA(ShareArea)

} // namespace World
