/*
 * Plays the waiting room through the real client windows against a world that answers the client's
 * requests, and compares what the screen says with what the room object on the server's side
 * holds. A test brings the player in as host, as guest or by a direct request, then acts through
 * touches, through ClientRoom's messages, or through residents who ask for something themselves.
 * Answers take frames to arrive, so the waits between an action and its check are part of the
 * test. Where there are subcases, each runs the shared beginning again with a fresh InGame.
 */
#include "world/tour/places/WaitingRoom.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/protocol/progress/VIPRecords.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/room/waiting/settings/RoomPickers.h"
#include "client/room/waiting/settings/UI_SetRoomWnd.h"
#include "client/settings/ClientSetting.h"
#include "client/settings/LanguageSetting.h"
#include "client/social/chat/ChatRecords.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIRoot.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/dance/DanceFloor.h"

using Modules::UI::UI_MessageBoxWnd;

namespace {

// Waits until the window is shown, because the callers touch its controls at once. The player must
// be the host: a guest who touches the same button gets the text Custom.41, as the guest's test
// below checks.
void OpenRoomSettings(InGame& game)
{
    game.Touch("ui_waite_room/m_SetRoomBtn");
    game.UntilShown(UIFlag::ui_set_room);
}

} // namespace

TEST_CASE("The host sees the seats, and cannot start before all are ready")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 3);
    game.UntilGone("ui_world_up_button/m_btnSevenLogin"); // It would lie over the dancers' names.
    CHECK(game.Sees("playerListItemArray0/m_HostFlag"));
    CHECK(game.TextOf("playerListItemArray1/readyLbl") == "Ready");
    // Set directly in the world, without a request from the client, so the change has to reach the
    // screen as news about another player.
    game.GetWorld().Get<World::Rooms>().SetState(room, *room.AtSeat(2), ERoomRoleState::ERoomRoleState_Wait);
    game.Read("Not ready");
    game.Picture("waiting-room");
    // The level is read after the gift, so the expected text follows from the new experience and
    // needs no fixed number here.
    game.Resident(0).Give(eConsumeItemType::Exp, 1'000'000);
    game.Read("LV." + std::to_string(game.Resident(0).Level()));
    // Counts the ready labels that are switched on, whatever they say. The host and three
    // residents make four, and the resident who was set back to waiting still counts.
    const auto states = [] {
        return std::ranges::count_if(UIRoot::Current()->Object().AllBelow<Modules::UI::UI_Billboard_CharacterTop>(),
            [](const auto* plate) { return plate->Object().FindBelow("lbl_Ready")->ActiveSelf(); });
    };
    CHECK(states() == 4);
    // A refresh of the plates must neither hide a label nor add one, so the count is taken a
    // second time.
    Messenger::Broadcast(MessengerEventDef::RefreshLocalPlayerTopUI);
    CHECK(states() == 4);

    game.Touch("ui_waite_room/startGameSpr");
    game.ReadKey("ERequestToStartRes_NotAllReady");
    // The box has to go before the seat is emptied, as it would stay over the list.
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Seat 2 holds the one dancer who is not ready, so the text disappears with him. The seat must
    // still be taken when it is dereferenced here.
    game.GetWorld().Get<World::Rooms>().Leave(*room.AtSeat(2)->m_player);
    game.Until("the seats to close up", [&] { return !game.Reads("Not ready"); });
}

TEST_CASE("Whoever comes last sees the other dancers beside the list of players")
{
    // A horizontal screen position, compared with the x that WorldToScreen gives for a dancer's
    // head. It fits the screen size of the tests and the present place of the list, and has to
    // move with them.
    constexpr float kListBegins = 955;
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& room = rooms.Open(ERoomType::Normal, 10001, "Full house");
    // The three residents go in before the player asks to enter, which makes her the fourth. They
    // leave first because they may already have a room.
    for (const std::size_t index : {0, 1, 2}) {
        rooms.Leave(game.Resident(index));
        rooms.Join(room, game.Resident(index));
    }
    ClientRoom::Singleton().SendMsgEnterRoom(room.m_id, {});
    game.UntilShown(UIFlag::ui_waite_room);
    // The window alone is not enough here: the camera and the dancers' heads belong to the scene,
    // which has to be ready as well.
    const Room::RoomBase& scene = World::UntilInRoom(game);
    game.Picture("waiting-room-last");
    for (const Ref<Room::RoomPlayer>& dancer : scene.Participants())
        CHECK(scene.CurrentCamera().WorldToScreen(dancer->player->BipHead()->Position()).x < kListBegins);
}

TEST_CASE("In a room for couples a resident makes way for lovers")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 3);
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // Parting first makes resident 0 the partner, whatever ties the prepared account came with.
    couples.Part(game.Me());
    couples.Join(game.Me(), game.Resident(0));
    World::DanceAsCouples(game);
    // These are references and not copies, so m_color below is the colour of that moment, after
    // each change of team. Both dancers have to stay in the room for as long as they are used.
    const World::RoomMember &me = *room.Find(game.Me().Id()), &partner = *room.Find(game.Resident(0).Id());
    // The lovers must begin in different teams, or the change of team below would prove nothing.
    REQUIRE(me.m_color != partner.m_color);
    CHECK(room.TeamFor(me) == partner.m_color); // That is where she would come in.

    // The host goes over to her partner's team, which turns two against two into three against
    // one. The count of three is taken for her new colour.
    game.Touch("playerListItemArray0/changeTeamBtn");
    game.AwaitAnswer();
    CHECK(std::ranges::count(room.m_members, me.m_color, &World::RoomMember::m_color) == 3);
    // Switched on after the count of three. With active residents one of them could make way
    // before the uneven teams had been seen.
    game.GetWorld().SetResidentsActive(true);
    game.Until(
        "two teams of two", [&] { return std::ranges::count(room.m_members, me.m_color, &World::RoomMember::m_color) == 2; });
    // Two against two could also come about if one of the lovers had moved away again, so their
    // colours are compared once more.
    CHECK(me.m_color == partner.m_color);
    game.Touch("ui_waite_room/startGameSpr");
    game.Until("the round", [&] { return room.m_isDancing; });
}

TEST_CASE("A guest gets ready, watches, and becomes the host")
{
    InGame game("rich");
    // Must be set before she enters. Otherwise she could come in ready, and the labels below would
    // follow in another order.
    ClientSetting::Singleton().SetAutoPrepare(false);
    game.Open(UIFlag::ui_select_room);
    // The touch needs the row to be there, so the test first waits for a room's name to appear in
    // the list.
    game.Read("Bubble party");
    game.Touch("ui_select_room/Room1/m_RoomBg");
    game.UntilShown(UIFlag::ui_waite_room);
    World::GameRoom& room = *game.GetWorld().Get<World::Rooms>().Of(game.Me());

    game.Touch("ui_waite_room/m_SetRoomBtn");
    game.ReadKey("Custom.41");
    // The button switches back and forth, and its label tells which state the answer has brought.
    // Waiting for the label after each touch keeps the next touch from overtaking the answer.
    // Three touches end in the same state as the first one.
    for (const char* label : {"Wait for me", "Ready", "Wait for me"}) {
        game.Touch("ui_waite_room/startGameSpr");
        game.Until(label, [&] { return game.TextOf("ui_waite_room/startLbl") == label; });
    }
    game.Touch("ui_waite_room/changeGuestsToggle");
    game.Touch("ui_waite_room/btnJoin");
    // Row 4 of the list serves as the sign of a seat in the audience: it appears when she goes
    // over to watch, and has to vanish when she returns to the dancers.
    game.Until("a seat in the audience", [&] { return game.Sees("playerListItemArray4"); });
    game.Touch("ui_waite_room/m_BtnJoinDancer");
    game.UntilGone("playerListItemArray4");

    // The host is removed in the world and nothing is touched on the client, so the new label must
    // come from the news that she has taken over.
    game.GetWorld().Get<World::Rooms>().Leave(*room.Host()->m_player);
    game.Until("the host's button", [&] { return game.TextOf("ui_waite_room/startLbl") == "Start"; });
}

TEST_CASE("The settings reach the room in one request, and open again as they were chosen")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    OpenRoomSettings(game);
    // These touches change the choice in the window. The room learns of them together when the
    // choice is confirmed, which the count of requests below relies on.
    game.Touch("ui_set_room/m_ModeContentGrid/Next");
    game.Touch("ui_set_room/m_RoomContentGrid/Next");
    game.Touch("ui_set_room/m_RoomContentGrid/Next");
    game.Touch("ui_set_room/Level3");
    game.Touch("ui_set_room/m_UIWrapContentHelper/Song1");
    // Read while the window is open, since this is the window's own choice. It gives the value
    // that the room is expected to hold afterwards.
    const u32 song = RoomSongs::Singleton().songIdOnSetWnd;
    game.Picture("room-settings");
    game.Touch("ui_set_room/m_ConfirmBtn");
    game.Frames(3);
    // Zero stands for a random song. With it the comparison below could succeed although the touch
    // on the song had done nothing.
    REQUIRE(song != 0);
    CHECK(room.m_dance.m_nMusicID == song);
    CHECK(room.m_dance.m_nMusicLevel == 3);
    CHECK(room.m_dance.m_nScene == 20002);
    CHECK_FALSE(game.Reads("Random song"));

    // Confirming without a change must send nothing. One request in total therefore says two
    // things: the first confirmation sent exactly one, and this one sent none.
    OpenRoomSettings(game);
    game.Wait(1);
    game.Touch("ui_set_room/m_ConfirmBtn");
    CHECK(game.Sent<GameMsg_C2S_ChangeDanceInfo>().size() == 1);

    SUBCASE("Going back and a refusal both keep the old choice")
    {
        for (const char* button : {"ui_set_room/m_CloseBtn", "ui_set_room/m_ConfirmBtn"}) {
            OpenRoomSettings(game);
            game.Touch("ui_set_room/m_UIWrapContentHelper/Song2");
            // Two steps back undo the two steps forward made at the beginning. If this choice were
            // kept, the stage would no longer be the confirmed one, which the check on
            // IsStageRandom is there to notice.
            game.Touch("ui_set_room/m_RoomContentGrid/Previous");
            game.Touch("ui_set_room/m_RoomContentGrid/Previous");
            // Has to be arranged before the touch, because the request leaves with it. It matters
            // for the confirming button; going back has nothing to ask.
            game.RefuseNext<GameMsg_C2S_ChangeDanceInfo>(static_cast<u32>(EChangeDanceInfoRes::EChangeDanceInfoRes_InDancing));
            game.Touch(button);
            game.Frames(3);
            CHECK(ClientRoom::Singleton().CurrRoomInfo().chooseSongId == song);
            CHECK_FALSE(ClientRoom::Singleton().CurrRoomInfo().IsStageRandom());
        }
    }
}

TEST_CASE("The room shows the song and the stage that will be danced, also to a new host and after a random round")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 1);
    const auto songInRoom = [&] { return game.TextOf("ui_waite_room/m_SongName"); };
    // Opens the settings and confirms them untouched. If the window opened with anything but the
    // room's present choice, the confirmation would send a request. The number is compared with
    // the one before, because a test has often sent changes by then. It works only while the
    // player is the host.
    const auto confirmsUnchanged = [&] {
        const std::size_t changes = game.Sent<GameMsg_C2S_ChangeDanceInfo>().size();
        OpenRoomSettings(game);
        game.Wait(1);
        game.Touch("ui_set_room/m_ConfirmBtn");
        game.Frames(3);
        return game.Sent<GameMsg_C2S_ChangeDanceInfo>().size() == changes;
    };
    // Names a definite stage and song. The same message with zeros in the first and fourth places,
    // as used further down, makes the room show a random song.
    ClientRoom::Singleton().SendMsgChangeMusic({20002, 1, static_cast<u8>(eDanceGameMode::Bubble), 10001, 0}, {});
    game.Frames(3);
    const std::string chosen = songInRoom();
    CHECK(chosen != "Random song");
    CHECK(confirmsUnchanged());

    SUBCASE("a new host")
    {
        // The room goes to resident 0 in seat 1, so that the next change is made by someone else
        // while the player is a guest. When he leaves she is host again, and her window must open
        // with his choice and not with her own earlier one.
        ClientRoom::Singleton().SendMsgChangeRoomHost(1);
        game.Frames(3);
        GameMsg_C2S_ChangeDanceInfo change;
        change.m_danceInfo = {0, 1, static_cast<u8>(eDanceGameMode::Bubble), 0, 0};
        // Only sent after the frames above, when the resident has become the host and may change
        // the dance.
        game.Resident(0).Ask(change);
        game.GetWorld().Get<World::Rooms>().Leave(game.Resident(0));
        game.Frames(3);
        CHECK(songInRoom() == "Random song");
        CHECK(confirmsUnchanged());
    }
    SUBCASE("a new room")
    {
        World::EnterNewRoom(game);
        game.Frames(1); // The old scene stays until the directors have changed.
        World::UntilInRoom(game);
        CHECK(songInRoom() == "Random song");
        CHECK(confirmsUnchanged());
    }
    SUBCASE("a random round")
    {
        // A random choice for the room, so that the round draws a song of its own. What was drawn
        // must not show up as the room's song afterwards.
        ClientRoom::Singleton().SendMsgChangeMusic({0, 1, static_cast<u8>(eDanceGameMode::Bubble), 0, 0}, {});
        game.GetWorld().Get<World::Rooms>().Leave(game.Resident(0)); // Who dances alone may stop.
        game.Frames(3);
        game.Touch("ui_waite_room/startGameSpr");
        World::UntilRound(game);
        World::DanceUntil(game, 5);
        game.Touch("ui_dance/m_btnBack");
        game.Touch("m_BtnOK");
        World::UntilInRoom(game);
        CHECK(songInRoom() == "Random song");
        // The room still holds zero after the round: the song that was danced has not replaced the
        // random choice.
        CHECK(room.m_dance.m_nMusicID == 0);
        CHECK(confirmsUnchanged());
    }
}

TEST_CASE("A favourite song appears under its tab, and the room gets a new name and a password")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game);
    OpenRoomSettings(game);
    // Remembered before the song is collected, because the other tab fills the same rows with a
    // different list.
    const std::string title = game.TextOf("ui_set_room/Song2/m_SongNameLbl");
    game.Touch("ui_set_room/Song2/Collect");
    game.Touch("ui_set_room/Tab5");
    CHECK(game.TextOf("ui_set_room/Song0/m_SongNameLbl") == title);
    const auto& window = *Ref(Modules::UI::UIManager::GetUIWnd<Modules::UI::UI_SetRoomWnd>(UIFlag::ui_set_room));
    // The random entry under this tab must also stand for the one favourite. The label may go on
    // after the song's name, hence a comparison of the beginning.
    CHECK(title.starts_with(window.RandomSongItemData()->musicConfig->f_Name()));

    game.Touch("ui_set_room/m_RoomNameBg");
    game.Type("ui_set_roominfo/m_NameInput", "Rehearsal");
    game.Type("ui_set_roominfo/m_PwdInput", "5678");
    game.Touch("ui_set_roominfo/m_ConformBtn");
    // The small window closes when the change has gone through, so the password can be read from
    // the room right after it.
    game.UntilGone("ui_set_roominfo");
    CHECK(room.m_password == "5678");
    game.Touch("ui_set_room/m_CloseBtn");
    game.Read("Rehearsal");
    CHECK(game.Sees("ui_waite_room/m_LockSprite"));
}

TEST_CASE("The order of the songs is kept for the next time, and named in the player's language")
{
    InGame game("rich");
    World::HostRoom(game);
    // Reads the list behind the window and not a label, so that the comparison does not depend on
    // the language. Entry 1 is the first one with a song; at() throws if the list has not been
    // filled.
    const auto firstSong = [] { return RoomSongs::Singleton().RoomSetCurrSongItemData.at(1)->musicConfig; };
    OpenRoomSettings(game);
    const Row<Item_t_music> newest = firstSong();
    game.Touch("ui_set_room/m_ShowSortLabel");
    game.Touch("ui_set_room/SortSingerLabel");
    const Row<Item_t_music> ofFirstSinger = firstSong();
    // If both orders began with the same song, the last check of this test could not tell whether
    // the order had been kept.
    CHECK(ofFirstSinger != newest);
    game.Touch("ui_set_room/m_CloseBtn");
    game.UntilGone("ui_set_room");
    // Changed while the window is closed, so that opening it has to find the label anew. The order
    // was chosen in another language, hence what is kept must be the kind of order and not its
    // name.
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    OpenRoomSettings(game);
    CHECK(game.TextOf("ui_set_room/m_ShowSortLabel") == "按歌手");
    CHECK(firstSong() == ofFirstSinger);
}

TEST_CASE("Invitations to action cards are asked in turn, and declined when their time is up")
{
    InGame game("rich");
    World::HostRoom(game, 2);
    GameMsg_C2S_ExecuteAction highFive;
    highFive.m_nAniCardID = 14;
    highFive.m_nTargetRoleID = game.Me().Id();
    // Both invitations are sent before either is answered, so the second has to wait for its turn.
    for (const std::size_t resident : {0, 1}) {
        game.Resident(resident).Give(36014);
        game.Resident(resident).Ask(highFive);
    }
    game.Read(game.Resident(0).Name() + " invites");
    game.Open(UIFlag::ui_bag); // It hides the room's own controls.
    // Half a second more than the ten seconds an invitation lasts. The first is declined without a
    // touch, and the second appears after it.
    game.Wait(10.5);
    game.Read(game.Resident(1).Name() + " invites");
    game.TouchText("OK");
    game.Frames(2);
    const auto answers = game.Sent<GameMsg_C2S_ActionInviteeResponse>();
    // Stops the test here if an answer is missing, since the lines below use both places of the
    // list.
    REQUIRE(answers.size() == 2);
    CHECK_FALSE(answers[0].m_bAccept);
    CHECK(answers[1].m_bAccept);
    CHECK(answers[1].m_nInviter == game.Resident(1).Id());
}

TEST_CASE("A round that starts takes the question about leaving the room with it")
{
    // Each pass starts a game of its own, once with an ordinary room and once with one set up for
    // a boss.
    for (const bool hasBoss : {false, true}) {
        CAPTURE(hasBoss);
        InGame game("rich");
        World::HostRoom(game);
        if (hasBoss)
            World::DanceAgainstBoss(game, 1);
        game.Touch("ui_waite_room/m_CloseBtn");
        game.ReadKey("IsSureQuitRoom");
        World::StartRound(game, eDanceGameMode::Bubble);
        // The client reports with this message that it has loaded the round. Checked earlier, the
        // box might simply not have been closed yet.
        game.Until("the round has loaded", [&] { return !game.Sent<GameMsg_C2S_WaitToStart>().empty(); });
        CHECK_FALSE(UI_MessageBoxWnd::IsShowing());
    }
}

TEST_CASE("The reward box hands out a boss round's drops once")
{
    InGame game("rich");
    World::EnterNewRoom(game);
    // The drops are put straight into the client's list, so no boss round has to be danced. With
    // the ratio 3 the room must announce them as threefold.
    ClientRoom::Singleton().ListStarBossReward.emplace_back().m_nItemID = 50001;
    ClientRoom::Singleton().CurBossRewardRatio = 3;
    game.ReadKey("三倍");
    game.Touch("ui_waite_room/boxObj");
    game.UntilShown(UIFlag::ui_item_reward);
    // Touching the box empties the list, and with an empty list there is nothing left to hand out
    // by a second touch.
    CHECK(ClientRoom::Singleton().ListStarBossReward.empty());
    CHECK_FALSE(game.Sees("ui_waite_room/Reward"));
}

TEST_CASE("A burst room keeps its mode and offers the reverse keys, and the songs can be sorted")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game);
    ClientRoom::Singleton().SendMsgChangeMusic({0, 1, static_cast<u8>(eDanceGameMode::BurstAu), 0, 1}, {});
    game.Read("Reverse keys: 1");
    OpenRoomSettings(game);
    game.Touch("ui_set_room/Sort");
    game.Touch("ui_set_room/SortBPMDownLabel");
    CHECK(game.TextOf("ui_set_room/Song1/m_BMPLbl") > game.TextOf("ui_set_room/Song2/m_BMPLbl"));
    game.Touch("ui_set_room/btnShowPopups");
    // Escape must close the small panel and leave the settings open, as the next touch goes to a
    // button of the settings.
    game.HoldKey("Escape");
    CHECK_FALSE(game.Sees("ui_set_room/popupsPanel"));
    game.Touch("ui_set_room/btnShowPopups");
    // The cells are counted from zero, so cell 2 sets three reverse keys.
    game.Touch("ui_set_room/m_CellParent/2");
    game.Touch("ui_set_room/m_ConfirmBtn");
    game.Read("Reverse keys: 3");
    game.Frames(2);
    CHECK(room.m_dance.m_nReverseKey == 3);
    // Only the reverse keys were changed in the window. The confirmation sends the whole choice,
    // and the mode must come through it unharmed.
    CHECK(room.m_dance.m_nMusicMode == static_cast<u8>(eDanceGameMode::BurstAu));
}

TEST_CASE("The plain cell of a mode keeps its mode and loads a picture that exists")
{
    InGame game;
    SceneObject& object = SceneObject::Create("cell");
    const UITexture& picture = object.Add<UITexture>();
    auto& cell = object.Add<Modules::UI::Cell_ModeItem>();
    // Binds the cell by hand to the object that carries the picture, since this cell is built in
    // code. Without it InitInfo would have no picture to fill.
    cell.Bindings().front()->Bind(0, object);
    cell.InitInfo(eDanceGameMode::Track);
    game.Frames(3);
    CHECK(cell.DanceMode() == eDanceGameMode::Track);
    CHECK(picture.MainTexture());
}

TEST_CASE("the host leaves a guest who writes the time for her next line")
{
    InGame game("rich");
    game.Open(UIFlag::ui_select_room);
    game.Read("Bubble party");
    game.Touch("ui_select_room/Room1/m_RoomBg");
    game.UntilShown(UIFlag::ui_waite_room);
    const World::GameRoom& room = *game.GetWorld().Get<World::Rooms>().Of(game.Me());
    game.GetWorld().SetResidentsActive(true);
    game.Open(UIFlag::ui_chat);
    // Each line is typed first and sent 29 seconds later, so she is seen to be writing for 4 times
    // 29, or 116 seconds. That is longer than the 90 seconds in which the round must come once she
    // has stopped.
    for (int line = 0; line < 4; ++line) {
        game.Type("ui_chat/m_InputContent", "one moment");
        game.Wait(29);
        CHECK_FALSE(room.m_isDancing);
        game.Touch("ui_chat/m_BtnSendContent");
    }
    game.Until(
        "the round", [&] { return room.m_isDancing; }, 90);
}

TEST_CASE("Whoever wants to dance does not wait for those who write, and hears of the round ten seconds before")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& room = rooms.Open(ERoomType::Normal, 10001, "Talk");
    World::Player& talker = game.GetWorld().Prepare("newboy", "secret1");
    rooms.Leave(game.Resident(0));
    // Resident 0 goes in first and so becomes the host, and the talker is his guest.
    for (World::Player* player : {&game.Resident(0), &talker})
        rooms.Join(room, *player);
    rooms.SetState(room, *room.Find(talker.Id()), ERoomRoleState::ERoomRoleState_Ready);
    game.GetWorld().SetResidentsActive(true);
    game.Wait(30); // The round has just been announced.
    ClientRoom::Singleton().SendMsgEnterRoom(room.m_id, {});
    World::UntilInRoom(game);
    game.AwaitAnswer();

    GameMsg_C2S_Chat line;
    line.m_nChannel = static_cast<u8>(eChatChannel::Current);
    line.m_strText = "So I said to him";
    // Looks once a second for the announcement, while the talker writes a line at seconds 0, 10,
    // 20 and so on. His talking must therefore not hold the round back. The last look after the
    // loop also catches an announcement that came during the final second.
    const auto isAnnouncedWithin = [&](int seconds) {
        for (int second = 0; second < seconds && !InGame::Reads(Localization::Get("21006")); ++second) {
            if (second % 10 == 0)
                talker.Ask(line);
            game.Wait(1);
        }
        return InGame::Reads(Localization::Get("21006"));
    };
    SUBCASE("She writes nothing") { CHECK(isAnnouncedWithin(30)); }
    SUBCASE("She talks too, until she is ready")
    {
        // One line of her own, sent before she is ready, is enough: for 90 seconds nothing is
        // announced, though in the other subcase 30 are sufficient.
        game.Me().Ask(line);
        CHECK_FALSE(isAnnouncedWithin(90));
        for (int tap = 0; tap < 2; ++tap) { // She lets them wait, and no longer.
            game.Touch("ui_waite_room/startGameSpr");
            game.AwaitAnswer();
        }
        CHECK(isAnnouncedWithin(5));
    }
    // Seven seconds after the announcement the round must not have begun, and five more must bring
    // it. The ten seconds lie between 7 and 12, with room for the second that passes between two
    // looks.
    game.Wait(7);
    CHECK_FALSE(room.m_isDancing);
    game.Until(
        "the round", [&] { return room.m_isDancing; }, 5);
}

TEST_CASE("the host can remove a guest, but nobody whom a higher VIP level protects")
{
    InGame game("new");
    World::GameRoom& room = World::HostRoom(game, 1);
    World::Player& guest = game.Resident(0);
    const u8 protectedLevel = static_cast<u8>(Config_t_system_config::Singleton().VipLevelAntiKick());
    guest.State<CVIPUpdateInfo>().m_nLevel = protectedLevel; // The client has not heard of it.
    // Since the client does not know the guest's level, it sends the request, and the refusal has
    // to come from the server.
    ClientRoom::Singleton().SendMsgKickPlayer(room.Find(guest.Id())->m_seat);
    game.ReadKey("EKickPlayerRes_VIPProtection");
    CHECK(room.Find(guest.Id()));

    // With the same level as the guest the host succeeds, so the protection holds only against a
    // lower level.
    game.Me().State<CVIPUpdateInfo>().m_nLevel = protectedLevel;
    ClientRoom::Singleton().SendMsgKickPlayer(room.Find(guest.Id())->m_seat);
    game.Until("the free seat", [&] { return !room.Find(guest.Id()); });
}

TEST_CASE("a VIP's protection ends with the Dance Hall, so an idol group's host can remove any member")
{
    InGame game("new");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& stage = rooms.Open(ERoomType::IdolNoticeRoom, 0, "Stage");
    World::Player &host = game.Resident(0), &member = game.Resident(1);
    for (World::Player* player : {&host, &member}) {
        rooms.Leave(*player);
        rooms.Join(stage, *player);
    }
    // The host has no level at all and the member has the protecting one. This is the very
    // difference that led to a refusal in the test before, now in a room of another type.
    host.State<CVIPUpdateInfo>().m_nLevel = 0;
    member.State<CVIPUpdateInfo>().m_nLevel = static_cast<u8>(Config_t_system_config::Singleton().VipLevelAntiKick());
    GameMsg_C2S_KickPlayer removal;
    removal.m_nPos = stage.Find(member.Id())->m_seat;
    // The resident asks the world directly without a client between them, so the result can be
    // checked without waiting a frame.
    host.Ask(removal);
    CHECK_FALSE(stage.Find(member.Id()));
}
