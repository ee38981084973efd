/*
 * Serves an idol group's daily notices, its exchange shop and the worship of the champions. A
 * notice is a dance with a target: ReceiveNotice puts the player in a room for it, hooks on the
 * dance rounds check the number of dancers and settle the result, and a separate request then
 * claims the reward. The shop keeps its purchase counts per player. Worship is kept in two places,
 * the counts with the area and each player's own choice with the player, and both carry the week
 * they belong to, so they go stale without being cleared.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/dance/SettlementTable.h"
#include "client/config/dance/StarlightTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/StarlightTheatreDance.h"
#include "client/idol/groups/IdolTables.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/idol/election/IdolElection.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/areas/idol/rooms/IdolRooms.h"

namespace World {

/// What an idol group can do besides the election and the road: the notices, the idol shop, and the throne with the last
/// champions.
class IdolCareerArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Idol_GetNoticeList, GameMsg_C2S_Idol_GetNoticeReward, GameMsg_C2S_Idol_ChampionInfo,
            GameMsg_C2S_Idol_Worship, GameMsg_C2S_Idol_ReceiveNotice, GameMsg_C2S_Idol_GetExchangeInfo,
            GameMsg_C2S_Idol_ExchangeRefresh, GameMsg_C2S_Idol_ExchangeItem>(this);
        // For a room without a notice NoticeOf gives null, and the check lets it start. A notice
        // for 3 people refuses to start with 2 dancers.
        Get<DanceRounds>().m_beforeStart.push_back([this](GameRoom& room) {
            const Row<Item_t_notice> notice = NoticeOf(room);
            Require(
                !notice || room.Dancers().size() >= notice->f_PeopleNum, ERequestToStartRes::ERequestToStartRes_NotEnoughDancer);
        });
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
            if (const Row<Item_t_notice> notice = NoticeOf(room))
                SettleNotice(*notice, room, results);
        });
    }

    /// The rich accounts have danced one notice, whose reward waits, and have something to spend in the shop.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        player.State<Notices>().m_finished = {static_cast<u16>(Table<Config_t_notice>().Array.front().f_NoticeId)};
        player.Give(eConsumeItemType::IdolCoin, 800);
    }

    void OnNewDay(Player& player) override
    {
        // Finished notices whose reward wasn't claimed are dropped here along with the claimed
        // ones.
        player.State<Notices>() = {};
        IdolExchangeInfo& shop = player.State<Shop>().m_exchange;
        // The total counts stay, because offers without a daily limit are measured by them for
        // good.
        shop.m_mapDay.Clear();
        shop.m_nRefreshCount = 0;
    }

    // ---- Notices

    GameMsg_S2C_Idol_GetNoticeListRes On(Player& player, const GameMsg_C2S_Idol_GetNoticeList&)
    {
        Get<IdolGroups>().RequireGroup(player);
        const Notices& mine = player.State<Notices>();
        GameMsg_S2C_Idol_GetNoticeListRes reply;
        // The client gets the number of rewards claimed today, and those notices leave the list.
        // The rest are shown as finished if danced with success, and otherwise as new.
        reply.m_nGotCount = static_cast<u8>(mine.m_rewarded.size());
        for (const Item_t_notice& notice : Table<Config_t_notice>().Array) {
            const u16 id = static_cast<u16>(notice.f_NoticeId);
            if (std::ranges::count(mine.m_rewarded, id) == 0)
                reply.noticeList.push_back(
                    {id, std::ranges::count(mine.m_finished, id) > 0 ? EIdolNoticeState::EIdolNoticeState_Finished
                                                                     : EIdolNoticeState::EIdolNoticeState_Init});
        }
        return reply;
    }

    GameMsg_S2C_Idol_GetNoticeRewardRes On(Player& player, const GameMsg_C2S_Idol_GetNoticeReward& request)
    {
        Notices& mine = player.State<Notices>();
        const Row<Item_t_notice> notice = Table<Config_t_notice>().GetConfig(request.noticeId);
        // The reward needs a finished notice, and each is paid once a day.
        Require(notice && std::ranges::count(mine.m_finished, request.noticeId) > 0);
        Require(std::ranges::count(mine.m_rewarded, request.noticeId) == 0, kAlreadyDone);
        // Caps the claims per day. With a limit of 3, the third claim finds two entries and
        // passes, and the fourth finds three and is refused.
        Require(mine.m_rewarded.size() < Table<Config_t_system_config>().IdolNoticeDayRefreshCount());
        mine.m_rewarded.push_back(request.noticeId);
        player.Give(player.Sex() == Sex_Type::Girl ? notice->f_FemaleReward : notice->f_MaleReward);
        GameMsg_S2C_Idol_GetNoticeRewardRes reply;
        reply.noticeId = request.noticeId;
        return reply;
    }

    GameMsg_S2C_Idol_ReceiveNoticeRes On(Player& player, const GameMsg_C2S_Idol_ReceiveNotice& request)
    {
        const Notices& mine = player.State<Notices>();
        const Row<Item_t_notice> notice = Table<Config_t_notice>().GetConfig(request.m_nNoticeID);
        Get<IdolGroups>().RequireGroup(player);
        // A notice may be tried again until it is finished. An unknown id must stop here too,
        // since the row is read just below.
        Require(notice && std::ranges::count(mine.m_finished, request.m_nNoticeID) == 0, kAlreadyDone);
        Get<IdolRooms>().Admit(player, ERoomType::IdolNoticeRoom, notice->f_NoticeId,
            {GameRoom::kRandomStage, static_cast<u8>(notice->f_Difficulty), static_cast<u8>(notice->f_Pattern), notice->f_MusicID,
                1});
        return {};
    }

    // ---- The shop

    GameMsg_S2C_Idol_GetExchangeInfoRes On(Player& player, const GameMsg_C2S_Idol_GetExchangeInfo&)
    {
        GameMsg_S2C_Idol_GetExchangeInfoRes reply;
        reply.m_exchange = player.State<Shop>().m_exchange;
        return reply;
    }

    GameMsg_S2C_Idol_ExchangeRefreshRes On(Player& player, const GameMsg_C2S_Idol_ExchangeRefresh&)
    {
        IdolExchangeInfo& shop = player.State<Shop>().m_exchange;
        const Row<Item_t_sundry> row = Table<Config_t_sundry>().GetConfig(SundryType::IdolShopRefreshPrice);
        const std::vector<u32> prices = ReadNumbers<u32>(row->f_Value, "|");
        // The price goes up with each refresh of the day and stays at the last one. With prices
        // 10, 20 and 50, the first refresh costs 10 and the third and later ones 50. If the list
        // were empty, at() would throw before anything is paid.
        player.Pay(row->f_CurrencyType, prices.at(std::min<std::size_t>(shop.m_nRefreshCount, prices.size() - 1)));
        ++shop.m_nRefreshCount;
        shop.m_nRefreshTime = static_cast<u32>(Now());
        // Clearing the daily counts is what a refresh buys: offers with a daily limit can be
        // exchanged again.
        shop.m_mapDay.Clear();
        GameMsg_S2C_Idol_ExchangeRefreshRes reply;
        reply.m_exchange = shop;
        return reply;
    }

    GameMsg_S2C_Idol_ExchangeItemRes On(Player& player, const GameMsg_C2S_Idol_ExchangeItem& request)
    {
        const Row<Item_t_idolshop> offer = Table<Config_t_idolshop>().GetConfig(request.m_nExchangeID);
        Require(offer && (offer->f_Gender == Sex_Type::Both || offer->f_Gender == player.Sex()));
        // A daily limit goes before a total one: if an offer has both, the total isn't looked at.
        // A limit of 0 means that there is none.
        const bool isDaily = offer->f_Limited_Times_PerDay != 0;
        const u32 limit = isDaily ? offer->f_Limited_Times_PerDay : offer->f_Limited_Times;
        IdolExchangeInfo& shop = player.State<Shop>().m_exchange;
        // This is a reference into the daily or the total map, so the change below is stored at
        // once.
        u8& made = (isDaily ? shop.m_mapDay : shop.m_mapTotal)[static_cast<u8>(offer->f_ExchangeID)];
        Require(limit == 0 || made < limit, kAlreadyDone);
        player.Take(TableText::ParseRewardItems(offer->f_MaterialItem));
        // Offers without a limit stay at 0, since counting them would overflow the single byte in
        // the end.
        made = limit == 0 ? 0 : static_cast<u8>(made + 1);
        player.Give(offer->f_ItemID);
        return {};
    }

    // ---- The throne

    GameMsg_S2C_Idol_ChampionInfoRes On(Player& player, const GameMsg_C2S_Idol_ChampionInfo&)
    {
        const u32 champion = Get<IdolElection>().Champion();
        GameMsg_S2C_Idol_ChampionInfoRes reply;
        reply.m_nWorshipID = WorshippedBy(player);
        // There are three cases: a champion group that still exists, a champion id whose group is
        // gone, and no champion, for which the status keeps its default.
        if (const IdolGroup* group = Get<IdolGroups>().Find(champion)) {
            reply.m_Status = kHasChampion;
            reply.m_groupInfo = Get<IdolGroups>().ListingOf(*group, player);
            // Members whom nobody has worshipped are listed with 0. Asking for the counts can also
            // start the new week's count.
            for (const u32 roleId : group->m_members)
                reply.m_dicWorshipCount.Set(roleId, WorshipOf(*group)[roleId]);
        } else if (champion != 0) {
            reply.m_Status = kDismissed;
        }
        return reply;
    }

    GameMsg_S2C_Idol_WorshipRes On(Player& player, const GameMsg_C2S_Idol_Worship& request)
    {
        const IdolGroup* const champions = Get<IdolGroups>().Find(Get<IdolElection>().Champion());
        // The one worshipped must belong to the champions and can't be the player. Each player has
        // one choice a week.
        Require(champions && std::ranges::count(champions->m_members, request.m_nWorshipID) > 0);
        Require(request.m_nWorshipID != player.Id());
        Require(WorshippedBy(player) == 0, kAlreadyDone);
        // The choice is stored with its week, so WorshippedBy ignores it as soon as the week
        // changes.
        player.State<Worshipped>() = {Week(), request.m_nWorshipID};
        ++WorshipOf(*champions)[request.m_nWorshipID];
        GameMsg_S2C_Idol_WorshipRes reply;
        reply.m_nWorshipID = request.m_nWorshipID;
        reply.m_RewardLsit = player.Give(kWorshipReward);
        return reply;
    }

private:
    static constexpr u8 kHasChampion = 1, kDismissed = 2;
    static constexpr std::string_view kWorshipReward = "1,500|20,10"; // Gold and idol coins.

    struct Notices {
        // A claimed notice stays in both lists. The first stops it from being danced again, the
        // second from being paid again.
        std::vector<u16> m_finished, m_rewarded;
        FIELDS(m_finished, m_rewarded)
    };
    struct Shop {
        IdolExchangeInfo m_exchange;
        FIELDS(m_exchange)
    };
    struct Worship {
        i64 m_week = 0;
        OrderedMap<u32, u32> m_counts; // By the member's role id.
        FIELDS(m_week, m_counts)
    };
    // Role id 0 stands for no choice.
    struct Worshipped {
        i64 m_week = 0;
        u32 m_roleId = 0;
        FIELDS(m_week, m_roleId)
    };

    // The number is compared for equality and nothing else, so it just has to differ from one week
    // to the next.
    i64 Week() const { return GetWorld().ThisSeason(); }

    /// The count begins anew every week, with the residents' favourites.
    OrderedMap<u32, u32>& WorshipOf(const IdolGroup& champions)
    {
        Worship& worship = State<Worship>();
        // The first call in a new week replaces the old counts. Each resident outside the group
        // then adds one for a member picked by id, so the choice is the same each time: id 17 with
        // 5 members goes to index 2. The group must have members, or the remainder would divide by
        // zero.
        if (worship.m_week != Week()) {
            worship = {Week(), {}};
            for (const Player* resident : Residents())
                if (std::ranges::count(champions.m_members, resident->Id()) == 0)
                    ++worship.m_counts[champions.m_members[resident->Id() % champions.m_members.size()]];
        }
        return worship.m_counts;
    }

    u32 WorshippedBy(Player& player) const
    {
        const Worshipped& last = player.State<Worshipped>();
        return last.m_week == Week() ? last.m_roleId : 0;
    }

    // Both dance hooks run for every room, and the null given for other room types is how they
    // tell that there is nothing to do.
    Row<Item_t_notice> NoticeOf(const GameRoom& room) const
    {
        return room.m_type == ERoomType::IdolNoticeRoom ? Table<Config_t_notice>().GetConfig(room.m_extend) : nullptr;
    }

    /// The dancers must reach the notice's grade on average. Then it is done for each of them.
    void SettleNotice(const Item_t_notice& notice, GameRoom& room, const std::vector<DancingResult>& results)
    {
        const DanceRound& round = room.State<DanceRound>();
        // Without a chart there is no target score, and without results the average below would
        // divide by zero.
        if (!round.m_plan.m_chart || results.empty())
            return;
        // This row is made up on the spot to carry the notice's mode and difficulty into the score
        // formula. It comes from no table.
        Item_t_perform_music song; // The theatre's songs have the same grades.
        song.f_MusicMode = static_cast<decltype(song.f_MusicMode)>(notice.f_Pattern);
        song.f_MusicStar = static_cast<decltype(song.f_MusicStar)>(notice.f_Difficulty);
        const i64 target = Dance::StarlightTheatreDance::GetLevelScore(static_cast<eSettlementLevel>(notice.f_Grade), song,
            *round.m_plan.m_chart, *Table<Config_t_settlement_coefficient>().Config());
        // The sum is 64 bits wide, so the marks of several dancers can't overflow it.
        i64 total = 0;
        for (const DancingResult& result : results)
            total += result.m_nMark;
        // The division drops the remainder: marks of 900 and 801 average 850, which meets a target
        // of 850 but not one of 851.
        if (total / std::ssize(results) < target)
            return;
        GameMsg_S2C_Idol_NotifyFinisNotice news;
        news.m_nID = static_cast<u16>(notice.f_NoticeId);
        // A dancer whose own mark was below the target gets the notice too. One who had finished
        // it before isn't entered twice, but is still sent the news.
        EachOf(room.Dancers(), [&](const RoomMember* dancer) {
            std::vector<u16>& finished = dancer->m_player->State<Notices>().m_finished;
            if (std::ranges::count(finished, news.m_nID) == 0)
                finished.push_back(news.m_nID);
            dancer->m_player->Send(news);
        });
    }
};
AREA(IdolCareerArea)

} // namespace World
