/*
 * Passes what an area asks for on to the world behind m_world, and builds the shared helpers on
 * top: loops over players, weighted draws and the merging of rewards. That pointer is null while
 * an area is being constructed and is not checked here, so a constructor must not call whatever
 * goes through it.
 */
#include "world/Area.h"

#include <numeric>

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "world/DemoWorld.h"

namespace World {

std::map<std::string_view, Area* (*)()>& AreaKind::All()
{
    // Being local, the map is made on the first call, so the static AreaKind objects of other .cpp
    // files can register in whatever order they are initialized.
    static std::map<std::string_view, Area* (*)()> kinds;
    return kinds;
}

void Area::Route(std::string path, std::function<WebAnswer(const WebRequest&)> handler)
{
    m_world->Route(std::move(path), std::move(handler));
}

std::vector<Player*> Area::Players() const { return m_world->Players(); }

void Area::EachPlayer(const std::function<void(Player&)>& call) const
{
    EachOf(Players(), [&](Player* player) { call(*player); });
}

void Area::EachPerson(const std::function<void(Player&)>& call) const
{
    // The test runs inside the guarded call, once for each player, so it sees changes made by
    // earlier calls.
    EachPlayer([&](Player& player) {
        if (player.IsOnline() && !player.IsResident())
            call(player);
    });
}

std::vector<Player*> Area::Residents() const { return m_world->Residents(); }
Player* Area::FindPlayer(u32 roleId) const { return m_world->FindPlayer(roleId); }
Player* Area::FindPlayer(std::string_view roleName) const { return m_world->FindPlayer(roleName); }

Player& Area::RequirePlayer(u32 roleId) const
{
    Player* player = FindPlayer(roleId);
    // Require must not return when the player is null, as the next line dereferences it.
    Require(player != nullptr, kNoSuchPlayer);
    return *player;
}

i64 Area::Now() const { return m_world->Now(); }
double Area::Time() const { return m_world->Time(); }
i64 Area::Today() const { return m_world->Today(); }
void Area::Later(double seconds, std::function<void()> call) { m_world->Later(seconds, std::move(call)); }
u32 Area::Roll(u32 count) { return m_world->Roll(count); }

std::size_t Area::RollByWeight(const std::vector<u32>& weights)
{
    u32 ticket = Roll(std::accumulate(weights.begin(), weights.end(), 0u));
    std::size_t place = 0;
    // With weights 10, 30, 60 a ticket of 35 passes the first, becomes 25 and stops at place 1.
    // The last weight is never compared, which keeps the place inside a list that isn't empty.
    while (place + 1 < weights.size() && ticket >= weights[place])
        ticket -= weights[place++];
    return place;
}

RewardItemElem Area::RollDrop(u32 dropId)
{
    const Row<Item_t_drop> drop = Table<Config_t_drop>().GetConfig(dropId);
    // Items and weights are matched by position.
    return TableText::ParseRewardItems(drop->f_ItemId).at(RollByWeight(TableText::ParseUIntArray(drop->f_RewardWeight)));
}

/* static */ void Area::AddReward(std::vector<RewardItemElem>& rewards, const RewardItemElem& won)
{
    // Equal means the same m_nItemID and m_nMatune; on a match only the count is taken from won.
    const auto same = std::ranges::find_if(rewards,
        [&](const RewardItemElem& reward) { return reward.m_nItemID == won.m_nItemID && reward.m_nMatune == won.m_nMatune; });
    if (same == rewards.end())
        rewards.push_back(won);
    else
        same->m_nCount += won.m_nCount;
}

void Area::Add(RequestHandler handler) { m_world->AddHandler(std::move(handler)); }

void Area::AddFallback(RequestHandler handler)
{
    handler.m_isFallback = true;
    Add(std::move(handler));
}

void Area::AddListener(RequestHandler listener) { m_world->AddListener(std::move(listener)); }
Area& Area::FindArea(const std::type_info& type) const { return m_world->FindArea(type); }
Records& Area::WorldRecords() const { return m_world->m_records; }
Tables& Area::WorldTables() const { return m_world->m_tables; }

} // namespace World
