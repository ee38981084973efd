#pragma once
#include <map>
#include <set>
#include <vector>

#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Which window lies above which. The order of the requests decides, also if a file comes late. What lies below a page is out
/// of sight, and what shows or hides it meanwhile counts when the page has gone.
class WindowOrder {
public:
    using Windows = std::vector<Ref<UIWndBase>>;

    void Ask(UIFlag id); // Before its file is loaded.
    u32 NextPlace() { return ++m_lastPlace; }

    void Stand(UIWndBase& wnd); // It is ready and has been in sight. From now on pages can cover it.
    void Leave(UIFlag id) { m_standing.erase(id); }
    bool IsStanding(UIFlag id) const { return m_standing.contains(id); }

    void Show(UIWndBase& wnd, bool isShown);
    /// The pages above a window close, and the player finds it as she has left it.
    void ComeBackTo(UIFlag id) const;
    void ComeUp(UIFlag id); // It comes up above all others, as if it were opened now.

    /// While a page stands, it keeps in this list what will be seen again.
    void Cover(UIWndBase& page, Windows& hidden) { m_pages[page.UIID()] = {&page, &hidden}; }
    void Uncover(UIFlag page);

private:
    struct Page {
        Ref<UIWndBase> m_wnd;
        Windows* m_hidden; // It lies in the page.
    };

    bool IsAbove(UIFlag one, UIFlag other) const;
    std::vector<UIFlag> PagesAbove(UIFlag id) const; // The topmost comes first.
    void RaiseLater(UIWndBase& wnd) const;

    std::map<UIFlag, u32> m_places;
    u32 m_lastPlace = 0;
    std::set<UIFlag> m_standing;
    std::map<UIFlag, Page> m_pages;
};

} // namespace Modules::UI
