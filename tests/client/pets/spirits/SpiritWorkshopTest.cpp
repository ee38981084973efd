/*
 * Tests the windows for eggs, the magic array and the bell stall, along with late arrivals in the
 * cultivation window, by touching their controls. Afterwards the cases look at the screen, at the
 * singletons or at the messages that were sent. Several prepare the server first: it ignores a
 * request, or pushes a list in another order, to show what the window does then. These
 * preparations must come before the window opens, because opening it can already send the request
 * or read the list.
 */
#include "client/config/items/ItemTables.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"

TEST_CASE("ten eggs need ten coins, and a skipped show brings the gifts at once")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SpriteHatchCoin, 4); });
    const u32 coins = ClientItem::Singleton().GetItemNum(eConsumeItemType::SpriteHatchCoin);
    // Four coins are added to what the account has, and the case needs the sum to stay below ten.
    REQUIRE(coins < 10);
    game.Open(UIFlag::ui_spirit_hatch_eggs);
    game.Touch("ui_spirit_hatch_eggs/btnTen");
    // With too few coins a box appears instead of a request. Once it is cancelled, nothing may
    // have been sent.
    game.Touch("UI_MessageBox/m_BtnCancel");
    CHECK(game.Sent<GameMsg_C2S_Sprite_Hatch>().empty());
    game.Touch("ui_spirit_hatch_eggs/m_AnimBtn");
    game.Touch("ui_spirit_hatch_eggs/typeBtnArray0");
    game.Touch("ui_spirit_hatch_eggs/btnOne");
    game.Frames(5);
    // The egg's number in the message is the index of the button that chose it. at(0) throws if no
    // request went out.
    CHECK(game.Sent<GameMsg_C2S_Sprite_Hatch>().at(0).m_nHatchEgg == 0);
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(ClientItem::Singleton().GetItemNum(eConsumeItemType::SpriteHatchCoin) == coins - 1);
}

TEST_CASE("clothes that an egg can hold are shown with their days")
{
    InGame game("rich");
    // The data chooses the egg that the window opens with, here number 2.
    game.Open(UIFlag::ui_spirit_hatch_eggs, {.data = i32{2}});
    game.Touch("ui_spirit_hatch_eggs/rewardPreviewBtn");
    game.UntilShown(UIFlag::ui_constellation_watch_rewards);
    CHECK(InGame::Reads("7 d"));
    CHECK_FALSE(InGame::Reads("Forever"));
}

TEST_CASE("a spirit goes into the magic array and out of it, but not while gifts wait there")
{
    InGame game("rich");
    const ClientSpirit& spirits = ClientSpirit::Singleton();
    game.Open(UIFlag::ui_spirit_magic_array);
    game.Touch("ui_spirit_magic_array/txModel"); // The first place is in front, in the middle.
    game.Touch("ui_spirit_magic_array/spiritCellRoot/#1/btnPut");
    game.Until("a spirit in the array", [&] { return spirits.MagicArrayIsValid(); });
    CHECK(InGame::TextOf("ui_spirit_magic_array/lblTotalCrit") != "0%");
    // While gifts wait, a tap on the place must not offer the buttons for taking the spirit out.
    // The launch below collects them, and then the same tap leads to the removal, even though the
    // array is resting.
    game.Touch("ui_spirit_magic_array/txModel");
    CHECK_FALSE(InGame::Sees("ui_spirit_magic_array/btnRootObj"));
    game.Touch("ui_spirit_magic_array/btnLaunch");
    game.Touch("ui_spirit_magic_array/btnOK");
    CHECK(spirits.MagicArrayCD() > 0);
    game.Touch("ui_spirit_magic_array/txModel");
    game.Touch("ui_spirit_magic_array/btnRemoveSpirit");
    game.Until("an empty array", [&] { return !spirits.MagicArrayIsValid(); });
    CHECK(InGame::TextOf("ui_spirit_magic_array/lblTotalCrit") == "0%");
}

TEST_CASE("a tap on a locked place of the magic array closes the list for another one")
{
    InGame game("rich");
    game.Open(UIFlag::ui_spirit_magic_array);
    game.Touch("ui_spirit_magic_array/txModel");
    game.Find("ui_spirit_magic_array/spiritCellRoot/#1/btnPut");
    // A point on the screen over a locked place. It depends on the layout of the window and has to
    // move along with it.
    constexpr Vec2 kLock{505, 490};
    game.Touch(kLock);
    game.Touch("UI_MessageBox/m_BtnCancel");
    CHECK_FALSE(InGame::Sees("ui_spirit_magic_array/spiritCellRoot"));
}

TEST_CASE("the magic array gives up when the server does not tell what lies in it")
{
    InGame game("rich");
    // An empty reply clears what the client knows of the array, so the window has to ask again.
    // That request is ignored from the next step on, which makes the order of the two matter.
    game.Push(GameMsg_S2C_Sprite_GetMagicArrayListRes());
    game.Frames(2);
    game.GetWorld().Ignore<GameMsg_C2S_Sprite_GetMagicArrayList>();
    Modules::UI::UIManager::Open(UIFlag::ui_spirit_magic_array);
    game.ReadKey("Request_NoAnswer");
    CHECK_FALSE(Modules::UI::UIManager::IsUIShowing(UIFlag::ui_spirit_magic_array));
    // Giving up includes the wait mask, not just the window.
    CHECK_FALSE(game.Sees(game.kWaitMask));
}

TEST_CASE("a locked offer of the bell stall is unlocked first, and exchanged with the button that comes then")
{
    InGame game("rich");
    game.Open(UIFlag::ui_spirit_exchange);
    game.Until("the offers", [] { return static_cast<bool>(ClientSpirit::Singleton().ExchangeInfo()); });
    const std::vector<ClientSpiritExchangeItem>& offers = ClientSpirit::Singleton().ExchangeInfo()->listItems;
    const auto locked = std::ranges::find(offers, true, &ClientSpiritExchangeItem::bUnlock);
    REQUIRE(locked != offers.end());
    // The cells are numbered from 1, so the offer at index 0 is in "#1". The path is made once,
    // before any answer can change the list.
    const std::string cell = Format("ui_spirit_exchange/m_grid/#{0}", locked - offers.begin() + 1);
    game.Touch(cell);
    // The exchange button must stay away until the offer is unlocked, and go again once it is
    // taken.
    CHECK_FALSE(InGame::Sees(cell + "/m_BtnExchange"));
    game.Touch(cell + "/m_BtnUnlock");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Touch(cell + "/m_BtnExchange");
    game.Until("the mark", [&] { return InGame::Sees(cell + "/m_ExchangedObj"); });
    CHECK_FALSE(InGame::Sees(cell + "/m_BtnExchange"));
}

TEST_CASE("the bell stall asks once more for offers that have not come, and blames no VIP level")
{
    InGame game("rich");
    game.GetWorld().Ignore<GameMsg_C2S_Sprite_GetExchangeList>();
    game.Open(UIFlag::ui_spirit_exchange);
    game.Touch("ui_spirit_exchange/m_BtnRefreshItem");
    game.Frames(2);
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOK"));
    // One request comes from opening the window and one from the refresh button, which asks for
    // the missing list instead of refreshing it.
    CHECK(game.Sent<GameMsg_C2S_Sprite_GetExchangeList>().size() == 2);
    game.ReadKey("Request_NoAnswer");
    // The first tip must be gone before the second touch, or the last check would read the old
    // one.
    game.UntilGone(InGame::kTip);
    game.Touch("ui_spirit_exchange/m_BtnRefreshItem");
    game.ReadKey("Request_NoAnswer");
}

TEST_CASE("a tap finds the slot of the magic array that it shows, in whatever order the server lists them")
{
    InGame game("rich");
    GameMsg_S2C_Sprite_GetMagicArrayListRes list;
    // Inserting at the front turns the order round, while each slot keeps its own Pos. The locked
    // last slot now leads the list, so a window that went by index would take the free first place
    // for a locked one.
    for (const ClientSpiritMagicArrayData& slot : ClientSpirit::Singleton().MagicArrayData())
        list.m_listSprites.insert(list.m_listSprites.begin(), {slot.Pos, slot.IsLocked, slot.SpiritSingleID});
    REQUIRE(list.m_listSprites.front().m_bLocked);
    game.Push(list);
    game.Frames(2);
    game.Open(UIFlag::ui_spirit_magic_array);
    game.Touch("ui_spirit_magic_array/txModel"); // The first place is free.
    game.Find("ui_spirit_magic_array/spiritCellRoot/#1/btnPut");
}

TEST_CASE("a spirit that arrives after the reply joins the open list")
{
    InGame game("rich");
    game.Open(UIFlag::ui_spirit_cultivate);
    const auto seesIt = [] { return World::Finger::Reads("Latecomer"); };
    // Makes sure that the name is not on the screen beforehand, so that finding it later is due to
    // the sync.
    CHECK_FALSE(seesIt());
    GameMsg_S2C_Sprite_SyncSelfSprites sync;
    sync.m_vectSprites = {{"late", 203, 1, "Latecomer", 1}};
    game.Push(sync);
    game.Until("the new spirit", seesIt);
}

TEST_CASE("whichever window the eggs lead to, its way back ends at the eggs")
{
    InGame game("rich");
    game.Open(UIFlag::ui_spirit_hatch_eggs);
    const std::pair<const char*, const char*> ways[] = {{"btnYangcheng", "ui_spirit_cultivate/btnClose"},
        {"btnZhenfa", "ui_spirit_magic_array/btnClose"}, {"btnDuihuan", "ui_spirit_exchange/m_BtnClose"}};
    // The eggs are not opened again between the rounds, so each further way can be touched only if
    // the last close led back to them.
    for (const auto& [way, back] : ways) {
        game.Touch(std::string("ui_spirit_hatch_eggs/") + way);
        game.Touch(back);
    }
    game.Touch("ui_spirit_hatch_eggs/typeBtnArray0");
    game.Touch("ui_spirit_hatch_eggs/btnYangcheng");
    game.Find("ui_spirit_cultivate/btnClose");
    // The eggs are already on the way back at this point, with egg 0 chosen. Opening them anew
    // must select the egg that was asked for and not restore the earlier choice.
    game.Open(UIFlag::ui_spirit_hatch_eggs, {.data = i32{2}}); // The news and the mall lead to one egg.
    game.Until("that egg", [] { return InGame::Sees("ui_spirit_hatch_eggs/m_selected2"); });
}
