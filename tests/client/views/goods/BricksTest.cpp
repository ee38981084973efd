/*
 * Puts single interface parts into a bare window and checks what they show for given data. A
 * layout text is expanded into a template and hung beside the message box, and the cases then find
 * the parts by type or by their path below "bricks". Changes come from the world, from messages or
 * from direct calls, and a few frames are run where the parts need time to follow.
 */
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "tests/InGame.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientDressup.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/RewardCells.h"
#include "client/views/goods/RewardList.h"
#include "client/views/person/PersonCell.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"

namespace {

/// Puts a column of kit parts on the screen, in a window called "bricks".
SceneObject& ShowParts(InGame& game, const std::string& parts)
{
    SceneObject& parent = *Modules::UI::UIManager::SingleUIMgr().MessageBoxObj->Parent();
    const std::string text = R"(<window m_depth="50"><dim/><col at="center" w="900" gap="30">)" + parts + "</col></window>";
    // The scene owns the new window through its parent; callers only borrow the reference.
    SceneObject& window = AddChild(parent, Template(ExpandLayout("bricks", text)));
    game.Frames(2);
    return window;
}

} // namespace

TEST_CASE("the currency bar follows the purse while it is active, and catches up afterwards")
{
    InGame game("new", [](World::Player& player) {
        player.Role().m_nGem = 5;
        player.Role().m_nAPoint = 0;
    });
    ClientPlayer& player = ClientPlayer::Singleton();
    // 100 seconds left read as 01:40, so the countdown still begins with "01:" if up to 40 seconds
    // pass before the check.
    player.RoleInfo()->m_nLeftRecoverTime = static_cast<u32>(ServerClock::SavedServerTime() + 100);
    SceneObject& window =
        ShowParts(game, R"(<currencies><energy-counter/><counter of="starStone" value="m_Label_Star"/></currencies>)");
    CHECK(game.TextOf("bricks/m_AptCountDown").starts_with("01:"));
    game.Picture("goods_bar");
    game.Me().Give(6, 7);
    // With the energy filled to its limit nothing is left to recover, so the countdown must become
    // empty.
    game.Me().Give(10, Purse::AptUpperLimit());
    game.Frames(2);
    CHECK(game.TextOf("bricks/m_Label_Star") == "7");
    CHECK(game.TextOf("bricks/m_AptCountDown") == "");

    // The event for the other coin must leave the PT label alone; only its own event, sent next,
    // hides it.
    Messenger::Broadcast(MessengerEventDef::TopSideCurrency_DanceGroypCoinStatus, false);
    CHECK(game.Sees("bricks/m_Label_PT"));
    Messenger::Broadcast(MessengerEventDef::TopSideCurrency_PtStatus, false);
    CHECK_FALSE(game.Sees("bricks/m_Label_PT"));

    window.SetActive(false);
    game.Me().Give(3, 10);
    game.Frames(2);
    window.SetActive(true);
    // 5 gems from the start and 10 given while the window was inactive; the label is read without
    // a frame in between, so switching the window on must refresh it.
    CHECK(game.TextOf("bricks/m_Label_Gem") == "15");
}

TEST_CASE("a person's cell shows only the player whom it was given last, and no badge for one who hides it")
{
    InGame game;
    PersonCell& cell = *ShowParts(game, "<person/><person-head/>").GetBelow<PersonCell>();
    cell.Ask(game.Resident(0).Id());
    game.Read(game.Resident(0).Name());

    // A copy, so the badge and frame set here do not change the resident.
    BasePlayerInfo info = game.Resident(2).Info();
    info.m_nVipLev = 12;
    info.m_nHeadFrame = 37002;
    cell.Ask(game.Resident(1).Id());
    // The request for Resident(1) has been overtaken by this call, and its answer must not replace
    // the person shown here.
    cell.Show(info);
    game.Picture("goods_person");
    CHECK(game.TextOf("bricks/m_personName") == info.m_strName);
    // Level 12 falls to the badge picture for 8 to 15.
    CHECK(game.Sees("bricks/m_texture_8_15"));

    info.m_bHideVIP = true;
    cell.Show(info);
    CHECK_FALSE(game.Sees("bricks/m_personVip"));
}

TEST_CASE("a person's cell follows the player's new photo frame, until it shows somebody else")
{
    InGame game("rich");
    PersonCell& cell = *ShowParts(game, "<person/>").GetBelow<PersonCell>();
    // Lets a few frames pass for the picture to change, then returns a shared copy. The copy keeps
    // the old texture alive, so a new one cannot get the same address and pass for it.
    const auto frame = [&] {
        game.Frames(3);
        return InGame::Seek("bricks/m_personFrame")->Get<UITexture>()->MainTexture();
    };
    cell.Show(Person::Self());
    const auto before = frame();
    ClientDressup::Singleton().SendMsgChangeHeadFrame(37001);
    const auto changed = frame();
    CHECK(changed != before);
    cell.Show(Person::Of(game.Resident(0).Info()));
    const auto other = frame();
    CHECK(other != changed);
    // The player's own frame is sent again while a resident is shown, and the cell must ignore it.
    ClientDressup::Singleton().SendMsgChangeHeadFrame(37001);
    CHECK(frame() == other);
}

TEST_CASE("reward lists and cells leave out what the tables lack")
{
    InGame game;
    SceneObject& window = ShowParts(game, "<rewards/><row><item-reward/><task-reward/><currency-item/></row>");
    RewardList& list = *window.GetBelow<RewardList>();
    list.ShowBySex("18001,1", "58005,1|999999,1|3,20");
    // Only the second text can give two: it has three entries, of which the unknown 999999 is
    // dropped, while the first has just one. The requirement also guards the index in the next
    // line.
    REQUIRE(list.Count() == 2);
    CHECK(list[1].ItemData()->m_nCount == 20);

    auto& cell = *window.GetBelow<Modules::UI::UI_Cell_ItemReward>();
    cell.ShowUI({3, 20});
    CHECK_FALSE(game.Sees("bricks/m_BtnTip")); // A common currency needs no explaining.
    CHECK(game.TextOf("bricks/m_LabelMature") == Localization::Get("ItemBag_Forever"));
    window.GetBelow<Modules::UI::RewardItemCtrl>()->InitRewardItem(ClientItemData::CreateItem(301, 4));
    CHECK(game.TextOf("bricks/m_CountLbl") == "x4");
    window.GetBelow<Modules::UI::UI_CurrencyItem>()->Show({1, 500});
    game.Picture("goods_cells");
    cell.ShowUI({999'999, 1});
    // An unknown item switches off the cell's whole object, so this check comes after those that
    // need the cell.
    CHECK_FALSE(cell.Object().ActiveSelf());
}
