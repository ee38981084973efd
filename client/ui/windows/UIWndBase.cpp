/*
 * Gives a window its identifier, its steps for showing and hiding, and its depth among other
 * windows. On waking, a window settles its identifier and enters itself in UIManager's map, where
 * the loader looks for it. UIManager then calls OnShowWnd, lets the window appear once it is
 * marked ready, and calls OnHideWnd when it closes. Sorted windows lift their panels above the
 * others while being shown, and full-screen ones may also cover earlier windows through
 * WindowOrder.
 */
#include "client/ui/windows/UIWndBase.h"

#include <algorithm>

#include "client/core/events/QVGameEvent.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/ScriptWindow.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/WindowOrder.h"
#include "engine/base/Task.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/UIPanel.h"

namespace Modules::UI {

namespace {

bool IsScriptWindow(const Component* component)
{
    const ScriptWindow* script = dynamic_cast<const ScriptWindow*>(component);
    return script && script->IsLuaWnd();
}

// Takes the first listed type that matches exactly, without converting between types. A u16 of 7
// gives 7 and a stored 0 still counts as a number, but a double or an empty value gives nothing.
template <class... T>
std::optional<i64> FirstOf(const std::any& value)
{
    std::optional<i64> number;
    ((value.type() == typeid(T) && (number = std::any_cast<T>(value))) || ...);
    return number;
}

} // namespace

// ---- UIWndData

UIWndData::UIWndData(UIFlag preID, bool bReturn, std::any exData)
    : m_PreUIID(preID), m_bReturn(bReturn), m_ExData(std::move(exData))
{}

UIFlag UIWndData::PreUIID() const { return m_PreUIID; }
bool UIWndData::IsReturn() const { return m_bReturn; }
const std::any& UIWndData::ExData() const { return m_ExData; }
std::optional<i64> UIWndData::WholeNumber() const { return FirstOf<u8, i8, u16, i16, u32, i32, i64>(m_ExData); }

// ---- UIWndBase

void UIWndBase::Awake()
{
    // The identifier must be settled before registration, which files the window under it.
    SetWndFlag();
    InitWndOnAwake();
    UIManager::RegisterUI(*this);
}

void UIWndBase::Start() { InitWndOnStart(); }

UIFlag UIWndBase::UIID()
{
    // Covers callers that ask before Awake has run.
    if (m_UIID == UIFlag::none)
        SetWndFlag();
    return m_UIID;
}

UIFlag UIWndBase::PreUIID() const { return m_PreUIID; }
bool UIWndBase::ReadyShow() const { return m_bReadyShow; }
void UIWndBase::SetReadyShow(bool ready) { m_bReadyShow = ready; }
void UIWndBase::Close() { UIManager::HideUIWnd(m_UIID); }

bool UIWndBase::Receive(std::string_view operation, std::string_view argument)
{
    (void)argument;
    if (operation != "Close")
        return false;
    Close();
    return true;
}

void UIWndBase::OnShowWnd(const UIWndData& wndData)
{
    SetTakesClicks(Object(), true); // It may have been closing when it was hidden.
    // UIManager listens for this event to learn that the base was reached. An override that
    // neither calls the base nor marks the window ready gets its window closed again.
    Messenger::Broadcast(QVGameEvent::Event_OnWndShow, this);
    RegisterMessage();
    // A return keeps the earlier predecessor, so going back does not overwrite where the player
    // first came from.
    if (!wndData.IsReturn())
        m_PreUIID = wndData.PreUIID();
    // An override that still waits for data can set this to false after calling the base;
    // UIManager then checks every frame until it is true.
    SetReadyShow(true);
}

void UIWndBase::OnAskedAgain(const UIWndData& wndData)
{
    if (!wndData.IsReturn())
        m_PreUIID = wndData.PreUIID();
}

void UIWndBase::OnHideWnd()
{
    // Ending the showing here tells UIManager::TellHidden that the base has run, so it does not
    // broadcast the hide event a second time.
    m_shown.End();
    RemoveMessage();
    Messenger::Broadcast(QVGameEvent::Event_OnWndHide, this);
}

void UIWndBase::OnReadShow() {}
void UIWndBase::InitWndOnAwake() {}
void UIWndBase::InitWndOnStart() {}
void UIWndBase::RegisterMessage() {}
void UIWndBase::RemoveMessage() {}
void UIWndBase::ResetUIData() {}
void UIWndBase::SetActiveByRoot(bool state) { Single<WindowOrder>().Show(*this, state); }

// ---- QVWnd

UIFlag QVWnd::GetUIFlag() const
{
    const Kind* kind = Kind::Find(typeid(*this));
    // Without a registered kind the present identifier stays as it is.
    return kind && kind->m_id != 0 ? static_cast<UIFlag>(kind->m_id) : m_UIID;
}

bool QVWnd::IsNeedSortDepth() const { return true; }
void QVWnd::SetIsShow(bool show) { UIWndBase::SetActiveByRoot(show); }
void QVWnd::SetWndFlag() { m_UIID = GetUIFlag(); }

void QVWnd::OnShowWnd(const UIWndData& wndData)
{
    UIWndBase::OnShowWnd(wndData);
    if (IsNeedSortDepth())
        FixDepth(Object(), GetUIFlag());
}

/* static */ void QVWnd::FixDepth(SceneObject& root, UIFlag selfUIFlag)
{
    // The window leaves itself out of the maximum, or it would climb with each showing. If the
    // highest other panel is at 40, its own start at 41.
    SetUIDepth(root, GetMaxDepthOfAllUI(selfUIFlag, nullptr) + 1);
}

/* static */ int QVWnd::GetMaxDepthOfAllUI(UIFlag exceptUI, const Component* exceptLuaWnd)
{
    int highest = 0;
    for (const auto& [id, wnd] : UIManager::SingleUIMgr().AllUIWnd()) {
        const QVWnd* sorted = dynamic_cast<const QVWnd*>(wnd.Get());
        if (id == exceptUI || !sorted || !sorted->IsNeedSortDepth())
            continue;
        highest = std::max(highest, GetUIMaxDepth(sorted->Object()));
        // A window that is about to appear has its depths already, and the panels of the two must not interleave.
        if (UIManager::IsUIShowing(id) && !sorted->ReadyShow())
            highest = std::max(highest, UIManager::GetUIMaxDepth(sorted->Object()));
    }
    // Script windows are found by walking the root, and the one being placed is excluded by
    // pointer instead of identifier.
    for (const Component* component : Quovella::QVUIRoot::Singleton().Object().AllBelow<Component>())
        if (component != exceptLuaWnd && IsScriptWindow(component))
            highest = std::max(highest, GetUIMaxDepth(component->Object()));
    return highest;
}

/* static */ int QVWnd::GetUIMaxDepth(const SceneObject& root)
{
    if (!root.IsActive())
        return 0;
    int highest = 0;
    for (const UIPanel* panel : UIPanel::Below(root, Inactive::Skip))
        highest = std::max(highest, panel->m_depth);
    return highest;
}

/// A panel below 0, such as the camera's pad, stays behind all windows.
/* static */ void QVWnd::SetUIDepth(SceneObject& root, int depth)
{
    std::vector<UIPanel*> panels = UIPanel::Below(root, Inactive::Include);
    std::erase_if(panels, [](const UIPanel* panel) { return panel->m_depth < 0; });
    // Equal depths keep their relative order but become distinct: from 41, panels at 3, 3 and 7
    // get 41, 42 and 43.
    std::ranges::stable_sort(panels, {}, &UIPanel::m_depth);
    for (UIPanel* panel : panels) {
        panel->m_depth = depth++;
        panel->MarkChanged();
    }
}

/* static */ void QVWnd::TryFixLuaWndDepth(Component* luaLoader)
{
    if (!IsScriptWindow(luaLoader))
        return;
    // The reference cast cannot throw, because IsScriptWindow has already turned away null and
    // other components.
    dynamic_cast<ScriptWindow&>(*luaLoader).m_place = Single<WindowOrder>().NextPlace();
    const int depth = GetMaxDepthOfAllUI(UIFlag::none, luaLoader) + 1;
    SetUIDepth(luaLoader->Object(), depth);
    Log::Info("#QV, fix lua wnd depth {0}, depth: {1}", luaLoader->Object().Name(), depth);
}

// ---- QVFullScreenWnd

bool QVFullScreenWnd::IsHide3DScene() const { return true; }
bool QVFullScreenWnd::IsHideAllPreWnd() const { return m_isHideAllPreWnd; }
void QVFullScreenWnd::SetIsHideAllPreWnd(bool hide) { m_isHideAllPreWnd = hide; }

void QVFullScreenWnd::OnShowWnd(const UIWndData& wndData)
{
    QVWnd::OnShowWnd(wndData);
    if (IsHideAllPreWnd())
        HideAllPreWnd();
}

void QVFullScreenWnd::OnHideWnd()
{
    QVWnd::OnHideWnd();
    if (IsHideAllPreWnd())
        Revert_HideAllPreWnd();
}

void QVFullScreenWnd::SetScene(SceneObject* scene)
{
    m_scene = scene;
    ShowScene(Object().IsActive());
}

void QVFullScreenWnd::ShowScene(bool isShown)
{
    if (m_scene)
        m_scene->SetActive(isShown);
}

/// They stay until this one stands, because its data may never come.
void QVFullScreenWnd::HideAllPreWnd() { Single<WindowOrder>().Cover(*this, m_hidedPreWnds); }
void QVFullScreenWnd::Revert_HideAllPreWnd() { Single<WindowOrder>().Uncover(UIID()); }

} // namespace Modules::UI
