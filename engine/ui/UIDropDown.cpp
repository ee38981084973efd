/*
 * Keeps a list of choices and the index of the chosen one, and builds the rows of the open list
 * anew at each click. A touched row comes back through OnRow, where its place among its siblings
 * is the index of the choice. The grid must therefore hold nothing but rows, in the order of
 * m_choices.
 */
#include "engine/ui/UIDropDown.h"

#include "engine/base/Text.h"

namespace engine {

COMPONENT(UIDropDown)

void UIDropDown::Awake()
{
    UIEventListener::Get(Object());
    UIEventListener::Get(*m_choiceShield).m_onClick.Set({this, &UIDropDown::Close});
    // Choices that were set before Awake win over those in the settings.
    if (!m_choices.empty())
        return;
    std::vector<std::string> keys;
    for (const std::string_view key : Split(m_choiceText, ";", Empty::Drop))
        keys.emplace_back(Trim(key));
    SetChoices(std::move(keys));
}

void UIDropDown::SetChoices(std::vector<std::string> keys, int chosen)
{
    Close();
    m_choices = std::move(keys);
    // Without this, choosing index 0 again would count as no change and the label would stay
    // empty. With no choices, Choose ignores the 0 and -1 remains.
    m_chosen = -1;
    m_chosenLabel->SetText("");
    Choose(chosen >= 0 && chosen < std::ssize(m_choices) ? chosen : 0, false);
}

void UIDropDown::Choose(int index, bool notify)
{
    // The range is tested first, so a bad index leaves m_chosen alone.
    if (index < 0 || index >= std::ssize(m_choices) || std::exchange(m_chosen, index) == index)
        return;
    m_chosenLabel->SetKey(m_choices[static_cast<std::size_t>(index)]);
    if (notify)
        m_onChange(index);
}

void UIDropDown::OnClick()
{
    SceneObject& grid = m_choiceGrid->Object();
    for (SceneObject* row : grid.Children())
        Destroy(row);
    m_choiceList->SetActive(true);
    for (const std::string& key : m_choices) {
        SceneObject& row = AddChild(grid, *m_choiceRow);
        row.SetActive(true);
        if (UILabel* label = row.GetBelow<UILabel>())
            label->SetKey(key);
        if (SceneObject* mark = row.Child("Mark"))
            mark->SetActive(row.SiblingIndex() == m_chosen);
        UIEventListener::Get(row).m_onClick.Set({this, &UIDropDown::OnRow});
    }
    m_choiceGrid->Reposition();
    if (UIScrollView* view = m_choiceList->GetBelow<UIScrollView>())
        view->ResetPosition();
}

void UIDropDown::OnRow(SceneObject* row)
{
    // The list is closed before the listeners hear of the choice.
    Close();
    Choose(row->SiblingIndex());
}

void UIDropDown::Close()
{
    if (m_choiceList)
        m_choiceList->SetActive(false);
}

} // namespace engine
