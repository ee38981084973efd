/*
 * Trades items for rewards while an activity is open, and buys back idol road items up to a total
 * limit. Both trades keep their counts in the player's Exchanges: one record for each activity,
 * and one running sum for everything returned. Each request is checked against the schedule, the
 * tables and these counts before items are taken, and rewards are given last. The two queries only
 * read the counts back and work while an activity is closed, too.
 */
#include "client/config/RowParts.h"
#include "client/idol/groups/IdolTables.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "world/areas/progress/activities/Schedule.h"

namespace World {

/// How often a player has made each exchange of each activity.
struct Exchanges {
    // Within an activity, m_mapRecord counts by the id of the exchange.
    OrderedMap<u16, ActivityExchange> m_byActivity;
    u32 m_recycled = 0; // What the returned items have paid in all.
    FIELDS(m_byActivity, m_recycled)
};

/// Exchanges items while their activity is open, and takes back those of the idol road.
class ActivityArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Activity_GetActivityExchangeInfo, GameMsg_MSG_C2S_Activity_GetActivityExchangeReward,
            GameMsg_C2S_GetItemRecyle, GameMsg_C2S_ItemRecyle>(this);
    }

    void Prepare(Player& player, Preset preset) override
    {
        // Four times the material of each row lets every exchange be tried more than once. A
        // material that several rows ask for is given for each of them.
        if (preset == Preset::Rich)
            for (const u32 activity : {kIdolRoadExchange, kFishExchange})
                for (const Row<Item_t_activity_exchange>& row :
                    Table<Config_t_activity_exchange>().GetItemsByActivityType(activity))
                    player.Give(row->Material().m_nItemID, row->Material().m_nCount * 4);
    }

    GameMsg_S2C_Activity_GetActivityExchangeInfoRes On(
        Player& player, const GameMsg_C2S_Activity_GetActivityExchangeInfo& request)
    {
        GameMsg_S2C_Activity_GetActivityExchangeInfoRes reply;
        reply.m_exchange = RecordOf(player, static_cast<u16>(request.m_nActivityId));
        return reply;
    }

    GameMsg_S2C_Activity_GetActivityExchangeRewardRes On(
        Player& player, const GameMsg_MSG_C2S_Activity_GetActivityExchangeReward& request)
    {
        RequireActivity(GetWorld(), request.m_nActivityId);
        const Row<Item_t_activity_exchange> row =
            Table<Config_t_activity_exchange>().GetExchargeItemByID(request.m_nActivityId, request.m_nId);
        Require(row && request.m_nNum > 0);
        // This is a reference into the player's state, so the assignment to it below is what
        // records the exchange. An exchange not made before starts at zero.
        u8& done = RecordOf(player, request.m_nActivityId).m_mapRecord[request.m_nId];
        // A limit of 0 means no limit. With a limit of 5 and 3 done, a request for 2 passes and
        // one for 3 is refused as a whole.
        Require(row->f_LimitNum == 0 || done + request.m_nNum <= row->f_LimitNum, kAlreadyDone);
        // The product is widened to u64 first, so that a large count of material cannot overflow.
        player.Take(row->Material().m_nItemID, u64(row->Material().m_nCount) * request.m_nNum);
        // The count is a single byte. Exchanges without a limit can go past it, so it stays at 255
        // instead of wrapping round to 0.
        done = static_cast<u8>(std::min(done + request.m_nNum, 255));
        std::vector<RewardItemElem> rewards =
            TableText::ParseRewardItems(BySex(player.Sex(), row->f_RewardMale, row->f_RewardFemale));
        for (RewardItemElem& reward : rewards)
            reward.m_nCount *= request.m_nNum;
        player.Give(rewards);

        GameMsg_S2C_Activity_GetActivityExchangeRewardRes reply;
        reply.m_nActivityId = request.m_nActivityId;
        reply.m_nId = request.m_nId;
        reply.m_nNum = request.m_nNum;
        return reply;
    }

    GameMsg_S2C_GetItemRecyleRes On(Player& player, const GameMsg_C2S_GetItemRecyle&)
    {
        GameMsg_S2C_GetItemRecyleRes reply;
        reply.rewardCount = player.State<Exchanges>().m_recycled;
        return reply;
    }

    GameMsg_S2C_ItemRecyleRes On(Player& player, const GameMsg_C2S_ItemRecyle& request)
    {
        RequireActivity(GetWorld(), kIdolRoadRecycle);
        GameMsg_S2C_ItemRecyleRes reply;
        // The limit is written in the table as a reward item, of which only the count matters
        // here.
        const u32 limit =
            TableText::ParseRewardItem(Table<Config_t_activity_idolroad_constant>().Array.front().f_Recovery_Reward_Limit)
                .m_nCount;
        // The sum grows in a local copy and is stored only after the whole list has passed. With a
        // limit of 1000 and 900 paid, a list worth 100 is accepted, and one worth 101 leaves the
        // record as it was.
        u32 paid = player.State<Exchanges>().m_recycled;
        for (const RewardItemElem& item : request.m_listItems) {
            const auto row =
                Table<Config_t_activity_idolroad_recycle>().FirstRow(&Item_t_activity_idolroad_recycle::f_ItemID, item.m_nItemID);
            Require(static_cast<bool>(row));
            RewardItemElem reward = TableText::ParseRewardItem(row->f_Recovery_Reward);
            reward.m_nCount *= item.m_nCount;
            reply.m_listRewards.push_back(reward);
            paid += reward.m_nCount;
        }
        Require(paid <= limit);
        player.Take(request.m_listItems);
        player.Give(reply.m_listRewards);
        reply.m_nRecyleNum = player.State<Exchanges>().m_recycled = paid;
        return reply;
    }

private:
    static constexpr u32 kIdolRoadExchange = 51, kIdolRoadRecycle = 52, kFishExchange = 54;

    // Creates the record on first use. The id is written each time, so that even a new record goes
    // to the client with the activity it belongs to.
    static ActivityExchange& RecordOf(Player& player, u16 activity)
    {
        ActivityExchange& record = player.State<Exchanges>().m_byActivity[activity];
        record.m_nActivityId = activity;
        return record;
    }
};
AREA(ActivityArea)

} // namespace World
