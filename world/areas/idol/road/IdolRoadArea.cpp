/*
 * Takes players through events in two ways that end in the same place. A timed event costs energy
 * on entering, runs until m_nTime and is claimed by a later request. A danced event sends the
 * player to the group's waiting room, costs energy when the host starts, and is settled when the
 * round's results come in. Both finish in Complete, which pays and records the event; that record
 * opens the next event and counts towards the country rewards. Progress lives in each player's
 * RoadBook, with the parts that start afresh each day under m_daily.
 */
#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/idol/groups/IdolTables.h"
#include "client/idol/road/IdolEventPanel.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/areas/idol/rooms/IdolRooms.h"

namespace World {

/// A player's idol road, as the client keeps it too.
struct RoadBook {
    IdolRoleRoad m_road;
    FIELDS(m_road)
};

/// The idol road: the events, which cost energy, and what their cities and countries pay.
class IdolRoadArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Idol_RoadEnter, GameMsg_C2S_Idol_RoadStart, GameMsg_C2S_Idol_RoadSpeed, GameMsg_C2S_Idol_RoadReward,
            GameMsg_C2S_Idol_EventReward, GameMsg_C2S_Idol_BuyPoint>(this);
        // Results of every kind of room come through this hook, so the room type is tested before
        // m_extend is read as an event id.
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
            if (room.m_type == ERoomType::IdolRoadWaitRoom)
                Settle(room, results);
        });
    }

    /// The rich accounts have finished a few cities, and can exchange some footprints.
    void Prepare(Player& player, Preset preset) override
    {
        constexpr std::size_t kFinished = 10;
        IdolRoleRoad& road = RoadOf(player);
        road.m_daily.m_nLeftPoint = Constant().f_Energy_Default_Num;
        if (preset != Preset::Rich)
            return;
        // The size is tested for each row, so the list stops at ten entries in all, counting those
        // already there.
        for (const Item_t_idolroad_event& event : Table<Config_t_idolroad_event>().Array)
            if (road.m_setFinishEvent.size() < kFinished)
                road.m_setFinishEvent.push_back(event.f_EventID);
        // Both ids lie in the range that the RoadSpeed request accepts.
        for (const u32 item : {39601, 39602})
            player.Give(item, 5);
    }

    void OnNewDay(Player& player) override
    {
        // Clearing m_daily also forgets the energy bought, the festival drops and the country
        // rewards claimed, so those can be claimed again. Energy is filled after the clearing,
        // which would otherwise wipe it, and unused energy does not carry over. A running timed
        // event lies outside m_daily and goes on past the change of day.
        RoadOf(player).m_daily = {};
        RoadOf(player).m_daily.m_nLeftPoint = Constant().f_Energy_Default_Num;
    }

    void SendDay(Player& player) override
    {
        GameMsg_S2C_Idol_RoadInfoRes info;
        info.m_idolRoad = RoadOf(player);
        player.Send(info);
    }

    /// Fans are no item of the bag.
    bool Keep(Player& player, const Item_t_item& item, u64 count, u32) override
    {
        // False leaves the item to be kept elsewhere; true says that it has been dealt with as
        // fans.
        if (item.f_ItemID != Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::Fans))
            return false;
        Get<IdolGroups>().GiveFans(player, static_cast<u32>(count));
        return true;
    }

    // ---- Events

    GameMsg_S2C_Idol_RoadEnterRes On(Player& player, const GameMsg_C2S_Idol_RoadEnter& request)
    {
        const Row<Item_t_idolroad_event> event = Table<Config_t_idolroad_event>().GetItemById(request.m_nEventID);
        IdolRoleRoad& road = RoadOf(player);
        Require(event && IsOpen(road, request.m_nEventID));
        // Tested for both kinds of event, though a danced one takes the energy later, in
        // RoadStart, which tests it again for each dancer who pays.
        Require(road.m_daily.m_nLeftPoint >= Constant().f_Energy_Per_Cost, kNoEnergy);
        GameMsg_S2C_Idol_RoadEnterRes reply;
        reply.m_nEventID = request.m_nEventID;
        if (event->f_Event_Type == kDanced) {
            Get<IdolGroups>().RequireGroup(player);
            // This just leaves an admission with the event id as its subject. IdolRooms::Seat
            // turns it into a place in a room if the player follows within its time limit.
            Get<IdolRooms>().Admit(player, ERoomType::IdolRoadWaitRoom, event->f_EventID,
                {GameRoom::kRandomStage, static_cast<u8>(event->f_Difficulty), static_cast<u8>(event->f_Pattern),
                    event->f_MusicID, 1});
            return reply;
        }
        // One timed event can run at a time. Danced events have returned above and are not held up
        // by it.
        Require(road.m_nEventID == 0, kAlreadyDone);
        Require(Get<IdolGroups>().ValuesOf(player).idolLevel >= event->f_IdolLevel_Ave, kLevelTooLow);
        Spend(player);
        road.m_nEventID = event->f_EventID;
        // The end is kept as a time in seconds: an event of 2 hours ends 7200 seconds from now.
        reply.m_nTime = road.m_nTime = static_cast<u32>(Now()) + event->f_Hours * 3600;
        return reply;
    }

    GameMsg_S2C_Idol_RoadStartRes On(Player& player, const GameMsg_C2S_Idol_RoadStart&)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        // IdolRooms::Seat stored the event id in m_extend when it opened the room.
        const Row<Item_t_idolroad_event> event = Table<Config_t_idolroad_event>().GetItemById(room.m_extend);
        Require(event && room.m_type == ERoomType::IdolRoadWaitRoom && room.IsHost(player) && !room.m_isDancing);
        const std::vector<RoomMember*> dancers = room.Dancers();
        Require(dancers.size() >= event->f_PeopleNum);
        // The host has no need to be ready, as the host's own request starts the dance.
        for (const RoomMember* dancer : dancers)
            Require(dancer->m_isHost || dancer->m_state == ERoomRoleState::ERoomRoleState_Ready);
        GameMsg_S2C_Idol_RoadStartRes reply;
        // Everybody's energy is tested before anybody's is taken, so one tired dancer costs the
        // others nothing. The reply names that dancer instead of refusing the request. Residents
        // neither need energy nor spend it.
        for (const RoomMember* dancer : dancers)
            if (!dancer->m_player->IsResident() &&
                RoadOf(*dancer->m_player).m_daily.m_nLeftPoint < Constant().f_Energy_Per_Cost) {
                reply.m_nMsgCode = kNoEnergy;
                reply.m_strName = dancer->m_player->Name();
                return reply;
            }
        for (const RoomMember* dancer : dancers)
            if (!dancer->m_player->IsResident())
                Spend(*dancer->m_player);
        Get<DanceRounds>().Begin(room);
        DanceRound& round = room.State<DanceRound>();
        const auto& chart = round.m_plan.m_chart;
        // Without a chart the best score is 0, and so is the target.
        const i64 best =
            !chart ? 0
                   : Modules::UI::IdolEventPanel::GetTotalScore(*chart, round.m_dance.m_nMusicMode, round.m_dance.m_nMusicLevel);
        // f_Scores is a percentage of the best score: with a best of 200000 and 60 the target is
        // 120000. Multiplying first keeps the whole-number division from losing the share. Settle
        // compares the target with the marks of all dancers added together.
        round.m_target = static_cast<i32>(best * event->f_Scores / 100);
        return reply;
    }

    GameMsg_S2C_Idol_RoadSpeedRes On(Player& player, const GameMsg_C2S_Idol_RoadSpeed& request)
    {
        constexpr u32 kFirstSpeedUp = 39601, kLastSpeedUp = 39603;
        IdolRoleRoad& road = RoadOf(player);
        const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(request.m_nItemID);
        Require(item && request.m_nItemID >= kFirstSpeedUp && request.m_nItemID <= kLastSpeedUp);
        // There must be an event still under way; one whose time is up is for EventReward.
        Require(road.m_nEventID != 0 && i64{road.m_nTime} > Now());
        player.Take(request.m_nItemID);
        // The end is moved no further back than one second ago, which is enough because
        // EventReward wants m_nTime to be less than Now(). At 1000, an end of 1500 and an item
        // worth 3600 seconds give 999, which can be claimed at once. The signed 64-bit sum keeps
        // the subtraction from wrapping below zero.
        road.m_nTime = static_cast<u32>(std::max(i64{road.m_nTime} - i64{item->f_Assignment}, Now() - 1));
        GameMsg_S2C_Idol_RoadSpeedRes reply;
        reply.m_nEventID = road.m_nEventID;
        reply.m_nTime = road.m_nTime;
        return reply;
    }

    GameMsg_S2C_Idol_EventRewardRes On(Player& player, const GameMsg_C2S_Idol_EventReward&)
    {
        const IdolRoleRoad& road = RoadOf(player);
        Require(road.m_nEventID != 0 && i64{road.m_nTime} < Now());
        // The stored id was taken from a row of this same table when the event began. Complete
        // clears it, which is why the row is handed over rather than the id.
        return Complete(player, *Table<Config_t_idolroad_event>().GetItemById(road.m_nEventID));
    }

    // ---- Countries and energy

    GameMsg_S2C_Idol_RoadRewardRes On(Player& player, const GameMsg_C2S_Idol_RoadReward& request)
    {
        const Row<Item_t_idolroad_chapter> chapter = Table<Config_t_idolroad_chapter>().GetConfigById(request.m_nChapterID);
        Require(bool(chapter));
        const bool isGirl = player.Sex() == Sex_Type::Girl;
        const std::vector<u32> steps = ReadNumbers<u32>(isGirl ? chapter->f_EventNum_W : chapter->f_EventNum_M, "|");
        const std::vector<RewardItemElem> rewards =
            TableText::ParseRewardItems(isGirl ? chapter->f_Rewards_W : chapter->f_Rewards_M);
        const std::vector<RewardItemElem> costs = TableText::ParseRewardItems(isGirl ? chapter->f_Costs_W : chapter->f_Costs_M);
        // The place of the requested number in the list picks the reward and the cost. With steps
        // 5|10|15, a request for 10 gives 1, the second entry of each list. A number that is not
        // listed gives the size of the list and is refused below, as is a step without a matching
        // reward or cost.
        const auto step = static_cast<std::size_t>(std::ranges::find(steps, request.m_nNum) - steps.begin());
        Require(step < steps.size() && step < rewards.size() && step < costs.size());
        IdolRoleRoad& road = RoadOf(player);
        // The brackets create an empty list for a chapter not claimed from today, even if the
        // request is then refused.
        std::vector<u32>& claimed = road.m_daily.m_mapReard[request.m_nChapterID];
        Require(FinishedIn(road, *chapter) >= request.m_nNum);
        Require(std::ranges::count(claimed, request.m_nNum) == 0, kAlreadyDone);
        // The cost is taken before the claim is noted and the reward given, so a refusal here
        // leaves both undone.
        player.Take({costs[step]});
        claimed.push_back(request.m_nNum);
        GameMsg_S2C_Idol_RoadRewardRes reply;
        reply.m_listRewards = {rewards[step]};
        player.Give(reply.m_listRewards);
        return reply;
    }

    GameMsg_S2C_Idol_BuyPointRes On(Player& player, const GameMsg_C2S_Idol_BuyPoint& request)
    {
        IdolRoleDaily& today = RoadOf(player).m_daily;
        const Row<Item_t_idollevel> level = Table<Config_t_idollevel>().GetConfig(Get<IdolGroups>().ValuesOf(player).idolLevel);
        // The limit is for the whole day and depends on the idol level. With a limit of 5 and 2
        // bought, 3 more are allowed and 4 are not.
        Require(level && request.m_nNum > 0 && today.m_nBuyNum + request.m_nNum <= level->f_IdolEnergy_BuyCount);
        // The first entry alone is the price of one point; at() throws if the table has none.
        RewardItemElem price = TableText::ParseRewardItems(level->f_IdolEnergy_BuyPrice).at(0);
        price.m_nCount *= request.m_nNum;
        player.Take({price});
        today.m_nBuyNum += request.m_nNum;
        today.m_nLeftPoint += request.m_nNum;
        // The reply carries just the number bought, so the new energy has to go out in a push of
        // its own.
        TellEnergy(player);
        GameMsg_S2C_Idol_BuyPointRes reply;
        reply.m_nBuyNum = today.m_nBuyNum;
        return reply;
    }

private:
    // kNoEnergy serves both as the code of a refusal in RoadEnter and as m_nMsgCode in the reply
    // of RoadStart.
    static constexpr u32 kDanced = 0, kNoEnergy = 5165;

    static IdolRoleRoad& RoadOf(Player& player) { return player.State<RoadBook>().m_road; }
    const Item_t_activity_idolroad_constant& Constant() const
    {
        return Table<Config_t_activity_idolroad_constant>().Array.front();
    }

    void TellEnergy(Player& player)
    {
        GameMsg_S2C_Idol_RoadReducePoint push;
        push.m_nLeftPoint = RoadOf(player).m_daily.m_nLeftPoint;
        player.Send(push);
    }

    // Does not test the energy itself. Callers must have compared it with the cost first, or the
    // subtraction would go below zero.
    void Spend(Player& player)
    {
        RoadOf(player).m_daily.m_nLeftPoint -= Constant().f_Energy_Per_Cost;
        TellEnergy(player);
    }

    static bool HasDone(const IdolRoleRoad& road, u32 event) { return std::ranges::count(road.m_setFinishEvent, event) > 0; }

    std::vector<u32> EventsOf(u32 level) const
    {
        const Row<Item_t_idolroad_level> row = Table<Config_t_idolroad_level>().GetItemById(level);
        // A level without a row counts as having no events, so it neither blocks the road nor adds
        // to a country's total.
        return row ? ReadNumbers<u32>(row->f_EventID_List, "|") : std::vector<u32>();
    }

    u32 FinishedIn(const IdolRoleRoad& road, const Item_t_idolroad_chapter& chapter) const
    {
        u32 finished = 0;
        for (const u32 level : ReadNumbers<u32>(chapter.f_LevelID_List, "|"))
            for (const u32 event : EventsOf(level))
                finished += HasDone(road, event);
        return finished;
    }

    /// The events are open in their order: one after the other, city by city and country by country.
    bool IsOpen(const IdolRoleRoad& road, u32 event) const
    {
        for (const Item_t_idolroad_chapter& chapter : Table<Config_t_idolroad_chapter>().Array)
            for (const u32 level : ReadNumbers<u32>(chapter.f_LevelID_List, "|"))
                for (const u32 earlier : EventsOf(level)) {
                    // The match comes before the test for being done, so the first unfinished
                    // event is itself open. With events 1, 2, 3 and just 1 done, 1 and 2 are open
                    // and 3 is stopped at 2. Finished events stay open and can be repeated.
                    if (earlier == event)
                        return true;
                    if (!HasDone(road, earlier))
                        return false;
                }
        // An event that no chapter lists cannot be entered.
        return false;
    }

    /// While the festival is open, its item drops until the day's limit is reached.
    void AddDrop(IdolRoleRoad& road, const Item_t_idolroad_event& event, std::vector<RewardItemElem>& rewards) const
    {
        constexpr u32 kFestival = 50;
        const Row<Item_t_activity> festival = Table<Config_t_activity>().GetConfig(kFestival);
        const auto drop = Table<Config_t_drop>().FirstRow(&Item_t_drop::f_DropId, event.f_SpecialDrop);
        const RewardItemElem limit = TableText::ParseRewardItem(Constant().f_Activity_Drop_Limit);
        if (!drop || !festival || !festival->IsOpen(GetWorld().DateNow()))
            return;
        for (RewardItemElem item : TableText::ParseRewardItems(drop->f_ItemId)) {
            // The inner minimum keeps the remainder from going below zero. With a limit of 10 and
            // 8 dropped today, a drop of 5 is cut to 2, and the next item gets 0 and is left out.
            // All the items share this one count.
            item.m_nCount = std::min(item.m_nCount, limit.m_nCount - std::min(limit.m_nCount, road.m_daily.m_nDropNum));
            road.m_daily.m_nDropNum += item.m_nCount;
            if (item.m_nCount > 0)
                rewards.push_back(item);
        }
    }

    GameMsg_S2C_Idol_EventRewardRes Complete(Player& player, const Item_t_idolroad_event& event)
    {
        IdolRoleRoad& road = RoadOf(player);
        // Has to be found out before the event is recorded below, or no completion would count as
        // the first.
        const bool isFirst = !HasDone(road, event.f_EventID);
        GameMsg_S2C_Idol_EventRewardRes reply;
        reply.m_nEventID = event.f_EventID;
        reply.m_listReward =
            TableText::ParseRewardItems(isFirst && !event.f_Rewards_First.empty() ? event.f_Rewards_First : event.f_Rewards);
        // The drop joins the list before it is given, so the player receives it and the reply
        // shows it.
        AddDrop(road, event, reply.m_listReward);
        player.Give(reply.m_listReward);
        if (isFirst)
            road.m_setFinishEvent.push_back(event.f_EventID);
        // A danced event can be finished while a different timed one is running, and must leave
        // that one's timer alone.
        if (road.m_nEventID == event.f_EventID)
            road.m_nEventID = road.m_nTime = 0;
        return reply;
    }

    void Settle(GameRoom& room, const std::vector<DancingResult>& results)
    {
        constexpr double kUntilSettlement = 4;
        const Row<Item_t_idolroad_event> event = Table<Config_t_idolroad_event>().GetItemById(room.m_extend);
        i64 total = 0;
        // Residents' marks count towards the target too, though they are paid nothing below.
        for (const DancingResult& result : results)
            total += result.m_nMark;
        // Falling short pays nothing, and the energy spent at the start is not returned.
        if (!event || total < room.State<DanceRound>().m_target.value_or(0))
            return;
        EachOf(results, [&](const DancingResult& result) {
            if (Player* dancer = FindPlayer(result.m_nRoleID); dancer && !dancer->IsResident()) {
                const GameMsg_S2C_Idol_EventRewardRes reward = Complete(*dancer, *event);
                // The reward is already given; just the message waits four seconds. It is captured
                // by value because the local is gone by then.
                Later(kUntilSettlement, [dancer, reward] { dancer->Send(reward); });
            }
        });
    }
};
AREA(IdolRoadArea)

} // namespace World
