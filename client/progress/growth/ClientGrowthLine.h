#pragma once
#include "client/core/IClentDataProcesser.h"

namespace ClientData {

/// The rewards for the functions that new levels open.
class ClientGrowthLine : public CSingleton<ClientGrowthLine>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override { m_line = {}; }
    void ForgetRole() override { m_hasAll = false; }

    void SendMsgGetGrowthLineInfo(Callback<> act = {}); // The callback runs after a refusal too.
    void SendMsgGetGrowthLineReward(u32 funcId, Callback<u32> act = {}); // The callback gets the function to show next.
    void RefreshGrowthLine(); // The level counts.

    const std::vector<u32>& GrowthLineGetRewardFuncIds() const { return m_line.m_claimed; }
    const std::vector<u32>& GrowthLineUnGetRewardFuncIds() const { return m_line.m_unclaimed; }
    const std::vector<u32>& GrowthLineRedPoints() const { return m_line.m_claimable; }
    bool GrowthLineGetAll() const { return m_hasAll; }
    u32 GrowthLineFuncId() const { return m_line.m_next; }
    bool HasAllRedPointGrowthLine() const { return !m_line.m_claimable.empty(); }
    bool HasGrowthLine(u32 funcId) const;

private:
    struct Line {
        std::vector<u32> m_claimed, m_unclaimed, m_claimable;
        u32 m_next = 0;
    };

    Line m_line;
    bool m_hasAll = false;
};

} // namespace ClientData
