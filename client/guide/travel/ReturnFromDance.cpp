/*
 * Brings the player back from a dance, either to the world's screens or to the spirits' city. The
 * way to the world is a coroutine that clears the old windows and map, loads the map if asked,
 * opens the world window and reports progress between the steps. The ways to the city finish the
 * dance first and then enter the room.
 */
#include "client/app/GUIModule.h"
#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/guide/audio/BGMModule.h"
#include "client/guide/travel/GameLogic.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/room/map/WorldMapController.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomParam.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIMessageMgr.h"

namespace {

Task<> LoadWorldUIAsyncFromDance(bool isLoadWorldMap, Callback<> onLoaded)
{
    using Modules::UI::UIManager;
    const auto showProgress = [](float rate) { Modules::UI::UIMessageMgr::ShowLoadingWnd(rate, true); };
    // The callbacks below write to locals of this coroutine, so they are bound to this lifetime,
    // which ends with it.
    Lifetime loading;
    // Without a map to load its flag starts as true, and the wait for it passes at once.
    bool wasLoadingFinish = false, wasLoadWorldMapFinish = !isLoadWorldMap;
    showProgress(50);
    // Listens before any progress beyond 50 is shown, so that the signal awaited at the end is not
    // missed.
    Messenger::AddListener(MessengerEventDef::FinishLoading, {loading, [&] { wasLoadingFinish = true; }});
    co_await NextFrame();

    UIManager::CleanAllWnd();
    AppInterface::GetGUIModule().DestroyWorldMap();
    co_await NextFrame();
    if (isLoadWorldMap)
        AppInterface::GetGUIModule().WorldMapCtrl().LoadModel({loading, [&] { wasLoadWorldMapFinish = true; }});
    co_await Until([&] { return wasLoadWorldMapFinish; });
    if (isLoadWorldMap)
        AppInterface::GetBGMModule().GetBGM().SetActive(true);

    showProgress(60);
    const std::any noData;
    co_await UIManager::ShowUIAsync(UIFlag::ui_world, noData);
    showProgress(80);
    onLoaded();
    showProgress(100);
    co_await Until([&] { return wasLoadingFinish; });
    // The marquee and the level refresh wait until loading has finished; onLoaded has run before
    // that.
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, true);
    const ClientPlayer& self = ClientPlayer::Singleton();
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, self.OriginLevel, self.NowLevel);
}

void EnterSpiritCity(std::any extend)
{
    AppInterface::GetRoomModule().EnterRoom(Room::eRoomModel::SpiritCity,
                                            {.m_StageName = "SpiritStage", .extend = std::move(extend)});
}

} // namespace

/* static */ void GameLogic::LoadWorldUIFromDance(bool isLoadWorldMap, Callback<> onLoaded)
{
    ClientPlayer::Singleton().GetLife().Run(LoadWorldUIAsyncFromDance(isLoadWorldMap, std::move(onLoaded)), TaskHost::UI);
}

/* static */ void GameLogic::OrdealDanceBackLoadSpiritCity()
{
    AppInterface::GetDanceModule().FinishDance();
    EnterSpiritCity({});
}

/* static */ void GameLogic::ChallengeWitchDanceBackLoadSpiritCity(bool isWin)
{
    AppInterface::GetDanceModule().FinishDance();
    if (!isWin)
        AppInterface::Requests<SpriteRequests>().SendMsgSpriteEndCatching({});
    // The room receives a bool here, while the ordeal passes an empty std::any.
    EnterSpiritCity(isWin);
}
