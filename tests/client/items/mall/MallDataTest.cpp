/*
 * Checks the mall's client data without its windows: the catalogue, the prices of single goods and
 * the totals of the cart. Offer makes a record, and Stock feeds a batch of them through the
 * handler for the sync message, so the tests filter goods that came in the way a push does. The
 * mall, the cart and the player are singletons. Each test therefore starts an InGame first and
 * then puts in the stock that it needs.
 */
#include <doctest/doctest.h>

#include "tests/InGame.h"

#include "client/core/UIFlag.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/protocol/items/MallMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"

namespace {

constexpr auto kGem = MallCurrencyType::MallCurrencyType_Gem, kPt = MallCurrencyType::MallCurrencyType_Pt,
               kGold = MallCurrencyType::MallCurrencyType_Gold;
constexpr auto kWeek = ePriceType::ePriceType_SevenDay, kMonth = ePriceType::ePriceType_ThirtyDay,
               kForever = ePriceType::ePriceType_Permanent;

// Makes a record at full price that may be shown and sent. The price goes into m_nPrice3, the
// permanent one, and the other durations stay unset. The change runs last, so it can override any
// of these defaults.
MallData Offer(u32 item, u32 price = 10, MallCurrencyType currency = kGem, const std::function<void(MallData&)>& change = {})
{
    MallData record{.m_nItemType = item,
        .m_nDiscount = 100,
        .m_bCanSend = true,
        .m_bShow = true,
        .m_nCurrency = currency,
        .m_nPrice3 = price};
    if (change)
        change(record);
    return record;
}

// Empties the catalogue before it pushes the offers, so nothing from an earlier stock mixes in.
// The result is the singleton itself, not a copy: another call changes what an earlier reference
// sees.
ClientMall& Stock(std::vector<MallData> offers)
{
    GameMsg_S2C_Mall_Sync sync;
    sync.m_listData = std::move(offers);
    ClientMall& mall = ClientMall::Singleton();
    mall.CleanData();
    mall.OnPushMsgMallAllGoodsInfo(sync);
    return mall;
}

// Puts a space after each ID, the last one included, so expected texts end in a space and an empty
// list gives "". Comparing such a text checks the order as well as the members.
std::string Ids(const GoodsList& list)
{
    std::string ids;
    for (const Shared<ClientGoodsData>& goods : list)
        ids += Format("{0} ", goods->ItemID());
    return ids;
}

} // namespace

TEST_CASE("goods in an unknown currency are left out")
{
    InGame game;
    // The second, ordinary offer shows that one bad record does not cost the rest of the batch.
    const ClientMall& mall = Stock({Offer(50002, 10, MallCurrencyType{24}), Offer(50003)});
    CHECK(!mall.GetGoodsByID(50002));
    CHECK(mall.GetGoodsByID(50003));
}

TEST_CASE("goods have a discounted price for each duration that they offer")
{
    InGame game;
    const auto goods = ClientGoodsData::Create(Offer(50002, 1000, kGem, [](MallData& record) {
        record.m_nDiscount = 85;
        record.m_nPrice1 = 199;
        record.m_nSellTime0 = 1000;
        record.m_nSellTime1 = 2000;
    }));
    CHECK(goods->m_StrDiscount == "8.5");
    // 85 percent of 199 is 169.15, and the fraction is dropped. The permanent price of 1000
    // becomes 850 in the same way.
    CHECK(goods->FirstPrice().m_CurrentPrice == 169);
    CHECK(goods->HighestPrices().m_CurrentPrice == 850);
    // Only the week and the permanent price are set, so the two follow each other in a circle. The
    // month has no price, but asking from there still leads on to the next duration on offer.
    CHECK((goods->GetNextPriceType(kWeek) == kForever && goods->GetNextPriceType(kForever) == kWeek));
    CHECK(goods->GetNextPriceType(kMonth) == kForever);
    // Both ends are exclusive: the sale has not begun at 1000 itself and is over at 2000 itself.
    CHECK((!goods->IsInSellTime(1000) && goods->IsInSellTime(1001) && !goods->IsInSellTime(2000)));
    // With a discount of 100 even a large price must come back to the unit.
    CHECK(ClientGoodsData::Create(Offer(7, 671'089))->FirstPrice().m_CurrentPrice == 671'089);
    CHECK(ClientGoodsData::Create(Offer(7, 0))->m_IsNotForSale);
}

TEST_CASE("the mall lists goods by tab, sex, country and sell time")
{
    InGame game;
    const auto ended = [](MallData& record) { record.m_nSellTime1 = 5; };
    // 50002 comes twice, and only the second record is marked as new. The item must still be
    // listed once, and that mark is what brings it into the Hot list below. The two records that
    // are marked as hot stay out of it: 50005 is not for sale, and 999999 is no item that the
    // client can list.
    const ClientMall& mall = Stock({
        Offer(50002),
        Offer(10002),
        Offer(20002, 30, kGold),
        Offer(50003, 10, kGem, ended),
        Offer(21001, 10, kGem, ended),
        Offer(50004, 10, kGem, [](MallData& record) { record.m_nCountry = 2; }),
        Offer(50005, 10, kGem, [](MallData& record) { record.m_bNonsale = record.m_bHot = true; }),
        Offer(30001, 10, kGem, [](MallData& record) { record.m_nIsShowGift = true, record.m_nDiscount = 50; }),
        Offer(999'999, 10, kGem, [](MallData& record) { record.m_bHot = true; }),
        Offer(301),
        Offer(31001),
        Offer(50002, 20, kGem, [](MallData& record) { record.m_bNew = true; }),
    });
    constexpr Sex_Type kGirl = Sex_Type::Girl;
    CHECK(Ids(mall.GetClothingGoodsByType(MallFilter_Clothing::All, kGirl)) == "50002 20002 ");
    CHECK(Ids(mall.GetClothingGoodsByType(MallFilter_Clothing::Hair, Sex_Type::Boy)) == "10002 ");
    CHECK(Ids(mall.GetClothingGoodsByType(MallFilter_Clothing::Max, kGirl)) == "");
    // The sale of 21001 is over just like that of 50003, yet the wing tab lists it while the
    // clothing tab drops 50003.
    CHECK(Ids(mall.GetEquipGoodsByType(MallFilter_Equip::Wing, kGirl)) == "21001 ");
    CHECK(Ids(mall.GetRecommendGoods(MallFilter_Recommend::Hot, kGirl)) == "50002 ");
    CHECK(Ids(mall.GetRecommendGoods(MallFilter_Recommend::Gift, kGirl)) == "30001 ");
    CHECK(Ids(mall.GetPropsGoodsByType(MallFilter_Props::All, kGirl)) == "301 ");
    CHECK(Ids(mall.GetPropsGoodsByType(MallFilter_Props::Food, kGirl, true)) == "31001 ");
    CHECK(Ids(mall.GetCountryGoods(MallFilter_CountryType2::Normal, MallFilter_CountryType1::Hawaii, kGirl)) == "50004 ");
    // The search ignores case and also finds 50003, whose sale is over. Goods of a country, such
    // as 50004, turn up only when that country is given.
    CHECK(Ids(mall.FindGoodsByName("tAILS", kGirl)) == "50002 50003 ");
    CHECK(Ids(mall.CountryFindGoodsByName("Tails", kGirl, 2)) == "50002 50003 50004 ");

    GoodsList list = mall.GetClothingGoodsByType(MallFilter_Clothing::All, kGirl);
    // Sorting works in place on the test's own list. 20002 leads with its 30 gold, as the plain
    // numbers are compared whatever the currency; GemFirst then turns the two round.
    ClientMall::SortGoodsByType(list, eMallGoodsSortType::PriceHighToLow);
    CHECK(Ids(list) == "20002 50002 ");
    ClientMall::SortGoodsByType(list, eMallGoodsSortType::GemFirst);
    CHECK(Ids(list) == "50002 20002 ");
}

TEST_CASE("the goods are there again after a change of line")
{
    InGame game;
    // Item 4 stands for an outdated catalogue. After the change of line it must be gone and 58005
    // must be there, which shows that the list was replaced and not added to.
    Stock({Offer(4)});
    game.Open(UIFlag::ui_change_line);
    game.Touch("ui_change_line/m_grid/#3");
    game.Touch("ui_change_line/m_btnConfirm");
    game.ReadKey("切线成功！");
    game.Wait(1);
    CHECK(ClientMall::Singleton().GetGoodsByID(58005));
    CHECK_FALSE(ClientMall::Singleton().GetGoodsByID(4));
}

TEST_CASE("a cart spends points in the order of its lines, and prices a present in gems")
{
    constexpr auto kCart = Modules::UI::OpenShoppingCartType::OpenShoppingCart;
    InGame game;
    ClientPlayer::Singleton().RoleInfo()->m_nPt = 500;
    const ClientMall& mall = Stock({Offer(7, 300, kPt), Offer(50002, 300, kPt), Offer(10002, 300, kPt), Offer(301, 250, kGold)});
    auto& carts = Modules::UI::ShoppingCartData::Singleton();
    for (const u32 item : {7, 50002, 10002, 301})
        CHECK(carts.AddInShoppingCart(mall.GetGoodsByID(item), kWeek));
    // Item 7 is in the cart already, and another duration does not make it a new line.
    CHECK_FALSE(carts.AddInShoppingCart(mall.GetGoodsByID(7), kMonth));
    // Girls' and boys' clothes are both selected here, so no single sex fits. Once 50002, the line
    // at index 1, is deselected, only the boys' piece decides.
    CHECK_FALSE(carts.ReceiverSex(kCart));
    const auto totals = [&](bool isSend) {
        carts.CalculateAllPrice(kCart, isSend);
        return Format(
            "{0} {1} {2}", carts.GetTotalPriceByType(kGem), carts.GetTotalPriceByType(kPt), carts.GetTotalPriceByType(kGold));
    };
    carts.GetGoodsByType(kCart).at(1)->m_IsSelected = false;
    CHECK(carts.ReceiverSex(kCart) == Sex_Type::Boy);
    // The selected lines cost 300 + 300 points and 250 gold. The first takes 300 of the 500
    // points, the next the remaining 200, and the 100 that are missing cost 1 gem.
    CHECK(totals(false) == "1 500 250");
    // A present leaves the player's points and gold alone. At the same rate the 600 points make 6
    // gems, and the other 25 are for the 250 gold.
    CHECK(totals(true) == "31 0 0");
}
