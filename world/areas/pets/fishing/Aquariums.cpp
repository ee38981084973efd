/*
 * Runs the players' fish tanks: stocking, feeding, gifts, visits by kin and a log of what visitors
 * did. No timer ages a tank; each access through Of first makes up for the time that has passed,
 * so hunger, gifts and the daily count are current before a request is judged. Requests about
 * another's tank pass through Kin, which admits partners and relatives alone. Visitors' deeds
 * reach the log directly for residents, and through a message to the client and the web route for
 * players.
 */
#include "world/areas/pets/fishing/Aquariums.h"

#include "client/config/ConstantsOf.h"

#include <nlohmann/json.hpp>

#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/core/time/DateTime.h"
#include "client/core/time/Spans.h"
#include "client/pets/fishing/ClientFish.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/family/Kinship.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/FairShare.h"
#include "world/data/DataServer.h"

namespace World {

namespace {

// Despite its name, m_nHungary rises as a fish is fed, and kFull is its top. From kHappy on a fish
// leaves gifts, and one crumb is worth up to kMeal.
constexpr u32 kFull = 100, kHappy = 50, kMeal = 15;
constexpr std::size_t kLongestLog = 200;

// An entry stands for all deeds of one kind that one visitor did for one owner on one day with one
// item. Note adds repeats to m_count.
struct LogEntry {
    u32 m_owner = 0, m_actor = 0;
    i64 m_day = 0; // Since 1970.
    EFishDailyAction m_action{};
    u32 m_item = 0, m_count = 0;
    FIELDS(m_owner, m_actor, m_day, m_action, m_item, m_count)
};
// One log serves all tanks, so its readers must pick out the owner's entries.
struct FishLog {
    std::vector<LogEntry> m_entries; // The newest comes last.
    FIELDS(m_entries)
};

} // namespace

AREA(Aquariums)

struct Aquariums::Aquarium {
    RoleFish m_fish;
    // Counts the fish ever added to this tank, so the number of a removed fish isn't used again.
    i64 m_lastId = 0;
    // Zero marks a tank that has not been set up yet, which Of does on first access.
    i64 m_time = 0; // When the fish last grew hungrier.
    u32 m_crumbs = 0; // They sink, and no fish has eaten them yet.
    i64 m_day = 0; // On which the collections were counted.
    FIELDS(m_fish, m_lastId, m_time, m_crumbs, m_day)
};

void Aquariums::Start()
{
    Handle<GameMsg_C2S_GetFish, GameMsg_C2S_FishHandbook, GameMsg_C2S_ExtendAquarium, GameMsg_C2S_IntoAquarium,
        GameMsg_C2S_DeleteAquarium, GameMsg_C2S_SendFamily, GameMsg_C2S_Recycle, GameMsg_C2S_Exchange, GameMsg_C2S_Feed,
        GameMsg_C2S_Eat, GameMsg_C2S_Reward, GameMsg_C2S_Visit, GameMsg_C2S_Collect>(this);
    // One route both reads and writes the log, and the method of the request decides which.
    Route("/api/v1/fish", [this](const WebRequest& request) { return Log(request); });
}

/// A veteran has a tank of fish, some hungry and some with gifts, and has had visitors. Residents have a few fish.
void Aquariums::Prepare(Player& player, Preset preset)
{
    const Rows<Item_t_fishing_handbook>& kinds = Table<Config_t_fishing_handbook>().AllFishingHandBook();
    if (preset == Preset::New)
        return;
    // Residents start at their own id, so that neighbours don't all keep the same kinds.
    const std::size_t count = preset == Preset::Rich ? 8 : 3, first = preset == Preset::Rich ? 1 : player.Id();
    // Of gives a new tank the default capacity, and the assignment then replaces it. Later calls
    // leave it alone, as the tank is set up by then. Both sizes hold the fish added below, for Add
    // itself checks no capacity.
    Of(player).m_fish.m_nCurCapacity = static_cast<u8>(preset == Preset::Rich ? 10 : 6);
    for (std::size_t i = 0; i < count; ++i) {
        // For the rich preset the indices run 1, 4, 7, 10, 14, 17, 20, 23, wrapped to the table's
        // size. The satiety runs 30, 47, 64, 81, 98, 45, 62, 79, so it lies on both sides of
        // kHappy.
        FishInfo& fish = Add(player, kinds[(first + i * 3 + i / 4) % kinds.size()]->f_FishID, static_cast<u8>(30 + i * 17 % 70));
        if (i % 3 == 0)
            fish.m_listDrop = {static_cast<i32>(Table<Config_t_aquarium_hunger>().GetConfig(0)->f_Fish_Output_Drop)};
    }
    if (preset == Preset::Resident)
        return;
    // Nine kinds are known, and the reward of the first six has been claimed. The other three can
    // still be claimed.
    for (std::size_t i = 0; i < 9; ++i)
        Of(player).m_fish.m_mapHandbook.Set(kinds[i]->f_FishID, i < 6);
    const std::vector<Player*> visitors = Residents();
    for (std::size_t i = 0; i < std::min<std::size_t>(visitors.size(), 5); ++i) {
        Note(player.Id(), visitors[i]->Id(), EFishDailyAction::EFishDailyAction_Feed, 0, static_cast<u32>(2 + i));
        Note(player.Id(), visitors[i]->Id(), EFishDailyAction::EFishDailyAction_Collect, ClientFish::kCoin,
            static_cast<u32>(1 + i % 3));
        // Note dates its entries today, so they are moved back afterwards. The first two visitors
        // came two days ago, the next two yesterday and the fifth today.
        for (LogEntry& entry : State<FishLog>().m_entries)
            if (entry.m_owner == player.Id() && entry.m_actor == visitors[i]->Id())
                entry.m_day = Today() - 2 + static_cast<i64>(i / 2);
    }
}

// Brings a tank up to date and returns it. Handlers should reach tanks through here, because the
// plain state may lag behind by hours of hunger and gifts.
Aquariums::Aquarium& Aquariums::Of(Player& player)
{
    Aquarium& aquarium = player.State<Aquarium>();
    const Row<Item_t_aquarium_constant> rules = ConstantsOf(Table<Config_t_aquarium_constant>());
    const i32 gift = static_cast<i32>(Table<Config_t_aquarium_hunger>().GetConfig(0)->f_Fish_Output_Drop);
    if (aquarium.m_time == 0) {
        aquarium.m_time = Now();
        aquarium.m_fish.m_nCurCapacity = static_cast<u8>(rules->f_Default_Capacity);
    }
    // The first access on a new day clears the count of gifts collected from others, which
    // CanCollect holds against the daily limit.
    if (std::exchange(aquarium.m_day, Today()) != Today())
        aquarium.m_fish.m_nCollectCount = 0;
    const i64 periods = (Now() - aquarium.m_time) / std::max<i64>(rules->f_Change_Time_Of_Hunger, 1);
    // The time moves on by whole periods and the rest is kept for the next access. With periods of
    // 600 seconds and 1500 gone by, two periods count and 300 seconds remain.
    aquarium.m_time += periods * rules->f_Change_Time_Of_Hunger;
    for (auto& [id, fish] : aquarium.m_fish.m_mapFish.Entries())
        for (i64 i = 0; i < std::min<i64>(periods, kFull); ++i) {
            // The gift is judged before the satiety falls. From 60 with steps of 10, the first two
            // periods find 60 and 50 and leave gifts, and the third finds 40 and leaves none.
            // Gifts beyond the limit are not made up for later.
            if (fish.m_nHungary >= kHappy && fish.m_listDrop.size() < rules->f_Output_Num_Limit)
                fish.m_listDrop.push_back(gift);
            // The minimum stops the fall at zero, since the unsigned value would otherwise wrap to
            // a very full fish.
            fish.m_nHungary -= static_cast<u8>(std::min<u32>(fish.m_nHungary, rules->f_Change_In_Hunger));
        }
    return aquarium;
}

// Adds a fish without looking at the capacity, which is the caller's duty. The reference leads
// into the tank's map and should not be kept across further changes to it.
FishInfo& Aquariums::Add(Player& player, u32 fishType, u8 satiety)
{
    Aquarium& aquarium = Of(player);
    FishInfo fish;
    // The owner's id fills the upper bits, so ids differ between tanks as long as a counter stays
    // below 1048576. The first fish of player 3 is 3 * 1048576 + 1 = 3145729.
    fish.m_nFishID = (i64{player.Id()} << 20) + ++aquarium.m_lastId;
    fish.m_nFishType = fishType;
    fish.m_nHungary = satiety;
    aquarium.m_fish.m_mapFish.Set(fish.m_nFishID, fish);
    return *aquarium.m_fish.m_mapFish.Find(fish.m_nFishID);
}

/* static */ void Aquariums::Discover(Player& player, u32 fishType)
{
    OrderedMap<u32, bool>& handbook = player.State<Aquarium>().m_fish.m_mapHandbook;
    // False means known but not yet rewarded. A kind that is already there keeps its value, or its
    // reward could be claimed a second time.
    if (!handbook.Contains(fishType))
        handbook.Set(fishType, false);
}

// ---- The own aquarium

GameMsg_S2C_GetFishRes Aquariums::On(Player& player, const GameMsg_C2S_GetFish&)
{
    GameMsg_S2C_GetFishRes reply;
    reply.m_fish = Of(player).m_fish;
    return reply;
}

GameMsg_S2C_FishHandbookRes Aquariums::On(Player& player, const GameMsg_C2S_FishHandbook& request)
{
    const Row<Item_t_fishing_handbook> row = Table<Config_t_fishing_handbook>().GetConfig(request.m_nFishType);
    // Null means that the kind was never discovered, and false that its reward is still waiting.
    // The two cases are refused with different answers.
    bool* isClaimed = Of(player).m_fish.m_mapHandbook.Find(request.m_nFishType);
    Require(row && isClaimed);
    Require(!*isClaimed, kAlreadyDone);
    *isClaimed = true;
    player.Give(row->f_Reward);
    return {};
}

GameMsg_S2C_ExtendAquariumRes Aquariums::On(Player& player, const GameMsg_C2S_ExtendAquarium& request)
{
    u8& capacity = Of(player).m_fish.m_nCurCapacity;
    // The new size must be larger than the present one, so the loop below runs at least once and
    // finds an item to pay with.
    Require(request.m_nCapacity > capacity &&
            request.m_nCapacity <= ConstantsOf(Table<Config_t_aquarium_constant>())->f_Capacity_Limit);
    u32 stones = 0, stone = 0;
    // Each added place has its own price. Going from 6 to 8 sums the rows for 7 and 8, and a place
    // without a row refuses the whole request before anything is paid.
    for (u32 places = capacity + 1u; places <= request.m_nCapacity; ++places) {
        const Row<Item_t_aquarium_capacity> row = Table<Config_t_aquarium_capacity>().GetConfig(places);
        Require(static_cast<bool>(row));
        // The last row's item pays for the sum, so the rows must all name the same one.
        stone = row->GetExtendMess().ItemID;
        stones += static_cast<u32>(row->GetExtendMess().ItemCount);
    }
    player.Take(stone, stones);
    capacity = request.m_nCapacity;
    GameMsg_S2C_ExtendAquariumRes reply;
    reply.m_nCurCapacity = capacity;
    return reply;
}

GameMsg_S2C_IntoAquariumRes Aquariums::On(Player& player, const GameMsg_C2S_IntoAquarium& request)
{
    const auto& [fish, count, unused] = request.m_fish;
    const RoleFish& aquarium = Of(player).m_fish;
    // The fish already there count too: with 8 of 10 places taken, 2 more fit and 3 are refused.
    // The tests come before the items are taken.
    Require(count > 0 && Table<Config_t_fishing_handbook>().GetConfig(fish) &&
            count + aquarium.m_mapFish.size() <= aquarium.m_nCurCapacity);
    player.Take(fish, count);
    GameMsg_S2C_IntoAquariumRes reply;
    // Each item becomes a fish with an id and a satiety of its own. It starts at 60, above kHappy,
    // and so leaves a gift after its first period.
    for (u32 i = 0; i < count; ++i)
        reply.m_listFish.push_back(Add(player, fish, kHappy + 10));
    return reply;
}

GameMsg_S2C_DeleteAquariumRes Aquariums::On(Player& player, const GameMsg_C2S_DeleteAquarium& request)
{
    // Remove also tells whether the fish was there, so an unknown id is refused. Gifts that were
    // not collected go with the fish, and no item comes back for it.
    Require(Of(player).m_fish.m_mapFish.Remove(request.m_nFishID));
    GameMsg_S2C_DeleteAquariumRes reply;
    reply.m_nFishID = request.m_nFishID;
    return reply;
}

GameMsg_S2C_RecycleRes Aquariums::On(Player& player, const GameMsg_C2S_Recycle& request)
{
    const Row<Item_t_aquarium_recycle> row = Table<Config_t_aquarium_recycle>().GetConfig(request.m_fish.m_nItemID);
    // Just items with a row of their own can be recycled, and a count of zero is refused.
    Require(row && request.m_fish.m_nCount > 0);
    player.Take(request.m_fish.m_nItemID, request.m_fish.m_nCount);
    GameMsg_S2C_RecycleRes reply;
    RewardItemElem& reward = reply.m_listRewards.emplace_back();
    reward.m_nItemID = row->GetRecycleItem().ItemID;
    // The row gives the yield for one piece. A yield of 2 with 5 pieces handed in makes 10.
    reward.m_nCount = static_cast<u32>(row->GetRecycleItem().ItemCount) * request.m_fish.m_nCount;
    player.Give(reply.m_listRewards);
    return reply;
}

GameMsg_S2C_ExchangeRes Aquariums::On(Player& player, const GameMsg_C2S_Exchange& request)
{
    const Row<Item_t_aquarium_exchange> row = Table<Config_t_aquarium_exchange>().GetConfig(request.m_nExchangeID);
    Require(static_cast<bool>(row));
    // The material is taken before the item is given, both in the amounts the row names. The
    // request merely picks the row.
    player.Take(row->GetMaterialItem().m_nItemID, row->GetMaterialItem().m_nCount);
    player.Give({row->GetExchangeItem()});
    GameMsg_S2C_ExchangeRes reply;
    reply.m_nExchangeID = request.m_nExchangeID;
    return reply;
}

// Opens up to the given number of gifts, the latest first, and hands them to the player, who may
// be a visitor and not the owner. An empty list gives an empty result.
std::vector<RewardItemElem> Aquariums::OpenGifts(Player& player, FishInfo& fish, std::size_t most)
{
    std::vector<RewardItemElem> gifts;
    for (std::size_t i = 0; i < most && !fish.m_listDrop.empty(); ++i) {
        // The fish holds ids of drops and not items. What a gift contains is rolled here, when it
        // is opened.
        gifts.push_back(RollDrop(static_cast<u32>(fish.m_listDrop.back())));
        fish.m_listDrop.pop_back();
    }
    player.Give(gifts);
    return gifts;
}

GameMsg_S2C_RewardRes Aquariums::On(Player& player, const GameMsg_C2S_Reward& request)
{
    FishInfo* fish = Of(player).m_fish.m_mapFish.Find(request.m_nFishID);
    Require(fish != nullptr);
    // The fish is there but has no gift left. The answer differs from the one for an unknown fish,
    // as a relative may have collected before the owner.
    Require(!fish->m_listDrop.empty(), kDoneByMember);
    GameMsg_S2C_RewardRes reply;
    // The owner takes all gifts at once, while a visitor gets one per request.
    reply.m_rewards = OpenGifts(player, *fish, fish->m_listDrop.size());
    return reply;
}

// ---- Feeding, at home and elsewhere

GameMsg_S2C_FeedRes Aquariums::On(Player& player, const GameMsg_C2S_Feed& request)
{
    // The owner needs no kinship with himself, so just another's id goes through Kin. The food is
    // paid by the one who feeds, in whichever tank it lands.
    Player& owner = request.m_nOwnerID == player.Id() ? player : Kin(player, request.m_nOwnerID);
    player.Take(ClientFish::kFood, 1);
    // Feeding changes no fish yet. It leaves a crumb, which a later request to eat turns into
    // satiety.
    ++Of(owner).m_crumbs;
    Tell(player, owner, EFishDailyAction::EFishDailyAction_Feed, 0, 1);
    GameMsg_S2C_FeedRes reply;
    reply.m_nOwnerID = request.m_nOwnerID;
    return reply;
}

GameMsg_S2C_EatRes Aquariums::On(Player& player, const GameMsg_C2S_Eat& request)
{
    Aquarium& aquarium = Of(request.m_nOwnerID == player.Id() ? player : Kin(player, request.m_nOwnerID));
    FishInfo* fish = aquarium.m_fish.m_mapFish.Find(request.m_nFishID);
    // Without a crumb no fish can eat, so the meals in a tank never outnumber the food that was
    // paid for.
    Require(fish && aquarium.m_crumbs > 0);
    --aquarium.m_crumbs;
    GameMsg_S2C_EatRes reply;
    reply.m_nOwnerID = request.m_nOwnerID;
    reply.m_nFishID = request.m_nFishID;
    // The meal is cut at the top: a fish at 60 gains 15, one at 92 gains 8. A full one gains
    // nothing, though the crumb is gone. The subtraction relies on the satiety never passing
    // kFull.
    reply.m_nAddValue = static_cast<u8>(std::min<u32>(kMeal, kFull - fish->m_nHungary));
    fish->m_nHungary = static_cast<u8>(fish->m_nHungary + reply.m_nAddValue);
    return reply;
}

// ---- Visits

/// Aquariums are open to the player's kin alone.
Player& Aquariums::Kin(Player& player, u32 roleId) const
{
    Player& other = RequirePlayer(roleId);
    // The partner is compared first, since a couple need not be relatives. Anyone else is refused
    // here, before the caller has touched a tank.
    Require(Get<Couples>().PartnerOf(player) == &other || IsRelative(player, roleId), kNotFamily);
    return other;
}

GameMsg_S2C_SendFamilyRes Aquariums::On(Player& player, const GameMsg_C2S_SendFamily& request)
{
    Player& receiver = Kin(player, request.m_nFamilyID);
    std::vector<u32>& sent = Of(player).m_fish.m_setSend;
    Require(static_cast<bool>(Table<Config_t_fishing_handbook>().GetConfig(request.m_nFishType)));
    // The list holds receivers and not kinds, so a relative who has had one fish is not sent
    // another kind either.
    Require(std::ranges::count(sent, receiver.Id()) == 0, kAlreadyDone);
    player.Take(request.m_nFishType, 1);
    GivePresent(player, receiver, {{request.m_nFishType, 1}});
    // The kind enters the receiver's handbook when the fish is sent, without waiting for the
    // present to be put into a tank.
    Discover(receiver, request.m_nFishType);
    sent.push_back(receiver.Id());
    return {};
}

GameMsg_S2C_VisitRes Aquariums::On(Player& player, const GameMsg_C2S_Visit& request)
{
    Player& owner = Kin(player, request.m_nFamilyID);
    GameMsg_S2C_VisitRes reply;
    reply.m_fish.m_nRoleID = owner.Id();
    // A visitor gets the fish, brought up to date, but not the owner's handbook, capacity or list
    // of presents.
    reply.m_fish.m_mapFish = Of(owner).m_fish.m_mapFish;
    return reply;
}

// Two limits apply: one gift a day from the same fish, and a daily total over all families. Days
// are compared by date and not by hours, so a visitor who came at 23:50 may collect again at
// 00:10.
bool Aquariums::CanCollect(Player& visitor, const FishInfo& fish)
{
    const u32* last = fish.m_mapCollect.Find(visitor.Id());
    return (!last || GetWorld().DateOf(*last).Date() < GetWorld().DateNow().Date()) &&
           Of(visitor).m_fish.m_nCollectCount < ConstantsOf(Table<Config_t_aquarium_constant>())->f_Times_For_All_Families;
}

GameMsg_S2C_CollectRes Aquariums::On(Player& player, const GameMsg_C2S_Collect& request)
{
    Player& owner = Kin(player, request.m_nFamilyID);
    FishInfo* fish = Of(owner).m_fish.m_mapFish.Find(request.m_nFishID);
    Require(fish != nullptr);
    Require(!fish->m_listDrop.empty(), kDoneByMember);
    // This is the last test, and nothing has been counted up to here. A refused visit costs
    // neither the daily total nor the turn at this fish.
    Require(CanCollect(player, *fish), kAlreadyDone);
    ++Of(player).m_fish.m_nCollectCount;
    fish->m_mapCollect.Set(player.Id(), static_cast<u32>(Now()));
    GameMsg_S2C_CollectRes reply;
    reply.m_listRewards = OpenGifts(player, *fish, 1);
    // At most one gift was opened, so there is at most one record for the log.
    for (const RewardItemElem& gift : reply.m_listRewards)
        Tell(player, owner, EFishDailyAction::EFishDailyAction_Collect, gift.m_nItemID, gift.m_nCount);
    return reply;
}

/// The client of the one who acts writes the log. A resident has none.
void Aquariums::Tell(Player& actor, Player& owner, EFishDailyAction action, u32 item, u32 count)
{
    // What owners do in their own tank is not logged.
    if (&actor == &owner)
        return;
    if (actor.IsResident())
        return Note(owner.Id(), actor.Id(), action, item, count);
    // The ids are sent as the client needs them to write the entry, the actor as the role and the
    // owner as the target. The entry then comes back through the web route and into Note.
    GameMsg_S2C_Daily record;
    record.m_nRoleID = static_cast<i32>(actor.Id());
    record.m_nTargetID = static_cast<i32>(owner.Id());
    record.m_nItemType = item;
    record.m_nItemNum = static_cast<i32>(count);
    record.m_nAction = action;
    actor.Send(record);
}

/// A partner among the residents looks in now and then.
void Aquariums::Drive(Player& resident)
{
    constexpr u32 kSecondsBetweenVisits = 90;
    // One roll in 90 goes on, which means a visit every 90 seconds on average if this runs once a
    // second. The roll comes first, so the partner is mostly not even looked up.
    Player* partner = Roll(kSecondsBetweenVisits) == 0 ? Get<Couples>().PartnerOf(resident) : nullptr;
    if (!partner || partner->IsResident())
        return;
    // The loop walks a copy, because the request below changes the fish it looks at.
    for (const auto& [id, fish] : OrderedMap(Of(*partner).m_fish.m_mapFish))
        if (fish.m_listDrop.size() > 1 && CanCollect(resident, fish)) {
            GameMsg_C2S_Collect collect;
            collect.m_nFamilyID = partner->Id();
            collect.m_nFishID = id;
            // The resident sends the same request as a player's client would, so the limits and
            // the log apply alike. One fish per visit is enough.
            resident.Ask(collect);
            return;
        }
}

// ---- The log

void Aquariums::Note(u32 owner, u32 actor, EFishDailyAction action, u32 item, u32 count)
{
    std::vector<LogEntry>& entries = State<FishLog>().m_entries;
    // A repeated deed just raises the count: three feedings by one visitor on one day make one
    // entry with the count 3. Merging needs no further place in the log.
    for (LogEntry& entry : entries)
        if (entry.m_owner == owner && entry.m_actor == actor && entry.m_day == Today() && entry.m_action == action &&
            entry.m_item == item) {
            entry.m_count += count;
            return;
        }
    // Room is made before the entry is added, with the limit and each entry's owner to go by.
    MakeRoom(entries, kLongestLog, &LogEntry::m_owner);
    entries.push_back({owner, actor, Today(), action, item, count});
}

WebAnswer Aquariums::Log(const WebRequest& request)
{
    const auto number = [&](std::string_view field) { return ParseOrZero<u32>(request.Field(field)); };
    Json answer = {{"code", 0}, {"msg", ""}};
    if (request.m_method == "POST") {
        // The mask keeps the action between 0 and 3, so a sent 5 is noted as 1. The owner is in
        // newroleid and the actor in oldroleid.
        Note(number("newroleid"), number("oldroleid"), static_cast<EFishDailyAction>(number("action") & 3), number("itemid"),
            number("itemnum"));
    } else {
        answer["list"] = Json::array();
        // The sorting works on a copy and leaves the stored order alone. Being stable, it keeps
        // the entries of one day in the order in which they were noted.
        std::vector<LogEntry> entries = State<FishLog>().m_entries;
        std::ranges::stable_sort(entries, {}, &LogEntry::m_day);
        for (const LogEntry& entry : entries) {
            if (entry.m_owner != number("newroleid"))
                continue;
            // The log counts whole days, so they are turned into seconds before the date is split
            // into year, month and day.
            const DateTime date = DateTime::FromSeconds(static_cast<double>(entry.m_day * kDay));
            // The fields under _id are those by which Note merges, apart from the owner, whom the
            // reader has named already.
            answer["list"].push_back({{"_id", {{"year", date.Year()}, {"month", date.Month()}, {"day", date.Day()},
                                                  {"action", static_cast<u32>(entry.m_action)}, {"itemid", entry.m_item},
                                                  {"oldroleid", entry.m_actor}}},
                {"itemnum", entry.m_count}});
        }
    }
    return {answer.dump(), 200, "application/json"};
}

} // namespace World
