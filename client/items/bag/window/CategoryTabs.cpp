/*
 * Runs the two-level tab column: it folds the sub-bars in and out, and reports which main tab and
 * sub-tab are chosen. A click on a main tab goes through Select, which folds every bar at once and
 * unfolds the matching one, and then raises m_onMainChosen. Whether a bar is open is not stored;
 * it is read from the vertical scale of the bar, which the tweens drive. Bind has to come before
 * the other calls.
 */
#include "client/items/bag/window/CategoryTabs.h"

#include "client/core/scene/Named.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

namespace {

std::array<UITweener*, 3> TweensOfMenu(SceneObject& bar)
{
    return {&bar.Need<TweenScale>(), &bar.Need<TweenAlpha>(), &Named(*bar.Parent(), "Arrow").Need<TweenRotation>()};
}

} // namespace

void CategoryTabs::Bind(UI_TagManager& mainBar, std::vector<Ref<UI_TagManager>> subBars)
{
    m_mainBar = &mainBar;
    m_subBars = std::move(subBars);
    // Select comes first, so that listeners already read the new tab from Main() and Sub().
    mainBar.onChooseHandle.Add(m_life([this](int main) {
        Select(main);
        m_onMainChosen();
    }));
    for (const Ref<UI_TagManager>& bar : m_subBars) {
        bar->onChooseHandle.Add(m_life([this] { m_onSubChosen(); }));
        // The parent of a bar takes the clicks that fold and unfold it.
        OnClick(*bar->Object().Parent(), m_life([this, bar] { OnClickOpenMenu(*bar); }));
        // This runs at the end of both directions. A bar that has shrunk to zero height is
        // switched off, and the table then closes the gap.
        bar->Object().Need<TweenScale>().m_onFinished.Add(m_life([this, bar] {
            bar->Object().SetActive(bar->Object().LocalScale().y > 0);
            Arrange();
        }));
    }
}

void CategoryTabs::Select(int main)
{
    m_mainBar->SetSelectedIndex(main);
    for (const Ref<UI_TagManager>& bar : m_subBars) {
        // Sampling at factor 0 puts each tween at its start without playing it. OnClickOpenMenu
        // below relies on that start being a height of 0.
        for (UITweener* tween : TweensOfMenu(bar->Object())) {
            tween->SetEnabled(false);
            tween->SetFactor(0);
            tween->Sample(0, false);
        }
        bar->Object().SetActive(false);
    }
    // Main tab 1 owns m_subBars[0]. With seven bars, tab 8 has none, so the table is only laid out
    // again.
    if (main >= 1 && main <= std::ssize(m_subBars))
        OnClickOpenMenu(*m_subBars[main - 1]);
    else
        Arrange();
}

int CategoryTabs::Main() const { return m_mainBar->SelectedIndex(); }

int CategoryTabs::Sub() const
{
    return Main() >= 1 && Main() <= std::ssize(m_subBars) ? std::max(m_subBars[Main() - 1]->SelectedIndex(), 1) : 1;
}

void CategoryTabs::OnClickOpenMenu(UI_TagManager& bar)
{
    // A bar caught halfway, say at height 0.4, counts as open, so a click then folds it.
    const bool isFolded = bar.Object().LocalScale().y == 0;
    if (isFolded) { // The table makes room for the whole bar before it grows.
        bar.Object().SetActive(true);
        bar.Object().SetLocalScale(Vec3(1));
        Arrange();
        bar.Object().SetLocalScale({1, 0, 1});
    }
    for (UITweener* tween : TweensOfMenu(bar.Object()))
        tween->Play(isFolded);
}

void CategoryTabs::Arrange() const { m_mainBar->Object().Need<UITable>().Reposition(); }

} // namespace Modules::UI
