/*
 * Drives the bag and the windows reached from it by touches, as a player would, and compares what
 * they show with the messages sent and with what the world holds for her. The helpers bring many
 * of the tests to one start: the bag open, a tab chosen, the dress tried on. Trying on changes
 * only the look in the client, and the world learns of it through a save, so tests ask both sides
 * separately. Where time matters, they move the client's clock or the world's instead of waiting.
 */
#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/items/bag/BagEvents.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/items/bag/window/UI_BagWnd.h"
#include "client/items/bag/window/UI_Bag_SellItem.h"
#include "client/items/outfits/dye/UI_DiyCtrl.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientFlight.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "engine/motion/Animation.h"
#include "tests/InGame.h"
#include "world/areas/player/record/Profile.h"
#include "world/core/Inventory.h"
#include "world/tour/windows/BagSteps.h"

using namespace Modules::UI;
using namespace World;

namespace {

constexpr u32 kNocturneDress = 58003, kLevelPack = 30002, kDatedPack = 30004, kSkylineCard = 37101;
constexpr int kSuitsTab = 4, kPacksTab = 1;

// The lookup is dereferenced unchecked, so call this only after the bag has been opened.
UI_BagWnd& BagWindow() { return *UIManager::GetUIWnd<UI_BagWnd>(UIFlag::ui_bag); }
bool IsTriedOn(u32 itemID) { return BagWindow().IsTryOnByItem(ClientItem::Singleton().GetItemByItemID(itemID)); }
bool IsWornInWorld(InGame& game, u32 itemID) { return game.Me().Worn().Contains(itemID); }
// Counts requests sent, not looks accepted, so a test can tell that a touch on the save button has
// sent nothing.
std::size_t Saves(InGame& game) { return game.Sent<GameMsg_C2S_Item_UpdateClothGroup>().size(); }

// A touch on a garment is a toggle, so this leaves the dress tried on only if the bag did not open
// with it on.
void TryTheDressOn(InGame& game)
{
    OpenBag(game);
    ChooseBagTab(game, "m_Cloth", kSuitsTab);
    TouchBagItem(game, kNocturneDress);
}

} // namespace

TEST_CASE("each click on a garment puts it on or takes it off, and only a changed look is saved")
{
    InGame game("rich");
    TryTheDressOn(game);
    CHECK(IsTriedOn(kNocturneDress));
    CHECK(game.Sees("ui_bag/m_BtnResolve"));
    TouchBagItem(game, kNocturneDress);
    CHECK_FALSE(IsTriedOn(kNocturneDress));
    CHECK_FALSE(game.Sees("ui_bag/m_BtnResolve"));
    TouchBagItem(game, kNocturneDress);
    CHECK(game.Sees("ui_bag/m_IsEquipped"));

    game.Touch("ui_bag/m_BtnSaveImage");
    game.ReadKey("形象保存成功！");
    CHECK(IsWornInWorld(game, kNocturneDress));
    // The look is the one just saved, so this touch must send nothing. The three frames give a
    // wrongly sent message time to show up in the count, which has to stay at 1.
    game.Touch("ui_bag/m_BtnSaveImage");
    game.Frames(3);
    CHECK(Saves(game) == 1);

    TouchBagItem(game, kNocturneDress, "m_BtnTip"); // The same click takes it off again.
    game.Touch("ui_item_info/m_btnClose");
    // The dress came off with the touch before, so this one puts it on again, and the resolve
    // button answers with a refusal.
    TouchBagItem(game, kNocturneDress, "m_BtnResolve");
    game.ReadKey("Resolve_Error_InMagicClothGroup");
}

TEST_CASE("leaving the bag with an unsaved look asks first")
{
    InGame game("rich");
    TryTheDressOn(game);
    game.Touch("ui_bag/m_BtnGoBack");
    game.ReadKey("ItemBag_AskSaveImage");
    // doctest runs the whole body once for each subcase, with a new game and with this flag false
    // again. Both answers close the bag, but only OK may change what the world says she wears.
    bool isSaved = false;
    SUBCASE("cancel") { game.Touch("UI_MessageBox/m_BtnCancel"); }
    SUBCASE("save")
    {
        game.Touch("UI_MessageBox/m_BtnOK");
        isSaved = true;
    }
    game.UntilGone("ui_bag");
    CHECK(IsWornInWorld(game, kNocturneDress) == isSaved);
}

TEST_CASE("a look with an expired garment is not saved")
{
    // The third argument is a lifetime in seconds. The dress lasts 30, and the clock moves on by
    // 60 once it is tried on, so it expires while it is part of the look.
    InGame game("new", [](World::Player& player) { player.Give(kNocturneDress, 1, 30); });
    TryTheDressOn(game);
    ServerClock::SetSavedServerTime(ServerClock::SavedServerTime() + 60);
    game.Touch("ui_bag/m_BtnSaveImage");
    game.ReadKey("您试穿了过期物品，保存失败！");
    // With no message sent, the refusal must come from the client's own check and not from the
    // world.
    CHECK(Saves(game) == 0);
}

TEST_CASE("a dye change in a room saves the worn look without a tip")
{
    InGame game("rich", [](World::Player& player) { player.Wear({kNocturneDress}); });
    game.Open(UIFlag::ui_bag, {.data = UI_BagWnd::PayLoad{true}});
    game.UntilPreviews();
    // The event is sent directly, so no dye window is needed. The bag has to answer it with a save
    // by itself, without a touch on its save button.
    Messenger::Broadcast(BagEvents::Str_BagDiscolorChange, ClientItem::Singleton().GetItemByItemID(kNocturneDress));
    game.Wait(0.3);
    CHECK(Saves(game) == 1);
    CHECK_FALSE(game.Sees(InGame::kTip));
}

TEST_CASE("the bag steps aside for the saved outfits and comes back with what is worn")
{
    InGame game("rich");
    TryTheDressOn(game);
    game.Touch("ui_bag/m_BtnClothGroups");
    game.UntilShown(UIFlag::ui_cloth_groups);
    CHECK_FALSE(game.Sees("ui_bag"));
    UIManager::HideUIWnd(UIFlag::ui_cloth_groups);
    game.UntilPreviews();
    // On its return the bag is dressed anew from what she wears, so the dress that was tried on
    // but not saved is dropped.
    CHECK_FALSE(IsTriedOn(kNocturneDress));
    CHECK_FALSE(game.Sees("ui_bag/m_BtnResolve")); // Nothing is chosen either.
    const PreviewHolder& holder = *game.Find("ui_bag/m_CharacterCtrl").Get<PreviewHolder>();
    REQUIRE(holder.Avatar());
    // The stage may arrive later than the avatar, so it is polled for before the picture is taken.
    game.Until(
        "the stage", [&] { return holder.Preview()->parent->FindBelow("shopbg") != nullptr; }, 2);
    game.Picture("bag_stage");
}

TEST_CASE("a dyeable garment leads to the workshop's dye tab after a question, and the face button to the beauty studio")
{
    InGame game("rich");
    OpenBag(game);
    SUBCASE("dye")
    {
        TouchBagItem(game, kNocturneDress, "m_BtnUse"); // The tap has tried it on.
        game.ReadKey("ItemBag_AskSaveImage");
        // Agreeing saves the look before the jump to the workshop, which is why the world counts
        // the dress as worn further down.
        game.Touch("UI_MessageBox/m_BtnOK");
        const UI_DiyCtrl& panel = *game.Find("ui_magic_shop/m_JumpToBag").GetAbove<UI_DiyCtrl>();
        // ChosenItem can be null until the panel has taken over the garment, so the null test must
        // stand first.
        game.Until("the dress", [&] { return panel.ChosenItem() && panel.ChosenItem()->ItemID() == kNocturneDress; });
        CHECK(IsWornInWorld(game, kNocturneDress));
    }
    SUBCASE("dye what she wears")
    {
        game.Touch("ui_bag/m_BtnUse"); // No tap has taken it off before.
        const UI_DiyCtrl& panel = *game.Find("ui_magic_shop/m_JumpToBag").GetAbove<UI_DiyCtrl>();
        // No garment is named here: whichever the panel has chosen will do, as long as the world
        // agrees that she wears it.
        game.Until("the garment", [&] { return panel.ChosenItem() && IsWornInWorld(game, panel.ChosenItem()->ItemID()); });
    }
    SUBCASE("face")
    {
        game.Touch("ui_bag/m_btnPinchFace");
        game.UntilShown(UIFlag::ui_pinch_face);
    }
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_bag));
}

TEST_CASE("an open tab folds at a second touch, and what has just arrived is listed as recent")
{
    InGame game("rich");
    OpenBag(game);
    ChooseBagTab(game, "m_Cosmetics");
    game.Picture("bag-make-up");
    game.Touch("ui_bag/m_Cosmetics");
    game.UntilGone("ui_bag/m_CosmeticsTagManager");
    // The pack is the only thing given after the login, so the recent list must hold exactly one
    // entry. What she owned from the start does not count as recent.
    game.Me().Give(kLevelPack);
    game.Touch("ui_bag/Recent");
    REQUIRE(BagWindow().CurrentItems().size() == 1);
    CHECK(BagWindow().CurrentItems()[0]->ItemID() == kLevelPack);
    game.Picture("bag-recent");
}

TEST_CASE("the open bag shows what comes and what goes, and takes off what has gone")
{
    InGame game("rich");
    TryTheDressOn(game);
    const std::size_t before = BagWindow().CurrentItems().size();
    // A dress with a lifetime of one day gets an entry of its own beside the one without a limit,
    // hence before + 1. Taking two removes both entries, which leaves before + 1 - 2 = before - 1.
    game.Me().Give(kNocturneDress, 1, 86'400);
    game.Frames(3);
    CHECK(BagWindow().CurrentItems().size() == before + 1);
    CHECK(IsTriedOn(kNocturneDress));
    game.Me().Take(kNocturneDress, 2);
    game.Frames(3);
    CHECK(BagWindow().CurrentItems().size() == before - 1);
    // The save succeeds although the dress tried on is gone, so the look must have let go of it
    // together with the item.
    game.Touch("ui_bag/m_BtnSaveImage");
    game.ReadKey("形象保存成功！");
}

TEST_CASE("a worn garment that goes leaves nothing unsaved, and another look can be saved")
{
    constexpr u32 kModelsShoes = 54001, kTop = 52001;
    InGame game("new", [](World::Player& player) { player.Wear({kNocturneDress}); });
    OpenBag(game);
    game.Me().Take(kNocturneDress);
    game.Frames(3);
    // No question may come up here. The dress has left both the look and what she wears, so the
    // two agree, and a message box would keep the bag from closing.
    game.Touch("ui_bag/m_BtnGoBack");
    game.UntilGone("ui_bag");
    OpenBag(game);
    game.Me().Take(kModelsShoes); // Her model has them, too.
    game.Frames(3);
    TouchBagItem(game, kTop);
    game.Touch("ui_bag/m_BtnSaveImage");
    game.ReadKey("形象保存成功！");
    CHECK(IsWornInWorld(game, kTop));
}

TEST_CASE("the studio and the saved outfits take off what has gone, and the rest can be saved")
{
    InGame game("rich", [](World::Player& player) { player.Wear({kNocturneDress}); });
    game.Open(UIFlag::ui_pinch_face);
    game.UntilPreviews();
    game.Touch("ui_pinch_face/m_btnSuit");
    game.UntilShown(UIFlag::ui_cloth_groups);
    game.UntilPreviews();
    const auto wearsDress = [&](const std::string& figure) {
        return game.Seek(figure)->Get<PreviewHolder>()->Avatar()->IsPuton(ItemCloth_3rdType::All, kNocturneDress);
    };
    // Without this the two checks after the loss would also pass for figures that had never worn
    // the dress.
    REQUIRE(wearsDress("ui_cloth_groups/characterCtrl"));
    game.Me().Take(kNocturneDress);
    game.Frames(3);
    CHECK_FALSE(wearsDress("ui_cloth_groups/characterCtrl"));
    // The studio was opened first and lies behind the outfits, yet its figure must drop the dress
    // as well.
    CHECK_FALSE(wearsDress("ui_pinch_face/m_characterCtrl"));
    game.Touch("ui_cloth_groups/groupCellRoot/#2");
    game.Touch("ui_cloth_groups/btn_SaveGroup");
    game.ReadKey("形象保存成功！");
}

TEST_CASE("from the marriage lobby the bag opens on its rings")
{
    InGame game("rich");
    // Naming the lobby as the previous window is enough, and the lobby itself need not be open.
    // The bag chooses its first tab by that value.
    UIManager::Open(UIFlag::ui_bag, {.previous = UIFlag::ui_marry_lobby});
    game.Find("ui_bag/m_BtnGoBack");
    CHECK(game.Sees("ui_bag/m_Jewelry/Tab4/m_Selected"));
    for (const Shared<ClientItemData>& item : BagWindow().CurrentItems())
        CHECK(item->IsCloth3rdType_ByType(ItemCloth_3rdType::Ring));
}

TEST_CASE("a pack waits for its level or its date")
{
    InGame game("new", [](World::Player& player) { player.Give(Format("{0},1|{1},1", kLevelPack, kDatedPack)); });
    OpenBag(game);
    ChooseBagTab(game, "m_Item", kPacksTab);
    // The needed level stands before her own: 5 is required and a new player has 1. The VIP label
    // in the next test, V5/V0, reads the same way.
    game.Read("Lv.5/1");
    TouchBagItem(game, kLevelPack, "m_BtnUse");
    game.ReadKey("等级礼包需要达到指定等级才可开启。");
    TouchBagItem(game, kDatedPack, "m_BtnUse");
    game.Read("This pack opens on 2027-01-01");
    game.Picture("bag-limits");

    // Midnight on 2027-01-01 at UTC+8: midnight UTC is 1'798'761'600, and eight hours, or 28'800
    // seconds, earlier gives this value.
    constexpr i64 kOpeningTime = 1'798'732'800;
    // The list is redrawn while 3 seconds are still missing, so the pack is drawn as closed. It
    // has to turn usable by itself when the clock passes the opening time.
    ServerClock::SetSavedServerTime(kOpeningTime - 3);
    BagWindow().ShowCurrentTypeItem();
    game.ReadKey("可使用");
    TouchBagItem(game, kDatedPack, "m_BtnUse");
    game.UntilShown(UIFlag::ui_use_common_gift);
}

TEST_CASE("a pack waits for its VIP level or until it is old enough")
{
    constexpr u32 kVipPack = 30022, kPatiencePack = 30023;
    bool comesLater = false;
    // The empty subcase is needed: it gives the run in which both packs are there from the start,
    // while the other adds them to a list already drawn.
    SUBCASE("held at the login") {}
    SUBCASE("come into the open bag") { comesLater = true; }
    const auto give = [&](World::Player& player) { player.Give(Format("{0},1|{1},1", kVipPack, kPatiencePack)); };
    // Both branches of the conditional must have the type void, so void() stands for doing
    // nothing.
    InGame game("new", [&](World::Player& player) { comesLater ? void() : give(player); });
    OpenBag(game);
    ChooseBagTab(game, "m_Item", kPacksTab);
    if (comesLater)
        give(game.Me());
    game.Read("V5/V0");
    // The last digit is left out because it changes with each second. The wait is 600 seconds, so
    // any reading from 0:09:59 down to 0:09:50 matches.
    game.Read("0:09:5");
    TouchBagItem(game, kVipPack, "m_BtnUse");
    game.ReadKey("VIP等级礼包需要达到指定VIP等级才可开启。");
    TouchBagItem(game, kPatiencePack, "m_BtnUse");
    game.ReadKey("时间礼包需要在获取指定时间后才可开启。");
}

TEST_CASE("each pack waits for its own time, however early it is tried")
{
    constexpr u32 kPatiencePack = 30023, kWait = 600;
    InGame game("new");
    // Asks the world directly, past the checks of the bag window, and returns whether it agreed.
    // It takes the last stack, so it needs at least one and means the pack given most recently.
    const auto opensNewest = [&] {
        GameMsg_C2S_Item_Use use;
        use.m_nSingleID = game.Me().State<World::Inventory>().m_stacks.back().m_nID;
        use.m_nCount = 1;
        return game.Me().Ask(use);
    };
    game.Me().Give(kPatiencePack, 1);
    CHECK_FALSE(opensNewest());
    game.Wait(2);
    // The first pack has now waited its 600 seconds, but the second is given only after this jump.
    // The next try comes about 2 seconds into the second pack's own wait and must be refused,
    // whatever the age of the first.
    game.GetWorld().SetTime(game.GetWorld().Now() + kWait);
    game.Me().Give(kPatiencePack, 1);
    game.Wait(2);
    CHECK_FALSE(opensNewest());
    // Another 600 seconds complete the second pack's wait, counted from when it was given. The
    // refused try must not have started it again.
    game.GetWorld().SetTime(game.GetWorld().Now() + kWait);
    CHECK(opensNewest());
}

TEST_CASE("a name card is used up at once, and the card is unlocked")
{
    InGame game("new", [](World::Player& player) { player.Give(kSkylineCard); });
    OpenBag(game);
    ChooseBagTab(game, "m_Item");
    const std::size_t before = BagWindow().CurrentItems().size();
    TouchBagItem(game, kSkylineCard, "m_BtnUse");
    game.Until("the shorter list", [&] { return BagWindow().CurrentItems().size() == before - 1; });
    // The sign for an empty list must show exactly when the card was the only entry: with before
    // == 1 nothing is left, with 2 one item remains.
    CHECK(game.Sees("ui_bag/m_NothingSprite") == (before == 1));
    CHECK(ClientBeautify::Singleton().isUnlock(EBeautifySetting::CardMerge, 24));
}

TEST_CASE("a card's part is not used up when the card is merged already")
{
    constexpr u32 kPetals = 37102;
    InGame game("new", [](World::Player& player) {
        player.Give(kPetals);
        // The merged card goes straight into her profile before the login, so the part has nothing
        // left to unlock when it is used.
        player.State<World::Profile>().m_cards.AddUnlockItem(EBeautifySetting::CardMerge, 20);
    });
    OpenBag(game);
    ChooseBagTab(game, "m_Item");
    TouchBagItem(game, kPetals, "m_BtnUse");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    CHECK(game.Me().Count(kPetals) == 1);
}

TEST_CASE("a title card is used up and gives its title")
{
    constexpr u32 kTitleCard = 30024;
    // Two cards are given so that the final count of 1 proves that exactly one was used up. With a
    // single card, using too many would look the same.
    InGame game("new", [&](World::Player& player) { player.Give(Format("{0},2", kTitleCard)); });
    OpenBag(game);
    ChooseBagTab(game, "m_Item");
    TouchBagItem(game, kTitleCard, "m_BtnUse");
    game.Read("You've earned the title Star of the Week!");
    CHECK(game.Me().Count(kTitleCard) == 1);
}

TEST_CASE("an item for the dance group is used from the bag")
{
    constexpr u32 kFertiliser = 39502;
    InGame game("rich");
    OpenBag(game);
    ChooseBagTab(game, "m_Item");
    TouchBagItem(game, kFertiliser, "m_BtnUse");
    game.Read("Group booster");
    game.Picture("bag-group-item");
    game.Touch("ui_use_common_gift/btnOK");
    game.Read("Your dance group has grown by");
    // The count is taken after the message about the growth has been read, as the world has
    // handled the request by then.
    CHECK(game.Me().Count(kFertiliser) == 0);
}

TEST_CASE("the sell panel counts within the stack")
{
    InGame game("rich");
    OpenBag(game);
    BagWindow().ShowSellPanel(ClientItem::Singleton().GetItemByItemID(kLevelPack));
    // The panel has to be there first, because the result of Seek is dereferenced at once.
    game.Find("ui_bag_sellitem/m_BtnMax");
    // The price makes the total too large for 32 bits. The stack holds 20 packs, so the most is 20
    // x 3'000'000'000 = 60'000'000'000. The touch on the add button after the maximum must not
    // raise it to 21 packs, or 63'000'000'000.
    InGame::Seek("ui_bag_sellitem")->Get<UI_Bag_SellItem>()->m_UnitPrice = 3'000'000'000;
    game.Touch("ui_bag_sellitem/m_BtnMax");
    game.Touch("ui_bag_sellitem/m_BtnAdd");
    game.Read("60000000000");
}

TEST_CASE("the item window shows an avatar only for what an avatar can show, and its face for make-up")
{
    InGame game("rich");
    constexpr u32 kBoysJacket = 12002, kBlusher = 23003, kThread = 34001, kBowCard = 36001;
    // Each window is created with a count of 7, but only the thread and the bow card show it. The
    // garments and the blusher show 1 or 0 instead.
    const struct {
        u32 m_item;
        bool m_hasAvatar;
        std::string m_count;
    } kCases[] = {{kNocturneDress, true, "1"}, {kBlusher, true, "1"}, {kBoysJacket, true, "0"}, {kThread, false, "7"},
        {kBowCard, true, "7"}};
    for (const auto& [item, hasAvatar, count] : kCases) {
        CAPTURE(item);
        UI_ItemInfoWnd::Create(item, 7);
        game.Find("ui_item_info/m_btnClose");
        game.UntilPreviews();
        CHECK(game.TextOf("ui_item_info/m_LabelCount") == count);
        REQUIRE(game.Sees("ui_item_info/m_CharacterCtr") == hasAvatar);
        if (item == kBowCard) {
            // The motion needs a moment to start after the avatar is ready.
            game.Wait(0.2);
            CHECK(
                game.Find("ui_item_info/m_CharacterCtr").Get<PreviewHolder>()->Avatar()->CharacterAim()->IsPlaying("jugong_01"));
        }
        if (hasAvatar) {
            // Two yes-or-no values are compared, so this checks both directions: the blusher must
            // bring the weight's z below 0.3, and every other item with an avatar must keep it at
            // 0.3 or above.
            CHECK((game.Find("ui_item_info/m_CharacterCtr").Get<UICharacterTextureCtrl>()->Weight().z < 0.3f) ==
                  (item == kBlusher));
            game.Picture(Format("item-info-{0}", item));
        }
        game.Touch("ui_item_info/m_btnClose");
        // The next window has the same path, so the old one must be gone before Find can be relied
        // on to meet the new one.
        game.UntilGone("ui_item_info");
    }
}

TEST_CASE("the item window shows a child in a baby's garment, and in the rest of its suit")
{
    constexpr u32 kRomper = 26001, kHat = 26003;
    InGame game("rich");
    // Sharing one suit number makes the hat the rest of the romper's suit, which gives the preview
    // button something to add. It is set before the window is created.
    for (const u32 piece : {kRomper, kHat})
        const_cast<Item_t_equip&>(*Config_t_equip::Singleton().GetConfig(piece)).f_SuitID = 7;
    UI_ItemInfoWnd::Create(kRomper);
    // Looked up at each call, so no reference to a baby is kept across frames in which the window
    // may replace it.
    const auto child = [&]() -> Baby& {
        return *game.Find("ui_item_info/m_CharacterCtr").Get<UI_BabyTexture>()->BabyRenderer()->ShowingBaby();
    };
    // Being done is part of the condition, so a child still being dressed does not count,
    // whichever state is awaited.
    const auto awaitHat = [&](bool isWorn) {
        game.Until(
            "the child's hat", [&] { return child().IsDone() && child().IsPutOnCostume(ItemCloth_3rdType::Top) == isWorn; });
    };
    game.UntilPreviews();
    awaitHat(false);
    CHECK(child().BabySex() == Sex_Type::Boy);
    game.Touch("ui_item_info/btnPreview");
    awaitHat(true);
    game.Picture("item-info-baby-suit");
    // The second touch takes the rest of the suit off again, while the romper, which sits in the
    // slot All, must stay on.
    game.Touch("ui_item_info/btnPreview");
    awaitHat(false);
    CHECK(child().IsPutOnCostume(ItemCloth_3rdType::All));
}

TEST_CASE("a validity reads as days, as hours, or as one minute")
{
    InGame game;
    // Parts of a unit are dropped: 86'399 seconds are one short of a day and read 23 h, and 90'000
    // are 25 hours and read 1 d. Below an hour the text is not exact, so 2700 seconds, 45 minutes,
    // still read 1 min. Zero means no limit.
    for (const auto& [seconds, text] : {std::pair(0, "Forever"), {2700, "1 min"}, {86'399, "23 h"}, {90'000, "1 d"}})
        CHECK(BagWndData_Def::GetStrValidTime(seconds) == text);
    CHECK(BagWndData_Def::GetUICurrencySpriteName(4) == "new/gem");
}

TEST_CASE("the flight button of wings in the bag opens the window that activates them, and is gone afterwards")
{
    constexpr u32 kWings = 21001, kPermit = 39001;
    InGame game("new");
    game.Me().Give(kWings, 1);
    game.Me().Give(kPermit, 1);
    OpenBag(game);
    ChooseBagTab(game, "m_Equip");
    TouchBagItem(game, kWings, "btnActivateFlight");
    game.Touch("ui_activate_flight/btnActivate");
    game.Touch("ui_activate_flight/btnCloseActivatedPanel1");
    // The button must vanish from the bag that has stayed open, without the wings being touched
    // again.
    game.UntilGone("ui_bag/btnActivateFlight");
    CHECK(ClientFlight::Singleton().isActivatedFlyItem(kWings));
}

TEST_CASE("a bag that comes back from behind the outfits stays out of sight below a page")
{
    InGame game("rich");
    game.Open(UIFlag::ui_bag);
    game.Open(UIFlag::ui_cloth_groups);
    game.Open(UIFlag::ui_task);
    // Hiding the outfits brings the bag back when nothing else is open. Here the task page was
    // opened after both, so the bag must stay inactive beneath it.
    UIManager::HideUIWnd(UIFlag::ui_cloth_groups);
    CHECK_FALSE(BagWindow().Object().IsActive());
}
