#include "client/room/hud/UI_HideCtrl.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/room/model/ClientRoom.h"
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
}

void UI_HideCtrl::OnChangeUIDisplayState(bool isShown)
{
    Vec3 target = m_beginPos;
    if (!isShown)
        target.y += hideDirection == eHideDirection::Down ? -moveLenght : moveLenght;
    if (IsImmediately)
        Object().SetLocalPosition(target);
    else
        TweenPosition::Begin(Object(), kMoveTime, target);
}

void UI_HideCtrl::OnChangeFlightState(bool isFlying) { Object().SetActive(!isFlying); }
