#include "client/ui/windows/UIManager.h"

#include <algorithm>
#include <span>

#include "client/core/app/AppHooks.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/QVGameEvent.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/ScriptWindow.h"
#include "client/ui/windows/WindowOrder.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/script/Script.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIPanel.h"

extern "C" __attribute__((weak)) const Modules::UI::LayoutPackage __start_layout_packages[], __stop_layout_packages[];

namespace Modules::UI {

namespace {

UIFlag PackageOf(UIFlag window)
{
    const std::span packages(__start_layout_packages, __stop_layout_packages);
    const auto found = std::ranges::find(packages, window, &LayoutPackage::m_window);
    return found == packages.end() ? window : found->m_package;
}

/// The window's template as the catalog names it: "ui_world@ui_chat".
std::string Address(UIFlag packageID, UIFlag uiID) { return ToLower(Format("{0}@{1}", packageID, uiID)); }
std::string MessageAddress(std::string_view name) { return "ui_message@" + ToLower(name); }

SceneObject& Root() { return Quovella::QVUIRoot::Singleton().Object(); }

/// None for a template that is missing or broken.
SceneObject* MakeUnderRoot(const Shared<const Template>& original)
{
    SceneObject* made = nullptr;
    if (original)
        Loop::Guarded("making a window", [&] { made = &Instantiate(*original, &Root()); });
    return made;
}

constexpr double kLongestWaitForPictures = 0.5;

/// A window appears with the pictures that its layout names. One that comes late is shown when it is there.
LoadGroup PicturesOf(const Shared<const Template>& window)
{
    LoadGroup pictures;
    if (window)
        for (const std::string& address : window->Pictures())
            if (!Assets::Held<Texture>(address))
                pictures.Add(Assets::Begin<Texture>(address));
    return pictures;
}

constexpr UIFlag kDataCollectUIID[] = {
    UIFlag::ui_bag,
    UIFlag::ui_mall,
    UIFlag::ui_personal_info_new,
    UIFlag::ui_synthesis,
    UIFlag::ui_cloth_groups,
    UIFlag::ui_marry_lobby,
    UIFlag::ui_wishingwell,
    UIFlag::ui_dance_regiment,
    UIFlag::ui_dance_regiment_list,
    UIFlag::ui_rank,
    UIFlag::ui_checkin,
    UIFlag::ui_guide_growth,
    UIFlag::ui_honor,
    UIFlag::ui_constellation,
    UIFlag::ui_starlight_theatre,
    UIFlag::ui_society,
    UIFlag::ui_task,
};

/// The message windows, in the order in which they are loaded.
struct MessageWindow {
    std::string_view m_name;
    Ref<SceneObject> UIManager::*m_place;
};
constexpr MessageWindow kMessageWindows[] = {
    {"UI_MsgWait", &UIManager::MsgWaitObj},
    {"UI_MessageTips", &UIManager::MessageTipsObj},
    {"UI_MessageBox", &UIManager::MessageBoxObj},
    {"UI_Loading", &UIManager::LoadingObj},
    {"UI_Marquee", &UIManager::MarqueeObj},
    {"UI_LittleTips", &UIManager::LittleTipObj},
    {"UI_MessageBox_Accept", &UIManager::MessageBoxAcceptObj},
};

} // namespace

/// Keeps an identifier in the list of those that load, however the load ends. After a cleaning the list belongs to the
/// next scene, which may be loading the same window.
class UIManager::Caching {
public:
    Caching(UIManager& manager, UIFlag id) : m_manager(&manager), m_id(id) { manager.m_CurCacheUIID.push_back(id); }
    Caching(const Caching&) = delete;
    ~Caching()
    {
        if (m_manager && m_cleanings == m_manager->m_cleanings)
            std::erase(m_manager->m_CurCacheUIID, m_id);
    }

private:
    const Ref<UIManager> m_manager; // When the client ends, another owner's load may outlast the manager.
    const UIFlag m_id;
    const u32 m_cleanings = m_manager->m_cleanings;
};

/* static */ UIManager& UIManager::SingleUIMgr() { return Single<UIManager>(); }

// ---- Opening

/* static */ void UIManager::Open(UIFlag window, OpenOptions options)
{
    const UIFlag package = options.package == UIFlag::none ? PackageOf(window) : options.package;
    if (!options.onOpened) // Scripts may have replaced this form.
        return ShowUISync(package, window, options.previous, options.isReturn, std::move(options.data), options.hides);
    SingleUIMgr().m_life.Run(OpenAsync(window, std::move(options)), TaskHost::UI);
}

/* static */ Task<> UIManager::OpenAsync(UIFlag window) { return OpenAsync(window, {}); }
/* static */ Task<> UIManager::OpenAsync(UIFlag window, OpenOptions options)
{
    const UIFlag package = options.package == UIFlag::none ? PackageOf(window) : options.package;
    return SingleUIMgr().ShowWndAsync(package, window, options.previous, options.isReturn, std::move(options.data),
        {options.hides}, std::move(options.onOpened));
}

/* static */ void UIManager::ShowUISync(UIFlag showID, std::any exData)
{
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

/* static */ void UIManager::ShowUISync(
    UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData, UIFlag hideID)
{
    UIManager& self = SingleUIMgr();
    self.m_life.Run(ShowUIAsync(packageID, showID, preID, bReturn, std::move(exData), hideID), TaskHost::UI);
}

/* static */ void UIManager::QVShowUI(UIFlag packageID, UIFlag showID, std::any exData, Callback<UIWndBase*> callback)
{
    UIManager& self = SingleUIMgr();
    self.m_life.Run(
        self.ShowWndAsync(packageID, showID, UIFlag::none, false, std::move(exData), {}, std::move(callback)), TaskHost::UI);
}

/* static */ Task<> UIManager::ShowUIAsync(UIFlag showID, std::any exData, UIFlag hideID)
{
    return ShowUIAsync(showID, showID, UIFlag::none, false, std::move(exData), hideID);
}

/* static */ Task<> UIManager::ShowUIAsync(
    UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData, UIFlag hideID)
{
    return SingleUIMgr().ShowWndAsync(packageID, showID, preID, bReturn, std::move(exData), {hideID}, {});
}

namespace {

/// Nobody is opening the window: it stands, or it is not there.
bool IsSettled(UIFlag id)
{
    return !UIManager::IsUICaching(id) &&
           (!UIManager::IsUIShowing(id) || !UIManager::GetUIWnd(id) || Single<WindowOrder>().IsStanding(id));
}

void AppearIfReady(UIFlag id)
{
    const Ref<UIWndBase> wnd(IsSettled(id) ? nullptr : UIManager::GetUIWnd(id));
    if (!wnd || !wnd->ReadyShow())
        return;
    wnd->SetActiveByRoot(true);
    Loop::Guarded("showing a window", [&] { wnd->OnReadShow(); });
    if (wnd && UIManager::IsUIShowing(id))
        Single<WindowOrder>().Stand(*wnd);
    if (wnd)
        AppHooks::OnWindowShown(*wnd);
}

/// Everybody who waits for a window sees to it that it appears, because the one who has opened it may go.
Task<> Settle(UIFlag id)
{
    while (!IsSettled(id)) {
        co_await NextFrame();
        AppearIfReady(id);
    }
}

/// Somebody asks for a window that is open. Without data he wants it as the player has left it.
Task<> AskAgain(UIFlag id, UIWndData data)
{
    if (!data.ExData().has_value())
        co_return Single<WindowOrder>().ComeBackTo(id);
    Single<WindowOrder>().ComeUp(id);
    co_await Settle(id); // It can show something else only when it stands: its pages wake then.
    if (UIWndBase* wnd = UIManager::IsUIShowing(id) ? UIManager::GetUIWnd(id) : nullptr)
        Loop::Guarded("showing something else in a window", [&] { wnd->OnAskedAgain(data); });
}

} // namespace

Task<> UIManager::ShowWndAsync(UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData,
    std::vector<UIFlag> hideId, Callback<UIWndBase*> callback)
{
    if (AppHooks::OpensInCity(
            showID, {.data = exData, .previous = preID, .isReturn = bReturn, .package = packageID, .onOpened = callback}))
        co_return;
    if (const UIWndBase* wnd = GetUIWnd(showID); wnd && IsOnItsWayOut(wnd->Object()))
        HideWndSync({showID}); // It comes anew.
    Single<WindowOrder>().Ask(showID);
    const u32 cleanings = m_cleanings;
    const Shared<Wish> wish = MakeShared<Wish>(UIWndData(preID, bReturn, exData), hideId);
    if (showID != UIFlag::ui_item_reward) // That one shows all that it is given, in turn.
        m_wishes[showID].push_back(wish);
    co_await Until(
        [&] { return wish->m_isAnswered || !IsUICaching(showID); }); // If the one who loads it goes, the next one does.
    if (cleanings != m_cleanings)
        co_return;
    if (!wish->m_isAnswered) {
        const Preparation preparation = co_await PrepareUIAsync(packageID, showID);
        if (preparation == Preparation::Abandoned)
            co_return;
        const Wish wanted = AnswerAll(showID, *wish);
        if (preparation == Preparation::Done) {
            const UIWndData& data = wanted.m_data;
            co_await SwitchWndAsync(showID, data.PreUIID(), data.IsReturn(), data.ExData(), wanted.m_hides);
        } else { // The player keeps the window that he came from.
            if (!callback) // Who waits for the window tells him better.
                UIMessageMgr::ShowMessageTipsById(
                    Kind::FindById(static_cast<int>(showID)) ? "Window_LoadFailed" : "Room_NotOpenYet");
            AppHooks::OnWindowFailed(showID);
        }
    }
    co_await Settle(showID);
    if (cleanings == m_cleanings)
        callback(GetUIWnd(showID));
}

/// One request speaks for all who wait for the window: the newest data counts, and so does whatever anybody wants hidden.
UIManager::Wish UIManager::AnswerAll(UIFlag id, const Wish& speaker)
{
    Wish all = speaker;
    for (const std::weak_ptr<Wish>& waiting : std::exchange(m_wishes[id], {})) {
        const std::shared_ptr<Wish> wish = waiting.lock();
        if (!wish)
            continue;
        wish->m_isAnswered = true;
        if (wish->m_data.ExData().has_value())
            all.m_data = wish->m_data;
        if (wish.get() != &speaker)
            all.m_hides.insert(all.m_hides.end(), wish->m_hides.begin(), wish->m_hides.end());
    }
    return all;
}

Task<UIManager::Preparation> UIManager::PrepareUIAsync(UIFlag packageID, UIFlag uiID)
{
    if (uiID == UIFlag::none || GetUIWnd(uiID))
        co_return Preparation::Done;
    const Caching caching(*this, uiID);
    const Shared<Load<Template>> load = Assets::Begin<Template>(Address(packageID, uiID));
    m_assets.push_back(load);
    co_await load;
    const LoadGroup pictures = PicturesOf(load->Asset());
    const double latest = Clock::UnscaledTime() + kLongestWaitForPictures;
    co_await Until([&] { return load->IsReleased() || pictures.IsDone() || Clock::UnscaledTime() >= latest; });
    if (load->IsReleased()) // all windows were cleaned away meanwhile
        co_return Preparation::Abandoned;
    const Ref<SceneObject> made(MakeUnderRoot(load->Asset()));
    const Ref<UIWndBase> wnd(GetUIWnd(uiID));
    if (!wnd) {
        load->Release();
        Destroy(made.Get());
        Log::Error("prepare ui failed: {0}", uiID);
        co_return Preparation::Failed;
    }
    wnd->m_package = packageID;
    if (made && !NameOf(uiID).empty())
        made->SetName(std::string(NameOf(uiID)));
    Messenger::Broadcast(MessengerEventDef::RecordShowingUIInRoom, uiID, true);
    if (wnd)
        wnd->SetActiveByRoot(true);
    co_return Preparation::Done;
}

namespace {

enum class Showing { Begun, Failed, NotBegun };

/// Unless showing has begun, the window would wait unseen for ever: its OnShowWnd failed or never reached the base's.
Showing BeginShowing(UIWndBase& wnd, const UIWndData& data)
{
    Lifetime listening;
    bool hasReachedBase = false, hasFailed = true;
    Messenger::AddListener(QVGameEvent::Event_OnWndShow, listening([&](UIWndBase* shown) { hasReachedBase |= shown == &wnd; }));
    Loop::Guarded("showing a window", [&] { // half filled, it can be closed at least
        wnd.OnShowWnd(data);
        hasFailed = false;
    });
    return hasFailed ? Showing::Failed : hasReachedBase ? Showing::Begun : Showing::NotBegun;
}

/// Says which scripts have kept the window from its own OnShowWnd.
std::string Replacements(UIWndBase& wnd)
{
    std::string text;
    for (const std::string& name : Script::ReplacedOperations(wnd, "OnShowWnd"))
        text += (text.empty() ? ": the script for " : " or ") + name;
    return text.empty() ? text : text + " did not call the original";
}

} // namespace

Task<> UIManager::SwitchWndAsync(UIFlag targetID, UIFlag preID, bool bReturn, std::any exData, std::vector<UIFlag> hideId)
{
    std::vector<std::pair<UIFlag, OpenOptions>> left;
    for (const UIFlag id : hideId) {
        if (!IsUIShowing(id))
            continue;
        OpenOptions& options = left.emplace_back(id, OpenOptions()).second;
        if (const UIWndBase* wnd = GetUIWnd(id); wnd && wnd->m_shownWith)
            options = {.data = wnd->m_shownWith->ExData(), .previous = wnd->PreUIID(), .package = wnd->m_package};
    }
    HideWndSync(hideId);
    if (targetID == UIFlag::none)
        co_return;
    if (IsUIShowing(targetID)) {
        const UIWndData data(preID, bReturn, exData);
        co_await AskAgain(targetID, data);
        co_return;
    }
    const Ref<UIWndBase> wnd(GetUIWnd(targetID));
    if (!wnd) {
        Log::Error("ui should be prepared before switched: {0}", targetID);
        co_return;
    }
    wnd->SetReadyShow(false);
    wnd->SetActiveByRoot(false);
    m_CurShowUIID.push_back(targetID);
    const UIWndData data(preID, bReturn, exData);
    wnd->m_shownWith = data;
    const Life showing = wnd->m_shown.Token();
    const auto isStillShown = [&] { return wnd && showing.Now() == Life::State::Alive; };
    const Showing begun = BeginShowing(*wnd, data);
    if (isStillShown() && begun != Showing::Begun && !wnd->ReadyShow()) {
        Log::Error("{0} does not get ready, so it is closed{1}", targetID,
            begun == Showing::Failed ? ": its OnShowWnd failed" : Replacements(*wnd));
        HideWndSync({targetID});
        AppHooks::OnWindowFailed(targetID);
        for (const auto& [id, options] : left) // the player goes back to where he came from
            Open(id, options);
        co_return;
    }
    if (isStillShown())
        AppearIfReady(targetID);
}

// ---- Closing

/* static */ void UIManager::HideUIWnd(UIFlag hideID)
{
    SingleUIMgr().HideWndSync({hideID});
    AppHooks::OnWindowHidden(hideID);
}

/* static */ void UIManager::HideUIWnd(std::vector<UIFlag> arHideID) { SingleUIMgr().HideWndSync(std::move(arHideID)); }

void UIManager::HideWndSync(std::vector<UIFlag> arHideID)
{
    for (const UIFlag id : arHideID) {
        if (!IsUIShowing(id))
            continue;
        std::erase(m_CurShowUIID, id);
        if (const Ref<UIWndBase> wnd(GetUIWnd(id)); wnd) {
            TellHidden(*wnd);
            std::erase(m_CurShowUIID, id); // who opened it again meanwhile would do so without end
            DestroyWndSync(id);
            Messenger::Broadcast(MessengerEventDef::RecordShowingUIInRoom, id, false);
        }
    }
}

/// Whatever the window's own class or a script does or forgets, what hangs on this showing ends, and everybody hears of it.
/* static */ void UIManager::TellHidden(UIWndBase& wnd)
{
    const Life showing = wnd.m_shown.Token();
    const UIFlag id = wnd.UIID();
    Single<WindowOrder>().Leave(id);
    Loop::Guarded("hiding a window", [&] { wnd.OnHideWnd(); });
    if (showing.Now() == Life::State::Alive) {
        wnd.m_shown.End();
        Messenger::Broadcast(QVGameEvent::Event_OnWndHide, &wnd);
    }
    Single<WindowOrder>().Uncover(id);
}

/// Hides windows in the order of their showing, and keeps them. Each may open and close others as it goes; each is told once.
void UIManager::HideAllBut(UIFlag keptID)
{
    std::vector<UIFlag> done{keptID};
    const auto isDue = [&](UIFlag id) { return std::ranges::count(done, id) == 0; };
    for (;;) {
        const auto next = std::ranges::find_if(m_CurShowUIID, isDue);
        if (next == m_CurShowUIID.end())
            return;
        const Ref<UIWndBase> wnd(GetUIWnd(done.emplace_back(*next)));
        m_CurShowUIID.erase(next);
        if (wnd)
            TellHidden(*wnd);
        if (wnd)
            wnd->SetActiveByRoot(false);
    }
}

/* static */ void UIManager::DestroyWnd(UIFlag uiID) { SingleUIMgr().DestroyWndSync(uiID); }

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
    self.HideAllBut(UIFlag::ui_world);
    const OrderedMap<UIFlag, Ref<UIWndBase>> all = self.m_mapAllUIWnd;
    for (const auto& [id, wnd] : all) // a full-screen window has shown again what it had hidden
        if (wnd && id != UIFlag::ui_world)
            wnd->SetActiveByRoot(false);
    self.m_CurShowUIID = {UIFlag::ui_world};
}

/* static */ void UIManager::CleanAllWnd()
{
    UIManager& self = SingleUIMgr();
    if (UIInput* writing = UIKeyboard::Target())
        writing->Settle();
    Messenger::Broadcast(QVGameEvent::Event_OnAllWndClean);
    self.HideAllBut(UIFlag::none);
    self.m_CurShowUIID.clear();
    self.m_CurCacheUIID.clear();
    self.m_wishes.clear();
    ++self.m_cleanings;
    for (const auto& [id, wnd] : std::exchange(self.m_mapAllUIWnd, {}))
        if (wnd)
            Destroy(&wnd->Object());
    for (const std::shared_ptr<LoadBase>& load : std::exchange(self.m_assets, {}))
        load->Release();
    AppHooks::OnAllWindowsCleaned();
}

/* static */ void UIManager::CleanLuaWnd()
{
    for (const ScriptWindow* script : Root().AllBelow<ScriptWindow>())
        if (const Component* component = dynamic_cast<const Component*>(script))
            Destroy(&component->Object());
}

/* static */ void UIManager::ResetDataByShowUI()
{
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
const std::vector<UIFlag>& UIManager::CurShowUIIDs() const { return m_CurShowUIID; }
const OrderedMap<UIFlag, Ref<UIWndBase>>& UIManager::AllUIWnd() const { return m_mapAllUIWnd; }
std::vector<UIFlag> UIManager::DataCollectUIID() const { return {std::begin(kDataCollectUIID), std::end(kDataCollectUIID)}; }

/* static */ UIWndBase* UIManager::GetUIWnd(UIFlag uiID)
{
    const Ref<UIWndBase>* wnd = SingleUIMgr().m_mapAllUIWnd.Find(uiID);
    return wnd ? wnd->Get() : nullptr;
}

/* static */ int UIManager::GetUIMaxDepth(const SceneObject& root)
{
    int highest = 0;
    for (const UIPanel* panel : UIPanel::Below(root, Inactive::Include))
        highest = std::max(highest, panel->m_depth);
    return highest;
}

/* static */ void UIManager::RegisterUI(UIWndBase& uiWnd) { SingleUIMgr().RegisterWnd(uiWnd); }

void UIManager::RegisterWnd(UIWndBase& uiWnd)
{
    const UIFlag id = uiWnd.UIID();
    if (GetUIWnd(id)) {
        Log::Error("ui already register, please check : {0}", id);
        return;
    }
    m_mapAllUIWnd.Remove(id);
    m_mapAllUIWnd.Set(id, &uiWnd);
    std::erase(m_CurCacheUIID, id);
}

// ---- The system message windows

/* static */ void UIManager::LoadMsgUI() { SingleUIMgr().LoadMsg(); }

/// One that the catalog does not have is no failure: trying again would not bring it.
/* static */ LoadState UIManager::MsgUIState()
{
    const UIManager& self = SingleUIMgr();
    if (std::ranges::count(self.m_isMsgLoading, true) > 0)
        return LoadState::UnderWay;
    const bool isComplete = std::ranges::all_of(kMessageWindows, [&](const MessageWindow& window) {
        return self.*window.m_place || Assets::Locations(MessageAddress(window.m_name)).empty();
    });
    return isComplete ? LoadState::There : LoadState::Failed;
}

void UIManager::LoadMsg()
{
    for (const MessageWindow& window : kMessageWindows)
        if (!(this->*window.m_place) && !std::exchange(m_isMsgLoading[&window - kMessageWindows], true))
            LoadUIObj(window.m_name, m_life([this, &window](SceneObject* object) {
                m_isMsgLoading[&window - kMessageWindows] = false;
                this->*window.m_place = object;
            }));
}

void UIManager::LoadUIObj(std::string_view name, Callback<SceneObject*> onLoaded)
{
    const Shared<Load<Template>> load = Assets::Begin<Template>(MessageAddress(name));
    load->OnDone(m_life([load, onLoaded](const Shared<const Template>& original) {
        SceneObject* object = MakeUnderRoot(original);
        if (object)
            object->SetActive(true);
        onLoaded(object);
    }));
}

} // namespace Modules::UI
