/*
 * Plays rounds on a stage with simulated residents and reads the dance window's labels, heads and
 * tags. Scores of other dancers arrive as pushed server messages, while combo, love and the own
 * score are mostly broadcast as local events, so each panel is fed the way it listens. Many checks
 * wait first, because ranks, sliders and fading labels follow their data with a delay. Seats count
 * from the local player at 0, with the residents behind in order.
 */
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/hud/UI_Dance.h"
#include "client/dance/hud/panels/UI_CommonDanceCtrl.h"
#include "client/dance/round/RoundEvents.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/settings/ClientSetting.h"
#include "client/social/chat/ChatRecords.h"
#include "tests/client/dance/round/OnStage.h"

namespace {

namespace HudEvents = MessengerEventDef;

// Pushes a score as the server relays it, for any role, the local player included. The round says
// how far that dancer has come, and the panel turns it into a percentage.
void RelayScore(OnStage& game, u32 role, i32 score, u16 round = 1)
{
    GameMsg_S2C_SyncRoundMark mark;
    mark.m_nRoleID = role;
    mark.m_nMark = score;
    mark.m_nRound = round;
    game.Push(mark);
}

} // namespace

TEST_CASE("The score panel ranks the dancers, lets the local player win ties, and closes up after a quitter")
{
    OnStage game(3);
    game.Play();
    // With ten rounds in all, a report from round 5 reads as 50%.
    game.Round().TotalDanceRound = 10;
    const auto rankOf = [&](int seat) { return game.TextOf(Format("m_CommonCtrl/roleHeads{0}/label_Rank", seat)); };
    RelayScore(game, game.Resident(1).Id(), 900, 5);
    RelayScore(game, game.Resident(0).Id(), 400);
    RelayScore(game, game.Me().Id(), 400);
    // Comes after the report of round 5 but carries round 4. The ratio must stay at 50% and not
    // fall back to 40%.
    RelayScore(game, game.Resident(1).Id(), 950, 4);
    game.Wait(5.5);
    // Reads the seats in the expected order of rank: seat 2 leads, the local player in seat 0
    // beats seat 1 at 400 each, and seat 3, without a score, is last.
    CHECK(rankOf(2) + rankOf(0) + rankOf(1) + rankOf(3) == "1234");
    CHECK(game.TextOf("m_CommonCtrl/roleHeads2/lbl_Ratio") == "50%");

    auto& panel = game.Seek("m_CommonCtrl")->Need<Modules::UI::UI_CommonDanceCtrl>();
    panel.onScoreChange(425, 1000); // The own dancer's, as the round counts it.
    panel.RefreshSelfProgressRatio(6);
    // Two labels joined: the score 425 and the ratio 60%, from round 6 of 10.
    CHECK(game.TextOf("m_CommonCtrl/roleHeads0/lbl_Score") + game.TextOf("m_CommonCtrl/roleHeads0/lbl_Ratio") == "42560%");

    game.Quits(game.Resident(1).Id());
    game.Wait(0.5);
    CHECK_FALSE(game.Sees("m_CommonCtrl/roleHeads2"));
    // The heads of seats 0 and 3 end up 96 apart, with seat 1 as the only other one left. No gap
    // remains for the dancer who quit.
    CHECK(game.Seek("m_CommonCtrl/roleHeads0")->LocalPosition() == Vec3(30, 30, 0));
    CHECK(game.Seek("m_CommonCtrl/roleHeads3")->LocalPosition() == Vec3(30, -66, 0));
}

TEST_CASE("Marks, seats and results that fit nobody on the screen are left out, each with a line in the log")
{
    OnStage game(4);
    const u32 fifth = game.Resident(3).Id();
    // Makes the fourth resident a dancer as well. That is five with the local player, one more
    // than there are heads, so seat 4 has nowhere to go.
    game.RoomInfo().GetPlayerById(fifth)->roleRoomType = RoleRoomType::Dancer;
    game.Play();
    CHECK(game.Logged("no head for the seat 4"));
    RelayScore(game, fifth, 700);
    RelayScore(game, 987654, 800);
    CHECK(game.Logged("the role 987654, who is not in the room"));
    // Gives the scores time to show up wrongly before their absence is checked.
    game.Wait(1);
    CHECK_FALSE(game.Reads("700"));
    CHECK_FALSE(game.Reads("800"));

    // Six results come in. The stranger is dropped because the room doesn't know the role, and of
    // the five that remain one finds no row in the settlement.
    game.EndWith({987654, game.Me().Id(), game.Resident(0).Id(), game.Resident(1).Id(), game.Resident(2).Id(), fifth});
    game.Find("ui_settlement/m_GoBackBtn");
    CHECK(game.Logged("result not find roleID: 987654"));
    CHECK(game.Logged("The settlement has 4 rows"));
}

TEST_CASE("The dance window shows the combo, the critical bonus, the star strip and the time that is left")
{
    OnStage game(0);
    Modules::UI::UI_Dance::SetIsShowStarCount(true);
    // Two entries make two marks on the strip, so a third mark must stay hidden.
    game.RoomInfo().starDropList = {{11, 2}, {12, 1}};
    game.Play();
    game.UntilSongTime(10.2f);
    CHECK(game.TextOf("m_SongCDLbl") == "00:30");

    // The argument types have to match the event's listeners, hence the u and f suffixes.
    Messenger::Broadcast(HudEvents::BubbleModeComboAdd, 57u, 1.2f);
    Messenger::Broadcast(HudEvents::BubbleModelChangeComboLvl, 9);
    Messenger::Broadcast(HudEvents::ShowCritAddScores, 3600);
    Messenger::Broadcast(HudEvents::BubbleModeScoreChange, 300, 1000);
    game.Picture("dance_combo");
    CHECK(game.TextOf("combolvlObjs3/lblCombo") == "57");
    CHECK(game.TextOf("combolvlObjs3/lblRate") == "1.2");
    CHECK(game.Reads("+3600"));
    CHECK(game.Sees("dropStarArray0/spStar"));
    CHECK_FALSE(game.Sees("dropStarArray1/spStar"));
    CHECK_FALSE(game.Sees("dropStarArray2"));
    CHECK(game.PlaceOf(*game.Seek("dropStarArray1")).x == doctest::Approx(game.PlaceOf(*game.Seek("ts_StarSlider")).x));

    Messenger::Broadcast(HudEvents::BubbleModeComboStop);
    // The combo and the bonus need a moment to disappear. The combo must then come back at once
    // with the next event, which the last check reads without running a frame.
    game.Wait(1.5);
    CHECK_FALSE(game.Sees("lblCombo"));
    CHECK_FALSE(game.Reads("+3600"));
    Messenger::Broadcast(HudEvents::BubbleModeComboAdd, 57u, 1.2f);
    CHECK(game.Sees("lblCombo"));
}

TEST_CASE("The dance window's buttons keep their settings, fold away and return with a swipe to the right")
{
    OnStage game(0);
    game.Play();
    game.Touch("ui_dance/m_ToggleNpc");
    CHECK_FALSE(ClientSetting::Singleton().IsOpenNpc());

    const bool wasOptimized = ClientSetting::Singleton().IsOpenClothOptimize();
    // The second touch follows too quickly to count. If both counted, the setting would be back at
    // its old value.
    game.Touch("ui_dance/Optimize");
    game.Touch("ui_dance/Optimize");
    CHECK(ClientSetting::Singleton().IsOpenClothOptimize() != wasOptimized);

    // The scene that is switched on during show time must be off again when show time ends.
    game.Round().BeginShowTime();
    game.Touch("ui_dance/m_ToggleScene");
    CHECK(ClientSetting::Singleton().IsOpenScene());
    game.Round().QuitShowTime();
    CHECK_FALSE(ClientSetting::Singleton().IsOpenScene());

    game.Touch("ui_dance/m_btnHideBtnList");
    // A swipe of 40 is too short, and one that runs mostly downwards doesn't count either. The
    // swipe that unfolds the list comes last, since the earlier ones need it folded.
    for (const auto& [swipe, unfolds] : {std::pair(Vec2(40, 0), false), {Vec2(20, -90), false}, {Vec2(70, -10), true}}) {
        game.Drag("ui_dance/m_btnShowBtnList", swipe);
        CHECK(game.Sees("ui_dance/m_btnList") == unfolds);
    }
}

TEST_CASE("A line that comes during the dance marks the chat button until it is touched")
{
    OnStage game(0);
    game.Play();
    GameMsg_S2C_Chat line;
    // A system line leaves the button unmarked. The same text sent privately by another role marks
    // it.
    line.m_nChannel = static_cast<u8>(eChatChannel::System);
    line.m_strText = "Look behind you!";
    game.Push(line);
    CHECK_FALSE(game.Sees("ui_dance/m_newLines"));
    line.m_playerSender.m_nRoleID = 77;
    line.m_nChannel = static_cast<u8>(eChatChannel::Private);
    game.Push(line);
    CHECK(game.Sees("ui_dance/m_newLines"));
    game.Touch("ui_dance/m_ChatBtn");
    CHECK_FALSE(game.Sees("ui_dance/m_newLines"));
}

TEST_CASE("Who drops out while the round loads is not ranked")
{
    OnStage game(2);
    game.Start();
    game.UntilLoaded();
    // Leaves after loading but before the scene opens. The other resident keeps seat 2 and doesn't
    // move up into the empty seat 1.
    game.Quits(game.Resident(0).Id());
    game.OpenScene();
    game.UntilPlaying();
    CHECK(game.Sees("m_CommonCtrl/roleHeads2"));
    CHECK_FALSE(game.Sees("m_CommonCtrl/roleHeads1"));
}

TEST_CASE("Couples with the same love are ranked by their present scores, however often these were relayed")
{
    OnStage game(3);
    game.FormCouples();
    game.Play();
    Lifetime listening;
    std::optional<ERoomTeamColor> leader;
    Messenger::AddListener(ClientRoom::str_UpdateCouplePlayerPos, listening([&](ERoomTeamColor color) { leader = color; }));
    // The relayed marks are totals, not additions. Summed up they would give 600 and beat the
    // other couple's 500, but the present score is 300, so Blue has to lead.
    for (const i32 score : {100, 200, 300})
        RelayScore(game, game.Me().Id(), score);
    RelayScore(game, game.Resident(1).Id(), 500);
    game.Wait(5.5);
    CHECK(leader == ERoomTeamColor::ERoomTeamColor_Blue);
}

TEST_CASE("A couple's camera button waits for show time, and a second touch undoes the first")
{
    OnStage game(3);
    game.FormCouples();
    game.Play();
    // A reference to the live value, so each check reads the camera as it is at that moment.
    const float& view = game.Round().DanceCamera().m_fieldOfView;
    // Before show time neither the first nor the second touch may move the view from 30.
    for (int touch = 0; touch < 2; ++touch) {
        game.Touch("ui_dance/m_ToggleCam");
        CHECK(view == 30);
    }
    game.Round().BeginShowTime();
    game.Touch("ui_dance/m_ToggleCam");
    CHECK(view == 45);
    game.Touch("ui_dance/m_ToggleCam");
    // After the second touch the camera needs frames to leave the fixed view. Only the departure
    // from 45 is checked, as the value it takes is not fixed here.
    game.Frames(2);
    CHECK(view != 45);
    game.Round().QuitShowTime();
    CHECK(view == 30);
}

TEST_CASE("The duet panel crowns the couple with more love and tags a quitter")
{
    OnStage game(3);
    game.FormCouples();
    game.Play();
    // A couple's love is the sum of both partners. The local player's 10 beats one partner's 8,
    // then loses to 8 + 8 = 16.
    Messenger::Broadcast(HudEvents::RefreshSelfLoveValue, 10u, 100u);
    Messenger::Broadcast(HudEvents::RefreshPlayerLoveValue, game.Resident(1).Id(), 8u, 100u);
    CHECK(game.Sees("team1/leadingObj"));
    Messenger::Broadcast(HudEvents::RefreshPlayerLoveValue, game.Resident(2).Id(), 8u, 100u);
    CHECK(game.TextOf("team2/lblHeartValue") == "16");
    CHECK(game.Sees("team2/leadingObj"));
    CHECK_FALSE(game.Sees("team1/leadingObj"));

    game.Quits(game.Resident(2).Id());
    CHECK(game.Sees("team2/rightExitTag"));
    CHECK_FALSE(game.Sees("team2/leftExitTag"));
}

TEST_CASE("Whoever leaves a couple while the round still loads is tagged as soon as the song begins")
{
    OnStage game(3);
    game.FormCouples();
    game.Start();
    // Quits while the round is still loading, so the window has to find out about it when it opens
    // rather than from the event.
    game.Quits(game.Resident(1).Id());
    game.UntilLoaded();
    game.OpenScene();
    game.UntilPlaying();
    CHECK(game.Sees("team2/leftExitTag"));
    CHECK_FALSE(game.Sees("team2/rightExitTag"));
    CHECK_FALSE(game.Sees("team1/leftExitTag"));

    Messenger::Broadcast(ClientRoom::str_NotifyDancingKickPlayer, std::vector{game.Resident(2).Id()});
    CHECK(game.Sees("team2/rightExitTag"));
}

TEST_CASE("The party panel weighs the player's own score against the rival's relayed one")
{
    OnStage game(1);
    // Has to be set before Play, which starts the round with these parameters.
    game.m_param.gameType = eDanceGameType::DanceParty;
    game.Play();
    const UISlider& slider = *Ref(game.Seek("m_TweenSliderScore"))->Get<UISlider>();
    // With no score on either side the slider must rest in the middle.
    Messenger::Broadcast(HudEvents::BubbleModeScoreChange, 0, 1000);
    game.Wait(0.6);
    CHECK(slider.Value() == 0.5f);

    Messenger::Broadcast(HudEvents::BubbleModeScoreChange, 300, 1000);
    RelayScore(game, game.Resident(0).Id(), 100);
    // The server's figure for the local player lags behind and must be ignored: 300 against 100
    // gives 0.75, whereas 250 would give about 0.71.
    RelayScore(game, game.Me().Id(), 250);
    game.Wait(0.6);
    CHECK(slider.Value() == doctest::Approx(0.75));
    CHECK(game.TextOf("rRoleScoreScroll") == "100");
}
