#include "client/room/world/UI_JapanWnd.h"

#include "client/guide/reddots/LittleRedPoint.h"
#include "client/guide/reddots/LittleRedPointHelper.h"

namespace Modules::UI {

WINDOW(UI_JapanWnd, ui_japan)

void UI_JapanWnd::ResetMainCityShowingState(bool isShow) { Object().ChildAt(0).SetActive(isShow); }

std::vector<ILittleRedPoint*> UI_JapanWnd::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(eFuncOpenKey::None, *btnOpenShopPanelSpr,
                                   [] { return LittleRedPointHelper::Holds(RedDotTopic::Jigsaw); })};
}

} // namespace Modules::UI
