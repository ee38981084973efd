#pragma once
#include <map>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/core/time/DateTime.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/bag/ClientItemData.h"

enum class eConsumeItemType : int;
namespace GMClient {
struct GameMsg_S2C_Item_Sync;
struct GameMsg_S2C_Item_SyncGiftOpenLimit;
struct GameMsg_S2C_Item_Update;
} // namespace GMClient

namespace ClientData {

/// What counts towards the moment at which a held gift pack may be opened.
struct LimitTimeGiftData {
    i64 singleID = 0;
    i32 onlineTime = 0; // The seconds online that the server had counted when it sent this.
    i32 createTime = 0;
    DateTime dtCreate;
};

/// The local player's bag and the requests about its items.
class ClientItem : public CSingleton<ClientItem>, public IClentDataProcesser {
public:
    static constexpr u32 MAXUSECOUNT = 99; // The most that one request uses.
    static constexpr std::string_view Str_ItemErrorHand = "ItemError_"; // The text keys of item errors begin with this.

    static constexpr Event<bool> Str_OnSellItemResHandle{"OnSellItemRes"};
    static constexpr Event<bool> Str_OnUseItemResHandle{"OnUseItemRes"};
    static constexpr Event<const std::vector<RewardItemElem>&> Str_OnOpenPackageResHandle{"Str_OnOpenPackageResHandle"};
    static constexpr Event<bool> Str_OnResolveItemResHandle{"Str_OnResolveItemResHandle"};
    // A currency that is held as an item has changed.
    static constexpr Event<> Str_OnRefreshStarStone{"OnRefreshStarStone"};
    static constexpr Event<> Str_OnRefreshGoldStar{"OnRefreshGoldStar"};
    static constexpr Event<> Str_OnRefreshGemStar{"OnRefreshGemStar"};
    static constexpr Event<> Str_OnRefreshSpiritExchangeItem{"OnRefreshSpiritExchangeItem"};
    static constexpr Event<> Str_OnRefreshDanceGroupCoin{"OnRefreshDanceGroupCoin"};
    static constexpr Event<> Str_OnRefreshSpiritBall{"OnRefreshSpiritBall"};
    static constexpr Event<> Str_OnRefreshWishSpriteCoin{"OnRefreshWishSpriteCoin"};
    static constexpr Event<> Str_OnRefreshWishAngelCoin{"OnRefreshWishAngelCoin"};
    static constexpr Event<> Str_OnRefreshSpriteHatchCoin{"OnRefreshSpriteHatchCoin"};
    static constexpr Event<> Str_OnRefreshActGrabTreasureCoin{"OnRefreshActGrabTreasureCoin"};
    static constexpr Event<> Str_OnRefreshActGrabLuckStarCoin{"OnRefreshActGrabLuckStarCoin"};
    static constexpr Event<> Str_OnRefreshIdolCoin{"OnRefreshIdolCoin"};
    static constexpr Event<> Str_OnRefreshLoveTreeCoin{"OnRefreshLoveTreeCoin"};
    static constexpr Event<> Str_OnRefreshSakuraCoin{"Str_OnRefreshSakuraCoin"};
    static constexpr Event<> Str_OnRefreshRainbowCoin{"Str_OnRefreshRainbowCoin"};
    static constexpr Event<> Str_OnRefreshFamilyCoin{"Str_OnRefreshFamilyCoin"};
    static constexpr Event<> Str_OnRefreshFishMeat{"Str_OnRefreshFishMeat"};

    // The gift windows and the bag window keep these here.
    std::vector<u32> FirstShowNotHaveIDs;
    u32 CurrentUseItemID = 0;
    eBagGoodsSortType CurrentBagSortType{};

    void RegisterMessage() override;
    void ClearData() override;

    void OnItemSync(const GameMsg_S2C_Item_Sync& msg);
    void OnItemUpdate(const GameMsg_S2C_Item_Update& msg);

    // Stacks. The finders return null when nothing is held.
    u32 GetItemAllCount(u32 itemID) const;
    u32 GetItemNum(eConsumeItemType type) const;
    u32 GetUnEquipedItemAllCount(u32 itemID) const;
    Shared<ClientItemData> GetItemBySingleID(i64 singleID) const;
    Shared<ClientItemData> GetItemByItemID(u32 itemID) const;
    Shared<ClientItemData> GetItemByLongestTime(u32 itemID) const;
    void GetSameItemIDInBag(u32 itemID, ItemList& list) const; // Appends to the list.
    ItemList Where(const std::function<bool(const ClientItemData&)>& test) const;
    /// Returns up to 30 stacks that the player has more than once, and selects them.
    ItemList GetCanResolveItemList() const;
    std::optional<LimitTimeGiftData> GetLimitTimeGiftData(i64 singleID) const;
    i64 LeftOnlineTime() const; // The seconds since the gift limits arrived.
    void SetLeftOnlineTime(i64 serverTime) { m_saveOnlineTimePoint = serverTime; }

    static bool IsTimeOverdue(i64 expiry);
    static std::string_view GetItemIconName(Row<Item_t_item> item);
    static std::string GetItemTagName(Row<Item_t_item> item); // Empty for an item without a tag.
    static bool IsPtItem(u32 itemID) { return itemID >= 1017 && itemID <= 1019; }
    static void SortItemByGrid(ItemList& list);

    // Requests (ItemRequests.cpp)
    void UseItem(i64 singleID, u32 count, u32 option = 0);
    void ResolveItem(OrderedMap<i64, u8> counts, const Secret<std::string>& code);
    void SellItem(u32 /*itemID*/, u32 /*count*/) {} // The game does not offer selling.
    void DecomposeCode(const Secret<std::string>& oldCode, const Secret<std::string>& newCode, Callback<> onDone = {});

    /// The code that guards decomposition. It stays in memory and is never shown or logged.
    const Secret<std::string>& ResolvePwd() const { return m_resolvePwd; }
    void SetResolvePwd(Secret<std::string> code) { m_resolvePwd = std::move(code); }
    bool HasResolvePwd() const { return !m_resolvePwd.IsEmpty(); }

    // The stacks of each tab, unsorted (BagTabs.cpp)
    ItemList GetFilteredBagOfClothing(ItemBagFilter_Clothing tab) const;
    ItemList GetFilteredBagOfJewelry(ItemBagFilter_Jewelry tab) const;
    ItemList GetFilteredBagOfCosmetics(ItemBagFilter_Cosmetics tab, std::optional<u32> faceID = {}) const;
    ItemList GetFilteredBagOfTattoo(ItemBagFilter_Tattoo tab) const;
    ItemList GetFilteredBagOfEquip(ItemBagFilter_Equip tab) const;
    ItemList GetFilteredBagOfSpecial(ItemBagFilter_Special tab) const;
    ItemList GetFilteredBagOfItem(ItemBagFilter_Props tab) const;
    ItemList GetFilteredBabyBagOfItem(ItemBagFilter_Props tab) const;
    ItemList GetFilteredBagOfRecentGetItem(ItemBagFilter_Recent tab = ItemBagFilter_Recent::All) const;
    ItemList GetFilteredBagOfBabyTravelFood() const { return GetFilteredBabyBagOfItem(ItemBagFilter_Props::Food); }
    ItemList GetFilteredBagOfBabyTravelTool() const { return GetFilteredBabyBagOfItem(ItemBagFilter_Props::Tool); }
    ItemList GetFilteredBagOfBabyTravelLucky() const { return GetFilteredBabyBagOfItem(ItemBagFilter_Props::Lucky); }
    ItemList GetFilteredBagOfBabyTravelGod() const { return GetFilteredBabyBagOfItem(ItemBagFilter_Props::God); }
    ItemList GetFilteredBagOfBabyHandbook() const { return GetFilteredBabyBagOfItem(ItemBagFilter_Props::Native); }
    ItemList GetFilteredDiyOfClothing(ItemBagFilter_Clothing tab) const;
    ItemList GetFilteredMagicBagOfAll(ItemMagicBagFilter_Main tab) const;
    // Each of these lists nothing for any tab but its own.
    ItemList GetFilteredMagicBagOfHair(ItemMagicBagFilter_Main tab) const;
    ItemList GetFilteredMagicBagOfCoat(ItemMagicBagFilter_Main tab) const;
    ItemList GetFilteredMagicBagOfPants(ItemMagicBagFilter_Main tab) const;
    ItemList GetFilteredMagicBagOfShoes(ItemMagicBagFilter_Main tab) const;
    ItemList GetFilteredMagicBagOfAllBody(ItemMagicBagFilter_Main tab) const;
    ItemList GetFilteredMagicBagOfVehicle(ItemBagFilter_Jewelry tab) const;
    ItemList GetFilteredMagicBagOfJewelry(ItemBagFilter_Jewelry tab) const;

    // Groups of slots (BagTabs.cpp)
    static bool IsClothByCharacter(ItemCloth_3rdType slot);
    static void SplitClothList(const ItemList& items, ItemList& clothes, ItemList& jewelry);
    static void IdolCombinationSplitClothList(const ItemList& items, ItemList& clothes);
    /// Puts the pieces on, and takes off what they clash with. No defaults are put back.
    static void ReplaceClothData(ItemList& outfit, const ItemList& pieces);
    static bool IsEquipCurrTypeEquip(ItemCloth_3rdType slot);

private:
    void ClearStacks();
    void Unlist(const Shared<ClientItemData>& stack);
    const ItemList& StacksOf(u32 itemID) const;
    void OnGiftLimits(const GameMsg_S2C_Item_SyncGiftOpenLimit& msg);

    OrderedMap<i64, Shared<ClientItemData>> m_dicAllItems;
    std::map<u32, ItemList> m_dicItemTypes; // The stacks of each item, in the order of their arrival.
    OrderedMap<i64, LimitTimeGiftData> m_dicLimitGift;
    i64 m_saveOnlineTimePoint = 0;
    Secret<std::string> m_resolvePwd;
};

} // namespace ClientData
