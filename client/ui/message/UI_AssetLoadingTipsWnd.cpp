/*
 * Shows progress tips over widgets whose content is still loading, and reuses the tips afterwards.
 * Create loads the prefab, AddWindow makes the window from it, and Awake registers the window,
 * after which the Show calls reach ShowTips. That picks a tip and hands it to Begin; from then on
 * the window's Update drives it until its bar is done or gone, and End brings it back under the
 * window's root.
 */
#include "client/ui/message/UI_AssetLoadingTipsWnd.h"

#include "client/assets/AssetItems.h"
#include "client/core/UIFlag.h"
#include "engine/base/Smooth.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/script/Show.h"

COMPONENT(CtrlAssetLoadingTips)
COMPONENT(UI_AssetLoadingTipsWnd)

namespace {

SHOW_TO_SCRIPTS = {script::Show<&UI_AssetLoadingTipsWnd::Create>("UI_AssetLoadingTipsWnd.Create")};

constexpr float kSmoothingTime = 0.3f;
constexpr float kAhead = 0.1f; // what is shown runs ahead of the load

struct Tips {
    Own<WidgetAssetItem> m_asset;
    Ref<UI_AssetLoadingTipsWnd> m_window;
};

// Without a prefab no window is made, and the Show calls go on doing nothing.
void AddWindow()
{
    if (const Shared<const Template> prefab = Single<Tips>().m_asset->Prefab())
        Instantiate(*prefab, &WidgetAssetItem::WidgetRoot());
}

} // namespace

// ---- One tip

void CtrlAssetLoadingTips::Begin(const LoadingBar& bar, SceneObject& parent, const Vec3& localPos, int startDepth)
{
    m_bar = bar;
    m_isUsed = true;
    Object().SetParent(&parent, Keep::Local);
    Object().SetLocalPosition(localPos);
    Object().SetLocalAngles(Vec3(0));
    Object().SetLocalScale(Vec3(1));
    // The number lies above the sprite, and both above the widget: over a widget of depth 10 they
    // get 11 and 12.
    m_spritePercent->SetDepth(startDepth + 1);
    m_labelPercent->SetDepth(startDepth + 2);
    m_smoothProgress = m_curVelProgress = m_timer = 0;
    UpdatePercent();
}

// Begin calls this as well as the window, so a tip that starts anew is normally hidden at once
// until its second has passed again.
void CtrlAssetLoadingTips::UpdatePercent()
{
    m_timer += Clock::Delta();
    const bool isLong = m_timer >= StartShowingTime;
    Object().SetActive(isLong);
    if (isLong && m_bar) {
        // The target lies 0.1 ahead, so a load at 0.5 moves towards 60. At the end it is 1.1,
        // which lets the smoothed value pass 1 instead of creeping up to it; the clamp then keeps
        // the text at 100.
        m_smoothProgress =
            Smoothed(m_smoothProgress, m_bar->Progress() + kAhead, m_curVelProgress, kSmoothingTime, Clock::Delta());
        const float shown = std::clamp(m_smoothProgress, 0.0f, 1.0f);
        m_spritePercent->SetFillAmount(shown);
        m_labelPercent->SetText(std::to_string(static_cast<int>(shown * 100)));
    }
    // A bar that is gone ends the tip at once, but a finished one is noticed only after the first
    // second. Until then the tip of a short load stays hidden and in use.
    if (!m_bar || (isLong && m_bar->IsDone()))
        End();
}

// Moves the tip out of the widget that it covered, so that it does not share that widget's fate.
// It leaves the list alone, since Update may be walking through it.
void CtrlAssetLoadingTips::End()
{
    m_bar = {};
    m_isUsed = false;
    Object().SetActive(false);
    if (const UI_AssetLoadingTipsWnd* window = UI_AssetLoadingTipsWnd::Singleton())
        Object().SetParent(&window->Root(), Keep::Local);
}

// ---- The window

void UI_AssetLoadingTipsWnd::Create()
{
    Own<WidgetAssetItem>& asset = Single<Tips>().m_asset;
    if (asset)
        return;
    // Stored before Load, because AddWindow finds the asset through the same place. A second
    // Create during the load sees it and returns.
    asset = New<WidgetAssetItem>(UIFlag::ui_message, UIFlag::ui_qv_asset_loading_tips);
    asset->Load(AddWindow);
}

UI_AssetLoadingTipsWnd* UI_AssetLoadingTipsWnd::Singleton() { return Single<Tips>().m_window.Get(); }

void UI_AssetLoadingTipsWnd::Awake()
{
    Single<Tips>().m_window = this;
    m_temp->Object().SetActive(false);
}

// Create tests this asset, so releasing it is what allows the window to be loaded again.
void UI_AssetLoadingTipsWnd::OnDestroy() { Single<Tips>().m_asset.reset(); }

void UI_AssetLoadingTipsWnd::Show(const LoadingBar& bar, UIWidget& parent, const Vec3& localPos)
{
    Show(bar, parent.Object(), localPos, parent.m_depth);
}

void UI_AssetLoadingTipsWnd::Show(const LoadingBar& bar, SceneObject& parent, const Vec3& localPos, int startDepth)
{
    if (UI_AssetLoadingTipsWnd* window = Singleton())
        window->ShowTips(bar, parent, localPos, startDepth);
}

void UI_AssetLoadingTipsWnd::Show(const LoadingBar& bar, const Vec3& localPos, int startDepth)
{
    if (UI_AssetLoadingTipsWnd* window = Singleton())
        window->ShowTips(bar, window->Root(), localPos, startDepth);
}

/// The bar's own tip begins anew, else an idle one is taken, else a new one made.
void UI_AssetLoadingTipsWnd::ShowTips(const LoadingBar& bar, SceneObject& parent, const Vec3& localPos, int startDepth)
{
    // A tip in use hangs under a foreign parent and may be destroyed with it. Such entries go
    // first, as the searches below dereference each one.
    std::erase_if(m_listTips, [](const Ref<CtrlAssetLoadingTips>& tip) { return !tip; });
    const auto find = [&](const auto& test) {
        const auto found = std::ranges::find_if(m_listTips, test);
        return found == m_listTips.end() ? nullptr : found->Get();
    };
    CtrlAssetLoadingTips* tip = find([&](const auto& other) { return other->IsValid() && other->Bar() == bar; });
    if (!tip)
        tip = find([](const auto& other) { return !other->IsValid(); });
    if (!tip) {
        tip = Instantiate(m_temp->Object(), &Root()).Get<CtrlAssetLoadingTips>();
        m_listTips.emplace_back(tip);
    }
    tip->Begin(bar, parent, localPos, startDepth);
}

void UI_AssetLoadingTipsWnd::Update()
{
    std::erase_if(m_listTips, [](const Ref<CtrlAssetLoadingTips>& tip) { return !tip; });
    for (const Ref<CtrlAssetLoadingTips>& tip : m_listTips)
        if (tip->IsValid())
            tip->UpdatePercent();
}
