#pragma once
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "world/Area.h"

namespace World {

struct DanceGroup;

/// The guardian gods of the dance groups: offerings, the stages of the rite and prayers.
class GroupGod : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnNewDay(Player& player) override;
    void OnLeave(Player& player) override;
    void Step() override;
    void Drive(Player& resident) override;

    /// A member's dance counts for the group's present stage. It may complete the stage, which rewards all who took part.
    void AddScore(DanceGroup& group, Player& player, u32 score);
    GodSacrificeInfo InfoOf(const DanceGroup& group);

    GameMsg_S2C_God_AddExpRes On(Player& player, const GameMsg_C2S_God_AddExp& request);
    GameMsg_S2C_God_UpgradeRes On(Player& player, const GameMsg_C2S_God_Upgrade& request);
    GameMsg_S2C_God_GetSacrificeInfoRes On(Player& player, const GameMsg_C2S_God_GetSacrificeInfo& request);
    GameMsg_S2C_God_GetSacrificeRankRes On(Player& player, const GameMsg_C2S_God_GetSacrificeRank& request);
    GameMsg_S2C_God_BuySacrificeCountRes On(Player& player, const GameMsg_C2S_God_BuySacrificeCount& request);
    GameMsg_S2C_God_GetStageInfoRes On(Player& player, const GameMsg_C2S_God_GetStageInfo& request);
    GameMsg_S2C_God_SacrificeRes On(Player& player, const GameMsg_C2S_God_Sacrifice& request);
    GameMsg_S2C_God_GetPrayInfoRes On(Player& player, const GameMsg_C2S_God_GetPrayInfo& request);
    GameMsg_S2C_God_PrayRes On(Player& player, const GameMsg_C2S_God_Pray& request);

private:
    /// The rite of one group.
    struct Rite {
        u32 m_stage = 0; // It counts on through the god's stages.
        u32 m_score = 0;
        std::map<u32, std::map<u32, u32>> m_scores; // By stage and role.
        std::map<u32, u32> m_best; // Each role's best dance of the present stage.
        FIELDS(m_stage, m_score, m_scores, m_best)
    };
    struct Rites {
        std::map<u32, Rite> m_byGroup;
        FIELDS(m_byGroup)
    };
    struct Day {
        u8 m_attempts = 0, m_bought = 0;
        bool m_hasPrayed = false;
        FIELDS(m_attempts, m_bought, m_hasPrayed)
    };

    Rite& RiteOf(const DanceGroup& group);
    std::map<u32, u32> ScoresOf(const DanceGroup& group, u32 stage); // Of the present members who have danced there.
    std::map<u32, u32> SumsOf(const DanceGroup& group); // What each of them has on all stages.
    void RewardRanking(const DanceGroup& group);
    u8 AttemptsLeft(Player& player);

    /// A rite is danced on a floor of its own, while the player stays a member of the hall.
    void OpenFloor(Player& player, const GodSacrificeInfo& info);
    void CloseFloors(const Player* player); // Of this player, or all on which the dance is over.
    void Settle(Player& player, const DancingResult& result);
};

} // namespace World
