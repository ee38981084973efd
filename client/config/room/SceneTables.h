#pragma once
#include "client/config/ConfigTable.h"

// The stages of rooms and dance rounds, and party rooms.

enum class MallCurrencyType : int;

/// What a party room costs for some time.
struct PartyRoomRate {
    u32 timeliness{};
    MallCurrencyType currencyType{};
    u32 count{};
};

struct Item_t_scene {
    u32 f_SceneID{};
    u32 f_SceneType{}; // 2: a dance stage to choose; 8 and 9 have daily events
    Cell f_SceneName_old, f_Resources, f_Icon;
    u16 f_CameraEffects{}; // 1: left out of some choices by chance
    Cell f_Coordinates; // start and track points: [1,0,2][3,0,4]
    Cell f_RampTexture; // empty: the default

    std::string f_SceneName() const { return Localise(f_SceneName_old); }
    FIELDS(f_SceneID, f_SceneType, f_SceneName_old, f_Resources, f_Icon, f_CameraEffects, f_Coordinates, f_RampTexture)
};
struct Config_t_scene : ConfigTable<Config_t_scene, &Item_t_scene::f_SceneID> {
    static constexpr std::string_view kName = "t_scene";

    /// The scenes of a kind. For dance stages the first one stands for a choice by chance.
    Rows<Item_t_scene> GetRoomDatasByType(i32 tp) const;

private:
    const Item_t_scene m_anyStage{.f_SceneType = 2, .f_Icon = "suiji"};
};

/// Seats, swings and other things to use.
struct Item_t_scene_interaction {
    u32 f_Index{}, f_SceneID{};
    Cell f_FurnitureName;
    u32 f_FurnitureIndex{}; // seat number in the scene, as the server knows it
    u8 f_Type{}; // 0 to sit on, 1 once, 4 once with a prop
    u32 f_Animate{}; // 0 still, 1 below "/AniFurniture/"
    Cell f_StartAction;
    Cell f_IdleAction; // for type 4 the name of the prop
    Cell f_EndAction, f_FurnitureStartAction, f_FurnitureIdleAction, f_FurnitureEndAction;
    FIELDS(f_Index, f_SceneID, f_FurnitureName, f_FurnitureIndex, f_Type, f_Animate, f_StartAction, f_IdleAction, f_EndAction,
        f_FurnitureStartAction, f_FurnitureIdleAction, f_FurnitureEndAction)
};
struct Config_t_scene_interaction : ConfigTable<Config_t_scene_interaction, &Item_t_scene_interaction::f_Index> {
    static constexpr std::string_view kName = "t_scene_interaction";

    /// A seat of a scene.
    Row<Item_t_scene_interaction> GetConfig(u32 sceneId, u8 index) const;
};

struct Item_t_partyroom {
    u32 f_CommonID{};
    Cell f_RoomRate; // seconds,currency,price|…
    Cell f_GameRewards; // currency,amount|… : least rewards of a game
    Cell f_CashGift; // currency,amount|…
    u32 f_GameTime{}, f_GameLimitTime{}, f_HelicopterTime{}, f_CashGiftTimes{};
    Cell f_GameRewardsLimit; // currency,amount|… : highest rewards
    u32 f_GameTimes{}, f_GameLevelLimit{};

    const std::vector<PartyRoomRate>& ListRoomRate() const;
    std::vector<u32> GetRoomCostType(u32 type) const; // the numbers of one rate; null when there is no such
    std::vector<u32> GetGameReward() const;

    FIELDS(f_CommonID, f_RoomRate, f_GameRewards, f_CashGift, f_GameTime, f_GameLimitTime, f_HelicopterTime, f_CashGiftTimes,
        f_GameRewardsLimit, f_GameTimes, f_GameLevelLimit)

private:
    Cached<std::vector<PartyRoomRate>> m_rates;
};
struct Config_t_partyroom : ConfigTable<Config_t_partyroom, &Item_t_partyroom::f_CommonID> {
    static constexpr std::string_view kName = "t_partyroom";
};

struct Item_t_yachtrule {
    u32 f_RuleID{};
    Cell f_Rule_old;

    std::string f_Rule() const { return Localise(f_Rule_old); }

    std::string GetContent() const { return f_Rule(); }

    FIELDS(f_RuleID, f_Rule_old)
};
struct Config_t_yachtrule : ConfigTable<Config_t_yachtrule, &Item_t_yachtrule::f_RuleID> {
    static constexpr std::string_view kName = "t_yachtrule";
};
