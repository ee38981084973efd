/*
 * Checks what the player's level lets through: buttons, red dots and jumps to windows or places.
 * Most cases fix the unlock level in the loaded table or start with a new player, act through the
 * same calls as the interface, and then read the tip, the log or the state of a window. Levels
 * rise through a pushed server message, so that whatever listens for the change is told of it.
 */
#include <doctest/doctest.h>

#include "client/config/progress/QuestTables.h"
#include "client/jumps/CommonFunJump.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/meeting/MeetingJumps.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UIWidget.h"
#include "tests/InGame.h"
#include "tests/client/unlock/UnlockLevels.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/places/RoomModel.h"

namespace {

// The name holds only once a case has called SetUnlockLevel with 3, which needs a running game
// because the tables must be loaded.
constexpr eFuncOpenKey kOpensAtThree = eFuncOpenKey::Spirit;

void RiseTo(InGame& game, u16 level)
{
    GameMsg_S2C_RefreshAttrChange change;
    change.level = level;
    game.Push(change);
}

} // namespace

TEST_CASE("a locked button shows the tip, and gets its handler back with the level")
{
    InGame game;
    SetUnlockLevel(kOpensAtThree, 3);
    SceneObject &button = SceneObject::Create("button"), &mute = SceneObject::Create("without a handler");
    int clicks = 0;
    UIEventListener::Get(button).m_onClick.Set(button.GetLife()([&] { ++clicks; }));
    // The button is registered twice on purpose: the second time must neither add another child
    // nor take the tip for the handler to be given back. The other object has no handler to put
    // aside at all.
    for (SceneObject* locked : {&button, &button, &mute})
        FuncOpenManager::Singleton().UIRegisterBtn(kOpensAtThree, locked);
    CHECK(button.ChildCount() == 1);

    UIEventListener::Get(button).m_onClick(&button);
    game.Read("Reach level 3");
    // Level 2 is still one short of 3, so the next click must not reach the counter.
    RiseTo(game, 2);
    UIEventListener::Get(button).m_onClick(&button);
    CHECK(clicks == 0);

    RiseTo(game, 3);
    UIEventListener::Get(button).m_onClick(&button);
    CHECK(clicks == 1);
    // Opening the function also removes what the registration had added to both objects.
    CHECK(button.ChildCount() + mute.ChildCount() == 0);
}

TEST_CASE("a red dot needs an open function and a registered condition that holds")
{
    InGame game;
    SetUnlockLevel(kOpensAtThree, 3);
    struct Cell : ILittleRedPointable {
        LittleRedPoint* m_dot = nullptr;
        std::vector<ILittleRedPoint*> GetLittleRedPoint() override { return {m_dot}; }
    } cell;
    UIWidget& icon = SceneObject::Create("icon").Add<UIWidget>();
    int asked = 0;
    // The condition counts its calls, so the test can tell "not asked" from "asked and refused".
    cell.m_dot =
        LittleRedPoint::Create(kOpensAtThree, icon, [&] { return ++asked, LittleRedPointHelper::ShowRedPoint_Spirit(); });
    REQUIRE(cell.m_dot);
    LittleRedPointManager::Singleton().Register(&cell);
    game.Wait(1);
    // While the function is locked the condition is not even evaluated.
    CHECK(asked == 0);

    RiseTo(game, 3);
    game.Wait(1);
    // The level is now enough, but the condition itself does not hold yet.
    CHECK_FALSE(cell.m_dot->Widget().IsShow());
    game.Me().Give(27001, 30); // So many chips summon a spirit.
    game.Wait(1);
    CHECK(cell.m_dot->Widget().IsShow());

    Destroy(&icon.Object());
    // The count is set back only after this frame, so that a last call during the destruction is
    // not held against the dot.
    game.Frames(1);
    asked = 0;
    game.Wait(1);
    CHECK(asked == 0);
}

TEST_CASE("a jump opens its window, and one that leads nowhere says so")
{
    InGame game;
    QVFuncJumpHelper::Jump(QVFuncJumpHelper::GetJumpType(48));
    QVFuncJumpHelper::Jump(QVFuncJumpHelper::GetJumpType(47)); // The scripts lack its window.
    // This must be checked before the next jump, which does write such a line.
    CHECK_FALSE(game.Logged("Jump func"));
    // The cast picks the overload that takes a quest's event instead of a jump type.
    QVFuncJumpHelper::Jump(static_cast<EQuest_Complete_Type>(43));
    CHECK(game.Logged("Jump func is not implement: WndIdolNotice"));
    CommonFunJump::FunWndSkip(23);
    CHECK(game.Logged("ScriptGUIManager.FunWndSkip"));

    QVFuncJumpHelper::Jump(QVFuncJumpHelper::GetJumpType(21));
    // The window is still loading right after the jump, so it is asked for as caching, not as
    // showing.
    CHECK(Modules::UI::UIManager::IsUICaching(UIFlag::ui_chat));
}

TEST_CASE("no door leads into a function that the player's level has not opened yet")
{
    using enum UIFlag;
    using Jump = QVFuncJumpType;
    // One way into a locked function: the name that the tip must contain, the action that tries
    // the way, and the window that must stay shut. Where the window is left at none, the tip is
    // the main evidence.
    struct Door {
        std::string_view m_function;
        std::function<void(InGame&)> m_go;
        UIFlag m_window = none;
    };
    const Door kDoors[] = {
        {"Starlight Theatre", [](InGame&) { QVFuncJumpHelper::Jump(Jump::WndStarlightTheatre); }, ui_starlight_theatre},
        {"Spirits", [](InGame&) { QVFuncJumpHelper::Jump(Jump::RoomSpiritCity); }},
        {"Star Signs", [](InGame&) { QVFuncJumpHelper::Jump(Jump::WndStarDanceLobbyRoom); }, ui_select_room},
        {"Star Signs", [](InGame&) { QVFuncJumpHelper::Jump(Jump::WndConstellation); }, ui_constellation},
        {"Weddings",
            [](InGame& game) {
                // The page needs a couple before it has a ring to touch, so the world joins the
                // player with a resident and the client is told of it.
                GameMSG_S2C_PushCoupleInfo lovers;
                lovers.m_haveCouple = true;
                lovers.m_coupleInfo = game.GetWorld().Get<World::Couples>().Join(game.Me(), game.Resident(1)).m_info;
                game.Push(lovers);
                QVFuncJumpHelper::Jump(Jump::WndPersonalInfoCouple);
                game.Touch("ui_personal_info_new/m_addRing");
            },
            ui_marry_lobby},
        {"Ranked challenge",
            [](InGame& game) {
                game.Open(ui_bulim_gather);
                game.Touch("ui_bulim_gather/mainItemArray1");
            }},
    };
    for (const Door& door : kDoors) {
        CAPTURE(door.m_function);
        // Each door gets a new game, so no tip or window is left over from the door before.
        InGame game("new");
        door.m_go(game);
        game.Read("to unlock " + std::string(door.m_function));
        game.Wait(1);
        CHECK_FALSE(Modules::UI::UIManager::IsUIShowing(door.m_window));
        // Meant for the ranked challenge, whose match button would show if the touch had got
        // through; for the other doors it holds as well.
        CHECK_FALSE(InGame::Sees("ui_bulim_gather/matchBtn"));
    }
}

TEST_CASE("each quest with a button leads somewhere")
{
    InGame game;
    for (const Item_t_quest& quest : Config_t_quest::Singleton().Array) {
        CAPTURE(quest.f_TaskId);
        // A quest whose f_JumpPanel is 0 has no button and may lack a jump; for the others the
        // event number must lead to one.
        CHECK((quest.f_JumpPanel == 0 ||
               QVFuncJumpHelper::GetJumpType(static_cast<EQuest_Complete_Type>(quest.f_Event)) != QVFuncJumpType::None));
    }
}

TEST_CASE("the way to the meeting room asks before leaving another room")
{
    InGame game;
    // Set by hand, so that the jump finds the player in a room without visiting one.
    World::RoomModel().isInRoom = true;
    MeetingJumps::MeetQuestJumpFun(MeetQuestJump::TogetherDance);
    game.Read("go to the meeting room?");
    CHECK_FALSE(Relation::Singleton().isEnterMeetRoomFromOtherStage);
    game.TouchText("OK");
    CHECK(Relation::Singleton().isEnterMeetRoomFromOtherStage);
}

TEST_CASE("the jump to the baby tells the first thing that is lacking")
{
    InGame game;
    SetUnlockLevel(eFuncOpenKey::Baby, 3);
    QVFuncJumpHelper::Jump(QVFuncJumpType::WndBabyGame);
    // Waiting for some text matters: an empty tip would lack the word "partner" too, and the next
    // check would prove nothing.
    game.Until("the tip", [&] { return !game.TextOf(game.kTip).empty(); });
    CHECK(game.TextOf(game.kTip).find("partner") == std::string::npos);
    // The level is written straight into the role, which removes the first obstacle and leaves the
    // missing partner as the next.
    ClientPlayer::Singleton().m_RoleInfo->m_nLev = static_cast<u16>(FuncOpenManager::GetOpenLevel(eFuncOpenKey::Baby));
    QVFuncJumpHelper::Jump(QVFuncJumpType::WndBabyGame);
    game.ReadKey("您单身,无法使用宝宝功能!");
}
