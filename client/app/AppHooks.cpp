/*
 * Joins the hooks declared in client/core to the modules that do the work, mostly by passing a
 * call on to a singleton or to a module from AppInterface. The window notices drive red points,
 * tips about newly opened functions, the reward queue and the models inside windows. HandleRefusal
 * makes sure that a refusal does not pass in silence. No state is kept here.
 */
#include "client/core/app/AppHooks.h"

#include "client/app/login/ClientServer.h"
#include "client/app/login/ServerData.h"
#include "client/app/messages/UI_LoadingWnd.h"
#include "client/app/script/ScriptManager.h"
#include "client/core/app/AppInterface.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/net/GameLink.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/Tellings.h"
#include "client/ui/message/UI_MsgWaitWnd.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/views/goods/ItemRewardQueue.h"

namespace AppHooks {

using namespace Modules::UI;

bool OpensInCity(UIFlag id, const OpenOptions& options)
{
    // Without a current room director the answer is false.
    const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current();
    return scene && scene->OpensInCity(id, options);
}

bool RefusesJump(QVFuncJumpType target) { return FuncOpenManager::Refuses(FuncOpenManager::GetFunOpenKeyByJump(target)); }

void OnWindowShown(UIWndBase& window)
{
    // A window opts in to red points by implementing the interface; for others the cast gives null
    // and nothing is registered.
    if (ILittleRedPointable* owner = dynamic_cast<ILittleRedPointable*>(&window))
        LittleRedPointManager::Singleton().Register(owner);
    if (window.UIID() == UIFlag::ui_world_map) // Functions that have opened elsewhere are announced here.
        GameLogic::ShowNewFunTipWnd();
}

void OnWindowHidden(UIFlag id)
{
    // The tip is held back in one case: this window closes while a NoviceGuide exists.
    if (id != UIFlag::ui_starlight_theatre_song || !NoviceGuide::Instance())
        GameLogic::ShowNewFunTipWnd();
}

void OnWindowFailed(UIFlag id)
{
    if (id == UIFlag::ui_item_reward)
        ItemRewardQueue::TellClosed();
}

void OnAllWindowsCleaned()
{
    GUIModule& module = AppInterface::GetGUIModule();
    module.DestoryPlayerManagerGameObject();
    module.DestroyBillboardUI();
}

bool IsWaiting() { return UI_MsgWaitWnd::IsWaiting(); }
bool IsLoading() { return UI_LoadingWnd::IsShowing(); }

void OnWaitExpired()
{
    // BackToLogin only puts up a box with the choice, and the empty error reads "Unknow" there.
    if (!GameLink::IsLost()) // Else she has been asked already, or told that another device may be playing.
        GUIModule::BackToLogin({});
}

void HandleRefusal(std::string_view refusal, const std::function<void()>& handle)
{
    // The count is compared right after the handler returns. If it goes from 7 to 8, the handler
    // has told something itself; if it is still 7, the general text is shown. A handler that tells
    // something later gets the general text as well.
    const u32 before = Tellings::Count();
    handle();
    if (Tellings::Count() != before)
        return;
    Log::Info("nobody tells the refusal {0}, so its text is shown", refusal);
    TellText(RefusalText(refusal), Tell::Tip);
}

u32 SelectedServer()
{
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    return server ? server->id : 0;
}

bool IsInRoom() { return AppInterface::GetRoomModule().IsInRoom(); }

ScriptValue ScriptTable(std::string_view name) { return ScriptManager::Singleton().GetLuaTable(name); }

} // namespace AppHooks
