/*
 * Shows one spirit of the handbook and lets the player switch between its stages. Create passes
 * the entry as window data, OnShowWnd loads the stages and sets their tags, and Choose then fills
 * the page from one row. A tap on a tag runs the same Choose, so both ways give the same page.
 */
#include "client/progress/handbook/UI_IllSpilit_Detail.h"

#include "client/role/record/OwnSex.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_IllSpilit_Detail, ui_illspilit_detail, ui_illustration)

/* static */ void UI_IllSpilit_Detail::Create(const Row<Collection::Entry>& entry)
{
    UIManager::Open(UIFlag::ui_illspilit_detail, {.data = entry});
}

void UI_IllSpilit_Detail::InitWndOnAwake()
{
    OnClick(*BtnBack, {this, &UI_IllSpilit_Detail::Close});
    m_stages->onChooseHandle.Set({this, &UI_IllSpilit_Detail::Choose});
    // The row is read at the time of the claim, so the text belongs to the stage chosen last.
    m_claim->m_onClaimed.Set(m_life([this] { Process->SetText(Collection::CollectedText(*m_curConfig, OwnSex())); }));
}

void UI_IllSpilit_Detail::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const Row<Collection::Entry>* entry = wndData.Get<Row<Collection::Entry>>();
    // Without an entry there are no stages to load, so this leaves before Choose needs a row.
    if (!entry)
        return Close();
    m_rows = Collection::StagesOf(*entry);
    // A stage may have an empty row. Its tag then gets false, but it keeps its place, so tag
    // numbers and row indexes stay equal.
    for (int stage = 0; stage < std::ssize(m_rows.m_rows); ++stage)
        m_stages->SetTagStatus(stage, bool(m_rows.m_rows[static_cast<std::size_t>(stage)]));
    Choose(m_rows.m_given);
}

void UI_IllSpilit_Detail::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    textureCtrl->Clear();
}

void UI_IllSpilit_Detail::Choose(int stage)
{
    m_curConfig = m_rows.m_rows.at(static_cast<std::size_t>(stage));
    m_stages->SetSelectedIndex(stage);
    Name->SetText(Collection::NameOf(*m_curConfig, OwnSex()));
    TipTrans->SetActive(!m_curConfig->f_ProvenanceDescription.empty());
    Tip->SetText(Collection::SourceOf(*m_curConfig));
    Process->SetText(Collection::CollectedText(*m_curConfig, OwnSex()));
    m_claim->Show(m_curConfig);
    uiGrid->Show(m_curConfig->OperationAttrList());
    textureCtrl->ShowSpirit(Collection::SpiritOf(*m_curConfig));
}

} // namespace Modules::UI
