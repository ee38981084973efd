/*
 * Loads the list of parallel rooms page by page, lets the player select one and asks the server to
 * switch. OnShowWnd requests the first page, OnGetRoomListRes appends each reply, and filling the
 * last row requests the next page. After a successful switch the window quits the old room and
 * enters the one that ClientRoom then describes.
 */
#include "client/room/world/UI_ChangeRoomWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_ChangeRoomWidget)
WINDOW(UI_ChangeRoomWnd, ui_change_room, ui_change_line)

/* static */ std::string_view UI_ChangeRoomWidget::GetState(float load)
{
    // The limits belong to the fuller state: 29 of 60 is 畅通, 30 of 60 is exactly 0.5 and so 拥挤,
    // and 45 of 60 is 0.75 and so 爆满.
    return load < 0.5f ? "畅通" : load < 0.75f ? "拥挤" : "爆满";
}

void UI_ChangeRoomWidget::ShowUI(const RoomBriefInfo& info, bool isSelected)
{
    const bool isSpiritCity = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::SpriteRoom);
    // A room without a capacity counts as full, which also avoids dividing by zero. Without the
    // casts, integer division would give 0 for every room that isn't full.
    const float load = info.m_nCapacity == 0 ? 1 : static_cast<float>(info.m_nCurCount) / static_cast<float>(info.m_nCapacity);
    m_labelName->SetText(Format(Localization::Get(isSpiritCity ? "精灵城{0}" : "房间{0}"), info.m_nRoomID));
    m_labelState->SetKey(GetState(load));
    m_bar->Set(load);
    m_objSelected->SetActive(isSelected);
    m_objUnselected->SetActive(!isSelected);
}

/* static */ void UI_ChangeRoomWnd::Create() { UIManager::Open(UIFlag::ui_change_room); }

void UI_ChangeRoomWnd::InitWndOnAwake()
{
    btnOK->OnClick({this, &UI_ChangeRoomWnd::OnClickBtnOK});
    btnCancel->OnClick({m_anim.Get(), &BackAndForthWindow::Hide});
    // Cancel only starts hiding; the window closes when the animation reports that it is hidden.
    m_anim->SetOnHide({this, &UI_ChangeRoomWnd::Close});
}

void UI_ChangeRoomWnd::RegisterMessage()
{
    Messenger::AddListener(ClientRoom::m_StringResponceQuestLobby, {m_shown, this, &UI_ChangeRoomWnd::OnGetRoomListRes});
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, {m_shown, this, &UI_ChangeRoomWnd::OnSwithchRoomSuc});
    Messenger::AddListener(ClientRoom::str_CallbackSwitchRoomFail, {m_shown, this, &UI_ChangeRoomWnd::OnSwithchRoomFail});
}

void UI_ChangeRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    m_anim->Object().SetLocalScale({0.1f, 0.1f, 1});
    QVNormalWnd::OnShowWnd(wndData);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    if (room.roomType == CreateRoomType::DanceGroupRoom || room.roomType == CreateRoomType::SpriteRoom)
        lblRoomName->SetKey(room.roomType == CreateRoomType::SpriteRoom ? "精灵城选择" : "房间选择");
    // The selection starts at the player's own room, so pressing OK without choosing only brings
    // the tip.
    m_curRoomID = room.roomNum;
    m_WidgetList.Make(*m_WrapContentHelp, Template::Of(*m_template), {this, &UI_ChangeRoomWnd::FillCell});
    m_WidgetList.Show(0);
    AskNextPage();
}

void UI_ChangeRoomWnd::AskNextPage()
{
    // The mask stands for a request under way. It is set before sending and lifted by the reply,
    // and FillCell asks for nothing while it exists.
    m_listing.emplace();
    // m_curPage is the last page received and starts at -1, so the first request is for page 0 and
    // the one after it for page 1.
    ClientRoom::Singleton().SendMsgGetRoomList(true, 0, static_cast<u16>(m_curPage + 1));
}

void UI_ChangeRoomWnd::OnGetRoomListRes(const GameMsg_S2C_GetRoomListRes& reply)
{
    m_listing.reset();
    // A page that is already in the list is dropped, or its rooms would appear twice. The mask is
    // lifted before this check, so a repeated reply can't leave it standing.
    if (reply.m_nCurPage <= m_curPage)
        return;
    m_curPage = reply.m_nCurPage;
    m_RoomList.insert(m_RoomList.end(), reply.m_RoomInfoList.begin(), reply.m_RoomInfoList.end());
    m_totalCount = reply.m_RoomInfoList.empty() ? 0 : reply.m_nTotalCount; // Nothing follows an empty page.
    // This comes last because filling rows may ask for the next page, which needs the new page
    // number, rooms and total.
    m_WidgetList.Update(m_RoomList.size());
}

void UI_ChangeRoomWnd::FillCell(UI_ChangeRoomWidget& cell, int index)
{
    const u32 roomID = m_RoomList.at(index).m_nRoomID;
    cell.ShowUI(m_RoomList.at(index), roomID == m_curRoomID);
    // The handler keeps the room's id by value, so it doesn't depend on the row's index or on the
    // cell's content.
    UIEventListener::Get(cell.Object()).m_onClick.Set(m_life([this, roomID] {
        m_curRoomID = roomID;
        m_WidgetList.Refresh();
    }));
    // With 20 of 45 rooms loaded, filling index 19 asks for more; once all 45 are there, it no
    // longer does.
    if (index + 1 == std::ssize(m_RoomList) && m_RoomList.size() < m_totalCount && !m_listing)
        AskNextPage();
}

void UI_ChangeRoomWnd::OnClickBtnOK()
{
    // m_curRoomID is the selected room, which need not be the one the player is in.
    if (m_curRoomID == ClientRoom::Singleton().CurrRoomInfo().roomNum)
        return TellKey("您已在当前房间！", Tell::Tip);
    ClientRoom::Singleton().SendMsgSwitchRoom(m_curRoomID);
}

void UI_ChangeRoomWnd::OnSwithchRoomSuc()
{
    using Room::eRoomModel;
    UIMessageMgr::ShowLoadingWnd(0, true);
    Room::RoomModule& module = AppInterface::GetRoomModule();
    // The old room must be left before the new one is entered. From here on no member of this
    // window is used.
    module.QuitRoom();
    switch (ClientRoom::Singleton().CurrRoomInfo().roomType) {
    case CreateRoomType::SpriteRoom: return module.EnterRoom(eRoomModel::SpiritCity, {"SpiritStage"});
    case CreateRoomType::Japan: return module.EnterRoom(eRoomModel::Japan, {"JapanStage", 80001});
    case CreateRoomType::Hawaii: return module.EnterRoom(eRoomModel::Hawaii, {"HawaiiStage", 90001});
    // Every type not named above is entered as a dance group's room.
    default: return module.EnterRoom(eRoomModel::DanceGroup, {std::string(ClientDanceRegiment::DanceGroupStageName())});
    }
}

void UI_ChangeRoomWnd::OnSwithchRoomFail(u32 code)
{
    // Code 0 brings no tip.
    if (code != 0)
        TellCode(code, Tell::Tip);
}

} // namespace Modules::UI
