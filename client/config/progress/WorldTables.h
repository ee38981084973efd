#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Open-world scenes: who and what is there, and what it costs to go.

enum class Sex_Type : int;
struct Item_t_world_npc_function;

/// Only the first row counts.
struct Item_t_world_constant {
    u32 f_Index{}, f_AutoDanceRewardId{};
    u32 f_AutoDanceRewardPerMinute{}; // coins that dancing by itself earns
    u32 f_DanceRewardLimit{};
    u32 f_InteractionTimes{}; // with the deer
    u32 f_RefreshTimes{}; // of the exchange shop, and the price of one
    u32 f_RefreshCost{};
    Cell f_ExchangeReward; // one reward for each puzzle piece handed in
    u32 f_GiveNum{};
    u32 f_LevelLimits{}; // player level for giving pieces to friends
    u32 f_RainbowCoinPerMinute{}, f_RainbowCoinLimit{};
    u32 f_BreathingConsumptionPS{}; // breath lost each second under water
    u32 f_ParachutingTimes{}; // a day
    u32 f_Parachute_CoinMultiple{}; // coins for each one picked up
    u32 f_Parachute_CoinLimit{};
    FIELDS(f_Index, f_AutoDanceRewardId, f_AutoDanceRewardPerMinute, f_DanceRewardLimit, f_InteractionTimes, f_RefreshTimes,
        f_RefreshCost, f_ExchangeReward, f_GiveNum, f_LevelLimits, f_RainbowCoinPerMinute, f_RainbowCoinLimit,
        f_BreathingConsumptionPS, f_ParachutingTimes, f_Parachute_CoinMultiple, f_Parachute_CoinLimit)
};
struct Config_t_world_constant : RowTable<Config_t_world_constant, Item_t_world_constant> {
    static constexpr std::string_view kName = "t_world_constant";
};

/// Milestones of dancing by itself, in rising order; the last one fills the bar.
struct Item_t_world_dance {
    u32 f_Index{}, f_SoulValue{}, f_Reward{};
    FIELDS(f_Index, f_SoulValue, f_Reward)
};
struct Config_t_world_dance : RowTable<Config_t_world_dance, Item_t_world_dance> {
    static constexpr std::string_view kName = "t_world_dance";
};

struct Item_t_world_exchange {
    u32 f_ExchangeID{};
    Cell f_ItemID; // what it gives: a reward text whose first entry counts
    Cell f_ItemName_old;
    Cell f_MaterialItem; // what it costs, alike
    Sex_Type f_Gender{};
    u32 f_RepeatBrushing{}, f_CoinType{};

    std::string f_ItemName() const { return Localise(f_ItemName_old); }

    const TableText::RewardItem& ExchangeItem() const { return m_goods.FirstOf(f_ItemID, "t_world_exchange", f_ExchangeID); }
    const TableText::RewardItem& MaterialItem() const
    {
        return m_price.FirstOf(f_MaterialItem, "t_world_exchange", f_ExchangeID);
    }

    FIELDS(f_ExchangeID, f_ItemID, f_ItemName_old, f_MaterialItem, Width<u16>(f_Gender), f_RepeatBrushing, f_CoinType)

private:
    RewardCell m_goods;
    RewardCell m_price;
};
struct Config_t_world_exchange : ConfigTable<Config_t_world_exchange, &Item_t_world_exchange::f_ExchangeID> {
    static constexpr std::string_view kName = "t_world_exchange";
};

struct Item_t_world_firework {
    u32 f_FireworkID{};
    Cell f_Name_old, f_Resources;
    u8 f_Quality{}; // picks the effect
    Cell f_Reward; // a reward text

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_FireworkID, f_Name_old, f_Resources, f_Quality, f_Reward)
};
struct Config_t_world_firework : ConfigTable<Config_t_world_firework, &Item_t_world_firework::f_FireworkID> {
    static constexpr std::string_view kName = "t_world_firework";

    static constexpr u32 BigBoxID = 5; // treasure boxes on the beach
    static constexpr u32 SmallBoxID = 4;
};

/// Daily events: the first row is the firework festival, the second the treasure hunt under water, whatever their keys.
struct Item_t_world_firework_refresh {
    u32 f_Index{};
    Cell f_RefreshStartTime; // 20:00:00
    Cell f_RefreshEndTime;
    u32 f_RefreshPointNum{}, f_RegulationCoefficient{}, f_RefreshProbability{};
    Cell f_RefreshFirework, f_FireworkWeight;
    u32 f_RefreshInterval{};

    /// When it is on: at the start and until the end. A row that cannot be read keeps its place, but its event is never on.
    const DayTimes& Times() const;

    FIELDS(f_Index, f_RefreshStartTime, f_RefreshEndTime, f_RefreshPointNum, f_RegulationCoefficient, f_RefreshProbability,
        f_RefreshFirework, f_FireworkWeight, f_RefreshInterval)

private:
    Cached<DayTimes> m_times;
};
struct Config_t_world_firework_refresh : RowTable<Config_t_world_firework_refresh, Item_t_world_firework_refresh> {
    static constexpr std::string_view kName = "t_world_firework_refresh";
};

struct Item_t_world_jigsaw {
    u32 f_JigsawID{};
    Cell f_JigsawName_old, f_MReward, f_FReward;
    u32 f_RelationDropID{};
    Cell f_JigsawRes;

    std::string f_JigsawName() const { return Localise(f_JigsawName_old); }
    FIELDS(f_JigsawID, f_JigsawName_old, f_MReward, f_FReward, f_RelationDropID, f_JigsawRes)
};
struct Config_t_world_jigsaw : RowTable<Config_t_world_jigsaw, Item_t_world_jigsaw> {
    static constexpr std::string_view kName = "t_world_jigsaw";
};

struct Item_t_world_jigsaw_piece {
    u32 f_Index{}, f_RelationJigsawID{}, f_PieceID{};
    Cell f_LightReward;
    u32 f_RelationItemID{}; // the piece as an item
    FIELDS(f_Index, f_RelationJigsawID, f_PieceID, f_LightReward, f_RelationItemID)
};
struct Config_t_world_jigsaw_piece : RowTable<Config_t_world_jigsaw_piece, Item_t_world_jigsaw_piece> {
    static constexpr std::string_view kName = "t_world_jigsaw_piece";
};

struct Item_t_world_npc {
    u32 f_NpcID{};
    Cell f_NpcName; // shown unchanged
    Sex_Type f_NpcSex{};
    Cell f_Resources; // object of the stage where the figure stands
    Cell f_NpcFunction; // rows of t_world_npc_function: 3|4
    u32 f_SceneID{};
    Cell f_NpcDialogue_old, f_Npclist_Desc_old, f_Npclist_Icon;

    std::string f_NpcDialogue() const { return Localise(f_NpcDialogue_old); }
    std::string f_Npclist_Desc() const { return Localise(f_Npclist_Desc_old); }

    /// What the figure offers. Unknown functions are reported and left out.
    Rows<Item_t_world_npc_function> Functions() const;

    FIELDS(f_NpcID, f_NpcName, Width<u32>(f_NpcSex), f_Resources, f_NpcFunction, f_SceneID, f_NpcDialogue_old, f_Npclist_Desc_old,
        f_Npclist_Icon)
};
struct Config_t_world_npc : RowTable<Config_t_world_npc, Item_t_world_npc> {
    static constexpr std::string_view kName = "t_world_npc";
};

struct Item_t_world_npc_function {
    u32 f_Index{};
    Cell f_Name_old, f_Icon;

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_Index, f_Name_old, f_Icon)
};
struct Config_t_world_npc_function : RowTable<Config_t_world_npc_function, Item_t_world_npc_function> {
    static constexpr std::string_view kName = "t_world_npc_function";
};

/// Scenes to travel to.
struct Item_t_scene_pay {
    u32 f_SceneID{};
    Cell f_SceneName_old;
    u16 f_PayType{}; // 2: with tickets; less: free
    Cell f_AdmissionTickets; // for the player: a reward text
    Cell f_InvitationTickets; // for a friend who is asked along
    u16 f_Switch{}; // 0: not open yet

    std::string f_SceneName() const { return Localise(f_SceneName_old); }

    u32 SceneID() const { return f_SceneID; }
    const Rewards& TicketList() const { return m_tickets.Of(f_AdmissionTickets); }
    const Rewards& InviteTicketList() const { return m_inviteTickets.Of(f_InvitationTickets); }
    bool Developing() const { return f_Switch == 0; }

    FIELDS(f_SceneID, f_SceneName_old, f_PayType, f_AdmissionTickets, f_InvitationTickets, f_Switch)

private:
    RewardCell m_tickets;
    RewardCell m_inviteTickets;
};
struct Config_t_scene_pay : ConfigTable<Config_t_scene_pay, &Item_t_scene_pay::f_SceneID> {
    static constexpr std::string_view kName = "t_scene_pay";

    u32 CurSceneID = 0; // the town or the beach, whichever was entered last

    const RowMap& ConfigDict() const { return configDic(); }
};
