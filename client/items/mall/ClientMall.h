#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/Singleton.h"
#include "client/core/events/Messenger.h"
#include "client/items/mall/ClientGoodsData.h"

enum class Sex_Type : int;

namespace GMClient {
struct GameMsg_S2C_Mall_BuyRes;
struct GameMsg_S2C_Mall_Sync;
} // namespace GMClient

namespace Modules::UI {
enum class OpenShoppingCartType : i32;
}

namespace ClientData {

ENUM(MallFilter_Main, u8, Min, Country, Recommend, Clothing, Cosmetics, Jewelry, Tattoo, Equip, Item, Max)
ENUM(MallFilter_Recommend, u8, Min, Hot, Gift, Max)
ENUM(MallFilter_CountryType1, u8, Min, Japanese, Hawaii, Max)
ENUM(MallFilter_CountryType2, u8, Min, Normal, Gift, Max)
ENUM(MallFilter_Clothing, u8, Min, All, Hair, Coat, Pants, AllBody, Shoes, Max)
ENUM(MallFilter_Jewelry, u8, Min, All, Face, Body, Hand, Ring, Max)
ENUM(MallFilter_Props, u8, Min, All, GiftBag, Materials, Sprite, Social, Other, Food, Lucky, Tool, God, Max)
ENUM(MallFilter_Cosmetics, u8, Min, All, Face, Eyebrow, CosmeticContactLenses, Lip, MakeUp, Max)
ENUM(MallFilter_Equip, u8, Min, All, Wing, Vehicle, Badge, Music, Max)
ENUM(MallFilter_Tattoo, u8, Min, All, Body, Hand, Leg, Skin, Max)
ENUM(eMallGoodsSortType, i32, DefaultSort, DiscountFirst, GemFirst, PtFirst, GoldFirst, PriceHighToLow, PriceLowToHigh)
ENUM(EBuyType, u8, EBuyType_ShoppingCart, EBuyType_SaveMould, EBuyType_QuickBill, EBuyType_QuckBillAndUse)

/// The goods that the server sells, the lists behind the mall's tabs, and the requests that buy or send a cart.
class ClientMall : public CSingleton<ClientMall>, public IClentDataProcesser {
public:
    static constexpr u32 RATIO_PT2GEM = 100; // Points for a gem.
    static constexpr u32 RATIO_GOLD2GEM = 10;
    static constexpr u16 MaxBuyCount = 9999;

    static constexpr Event<u8> Str_OnMallBuyResHandle{"MallBuyResHandle"}; // It carries the EBuyType.
    static constexpr Event<> Str_OnMallSendResHandle{"MallSendResHandle"};

    OrderedMap<u32, Shared<ClientGoodsData>> m_DicAllGoods; // By item, in the order of arrival.
    eMallGoodsSortType CurrentSortType{};

    void RegisterMessage() override;
    void ClearData() override { CleanData(); }
    void CleanData() { m_DicAllGoods.Clear(); }
    void OnPushMsgMallAllGoodsInfo(const GameMsg_S2C_Mall_Sync& msg);

    Shared<ClientGoodsData> GetGoodsByID(u32 itemId) const; // It returns null for an item that the mall lacks.
    Shared<ClientGoodsData> GetOffer(u32 itemId) const; // It also returns null for one that the mall shows but does not sell.

    // The lists of the tabs, in the order of arrival (MallLists.cpp)
    GoodsList GetRecommendGoods(MallFilter_Recommend tab, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetBabyGiftGoods(MallFilter_Recommend tab, Sex_Type sex, bool isBaby = true) const;
    GoodsList GetCountryGoods(
        MallFilter_CountryType2 tab, MallFilter_CountryType1 country, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetClothingGoodsByType(MallFilter_Clothing tab, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetJewelryGoodsByType(MallFilter_Jewelry tab, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetPropsGoodsByType(MallFilter_Props tab, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetEquipGoodsByType(MallFilter_Equip tab, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetTattooGoodsByType(MallFilter_Tattoo tab, Sex_Type sex, bool isBaby = false) const;
    GoodsList GetCosmeticsGoodsByType(
        MallFilter_Cosmetics tab, Sex_Type sex, std::optional<u32> faceID = {}, bool isBaby = false) const;

    // The searches return their finds in the default order.
    GoodsList FindGoodsByName(std::string_view text, Sex_Type sex) const { return CountryFindGoodsByName(text, sex, 0); }
    GoodsList CountryFindGoodsByName(std::string_view text, Sex_Type sex, u8 country) const;
    GoodsList FindBabyMallGoodsByName(std::string_view text, Sex_Type sex) const;

    static void SortGoodsByType(GoodsList& list, eMallGoodsSortType order);

    // These send the selected lines of a cart. They return false, and send nothing, if a line costs more than a request can say.
    /// Whoever buys is told of the success, with the EBuyType. The others only hear with Str_OnMallBuyResHandle that something
    /// was bought.
    bool Buy(Modules::UI::OpenShoppingCartType cart, Callback<u8> onBought);
    bool MallBuyGoods(Modules::UI::OpenShoppingCartType cart) { return Buy(cart, {}); }
    bool MallBuyGoods(Modules::UI::OpenShoppingCartType cart, Callback<const GameMsg_S2C_Mall_BuyRes&> onReturn);
    bool MallSendGoods(u32 roleID, Modules::UI::OpenShoppingCartType cart);

private:
    using Test = std::function<bool(const ClientGoodsData&)>;
    GoodsList Listed(Sex_Type sex, const Test& test) const;
    GoodsList OfTab(MallFilter_Main tab, u8 subTab, Sex_Type sex, bool isBaby) const;
    GoodsList Named(std::string_view text, Sex_Type sex, const Test& test) const;
};

} // namespace ClientData
