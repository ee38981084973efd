/*
 * Lists rewards and lets the player try them on an avatar. OnShowWnd copies the parameters, drops
 * unusable items, fills the list and then opens the fitting room with the look from StartingLook.
 * A click goes through OnClickItem to the fitting room, whose m_onChanged refreshes the cells, so
 * that FillCell works out the selected, tried-on and locked marks afresh.
 */
#include "client/items/packs/previews/UI_CommonRewardPreviewWnd.h"

#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupFacilities.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_CommonRewardPreviewWnd, ui_common_reward_preview)
COMPONENT(UI_CommonRewardPreviewCellCtrl)

void UI_CommonRewardPreviewCellCtrl::Show(const Shared<ClientItemData>& item, bool isSelected, bool isTriedOn)
{
    ShowItem(item);
    m_selectedFrame->SetActive(isSelected);
    equipedRoot->SetActive(isTriedOn);
    OnClick(*m_BtnTip, m_life([this] { UI_ItemInfoWnd::Create(m_ItemData); }));
}

void UI_CommonRewardPreviewCellCtrl::ShowUnlockLevel(u32 level)
{
    m_lockPlate->SetActive(level != 0);
    unLockFlagLbl->SetText(Format(Localization::Get("DanceGroup_UnlockTips"), level));
}

void UI_CommonRewardPreviewWnd::InitWndOnAwake()
{
    OnClick(*m_BtnClose, {this, &UI_CommonRewardPreviewWnd::Close});
    m_fitting->m_onChanged.Set(m_life([this] { m_cells.Refresh(); }));
}

void UI_CommonRewardPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto* param = wndData.Get<ParamCommonCommonRewardPreview>())
        m_currData = *param;
    // FillCell dereferences the items without a check, so null ones must go before the list is
    // counted.
    std::erase_if(m_currData.m_itemDataList, [](const Shared<ClientItemData>& item) { return !item || !item->ConfigData(); });
    m_cells.Make(*m_WrapContentHelp, Template::Of(*m_rowPattern), {this, &UI_CommonRewardPreviewWnd::FillCell});
    m_cells.Show(m_currData.m_itemDataList.size());
    m_fitting->Open(StartingLook());
}

PreviewHolder::Look UI_CommonRewardPreviewWnd::StartingLook() const
{
    // A dummy is used only when the wanted sex is given and differs from the player's own.
    // Otherwise the player's look is taken, without its dataPinchFace.
    if (m_currData.Sex && *m_currData.Sex != ClientPlayer::Singleton().RoleInfo()->RoleSex())
        return PreviewHolder::Look::Dummy(*m_currData.Sex);
    PreviewHolder::Look look = PreviewHolder::Look::Self();
    look.dataPinchFace.reset();
    return look;
}

void UI_CommonRewardPreviewWnd::FillCell(UI_CommonRewardPreviewCellCtrl& cell, int index)
{
    const Shared<ClientItemData> item = m_currData.m_itemDataList.at(index);
    cell.Show(item, item->ItemID() == m_NowSelectedID, IsTryOnByItem(item));
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const bool isOfTree = m_currData.rewardType == eCommonRewardPreview::DanceGroup && group.IsJoinDanceGroup();
    const u32 level = isOfTree ? GroupFacilities::GetTreeRewardUnlockLevelById(*item) : 0;
    // With the tree at level 3, a reward of level 5 shows 5. At tree level 5 the test 5 < 5 fails
    // and 0 is passed. The group info is read only for members, because isOfTree is tested first.
    cell.ShowUnlockLevel(isOfTree && group.CurrDanceGroupInfo()->BaseInfo.m_nTreeLv < level ? level : 0);
    // The item is captured by value, so the handler keeps its own reference even if m_itemDataList
    // is replaced.
    OnClick(cell.Object(), m_life([this, item] { OnClickItem(item); }));
}

void UI_CommonRewardPreviewWnd::OnClickItem(const Shared<ClientItemData>& item)
{
    m_NowSelectedID = item->ItemID();
    m_fitting->TryOn(item);
    if (const std::string animation = UI_ItemInfoWnd::AnimationOf(*item); !animation.empty())
        m_fitting->Play(animation);
    // The selection has changed even if the fitting room reports nothing, so the cells are
    // refreshed here too.
    m_cells.Refresh();
}

} // namespace Modules::UI
