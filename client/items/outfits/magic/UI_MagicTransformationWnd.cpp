/*
 * Runs three windows around the transformation slots: the overview of slots, the window that gives
 * a slot its first name, and the quick change in a room. The first and the last draw the same
 * outfits from SlotOutfits. Renames from a slot's own field and from the naming window meet in
 * ChangeName, which checks for duplicates before it sends the request. The slots are redrawn when
 * the answer arrives.
 */
#include "client/items/outfits/magic/UI_MagicTransformationWnd.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/items/outfits/OutfitEvents.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_MagicTransformationWnd, ui_magic_translation_theatre)
WINDOW(UI_ChangeClothGroupsNameWnd, ui_cloth_groups_change_name, ui_bag)
WINDOW(UI_QuickChangeClothesWnd, ui_change_clothes, ui_bag)

namespace {

/// Returns the first outfits, which serve as slots.
std::vector<Shared<ClientClothGroupData>> SlotOutfits()
{
    constexpr std::size_t kSlots = 6;
    std::vector<Shared<ClientClothGroupData>> outfits;
    // The order of ClothGroups decides which outfits are slots. Nine outfits give the first six,
    // and four give just four.
    for (const auto& [id, group] : ClientClothGroups::Singleton().ClothGroups())
        if (outfits.size() < kSlots)
            outfits.push_back(group);
    return outfits;
}

} // namespace

void UI_MagicTransformationWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_buttonClose, {this, &UI_MagicTransformationWnd::OnClickClose});
    m_clothGroupList.Make(*m_slotGrid, *m_slotPattern);
}

void UI_MagicTransformationWnd::RegisterMessage()
{
    Messenger::AddListener(ClientClothGroups::Str_UpdateClothNameRes, {m_shown, this, &UI_MagicTransformationWnd::InitName});
    Messenger::AddListener(ClientClothGroups::Str_UnLockClothGroupRes, {m_shown, this, &UI_MagicTransformationWnd::InitName});
    // The editor has an avatar of its own, so this window clears its avatar and hides while the
    // editor is open, then restores both when it closes.
    Messenger::AddListener(
        MessengerEventDef::OnEnterChangeClothGroups, {m_shown, this, &UI_MagicTransformationWnd::OnEnterEditor});
    Messenger::AddListener(MessengerEventDef::OnExitChangeClothGroups, {m_shown, this, &UI_MagicTransformationWnd::ShowContent});
}

void UI_MagicTransformationWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    Messenger::Broadcast(MessengerEventDef::OnEnterClothGroups);
    ShowContent();
}

void UI_MagicTransformationWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_CharacterCtrl->Clear();
    Messenger::Broadcast(MessengerEventDef::OnExitClothGroups);
}

void UI_MagicTransformationWnd::ShowContent()
{
    // This undoes the hiding in OnEnterEditor; on a first showing it simply comes before the
    // avatar and the slots.
    SetIsShow(true);
    m_CharacterCtrl->ShowSelf();
    InitName();
}

void UI_MagicTransformationWnd::OnEnterEditor()
{
    m_CharacterCtrl->Clear();
    SetIsShow(false);
}

void UI_MagicTransformationWnd::InitName()
{
    const auto outfits = SlotOutfits();
    m_clothGroupList.Show(outfits.size(), [&](UI_MagicTransformationThemeWight& slot, int i) {
        slot.OnShow(*outfits[i], {this, &UI_MagicTransformationWnd::ChangeName});
    });
}

void UI_MagicTransformationWnd::ChangeName(u8 id, const std::string& name)
{
    ClientClothGroups& groups = ClientClothGroups::Singleton();
    // The name is compared with every outfit, not just the six slots, so a seventh outfit's name
    // is taken too. The slot's own name would also match, but OutfitNameInput does not hand over
    // an unchanged name.
    const bool isTaken =
        std::ranges::any_of(groups.ClothGroups(), [&](const auto& entry) { return entry.second->groupName == name; });
    if (!Refused({{isTaken, "与其他变身格重名了"}}))
        groups.UpDateClothGroupName(name, id);
}

void UI_MagicTransformationWnd::OnClickClose()
{
    Close();
    UIManager::Open(UIFlag::ui_bag);
}

// ---- The first name of a slot

void UI_ChangeClothGroupsNameWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    // The text is cut only on submit, so a longer one can still be in the field when the player
    // presses OK. OnClickBtnOk therefore checks the length again.
    inputName->m_onSubmit.Set(
        m_life([this] { inputName->SetValue(CommonFunc::GetStringByLength(inputName->Value(), NameLengthLimit)); }));
}

void UI_ChangeClothGroupsNameWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // If the data has no id, the one from the previous showing stays in use.
    m_groupID = wndData.Number<u8>().value_or(m_groupID);
    inputName->SetValue("");
}

void UI_ChangeClothGroupsNameWnd::OnClickBtnOk()
{
    const std::string name = inputName->Value();
    // The checks run from left to right and stop at the first refusal, so the player is told of
    // one fault at a time.
    if (NameRefused(name, {{NameFault::Empty, "魔法装扮名称不能为空！"}}, Tell::Box) || OutfitNameInput::IsForbidden(name) ||
        NameRefused(name, {{NameFault::TooLong, "昵称过长", NameLengthLimit}}))
        return;
    // The name was copied out of the field before the window closes. A duplicate is found only
    // afterwards, in ChangeName, so the player must then open this window again.
    CloseWnd();
    // The rename goes through the slot window; if that window is not there, the name is dropped.
    if (auto* slots = UIManager::GetUIWnd<UI_MagicTransformationWnd>(UIFlag::ui_magic_translation_theatre))
        slots->ChangeName(m_groupID, name);
}

// ---- The slots in a room

void UI_QuickChangeClothesWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*m_BgBtn, {this, &UI_QuickChangeClothesWnd::Close});
    m_clothGroupList.Make(*m_slotGrid, *m_slotPattern);
}

void UI_QuickChangeClothesWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto outfits = SlotOutfits();
    // Locked and unnamed slots are listed too, and it is OnClickButton that turns their taps down
    // with a reason.
    m_clothGroupList.Show(outfits.size(), [&](UI_ChangeClothThemeWight& slot, int i) { slot.OnShow(*outfits[i]); });
}

} // namespace Modules::UI
