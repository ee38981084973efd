/*
 * Runs the halls of the groups and pays experience for time spent in their hot spring. Start hooks
 * into Rooms and DanceGroups: entering the hall lobby opens halls, a doorkeeper compares the
 * player's group with the group id kept in the room's m_extend, and leaving a room settles a bath.
 * Whether somebody bathes is a flag of the RoomMember, while the unpaid time and the day's gain
 * are in the player's state. Step, the bathing request and the leaving hook all pay through Pay.
 * Residents bathe by asking with the same request that On handles.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/groups/Groups.h"
#include "world/core/Line.h"

namespace World {

/// The halls of the dance groups, which only members enter, and the hot spring in them. Residents bathe there too.
class GroupHallArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_EnterHotSpring>(this);
        Rooms& rooms = Get<Rooms>();
        rooms.m_onLobbyEntered.push_back([this](ERoomType type) {
            if (type == ERoomType::DanceGroupRoom)
                OpenHalls();
        });
        // Rooms of other types pass, since this rule speaks only about halls. A player without a
        // group gets a null pointer here and is refused at a hall.
        rooms.m_doorkeepers.push_back([this](const GameRoom& room, const Player& player) {
            const DanceGroup* group = room.m_type == ERoomType::DanceGroupRoom ? Get<DanceGroups>().Of(player) : nullptr;
            return room.m_type != ERoomType::DanceGroupRoom || (group && group->m_base.m_nID == room.m_extend);
        });
        // The last full minutes are paid while the player can still be found in the room, because
        // the flag that marks a bather belongs to the room's member record.
        rooms.m_onLeaving.push_back([this](GameRoom& room, Player& player) {
            if (room.Find(player.Id())->m_isInHotSpring)
                Pay(player);
        });
        Get<DanceGroups>().m_onLeft.push_back([&rooms](DanceGroup&, Player& player) {
            const GameRoom* room = rooms.Of(player);
            if (room && room->m_type == ERoomType::DanceGroupRoom && player.IsResident()) // A person's client leads her out.
                rooms.Leave(player);
        });
    }

    void OnNewDay(Player& player) override { player.State<Day>() = {}; }

    void Step() override
    {
        for (GameRoom& room : Get<Rooms>().All())
            for (const RoomMember& member : room.m_members)
                if (member.m_isInHotSpring)
                    Pay(*member.m_player);
    }

    void Drive(Player& resident) override
    {
        GameRoom* room = Get<Rooms>().Of(resident);
        if (!room || !room->HasPerson())
            return Visit(resident, room);
        if (room->m_type != ERoomType::DanceGroupRoom || room->Find(resident.Id())->m_isOnStage)
            return;
        // The larger range for a bather makes climbing out rarer than getting in, so baths last a
        // while. Soap is thrown only from the water.
        const bool isBathing = room->Find(resident.Id())->m_isInHotSpring;
        if (Roll(isBathing ? 60 : 25) == 0)
            Bathe(resident, !isBathing);
        else if (isBathing && Roll(20) == 0)
            ThrowSoap(resident);
    }

    GameMsg_S2C_EnterHotSpringRes On(Player& player, const GameMsg_C2S_EnterHotSpring& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        Require(room.m_type == ERoomType::DanceGroupRoom);
        RoomMember& member = *room.Find(player.Id());
        // The running bath is paid before m_since is overwritten, or its full minutes since the
        // last payment would be lost. A second request to enter is settled in the same way and
        // begins a new minute.
        if (member.m_isInHotSpring)
            Pay(player);
        player.State<Bath>().m_since = Now();
        member.m_isInHotSpring = request.m_bEnter;
        member.m_position = {request.m_nPosX, request.m_nPosY, request.m_nPosZ};
        GameMsg_S2C_NotifyEnterHotSpring bath;
        bath.m_nRoleID = player.Id();
        bath.m_bEnter = request.m_bEnter;
        bath.m_nPosX = request.m_nPosX;
        bath.m_nPosY = request.m_nPosY;
        bath.m_nPosZ = request.m_nPosZ;
        room.Send(bath, &player);
        GameMsg_S2C_EnterHotSpringRes reply;
        reply.m_bEnter = request.m_bEnter;
        reply.m_nDailyExp = player.State<Day>().m_exp;
        return reply;
    }

private:
    static constexpr i32 kHall = 60001;
    static constexpr std::size_t kLines = 2;

    struct Day {
        u32 m_exp = 0; // Gained in the hot spring.
        FIELDS(m_exp)
    };
    struct Bath {
        i64 m_since = 0; // The beginning of the minute that has not been paid yet.
    };

    /// Each group with a person online has its lines.
    void OpenHalls()
    {
        for (auto& [id, group] : Get<DanceGroups>().All()) {
            const auto isPerson = [](const Player* member) { return member->IsOnline() && !member->IsResident(); };
            if (std::ranges::none_of(Get<DanceGroups>().MembersOf(group), isPerson))
                continue;
            const auto isLine = [&](const GameRoom& room) {
                return room.m_type == ERoomType::DanceGroupRoom && room.m_extend == id;
            };
            // The open halls are counted once and the loop adds what is missing: with one open it
            // opens one more, with two none. Repeated visits to the lobby therefore do not pile up
            // halls.
            for (std::size_t lines = std::ranges::count_if(Get<Rooms>().All(), isLine); lines < kLines; ++lines)
                Get<Rooms>().Open(ERoomType::DanceGroupRoom, kHall).m_extend = id;
        }
    }

    /// Each full minute in the water brings the experience of the spring's level, up to the day's limit.
    void Pay(Player& player)
    {
        const DanceGroup* group = Get<DanceGroups>().Of(player);
        i64& since = player.State<Bath>().m_since;
        const i64 minutes = (Now() - since) / 60;
        const auto level = group ? Table<Config_t_dance_company_hot_spring>().GetConfig(group->m_base.m_nSpringLv) : nullptr;
        if (minutes <= 0 || !level)
            return;
        // Only full minutes move the mark, so the rest counts next time: 150 seconds pay 2
        // minutes, move it by 120 and leave 30. It also moves when the day's limit is reached, so
        // that time is not paid on the next day.
        since += minutes * 60;
        u32& gained = player.State<Day>().m_exp;
        const u32 limit = ParseOrZero<u32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kDailyExp)->f_value);
        // The inner min keeps the unsigned subtraction from wrapping if the limit is below what
        // has been gained. With a limit of 500, 480 gained and 3 minutes at 10 each, the smaller
        // of 30 and 20 is given.
        const u32 exp = static_cast<u32>(std::min<i64>(minutes * level->f_HotSpringExp, limit - std::min(gained, limit)));
        if (exp == 0)
            return;
        gained += exp;
        player.Give(eConsumeItemType::Exp, exp);
    }

    /// A resident joins a person in the hall of their group, unless that would close a waiting room.
    void Visit(Player& resident, const GameRoom* present)
    {
        if (present && present->m_members.size() < 2)
            return;
        for (GameRoom& hall : Get<Rooms>().All())
            if (hall.m_type == ERoomType::DanceGroupRoom && hall.HasPerson() && hall.FreeSeat(true) &&
                Get<Rooms>().Admits(hall, resident) && Roll(3) == 0) {
                // The old room is left before the new one is joined. The function returns with the
                // first hall taken, so the loop does not go on over rooms that the move may have
                // changed.
                Get<Rooms>().Leave(resident, ERoomQuitType::ERoomQuitType_SwitchRoom);
                return Get<Rooms>().Join(hall, resident);
            }
    }

    /// The water is 0.7 deep. Whoever leaves it stands on the path beside it.
    void Bathe(Player& resident, bool isEntering)
    {
        GameMsg_C2S_EnterHotSpring request;
        request.m_bEnter = isEntering;
        // The random tenths spread the bathers over the pool: x runs from 11.5 to 16.4 and z from
        // -3.2 to 1.2. Outside the pool there is one fixed spot.
        request.m_nPosX = isEntering ? 11.5f + static_cast<float>(Roll(50)) / 10 : 8.2f;
        request.m_nPosY = isEntering ? -0.7f : 0;
        request.m_nPosZ = isEntering ? -3.2f + static_cast<float>(Roll(45)) / 10 : -1;
        resident.Ask(request);
    }

    void ThrowSoap(Player& resident)
    {
        constexpr Line kMessages[] = {{"The water is lovely tonight!", "今晚的水真舒服！"},
            {"Who's dancing with me after this?", "泡完谁来和我跳舞？"}, {"Who'll scrub my back?", "谁来给我搓搓背？"}, {}};
        GameMsg_C2S_DanceGroup_ThrowSoap request;
        request.m_nSoapLv = 1;
        request.m_strContent = kMessages[Roll(std::size(kMessages))].ForEverybody();
        resident.Ask(request);
    }
};
AREA(GroupHallArea)

} // namespace World
