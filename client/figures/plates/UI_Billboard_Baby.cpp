/*
 * Fills a baby's name plate, colouring both lines by the sex that Show stores, so Show has to come
 * before the other methods.
 */
#include "client/figures/plates/UI_Billboard_Baby.h"

#include "client/ui/widgets/UIFollow3DPosition.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_Baby)

void UI_Billboard_Baby::Show(std::string_view name, Sex_Type sexType)
{
    FollowPos().QuickUpdate();
    // A reused plate may still show the line of its former owner.
    lbl_OwnerName->Object().SetActive(false);
    m_sex = sexType;
    ResetName(name);
    Object().SetActive(true);
}

void UI_Billboard_Baby::ResetName(std::string_view name)
{
    lbl_Name->SetText(Format(m_sex == Sex_Type::Boy ? "[3ba5ff]{0}[-]" : "[ff458b]{0}[-]", PlainText(name)));
}

void UI_Billboard_Baby::ResetOwnerName(std::string_view name)
{
    // The text is translated with {0} still in it, since the key must not vary with the name.
    lbl_OwnerName->SetText(
        Format(Localization::Get(m_sex == Sex_Type::Boy ? "[3ba5ff]{0} 的[-]" : "[ff458b]{0} 的[-]"), PlainText(name)));
}

void UI_Billboard_Baby::UsingBabyView(bool isUsing, std::string_view ownerName)
{
    lbl_OwnerName->Object().SetActive(isUsing);
    if (isUsing)
        ResetOwnerName(ownerName);
}

} // namespace Modules::UI
