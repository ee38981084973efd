#pragma once
#include "client/protocol/progress/AchievementMessages.h"
#include "world/Area.h"

namespace World {

/// A player's achievements and titles: player.State<Honours>().
struct Honours {
    OrderedMap<u8, u32> m_counts; // How often the player has done what achievements count, by EAchievementType.
    std::vector<AchievementInfo> m_done;
    u32 m_lastScore = 0; // The highest threshold whose reward was taken.
    std::vector<TitleData> m_titles;
    std::vector<u64> m_money; // What the player held when it was last looked at.
    FIELDS(m_counts, m_done, m_lastScore, m_titles, m_money)

    u32 WornTitle() const;
};

/// Counts what the players do, completes achievements and hands out titles, which may expire.
class HonourArea : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void Step() override;
    void DescribeProfile(Player& player, COtherRoleInfo& info) override;

    /// Counts something that no request tells.
    void Count(Player& player, EAchievementType event, u32 amount = 1);
    void GiveTitle(Player& player, u32 title);

    GameMsg_S2C_GetAchievementRewardRes On(Player& player, const GameMsg_C2S_GetAchievementReward& request);
    GameMsg_S2C_EquipTitleRes On(Player& player, const GameMsg_C2S_EquipTitle& request);

private:
    void OnDone(Player& player, const GameMsgBase& request);
    /// Raises a count and returns whether any achievement needs to know.
    bool Raise(Player& player, EAchievementType event, u32 count);
    void Reach(Player& player, EAchievementType event, u32 count); // The same, and tells the player.
    /// Completes the achievements whose goal the count has reached, and returns whether any was still open.
    bool Complete(Player& player, EAchievementType event);
    /// Raises what can be read from the player's record, and returns the events that changed.
    std::vector<EAchievementType> LookAt(Player& player);
    u32 ScoreOf(Player& player) const;
    void Wear(Player& player, u32 title);
    void DropExpired(Player& player);
    void CountDances();

    double m_nextLook = 0;
};

} // namespace World
