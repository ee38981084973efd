#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/idol/groups/IdolTables.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "engine/base/Text.h"
#include "world/areas/idol/election/IdolElection.h"
#include "world/areas/idol/groups/IdolGroups.h"

namespace World {

/// What an idol group can do besides the election: the notices, the idol shop's state, and the throne with the last champions.
class IdolCareerArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Idol_GetNoticeList, GameMsg_C2S_Idol_GetNoticeReward, GameMsg_C2S_Idol_ChampionInfo,
               GameMsg_C2S_Idol_Worship>(this);
        // TODO(idol): the notice room, the shop and the dances of the election open with their windows.
        RefuseUnbuilt<GameMsg_C2S_Idol_ReceiveNotice, GameMsg_S2C_Idol_ReceiveNoticeRes>();
        RefuseUnbuilt<GameMsg_C2S_Idol_ExchangeRefresh, GameMsg_S2C_Idol_ExchangeRefreshRes>();
        RefuseUnbuilt<GameMsg_C2S_Idol_ExchangeItem, GameMsg_S2C_Idol_ExchangeItemRes>();
        RefuseUnbuilt<GameMsg_C2S_Idol_BattleWeedOut, GameMsg_S2C_Idol_BattleWeedOutRes>();
        RefuseUnbuilt<GameMsg_C2S_Idol_BattleChampion, GameMsg_S2C_Idol_BattleChampionRes>();
        Answer<GameMsg_C2S_Idol_GetExchangeInfo>(GameMsg_S2C_Idol_GetExchangeInfoRes());
    }

    /// The rich accounts have danced one notice, whose reward waits.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset == Preset::Rich)
            player.State<Notices>().m_finished = {static_cast<u16>(Table<Config_t_notice>().Array.front().f_NoticeId)};
    }

    void OnNewDay(Player& player) override { player.State<Notices>() = {}; }

    // ---- Notices

    GameMsg_S2C_Idol_GetNoticeListRes On(Player& player, const GameMsg_C2S_Idol_GetNoticeList&)
    {
        Get<IdolGroups>().RequireGroup(player);
        const Notices& mine = player.State<Notices>();
        GameMsg_S2C_Idol_GetNoticeListRes reply;
        reply.m_nGotCount = static_cast<u8>(mine.m_rewarded.size());
        for (const Item_t_notice& notice : Table<Config_t_notice>().Array) {
            const u16 id = static_cast<u16>(notice.f_NoticeId);
            if (std::ranges::count(mine.m_rewarded, id) == 0)
                reply.noticeList.push_back({id, std::ranges::count(mine.m_finished, id) > 0
                                                    ? EIdolNoticeState::EIdolNoticeState_Finished
                                                    : EIdolNoticeState::EIdolNoticeState_Init});
        }
        return reply;
    }

    GameMsg_S2C_Idol_GetNoticeRewardRes On(Player& player, const GameMsg_C2S_Idol_GetNoticeReward& request)
    {
        Notices& mine = player.State<Notices>();
        const Row<Item_t_notice> notice = Table<Config_t_notice>().GetConfig(request.noticeId);
        Require(notice && std::ranges::count(mine.m_finished, request.noticeId) > 0);
        Require(std::ranges::count(mine.m_rewarded, request.noticeId) == 0, kAlreadyDone);
        Require(mine.m_rewarded.size() < Table<Config_t_system_config>().IdolNoticeDayRefreshCount());
        mine.m_rewarded.push_back(request.noticeId);
        player.Give(player.Sex() == Sex_Type::Girl ? notice->f_FemaleReward : notice->f_MaleReward);
        GameMsg_S2C_Idol_GetNoticeRewardRes reply;
        reply.noticeId = request.noticeId;
        return reply;
    }

    // ---- The throne

    GameMsg_S2C_Idol_ChampionInfoRes On(Player& player, const GameMsg_C2S_Idol_ChampionInfo&)
    {
        const u32 champion = Get<IdolElection>().Champion();
        GameMsg_S2C_Idol_ChampionInfoRes reply;
        reply.m_nWorshipID = WorshippedBy(player);
        if (const IdolGroup* group = Get<IdolGroups>().Find(champion)) {
            reply.m_Status = kHasChampion;
            reply.m_groupInfo = Get<IdolGroups>().ListingOf(*group, player);
            for (const u32 roleId : group->m_members)
                reply.m_dicWorshipCount.Set(roleId, State<Worship>().m_counts[roleId]);
        } else if (champion != 0) {
            reply.m_Status = kDismissed;
        }
        return reply;
    }

    GameMsg_S2C_Idol_WorshipRes On(Player& player, const GameMsg_C2S_Idol_Worship& request)
    {
        const IdolGroup* const champions = Get<IdolGroups>().Find(Get<IdolElection>().Champion());
        Require(champions && std::ranges::count(champions->m_members, request.m_nWorshipID) > 0);
        Require(request.m_nWorshipID != player.Id());
        Require(WorshippedBy(player) == 0, kAlreadyDone);
        player.State<Worshipped>() = {Week(), request.m_nWorshipID};
        ++State<Worship>().m_counts[request.m_nWorshipID];
        GameMsg_S2C_Idol_WorshipRes reply;
        reply.m_nWorshipID = request.m_nWorshipID;
        reply.m_RewardLsit = player.Give(kWorshipReward);
        return reply;
    }

private:
    static constexpr u8 kHasChampion = 1, kDismissed = 2;
    static constexpr std::string_view kWorshipReward = "1,500|20,10"; // Gold and idol coins.

    struct Notices {
        std::vector<u16> m_finished, m_rewarded;
        FIELDS(m_finished, m_rewarded)
    };
    struct Worship {
        OrderedMap<u32, u32> m_counts; // By the member's role id.
        FIELDS(m_counts)
    };
    struct Worshipped {
        i64 m_week = 0;
        u32 m_roleId = 0;
        FIELDS(m_week, m_roleId)
    };

    i64 Week() const { return (Today() + 4) / 7; }

    u32 WorshippedBy(Player& player) const
    {
        const Worshipped& last = player.State<Worshipped>();
        return last.m_week == Week() ? last.m_roleId : 0;
    }

    template <class Request, class Reply>
    void RefuseUnbuilt()
    {
        Reply refusal;
        if constexpr (requires { refusal.m_nMsgCode; })
            refusal.m_nMsgCode = kNotPossible;
        else
            refusal.code = kNotPossible;
        Answer<Request>(refusal);
    }
};
AREA(IdolCareerArea)

} // namespace World
