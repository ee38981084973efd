/*
 * Fills the wrap list's cells with texts and takes the cell that comes to rest in the middle as
 * the choice. A cell's name carries its entry number from filling to centring, so both callbacks
 * must agree on it. Show needs entries from InitContent each time, because Hide drops them.
 */
#include "client/ui/widgets/lists/UI_PopupListView.h"

#include "engine/base/Text.h"

COMPONENT(UI_PopupListView)

void UI_PopupListView::Awake()
{
    m_WrapContent->m_onInitializeItem.Set({this, &UI_PopupListView::OnInitializeItem});
    m_Center->m_onCenter.Set({this, &UI_PopupListView::OnCenterCallback});
}

void UI_PopupListView::OnEnable()
{
    UITouches::OnSelect().Add({ActiveLife(), this, &UI_PopupListView::CameraOnSelect});
    UITouches::OnClick().Add({ActiveLife(), this, &UI_PopupListView::OnClickAnywhere});
}

void UI_PopupListView::Show()
{
    Object().SetActive(true);
    m_WrapContent->SetItemCount(static_cast<int>(m_Items.size()));
    m_WrapContent->SortBasedOnScrollMovement();
    // Five entries after five keep the list's place and only change the texts; three after five
    // start again from the top.
    if (std::exchange(m_shownCount, m_Items.size()) == m_Items.size())
        m_WrapContent->RefreshAll();
    else
        m_WrapContent->ResetPanelAndChildPos(); // its last place may lie beyond these entries
    if (SceneObject* centered = m_Center->Centered(); centered && centered->ActiveSelf())
        OnCenterCallback(centered); // the same cell with another entry

    if (!m_Ta) {
        // Made once and replayed on later calls; the fade from 0 to 1 takes 0.15 seconds.
        m_Ta = &TweenAlpha::Begin(Object(), 0.15f, 1);
        m_Ta->m_from = 0;
    }
    m_Ta->PlayForward();
    m_Ta->ResetToBeginning();
}

void UI_PopupListView::Hide()
{
    Object().SetActive(false);
    // Cleared before the callback, so entries that the owner sets in there survive. The chosen
    // index stays readable.
    m_Items.clear();
    onHideCallback();
}

void UI_PopupListView::OnInitializeItem(SceneObject* go, int /*wrapIndex*/, int realIndex)
{
    const std::size_t index = static_cast<std::size_t>(std::abs(realIndex));
    if (index >= m_Items.size())
        return;
    if (UILabel* label = go->GetBelow<UILabel>(Inactive::Include))
        label->SetText(m_Items[index]);
    go->SetName(std::to_string(index));
}

void UI_PopupListView::OnCenterCallback(SceneObject* centeredObject)
{
    const std::optional<int> index = Parse<int>(centeredObject->Name());
    // Cells not yet filled may have a name that is no number, and old names may exceed a shorter
    // list.
    if (!index || *index < 0 || *index >= std::ssize(m_Items))
        return;
    m_CenterIndex = *index;
    if (m_Txt)
        m_Txt->SetText(m_Items[static_cast<std::size_t>(*index)]);
    onCenterCallback();
}

void UI_PopupListView::CameraOnSelect(SceneObject* selected, bool isSelect)
{
    // Losing the selection is ignored; only a newly selected object can close the list.
    if (isSelect && selected->Tag() != "Top")
        Hide();
}

void UI_PopupListView::OnClickAnywhere(SceneObject* clicked)
{
    if (!clicked) // empty space is never selected
        Hide();
}
