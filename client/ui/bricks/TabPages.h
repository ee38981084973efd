#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

class UI_TagManager;

/// Runs the pages behind a bar of tabs. What a page begins on the lifetime that it is handed ends when the page is left.
class TabPages : public Owner {
public:
    struct Page {
        Callback<Lifetime&> m_enter;
        Callback<> m_leave;
    };

    ~TabPages() override { m_visit.End(); }

    /// The bar shows and hides the pages' objects; tabs are numbered as the bar numbers them.
    void Bind(UI_TagManager& bar);
    void Add(int tab, Callback<Lifetime&> enter, Callback<> leave = {});

    /// Leaves the current page and enters this one, even if it is the same.
    void Select(int tab);
    /// Leaves the current page; a window calls it when it hides.
    void LeavePage();
    std::optional<int> Selected() const { return m_selected; }

private:
    Ref<UI_TagManager> m_bar;
    std::map<int, Page> m_pages;
    std::optional<int> m_selected;
    Lifetime m_visit;
};
