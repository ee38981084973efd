/*
 * Describes the rows of the activity tables and the tables that hold them. An Item struct holds
 * the columns of one row and names them in FIELDS, and the Config struct after it gives the
 * table's name. Tables with a key column derive from ConfigTable, the others from RowTable. Texts,
 * dates and lists stay in their cells as written, and methods of the row localise or parse them
 * when asked. The star avenue and exchange tables also keep filtered lists, which they hand out by
 * reference.
 */
#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Activities for a time: what they ask for, give and sell. Their dates are on the server's clock.

enum class MallCurrencyType : int;

// Cells ending in _old hold what Localise() is given. Code that shows a text should call the
// method without that ending, such as f_Name() for f_Name_old.
struct Item_t_activity {
    u32 f_ID{}, f_Type{};
    Cell f_Name_old, f_Relation, f_Pic;
    Cell f_StartTime_old; // what players read of its time
    Cell f_BeginDate; // 2026-1-1 0:00:00
    Cell f_EndDate, f_Detail_old;
    u32 f_Sort{}, f_Activitytype{};
    Cell f_Remark, f_IconCoordinate, f_man, f_female, f_picture, f_ShowType;

    std::string f_Name() const { return Localise(f_Name_old); }
    std::string f_StartTime() const { return Localise(f_StartTime_old); }
    std::string f_Detail() const { return Localise(f_Detail_old); }

    // Whether an activity is open depends on f_BeginDate and f_EndDate alone. f_StartTime_old is
    // text for display, so changing it does not move the opening.
    DateTime BeginTime() const { return DateTime::ParseStrict(f_BeginDate); }
    DateTime EndTime() const { return DateTime::ParseStrict(f_EndDate); }
    // Both ends count as open. The two cells are parsed again at each call, so code that asks
    // often for many rows may want to keep the times.
    bool IsOpen(const DateTime& nowTime) const { return BeginTime() <= nowTime && nowTime <= EndTime(); }

    FIELDS(f_ID, f_Type, f_Name_old, f_Relation, f_Pic, f_StartTime_old, f_BeginDate, f_EndDate, f_Detail_old, f_Sort,
        f_Activitytype, f_Remark, f_IconCoordinate, f_man, f_female, f_picture, f_ShowType)
};
// The second argument points to the member that is the key, so rows of this table are looked up by
// f_ID.
struct Config_t_activity : ConfigTable<Config_t_activity, &Item_t_activity::f_ID> {
    static constexpr std::string_view kName = "t_activity";
};

struct Item_t_activity_7day_fight {
    u32 f_Days{};
    Cell f_QuestID; // rows of t_quest: 1|2
    Cell f_Pic;

    // A cell of 1|2 gives the ids 1 and 2. The result is a reference obtained through m_quests, so
    // do not keep it longer than the row.
    const std::vector<u32>& TaskId() const { return m_quests.Of(f_QuestID); }

    FIELDS(f_Days, f_QuestID, f_Pic)

private:
    // Derived from f_QuestID and not a column itself, which is why FIELDS leaves it out.
    IdCell m_quests;
};
// The key is the day, so a day's number leads to the row with its quests.
struct Config_t_activity_7day_fight : ConfigTable<Config_t_activity_7day_fight, &Item_t_activity_7day_fight::f_Days> {
    static constexpr std::string_view kName = "t_activity_7day_fight";
};

/// Only the first row counts.
struct Item_t_activity_7day_fight_reward {
    Cell f_Activate; // what lights a day's star: item,count
    Cell f_FinalRewardMale; // reward texts
    Cell f_FinalRewardFemale, f_Pic;
    FIELDS(f_Activate, f_FinalRewardMale, f_FinalRewardFemale, f_Pic)
};
// There is no key column, so a row can only be told by its place in the table.
struct Config_t_activity_7day_fight_reward : RowTable<Config_t_activity_7day_fight_reward, Item_t_activity_7day_fight_reward> {
    static constexpr std::string_view kName = "t_activity_7day_fight_reward";
};

/// Quests of an activity.
struct Item_t_activity_Activetask {
    u32 f_TaskId{}; // row of t_quest
    // No method of this row parses these two, so code that needs the dates has to read the cells
    // itself.
    Cell f_StartTime, f_EndTime;
    u32 f_Type{}; // for the star avenue: 1 daily, 2 weekly
    u32 f_ActivityId{}; // 44 the fight of seven days, 45 the star avenue
    FIELDS(f_TaskId, f_StartTime, f_EndTime, f_Type, f_ActivityId)
};
// The key covers the quests of all activities, while GetStarLightConfig() finds only those of the
// star avenue.
struct Config_t_activity_Activetask : ConfigTable<Config_t_activity_Activetask, &Item_t_activity_Activetask::f_TaskId> {
    static constexpr std::string_view kName = "t_activity_Activetask";

    /// The quests of the star avenue.
    const Rows<Item_t_activity_Activetask>& configDic_StarLight() const;
    Row<Item_t_activity_Activetask> GetStarLightConfig(u32 taskId) const;

private:
    // Keeps the filtered list alive, so that configDic_StarLight() can return a reference instead
    // of a copy.
    Cached<Rows<Item_t_activity_Activetask>> m_starAvenue;
};

/// The week in which a quest is open.
struct Item_t_activity_Activeweeklytask {
    u32 f_TaskId{}; // row of t_quest
    Cell f_StartTime; // 2026-1-1 0:00:00
    Cell f_EndTime;

    // Three states rather than a bool, so that a quest still to come (Lock) can be told from one
    // that is over (Overdue).
    CLASS_ENUM(OpenType, int, Overdue, UnLock, Lock)

    // Times in seconds since 1970
    i64 BeginTime() const;
    i64 EndTime() const;
    // nowTime has to be in seconds as well. A time in milliseconds would be far past any end
    // written in seconds and make a current quest Overdue.
    OpenType IsOpen(i64 nowTime) const;

    FIELDS(f_TaskId, f_StartTime, f_EndTime)
};
struct Config_t_activity_Activeweeklytask : RowTable<Config_t_activity_Activeweeklytask, Item_t_activity_Activeweeklytask> {
    static constexpr std::string_view kName = "t_activity_Activeweeklytask";

    // This is a plain list of rows, whereas configDic() of a table such as Config_t_ranktime is
    // walked as pairs of key and row.
    const Rows<Item_t_activity_Activeweeklytask>& configDic() const { return AllRows(); }
    // The table has no key, so this searches by f_TaskId.
    Row<Item_t_activity_Activeweeklytask> GetConfig(u32 taskId) const;
};

struct Item_t_activity_exchange {
    u32 f_ID{}; // among those of its type
    u32 f_Type{};
    Cell f_MaterialNeed; // what it costs: item,count
    Cell f_RewardMale; // reward texts
    Cell f_RewardFemale;
    u32 f_LimitNum{};

    // The cell is parsed at each call, so keep the result if it is needed more than once.
    RewardItemElem Material() const;
    std::string PreferencesKey() const; // what the player has ticked is kept under it

    FIELDS(f_ID, f_Type, f_MaterialNeed, f_RewardMale, f_RewardFemale, f_LimitNum)
};
// f_ID alone does not name a row here: types 1 and 2 can both have an id 3. That is why the table
// has no key and lookups take the type as well.
struct Config_t_activity_exchange : RowTable<Config_t_activity_exchange, Item_t_activity_exchange> {
    static constexpr std::string_view kName = "t_activity_exchange";

    const Rows<Item_t_activity_exchange>& GetItemsByActivityType(u32 activityType) const;
    Row<Item_t_activity_exchange> GetExchargeItemByID(u32 activityType, u32 id) const;

private:
    // One list for each type that was asked for, since the filter depends on an argument and a
    // single Cached list would not do.
    CachedBy<u32, Rows<Item_t_activity_exchange>> m_byType;
};

/// Gifts for a payment, row of t_Recharge.
struct Item_t_activity_recharge_shopping {
    u32 f_ID{}, f_RechargeID{};
    Cell f_Title_old, f_Content_old, f_BeginDate;
    // Stays a text here: unlike Item_t_activity, this row has no method that parses its dates or
    // tells whether the sale is on.
    Cell f_EndDate; // when its sale ends: 2026-1-1 0:00:00
    Cell f_StartTimes, f_Names_old, f_Pics;
    Cell f_RewardM; // reward texts
    Cell f_RewardF;
    u32 f_PurchaseTimes{}; // how often

    std::string f_Title() const { return Localise(f_Title_old); }
    std::string f_Content() const { return Localise(f_Content_old); }
    std::string f_Names() const { return Localise(f_Names_old); }
    FIELDS(f_ID, f_RechargeID, f_Title_old, f_Content_old, f_BeginDate, f_EndDate, f_StartTimes, f_Names_old, f_Pics, f_RewardM,
        f_RewardF, f_PurchaseTimes)
};
struct Config_t_activity_recharge_shopping : RowTable<Config_t_activity_recharge_shopping, Item_t_activity_recharge_shopping> {
    static constexpr std::string_view kName = "t_activity_recharge_shopping";
};

// Like Item_t_activity_recharge_shopping, but without content, names, pictures and dates, so a row
// says nothing about when its sale runs.
struct Item_t_activity_recharge_shopping1 {
    u32 f_ID{}, f_RechargeID{};
    Cell f_Title_old;
    Cell f_RewardM; // reward texts
    Cell f_RewardF;
    u32 f_PurchaseTimes{}; // how often

    std::string f_Title() const { return Localise(f_Title_old); }
    FIELDS(f_ID, f_RechargeID, f_Title_old, f_RewardM, f_RewardF, f_PurchaseTimes)
};
struct Config_t_activity_recharge_shopping1 : RowTable<Config_t_activity_recharge_shopping1, Item_t_activity_recharge_shopping1> {
    static constexpr std::string_view kName = "t_activity_recharge_shopping1";
};

struct Item_t_activity_Limitedtimepurchase {
    // Both prices and the discount are columns of their own and nothing here derives one from
    // another, so a change to one in the table has to be carried over to the others by hand. The
    // currency is a plain number here, not a MallCurrencyType.
    u32 f_Id{}, f_Originalprice{}, f_discountprice{}, f_Discount{}, f_Moneytype{};
    u32 f_Buyfrequency{}; // how often
    Cell f_RewardMale; // reward texts
    Cell f_RewardFemale;
    FIELDS(f_Id, f_Originalprice, f_discountprice, f_Discount, f_Moneytype, f_Buyfrequency, f_RewardMale, f_RewardFemale)
};
struct Config_t_activity_Limitedtimepurchase
    : RowTable<Config_t_activity_Limitedtimepurchase, Item_t_activity_Limitedtimepurchase> {
    static constexpr std::string_view kName = "t_activity_Limitedtimepurchase";
};

/// Cards that are paid for once and give something every day.
struct Item_t_activity_card {
    u32 f_RechargeID{}, f_CardID{}, f_Time{};
    FIELDS(f_RechargeID, f_CardID, f_Time)
};
struct Config_t_activity_card : RowTable<Config_t_activity_card, Item_t_activity_card> {
    static constexpr std::string_view kName = "t_activity_card";
};

struct Item_t_activity_card_reward {
    u32 f_ID{};
    // Kept as written; no method of this row splits it into cards.
    Cell f_Cards;
    Cell f_DailyRewardM; // reward texts
    Cell f_DailyRewardF, f_UiTips_old;

    std::string f_UiTips() const { return Localise(f_UiTips_old); }
    FIELDS(f_ID, f_Cards, f_DailyRewardM, f_DailyRewardF, f_UiTips_old)
};
struct Config_t_activity_card_reward : RowTable<Config_t_activity_card_reward, Item_t_activity_card_reward> {
    static constexpr std::string_view kName = "t_activity_card_reward";
};

struct Item_t_activity_redpacket {
    u32 f_ID{}, f_RechargeID{};
    Cell f_PacketName_old;
    u32 f_PacketDiamond{}, f_PacketCount{}, f_MinDiamond{};

    std::string f_PacketName() const { return Localise(f_PacketName_old); }
    FIELDS(f_ID, f_RechargeID, f_PacketName_old, f_PacketDiamond, f_PacketCount, f_MinDiamond)
};
struct Config_t_activity_redpacket : RowTable<Config_t_activity_redpacket, Item_t_activity_redpacket> {
    static constexpr std::string_view kName = "t_activity_redpacket";
};

struct Item_t_activity_starlight_buylevel {
    u32 f_Index{};
    // The enum is only declared in this header, with int as its underlying type. That is enough to
    // store a value, but its enumerators cannot be named here.
    MallCurrencyType f_CurrencyType{};
    u32 f_CurrencyValue{};
    u32 f_LevelUp{}; // levels that it gives
    // Width states the column's width apart from the enum's own type. It is u32 in this table but
    // u16 for the currency in the blind box tables, so do not copy the line from one to the other.
    FIELDS(f_Index, Width<u32>(f_CurrencyType), f_CurrencyValue, f_LevelUp)
};
struct Config_t_activity_starlight_buylevel : RowTable<Config_t_activity_starlight_buylevel, Item_t_activity_starlight_buylevel> {
    static constexpr std::string_view kName = "t_activity_starlight_buylevel";
};

/// Levels of the star avenue. Each has a reward for everybody and one for VIPs.
struct Item_t_activity_starlight_level {
    u32 f_Level{}, f_StarlightExp{};
    Cell f_OrdinaryRewardM, f_OrdinaryRewardF, f_StarlightRewardM, f_StarlightRewardF;
    // Both flags are u16 while the other numbers of the row are u32. Keep the types in step with
    // the columns.
    u16 f_ImportantDisplay{}; // 1: shown before it is reached
    u16 f_AloneDisplay{};
    FIELDS(f_Level, f_StarlightExp, f_OrdinaryRewardM, f_OrdinaryRewardF, f_StarlightRewardM, f_StarlightRewardF,
        f_ImportantDisplay, f_AloneDisplay)
};
// The key is the level itself, so the row of a level is found without a search through the
// experience values.
struct Config_t_activity_starlight_level
    : ConfigTable<Config_t_activity_starlight_level, &Item_t_activity_starlight_level::f_Level> {
    static constexpr std::string_view kName = "t_activity_starlight_level";
};

// Holds only the payment and its texts. What the payment gives is not part of this row.
struct Item_t_activity_starlight_recharge {
    u32 f_ID{}, f_RechargeID{};
    Cell f_Title_old, f_Content_old;

    std::string f_Title() const { return Localise(f_Title_old); }
    std::string f_Content() const { return Localise(f_Content_old); }
    FIELDS(f_ID, f_RechargeID, f_Title_old, f_Content_old)
};
struct Config_t_activity_starlight_recharge : RowTable<Config_t_activity_starlight_recharge, Item_t_activity_starlight_recharge> {
    static constexpr std::string_view kName = "t_activity_starlight_recharge";
};
