/*
 * Keeps the rooms and their members: it opens rooms, seats and places those who come, passes on
 * the host's role and describes rooms for the clients. Open only makes an empty room; Join adds a
 * member, and Leave takes her out and removes the room with its last member. Both run hooks
 * through which other code can follow arrivals and departures. GameRoom answers questions about
 * seats, teams and members, and Rooms uses the answers to change the room and send messages.
 * Pointers to members point into a vector, so they must not be kept across a Join or Leave.
 */
#include "world/areas/room/model/Rooms.h"

#include "client/config/TableText.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/room/SceneTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "engine/scene/Loop.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Company.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/friends/FriendBook.h"

namespace World {

namespace {

// For rooms that are neither waiting rooms nor weddings. FreeSeat treats all these seats as
// dancers' seats.
constexpr i16 kOpenWorldSeats = 30;

// Returns null if nobody fits, otherwise a pointer into the vector, which dies when members are
// added or erased.
template <class Test>
RoomMember* FirstMember(std::vector<RoomMember>& members, const Test& test)
{
    const auto found = std::ranges::find_if(members, test);
    return found == members.end() ? nullptr : &*found;
}

bool IsTaken(const GameRoom& room, const Vec3& point)
{
    return std::ranges::any_of(
        room.m_members, [&](const RoomMember& member) { return glm::distance(member.m_position, point) < 0.8f; });
}

/// Counts those who would fill the view of a newcomer at this point, or whose own view the newcomer would fill. The camera
/// looks along the z axis, from so near that only the neighbours at the sides leave it clear.
std::ptrdiff_t CountInView(const GameRoom& room, const Vec3& point)
{
    // With a newcomer at x 0, z 0, a member at x 1, z -2 counts, since 2 lies between 0.6 and 4
    // and 1 is below 2.3. One at x 3, z 2 stands far enough aside, and one at x 1, z 0.3 is a
    // neighbour in the same row. The absolute values make front and back count alike.
    constexpr float kRow = 0.6f, kView = 4, kAside = 2.3f;
    return std::ranges::count_if(room.m_members, [&](const RoomMember& member) {
        const Vec3 way = glm::abs(member.m_position - point);
        return way.z > kRow && way.z < kView && way.x < kAside;
    });
}

} // namespace

// Residents do not count, so a room with nobody else in it gives false.
bool GameRoom::HasPerson() const
{
    return std::ranges::any_of(m_members, [](const RoomMember& member) { return !member.m_player->IsResident(); });
}

// Finds the action whether the role started it or is the partner in it. PlayCard ends the earlier
// actions of both before it adds one, so the first match is enough.
const ExecuteActionInfo* GameRoom::ActionOf(u32 roleId) const
{
    const auto found = std::ranges::find_if(m_actions,
        [&](const ExecuteActionInfo& action) { return action.m_nRoleID == roleId || action.m_nTargetRoleID == roleId; });
    return found == m_actions.end() ? nullptr : &*found;
}

const std::string& GameRoom::NameFor(Player& reader) const
{
    return !m_chineseName.empty() && reader.State<Tongue>().m_isChinese ? m_chineseName : m_name;
}

RoomMember* GameRoom::Find(u32 roleId)
{
    return FirstMember(m_members, [&](const RoomMember& member) { return member.m_player->Id() == roleId; });
}

RoomMember* GameRoom::AtSeat(i32 seat)
{
    return FirstMember(m_members, [&](const RoomMember& member) { return member.m_seat == seat; });
}

// May be null: Join makes a host only in waiting rooms and at weddings.
RoomMember* GameRoom::Host()
{
    return FirstMember(m_members, [](const RoomMember& member) { return member.m_isHost; });
}

std::vector<RoomMember*> GameRoom::Dancers()
{
    std::vector<RoomMember*> dancers;
    for (RoomMember& member : m_members)
        if (member.m_isDancer)
            dancers.push_back(&member);
    // Members are stored in the order of arrival. Leave takes the first dancer as heir and
    // FormTeams deals in this order, so both depend on the sort.
    std::ranges::sort(dancers, {}, &RoomMember::m_seat);
    return dancers;
}

// Returns the lowest open seat that nobody has, or nothing. In a waiting room the dancers' seats
// come first and the audience has the rest; elsewhere the range for the audience is empty.
std::optional<i16> GameRoom::FreeSeat(bool asDancer)
{
    const i16 dancerSeats = IsWaitingRoom() ? kDancerSeats : std::ssize(m_openSeats);
    const i16 end = asDancer ? dancerSeats : std::ssize(m_openSeats);
    // The seats before this one are kept for the couple, who get them through FreeSeatFor.
    const i16 firstDancer = m_type == ERoomType::MarryRoom ? kFirstWeddingGuest : 0;
    for (i16 seat = asDancer ? firstDancer : dancerSeats; seat < end; ++seat)
        if (m_openSeats[seat] && !AtSeat(seat))
            return seat;
    return std::nullopt;
}

std::optional<i16> GameRoom::FreeSeatFor(const Player& player)
{
    // The place in m_couple is the seat: the first partner gets 0 and the second 1, without a
    // search.
    const auto partner = std::ranges::find(m_couple, player.Id(), &InviterInfo::m_nRoleId);
    if (partner != m_couple.end())
        return static_cast<i16>(partner - m_couple.begin());
    const std::optional<i16> dancerSeat = FreeSeat(true);
    // Whoever finds no dancer's seat joins the audience, if the room has space for one.
    return dancerSeat ? dancerSeat : FreeSeat(false);
}

// Picks a colour but stores nothing; callers assign it. The member should be the element of
// m_members itself, because she is left out of the count by her address.
ERoomTeamColor GameRoom::TeamFor(const RoomMember& member)
{
    using enum ERoomTeamColor;
    if (m_teamType != ERoomTeamType::ERoomTeamType_Couple || !member.m_isDancer)
        return ERoomTeamColor_None;
    const Player& player = *member.m_player;
    // Null for residents and for those without a partner, and then no member matches it below.
    const Player* partner = player.IsResident() ? nullptr : player.GetWorld().Get<Couples>().PartnerOf(player);
    const auto crowding = [&](ERoomTeamColor team) {
        int all = 0, ofTheSameSex = 0, persons = 0;
        bool hasPartner = false;
        for (const RoomMember& other : m_members)
            if (&other != &member && other.m_color == team) {
                ++all;
                ofTheSameSex += other.m_player->Sex() == player.Sex();
                hasPartner |= other.m_player == partner;
                persons += other.m_player != partner && !other.m_player->IsResident();
            }
        // Tuples compare from the left, and false comes before true. Best is a team with the
        // partner and no other person, then one with fewer than two members, then the one with
        // fewer of the same sex. If red has one man and blue one woman, neither of them the
        // partner, a man compares (true, false, 1) with (true, false, 0) and joins blue.
        return std::tuple(!hasPartner || persons > 0, all >= 2, ofTheSameSex);
    };
    // Blue must be strictly better, so a tie goes to red.
    return crowding(ERoomTeamColor_Blue) < crowding(ERoomTeamColor_Red) ? ERoomTeamColor_Blue : ERoomTeamColor_Red;
}

// Moves the guests behind a vacated seat down by one, up to the next empty seat. If seat 3 is left
// while 4, 5 and 7 are taken, 4 becomes 3 and 5 becomes 4, but 7 stays because 6 is empty. Waiting
// rooms keep their numbers, and the first seats at weddings and birthdays are never filled this
// way.
void GameRoom::CloseGap(i16 seat)
{
    using enum ERoomType;
    const i16 keptSeats = m_type == MarryRoom ? kFirstWeddingGuest : m_type == WeddingDay ? 2 : m_type == Birthday ? 1 : 0;
    if (!IsWaitingRoom() && seat >= keptSeats)
        for (i16 next = seat + 1; RoomMember* guest = AtSeat(next); ++next)
            guest->m_seat = next - 1;
}

/// Some rounds have a room of their own, besides the one in which the player was before.
void Rooms::OnLeave(Player& player)
{
    // Each call takes her out of one room, so the loop ends only because Leave removes her even
    // when a hook fails.
    while (Of(player))
        Leave(player, ERoomQuitType::ERoomQuitType_Logout);
}

void Rooms::DescribeProfile(Player& player, COtherRoleInfo& profile)
{
    if (const GameRoom* room = Of(player)) {
        profile.m_nRoomId = room->m_id;
        profile.m_nRoomType = static_cast<u8>(room->m_type);
    }
}

GameRoom* Rooms::Find(u32 roomId)
{
    const auto found = std::ranges::find(m_rooms, roomId, &GameRoom::m_id);
    return found == m_rooms.end() ? nullptr : &*found;
}

// Open appends, so a player who is in two rooms is found in the one that was opened first.
GameRoom* Rooms::Of(const Player& player)
{
    for (GameRoom& room : m_rooms)
        if (room.Find(player.Id()))
            return &room;
    return nullptr;
}

// The new room is empty, and only Leave removes rooms, so the caller should let somebody join it.
GameRoom& Rooms::Open(ERoomType type, i32 scene, std::string name)
{
    GameRoom& room = m_rooms.emplace_back();
    room.m_id = ++m_lastId;
    room.m_type = type;
    room.m_scene = scene;
    room.m_name = std::move(name);
    const bool isWedding = type == ERoomType::MarryRoom;
    room.m_openSeats.assign(isWedding              ? GameRoom::kWeddingSeats
                            : room.IsWaitingRoom() ? GameRoom::kWaitingRoomSeats
                                                   : kOpenWorldSeats,
        true);
    room.m_dance = {.m_nScene = GameRoom::kRandomStage, .m_nMusicLevel = 1, .m_nMusicMode = 1, .m_nReverseKey = 1};
    return room;
}

void Rooms::Step()
{
    // The exchange stores the level while comparing it, so each change is announced once. Join
    // sets m_knownLevel, which keeps an arrival from looking like a change.
    for (GameRoom& room : m_rooms)
        for (RoomMember& member : room.m_members)
            if (const u16 level = member.m_player->Level(); std::exchange(member.m_knownLevel, level) != level) {
                GameMsg_S2C_UpdateRoleLevel change;
                change.m_nRoleID = member.m_player->Id();
                change.m_nLevel = level;
                room.Send(change, member.m_player);
            }
}

// Does not take the player out of a room where she already is; JoinOpenWorld calls Leave for that.
void Rooms::Join(GameRoom& room, Player& player, std::optional<Vec3> place)
{
    // In a full room value() throws before anything has changed, so callers should make sure of a
    // free seat.
    const i16 seat = room.FreeSeatFor(player).value();
    const bool isDancer = !room.IsWaitingRoom() || seat < GameRoom::kDancerSeats;
    // Must be read before the member is added, as the first to arrive becomes the host.
    const bool isHost = room.m_members.empty() && (room.IsWaitingRoom() || room.m_type == ERoomType::MarryRoom);
    // Chosen before she is in the list, or she would count as standing in her own way.
    const Vec3 position = place ? *place : PlaceFor(room, seat);
    RoomMember& member = room.m_members.emplace_back(&player, seat, isHost, isDancer);
    member.m_position = position;
    member.m_knownLevel = player.Level();
    member.m_color = room.TeamFor(member);
    if (isHost)
        member.m_state = ERoomRoleState::ERoomRoleState_Ready;

    GameMsg_S2C_NotifyEnterPlayer arrival;
    arrival.m_playerInfo = InfoOf(member);
    room.Send(arrival, &player);
    GameMsg_S2C_CreateRoomSuc welcome;
    welcome.m_RoomInfo = InfoOf(room);
    // InfoOf fills in m_name, whichever language the reader uses.
    welcome.m_RoomInfo.m_strName = room.NameFor(player);
    player.Send(welcome);
    // RoomInfo as filled by InfoOf says nothing of the dance, so a waiting room sends it
    // separately.
    if (room.IsWaitingRoom()) {
        GameMsg_S2C_ChangeDanceInfoSuc dance;
        dance.m_danceInfo = room.m_dance;
        player.Send(dance);
    }
    for (const auto& hook : m_onJoined) // She is in, whatever fails now.
        Loop::Guarded("what follows an arrival in a room", [&] { hook(room, player); });
}

GameRoom& Rooms::JoinOpenWorld(Player& player, ERoomType type, i32 scene, std::optional<Vec3> place)
{
    // Leaving comes first because it may remove her old room, to which the list of choices below
    // could otherwise hold a dead pointer. It also frees her old seat.
    Leave(player, ERoomQuitType::ERoomQuitType_SwitchRoom);
    std::vector<GameRoom*> choice;
    for (GameRoom& room : m_rooms)
        if (room.m_type == type && room.m_scene == scene && room.FreeSeat(true))
            choice.push_back(&room);
    PreferCompany(choice, player);
    GameRoom& room = choice.empty() ? Open(type, scene) : *choice.front();
    Join(room, player, place);
    return room;
}

void Rooms::Leave(Player& player, ERoomQuitType reason, u32 kicker)
{
    GameRoom* room = Of(player);
    if (!room)
        return;
    // The hooks run while she is still a member, so they can find her and her seat in the room.
    for (const auto& hook : m_onLeaving) // Nothing that fails may keep her in.
        Loop::Guarded("what comes before a departure from a room", [&] { hook(*room, player); });
    // A copy, because erasing her below would leave a reference pointing at somebody else or at
    // nothing.
    const RoomMember leaver = *room->Find(player.Id());
    EndActionOf(*room, player.Id());
    std::erase_if(room->m_chairs, [&](const auto& chair) { return chair.second == player.Id(); });
    std::erase_if(room->m_members, [&](const RoomMember& member) { return member.m_player == &player; });

    // Who changes rooms hears only of the new one.
    if (reason != ERoomQuitType::ERoomQuitType_SwitchRoom && reason != ERoomQuitType::ERoomQuitType_Logout) {
        GameMsg_S2C_QuitRoomSuc farewell;
        farewell.m_nRoomType = room->m_type;
        farewell.m_nQuitType = reason;
        farewell.m_nQuitTo = room->IsWaitingRoom() ? ERoomQuitTo::ERoomQuitTo_Lobby : ERoomQuitTo::ERoomQuitTo_World;
        farewell.m_nKicker = kicker;
        player.Send(farewell);
    }
    if (room->m_members.empty()) {
        // The room is gone after this line, so the farewell above had to read its type before.
        m_rooms.remove_if([&](const GameRoom& other) { return &other == room; });
        return;
    }

    GameMsg_S2C_NotifyQuitePlayer departure;
    departure.m_nQuitType = reason;
    departure.m_nPlayerPos = leaver.m_seat;
    if (leaver.m_isHost) {
        // The dancer with the lowest seat inherits; without dancers it is the member who has been
        // in the room longest. The pointers are fetched after the erasure, which moves the
        // members.
        const std::vector<RoomMember*> dancers = room->Dancers();
        RoomMember& heir = dancers.empty() ? room->m_members.front() : *dancers.front();
        heir.m_isHost = true;
        // During a dance the heir keeps the state that she has.
        if (!room->m_isDancing)
            heir.m_state = ERoomRoleState::ERoomRoleState_Ready;
        departure.m_nHostPos = heir.m_seat;
        departure.m_nHostState = heir.m_state;
        departure.m_strPassword = room->m_password;
    }
    // The message names seats as they were before the gap closes, so it has to go out before
    // CloseGap, which sends nothing itself.
    room->Send(departure);
    room->CloseGap(leaver.m_seat);
}

// Checks nothing; whether the member may take this state is for the caller to decide.
void Rooms::SetState(GameRoom& room, RoomMember& member, ERoomRoleState state)
{
    member.m_state = state;
    GameMsg_S2C_ChangeRoomRoleStateSuc change;
    change.m_nRolePos = member.m_seat;
    change.m_nNewState = state;
    room.Send(change);
}

void Rooms::ShowLook(Player& player)
{
    GameRoom* room = Of(player);
    if (!room)
        return;
    GameMsg_S2C_UpdatePinchFace shape;
    GameMsg_S2C_UpdateDiscolor dyes;
    shape.m_nRoleID = dyes.m_nRoleID = player.Id();
    shape.m_mapPinchFace = player.Info().m_dataPinchFace;
    for (const auto& [item, dye] : player.Worn())
        dyes.m_mapItemDiscolor.Set(item, dye);
    GameMsg_S2C_RefreshItemForOther outfit;
    outfit.m_nRoleID = player.Id();
    // Reuses the items gathered for the dyes, so the loop over the worn items must come first.
    outfit.m_listItems = dyes.m_mapItemDiscolor;
    room->Send(outfit, &player);
    room->Send(shape);
    room->Send(dyes);
}

// Starts an action for one player or for two; a partner of 0 means that she is alone. Only persons
// pay, and they do so before earlier actions end and the new one starts.
void Rooms::PlayCard(GameRoom& room, Player& player, const Item_t_animation_card& card, u32 partner)
{
    constexpr u8 kPlaysOnce = 1;
    if (!player.IsResident() && card.f_item != 0 && card.f_cost > 0)
        player.Take(card.f_item, card.f_cost);
    const bool isBabyAlone = IsForBaby(card) && card.f_player_count < 2;
    for (const u32 role : {player.Id(), partner}) {
        if (role == 0)
            continue;
        // Ending the earlier actions of both keeps each role in at most one.
        EndActionOf(room, role);
        if (!isBabyAlone)
            for (const auto& hook : m_onCard)
                hook(room, role);
    }
    GameMsg_S2C_NotifyExecuteAction start;
    start.m_action = {player.Id(), partner, card.f_id};
    // What plays once is announced but not kept. Other actions stay in the room, where InfoOf
    // shows them to those who arrive later, until EndActionOf removes them.
    if (card.f_anim_type != kPlaysOnce)
        room.m_actions.push_back(start.m_action);
    room.Send(start);
}

// One refusal is enough to keep a player out; without doorkeepers all are admitted.
bool Rooms::Admits(const GameRoom& room, const Player& player) const
{
    return std::ranges::all_of(m_doorkeepers, [&](const auto& admits) { return admits(room, player); });
}

bool IsForBaby(const Item_t_animation_card& card)
{
    constexpr u8 kBaby = 6, kChild = 7;
    return card.f_type == kBaby || card.f_type == kChild;
}

// Narrows the choice to rooms with the partner or a friend, or else to open-world rooms with a
// person in them. If neither kind exists the list stays as it is, so a choice that had rooms never
// becomes empty. The order is kept, and JoinOpenWorld then takes the first.
void PreferCompany(std::vector<GameRoom*>& choice, Player& player)
{
    const Player* partner = player.GetWorld().Get<Couples>().PartnerOf(player);
    const auto isDear = [&](const RoomMember& member) {
        return member.m_player == partner || player.State<FriendBook>().m_friends.contains(member.m_player->Id());
    };
    const auto hasFriend = [&](const GameRoom* room) { return std::ranges::any_of(room->m_members, isDear); };
    const auto isLively = [](const GameRoom* room) { return !room->IsWaitingRoom() && room->HasPerson(); };
    if (std::ranges::any_of(choice, hasFriend))
        std::erase_if(choice, std::not_fn(hasFriend));
    else if (std::ranges::any_of(choice, isLively))
        std::erase_if(choice, std::not_fn(isLively));
}

void Rooms::EndActionOf(GameRoom& room, u32 roleId)
{
    // The test is asked once for each action, so sending from inside it gives one message for each
    // that ends. An action of two ends for both when either of them stops.
    std::erase_if(room.m_actions, [&](const ExecuteActionInfo& action) {
        if (action.m_nRoleID != roleId && action.m_nTargetRoleID != roleId)
            return false;
        GameMsg_S2C_NotifyEndAction end;
        end.m_action = action;
        room.Send(end);
        return true;
    });
}

void Rooms::WalkSomewhere(const GameRoom& room, Player& resident)
{
    // The resident is a member too, so the start point where he stands counts as taken and a free
    // one is preferred.
    const Vec3 point = RandomPoint(room);
    GameMsg_C2S_PlayerMoveTo request;
    request.m_fPosX = point.x;
    request.m_fPosY = point.y;
    request.m_fPosZ = point.z;
    resident.Ask(request);
}

// Empty if the scene has no row in the table; callers must allow for that.
std::vector<Vec3> Rooms::StartPoints(const GameRoom& room) const
{
    const Row<Item_t_scene> scene = Table<Config_t_scene>().GetConfig(room.m_scene);
    return scene ? TableText::ParseVector3Array(scene->f_Coordinates) : std::vector<Vec3>();
}

Vec3 Rooms::RandomPoint(const GameRoom& room)
{
    std::vector<Vec3> points = StartPoints(room);
    if (points.empty())
        return Vec3(0);
    // Being taken weighs more than the view, as pairs compare from the left. Among (false, 2),
    // (true, 0), (false, 0) and (false, 0) the last two are left, and one of them is drawn. If all
    // points are taken, one is still returned.
    const auto crowd = [&](const Vec3& point) { return std::pair(IsTaken(room, point), CountInView(room, point)); };
    const auto least = crowd(std::ranges::min(points, {}, crowd));
    std::erase_if(points, [&](const Vec3& point) { return crowd(point) != least; });
    return points[Roll(points.size())];
}

/// At a wedding and before a dance each seat has a place of its own, so that nobody hides the others. Those who will dance get
/// the front row: beside each head a spirit may float, just where somebody in the second row would look out. The row fills from
/// its middle, and first on the left of the screen, because the list of players covers the right.
Vec3 Rooms::PlaceFor(const GameRoom& room, i16 seat)
{
    constexpr float kRow = 0.5f;
    std::vector<Vec3> points = StartPoints(room);
    if (room.IsWaitingRoom() && !points.empty()) {
        // Points whose z is within 0.5 of the first point's form the front row; the others keep
        // their order behind it. The value of z is copied because the partition may move the first
        // point.
        const auto back = std::ranges::stable_partition(
            points, [front = points.front().z](const Vec3& point) { return std::abs(point.z - front) < kRow; });
        // Sorts by distance from the middle, and for equal distances puts the positive x first:
        // -1, 0, 1, 2 becomes 0, 1, -1, 2.
        std::ranges::sort(
            points.begin(), back.begin(), {}, [](const Vec3& point) { return std::pair(std::abs(point.x), -point.x); });
    }
    const auto index = static_cast<std::size_t>(seat);
    const bool isSeated = room.IsWaitingRoom() || room.m_type == ERoomType::MarryRoom;
    // A seat beyond the list or a point already occupied falls back to a random point, which is
    // also what all other rooms use.
    return isSeated && index < points.size() && !IsTaken(room, points[index]) ? points[index] : RandomPoint(room);
}

RoomPlayerInfo Rooms::InfoOf(const RoomMember& member)
{
    constexpr u8 kDancer = 1, kAudience = 2;
    Player& player = *member.m_player;
    RoomPlayerInfo info;
    info.playerInfo = player.Info();
    info.m_nModelID = player.Role().m_nModelIndex;
    info.m_listClothes = player.Worn();
    info.m_bHost = member.m_isHost;
    info.m_nRoomPos = member.m_seat;
    info.m_nMoveType = member.m_moveType;
    info.m_bOldPlayer = member.m_isInHotSpring;
    info.m_nRoomRoleType = member.m_isDancer ? kDancer : kAudience;
    info.m_nTeamColor = member.m_color;
    info.m_nRoomRoleState = member.m_state;
    info.m_position = {member.m_position.x, member.m_position.y, member.m_position.z};
    // The describers run last, so they can add to the fields set above or replace them.
    for (const auto& describe : m_describers)
        describe(player, info);
    return info;
}

RoomInfo Rooms::InfoOf(GameRoom& room)
{
    RoomInfo info;
    info.m_nType = room.m_type;
    info.m_bHasPassword = !room.m_password.empty();
    info.m_nID = room.m_id;
    info.m_strName = room.m_name;
    info.m_strPassword = room.m_password;
    info.m_nScene = room.m_scene;
    // Counts closed seats as well, whereas BriefOf counts only the open ones.
    info.m_nCapacity = room.m_openSeats.size();
    info.m_nTeamType = room.m_teamType;
    info.m_nExtend = room.IsForIdols() ? 0 : room.m_extend; // The clients take it for a boss.
    info.m_listRoomPosOpened = room.m_openSeats;
    info.m_listActions = room.m_actions;
    for (const RoomMember& member : room.m_members)
        info.m_listPlayer.push_back(InfoOf(member));
    for (const auto& [chair, roleId] : room.m_chairs)
        info.m_dicPosState[chair] = roleId;
    return info;
}

RoomBriefInfo Rooms::BriefOf(const GameRoom& room)
{
    RoomBriefInfo brief;
    brief.m_nType = room.m_type;
    brief.m_bHasPassword = !room.m_password.empty();
    brief.m_nRoomID = room.m_id;
    brief.m_strRoomName = room.m_name;
    brief.m_nScene = room.m_scene;
    brief.m_nCapacity = std::ranges::count(room.m_openSeats, true);
    brief.m_nCurCount = room.m_members.size();
    brief.m_nTeamType = room.m_teamType;
    const bool isAfterWedding = room.m_type == ERoomType::MarryRoom && room.m_extend != 0; // Now its guests celebrate.
    brief.m_bStart = room.m_isDancing || isAfterWedding;
    // Packs two numbers into one, the mode above the lowest 16 bits and the level within them.
    // Mode 1 and level 1, as set by Open, give 65536 + 1 = 65537.
    brief.m_nExtend =
        room.m_type == ERoomType::Normal ? room.m_dance.m_nMusicMode << 16 | room.m_dance.m_nMusicLevel : room.m_extend;
    for (const InviterInfo& partner : room.m_couple) {
        brief.m_listPlayerSex.push_back(partner.m_nSex);
        brief.m_listPlayerName.push_back(partner.m_strName);
    }
    for (const RoomMember& member : room.m_members) {
        // Stands before the continue so that the audience and the guests of a couple count here
        // too. If there is a couple, the lists name only the two partners.
        brief.m_bHasVIP |= member.m_player->Info().m_nVipLev > 0;
        if (!member.m_isDancer || !room.m_couple.empty())
            continue;
        brief.m_listPlayerSex.push_back(static_cast<u8>(member.m_player->Sex()));
        brief.m_listPlayerName.push_back(member.m_player->Name());
    }
    if (room.IsWaitingRoom()) { // Here the list of sexes tells of the dancers' seats, and the two numbers of the audience.
        constexpr u8 kFreeSeat = 2;
        const auto audience = room.m_openSeats.begin() + GameRoom::kDancerSeats;
        brief.m_nCapacity = std::count(audience, room.m_openSeats.end(), true);
        // Must come before the resize, while the list still has one entry for each dancer. With 5
        // members, 3 of them dancing on 5 open dancers' seats, the audience is 5 - 3 = 2, and the
        // list then grows from 3 to 5 entries, the last two marked as free. A host cannot close a
        // seat in use, so the list is not cut short.
        brief.m_nCurCount -= brief.m_listPlayerSex.size();
        brief.m_listPlayerSex.resize(std::count(room.m_openSeats.begin(), audience, true), kFreeSeat);
    }
    return brief;
}

AREA(Rooms)

} // namespace World
