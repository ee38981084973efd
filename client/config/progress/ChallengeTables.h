#pragma once
#include "client/config/ConfigTable.h"

// The ranked challenge: what its grades, its points and the matches of a day bring.

struct Item_t_challenge_grade {
    u32 f_Grade{}; // from 1
    Cell f_SeasonRewardM; // reward texts
    Cell f_SeasonRewardF, f_GradeRewardM, f_GradeRewardF;
    FIELDS(f_Grade, f_SeasonRewardM, f_SeasonRewardF, f_GradeRewardM, f_GradeRewardF)
};
struct Config_t_challenge_grade : ConfigTable<Config_t_challenge_grade, &Item_t_challenge_grade::f_Grade> {
    static constexpr std::string_view kName = "t_challenge_grade";
};

struct Item_t_challenge_exchange {
    u32 f_ExchangeID{};
    Cell f_RewardM; // reward texts with one item
    Cell f_RewardF;
    u32 f_Price{}; // in party points
    u32 f_UnlockPrice{}; // in gems; 0: open from the start
    FIELDS(f_ExchangeID, f_RewardM, f_RewardF, f_Price, f_UnlockPrice)
};
struct Config_t_challenge_exchange : ConfigTable<Config_t_challenge_exchange, &Item_t_challenge_exchange::f_ExchangeID> {
    static constexpr std::string_view kName = "t_challenge_exchange";
};

struct Item_t_challenge_treasure {
    u32 f_TreasureID{};
    u32 f_Matches{}; // danced today
    Cell f_RewardM; // reward texts
    Cell f_RewardF;
    FIELDS(f_TreasureID, f_Matches, f_RewardM, f_RewardF)
};
struct Config_t_challenge_treasure : ConfigTable<Config_t_challenge_treasure, &Item_t_challenge_treasure::f_TreasureID> {
    static constexpr std::string_view kName = "t_challenge_treasure";
};
