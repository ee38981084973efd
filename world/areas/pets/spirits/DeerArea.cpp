/*
 * Counts each player's meetings with the deer in Visits, which every new day sets back to zero,
 * and gives a drop through SpiritHunt for each one within the daily limit. The daily query reads
 * the same count, together with the friends kept by FragmentGifts.
 */
#include "client/config/progress/WorldTables.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "world/areas/pets/spirits/SpiritHunt.h"
#include "world/areas/progress/travel/FragmentGifts.h"

namespace World {

/// The deer of the spirit city. Whoever strokes or feeds them finds a present, a few times a day.
class DeerArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_WorldTour_JigsawInteraction, GameMsg_C2S_WorldTour_GetJigsawDaily>(this); }
    void OnNewDay(Player& player) override { player.State<Visits>() = {}; }

    GameMsg_S2C_WorldTour_GetJigsawDailyRes On(Player& player, const GameMsg_C2S_WorldTour_GetJigsawDaily&)
    {
        GameMsg_S2C_WorldTour_GetJigsawDailyRes reply;
        reply.m_nInteraction = player.State<Visits>().m_today;
        reply.m_setFriends = player.State<FragmentGifts>().m_friends;
        return reply;
    }

    GameMsg_S2C_WorldTour_JigsawInteractionRes On(Player& player, const GameMsg_C2S_WorldTour_JigsawInteraction&)
    {
        constexpr u32 kPresents = 5106; // A row of t_drop.
        u8& today = player.State<Visits>().m_today;
        const GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        // The count is compared before it rises: with a limit of 3, counts 0, 1 and 2 pass and the
        // reply then names 1, 2 or 3. Outside a spirit room nothing is counted.
        Require(room.m_type == ERoomType::SpriteRoom && today < Table<Config_t_world_constant>().Array.at(0).f_InteractionTimes);
        GameMsg_S2C_WorldTour_JigsawInteractionRes reply;
        reply.m_nInteraction = ++today;
        reply.m_listRewards = Get<SpiritHunt>().Drop(player, kPresents);
        return reply;
    }

private:
    struct Visits {
        u8 m_today = 0;
        FIELDS(m_today)
    };
};
AREA(DeerArea)

} // namespace World
