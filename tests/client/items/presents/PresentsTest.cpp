/*
 * Plays the giving and showing of presents through the client's windows, with a simulated World
 * answering as the server. A case starts an InGame, touches widgets by their paths, and then
 * compares what the windows say with the server's record of the players. The show cases skip the
 * giving and push the messages that ShowOf fills straight to the client. Changes made on the
 * server's side take a while to arrive, so several cases let some frames pass before they go on.
 */
#include "client/app/restart/ReStartGame.h"
#include "client/assets/AssetItems.h"
#include "client/items/presents/ClientPresent.h"
#include "client/items/presents/UI_ConfirmPresentGiftWnd.h"
#include "client/items/presents/UI_PresentGiftWnd.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIPanel.h"
#include "tests/InGame.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/windows/BagSteps.h"

using namespace Modules::UI;

namespace {

constexpr u32 kRoseItem = 35001, kRosePresent = 1, kLovePresentItem = 35007;

// The present argument is a present's own id, such as kRosePresent, not the id of the item in the
// bag.
GameMSG_S2C_MSG_S2C_PlayPresentShow ShowOf(u32 sender, u32 receiver, u32 present, u32 count)
{
    GameMSG_S2C_MSG_S2C_PlayPresentShow show;
    show.SenderID = sender;
    show.ReceiverID = receiver;
    show.PresentID = present;
    show.PresentCount = count;
    return show;
}

} // namespace

TEST_CASE("a present leaves the bag and makes its receiver more popular")
{
    InGame game("new", [](World::Player& player) { player.Give(kRoseItem, 3); });
    World::Player& kai = game.Resident(1);
    const u32 popularity = kai.Role().m_nPopularity;
    UI_PresentGiftWnd::Create(kai.Id(), kai.Name());
    game.Touch("ui_present_gift/m_grid2/0");
    game.ReadKey("您与对方非情侣关系，不可赠送情缘礼物。");

    game.Touch("ui_present_gift/m_grid1/0");
    // Fifty are asked for while the bag holds three, so the number has to be cut down: the show's
    // count and the popularity gained both come to 3.
    game.Type("ui_confirm_present_gift/m_inputCount", "50");
    // The refusal has to be arranged before the touch that sends the message. It hits one message
    // only, so the same confirm button, still there once the box is closed, succeeds the second
    // time.
    game.RefuseNext<GameMSG_C2S_SendPresent>(World::kNotPossible);
    game.Touch("ui_confirm_present_gift/m_btnConfirm");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("ui_confirm_present_gift/m_btnConfirm");
    game.Read("x 3");
    CHECK(game.Me().Count(kRoseItem) == 0);
    CHECK(kai.Role().m_nPopularity == popularity + 3);
    CHECK(game.Sees("ui_present_gift/m_grid1/0/m_btnBuy"));
    // The roses arrive while the window is open, so the cell has to turn from an offer to buy back
    // into a count by itself.
    game.Me().Give(kRoseItem, 2);
    game.Frames(2);
    CHECK(game.TextOf("ui_present_gift/m_grid1/0/m_count") == "x2");

    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    const u32 own = role->Popularity();
    game.Open(UIFlag::ui_personal_info_new);
    game.Wait(9); // He returns a rose.
    CHECK(role->Wealth() == game.Me().Role().m_nWealth);
    CHECK(game.TextOf("ui_personal_info_new/m_labelRenqi") == std::to_string(own + 1));
}

TEST_CASE("a window that stays open over a new login goes on offering what the mall sells")
{
    InGame game("new");
    const World::Player& kai = game.Resident(1);
    UI_PresentGiftWnd::Create(kai.Id(), kai.Name());
    // Finding the button first proves that it was there before the login, so the last check speaks
    // about the login and not about the opening.
    game.Find("ui_present_gift/m_grid1/0/m_btnBuy");
    ReStartGame::Singleton().ReLogicGame(0);
    game.Read("You're back online.");
    game.Wait(1);
    CHECK(game.Sees("ui_present_gift/m_grid1/0/m_btnBuy"));
}

TEST_CASE("love presents bring a couple closer by as much as the tip says")
{
    InGame game("new", [](World::Player& player) { player.Give(kLovePresentItem, 3); });
    World::Player& kai = game.Resident(1);
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // The couple has to be known to the client before the window opens; otherwise the love grid
    // would turn the touch down, as it does for a stranger.
    couples.Tell(couples.Join(game.Me(), kai));
    game.Frames(3);
    UI_PresentGiftWnd::Create(kai.Id(), kai.Name());
    game.Touch("ui_present_gift/m_grid2/1");
    game.Type("ui_confirm_present_gift/m_inputCount", "3");
    // A fourth present arrives after 3 has been typed. Three are still given, at 10 points each,
    // which makes 30; a count that jumped along would end at 40.
    game.Me().Give(kLovePresentItem);
    game.Read("Owned: 4"); // The typed count stays.
    game.Touch("ui_confirm_present_gift/m_btnConfirm");
    game.Read("Your love has grown by 30.");
    CHECK(ClientCouple::Singleton().CoupleInfo()->m_nIntimacy == 30);
}

TEST_CASE("from the bag a present goes to the friend who was picked")
{
    InGame game("rich");
    constexpr int kSocialTab = 4;
    World::OpenBag(game);
    World::ChooseBagTab(game, "m_Item", kSocialTab);
    World::TouchBagItem(game, kRoseItem, "m_BtnPresent");
    game.Touch("ui_confirm_present_gift/m_btnPop");
    const std::string name = game.TextOf("ui_confirm_present_gift/m_grid/2");
    game.Picture("present-receivers");
    game.Touch("ui_confirm_present_gift/m_grid/2");
    CHECK(game.TextOf("ui_confirm_present_gift/m_labelSelectedTarget") == name);
    game.Touch("ui_confirm_present_gift/m_btnConfirm");
    // The order of the words tells the two shows apart: here the friend stands behind the verb, in
    // the returned one before it.
    game.Read("gave " + name);
    game.Touch("ui_present_gift_done/m_btnClose");
    game.Read(name + " gave "); // The friend returns the kindness.
    game.Touch("ui_present_gift_done/m_btnClose");
    game.UntilGone("ui_present_gift_done");
    World::TouchBagItem(game, kRoseItem); // The list has gone back to its start.
    game.Read("x19");
}

TEST_CASE("a love present from the bag stays there when the friend is not the partner")
{
    InGame game("rich");
    game.GetWorld().Get<World::Couples>().Part(game.Me());
    game.Me().Give(kLovePresentItem);
    const u64 held = game.Me().Count(kLovePresentItem);
    game.Frames(3);
    UI_ConfirmPresentGiftWnd::CreateForItem(kLovePresentItem);
    // No friend is picked here, so the window must bring one along; otherwise the answer would be
    // the one for a player without friends.
    game.Touch("ui_confirm_present_gift/m_btnConfirm");
    game.Read("Love presents are only for your partner.");
    CHECK(game.Me().Count(kLovePresentItem) == held);
}

TEST_CASE("without a friend there is nobody to give to from the bag")
{
    InGame game("new", [](World::Player& player) { player.Give(kRoseItem); });
    UI_ConfirmPresentGiftWnd::CreateForItem(kRoseItem);
    game.Touch("ui_confirm_present_gift/m_btnConfirm");
    game.ReadKey("Custom.8");
    CHECK(game.Sent<GameMSG_C2S_SendPresent>().empty());
}

TEST_CASE("present shows come one by one, and a bad one holds up none of the others")
{
    InGame game;
    constexpr u32 kNobody = 0, kNoPresent = 999; // No profile ever arrives for the role 0.
    // The first push names an unknown present and must be logged and passed over. The second has a
    // giver without a profile and is shown as from a dancer. The third waits until that show is
    // closed.
    game.Push(ShowOf(game.Resident(0).Id(), game.Me().Id(), kNoPresent, 1));
    game.Push(ShowOf(kNobody, game.Me().Id(), kRosePresent, 2));
    game.Push(ShowOf(game.Resident(0).Id(), game.Resident(1).Id(), kRosePresent, 5));
    game.Read("a dancer gave");
    CHECK(game.Reads("x 2"));
    game.Touch("ui_present_gift_done/m_btnClose");
    game.Read("x 5");
    game.Read(game.Resident(1).Name());
    game.Touch("ui_present_gift_done/m_btnClose");
    game.UntilGone("ui_present_gift_done");
    CHECK(game.Logged("This is not a present, id: 999"));
}

TEST_CASE("what waits from one giver is one show, a blocked one has none, and it ends by itself")
{
    constexpr u32 kTeddyPresent = 2;
    InGame game("new");
    const u32 self = game.Me().Id(), giver = game.Resident(0).Id(), blocked = game.Resident(1).Id();
    PlayerActions::SendMsgAddInBlackList(blocked);
    // The block has to be in force before the first push, which comes from the blocked role.
    game.Frames(3);
    game.Push(ShowOf(blocked, self, kRosePresent, 1));
    game.Push(ShowOf(game.Resident(2).Id(), self, kRosePresent, 7));
    game.Push(ShowOf(giver, game.Resident(3).Id(), kRosePresent, 1));
    // Each push from this giver carries a count of 1, so the 4 read further down can come only
    // from adding up what waits.
    for (int i = 0; i < 3; ++i)
        game.Push(ShowOf(giver, self, kRosePresent, 1));
    game.Push(ShowOf(giver, self, kTeddyPresent, 1));
    game.Read("x 7");
    // No close button is touched in this case, so a show that waited for one would never be gone.
    game.UntilGone("ui_present_gift_done");
    game.Wait(1);
    CHECK_FALSE(game.Sees("ui_present_gift_done")); // The way out is free for a moment.
    game.Read("x 4");
    game.Read(game.Resident(0).Name() + " gave " + game.Me().Name());
    game.Picture("present-several");
    game.UntilGone("ui_present_gift_done");
    game.Wait(3);
    CHECK_FALSE(game.Sees("ui_present_gift_done"));
}

TEST_CASE("the presents panel follows the tally and names the best giver")
{
    InGame game("rich");
    // The points are 400, 310, 220 and 130, so resident 0 is the best giver. A fourth admirer is
    // needed to see that only three get a rank sprite.
    for (u32 i = 0; i < 4; ++i)
        game.Me().State<World::Profile>().m_admirers.push_back({game.Resident(i).Id(), 400 - 90 * i});
    const Own<WidgetAssetItem> asset = New<WidgetAssetItem>(UIFlag::ui_personal_info_new, "ui_presents_panel");
    asset->Load();
    game.Wait(0.3);
    QVWnd::SetUIDepth(asset->AddToUIRoot().Need<UIPanel>().Object(), 900);
    game.Read("Someone special: " + game.Resident(0).Name());
    game.Picture("presents-panel");
    // Six cells, 0 to 5, are the limit; the sprite tells that there are more gifts than fit.
    CHECK(game.Sees("ui_presents_panel/m_giftGrid/5"));
    CHECK_FALSE(game.Sees("ui_presents_panel/m_giftGrid/6"));
    CHECK(game.Sees("ui_presents_panel/m_spriteMoreGift"));
    CHECK(game.Sees("ui_presents_panel/m_SpecialGrid/2/m_spriteRank"));
    CHECK_FALSE(game.Sees("ui_presents_panel/m_SpecialGrid/3/m_spriteRank"));

    // A message with nothing filled in is an empty tally, which must also clear the cells and the
    // sprite that the old one left.
    game.Push(GameMSG_S2C_PushPresentInfo());
    CHECK(game.Sees("ui_presents_panel/m_labelNoGifts"));
    CHECK_FALSE(game.Sees("ui_presents_panel/m_giftGrid/0"));
    CHECK_FALSE(game.Sees("ui_presents_panel/m_spriteMoreGift"));
}
