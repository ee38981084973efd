#pragma once
#include <map>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/role/bag/ClientItemData.h"

namespace GMClient {
struct GameMsg_S2C_Item_SyncClothGroup;
struct GameMsg_S2C_Item_UpdateClothGroupRes;
} // namespace GMClient

namespace ClientData {

using ClothesBySlot = std::map<ItemCloth_3rdType, Shared<ClientItemData>>;
using SingleIDsBySlot = std::map<ItemCloth_3rdType, i64>;

/// One saved outfit. It refers to the bag by single ids, so it never hands out an outdated record.
class ClientClothGroupData {
public:
    u8 groupID = 0;
    std::string groupName; // Empty until the player names it.
    u16 openVipLevel = 0;
    OrderedMap<u32, u32> DicPinchFace; // The body details that were saved with it.

    /// Returns the bag's stacks and the defaults. A stack that has left the bag leaves its slot empty until the next refresh.
    ClothesBySlot dicCloths() const;
    /// Returns the item ids of its stacks that have left the bag.
    std::vector<u32> LostItems() const;

private:
    friend class ClientClothGroups;
    struct Stack {
        i64 m_singleID = 0;
        u32 m_itemID = 0;
    };
    std::map<ItemCloth_3rdType, Stack> m_stacks;
    ClothesBySlot m_defaults; // For the slots that were bare at the last refresh.
};

/// The local player's outfits. The current one is what the player wears everywhere.
class ClientClothGroups : public CSingleton<ClientClothGroups>, public IClentDataProcesser {
public:
    static constexpr u8 kCurrentGroup = 255; // Stands for the current group in a save or an unlock request.

    /// The player looks different: her clothes, their colours, her face or her body. Whoever shows her follows this event. The
    /// others below answer her own requests.
    static constexpr Event<> Str_OnLookChanged{"OnLookChanged"};

    static constexpr Event<bool> Str_UpdateCurrentClothGroupRes{"UpdateCurrentClothGroupRes"};
    static constexpr Event<u8> Str_UpdateClothGroupByIDRes{"UpdateClothGroupByIDRes"};
    static constexpr Event<u8, std::string> Str_UpdateClothNameRes{"UpdateClothNameRes"};
    /// Carries the success and the item ids of the group's stacks that have left the bag.
    static constexpr Event<bool, const std::vector<u32>&> Str_SelectClothGroupRes{"SelectClothGroupRes"};
    static constexpr Event<bool> Str_UnLockClothGroupRes{"UnLockClothGroupRes"};
    static constexpr Event<bool> Str_ChangeClothRes{"ChangeClothRes"};

    i32 MaxGroups = 0;

    void RegisterMessage() override;
    void ClearData() override;

    u8 CurGroupID() const { return m_CurGroupID; }
    u8 CurMaxUnLockGroupID() const { return m_MaxGroupID; }
    const std::map<u8, Shared<ClientClothGroupData>>& ClothGroups() const { return m_DicClothGroups; }
    Shared<ClientClothGroupData> GetGroup(u8 groupID) const; // Null if there is none.
    const ClothesBySlot& DefaultCloths() const { return m_DicDefaultCloth; }
    Shared<ClientItemData> GetDefaultCloth(ItemCloth_3rdType slot) const;
    static ClothesBySlot DefaultsOfModel(u32 modelID);

    // What the player wears now, in the order of the slots. Expired items stay in.
    ItemList GetCurrentEquipedCloth() const;
    std::vector<u32> GetCurrentEquipedClothByID() const;
    SingleIDsBySlot currentEquipedCloth() const; // Without the defaults.
    /// Returns the same with one slot changed; single id 0 empties it.
    SingleIDsBySlot GetChangedClothGroupData(i64 itemSingleID, ItemCloth_3rdType type) const;
    std::optional<u32> GetCurFaceID() const;
    bool IsInCurrentClothGroup(u32 itemID) const;
    bool IsInClothGroups(i64 singleID) const;
    /// Completes anybody's worn items with the defaults of a model.
    static std::vector<u32> AppendDefaultClothGroup(const std::vector<u32>& itemsID, u8 modleID);

    // With announceChange, a successful save also broadcasts Str_ChangeClothRes.
    void UpdateClothGroup(const SingleIDsBySlot& dicClothInfo, u8 groupID = kCurrentGroup, bool announceChange = false);
    void UpdateClothGroupAndSomato(
        const SingleIDsBySlot& dicClothInfo, const OrderedMap<u32, u32>& somatotype, bool announceChange = false);
    void SelectClothGroup(u8 groupID);
    void UnlockClothGroup(u8 groupID);
    void UpDateClothGroupName(std::string strName, u8 groupID);

private:
    void ClearGroups();
    void Save(const SingleIDsBySlot& clothes, u8 groupID, const OrderedMap<u32, u32>& body, bool announceChange);
    void OnNotifySyncClothGroup(const GameMsg_S2C_Item_SyncClothGroup& msg);
    void OnNotifyClothGroupUpdate(const GameMsg_S2C_Item_UpdateClothGroupRes& msg);
    void RefreshGroupCloths(
        ClientClothGroupData& group, const OrderedMap<u8, i64>& clothes, const OrderedMap<u32, u32>& body) const;
    u8 Resolve(u8 groupID) const { return groupID == kCurrentGroup ? m_CurGroupID : groupID; }

    u8 m_CurGroupID = 0;
    u8 m_MaxGroupID = 0;
    std::map<u8, Shared<ClientClothGroupData>> m_DicClothGroups;
    ClothesBySlot m_DicDefaultCloth;
    std::shared_ptr<Endable> m_saving; // The wait mask of a save. Its reply comes as a push.
    bool m_isChangeAnnounced = false;
};

} // namespace ClientData
