#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Player levels and what they open.

enum class Sex_Type : int;

struct Item_t_level {
    u32 f_RoleLevel{}, f_RoleExp{};
    FIELDS(f_RoleLevel, f_RoleExp)
};
struct Config_t_level : ConfigTable<Config_t_level, &Item_t_level::f_RoleLevel> {
    static constexpr std::string_view kName = "t_level";
};

struct Item_t_levellock {
    u32 f_FuncID{};
    Cell f_FuncName_old;
    u32 f_UnlockLevel{}; // player level from which the function is open
    Cell f_BuildingName; // object of the scene
    u32 f_ShowEffect{}; // 1: players are told when it opens
    u32 f_BuildingType{};

    std::string f_FuncName() const { return Localise(f_FuncName_old); }
    FIELDS(f_FuncID, f_FuncName_old, f_UnlockLevel, f_BuildingName, f_ShowEffect, f_BuildingType)
};
struct Config_t_levellock : ConfigTable<Config_t_levellock, &Item_t_levellock::f_FuncID> {
    static constexpr std::string_view kName = "t_levellock";
    static constexpr u32 showEffect = 1; // the f_ShowEffect of what is announced

    Rows<Item_t_levellock> GetConfigByLevel(u32 level) const;

    /// Adds what players are told of when they rise from one level to another. True when the list is not empty then.
    bool IsOpenNewFunc(u32 oldLevel, u32 newLevel, Rows<Item_t_levellock>& list) const;
};

/// Functions, each with a reward for reaching its level.
struct Item_t_growth_line {
    u32 f_FuncID{};
    Cell f_FuncName_old, f_IconName;
    u32 f_UnlockLevel{};
    Cell f_BuildingName; // of the main city
    float f_BuildingSize{};
    Cell f_FuncDes_old;
    Cell f_OutputPreviewM; // what it gives: 101|102
    Cell f_OutputPreviewF;
    Cell f_RewardsM; // reward texts
    Cell f_RewardsF;

    std::string f_FuncName() const { return Localise(f_FuncName_old); }
    std::string f_FuncDes() const { return Localise(f_FuncDes_old); }
    FIELDS(f_FuncID, f_FuncName_old, f_IconName, f_UnlockLevel, f_BuildingName, f_BuildingSize, f_FuncDes_old, f_OutputPreviewM,
        f_OutputPreviewF, f_RewardsM, f_RewardsF)
};
struct Config_t_growth_line : ConfigTable<Config_t_growth_line, &Item_t_growth_line::f_FuncID> {
    static constexpr std::string_view kName = "t_growth_line";

    Row<Item_t_growth_line> GetGrowthLineByFuncId(u32 funcId) const { return GetConfig(funcId); }
    std::vector<u32> GetPreViews(u32 funcId, Sex_Type sex) const;
    Rewards GetRewardItems(u32 funcId, Sex_Type sex) const;

    bool HasNextLock(u16 curLevel) const; // whether higher levels open more

    // By the functions whose reward the player has got already
    Rows<Item_t_growth_line> UnGetRewardGrowthLineList(const std::vector<u32>& got) const;
    std::vector<u32> GetUnGetRewardLineList(const std::vector<u32>& got) const;
    std::vector<u32> CanRewardFuncIds(u16 curLevel, const std::vector<u32>& got) const;
    Row<Item_t_growth_line> GetCurGrowthLineByLevel(u16 curLevel, const std::vector<u32>& got) const; // to aim for
};

/// Suggestions of what to do next, grouped under tags.
struct Item_t_guidance_of_growth {
    u32 f_TypeID{};
    u32 f_TypeEnum{}; // the tag
    Cell f_TypeName_old, f_FunctionName_old, f_FunctionDescribe_old;
    u32 f_Level{};
    u32 f_TraceID{}; // where it leads
    u32 f_ShowInGuidance{}; // 1: its tag is listed

    std::string f_TypeName() const { return Localise(f_TypeName_old); }
    std::string f_FunctionName() const { return Localise(f_FunctionName_old); }
    std::string f_FunctionDescribe() const { return Localise(f_FunctionDescribe_old); }
    FIELDS(f_TypeID, f_TypeEnum, f_TypeName_old, f_FunctionName_old, f_FunctionDescribe_old, f_Level, f_TraceID, f_ShowInGuidance)
};
struct Config_t_guidance_of_growth : ConfigTable<Config_t_guidance_of_growth, &Item_t_guidance_of_growth::f_TypeID> {
    static constexpr std::string_view kName = "t_guidance_of_growth";

    struct UpGuideGrowthTagItemData {
        u32 typeEnum = 0;
        std::string typeName;
    };

    /// The tags, each as often as its entries come in a row.
    std::vector<UpGuideGrowthTagItemData> tagDataList() const;
    u32 minTagType() const; // the first one; 0 without any
    Rows<Item_t_guidance_of_growth> GetConfigListByType(u32 type) const;

private:
    Rows<Item_t_guidance_of_growth> Tags() const; // the first row of each
};
