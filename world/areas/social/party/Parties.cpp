/*
 * Keeps the book of parties from their announcement to their end, and moves guests, invitations
 * and money along with them. A party's record is separate from its yacht, a room that opens when
 * the first guest boards and is tied to the party by the number in its Deck. Step moves time on:
 * it returns stakes, ends what is over and announces the residents' parties again. PayPot and
 * PayOut pass over residents, and AddToPot notes who has added what, so that End can give it back.
 * The records lie in a vector, so a reference to one does not outlast an insertion, a removal or a
 * sort.
 */
#include "world/areas/social/party/Parties.h"

#include <ranges>

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/groups/Groups.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Doings.h"
#include "world/core/Line.h"

namespace World {

namespace {

/// All parties, and the number of the next one that a person gives.
struct PartyBook {
    std::vector<Party> m_parties;
    // Residents' parties use the fixed numbers 201 to 206, so a person's party can never take one
    // of those.
    u32 m_nextId = 301;
    FIELDS(m_parties, m_nextId)
};

bool IsPartyRoom(const GameRoom& room) { return room.m_type == ERoomType::Birthday || room.m_type == ERoomType::WeddingDay; }

} // namespace

void Parties::Start()
{
    Handle<GameMsg_C2S_Party_Info, GameMsg_C2S_Party_List, GameMsg_C2S_Party_Search, GameMsg_C2S_Party_QuickEnter,
        GameMsg_C2S_Party_Join, GameMsg_C2S_Party_Buy, GameMsg_C2S_Party_Create, GameMsg_C2S_Party_Set,
        GameMsg_C2S_Party_InviteList, GameMsg_C2S_Party_InviteRole>(this);
    Hear<GameMsg_S2C_Party_NotifyInviteRole>(this);
    // A person boards through the party, whose record the client needs. Residents just drop in.
    Get<Rooms>().m_doorkeepers.push_back(
        [](const GameRoom& room, const Player& guest) { return guest.IsResident() || !IsPartyRoom(room); });
    // The sender's name is copied into the party when it is created, so a new name has to be
    // carried over. Hosts need no such step, as their names are looked up when asked for.
    State<Doings>().After<GameMsg_C2S_ChangeRoleName>([this](Player& player, const auto&) {
        for (Party& party : All())
            if (party.m_info.m_nSenderID == player.Id())
                party.m_info.m_strSenderName = player.Name();
    });
    // A block works in both directions, so each of the two is tried as the host and the other as
    // the guest. The hosts are told only if m_setFriend has changed, since m_invited is not part
    // of the record that they receive.
    State<Doings>().After<GameMsg_C2S_AddBlacklist>([this](Player& player, const GameMsg_C2S_AddBlacklist& request) {
        for (Party& party : All())
            for (const auto& [host, guest] : {std::pair(player.Id(), request.m_nRoleID), {request.m_nRoleID, player.Id()}})
                if (party.IsHost(host)) {
                    std::erase(party.m_invited, guest);
                    if (std::erase(party.m_info.m_setFriend, guest) > 0)
                        TellHosts(party);
                }
    });
}

void Parties::Prepare(Player& player, Preset preset)
{
    constexpr int kInvitations = 3;
    if (preset != Preset::Rich)
        return;
    // Has to come first, so that there are parties to invite to. It also sorts the book, so the
    // first three are those that start earliest.
    AnnounceResidentsParties();
    for (Party& party : All() | std::views::take(kInvitations))
        party.m_invited.push_back(player.Id());
}

void Parties::OnNewDay(Player& player)
{
    PartyDay& day = player.State<PartyDay>();
    // Only the daily counts start again. A yacht that was bought stays with the player.
    day.m_games = day.m_gifts = 0;
}

void Parties::Step()
{
    // Must run before the copies below are made. It clears each stake that it pays back, while a
    // copy made earlier would still hold the stake, and End would pay it a second time.
    ReturnLostStakes();
    // Holds copies, because End removes the party from the very vector that is being searched.
    std::vector<Party> over;
    for (const Party& party : All())
        if (party.m_info.m_nEndTime <= Now())
            over.push_back(party);
    for (const Party& party : over)
        End(party);
    // A resident's party that has just ended is missing from the book, so it is announced again
    // under its old number.
    AnnounceResidentsParties();
}

// ---- The book

std::vector<Party>& Parties::All() { return State<PartyBook>().m_parties; }

/// One resident's party is always under way, and five more follow on the next evenings.
void Parties::AnnounceResidentsParties()
{
    static constexpr struct {
        ERoomType m_type;
        // An index into Residents(). The plans reach up to 9, so at least ten residents are
        // needed.
        std::size_t m_host; // A wedding day's second host is the next resident. The first two may marry a person.
        Line m_declaration;
        EPartyAccessType m_access;
    } kPlans[] = {{ERoomType::Birthday, 4, {"Cake at sunset. Everybody is welcome!", "日落时分切蛋糕，欢迎大家！"}},
        {ERoomType::WeddingDay, 2, {"One year of dancing together", "一起跳舞一周年"}},
        {ERoomType::Birthday, 5, {"A quiet evening with old friends", "和老朋友安静地聚一晚"},
            EPartyAccessType::EPartyAccessType_Friend},
        {ERoomType::Birthday, 8, {"Bring your best dancing shoes", "穿上你最好的舞鞋"}},
        {ERoomType::WeddingDay, 6, {"Fireworks over the harbour", "海港上空的烟花"}},
        {ERoomType::Birthday, 9, {"Last one in the pool sings", "最后下水的人要唱歌"}}};
    constexpr u32 kFirstId = 201, kGold = 5000, kGems = 100;
    std::vector<Party>& parties = All();
    for (u32 index = 0; index < std::size(kPlans); ++index) {
        const auto& plan = kPlans[index];
        // The number identifies the plan. While its party is in the book nothing is added, which
        // is why this may run at every step.
        if (const auto announced =
                std::ranges::find(parties, kFirstId + index, [](const Party& party) { return party.m_info.m_nPartyID; });
            announced != parties.end()) {
            KeepForEverybody(announced->m_info.m_strDeclaration, {&plan.m_declaration, 1}); // Old books have one language.
            continue;
        }
        PartyInfo party;
        party.m_nPartyID = kFirstId + index;
        party.m_nType = static_cast<u8>(plan.m_type);
        party.m_nAccess = plan.m_access;
        party.m_strDeclaration = plan.m_declaration.ForEverybody();
        // The first party began ten minutes ago and lasts a day. The others last two hours: index
        // 1 starts tomorrow at 20:00, index 2 in two days at 18:00, index 3 in two days at 20:00,
        // and indices 4 and 5 in three days at 18:00 and 20:00.
        party.m_nStartTime = static_cast<u32>(
            index == 0
                ? Now() - 600
                : GetWorld().TimeOf(GetWorld().DateNow().Date() + ((1 + index / 2) * kDay + (18 + 2 * (index % 2)) * kHour)));
        party.m_nEndTime = party.m_nStartTime + static_cast<u32>(index == 0 ? kDay : 7200);
        party.m_nOwnerID = Residents().at(plan.m_host)->Id();
        party.m_nOhterID = plan.m_type == ERoomType::WeddingDay ? Residents().at(plan.m_host + 1)->Id() : 0;
        party.m_nGold = kGold;
        party.m_nGem = kGems;
        parties.push_back({party, {}});
    }
    // The list request takes the front party as the one under way. Sorting moves the records, so
    // pointers from Find or Of must not be held across this call.
    std::ranges::stable_sort(parties, {}, [](const Party& party) { return party.m_info.m_nStartTime; });
}

Party* Parties::Find(u32 partyId)
{
    for (Party& party : All())
        if (party.m_info.m_nPartyID == partyId)
            return &party;
    return nullptr;
}

// A new party is refused when one of its hosts already has one, so for a person the first match is
// the only one.
Party* Parties::Of(const Player& host)
{
    for (Party& party : All())
        if (party.IsHost(host.Id()))
            return &party;
    return nullptr;
}

Party& Parties::RequireParty(u32 partyId)
{
    Party* party = Find(partyId);
    Require(party != nullptr, kNoSuchParty);
    return *party;
}

// Null is an ordinary result here: a party has no yacht until somebody boards.
GameRoom* Parties::RoomOf(u32 partyId)
{
    for (GameRoom& room : Get<Rooms>().All())
        if (IsPartyRoom(room) && room.State<Deck>().m_party == partyId)
            return &room;
    return nullptr;
}

const Item_t_partyroom& Parties::Terms() const { return Table<Config_t_partyroom>().Array.at(0); }

void Parties::RequireReward(u32 gold, u32 gems) const
{
    // Reaching a limit exactly is allowed, and a currency that the setting does not list has no
    // limit.
    for (const CurrencyItem& most : TableText::ParseCurrencyItem(Terms().f_GameRewardsLimit)) {
        const bool isGold = most.currencyType == MallCurrencyType::MallCurrencyType_Gold;
        const bool isGem = most.currencyType == MallCurrencyType::MallCurrencyType_Gem;
        Require(!(isGold && gold > most.count) && !(isGem && gems > most.count), kWrongReward);
    }
}

PartyBriefInfo Parties::BriefOf(const Party& party)
{
    PartyBriefInfo brief;
    // Copies just the PartyBase part of the record. The number and the sender's name are therefore
    // set separately below.
    static_cast<PartyBase&>(brief) = party.m_info;
    brief.m_nPartyID = party.m_info.m_nPartyID;
    brief.m_strSenderName = party.m_info.m_strSenderName;
    // The second id is 0 when there is one host. An id without a player is left out.
    for (const u32 host : {party.m_info.m_nOwnerID, party.m_info.m_nOhterID})
        if (Player* player = FindPlayer(host))
            brief.m_listOwner.push_back(player->Info());
    if (GameRoom* room = RoomOf(party.m_info.m_nPartyID))
        for (const RoomMember& member : room->m_members)
            brief.m_listPlayerSex.push_back(static_cast<u8>(member.m_player->Sex()));
    return brief;
}

// ---- Looking for a party

GameMsg_S2C_Party_InfoRes Parties::On(Player& player, const GameMsg_C2S_Party_Info&)
{
    const PartyDay& day = player.State<PartyDay>();
    GameMsg_S2C_Party_InfoRes reply;
    reply.m_bBuy = day.m_ownsYacht;
    reply.m_nCashGiftTimes = day.m_gifts;
    reply.m_nGameTimes = day.m_games;
    if (const Party* party = Of(player))
        reply.m_party = party->m_info;
    return reply;
}

// Sends each host the same answer as to their own Party_Info request. It is built from the book,
// so call this after a change has been stored there. For a host whose party has been removed, the
// party in it stays empty.
void Parties::TellHosts(const Party& party)
{
    for (const u32 host : {party.m_info.m_nOwnerID, party.m_info.m_nOhterID})
        if (Player* player = FindPlayer(host))
            player->Send(On(*player, GameMsg_C2S_Party_Info()));
}

GameMsg_S2C_Party_ListRes Parties::On(Player&, const GameMsg_C2S_Party_List& request)
{
    constexpr std::size_t kPageSize = 5;
    const std::vector<Party>& parties = All();
    // This and the page count below need a book that is not empty, which the residents' parties
    // provide.
    GatherResidents(parties.front());
    GameMsg_S2C_Party_ListRes reply;
    reply.m_nTotalCount = static_cast<u32>(parties.size());
    // Pages count from 0, and a page past the end becomes the last one. With 11 parties, asking
    // for page 7 gives page 2, which holds the eleventh.
    reply.m_nCurPage = static_cast<u16>(std::min<std::size_t>(request.m_nPage, (parties.size() - 1) / kPageSize));
    for (std::size_t index = reply.m_nCurPage * kPageSize; index < parties.size() && reply.m_listInfo.size() < kPageSize; ++index)
        reply.m_listInfo.push_back(BriefOf(parties[index]));
    return reply;
}

GameMsg_S2C_Party_SearchRes Parties::On(Player&, const GameMsg_C2S_Party_Search& request)
{
    GameMsg_S2C_Party_SearchRes reply;
    reply.m_party = BriefOf(RequireParty(request.m_nPartyID));
    return reply;
}

// Only names a party at random among those that have begun and would admit the player. Boarding
// takes a Party_Join request of its own.
GameMsg_S2C_Party_QuickEnterRes Parties::On(Player& player, const GameMsg_C2S_Party_QuickEnter&)
{
    std::vector<u32> choice;
    for (const Party& party : All())
        if (party.m_info.m_nStartTime <= Now() && MayBoard(party, player))
            choice.push_back(party.m_info.m_nPartyID);
    Require(!choice.empty(), kNoPartyUnderWay);
    GameMsg_S2C_Party_QuickEnterRes reply;
    reply.m_nPartyID = choice[Roll(static_cast<u32>(choice.size()))];
    return reply;
}

// ---- Coming aboard

/// Whether he and a host have blocked each other. Neither another guest nor whoever gives the party can bring him.
bool Parties::IsBlocked(const Party& party, Player& guest) const
{
    return std::ranges::any_of(std::array{party.m_info.m_nOwnerID, party.m_info.m_nOhterID}, [&](u32 role) {
        Player* host = FindPlayer(role);
        return host && (host->State<FriendBook>().Blocks(guest.Id()) || guest.State<FriendBook>().Blocks(role));
    });
}

// Decides in steps: a host may always board, then an invitation counts unless a block cancels it,
// and last the access type decides. The names in m_setFriend count only at a party for friends. A
// block is not asked about in the last step.
bool Parties::MayBoard(const Party& party, Player& guest) const
{
    using enum EPartyAccessType;
    const PartyInfo& info = party.m_info;
    const bool isForFriends = info.m_nAccess == EPartyAccessType_Friend;
    const bool isInvited = std::ranges::count(party.m_invited, guest.Id()) > 0 ||
                           (isForFriends && std::ranges::count(info.m_setFriend, guest.Id()) > 0);
    if (party.IsHost(guest.Id()) || (isInvited && !IsBlocked(party, guest)))
        return true;
    const Player* owner = FindPlayer(info.m_nOwnerID);
    const DanceGroup* group = owner ? Get<DanceGroups>().Of(*owner) : nullptr;
    // The group must exist before the two are compared. Otherwise an owner and a guest who both
    // have no group would match as two null pointers.
    return !isForFriends && (info.m_nAccess != EPartyAccessType_Group || (group && group == Get<DanceGroups>().Of(guest)));
}

/// The reply has to arrive before the room does.
GameMsg_S2C_Party_JoinRes Parties::On(Player& player, const GameMsg_C2S_Party_Join& request)
{
    const Party& party = RequireParty(request.m_nPartyID);
    Require(party.m_info.m_nStartTime <= Now(), kPartyNotBegun);
    Require(MayBoard(party, player), kNotInvited);
    GameRoom* room = RoomOf(request.m_nPartyID);
    Require(!room || !room->Find(player.Id()), kAlreadyDone);
    Require(!room || room->FreeSeat(true), kYachtFull);
    // Passes on the number and not the party, since the record may have moved or gone by the time
    // this runs. Board looks it up again.
    Later(0, [this, &player, id = request.m_nPartyID] { Board(id, player); });
    GameMsg_S2C_Party_JoinRes reply;
    reply.m_PartyInfo = party.m_info;
    return reply;
}

void Parties::Board(u32 partyId, Player& guest)
{
    constexpr i32 kWeddingYacht = 100001, kBirthdayYacht = 100002;
    constexpr std::size_t kGuests = 12; // The ceremony has so many places besides those of the hosts.
    const Party* party = Find(partyId);
    if (!party)
        return;
    const bool isBirthday = party->m_info.m_nType == static_cast<u8>(ERoomType::Birthday);
    // Leaving comes before the search for the yacht, so that the room is taken from the list as it
    // stands after the guest has left the old one.
    Get<Rooms>().Leave(guest, ERoomQuitType::ERoomQuitType_SwitchRoom);
    GameRoom* room = RoomOf(partyId);
    if (!room) {
        room = &Get<Rooms>().Open(static_cast<ERoomType>(party->m_info.m_nType), isBirthday ? kBirthdayYacht : kWeddingYacht);
        // A birthday has one host and so 13 places, a wedding day has two hosts and 14.
        room->m_openSeats.assign(kGuests + (isBirthday ? 1 : 2), true);
        // This is what RoomOf searches for. Without it the next guest would not find this yacht
        // and would open another.
        room->State<Deck>().m_party = partyId;
    }
    // Asked again, because others may have taken the last seat since the join request was checked.
    if (room->FreeSeat(true))
        Get<Rooms>().Join(*room, guest);
}

/// The hosts of a resident's party, and whoever else is free, are aboard before the first person looks for it.
void Parties::GatherResidents(const Party& party)
{
    constexpr std::size_t kAtFirst = 4;
    const u32 id = party.m_info.m_nPartyID;
    Player* owner = FindPlayer(party.m_info.m_nOwnerID);
    // Does nothing once the yacht is open, so repeated looks at the list do not bring more
    // residents aboard.
    if (!owner || !owner->IsResident() || party.m_info.m_nStartTime > Now() || RoomOf(id))
        return;
    Board(id, *owner);
    RoomOf(id)->m_isStanding = true;
    if (Player* other = FindPlayer(party.m_info.m_nOhterID))
        Board(id, *other);
    // Takes residents who are in no room until four are aboard, hosts included: up to three more
    // at a birthday, two at a wedding day.
    for (Player* resident : Residents())
        if (!Get<Rooms>().Of(*resident) && RoomOf(id)->m_members.size() < kAtFirst)
            Board(id, *resident);
}

// Needs a copy of the party, not a reference into the book, because the record is erased halfway
// and the money is paid out afterwards. Both callers pass copies.
void Parties::End(const Party& party)
{
    // Collected first, because leaving changes the member list that would otherwise be walked.
    std::vector<Player*> guests;
    if (GameRoom* room = RoomOf(party.m_info.m_nPartyID))
        for (const RoomMember& member : room->m_members)
            guests.push_back(member.m_player);
    for (Player* guest : guests)
        Get<Rooms>().Leave(*guest, ERoomQuitType::ERoomQuitType_PartyExpired);
    std::erase_if(All(), [&](const Party& other) { return other.m_info.m_nPartyID == party.m_info.m_nPartyID; });
    ReturnPot(party);
    PayOut(party.m_sponsor, party.m_stake.m_gold, party.m_stake.m_gems); // Its game has ended early.
    // Comes after the removal, so that the hosts are told that they have no party any more.
    TellHosts(party);
}

/// Nobody wins a game when everybody has left the yacht, or when the world has ended meanwhile.
void Parties::ReturnLostStakes()
{
    const auto isPlaying = [this](const Party& party) {
        GameRoom* room = RoomOf(party.m_info.m_nPartyID);
        return room && room->State<Deck>().m_game.m_nGameEndTime != 0;
    };
    for (Party& party : All())
        if (party.m_sponsor != 0 && !isPlaying(party)) {
            // Takes the stake and the sponsor out of the record while paying, so that neither the
            // next step nor End can pay them again.
            const PotShare stake = std::exchange(party.m_stake, {});
            PayOut(std::exchange(party.m_sponsor, 0), stake.m_gold, stake.m_gems);
        }
}

/// A pot that nobody has won goes back to those who have filled it.
void Parties::ReturnPot(const Party& party) const
{
    const PartyInfo& info = party.m_info;
    // A copy, as the giver's entry is changed below and may have to be created.
    std::map<u32, PotShare> shares = party.m_added;
    // What remains after all additions is the pot from the party's creation, and it goes to the
    // sender, or to the owner if there is none. With 5000 gold of which a host added 2000, the
    // sender gets 3000 and the host 2000. The additions must never exceed the pot, or the rest
    // would fall below zero.
    PotShare rest{info.m_nGold, info.m_nGem};
    for (const auto& [host, share] : party.m_added) {
        rest.m_gold -= share.m_gold;
        rest.m_gems -= share.m_gems;
    }
    PotShare& giver = shares[info.m_nSenderID != 0 ? info.m_nSenderID : info.m_nOwnerID];
    giver = {giver.m_gold + rest.m_gold, giver.m_gems + rest.m_gems};
    for (const auto& [roleId, share] : shares)
        PayOut(roleId, share.m_gold, share.m_gems);
}

// ---- Giving a party

GameMsg_S2C_Party_BuyRes Parties::On(Player& player, const GameMsg_C2S_Party_Buy&)
{
    constexpr std::size_t kYachtItself = 3; // It stands behind the three lengths of a party.
    PartyDay& day = player.State<PartyDay>();
    Require(!day.m_ownsYacht, kAlreadyDone);
    // Paid before the yacht is marked as owned, so a payment that throws leaves the player without
    // it.
    player.Pay(eConsumeItemType::Gem, Terms().ListRoomRate().at(kYachtItself).count);
    day.m_ownsYacht = true;
    return {};
}

void Parties::RequireStart(u32 time) const
{
    constexpr i64 kTypingTime = 60;
    // A start up to 60 seconds past still counts: 12:00:00 is accepted at 12:00:50 but not at
    // 12:01:01. The latest start is three days ahead. The 64-bit constant keeps the sum from
    // wrapping.
    Require(time + kTypingTime >= Now() && time <= Now() + 3 * kDay, kWrongPartyTime);
}

void Parties::PayRoom(Player& payer, const PartySetting& setting) const
{
    const std::vector<PartyRoomRate>& rates = Terms().ListRoomRate();
    // The length must match one of the rates exactly, and an entry without a positive length
    // cannot be rented.
    const auto rate = std::ranges::find(rates, setting.m_nEndTime - setting.m_nStartTime, &PartyRoomRate::timeliness);
    Require(rate != rates.end() && rate->timeliness > 0, kWrongPartyTime);
    // Owning a yacht saves the rent only for one's own party. Whoever gives a party to somebody
    // else pays it all the same.
    const bool isFree = payer.State<PartyDay>().m_ownsYacht && setting.m_nOwnerID == payer.Id();
    std::map<MallCurrencyType, u64> costs{
        {MallCurrencyType::MallCurrencyType_Gold, setting.m_nGold}, {MallCurrencyType::MallCurrencyType_Gem, setting.m_nGem}};
    // Rent and pot are added up for each currency before the check. A pot of 5000 gold with a rent
    // of 2000 gold needs 7000.
    if (!isFree)
        costs[rate->currencyType] += rate->count;
    const RoleAttribute& role = payer.Role();
    // Both currencies are checked before either is paid, so a lack of gems does not cost the
    // player gold.
    Require(role.m_nGold >= costs[MallCurrencyType::MallCurrencyType_Gold], kNotEnoughGold);
    Require(role.m_nGem >= costs[MallCurrencyType::MallCurrencyType_Gem], kNotEnoughGems);
    for (const auto& [currency, price] : costs)
        if (price > 0)
            payer.Pay(currency, price);
}

void Parties::PayPot(Player& player, u32 gold, u32 gems)
{
    if (player.IsResident())
        return;
    // Gems are paid first, so the gold has to be checked ahead of them. Otherwise a lack of it
    // would show only after the gems were gone.
    Require(player.Role().m_nGold >= gold, kNotEnoughGold);
    player.Pay(eConsumeItemType::Gem, gems);
    player.Pay(eConsumeItemType::Gold, gold);
}

void Parties::PayOut(u32 roleId, u32 gold, u32 gems) const
{
    // The counterpart of PayPot: residents put nothing in, so they get nothing back. A share whose
    // owner cannot be found is dropped.
    if (Player* player = FindPlayer(roleId); player && !player->IsResident()) {
        player->Give(eConsumeItemType::Gold, gold);
        player->Give(eConsumeItemType::Gem, gems);
    }
}

void Parties::AddToPot(Party& party, Player& host, u32 gold, u32 gems)
{
    // Payment comes first, then the pot and the host's share grow by the same amounts. ReturnPot
    // relies on the two staying in step.
    PayPot(host, gold, gems);
    party.m_info.m_nGold += gold;
    party.m_info.m_nGem += gems;
    PotShare& share = party.m_added[host.Id()];
    share = {share.m_gold + gold, share.m_gems + gems};
}

GameMsg_S2C_Party_CreateRes Parties::On(Player& player, const GameMsg_C2S_Party_Create& request)
{
    const PartySetting& wish = request.m_setting;
    const bool isWeddingDay = wish.m_nType == static_cast<u8>(ERoomType::WeddingDay);
    Require(isWeddingDay || wish.m_nType == static_cast<u8>(ERoomType::Birthday));
    const Player& owner = RequirePlayer(wish.m_nOwnerID);
    const Couple* couple = Get<Couples>().Of(owner);
    // Stays null for a birthday, which leaves the second host at 0 and skips the checks on a
    // couple.
    const Player* partner = isWeddingDay ? Get<Couples>().PartnerOf(owner) : nullptr;
    // The order matters: the couple is looked at only once a partner has been found.
    Require(!isWeddingDay || (partner && couple->IsMarried()), kNotMarried);
    Require(!Of(owner) && !(partner && Of(*partner)), kHasPartyAlready);
    RequireStart(wish.m_nStartTime);
    RequireReward(wish.m_nGold, wish.m_nGem);
    // Comes after every other condition, so a refused party costs nothing.
    PayRoom(player, wish);

    Party party;
    // Takes only the settings from the request. The number, the second host and the sender are set
    // here and not by the client.
    static_cast<PartySetting&>(party.m_info) = wish;
    party.m_info.m_nPartyID = State<PartyBook>().m_nextId++;
    party.m_info.m_nOhterID = partner ? partner->Id() : 0;
    // A sender is noted only when the party is for somebody else. Without one, ReturnPot gives the
    // first pot back to the owner.
    if (owner.Id() != player.Id()) {
        party.m_info.m_nSenderID = player.Id();
        party.m_info.m_strSenderName = player.Name();
    }
    All().push_back(party);
    TellHosts(party);
    for (const u32 host : {party.m_info.m_nOwnerID, party.m_info.m_nOhterID}) {
        GameMsg_S2C_Party_NotifyInviteRole news;
        news.m_inviteInfo = InvitationTo(party);
        // The giver may be one of the hosts and needs no news of their own party.
        if (Player* invited = FindPlayer(host); invited && host != player.Id()) {
            invited->Send(news);
            SendMail(*invited, MailAbout::PartyForPlayer, {player.Name()}, &player); // In a round her client shows no invitation.
        }
    }
    return {};
}

GameMsg_S2C_Party_SetRes Parties::On(Player& player, const GameMsg_C2S_Party_Set& request)
{
    Party* party = Of(player);
    GameMsg_S2C_Party_SetRes reply;
    reply.m_bCancel = request.m_bCancel;
    if (request.m_bCancel) {
        // Passes a copy, because End erases the record that this pointer leads to.
        if (party) // Else the other host was faster.
            End(Party(*party));
        return reply;
    }
    Require(party != nullptr, kNoSuchParty);
    const PartySetting& wish = request.m_setting;
    PartyInfo& info = party->m_info;
    // A party can be changed once: the time is 0 until then and is set below.
    Require(info.m_nChangeTime == 0, kNoChangeLeft);
    // The length has to stay the same, since the rent was paid for it, and a party that has begun
    // cannot be moved.
    Require(
        info.m_nStartTime > Now() && wish.m_nEndTime - wish.m_nStartTime == info.m_nEndTime - info.m_nStartTime, kWrongPartyTime);
    RequireStart(wish.m_nStartTime);
    // The pot may only grow, which also keeps the unsigned differences below from wrapping. Going
    // from 1000 to 1500 gold costs the player 500.
    Require(wish.m_nGold >= info.m_nGold && wish.m_nGem >= info.m_nGem, kWrongReward);
    RequireReward(wish.m_nGold, wish.m_nGem);
    AddToPot(*party, player, wish.m_nGold - info.m_nGold, wish.m_nGem - info.m_nGem);
    // The assignment below overwrites all settings, so these two are kept and put back. The pot is
    // not counted twice, as the wish holds the same totals that AddToPot has just reached.
    const u8 type = info.m_nType;
    const u32 owner = info.m_nOwnerID;
    static_cast<PartySetting&>(info) = wish;
    info.m_nType = type;
    info.m_nOwnerID = owner;
    info.m_nChangeTime = static_cast<u32>(Now());
    TellHosts(*party);
    reply.m_party = info;
    return reply;
}

// ---- Invitations

PartyInviteInfo Parties::InvitationTo(const Party& party) const
{
    const PartyInfo& info = party.m_info;
    const Player* owner = FindPlayer(info.m_nOwnerID);
    // Without a sender the owner is named as the buyer. This covers the residents' parties and
    // those that people give for themselves.
    return {.m_nPartyID = info.m_nPartyID,
        .m_nOwnerID = info.m_nOwnerID,
        .m_nOtherID = info.m_nOhterID,
        .m_nStartTime = info.m_nStartTime,
        .m_nEndTime = info.m_nEndTime,
        .m_nType = info.m_nType,
        .m_strBuyerName = info.m_strSenderName.empty() && owner ? owner->Name() : info.m_strSenderName};
}

GameMsg_S2C_Party_InviteListRes Parties::On(Player& player, const GameMsg_C2S_Party_InviteList&)
{
    GameMsg_S2C_Party_InviteListRes reply;
    for (const Party& party : All())
        if (std::ranges::count(party.m_invited, player.Id()) > 0)
            reply.m_listInvites.push_back(InvitationTo(party));
    return reply;
}

/// A host invites to their own party, and a guest to the one that he is at.
GameMsg_S2C_Party_InviteRoleRes Parties::On(Player& player, const GameMsg_C2S_Party_InviteRole& request)
{
    GameRoom* room = Get<Rooms>().Of(player);
    // The party aboard which the player is comes before their own, so a host who visits another
    // yacht invites to that one.
    Party* party = room && IsPartyRoom(*room) ? Find(room->State<Deck>().m_party) : Of(player);
    Require(party != nullptr, kNoSuchParty);
    for (const u32 roleId : request.mInviteList) {
        Player* guest = FindPlayer(roleId);
        // Passes over unsuitable guests without an error, so one of them does not stop the
        // invitations to the rest.
        if (!guest || guest == &player || guest->State<FriendBook>().Blocks(player.Id()) || IsBlocked(*party, *guest))
            continue;
        // A guest is entered once, but a repeated invitation is sent again.
        if (std::ranges::count(party->m_invited, roleId) == 0)
            party->m_invited.push_back(roleId);
        GameMsg_S2C_Party_NotifyInviteRole invitation;
        invitation.m_inviteInfo = InvitationTo(*party);
        guest->Send(invitation);
    }
    return {};
}

void Parties::On(Player& resident, const GameMsg_S2C_Party_NotifyInviteRole& invitation)
{
    GameMsg_C2S_Party_Join request;
    request.m_nPartyID = invitation.m_inviteInfo.m_nPartyID;
    // The resident asks like any other player, so the checks of the join request apply, and a
    // party that has not begun refuses him. Roll gives 0 to 2 here, so the delay is 1 to 3. The
    // request is captured by value, as the invitation may be gone by then.
    Later(1 + Roll(3), [&resident, request] { resident.Ask(request); });
}

AREA(Parties)

} // namespace World
