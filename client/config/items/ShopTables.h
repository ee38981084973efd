#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// What players pay for and what paying unlocks.

enum class MallCurrencyType : int;

struct Item_t_Recharge {
    u32 f_ID{}; // 1000 to 1999 are offered
    u32 f_GsType{}; // 2: paid by point card
    u32 f_PsType{};
    u32 f_RechargeLv{}; // size: the sprite "gem_" and this, at most 4
    Cell f_CurrencyType; // code of the real currency
    float f_RechargeMoney{};
    Cell f_ShowPrice; // shown unchanged
    u32 f_RechargeDiamonds{}; // gems, and what the first and later purchases add
    u32 f_FirstRechargeExtraDiamonds{}, f_dianka{}, f_DailyRechargeExtraDiamonds{}, f_IOSRechargeDailyRestriction{}, realamount{};
    FIELDS(f_ID, f_GsType, f_PsType, f_RechargeLv, f_CurrencyType, f_RechargeMoney, f_ShowPrice, f_RechargeDiamonds,
        f_FirstRechargeExtraDiamonds, f_dianka, f_DailyRechargeExtraDiamonds, f_IOSRechargeDailyRestriction, realamount)
};
struct Config_t_Recharge : RowTable<Config_t_Recharge, Item_t_Recharge> {
    static constexpr std::string_view kName = "t_Recharge";
};

/// Only the first row counts.
struct Item_t_RechargeFirst {
    u32 f_RechargeFirst{};
    Cell f_MaleRewardItem; // reward texts
    Cell f_FeMaleRewardItem;
    FIELDS(f_RechargeFirst, f_MaleRewardItem, f_FeMaleRewardItem)
};
struct Config_t_RechargeFirst : RowTable<Config_t_RechargeFirst, Item_t_RechargeFirst> {
    static constexpr std::string_view kName = "t_RechargeFirst";
};

/// The reward for having paid this much in total.
struct Item_t_qv_first_recharge {
    u32 f_ID{};
    float f_RechargeMoney{}; // real money in all
    Cell f_Tips_old;
    Cell f_MaleRewardItem; // reward texts
    Cell f_FemaleRewardItem;

    std::string f_Tips() const { return Localise(f_Tips_old); }
    FIELDS(f_ID, f_RechargeMoney, f_Tips_old, f_MaleRewardItem, f_FemaleRewardItem)
};
struct Config_t_qv_first_recharge : RowTable<Config_t_qv_first_recharge, Item_t_qv_first_recharge> {
    static constexpr std::string_view kName = "t_qv_first_recharge";
};

/// VIP levels in rising order. Lists name what the level unlocks, by id.
struct Item_t_vip {
    u32 f_VIP{};
    u32 f_GrowthValue{}; // where the level starts
    Cell f_VIPRewardM, f_VIPRewardF, f_DailyRewardM, f_DailyRewardF;
    u32 f_BagCapacity{}, f_FriendNum{};
    u32 f_PhotoNum{}; // slots of the album
    u32 f_EnergyBuyNum{}; // purchases a day
    u32 f_RandomTaskNum{}, f_GoldGain{};
    u32 f_EXPGain{}; // per cent for everybody who dances with the player
    u16 f_UpgradeNotice{}, f_OnlinePrompt{};
    Cell f_RoomAction; // rows of t_vip_animation: 1|2
    Cell f_ShowAction, f_ShowEffect;
    u16 f_VIPRoom{};
    Cell f_BigHornEffect;
    u16 f_EnterFullChannel{};
    u16 f_FashionCollocationNum{}; // outfit slots
    u16 f_BuildingNumOfDance{}, f_CultureNumOfDanceTree{}, f_CleanNumOfDanceHotSpring{}, f_ThrowNoapNum{}, f_PickUpNoapNum{};
    u16 f_RefreshNumOfWishPoolExchange{}; // refreshes of the fashion shop
    u16 f_RefreshNumOfSpiritExchange{}; // paid ones of the spirit shop
    u16 f_RefreshNumOfStarCoinExchange{};
    u16 f_SacrificeBuyNum{}; // rite purchases
    u16 f_RefreshNumOfSpiritExchange_Free{};
    Cell f_Beautify_Card, f_Beautify_Bubble;
    u32 f_InvitationTickets{};
    u32 f_PtGain{}; // as f_EXPGain
    FIELDS(f_VIP, f_GrowthValue, f_VIPRewardM, f_VIPRewardF, f_DailyRewardM, f_DailyRewardF, f_BagCapacity, f_FriendNum,
        f_PhotoNum, f_EnergyBuyNum, f_RandomTaskNum, f_GoldGain, f_EXPGain, f_UpgradeNotice, f_OnlinePrompt, f_RoomAction,
        f_ShowAction, f_ShowEffect, f_VIPRoom, f_BigHornEffect, f_EnterFullChannel, f_FashionCollocationNum, f_BuildingNumOfDance,
        f_CultureNumOfDanceTree, f_CleanNumOfDanceHotSpring, f_ThrowNoapNum, f_PickUpNoapNum, f_RefreshNumOfWishPoolExchange,
        f_RefreshNumOfSpiritExchange, f_RefreshNumOfStarCoinExchange, f_SacrificeBuyNum, f_RefreshNumOfSpiritExchange_Free,
        f_Beautify_Card, f_Beautify_Bubble, f_InvitationTickets, f_PtGain)
};
struct Config_t_vip : ConfigTable<Config_t_vip, &Item_t_vip::f_VIP> {
    static constexpr std::string_view kName = "t_vip";

    /// The level of so much growth; below the first one the first.
    u32 GetVipLevelByExp(u32 exp) const;

    /// The first level whose list in the column holds the id: where an animation, a bubble or a card part is unlocked.
    Row<Item_t_vip> UnlockLevel(Cell Item_t_vip::*list, u32 id) const;
};

struct Item_t_vip_animation {
    u32 f_Index{};
    u16 f_Type{}; // 0 on entering a room, 1 show action, 2 show effect
    u16 f_AcquisitionMode{};
    u32 f_Price{}, f_Time{}, f_VipLevel{};
    Cell f_Resource, f_Icon, f_MaleName_old, f_FemaleName_old;

    std::string f_MaleName() const { return Localise(f_MaleName_old); }
    std::string f_FemaleName() const { return Localise(f_FemaleName_old); }
    FIELDS(f_Index, f_Type, f_AcquisitionMode, f_Price, f_Time, f_VipLevel, f_Resource, f_Icon, f_MaleName_old, f_FemaleName_old)
};
struct Config_t_vip_animation : ConfigTable<Config_t_vip_animation, &Item_t_vip_animation::f_Index> {
    static constexpr std::string_view kName = "t_vip_animation";

    /// The profile setting that it belongs to, an EBeautifySetting.
    static u8 GetType(Row<Item_t_vip_animation> animation);
};

struct Item_t_mall_billboard {
    u32 f_BillboardID{};
    Cell f_AdvertisingPicture;
    // A tap opens: 1 the goods f_ChooseID, 2 and 3 a function, 4 spirit hatching, 5 the designer shop
    u16 f_Link{};
    u32 f_ChooseID{};
    u16 f_SpiritType{};
    Cell f_UpTime; // shown from then on; empty: always
    Cell f_DownTime; // not shown after; empty: no end

    bool IsShown(const DateTime& serverTime) const { return IsShownAt(serverTime, f_UpTime, f_DownTime); }

    FIELDS(f_BillboardID, f_AdvertisingPicture, f_Link, f_ChooseID, f_SpiritType, f_UpTime, f_DownTime)
};
struct Config_t_mall_billboard : RowTable<Config_t_mall_billboard, Item_t_mall_billboard> {
    static constexpr std::string_view kName = "t_mall_billboard";
};

struct Item_t_shop_mystic {
    u32 f_ShopID{};
    Cell f_ShopName_old;
    u32 f_ShopType{}, f_Value{};
    u32 f_Times{}; // when it ends; what counts is the time that the server tells (ClientMysticShop::Offer)
    u32 f_OldPrice{}, f_NewPrice{};
    Cell f_MaleReward; // reward texts
    Cell f_FemaleReward;

    std::string f_ShopName() const { return Localise(f_ShopName_old); }

    const Rewards& MaleItems() const { return m_rewards[0].Of(f_MaleReward); }
    const Rewards& FemaleItems() const { return m_rewards[1].Of(f_FemaleReward); }

    FIELDS(f_ShopID, f_ShopName_old, f_ShopType, f_Value, f_Times, f_OldPrice, f_NewPrice, f_MaleReward, f_FemaleReward)

private:
    std::array<RewardCell, 2> m_rewards;
};
struct Config_t_shop_mystic : ConfigTable<Config_t_shop_mystic, &Item_t_shop_mystic::f_ShopID> {
    static constexpr std::string_view kName = "t_shop_mystic";
};

/// Maps an item to the goods that provide it.
struct Item_t_purchase_channel {
    u32 f_GiveItemID{};
    Cell f_BuyItemID; // goods id
    FIELDS(f_GiveItemID, f_BuyItemID)
};
struct Config_t_purchase_channel : RowTable<Config_t_purchase_channel, Item_t_purchase_channel> {
    static constexpr std::string_view kName = "t_purchase_channel";

    /// The goods to buy for an item; 0, with a line in the log, when there are none.
    u32 GetBuyItemID(u32 giveItemID) const;
};

struct Item_t_purchase_times {
    u32 f_PurchaseTimesID{};
    u32 f_Value{}; // what one purchase gives
    u32 f_Times{}; // a day
    Cell f_MoneyQuantity; // first price, second …; the last one stays
    MallCurrencyType f_CurrencyType{};
    FIELDS(f_PurchaseTimesID, f_Value, f_Times, f_MoneyQuantity, Width<u16>(f_CurrencyType))
};
struct Config_t_purchase_times : ConfigTable<Config_t_purchase_times, &Item_t_purchase_times::f_PurchaseTimesID> {
    static constexpr std::string_view kName = "t_purchase_times";
};
