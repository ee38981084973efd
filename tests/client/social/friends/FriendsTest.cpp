/*
 * Runs friendships through their whole life: applying, accepting, refusing, blocking, searching
 * and ending, mostly in the society window, the chat and the application box. The shared
 * ClientFriend keeps the client's lists, and the windows must follow it when a message changes
 * them. Other players act through Ask in the world, while Push hands the client a message of the
 * test's own making. RefuseNext, Answer and Ignore elsewhere in these tests decide what the server
 * replies, or that it never does. Waits stand between an action and its check, since answers and
 * windows take frames.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendCell.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/society/SocietyParam.h"
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("an application opens a box, and accepting it makes both friends")
{
    InGame game("new");
    GameMsg_C2S_FriendApplication application;
    application.m_RoleID = game.Me().Id();
    game.Resident(0).Ask(application);
    game.Touch("ui_friend_apply_box/okBtn");
    game.UntilGone("ui_friend_apply_box");
    CHECK(ClientFriend::Singleton().IsFriend(game.Resident(0).Id()));
    // Accepting must also take the applicant off the waiting list, or she would be offered again.
    CHECK(!ClientFriend::Singleton().HasNotApplyFriends());
    // The world keeps a book for each player, so the friendship has to be entered on her side too.
    CHECK(game.Resident(0).State<World::FriendBook>().m_friends.contains(game.Me().Id()));
}

TEST_CASE("applying is refused for a friend and a blocked player, and offers to accept an applicant")
{
    InGame game("rich");
    ClientFriend& friends = ClientFriend::Singleton();
    friends.SendMsgAddInBlackList(game.Resident(1).Id());
    game.Frames(2);
    // Resident 1 is a friend at first; blocking him ends that. Otherwise the loop below would get
    // the answer for friends instead of the one for blocked players.
    CHECK(!friends.IsFriend(game.Resident(1).Id()));
    // Resident 0 is a friend, 1 is blocked and 4 has applied already. The first pair is spelled
    // out so that the compiler can deduce the type of the other two.
    for (const auto& [resident, key] :
        {std::pair(0, "Friend_Have_Added"), {1, "该玩家在您的黑名单中"}, {4, "Friend_AlreadyFriendApply"}}) {
        friends.FriendApply(game.Resident(resident).Id(), {}, "");
        game.ReadKey(key);
    }
    // All three cases are decided from the client's own lists, so no application goes out.
    CHECK(game.Sent<GameMsg_C2S_FriendApplication>().empty());
}

TEST_CASE("a player's card stops offering the friendship as soon as one of the two has said yes")
{
    InGame game("new");
    World::Player& other = game.Resident(4);
    Modules::UI::UI_Chat_PlayerBoardWnd::CreateUI(other.Id(), UIFlag::ui_world);
    const std::string button = "ui_chat_player_board/m_BtnAddFriend";
    // The button must be there first; otherwise its absence at the end would prove nothing.
    game.Find(button);
    // Here the player applies and the other one agrees in the world. In the second variant the
    // other one applies and she agrees in the box.
    SUBCASE("He") { game.Touch(button); }
    SUBCASE("She")
    {
        GameMsg_C2S_FriendApplication application;
        application.m_RoleID = game.Me().Id();
        other.Ask(application);
        game.Touch("ui_friend_apply_box/okBtn");
    }
    game.UntilGone(button);
    // The card itself must still be open, with only the offer of friendship gone.
    CHECK(game.Sees("ui_chat_player_board/m_BtnAddBlack"));
}

TEST_CASE("an open window stops offering a friendship that has just begun")
{
    InGame game("rich");
    FriendList strangers = ClientFriend::Singleton().GetDanceGroupFriendInfo();
    // Friends are taken out of the dance group, which leaves those to whom the offer can be made.
    // The call to at(0) below throws if nobody is left.
    std::erase_if(
        strangers, [](const Shared<FriendInfo>& member) { return ClientFriend::Singleton().IsFriend(member->m_RoleID); });
    World::Player& other = *game.GetWorld().FindPlayer(strangers.at(0)->m_RoleID);
    std::string button;
    // The name is captured by reference, because each variant sets it later. The button is sought
    // afresh at each call, and a missing one counts just like one that is switched off.
    const auto isOffered = [&] {
        const SceneObject* shown = InGame::Seek(button);
        return shown && shown->Get<UIButton>()->IsOn();
    };
    SUBCASE("The group's members")
    {
        game.Open(UIFlag::ui_dance_base);
        button = "ui_dance_base/addFriendBtn";
    }
    SUBCASE("A contact's card")
    {
        game.Open(UIFlag::ui_chat);
        game.Touch("ui_chat/m_BtnOpenExtend");
        game.Touch("ui_chat/m_contactTabs/Tab2");
        game.TouchText(other.Name());
        game.Open(UIFlag::ui_task); // It covers the card for a while.
        // Being covered and shown again must not stop the card from following the friendship.
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_task);
        button = "ui_chat/btn_AddFriend";
    }
    SUBCASE("The menu of a player in the room")
    {
        game.GetWorld().Get<World::Rooms>().Join(World::HostRoom(game), other);
        game.Touch("playerListItemArray1/m_HeadIcon");
        button = "ui_quick_action/friend/m_Btn";
    }
    // Each variant has to make the offer first, so that its end can be seen.
    game.Until("the offer", isOffered);
    // All strangers of the group say yes, not just one: the button in the group's window is not
    // tied to a single member.
    for (const Shared<FriendInfo>& stranger : strangers) {
        GameMsg_S2C_NotifyHasBeenAccepted yes;
        yes.m_FriendInfo.basePlayerInfo.m_nRoleID = stranger->m_RoleID;
        game.Push(yes);
    }
    CHECK_FALSE(isOffered());
}

TEST_CASE("the list follows a friend who reaches a new level or hides his badge")
{
    InGame game("rich");
    World::Player& friendOfMine = game.Resident(1);
    const u16 before = friendOfMine.Level();
    friendOfMine.Give(eConsumeItemType::Exp, 100'000);
    // Without a new level the wait below would be over at once and show nothing.
    CHECK(friendOfMine.Level() > before);
    // The friend is looked up at each poll, so it does not matter whether the list changes its
    // entry or puts in a new one.
    const auto listed = [&] { return ClientFriend::Singleton().GetFriend(friendOfMine.Id()); };
    game.Until(
        "his level", [&] { return listed()->m_Level == friendOfMine.Level(); }, 2);
    friendOfMine.Ask(GameMsg_C2S_SetHideVIP(true));
    game.Until(
        "no badge", [&] { return listed()->m_bHideVIP; }, 2);
}

TEST_CASE("several friends are removed through the picker")
{
    InGame game("rich");
    game.Open(UIFlag::ui_society);
    game.Touch("ui_society/m_RemoveFriends");
    game.Touch("ui_select_friend/m_btnConfirm");
    game.ReadKey("未选择任何好友");
    // A second touch takes a choice back: of 1, 2, 3 and 2 again, only rows 1 and 3 remain, which
    // are Residents 0 and 2.
    for (const char* row : {"1", "2", "3", "2"})
        game.Touch(std::string("ui_select_friend/m_wrap/#") + row);
    game.Touch("ui_select_friend/m_btnConfirm");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilGone("ui_select_friend");
    CHECK(game.Sent<GameMsg_C2S_RemoveFriend>().at(0).m_listRoleID == std::vector{game.Resident(0).Id(), game.Resident(2).Id()});
    // Five friends less two leave 3, out of room for 200.
    CHECK(game.TextOf("ui_society/m_counts0") == "3/200");
}

TEST_CASE("two who end their friendship at the same moment both succeed")
{
    InGame game("rich");
    const u32 former = game.Resident(0).Id();
    std::vector<u32> removed;
    Lifetime hearing;
    Messenger::AddListener(ClientFriend::Str_OnFriendRemoveRes, hearing([&](const std::vector<u32>& ids) { removed = ids; }));
    // The other one is first, and no frame runs before the player's own request. The world thus
    // gets a removal for a friendship that is already over and must still report it as done.
    REQUIRE(game.Resident(0).Ask(GameMsg_C2S_RemoveFriend({game.Me().Id()})));
    ClientFriend::Singleton().FriendRemove({former});
    game.Frames(3);
    // The result names the removed roles, so an empty list would mean that no success has arrived.
    CHECK(removed == std::vector{former});
}

TEST_CASE("the chat's contacts follow a friendship that the player ends")
{
    InGame game("rich");
    const Shared<FriendInfo> former = ClientFriend::Singleton().ListFriend().front();
    game.Open(UIFlag::ui_chat);
    game.Touch("ui_chat/m_BtnOpenExtend");
    game.TouchText(former->m_Name);
    // A friend's card offers no friendship. When it ends, the same open card has to bring the
    // button back without being chosen again.
    CHECK_FALSE(InGame::Sees("ui_chat/btn_AddFriend"));
    ClientFriend::Singleton().FriendRemove({former->m_RoleID});
    game.Find("ui_chat/btn_AddFriend");
}

TEST_CASE("when the chosen friend ends the friendship, nobody else gets her present")
{
    InGame game("rich");
    game.Open(UIFlag::ui_society);
    const std::string first = game.TextOf("ui_society/m_CellContent/#1");
    game.Touch("ui_society/m_CellContent/#2");
    game.Until("her profile", [] { return InGame::Reaches("ui_society/m_BtnSendPresent"); });
    const FriendList friends = ClientFriend::Singleton().ListFriend();
    // The window orders its rows itself, so the chosen friend is found by the name in the row and
    // not by an index into the list.
    const auto chosen = std::ranges::find_if(friends, [&](const Shared<FriendInfo>& info) {
        return game.TextOf("ui_society/m_CellContent/#2").find(info->m_Name) != std::string::npos;
    });
    REQUIRE(chosen != friends.end());
    GameMsg_C2S_RemoveFriend removal;
    removal.m_listRoleID = {game.Me().Id()};
    game.GetWorld().FindPlayer((*chosen)->m_RoleID)->Ask(removal);
    game.Wait(1);
    CHECK_FALSE(ClientFriend::Singleton().IsFriend((*chosen)->m_RoleID));
    // Without her the next friend may move into her row. The present button must go until the
    // player chooses somebody, or the present could reach the wrong one.
    CHECK_FALSE(InGame::Sees("ui_society/m_BtnSendPresent"));
    game.Touch("ui_society/m_CellContent/#1");
    game.Find("ui_society/m_BtnSendPresent");
}

TEST_CASE("thousands of friends and applicants share a few rows")
{
    InGame game("new");
    // Ten batches of 200 give the roles 10000 to 11999. Applicants get numbers 5000 higher, so
    // none of them is a friend as well.
    for (u32 first = 10'000; first < 12'000; first += 200) {
        GameMsg_S2C_FriendList friends;
        GameMsg_S2C_FriendApplicationList applicants;
        for (u32 role = first; role < first + 200; ++role) {
            friends.m_ListFriend.push_back({.basePlayerInfo = {.m_nRoleID = role, .m_strName = Format("F{0}", role)}});
            applicants.m_ListFriend.push_back({.basePlayerInfo = {.m_nRoleID = role + 5000, .m_strName = Format("A{0}", role)}});
        }
        game.Push(friends);
        game.Push(applicants);
    }
    game.Open(UIFlag::ui_society);
    const auto endOf = [&](const std::string& list) {
        SceneObject& rows = game.Find(list);
        // Hidden cells count too. Fewer than 20 for 2000 entries means that the rows are reused
        // while scrolling.
        CHECK(rows.AllBelow<Modules::UI::FriendCell>(Inactive::Include).size() < 20);
        // At 90 units for each entry this is 179640, four entries before the end of 2000, so the
        // last names come into view.
        rows.Need<UIWrapContentHelper>().WrapContent().ScrollTo(90 * 1996); // The height of a row and its gap.
        game.Frames(3);
        return game.TextOf(list);
    };
    // The count shows what the server sent, even above the limit of 200.
    CHECK(game.TextOf("ui_society/m_counts0") == "2000/200");
    // The last entry is 10000 + 1999; it can be read only if the reused rows were filled anew.
    CHECK(endOf("ui_society/m_CellContent").find("F11999") != std::string::npos);
    game.Touch("ui_society/m_verifyTab");
    CHECK(endOf("ui_society/m_applyGrid").find("A11999") != std::string::npos);
}

TEST_CASE("the search cools down from its second answer on")
{
    InGame game("new");
    game.Open(UIFlag::ui_society);
    game.Touch("ui_society/m_BtnAddFriend");
    game.Type("ui_search_friend/m_Input", std::to_string(game.Resident(3).Id()));
    game.Touch("ui_search_friend/m_BtnSearch");
    game.Touch("ui_search_friend/m_BtnCancel");
    game.ReadKey("RefreshTooOften");
    // No more than two searches may have gone out by the time the client says that it is too soon.
    CHECK(game.Sent<GameMsg_C2S_FindPlayer>().size() == 2);
    // The cooldown must leave the player who was found in the list, and he can still be added.
    game.Touch("ui_search_friend/m_NodeFriend/0/m_ObjAddBtn");
    game.Until(
        "the friendship", [&] { return ClientFriend::Singleton().IsFriend(game.Resident(3).Id()); }, 5);
}

TEST_CASE("a name that is typed where the search takes numbers is looked for as a name")
{
    InGame game("new");
    game.Open(UIFlag::ui_society);
    game.Touch("ui_society/m_BtnAddFriend");
    game.Type("ui_search_friend/m_Input", "Dante");
    game.Touch("ui_search_friend/m_BtnSearch");
    // His name alone would also be found in a longer list, so there must be no second row either.
    game.Until("only him", [&] { return game.Reads("Dante") && !game.Sees("ui_search_friend/m_NodeFriend/1"); });
}

TEST_CASE("a chosen sex changes the listed players at once")
{
    InGame game("new");
    game.Open(UIFlag::ui_society);
    game.Touch("ui_society/m_BtnAddFriend");
    game.Touch("ui_search_friend/m_ViewSex");
    game.Touch("ui_search_friend/m_ViewSex/m_choiceGrid/#3");
    game.Until("only girls", [&] {
        const std::string listed = game.TextOf("ui_search_friend/m_NodeFriend");
        // The list has to hold something, because an empty one would pass the test for boys while
        // it is still being filled. Then any resident who is not a girl must be missing from its
        // text.
        return !listed.empty() && std::ranges::all_of(game.GetWorld().Residents(), [&](World::Player* resident) {
            return resident->Info().m_nSex == static_cast<u8>(Sex_Type::Girl) ||
                   listed.find(resident->Info().m_strName) == std::string::npos;
        });
    });
}

TEST_CASE("the radar gives up when the server does not answer")
{
    InGame game("new");
    game.GetWorld().Ignore<GameMsg_C2S_GetRecommendFriends>();
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::MakingFriend}});
    // After 12 seconds the radar is still turning, and after 12 + 3 = 15 it has given way to the
    // button for a new search.
    game.Wait(12);
    CHECK(game.Sees("ui_society/m_RadarPanel"));
    game.Wait(3);
    CHECK(game.Reaches("ui_society/m_BtnSearchAgain"));
}

TEST_CASE("the window is usable after ten seconds when recent partners and a profile never come")
{
    InGame game("rich");
    game.GetWorld().Ignore<GameMsg_C2S_GetRecentlyDanceMate>();
    game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
    game.Open(UIFlag::ui_society);
    game.Wait(8);
    // Eight seconds are still within the limit and eleven are past it, so the mask must go between
    // the two checks.
    CHECK(game.Sees(game.kWaitMask));
    game.Wait(3);
    CHECK_FALSE(game.Sees(game.kWaitMask));
    CHECK(game.TextOf("ui_society/m_counts3") == "0/0");
    const std::size_t asked = game.Sent<GameMsg_C2S_GetPlayerInfo>().size();
    game.Touch("ui_society/m_CellContent/#1"); // The friend who is chosen already.
    game.Frames(2);
    // Touching the chosen friend normally has nothing to load. As the profile never came, it must
    // be asked for once more.
    CHECK(game.Sent<GameMsg_C2S_GetPlayerInfo>().size() == asked + 1);
}

TEST_CASE("a swipe judges the stranger under the finger, though a search has found others meanwhile")
{
    InGame game("new");
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::MakingFriend}});
    const Vec2 place = InGame::PlaceOf(game.Find("ui_society/m_card"));
    // The name is noted before the next search, as it is the person whom the player sees and means
    // to judge.
    const std::string stranger = game.TextOf("ui_society/m_stranger/m_personName");
    REQUIRE(!stranger.empty());
    // Its answer arrives during the half second below and brings other strangers, who must not
    // slip in under the finger.
    ClientFriend::Singleton().GetRecommendFriend();
    game.Wait(0.5);
    InGame::Press(place);
    // The press needs a frame of its own, so that the movement after it is seen as a swipe.
    game.Frames(1);
    InGame::Move(place + Vec2(250, 0));
    game.Wait(1.5);
    InGame::Release(place + Vec2(250, 0));
    game.Until(
        "the answer", [&] { return !game.Sent<GameMsg_C2S_MakeLikeOrDislike>().empty(); }, 5);
    // Two more seconds give a second, unwanted answer time to show up before they are counted.
    game.Wait(2);
    const std::vector<GameMsg_C2S_MakeLikeOrDislike> answers = game.Sent<GameMsg_C2S_MakeLikeOrDislike>();
    REQUIRE(answers.size() == 1);
    CHECK(game.GetWorld().FindPlayer(stranger)->Id() == answers[0].m_nRoleId);
}

TEST_CASE("nobody stands beside an empty list of applications")
{
    InGame game("new");
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Verift}});
    // The notice shows that the list has been filled in; before that, a missing figure would prove
    // nothing.
    game.Until("the empty list", [] { return InGame::Sees("ui_society/m_NoApplicant"); });
    CHECK_FALSE(game.Sees("ui_society/m_CharacterCtr"));
}

TEST_CASE("applications are asked in the order of their arrival")
{
    InGame game("new");
    GameMsg_C2S_FriendApplication application;
    application.m_RoleID = game.Me().Id();
    for (const std::size_t resident : {0, 1, 2}) {
        game.Resident(resident).Ask(application);
        // The pause keeps the arrivals apart, so that their order is certain.
        game.Wait(0.5);
    }
    for (const char* name : {"Luna", "Kai", "Mochi"}) {
        // The box shows one applicant at a time, and refusing her brings up the next. Waiting for
        // the name, and not for the window, tells one from the other.
        game.Until(
            name, [&] { return game.TextOf("ui_friend_apply_box").find(name) != std::string::npos; }, 3);
        game.Touch("ui_friend_apply_box/cancleBtn");
    }
}

TEST_CASE("an applicant who cannot be accepted does not hold up the next one")
{
    InGame game("new");
    GameMsg_C2S_FriendApplication application;
    application.m_RoleID = game.Me().Id();
    game.Resident(0).Ask(application);
    game.UntilShown(UIFlag::ui_friend_apply_box);
    // The second application comes while the first box is open, so it has to wait its turn.
    game.Resident(1).Ask(application);
    game.Frames(3);
    GameMsg_S2C_AcceptApplicationFail refusal;
    refusal.m_StrRes = "Friend_Count_Limit";
    // The world now answers the acceptance with this refusal. If the client kept Luna at the head
    // of its queue, her box would come back in place of Kai's.
    game.Answer<GameMsg_C2S_AcceptApplication>(refusal);
    game.Touch("ui_friend_apply_box/okBtn");
    game.ReadKey("Friend_Count_Limit");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Until(
        "Kai", [&] { return game.TextOf("ui_friend_apply_box").find("Kai") != std::string::npos; }, 5);
}

TEST_CASE("an application that a round interrupts is asked again after it")
{
    InGame game("new");
    World::HostRoom(game);
    GameMsg_C2S_FriendApplication application;
    application.m_RoleID = game.Me().Id();
    game.Resident(0).Ask(application);
    // The box is seen but not answered, so the application is still open when the round begins.
    game.Find("ui_friend_apply_box/okBtn");
    World::StartRound(game, eDanceGameMode::Bubble);
    World::UntilSongTime(game, 1);
    // Nothing may cover the dance; the box is put away without counting as a refusal.
    CHECK_FALSE(game.Sees("ui_friend_apply_box"));
    World::UntilSettlement(game);
    game.Touch("ui_settlement/m_GoBackBtn");
    // Back from the settlement, the box must return by itself and still lead to the friendship.
    game.Touch("ui_friend_apply_box/okBtn");
    game.UntilGone("ui_friend_apply_box");
    CHECK(ClientFriend::Singleton().IsFriend(game.Resident(0).Id()));
}

TEST_CASE("a blocked player neither seems to be away nor is said to be there")
{
    InGame game("rich");
    PlayerActions::SendMsgAddInBlackList(game.Resident(1).Id());
    game.Frames(2);
    game.Open(UIFlag::ui_society);
    game.Touch("ui_society/m_titles4");
    game.Read(game.Resident(1).Name());
    // A state that arrives late would show up within this second.
    game.Wait(1);
    // Both signs must be missing: the shade would say that he is away, and a text in the time
    // field would tell something about his presence.
    CHECK_FALSE(game.Sees("ui_society/m_CellContent/#1/m_offlineShade"));
    CHECK(game.TextOf("ui_society/m_CellContent/#1/m_OfflineTime").empty());
}

TEST_CASE("a refusal that has no text is named in a sentence, and the server's own words are shown as they are")
{
    InGame game("new");
    // A bare number, negative ones included, is put in brackets in a sentence, and an empty reason
    // leaves the brackets out. Text that is no number reaches the player unchanged.
    for (const auto& [key, told] :
        {std::pair("7031", "The server rejected this (7031)."), {"-1", "The server rejected this (-1)."},
            {"", "The server rejected this."}, {"Come back tomorrow!", "Come back tomorrow!"}}) {
        GameMsg_S2C_FriendApplicationRes refusal;
        refusal.m_nResult = 1;
        refusal.m_strResult = key;
        // The answer is set again in each round of the loop, with the key of that round.
        game.Answer<GameMsg_C2S_FriendApplication>(refusal);
        ClientFriend::Singleton().FriendApply(game.Resident(0).Id(), {}, "");
        game.Read(told);
        // The box is closed so that the next round reads its own message and not this one.
        game.Touch("UI_MessageBox/m_BtnOnlyOK");
    }
}
