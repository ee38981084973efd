/*
 * Turns one finger's drag into a direction and a strength for the avatar. OnPress claims the
 * finger, Update follows it and publishes on the shared signal in each frame, and Release lets go
 * and publishes a stop.
 */
#include "client/room/hud/JoyStick.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/figures/states/StateEvents.h"
#include "engine/base/Singleton.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Touches.h"

namespace Modules::UI {

COMPONENT(JoyStick)
WINDOW(UI_JoyStickWnd, ui_joy_stick)

namespace {

// There is one state for the whole program, so it outlives the stick's window.
struct StickState {
    Signal<float, float> m_onSteer;
    bool m_isInUse = false;
    bool m_canMove = true;
};

} // namespace

/* static */ Signal<float, float>& JoyStick::Ev_JsCont() { return Single<StickState>().m_onSteer; }
/* static */ bool& JoyStick::isUsingJoyStick() { return Single<StickState>().m_isInUse; }
/* static */ bool& JoyStick::bool_canMove() { return Single<StickState>().m_canMove; }

void JoyStick::OnPress(bool isDown)
{
    const UITouch* touch = UITouches::Current();
    // The first finger keeps the stick, and a second one is ignored until it lets go.
    if (touch && isDown && !m_finger) {
        m_finger = touch->m_id;
        m_centre = Object().Position();
    } else if (!isDown && (!touch || m_finger == touch->m_id))
        Release();
}

void JoyStick::OnDisable()
{
    // A stick disabled while held might not see the finger lift, so it publishes the stop itself.
    if (m_finger)
        Release();
}

void JoyStick::Release()
{
    m_finger.reset();
    if (Spr_Pre)
        Spr_Pre->SetLocalPosition(Vec3(0));
    Ev_JsCont()(0, -1);
}

void JoyStick::Update()
{
    if (!bool_canMove())
        return Ev_JsCont()(0, -1);
    const FrameTouch* touch = m_finger ? Touches::Find(*m_finger) : nullptr;
    const Camera* camera = UITouches::CameraForLayer(Object().Layer());
    const BoxCollider* area = Object().Get<BoxCollider>();
    if (!touch || !camera || !area || area->m_size.x <= 0)
        return;
    const float rim = area->m_size.x / 2;
    const Vec3 finger = camera->ScreenToWorld(Vec3(touch->m_position, 0));
    const Vec2 push(Object().ToLocal(Object().Position() + finger - m_centre));
    const float ratio = std::min(glm::length(push) / rim, 1.0f);
    // Passing x before y measures the angle from the top, clockwise. With a rim of 100, a push of
    // (50, 0) gives 90 degrees and a ratio of 0.5, and puts the knob at (50, 0).
    const float angle = std::atan2(push.x, push.y);
    Spr_Pre->SetLocalPosition(Vec3(std::sin(angle), std::cos(angle), 0) * ratio * rim);
    m_tailAngle = std::fmod(m_tailAngle - glm::degrees(angle) * Clock::Delta(), 360.0f);
    Spr_Tail->SetLocalAngles({0, 0, m_tailAngle});
    Ev_JsCont()(glm::degrees(angle), ratio);
}

void UI_JoyStickWnd::RegisterMessage()
{
    for (const Event<bool>& event :
        {MessengerEventDef::Str_IsShowGodBlessUI, MessengerEventDef::ChangeFollowTargetBone, MessengerEventDef::Str_IsShowFishUI})
        Messenger::AddListener(event, {m_shown, this, &UI_JoyStickWnd::RefresJoyStatus});
}

void UI_JoyStickWnd::RefresJoyStatus(bool isHidden) { joyStickNode->SetActive(!isHidden); }

} // namespace Modules::UI
