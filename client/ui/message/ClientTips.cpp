/*
 * Draws a tip by weight, summing the weights once and keeping the sum for later calls.
 */
#include "client/ui/message/ClientTips.h"

#include "client/config/app/HelpTables.h"
#include "engine/base/Random.h"

std::string ClientTips::GetTips()
{
    const std::vector<Item_t_tips>& tips = Config_t_tips::Singleton().Array;
    if (!m_allweight) {
        m_allweight = 0;
        for (const Item_t_tips& tip : tips)
            *m_allweight += tip.f_TipsWeight;
    }
    const u32 drawn = static_cast<u32>(Random::Range(0, static_cast<i32>(*m_allweight)));
    u32 reached = 0;
    // With weights 2 and 3, a draw of 1 gives the first tip and 2 the second; weight 0 is passed
    // over.
    for (const Item_t_tips& tip : tips)
        if (drawn < (reached += tip.f_TipsWeight))
            return tip.f_TipsContent();
    return tips.empty() ? std::string() : tips.front().f_TipsContent();
}
