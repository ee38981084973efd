#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

class UI_TagManager;

namespace Modules::UI {

/// A column of main tabs, each with a bar of sub-tabs that folds out below it. Both count from 1.
/// The main bar is a table of the kit's <fold> parts.
class CategoryTabs : public Owner {
public:
    Signal<> m_onMainChosen, m_onSubChosen; // The player has chosen a tab.

    /// The sub-bars are in the order of their main tabs. Later main tabs have none.
    void Bind(UI_TagManager& mainBar, std::vector<Ref<UI_TagManager>> subBars);
    /// Selects a main tab and unfolds its bar. It tells nobody.
    void Select(int main);

    int Main() const;
    int Sub() const; // It is 1 for a main tab without a bar.

private:
    void OnClickOpenMenu(UI_TagManager& bar);
    void Arrange() const;

    Ref<UI_TagManager> m_mainBar;
    std::vector<Ref<UI_TagManager>> m_subBars;
};

} // namespace Modules::UI
