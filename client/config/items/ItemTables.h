#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"
#include "client/core/time/DateTime.h"

// Items and what items give.

enum class MallCurrencyType : int;
enum class Sex_Type : int;

/// What players pay with or are paid in; each stands for an item.
ENUM(eConsumeItemType, int, None = 0, Gold = 1, Pt = 2, Gem = 3, Exp = 4, Activeness = 5, RedCrystal = 6, SmallHorn = 7,
    BigHorn = 8, GroupHorn = 9, Apt = 10, GoldStar = 11, GemStar = 12, AngelCoin = 13, SpriteCoin = 14, GoldBell = 15,
    GroupCoin = 16, PartyPoints = 17, SpriteBall = 18, SpriteHatchCoin = 19, IdolCoin = 20, Fans = 21, ActGrabTreasureCoin = 22,
    ActWishStar = 23, ActReturnMedal = 24, ActMagicDurk = 25, ActLuckDice = 26, LoveTreeCoin = 27, LetterPaper = 28,
    PineCone = 29, SakuraCoin = 30, CardForRename = 31, StarExp = 32, ActGrabLuckStarCoin = 33, RainbowCoin = 34,
    IllustrationCion = 35, Family = 37, IdolEnergy = 38, FishMeat = 39, Courtyard = 40)

/// The rows of t_sundry that go by a name.
ENUM(SundryType, int, None = 0, ChangeNickNamePrice = 1, UnlockPhotoAlbumPrice = 2, AngelOnePrice = 3, SPriteOnePrice = 4,
    RandomTaskPrice = 5, FillCheckInPrice = 6, CreateDGPrice = 7, ChangeDRNamePrice = 8, OrdealPrice = 11, WheelPrice = 12,
    WitchPrice = 13, RacePrice = 14, LotteryPrice = 15, MagicArraySlotPrice = 16, MagicArraySpeedUpPrice = 17,
    SpiritExchangeRefreshPrice = 18, LoveLetterPrice = 21, SpecialLoveLetterPrice = 22, AngelBoxPrice = 23, DemonBoxPrice = 24,
    WishingWellRefreshPrice = 25, IdolShopRefreshPrice = 26, ShootingPrice = 27)

struct Item_t_item {
    u32 f_ItemID{};
    Cell f_Name_old;
    u32 f_FirstOrder{};
    Cell f_NameColor; // #FFCC00
    Cell f_IconName;
    Cell f_Gene; // what its use does: kind, second kind, experience
    u16 f_Type1{}; // class and subclass: for clothes the slot
    u16 f_Type2{};
    Sex_Type f_SexNeed{};
    Cell f_BestBefore; // how long it lasts, shown unchanged
    u16 f_AssignmentType{}; // what it is used for, and the value of that use
    u32 f_Assignment{};
    Cell f_Link; // not empty: opens a function, from the bag too
    Cell f_GainPath; // rows of t_guidance_of_growth: 3|4
    u32 f_MaxStackCount{};
    u16 f_Decompose{}; // 1: can be taken apart
    Cell f_DecomposeMaterial; // what that costs, and what it gives
    Cell f_DecomposeProductID;
    u16 f_LabelType{}; // grade: the sprite "itemLevel_" and this
    u16 f_LightEffect{}; // not 0: the icon glows
    u16 f_EffectOfItemFrame{}; // 1: rare, in a frame of its own
    Cell f_Description_old;

    std::string f_Name() const { return Localise(f_Name_old); }
    std::string f_Description() const { return Localise(f_Description_old); }
    FIELDS(f_ItemID, f_Name_old, f_FirstOrder, f_NameColor, f_IconName, f_Gene, f_Type1, f_Type2, Width<u16>(f_SexNeed),
        f_BestBefore, f_AssignmentType, f_Assignment, f_Link, f_GainPath, f_MaxStackCount, f_Decompose, f_DecomposeMaterial,
        f_DecomposeProductID, f_LabelType, f_LightEffect, f_EffectOfItemFrame, f_Description_old)
};
struct Config_t_item : ConfigTable<Config_t_item, &Item_t_item::f_ItemID> {
    static constexpr std::string_view kName = "t_item";

    /// The items for one use, in file order.
    Rows<Item_t_item> GetAssignmentList(u32 type) const;

private:
    Cached<OrderedMap<u16, Rows<Item_t_item>>> m_byAssignment;
};

struct Item_t_gift : RaisedOddsRow<Item_t_gift> {
    u32 f_ItemId{};
    Cell f_Name_old;
    u16 f_Type{}; // 0 plain, 1 random, 2 to choose from
    // Opens from: 2 player level, 3 VIP level, 4 seconds online, 5 seconds since it came, 6 a moment; others: at once
    u16 f_LimitType{};
    u32 f_LimitValue{};
    Cell f_GiftTargetMaleID, f_GiftRandomTimesMale;
    Cell f_DropMaleId; // rows of t_drop: 3001,3002|3003
    Cell f_GiftTargetFemaleID, f_GiftRandomTimesFemale, f_DropFemaleId, f_LuckyDrawTimesMale, f_LuckyDrawRewardMaleID,
        f_LuckyDrawTimesFemale, f_LuckyDrawRewardFemaleID, f_OpenTimePeriod;
    u16 f_CoverageType{};
    Cell f_CoverageDate, f_ChangeMaleID, f_ChangeFemaleID;
    Cell f_RewardMaleItem; // one reward
    Cell f_RewardFemaleItem;
    Cell f_PreviewIDM; // items shown on a model: 101|102
    Cell f_PreviewIDF, f_DropNoticeM, f_DropNoticeF, f_FirstDisplayMaleID, f_FirstDisplayFemaleID;

    std::string f_Name() const { return Localise(f_Name_old); }

    const std::vector<u32>& DropMaleIds() const;
    const std::vector<u32>& DropFemaleId() const;

    /// When a pack of limit type 6 may be opened, on the server's clock.
    DateTime LimitOpenTime() const;

    FIELDS(f_ItemId, f_Name_old, f_Type, f_LimitType, f_LimitValue, f_GiftTargetMaleID, f_GiftRandomTimesMale, f_DropMaleId,
        f_GiftTargetFemaleID, f_GiftRandomTimesFemale, f_DropFemaleId, f_LuckyDrawTimesMale, f_LuckyDrawRewardMaleID,
        f_LuckyDrawTimesFemale, f_LuckyDrawRewardFemaleID, f_OpenTimePeriod, f_CoverageType, f_CoverageDate, f_ChangeMaleID,
        f_ChangeFemaleID, f_RewardMaleItem, f_RewardFemaleItem, f_PreviewIDM, f_PreviewIDF, f_DropNoticeM, f_DropNoticeF,
        f_FirstDisplayMaleID, f_FirstDisplayFemaleID)

private:
    std::array<Cached<std::vector<u32>>, 2> m_drops; // for boys, for girls
};
struct Config_t_gift : ConfigTable<Config_t_gift, &Item_t_gift::f_ItemId> {
    static constexpr std::string_view kName = "t_gift";
};

struct Item_t_drop {
    u32 f_DropId{};
    Cell f_Name_old;
    u32 f_DropType{};
    Cell f_DropNum, f_DropWeight;
    Cell f_ItemId; // what the group can give: a reward text
    Cell f_RewardWeight;
    Sex_Type f_Gender{};

    std::string f_Name() const { return Localise(f_Name_old); }

    const Rewards& DropData() const { return m_rewards.Of(f_ItemId); }

    FIELDS(f_DropId, f_Name_old, f_DropType, f_DropNum, f_DropWeight, f_ItemId, f_RewardWeight, Width<u32>(f_Gender))

private:
    RewardCell m_rewards;
};
struct Config_t_drop : ConfigTable<Config_t_drop, &Item_t_drop::f_DropId> {
    static constexpr std::string_view kName = "t_drop";
};

struct Item_t_consume {
    u32 f_ConsumeID{}; // an eConsumeItemType
    u32 f_ItemID{};
    Cell f_Tips_old;

    std::string f_Tips() const { return Localise(f_Tips_old); }
    FIELDS(f_ConsumeID, f_ItemID, f_Tips_old)
};
struct Config_t_consume : ConfigTable<Config_t_consume, &Item_t_consume::f_ConsumeID> {
    static constexpr std::string_view kName = "t_consume";

    using eConsumeItemType = ::eConsumeItemType;

    // Kinds and their items; of several rows the last one counts
    const OrderedMap<eConsumeItemType, u32>& ItemIdDic() const;
    const OrderedMap<u32, eConsumeItemType>& ItemTypeDic() const;

    /// The item of a kind; 0 when it has none.
    u32 GetConsumeItemID(eConsumeItemType type) const;
    /// The kind that an item stands for, or None.
    eConsumeItemType GetConsumeItemType(u32 itemID) const;

private:
    Cached<OrderedMap<eConsumeItemType, u32>> m_itemOfType;
    Cached<OrderedMap<u32, eConsumeItemType>> m_typeOfItem;
};

struct Item_t_synthetise {
    u32 f_Formula{};
    Cell f_SynthetiseName_old;
    Cell f_SynthetiseItem; // what is made: one reward
    u32 f_CurrencyNum{}; // price
    MallCurrencyType f_CurrencyType{};
    Cell f_MaterialItem; // what it takes: a reward text
    u32 f_FormulaType{}; // not 0: a special formula
    u32 f_IsLocked{}; // 1: locked at first, with this hint
    Cell f_UnlockDesc;
    Sex_Type f_FormulaSex{};

    std::string f_SynthetiseName() const { return Localise(f_SynthetiseName_old); }
    FIELDS(f_Formula, f_SynthetiseName_old, f_SynthetiseItem, f_CurrencyNum, Width<u32>(f_CurrencyType), f_MaterialItem,
        f_FormulaType, f_IsLocked, f_UnlockDesc, Width<u32>(f_FormulaSex))
};
struct Config_t_synthetise : ConfigTable<Config_t_synthetise, &Item_t_synthetise::f_Formula> {
    static constexpr std::string_view kName = "t_synthetise";
};

/// Single values and prices that features know by their ids.
struct Item_t_sundry {
    u32 f_SundryID{};
    Cell f_Value; // a number, or several: 10|20
    MallCurrencyType f_CurrencyType{};
    Cell f_tips_old, f_ClassName, f_ClassNameType;

    std::string f_tips() const { return Localise(f_tips_old); }

    const std::vector<u32>& PriceList() const;

    FIELDS(f_SundryID, f_Value, Width<u16>(f_CurrencyType), f_tips_old, f_ClassName, f_ClassNameType)

private:
    Cached<std::vector<u32>> m_prices;
};
struct Config_t_sundry : ConfigTable<Config_t_sundry, &Item_t_sundry::f_SundryID> {
    static constexpr std::string_view kName = "t_sundry";

    using ConfigTable::GetConfig;
    Row<Item_t_sundry> GetConfig(SundryType row) const { return GetConfig(static_cast<u32>(row)); }
};

struct Item_t_present {
    u32 f_PresentId{}; // 0: not listed
    Cell f_Name_old;
    u32 f_ItemID{};
    Cell f_Icon;
    u16 f_Type{}; // 1: first group of the window, others: second
    u32 f_PopularityValue{}, f_WealthValue{}, f_LoveValue{};
    u16 f_EffectRange{};
    Cell f_EffectsResources; // played when it is given

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_PresentId, f_Name_old, f_ItemID, f_Icon, f_Type, f_PopularityValue, f_WealthValue, f_LoveValue, f_EffectRange,
        f_EffectsResources)
};
struct Config_t_present : RowTable<Config_t_present, Item_t_present> {
    static constexpr std::string_view kName = "t_present";
};
