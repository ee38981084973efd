/*
 * Runs a timed ceremony in the halls of dance groups, from taking a place to handing out rewards.
 * Step drives it: outside the hours it closes the halls, and within them it announces the ceremony
 * and raises the blessing of groups that have dancers. Altar belongs to a room and is reset at
 * closing, while Blessing belongs to a group and starts afresh each day. Players and residents use
 * the same join and cancel handlers, which keep the places and the stage flags in step. Rise gives
 * out bags as thresholds are reached and passes a full blessing to Complete.
 */
#include "client/config/ConstantsOf.h"
#include "client/config/RowParts.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/time/DateTime.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/groups/Groups.h"

namespace World {

/// The daily blessing ceremony at the altars of the groups' halls. While members dance there, the group's blessing rises and
/// opens one bag after the other. Residents take part.
class GroupAltarArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GodBless_Join, GameMsg_C2S_GodBless_Cancel>(this);
        Get<Rooms>().m_onJoined.push_back([this](GameRoom& room, Player& player) {
            // If Begin starts the ceremony, it greets the members itself. Greet is needed here
            // just for a player who comes into a hall where it is already running.
            if (room.m_type == ERoomType::DanceGroupRoom && IsOpen() && !Begin(room))
                Greet(room, player);
        });
        Get<Rooms>().m_onLeaving.push_back([this](GameRoom& room, Player& player) { Leave(room, player); });
        Get<DanceGroups>().m_onLeft.push_back([this](DanceGroup&, Player& player) { On(player, GameMsg_C2S_GodBless_Cancel()); });
    }

    void Step() override
    {
        // Called on every step outside the hours; Close passes over halls where no ceremony has
        // begun, so repeating it sends nothing.
        if (!IsOpen())
            return Close();
        for (GameRoom& room : Get<Rooms>().All())
            if (room.m_type == ERoomType::DanceGroupRoom)
                Begin(room);
        for (auto& [id, group] : Get<DanceGroups>().All())
            if (const std::vector<Player*> dancers = DancersOf(id); !dancers.empty())
                Rise(group, dancers);
    }

    void Drive(Player& resident) override
    {
        GameRoom* room = Get<Rooms>().Of(resident);
        if (!room || room->m_type != ERoomType::DanceGroupRoom || room->Find(resident.Id())->m_isInHotSpring || !IsOpen())
            return;
        const bool isDancing = room->State<Altar>().m_places.contains(resident.Id());
        // One chance in 300 to leave the altar and one in 12 to join it, per call. Residents thus
        // join soon and stay for a long while.
        if (Roll(isDancing ? 300 : 12) != 0)
            return;
        if (isDancing)
            return void(resident.Ask(GameMsg_C2S_GodBless_Cancel()));
        // First beside the middle of the front arc, so that residents dance beside a player and not between them and the camera.
        constexpr u8 kPlaces[] = {1, 3, 0, 4, 2, 7, 6, 8, 5, 9};
        const auto isFree = [&](u8 place) {
            return std::ranges::none_of(room->State<Altar>().m_places, [&](const auto& taken) { return taken.second == place; });
        };
        // Takes the first free entry in the order of kPlaces: with 1 and 3 taken, it is place 0.
        // If all ten are taken, the resident asks for nothing.
        const u8* place = std::ranges::find_if(kPlaces, isFree);
        if (place == std::end(kPlaces))
            return;
        GameMsg_C2S_GodBless_Join request;
        request.m_nBlessPos = *place;
        resident.Ask(request);
    }

    std::optional<GameMsg_S2C_GodBless_JoinFail> On(Player& player, const GameMsg_C2S_GodBless_Join& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        DanceGroup& group = Get<DanceGroups>().RequireGroup(player);
        std::map<u32, u8>& places = room.State<Altar>().m_places;
        const auto isThere = [&](const auto& place) { return place.second == request.m_nBlessPos; };
        // The order of the checks decides which code the player gets. Outside the hours it is
        // kNoCeremony, even if the place is taken as well.
        Require(room.m_type == ERoomType::DanceGroupRoom && !places.contains(player.Id()));
        Require(IsOpen(), kNoCeremony);
        Get<DanceGroups>().RequireLongMembership(group, player);
        Require(Table<Config_t_god_constant>().CheckPosIsRight(request.m_nBlessPos) && std::ranges::none_of(places, isThere),
            kPlaceTaken);
        // Comes before the place is entered, so a greeting sent from here does not list the
        // newcomer yet. The hall learns of them from the SyncJoin below.
        Begin(room);
        places[player.Id()] = request.m_nBlessPos;
        room.Find(player.Id())->m_isOnStage = true;
        GameMsg_S2C_GodBless_JoinSuc welcome;
        welcome.m_nGodId = group.m_base.m_nGodId;
        welcome.m_nGodLevel = BlessingOf(group).m_godLevel;
        welcome.m_nBlessPoint = BlessingOf(group).m_points;
        player.Send(welcome);
        GameMsg_S2C_GodBless_SyncJoin news;
        news.m_nRoleID = player.Id();
        news.m_nBlessPos = request.m_nBlessPos;
        room.Send(news, &player);
        // An empty optional means that there is no failure to report; the success has been sent
        // above.
        return {};
    }

    void On(Player& player, const GameMsg_C2S_GodBless_Cancel&)
    {
        if (GameRoom* room = Get<Rooms>().Of(player))
            Leave(*room, player);
    }

private:
    // kPlaceTaken follows its neighbour and is 24014.
    enum Code : u32 { kNoCeremony = 24013, kPlaceTaken };

    /// Who dances at the altar of one room, and at which place.
    struct Altar {
        // From role id to place. An entry goes together with the member's m_isOnStage, so whatever
        // removes one must clear the other.
        std::map<u32, u8> m_places;
        bool m_hasBegun = false; // Whether the hall knows of the running ceremony.
    };
    /// The day's blessing of one group.
    struct Blessing {
        // A m_rises of 0, as on a new day, lets the first rise happen at once.
        i64 m_day = 0, m_rises = 0; // m_rises is when it rises next.
        u32 m_points = 0;
        u16 m_godLevel = 0; // When it began. Offerings that come later count on the next day.
        FIELDS(m_day, m_rises, m_points, m_godLevel)
    };
    struct Blessings {
        std::map<u32, Blessing> m_byGroup;
        FIELDS(m_byGroup)
    };

    const Item_t_god_constant& Constants() const { return *ConstantsOf(Table<Config_t_god_constant>()); }

    bool IsOpen() const
    {
        return DayTimes(Constants().f_BlessStartTime, Constants().f_BlessEndTime).Contains(GetWorld().DateNow());
    }

    Blessing& BlessingOf(const DanceGroup& group)
    {
        // Read the blessing through this method and not from the map, since the change of day is
        // noticed here: the first call on a new day drops yesterday's points, rise time and god
        // level.
        Blessing& blessing = State<Blessings>().m_byGroup[group.m_base.m_nID];
        if (blessing.m_day != Today())
            blessing = {.m_day = Today()};
        // The level is fixed at the first call of the day, which can be a mere greeting. A god
        // that goes from 3 to 4 during the ceremony still counts as 3 until tomorrow. 0 stands for
        // a level not yet taken.
        if (blessing.m_godLevel == 0) // It begins now, or began in an earlier version.
            blessing.m_godLevel = group.m_base.m_nGodLv;
        return blessing;
    }

    std::vector<Player*> DancersOf(u32 group)
    {
        std::vector<Player*> dancers;
        // A hall belongs to the group whose id is in m_extend. Dancers from several halls of one
        // group are counted together, and within a hall they come in the order of their role ids.
        for (GameRoom& room : Get<Rooms>().All())
            if (room.m_type == ERoomType::DanceGroupRoom && room.m_extend == group)
                for (const auto& [roleId, place] : room.State<Altar>().m_places)
                    dancers.push_back(&RequirePlayer(roleId));
        return dancers;
    }

    /// Tells everybody in the hall which god the ceremony is for. It returns false if they know already.
    bool Begin(GameRoom& room)
    {
        // Sets the flag and reads its old value in one step, so the hall is greeted once per
        // ceremony however often Step, a join or an arrival calls this.
        if (std::exchange(room.State<Altar>().m_hasBegun, true))
            return false;
        for (const RoomMember& member : room.m_members)
            Greet(room, *member.m_player);
        return true;
    }

    void Greet(GameRoom& room, Player& player)
    {
        const auto group = Get<DanceGroups>().All().find(room.m_extend);
        // A hall whose group is not found gets no greeting, though its ceremony still counts as
        // begun.
        if (group == Get<DanceGroups>().All().end())
            return;
        GameMsg_S2C_GodBless_SyncInfo info;
        info.m_nBlessGodId = group->second.m_base.m_nGodId;
        info.m_nBlessGodLv = BlessingOf(group->second).m_godLevel;
        for (const auto& [roleId, place] : room.State<Altar>().m_places)
            info.blessPosDataList.push_back({roleId, place});
        player.Send(info);
    }

    void Leave(GameRoom& room, Player& player)
    {
        // erase returns 0 for somebody without a place, so this can be called for anyone who
        // leaves a room or group, and the hall hears only of real dancers.
        if (room.m_type != ERoomType::DanceGroupRoom || room.State<Altar>().m_places.erase(player.Id()) == 0)
            return;
        // The player must still be a member of the room here, as Find looks up their entry in it.
        room.Find(player.Id())->m_isOnStage = false;
        GameMsg_S2C_GodBless_SyncCancel news;
        news.m_nRoleID = player.Id();
        room.Send(news);
    }

    void Close()
    {
        for (GameRoom& room : Get<Rooms>().All()) {
            if (room.m_type != ERoomType::DanceGroupRoom || !room.State<Altar>().m_hasBegun)
                continue;
            // Swapping in an empty Altar clears the places and m_hasBegun together, so the next
            // ceremony greets the hall anew. The loop works on the old places to take their
            // dancers off the stage. The group's points are kept.
            for (const auto& [roleId, place] : std::exchange(room.State<Altar>(), {}).m_places)
                room.Find(roleId)->m_isOnStage = false;
            room.Send(GameMsg_S2C_GodBless_SyncClosed());
        }
    }

    /// The more members dance, the faster it rises. Whoever dances at the time gets the bags that it opens.
    void Rise(DanceGroup& group, const std::vector<Player*>& dancers)
    {
        Blessing& blessing = BlessingOf(group);
        const Row<Item_t_god> god = Table<Config_t_god>().GetConfig(group.m_base.m_nGodId);
        // Once the last threshold is reached, this stops any further rise that day, so a blessing
        // is completed once at most.
        if (!god || blessing.m_points >= god->f_BlessingValue5 || Now() < blessing.m_rises)
            return;
        const std::tuple<u32, std::string_view> bags[] = {{god->f_BlessingValue1, god->f_BlessingReward1},
            {god->f_BlessingValue2, god->f_BlessingReward2}, {god->f_BlessingValue3, god->f_BlessingReward3},
            {god->f_BlessingValue4, god->f_BlessingReward4}, {god->f_BlessingValue5, god->f_BlessingReward5}};
        const u32 before = blessing.m_points;
        // Counted from now and not from the time it was due, so rises missed while nobody danced
        // are not made up.
        blessing.m_rises = Now() + Constants().f_BlessingSpeed;
        // With a basic value of 10 and three dancers, 90 points become 120. The cap at the last
        // threshold makes the comparison for a full blessing exact.
        blessing.m_points =
            std::min(before + Constants().f_BlessingBasicValue * static_cast<u32>(dancers.size()), god->f_BlessingValue5);
        GameMsg_S2C_God_SyncBlessRewardID opened;
        opened.m_bFullRewarad = blessing.m_points == god->f_BlessingValue5;
        u8 number = 0;
        for (const auto& [threshold, reward] : bags) {
            // Bags are numbered from 1 for the client. One opens if its threshold lies above the
            // old points and not above the new: going from 90 to 120 opens the bag at 100, but not
            // those at 90 or 150. A large rise can open several.
            ++number;
            if (threshold <= before || threshold > blessing.m_points)
                continue;
            opened.m_listRewardId.push_back(number);
            EachOf(dancers, [&](Player* dancer) { dancer->Give(reward); });
        }
        GameMsg_S2C_God_SyncBlessPoint points;
        points.m_nGodBlessPoint = blessing.m_points;
        for (Player* dancer : dancers) {
            if (!opened.m_listRewardId.empty())
                dancer->Send(opened);
            dancer->Send(points);
        }
        if (opened.m_bFullRewarad)
            Complete(group, *god, blessing.m_godLevel, dancers);
    }

    /// A full blessing brings what the god's level promises. Its further bags are like the last one.
    void Complete(DanceGroup& group, const Item_t_god& god, u16 godLevel, const std::vector<Player*>& dancers)
    {
        using enum EDanceGroupFacilityType;
        const Row<Item_t_god_level> level = Table<Config_t_god_level>().GetConfig(godLevel);
        if (!level)
            return;
        // These bags come on top of the fifth one that Rise has just given: with an
        // f_BlessingBagNum of 2, a dancer gets that reward three times.
        EachOf(dancers, [&](Player* dancer) {
            dancer->Give(level->f_ItemRewards);
            for (u32 bag = 0; bag < level->f_BlessingBagNum; ++bag)
                dancer->Give(god.f_BlessingReward5);
        });
        // The group's gains are added once, however many dance, and are booked under the first
        // dancer. The list must not be empty, which Step makes sure of before it calls Rise.
        for (const auto& [facility, value] : {std::pair(EDanceGroupFacilityType_MainBase, level->f_BuildingValue),
                 {EDanceGroupFacilityType_Tree, level->f_CultureValue}, {EDanceGroupFacilityType_HotSpring, level->f_CleanValue}})
            if (value != 0)
                Get<DanceGroups>().ContributeItem(group, *dancers.front(), facility, value);
    }
};
AREA(GroupAltarArea)

} // namespace World
