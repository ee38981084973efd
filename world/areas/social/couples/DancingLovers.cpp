/*
 * Raises a couple's intimacy when both lovers appear in the results of one dance round. A hook
 * added at start goes over the results and skips residents and those without their partner there;
 * what a dancer earns is limited by a daily cap.
 */
#include "client/config/SystemConfigTable.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/social/couples/Couples.h"

namespace World {

/// Lovers who dance a round together grow closer: for being there, for dancing well, and for the hearts of a couples' round.
class DancingLovers : public Area {
public:
    void Start() override
    {
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom&, std::vector<DancingResult>& results) {
            EachOf(results, [&](DancingResult& result) {
                if (Player& dancer = RequirePlayer(result.m_nRoleID); !dancer.IsResident() && DancesWithPartner(dancer, results))
                    Reward(dancer, result);
            });
        });
    }

private:
    bool DancesWithPartner(const Player& dancer, const std::vector<DancingResult>& results)
    {
        const Player* partner = Get<Couples>().PartnerOf(dancer);
        return partner && std::ranges::count(results, partner->Id(), &DancingResult::m_nRoleID) > 0;
    }

    void Reward(Player& dancer, DancingResult& result)
    {
        constexpr u32 kForBeingThere = 10, kHeartsForAPoint = 10;
        const u32 cap = TuningNumber(Table<Config_t_system_config>(), SystemSetting::kDailyIntimacy);
        u32& today = dancer.State<DailyDanceGains>().m_intimacy;
        // With an m_nPt of 2 and 35 hearts, a round earns 10 + 2 + 3 = 15.
        const u32 earned = kForBeingThere + static_cast<u32>(result.m_nPt) + result.m_nLoveHeart / kHeartsForAPoint;
        // The inner min keeps the unsigned subtraction from wrapping once today exceeds the cap.
        // With a cap of 100 and today at 95, 15 earned points give 5.
        const u32 gain = std::min(earned, cap - std::min(today, cap));
        // The result carries the dancer's running total, not this round's gain.
        result.m_nDailyIntimacy = static_cast<u16>(today += gain);
        if (gain != 0)
            Get<Couples>().AddIntimacy(dancer, static_cast<i32>(gain));
    }
};
AREA(DancingLovers)

} // namespace World
