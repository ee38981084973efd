/*
 * Turns star experience into levels on a reward track, with a free reward for each level and a
 * second one for holders of a pass. Experience comes in as items, which Step collects, or with a
 * bought pass; levels can also be bought directly. All three ways end in Advance, which carries
 * experience over into levels and sends the result to the client. The level doubles as an index:
 * Levels()[m_nLevel] is the row with the cost of the next level, so the table must be in the order
 * of its levels.
 */
#include "client/config/RowParts.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "world/areas/progress/activities/Charges.h"
#include "world/areas/progress/activities/Schedule.h"

namespace World {

/// Keeps each player's place on the star avenue: player.State<ActivityStarAvenue>(). Its m_nExp counts from the present level.
/// Star experience that a player gets as an item goes to the avenue at once.
class StarAvenueArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_ActivityGetStarAvenue, GameMsg_C2S_ActivityStarAvenueReward, GameMsg_C2S_ActivityStarAvenueRank,
            GameMsg_C2S_ActivityStarAvenueBuyLevel>(this);
        State<Charges>().m_onPaid.push_back([this](Player& player, u32 recharge) { SellPass(player, recharge); });
    }

    void Prepare(Player& player, Preset preset) override
    {
        ActivityStarAvenue& avenue = player.State<ActivityStarAvenue>();
        // Residents get 4 to 15 twentieths of the track by their id, so that the ranking is spread
        // out. With 100 levels, a rich player starts at level 45.
        const u32 share = preset == Preset::Rich ? 9 : preset == Preset::Resident ? 4 + player.Id() % 12 : 0; // Of twenty.
        avenue.m_nLevel = static_cast<u8>(Levels().size() * share / 20);
        avenue.m_nExp = share == 0 ? 0 : 10 * (player.Id() % 7) + 30;
        // The last two levels are left unclaimed: at level 45, the rewards of 1 to 43 count as
        // taken and those of 44 and 45 can still be collected.
        for (u8 level = 1; level + 2 <= avenue.m_nLevel; ++level)
            avenue.m_setNormalRecord.push_back(level);
    }

    void Step() override
    {
        // Steps within the same second are skipped, so the players are gone through at most once a
        // second.
        if (Now() == std::exchange(m_lastSecond, Now()))
            return;
        EachPerson([this](Player& player) {
            if (const u64 gained = player.Count(eConsumeItemType::StarExp)) {
                player.Pay(eConsumeItemType::StarExp, gained);
                Advance(player, gained);
            }
        });
    }

    GameMsg_S2C_ActivityGetStarAvenueRes On(Player& player, const GameMsg_C2S_ActivityGetStarAvenue&)
    {
        RequireActivity(GetWorld(), kActivity);
        GameMsg_S2C_ActivityGetStarAvenueRes reply;
        reply.m_starAvenue = player.State<ActivityStarAvenue>();
        return reply;
    }

    GameMsg_S2C_ActivityStarAvenueRewardRes On(Player& player, const GameMsg_C2S_ActivityStarAvenueReward& request)
    {
        RequireActivity(GetWorld(), kActivity);
        ActivityStarAvenue& avenue = player.State<ActivityStarAvenue>();
        const Row<Item_t_activity_starlight_level> row = Table<Config_t_activity_starlight_level>().GetConfig(request.m_nLevel);
        Require(row && (!request.m_bLight || avenue.m_nLight != 0));
        Require(request.m_nLevel <= avenue.m_nLevel, kLevelTooLow);
        // The two rewards of a level are recorded apart, so claiming the free one does not use up
        // the one of the pass.
        std::vector<u8>& record = request.m_bLight ? avenue.m_setRedRecord : avenue.m_setNormalRecord;
        Require(std::ranges::count(record, request.m_nLevel) == 0, kAlreadyDone);
        record.push_back(request.m_nLevel);
        player.Give(request.m_bLight ? BySex(player.Sex(), row->f_StarlightRewardM, row->f_StarlightRewardF)
                                     : BySex(player.Sex(), row->f_OrdinaryRewardM, row->f_OrdinaryRewardF));
        return {};
    }

    // Ranks players by all the experience their place stands for, leaving out those with none. The
    // whole ranking is built for each request, since the asking player's own rank is needed even
    // when it lies on another page.
    GameMsg_S2C_ActivityStarAvenueRankRes On(Player& player, const GameMsg_C2S_ActivityStarAvenueRank& request)
    {
        std::vector<std::pair<u64, Player*>> ranking;
        EachPlayer([&](Player& other) {
            other.Info(); // Its row needs this record, too.
            if (const u64 total = TotalOf(other))
                ranking.emplace_back(total, &other);
        });
        // Players with equal totals keep the order in which they were visited, and still get
        // different ranks.
        std::ranges::stable_sort(ranking, std::greater(), &std::pair<u64, Player*>::first);
        GameMsg_S2C_ActivityStarAvenueRankRes reply;
        reply.m_nPage = request.m_nPage;
        // Pages count from 0: page 1 with 20 rows skips 20 players and shows ranks 21 to 40.
        const std::size_t first = std::size_t(request.m_nPage) * request.m_nCount;
        for (std::size_t i = 0; i < ranking.size(); ++i) {
            if (ranking[i].second == &player)
                reply.m_nMyRank = static_cast<u16>(i + 1);
            if (i < first || i >= first + request.m_nCount)
                continue;
            CStarAvenueRankRow& row = reply.m_mapRank.emplace_back();
            static_cast<BasePlayerInfo&>(row) = ranking[i].second->Info();
            row.m_nRank = static_cast<u16>(i + 1);
            row.m_nValue = static_cast<u32>(ranking[i].first);
        }
        return reply;
    }

    GameMsg_S2C_ActivityStarAvenueBuyLevelRes On(Player& player, const GameMsg_C2S_ActivityStarAvenueBuyLevel& request)
    {
        RequireActivity(GetWorld(), kActivity);
        ActivityStarAvenue& avenue = player.State<ActivityStarAvenue>();
        const auto tier = Table<Config_t_activity_starlight_buylevel>().FirstRow(
            &Item_t_activity_starlight_buylevel::f_Index, request.m_nIndex);
        const auto cap =
            ParseOrZero<u32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kStarAvenuePurchases)->f_value);
        Require(tier && avenue.m_nBuyLevelTimes < cap && avenue.m_nLevel < Levels().size());
        // The smallest of three numbers counts: the levels of the tier, the levels that may still
        // be bought, and those left on the track. With a tier of 10, 45 of 50 bought and level 98
        // of 100, the player rises by 2. The check above ensures that it is at least 1.
        const std::size_t levels = std::min(
            {std::size_t(tier->f_LevelUp), std::size_t(cap - avenue.m_nBuyLevelTimes), Levels().size() - avenue.m_nLevel});
        player.Pay(tier->f_CurrencyType, tier->f_CurrencyValue);
        // This counts the levels bought, not the purchases, and the cap is measured in the same
        // way.
        avenue.m_nBuyLevelTimes = static_cast<u8>(avenue.m_nBuyLevelTimes + levels);
        avenue.m_nLevel = static_cast<u8>(avenue.m_nLevel + levels);
        // No experience is added, but what the player had may suffice for the new level's cost.
        // The call also sends the new level to the client.
        Advance(player, 0);
        return {};
    }

private:
    static constexpr u32 kActivity = 45;

    const std::vector<Item_t_activity_starlight_level>& Levels() const
    {
        return Table<Config_t_activity_starlight_level>().Array;
    }

    // Since m_nExp starts again at each level, the costs of the levels already reached are added
    // back. With 100 for each level, level 3 and 40 experience give 340.
    u64 TotalOf(Player& player) const
    {
        const ActivityStarAvenue& avenue = player.State<ActivityStarAvenue>();
        u64 total = avenue.m_nExp;
        for (const Item_t_activity_starlight_level& level : Levels())
            total += level.f_Level <= avenue.m_nLevel ? level.f_StarlightExp : 0;
        return total;
    }

    /// The better pass brings the experience of five levels, too.
    void SellPass(Player& player, u32 recharge)
    {
        constexpr u32 kSuperPass = 3, kLevels = 5;
        const auto pass =
            Table<Config_t_activity_starlight_recharge>().FirstRow(&Item_t_activity_starlight_recharge::f_RechargeID, recharge);
        ActivityStarAvenue& avenue = player.State<ActivityStarAvenue>();
        // Every payment is announced here, so those that are not for a pass must be passed over. A
        // player who has a pass keeps it, and a second one changes nothing.
        if (!pass || avenue.m_nLight != 0)
            return;
        avenue.m_nLight = recharge;
        u64 exp = 0;
        // Adds up the costs of the next five levels, or of fewer near the end of the track. For
        // any other pass the condition fails at once and the sum stays 0. What the player had
        // gathered towards the next level is kept on top.
        for (std::size_t level = avenue.m_nLevel;
             pass->f_ID == kSuperPass && level < Levels().size() && level < avenue.m_nLevel + kLevels; ++level)
            exp += Levels()[level].f_StarlightExp;
        Advance(player, exp);
    }

    // Does nothing while the activity is closed. Otherwise it always sends the place to the
    // client, even if no level was gained.
    void Advance(Player& player, u64 gained)
    {
        if (!IsActivityOpen(GetWorld(), kActivity))
            return;
        ActivityStarAvenue& avenue = player.State<ActivityStarAvenue>();
        u64 exp = avenue.m_nExp + gained;
        // One gain can cover several levels. At level 3 with 80 experience, a gain of 150 and a
        // cost of 100 each lead to level 5 with 30 left. On the last level the loop stops and
        // further experience just piles up in m_nExp.
        while (avenue.m_nLevel < Levels().size() && exp >= Levels()[avenue.m_nLevel].f_StarlightExp)
            exp -= Levels()[avenue.m_nLevel++].f_StarlightExp;
        avenue.m_nExp = static_cast<u32>(exp);
        GameMsg_S2C_ActivitySynStarAvenue push;
        push.m_nLevel = avenue.m_nLevel;
        push.m_nExp = avenue.m_nExp;
        player.Send(push);
    }

    i64 m_lastSecond = 0;
};
AREA(StarAvenueArea)

} // namespace World
