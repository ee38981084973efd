/*
 * Shows the head frames around the player's own photo, lets the player mark an unlocked one and
 * sends its item id on confirmation. The list is read once, when the window awakes; the worn frame
 * arrives as window data and becomes the first choice. The choice is kept as an item id, not an
 * index, and the marks are drawn by comparing ids. A click changes only this choice.
 */
#include "client/player/profile/editors/UI_FixHeadFrameWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/role/bag/ItemCommonDef.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_HeadFrame)
WINDOW(UI_FixHeadFrameWnd, ui_fix_headframe, ui_personal_info_new)

namespace {

// A frame without an item row gets id 0, the id that also stands for the default frame.
u32 FrameItemID(const HeadFramData& frame) { return frame.m_ItemConfig ? frame.m_ItemConfig->f_ItemID : 0; }

} // namespace

void UI_Cell_HeadFrame::InitUI(const HeadFramData& data)
{
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    // The default frame counts as owned whatever its m_Have says.
    const bool isOwned = data.isDefault || data.m_Have != 0;
    Object().SetName(data.isDefault ? "default" : std::to_string(FrameItemID(data)));
    m_photo.ShowHead(*m_TxHead, role.RoleID(), role.RoleSex());
    m_HeadFrameImage.Show(*m_TxHeadFrame, ItemPicture(ItemCommonDef::GetPlayerFrameName(FrameItemID(data))));
    m_TxHeadFrame->Object().SetLocalScale(Vec3(data.isDefault ? 1 : 1.2f));
    m_UnLockTag->SetActive(isOwned);
    m_spriteLock->SetActive(!isOwned);
    // A locked frame shows its item's description in place of the name. Any frame but the default
    // needs its item row here.
    m_labelDes->SetText(data.isDefault ? Localization::Get("默认头像框")
                        : isOwned      ? data.m_ItemConfig->f_Name()
                                       : data.m_ItemConfig->f_Description());
}

void UI_Cell_HeadFrame::SetChosen(bool isChosen) { m_chosenMark->SetActive(isChosen); }

/* static */ void UI_FixHeadFrameWnd::Create(const HeadFramData& worn)
{
    UIManager::Open(UIFlag::ui_fix_headframe, {.data = worn});
}

/* static */ HeadFramData UI_FixHeadFrameWnd::WornFrame()
{
    // The same id is the key in both tables. The 1 marks the worn frame as owned, and only id 0
    // yields the default entry, which has no rows.
    const u32 frame = ClientPlayer::Singleton().RoleInfo()->HeadFrame();
    if (frame == 0)
        return {nullptr, nullptr, 1, true};
    return {Config_t_Headframe::Singleton().GetConfig(frame), Config_t_item::Singleton().GetConfig(frame), 1, false};
}

void UI_FixHeadFrameWnd::InitWndOnAwake()
{
    OnClick(*BtnClose, {this, &UI_FixHeadFrameWnd::Close});
    OnClick(*m_BtnOk, {this, &UI_FixHeadFrameWnd::Confirm});
    m_headFrameList.Make(*m_Grid, *m_Cell);
    m_HeadFramData = ClientDressup::AllHeadFrame();
}

void UI_FixHeadFrameWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const HeadFramData* worn = wndData.Get<HeadFramData>();
    if (!worn)
        return;
    m_CurrSelectHeadFrame = FrameItemID(*worn);
    m_headFrameList.Show(m_HeadFramData.size(), [&](UI_Cell_HeadFrame& cell, int i) {
        cell.InitUI(m_HeadFramData[i]);
        OnClick(cell.Object(), m_life([this, i] { OnCellClick(i); }));
    });
    // InitUI doesn't touch the marks, so they are set once the cells exist.
    MarkChoice();
}

void UI_FixHeadFrameWnd::OnCellClick(int index)
{
    const HeadFramData& frame = m_HeadFramData.at(index);
    // A locked frame is turned away before the choice changes, so the earlier mark stays.
    if (Refused({{!frame.isDefault && frame.m_Have == 0, "此头像框尚未解锁"}}))
        return;
    m_CurrSelectHeadFrame = FrameItemID(frame);
    MarkChoice();
}

void UI_FixHeadFrameWnd::MarkChoice()
{
    m_headFrameList.Each(
        [&](UI_Cell_HeadFrame& cell, int i) { cell.SetChosen(FrameItemID(m_HeadFramData[i]) == m_CurrSelectHeadFrame); });
}

void UI_FixHeadFrameWnd::Confirm()
{
    // The choice is sent even if it is the frame already worn.
    ClientDressup::Singleton().SendMsgChangeHeadFrame(m_CurrSelectHeadFrame);
    Close();
}

} // namespace Modules::UI
