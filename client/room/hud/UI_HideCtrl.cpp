/*
 * Slides its object away from its starting place and back when the interface is hidden or shown.
 * Awake records that place first, and Place derives both positions from it, so repeated events do
 * not add up.
 */
#include "client/room/hud/UI_HideCtrl.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "engine/ui/UITweens.h"

COMPONENT(UI_HideCtrl)

namespace {

constexpr float kMoveTime = 0.2f;

} // namespace

void UI_HideCtrl::Awake()
{
    m_beginPos = Object().LocalPosition();
    Messenger::AddListener(MessengerEventDef::OnChangeUIDisplayState, {this, &UI_HideCtrl::OnChangeUIDisplayState});
    if (IsByFlightControl)
        Messenger::AddListener(ClientRoom::str_ChangeFlightStateUI, {this, &UI_HideCtrl::OnChangeFlightState});
    if (!Quovella::QVDanceRoot::Singleton().CameraController().IsDiplayUI()) // The player looks at the scene alone.
        Object().SetLocalPosition(Place(false));
}

Vec3 UI_HideCtrl::Place(bool isShown) const
{
    // With Down and a length of 1000 the hidden place is 1000 below the start; with Up it is 1000
    // above.
    const float way = hideDirection == eHideDirection::Down ? -moveLenght : moveLenght;
    return m_beginPos + Vec3(0, isShown ? 0 : way, 0);
}

void UI_HideCtrl::OnChangeUIDisplayState(bool isShown)
{
    if (IsImmediately)
        Object().SetLocalPosition(Place(isShown));
    else
        TweenPosition::Begin(Object(), kMoveTime, Place(isShown));
}

// Flight switches the object off and leaves its position alone.
void UI_HideCtrl::OnChangeFlightState(bool isFlying) { Object().SetActive(!isFlying); }
