/*
 * Turns the results sent for a round into the data of the settlement. Rows are made per dancer,
 * the local player's own result fills the gains, and SortPlayerList puts the rows in order.
 */
#include "client/dance/settlement/SettlementInfo.h"

namespace ClientData {

namespace {

eSettlementLevel GradeOf(const DancingResult& result)
{
    // A grade from Max upwards becomes None.
    const auto grade = static_cast<eSettlementLevel>(result.m_nGrade);
    return grade < eSettlementLevel::Max ? grade : eSettlementLevel::None;
}

} // namespace

SettlementPlayer::SettlementPlayer(const DancingResult& result, Sex_Type sex, std::string roleName)
    : roleId(result.m_nRoleID), rank(result.m_nPlace), sexType(sex), level(GradeOf(result)), score(result.m_nMark),
      name(std::move(roleName)), perfectCount(result.m_nPerfect), greatCount(result.m_nGreat), coolCount(result.m_nCool),
      badCount(result.m_nBad), missCount(result.m_nMiss), comboCount(result.m_nMaxCombo), loveValue(result.m_nLoveHeart)
{}

void GodFetaSettlement::Update(u16 pushedStage, u32 score, u32 target)
{
    if (pushedStage == stageId)
        targetVal = target;
    // A push for another stage fills this one: with a target of 500, currVal becomes 500 and the
    // pushed numbers are ignored.
    currVal = pushedStage == stageId ? score : targetVal;
}

SettlementInfo::SettlementInfo(bool win, eSettlementLevel grade, u32 gainedGold, u32 gainedExp, u32 gainedPt,
    std::vector<RewardItemElem> rewards, std::vector<SettlementPlayer> players)
    : isWin(win), selfLv(grade), gold(gainedGold), exp(gainedExp), pt(gainedPt), rewardList(std::move(rewards)),
      listPlayer(std::move(players))
{}

void SettlementInfo::TakeOwnResult(const DancingResult& result)
{
    selfLv = GradeOf(result);
    // A negative amount becomes 0; the cast alone would turn it into a huge gain.
    gold = static_cast<u32>(std::max(result.m_nGold, 0));
    exp = result.m_nExp;
    pt = static_cast<u32>(std::max(result.m_nPt, 0));
    dailyGold = result.m_nDailyGold;
    dailyExp = result.m_nDailyExp;
    dailyCouple = result.m_nDailyIntimacy;
    dailyPt = result.m_nDailyPt;
}

void SettlementInfo::SortPlayerList()
{
    // Set isCoupleDance before sorting. Love is negated so that the greater comes first, and full
    // ties keep their order.
    std::ranges::stable_sort(
        listPlayer, {}, [this](const SettlementPlayer& row) { return std::pair(row.rank, isCoupleDance ? -row.loveValue : 0); });
}

} // namespace ClientData
