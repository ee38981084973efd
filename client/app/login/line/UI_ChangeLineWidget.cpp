/*
 * Shows one line of the server with its name, load and selection, and reports clicks to its owner.
 * Init copies the line's info, which Info later returns and a language switch uses to build the
 * name again. The selection is kept only in which of the two objects is active.
 */
#include "client/app/login/line/UI_ChangeLineWidget.h"

#include "client/config/player/ProfileTables.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_ChangeLineWidget)

namespace {

std::string NameOf(i32 line)
{
    if (const Row<Item_t_change_line> row = Config_t_change_line::Singleton().FirstRow(&Item_t_change_line::f_LineID, line))
        return row->f_LineName();
    return Format(Localization::Get("{0}线"), i64{line} + 1);
}

} // namespace

void UI_ChangeLineWidget::Start() { engine::OnClick(Object(), {this, &UI_ChangeLineWidget::OnClickSelf}); }
void UI_ChangeLineWidget::OnClickSelf() { OnClick(this); }

void UI_ChangeLineWidget::Init(const CGameServerInfo& info, bool selected)
{
    m_info = info;
    // Both sides are made float first, as integer division would cut every partly filled line to
    // 0.
    const float load = static_cast<float>(info.m_nOnlinePlayersNum) / static_cast<float>(info.m_nLimitNum);
    m_labelName->SetText(NameOf(info.m_nLine));
    m_labelState->SetKey(GetState(load));
    m_bar->Set(load >= 0 ? load : 1); // a line for nobody is full
    SetSelected(selected);
}

void UI_ChangeLineWidget::OnLanguageSwitched() { m_labelName->SetText(NameOf(m_info.m_nLine)); }

const CGameServerInfo& UI_ChangeLineWidget::Info() const { return m_info; }
bool UI_ChangeLineWidget::Selected() const { return m_objSelected->ActiveSelf(); }

void UI_ChangeLineWidget::SetSelected(bool selected)
{
    m_objSelected->SetActive(selected);
    m_objUnselected->SetActive(!selected);
}

/* static */ std::string_view UI_ChangeLineWidget::GetState(float load)
{
    // 30 players of 100 give 0.3, so "流畅"; exactly 0.75 is already "爆满". With 0 of 0 the load is
    // NaN, every comparison fails and the result is "爆满" as well.
    return load < 0.25f ? "极速" : load < 0.5f ? "流畅" : load < 0.75f ? "拥堵" : "爆满";
}

} // namespace Modules::UI
