/*
 * Walks through the idol windows as a player would and checks that they agree with the world's
 * groups. Most steps touch a control by its path and then wait for a window, a text or a scene, as
 * the next path exists only once that has appeared. The cases cover founding, joining and leaving
 * a group, its cards and logo, notices, the throne and the ways back from a dance. Where the
 * server would speak first, as when a member is removed, a message is pushed to the client. Later
 * cases check that such news reaches the player from whichever scene she is in.
 */
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/logos/IdolLogo.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/player/profile/album/PhotoCreatHelp.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/Tellings.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/draw/Texture.h"
#include "engine/ui/UISprite.h"
#include "tests/InGame.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/data/DataServer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// The world's own record and not the client's copy. It is null when the player belongs to no
// group, which the case about leaving relies on.
World::IdolGroup* GroupOf(InGame& game) { return game.GetWorld().Get<World::IdolGroups>().Of(game.Me()); }

// The same button leads to different windows: ui_idol_entry for a player without a group and
// ui_idol_combination for a member. The caller names the one that fits the account, or the wait
// fails.
void OpenIdols(InGame& game, UIFlag window)
{
    game.Touch("ui_world/m_btnIdol");
    game.UntilShown(window);
}

// Needs an account that is in a group. It ends in the waiting room, where the callers start their
// dance, walk out or are removed.
void AcceptNotice(InGame& game)
{
    OpenIdols(game, UIFlag::ui_idol_combination);
    game.Touch("ui_idol_combination/annunciateBtn");
    game.Touch("ui_idol_annunciate/btnBear");
    game.UntilShown(UIFlag::ui_waite_room);
}

} // namespace

TEST_CASE("a group is founded with points and gems, and its founder comes to the practice room")
{
    // The function changes the player's record in the world and gives her exactly the 35 points
    // that a group costs.
    InGame game("new", [](World::Player& me) { me.Role().m_nPt = 35; });
    OpenIdols(game, UIFlag::ui_idol_entry);
    game.Touch("ui_idol_entry/m_btnCreate");
    CHECK(game.TextOf("ui_idol_entry/m_labelCreatePricePt") == "35");
    CHECK(game.TextOf("ui_idol_entry/m_labelCreatePriceGem") == "46");
    // Two blanks count as no name, and the second name has 13 characters, one more than allowed.
    for (const auto& [name, refusal] : {std::pair("  ", "enter a name"), {"Thirteen lett", "at most 12 characters"}}) {
        game.Type("ui_idol_entry/m_inputName", name);
        game.Touch("ui_idol_entry/m_btnDialogConfirm");
        game.Read(refusal);
    }
    // With its blanks this has 14 characters. It passes because they are cut off before the length
    // is checked, which leaves exactly 12, and the group is stored under the shorter name.
    game.Type("ui_idol_entry/m_inputName", " Twelve chars ");
    game.Touch("ui_idol_entry/m_btnDialogConfirm");
    game.UntilShown(UIFlag::ui_idol_combination);
    CHECK(GroupOf(game)->m_name == "Twelve chars");
    CHECK(game.Me().Role().m_nPt == 0);
    // The price of 46 gems is taken once: 50 - 46 = 4. The refused names before must have cost
    // nothing.
    CHECK(game.Me().Role().m_nGem == 4);
}

TEST_CASE("a player applies to a group, withdraws, and finds a group by its number")
{
    InGame game("new");
    OpenIdols(game, UIFlag::ui_idol_entry);
    game.Touch("ui_idol_entry/m_btnShowGroupList");
    // The first group in the list is full, so it is refused at once and no question has to be
    // answered.
    game.Touch("ui_idol_grouplist/m_idolGroupItemArray0");
    game.ReadKey("IdolFullCantApply");
    // The same touch applies the first time and withdraws the second, so each round expects a
    // different answer. Afterwards the mark on the group must be gone.
    for (const char* answer : {"IdolApplyGroupSuccess", "IdolCancelApplyGroupSuccess"}) {
        game.Touch("ui_idol_grouplist/m_idolGroupItemArray1");
        game.Touch("UI_MessageBox/m_BtnOK");
        game.ReadKey(answer);
    }
    CHECK(!game.Sees("ui_idol_grouplist/m_idolGroupItemArray1/m_applySignal"));
    // Applies once more, so that there is a mark to find again when the list returns from the
    // search.
    game.Touch("ui_idol_grouplist/m_idolGroupItemArray1");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Find("ui_idol_grouplist/m_idolGroupItemArray1/m_applySignal");
    game.Type("ui_idol_grouplist/m_inputGroupId", "1003");
    game.Touch("ui_idol_grouplist/m_btnSearch");
    // The search leaves a single entry. Waiting for the second one to go makes sure that the text
    // below is read from the result and not from the old page.
    game.UntilGone("ui_idol_grouplist/m_idolGroupItemArray1");
    CHECK(game.TextOf("ui_idol_grouplist/m_idolGroupItemArray0/m_labelId") == "1003");
    game.Touch("ui_idol_grouplist/m_btnAutoApply"); // It leads back to the page.
    game.Find("ui_idol_grouplist/m_idolGroupItemArray1/m_applySignal");
}

TEST_CASE("a player who looks for a free spot sees that there is none, and then all groups again")
{
    InGame game("new");
    // Fills the free places with the leader's id until each group is at its limit. This has to
    // happen before the window asks for its list.
    for (World::IdolGroup* group : game.GetWorld().Get<World::IdolGroups>().All())
        group->m_members.resize(World::IdolGroup::kMostMembers, group->Leader());
    OpenIdols(game, UIFlag::ui_idol_entry);
    game.Touch("ui_idol_entry/m_btnShowGroupList");
    game.UntilShown(UIFlag::ui_idol_grouplist);
    // Counted once the window stands, so that earlier messages do not matter. An empty result has
    // to be shown inside the window, and the count at the end proves that no message popped up for
    // it.
    const auto told = Modules::UI::Tellings::Count();
    for (const bool looksForSpot : {true, false}) {
        game.Touch("ui_idol_grouplist/m_toggleCanApplyGroup");
        // The first touch turns the filter on and must show the note that there are no groups; the
        // second turns it off and must bring the groups back.
        game.Until("the answer", [&] { return game.Sees("ui_idol_grouplist/m_noGroups") == looksForSpot; });
        game.Picture(looksForSpot ? "no_idol_group" : "all_idol_groups");
        CHECK(game.Sees("ui_idol_grouplist/m_idolGroupItemArray0") != looksForSpot);
    }
    CHECK(Modules::UI::Tellings::Count() == told);
}

TEST_CASE("the members' open cards follow their careers, and whoever joins has one at once")
{
    InGame game("rich");
    OpenIdols(game, UIFlag::ui_idol_combination);
    game.Touch("ui_idol_combination/messageBtn");
    game.UntilPreviews();
    // The member is found through the name on card 1, so the test need not know who stands there.
    // The window stays open from here on, and each change has to reach the cards without reopening
    // it.
    World::Player& member = *game.GetWorld().FindPlayer(game.TextOf("ui_idol_member/m_root/1/m_frontLabelName"));
    const std::string before = game.TextOf("ui_idol_member/m_root/1/m_frontLabelLevel");
    game.GetWorld().Get<World::IdolGroups>().GiveFans(member, 1'000'000);
    game.Frames(3);
    CHECK(game.TextOf("ui_idol_member/m_root/1/m_frontLabelLevel") != before);

    GameMsg_S2C_Idol_UpdateBaseInfo mine;
    // Tells of the player's own career, so it is card 0 that must change.
    mine.baseInfo.idolLevel = 33;
    game.Push(mine);
    CHECK(game.TextOf("ui_idol_member/m_root/0/m_frontLabelLevel") == "33");

    // Three members fill cards 0 to 2. The newcomer must therefore appear on card 3, which has to
    // be absent beforehand or the check would prove nothing.
    REQUIRE_FALSE(game.Sees("ui_idol_member/m_root/3"));
    const u32 newcomer = GroupOf(game)->m_applicants.at(0);
    ClientIdol::Singleton().SendMsgReplyApply(newcomer, true);
    game.Frames(3);
    CHECK(game.TextOf("ui_idol_member/m_root/3/m_frontLabelName") == game.GetWorld().FindPlayer(newcomer)->Name());
}

TEST_CASE("the leader hands the group over, leaves it, and returns to the city")
{
    InGame game("rich");
    OpenIdols(game, UIFlag::ui_idol_combination);
    game.Touch("ui_idol_combination/messageBtn");
    game.UntilPreviews();
    game.Touch("ui_idol_member/m_root/1");
    game.Touch("ui_idol_member/m_root/1/m_backBtnTransfer");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("IdolChangeLeaderSuccess");
    // The card stays turned over after the handover, but the button to remove the member must
    // vanish from it, since the player no longer leads.
    CHECK(game.Sees("ui_idol_member/m_root/1/m_back"));
    CHECK(!game.Sees("ui_idol_member/m_root/1/m_backBtnRemove"));
    game.Touch("ui_idol_member/m_btnBack");
    // The group's window must follow as well: a member who does not lead may leave but not edit.
    game.Find("ui_idol_combination/leaveBtn");
    CHECK(!game.Sees("ui_idol_combination/editBtn"));
    game.Touch("ui_idol_combination/leaveBtn");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the city", InGame::IsInCity);
    CHECK(!GroupOf(game));
}

TEST_CASE("a group's own logo lies on the photo server until the leader takes the default one")
{
    InGame game("rich");
    OpenIdols(game, UIFlag::ui_idol_combination);
    game.Touch("ui_idol_combination/editBtn");
    // Asks the photo server and waits for its answer. The optional tells "no answer yet" from
    // "answered without a picture", which is a null texture inside it. The callback writes to
    // logo, so it is tied to life, which ends together with it when the lambda returns.
    const auto load = [&] {
        Lifetime life;
        std::optional<Shared<const Texture>> logo;
        IdolIconLoadHelp::Instance().LoadIdolIconFromWeb(CommonPlayerInfo::SereverID(), ClientIdol::Singleton().mineGroupId(),
            life([&](const Shared<const Texture>& picture) { logo = picture; }));
        game.Until("the photo server's answer", [&] { return logo.has_value(); });
        return *logo;
    };
    CHECK(!load());
    const Shared<const Texture> picture = MakeShared<Texture>(16, 16, Bytes(16 * 16 * 4, 200));
    // The first upload is made to fail with status 500. The player must be told, and the world may
    // not mark the logo as the group's own, as there would be no picture behind the mark.
    game.GetWorld().Data().Trouble("/photo/uploadidolicon", {"", 500});
    Messenger::Broadcast(PhotoCreatHelp::MsgEditIdolIconOver, picture);
    game.ReadKey("Photo_ServerFailed");
    CHECK(!GroupOf(game)->m_isCustomLogo);
    // After the failure the editor is closed and opened again, and the same picture is sent once
    // more. Now the picture and the mark must both be there.
    game.GetWorld().Data().Mend("/photo/uploadidolicon");
    game.Touch("ui_idol_combination/idolEditCtrl/closeBtn");
    game.Touch("ui_idol_combination/editBtn");
    Messenger::Broadcast(PhotoCreatHelp::MsgEditIdolIconOver, picture);
    game.Wait(1);
    CHECK(load());
    CHECK(GroupOf(game)->m_isCustomLogo);
    ClientIdol::Singleton().m_competeType = IdolCompeteType::PlayoffEnd;
    ClientIdol::Singleton().m_isCompeteNotFinish = false;
    game.Touch("ui_idol_combination/defaultBtn");
    game.Wait(1);
    CHECK(!load());
    CHECK(!GroupOf(game)->m_isCustomLogo);
}

TEST_CASE("a new idol level is told with what it brings")
{
    InGame game("rich");
    OpenIdols(game, UIFlag::ui_idol_combination);
    // Enough to lift the player from level 3 to 4. The window opens by itself, with nothing
    // touched in between.
    game.GetWorld().Get<World::IdolGroups>().GiveFans(game.Me(), 1000);
    game.Find("ui_idol_combination/upgradeCtrl");
    CHECK(game.TextOf("ui_idol_combination/upgradeLevelLbl").find("3  >>  4") != std::string::npos);
    game.Touch("ui_idol_combination/upgradeCtrl/closeUpgradeBtn");
    game.UntilGone("ui_idol_combination/upgradeCtrl");
}

TEST_CASE("an accepted notice leads to its waiting room, and from there back to the notices")
{
    InGame game("rich");
    AcceptNotice(game);
    CHECK(ClientRoom::Singleton().CurrRoomInfo().roomType == CreateRoomType::IdolNoticeRoom);
    game.Touch("ui_waite_room/m_CloseBtn");
    game.Touch("UI_MessageBox/m_BtnOK");
    // The way out of the room leads to the list of notices, where the player came from, and not to
    // the group's window above it.
    game.UntilShown(UIFlag::ui_idol_annunciate);
}

TEST_CASE("whoever looks at a later notice sees the last one when the new list is shorter")
{
    InGame game("rich");
    OpenIdols(game, UIFlag::ui_idol_combination);
    game.Touch("ui_idol_combination/annunciateBtn");
    // Moves on to the second notice, a place that the shorter list will not have.
    game.Touch("ui_idol_annunciate/rightArrowBtn");
    GameMsg_S2C_Idol_GetNoticeListRes list;
    // Copies the first notice out of the client's list before the answer replaces that list. With
    // one notice left there is nothing to the left, so the arrow's going shows that the window has
    // moved back; the bear must then still lead to a room.
    list.noticeList = {ClientIdol::Singleton().CurrNoticeList.at(0)};
    game.Answer<GameMsg_C2S_Idol_GetNoticeList>(list);
    ClientIdol::Singleton().SendMsgGetNoticeList();
    game.UntilGone("ui_idol_annunciate/leftArrowBtn");
    game.Touch("ui_idol_annunciate/btnBear");
    game.UntilShown(UIFlag::ui_waite_room);
}

TEST_CASE("an idol who was invited to a notice sees that its dance has failed")
{
    InGame game("rich");
    AcceptNotice(game);
    game.Wait(5); // The others come.
    // Puts the client in the state of an invited idol, who does not know the score to reach. The
    // settlement must show the loss all the same.
    ClientIdol::Singleton().SetTargetScore(0); // Only who has opened the list of notices knows it.
    game.Touch("ui_waite_room/startGameSpr");
    World::UntilSettlement(game);
    CHECK(Ref(game.Seek("ui_settlement/m_WinLoseSp"))->Need<UISprite>().m_spriteName == "lose");

    // The world takes the player out of the room while she is still at the settlement. The box may
    // come at once, but the scene must stay until she goes back by herself.
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_NoticeRefresh);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Wait(1);
    game.Touch("ui_settlement/m_GoBackBtn"); // She reads her results first.
    game.UntilShown(UIFlag::ui_idol_annunciate);
}

TEST_CASE("after a dance the group's window opens over the city, with a practice room of its own")
{
    InGame game("rich");
    // The mark that sends the client to the idols after a dance; it is set by hand, as no dance
    // takes place here.
    ClientIdol::Singleton().isOtherSceneToIdolScene = true;
    Quovella::ReturnToIdols();
    game.UntilShown(UIFlag::ui_idol_combination);
    const Modules::UI::GUIModule& gui = AppInterface::GetGUIModule();
    // The controller does not exist until the practice room is set up, so it is tested for null
    // before it is asked about its models.
    game.Until("the practice room", [&] { return gui.GetIdolStageCtrl() && gui.GetIdolStageCtrl()->IsLoadAllModelFinished(); });
    game.Frames(3);
    CHECK(!Quovella::QVUIRoot::Singleton().Billboard()->AllBelow<Modules::UI::UI_Billboard_CharacterTop>().empty()); // Of the
                                                                                                                     // group.
    game.Touch("ui_idol_combination/closeBtn");
    game.Until("the city", InGame::IsInCity);
    // The practice room belongs to the window, so closing the window must take its controller away
    // too.
    CHECK(!gui.GetIdolStageCtrl());
}

TEST_CASE("an empty throne says why, and closing it leads back to the group")
{
    InGame game("rich");
    // An answer with nothing filled in means that there is no champion. The window still opens,
    // but without any of the members' buttons.
    GameMsg_S2C_Idol_ChampionInfoRes nobody;
    game.GetWorld().Answer<GameMsg_C2S_Idol_ChampionInfo>(nobody);
    OpenIdols(game, UIFlag::ui_idol_combination);
    game.Touch("ui_idol_combination/throneBtn");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("本周未产生冠军组合");
    CHECK(!game.Sees("ui_idol_throne/throneBtnsArray0"));
    game.Touch("ui_idol_throne/closeBtn");
    game.UntilShown(UIFlag::ui_idol_combination);
}

TEST_CASE("who is removed from the group during a song hears so afterwards, also if her link is lost or the game ends meanwhile")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    World::StartRound(game, eDanceGameMode::Bubble);
    // The removal has to arrive in the middle of the song, hence the wait until its eighth second.
    World::UntilSongTime(game, 8);
    GameMsg_S2C_Idol_NotifyMemberOut removed;
    removed.roleId = game.Me().Id();
    game.Push(removed);
    // doctest runs the whole case again for each SUBCASE, so every way out starts from a fresh
    // song with the same removal. All three must end in the same message; after a restart it can
    // no longer come from the running game's memory.
    SUBCASE("The link") { game.Reconnect(); }
    SUBCASE("The game") { game.Restart("rich"); }
    SUBCASE("Neither")
    {
        World::UntilSettlement(game);
        World::LeaveSettlement(game);
    }
    game.Read("You're no longer a member of Stardust.");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Wait(4);
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOnlyOK")); // Once is enough.
}

TEST_CASE("who is removed from the group while waiting for its round hears so in the city")
{
    InGame game("rich");
    AcceptNotice(game);
    GameMsg_S2C_Idol_NotifyMemberOut removed;
    removed.roleId = game.Me().Id();
    game.Push(removed);
    // The player is in a waiting room and not in a song, so the client must take her out by
    // itself; the test touches nothing until she is in the city.
    game.Until("the city", InGame::IsInCity, 30);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Wait(1);
    CHECK(InGame::Reaches("ui_world/m_btnIdol"));
}

TEST_CASE("who is removed from the group on the idol road is led back to the city")
{
    InGame game("rich");
    // The road is reached in two ways, and doctest runs the case once for each. The steps below
    // are shared, so an open city window must be cleared away from either start.
    SUBCASE("From the idols' scene")
    {
        OpenIdols(game, UIFlag::ui_idol_combination);
        game.Touch("ui_idol_combination/roadBtn");
    }
    SUBCASE("After a dance it lies above the city") { game.Open(UIFlag::ui_idol_road); }
    game.Touch("ui_idol_road/m_cities/0");
    game.UntilShown(UIFlag::ui_idol_cityevent);
    GameMsg_S2C_Idol_NotifyMemberOut removed;
    removed.roleId = game.Me().Id();
    game.Push(removed);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Being in the city is not enough: in the second way the road lies above it, so the button
    // must be reachable as well.
    game.Until("the city", [] { return InGame::IsInCity() && InGame::Reaches("ui_world/m_btnIdol"); });
}
