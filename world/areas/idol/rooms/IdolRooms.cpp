/*
 * Brings idol groups into rooms. Admit leaves a short-lived admission in the player's state, and
 * Seat, called on quick entry, uses it up to join the group's waiting room or to open one, with
 * the residents of the group following a little later. DanceAlone skips the waiting and begins a
 * round for one player at once. Such rooms are cleared away when somebody enters a lobby.
 */
#include "world/areas/idol/rooms/IdolRooms.h"

#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/idol/groups/IdolGroups.h"

namespace World {

namespace {

constexpr i32 kPracticeRoom = 52001;
constexpr i64 kPatience = 60;

} // namespace

void IdolRooms::Start()
{
    Get<Rooms>().m_onQuickEntry.push_back([this](Player& player) { return Seat(player); });
    Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType) { CloseFinishedRooms(); });
}

void IdolRooms::Admit(Player& player, ERoomType type, u32 subject, const DanceInfo& dance)
{
    // A new admission replaces the one before, and lasts 60 seconds.
    player.State<Admission>() = {type, subject, dance, Now() + kPatience};
}

bool IdolRooms::Seat(Player& player)
{
    // The exchange uses up the admission even when the player is then turned away.
    const Admission admission = std::exchange(player.State<Admission>(), {});
    IdolGroup* const group = Get<IdolGroups>().Of(player);
    if (!group || admission.m_until < Now())
        return false;
    // The group's name is what ties a room to the group, so members admitted to the same subject
    // meet in one room.
    for (GameRoom& room : Get<Rooms>().All())
        if (room.m_type == admission.m_type && room.m_extend == admission.m_subject && room.m_name == group->m_name &&
            !room.m_isDancing && room.FreeSeat(true)) {
            Get<Rooms>().Join(room, player);
            return true;
        }
    GameRoom& room = Get<Rooms>().Open(admission.m_type, kPracticeRoom, group->m_name);
    // Later members find the room by m_extend, and RoadStart reads the event from it.
    room.m_extend = admission.m_subject;
    room.m_dance = admission.m_dance;
    Get<Rooms>().Join(room, player);
    BringResidents(room, player);
    return true;
}

void IdolRooms::BringResidents(GameRoom& room, Player& player)
{
    double seconds = 1;
    for (Player* member : Get<IdolGroups>().MembersOf(Get<IdolGroups>().RequireGroup(player))) {
        if (!member->IsResident())
            continue;
        // The residents arrive after 1, 1.8 and 2.6 seconds. The room may have closed, filled up
        // or begun dancing by then, so its id is kept instead of a reference and everything is
        // tested on arrival.
        Later(seconds, [this, id = room.m_id, member] {
            GameRoom* const theirs = Get<Rooms>().Find(id);
            const GameRoom* const present = Get<Rooms>().Of(*member);
            if (!theirs || theirs->m_isDancing || !theirs->FreeSeat(true) || (present && present->m_isDancing))
                return;
            Get<Rooms>().Leave(*member, ERoomQuitType::ERoomQuitType_SwitchRoom);
            Get<Rooms>().Join(*theirs, *member);
            // RoadStart refuses to begin until every dancer but the host is ready.
            Get<Rooms>().SetState(*theirs, *theirs->Find(member->Id()), ERoomRoleState::ERoomRoleState_Ready);
        });
        seconds += 0.8;
    }
}

void IdolRooms::DanceAlone(Player& player, const DanceInfo& dance)
{
    Get<Rooms>().Leave(player, ERoomQuitType::ERoomQuitType_SwitchRoom);
    GameRoom& room = Get<Rooms>().Open(ERoomType::IdolCompeteRoom, 0);
    room.m_members.push_back({.m_player = &player});
    room.m_dance = dance;
    Get<DanceRounds>().Begin(room);
    // Set after Begin, on the state of the round that has just begun.
    room.State<DanceRound>().m_paysGains = false;
}

void IdolRooms::CloseFinishedRooms()
{
    // The players are gathered first, so that leaving cannot change the list of rooms while it is
    // being walked.
    std::vector<Player*> finished;
    for (GameRoom& room : Get<Rooms>().All())
        if (room.m_type == ERoomType::IdolCompeteRoom && (!room.m_isDancing || room.State<DanceRound>().m_dancers.empty()))
            finished.push_back(room.m_members.front().m_player);
    for (Player* player : finished)
        Get<Rooms>().Leave(*player, ERoomQuitType::ERoomQuitType_SwitchRoom);
}

AREA(IdolRooms)

} // namespace World
