/*
 * Plays the search for a match, its quests and its end through the client's windows, with a world
 * in the same process that answers as the server. Most cases press the buttons of ui_come_across
 * and then wait until the shared ClientCouple holds the new match, quest or state, since an answer
 * needs some frames to arrive. The last two cases skip the search and push a sync message that
 * puts the client straight into a later state. Each case starts its own InGame, and the account it
 * names decides what the player already has.
 */
#include <doctest/doctest.h>

#include "client/core/UIFlag.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/meeting/MeetingJumps.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/places/Town.h"

namespace {

constexpr u32 kWave = 11; // The first quest gives this action card.

// It asks the singleton at each call, so a lambda that polls it sees what the latest message has
// left and needs no capture.
const MeetInfo& Meeting() { return ClientCouple::Singleton().CurrMeetInfo(); }

} // namespace

TEST_CASE("the quests of a meeting lead to a private chat and into a room for two")
{
    InGame game("new");
    game.Open(UIFlag::ui_come_across);
    game.Touch("ui_come_across/startBtn");
    game.Until("a match", [] { return Meeting().HadMatch(); });
    // The quest number is shown out of three; the case goes on until m_nQuestId is 3.
    game.Read("1/3");
    game.Touch("ui_come_across/goBtn"); // It leads to a private chat with the match.
    game.Type("ui_chat/m_InputContent", "Hello!");
    game.Touch("ui_chat/m_BtnSendContent");
    // The same goBtn leads to the chat during the first quest and to the room during the second.
    // The quest must therefore have changed before the button is pressed again.
    game.Until("the next quest", [] { return Meeting().m_nQuestId == 2; });
    game.Touch("ui_chat/m_BtnClose");
    game.Open(UIFlag::ui_come_across);
    game.Touch("ui_come_across/goBtn");
    game.UntilShown(UIFlag::ui_waite_room);
    // The match has to stand in the same room before the action card is played, as that is what
    // the second quest is about.
    CHECK(ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(Meeting().m_nMatchRole));
    GameMsg_C2S_ExecuteAction wave;
    wave.m_nAniCardID = kWave;
    // The action is asked of the world directly in the player's name, without a window. The check
    // holds only if the world accepts it.
    CHECK(game.Me().Ask(wave));
    game.Until("the last quest", [] { return Meeting().m_nQuestId == 3; });
}

TEST_CASE("whoever would meet anybody finds a girl too, if no boy is free")
{
    InGame game("new"); // A girl.
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    World::Player* left = nullptr;
    // Pairs off the boys who are still single. One waits in left until the next comes: of A, B, C
    // and D, A waits, B joins A, C waits and D joins C.
    for (World::Player* boy : game.GetWorld().Residents())
        if (boy->Sex() == Sex_Type::Boy && !couples.Of(*boy)) {
            // The exchange hands over the waiting boy and empties left in one step, so the next
            // single boy starts a new pair.
            if (left)
                couples.Join(*std::exchange(left, nullptr), *boy);
            else
                left = boy;
        }
    // An odd number of single boys would leave one free, and the match below would then prove
    // nothing.
    REQUIRE_FALSE(left);
    game.Open(UIFlag::ui_come_across);
    game.Touch("ui_come_across/startBtn");
    game.Until("a match", [] { return Meeting().HadMatch(); });
}

TEST_CASE("the way from the online city to the room for two leads there")
{
    InGame game("new");
    game.Open(UIFlag::ui_come_across);
    game.Touch("ui_come_across/startBtn");
    game.Until("a match", [] { return Meeting().HadMatch(); });
    World::EnterOnlineCity(game);
    MeetingJumps::EnterMeetRoom();
    // The jump out of the city asks first and goes on only after this button.
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilShown(UIFlag::ui_waite_room);
    CHECK(ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::Meet));
}

TEST_CASE("whoever has a partner is told so when she looks for another")
{
    InGame game("rich");
    game.Open(UIFlag::ui_come_across);
    game.Touch("ui_come_across/startBtn");
    // The account "rich" has a partner from the start. The expected message is given by its key,
    // not by its wording.
    game.ReadKey("210");
}

TEST_CASE("a cancelled search rests, and a refused answer changes nothing")
{
    InGame game("new");
    game.Open(UIFlag::ui_come_across);
    game.Touch("ui_come_across/startBtn");
    game.Find("ui_come_across/cancelMeetBtn");
    // Only the next cancel is refused, with code 200; the second touch below goes through as
    // usual.
    game.RefuseNext<GameMsg_C2S_Meet_Cancel>(200);
    game.Touch("ui_come_across/cancelMeetBtn");
    game.ReadKey("200");
    // The client may leave the searching state only when the server agrees, not when the button is
    // touched.
    CHECK(Meeting().m_nState == EMeetState::EMeetState_Meeting);
    game.Touch("ui_come_across/cancelMeetBtn");
    game.Find("ui_come_across/cdTimer");
    // One second more than a minute, so that the rest is over and the start button has taken the
    // timer's place.
    game.Wait(61);
    game.Find("ui_come_across/startBtn");
    CHECK(game.TextOf("ui_come_across/timesLbl") == "2/3");
}

TEST_CASE("two hearts make a couple, and the window gives way to the celebration")
{
    InGame game("new");
    GameMsg_S2C_Meet_Sync sync;
    sync.meetInfo.m_nState = EMeetState::EMeetState_Selecting;
    sync.meetInfo.m_nMatchRole = game.Resident(11).Id();
    sync.meetInfo.m_strMatchName = "Theo";
    // The sync arrives before the window opens, so the window has to build itself from the stored
    // state and not from a change it hears of.
    game.Push(sync);
    game.Open(UIFlag::ui_come_across);
    CHECK_FALSE(game.Sees("ui_come_across/tipsLbl"));
    game.Push(GameMsg_S2C_Meet_NotifyBeLiked());
    game.ReadKey("对方已对你心心相惜");
    GameMsg_S2C_Meet_NotifyMeetRes outcome;
    outcome.m_nRes = EMeetRes::EMeetRes_BeCouple;
    game.Push(outcome);
    game.UntilShown(UIFlag::ui_come_across_res);
    // Nothing is touched here: the result replaces the meeting window and later closes by itself.
    game.UntilGone("ui_come_across");
    game.UntilGone("ui_come_across_res");
    CHECK_FALSE(Meeting().HadMatch());
}

TEST_CASE("a match that should be over is told of once at most")
{
    InGame game("new");
    GameMsg_S2C_Meet_Sync sync;
    sync.meetInfo.m_nState = EMeetState::EMeetState_Executing;
    sync.meetInfo.m_nMatchRole = game.Resident(1).Id();
    sync.meetInfo.m_strMatchName = "Kai";
    sync.meetInfo.m_nQuestId = 1;
    // Five seconds before the world's present time, so the match has already run out when the
    // client first hears of it.
    sync.meetInfo.m_nEndTime = static_cast<u32>(game.GetWorld().Now() - 5);
    game.Push(sync);
    game.Open(UIFlag::ui_come_across);
    // The same state arrives a second time, now with the window open. A tip after this one would
    // be a repetition.
    game.Push(sync);
    CHECK_FALSE(game.Sees(InGame::kTip));
}
