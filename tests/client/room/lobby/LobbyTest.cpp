/*
 * Drives the room lobby in both its forms, the plain window and the one with two tabs, against a
 * simulated server. A test prepares the server's rooms or its next answer, works the window by
 * touches and drags, and then checks the texts on screen, the messages sent or the state of the
 * world's rooms. Both forms are reached under the same window path, so several tests run the same
 * steps on each. One test needs no game at all: it checks the arithmetic of the pages alone.
 */
#include "client/config/progress/StarSignTables.h"
#include "client/config/room/SceneTables.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/lobby/ListPages.h"
#include "client/room/lobby/UI_CreateRoomWnd.h"
#include "client/room/lobby/UI_LobbyWnd.h"
#include "client/room/lobby/UI_SelectRoomWnd.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// Returns the world's own entry and no copy, so a test can change the server's room through it. If
// several rooms share the name, the first is taken; if none has it, the test stops here.
World::GameRoom& RoomNamed(InGame& game, std::string_view name)
{
    std::list<World::GameRoom>& rooms = game.GetWorld().Get<World::Rooms>().All();
    const auto found = std::ranges::find(rooms, name, &World::GameRoom::m_name);
    REQUIRE(found != rooms.end());
    return *found;
}

// Reading a room's name from the first page makes sure that the list has arrived before a test
// goes on.
void OpenLobby(InGame& game)
{
    game.Open(UIFlag::ui_select_room);
    game.Read("Everybody welcome");
}

} // namespace

TEST_CASE("The lobby lists the rooms of the chosen tab and mode")
{
    InGame game("rich");
    OpenLobby(game);
    CHECK(game.TextOf("ui_select_room/Room0/m_PlayerCount") == "2/4");
    CHECK(game.TextOf("ui_select_room/Room0/m_ModeDiff") == "Easy");
    game.Picture("lobby");

    game.Touch("ui_select_room/m_AllModeBtn");
    game.Touch("ui_select_room/m_SimpAllModeArray2");
    // The old list held the bubble room too, so only the absence of the other name tells that the
    // new list is there.
    game.Until("the bubble rooms", [&] { return !game.Reads("Everybody welcome"); });
    CHECK(game.Reads("Bubble party"));

    game.Touch("ui_select_room/m_BtnObjStarTag");
    game.Read("Tame the lion");
    game.Picture("lobby-signs");
    game.Touch("ui_select_room/m_signGrid/2");
    game.Until("an empty list", [&] { return game.Sees("ui_select_room/m_noRooms"); });

    // Exactly one more request within 16 seconds: a list that is never refreshed fails, and so
    // does one that is fetched twice.
    const std::size_t lists = game.Sent<GameMsg_C2S_GetRoomList>().size();
    game.Wait(16);
    CHECK(game.Sent<GameMsg_C2S_GetRoomList>().size() == lists + 1);
}

TEST_CASE("Drags turn the lobby's pages, also back from a short last one")
{
    InGame game("rich");
    // Number 6 completes the first page, while 7 and 8 make up the short second one.
    for (int number = 6; number <= 8; ++number) // The server's pages hold six rooms.
        game.GetWorld().Get<World::Rooms>().Open(ERoomType::Normal, 10001, Format("Room number {0}", number));
    OpenLobby(game);
    game.Drag("ui_select_room/m_SimpScrollObj/Scroll", {0, 330});
    game.Until(
        "the second page", [&] { return game.Reads("Room number 7"); }, 2);
    game.Wait(1);
    game.Drag("ui_select_room/m_SimpScrollObj/Scroll", {0, 330}); // There is nothing behind it.
    game.Wait(1);
    // One drag back has to be enough. Had the drag past the end been counted as a page, this one
    // would only lead to the second page again.
    game.Drag("ui_select_room/m_SimpScrollObj/Scroll", {0, -330});
    game.Until(
        "the first page", [&] { return game.Reads("Everybody welcome"); }, 2);
}

TEST_CASE("A locked room asks for its password, and after a wrong one it asks again")
{
    InGame game("rich");
    OpenLobby(game);
    // Types into the question that is already open and does not open it, so the second call also
    // proves that a wrong password leaves the question standing.
    const auto knock = [&](const std::string& password) {
        game.Type("m_UIRoomPwd/m_InputPwd", password);
        game.Touch("m_UIRoomPwd/m_ConfirmBtn");
    };
    game.Touch("ui_select_room/Room3/m_RoomBg");
    game.Find("m_UIRoomPwd/m_InputPwd");
    CHECK_FALSE(game.Sees(InGame::kTip)); // It would cover the question.
    knock("4321");
    game.ReadKey("EEnterRoomRes_IncorrectPassword");
    knock("1234");
    game.UntilShown(UIFlag::ui_waite_room);
    // The window alone would not prove the entry, so the server's room is asked whether the player
    // is in it.
    CHECK(RoomNamed(game, "Knock with 1234").Find(game.Me().Id()));
}

TEST_CASE("A room that has vanished is told, and leaves the list")
{
    InGame game("rich");
    OpenLobby(game);
    World::GameRoom& room = RoomNamed(game, "Bubble party");
    // The room goes away on the server while the client's list still shows it, so the touch below
    // asks for a room that no longer exists.
    room.m_isStanding = false;
    game.GetWorld().Get<World::Rooms>().Leave(*room.Host()->m_player);
    game.Touch("ui_select_room/Room1/m_RoomBg");
    game.ReadKey("EEnterRoomRes_NoRoom");
    game.Until(
        "the fresh list", [&] { return !game.Reads("Bubble party"); }, 1);
    // The same tile now holds another room, which has moved up in the fresh list and can be
    // entered.
    game.Touch("ui_select_room/Room1/m_RoomBg");
    game.UntilShown(UIFlag::ui_waite_room);
}

TEST_CASE("A room is found by its number")
{
    InGame game("rich");
    OpenLobby(game);
    const u32 number = RoomNamed(game, "Bubble party").m_id;
    game.Touch("ui_select_room/m_FindBtn");
    const auto search = [&](const std::string& text) {
        game.Type("searchRoomCtrl/input", text);
        game.Touch("searchRoomCtrl/okBtn");
    };
    // This is 2 to the power of 32, one more than a u32 can hold. It has to be refused as input;
    // cut down to 32 bits it would become 0 and be searched for.
    search("4294967296");
    game.ReadKey("InputCorrectRoomNum");
    // A valid number without a room gets the server's answer instead, and the search stays open
    // for the next attempt.
    search("7");
    game.ReadKey("EEnterRoomRes_NoRoom");
    search(std::to_string(number));
    game.UntilShown(UIFlag::ui_waite_room);
    CHECK(ClientRoom::Singleton().CurrRoomInfo().roomNum == number);
}

TEST_CASE("A full room is refused on its card, and the filter hides rooms that cannot be joined")
{
    InGame game("rich");
    OpenLobby(game);
    GameMsg_S2C_GetRoomListRes list;
    list.m_nTotalCount = 2;
    list.m_RoomInfoList = {
        World::Rooms::BriefOf(RoomNamed(game, "Bubble party")), World::Rooms::BriefOf(RoomNamed(game, "Track stars"))};
    // Four players and a count raised to the capacity make the first room full, which its card
    // shows as 4/4.
    list.m_RoomInfoList[0].m_listPlayerSex = {1, 0, 0, 1};
    list.m_RoomInfoList[0].m_nCurCount = list.m_RoomInfoList[0].m_nCapacity;
    list.m_RoomInfoList[1].m_nCapacity = 1; // Its host has closed most seats of the audience.
    game.Answer<GameMsg_C2S_GetRoomList>(list);
    game.Until("the next list", [&] { return !game.Reads("Everybody welcome"); });
    CHECK(InGame::TextOf("ui_select_room/Room0/m_PlayerCount") == "4/4");
    // The room was sent with a capacity of 1 and still reads 1/4, so the second number on the card
    // is not simply that capacity.
    CHECK(InGame::TextOf("ui_select_room/Room1/m_PlayerCount") == "1/4");

    game.Touch("ui_select_room/Room0/m_RoomBg");
    game.ReadKey("Room_IsFull");
    // The client refuses by itself, from the list it has; the server is never asked.
    CHECK(game.Sent<GameMsg_C2S_EnterRoom>().empty());
    game.Touch("ui_select_room/emptyRooms");
    game.Until("the filtered list", [&] { return !game.Reads("Bubble party"); });
    CHECK(game.Reads("Track stars"));
    for (const char* unfiltered : {"m_BtnObjStarTag", "Tab2"}) {
        game.Touch(std::string("ui_select_room/") + unfiltered);
        CHECK_FALSE(game.Sees("ui_select_room/emptyRooms"));
    }
}

TEST_CASE("A quick join without a free room leads to a new room with the chosen settings")
{
    InGame game("rich");
    OpenLobby(game);
    // Only the next quick join is refused, with the result that stands for no empty room.
    game.RefuseNext<GameMsg_C2S_QuickEnterRoom>(static_cast<u32>(EQuickEnterRoomRes::EQuickEnterRoomRes_NoEmptyRoom));
    game.Touch("ui_select_room/m_QuickJoin");
    game.Find("ui_create_room/m_RoomName");
    CHECK_FALSE(game.Sees(InGame::kTip)); // The window for a new room is the answer.
    // The empty name is tried first. It must leave the window open, since the valid settings are
    // typed into the same one.
    game.Type("ui_create_room/m_RoomName", "");
    game.Touch("ui_create_room/m_MakeSureBtn");
    game.ReadKey("房间名不能为空");

    game.Type("ui_create_room/m_RoomName", "Friday night");
    game.Type("ui_create_room/m_Password", "sesame");
    game.Touch("ui_create_room/Dynamic");
    game.Touch("ui_create_room/toggleCoupleMode");
    game.Touch("ui_create_room/m_MakeSureBtn");
    game.UntilShown(UIFlag::ui_waite_room);
    const World::GameRoom& room = RoomNamed(game, "Friday night");
    CHECK(room.m_password == "sesame");
    CHECK(room.m_dance.m_nMusicMode == 3);
    CHECK(room.m_teamType == ERoomTeamType::ERoomTeamType_Couple);
    // The password has to reach the server, as checked above, but must not show up in the log.
    CHECK_FALSE(game.Logged("sesame"));
}

TEST_CASE("The two-tab lobby opens on the star signs, and an empty tile creates a boss room")
{
    InGame game("rich");
    QVFuncJumpHelper::Jump(QVFuncJumpType::WndStarDanceLobbyRoom);
    game.Read("Tame the lion");
    game.Touch("ui_select_room/Tab0");
    game.Read("Bubble party");
    game.Picture("lobby-tiles");
    game.Touch("ui_select_room/Room3/m_InfoNode");
    game.Touch("m_UIRoomPwd/m_CancelBtn");
    // Cancelling the question for the password must not send a request to enter.
    CHECK(game.Sent<GameMsg_C2S_EnterRoom>().empty());

    game.Touch("ui_select_room/m_BtnObjStarTag");
    game.Read("Tame the lion");
    // The pointer is shared with the client's data, so changing IsOpen here changes what the lobby
    // sees. An empty tile offers the player's own sign if it is open, and otherwise the first open
    // one: Leo while her own is closed, Libra once it is open again.
    const Shared<ClientStarSignData> own = ClientStarSign::Singleton().CurrStarSign();
    own->IsOpen = false;
    game.Touch("ui_select_room/Room1/m_EmptyBg");
    game.Read("Challenge Leo"); // the first open one
    game.Touch("ui_create_room/closeBtn");
    own->IsOpen = true;
    game.Touch("ui_select_room/Room1/m_EmptyBg");
    game.Read("Challenge Libra");
    game.Touch("ui_create_room/m_MakeSureBtn");
    game.UntilShown(UIFlag::ui_waite_room);
    World::UntilInRoom(game);
    CHECK(game.Reads("Zubeni"));
    CHECK(game.Sees("ui_waite_room/bossObj"));
}

TEST_CASE("Star signs open at their level in both lobbies")
{
    for (const bool hasTwoTabs : {false, true}) {
        CAPTURE(hasTwoTabs);
        InGame game("new");
        if (hasTwoTabs)
            Modules::UI::UI_LobbyWnd::Open({});
        else
            OpenLobby(game);
        // A player below the level can still choose the tab, but finds the required level there in
        // place of the rooms.
        game.Touch("ui_select_room/m_BtnObjStarTag");
        game.Read("Reach level 5");
        CHECK_FALSE(game.Reads("Tame the lion"));
        game.Picture(hasTwoTabs ? "lobby-tiles-locked" : "lobby-locked");
    }
}

TEST_CASE("Swipes turn the pages of the two-tab lobby, and one past the end keeps the last")
{
    InGame game("rich");
    for (const char* name : {"Sixth", "Seventh"})
        game.GetWorld().Get<World::Rooms>().Open(ERoomType::Normal, 10001, name);
    Modules::UI::UI_LobbyWnd::Open({});
    game.Read("Sixth");
    // The first swipe leads to the last page and the second goes past it, so both rounds have to
    // end on the same room.
    for (int swipes = 0; swipes < 2; ++swipes) {
        game.Drag("ui_select_room/Room4", {0, 60});
        game.Wait(0.5);
        CHECK(game.Reads("Seventh"));
        // A swipe begins on a tile but must not count as a tap on it: it may neither open the
        // window for a new room nor, as checked at the end, enter one.
        CHECK_FALSE(game.Sees("ui_create_room"));
    }
    game.Drag("ui_select_room/Room0", {0, -60});
    game.Read("Sixth");
    CHECK(game.Sent<GameMsg_C2S_EnterRoom>().empty());
}

TEST_CASE("The back key closes the modes of the two-tab lobby first, and then the lobby")
{
    InGame game("rich");
    Modules::UI::UI_LobbyWnd::Open({});
    game.Touch("ui_select_room/modeSelectObj");
    game.Find("ui_select_room/checkBoxArray1");
    game.HoldKey("Escape");
    game.UntilGone("ui_select_room/modeTweenAlpha");
    // The first press may close only the modes, so the lobby has to be there still before the
    // second.
    game.Find("ui_select_room/modeSelectObj");
    game.HoldKey("Escape");
    game.UntilGone("ui_select_room");
}

TEST_CASE("The two-tab lobby makes way for the parties, also while it loads")
{
    InGame game("rich");
    const Modules::UI::UI_SelectRoomWnd::RoomExtendData parties{Modules::UI::ESelectRoomType::Yacht};
    // In the second round the parties are asked for right after the lobby, without waiting until
    // it is shown.
    for (const bool isOpen : {true, false}) {
        CAPTURE(isOpen);
        Modules::UI::UI_LobbyWnd::Open({});
        if (isOpen)
            game.UntilShown(UIFlag::ui_select_room);
        game.Open(UIFlag::ui_select_room, {.data = parties});
        game.Find("ui_select_room/Party0");
        // Both rounds share one game, so the window is put away before the lobby opens again.
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_select_room);
    }
}

TEST_CASE("Turning the pages shows each entry of a list once, whatever the server and the window have room for")
{
    // The totals include an empty list, a single entry and a full window of six; the server's
    // pages are smaller than the window, equal to it and larger, among them its double.
    for (const int total : {0, 1, 6, 13, 30})
        for (const int onPage : {1, 4, 6, 10, 12}) {
            CAPTURE(total);
            CAPTURE(onPage);
            Modules::UI::ListPages pages;
            std::vector<int> shown;
            // Plays the server and the window in one step: it cuts the requested page out of the
            // numbers 0 to total - 1 and collects what the window would show. With 13 entries and
            // 10 on a page, page 0 holds 0 to 9 and page 1 holds 10 to 12.
            const auto show = [&] {
                std::vector<int> entries;
                const u16 page = pages.ServerPage();
                for (int entry = page * onPage; entry < std::min(total, (page + 1) * onPage); ++entry)
                    entries.push_back(entry);
                const std::span part = pages.Show(page, static_cast<u32>(total), entries, 6);
                // A span owns nothing, so the numbers are copied before the local entries can go.
                shown.insert(shown.end(), part.begin(), part.end());
            };
            // Showing comes before the first question for the end, because IsLast is asked about
            // what was just shown. A list of 0 entries is thus shown once and has to be the last
            // page at once.
            for (show(); !pages.IsLast(); show())
                pages.Turn(1);
            std::vector<int> all(static_cast<std::size_t>(total));
            std::iota(all.begin(), all.end(), 0);
            CHECK(shown == all);
        }
}

TEST_CASE("The lobbies of star signs and weddings show all rooms of a server that lists ten on a page")
{
    InGame game("rich");
    ERoomType type = ERoomType::StarSignRoom;
    // The handler keeps a reference to type, so the assignment further down turns the same
    // thirteen rooms into wedding rooms without a second handler.
    game.GetWorld().Handle<GameMsg_C2S_GetRoomList>([&type](World::Player&, const GameMsg_C2S_GetRoomList& request) {
        GameMsg_S2C_GetRoomListRes reply;
        reply.m_nCurPage = request.m_nPage;
        reply.m_nTotalCount = 13;
        // Pages count from 0 and room numbers from 1: page 0 gives 1 to 10, and page 1 gives 11 to
        // 13.
        for (u32 number = request.m_nPage * 10u + 1; number <= std::min(13u, request.m_nPage * 10u + 10); ++number)
            reply.m_RoomInfoList.push_back({.m_nType = type,
                .m_nRoomID = number,
                .m_strRoomName = Format("Hall {0:D2}", number),
                .m_nCapacity = 4,
                .m_nExtend = 1,
                .m_listPlayerSex = {0, 2}});
        return reply;
    });
    Modules::UI::UI_LobbyWnd::Open({.isStarSign = true});
    game.Read("Hall 06");
    // Ten rooms from the server do not fit into one window of six. The first view ends with 6, the
    // second shows the rest of the server's page up to 10, and the third ends with 13.
    for (const char* last : {"Hall 10", "Hall 13"}) {
        game.Drag("ui_select_room/Room1", {0, 60});
        game.Read(last);
    }
    CHECK_FALSE(game.Reads("Hall 10"));
    game.Touch("ui_select_room/m_CloseBtn");

    type = ERoomType::MarryRoom;
    game.Open(UIFlag::ui_marry_lobby);
    game.Read("1/3");
    for (const char* last : {"010", "013"}) {
        game.Touch("ui_marry_lobby/m_btnNextPage");
        game.Read(last);
    }
    CHECK(game.Reads("3/3"));
}

TEST_CASE("The dancing hall leads to the lobby, whose back button gives the town's room back")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::EnterOnlineCity(game);
    REQUIRE(rooms.Of(game.Me()));
    game.Open(UIFlag::ui_dance_selectroom);
    game.Touch("ui_dance_selectroom/m_BtnSelectRoom");
    game.Read("Bubble party");
    // Going to the lobby gives up the room in town; closing the lobby has to bring it back, for
    // which the player gets up to 5 seconds.
    CHECK_FALSE(rooms.Of(game.Me()));
    game.Touch("ui_select_room/BtnHelp");
    game.ReadKey("help_dance_hall");
    game.Touch("ui_help/BtnClose");
    game.Touch("ui_select_room/m_CloseBtn");
    game.Until(
        "the town's room", [&] { return rooms.Of(game.Me()) != nullptr; }, 5);

    OpenLobby(game);
    game.Touch("ui_select_room/Room1/m_RoomBg");
    game.Find("ui_waite_room/startGameSpr");
    // Compares addresses, so it has to be the very entry of the world's list and not just an equal
    // room.
    CHECK(rooms.Of(game.Me()) == &RoomNamed(game, "Bubble party"));
}

TEST_CASE("The arrows of a new room step through its places, and stop at both ends")
{
    InGame game("rich");
    OpenLobby(game);
    game.Touch("ui_select_room/m_CreateRoomBtn");
    auto& places = *Ref(game.Find("ui_create_room/m_Grid/0").GetAbove<Modules::UI::CreateRoomContentGrid>());
    const Config_t_scene& scenes = Config_t_scene::Singleton();
    // Three known places replace the configured ones. The steps go from 10001 to 20002 at the end
    // and one back to 20001, which is then the scene in the request.
    places.InitAllItems({scenes.GetConfig(10001), scenes.GetConfig(20001), scenes.GetConfig(20002)});
    CHECK_FALSE(game.Sees("ui_create_room/m_btnPrevious"));
    game.Touch("ui_create_room/m_btnNext");
    game.Touch("ui_create_room/m_btnNext");
    CHECK_FALSE(game.Sees("ui_create_room/m_btnNext"));
    CHECK(game.Reaches("ui_create_room/m_Grid/2"));
    game.Touch("ui_create_room/m_btnPrevious");
    CHECK(game.TextOf("ui_create_room/roomNameLal") == scenes.GetConfig(20001)->f_SceneName());
    game.Touch("ui_create_room/m_MakeSureBtn");
    CHECK(game.Sent<GameMsg_C2S_CreateRoom>().at(0).m_info.m_nScene == 20001);
}

TEST_CASE("A long bar of star signs scrolls to the player's own")
{
    InGame game("rich");
    Modules::UI::UI_LobbyWnd::Open({.isStarSign = true});
    auto& bar = *Ref(game.Find("ui_select_room/m_signGrid/0").GetAbove<Modules::UI::StarSignButtons>());
    // Thirteen times the same sign will do, as only the length of the bar matters; the last button
    // has index 12.
    bar.Show(Rows<Item_t_star_sign>(13, Config_t_star_sign::Singleton().GetConfig(1)), {});
    game.Frames(2);
    // If the last button were in reach from the start, the scrolling below would prove nothing.
    REQUIRE_FALSE(game.Reaches("ui_select_room/m_signGrid/12"));
    bar.ScrollTo(12);
    game.Frames(2);
    CHECK(game.Reaches("ui_select_room/m_signGrid/11"));
    CHECK(game.Reaches("ui_select_room/m_signGrid/12"));
}

TEST_CASE("The lobbies preview the treasure of the chosen sign, also if its boss has another number")
{
    // The bar gets a pointer to this row, so it is declared outside the loop and outlives both
    // games. Its two numbers differ, because equal ones would hide a mix-up of sign and boss.
    Item_t_star_sign virgo;
    virgo.f_StarSignID = 2;
    virgo.f_BossID = 77;
    for (const bool hasTwoTabs : {false, true}) {
        CAPTURE(hasTwoTabs);
        InGame game("rich");
        if (hasTwoTabs) {
            Modules::UI::UI_LobbyWnd::Open({.isStarSign = true});
        } else {
            OpenLobby(game);
            game.Touch("ui_select_room/m_BtnObjStarTag");
        }
        game.Read("Tame the lion");
        // The first place has no row, which puts the sign under button 1.
        Ref(game.Find("ui_select_room/m_signGrid/0").GetAbove<Modules::UI::StarSignButtons>())->Show({nullptr, &virgo}, {});
        game.Touch("ui_select_room/m_signGrid/1");
        game.Touch(hasTwoTabs ? "ui_select_room/dropPreviewBtn" : "ui_select_room/m_PreviewBtn");
        game.UntilShown(UIFlag::ui_constellation_boss_drop);
        CHECK(game.Sees("ui_constellation_boss_drop/m_rewardGrid/0"));
    }
}

TEST_CASE("back from the lobby leads to the page from which a player has come there")
{
    InGame game("rich");
    game.Open(UIFlag::ui_guide_growth);
    game.Open(UIFlag::ui_bulim_gather);
    game.Touch("ui_bulim_gather/mainItemArray2");
    game.UntilShown(UIFlag::ui_select_room);
    game.Touch("ui_select_room/m_CloseBtn");
    game.UntilGone("ui_select_room");
    CHECK(game.Sees("ui_guide_growth"));
}
