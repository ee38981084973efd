/*
 * Builds one list of tabs from the emoji sets in the config and one list of cells for the chosen
 * set. A click on a tab runs ShowSymbol again, which rebuilds both, so the marked tab and the
 * cells stay in step. A click on a cell broadcasts the emoji's token and does not close the
 * picker; which input takes the token is up to the listeners.
 */
#include "client/config/social/ChatTables.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/cells/ChatText.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The emoji picker. It opens with the world position of the button that it stands above, and closes with the next click beside
/// it, which still does what it is for: "Send" sends.
class UI_ChatSymbol : public QVNormalWnd {
    WIDGET(SceneObject, m_escape);
    WIDGET(SceneObject, m_anchor);
    WIDGET(SceneObject, m_tabGrid);
    WIDGET(SceneObject, m_tabPattern);
    WIDGET(SceneObject, m_symbolGrid);
    WIDGET(SceneObject, m_cellPattern);
    WIDGET(SceneObject, m_BuyRoot);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ShowSymbol(u32 setId);
    void OnAnyClick(SceneObject* clicked);

    CellList<SceneObject> m_tabs, m_symbols;
    i64 m_openingFrame = 0;
};
WINDOW(UI_ChatSymbol, ui_chat_symbol, ui_world)

void UI_ChatSymbol::InitWndOnAwake()
{
    UIEventListener::Get(*m_escape).m_onClick.Set({this, &UI_ChatSymbol::Close});
    m_tabs.Make(*m_tabGrid, *m_tabPattern);
    m_symbols.Make(*m_symbolGrid, *m_cellPattern);
}

void UI_ChatSymbol::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto button = wndData.Get<Vec3>())
        m_anchor->SetPosition(*button);
    ShowSymbol(1);
    // OnAnyClick compares against this frame. The click that opens the picker can still be
    // reported within it, and would otherwise close the picker at once.
    m_openingFrame = Clock::Frame();
    UITouches::OnClick().Add({m_shown, this, &UI_ChatSymbol::OnAnyClick});
}

void UI_ChatSymbol::OnAnyClick(SceneObject* clicked)
{
    const bool isOpeningClick = m_openingFrame == Clock::Frame();
    if (!isOpeningClick && !(clicked && clicked->IsBelow(Object())))
        Close();
}

void UI_ChatSymbol::ShowSymbol(u32 setId)
{
    // Set 2 gets no tab, but the lookup by ID further down does not leave it out.
    constexpr u32 kUnlistedSet = 2;
    std::vector<const Item_t_symbol*> sets;
    for (const Item_t_symbol& set : Config_t_symbol::Singleton().Array)
        if (set.f_ID != kUnlistedSet)
            sets.push_back(&set);
    m_tabs.Show(sets.size(), [&](SceneObject& tab, int i) {
        tab.GetBelow<UILabel>()->SetText(sets[i]->f_Name());
        tab.Need<UISprite>().SetSprite(sets[i]->f_ID == setId ? "tab_selected" : "glass");
        // The ID is copied into the handler, since the list of sets is gone by the time of the
        // click.
        UIEventListener::Get(tab).m_onClick.Set(m_life([this, id = sets[i]->f_ID] { ShowSymbol(id); }));
    });
    const Row<Item_t_symbol> set = Config_t_symbol::Singleton().GetConfig(setId);
    m_BuyRoot->SetActive(set && set->f_bBuy == 1);
    m_symbols.Show(set ? set->f_MaxNum : 0, [&](SceneObject& cell, int i) {
        // Emojis count from 1 and cells from 0, so the fifth cell of set 3 shows emoji 5 and sends
        // "#35#".
        cell.GetBelow<UI_Cell_ChatSymbol>()->Show(setId, i + 1);
        UIEventListener::Get(cell).m_onClick.Set(m_life(
            [token = Format("#{0}{1}#", setId, i + 1)] { Messenger::Broadcast(ChatCommonDef::Str_AddSymbolName, token); }));
    });
    m_symbols.ScrollToStart();
}

} // namespace Modules::UI
