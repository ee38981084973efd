/*
 * Answers two requests about rankings: a hall with the leading row of every ranking that has
 * places, and one page of a chosen ranking with the asker's own place. Both call Ranking, which
 * works out the values afresh, drops zeros and sorts, so no ranking is stored. Total gives what a
 * player has altogether, and Value turns it into this week's gain by taking away what BeginWeek
 * noted in Standing. BeginWeek has to run before a weekly value is read, so Ranking calls it as
 * well as Step. Residents have no such notes; their gain is reckoned from their id and the day.
 */
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/RankMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "world/DemoWorld.h"
#include "world/areas/progress/honours/HonourArea.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Doings.h"

namespace World {

using enum ERankType;

/// Ranks all players by what they have reached since they came, or since the week began.
class RankArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetRankHall, GameMsg_C2S_GetRankDatas>(this);
        // This runs for requests of other types, too. The type is compared first because the cast
        // is valid for chat messages alone.
        State<Doings>().m_onDone.push_back([](Player& player, const GameMsgBase& request) {
            if (request.Type() == GameMsg_C2S_Chat::kType &&
                static_cast<const GameMsg_C2S_Chat&>(request).m_nHornType == static_cast<u8>(HornType::BigHorn))
                ++player.State<Standing>().m_horns;
        });
    }

    void Prepare(Player& player, Preset preset) override
    {
        m_week = 0; // The next step notes with what the newcomer begins.
        Standing& standing = player.State<Standing>();
        // A new player keeps m_earlier at 100, so all that they begin with counts as reached
        // before this week and their weekly gain starts at zero.
        if (preset == Preset::New)
            return;
        // The products come before the remainder: level 10 and id 9 give 400 + 333 % 300 = 433
        // gems.
        standing.m_gems = player.Level() * 40 + player.Id() * 37 % 300;
        standing.m_horns = 3 + player.Id() * 11 % 40;
        // GainOf lies between 4 and 40. For id 9 it is 4 + 117 % 37 = 10, so 90 per cent count as
        // earlier and the other 10 show up as this week's gain.
        standing.m_earlier = 100 - GainOf(player);
    }

    void Step() override { BeginWeek(); }

    GameMsg_S2C_GetRankHallResult On(Player&, const GameMsg_C2S_GetRankHall& request)
    {
        GameMsg_S2C_GetRankHallResult hall;
        hall.m_nDetailType = request.m_nDetailType;
        // A type that Total does not know is worth zero to everybody, so its ranking is empty and
        // the hall gets no row for it. The check for emptiness also keeps RowOf from reading a
        // first place that does not exist.
        for (int type = 1; type < static_cast<int>(ERankDataType_Max); ++type)
            if (const std::vector<Place> places = Ranking(static_cast<ERankType>(type), request.m_nDetailType); !places.empty())
                hall.m_listRowInfo.push_back(RowOf(static_cast<ERankType>(type), places, 0));
        return hall;
    }

    GameMsg_S2C_GetRankDatasResult On(Player& player, const GameMsg_C2S_GetRankDatas& request)
    {
        const std::vector<Place> places = Ranking(request.m_nType, request.m_nDetailType);
        GameMsg_S2C_GetRankDatasResult page;
        page.m_nDetailType = request.m_nDetailType;
        page.m_nPage = request.m_nPage;
        page.m_nTotalCount = static_cast<u16>(places.size());
        // Pages count from 0: page 2 with 10 rows begins at index 20 and shows the ranks 21 to 30.
        // A page past the end has no rows.
        const std::size_t first = std::size_t{request.m_nPage} * request.m_nCount;
        // The loop goes through all places and not just the page, because the asker's own rank may
        // lie outside it. Without a place, myRank keeps its default.
        for (std::size_t i = 0; i < places.size(); ++i) {
            if (std::ranges::count(places[i].m_players, &player) != 0)
                page.myRank = static_cast<u16>(i + 1);
            if (i >= first && i < first + request.m_nCount)
                page.m_listRowInfo.push_back(RowOf(request.m_nType, places, i));
        }
        return page;
    }

private:
    /// What the player's own record does not tell, and what was reached before this week.
    struct Standing {
        // m_gems is just what Prepare gave; Total adds the gems that Honours has counted since.
        // m_horns goes up with each big horn.
        u32 m_gems = 0, m_horns = 0;
        u32 m_earlier = 100; // How many per cent of what a player had at first were reached in earlier weeks.
        i64 m_week = 0; // Its first day.
        OrderedMap<u8, u32> m_before; // By ERankType.
        FIELDS(m_gems, m_horns, m_earlier, m_week, m_before)
    };
    struct Place {
        std::vector<Player*> m_players; // One, or two lovers.
        u32 m_value = 0;
    };

    /// How many per cent of what somebody has were reached in one week.
    static u32 GainOf(const Player& player) { return 4 + player.Id() * 13 % 37; }

    /// Notes what everybody has when the week begins.
    void BeginWeek()
    {
        // The exchange stores the current week and returns the one held before, so the work below
        // is done once a week, and once more after Prepare has put 0 here.
        if (std::exchange(m_week, GetWorld().ThisWeek()) == GetWorld().ThisWeek())
            return;
        EachPlayer([this](Player& player) {
            Standing& standing = player.State<Standing>();
            // The player's own week guards the notes when Prepare starts this loop again in
            // mid-week. Without it, everybody's gain would fall back to zero whenever a newcomer
            // is prepared.
            if (player.IsResident() || std::exchange(standing.m_week, m_week) == m_week)
                return;
            // The lowered share holds for the first notes alone; from the next week on the whole
            // total is noted.
            const u64 share = std::exchange(standing.m_earlier, 100);
            // With a total of 1000 and a share of 90, 900 are noted and 100 remain as gain. The
            // share is a u64 so that large totals do not overflow when multiplied.
            for (int type = 1; type < static_cast<int>(ERankDataType_Max); ++type)
                standing.m_before.Set(
                    static_cast<u8>(type), static_cast<u32>(Total(player, static_cast<ERankType>(type)) * share / 100));
        });
    }

    u32 Total(Player& player, ERankType type)
    {
        const Standing& standing = player.State<Standing>();
        const RoleAttribute& role = player.Role();
        switch (type) {
        // The count is null until one has been kept for this achievement, and then the gems from
        // Standing stand alone.
        case ERankDataType_Gem: {
            const u32* spent =
                player.State<Honours>().m_counts.Find(static_cast<u8>(EAchievementType::EAchievementType_ConsumeGem));
            return standing.m_gems + (spent ? *spent : 0);
        }
        case ERankDataType_Exp: return role.m_nExp;
        case ERankDataType_Popularity: return role.m_nPopularity;
        case ERankDataType_Wealth: return role.m_nWealth;
        case ERankDataType_BigHorn: return standing.m_horns;
        case ERankDataType_VIP: return player.State<CVIPUpdateInfo>().m_nGrowth;
        // Intimacy is signed. Without the lower bound, -5 would turn into more than four billion
        // and lead the ranking.
        case ERankDataType_Lover: {
            const Couple* couple = Get<Couples>().Of(player);
            return couple ? static_cast<u32>(std::max(couple->m_info.m_nIntimacy, 0)) : 0;
        }
        default: return 0;
        }
    }

    // Just CurrentWeek asks for the gain; any other period gets the total.
    u32 Value(Player& player, ERankType type, ERankDetailType period)
    {
        const u32 total = Total(player, type);
        if (period != ERankDetailType::ERankDetailType_CurrentWeek)
            return total;
        // The divisor is 100 per cent times 7 days. A total of 7000 with a gain of 10 per cent
        // gives 300 on the third day and the full 700 on the seventh.
        if (player.IsResident()) // They gain something every day, without being seen.
            return static_cast<u32>(u64{total} * GainOf(player) * static_cast<u64>(Today() - m_week + 1) / 700);
        const u32* before = player.State<Standing>().m_before.Find(static_cast<u8>(type));
        // A total may have fallen since the week began. Taking away no more than the total gives 0
        // then, where an unsigned difference would wrap round.
        return total - std::min(total, before ? *before : 0);
    }

    std::vector<Place> Ranking(ERankType type, ERankDetailType period)
    {
        // A request may come in a new week before the next Step, so the notes are brought up to
        // date here.
        BeginWeek();
        std::vector<Place> places;
        EachPlayer([&](Player& player) {
            Player* partner = type == ERankDataType_Lover ? Get<Couples>().PartnerOf(player) : nullptr;
            // EachPlayer meets both lovers, so the couple gets its place from the one with the
            // lower id.
            if (partner && player.Id() > partner->Id())
                return;
            Player& counted = partner && player.IsResident() ? *partner : player; // A person's gains are known.
            const u32 value = Value(counted, type, period);
            if (value == 0)
                return;
            Place place{partner ? std::vector{&player, partner} : std::vector{&player}, value};
            for (Player* shown : place.m_players)
                Described(*shown); // Its row needs these records, too.
            places.push_back(std::move(place));
        });
        // Equal values stay in the order in which EachPlayer met them. They still get different
        // ranks, as the rank is the index plus one.
        std::ranges::stable_sort(places, std::greater(), &Place::m_value);
        return places;
    }

    static CRankPlayerInfo Described(Player& player) { return {player.Info(), player.Role().m_nModelIndex, player.Worn()}; }

    static CRankRowInfo RowOf(ERankType type, const std::vector<Place>& places, std::size_t index)
    {
        CRankRowInfo row;
        row.m_nType = type;
        row.m_nRank = static_cast<u16>(index + 1);
        row.m_nValue = places[index].m_value;
        for (Player* player : places[index].m_players)
            row.m_listPlayersInfo.push_back(Described(*player));
        return row;
    }

    i64 m_week = 0; // The one that the players' records have.
};
AREA(RankArea)

} // namespace World
