/*
 * Advances an achievement by the count of its event, and derives the status and the sort orders of
 * titles from their data.
 */
#include "client/progress/honours/HonorRecords.h"

#include "client/role/clock/ServerClock.h"

namespace ClientData {

void AchievementItemInfo::RefreshInfoByProcess(u32 process)
{
    if (!config || IsCompleted())
        return;
    // Progress is capped at the goal. With a goal of 10, a count of 7 gives 7 and leaves the state
    // alone, while 12 gives 10 and completes the achievement.
    info.m_nProcess = std::min(process, config->f_Value);
    if (process < config->f_Value)
        return;
    info.m_nState = EAchievementState::EAchievementState_Completed;
    info.m_nCompleteTime = static_cast<u32>(ServerClock::SavedServerTime());
}

void TitleInfo::SetIsEquiped(bool isEquiped)
{
    if (data)
        data->m_bEquiped = isEquiped;
}

eTitleStatus TitleInfo::TitleStatus() const
{
    // Possession is tested first, so a title whose get time is 0 is NotGod even if its data still
    // says that it is worn.
    return !IsGot() ? eTitleStatus::NotGod : IsEquiped() ? eTitleStatus::Equiped : eTitleStatus::UnEquiped;
}

/* static */ bool TitleInfoSortCompare::sortByGetTime(const Shared<TitleInfo>& left, const Shared<TitleInfo>& right)
{
    // Titles without data count as time 0 and so come last.
    const auto timeOf = [](const TitleInfo& title) { return title.data ? title.data->m_nGetTime : 0; };
    return timeOf(*left) > timeOf(*right);
}

/* static */ bool TitleInfoSortCompare::sortById(const Shared<TitleInfo>& left, const Shared<TitleInfo>& right)
{
    return left->config->f_TitleID < right->config->f_TitleID;
}

/* static */ bool TitleInfoSortCompare::titleInfoSort(const Shared<TitleInfo>& left, const Shared<TitleInfo>& right)
{
    const auto keyOf = [](const TitleInfo& title) { return std::pair(title.TitleStatus(), title.config->f_SortWeight); };
    return keyOf(*left) < keyOf(*right);
}

} // namespace ClientData
