/*
 * Works out the records of resident couples anew at each request from a fixed table of pairs and
 * stores nothing. Profiles and the couple request both go through CoupleOf, so they agree with
 * each other.
 */
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "world/Area.h"

namespace World {

/// Two pairs of residents are couples, so that their profiles have something to show.
class ResidentCouplesArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_GetCoupleInfo>(this); }

    void DescribeProfile(Player& player, COtherRoleInfo& profile) override
    {
        const CCoupleInfo couple = CoupleOf(player);
        // The call also writes the partner's id into the profile, and the lookup below depends on
        // it.
        if (!couple.TryGetCoupleId(player.Id(), profile.m_nCoupleID) || couple.IsSingle())
            return;
        const Player& partner = RequirePlayer(profile.m_nCoupleID);
        profile.m_strCoupleName = partner.Name();
        profile.m_nCoupleSex = static_cast<u8>(partner.Sex());
        profile.m_nCoupleDate = couple.m_nCoupleDate;
        profile.m_nMarriageDate = couple.m_nMarriageDate;
        profile.m_nRingID = couple.m_nMarriageDate != 0 ? kRing : 0;
    }

    GameMSG_S2C_GetCoupleInfoResult On(Player&, const GameMsg_C2S_GetCoupleInfo& request)
    {
        GameMSG_S2C_GetCoupleInfoResult reply;
        // An unknown target gets the same empty record as a single player, not a refusal.
        if (Player* player = FindPlayer(request.m_targetId))
            reply.m_coupleInfo = CoupleOf(*player);
        return reply;
    }

private:
    static constexpr u16 kRing = 3; // A row of t_marry_ring.

    struct Pair {
        std::size_t m_girl, m_boy; // Indexes of residents.
        i32 m_intimacy;
        bool m_isMarried;
        const char *m_herWords, *m_hisWords;
    };
    // The indexes must exist among the residents, because at() throws otherwise. No resident may
    // be in two pairs, or the later pair would overwrite the earlier one.
    static constexpr Pair kPairs[] = {{6, 9, 3200, true, "He never misses my beat.", "Every last dance is hers."},
                                      {4, 7, 520, false, "想和你跳每一支舞。", "你就是我的节奏。"}};

    /// The record of a single player is empty.
    CCoupleInfo CoupleOf(Player& player) const
    {
        constexpr u32 kDay = 86400;
        const std::vector<Player*> residents = Residents();
        CCoupleInfo couple;
        for (const Pair& pair : kPairs) {
            Player &girl = *residents.at(pair.m_girl), &boy = *residents.at(pair.m_boy);
            if (&player != &girl && &player != &boy)
                continue;
            // The girl's id serves as the couple's id, so both partners get the same one.
            couple.m_nDBIndexID = girl.Id();
            couple.m_nFemaleID = girl.Id();
            couple.m_nMaleID = boy.Id();
            couple.m_strFemaleName = girl.Name();
            couple.m_strMaleName = boy.Name();
            couple.m_strFemaleDeclaration = pair.m_herWords;
            couple.m_strMaleDeclaration = pair.m_hisWords;
            couple.m_nIntimacy = pair.m_intimacy;
            // Dates follow from the girl's own: if she was created on day 0, the two are a couple
            // from day 10 and, if married, wed on day 50. A marriage date of 0 means unmarried.
            couple.m_nCoupleDate = girl.Role().m_CreateTime + 10 * kDay;
            couple.m_nMarriageDate = pair.m_isMarried ? couple.m_nCoupleDate + 40 * kDay : 0;
        }
        return couple;
    }
};
AREA(ResidentCouplesArea)

} // namespace World
