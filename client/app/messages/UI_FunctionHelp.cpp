#include "client/app/messages/UI_FunctionHelp.h"

#include "client/config/app/HelpTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_FunctionHelp, ui_function_help)
COMPONENT(UI_FunctionHelpListening)

void UI_FunctionHelp::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    m_funId = wndData.Number<u16>();
    ShowText();
}

void UI_FunctionHelp::OnLanguageSwitched() { ShowText(); }

void UI_FunctionHelp::ShowText()
{
    if (!m_funId)
        return;
    const Row<Item_t_functional_description> row = Config_t_functional_description::Singleton().GetConfig(*m_funId);
    if (!row)
        return;
    std::string text = Replace(row->f_Content(), "\\n", "\n");
    if (*m_funId == static_cast<u16>(eFunctionHelpType::FunIdolCombination))
        text = Format(text, ClientIdol::Singleton().mineGroupId());
    lblConent->SetText(Format(UI_MessageBoxWnd::m_FontColor, text));
}

void UI_FunctionHelpListening::OnClick() { UIManager::Open(UIFlag::ui_function_help, {.data = static_cast<u16>(HelpType)}); }

} // namespace Modules::UI
