/*
 * Lets the player choose the sign whose boss the room will use, and shows the room's number, name
 * and lock beside it. Showing the window copies the room's bossId into m_currBossID; taps on open
 * signs change only this copy and redraw the cells and the boss. OK sends the choice to the server
 * if it differs from the room's, and closing by the other button drops it. The room's bossId is
 * used as a sign's ID throughout, not as the ID of a boss row.
 */
#include "client/progress/stars/UI_ChangeStarSignWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/stars/BossLook.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/lobby/StarSigns.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ChangeStarSignBoss)
WINDOW(UI_ChangeStarSignWnd, ui_change_star_sign_boss, ui_waite_room)

void UI_Cell_ChangeStarSignBoss::Show(const ClientStarSignData& sign, u32 chosen)
{
    // The cells are shown again after each choice, but the picture is loaded only the first time.
    // This relies on a cell keeping the same sign; the name, lock and mark are set anew each time.
    if (m_icon.IsEmpty())
        m_icon.Show(*m_signIcon, StarSignPicture(sign.ID()));
    m_signName->SetText(sign.Config().f_StarSignName());
    m_signLock->SetActive(!sign.IsOpen);
    m_signChosen->SetActive(sign.ID() == chosen);
}

void UI_ChangeStarSignWnd::InitWndOnAwake()
{
    OnClick(*m_btnClose, {this, &UI_ChangeStarSignWnd::Close});
    m_btnOk->OnClick({this, &UI_ChangeStarSignWnd::OnClickOk});
    OnClick(*m_btnRoomName, [] { UIManager::Open(UIFlag::ui_set_roominfo, {.previous = UIFlag::ui_change_star_sign_boss}); });
    m_cellList.Make(*m_signGrid, *m_signPattern);
}

void UI_ChangeStarSignWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::NotifyRoomNameAndPwd, {m_shown, this, &UI_ChangeStarSignWnd::SetRoomProperty});
}

void UI_ChangeStarSignWnd::OnShowWnd(const UIWndData& wndData)
{
    // The base class goes first. The choice must be read from the room before ShowCells and
    // ShowBoss, which both work from m_currBossID; it also drops whatever was tapped and not
    // confirmed at an earlier showing.
    QVFullScreenWnd::OnShowWnd(wndData);
    SetRoomProperty();
    m_backgroundImage.Show(*m_background, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Lobby_Boss"));
    m_currBossID = ClientRoom::Singleton().CurrRoomInfo().bossId;
    ShowCells();
    ShowBoss();
}

void UI_ChangeStarSignWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_character->Clear();
    m_backgroundImage.Clear();
}

void UI_ChangeStarSignWnd::SetRoomProperty()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The number is padded to three digits: 7 is shown as 007.
    m_roomNumber->SetText(Format("{0:D3}", room.roomNum));
    m_roomName->SetText(PlainText(room.roomName));
    m_roomLock->SetSprite(room.roomHasPwd ? "lock" : "unlock");
}

void UI_ChangeStarSignWnd::ShowCells()
{
    const std::vector<Shared<ClientStarSignData>>& signs = ClientStarSign::Singleton().ListAllSign();
    m_cellList.Show(signs.size(), [&](UI_Cell_ChangeStarSignBoss& cell, int i) {
        cell.Show(*signs[i], m_currBossID);
        // The handler keeps the ID and looks the sign up at the tap, since a sync from the server
        // makes new sign records.
        OnClick(cell.Object(), m_life([this, id = signs[i]->ID()] { ChangeBoss(id); }));
    });
}

void UI_ChangeStarSignWnd::ChangeBoss(u32 signID)
{
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().GetStarSignData(signID);
    // An unknown sign, a locked one and the one already chosen are passed over without a message,
    // so m_currBossID changes only to an open sign.
    if (!sign || !sign->IsOpen || m_currBossID == signID)
        return;
    m_currBossID = signID;
    ShowCells();
    ShowBoss();
}

void UI_ChangeStarSignWnd::ShowBoss()
{
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().GetStarSignData(m_currBossID);
    // An unknown sign or one without a boss gives null. The name is then blank, and the preview is
    // not touched.
    const Row<Item_t_star_sign_boss> boss = sign ? sign->Boss() : nullptr;
    m_bossName->SetText(boss ? boss->f_BossName() : std::string());
    if (boss)
        m_character->Show(LookOfBoss(*sign));
}

void UI_ChangeStarSignWnd::OnClickOk()
{
    // Compared with the room as it is now, not as it was when the window opened. An unchanged
    // choice sends nothing. The window closes in both cases without waiting for an answer.
    if (m_currBossID != ClientRoom::Singleton().CurrRoomInfo().bossId)
        ClientRoom::Singleton().SendMsgChangeRoomStarSignBossID(static_cast<u8>(m_currBossID));
    Close();
}

} // namespace Modules::UI
