#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Babies and children: how they grow, learn, talk and travel.

enum class Sex_Type : int;

/// Only the first row counts.
struct Item_t_baby_constant {
    u32 f_Index{}, f_PregnancyTime{};
    u32 f_AcceleratePregnancyCost{}; // gems for each hour that is left
    u32 f_ChangeNameCost{}; // points
    u32 f_ForgetTime{}; // hours until a forgotten baby is gone
    u32 f_GrowthValue{}; // full bars
    u32 f_VitalityValue{}, f_StudyTime{}, f_AccelerateStudyCost{};
    u32 f_VitalityCost_Language{}; // what a lesson costs, and what it adds to the ability
    u32 f_AddAbility_Language{}, f_VitalityCost_Motion{}, f_AddAbility_Motion{}, f_VitalityCost_DIY{}, f_AddAbility_DIY{};
    Cell f_Preview_Game; // item ids: 101|102
    u32 f_DropID_Baby1{}, f_DropID_Baby2{};
    u32 f_TalkInterval{}; // seconds between two words
    u32 f_BabyRankNum{}, f_VitalityCost_Travel{}, f_TravelTime_Min{}, f_TravelTime_Max{};
    Cell f_BasicReward_Travel;
    u32 f_AlbumCapacity{}; // photos
    Cell f_Time_Visit; // hours of the day when a friend's baby comes: 12|18
    u32 f_Duration_Visit{}; // hours that it stays
    FIELDS(f_Index, f_PregnancyTime, f_AcceleratePregnancyCost, f_ChangeNameCost, f_ForgetTime, f_GrowthValue, f_VitalityValue,
        f_StudyTime, f_AccelerateStudyCost, f_VitalityCost_Language, f_AddAbility_Language, f_VitalityCost_Motion,
        f_AddAbility_Motion, f_VitalityCost_DIY, f_AddAbility_DIY, f_Preview_Game, f_DropID_Baby1, f_DropID_Baby2, f_TalkInterval,
        f_BabyRankNum, f_VitalityCost_Travel, f_TravelTime_Min, f_TravelTime_Max, f_BasicReward_Travel, f_AlbumCapacity,
        f_Time_Visit, f_Duration_Visit)
};
struct Config_t_baby_constant : RowTable<Config_t_baby_constant, Item_t_baby_constant> {
    static constexpr std::string_view kName = "t_baby_constant";
};

struct Item_t_baby_initial {
    u32 f_BabyID{};
    u32 f_Phase{}; // 1 baby, 2 child
    Cell f_BabyModel, f_BabyName_old, f_BabyHead;
    Cell f_BabyFashion; // items it wears: 101|102
    Sex_Type f_BabySex{};

    std::string f_BabyName() const { return Localise(f_BabyName_old); }

    const std::vector<u32>& BabyFashion() const; // 0 in the place of what is no number

    FIELDS(f_BabyID, f_Phase, f_BabyModel, f_BabyName_old, f_BabyHead, f_BabyFashion, Width<u32>(f_BabySex))

private:
    Cached<std::vector<u32>> m_fashion;
};
struct Config_t_baby_initial : ConfigTable<Config_t_baby_initial, &Item_t_baby_initial::f_BabyID> {
    static constexpr std::string_view kName = "t_baby_initial";
};

/// Friends' babies who come for a visit.
struct Item_t_baby_friend {
    u32 f_Index{};
    u32 f_BabyID{}; // row of t_baby_initial
    Cell f_BabyFashion; // items it wears: 101|102

    std::vector<u32> BabyFashion() const; // without what is no number

    FIELDS(f_Index, f_BabyID, f_BabyFashion)
};
struct Config_t_baby_friend : RowTable<Config_t_baby_friend, Item_t_baby_friend> {
    static constexpr std::string_view kName = "t_baby_friend";
};

struct Item_t_baby_intimacy {
    u32 f_BehaviorID{}, f_AddIntimacy{}, f_Share_Baby{};
    FIELDS(f_BehaviorID, f_AddIntimacy, f_Share_Baby)
};
struct Config_t_baby_intimacy : RowTable<Config_t_baby_intimacy, Item_t_baby_intimacy> {
    static constexpr std::string_view kName = "t_baby_intimacy";
};

/// Words that babies say.
struct Item_t_baby_language {
    u32 f_ID{};
    Cell f_Desc_old;

    std::string f_Desc() const { return Localise(f_Desc_old); }
    FIELDS(f_ID, f_Desc_old)
};
struct Config_t_baby_language : ConfigTable<Config_t_baby_language, &Item_t_baby_language::f_ID> {
    static constexpr std::string_view kName = "t_baby_language";

    /// Other players' children say the words from 1 to below this.
    i32 count() const { return static_cast<i32>(configDic().size()) - 1; }
};

/// What a baby learns to say.
struct Item_t_baby_study1 {
    u32 f_AbilityLevel{};
    u32 f_AbilityValue{}; // where the level starts
    Cell f_LanguageID; // words known by then, rows of t_baby_language: 1|2
    Cell f_UnlockDesc_old, f_ItemReward;
    u32 f_IsEmail{};

    std::string f_UnlockDesc() const { return Localise(f_UnlockDesc_old); }
    FIELDS(f_AbilityLevel, f_AbilityValue, f_LanguageID, f_UnlockDesc_old, f_ItemReward, f_IsEmail)
};
struct Config_t_baby_study1 : ConfigTable<Config_t_baby_study1, &Item_t_baby_study1::f_AbilityLevel> {
    static constexpr std::string_view kName = "t_baby_study1";
};

/// How a baby learns to move.
struct Item_t_baby_study2 {
    u32 f_AbilityLevel{};
    u32 f_AbilityValue{}; // where the level starts
    Cell f_AnimCardID; // actions known by then, rows of t_animation_card: 1|2
    Cell f_UnlockDesc_old, f_ItemReward;
    u32 f_IsEmail{};

    std::string f_UnlockDesc() const { return Localise(f_UnlockDesc_old); }
    FIELDS(f_AbilityLevel, f_AbilityValue, f_AnimCardID, f_UnlockDesc_old, f_ItemReward, f_IsEmail)
};
struct Config_t_baby_study2 : ConfigTable<Config_t_baby_study2, &Item_t_baby_study2::f_AbilityLevel> {
    static constexpr std::string_view kName = "t_baby_study2";
};

/// What a baby learns to make.
struct Item_t_baby_study3 {
    u32 f_AbilityLevel{};
    u32 f_AbilityValue{}; // where the level starts
    Cell f_FormulaID_M; // clothes known by then: 101|102
    Cell f_FormulaID_F, f_UnlockDesc_M_old, f_UnlockDesc_F_old, f_ItemReward;
    u32 f_IsEmail{};

    std::string f_UnlockDesc_M() const { return Localise(f_UnlockDesc_M_old); }
    std::string f_UnlockDesc_F() const { return Localise(f_UnlockDesc_F_old); }
    FIELDS(f_AbilityLevel, f_AbilityValue, f_FormulaID_M, f_FormulaID_F, f_UnlockDesc_M_old, f_UnlockDesc_F_old, f_ItemReward,
        f_IsEmail)
};
struct Config_t_baby_study3 : ConfigTable<Config_t_baby_study3, &Item_t_baby_study3::f_AbilityLevel> {
    static constexpr std::string_view kName = "t_baby_study3";
};

/// A baby's star sign goes by the moment of its birth. Each has two windows, their last second included; all together
/// leave no gap.
struct Item_t_baby_star {
    u32 f_StarID{};
    Cell f_StarName_old;
    Cell f_Time1_Start; // of every day, 0:00:00, or of every year, 3-21 0:00:00
    Cell f_Time1_End, f_Time2_Start, f_Time2_End, f_Time1_Show_old, f_Time2_Show_old;

    std::string f_StarName() const { return Localise(f_StarName_old); }
    std::string f_Time1_Show() const { return Localise(f_Time1_Show_old); }
    std::string f_Time2_Show() const { return Localise(f_Time2_Show_old); }
    FIELDS(f_StarID, f_StarName_old, f_Time1_Start, f_Time1_End, f_Time2_Start, f_Time2_End, f_Time1_Show_old, f_Time2_Show_old)
};
struct Config_t_baby_star : RowTable<Config_t_baby_star, Item_t_baby_star> {
    static constexpr std::string_view kName = "t_baby_star";

    /// The sign of a moment, on the server's wall clock; none in a gap.
    Row<Item_t_baby_star> GetStar(const DateTime& birth) const;
};

/// Figures to lay with seven pieces.
struct Item_t_baby_seven_piece_puzzle {
    u32 f_ID{};
    Cell f_Pos1; // where each piece goes: x,y,angle
    Cell f_Pos2, f_Pos3, f_Pos4, f_Pos5, f_Pos6, f_Pos7;
    FIELDS(f_ID, f_Pos1, f_Pos2, f_Pos3, f_Pos4, f_Pos5, f_Pos6, f_Pos7)
};
struct Config_t_baby_seven_piece_puzzle : RowTable<Config_t_baby_seven_piece_puzzle, Item_t_baby_seven_piece_puzzle> {
    static constexpr std::string_view kName = "t_baby_seven_piece_puzzle";
};

/// Photos that a baby sends from its journeys.
struct Item_t_baby_travel_photo {
    u32 f_PhotoID{};
    u32 f_Quality{}; // 0 R, 1 SR, 2 SSR
    Cell f_Resource; // image in "Baby/"
    float f_Scale{}; // size and place of the baby in it
    i32 f_Position_X{}, f_Position_Y{};
    Cell f_Action; // its pose
    FIELDS(f_PhotoID, f_Quality, f_Resource, f_Scale, f_Position_X, f_Position_Y, f_Action)
};
struct Config_t_baby_travel_photo : ConfigTable<Config_t_baby_travel_photo, &Item_t_baby_travel_photo::f_PhotoID> {
    static constexpr std::string_view kName = "t_baby_travel_photo";
};

/// Souvenirs.
struct Item_t_baby_travel_handbook {
    u32 f_ItemID{};
    Cell f_RewardOfLight; // for the first one: a reward text
    Cell f_RewardOfGive;
    FIELDS(f_ItemID, f_RewardOfLight, f_RewardOfGive)
};
struct Config_t_baby_travel_handbook : ConfigTable<Config_t_baby_travel_handbook, &Item_t_baby_travel_handbook::f_ItemID> {
    static constexpr std::string_view kName = "t_baby_travel_handbook";
};

struct Item_t_baby_travel_item {
    u32 f_ItemID{}, f_DropID{}, f_DropChance_Photo{};
    Cell f_PhotoID, f_PhotoWeight;
    u32 f_ShortenTravelTime{};
    FIELDS(f_ItemID, f_DropID, f_DropChance_Photo, f_PhotoID, f_PhotoWeight, f_ShortenTravelTime)
};
struct Config_t_baby_travel_item : RowTable<Config_t_baby_travel_item, Item_t_baby_travel_item> {
    static constexpr std::string_view kName = "t_baby_travel_item";
};
