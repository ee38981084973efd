/*
 * Runs the window of saved outfits. Taps pick a slot, and the two buttons send a save or a wear
 * request for it to ClientClothGroups. The answers come back as messages, which reload the
 * fitting, redraw the cells or change the avatar. The fitting may be shared with the opener, so a
 * reload here changes the opener's fitting too.
 */
#include "client/items/outfits/groups/UI_ClothGroupsWnd.h"

#include "client/items/outfits/OutfitEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"

namespace Modules::UI {

WINDOW(UI_ClothGroupsWnd, ui_cloth_groups, ui_bag)

void UI_ClothGroupsWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*btn_Close, {this, &UI_ClothGroupsWnd::Close});
    OnClick(*btn_SaveGroup, {this, &UI_ClothGroupsWnd::SaveGroup});
    OnClick(*btn_UseGroup, {this, &UI_ClothGroupsWnd::UseGroup});
    m_clothGroupList.Make(*groupCellRoot, *m_groupPattern);
}

void UI_ClothGroupsWnd::RegisterMessage()
{
    Messenger::AddListener(ClientClothGroups::Str_UpdateClothNameRes, {m_shown, this, &UI_ClothGroupsWnd::InitCell});
    Messenger::AddListener(ClientClothGroups::Str_SelectClothGroupRes, {m_shown, this, &UI_ClothGroupsWnd::OnSelected});
    Messenger::AddListener(
        ClientClothGroups::Str_UpdateCurrentClothGroupRes, {m_shown, this, &UI_ClothGroupsWnd::OnCurrentSaved});
    Messenger::AddListener(ClientClothGroups::Str_UpdateClothGroupByIDRes, {m_shown, this, &UI_ClothGroupsWnd::OnSaved});
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, {m_shown, this, &UI_ClothGroupsWnd::ShowLook});
}

void UI_ClothGroupsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    tx_BG->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    const auto* openers = wndData.Get<Shared<BagFittingClothesLogic>>();
    m_bagFittingCloths = openers ? *openers : nullptr;
    if (!m_bagFittingCloths) {
        m_bagFittingCloths = MakeShared<BagFittingClothesLogic>();
        m_bagFittingCloths->InitData();
    }
    characterCtrl->ShowSelf();
    // Each showing starts without a choice, so saving and wearing are refused until the player
    // taps a slot.
    m_curSelectGroupID.reset();
    InitCell();
    Messenger::Broadcast(MessengerEventDef::OnEnterClothGroups);
}

void UI_ClothGroupsWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    characterCtrl->Clear();
    Messenger::Broadcast(MessengerEventDef::OnExitClothGroups);
}

void UI_ClothGroupsWnd::InitCell()
{
    const auto& groups = ClientClothGroups::Singleton().ClothGroups();
    m_clothGroupList.Show(groups.size(), [&](UI_Cell_ClothGroup& cell, int i) {
        // The groups have no index of their own, so cell i takes the entry i steps from the start.
        const ClientClothGroupData& group = *std::next(groups.begin(), i)->second;
        cell.OnShow(group, i, m_life([this, id = group.groupID] { SelectGroup(id); }));
        // Before a tap, kCurrentGroup serves for the highlight only; it does not count as a choice
        // for SaveGroup or UseGroup.
        cell.UpdateSelectState(m_curSelectGroupID.value_or(ClientClothGroups::kCurrentGroup));
    });
}

void UI_ClothGroupsWnd::SelectGroup(u8 id)
{
    m_curSelectGroupID = id;
    m_clothGroupList.Each([id](UI_Cell_ClothGroup& cell, int) { cell.UpdateSelectState(id); });
}

void UI_ClothGroupsWnd::SaveGroup()
{
    // The id is read only after Refused has found that there is one.
    if (!Refused({{!m_curSelectGroupID, "请先选择需要保存的搭配位!"}}))
        ClientClothGroups::Singleton().UpdateClothGroup(m_bagFittingCloths->GetConvertClothGroupInfo(), *m_curSelectGroupID);
}

void UI_ClothGroupsWnd::UseGroup()
{
    if (!Refused({{!m_curSelectGroupID, "请先选择需要使用的搭配位!"}}))
        ClientClothGroups::Singleton().SelectClothGroup(*m_curSelectGroupID);
}

void UI_ClothGroupsWnd::ShowLook()
{
    characterCtrl->Wear(ClientClothGroups::Singleton().GetCurrentEquipedCloth());
    // The worn mark depends on the current group, so the cells are redrawn along with the avatar.
    InitCell();
}

void UI_ClothGroupsWnd::OnSaved()
{
    InitCell();
    UIMessageMgr::ShowMessageTipsById("形象保存成功！");
}

void UI_ClothGroupsWnd::OnCurrentSaved(bool isSuccess)
{
    if (!isSuccess)
        return;
    m_bagFittingCloths->InitData();
    OnSaved();
}

void UI_ClothGroupsWnd::OnSelected(bool isSuccess, const std::vector<u32>& lostItems)
{
    if (!isSuccess)
        return;
    // OnShow only stores SaveGroup for later. InitData below runs before the player closes the
    // panel, so the save writes the newly loaded look into the chosen slot.
    if (!lostItems.empty())
        clothOverdueGroup->OnShow(lostItems, {this, &UI_ClothGroupsWnd::SaveGroup});
    m_bagFittingCloths->InitData();
}

} // namespace Modules::UI
