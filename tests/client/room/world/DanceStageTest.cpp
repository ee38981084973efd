/*
 * Puts the player, or a resident, on a dance position of the spirit city or the beach, and follows
 * the idle dance and the drums from the first window to the way back. Two things must agree in the
 * end: the server no longer counts her among the dancers, and the room's own controls are back.
 * Some tests take files away so that a window or a song cannot load; this happens after the place
 * has been entered and before the dance begins.
 */
#include "client/core/UIFlag.h"
#include "client/dance/idle/UI_Japan_DanceSettingWnd.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Rotation.h"
#include "tests/InGame.h"
#include "tests/client/dance/LoseFiles.h"
#include "tests/client/room/activity/Actors.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// The names of the choices below diffRoot: 4 leads to the idle dance, 1 to the drums.
constexpr int kIdle = 4, kEasyDrums = 1;

// Chooses a level and waits until position 2 has a dancer, as an empty position has the role 0.
// Files that are meant to be missing must be taken away before the call, since the dance loads its
// window from here on.
void BeginDance(InGame& game, int level)
{
    World::TakeDancePosition(game, 2);
    game.Touch(Format("ui_japan_dancesetting/diffRoot/{0}", level));
    game.Touch("ui_japan_dancesetting/btnOK");
    game.Until(
        "the position", [] { return ClientWorld::Singleton().GetDancePosRoleID(2) != 0; }, 5);
}

bool IsDancer(InGame& game) { return World::TheSpiritCity(game).IsRoomDancer(game.Me().Id()); }

} // namespace

TEST_CASE("whoever dances without the dance's own window keeps the room's, and gets off the stage")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    SUBCASE("The window of the idle dance is missing")
    {
        LoseFiles({"ui_dance_onhook"});
        BeginDance(game, kIdle);
        game.ReadKey("Window_LoadFailed");
        game.TouchText("Take a break");
    }
    SUBCASE("The drums are missing")
    {
        LoseFiles({"ui_dance_taiko"});
        BeginDance(game, kEasyDrums);
    }
    SUBCASE("The song has no drum notes, and the server refuses to let the player go")
    {
        LoseFiles({"MusicData", "music_data", ".chart"});
        BeginDance(game, kEasyDrums);
        // Closing the box is what asks the server to let her go, so the refusal must be arranged
        // first. She is then still on the stage and has to use the ordinary way out.
        game.RefuseNext<GameMsg_C2S_EnterTaiko>(World::kNotPossible);
        game.Touch("UI_MessageBox/m_BtnOnlyOK");
        game.TouchText("Take a break");
    }
    // The common end of the three subcases: whichever way the dance failed, she must be off the
    // stage and able to walk.
    game.Until(
        "an empty stage", [&] { return !IsDancer(game); }, 20);
    game.Find("ui_spirit/btnClose");
    game.Find("ui_joy_stick/stick");
}

TEST_CASE("the drums hide the room's controls, song after song, until the player stops")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    bool hasBanner = true;
    SUBCASE("With the song's name before it") {}
    SUBCASE("Without the window that shows it") { hasBanner = false; }
    if (!hasBanner)
        LoseFiles({"ui_dress_select"});
    BeginDance(game, kEasyDrums);
    game.Find("ui_dance_taiko/btnClose");
    CHECK_FALSE(InGame::Sees("ui_spirit/btnClose"));
    CHECK_FALSE(InGame::Sees("ui_joy_stick"));

    game.Touch("ui_dance_taiko/m_ChatBtn");
    game.Find("ui_chat/m_InputContent");
    // The reference turns false when its window is destroyed. The next song has therefore begun
    // when the old window is gone and another one is ready, which a comparison of addresses could
    // not tell for certain.
    const Ref<Modules::UI::UIWndBase> first = Modules::UI::UIManager::GetUIWnd(UIFlag::ui_dance_taiko);
    game.Until(
        "the next song",
        [&] {
            const Modules::UI::UIWndBase* next = Modules::UI::UIManager::GetUIWnd(UIFlag::ui_dance_taiko);
            return !first && next && next->ReadyShow() && next->Object().IsActive();
        },
        240);
    game.Picture("drums_below_chat");
    // The new drum window opens while the chat is in use and must not cover its input.
    CHECK(game.Reaches("ui_chat/m_InputContent"));
    game.Touch("ui_chat/m_BtnClose");
    game.UntilGone("ui_chat");
    CHECK_FALSE(InGame::Sees("ui_spirit/btnClose"));
    game.Touch("ui_dance_taiko/btnClose");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Find("ui_spirit/btnClose");
    game.Find("ui_joy_stick/stick");
    CHECK_FALSE(IsDancer(game));
}

TEST_CASE("whoever cannot leave the drums because the network is dead is asked whether to connect again")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    BeginDance(game, kEasyDrums);
    game.Touch("ui_dance_taiko/btnClose");
    // At 60 frames a second this is half a minute without an answer. It is set before the
    // confirmation, whose request is the one that must go unanswered.
    game.m_framesOfSilence = 60 * 30;
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("Custom.35");
}

TEST_CASE("whoever steps onto the stage turns to the audience instead of snapping round")
{
    InGame game("rich");
    const Room::RoomBase& beach = World::VisitBeach(game);
    SceneObject& guest = Guest(game, beach).Body();
    const SceneObject& place = Ref(beach.StageObject()->Child("DancePos"))->ChildAt(1);
    // She starts with her back to the audience, which gives the longest turn and makes a sudden
    // one easy to see.
    guest.SetRotation(LookRotation(-place.Forward()));
    game.Resident(0).Ask(GameMsg_C2S_EnterTaiko(EWorldTourTaikoType::EWorldTourTaikoType_AutoEnter, 1));
    // The smallest agreement between her directions in two successive frames. A half turn in a
    // single frame would give -1; the limit of 0.9 allows about 26 degrees a frame.
    float least = 1;
    for (int frame = 0; frame < 40; ++frame) {
        const Vec3 before = guest.Forward();
        game.Frames(1);
        least = std::min(least, glm::dot(before, guest.Forward()));
    }
    CHECK(least > 0.9f);
    CHECK(glm::dot(guest.Forward(), place.Forward()) > 0.99f);
}

TEST_CASE("the menu of a figure makes way for the drums")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    game.Open(UIFlag::ui_quick_action, {.data = ClientRoom::Singleton().CurrRoomInfo().meInfo});
    Modules::UI::UI_Japan_DanceSettingWnd::CreateUI(2); // As at the end of the way to the stage.
    game.Touch("ui_japan_dancesetting/btnOK");
    game.Find("ui_dance_taiko/btnClose");
    CHECK_FALSE(InGame::Sees("ui_quick_action"));
}
