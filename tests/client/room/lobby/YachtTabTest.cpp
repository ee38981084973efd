/*
 * Tests the lobby's tab for yacht parties: turning its pages, the ways to join a party, the
 * player's own party, and the marks for invitations and the guide. Each test opens the tab through
 * the same helper and prepares the server by refusing a request, setting an answer or pushing a
 * message. The results are read from the screen or from the requests sent.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/room/PartyMessages.h"
#include "engine/scene/SceneObject.h"
#include "tests/InGame.h"

namespace {

void OpenYachtTab(InGame& game)
{
    game.Open(UIFlag::ui_select_room);
    game.Touch("ui_select_room/Tab2");
    game.Read("Cake at sunset");
}

// Checks the message before it closes the box, so that the next touch does not meet the box
// instead.
void Dismiss(InGame& game, const std::string& key)
{
    game.ReadKey(key);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
}

} // namespace

TEST_CASE("yacht tab: only a drag from the end of the list turns its page")
{
    InGame game("rich");
    OpenYachtTab(game);
    const auto drag = [&](float pixels) {
        game.Drag("ui_select_room/m_YachtScrollObj/Scroll", {0, pixels});
        game.Wait(2);
    };
    // The first drag only scrolls to the end of the list, so the last request is still for page 0.
    // The second one starts at the end and turns the page.
    drag(330);
    CHECK(game.Sent<GameMsg_C2S_Party_List>().back().m_nPage == 0);
    drag(330);
    CHECK(game.Reads("Last one in the pool"));
    CHECK_FALSE(game.Sees("ui_select_room/Party1"));
    drag(-330);
    CHECK(game.Reads("Cake at sunset"));
}

TEST_CASE("yacht tab: a tap, a number and a quick join all ask to join, and a refusal leaves the list usable")
{
    InGame game("rich");
    OpenYachtTab(game);
    game.RefuseNext<GameMsg_C2S_Party_QuickEnter>(22003);
    game.Touch("ui_select_room/m_QuickJoin");
    Dismiss(game, "22003");

    GameMsg_S2C_Party_QuickEnterRes picked;
    picked.m_nPartyID = 203;
    game.Answer<GameMsg_C2S_Party_QuickEnter>(picked);
    game.Touch("ui_select_room/m_QuickJoin");
    game.ReadKey("22002");

    game.Touch("ui_select_room/m_FindBtn");
    game.Type("searchRoomCtrl/input", "25");
    game.Touch("searchRoomCtrl/okBtn");
    game.ReadKey("22001");
    game.Touch("searchRoomCtrl/cancelBtn");

    GameMsg_S2C_Party_ListRes list;
    list.m_listInfo.emplace_back().m_nPartyID = 7; // It has begun long ago.
    game.Answer<GameMsg_C2S_Party_List>(list);
    game.Read("007");
    game.Touch("ui_select_room/Party0/m_RoomBg");
    // The requests are collected in the order of sending: 203 from the quick join, 25 from the
    // search and 7 from the tap. The refused quick join must add none.
    std::vector<u32> asked;
    for (const GameMsg_C2S_Party_Join& join : game.Sent<GameMsg_C2S_Party_Join>())
        asked.push_back(join.m_nPartyID);
    CHECK(asked == std::vector<u32>{203, 25, 7});
}

TEST_CASE("yacht tab: the player's own party is shown alone, until it is over")
{
    InGame game("rich");
    OpenYachtTab(game);
    game.Touch("ui_select_room/m_MyRoomBtn");
    Dismiss(game, "您还没有房间，快去创建一个吧");

    GameMsg_S2C_Party_InfoRes mine;
    mine.m_party.m_nPartyID = 202;
    game.Push(mine);
    game.Touch("ui_select_room/m_MyRoomBtn");
    game.UntilGone("ui_select_room/Party1");
    CHECK(game.TextOf("ui_select_room/Party0/m_RoomNum") == "202");
    // The refused search tells the client that the party is over, upon which the whole list has to
    // come back by itself.
    game.RefuseNext<GameMsg_C2S_Party_Search>(22001);
    game.Read("Cake at sunset");
}

TEST_CASE("yacht tab: a new invitation has a red dot, and the guide is highlighted until it has been read")
{
    InGame game("rich");
    GameMsg_S2C_Party_InviteListRes invitations;
    invitations.m_listInvites.push_back({.m_nPartyID = 201});
    game.Answer<GameMsg_C2S_Party_InviteList>(invitations);
    // The highlight is an effect hung below this node, so any child means that it is on.
    const auto isHighlighted = [&] { return Ref(game.Seek("ui_select_room/fx_root"))->ChildCount() > 0; };
    OpenYachtTab(game);
    CHECK(game.Sees("ui_select_room/m_RedPoint"));
    CHECK(isHighlighted());
    game.Touch("ui_select_room/YachtGrideBtn");
    game.Touch("ui_select_room/m_btnCloseGuide");
    game.Touch("ui_select_room/m_CloseBtn");
    game.Wait(2);

    OpenYachtTab(game);
    CHECK_FALSE(game.Sees("ui_select_room/m_RedPoint"));
    CHECK_FALSE(isHighlighted());
    // From here on the server has no invitations, so the button answers with a message instead of
    // a list.
    game.Answer<GameMsg_C2S_Party_InviteList>(GameMsg_S2C_Party_InviteListRes());
    game.Wait(1);
    game.Touch("ui_select_room/m_MyInviteBtn");
    Dismiss(game, "您还没有收到邀请哦");
}
