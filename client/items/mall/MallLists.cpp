/*
 * Builds the mall's lists and search results by filtering the one map of goods. Listed does the
 * checks that all of them share, and its callers pass a test for the rest: OfTab for the tabs that
 * mirror the bag, Named for the searches. The tests read m_ItemData without a null check, which
 * holds only because Listed checks it first. Each call builds a new list that shares the goods
 * with the map.
 */
#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/role/bag/TabContent.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Letters.h"

namespace ClientData {

namespace {

using Use = ItemExpendable_2ndType;

// The limit is inclusive: the search by name keeps type 3 and drops type 4.
constexpr u16 kLastSearchedAssignment = 3;

/// From the clothes on, the mall has the same main tabs as the bag, in the same order.
ItemBagFilter_Main BagTabOf(MallFilter_Main tab)
{
    // Cosmetics is one step after Clothing in the mall, so it lands one step after the bag's
    // Clothing. Tabs before Clothing would give a negative step and must not be passed.
    return static_cast<ItemBagFilter_Main>(
        static_cast<int>(tab) - static_cast<int>(MallFilter_Main::Clothing) + static_cast<int>(ItemBagFilter_Main::Clothing));
}

// The flag alone is not enough; the item must be expendable too. OfTab leaves these packs out, as
// they belong to the Gift tab of the recommendations.
bool IsGiftPack(const ClientGoodsData& goods) { return goods.m_IsShowGift && goods.m_ItemData->IsExpandable(); }
bool IsBabyGift(const ClientGoodsData& goods) { return goods.m_ItemData->IsExpendableOf({Use::BabyGift}); }
bool IsSoldNow(const ClientGoodsData& goods) { return goods.IsInSellTime(ServerClock::SavedServerTime()); }

bool IsRecommended(const ClientGoodsData& goods, MallFilter_Recommend tab, bool isBaby)
{
    // A discount alone does not make a gift hot, but being hot or new does, so a new gift pack
    // appears under both Hot and Gift.
    const bool isHot = goods.m_IsHot || goods.m_IsNew || (goods.m_IsDiscount && !goods.m_IsShowGift);
    // A tab other than Hot and Gift matches nothing.
    const bool isInTab = tab == MallFilter_Recommend::Hot ? isHot : tab == MallFilter_Recommend::Gift && IsGiftPack(goods);
    return isInTab && !goods.m_IsNotForSale && goods.m_ItemData->Isbaby() == isBaby && IsSoldNow(goods);
}

} // namespace

GoodsList ClientMall::Listed(Sex_Type sex, const Test& test) const
{
    GoodsList list;
    for (const auto& [id, goods] : m_DicAllGoods)
        if (goods->m_IsShow && goods->m_ItemData && goods->m_ItemData->ComparedToSex(sex) && test(*goods))
            list.push_back(goods);
    return list;
}

GoodsList ClientMall::OfTab(MallFilter_Main tab, u8 subTab, Sex_Type sex, bool isBaby) const
{
    using enum MallFilter_Main;
    const TabContent content = ContentOfTab(BagTabOf(tab), subTab);
    // Equipment, tattoos and cosmetics are listed even outside their sell time.
    const bool heedsSellTime = tab == Clothing || tab == Jewelry || tab == Item;
    return Listed(sex, [&](const ClientGoodsData& goods) {
        const ClientItemData& item = *goods.m_ItemData;
        // Goods tied to a country are left to GetCountryGoods.
        return IsInTab(item, content) && !IsGiftPack(goods) && !goods.m_IsNotForSale && goods.m_nCountry == 0 &&
               item.Isbaby() == isBaby && (!heedsSellTime || IsSoldNow(goods));
    });
}

GoodsList ClientMall::GetRecommendGoods(MallFilter_Recommend tab, Sex_Type sex, bool isBaby) const
{
    return Listed(sex, [&](const ClientGoodsData& goods) {
        // Baby gifts are kept out here because GetBabyGiftGoods lists them. That method does not
        // look at the country.
        return IsRecommended(goods, tab, isBaby) && goods.m_nCountry == 0 && !IsBabyGift(goods);
    });
}

GoodsList ClientMall::GetBabyGiftGoods(MallFilter_Recommend tab, Sex_Type sex, bool isBaby) const
{
    return Listed(sex, [&](const ClientGoodsData& goods) { return IsRecommended(goods, tab, isBaby) && IsBabyGift(goods); });
}

GoodsList ClientMall::GetCountryGoods(
    MallFilter_CountryType2 tab, MallFilter_CountryType1 country, Sex_Type sex, bool isBaby) const
{
    return Listed(sex, [&](const ClientGoodsData& goods) {
        // Without the first test, a country value of 0 would match all the goods that belong to no
        // country.
        return goods.m_nCountry != 0 && goods.m_nCountry == static_cast<u8>(country) && goods.m_ItemData->Isbaby() == isBaby &&
               tab == (goods.m_IsShowGift ? MallFilter_CountryType2::Gift : MallFilter_CountryType2::Normal) && IsSoldNow(goods);
    });
}

GoodsList ClientMall::GetClothingGoodsByType(MallFilter_Clothing tab, Sex_Type sex, bool isBaby) const
{
    return OfTab(MallFilter_Main::Clothing, static_cast<u8>(tab), sex, isBaby);
}

GoodsList ClientMall::GetJewelryGoodsByType(MallFilter_Jewelry tab, Sex_Type sex, bool isBaby) const
{
    return OfTab(MallFilter_Main::Jewelry, static_cast<u8>(tab), sex, isBaby);
}

GoodsList ClientMall::GetPropsGoodsByType(MallFilter_Props tab, Sex_Type sex, bool isBaby) const
{
    return OfTab(MallFilter_Main::Item, static_cast<u8>(tab), sex, isBaby);
}

GoodsList ClientMall::GetEquipGoodsByType(MallFilter_Equip tab, Sex_Type sex, bool isBaby) const
{
    return OfTab(MallFilter_Main::Equip, static_cast<u8>(tab), sex, isBaby);
}

GoodsList ClientMall::GetTattooGoodsByType(MallFilter_Tattoo tab, Sex_Type sex, bool isBaby) const
{
    return OfTab(MallFilter_Main::Tattoo, static_cast<u8>(tab), sex, isBaby);
}

GoodsList ClientMall::GetCosmeticsGoodsByType(
    MallFilter_Cosmetics tab, Sex_Type sex, std::optional<u32> faceID, bool isBaby) const
{
    GoodsList list = OfTab(MallFilter_Main::Cosmetics, static_cast<u8>(tab), sex, isBaby);
    // Without a face, the whole tab is kept. With one, only the cosmetics that belong to it
    // remain.
    if (faceID)
        std::erase_if(list, [&](const Shared<ClientGoodsData>& goods) { return !goods->m_ItemData->IsBelongToFace(*faceID); });
    return list;
}

GoodsList ClientMall::Named(std::string_view text, Sex_Type sex, const Test& test) const
{
    // The typed text is converted once, outside the filter. The name is compared only for goods
    // that pass the caller's test.
    const std::u32string typed = SmallLetters(text);
    GoodsList list = Listed(sex,
        [&](const ClientGoodsData& goods) { return test(goods) && IsFoundBy(goods.m_ItemData->m_ConfigData->f_Name(), typed); });
    SortGoodsByType(list, eMallGoodsSortType::DefaultSort);
    return list;
}

GoodsList ClientMall::CountryFindGoodsByName(std::string_view text, Sex_Type sex, u8 country) const
{
    return Named(text, sex, [country](const ClientGoodsData& goods) {
        const Item_t_item& item = *goods.m_ItemData->m_ConfigData;
        const bool isSearched = item.f_Type1 == static_cast<u16>(Item_1stType::Equip) ||
                                (goods.m_ItemData->IsExpandable() && item.f_Type2 <= static_cast<u16>(Use::SpiritFood));
        return isSearched && item.f_AssignmentType <= kLastSearchedAssignment &&
               (goods.m_nCountry == 0 || goods.m_nCountry == country);
    });
}

// Unlike the other search, this one tests neither the assignment type nor the country.
GoodsList ClientMall::FindBabyMallGoodsByName(std::string_view text, Sex_Type sex) const
{
    return Named(text, sex, [](const ClientGoodsData& goods) {
        return goods.m_ItemData->m_ConfigData->f_Type1 == static_cast<u16>(Item_1stType::BabyEquip) ||
               goods.m_ItemData->IsExpendableOf({Use::BabyFood, Use::BabyLucky, Use::BabyTool, Use::BabyGod});
    });
}

void ClientMall::SortGoodsByType(GoodsList& list, eMallGoodsSortType order)
{
    using enum eMallGoodsSortType;
    // An unknown order leaves the list untouched.
    if (order < DefaultSort || order > PriceLowToHigh)
        return;
    // Smaller ranks come first. The negated flags give 0 to the goods wanted in front and 1 to the
    // rest.
    const auto rank = [order](const ClientGoodsData& goods) -> i64 {
        switch (order) {
        case DiscountFirst: return !goods.m_IsDiscount;
        case GemFirst: return goods.m_CurrencyType != MallCurrencyType::MallCurrencyType_Gem;
        case PtFirst: return goods.m_CurrencyType != MallCurrencyType::MallCurrencyType_Pt;
        case GoldFirst: return goods.m_CurrencyType != MallCurrencyType::MallCurrencyType_Gold;
        // Widening before the minus sign keeps the result truly negative. Prices of 300 and 50
        // rank as -300 and -50, so 300 comes first. Both price orders use the original price, not
        // the current one.
        case PriceHighToLow: return -i64{goods.FirstPrice().m_OriginalPrice};
        case PriceLowToHigh: return goods.FirstPrice().m_OriginalPrice;
        default: return 0;
        }
    };
    // SortIndex decides between equal ranks, and alone under DefaultSort, where every rank is 0.
    // Goods equal in both keep their order because the sort is stable.
    std::ranges::stable_sort(
        list, {}, [&](const Shared<ClientGoodsData>& goods) { return std::pair(rank(*goods), goods->SortIndex); });
}

} // namespace ClientData
