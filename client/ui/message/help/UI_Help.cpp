/*
 * Turns a help type into pages of text and pictures to leaf through. A first opening and a
 * repeated request both go through Explain, which looks up the row, starts at page one, rebuilds
 * the page marks and refreshes. The arrows change m_curPageCount and refresh again; a language
 * switch rewrites the text alone. MakeMarks, ShowText and Refresh rely on a row in m_config, so
 * their callers test it first.
 */
#include "client/ui/message/help/UI_Help.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/HelpTables.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_Help, ui_help)

void UI_Help::InitWndOnAwake()
{
    engine::OnClick(*BtnClose, {this, &UI_Help::Close});
    engine::OnClick(*BtnLeft, {this, &UI_Help::OnClickLeft});
    engine::OnClick(*BtnRight, {this, &UI_Help::OnClickRight});
    for (SceneObject* object : {BtnLeft.Get(), BtnRight.Get(), &RedPointGrid->Object(), &RedPointPrefab->Object()})
        object->SetActive(false);
}

void UI_Help::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    Explain(wndData);
}

void UI_Help::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    Explain(wndData);
}

void UI_Help::Explain(const UIWndData& wndData)
{
    const std::optional<HelpType> data = wndData.Number<HelpType>();
    // A missing or unknown type leaves m_config null: what was shown stays, but the arrows and a
    // language switch then do nothing.
    m_config = data ? Config_t_help::Singleton().GetItemByType(*data) : nullptr;
    if (!m_config)
        return;
    m_type = *data;
    m_curPageCount = 1;
    MakeMarks();
    Refresh();
}

void UI_Help::MakeMarks()
{
    // The marks of the topic shown before go first, or a second request would add its own to them.
    for (const Ref<UIToggle>& old : std::exchange(m_redPointToggleList, {}))
        Destroy(&old->Object());
    const bool hasPages = m_config->PageCount() > 1;
    RedPointGrid->Object().SetActive(hasPages);
    for (i32 page = 0; hasPages && page < m_config->PageCount(); ++page) {
        SceneObject& mark = Instantiate(RedPointPrefab->Object(), &RedPointGrid->Object());
        mark.SetActive(true);
        m_redPointToggleList.emplace_back(mark.Get<UIToggle>());
    }
    RedPointGrid->Reposition();
}

void UI_Help::OnLanguageSwitched()
{
    if (m_config)
        ShowText();
}

void UI_Help::ShowText()
{
    const std::vector<std::string> texts = m_config->TextArray();
    const std::size_t page = static_cast<std::size_t>(m_curPageCount - 1);
    // A page without a text clears the label, so that the text of the page before does not linger.
    TipLabel->SetText(page < texts.size() ? texts[page] : std::string());
}

void UI_Help::Refresh()
{
    const std::size_t page = static_cast<std::size_t>(m_curPageCount - 1);
    ShowText();
    BtnLeft->SetActive(m_curPageCount > 1);
    BtnRight->SetActive(m_curPageCount < m_config->PageCount());
    for (std::size_t i = 0; i < m_redPointToggleList.size(); ++i)
        m_redPointToggleList[i]->Set(i == page, false);
    // Pictures are numbered through the pages from 1: with three slots, page index 1 shows numbers
    // 4, 5 and 6.
    for (std::size_t i = 0; i < m_pictures.size(); ++i)
        m_pictures[i].Show(texture[static_cast<int>(i)],
            New<ImageAssetItem>(UIManager::Str_HelpImage, Format("{0}_{1}", m_type, page * m_pictures.size() + i + 1)));
}

void UI_Help::OnClickLeft()
{
    if (!m_config || m_curPageCount <= 1)
        return;
    --m_curPageCount;
    Refresh();
}

void UI_Help::OnClickRight()
{
    if (!m_config || m_curPageCount >= m_config->PageCount())
        return;
    ++m_curPageCount;
    Refresh();
}

} // namespace Modules::UI
