/*
 * Keeps a name field in step with the saved name. Edits are cut to the length limit as they
 * happen, and a submit or the loss of focus commits the text. A committed name appears only when
 * the owner calls Show with it.
 */
#include "client/items/outfits/groups/OutfitNameInput.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Letters.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(OutfitNameInput)

void OutfitNameInput::Awake()
{
    Object().Need<UIInput>().m_onChange.Add({this, &OutfitNameInput::Cut});
    Object().Need<UIInput>().m_onSubmit.Add({this, &OutfitNameInput::Commit});
}

void OutfitNameInput::Show(std::string name)
{
    m_curGroupName = std::move(name);
    Object().Need<UIInput>().SetValue(m_curGroupName);
}

void OutfitNameInput::Cut()
{
    UIInput& input = Object().Need<UIInput>();
    // The saved name is exempt, so one that is already over the limit stays whole until edited.
    if (input.Value() != m_curGroupName)
        input.SetValue(CommonFunc::GetStringByLength(input.Value(), m_MaxCharLength));
}

void OutfitNameInput::OnSelect(bool isSelected)
{
    if (!isSelected)
        Commit();
}

void OutfitNameInput::Commit()
{
    const std::string name = Object().Need<UIInput>().Value();
    // The typed text was copied first because this overwrites it. A loss of focus after a submit
    // then finds the saved name and sends nothing.
    Show(m_curGroupName);
    if (IsSeen(name) && name != m_curGroupName && !IsForbidden(name))
        m_onRename(name);
}

/* static */ bool OutfitNameInput::IsForbidden(std::string name)
{
    std::string word;
    if (!FilterSensitiveWords::IsContainSensitiveWords(name, word))
        return false;
    UIMessageMgr::ShowMessageTips(Format(Localization::Get("ContainSensitiveWords"), word));
    return true;
}

} // namespace Modules::UI
