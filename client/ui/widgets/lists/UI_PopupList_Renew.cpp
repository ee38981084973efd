/*
 * Opens and closes a short list of choices with two tweens, and reports a number each time a click
 * closes it. Closing only starts the reverse tweens; the object is switched off when the
 * background tween ends.
 */
#include "client/ui/widgets/lists/UI_PopupList_Renew.h"

#include "engine/base/Text.h"
#include "engine/ui/UITouch.h"

COMPONENT(UI_PopupList_Renew)

void UI_PopupList_Renew::Awake()
{
    taPanel->SetEnabled(false);
    tsBG->SetEnabled(false);
    engine::OnClick(*boxColl, {this, &UI_PopupList_Renew::OnClickBox});
    for (SceneObject* cell : cellRoot->Children()) {
        m_cells.emplace_back(cell);
        engine::OnClick(*cell, {this, &UI_PopupList_Renew::SelectedCell});
    }
}

void UI_PopupList_Renew::Start()
{
    if (!m_isShown) // it may be asked for before its first frame
        Object().SetActive(false);
}

void UI_PopupList_Renew::Show(int index)
{
    m_isShown = true;
    Object().SetActive(true);
    m_curChoose = index;
    Mark(index);
    taPanel->PlayForward();
    tsBG->PlayForward();
    // Reopened while still closing, the list would otherwise be switched off by the callback that
    // Hide has set.
    tsBG->m_onFinished.Clear();
}

void UI_PopupList_Renew::Hide()
{
    m_isShown = false;
    taPanel->PlayReverse();
    tsBG->PlayReverse();
    tsBG->m_onFinished.Set({this, &UI_PopupList_Renew::OnFinished});
}

void UI_PopupList_Renew::OnFinished() { Object().SetActive(false); }

void UI_PopupList_Renew::Mark(int index)
{
    // For an index without a cell the mark stays where it was.
    if (index < 0 || index >= std::ssize(m_cells))
        return;
    selected->SetParent(m_cells[static_cast<std::size_t>(index)].Get(), Keep::Local); // a closed list has no size to keep
    selected->SetLocalPosition({0, 2, 0});
}

void UI_PopupList_Renew::SelectedCell(SceneObject* go)
{
    const std::string_view name = go->Name();
    // "ab12" gives 12. The min keeps substr from throwing on names shorter than two characters.
    const int index = ParseOrZero<int>(name.substr(std::min<std::size_t>(2, name.size())));
    Mark(index);
    Hide();
    onPopupListChange(index);
}

void UI_PopupList_Renew::OnClickBox()
{
    Hide();
    // Reports the index given to Show, so a click beside the list leaves the choice as it was.
    onPopupListChange(m_curChoose);
}
