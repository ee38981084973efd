/*
 * Buys one item through the quick purchase helper against a test server and checks what was sent,
 * shown and called back. Shop sets up the player's purse, the goods and the link, then gathers the
 * results in strings: the server handler writes each request to m_asked, message listeners write
 * to m_told, and the buyer's callback to m_bought. A purchase that passes the client's own checks
 * travels to the server handler, whose answer takes the waiting mask down again.
 */
#include <doctest/doctest.h>

#include "tests/client/config/DemoContent.h"
#include "tests/client/net/ServerLink.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/mall/ClientMall.h"
#include "client/protocol/items/MallMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

using enum MallCurrencyType;
using enum ePriceType;

namespace {

constexpr u32 kItem = 7;

/// A player with 10 gems, 250 points and 100 gold before a server that sells one item.
struct Shop : ServerLink {
    Shop(MallCurrencyType currency, u32 price)
    {
        AppInterface::ClientHandle(); // starts the network anew, so before there is a link
        DemoContent::LoadTables();
        Connected();
        const Shared<RoleInfoData> role = ClientPlayer::Singleton().m_RoleInfo = MakeShared<RoleInfoData>();
        role->m_nGem = 10;
        role->m_nPt = 250;
        role->m_nGold = 100;
        const Shared<ClientGoodsData> goods = ClientMall::Singleton().m_DicAllGoods[kItem] = MakeShared<ClientGoodsData>();
        goods->m_nItemType = kItem;
        goods->m_CurrencyType = currency;
        // Only these two periods are on offer; the second test asks for one that is not.
        goods->m_ListPrices = {{ePriceType_ThirtyDay, 1}, {ePriceType_Permanent, price}};

        // Counts masks put up minus masks taken down, so a mask left standing or removed twice
        // shows as a number other than 0.
        Messenger::AddListener(MessengerEventDef::ShowMsgWait, m_life([this](bool isUp) { m_masks += isUp ? 1 : -1; }));
        Messenger::AddListener(MessengerEventDef::ShowMsgTips, m_life([this](const std::string& text) { m_told += text; }));
        Messenger::AddListener(MessengerEventDef::ShowMsgBox, {this, &Shop::OnBox});
        m_server.On<GameMsg_C2S_Mall_Buy>({this, &Shop::OnBuy});
    }

    void OnBox(MsgBoxType, const std::string&, const std::string& text, const Callback<>&, const Callback<>&, SceneObject*)
    {
        // Tips and boxes end in the same text, so a test need not know which of them carried a
        // refusal.
        m_told += text;
    }
    void OnBuy(World::Session& session, const GameMsg_C2S_Mall_Buy& msg)
    {
        for (const BuyItem& item : msg.m_listItems)
            m_asked += Format(
                "{0}: {1} x {2} {3} for {4};", msg.m_nBuyType, item.m_nCount, item.m_nItemType, item.m_nPriceType, item.m_nCost);
        GameMsg_S2C_Mall_BuyRes answer;
        answer.m_nBuyType = msg.m_nBuyType;
        // The test chooses the code beforehand; 0 stands for success.
        answer.m_nMsgCode = m_code;
        answer.m_listGift.resize(2);
        session.Send(answer);
    }
    bool Buy(u16 count, ePriceType priceType = ePriceType_Permanent, bool use = false)
    {
        const bool isSent = GameHelper::QuickBuyItem(kItem, count, priceType, use, {this, &Shop::OnBought});
        // The mask must be up at once if the request was sent, and must not appear if it was
        // refused: true compares as 1.
        CHECK(m_masks == isSent);
        // Runs the game until the answer has arrived, so the strings are complete when this
        // returns.
        CHECK(m_game.Until([&] { return m_masks == 0; }));
        return isSent;
    }
    void OnBought(u8 type, const std::vector<RewardItemElem>& gifts) { m_bought += Format("{0} with {1};", type, gifts.size()); }

    u32 m_code = 0;
    int m_masks = 0;
    std::string m_told, m_asked, m_bought;
};

} // namespace

TEST_CASE("a quick purchase is sent only when the player can pay; gems make up for missing points")
{
    // Prices are for one item and two are bought. Gems: 2 x 5 = 10 is just affordable, 2 x 6 = 12
    // is not. Points: 2 x 674 = 1348 lacks 1098 beyond the 250 owned, which 10 gems still cover; 2
    // x 675 lacks 1100, which they do not. Gold: 102 exceeds 100, and gems do not step in.
    const struct {
        MallCurrencyType m_currency;
        u32 m_price;
        const char* m_refusal;
    } cases[] = {
        {MallCurrencyType_Gem, 5, ""},
        {MallCurrencyType_Gem, 6, "All_GemNotEnough"},
        {MallCurrencyType_Gem, 0x80000001, "All_GemNotEnough"}, // two of them are 2 in 32 bits
        {MallCurrencyType_Pt, 674, ""},
        {MallCurrencyType_Pt, 675, "All_GemNotEnough"},
        {MallCurrencyType_Gold, 50, ""},
        {MallCurrencyType_Gold, 51, "All_GoldNotEnough"},
        {MallCurrencyTYpe_Star, 1, "Wishing_StarStoneNotEnouh"},
    };
    for (const auto& test : cases) {
        CAPTURE(test.m_price);
        // A new shop for each case, so purse and collected texts start afresh.
        Shop shop(test.m_currency, test.m_price);
        const bool isPaid = !*test.m_refusal;
        CHECK(shop.Buy(2) == isPaid);
        CHECK(shop.m_told == (isPaid ? "" : Localization::Get(test.m_refusal)));
        // Type 2 is a purchase without use; with use it is 3, as the next test shows. A refused
        // purchase must send nothing at all.
        CHECK(shop.m_asked == (isPaid ? Format("2: 2 x 7 ePriceType_Permanent for {0};", 2 * test.m_price) : ""));
    }
}

TEST_CASE("each quick purchase stands alone, and only a success is told to the buyer")
{
    Shop shop(MallCurrencyType_Pt, 0x80000001);
    // The request goes out with the thirty-day price instead: 3 items at 1 each cost 3.
    CHECK(shop.Buy(3, ePriceType_SevenDay, true)); // not offered for seven days
    // From here on the server answers with a failure, which must still take down the mask but not
    // reach the buyer's callback.
    shop.m_code = 5;
    CHECK(shop.Buy(1, ePriceType_ThirtyDay, true));
    ClientPlayer::Singleton().m_RoleInfo->m_nGem = 100'000'000;
    // 2 x 2,147,483,649 is 4,294,967,298, three more than 32 bits can hold.
    CHECK_FALSE(shop.Buy(2)); // he could pay, but no request can say so much
    CHECK(shop.m_asked == "3: 3 x 7 ePriceType_ThirtyDay for 3;3: 1 x 7 ePriceType_ThirtyDay for 1;");
    CHECK(shop.m_bought == "3 with 2;");
}
