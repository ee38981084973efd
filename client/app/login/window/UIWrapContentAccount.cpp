/*
 * Runs the wheel of saved accounts and copies the centred one into the login fields. Start sets up
 * the range and the rows; after that Update checks the middle row for as long as the node is
 * active. Rows are reused while scrolling, so OnInitializeItem writes the name for whichever index
 * a row now stands for.
 */
#include "client/app/login/window/UIWrapContentAccount.h"

#include "client/app/login/ClientLogin.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

COMPONENT(UIWrapContentAccount)

void UIWrapContentAccount::Start()
{
    m_HideBtn->OnClick({this, &UIWrapContentAccount::Hide});
    m_WrapContent->m_onInitializeItem.Set({this, &UIWrapContentAccount::OnInitializeItem});
    m_WrapContent->m_isBounded = true;
    // Three accounts give the range -2 to 0, and OnInitializeItem turns -2 back into place 2 of
    // the list.
    m_WrapContent->m_minIndex = 1 - static_cast<int>(ClientLogin::Singleton().GetSavedAccountList().size()); // they go down
    m_WrapContent->m_maxIndex = 0;
    m_WrapContent->SortBasedOnScrollMovement();
    m_WrapContent->ResetChildPositions();
    for (const Ref<SceneObject>& row : m_WrapContent->Rows())
        OnClick(*row, {this, &UIWrapContentAccount::OnClickRow});
    ApplyCentered();
}

void UIWrapContentAccount::Update()
{
    if (m_CityNode->ActiveSelf())
        ApplyCentered();
}

/// The one in the middle is taken, any other comes there.
void UIWrapContentAccount::OnClickRow(SceneObject* row)
{
    if (m_CenterOnChild->Centered() == row)
        Hide();
    else
        m_CenterOnChild->CenterOn(row);
}

void UIWrapContentAccount::OnInitializeItem(SceneObject* row, int place, int realIndex)
{
    (void)place;
    if (UILabel* label = row->GetBelow<UILabel>(Inactive::Include)) {
        label->m_hasMarkup = false; // The label's text goes into the field as it is.
        label->SetText(ClientLogin::Singleton().GetSavedAccountList().at(static_cast<std::size_t>(std::abs(realIndex))).name);
    }
}

void UIWrapContentAccount::ApplyCentered()
{
    const SceneObject* row = m_CenterOnChild->Centered();
    const UILabel* label = row ? row->GetBelow<UILabel>() : nullptr;
    // Fields are written only when the name differs, so a password typed for the same account is
    // kept.
    if (!label || m_InputAccount->Value() == label->Text())
        return;
    m_InputAccount->SetValue(label->Text());
    const std::vector<Account>& accounts = ClientLogin::Singleton().GetSavedAccountList();
    // The password is looked up by the name on the label, and the first match counts.
    if (const auto saved = std::ranges::find(accounts, label->Text(), &Account::name); saved != accounts.end())
        m_InputPassword->SetValue(saved->password.Reveal());
}

void UIWrapContentAccount::Hide() { m_CityNode->SetActive(false); }

} // namespace Modules::UI
