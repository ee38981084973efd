#pragma once
#include "client/config/progress/QuestTables.h"
#include "client/protocol/progress/AchievementRecords.h"

/// The groups of achievements, in the order of their tabs. The names are the ends of text keys.
ENUM(eAhievementType, int, None = -1, CZZL, CFRS, WJCQ, SJDR, CLZX, Max)

/// How far the player is with one threshold of points.
ENUM(EAchievementRewardStatus, int, None, Completed, Processing, Received, Max)

ENUM(eTitleStatus, int, None, Equiped, UnEquiped, NotGod, Max)

namespace ClientData {

/// One achievement and how far the player has come with it.
struct AchievementItemInfo {
    Row<Item_t_achievement> config;
    AchievementInfo info;

    bool IsCompleted() const { return info.m_nState == EAchievementState::EAchievementState_Completed; }
    /// Takes over the count of the achievement's event. What is completed stays so.
    void RefreshInfoByProcess(u32 process);
};

/// One group of achievements, as profiles show it.
struct PernalShowAchievementItem {
    std::string name;
    u32 totalPoint = 0;
    std::string iconRes;
    u32 typeIndex = 0;
};

struct AchievementRewardData {
    Row<Item_t_achievement_reward> config;
    EAchievementRewardStatus status = EAchievementRewardStatus::None;
};

/// One title and what the server has told of it.
struct TitleInfo {
    Row<Item_t_title> config;
    std::optional<TitleData> data;
    bool IsPastDue = false; // It has expired since the login.
    bool IsSelected = false;

    bool IsGot() const { return data && data->m_nGetTime != 0; }
    bool IsEquiped() const { return data && data->m_bEquiped; }
    void SetIsEquiped(bool isEquiped);
    eTitleStatus TitleStatus() const;
    void Update(const TitleData& told) { data = told; }
    void Dispose() { IsSelected = false; }
};
using TitleList = std::vector<Shared<TitleInfo>>;

/// Orders of titles, for std::ranges::stable_sort.
struct TitleInfoSortCompare {
    static bool sortByGetTime(const Shared<TitleInfo>& left, const Shared<TitleInfo>& right); // The newest come first.
    static bool sortById(const Shared<TitleInfo>& left, const Shared<TitleInfo>& right);
    static bool titleInfoSort(const Shared<TitleInfo>& left, const Shared<TitleInfo>& right); // Worn, owned, others.
};

} // namespace ClientData
