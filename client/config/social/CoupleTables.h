#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Lovers, weddings and kin circles.

enum class Sex_Type : int;

/// How close a couple is.
struct LoversProgress {
    u32 m_level = 1;
    u32 m_gathered = 0; // intimacy since the level began
    u32 m_wanted = 0; // from one level to the next
};

/// Levels of intimacy in rising order.
struct Item_t_lovers_level {
    u32 f_LoversLevel{};
    u32 f_LoversValue{}; // where the level starts
    FIELDS(f_LoversLevel, f_LoversValue)
};
struct Config_t_lovers_level : RowTable<Config_t_lovers_level, Item_t_lovers_level> {
    static constexpr std::string_view kName = "t_lovers_level";

    /// Below the first level it is still level 1; past the last one the last step is shown.
    LoversProgress GetProgress(u32 intimacy) const;
};

/// Outfits for two.
struct Item_t_lovers_intimacy {
    u32 f_Index{};
    Cell f_ItemID_ActivationCondition; // items by which the outfit is known: 101|102
    Cell f_ItemID_Male; // its pieces
    Cell f_ItemID_Female;
    u32 f_CardID{}; // row of t_animation_card that it plays

    const std::vector<u32>& activateIDs() const { return m_activate.Of(f_ItemID_ActivationCondition); }
    const std::vector<u32>& maleItemIDs() const { return m_pieces[0].Of(f_ItemID_Male); }
    const std::vector<u32>& femaleItemIDs() const { return m_pieces[1].Of(f_ItemID_Female); }

    FIELDS(f_Index, f_ItemID_ActivationCondition, f_ItemID_Male, f_ItemID_Female, f_CardID)

private:
    IdCell m_activate;
    std::array<IdCell, 2> m_pieces;
};
struct Config_t_lovers_intimacy : ConfigTable<Config_t_lovers_intimacy, &Item_t_lovers_intimacy::f_Index> {
    static constexpr std::string_view kName = "t_lovers_intimacy";

    const RowMap& ConfigDic() const { return configDic(); }

    /// The outfits by the items that they are known by; of several the last one.
    const RowMap& ActivateConfig() const;

    /// The outfit that an item belongs to; 0 for none.
    u32 GetLoversClothsIndex(u32 itemID) const;

private:
    Cached<RowMap> m_byItem;
};

/// Only the first row counts.
struct Item_t_lovers_diary {
    u32 f_ID{};
    u32 f_Frequency{}; // entries that a couple may publish
    u32 f_LoversValue{};
    FIELDS(f_ID, f_Frequency, f_LoversValue)
};
struct Config_t_lovers_diary : RowTable<Config_t_lovers_diary, Item_t_lovers_diary> {
    static constexpr std::string_view kName = "t_lovers_diary";
};

/// A ring has a row for each of its stars; the next star's row has the next key.
struct Item_t_marry_ring {
    u16 f_IndexID{};
    u32 f_RingID{}; // the ring as an item
    Cell f_RingName_old;
    u32 f_RingStar{};
    Cell f_MaterialOfEnhance; // what this star costs: a reward text and gold
    u32 f_GoldOfEnhance{};
    u32 f_RequirementsForActivation{}; // row of the ring that opens with this star
    Cell f_RingIcon;
    Cell f_RingEffect; // shown on the wearer
    u32 f_GemOfMaintain{}; // gems that keep its star
    u32 f_SpecialEffect{}; // 1: marked as special

    std::string f_RingName() const { return Localise(f_RingName_old); }
    FIELDS(f_IndexID, f_RingID, f_RingName_old, f_RingStar, f_MaterialOfEnhance, f_GoldOfEnhance, f_RequirementsForActivation,
        f_RingIcon, f_RingEffect, f_GemOfMaintain, f_SpecialEffect)
};
struct Config_t_marry_ring : ConfigTable<Config_t_marry_ring, &Item_t_marry_ring::f_IndexID> {
    static constexpr std::string_view kName = "t_marry_ring";
};

/// Effects around a couple in rooms.
struct Item_t_marry_ring_effect {
    u32 f_EffectID{};
    Cell f_EffectName_old;
    u32 f_RequirementsForActivation{}; // stars of both partners' rings together
    Cell f_EffectIcon, f_EffectResource;

    std::string f_EffectName() const { return Localise(f_EffectName_old); }
    FIELDS(f_EffectID, f_EffectName_old, f_RequirementsForActivation, f_EffectIcon, f_EffectResource)
};
struct Config_t_marry_ring_effect : ConfigTable<Config_t_marry_ring_effect, &Item_t_marry_ring_effect::f_EffectID> {
    static constexpr std::string_view kName = "t_marry_ring_effect";
};

/// Guests who take the empty places at a wedding or a party.
struct Item_t_marry_npc {
    u32 f_IndexID{};
    u32 f_Model{}; // body, an index of t_default_fashion
    Cell f_Fashion; // item ids: 101|102
    Cell f_Name_old, f_Desc_old;

    std::string f_Name() const { return Localise(f_Name_old); }
    std::string f_Desc() const { return Localise(f_Desc_old); }
    FIELDS(f_IndexID, f_Model, f_Fashion, f_Name_old, f_Desc_old)
};
struct Config_t_marry_npc : RowTable<Config_t_marry_npc, Item_t_marry_npc> {
    static constexpr std::string_view kName = "t_marry_npc";

    /// In the order in which they take their places.
    const Rows<Item_t_marry_npc>& listConfig() const;

private:
    Cached<Rows<Item_t_marry_npc>> m_sorted;
};

struct Item_t_marry_tree {
    u32 f_IndexID{}, f_DropID{};
    Cell f_RewardPreview;
    FIELDS(f_IndexID, f_DropID, f_RewardPreview)
};
struct Config_t_marry_tree : RowTable<Config_t_marry_tree, Item_t_marry_tree> {
    static constexpr std::string_view kName = "t_marry_tree";

    /// What the love tree gives: a row of t_drop.
    u32 DropID() const;
};

/// The shop of a kin circle.
struct Item_t_family_exchange {
    u32 f_ExchangeID{};
    Cell f_ItemID; // what it gives: one reward
    Cell f_ItemName_old;
    Cell f_MaterialItem; // what it costs: one reward
    Sex_Type f_Gender{};

    std::string f_ItemName() const { return Localise(f_ItemName_old); }

    RewardItemElem ExchangeItem() const;
    RewardItemElem MaterialItem() const;

    FIELDS(f_ExchangeID, f_ItemID, f_ItemName_old, f_MaterialItem, Width<u16>(f_Gender))
};
struct Config_t_family_exchange : RowTable<Config_t_family_exchange, Item_t_family_exchange> {
    static constexpr std::string_view kName = "t_family_exchange";

    const Rows<Item_t_family_exchange>& GetExchangeList(u8 sex) const;

private:
    CachedBy<bool, Rows<Item_t_family_exchange>> m_goods; // by whether they are for boys
};

/// Frames for the heads of a kin circle, in rising order.
struct Item_t_family_head_frame {
    u32 f_Total_Kinship{};
    u32 f_Head_Frame{}; // row of t_Headframe
    FIELDS(f_Total_Kinship, f_Head_Frame)
};
struct Config_t_family_head_frame : RowTable<Config_t_family_head_frame, Item_t_family_head_frame> {
    static constexpr std::string_view kName = "t_family_head_frame";

    /// The frame that so much kinship has earned; 0 for none.
    u32 GetFamilyHeadFrameName(u32 kinship) const;
};

/// What it costs to change a couple's quest, by its quality from 1 to 5.
struct Item_t_quest_cp_random {
    u32 f_Quality{};
    Cell f_TaskID;
    u32 f_GemOfHighestQuality{}, f_PointOfRefresh{};
    Cell f_QualityOfRefresh, f_WeightOfRefresh;
    FIELDS(f_Quality, f_TaskID, f_GemOfHighestQuality, f_PointOfRefresh, f_QualityOfRefresh, f_WeightOfRefresh)
};
struct Config_t_quest_cp_random : ConfigTable<Config_t_quest_cp_random, &Item_t_quest_cp_random::f_Quality> {
    static constexpr std::string_view kName = "t_quest_cp_random";
};

/// Quests of couples who have just met.
struct Item_t_quest_encounter {
    u32 f_ID{};
    Cell f_Name_old, f_Describe_old;
    u32 f_Type{}, f_JumpPanel{}, f_Pattern{};
    Cell f_MaleReward; // reward texts
    Cell f_FemaleReward;

    std::string f_Name() const { return Localise(f_Name_old); }
    std::string f_Describe() const { return Localise(f_Describe_old); }
    FIELDS(f_ID, f_Name_old, f_Describe_old, f_Type, f_JumpPanel, f_Pattern, f_MaleReward, f_FemaleReward)
};
struct Config_t_quest_encounter : ConfigTable<Config_t_quest_encounter, &Item_t_quest_encounter::f_ID> {
    static constexpr std::string_view kName = "t_quest_encounter";
};
