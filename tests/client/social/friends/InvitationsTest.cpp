/*
 * Checks when requests, invitations, presents and news from other players reach the client's
 * screen, and when they are held back, shown again or dropped. The helpers bring a message in by
 * one of two ways: pushed straight into the client, with the simulated world taking no part, or
 * asked by a resident, so that the world handles it first. Each test starts its own InGame, puts
 * the player into some place or activity, lets residents ask and then looks for windows and
 * buttons by path. What has to appear is awaited, while what must stay away is checked after a
 * fixed wait, which therefore has to be longer than a message needs to show. A refusal counts
 * against one resident, so the indexes in a test matter.
 */
#include "client/social/friends/Invitations.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/rite/PartyRiteCtrl.h"
#include "client/social/party/room/PartyRoom.h"
#include "client/social/wedding/WeddingSiteModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/UI_MsgWaitWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"
#include "tests/InGame.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/SpiritGames.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/places/Yacht.h"

namespace {

constexpr u32 kHighFive = 14;

/// This resident waits at his wedding.
void HoldWedding(InGame& game, World::Player& host)
{
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // The loop ends as soon as the host has a partner and does nothing if he had one before. It
    // skips residents who are taken: if 6 has a partner and 7 has none, the host gets 7. A single
    // host must have an index below 6, or the search could reach the host himself. Starting at 6
    // also leaves the low indexes, which the tests use as askers, unmarried.
    for (std::size_t other = 6; !couples.PartnerOf(host); ++other)
        if (!couples.PartnerOf(game.Resident(other)))
            couples.Join(host, game.Resident(other));
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Leave(host);
    World::GameRoom& garden = rooms.Open(ERoomType::MarryRoom, 501, "Our day");
    garden.m_couple = {{host.Id(), host.Name()}};
    rooms.Join(garden, host);
}

// Goes straight to the client, so the room need not exist in the world. That is enough to see
// whether the window opens; the tests that accept an invitation let a resident send
// GameMsg_C2S_InvitePlayer to the world instead. The room number matters where two invitations
// from one player have to be told apart.
void InviteToRoom(InGame& game, World::Player& asker, ERoomType type, u32 room = 0)
{
    GameMsg_S2C_NotifyInvitee invitation;
    invitation.m_info.m_nRoomType = type;
    invitation.m_info.m_nRoomId = room;
    invitation.m_info.m_listInfo = {{asker.Id(), asker.Name()}};
    game.Push(invitation);
}

// The default card serves the tests in which only the player who offers matters. Where one offer
// replaces another, the caller passes two different cards and recognises the answer by its number.
void OfferCard(InGame& game, World::Player& asker, u32 card = kHighFive)
{
    GameMsg_S2C_NotifyActionInvitee offer;
    offer.m_nAniCardID = card;
    offer.m_nInviter = asker.Id();
    game.Push(offer);
}

// Here the asker sends his request to the world, which has to pass it on, hence the three frames
// at the end. The friendship entry in kAskings skips that way and pushes the forwarded message
// itself.
void AskForFriendship(InGame& game, World::Player& asker)
{
    GameMsg_C2S_FriendApplication request;
    request.m_RoleID = game.Me().Id();
    asker.Ask(request);
    game.Frames(3);
}

void PayForTrip(InGame& game, World::Player& payer)
{
    GameMsg_S2C_WorldTour_NotifyInviteUser news;
    news.m_nOtherID = payer.Id();
    // Takes the scene from the first row of the table, so that the message names one that the
    // configuration knows. The table must not be empty.
    news.m_nSceneID = Config_t_scene_pay::Singleton().Array.front().f_SceneID;
    game.Push(news);
}

// The receiver need not be the player at the screen: a present between two residents is announced
// to her as well.
void GivePresent(InGame& game, const World::Player& giver, const World::Player& receiver)
{
    GameMSG_S2C_MSG_S2C_PlayPresentShow show;
    show.SenderID = giver.Id();
    show.ReceiverID = receiver.Id();
    show.PresentID = show.PresentCount = 1;
    game.Push(show);
}

// The player must have boarded the yacht before. Resident 4 gives the start through the world; the
// party room's window has to close first and the loading screen after it, so the caller goes on
// only when the ceremony's scene is there.
void HoldCeremony(InGame& game)
{
    constexpr std::size_t kHost = 4;
    game.Resident(kHost).Ask(GameMsg_C2S_PartyStart());
    game.UntilGone("ui_yacht_partyroom");
    game.UntilGone(InGame::kLoadingScreen);
}

void BeginFishing(InGame& game)
{
    World::EnterOnlineCity(game);
    World::Stroll(game);
    // The body is set down at this spot instead of being walked there, because the next touch
    // needs the button for fishing on the screen.
    World::UntilInRoom(game).LocalPlayer()->Body().SetLocalPosition({0, 0, 17.5f});
    game.Touch("ui_fishing_enter/m_btnFish");
    game.Touch("ui_fishing_bait/m_Grid/#2/m_BtnEquip");
    game.Touch("ui_fishing_bait/btnOK");
    game.Until("the cast", [] { return InGame::Sees("ui_fishing_common/m_Obj_Cell"); });
}

void BeginOwnWedding(InGame& game)
{
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    World::Couple& couple = couples.Join(game.Me(), game.Resident(1));
    // The intimacy is raised before Tell, so that the client hears of the couple with the final
    // value before it opens the wedding lobby.
    couple.m_info.m_nIntimacy = 20'000;
    couples.Tell(couple);
    game.Frames(3);
    game.Open(UIFlag::ui_marry_lobby);
    game.Touch("ui_marry_lobby/btnCreateRoom");
    game.Touch("ui_create_marry_room/m_MakeSureBtn");
    game.UntilShown(UIFlag::ui_marry_room);
    game.UntilGone(InGame::kLoadingScreen);
    // The ceremony is begun only when the partner stands at position 1, as a wedding needs both of
    // them in the room.
    game.Until("the partner", [] { return ClientRoom::Singleton().CurrRoomInfo().GetPlayerByPos(1) != nullptr; });
    game.Touch("ui_marry_room/btnBegin");
    game.Until("the ceremony", [] { return AppInterface::GetWeddingSiteModule().IsWedding(); });
    // Gives the loading screen a moment to come up. Without it the next line could find no such
    // screen yet and return too early.
    game.Wait(1);
    game.UntilGone(InGame::kLoadingScreen);
}

/// What one player can ask another who stands in the city, and where that other one sees it.
struct Asking {
    // Either a whole window or a button within one. CloseAgain compares it with window names, so
    // "ui_friend_apply_box" gets its window hidden, while "UI_MessageBox/m_BtnOnlyOK" matches none
    // and relies on the message box being hidden separately.
    const char* m_place;
    // A plain function pointer, so an entry can be a named helper such as PayForTrip or a lambda
    // without captures. Whatever an entry needs has to come through the two parameters.
    void (*m_ask)(InGame& game, World::Player& asker);
    bool m_waitsAfterNo = false; // Whoever has just been told no is not heard with it.
};
// The first three entries open a window that asks for an answer, and these are held back after a
// no. The family invitation, the love letter and the news leave the flag at false and must show
// even then. A new entry needs a place that is seen only while its own message is there, since
// both tests that use the table look for nothing else.
const Asking kAskings[] = {
    {"ui_response_invite", [](InGame& game, World::Player& asker) { InviteToRoom(game, asker, ERoomType::Normal); }, true},
    {"ui_yacht_invitation",
        [](InGame& game, World::Player& asker) {
            GameMsg_S2C_Party_NotifyInviteRole invitation;
            // The asker's own number doubles as the party's, so two askers do not seem to invite
            // to the same party.
            invitation.m_inviteInfo.m_nPartyID = asker.Id();
            invitation.m_inviteInfo.m_nOwnerID = asker.Id();
            game.Push(invitation);
        },
        true},
    {"ui_friend_apply_box",
        [](InGame& game, World::Player& asker) {
            GameMsg_S2C_FriendApplicationForward application;
            application.m_friendInfo.basePlayerInfo = asker.Info();
            game.Push(application);
        },
        true},
    {"m_BtnRecvFamilyApply",
        [](InGame& game, World::Player& asker) {
            GameMsg_S2C_RecvFamilyApplication invitation;
            invitation.m_playerInfo = asker.Info();
            game.Push(invitation);
        }},
    {"m_btnLoveLetter",
        [](InGame& game, World::Player& asker) {
            GameMsg_S2C_ReceiveCoupleRequest letter;
            letter.m_nSenderID = asker.Id();
            letter.m_strConfession = "Dance with me!";
            game.Push(letter);
        }},
    {"UI_MessageBox/m_BtnOnlyOK", &PayForTrip},
};

// Clears the screen between two askings, so that what one has left open neither hides the next nor
// is taken for it. The message box is closed first by its own call; after that the windows on the
// screen are compared by name.
void CloseAgain(std::string_view place)
{
    Modules::UI::UIMessageMgr::HideMessageBoxImmediate();
    for (const UIFlag window : Modules::UI::UIManager::GetAllShowingUI())
        if (place == NameOf(window))
            Modules::UI::UIManager::HideUIWnd(window);
}

} // namespace

TEST_CASE("a blocked player is not heard, whatever he asks, but may send a wedding letter")
{
    InGame game("new");
    World::Player &blocked = game.Resident(0), &other = game.Resident(2);
    PlayerActions::SendMsgAddInBlackList(blocked.Id());
    // The block has to be in force before the first question, so the request gets three frames to
    // go through the world.
    game.Frames(3);
    for (const Asking& asking : kAskings) {
        CAPTURE(asking.m_place);
        asking.m_ask(game, blocked);
        game.Wait(2.5);
        CHECK_FALSE(game.Sees(asking.m_place));
        // The same question from somebody who is not blocked is the counter-check. Without it a
        // misspelt place or a message that never shows anything would pass the check above.
        asking.m_ask(game, other);
        game.Find(asking.m_place);
        CloseAgain(asking.m_place);
    }
    // The same message as the first entry of the table apart from the room type, and from the same
    // blocked player: only the type decides that it gets through.
    InviteToRoom(game, blocked, ERoomType::MarryRoom);
    game.UntilShown(UIFlag::ui_marry_letter);
}

TEST_CASE("whoever has been told no covers the screen no more for a minute, but friends may, and his letters and gifts arrive")
{
    InGame game("new");
    World::Player &asker = game.Resident(0), &lover = game.Resident(1);
    // Says no by hand. The touch needs the window on the screen, so each call also proves that
    // this player's invitation was shown and not held back by an earlier no.
    const auto sayNo = [&](World::Player& player) {
        InviteToRoom(game, player, ERoomType::Normal);
        game.Touch("ui_response_invite/btnCannel");
        game.UntilGone("ui_response_invite");
    };
    sayNo(lover);
    // Join changes only the world's record, and Tell lets the client know. The client has to learn
    // that the two are a couple before the next invitation arrives, or she would still be treated
    // as a stranger.
    game.GetWorld().Get<World::Couples>().Tell(game.GetWorld().Get<World::Couples>().Join(game.Me(), lover));
    game.Frames(3);
    sayNo(lover); // Her first no was for a stranger.
    // The second no in a row to the partner: that this window opens at all shows that a refusal
    // does not silence her.
    sayNo(lover);
    sayNo(asker);
    HoldWedding(game, asker);
    InviteToRoom(game, asker, ERoomType::MarryRoom); // It waits for the end of the minute.
    for (const Asking& asking : kAskings) {
        CAPTURE(asking.m_place);
        asking.m_ask(game, asker);
        game.Wait(2.5);
        // The two values have to differ: an entry with the flag set must not be seen, one without
        // it must be. Six entries at 2.5 seconds each take about 15 seconds, so the whole loop
        // stays within the minute after the no.
        CHECK(game.Sees(asking.m_place) != asking.m_waitsAfterNo);
        CloseAgain(asking.m_place);
    }
    CHECK_FALSE(game.Sees("ui_marry_letter"));
    // About three quarters of the minute are still to come here, so this waits long enough for the
    // rest of it to pass. The letter was delayed and not thrown away.
    game.UntilShown(UIFlag::ui_marry_letter);
}

TEST_CASE("a question that has run out is no refusal, and news waits behind a box for as long as that is open")
{
    InGame game("new");
    World::Player& asker = game.Resident(0);
    InviteToRoom(game, asker, ERoomType::Normal);
    game.UntilShown(UIFlag::ui_response_invite);
    // Nobody touches the window, it closes by itself. The same player's next invitation has to
    // open at once, which it would not after a no.
    game.UntilGone("ui_response_invite");
    InviteToRoom(game, asker, ERoomType::Normal);
    game.UntilShown(UIFlag::ui_response_invite);
    game.UntilGone("ui_response_invite");

    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    PayForTrip(game, asker);
    // The news has to stay hidden for as long as the box is open, so the test waits far longer
    // than news would need to show and then reads the old text again.
    game.Wait(40);
    game.Read("Something else");
    // Both boxes have the same button path. The first touch closes "Something else", the second
    // closes the news that takes its place, and only that one leads on to the travel window.
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.UntilShown(UIFlag::ui_travel_world);
}

TEST_CASE("a wedding letter, news and a request for friendship outlast lost links, and come again until they have been answered")
{
    InGame game("new");
    // The body runs once for each subcase, and this flag carries the choice to the steps further
    // down. In one run the mall and a message box keep everything waiting when the link is lost,
    // in the other the letter is already open.
    bool isBeingRead = false;
    SUBCASE("They wait") {}
    SUBCASE("She reads the first") { isBeingRead = true; }
    if (!isBeingRead)
        game.Open(UIFlag::ui_mall);
    HoldWedding(game, game.Resident(1));
    InviteToRoom(game, game.Resident(1), ERoomType::MarryRoom);
    if (isBeingRead)
        game.UntilShown(UIFlag::ui_marry_letter);
    else
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    // Three messages from three residents are now pending. From here on they are expected one
    // after another, as letter, news and request for friendship, with a lost link before or during
    // each.
    PayForTrip(game, game.Resident(0));
    AskForFriendship(game, game.Resident(2));
    game.Reconnect();
    game.UntilShown(UIFlag::ui_marry_letter);
    game.Reconnect();
    game.UntilShown(UIFlag::ui_marry_letter);
    game.Touch("ui_marry_letter/btnCancel");
    game.Find("UI_MessageBox/m_BtnOnlyOK");
    // The letter has been answered by now, the news has not. So after this the news must come
    // back, and the letter must not.
    game.Reconnect();
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.UntilShown(UIFlag::ui_travel_world);
    game.UntilShown(UIFlag::ui_friend_apply_box);
    game.Reconnect();
    game.UntilShown(UIFlag::ui_friend_apply_box);
    game.Touch("ui_friend_apply_box/okBtn");
    // 63 seconds are more than the minute for which a no holds a player's questions back. Anything
    // that had only been delayed by it would be on the screen by now.
    game.Wait(63);
    CHECK_FALSE(InGame::Sees("ui_marry_letter"));
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOnlyOK"));
}

TEST_CASE("one player may ask for several things")
{
    InGame game("new");
    World::Player& asker = game.Resident(0);
    AskForFriendship(game, asker);
    game.UntilShown(UIFlag::ui_friend_apply_box);
    // Arrives while the box for the friendship is open. It has to wait until that is answered and
    // must not be lost because the same player has two matters pending.
    InviteToRoom(game, asker, ERoomType::Normal, 1);
    game.Touch("ui_friend_apply_box/okBtn");
    game.UntilShown(UIFlag::ui_response_invite);
    // Repeats the invitation that is on the screen, with the same player and the same room. It
    // must not line up as a second one, so nothing may follow when the first has run out.
    InviteToRoom(game, asker, ERoomType::Normal, 1);
    game.UntilGone("ui_response_invite");
    game.Wait(3);
    CHECK_FALSE(InGame::Sees("ui_response_invite"));

    // The earlier invitation has run out and was not refused, so the same room may be offered
    // again.
    InviteToRoom(game, asker, ERoomType::Normal, 1);
    game.UntilShown(UIFlag::ui_response_invite);
    InviteToRoom(game, asker, ERoomType::Normal, 2); // He has moved on.
    game.UntilGone("ui_response_invite");
    // With another room number the old invitation is withdrawn, and the new one opens in its place
    // without waiting for the old one to run out.
    game.UntilShown(UIFlag::ui_response_invite);
}

TEST_CASE("whoever offers another card takes back the one before")
{
    constexpr u32 kFirst = 2, kSecond = 3;
    InGame game("new");
    World::HostRoom(game, 1);
    // The offers below are pushed and the world has not heard of them. A prepared reply lets the
    // client finish its answer all the same.
    game.Answer<GameMsg_C2S_ActionInviteeResponse>(GameMsg_S2C_ActionInviteeResponseRes());
    OfferCard(game, game.Resident(0), kFirst);
    game.Find("UI_MessageBox/m_BtnOK");
    OfferCard(game, game.Resident(0), kSecond);
    // The box for the first card has to close before the touch. Otherwise the touch could accept
    // the card that has been taken back.
    game.UntilGone("UI_MessageBox/m_BtnOK");
    game.Touch("UI_MessageBox/m_BtnOK");
    const auto answers = game.Sent<GameMsg_C2S_ActionInviteeResponse>();
    // One answer in all, for card 3: the offer that was replaced is dropped without telling its
    // sender no.
    REQUIRE(answers.size() == 1);
    CHECK(answers[0].m_nActionID == kSecond);
    CHECK(answers[0].m_bAccept);
}

TEST_CASE("who asks for the friendship waits for the end of the song at the drums")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    World::TakeDancePosition(game, 2);
    game.Touch("ui_japan_dancesetting/diffRoot/1");
    game.Touch("ui_japan_dancesetting/btnOK");
    game.Find("ui_dance_taiko/btnClose");
    GivePresent(game, game.Resident(1), game.Me());
    AskForFriendship(game, game.Resident(5));
    // This account must have a partner already, as the pointer is used unchecked. HoldWedding then
    // keeps that partner and only opens the garden.
    HoldWedding(game, *game.GetWorld().Get<World::Couples>().PartnerOf(game.Me()));
    GameMsg_S2C_NotifyCreateWeddingRoom chapel;
    chapel.m_nRoomID = 77;
    game.Push(chapel);
    // Looks once a second rather than at the end, so that a window that opens between two songs
    // and closes again is noticed as well.
    for (int second = 0; second < 200; ++second) { // The next song has begun by then.
        game.Wait(1);
        REQUIRE_FALSE(InGame::Sees("ui_marry_create_tips"));
        REQUIRE_FALSE(InGame::Sees("ui_friend_apply_box"));
        REQUIRE_FALSE(InGame::Sees("ui_present_gift_done"));
    }
    game.Touch("ui_dance_taiko/btnClose");
    game.Touch("UI_MessageBox/m_BtnOK");
    // The request for friendship comes first although the present was sent before it. After that
    // the present and the call to the wedding are expected, so leaving the drums releases all
    // three.
    game.UntilShown(UIFlag::ui_friend_apply_box);
    game.Touch("ui_friend_apply_box/closeBtn"); // So it also says no to the others who ask.
    game.UntilShown(UIFlag::ui_present_gift_done);
    game.UntilShown(UIFlag::ui_marry_create_tips);
    game.Reconnect();
    game.UntilShown(UIFlag::ui_marry_create_tips);
}

TEST_CASE("nobody asks a bride, a guest of the yacht's ceremony, a jumper, a catcher or an angler")
{
    constexpr u32 kRing = 24001;
    bool isSoonOver = false;
    std::string_view account = "rich";
    // Set by the chosen subcase and called after the login, because the account has to be known
    // before InGame can be built.
    void (*begin)(InGame&) = nullptr;
    SUBCASE("bride")
    {
        account = "new";
        begin = &BeginOwnWedding;
    }
    SUBCASE("guest")
    {
        begin = [](InGame& game) {
            World::BoardYacht(game);
            HoldCeremony(game);
        };
    }
    SUBCASE("player of the yacht's game")
    {
        begin = [](InGame& game) {
            World::BoardYacht(game);
            // The broadcast alone stands for the beginning of the game; no resident has to start
            // one.
            Messenger::Broadcast(ClientParty::str_NotifyPartyGameStart);
        };
    }
    SUBCASE("jumper")
    {
        begin = [](InGame& game) {
            World::VisitBeach(game);
            World::BeginJump(game);
        };
    }
    SUBCASE("catcher")
    {
        begin = [](InGame& game) {
            World::VisitSpiritCity(game);
            World::CatchSpirit(game, eSpiritCatchType::ShootArrow);
        };
    }
    SUBCASE("angler")
    {
        isSoonOver = true;
        begin = &BeginFishing;
    }
    InGame game(account, [](World::Player& me) { me.Wear({kRing}); });
    begin(game);
    AskForFriendship(game, game.Resident(5));
    InviteToRoom(game, game.Resident(3), ERoomType::Normal);
    game.Wait(2.5);
    CHECK_FALSE(InGame::Sees("ui_friend_apply_box"));
    CHECK_FALSE(InGame::Sees("ui_response_invite"));
    if (isSoonOver) // Between two casts he is heard.
        game.UntilShown(UIFlag::ui_friend_apply_box);
    game.Reconnect(); // She is back in the city.
    AskForFriendship(game, game.Resident(6));
    // The kind of window that had to stay away during the activity must open now, so the silence
    // ends with the activity.
    game.UntilShown(UIFlag::ui_friend_apply_box);
}

TEST_CASE("what others ask makes way for a ceremony and comes again, but her own question stays")
{
    InGame game("rich");
    World::BoardYacht(game);
    // The news and her own question both use the message box and the same button. The flag below
    // tells them apart: the news has to be gone during the ceremony, her own question must still
    // be there.
    std::string place = "UI_MessageBox/m_BtnOnlyOK";
    bool isHerOwn = false;
    SUBCASE("a friend's request")
    {
        place = "ui_friend_apply_box";
        AskForFriendship(game, game.Resident(5));
    }
    SUBCASE("news") { PayForTrip(game, game.Resident(5)); }
    SUBCASE("her own")
    {
        isHerOwn = true;
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    }
    game.Find(place);
    HoldCeremony(game);
    game.Wait(2.5);
    CHECK(InGame::Sees(place) == isHerOwn);
    // Announces the end of the ceremony directly instead of playing it through. After that each of
    // the three has to be found, either back again or still open.
    Messenger::Broadcast(Room::PartyRiteCtrl::str_OnPartyRiteOver);
    game.Find(place);
}

TEST_CASE("what others have decided waits for the end of the song, but invitations do not")
{
    InGame game("new");
    World::HostRoom(game, 1);
    World::StartRound(game, eDanceGameMode::Bubble);
    // Eight seconds in, the song is surely running, so the messages below arrive in the middle of
    // it and not while it loads.
    World::UntilSongTime(game, 8);
    GameMSG_S2C_LoveLetterReply no;
    no.m_replyLoveLetter.m_nTargetID = game.Resident(1).Id();
    game.Push(no);
    GameMsg_S2C_NotifydHasBeenSeparated end;
    end.m_strSeparatedBy = game.Resident(2).Name();
    game.Push(end);
    InviteToRoom(game, game.Resident(3), ERoomType::MarryRoom);
    game.Wait(2.5);
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_Content"));
    World::UntilSettlement(game);
    World::LeaveSettlement(game);
    // Two pieces of news have been kept, the refused love letter and the separation. They come one
    // after the other in the same box, so each needs its own touch.
    for (int news = 0; news < 2; ++news)
        game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Wait(3);
    // The invitation that came during the song is gone for good: it neither showed at that time
    // nor follows the news.
    CHECK_FALSE(InGame::Sees("ui_marry_letter"));
}

TEST_CASE("whoever is in the room already is not asked into it, nor into one that its host has left for hers")
{
    InGame game("new");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& room = rooms.Open(ERoomType::Normal, 0, "Hall");
    GameMsg_C2S_InvitePlayer request;
    request.mInviteList = {game.Me().Id()};
    // Both residents stand in the same room and invite through the world, so two invitations to
    // one room are pending. Accepting the first has to settle the second too.
    for (const std::size_t friendly : {0, 3}) {
        rooms.Join(room, game.Resident(friendly));
        REQUIRE(game.Resident(friendly).Ask(request));
        game.Frames(2);
    }
    game.Touch("ui_response_invite/btnOK");
    game.UntilShown(UIFlag::ui_waite_room);
    game.UntilGone(InGame::kLoadingScreen);
    game.Wait(4);
    CHECK_FALSE(InGame::Sees("ui_response_invite"));

    // The number only has to differ from that of her own room, so that the invitation is worth
    // showing. It loses its sense when the inviter himself joins her room.
    InviteToRoom(game, game.Resident(1), ERoomType::Normal, room.m_id + 1);
    game.UntilShown(UIFlag::ui_response_invite);
    rooms.Join(room, game.Resident(1)); // He was invited, too, and has said yes.
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_response_invite"));
}

TEST_CASE("whoever has accepted an invitation to the idols waits for the answer")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Join(rooms.Open(ERoomType::IdolNoticeRoom, 0, "Stage"), game.Resident(0));
    GameMsg_C2S_InvitePlayer request;
    request.mInviteList = {game.Me().Id()};
    REQUIRE(game.Resident(0).Ask(request));
    SceneObject& accept = game.Find("ui_response_invite/btnOK");
    // Delays the answers only after the invitation has arrived. The time between the click and the
    // answer becomes long enough to see the waiting window.
    game.SlowDown({1, 1});
    UIEventListener::Get(accept).m_onClick(&accept); // A finger would wait for the answer.
    game.Frames(10);
    CHECK(Modules::UI::UI_MsgWaitWnd::IsShowing());
    game.UntilShown(UIFlag::ui_waite_room);
    CHECK_FALSE(Modules::UI::UI_MsgWaitWnd::IsShowing());
}

TEST_CASE("whoever ends the game during a song is told at the next login what she has not read, and only once")
{
    InGame game("new");
    World::HostRoom(game, 1);
    World::StartRound(game, eDanceGameMode::Audition);
    World::UntilSongTime(game, 8);
    // Two messages during the song, neither of which has been on the screen when the game ends. So
    // they have to be kept beyond the end of the program.
    for (const std::size_t other : {2, 3}) {
        GameMsg_S2C_NotifydHasBeenSeparated end;
        end.m_strSeparatedBy = game.Resident(other).Name();
        game.Push(end);
    }
    game.Restart("new");
    game.Read(game.Resident(2).Name() + " has broken up");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The first has been closed, the second has not. Only the second may come after this login,
    // and after its own touch the third login must bring nothing.
    game.Restart("new");
    game.Read(game.Resident(3).Name() + " has broken up");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Restart("new");
    game.Wait(4);
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOnlyOK"));
}

TEST_CASE("news that is open at the logout waits for the same player, and whoever logs in next does not read it")
{
    InGame game("new");
    GameMsg_S2C_NotifydHasBeenSeparated end;
    end.m_strSeparatedBy = "Kai";
    game.Push(end);
    game.Find("UI_MessageBox/m_BtnOnlyOK");
    // The four seconds give kept news time to open after the login, so the check for the other
    // account means something.
    const auto logInAs = [&](std::string_view account) {
        game.LogInAgain(account);
        game.Wait(4);
    };
    logInAs("rich");
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOnlyOK"));
    logInAs("new");
    game.Read("Kai has broken up");
}

TEST_CASE("what she is reading when the host starts the round comes again after it")
{
    InGame game("new");
    std::string place = "ui_marry_letter";
    World::HostRoom(game, 1);
    SUBCASE("a letter")
    {
        HoldWedding(game, game.Resident(1));
        InviteToRoom(game, game.Resident(1), ERoomType::MarryRoom, 5);
    }
    SUBCASE("news")
    {
        place = "UI_MessageBox/m_BtnOnlyOK";
        PayForTrip(game, game.Resident(1));
    }
    SUBCASE("a present")
    {
        place = "ui_present_gift_done";
        GivePresent(game, game.Resident(1), game.Me());
    }
    const auto isSeen = [&] { return InGame::Sees(place); };
    // It has to be on the screen before the round begins. A letter that arrives only during a song
    // is dropped, while one that was already open comes back.
    game.Until(place, isSeen);
    World::StartRound(game, eDanceGameMode::Audition);
    World::UntilSettlement(game);
    World::LeaveSettlement(game);
    game.Until(place, isSeen);
}

TEST_CASE("the presents of many givers do not outlast an invitation")
{
    InGame game("new");
    // Five presents to another resident make a row of shows that would keep the screen busy. The
    // invitation has to get its turn before all of them have run.
    for (const std::size_t giver : {0, 1, 2, 3, 4})
        GivePresent(game, game.Resident(giver), game.Resident(7));
    game.UntilShown(UIFlag::ui_present_gift_done);
    InviteToRoom(game, game.Resident(8), ERoomType::Normal);
    game.UntilGone("ui_present_gift_done");
    game.UntilShown(UIFlag::ui_response_invite);
}

TEST_CASE("whoever asks without end is turned down once, and cannot keep the player in the room")
{
    InGame game("new");
    World::HostRoom(game, 2);
    game.Answer<GameMsg_C2S_ActionInviteeResponse>(GameMsg_S2C_ActionInviteeResponseRes());
    // Offers the card about three times a second: wait(1) makes 3 offers and wait(5) makes 15,
    // with 0.33 seconds after each.
    const auto wait = [&](double seconds) {
        for (int times = static_cast<int>(seconds * 3); times > 0; --times) {
            OfferCard(game, game.Resident(0));
            game.Wait(0.33);
        }
    };
    wait(1);
    game.Touch("UI_MessageBox/m_BtnCancel");
    wait(5);
    CHECK_FALSE(game.Reads(" invites you"));
    // Fifteen more offers after the no have opened no box and sent no further answer, so the
    // number stays at one.
    CHECK(game.Sent<GameMsg_C2S_ActionInviteeResponse>().size() == 1);

    game.Touch("ui_waite_room/m_CloseBtn");
    game.ReadKey("IsSureQuitRoom");
    // The question whether to leave the room is her own and uses the message box. The new offer
    // has to wait behind it and shows only after she has cancelled it.
    OfferCard(game, game.Resident(1)); // He may ask, but not in place of that question.
    wait(1);
    game.ReadKey("IsSureQuitRoom");
    game.Touch("UI_MessageBox/m_BtnCancel");
    game.Read(game.Resident(1).Name() + " invites you");
    game.Touch("UI_MessageBox/m_BtnCancel");

    // Together with the waits before, more than a minute has passed since the no to resident 0, so
    // his next offer is shown again.
    game.Wait(60);
    OfferCard(game, game.Resident(0));
    game.Read(game.Resident(0).Name() + " invites you");
}

TEST_CASE("what another scene's loading takes off the screen comes again, but not what she has just answered")
{
    InGame game("new");
    std::string place = "ui_present_gift_done";
    bool hasAnswered = false;
    SUBCASE("a present")
    {
        GivePresent(game, game.Resident(1), game.Me());
        game.UntilShown(UIFlag::ui_present_gift_done);
    }
    SUBCASE("a present that she has closed")
    {
        hasAnswered = true;
        // Closing the present by hand counts as having read it. Unlike in the subcase before, the
        // loading screen must not bring it back.
        GivePresent(game, game.Resident(1), game.Me());
        game.Touch(place + "/m_btnClose");
    }
    SUBCASE("a call to the wedding")
    {
        place = "ui_marry_create_tips";
        hasAnswered = true;
        World::Couples& couples = game.GetWorld().Get<World::Couples>();
        // A call to the wedding needs a couple, so the client is told of one before the call is
        // pushed.
        couples.Tell(couples.Join(game.Me(), game.Resident(1)));
        game.Push(GameMsg_S2C_NotifyCreateWeddingRoom());
        game.Touch(place + "/btnCannel");
    }
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    RoomInviterInfo invitation;
    invitation.m_nRoomId = rooms.Open(ERoomType::Normal, 0, "Hall").m_id;
    rooms.Join(*rooms.Find(invitation.m_nRoomId), game.Resident(0));
    // Enters the room directly and not through an invitation window, so that the change of scene
    // is all that can take the window away.
    GameLogic::GotoInvitersRoom(invitation);
    game.UntilShown(UIFlag::ui_waite_room);
    game.UntilGone(InGame::kLoadingScreen);
    // The run with the unread present ends here, when it has come back. The lines below are for
    // the runs in which she has answered.
    if (!hasAnswered)
        return game.Until(place, [&] { return InGame::Sees(place); });
    game.Wait(4);
    CHECK_FALSE(InGame::Sees(place));
}
