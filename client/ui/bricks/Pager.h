#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class UILabel;
class UIScrollView;
} // namespace engine

/// Turns pages by two arrows, by a swipe, or by pulling a list past its end. Pages count from 0.
class Pager : public Owner {
public:
    /// Any of the widgets may be null.
    struct Widgets {
        SceneObject* m_previous = nullptr; // An arrow hides while there is no page in its direction.
        SceneObject* m_next = nullptr;
        UILabel* m_label = nullptr; // It shows "2/5".
        SceneObject* m_swipeArea = nullptr;
        UIScrollView* m_pulledList = nullptr;
    };

    Signal<int> m_onPage; // The page has changed through the player or through Go.

    void Bind(const Widgets& widgets);
    /// Tells nobody. There is always one page at least, and the current page stays inside the range.
    void SetPages(int count);
    void SetPages(int count, int page);
    /// Ignores a page that does not exist.
    void Go(int page);

    int Page() const { return m_page; }
    int Pages() const { return m_count; }

private:
    void OnSwiped();
    void OnPulled();

    Ref<SceneObject> m_previous;
    Ref<SceneObject> m_next;
    Ref<UILabel> m_label;
    Ref<UIScrollView> m_list;
    int m_page = 0;
    int m_count = 1;
};
