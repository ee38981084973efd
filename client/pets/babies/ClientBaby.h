#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/bag/ClientItemData.h"

namespace GMClient {
struct GameMsg_S2C_BabyHandbookRewardRes;
struct GameMsg_S2C_BabyTravelPhotoRes;
struct GameMsg_S2C_BabyTravelRes;
struct GameMsg_S2C_DeleteBabyTravelPhotoRes;
struct GameMsg_S2C_GetBabyHandbookRes;
struct GameMsg_S2C_GetBabyRankRes;
struct GameMsg_S2C_GetBabyRes;
struct GameMsg_S2C_SendBabyTravelItemRes;
struct GameMsg_S2C_UpdateBabyBag;
struct GameMsg_S2C_UpdateBabyClothRes;
} // namespace GMClient

enum class Sex_Type : int;

namespace Modules::UI {
class WaitMask;
}

namespace ClientData {

/// The couple's babies, the bag that both parents share, the travel handbook and the visits of friends' babies.
/// Each request raises the wait mask, unless its comment says otherwise. A callback runs with the reply.
class ClientBaby : public CSingleton<ClientBaby>, public IClentDataProcesser {
public:
    using OnCode = Callback<u32>; // The server's result code; 0 means success.
    using OnBaby = Callback<u32, const BabyInfo&>;
    using Filtered = std::vector<Shared<DBBabyItem>>;

    static constexpr Event<> Str_OnBabyLost{"Baby_OnBabyLost"}; // A baby's time has run out.

    bool isHaveFriend = false; // A friend's baby visits the house now.
    bool isHasNewPhoto = false; // These two light the dots of the house.
    bool isHasNewHandbook = false;

    ClientBaby();
    ~ClientBaby() override;
    void RegisterMessage() override;
    void ClearData() override;
    void Update() override;

    /// Opens the house, or tells why the player has none.
    void OpenBabyHouse();
    static bool BabyHouseOpened();
    /// For whoever has no partner any more: what is open for the babies closes, with all that was opened from there.
    static void CloseWindows();

    // The babies
    bool IsLockedAction(u32 cardID) const; // That baby has still to learn the action card.
    Shared<BabyInfo> FindBaby(u32 babyID) const; // Null if the player has no such baby.
    Shared<BabyInfo> GetBabyByID(u32 babyID) const; // It logs an error when there is none.
    bool isHaveTwoSexBaby() const;
    bool isHaveThisSexBaby(Sex_Type sex) const;
    /// A line for a baby to say. It is empty about every second time.
    std::string GetRandomWord(u32 OwnerID, BabyInfo::Stage stage) const;

    // Once a day
    u8 GameID() const { return m_gameID; }
    bool GameFinished() const;
    bool isFirstShareToday() const;

    // The bag
    const std::vector<Shared<DBBabyItem>>& BabyItems() const { return m_items; }
    u32 GetItemAllCount(u32 itemID) const; // The pieces of both parents.
    u32 GetOwnItemAllCount(u32 itemID) const; // The player's own stacks, whatever their size.
    Shared<DBBabyItem> GetItemBySingleID(i64 singleID) const;
    Shared<ClientItemData> GetItemDataBySingleID(i64 singleID) const;
    std::string GetItemOwnerName(const ClientItemData& item) const; // Empty for what is not in this bag.
    Filtered OnlyGetCloth(ItemBagFilter_Clothing type, Sex_Type sex) const;
    Filtered OnlyGetJewelry(ItemBagFilter_Jewelry type, Sex_Type sex) const;
    Filtered OnlyGetSubItem(ItemBagFilter_Props type, Sex_Type sex) const;
    Filtered OnlyGetSpecial(ItemBagFilter_Special type, Sex_Type sex) const;
    /// At most 30 stacks to decompose at once. One permanent stack of each item always stays.
    ItemList GetCanResolveItemList() const;

    const OrderedMap<u32, EBabyHandbookState>& handbookDic() const { return m_handbookDic; }

    // Requests for the babies (BabyCare.cpp)
    void GetBabies(Callback<> onRet = {}); // It raises no mask.
    void BreadBaby(OnBaby onRet);
    void BreadSpeed(u32 babyId, OnCode onRet);
    void BabySex(u32 babyId, u32 itemId, u32 num, OnCode onRet);
    void Born(u32 babyId, OnBaby onRet);
    void ChangeName(u32 babyID, const std::string& newName, OnCode onRet);
    void Forget(u32 babyID, bool forget, OnCode onRet);
    void Carry(u32 babyID, bool carry);
    void Feed(u32 babyID, u32 itemID, u32 count, Callback<u32, bool> onRet); // The code, and whether it became a child.
    void OnGameFinished(u32 gameID, Callback<u32, const std::vector<RewardItemElem>&> onRet);
    void BabyGoStudy(u32 babyId, EBabyAbilityType studyType, OnCode onRet);
    void BabyStudySpeed(u32 babyID, u32 itemId, EBabyAbilityType speedType, OnCode onRet);
    void GetBabyRank(EBabyAbilityType type, u32 page, u32 count, Callback<const GameMsg_S2C_GetBabyRankRes&> onRet);
    void ExecuteBabyAction(u32 babyID, u32 actionID, Callback<u32> onRet);

    // Requests for the bag and the journeys (BabyBelongings.cpp)
    void GetBabyBagInfo(OnCode onRet);
    void UpdateBabyCloth(u32 babyID, const std::vector<i64>& listClothes); // It raises no mask.
    void BabySynthesize(u32 formulaId, u32 count, Callback<bool> onRet); // These two call back only after a success.
    void BabyDecompose(const OrderedMap<i64, u8>& dict, const Secret<std::string>& curCode, Callback<bool> onRet);
    void StartTravel(u32 babyId, const std::vector<u32>& itemList);
    void GetAlbum(u32 page, u32 count, Callback<const GameMsg_S2C_BabyTravelPhotoRes&> onRet);
    void DeletePhoto(u32 photoId, Callback<const GameMsg_S2C_DeleteBabyTravelPhotoRes&> onRet);
    void SharePhoto(Callback<const std::vector<RewardItemElem>&> onRet); // It calls back only after a success.
    void GetHandbooks(Callback<const GameMsg_S2C_GetBabyHandbookRes&> onRet);
    void GetHandbookReward(u32 handbookId, Callback<const GameMsg_S2C_BabyHandbookRewardRes&> onRet);
    void PresentNative(u32 itemId, Callback<const GameMsg_S2C_SendBabyTravelItemRes&> onRet);

private:
    static constexpr i32 kFramesBetweenVisitChecks = 6;

    void OnLogin();
    void SetVisitHours();
    void RegisterCare();
    void RegisterBelongings();
    void GetBabiesRes(const GameMsg_S2C_GetBabyRes& r, const Callback<>& onRet);
    void SetBaby(const BabyInfo& baby);
    void OnBabyChanged(const BabyInfo& baby);
    void OnBagChanged(const GameMsg_S2C_UpdateBabyBag& msg);
    void OnClothesChanged(const GameMsg_S2C_UpdateBabyClothRes& msg);
    void OnTravelStarted(const GameMsg_S2C_BabyTravelRes& msg);
    void OnHandbook(const OrderedMap<u32, EBabyHandbookState, OnRepeat::Reject>& states);
    template <class Test>
    Filtered ItemsFor(Sex_Type sex, const Test& isRight) const;

    std::vector<Shared<DBBabyItem>> m_items;
    OrderedMap<u32, EBabyHandbookState> m_handbookDic;
    u32 m_lastGameTime = 0, m_shareTime = 0;
    u8 m_gameID = 0;
    u32 m_travelBabyIdByMine = 0;
    std::unique_ptr<Modules::UI::WaitMask> m_travelMask; // A push answers the request to travel.
    bool m_isHaveChild = false;

    std::vector<u32> m_haveFriendTime; // The hours at which visits start.
    u32 m_duration = 0; // Of a visit, in hours.
    i32 m_frame = 200; // So the first step looks at the clock.
};

} // namespace ClientData
