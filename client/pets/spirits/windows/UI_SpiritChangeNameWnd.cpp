/*
 * A popup that cuts the text to the limit while it is typed, checks it on OK and hands it to the
 * cultivate window. That window sends the request and tells its outcome, since this one is closed
 * by then.
 */
#include "client/core/helpers/CommonFunc.h"
#include "client/pets/spirits/windows/UI_SpiritCultivateWnd.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Asks for a new name for the selected spirit.
class UI_SpiritChangeNameWnd : public UI_PopupWnd {
    static constexpr int nickNameLengthLimit = 12;

    WIDGET(UIInput, inputName);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;
};

WINDOW(UI_SpiritChangeNameWnd, ui_spirit_change_name, ui_spirit)

void UI_SpiritChangeNameWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    // Runs on every change, so pasted text is cut as well.
    inputName->m_onChange.Add(
        m_life([this] { inputName->SetValue(CommonFunc::GetStringByLength(inputName->Value(), nickNameLengthLimit)); }));
}

void UI_SpiritChangeNameWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    inputName->SetValue("");
}

void UI_SpiritChangeNameWnd::OnClickBtnOk()
{
    const std::string name = inputName->Value();
    // A refusal leaves the popup open with its text. The checks run in order, so an empty name is
    // told first.
    if (NameRefused(name, {{NameFault::Empty, "精灵名字不能为空！"}}, Tell::Box) ||
        NameRefused(
            name, {{NameFault::Sensitive, "ContainSensitiveWords"}, {NameFault::TooLong, "昵称过长", nickNameLengthLimit}}))
        return;
    // The name was copied above, so it no longer depends on the input.
    CloseWnd();
    if (UI_SpiritCultivateWnd* window = UIManager::GetUIWnd<UI_SpiritCultivateWnd>(UIFlag::ui_spirit_cultivate))
        window->OnChangeNameWndCallback(name);
}

} // namespace Modules::UI
