/*
 * Runs dance stages, treasure boxes, fireworks and parachute jumps. A room's Beach holds its boxes
 * and dancers, while a player's Day holds what counts against the daily limits. Step refills the
 * boxes when their time has come and pays the dancers for full minutes; the message handlers open
 * boxes, change places on the stage and pay for soul and jumps. Greet shows a newcomer the present
 * state, and LeaveStage serves both a dancer who quits and one who leaves the room. Residents act
 * through the same requests as people.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"

namespace World {

/// The dance stages of the beach and the spirit city, the beach's treasure boxes and parachute jumps, and the fireworks of
/// the city and the yachts, which the messages treat like boxes.
class BeachArea : public Area {
    using Taiko = EWorldTourTaikoType;

public:
    void Start() override
    {
        Handle<GameMsg_C2S_WorldTour_LightFirework, GameMsg_C2S_EnterTaiko, GameMsg_C2S_WorldTour_Parachuting,
            GameMsg_C2S_WorldTour_ParachutingFinish, GameMsg_C2S_WorldTour_UpdateSoul>(this);
        Get<Rooms>().m_onJoined.push_back([this](GameRoom& room, Player& player) { Greet(room, player); });
        // Without this a dancer who leaves the room would stay in m_dancers, hold the position and
        // go on being paid by Step.
        Get<Rooms>().m_onLeaving.push_back([this](GameRoom& room, Player& player) { LeaveStage(room, player); });
    }

    void OnNewDay(Player& player) override
    {
        Day& day = player.State<Day>();
        // A jump that began before the day changed can still be finished and paid. Everything else
        // starts again from 0.
        day = {.m_isFalling = day.m_isFalling};
    }

    /// A resident helps with a big box that somebody has begun to open, and now and then goes on the stage or leaves it.
    /// It leaves every other position to the people.
    void Drive(Player& resident) override
    {
        GameRoom* room = Get<Rooms>().Of(resident);
        if (!room)
            return;
        // Where there are fireworks, a resident lights the one at the lowest point in about one of
        // 100 calls.
        if (HasFireworks(*room) && !room->State<Beach>().m_boxes.empty() && Roll(100) == 0)
            return void(resident.Ask(GameMsg_C2S_WorldTour_LightFirework(room->State<Beach>().m_boxes.begin()->first)));
        if (!HasStage(*room))
            return;
        // A small box vanishes with its first opener, so a box that has openers and is still there
        // is a big one waiting for more. The return after the request also keeps this loop away
        // from a map that the request may change.
        for (const auto& [point, box] : room->State<Beach>().m_boxes)
            if (!box.m_openers.empty() && std::ranges::count(box.m_openers, resident.Id()) == 0 && Roll(4) == 0)
                return void(resident.Ask(GameMsg_C2S_WorldTour_LightFirework(point)));
        const bool isDancing = room->State<Beach>().m_dancers.contains(resident.Id());
        // A resident goes on the stage in about one of 25 calls and leaves it in one of 90, so it
        // stays longer than it waits.
        if (Roll(isDancing ? 90 : 25) != 0)
            return;
        // Roll(5) * 2 + 1 gives 1, 3, 5, 7 or 9, so the even positions stay free. If the position
        // is taken, the request is refused like anyone's. For quitting the number has no effect.
        resident.Ask(GameMsg_C2S_EnterTaiko(
            isDancing ? Taiko::EWorldTourTaikoType_Quit : Taiko::EWorldTourTaikoType_AutoEnter, Roll(kPositions / 2) * 2 + 1));
        if (isDancing) // The next dancer needs the position.
            Get<Rooms>().WalkSomewhere(*room, resident);
    }

    void Step() override
    {
        for (GameRoom& room : Get<Rooms>().All()) {
            if (!HasStage(room) && !HasFireworks(room))
                continue;
            // m_nextBoxes starts at 0, so a new room is filled on its first step.
            if (Now() >= room.State<Beach>().m_nextBoxes)
                room.m_type == ERoomType::Hawaii ? PlaceBoxes(room) : PlaceFireworks(room);
            // The dancer is passed by reference because Pay moves m_since forward. Pay leaves the
            // map itself alone, which this loop relies on.
            for (auto& [roleId, dancer] : room.State<Beach>().m_dancers)
                Pay(RequirePlayer(roleId), dancer);
        }
    }

    // Opens a box or lights a firework. A big box needs three different players: the first two
    // just join its openers, and the third brings the reward for all of them.
    GameMsg_S2C_WorldTour_LightFireworkRes On(Player& player, const GameMsg_C2S_WorldTour_LightFirework& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        std::map<u16, Box>& boxes = room.State<Beach>().m_boxes;
        Require(boxes.contains(request.m_nPoint), kBoxGone);
        Box& box = boxes.at(request.m_nPoint);
        // Without this one player could open a big box alone by asking three times.
        Require(std::ranges::count(box.m_openers, player.Id()) == 0, kOpenedAlready);
        box.m_openers.push_back(player.Id());
        GameMsg_S2C_WorldTour_LightFireworkRes reply;
        reply.m_nPoint = request.m_nPoint;
        // The openers are copied into the reply now, since the box is gone by the end.
        reply.m_setOpenRole = box.m_openers;
        if (box.m_id == Config_t_world_firework::BigBoxID && box.m_openers.size() < 3)
            return reply;
        constexpr u32 kTitle = 21049, kText = 21050;
        // The text belongs to the table and not to the box, so it outlives the erase below.
        const std::string_view reward = Table<Config_t_world_firework>().GetConfig(box.m_id)->f_Reward;
        player.Give(reward);
        for (const u32 opener : box.m_openers) // Those who have helped see no window with the reward.
            if (Player& helper = RequirePlayer(opener); &helper != &player && !helper.IsResident())
                SendMail(helper, Sentence(kTitle), Sentence(kText), TableText::ParseRewardItems(reward));
        // The box has to stay until the loop over its openers is done, because erasing it destroys
        // that list.
        boxes.erase(request.m_nPoint);
        GameMsg_S2C_NotifyLightFirework opened;
        opened.m_nPoint = request.m_nPoint;
        // The player who opened it learns this from the reply.
        room.Send(opened, &player);
        return reply;
    }

    GameMsg_S2C_EnterTaikoRes On(Player& player, const GameMsg_C2S_EnterTaiko& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        std::map<u32, Dancer>& dancers = room.State<Beach>().m_dancers;
        const bool isQuitting = request.m_nType == Taiko::EWorldTourTaikoType_Quit;
        // One comparison covers both cases: quitting needs a place on the stage, and entering
        // needs that there is none yet.
        Require(dancers.contains(player.Id()) == isQuitting, kNotPossible);
        GameMsg_S2C_EnterTaikoRes reply;
        reply.m_nType = request.m_nType;
        // For quitting the position is read before LeaveStage removes the entry.
        reply.m_nPos = isQuitting ? dancers.at(player.Id()).m_position : request.m_nPos;
        if (isQuitting) {
            LeaveStage(room, player);
        } else {
            const auto isThere = [&](const auto& dancer) { return dancer.second.m_position == request.m_nPos; };
            // Positions run from 0 to 9, and no two dancers share one.
            Require(request.m_nPos < kPositions && std::ranges::none_of(dancers, isThere), kPositionTaken);
            dancers[player.Id()] = {request.m_nPos, Now()};
            room.Find(player.Id())->m_isOnStage = true;
            TellOthers(room, player, request.m_nType, request.m_nPos);
        }
        // The values are read last, so the minutes that LeaveStage has just paid are included.
        return WithDayValues(player, reply);
    }

    /// Each mark that the day's soul passes pays its sakura coins, up to the day's limit.
    GameMsg_S2C_WorldTour_UpdateSoulRes On(Player& player, const GameMsg_C2S_WorldTour_UpdateSoul& request)
    {
        Day& day = player.State<Day>();
        const u32 before = day.m_soul;
        // The sum stops at the largest u32. If it wrapped round to a small number, marks could be
        // passed and paid a second time.
        day.m_soul += std::min(request.m_nAddSoul, std::numeric_limits<u32>::max() - before);
        for (const Item_t_world_dance& mark : Table<Config_t_world_dance>().Array) {
            // The last payment is cut to what the limit leaves: with a limit of 50 and 45 earned,
            // a mark of 10 pays 5. Pay adds to the same counter and keeps to the same limit, so
            // the difference does not fall below 0.
            const u32 coins = std::min(mark.f_Reward, Constants().f_DanceRewardLimit - day.m_drummedCoins);
            // A mark is passed when it lies above the old value and not above the new one. Going
            // from 90 to 210 passes 100 and 200, but not 90, which was reached earlier.
            if (before < mark.f_SoulValue && mark.f_SoulValue <= day.m_soul && coins > 0) {
                day.m_drummedCoins += static_cast<u16>(coins);
                player.Give(eConsumeItemType::SakuraCoin, coins);
            }
        }
        return WithDayValues(player, GameMsg_S2C_WorldTour_UpdateSoulRes());
    }

    GameMsg_S2C_WorldTour_ParachutingRes On(Player& player, const GameMsg_C2S_WorldTour_Parachuting& request)
    {
        Day& day = player.State<Day>();
        // With m_bGet set the request just asks for the number of jumps. Otherwise it starts one,
        // which is counted at the start, whether or not it is finished.
        if (!request.m_bGet) {
            Require(day.m_jumps < Constants().f_ParachutingTimes, kNoJumpsLeft);
            ++day.m_jumps;
            day.m_isFalling = true;
        }
        GameMsg_S2C_WorldTour_ParachutingRes reply;
        reply.m_bGet = request.m_bGet;
        reply.m_nParachuting = day.m_jumps;
        return reply;
    }

    GameMsg_S2C_WorldTour_ParachutingFinishRes On(Player& player, const GameMsg_C2S_WorldTour_ParachutingFinish& request)
    {
        // The exchange clears the flag, so a jump pays once and a finish without a start is
        // refused.
        Require(std::exchange(player.State<Day>().m_isFalling, false), kNotPossible);
        GameMsg_S2C_WorldTour_ParachutingFinishRes reply;
        // The client reports the coins, so they are capped per jump. The cap is applied before the
        // cast, as a large number would otherwise lose its upper bits. These coins do not count
        // towards m_dancedCoins.
        reply.m_nCurRainBow = static_cast<u16>(std::min<u32>(request.m_nGetRainBow, Constants().f_Parachute_CoinLimit));
        GiveCoins(player, reply.m_nCurRainBow);
        return reply;
    }

private:
    // The codes count up from 7401 in this order, so a new one put in the middle would change
    // those after it.
    enum Code : u32 { kBoxGone = 7401, kOpenedAlready, kPositionTaken, kNoJumpsLeft };
    static constexpr u8 kPositions = 10;
    static constexpr u16 kBoxPoints = 20;

    // No id stands twice in m_openers, so its size is the number of different helpers.
    struct Box {
        u8 m_id = 0;
        std::vector<u32> m_openers;
    };
    // m_since is the time up to which the dancer has been paid, which is the time of entry just at
    // first.
    struct Dancer {
        u8 m_position = 0;
        i64 m_since = 0;
    };
    // Both maps are sorted by key, so the lowest point or role id comes first. An m_nextBoxes of 0
    // means that nothing has been placed here yet.
    struct Beach {
        std::map<u16, Box> m_boxes;
        std::map<u32, Dancer> m_dancers;
        i64 m_nextBoxes = 0;
    };
    // m_dancedCoins counts rainbow coins from dancing on the beach. m_drummedCoins counts sakura
    // coins, both from soul marks and from dancing in the spirit city, so these share one limit.
    struct Day {
        u16 m_jumps = 0, m_dancedCoins = 0, m_drummedCoins = 0;
        u32 m_soul = 0;
        bool m_isFalling = false;
        FIELDS(m_jumps, m_dancedCoins, m_isFalling, m_drummedCoins, m_soul)
    };

    // The spirit city has a stage and fireworks, so it passes both this test and the next.
    static bool HasStage(const GameRoom& room)
    {
        return room.m_type == ERoomType::Hawaii || room.m_type == ERoomType::SpriteRoom;
    }

    static bool HasFireworks(const GameRoom& room)
    {
        return room.m_type == ERoomType::SpriteRoom || room.m_type == ERoomType::Birthday || room.m_type == ERoomType::WeddingDay;
    }

    const Item_t_world_constant& Constants() const { return Table<Config_t_world_constant>().Array.at(0); }

    // Serves replies and pushes that carry the same three fields. Call it after the day's values
    // have changed, as it copies them.
    template <class Msg>
    static Msg WithDayValues(Player& player, Msg msg)
    {
        const Day& day = player.State<Day>();
        msg.m_nCurSoul = day.m_soul;
        msg.m_nCurSakura = day.m_drummedCoins;
        msg.m_nCurRainBow = day.m_dancedCoins;
        return msg;
    }

    static void GiveCoins(Player& player, u64 count)
    {
        if (count > 0)
            player.Give(eConsumeItemType::RainbowCoin, count);
    }

    void Greet(GameRoom& room, Player& player)
    {
        if (!HasStage(room) && !HasFireworks(room))
            return;
        // The first guest finds the fireworks in place without waiting for the next step.
        // PlaceFireworks sets m_nextBoxes, so this happens once per room.
        if (HasFireworks(room) && room.State<Beach>().m_nextBoxes == 0)
            PlaceFireworks(room);
        GameMsg_S2C_SyncFireworkRefreshPoint boxes;
        for (const auto& [point, box] : room.State<Beach>().m_boxes)
            boxes.m_mapPoints.Set(point, box.m_id);
        GameMsg_S2C_SyncTaikoInfo stage;
        for (const auto& [roleId, dancer] : room.State<Beach>().m_dancers)
            stage.m_mapRoleTaiko.Set(roleId, dancer.m_position);
        // Both lists are sent even when they are empty.
        player.Send(boxes);
        player.Send(stage);
    }

    /// During the hunt the free points are filled up. Every fifth point gets a big box. What is left at its end vanishes.
    void PlaceBoxes(GameRoom& room)
    {
        const Item_t_world_firework_refresh& hunt = Table<Config_t_world_firework_refresh>().Array.at(1);
        Beach& beach = room.State<Beach>();
        // At least 1, since the next line divides by it.
        const i64 interval = std::max<i64>(hunt.f_RefreshInterval, 1);
        // Rounds up to the next multiple: at 1000 with an interval of 60 this gives (16 + 1) * 60
        // = 1020.
        beach.m_nextBoxes = (Now() / interval + 1) * interval; // So the hunt begins and ends on the minute.
        if (!hunt.Times().Contains(GetWorld().DateNow())) {
            // The map is emptied in one go, and the room is told of every point that vanishes.
            for (const auto& [point, box] : std::exchange(beach.m_boxes, {})) {
                GameMsg_S2C_NotifyLightFirework gone;
                gone.m_nPoint = point;
                room.Send(gone);
            }
            return;
        }
        GameMsg_S2C_SyncFireworkRefreshPoint placed;
        // The lowest free points are filled first, until the number from the table is reached.
        // With 10 boxes in an empty room these are the points 0 to 9, with big ones at 3 and 8.
        for (u16 point = 0; point < kBoxPoints && beach.m_boxes.size() < hunt.f_RefreshPointNum; ++point) {
            const auto id =
                static_cast<u8>(point % 5 == 3 ? Config_t_world_firework::BigBoxID : Config_t_world_firework::SmallBoxID);
            // A box that is still there is kept with its openers, so a refill does not undo the
            // help given so far. Just the new ones go into the message.
            if (beach.m_boxes.try_emplace(point, id).second)
                placed.m_mapPoints.Set(point, id);
        }
        room.Send(placed);
    }

    /// The free points are filled up. The better fireworks are rarer.
    void PlaceFireworks(GameRoom& room)
    {
        constexpr u16 kFireworkPoints = 10;
        static constexpr u8 kKinds[] = {1, 2, 1, 3, 1, 2};
        Beach& meadow = room.State<Beach>();
        // Counted from now and not rounded to a multiple as in PlaceBoxes, since fireworks have no
        // hours to keep.
        meadow.m_nextBoxes = Now() + Table<Config_t_world_firework_refresh>().Array.at(0).f_RefreshInterval;
        GameMsg_S2C_SyncFireworkRefreshPoint placed;
        // The six kinds repeat over ten points, which gives kind 1 five times, kind 2 three times
        // and kind 3 twice.
        for (u16 point = 0; point < kFireworkPoints; ++point)
            if (const u8 id = kKinds[point % std::size(kKinds)]; meadow.m_boxes.try_emplace(point, id).second)
                placed.m_mapPoints.Set(point, id);
        room.Send(placed);
    }

    /// Pays the dancer for each full minute that has not been paid yet, up to the day's limit.
    void Pay(Player& player, Dancer& dancer)
    {
        const i64 minutes = (Now() - dancer.m_since) / 60;
        if (minutes <= 0)
            return;
        // Whole minutes are taken off and the rest is kept: after 150 seconds 2 minutes are paid
        // and 30 seconds count towards the next. This comes before the limit is tested, so minutes
        // beyond the limit are used up and are not paid on the next day.
        dancer.m_since += minutes * 60;
        const GameRoom* room = Get<Rooms>().Of(player);
        const bool isAtBeach = !room || room->m_type == ERoomType::Hawaii;
        // The beach and the spirit city differ in coin, rate, limit and counter, so the four
        // choices have to agree. A player without a room is treated as one at the beach.
        u16& earned = isAtBeach ? player.State<Day>().m_dancedCoins : player.State<Day>().m_drummedCoins;
        const i64 rate = isAtBeach ? Constants().f_RainbowCoinPerMinute : Constants().f_AutoDanceRewardPerMinute;
        const i64 limit = isAtBeach ? Constants().f_RainbowCoinLimit : Constants().f_DanceRewardLimit;
        // Once the limit is reached this is 0, and the player gets neither coins nor a message.
        const i64 coins = std::min(minutes * rate, limit - earned);
        if (coins <= 0)
            return;
        earned += static_cast<u16>(coins);
        player.Give(isAtBeach ? eConsumeItemType::RainbowCoin : eConsumeItemType::SakuraCoin, static_cast<u64>(coins));
        player.Send(WithDayValues(player, GameMsg_S2C_WorldTour_UpdateSoulRes()));
    }

    void LeaveStage(GameRoom& room, Player& player)
    {
        // Taking the entry out of the map frees the position and keeps Step from paying it again,
        // while the extracted node still holds the dancer for the lines below. For a player who is
        // not on the stage nothing happens.
        const auto dancer = room.State<Beach>().m_dancers.extract(player.Id());
        if (!dancer)
            return;
        room.Find(player.Id())->m_isOnStage = false;
        // The full minutes since the last step are still paid; a part of a minute is lost.
        Pay(player, dancer.mapped());
        TellOthers(room, player, Taiko::EWorldTourTaikoType_Quit, dancer.mapped().m_position);
    }

    static void TellOthers(GameRoom& room, Player& player, Taiko type, u8 position)
    {
        GameMsg_S2C_NotifyEnterTaiko news;
        news.m_nRoleID = player.Id();
        news.m_nType = type;
        news.m_nPos = position;
        // The player is left out, as the reply to the request tells the same.
        room.Send(news, &player);
    }
};
AREA(BeachArea)

} // namespace World
