/*
 * Shows the three targets of an ordeal and the best value reached for each. Events of the bubble
 * dance feed Advance, which updates a row and redraws it through Show. The row's index ties
 * together m_rows, the labels and the check boxes, so their order must agree.
 */
#include "client/pets/catching/ordeal/UI_BubbleTarget.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/pets/spirits/ClientSpirit.h"

namespace Modules::UI {

COMPONENT(UI_BubbleTarget)

void UI_BubbleTarget::OnEnable()
{
    namespace Events = MessengerEventDef;
    const ClientSpirit& spirits = ClientSpirit::Singleton();
    // Progress starts again from zero whenever the component is enabled.
    m_rows = {Row{0, spirits.TargetOrdealPerfect}, Row{0, spirits.TargetOrdealScore}, Row{0, spirits.TargetOrdealCombo}};
    for (std::size_t index = 0; index < m_rows.size(); ++index)
        Show(index);
    Messenger::AddListener(Events::BubbleRefreshPrefectCount, ActiveLife()([this](i32 count) { Advance(0, count); }));
    Messenger::AddListener(Events::BubbleModeScoreChange, ActiveLife()([this](i32 score, i32) { Advance(1, score); }));
    Messenger::AddListener(
        Events::BubbleModeComboAdd, ActiveLife()([this](u32 combo, float) { Advance(2, static_cast<i32>(combo)); }));
}

/// The best value counts. A row that has reached its target stays as it is.
void UI_BubbleTarget::Advance(std::size_t index, i32 value)
{
    Row& row = m_rows.at(index);
    if (row.m_isMet || value <= row.m_best)
        return;
    // The shown value stops at the target: with a best of 40 and a target of 50, a value of 60
    // gives 50/50 and marks the row as met.
    row.m_best = std::min(value, row.m_target);
    row.m_isMet = value >= row.m_target;
    Show(index);
}

void UI_BubbleTarget::Show(std::size_t index)
{
    const Row& row = m_rows.at(index);
    lblTargetValue[static_cast<int>(index)].SetText(
        Format(row.m_isMet ? "[ffff00]{0}/{1}[-]" : "[ff0000]{0}[-]/[ffff00]{1}[-]", row.m_best, row.m_target));
    checkBox[static_cast<int>(index)].SetActive(row.m_isMet);
}

} // namespace Modules::UI
