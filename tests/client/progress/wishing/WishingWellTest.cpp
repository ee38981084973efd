/*
 * Tests the wishing well from the count of free wishes to the throw, the gifts and the shop for
 * star stones. The client decides by what the server last told it, so some tests push their own
 * record or a refusal to set the two at odds. A wish runs through a show before its gifts appear,
 * and the controls come back after it; the tests therefore wait for windows to appear or go rather
 * than check at once. Coins given at the start are chosen to end just at, or just below, the price
 * of a wish.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WishTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/wishing/ClientWishingWell.h"
#include "client/progress/wishing/UI_WishingWellPreview.h"
#include "client/progress/wishing/WishingWellController.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"

namespace {

using enum eWishingWellType;

const std::string kPage = "ui_wishingwell/m_SpritePool/", kShop = "ui_star_exchange/templateGrid/0";

/// What the server tells of the spirits' pool.
void TellFreeWishes(InGame& game, i64 freeAt, u32 left)
{
    GameMsg_S2C_WishingWellInfo info;
    // The third value is the time from which a wish is free, the fourth how many are left. The
    // time is narrowed to 32 bits, so it must not be negative.
    info.m_WishRecord.Set(u8(Sprite), {u8(Sprite), 0, static_cast<u32>(freeAt), left, 0});
    game.Me().Send(info);
    // The message needs a moment to reach the client before its state can be checked.
    game.Frames(2);
}

// Takes the highest depth found in the window, so two windows can be compared by what lies on top.
// The window must be open, as its object is read here.
int DepthOf(UIFlag window) { return Modules::UI::QVWnd::GetUIMaxDepth(Modules::UI::UIManager::GetUIWnd(window)->Object()); }

} // namespace

TEST_CASE("a wish is free while some are left and the pause is over")
{
    InGame game("new");
    const i64 now = ServerClock::SavedServerTime();
    // Both conditions count. A pause that ends exactly now is over, a time of 0 means no pause at
    // all, and with none left even that brings no free wish.
    const struct {
        i64 m_freeAt;
        u32 m_left;
        bool m_isFree;
    } cases[] = {{now - 60, 1, true}, {now, 1, true}, {now + 60, 1, false}, {0, 0, false}, {0, 2, true}};
    for (const auto& [freeAt, left, isFree] : cases) {
        CAPTURE(freeAt - now);
        TellFreeWishes(game, freeAt, left);
        CHECK(ClientWishingWell::IsSpriteFree() == isFree);
        // The red dot must agree with the free wish in each case.
        CHECK(LittleRedPointHelper::ShowRedPoint_WishingWell() == isFree);
        CHECK_FALSE(ClientWishingWell::IsAngelFree()); // The server has told nothing of that pool.
    }
}

TEST_CASE("a thrown coin lands in the well, wherever it was thrown")
{
    // The ends share the height -0.5, whatever the direction. From the same start, an upward part
    // of 0.1 lands at z = 0 and one of 0.2 at z = -2.4; a sideways throw along positive x comes
    // down at x = -2.4.
    const struct {
        Vec3 m_from, m_direction, m_end;
    } cases[] = {
        {{0, 3.9f, 6.5f}, {1, 0, 0}, {-2.4f, -0.5f, 0}},
        {{0, 3.9f, 6.5f}, {0, 0.2f, 0}, {0, -0.5f, -2.4f}},
        {{0, 3.9f, 6.5f}, {0, 0.1f, 0}, {0, -0.5f, 0}},
        {{3, 3.9f, 6.5f}, {0, 1, 0}, {3, -0.5f, -0.1f}},
    };
    for (const auto& [from, direction, end] : cases) {
        const std::array<Vec3, 3> path = WishingWellController::ThrowPath(from, direction);
        // The start is handed through unchanged and can be compared exactly, while the end is
        // calculated and needs a tolerance.
        CHECK(path.front() == from);
        CHECK(glm::distance(path.back(), end) < 0.001f);
    }
}

TEST_CASE("a wish takes a free turn first, then coins, and offers to buy those that are missing")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SpriteCoin, 9); });
    game.Open(UIFlag::ui_wishingwell);
    game.Touch(kPage + "m_AnimBtn");
    game.Touch(kPage + "m_BtnWish0");
    TakeGifts(game);
    // The free turn has left the nine coins alone; the next wish takes one and leaves eight.
    CHECK(game.Me().Count(eConsumeItemType::SpriteCoin) == 9);
    game.Touch(kPage + "m_BtnWish0");
    TakeGifts(game);
    CHECK(game.Me().Count(eConsumeItemType::SpriteCoin) == 8);
    // A coin that arrives while the page is open must show in its label, 8 + 1 = 9.
    game.Me().Give(eConsumeItemType::SpriteCoin, 1);
    game.Frames(2);
    CHECK(game.TextOf("ui_wishingwell/m_Label_WishSpriteCoin") == "9");
    // Nine coins are too few for this button, so it leads to the purchase window and sends no
    // wish. The two calls counted below are the earlier ones.
    game.Touch(kPage + "m_BtnWish1");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilShown(UIFlag::ui_confirm_buy_coin);
    CHECK(game.TextOf("ui_confirm_buy_coin/m_inputCount") == "10");
    CHECK(game.Sent<GameMsg_C2S_WishingWellCall>().size() == 2);
}

TEST_CASE("the names of those who stand in the room do not float over the well")
{
    InGame game("rich");
    World::HostRoom(game);
    // The label still exists while the well is open, so its place is checked, not its presence. It
    // is sought anew on each call.
    const auto isOnScreen = [&] {
        const Vec2 place = game.PlaceOf(*game.Seek("lbl_Name"));
        return place.x > 0 && place.x < InGame::kScreen.x;
    };
    CHECK(isOnScreen());
    game.Open(UIFlag::ui_wishingwell);
    CHECK_FALSE(isOnScreen());
}

TEST_CASE("a flick throws the coin, and the light plays before the gifts show")
{
    InGame game("rich");
    game.Open(UIFlag::ui_wishingwell);
    game.Drag("ui_wishingwell/m_CoinView", Vec2(0, 20), 1); // Too slow.
    game.Frames(5);
    CHECK(game.Sent<GameMsg_C2S_WishingWellCall>().empty());
    // 240 in 0.2 against 20 in 1 is sixty times as fast, which is enough to count as a throw.
    game.Drag("ui_wishingwell/m_CoinView", Vec2(0, 240), 0.2);
    game.UntilGone("ui_wishingwell/m_SpritePool");
    GameMsg_S2C_WishingWellCall refusal; // It belongs to no wish, and the controls come back after the show all the same.
    refusal.m_nMsgCode = 1;
    game.Push(refusal);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Even after this wait the light is still playing, so the gifts must not be there yet.
    game.Wait(5);
    CHECK_FALSE(InGame::Sees("ui_item_reward"));
    TakeReceivedItems(game);
    game.Find(kPage + "m_BtnWish0");
}

TEST_CASE("pieces of the theme's outfit are presented when the player first gets them")
{
    // Two hundred coins pay for the two rounds below, a hundred each.
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SpriteCoin, 200); });
    game.Open(UIFlag::ui_wishingwell);
    // The first round brings the pieces for the first time. The second brings nothing new, so no
    // presentation may open.
    for (const bool isNew : {true, false}) {
        CAPTURE(isNew);
        game.Touch(kPage + "m_BtnWish2"); // A hundred wishes bring all there is.
        TakeReceivedItems(game);
        game.Frames(5);
        CHECK(InGame::Sees("ui_first_show") == isNew);
        if (isNew) {
            // It opens over the well and would be hidden if it were not drawn in front.
            CHECK(DepthOf(UIFlag::ui_first_show) > DepthOf(UIFlag::ui_wishingwell));
            game.Touch("ui_first_show/btnClose");
        }
    }
}

TEST_CASE("a refused wish is told, and the page stays")
{
    InGame game("new");
    game.Open(UIFlag::ui_wishingwell);
    TellFreeWishes(game, 0, 5);
    for (u32 free = 0; free < 3; ++free) { // The world's own count ends before the one that it has told here.
        // The clock moves on an hour before each wish, so that the pause after the last one is
        // over.
        game.GetWorld().SetTime(InGame::kStartTime + (free + 1) * 3600);
        game.Me().Ask([] {
            GameMsg_C2S_WishingWellCall wish;
            wish.m_WishingWellID = 11;
            return wish;
        }());
    }
    // The answers to those wishes have changed the client's record. Telling five once more makes
    // it believe in a free wish that the world then refuses.
    TellFreeWishes(game, 0, 5);
    game.Touch(kPage + "m_BtnWish0");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Find(kPage + "m_BtnWish0");
}

TEST_CASE("the shop takes star stones, sells each offer once, and changes its offers for a price")
{
    InGame game("rich");
    game.Open(UIFlag::ui_wishingwell, {.data = 3});
    game.Touch(kShop + "/m_BtnTips");
    CHECK(game.TextOf("ui_item_info/m_LabelCount") == "5"); // as many as the offer gives
    game.Touch("ui_item_info/m_btnClose");
    game.Touch(kShop);
    // Counted after the offer is chosen and before it is bought, so that only the purchase can
    // lower it.
    const u64 stones = game.Me().Count(eConsumeItemType::RedCrystal);
    game.Touch(kShop + "/m_BtnExchange");
    game.Until("the mark", [] { return InGame::Sees(kShop + "/m_ExchangedObj"); });
    CHECK(game.Me().Count(eConsumeItemType::RedCrystal) < stones);
    CHECK_FALSE(InGame::Sees(kShop + "/m_BtnExchange"));

    // The price doubles from 10 to 40 and then stays. Each round compares the gems with its own
    // count, and the sixth touch after the loop is refused.
    for (const u32 price : {10, 20, 40, 40, 40}) {
        CHECK(game.TextOf("ui_star_exchange/m_LabelRefreshPrice") == std::to_string(price));
        const u64 gems = game.Me().Count(eConsumeItemType::Gem);
        game.Touch("ui_star_exchange/m_BtnRefreshItem");
        game.Frames(5);
        CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - price);
    }
    game.Touch("ui_star_exchange/m_BtnRefreshItem");
    game.ReadKey("ESpriteExchangeRefreshRes_NoCount");

    // 6 is the item ID of the same star stones that are counted as RedCrystal.
    game.Me().Take(6, game.Me().Count(eConsumeItemType::RedCrystal));
    game.Touch(kShop);
    game.Touch(kShop + "/m_BtnExchange");
    game.ReadKey("Wishing_StarStoneNotEnouh");
    game.Touch("ui_star_exchange/m_BtnClose");
    game.Find(kPage + "m_BtnWish0");
}

TEST_CASE("the preview lists an item once for each time that it lasts")
{
    InGame game("new");
    const auto count = [](const ItemList& items, u32 id) {
        return std::ranges::count(items, id, [](const Shared<ClientItemData>& item) { return item->ItemID(); });
    };
    const ItemList rewards = Modules::UI::UI_WishingWellPreview::RewardsOf(11);
    CHECK(rewards.size() == 13); // Eight pieces and, of the six small gifts, star stones twice.
    // Star stones are among the six small gifts twice but listed once: 8 + 6 - 1 = 13.
    CHECK(count(rewards, 6) == 1);
}

TEST_CASE("what a wish has won is presented, even if the link is lost during the show")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SpriteCoin, 9); });
    game.Open(UIFlag::ui_wishingwell);
    game.Touch(kPage + "m_BtnWish0");
    game.Wait(2);
    // If the gifts were already on screen, losing the link would test nothing, so the show must
    // still be running here.
    REQUIRE_FALSE(InGame::Sees("ui_item_reward"));
    game.Reconnect();
    game.UntilShown(UIFlag::ui_item_reward);
}
