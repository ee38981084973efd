/*
 * Lets players pour sand into stars, choose a star sign, draw from its star plate and win treasure
 * from its boss. Progress is stored as the sand in each star alone: IsLit compares it with the
 * amount in the table, and IsOpen asks whether all stars of the sign before are lit. The chosen
 * sign decides which drops the plate has. Boss treasure does not come from a request, but from the
 * results that DanceRounds reports to RewardVictory.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"

namespace World {

/// The star signs: their stars, the star plate and what their bosses guard.
class StarSignArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_StarSign_Switch, GameMsg_C2S_StarSign_InjectSand, GameMsg_C2S_StarSign_OpenChart>(this);
        Get<DanceRounds>().m_onResults.push_back(
            [this](GameRoom& room, const std::vector<DancingResult>& results) { RewardVictory(room, results); });
    }

    /// A veteran has lit the first two signs and half of the third.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        const std::vector<Item_t_star_sign>& signs = Table<Config_t_star_sign>().Array;
        for (std::size_t i = 0; i < 3; ++i) {
            const std::vector<u32> stars = BarNumbers(signs.at(i).f_StarsID);
            // A star counts as lit once it holds the table's full amount, so that amount is
            // stored. The half is rounded down: of 7 stars, 3 are filled.
            for (std::size_t k = 0; k < (i < 2 ? stars.size() : stars.size() / 2); ++k)
                player.State<Sky>().m_sand[stars[k]] = StarOf(stars[k]).f_StarSandNum;
        }
        player.State<Sky>().m_sign = signs.at(2).f_StarSignID;
    }

    // The client learns the chosen sign and the stars that have a record here; a star without one
    // is not sent.
    void OnEnter(Player& player) override
    {
        GameMsg_S2C_StarSign_SyncInfo info;
        info.m_nCurrStarSign = static_cast<u8>(player.State<Sky>().m_sign);
        for (const auto& [star, sand] : player.State<Sky>().m_sand)
            info.m_mapStarSignInfo.push_back(RecordOf(player, star));
        player.Send(info);
    }

    GameMsg_S2C_StarSign_SwitchRes On(Player& player, const GameMsg_C2S_StarSign_Switch& request)
    {
        const Row<Item_t_star_sign> sign = Table<Config_t_star_sign>().GetConfig(request.m_nStarSignID);
        // An unknown id gives an empty row, so the row is tested before it is read.
        Require(sign && IsOpen(player, *sign));
        player.State<Sky>().m_sign = sign->f_StarSignID;
        return {};
    }

    GameMsg_S2C_StarSign_InjectSandRes On(Player& player, const GameMsg_C2S_StarSign_InjectSand& request)
    {
        const Row<Item_t_light_star> star = Table<Config_t_light_star>().GetConfig(request.m_nStarID);
        // A count of zero has to be refused. On a full star it would pass the sum below, and the
        // star's reward would be given again.
        Require(star && request.m_nSandCount > 0);
        // A front star of 0 means that nothing has to be lit before this one.
        Require(star->f_FrontStarID == 0 || IsLit(player, star->f_FrontStarID));
        u32& sand = player.State<Sky>().m_sand[star->f_StarID];
        // With 7 of 10 poured, 3 more finish the star, while 4 more are refused and not cut down
        // to fit.
        Require(sand + request.m_nSandCount <= star->f_StarSandNum, kAlreadyDone);
        player.Pay(eConsumeItemType::GoldStar, request.m_nSandCount);
        sand += request.m_nSandCount;
        GameMsg_S2C_StarSign_InjectSandRes reply;
        reply.m_record = RecordOf(player, star->f_StarID);
        // The record is made after the sand is added, so the reward goes out with the pour that
        // fills the star.
        if (reply.m_record.bFinished)
            reply.m_listRewards = player.Give(BySex(player.Sex(), star->f_LightRewardM, star->f_LightRewardF));
        return reply;
    }

    GameMsg_S2C_StarSign_OpenChartRes On(Player& player, const GameMsg_C2S_StarSign_OpenChart& request)
    {
        Require(request.m_nTimes == 1 || request.m_nTimes == 10);
        // The row is read without a check: m_sign begins as 1 and is otherwise set from rows of
        // this table. The table therefore has to keep a sign 1.
        const Item_t_star_sign& sign = *Table<Config_t_star_sign>().GetConfig(player.State<Sky>().m_sign);
        player.Pay(eConsumeItemType::GemStar, request.m_nTimes);
        const std::vector<u32> drops = BarNumbers(BySex(player.Sex(), sign.f_ChartDropIDM, sign.f_ChartDropIDF));
        const bool areOddsRaised = sign.IsInUpProbabilityTime(GetWorld().DateNow());
        // Each call gives a new index into the drops, from the first to the last.
        const auto roll = [&] { return Roll(static_cast<u32>(drops.size())); };
        GameMsg_S2C_StarSign_OpenChartRes reply;
        // In the time of raised odds the higher of two rolls counts. With 4 equally likely drops,
        // the last one's chance grows from 1/4 to 7/16. The order of the drops in the table thus
        // matters.
        for (int i = 0; i < request.m_nTimes; ++i) // The last drop has the sign's own clothes.
            reply.m_listRewards.push_back(RollDrop(drops.at(areOddsRaised ? std::max(roll(), roll()) : roll())));
        player.Give(reply.m_listRewards);
        return reply;
    }

private:
    /// What a player has poured into each star, and the sign that is chosen.
    struct Sky {
        u32 m_sign = 1;
        // Sand by star id. A star without an entry has had none.
        OrderedMap<u32, u32> m_sand;
        FIELDS(m_sign, m_sand)
    };

    // There is no check for an unknown star, so pass ids that come from the tables or from m_sand.
    const Item_t_light_star& StarOf(u32 star) const { return *Table<Config_t_light_star>().GetConfig(star); }

    bool IsLit(Player& player, u32 star) const
    {
        const u32* const sand = player.State<Sky>().m_sand.Find(star);
        return sand && *sand >= StarOf(star).f_StarSandNum;
    }

    // A sign whose front id has no row comes first and is open to everybody. Otherwise all stars
    // of the sign before must be lit.
    bool IsOpen(Player& player, const Item_t_star_sign& sign) const
    {
        const Row<Item_t_star_sign> before = Table<Config_t_star_sign>().GetConfig(sign.f_FrontID);
        return !before || std::ranges::all_of(BarNumbers(before->f_StarsID), [&](u32 star) { return IsLit(player, star); });
    }

    StarSignRecord RecordOf(Player& player, u32 star) const
    {
        return {static_cast<u16>(star), static_cast<u16>(player.State<Sky>().m_sand[star]), IsLit(player, star)};
    }

    /// Each person who has beaten a boss finds a part of its treasure in the waiting room's box.
    void RewardVictory(GameRoom& room, const std::vector<DancingResult>& results)
    {
        // The room's m_extend is read as the id of a star sign, which makes sense in a
        // StarSignRoom alone; the type is tested below, before the row is used.
        const Row<Item_t_star_sign> sign = Table<Config_t_star_sign>().GetConfig(room.m_extend);
        DanceRound& round = room.State<DanceRound>();
        if (room.m_type != ERoomType::StarSignRoom || !sign || !round.m_target)
            return;
        // This row is read unchecked, so each sign that can be fought needs a boss in the table.
        const Item_t_star_sign_boss& boss = *Table<Config_t_star_sign_boss>().GetConfig(sign->f_BossID);
        EachOf(results, [&](const DancingResult& result) {
            Player& player = RequirePlayer(result.m_nRoleID);
            const RoundDancer* dancer = round.Find(player);
            // The order matters: PayForDrop comes last, so it is called just for players who are
            // no residents, took part and have won.
            if (player.IsResident() || !dancer || !round.HasWon(*dancer) ||
                !DanceRounds::PayForDrop(player, &DropSettings::m_starSign))
                return;
            GameMsg_S2C_DancingReward treasure;
            treasure.m_nType = EDancingRewardType::EDancingRewardType_StarSign;
            // Only the first drop id in the text counts, and an empty text makes at() throw.
            treasure.m_listItems.push_back(
                RollDrop(BarNumbers(BySex(player.Sex(), boss.f_Fight_Boss_DropID_M, boss.f_Fight_Boss_DropID_F)).at(0)));
            player.Give(treasure.m_listItems);
            player.Send(treasure);
        });
    }
};
AREA(StarSignArea)

} // namespace World
