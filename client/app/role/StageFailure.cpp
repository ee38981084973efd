/*
 * Logs the scene's name, asks for the login and only then opens the message box with the localized
 * text.
 */
#include "client/app/role/StageFailure.h"

#include "client/core/app/GameApp.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

void LeaveFailedStage(std::string_view stageName)
{
    Log::Error("the scene '{0}' did not load completely: back to the login", stageName);
    Quovella::GameApp::Singleton().BackToLogin();
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("Stage_LoadFailed"));
}
