/*
 * Brings the player back to the city, and to the spirits' city after the dances that start there.
 * Both city loads are coroutines built on two shared steps: ClearWorldScreens takes down the old
 * windows and map, then OpenWorldScreens opens the world window and waits until loading has
 * finished. LoadWorldUIAsync adds the login wait, a pending meet room, the completion event and
 * the greeting, while the way from a dance only repeats the level afterwards. The progress climbs
 * through 50, 60, 80 and 100 across the two steps, so their order matters.
 */
#include "client/app/login/ClientLogin.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/songs/BGMModule.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/map/WorldMapController.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomParam.h"
#include "client/settings/ClientSetting.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/ui/windows/UIManager.h"

// ---- The city's screens, which only scripts rebuild

namespace {

void ShowWorldProgress(float rate) { Modules::UI::UIMessageMgr::ShowLoadingWnd(rate, true); }

/// Raises the loading screen, closes all windows and loads the map anew if it is wanted.
Task<> ClearWorldScreens(bool isLoadWorldMap)
{
    ShowWorldProgress(50);
    // A frame passes here so that the loading screen can be drawn before the windows beneath it
    // go.
    co_await NextFrame();
    Modules::UI::UIManager::CleanAllWnd();
    AppInterface::GetGUIModule().DestroyWorldMap();
    co_await NextFrame();
    if (isLoadWorldMap) {
        // The map reports its end through a callback, and the flag turns that into something the
        // coroutine can wait for. The callback writes to a local, so it is bound to a Lifetime of
        // the same block.
        Lifetime loading;
        bool wasLoadWorldMapFinish = false;
        AppInterface::GetGUIModule().WorldMapCtrl().LoadModel(loading([&] { wasLoadWorldMapFinish = true; }));
        co_await Until([&] { return wasLoadWorldMapFinish; });
        AppInterface::GetBGMModule().GetBGM().SetActive(true);
    }
    ShowWorldProgress(60);
}

/// Opens the city's window, runs the callback and ends when the loading screen has gone.
Task<> OpenWorldScreens(Callback<> onLoaded)
{
    Lifetime loading;
    bool wasLoadingFinish = false;
    // The listener must be in place before the window opens and before 100 is shown. An event sent
    // earlier would be missed, and the wait below would not end.
    Messenger::AddListener(MessengerEventDef::FinishLoading, loading([&] { wasLoadingFinish = true; }));
    co_await Modules::UI::UIManager::OpenAsync(UIFlag::ui_world);
    ShowWorldProgress(80);
    onLoaded();
    ShowWorldProgress(100);
    co_await Until([&] { return wasLoadingFinish; });
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, true);
}

// Sends the stored levels once more without changing them, so that windows opened since the last
// broadcast receive them too.
void AnnounceLevelAgain()
{
    const ClientPlayer& self = ClientPlayer::Singleton();
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, self.OriginLevel, self.NowLevel);
}

Task<> LoadWorldUIAsyncFromDance(bool isLoadWorldMap, Callback<> onLoaded)
{
    co_await ClearWorldScreens(isLoadWorldMap);
    co_await OpenWorldScreens(onLoaded);
    AnnounceLevelAgain();
}

Task<> EnterMeetRoom() { co_await GameLogic::CheckEntryMeetRoom(); }

} // namespace

/* static */ void GameLogic::LoadWorldUIFromDance(bool isLoadWorldMap, Callback<> onLoaded)
{
    ClientPlayer::Singleton().GetLife().Run(LoadWorldUIAsyncFromDance(isLoadWorldMap, std::move(onLoaded)), TaskHost::UI);
}

/* static */ Task<> GameLogic::LoadWorldUIAsync(bool isLoadWorldMap)
{
    co_await ClearWorldScreens(isLoadWorldMap);
    Modules::UI::UIManager::CleanLuaWnd();
    // Until the login is complete the progress stays at 60 and the world window is not opened.
    co_await Until([] { return ClientLogin::Singleton().IsLogined(); });
    // The meet room gets a task of its own, because waiting for its answer here would hold the
    // progress at 80.
    const Callback<> enterMeetRoom = [] { ClientPlayer::Singleton().GetLife().Run(EnterMeetRoom()); };
    co_await OpenWorldScreens(enterMeetRoom);
    Quovella::ReturnToIdols();
    Messenger::Broadcast(MessengerEventDef::LoadWorldUIComplete);
    ClientDanceRegiment::Singleton().ShowKickedOutTips();
    AnnounceLevelAgain();
    GreetPlayer();
}

// ---- The arrival in the city

/* static */ Task<bool> GameLogic::CheckEntryMeetRoom()
{
    // This is a reference to the shared flag, not a copy. Either answer clears it, which ends the
    // wait below, and only the success also sets isAdmitted.
    bool& isWanted = Relation::Singleton().isEnterMeetRoomFromOtherStage;
    if (!isWanted)
        co_return false;
    Lifetime asking;
    bool isAdmitted = false;
    Messenger::AddListener(ClientRoom::str_CallbackQuickEnterRoomFail, asking([&](EQuickEnterRoomRes result) {
        isWanted = false;
        Modules::UI::TellResult(TextOf(result), Modules::UI::Tell::Box);
    }));
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, asking([&] {
        isWanted = false;
        isAdmitted = true;
    }));
    Quovella::Director_Room::Current()->QuitRoom([] { // The town is one, too.
        // Both messages are sent from the callback of QuitRoom, the lobby first, so that the quick
        // entry is asked for from the lobby of meet rooms.
        ClientRoom::Singleton().SendMsgEnterLobby(CreateRoomType::Meet);
        ClientRoom::Singleton().SendMsgQuickEnterRoom();
    });
    co_await Until([&] { return !isWanted; });
    co_return isAdmitted;
}

/* static */ void GameLogic::GreetPlayer()
{
    ClientVIP::Singleton().TryOpenDailyRewardWnd();
    ShowNewFlushUI();
    // This is cleared last because ShowNewFlushUI reads it. The first greeting can register the
    // news window, and later ones skip it while the flag stays false.
    ClientPlayer::Singleton().IsFirstEnterWorldMap = false;
}

/* static */ void GameLogic::ShowNewFlushUI()
{
    if (!NoviceGuide::IsRunning() && ClientPlayer::Singleton().IsFirstEnterWorldMap &&
        ClientSetting::Singleton().IsOpenNewFlash())
        PopWndQueue::Singleton().RegisterGreeting(UIFlag::ui_newflash, UIFlag::none);
}

// ---- The return to the spirits' city

namespace {

// The extend value reaches the room inside its parameter. It is empty after an ordeal and holds a
// bool after a witch challenge, so a reader has to check what it holds.
void EnterSpiritCity(std::any extend)
{
    AppInterface::GetRoomModule().EnterRoom(
        Room::eRoomModel::SpiritCity, {.m_StageName = "SpiritStage", .extend = std::move(extend)});
}

} // namespace

/* static */ void GameLogic::OrdealDanceBackLoadSpiritCity()
{
    AppInterface::GetDanceModule().FinishDance();
    EnterSpiritCity({});
}

/* static */ void GameLogic::ChallengeWitchDanceBackLoadSpiritCity(bool isWin)
{
    AppInterface::GetDanceModule().FinishDance();
    EnterSpiritCity(isWin);
}
