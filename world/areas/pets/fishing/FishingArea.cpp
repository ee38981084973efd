/*
 * Runs a cast of the fishing line in two requests. The first takes the bait and settles both the
 * fish and the second of the bite, which wait in the player's Cast. The second empties that Cast
 * and gives the fish if the pull was late enough, so a pull without a cast before it wins nothing.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/QuestTables.h"
#include "world/DemoWorld.h"
#include "world/areas/pets/fishing/Aquariums.h"
#include "world/areas/progress/quests/QuestArea.h"

namespace World {

/// Decides what bites, and gives the fish to who has pulled in time.
class FishingArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_StartFishing, GameMsg_C2S_EndFishing>(this); }

    GameMsg_S2C_StartFishingRes On(Player& player, const GameMsg_C2S_StartFishing& request)
    {
        const Row<Item_t_fishing_bait> bait = Table<Config_t_fishing_bait>().GetConfig(request.m_nBaitType);
        // The bait's row lists the scenes where it may be used, and the check comes before the
        // bait is taken.
        Require(
            bait && std::ranges::count(TableText::ParseUIntArray(bait->f_SceneList), static_cast<u32>(request.m_nSceneID)) > 0);
        player.Take(request.m_nBaitType);
        Cast& cast = player.State<Cast>();
        cast = {ChooseFish(*bait, static_cast<u32>(request.m_nSceneID)), ChooseSecond(), Time()};
        GameMsg_S2C_StartFishingRes reply;
        reply.m_nFishType = cast.m_fish;
        reply.m_nSecond = static_cast<u8>(cast.m_second);
        return reply;
    }

    GameMsg_S2C_EndFishingRes On(Player& player, const GameMsg_C2S_EndFishing& request)
    {
        constexpr double kTolerance = 0.5;
        // The cast is emptied whatever the outcome, so one bait yields one fish at most and a
        // repeated request finds m_fish 0.
        const Cast cast = std::exchange(player.State<Cast>(), {});
        GameMsg_S2C_EndFishingRes reply;
        // With a bite at second 5, a pull is accepted from 4.5 seconds on, as 4.5 + 0.5 is not
        // below 5.
        if (!request.m_bGetFish || cast.m_fish == 0 || Time() - cast.m_time + kTolerance < cast.m_second)
            return reply;
        reply.m_nFishType = cast.m_fish;
        player.Give(cast.m_fish);
        Aquariums::Discover(player, cast.m_fish);
        Get<QuestArea>().Advance(player, EQuest_Complete_Type::EQuest_Complete_GetItem, 1,
            [&](const Item_t_quest& row) { return row.f_ItemID == cast.m_fish; });
        return reply;
    }

private:
    struct Cast {
        u32 m_fish = 0;
        u32 m_second = 0; // The fish bites so long after the cast.
        double m_time = 0;
    };

    /// Of the fish that live here, those that like the bait. A rare one comes seldom.
    u32 ChooseFish(const Item_t_fishing_bait& bait, u32 scene)
    {
        constexpr u32 kUsual = 4, kRare = 1, kFestival = 54;
        const Row<Item_t_activity> festival = Table<Config_t_activity>().GetConfig(kFestival);
        const bool isFestival = festival && festival->IsOpen(GetWorld().DateNow());
        const std::vector<u32> here = Table<Config_t_fishing_catch>().GetFishingCatchBySceneID(scene, isFestival);
        const std::vector<u32> liked = TableText::ParseUIntArray(bait.f_DropList_Normal);
        std::vector<u32> lots;
        for (const u32 fish : here) {
            const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(fish);
            // A fish with an item frame effect gets one lot and a usual one four: two usual and
            // one rare make 9 lots, so the rare one bites once in 9.
            if (item && std::ranges::count(liked, fish) > 0)
                lots.insert(lots.end(), item->f_EffectOfItemFrame != 0 ? kRare : kUsual, fish);
        }
        // If the bait suits none of the fish here, each of them has the same chance.
        const std::vector<u32>& source = lots.empty() ? here : lots;
        Require(!source.empty());
        return source[Roll(static_cast<u32>(source.size()))];
    }

    u32 ChooseSecond()
    {
        std::vector<u32> weights;
        // Every row adds a weight, so the index that is rolled is also the index of its row.
        for (const Item_t_fishing& row : Table<Config_t_fishing>().Array)
            weights.push_back(row.f_Probability);
        return Table<Config_t_fishing>().Array.at(RollByWeight(weights)).f_Second;
    }
};
AREA(FishingArea)

} // namespace World
