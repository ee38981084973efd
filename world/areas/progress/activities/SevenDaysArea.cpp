/*
 * Counts each player's own seven days, opens the quests of each day in turn, and lets the player
 * light seven stars for a final reward. The day is not stored as a counter but derived from
 * m_firstDay, and both the quest filter and the reply to the client take it from DayOf. Lights and
 * the claimed flag live in m_fight, which goes to the client as it is.
 */
#include "client/config/RowParts.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "world/areas/progress/activities/Schedule.h"
#include "world/areas/progress/quests/QuestArea.h"

namespace World {

struct SevenDaysRecord {
    i64 m_firstDay = 0; // In days since 1970.
    // Its m_nDayNum is only a copy for the client, refreshed when the client asks.
    ActivitySevenFight m_fight;
    FIELDS(m_firstDay, m_fight)
};

/// Runs the fight of seven days. It begins for each player with the role, and its last day lasts until the box is open.
class SevenDaysArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetActivitySevenFight, GameMsg_C2S_ActivitySevenFightLight, GameMsg_C2S_ActivitySevenFightReward>(
            this);
        // The quest area asks this whether a quest may appear yet. A quest is held back while a
        // later day lists it, so on day 3 those of day 4 are hidden. Quests that no day lists pass
        // freely.
        Get<QuestArea>().m_hasCome.push_back([this](Player& player, u32 quest) {
            return std::ranges::none_of(Table<Config_t_activity_7day_fight>().Array, [&](const Item_t_activity_7day_fight& day) {
                return day.f_Days > DayOf(player) && std::ranges::count(day.TaskId(), quest) > 0;
            });
        });
    }

    /// A veteran is one star away from the box.
    void Prepare(Player& player, Preset preset) override
    {
        SevenDaysRecord& record = player.State<SevenDaysRecord>();
        // Six days back makes today the seventh day. For other presets, today is the first.
        record.m_firstDay = Today() - (preset == Preset::Rich ? kDays - 1 : 0);
        if (preset == Preset::Rich) {
            record.m_fight.m_nLightNum = kDays - 1;
            player.Give(std::vector{Light()});
        }
    }

    GameMsg_S2C_GetActivitySevenFightRes On(Player& player, const GameMsg_C2S_GetActivitySevenFight&)
    {
        RequireActivity(GetWorld(), kActivity);
        SevenDaysRecord& record = player.State<SevenDaysRecord>();
        record.m_fight.m_nDayNum = static_cast<u8>(DayOf(player));
        GameMsg_S2C_GetActivitySevenFightRes reply;
        reply.m_sevenFight = record.m_fight;
        return reply;
    }

    GameMsg_S2C_ActivitySevenFightLightRes On(Player& player, const GameMsg_C2S_ActivitySevenFightLight&)
    {
        RequireActivity(GetWorld(), kActivity);
        ActivitySevenFight& fight = player.State<SevenDaysRecord>().m_fight;
        // Checked before the item is taken, so that a full row of stars costs nothing more.
        Require(fight.m_nLightNum < kDays, kAlreadyDone);
        player.Take(std::vector{Light()});
        ++fight.m_nLightNum;
        return {};
    }

    GameMsg_S2C_ActivitySevenFightRewardRes On(Player& player, const GameMsg_C2S_ActivitySevenFightReward&)
    {
        RequireActivity(GetWorld(), kActivity);
        ActivitySevenFight& fight = player.State<SevenDaysRecord>().m_fight;
        Require(fight.m_nLightNum == kDays);
        Require(!fight.m_bGot, kAlreadyDone);
        // The seven lights stay lit after the claim, so this flag alone keeps the reward from
        // being given twice.
        fight.m_bGot = true;
        player.Give(BySex(player.Sex(), Rewards().f_FinalRewardMale, Rewards().f_FinalRewardFemale));
        return {};
    }

private:
    static constexpr i64 kDays = 7;
    static constexpr u32 kActivity = 44;

    u32 DayOf(Player& player) const
    {
        const i64 first = player.State<SevenDaysRecord>().m_firstDay;
        // The first day counts as 1, so a start two days ago gives day 3. From the seventh day on
        // the result stays 7, and a record without a start counts as day 1.
        return first == 0 ? 1 : static_cast<u32>(std::clamp<i64>(Today() - first + 1, 1, kDays));
    }

    const Item_t_activity_7day_fight_reward& Rewards() const { return *Table<Config_t_activity_7day_fight_reward>().FirstRow(); }
    RewardItemElem Light() const { return TableText::ParseRewardItem(Rewards().f_Activate); }
};
AREA(SevenDaysArea)

} // namespace World
