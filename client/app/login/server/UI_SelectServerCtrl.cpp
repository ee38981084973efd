/*
 * Runs the login window's server list. Waking starts the load of the row prefab, and the list is
 * built once that has arrived. Closing, by the button or by choosing a server, only broadcasts the
 * main state, and the login window changes the panel.
 */
#include "client/app/login/server/UI_SelectServerCtrl.h"

#include "client/app/login/ClientServer.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/window/UI_LoginWnd.h"
#include "client/assets/AssetItems.h"

namespace Modules::UI {

COMPONENT(UI_SelectServerCtrl)

UI_SelectServerCtrl::UI_SelectServerCtrl() = default;
UI_SelectServerCtrl::~UI_SelectServerCtrl() = default;

void UI_SelectServerCtrl::Awake()
{
    m_ButtonClose->OnClick({this, &UI_SelectServerCtrl::CloseClick});
    // A choice closes the list as well; the server that comes with the message is not needed here.
    Messenger::AddListener(ClientServer::Str_OnServerSelect, {this, &UI_SelectServerCtrl::CloseClick});
    m_asset = New<WidgetAssetItem>(UIFlag::ui_login, "ui_cell_serverrow");
    m_asset->Load({this, &UI_SelectServerCtrl::OnRowLoaded});
}

void UI_SelectServerCtrl::OnRowLoaded()
{
    m_cells.Make(*m_UIWrapContentHelper, m_asset->Prefab(), {this, &UI_SelectServerCtrl::FillCell});
    m_cells.Show(ClientServer::Singleton().GetServerData().size());
}

/// The list may have come anew since it was last seen.
void UI_SelectServerCtrl::OnEnable()
{
    // The panel can be enabled before the row prefab is loaded; OnRowLoaded then shows the list as
    // it stands.
    if (m_cells.IsMade())
        m_cells.Update(ClientServer::Singleton().GetServerData().size());
}

void UI_SelectServerCtrl::FillCell(UI_Cell_Server& cell, int index) { cell.InitUI(index); }

void UI_SelectServerCtrl::CloseClick() { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::Main); }

} // namespace Modules::UI
