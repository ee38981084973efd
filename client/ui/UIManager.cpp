/*
 * Opens, hides and destroys windows by their UIFlag. The opening calls all run through
 * ShowWndAsync: PrepareUIAsync loads and instantiates the window, which has to be registered
 * through RegisterUI by then, and SwitchWndAsync hides others, calls OnShowWnd and waits until the
 * window is ready. m_mapAllUIWnd holds the registered windows, m_CurShowUIID those that show in
 * the order of opening, m_CurCacheUIID those that load. Hiding a window also destroys it, except
 * in GoToWorldWnd, which keeps the instances for the next opening.
 */
#include "client/ui/UIManager.h"

#include <algorithm>

#include "client/app/AppInterface.h"
#include "client/guide/GameLogic.h"
#include "client/guide/LittleRedPointManager.h"
#include "client/guide/NoviceGuide.h"
#include "client/items/ItemRewardQueue.h"
#include "client/ui/GUIModule.h"
#include "client/ui/QVUIRoot.h"
#include "client/ui/ScriptWindow.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/PlainWindow.h"
#include "engine/ui/UIPanel.h"

namespace Modules::UI {

namespace {

/// The window's template as the catalog names it: "ui_world@ui_chat".
std::string Address(UIFlag packageID, UIFlag uiID) { return ToLower(Format("{0}@{1}", packageID, uiID)); }

SceneObject& Root() { return Quovella::QVUIRoot::Singleton().Object(); }

/// Keeps an identifier in the list of those that load, however the load ends.
class Caching {
public:
    Caching(std::vector<UIFlag>& list, UIFlag id) : m_list(list), m_id(id) { m_list.push_back(id); }
    Caching(const Caching&) = delete;
    ~Caching() { std::erase(m_list, m_id); }

private:
    std::vector<UIFlag>& m_list;
    UIFlag m_id;
};

/// The message windows, in the order in which they are loaded.
struct MessageWindow {
    std::string_view m_name;
    Ref<SceneObject> UIManager::*m_place;
};
constexpr MessageWindow kMessageWindows[] = {
    {"UI_MsgWait", &UIManager::MsgWaitObj},         {"UI_MessageTips", &UIManager::MessageTipsObj},
    {"UI_MessageBox", &UIManager::MessageBoxObj},   {"UI_Loading", &UIManager::LoadingObj},
    {"UI_Marquee", &UIManager::MarqueeObj},         {"UI_LittleTips", &UIManager::LittleTipObj},
    {"UI_MessageBox_Accept", &UIManager::MessageBoxAcceptObj},
};

} // namespace

// ---- Opening

/* static */ void UIManager::ShowUISync(UIFlag showID, std::any exData)
{
    // The forms without packageID use the window's id for the package too: ui_world is then looked
    // up at "ui_world@ui_world".
    ShowUISync(showID, showID, UIFlag::none, false, std::move(exData), UIFlag::none);
}

/* static */ void UIManager::ShowUISync(UIFlag showID, UIFlag preID, std::any exData, UIFlag hideID)
{
    ShowUISync(showID, showID, preID, false, std::move(exData), hideID);
}

/* static */ void UIManager::ShowUISync(UIFlag showID, UIFlag preID, bool bReturn, std::any exData, UIFlag hideID)
{
    ShowUISync(showID, showID, preID, bReturn, std::move(exData), hideID);
}

/* static */ void UIManager::ShowUISync(UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData,
                                        UIFlag hideID)
{
    UIManager& self = SingleUIMgr();
    // Returns without waiting for the window, which may still load; a caller that needs it awaits
    // ShowUIAsync or takes the callback of QVShowUI.
    self.m_life.Run(ShowUIAsync(packageID, showID, preID, bReturn, std::move(exData), hideID), TaskHost::UI);
}

/* static */ void UIManager::QVShowUI(UIFlag packageID, UIFlag showID, std::any exData, Callback<UIWndBase*> callback)
{
    UIManager& self = SingleUIMgr();
    self.m_life.Run(self.ShowWndAsync(packageID, showID, UIFlag::none, false, std::move(exData), {}, std::move(callback)),
                    TaskHost::UI);
}

/* static */ Task<> UIManager::ShowUIAsync(UIFlag showID, std::any exData, UIFlag hideID)
{
    return ShowUIAsync(showID, showID, UIFlag::none, false, std::move(exData), hideID);
}

/* static */ Task<> UIManager::ShowUIAsync(UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData,
                                           UIFlag hideID)
{
    return SingleUIMgr().ShowWndAsync(packageID, showID, preID, bReturn, std::move(exData), {hideID}, {});
}

// A second request while the same window loads neither loads nor switches; its exData is kept only
// for ui_item_reward. The callback then runs at once and may get null, since the window need not
// be registered yet.
Task<> UIManager::ShowWndAsync(UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData,
                               std::vector<UIFlag> hideId, Callback<UIWndBase*> callback)
{
    if (!IsUICaching(showID)) {
        const bool isWanted = co_await PrepareUIAsync(packageID, showID);
        if (!isWanted)
            co_return;
        co_await SwitchWndAsync(showID, preID, bReturn, exData, hideId);
    } else if (showID == UIFlag::ui_item_reward) {
        ItemRewardQueue::Singleton().waitToShowList.push_back(exData);   // it is shown after the one that loads
    }
    callback(GetUIWnd(showID));
}

Task<bool> UIManager::PrepareUIAsync(UIFlag packageID, UIFlag uiID)
{
    // None passes as prepared, so that SwitchWndAsync can still hide the windows in hideId without
    // opening another.
    if (uiID == UIFlag::none || GetUIWnd(uiID) || IsUICaching(uiID))
        co_return true;
    const Caching caching(m_CurCacheUIID, uiID);
    const std::string address = Address(packageID, uiID);
    const Kind* kind = Kind::FindById(static_cast<int>(uiID));
    Ref<SceneObject> made;
    // Only a window that has a Kind and no entry in the catalog is built in code; the others need
    // a template.
    if (kind && Assets::Locations(address).empty()) {
        made = &Instantiate(*PlainWindow(*kind), &Root());
    } else {
        const Shared<Load<Template>> load = Assets::Begin<Template>(address);
        // CleanAllWnd releases what is listed here, even while it still loads; the test after the
        // wait notices that and creates nothing.
        m_assets.push_back(load);
        co_await load;
        if (load->IsReleased())                                // all windows were cleaned away meanwhile
            co_return false;
        if (load->Asset())
            made = &Instantiate(*load->Asset(), &Root());
        if (!GetUIWnd(uiID))
            load->Release();
    }
    if (UIWndBase* wnd = GetUIWnd(uiID)) {
        Messenger::Broadcast(MessengerEventDef::RecordShowingUIInRoom, uiID, true);
        wnd->SetActiveByRoot(true);
    } else {
        Destroy(made.Get());
        Log::Error("prepare ui failed: {0}", uiID);
    }
    // True after a failure as well: SwitchWndAsync then still hides hideId's windows, logs the
    // missing target and opens nothing.
    co_return true;
}

Task<> UIManager::SwitchWndAsync(UIFlag targetID, UIFlag preID, bool bReturn, std::any exData, std::vector<UIFlag> hideId)
{
    HideWndSync(hideId);
    if (targetID == UIFlag::none)
        co_return;
    // A window that shows is not opened anew, and the new exData is dropped unless it is a reward,
    // which joins the queue.
    if (IsUIShowing(targetID)) {
        if (targetID == UIFlag::ui_item_reward)
            ItemRewardQueue::Singleton().waitToShowList.push_back(exData);
        co_return;
    }
    const Ref<UIWndBase> wnd(GetUIWnd(targetID));
    if (!wnd) {
        Log::Error("ui should be prepared before switched: {0}", targetID);
        co_return;
    }
    // Cleared before OnShowWnd, which may already set it; cleared afterwards, that would be lost
    // and the loop below would wait on.
    wnd->SetReadyShow(false);
    wnd->SetActiveByRoot(false);
    // Listed before it is ready: a second request for it then ends above, and HideWndSync can
    // close it while it still waits.
    m_CurShowUIID.push_back(targetID);
    const UIWndData data(preID, bReturn, exData);
    wnd->OnShowWnd(data);
    // Waits frame by frame; wnd turns empty when the window is destroyed meanwhile, and then
    // nothing more may touch it.
    while (wnd && !wnd->ReadyShow())
        co_await NextFrame();
    if (!wnd)
        co_return;
    wnd->SetActiveByRoot(true);
    wnd->OnReadShow();
    if (ILittleRedPointable* owner = dynamic_cast<ILittleRedPointable*>(wnd.Get()))
        LittleRedPointManager::Singleton().Register(owner);
}

// ---- Closing

/* static */ void UIManager::HideUIWnd(UIFlag hideID)
{
    SingleUIMgr().HideWndSync({hideID});
    if (hideID != UIFlag::ui_starlight_theatre_song || !NoviceGuide::IsRunning())
        GameLogic::ShowNewFunTipWnd();
}

/* static */ void UIManager::HideUIWnd(std::vector<UIFlag> arHideID) { SingleUIMgr().HideWndSync(std::move(arHideID)); }

void UIManager::HideWndSync(std::vector<UIFlag> arHideID)
{
    for (const UIFlag id : arHideID) {
        if (!IsUIShowing(id))
            continue;
        // Off the list before OnHideWnd: a handler that closes the same window again finds it not
        // showing, and DestroyWndSync does not come back here.
        std::erase(m_CurShowUIID, id);
        if (const Ref<UIWndBase> wnd(GetUIWnd(id)); wnd) {
            Loop::Guarded("hiding a window", [&] { wnd->OnHideWnd(); });
            DestroyWndSync(id);
            Messenger::Broadcast(MessengerEventDef::RecordShowingUIInRoom, id, false);
        }
    }
}

/* static */ void UIManager::DestroyWnd(UIFlag uiID) { SingleUIMgr().DestroyWndSync(uiID); }

// For a showing window the call goes round once: HideWndSync takes it off the list and calls back
// to destroy it and remove it from the map, so the rest here finds nothing.
void UIManager::DestroyWndSync(UIFlag uiID)
{
    if (IsUIShowing(uiID))
        HideWndSync({uiID});
    if (UIWndBase* wnd = GetUIWnd(uiID))
        Destroy(&wnd->Object());
    m_mapAllUIWnd.Remove(uiID);
}

/* static */ void UIManager::GoToWorldWnd()
{
    UIManager& self = SingleUIMgr();
    // A copy, since the handlers below may open or close windows and so change m_CurShowUIID. Ids
    // that an earlier handler has closed are skipped by asking IsUIShowing again.
    const std::vector<UIFlag> shown = GetAllShowingUI();
    for (const UIFlag id : shown)
        if (const Ref<UIWndBase> wnd(id == UIFlag::ui_world || !IsUIShowing(id) ? nullptr : GetUIWnd(id)); wnd) {
            Loop::Guarded("hiding a window", [&] { wnd->OnHideWnd(); });
            if (wnd)
                wnd->SetActiveByRoot(false);
        }
    for (const UIFlag id : shown)                              // a full-screen window has shown again what it had hidden
        if (UIWndBase* wnd = id == UIFlag::ui_world ? nullptr : GetUIWnd(id))
            wnd->SetActiveByRoot(false);
    // The others stay in m_mapAllUIWnd, inactive; PrepareUIAsync finds them there and need not
    // load them again.
    self.m_CurShowUIID = {UIFlag::ui_world};
}

/* static */ void UIManager::CleanAllWnd()
{
    UIManager& self = SingleUIMgr();
    for (const UIFlag id : GetAllShowingUI())
        if (const Ref<UIWndBase> wnd(IsUIShowing(id) ? GetUIWnd(id) : nullptr); wnd) {
            Loop::Guarded("hiding a window", [&] { wnd->OnHideWnd(); });
            if (wnd)
                wnd->SetActiveByRoot(false);
        }
    self.m_CurShowUIID.clear();
    for (const auto& [id, wnd] : std::exchange(self.m_mapAllUIWnd, {}))
        if (wnd)
            Destroy(&wnd->Object());
    // Includes loads that are still under way; PrepareUIAsync sees IsReleased and gives up.
    for (const std::shared_ptr<LoadBase>& load : std::exchange(self.m_assets, {}))
        load->Release();
    GUIModule& module = AppInterface::GetGUIModule();
    module.DestoryPlayerManagerGameObject();
    module.DestroyBillboardUI();
}

/* static */ void UIManager::CleanLuaWnd()
{
    for (const ScriptWindow* script : Root().AllBelow<ScriptWindow>())
        if (const Component* component = dynamic_cast<const Component*>(script))
            Destroy(&component->Object());
}

/* static */ void UIManager::ResetDataByShowUI()
{
    // Walks a copy and asks again for each id, as a reset may close windows that come later.
    for (const UIFlag id : GetAllShowingUI())
        if (UIWndBase* wnd = IsUIShowing(id) ? GetUIWnd(id) : nullptr)
            Loop::Guarded("resetting a window", [&] { wnd->ResetUIData(); });
}

// ---- Queries

/* static */ bool UIManager::IsUICaching(UIFlag uiID)
{
    return uiID != UIFlag::none && std::ranges::count(SingleUIMgr().m_CurCacheUIID, uiID) > 0;
}

/* static */ bool UIManager::IsUIShowing(UIFlag uiID)
{
    return uiID != UIFlag::none && std::ranges::count(SingleUIMgr().m_CurShowUIID, uiID) > 0;
}

/* static */ std::vector<UIFlag> UIManager::GetAllShowingUI() { return SingleUIMgr().m_CurShowUIID; }

/* static */ UIWndBase* UIManager::GetUIWnd(UIFlag uiID)
{
    const Ref<UIWndBase>* wnd = SingleUIMgr().m_mapAllUIWnd.Find(uiID);
    return wnd ? wnd->Get() : nullptr;
}

/* static */ int UIManager::GetUIMaxDepth(const SceneObject& root)
{
    // Starts at 0, so a root without panels, or with negative depths alone, gives 0: -3 and -1
    // give 0, 2 and 7 give 7.
    int highest = 0;
    for (const UIPanel* panel : UIPanel::Below(root, Inactive::Include))
        highest = std::max(highest, panel->m_depth);
    return highest;
}

/* static */ void UIManager::RegisterUI(UIWndBase& uiWnd) { SingleUIMgr().RegisterWnd(uiWnd); }

void UIManager::RegisterWnd(UIWndBase& uiWnd)
{
    const UIFlag id = uiWnd.UIID();
    // The living window keeps the id; a place whose window is gone is freed and taken over.
    if (GetUIWnd(id)) {
        Log::Error("ui already register, please check : {0}", id);
        return;
    }
    m_mapAllUIWnd.Remove(id);
    m_mapAllUIWnd.Set(id, &uiWnd);
    // Registered means no longer loading: from here a further request passes through
    // PrepareUIAsync at once instead of being turned away.
    std::erase(m_CurCacheUIID, id);
}

// ---- The system message windows

/* static */ void UIManager::LoadMsgUI() { SingleUIMgr().LoadMsg(); }

void UIManager::LoadMsg()
{
    // The flag is set only where no object stands yet, as the && stops first, so calling LoadMsgUI
    // twice starts each load once. The index is the distance in the array: UI_MessageBox has flag
    // 2. The array is static, so the captured reference outlives the loop.
    for (const MessageWindow& window : kMessageWindows)
        if (!(this->*window.m_place) && !std::exchange(m_isMsgLoading[&window - kMessageWindows], true))
            LoadUIObj(window.m_name, {m_life, [this, &window](SceneObject* object) {
                                          // Cleared after a failure too, where object is null, so
                                          // the next LoadMsgUI tries again.
                                          m_isMsgLoading[&window - kMessageWindows] = false;
                                          this->*window.m_place = object;
                                      }});
}

void UIManager::LoadUIObj(std::string_view name, Callback<SceneObject*> onLoaded)
{
    const Shared<Load<Template>> load = Assets::Begin<Template>("ui_message@" + ToLower(name));
    load->OnDone({m_life, [load, onLoaded](const Shared<const Template>& original) {
                      SceneObject* object = nullptr;
                      if (original) {
                          object = &Instantiate(*original, &Root());
                          object->SetActive(true);
                      }
                      onLoaded(object);
                  }});
}

} // namespace Modules::UI
