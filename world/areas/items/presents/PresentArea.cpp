/*
 * Moves presents from one player to another and books what they bring: wealth for the giver,
 * popularity and a tally for the receiver, and intimacy if the two are partners. The request is
 * checked and the item taken before anything is booked. The show is put off with Later, as are the
 * thanks of a resident, who then asks for a present to be sent just as a person would. The tally
 * is also what the profile and the client's list of presents are made from.
 */
#include "client/config/items/ItemTables.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/Area.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/mail/Mailbox.h"

namespace World {

/// Passes presents between players and keeps each one's tally. Those between lovers bring the two closer. A resident returns a
/// rose for every present from a person.
class PresentArea : public Area {
public:
    void Start() override { Handle<GameMSG_C2S_RequirePresentInfo, GameMSG_C2S_SendPresent>(this); }

    void Prepare(Player& player, Preset preset) override
    {
        if (preset == Preset::New)
            return;
        u32 count = preset == Preset::Rich ? 48 : 6;
        // Each present gets two thirds of the count before it, rounded down: 48, 32, 21, 14, 9, 6,
        // 4, 2, 1, and then none. Starting from 6 it is 6, 4, 2, 1.
        for (const Item_t_present& present : Table<Config_t_present>().Array)
            if (present.f_PresentId != 0 && count != 0)
                player.State<Tally>().m_counts.Set(present.f_PresentId, std::exchange(count, count * 2 / 3));
    }

    void DescribeProfile(Player& player, COtherRoleInfo& profile) override
    {
        for (const auto& [id, count] : player.State<Tally>().m_counts)
            profile.Presents.push_back({id, count});
        std::ranges::stable_sort(profile.Presents, std::greater(), &PresentDB::m_nCount);
        if (!player.IsResident())
            return;
        const std::vector<Player*> residents = Residents(); // A resident's first presents came from three others.
        const auto place = static_cast<std::size_t>(std::ranges::find(residents, &player) - residents.begin());
        // The admirers are picked by place, so they stay the same while the list of residents
        // does. Among ten residents, the one at place 8 gets those at 1, 4 and 7, with 60, 30 and
        // 20 points.
        for (u32 rank = 1; rank <= 3; ++rank)
            profile.m_setPopularityRank.push_back({residents[(place + 3 * rank) % residents.size()]->Id(), 60 / rank, 0});
    }

    GameMSG_S2C_PushPresentInfo On(Player& player, const GameMSG_C2S_RequirePresentInfo&) { return TallyOf(player); }

    GameMSG_S2C_SendPresentResult On(Player& giver, const GameMSG_C2S_SendPresent& request)
    {
        const Row<Item_t_present> present = Table<Config_t_present>().FirstRow(&Item_t_present::f_PresentId, request.PresentID);
        Player& receiver = RequirePlayer(request.ReceiverID);
        Require(present && request.Count >= 1 && &receiver != &giver);
        Require(present->f_Type != kLovePresent || Get<Couples>().PartnerOf(giver) == &receiver, kForPartner);
        giver.Take(present->f_ItemID, request.Count);
        GameMsg_S2C_RefreshAttrChange change;
        // The client is sent the new total and not the gain; the same holds for popularity.
        change.wealth = giver.Role().m_nWealth += present->f_WealthValue * request.Count;
        giver.Send(change);
        receiver.State<Tally>().m_counts[request.PresentID] += request.Count;
        AddPopularity(receiver, giver, present->f_PopularityValue * request.Count);
        receiver.Send(TallyOf(receiver));
        if (present->f_LoveValue != 0 && Get<Couples>().PartnerOf(giver) == &receiver)
            Get<Couples>().AddIntimacy(giver, static_cast<i32>(present->f_LoveValue * request.Count));

        GameMSG_S2C_MSG_S2C_PlayPresentShow show;
        show.SenderID = giver.Id();
        show.ReceiverID = receiver.Id();
        show.PresentID = request.PresentID;
        show.PresentCount = request.Count;
        // The show and the item id are copied, since the request and the table row are not at hand
        // later. The players are held by reference and must still exist when this runs.
        Later(0, [this, &giver, &receiver, show, item = present->f_ItemID, isForAll = present->f_EffectRange != 0] {
            // The receiver is left out of the loop because SendOrMail below sees to them, which
            // keeps the show from reaching them twice.
            for (Player* viewer : isForAll ? Players() : std::vector{&giver})
                if (viewer != &receiver)
                    viewer->Send(show);
            SendOrMail(receiver, show, MailAbout::Present,
                {giver.Name(), Format("@@Item{0}", item), std::to_string(show.PresentCount)}, &giver);
        });
        // Only a person is thanked. The rose goes through this same handler with a resident as the
        // giver, so it does not call forth another.
        if (receiver.IsResident() && !giver.IsResident())
            Later(kSecondsUntilThanks, [this, &giver, &receiver] { Thank(receiver, giver); });
        return {};
    }

private:
    static constexpr double kSecondsUntilThanks = 8;
    static constexpr u16 kLovePresent = 2; // A value of f_Type.
    static constexpr u32 kForPartner = 23001; // in bag.txt

    struct Tally {
        OrderedMap<u32, u32> m_counts; // By present id.
        FIELDS(m_counts)
    };

    static GameMSG_S2C_PushPresentInfo TallyOf(Player& player)
    {
        GameMSG_S2C_PushPresentInfo tally;
        for (const auto& [id, count] : player.State<Tally>().m_counts)
            tally.InfoRolePresent.MapPresent.Set(id, CPresentInfo{id, count});
        return tally;
    }

    void AddPopularity(Player& receiver, const Player& giver, u32 popularity)
    {
        GameMsg_S2C_RefreshAttrChange change;
        change.popularity = receiver.Role().m_nPopularity += popularity;
        receiver.Send(change);
        std::vector<PlayerPopularity>& admirers = receiver.State<Profile>().m_admirers;
        const auto known = std::ranges::find(admirers, giver.Id(), &PlayerPopularity::m_nRoleID);
        PlayerPopularity& admirer = known != admirers.end() ? *known : admirers.emplace_back();
        // The old value is read before the entry is replaced: 30 points and a gift worth 12 make
        // 42. After the sort, the reference may stand for someone else's entry and must not be
        // used.
        admirer = {giver.Id(), admirer.m_nPopularityValue + popularity, static_cast<u32>(Now())};
        std::ranges::stable_sort(admirers, std::greater(), &PlayerPopularity::m_nPopularityValue);
    }

    void Thank(Player& resident, const Player& person)
    {
        const Row<Item_t_present> rose = Table<Config_t_present>().FirstRow();
        GameMSG_C2S_SendPresent thanks;
        thanks.ReceiverID = person.Id();
        thanks.PresentID = rose->f_PresentId;
        thanks.Count = 1;
        // The handler takes the item from the giver, so the resident must be given the rose before
        // asking.
        resident.Give(rose->f_ItemID);
        resident.Ask(thanks);
    }
};
AREA(PresentArea)

} // namespace World
