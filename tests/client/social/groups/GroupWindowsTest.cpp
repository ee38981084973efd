/*
 * Drives the windows that show and manage a dance group, together with the profile, the ranking
 * and the plates over the dancers' heads. A scene logs in as a plain account, a vice leader or the
 * leader, prepares what the server will answer, and touches controls by their path. What the
 * player asked for is judged by the messages that were sent, and what she sees by the texts and
 * windows that follow. Many scenes change the group while a window is open, since window, client
 * record and server have to agree again afterwards. Where a test has subcases, doctest runs its
 * body anew for each of them, with a fresh game.
 */
#include "client/core/events/MessengerEventDef.h"
#include "client/core/time/Spans.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/management/UI_DGBaseWnd.h"
#include "client/ui/widgets/lists/UIWrapContentEx.h"
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRoot.h"
#include "tests/InGame.h"
#include "world/data/DataServer.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

ClientDanceRegiment& OwnGroup() { return ClientDanceRegiment::Singleton(); }

} // namespace

TEST_CASE("the list of groups tells why an application is impossible before it sends one")
{
    InGame game("new");
    GameMsg_S2C_DanceGroup_GetListRes list;
    // One group that invites applications. The subcases below add one obstacle or more, and the
    // order in which they are told is part of what is checked.
    list.m_nTotalCount = 1;
    DanceGroupListInfo& group = list.m_listInfo.emplace_back();
    group.m_nDanceGroupID = 12;
    group.m_nLevel = 1;
    group.m_bCanApply = true;
    std::string tip;
    SUBCASE("It is full")
    {
        group.m_nMemberCount = static_cast<u16>(ClientDanceRegiment::GetMemberCountUpperLimitByLevel(1));
        // The level is out of reach as well, so this case also shows that a full group is reported
        // before a level that is too low.
        group.m_nApplyLevel = 99;
        tip = "DanceGroup_MemberFull";
    }
    SUBCASE("The player's level is too low")
    {
        group.m_nApplyLevel = 99;
        tip = "DanceGroup_NotEnoughApplyLv";
    }
    SUBCASE("Five applications are open")
    {
        GameMsg_S2C_DanceGroup_GetSelfApplyListRes own;
        // Five empty entries will do, as it is their number that counts. They are fetched before
        // the window opens, so the limit is known when the button is touched.
        own.m_listInfo.resize(5);
        game.Answer<GameMsg_C2S_DanceGroup_GetSelfApplyList>(own);
        GroupApplications::Singleton().GetSelfApplyList();
        game.Frames(3);
        tip = "DanceGroup_ApplyLimit";
    }
    // The answer is laid ready before the window opens and asks for the list.
    game.Answer<GameMsg_C2S_DanceGroup_GetList>(list);
    game.Open(UIFlag::ui_dance_regiment_list);
    game.Touch("ui_dance_regiment_list/m_groupGrid/0/applyBtn");
    game.ReadKey(tip);
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_Apply>().empty());
}

TEST_CASE("the editor of posts sends what was chosen, and keeps to the group's size")
{
    InGame game("richboy");
    game.Open(UIFlag::ui_add_dg_post, {.data = ParamAddTitle{eTitleType::AddTitle, 0}});
    game.Type("ui_add_dg_post/posNameInput", "Captain");
    game.Type("ui_add_dg_post/posCountInput", "999");
    game.Touch("ui_add_dg_post/okBtn");
    // With 999 in the field nothing may leave the client, so the message read further below is the
    // first one of its kind.
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_AddTitle>().empty());
    // An empty count stands for no limit of one's own; the message then carries the upper limit of
    // the group.
    game.Type("ui_add_dg_post/posCountInput", "");
    game.Touch("ui_add_dg_post/posJusContentGrid/0/checkBox"); // Remove members.
    game.Touch("ui_add_dg_post/posJusContentGrid/2/checkBox"); // Rename the group.
    game.Touch("ui_add_dg_post/iconGrid/6");
    game.Touch("ui_add_dg_post/okBtn");
    game.UntilGone("ui_add_dg_post");
    const DanceGroupTitle sent = game.Sent<GameMsg_C2S_DanceGroup_AddTitle>().at(0).m_title;
    // Each of the two boxes adds a bit of its own, and 40 is their sum, 32 + 8. A third right
    // would change the number.
    CHECK(sent.m_nRight == 40);
    CHECK(sent.m_nCount == OwnGroup().TitleMemberUpperLimit());
    CHECK(sent.m_nLevel == 3);
    // The icons in the grid are counted from 0 and those in the message from 1, so cell 6 is sent
    // as 7.
    CHECK(sent.m_nIcon == 7);

    // A custom post keeps its rank when only its name changes.
    const DanceGroupTitle old = OwnGroup().CurrDanceGroupInfo()->m_ListTitle.at(0);
    OwnGroup().RefreshTitleList();
    game.Open(UIFlag::ui_add_dg_post, {.data = ParamAddTitle{eTitleType::UpdateTitle, old.m_nID}});
    game.Type("ui_add_dg_post/posNameInput", "Director");
    game.Touch("ui_add_dg_post/okBtn");
    game.UntilGone("ui_add_dg_post");
    const DanceGroupTitle changed = game.Sent<GameMsg_C2S_DanceGroup_UpdateTitle>().at(0).m_title;
    CHECK(changed.m_nID == old.m_nID);
    CHECK(changed.m_nLevel == old.m_nLevel);
    CHECK(changed.m_nRight == old.m_nRight);

    // The group has grown since the plain members were last given another name.
    GameMsg_S2C_DanceGroup_NotifyUpdateTitle member;
    // The plain members' title is stored with room for one. The loop below then gives it to
    // everybody but the holders of title 1, so that the stored count is out of date.
    member.m_title = {.m_nID = 3, .m_nLevel = 100, .m_nCount = 1, .m_strName = "Member"};
    game.Push(member);
    // The loop runs over a copy of the members, because the messages pushed inside it change the
    // record from which they come.
    for (const DanceGroupMember& one : std::vector(OwnGroup().CurrDanceGroupInfo()->m_ListMember))
        if (one.m_nTitleId != 1) {
            GameMsg_S2C_DanceGroup_NotifyAssignTitle plain;
            plain.m_nRoleID = one.m_nRoleID;
            plain.m_nTitleID = 3;
            game.Push(plain);
        }
    // Without more than one holder the stored count would still be right, and the last check would
    // have nothing to show.
    REQUIRE(OwnGroup().GetPostMemberListByTitleId(3).size() > 1);
    game.Open(UIFlag::ui_add_dg_post, {.data = ParamAddTitle{eTitleType::UpdateTitle, 3}});
    game.Type("ui_add_dg_post/posNameInput", "Dancer");
    game.Touch("ui_add_dg_post/okBtn");
    game.UntilGone("ui_add_dg_post");
    // Index 1 is the second change sent, after the one to "Director". It has to carry the present
    // limit and not the stored 1.
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_UpdateTitle>().at(1).m_title.m_nCount == OwnGroup().TitleMemberUpperLimit());
}

TEST_CASE("the management window offers each member only what the post allows")
{
    std::string who = "rich";
    // These lists hold for the vice leader, whose subcase is therefore empty; the leader's
    // replaces them. The game starts after the subcases, because they decide who logs in.
    std::vector<std::string> shown = {"sendGroupMailBtn", "btnQuitDanceGroup", "noticeTitleGo"},
                             hidden = {"dissolveDGBtn", "transforLeaderBtn", "badgeBtn", "changeNameBtn"};
    SUBCASE("A vice leader") {}
    SUBCASE("The leader")
    {
        who = "richboy";
        shown = {"sendGroupMailBtn", "dissolveDGBtn", "transforLeaderBtn", "badgeBtn", "changeNameBtn"};
        hidden = {"btnQuitDanceGroup"};
    }
    InGame game(who);
    game.Open(UIFlag::ui_dance_base,
        {.data = Modules::UI::DanceGroupBaseWndExtend{static_cast<i32>(Modules::UI::UI_DGBaseWnd::Page::Members)}});
    for (const std::string& button : shown)
        CHECK(game.Sees("ui_dance_base/" + button));
    for (const std::string& button : hidden)
        CHECK_FALSE(game.Sees("ui_dance_base/" + button));

    // The window is still open at this point, so the end of the group has to close it.
    GameMsg_S2C_DanceGroup_NotifyDismiss end;
    game.Push(end);
    game.UntilGone("ui_dance_base");
}

TEST_CASE("the list of members stays where the player has scrolled to while one of them changes")
{
    InGame game("rich");
    GameMsg_S2C_DanceGroup_NotifyMemberIn arrival;
    // An existing member serves as the pattern for the new ones, and only the ID differs. Twenty
    // IDs from 900000 on give twenty more rows, which makes the list long enough to be scrolled.
    arrival.m_member = OwnGroup().Members().front();
    for (u32 i = 0; i < 20; ++i) {
        arrival.m_member.m_nRoleID = 900'000 + i;
        game.Push(arrival);
    }
    game.Open(UIFlag::ui_dance_base,
        {.data = Modules::UI::DanceGroupBaseWndExtend{static_cast<i32>(Modules::UI::UI_DGBaseWnd::Page::Members)}});
    auto& list = game.Find("ui_dance_base/memberListWrapContentHelper").Need<UIWrapContentHelper>().WrapContent();
    list.ScrollTo(300);
    // The change goes through the server and comes back as news about one member, which is what
    // makes the open list refresh.
    REQUIRE(game.Me().Ask(GameMsg_C2S_SetHideVIP(true)));
    game.Wait(2);
    // Makes sure that the change has arrived; otherwise the list would have kept its place simply
    // because nothing had happened.
    CHECK(OwnGroup().GetMember(game.Me().Id())->m_bHideVIP);
    CHECK(list.Scrolled() == doctest::Approx(300));
    game.Touch("ui_dance_base/Tabm_eventPage");
    game.Touch("ui_dance_base/Tabm_memberPage");
    CHECK(list.Scrolled() == doctest::Approx(0)); // She has come to it anew.
}

TEST_CASE("the news keep the colours of their sentences, but not those that a player has put into her name")
{
    InGame game("rich");
    // A sentence with a colour of its own is added to the table under the code 999, which the
    // record below refers to.
    Localization::Add("key\tEnglish\n999\t[ffd200]{0}[-] has joined.\n");
    GameMsg_S2C_DanceGroup_GetRecordListRes news;
    // The name brings a tag for bold letters with it. It is put in for {0}, in the middle of a
    // sentence whose own tags have to go on working.
    news.m_listRecord = {{1, R"(@@1{"code": 999, "param": ["[b]Kai"]})"}};
    game.Answer<GameMsg_C2S_DanceGroup_GetRecordList>(news);
    game.Open(UIFlag::ui_dance_base);
    game.Touch("ui_dance_base/Tabm_eventPage");
    const UILabel& sentence = game.Find("ui_dance_base/eventContentLbl").Need<UILabel>();
    // PlainText makes the expected name one that is shown letter by letter, so the brackets in it
    // are text while those around it still set the colour.
    CHECK(sentence.Text() == Format("[ffd200]{0}[-] has joined.", PlainText("[b]Kai")));
}

TEST_CASE("the level for applicants starts anew when everybody may join")
{
    InGame game("richboy");
    game.Open(UIFlag::ui_dance_base);
    game.Touch("ui_dance_base/applySetBtn");
    // Three steps up from 1 give the 4 that is checked next.
    for (int step = 0; step < 3; ++step)
        game.Touch("ui_dance_base/applySetCtrl/addBtn");
    CHECK(game.TextOf("ui_dance_base/applySetCtrl/levelLLbl") == "4");
    game.Touch("ui_dance_base/applySetCtrl/checkBoxArray0");
    // While everybody may join there is no level to raise, so the button answers with a notice.
    game.Touch("ui_dance_base/applySetCtrl/addBtn");
    game.ReadKey("DanceGroup_SelectWrong");
    game.Touch("ui_dance_base/applySetCtrl/checkBoxArray1");
    // One step down tells the two outcomes apart: a level that was kept would go from 4 to 3,
    // while one that started anew at 1 can't go lower and is sent as 1.
    game.Touch("ui_dance_base/applySetCtrl/subtractBtn");
    game.Touch("ui_dance_base/applySetCtrl/okBtn");
    game.UntilGone("ui_dance_base/applySetCtrl");
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_UpdateApplySetting>().at(0).m_nApplyLevel == 1);
}

TEST_CASE("a new badge counts once the photo server has stored it")
{
    InGame game("richboy");
    game.Open(UIFlag::ui_dance_base);
    // The chooser is opened and closed, and the finished picture is announced as the badge editor
    // would do it: 16 by 16 pixels with 4 bytes each, 1024 bytes in all.
    const auto choose = [&] {
        game.Touch("ui_dance_base/badgeBtn");
        game.Touch("ui_dance_base/ChangeBadge/m_buttonClose");
        Messenger::Broadcast(MessengerEventDef::Str_OnBadgeEditOver, MakeShared<Texture>(16, 16, Bytes(16 * 16 * 4, 200)));
    };
    World::DataServer& server = game.GetWorld().Data();
    // The first upload is answered with status 500, and the group's server must not hear of a
    // badge that was never stored.
    server.Trouble("/photo/uploaddancegrouptexture", {"", 500});
    choose();
    game.ReadKey("Photo_ServerFailed");
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_ChangedPhoto>().empty());
    server.Mend("/photo/uploaddancegrouptexture");
    choose();
    // Waits for the group's record and not just for the upload, as the badge counts when the
    // server has confirmed it.
    game.Until("the group's own badge", [] { return OwnGroup().danceGroupInfo->BaseInfo.m_nIsCustomPhoto != 0; });
    // Index 0 is the message of the second attempt, since the first one sent none.
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_ChangedPhoto>().at(0).isCustomDef);
}

TEST_CASE("whoever hands over the leadership while the chooser is open leaves the badge alone")
{
    InGame game("richboy");
    game.Open(UIFlag::ui_dance_base);
    game.Touch("ui_dance_base/badgeBtn");
    // The title is changed straight in the client's record and nothing is announced, so the
    // chooser stays open. The right therefore has to be checked again at the moment of the choice.
    for (DanceGroupMember& member : OwnGroup().danceGroupInfo->m_ListMember)
        if (member.m_nRoleID == game.Me().Id())
            member.m_nTitleId = ClientDanceRegiment::Leader_TitleId + 1;
    game.Touch("ui_dance_base/ChangeBadge/m_buttonPhotoDefault");
    game.ReadKey("DanceGroup_CantChangeBadge");
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_ChangedPhoto>().empty());
}

TEST_CASE("a half-written announcement, declaration or signature outlasts changes of the group, the couple or the player")
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    auto tab = Profile::TagType::Crew;
    std::string input = "ui_personal_info_new/m_inputCrewNotice";
    // Points to the event that would make the page fill its fields again; the subcases put in the
    // one that concerns their own field.
    const Event<>* change = &MessengerEventDef::DanceGroupSyncInfo;
    SUBCASE("An announcement") {}
    SUBCASE("A declaration")
    {
        tab = Profile::TagType::Couple;
        input = "ui_personal_info_new/m_inputLoveDeclaration1";
        change = &MessengerEventDef::RefreshPlayerInfo;
    }
    SUBCASE("A signature")
    {
        tab = Profile::TagType::Info;
        input = "ui_personal_info_new/m_SignInput";
        change = &ClientPlayer::Str_OnChangeMoodSuc;
    }
    InGame game("rich");
    game.Open(UIFlag::ui_personal_info_new, {.data = Profile::Content{tab}});
    game.Type(input, "Tonight we");
    // With the partner's details forgotten, a refresh has to ask for them again. That must neither
    // cover the page with the waiting mask nor take the field away from the writer.
    ClientProfiles::Singleton().ClearOtherPlayerInfoCache(Relation::CoupleId()); // As after a minute.
    Messenger::Broadcast(*change);
    CHECK(game.Sees(input)); // The writer can go on.
    CHECK_FALSE(game.Sees(InGame::kWaitMask));
    // The refresh may fill the fields a frame later, so the text is read after that.
    game.Frames(2);
    CHECK(game.TextOf(input) == "Tonight we");
}

TEST_CASE("the field of the announcement follows the group, also after a text that it had to cut")
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    InGame game("rich");
    game.Open(UIFlag::ui_personal_info_new, {.data = Profile::Content{Profile::TagType::Crew}});
    // The first text is longer than the field takes. If the field compared its shortened text with
    // the full 500 letters, it would take the difference for the player's own writing and keep it;
    // the second text shows that it doesn't.
    for (const std::string& text : {std::string(500, 'a'), std::string("At eight")}) {
        OwnGroup().danceGroupInfo->BaseInfo.m_strAnno = text;
        Messenger::Broadcast(MessengerEventDef::DanceGroupSyncInfo);
        game.Frames(2);
    }
    CHECK(game.TextOf("ui_personal_info_new/m_inputCrewNotice") == "At eight");
}

TEST_CASE("the open profile and the open ranking follow the group's new name and leader")
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    InGame game("richboy");
    // Both windows are open before anything changes, so they have to follow the news and can't
    // simply read the new values on opening.
    game.Open(UIFlag::ui_personal_info_new, {.data = Profile::Content{Profile::TagType::Crew}});
    game.Open(UIFlag::ui_dance_base,
        {.data = Modules::UI::DanceGroupBaseWndExtend{static_cast<i32>(Modules::UI::UI_DGBaseWnd::Page::Ranking)}});
    GameMsg_C2S_DanceGroup_Rename rename;
    rename.m_strNewName = "Early Birds";
    REQUIRE(game.Me().Ask(rename));
    // A copy, because the record changes with the handover and the name is still needed for the
    // checks after it.
    const DanceGroupMember heir = OwnGroup().Members().front();
    GameMsg_C2S_DanceGroup_ChangeLeader change;
    change.m_nNewLeader = heir.m_nRoleID;
    REQUIRE(game.Me().Ask(change));
    game.Frames(3);
    CHECK(game.TextOf("ui_personal_info_new/m_labelCrewName") == "Early Birds");
    CHECK(game.TextOf("ui_personal_info_new/m_labelLeaderName").find(heir.m_strName) != std::string::npos);
    CHECK(game.TextOf("m_ranking/5/nameLbl") == "Early Birds");
    CHECK(game.TextOf("m_ranking/5/hostNameLbl") == heir.m_strName);
}

TEST_CASE("a group's name stands over the heads of its members as long as they are in it, and of nobody else")
{
    InGame game("richboy");
    World::Player &dancer = game.Resident(0), &stranger = game.Resident(1);
    // Both requests are made and their answers ignored: a leader can end his group, a member can
    // leave his, and whoever has none is refused. In either case both residents end up without a
    // group.
    for (World::Player* player : {&dancer, &stranger}) {
        player->Ask(GameMsg_C2S_DanceGroup_Dismiss());
        player->Ask(GameMsg_C2S_DanceGroup_Quit());
    }
    World::HostRoom(game, 2);
    // Tells a plate whose line is hidden, "none", from a missing plate, "no plate". A dancer who
    // isn't shown at all can therefore not pass for one without a group.
    const auto nameOver = [](const World::Player& player) -> std::string {
        for (const Modules::UI::UI_Billboard_CharacterTop* plate :
            UIRoot::Current()->Object().AllBelow<Modules::UI::UI_Billboard_CharacterTop>())
            if (const SceneObject* line = plate->Object().FindBelow("lbl_DanceName"); plate->RoleID == player.Id())
                return line->ActiveSelf() ? line->Get<UILabel>()->Text() : "none";
        return "no plate";
    };
    // The stranger is looked at on every call, so a name that spreads to the wrong plate is
    // noticed at whichever step it happens.
    const auto check = [&](const std::string& name) {
        game.Frames(3);
        CHECK(nameOver(dancer) == name);
        CHECK(nameOver(stranger) == "none");
    };
    // Joining takes two sides: the dancer applies, and the player, as leader, lets him in. It is
    // used twice, the second time after the group has got its new name.
    const auto admit = [&] {
        GameMsg_C2S_DanceGroup_Apply application;
        application.m_nDanceGroupID = OwnGroup().SelfDGID();
        REQUIRE(dancer.Ask(application));
        GameMsg_C2S_DanceGroup_ReplyApply answer;
        answer.m_nRoleID = dancer.Id();
        answer.m_bAllow = true;
        REQUIRE(game.Me().Ask(answer));
    };
    admit();
    check(Format("<{0}>", OwnGroup().SelfDGName()));
    GameMsg_C2S_DanceGroup_Rename rename;
    rename.m_strNewName = "Early Birds";
    REQUIRE(game.Me().Ask(rename));
    check("<Early Birds>");
    // Leaving takes the name off one plate while the group lives on; the dismissal further below
    // takes it off by ending the group.
    REQUIRE(dancer.Ask(GameMsg_C2S_DanceGroup_Quit()));
    check("none");
    admit();
    check("<Early Birds>");
    REQUIRE(game.Me().Ask(GameMsg_C2S_DanceGroup_Dismiss()));
    check("none");
}

TEST_CASE("a vote goes to the member whose button was touched, though the rows have changed since")
{
    InGame game("rich");
    game.Open(UIFlag::ui_election_master);
    const std::string chosen = game.TextOf("ui_election_master/wrapContentHelper/#1/m_personName");
    // This opens a question and sends nothing yet. The rows are changed before it is answered.
    game.Touch("ui_election_master/wrapContentHelper/#1/Vote");
    std::vector<DanceGroupMember> members = OwnGroup().danceGroupInfo->m_ListMember;
    for (DanceGroupMember& member : members)
        member.nVotes = member.m_strName != chosen;
    Messenger::Broadcast(MessengerEventDef::Str_DanceGroupRequestVote, members, 0, 0);
    CHECK(game.Sees("ui_election_master/wrapContentHelper/#1/Vote")); // The server says whether a vote is open.
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Frames(2);
    // The ID that was sent is turned back into a name, since a vote by row number would now have
    // gone to somebody else.
    CHECK(OwnGroup().GetMember(game.Sent<GameMsg_C2S_DanceGroup_Vote>().at(0).m_nRoleId)->m_strName == chosen);
}

TEST_CASE("whoever has voted for a member who leaves may vote again, and the leaver's own vote is gone")
{
    InGame game("rich");
    World::Player &leaver = *game.GetWorld().FindPlayer("Orion"), &other = *game.GetWorld().FindPlayer("Pixel");
    GameMsg_C2S_DanceGroup_Vote vote;
    vote.m_nRoleId = leaver.Id();
    // Two votes are cast: the player's for Orion, and Orion's for Pixel. Orion's departure has to
    // undo both, the one he received and the one he gave.
    REQUIRE(game.Me().Ask(vote));
    vote.m_nRoleId = other.Id();
    REQUIRE(leaver.Ask(vote));
    game.Open(UIFlag::ui_election_master);
    const std::string first = "ui_election_master/wrapContentHelper/#1/";
    game.Until("the votes", [&] { return game.TextOf(first + "Count") == "1"; });
    REQUIRE(leaver.Ask(GameMsg_C2S_DanceGroup_Quit()));
    game.Wait(1);
    // Had Orion's own vote stayed, Pixel would still have 1.
    CHECK(game.TextOf(first + "Count") == "0");
    // The server lets her vote again only if her first vote went with the member who left.
    game.Touch(first + "Vote");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the vote", [&] { return game.TextOf(first + "Count") == "1"; });
}

TEST_CASE("the members can elect a new leader while theirs stays away")
{
    // The subcases differ in this flag alone; it decides whether the leader shows herself before
    // the vote ends, and which result is expected.
    bool isBack = false;
    SUBCASE("until the end of the vote") {}
    SUBCASE("but not once she is back") { isBack = true; }
    InGame game("rich");
    World::Player &old = *game.GetWorld().FindPlayer("Saffron"), &leader = game.GetWorld().Prepare("newboy", "secret1");
    // Raised before she applies, as a group can ask its applicants for a level.
    leader.Role().m_nLev = 9;
    GameMsg_C2S_DanceGroup_Apply application;
    application.m_nDanceGroupID = OwnGroup().SelfDGID();
    REQUIRE(leader.Ask(application));
    GameMsg_C2S_DanceGroup_ReplyApply welcome;
    welcome.m_nRoleID = leader.Id();
    welcome.m_bAllow = true;
    REQUIRE(old.Ask(welcome));
    // Saffron makes the newcomer leader, so that the group is led by somebody who then stays away.
    GameMsg_C2S_DanceGroup_ChangeLeader heir;
    heir.m_nNewLeader = leader.Id();
    REQUIRE(old.Ask(heir));
    // Eight days without the leader open the election. The four added later carry the clock past
    // the end of the vote.
    game.GetWorld().SetTime(game.GetWorld().Now() + 8 * kDay);
    game.Wait(1);
    game.Open(UIFlag::ui_dance_base);
    game.Touch("ui_dance_base/electionBtn");
    game.Touch("ui_election_master/wrapContentHelper/#1/Vote");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the vote", [&] { return game.TextOf("ui_election_master/wrapContentHelper/#1/Count") == "1"; });
    if (isBack)
        game.GetWorld().MoveToLine(leader, 1);
    game.GetWorld().SetTime(game.GetWorld().Now() + 4 * kDay);
    game.Wait(1);
    // One comparison covers both cases: the old leader must still lead if she came back, and must
    // no longer lead if she didn't.
    CHECK((OwnGroup().LeaderInfo()->m_nRoleID == leader.Id()) == isBack);
}

TEST_CASE("whoever loses her group in the city is left with none of its windows")
{
    InGame game("rich");
    // The windows of the city before anything was opened; at the end exactly these have to be
    // showing again.
    const std::vector<UIFlag> before = Modules::UI::UIManager::GetAllShowingUI();
    game.Open(UIFlag::ui_dance_base,
        {.data = Modules::UI::DanceGroupBaseWndExtend{static_cast<i32>(Modules::UI::UI_DGBaseWnd::Page::Members)}});
    game.Touch("ui_dance_base/memberListWrapContentHelper/#1");
    // The removal goes through the server at Saffron's request, and the second after it gives the
    // client time to clear away its windows.
    const auto remove = [&] {
        GameMsg_C2S_DanceGroup_KickMember removal;
        removal.m_nKickedRoleID = game.Me().Id();
        REQUIRE(game.GetWorld().FindPlayer("Saffron")->Ask(removal));
        game.Wait(1);
    };
    SUBCASE("while she chooses a post")
    {
        game.Touch("ui_view_information/changePostBtn");
        game.UntilShown(UIFlag::ui_transfor_post);
        remove();
    }
    SUBCASE("during a chat that leads back there")
    {
        game.Touch("ui_view_information/chatBtn");
        game.UntilShown(UIFlag::ui_chat);
        remove();
        // Closing the chat would normally lead back to the member's details, which belong to a
        // group that she is no longer in.
        game.Touch("ui_chat/m_BtnClose");
        game.Wait(1);
    }
    CHECK(Modules::UI::UIManager::GetAllShowingUI() == before);
}

TEST_CASE("the choice of a new leader stays while others leave the group, and goes with the chosen one")
{
    InGame game("richboy");
    game.Open(UIFlag::ui_dance_base,
        {.data = Modules::UI::DanceGroupBaseWndExtend{static_cast<i32>(Modules::UI::UI_DGBaseWnd::Page::Members)}});
    game.Touch("ui_dance_base/transforLeaderBtn");
    const std::string rows = "ui_dance_base/m_memberGrid";
    // The other member stands in the row above the chosen one. When he leaves, the rows below move
    // up, so a choice kept by row number would slip to somebody else.
    const std::string chosen = game.TextOf(rows + "/#2/m_personName"), other = game.TextOf(rows + "/#1/m_personName");
    game.Touch(rows + "/#2");
    // The label is read at the start of each round: first right after the choice, then after the
    // other member has left. In the second round the chosen one leaves as well.
    for (const std::string& leaver : {other, chosen}) {
        CHECK(game.TextOf("ui_dance_base/selectMemberLbl") == chosen);
        REQUIRE(game.GetWorld().FindPlayer(leaver)->Ask(GameMsg_C2S_DanceGroup_Quit()));
        game.Wait(1);
        CHECK(game.TextOf(rows).find(leaver) == std::string::npos);
    }
    game.Touch("ui_dance_base/changerLeaderCtrl/okBtn");
    // The choice went with the member, so the button finds nobody selected and no handover is
    // sent.
    game.ReadKey("DanceGroup_UnSelectPlayer");
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_ChangeLeader>().empty());
}
