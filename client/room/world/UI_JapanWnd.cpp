/*
 * Adds to the shared room window a close button that leads back to the main city, a switch for all
 * its content and a red dot on the button of the character panel.
 */
#include "client/room/world/UI_JapanWnd.h"

#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/room/city/Director_QVMainCity.h"

namespace Modules::UI {

WINDOW(UI_JapanWnd, ui_japan, ui_travel_world)

void UI_JapanWnd::InitWndOnAwake()
{
    WorldRoomWnd::InitWndOnAwake();
    btnClose->SetActive(Quovella::Director_QVMainCity::IsOffline()); // Otherwise the town is the main city itself.
}

void UI_JapanWnd::Leave()
{
    // The new director is created only if there is a current one to hand over to.
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        director->QuitDirector(Quovella::Director_QVMainCity::CreateMainCity());
}

// Only the first child is switched, so the window's own object stays active. All content must lie
// under that child.
void UI_JapanWnd::ResetMainCityShowingState(bool isShow) { Object().ChildAt(0).SetActive(isShow); }

std::vector<ILittleRedPoint*> UI_JapanWnd::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(
        eFuncOpenKey::None, *btnOpenShopPanelSpr, [] { return LittleRedPointHelper::Holds(RedDotTopic::Jigsaw); })};
}

} // namespace Modules::UI
