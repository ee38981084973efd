/*
 * Follows the idle dance from the settings window, through the request for a stage position, to
 * the window shown while dancing. The simulated server can stay silent or answer late, which tests
 * how the request times out and how a late grant is undone. Most cases visit the beach first,
 * because the position belongs to its stage; the coin test only sets the room's type and opens the
 * window directly.
 */
#include "client/config/dance/MusicTables.h"
#include "client/dance/idle/UI_DanceOnHook.h"
#include "client/dance/idle/UI_Japan_DanceSettingWnd.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/RoomModel.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("the idle dance counts the coin of the room's kind")
{
    // An ordinary room has no daily limit to count towards and shows 0/0. The other two kinds show
    // their own coin out of 120.
    const struct {
        CreateRoomType m_room;
        const char* m_count;
        const char* m_rate;
    } cases[] = {
        {CreateRoomType::Normal, "0/0", "Dance to earn coins"},
        {CreateRoomType::Japan, "25/120", "2 sakura coins a minute"},
        {CreateRoomType::Hawaii, "7/120", "2 rainbow coins a minute"},
    };
    InGame game("rich");
    for (const auto& each : cases) {
        // Set before the window is created, so that it opens for this kind of room.
        World::RoomModel().roomType = each.m_room;
        Modules::UI::UI_DanceOnHook::CreateUI(nullptr);
        game.Find("ui_dance_onhook/btnClose");
        // Carries both coins every time, with different amounts. A window that picked the wrong
        // one would show 7 in place of 25 or the reverse.
        GameMsg_S2C_WorldTour_UpdateSoulRes today;
        today.m_nCurSakura = 25;
        today.m_nCurRainBow = 7;
        game.Push(today);
        CHECK(InGame::TextOf("ui_dance_onhook/lblLimitUp") == each.m_count);
        CHECK(InGame::TextOf("ui_dance_onhook/lblAddValue") == each.m_rate);
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_dance_onhook);
        // The old window has to be gone before the next case, or Find could come upon it instead
        // of the new one.
        game.UntilGone("ui_dance_onhook");
    }
}

TEST_CASE("the idle dance's buttons switch the clothes, hide the interface, open the chat and end the dance")
{
    InGame game("rich");
    Room::RoomHawaii& beach = World::VisitBeach(game);
    World::DanceOnStage(game, 2);
    const bool wasOptimized = ClientSetting::Singleton().IsOpenClothOptimize();
    game.Touch("ui_dance_onhook/Optimize");
    game.Touch("ui_dance_onhook/Optimize"); // It comes too soon to count.
    CHECK(ClientSetting::Singleton().IsOpenClothOptimize() != wasOptimized);
    CHECK_FALSE(InGame::Sees("ui_hawaii/btnClose"));

    const SceneObject& button = game.Find("ui_dance_onhook/btnHide");
    // Remembers the height because hiding slides the button down. A touch in the room, here on the
    // player's own body, brings it back up.
    const float shownAt = button.Position().y;
    game.Touch("ui_dance_onhook/btnHide");
    game.Wait(0.5);
    CHECK(button.Position().y < shownAt);
    World::TouchInRoom(game, beach.LocalPlayer()->Body().Position());
    game.Wait(0.5);
    CHECK(button.Position().y == doctest::Approx(shownAt));

    game.Touch("ui_dance_onhook/btnChat");
    game.UntilShown(UIFlag::ui_chat);
    // Puts the chat away before the stage is left through the idle dance's own window.
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_chat);
    World::LeaveStage(game);
    CHECK_FALSE(beach.IsRoomDancer(game.Me().Id()));
}

TEST_CASE("a request for a dance position that gets no answer gives up within ten seconds")
{
    InGame game("rich");
    World::VisitBeach(game);
    // The simulated server swallows the request, so only the client's own time limit can end the
    // wait.
    game.GetWorld().Ignore<GameMsg_C2S_EnterTaiko>();
    Modules::UI::UI_Japan_DanceSettingWnd::CreateUI(6);
    game.Touch("ui_japan_dancesetting/btnOK");
    // Just past the ten seconds. By then a tip has to be up and the mask that blocks the screen
    // gone.
    game.Wait(10.5);
    CHECK(game.Sees(game.kTip));
    CHECK_FALSE(game.Sees(game.kWaitMask));
}

TEST_CASE("a dance position that is granted too late is given back, so that the stage stays open to the player")
{
    InGame game("rich");
    World::VisitBeach(game);
    // Twelve seconds at 30 frames a second, longer than the client waits. The grant therefore
    // arrives after the request has been given up, and the 14 seconds below cover its arrival.
    game.m_framesOfSilence = 12 * 30;
    Modules::UI::UI_Japan_DanceSettingWnd::CreateUI(6);
    game.Touch("ui_japan_dancesetting/btnOK");
    game.Wait(14);
    // The first message asks for the position and the second gives it back. Without the second the
    // server would still count the player as on stage.
    CHECK(game.Sent<GameMsg_C2S_EnterTaiko>().size() == 2);
    // Waits for the tip to leave the screen before the windows are used again.
    game.UntilGone("UI_MessageTips/m_Conent");
    // Position 2 can be taken only if the late grant of position 6 has really been undone.
    World::DanceOnStage(game, 2);
}

TEST_CASE("the dance settings ask for the position, and only the fourth choice dances idly")
{
    InGame game("rich");
    World::VisitBeach(game);
    Lifetime listening;
    std::optional<std::pair<u8, bool>> begun;
    Messenger::AddListener(ClientWorld::Str_BeginTaikoDance, listening([&](u8 pos, bool isIdle) { begun = {pos, isIdle}; }));
    // Compares the last choice with its neighbour: both begin a dance at position 6, but only 4
    // begins an idle one.
    for (const int level : {3, 4}) {
        // Cleared for each choice, so that an event left from the first pass can't satisfy the
        // second.
        begun.reset();
        Modules::UI::UI_Japan_DanceSettingWnd::CreateUI(6);
        game.Touch(Format("ui_japan_dancesetting/diffRoot/{0}", level));
        game.Touch("ui_japan_dancesetting/btnOK");
        game.UntilGone("ui_japan_dancesetting");
        REQUIRE(begun.has_value());
        CHECK(begun->first == 6);
        CHECK(begun->second == (level == 4));
        const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
        CHECK(static_cast<int>(room.chooseGameLevel) == level);
        // The chosen song has to be one of those for place 1, the kind the drum tests look up too.
        CHECK(Config_t_music::Singleton().GetConfigById(room.chooseSongId)->f_Place == 1);
        // Gives the position back, as the next pass asks for the same one.
        ClientWorld::Singleton().SendMsgEndTaikoDance();
        game.Frames(5);
    }
}
