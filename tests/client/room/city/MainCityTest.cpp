/*
 * Plays the city from its menu state through walking, loading and leaving, and checks the HUD's
 * buttons, locks and red dots. Most cases start a game that already stands in the city; those
 * about loading hand a new city director to QuitDirector and step in before it is ready. Level
 * changes, taps and load events travel as Messenger broadcasts, so some cases send these directly.
 * Refusals and answers of the server are prepared before the act that triggers the request.
 */
#include "client/config/progress/ActivityTables.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/avatar/Player.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/reddots/LittleRedPointWidget.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/city/CityForms.h"
#include "client/room/city/QVMainCityCameraEffect.h"
#include "client/room/city/hud/UI_WorldUpButtonWnd.h"
#include "client/social/couples/meeting/MeetingJumps.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/io/Files.h"
#include "engine/ui/UISprite.h"
#include "tests/InGame.h"
#include "tests/client/unlock/UnlockLevels.h"
#include "world/areas/room/model/Rooms.h"
#include "world/net/GameServer.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

using Modules::UI::UIManager;
using Quovella::Director_QVMainCity;
using Quovella::QVDanceRoot;

namespace {

constexpr u32 kNocturneDress = 58003;

// Tests the character bit in the main camera's layer mask. In the menu state the bit is off, while
// the player's own avatar remains visible on the Special layer.
bool CityShowsCharacters() { return QVDanceRoot::Singleton().MainCamera().m_layers & LayerMask({CameraLayer::Character}); }

} // namespace

TEST_CASE("the city opens in its menu state, and walking restores the camera and follows taps")
{
    InGame game("rich");
    const Ref<Director_QVMainCity> city = Director_QVMainCity::Current();
    const SceneObject& body = *city->Avatar()->gameObject;
    const Quovella::QVCameraController& camera = QVDanceRoot::Singleton().CameraController();
    CHECK(body.Name() == std::to_string(game.Me().Id()));
    CHECK(body.Layer() == static_cast<int>(CameraLayer::Special));
    CHECK(camera.Distance() == 3.5f);
    CHECK_FALSE(CityShowsCharacters());
    // Standing in the menu does not yet take a place in a town room.
    CHECK(game.Sent<GameMsg_C2S_QuickEnterRoom>().empty());
    game.Picture("city-menu");

    const Vec3 goal = body.Position() + Vec3(-1.2f, 0, -1);
    city->SetIsWorldWndOpening(true); // A second blur must not replace the saved view.
    World::Stroll(game);
    // The menu had drawn the camera in to 3.5. Had the second blur saved that view, walking would
    // restore 3.5 and not the default.
    CHECK(camera.Distance() == Quovella::QVCameraController::DefaultDistance);
    CHECK(CityShowsCharacters());
    World::TouchScene(game, QVDanceRoot::Singleton().MainCamera(), goal);
    game.Until(
        "the avatar at the tapped point", [&] { return glm::distance(body.Position(), goal) < 0.3f; }, 5);
    game.Picture("city-walking");

    // The goal is far enough away that she is still walking when Escape brings the menu back. The
    // check below then shows that the menu stops her.
    city->Avatar()->MoveTo(goal + Vec3(-8, 0, 0), true);
    game.Frames(5);
    game.HoldKey("Escape");
    game.Frames(3);
    CHECK(city->IsWorldWndOpening());
    const Vec3 stop = body.Position();
    game.Wait(1);
    CHECK(glm::distance(body.Position(), stop) < 0.01f);
}

TEST_CASE("in the city's menu, her face stays where it is when she puts on wings")
{
    constexpr u32 kWings = 21003;
    InGame game("rich");
    const NewPlayer::Player& self = *Quovella::QVMainCityCameraEffect::SelfPlayer();
    // The height is a share of the screen, so the 0.04 allowed below is four hundredths of its
    // height, whatever its size in pixels.
    const auto heightOnScreen = [&] {
        return QVDanceRoot::Singleton().MainCamera().WorldToViewport(self.BipHead()->Position()).y;
    };
    game.Wait(1);
    const float before = heightOnScreen();
    game.Me().Wear({kWings});
    game.Until(
        "her flight", [&] { return self.IsFly(); }, 5);
    // The camera gets time to follow her after the flight has begun, since her head rises with the
    // wings.
    game.Wait(1.5);
    CHECK(std::abs(heightOnScreen() - before) < 0.04f);
}

TEST_CASE("what reaches the client long after the role is shown in the city when it comes")
{
    constexpr double kPause = 20; // Seconds. The city stands long before.
    // Makes everything that the server sends after the role's creation arrive late. It has to be
    // given to the game's constructor, because the login is over by the time that returns.
    const auto pauseAfterRole = [](World::Player& me) {
        World::GameServer& server = me.GetWorld().Game();
        server.OnSent.Add(server.GetLife()([&server](const Bytes& frame) {
            // The message's type stands in bytes 2 and 3 of the frame, low byte first: 0x34 and
            // 0x12 would give 0x1234.
            if (frame.at(2) + 256 * frame.at(3) == static_cast<int>(GameMsg_S2C_CreateRoleSuc::kType))
                server.Delay(kPause);
        }));
        me.Wear({kNocturneDress});
    };
    InGame game("rich", pauseAfterRole);
    const NewPlayer::Player& avatar = *Director_QVMainCity::Current()->Avatar();
    // The city must already stand without the dress, or the case would not test a late arrival.
    REQUIRE_FALSE(avatar.IsPuton(ItemCloth_3rdType::All, kNocturneDress));
    // New messages are no longer held back, but those already under way keep their delay, so the
    // full pause is waited out.
    game.GetWorld().Game().Delay(0);
    game.Wait(kPause);
    CHECK(avatar.IsPuton(ItemCloth_3rdType::All, kNocturneDress));
    CHECK(avatar.CurrSpirit);
    CHECK(game.Sees("ui_world_chat_ctrl/m_BtnNewMail"));
    game.Picture("late-login");
}

TEST_CASE("whoever taps one of the townspeople stops beside them, and is told where they talk")
{
    InGame game("new");
    World::Stroll(game);
    const SceneObject& body = *Director_QVMainCity::Current()->Avatar()->gameObject;
    const SceneObject& person = QVDanceRoot::Singleton().Object().FindBelow("NpcPos")->ChildAt(0);
    // The ray falls straight down on the person from 5 above, so the hit does not depend on where
    // the camera looks.
    Messenger::Broadcast(MessengerEventDef::RoomOnClickRay, Ray{person.Position() + Vec3(0, 5, 0), Vec3(0, -1, 0)});
    game.Read("Sakura Town");
    // She has to stop between 1.2 and 1.8 away, neither on top of the person nor out of reach.
    game.Until(
        "the avatar beside her", [&] { return std::abs(glm::distance(body.Position(), person.Position()) - 1.5f) < 0.3f; }, 15);
}

TEST_CASE("a city that is left while it loads leaves the next room's camera and avatars alone")
{
    InGame game("rich");
    // Leaving after different numbers of frames interrupts the loading at different steps.
    for (const int frames : {1, 3, 5, 7}) {
        CAPTURE(frames);
        bool hasLoaded = false;
        Own<Director_QVMainCity> city = Director_QVMainCity::CreateMainCity();
        Lifetime life;
        // The listener is added before the director is moved away, as the local pointer no longer
        // owns it afterwards.
        city->OnLoadedEvent.Add(life([&] { hasLoaded = true; }));
        Quovella::Director_Room::Current()->QuitDirector(std::move(city));
        game.Until(
            "the city's director", [] { return Director_QVMainCity::Current() && !Director_QVMainCity::Current()->IsLoaded(); });
        // The wait above ends with the new director in place, which counts as the first frame, so
        // 1 adds none.
        game.Frames(frames - 1);
        World::HostRoom(game);
        // The city may have finished before she left it. What must not happen is that it finishes
        // later, so the two states are compared.
        const bool hadLoaded = hasLoaded;
        game.Wait(1);
        CHECK(hasLoaded == hadLoaded);
        CHECK(CityShowsCharacters());
        CHECK(QVDanceRoot::Singleton().CameraController().CanClick);
        CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_world));
        const std::string name = std::to_string(game.Me().Id());
        // Avatars are named after the player's ID, so one left behind by the city would make this
        // count 2.
        CHECK(std::ranges::count(QVDanceRoot::Singleton().Object().Children(), name, &SceneObject::Name) == 1);
    }
}

TEST_CASE("a refused meeting is told once, and the town that she has left for it takes her back")
{
    InGame game("rich");
    Relation::Singleton().isEnterMeetRoomFromOtherStage = true;
    Director_QVMainCity::IsOffline() = false;
    Quovella::Director_Room::Current()->QuitDirector(Director_QVMainCity::CreateMainCity());
    game.ReadKey("EQuickEnterRoomRes_NoEmptyRoom");
    game.Until("the city", InGame::IsInCity, 10);
    // Entry 0 is the lobby request from the first arrival in the city, and entry 1 is the one for
    // the meeting.
    CHECK(game.Sent<GameMsg_C2S_EnterLobby>().at(1).m_nRoomType == ERoomType::Meet);
    CHECK_FALSE(Relation::Singleton().isEnterMeetRoomFromOtherStage);
    game.Until(
        "her place in the town", [&] { return game.GetWorld().Get<World::Rooms>().Of(game.Me()) != nullptr; }, 3);
}

TEST_CASE("whoever may not leave her room for a meeting is not called away later")
{
    InGame game("rich");
    World::HostRoom(game);
    MeetingJumps::EnterMeetRoom();
    // Confirming the box sends the request to quit, so the refusal has to be in place before the
    // touch.
    game.RefuseNext<GameMsg_C2S_QuitRoom>(static_cast<u32>(EQuitRoomRes::EQuitRoomRes_InDancing));
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("EQuitRoomRes_InDancing");
    // A flag left set would send her to the meeting at her next arrival in the city.
    CHECK_FALSE(Relation::Singleton().isEnterMeetRoomFromOtherStage);
}

TEST_CASE("whoever may not leave the town for the meeting arrives there all the same, and is not called away later")
{
    InGame game("rich");
    Relation::Singleton().isEnterMeetRoomFromOtherStage = true;
    Director_QVMainCity::IsOffline() = false;
    game.RefuseNext<GameMsg_C2S_QuitRoom>(static_cast<u32>(EQuitRoomRes::EQuitRoomRes_InDancing));
    Quovella::Director_Room::Current()->QuitDirector(Director_QVMainCity::CreateMainCity());
    game.ReadKey("EQuitRoomRes_InDancing");
    game.Until(
        "the end of the loading", [] { return Director_QVMainCity::Current()->IsLoaded(); }, 3);
    // The refusal must neither stop the loading nor leave the wish for a meeting behind.
    CHECK_FALSE(Relation::Singleton().isEnterMeetRoomFromOtherStage);
}

TEST_CASE("the HUD locks functions by level, and frees them when the level rises")
{
    using enum eFuncOpenKey;
    InGame game("new");
    // The levels are set here so that the case does not depend on the tables. A level of 999 reads
    // as "Coming soon", while 5 is named as the level to reach.
    for (const auto& [key, level] :
        {std::pair(Rank, 2), {Spirit, 999}, {WishingWell, 2}, {Honor, 2}, {DanceGroup, 4}, {Marray, 5}})
        SetUnlockLevel(key, level);
    FuncOpenManager::Singleton().UIRegisterBtn(WishingWell, InGame::Seek("ui_world_up_button/m_BtnWishingWell"));
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, u16{1}, u16{1});
    CHECK(InGame::TextOf("ui_world/m_btnElfCity/LockIcon") == "Coming soon");
    const auto rankSprite = [] { return InGame::Seek("ui_world/m_btnRank/Icon")->Get<UISprite>()->m_spriteName; };
    CHECK(rankSprite() == "lock2");
    CHECK(InGame::TextOf("ui_world/m_btnLove/LockIcon") == "Opens at Lv.5");
    CHECK(InGame::Sees("ui_world_up_button/m_BtnWishingWell/FunOpenlock"));
    CHECK_FALSE(game.Logged("Unknown func"));
    game.Touch("ui_world/m_btnMoreFunc");
    game.Touch("ui_world/m_btnAchievement"); // It shows no lock, and refuses all the same.
    game.Read("This opens at level 2.");
    game.Picture("city-new-player");

    // The record is changed before the broadcast, so listeners that read it find the same level as
    // the message carries.
    ClientPlayer::Singleton().RoleInfo()->m_nLev = 4;
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, u16{4}, u16{4});
    CHECK(rankSprite() == "rank");
    CHECK(InGame::TextOf("ui_world/m_Label_Level") == "LV.4");
    CHECK_FALSE(InGame::Sees("ui_world/m_btnRace/LockIcon"));
    // At level 4 this function, which needs 5, is still locked. One child shows that the second
    // refresh did not add another lock to the first.
    CHECK(InGame::Seek("ui_world/m_btnLove/LockPos")->ChildCount() == 1);
    CHECK_FALSE(InGame::Sees("ui_world_up_button/m_BtnWishingWell/FunOpenlock"));

    ClientPlayer::Singleton().RoleInfo()->m_nLev = 999;
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshExpHandle);
    CHECK(InGame::TextOf("ui_world/m_Label_Exp") == "Top level");
}

TEST_CASE("a function has its red dot once it is open, and so has the folded menu in which it waits")
{
    InGame game("new");
    HonorTitles::Singleton().SaveNewTitleStatus(1);
    game.Touch("ui_world/m_btnMoreFunc");
    // Adds two truth values: 2 means that both the menu's button and the function's own show a
    // dot, and 0 that neither does.
    const auto countDots = [] {
        return InGame::Sees("ui_world/m_btnMoreFunc/[LittleRedPoint]") +
               InGame::Sees("ui_world/m_btnAchievement/[LittleRedPoint]");
    };
    SetUnlockLevel(eFuncOpenKey::Honor, 1);
    game.Until("the red dots", [&] { return countDots() == 2; });
    // Raising the needed level above the player's locks the function again, and both dots must go
    // although the new title is still unseen.
    SetUnlockLevel(eFuncOpenKey::Honor, 2);
    game.Until("no red dot", [&] { return countDots() == 0; });
}

TEST_CASE("a window that this client lacks is answered with a tip")
{
    InGame game("rich");
    UIManager::Open(UIFlag::ui_fishing);
    game.ReadKey("Room_NotOpenYet");
}

TEST_CASE("the top bar folds, follows the city's state, and opens windows that are scripts")
{
    InGame game("rich");
    game.Touch("ui_world_up_button/m_btnOpenMenu");
    game.UntilGone("ui_world_up_button/m_btnSevenLogin");
    game.Touch("ui_world_up_button/m_btnOpenMenu");
    game.Touch("ui_world_up_button/m_btnSevenLogin");
    game.UntilShown(UIFlag::ui_seven_days_of_battle);
    game.Touch("ui_seven_days_of_battle/Btn_Close");

    game.Touch("ui_world_up_button/m_BtnActivity");
    game.Read("Treasure hunt");
    // The stage is switched off while the full window covers it, and has to be on again once the
    // window is left.
    CHECK_FALSE(QVDanceRoot::Singleton().Object().IsActive());
    game.Picture("city-events");
    game.Touch("Back");
    game.Until(
        "the town", [] { return QVDanceRoot::Singleton().Object().IsActive(); }, 2);

    World::Stroll(game);
    CHECK_FALSE(InGame::Sees("ui_world_up_button/m_btnOpenMenu"));
    CHECK_FALSE(InGame::Sees("ui_world_up_button/m_btnSevenLogin"));
    CHECK(InGame::Reaches("ui_world_up_button/m_BtnShop"));
}

TEST_CASE("the HUD's buttons open their windows, and the city is as before when those close")
{
    InGame game("richboy");
    const std::pair<const char*, UIFlag> buttons[] = {
        {"ui_world/m_btnBag", UIFlag::ui_bag},
        {"ui_world/m_btnSocity", UIFlag::ui_society},
        {"ui_world/m_btnDancingHall", UIFlag::ui_select_room},
        {"ui_world_up_button/m_BtnShop", UIFlag::ui_mall},
        {"ui_world/m_btnPinchFace", UIFlag::ui_pinch_face},
        {"ui_world/m_btnDrawColor", UIFlag::ui_magic_shop},
    };
    for (const auto& [button, window] : buttons) {
        CAPTURE(window);
        // Some buttons wait in the folded menu. It is touched only when the button is out of
        // sight, since another touch could fold it again.
        if (!InGame::Sees(button))
            game.Touch("ui_world/m_btnMoreFunc");
        game.Touch(button);
        game.UntilShown(window);
        UIManager::HideUIWnd(window);
        game.Find("ui_world/m_btnDancingHall");
        CHECK(QVDanceRoot::Singleton().Object().IsActive());
        CHECK_FALSE(CityShowsCharacters());
    }
    game.Picture("city-boy");
}

TEST_CASE("the idol road's exchange is worth a reminder while it is open, ticked, affordable and below its limit")
{
    InGame game("rich");
    const auto& bar = *UIManager::GetUIWnd<Modules::UI::UI_WorldUpButtonWnd>(UIFlag::ui_world_up_button);
    const Item_t_activity_exchange& offer = *Config_t_activity_exchange::Singleton().GetItemsByActivityType(51).at(0);
    game.Me().Give(offer.Material().m_nItemID, offer.Material().m_nCount);
    game.Frames(2);
    // She can afford the exchange by now, but has not ticked it, so there is no reminder yet.
    CHECK_FALSE(bar.CheckFestivalNeedShowRedLittlePoint());
    Preferences::SetInt(offer.PreferencesKey(), 1);
    CHECK(bar.CheckFestivalNeedShowRedLittlePoint());

    REQUIRE(offer.f_LimitNum > 0);
    GameMsg_S2C_Activity_GetActivityExchangeInfoRes usedUp;
    usedUp.m_exchange.m_nActivityId = 51;
    // Records as many exchanges as the limit allows, which is why a limit above zero is required
    // first.
    usedUp.m_exchange.m_mapRecord.Set(static_cast<u16>(offer.f_ID), static_cast<u8>(offer.f_LimitNum));
    game.Answer<GameMsg_C2S_Activity_GetActivityExchangeInfo>(usedUp);
    game.Answer<GameMsg_C2S_GetItemRecyle>(GameMsg_S2C_GetItemRecyleRes());
    // Only the festival's button stays active, and the grid is then laid out anew so that the
    // button can be touched.
    for (SceneObject* button : InGame::Seek("ui_world_up_button/m_UpBtnRootGrid")->Children())
        button->SetActive(button->Name() == "m_BtnIdolActivity");
    InGame::Seek("ui_world_up_button/m_UpBtnRootGrid")->Get<UIGrid>()->Reposition();
    game.Touch("ui_world_up_button/m_BtnIdolActivity");
    game.Frames(3);
    CHECK(game.Sent<GameMsg_C2S_GetItemRecyle>().size() == 1);
    // The tick and the material are still there, so the reminder can have gone only because the
    // limit is used up.
    CHECK_FALSE(bar.CheckFestivalNeedShowRedLittlePoint());
}

TEST_CASE("the buttons of the star avenue and of the idols' festival go when these close")
{
    InGame game("rich");
    const char* const buttons[] = {"ui_world_up_button/m_BtnStarLight", "ui_world_up_button/m_BtnIdolActivity"};
    // Counts the buttons that can be found at all, as Seek gives null for one that is missing.
    const auto shown = [&] { return std::ranges::count_if(buttons, [](const char* path) { return InGame::Seek(path); }); };
    game.Wait(3); // The activities are looked through every two seconds.
    CHECK(shown() == 2);
    constexpr i64 kNextCentury = 4102500000; // No activity lasts as long.
    ServerClock::SetSavedServerTime(kNextCentury);
    game.Wait(3);
    CHECK(shown() == 0);
}

TEST_CASE("an error while the city is built leads back to the login, and does not leave the loading screen for ever")
{
    InGame game("new");
    Lifetime listening;
    // The exception is thrown from inside the broadcast that ends the building of the world's
    // windows, so it strikes in the middle of the loading.
    Messenger::AddListener(
        MessengerEventDef::LoadWorldUIComplete, listening([] { throw std::runtime_error("a row is too short"); }));
    Quovella::Director_Room::Current()->QuitDirector(Quovella::Director_QVMainCity::CreateMainCity());
    game.ReadKey("Stage_LoadFailed");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.UntilShown(UIFlag::ui_login);
    CHECK_FALSE(InGame::Sees(InGame::kLoadingScreen));
}
