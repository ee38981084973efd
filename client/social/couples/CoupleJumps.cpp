/*
 * Registers two jump targets, the couple tab of the personal info window and the lovers' diary.
 * The diary's jump checks the feature switch first and leads a single player to the couple tab
 * instead.
 */
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/ui/requests/Refusals.h"

namespace {

namespace couplejumps {
void OpenCoupleTab()
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    Profile::Create(UIFlag::none, Profile::Content{Profile::TagType::Couple});
}

void GoToLoverDiary()
{
    if (Modules::UI::Refused(
            {{!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_CoupleDiary), "All_SystemUnopened"}}))
        return;
    // CreateOwn does nothing for a single player, so without this branch the jump would have no
    // visible effect.
    if (ClientCouple::Singleton().Single())
        OpenCoupleTab();
    else
        Modules::UI::UI_LoverDiaryWnd::CreateOwn();
}
} // namespace couplejumps

} // namespace

FUNC_JUMP(WndPersonalInfoCouple, couplejumps::OpenCoupleTab)
FUNC_JUMP(WndLoverDiary, couplejumps::GoToLoverDiary)
