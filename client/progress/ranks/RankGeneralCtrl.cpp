/*
 * Dresses a sign with the flag of its ranking and lets it follow a platform as the hall's camera
 * sees it.
 */
#include "client/progress/ranks/RankGeneralCtrl.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/plates/UI_Billboard_PlatformTop.h"
#include "client/progress/ranks/RankController.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/GUIModule.h"

namespace Modules::UI {

COMPONENT(RankGeneralCtrl)

void RankGeneralCtrl::Init(ERankType type, SceneObject& platform)
{
    rankNameSpr->SetSprite(UI_Billboard_PlatformTop::FlagOf(type));
    rankNameSpr->MakePixelPerfect();
    // StageCam is null until the stage stands, so Init belongs after that. The position is brought
    // up to date before the sign is switched on.
    Follow(&platform, AppInterface::GetGUIModule().RankCtrl().StageCam(), Vec3(0, 0, 1));
    FollowPos().QuickUpdate();
    Object().SetActive(true);
}

void RankGeneralCtrl::Hide() { Destroy(&Object()); }

} // namespace Modules::UI
