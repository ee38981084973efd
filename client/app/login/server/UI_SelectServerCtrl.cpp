#include "client/app/login/server/UI_SelectServerCtrl.h"

#include "client/app/assets/AssetItems.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/server/UI_Cell_ServerRow.h"
#include "client/app/login/window/UI_LoginWnd.h"
#include "engine/scene/Template.h"

namespace Modules::UI {

COMPONENT(UI_SelectServerCtrl)

UI_SelectServerCtrl::UI_SelectServerCtrl() = default;
UI_SelectServerCtrl::~UI_SelectServerCtrl() = default;

void UI_SelectServerCtrl::Awake()
{
    m_ButtonClose->OnClick({this, &UI_SelectServerCtrl::CloseClick});
    m_UIWrapContentHelper->m_onInitializeItem.Set({this, &UI_SelectServerCtrl::OnInitItem});
    m_UIWrapContentHelper->m_isBounded = true;
    Messenger::AddListener(ClientServer::Str_OnServerSelect, {this, &UI_SelectServerCtrl::CloseClick});
    m_asset = New<WidgetAssetItem>(UIFlag::ui_login, "ui_cell_serverrow");
    m_asset->Load({this, &UI_SelectServerCtrl::OnRowLoaded});
}

void UI_SelectServerCtrl::OnRowLoaded()
{
    if (!m_asset->Prefab())
        return;
    for (int i = 0; i < m_rows; ++i)
        if (UI_Cell_ServerRow* row = AddChild(m_UIWrapContentHelper->Object(), *m_asset->Prefab()).Get<UI_Cell_ServerRow>())
            m_PhotoRowList.emplace_back(row);
    m_UIWrapContentHelper->SortBasedOnScrollMovement();
    ShowCurrentTypeItem(true);
}

/// The list may have come anew since it was last seen.
void UI_SelectServerCtrl::OnEnable()
{
    if (!m_PhotoRowList.empty())
        ShowCurrentTypeItem(false);
}

void UI_SelectServerCtrl::ShowCurrentTypeItem(bool isResetPanel)
{
    m_maxServerItemCount = static_cast<int>(ClientServer::Singleton().GetServerData().size());
    const int perRow = std::max(m_PhotoRowList.at(0)->Count(), 1);
    m_UIWrapContentHelper->m_minIndex = 1 - (m_maxServerItemCount + perRow - 1) / perRow;      // they go down from 0
    m_UIWrapContentHelper->m_maxIndex = 0;
    if (isResetPanel)
        m_UIWrapContentHelper->ResetChildPositions();
    else
        m_UIWrapContentHelper->RefreshAll();
}

void UI_SelectServerCtrl::OnInitItem(SceneObject* row, int place, int realIndex)
{
    (void)row;
    m_PhotoRowList.at(static_cast<std::size_t>(place))->InitData(std::abs(realIndex), m_maxServerItemCount);
}

void UI_SelectServerCtrl::CloseClick() { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::Main); }

} // namespace Modules::UI
