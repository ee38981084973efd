/*
 * Shows who has arrived and where, and wires three buttons to the line window, a language switch
 * and the way back to the login. Start fills the labels itself and again whenever the role
 * creation message comes, so the panel is right whether the role exists before it or appears
 * later.
 */
#include "client/room/city/ArrivalPanel.h"

#include "client/app/GameApp.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/ServerData.h"
#include "client/guide/settings/LanguageSetting.h"
#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/ui/Localization.h"

COMPONENT(ArrivalPanel)

using namespace Modules::UI;

void ArrivalPanel::Start()
{
    m_btnLine->OnClick({this, &ArrivalPanel::ChooseLine});
    m_btnLanguage->OnClick({this, &ArrivalPanel::SwitchLanguage});
    m_btnLeave->OnClick({this, &ArrivalPanel::AskToLeave});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ArrivalPanel::ShowPlayer});
    ShowPlayer();
}

void ArrivalPanel::ShowPlayer()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    // Without a role both labels are blank; with a role but no selected server only the name
    // shows.
    m_name->SetText(role ? PlainText(role->m_strRoleName) : std::string());
    m_where->SetText(role && server ? Format("{0} · {1}", server->name, role->m_nCurLineID) : std::string());
}

void ArrivalPanel::ChooseLine() { UIManager::ShowUISync(UIFlag::ui_change_line); }

void ArrivalPanel::SwitchLanguage()
{
    // Any language but English turns to English, so Chinese is reached only from English.
    LanguageSetting::SetCurrentLanguage(LanguageSetting::CurrentLanguage() == Language::English ? Language::Chinese
                                                                                                : Language::English);
}

void ArrivalPanel::AskToLeave()
{
    // The callback captures nothing, so it does not depend on this panel still existing when the
    // player answers.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("Arrival_Leave"),
                                         [] { Quovella::GameApp::Singleton().BackToLogin(); });
}
