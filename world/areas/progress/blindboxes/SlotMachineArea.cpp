/*
 * Spins a slot machine for a player, who may go again after a pause until the day's odds run out.
 * A spin checks the day's count and the pause, draws a slot by weight, gives a prize from that
 * slot's drop and then stores the new count and the end of the pause. Both requests read the same
 * Spins state, which a new day empties.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WishTables.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "world/Area.h"

namespace World {

/// The slot machine that takes an advertisement for a spin. Each further spin of a day has odds of its own.
class SlotMachineArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_GetQVSlotMachineInfo, GameMsg_C2S_UseQVSlotMachine>(this); }

    void OnNewDay(Player& player) override { player.State<Spins>() = {}; }

    GameMsg_S2C_GetQVSlotMachineInfoRes On(Player& player, const GameMsg_C2S_GetQVSlotMachineInfo&)
    {
        GameMsg_S2C_GetQVSlotMachineInfoRes reply;
        reply.m_nTodayTotalTimes = player.State<Spins>().m_today;
        reply.m_nLastSlotTime = player.State<Spins>().m_restsUntil;
        return reply;
    }

    GameMsg_S2C_UseQVSlotMachineRes On(Player& player, const GameMsg_C2S_UseQVSlotMachine&)
    {
        Spins& spins = player.State<Spins>();
        const auto& odds = Table<Config_t_qv_slot_machine_probability>().Array;
        // The count of spins taken is also the index of the next row of odds, so the number of
        // rows is the daily limit: with 5 rows the sixth spin is refused here, before the index
        // below could run past the end.
        Require(spins.m_today < odds.size(), kAlreadyDone);
        Require(Now() >= spins.m_restsUntil);
        const std::size_t drawn = RollByWeight(TableText::ParseUIntArray(odds[spins.m_today].f_SlotProbability));
        const Item_t_qv_slot_machine& slot = Table<Config_t_qv_slot_machine>().Array.at(drawn);
        const RewardItemElem prize = RollDrop(player.Sex() == Sex_Type::Boy ? slot.f_DropMaleId : slot.f_DropFemaleId);
        player.Give({prize});
        ++spins.m_today;
        spins.m_restsUntil = static_cast<u32>(Now() + slot.f_CDSeconds);
        GameMsg_S2C_UseQVSlotMachineRes reply;
        reply.m_nSlotID = slot.f_SlotID;
        reply.m_nTodayTotalTimes = spins.m_today;
        reply.m_nLastSlotTime = spins.m_restsUntil;
        reply.m_listReward = {prize};
        return reply;
    }

private:
    struct Spins {
        u32 m_today = 0, m_restsUntil = 0;
        FIELDS(m_today, m_restsUntil)
    };
};
AREA(SlotMachineArea)

} // namespace World
