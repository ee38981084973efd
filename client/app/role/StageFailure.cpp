#include "client/app/role/StageFailure.h"

#include "client/app/GameApp.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/ui/Localization.h"

void LeaveFailedStage(std::string_view stageName)
{
    Log::Error("the scene '{0}' did not load completely: back to the login", stageName);
    Quovella::GameApp::Singleton().BackToLogin();
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("Stage_LoadFailed"));
}
