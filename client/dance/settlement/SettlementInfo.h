#pragma once
#include "client/config/SexType.h"
#include "client/protocol/room/RoomRecords.h"

/// The grade of a round. A name is also the sprite of its badge.
ENUM(eSettlementLevel, i32, None, S, A, B, C, D, Max)

struct Item_t_perform_music;

namespace Dance::MusicTool {
struct MusicData;
}

namespace ClientData {

class RoomPlayerData;

/// One dancer's row of the settlement.
struct SettlementPlayer {
    SettlementPlayer(const DancingResult& result, Sex_Type sex, std::string roleName);

    u32 roleId;
    u8 rank;
    Sex_Type sexType;
    eSettlementLevel level;
    i32 score;
    std::string name;
    i32 perfectCount, greatCount, coolCount, badCount, missCount, comboCount;
    u16 loveValue;
    Shared<RoomPlayerData> playerData; // It is null in idol rounds.
};

/// The progress of one stage of a dance group's rite.
struct GodFetaSettlement {
    u32 targetVal = 0;
    u32 currVal = 0;
    u16 stageId = 0;

    /// Takes over a pushed progress. A push for another stage means that this one was completed.
    void Update(u16 pushedStage, u32 score, u32 target);
};

/// The outcome of a round. The settlement window takes it as a Shared<SettlementInfo>.
struct SettlementInfo {
    SettlementInfo() = default;
    SettlementInfo(bool win, eSettlementLevel grade, u32 gainedGold, u32 gainedExp, u32 gainedPt,
        std::vector<RewardItemElem> rewards, std::vector<SettlementPlayer> players);

    /// Fills in the grade, the gains and the daily values from the local player's result.
    void TakeOwnResult(const DancingResult& result);
    /// Orders the rows by place. In a couple round the greater love comes first within a place.
    void SortPlayerList();

    bool isWin = false;
    eSettlementLevel selfLv{};
    u32 gold = 0, exp = 0, pt = 0;
    u32 dailyGold = 0, dailyExp = 0, dailyCouple = 0, dailyPt = 0;
    std::vector<RewardItemElem> rewardList;
    std::vector<SettlementPlayer> listPlayer;
    Shared<const Dance::MusicTool::MusicData> musicData;
    bool isCoupleDance = false;
    Shared<const GodFetaSettlement> rite; // Only a rite dance has it.
};

/// What the starlight theatre opens the settlement window with, as a Shared<StarlightSettlement>.
struct StarlightSettlement {
    std::vector<Shared<RoomPlayerData>> Players; // The local player and the assisting ones.
    Shared<SettlementInfo> Info;
    Row<Item_t_perform_music> Config;
    u32 m_nMaxScore = 0; // The player's best score before this round.
    u32 m_passScore = 0; // The score of grade C for this song.
    u32 TotalComboCount = 0; // A full combo has so many notes.
};

} // namespace ClientData
