#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/social/DanceGroupRecords.h"

struct Item_t_dance_company_tree;
namespace GMClient {
struct GameMsg_S2C_DanceGroup_NotifyUpdateFacility;
struct GameMsg_S2C_DanceGroup_SyncFacility;
} // namespace GMClient

namespace ClientData {

class ClientItemData;

ENUM(eBaseBuildType, i32, BaseBuild, FosterTree, CleanHotSpring, ThrowSoap, PickUpSoap)

/// What the members of the dance group do each day: they sign, build, grow the tree, clean the spring and play with soap.
class GroupFacilities : public CSingleton<GroupFacilities>, public IClentDataProcesser {
public:
    using Items = std::vector<Shared<ClientItemData>>;

    void RegisterMessage() override;
    void ClearData() override;

    bool CanSign = true;
    u8 BuildCount = 0, TreeGrowCount = 0, SpringCleanCount = 0, ThrowSoapCount = 0, PickUpSoapCount = 0;
    u8 GetFacilityCountByBuildType(eBaseBuildType type) const;
    static i32 GetMaxCount(eBaseBuildType type); // How often the player's VIP level allows it each day.
    static i32 BuildMaxCount() { return GetMaxCount(eBaseBuildType::BaseBuild); }
    static i32 TreeGrowMaxCount() { return GetMaxCount(eBaseBuildType::FosterTree); }
    static i32 SpringCleanMaxCount() { return GetMaxCount(eBaseBuildType::CleanHotSpring); }
    // There is an attempt left, and the player can pay for one of the ways to do it.
    bool IsCanBuildBase() const;
    bool IsCanCultivateTree() const;
    bool IsCanCleanHotSpring() const;
    void SendMsgUpdateFacility(eBaseBuildType type, u8 option); // The option is a key of t_dance_company_facilities.
    void SengMsgDanceGroupSign();
    static Items GetDanceGroupCardData(); // The rewards for signing.
    void SendMsgDrawLots(u8 count);
    void SendMsgThrowSoap(u8 level, const std::string& content);
    void SendMsgPickUpSoap();

    std::vector<DanceGroupRecord> DanceGroupRecordList; // What has happened in the group, newest first.
    void GetEventList();

    // Red dots
    bool CanBuildBase() const;
    bool CanCard() const;
    bool CanGrowTree() const { return IsCanCultivateTree(); }
    bool CanCleanSpring() const { return IsCanCleanHotSpring(); }

    // Levels of the facilities: what a level takes in all, and how far the group is in its own
    static u32 GetUpLevelNeedBuildValByLevel(u32 level);
    static u32 GetTreeUpLevelNeedCultureValByLevel(u32 level);
    static u32 GetHotSpringUpLevelNeedCleanValByLevel(u32 level);
    u32 CurrUpLevelNeedBuildVal() const;
    u32 CurrTreeUpLevelNeedCultureVal() const;
    u32 CurrHotSpringUpLevelNeedCleanVal() const;
    u32 CurrLevelBuildVal() const;
    u32 CurrTreeLevelCultureVal() const;
    u32 CurrHotSpringLevelCleanVal() const;

    // Rewards of the tree for the player's sex
    static Items GetRewardListByTreeLevel(const Item_t_dance_company_tree& level);
    static u32 GetTreeRewardUnlockLevelById(const ClientItemData& item); // 1 when no level gives it.
    Items AllTreeRewardDataList() const; // From the group's level up, each once.
    std::vector<u32> AllTreeRewardIdList() const;
    // For scripts: what one level gives, and whether the group's own level gives an item.
    static std::vector<u32> GetRewardIdListByTreeLevel(u32 level);
    std::vector<u32> GetTreeRewardIdList() const;
    std::vector<u32> GetAllreeRewardIdList() const; // Of the last level but one.
    bool CheckUnlockByItemId(u32 itemID) const;

private:
    void OnFacilityCounts(const GameMsg_S2C_DanceGroup_SyncFacility& msg);
    void OnFacilityUpdate(const GameMsg_S2C_DanceGroup_NotifyUpdateFacility& msg);
};

} // namespace ClientData
