/*
 * Counts the tokens held for each window in one shared map. The first token hides the window, and
 * the last one to end removes the entry and shows it again.
 */
#include "client/ui/windows/Aside.h"

#include <map>

#include "client/core/UIFlag.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Singleton.h"

namespace Modules::UI {

namespace {

struct HeldAside {
    std::map<UIFlag, int> m_tokens;
};

void Show(UIFlag window, bool isShown)
{
    if (UIWndBase* found = UIManager::GetUIWnd(window))
        found->SetActiveByRoot(isShown);
}

} // namespace

Aside::Aside(UIFlag window) : m_window(window)
{
    if (++Single<HeldAside>().m_tokens[window] == 1)
        Show(window, false);
}

/* static */ void Aside::During(Lifetime& life, UIFlag window)
{
    life.AtEnd([token = std::make_shared<Aside>(window)] { token->End(); });
}

void Aside::End()
{
    // The token gives up its window first, so that End called by hand and again by the destructor
    // lowers the count once.
    const UIFlag window = std::exchange(m_window, UIFlag::none);
    std::map<UIFlag, int>& tokens = Single<HeldAside>().m_tokens;
    if (window == UIFlag::none || --tokens[window] > 0)
        return;
    tokens.erase(window);
    Show(window, true);
}

} // namespace Modules::UI
