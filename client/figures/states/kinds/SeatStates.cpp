/*
 * Seats avatars on chairs, props and rides, and puts them back on their feet. A chair is taken in
 * a chain: RotateState changes to BeginSitDownState, which changes to SitDownState, while
 * EndSitDownState leads away again. Places come from named children of the furniture, clips mostly
 * from its config row. State objects come from a pool and keep their old fields, so each Enter has
 * to reset what its Update counts on. Exit also runs when a state is interrupted, so whatever must
 * be undone in any case stands there.
 */
#include "client/figures/states/kinds/SeatStates.h"

#include "client/config/room/SceneTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/states/CharacterStateFactory.h"
#include "client/figures/states/StateEvents.h"
#include "client/figures/states/machine/Mover.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace Dance::Behavior {

namespace {

constexpr float kSeatTurnSpeed = 360; // degrees per second
constexpr float kInteractionFade = 0.05f;
constexpr float kEndEffectLead = 0.5f; // seconds before the clip's end

/// The props' clips are made for a boy of the plain size.
void FitBoyToProp(NewPlayer::Player& player)
{
    // The scale is set, not multiplied, so a second entry changes nothing. A girl keeps the scale
    // she has.
    if (!player.IsGirl())
        player.gameObject->SetLocalScale(Vec3(1));
}

// Used in pairs: true from Enter and false from Exit, so that an interrupted state gives the
// camera back too. Other players' figures send nothing.
void FollowBoneWithCamera(bool isSelf, bool follows)
{
    if (isSelf)
        Messenger::Broadcast(MessengerEventDef::ChangeFollowTargetBone, follows);
}

} // namespace

SceneObject* FurnitureState::Point(std::string_view name) const { return chairTrans ? chairTrans->Child(name) : nullptr; }
bool FurnitureState::IsSwing() const { return config && config->f_Animate == 1; }

void FurnitureState::GoTo(std::string_view point) const
{
    if (const SceneObject* place = Point(point))
        Body().SetPosition(place->Position());
}

// ---- Chairs

void RotateState::Enter()
{
    CharacterState::Enter();
    const SceneObject* point = Point("BreakPoint");
    // Without a break point the chair itself is the goal. Without a chair it is the body's own
    // place, so the figure stays there and the chain still goes on.
    const SceneObject& goal = point ? *point : chairTrans ? *chairTrans : Body();
    m_beginPos = Body().Position();
    m_targetPos = goal.Position();
    m_targetRotation = LookRotation(goal.Forward());
}

void RotateState::Update()
{
    // The part is the share of the angle still left, not of the whole turn. With 90 degrees to go
    // and frames of 0.02 s, 7.2 degrees are turned each time: the parts are 0.08, 0.087 and so on,
    // then 0.67 and 1. The slide is mixed from its fixed start, so it is slow at first and ends
    // exactly with the turn.
    const float part = Mover::Turn(Body(), m_targetRotation, kSeatTurnSpeed);
    Body().SetPosition(glm::mix(m_beginPos, m_targetPos, part));
    if (part >= 1)
        Change(CharacterStateFactory::GetBeginSitDownState(chairTrans.Get(), config));
}

void BeginSitDownState::Enter()
{
    CharacterState::Enter();
    PlayerCtrl->Nav()->SetEnabled(false);
    GoTo("SitDownPoint");
    // The next state gets no chair. Its Point then finds nothing, and the body stays at the
    // SitDownPoint instead of going back to the BreakPoint.
    Change(CharacterStateFactory::GetSitDownState(nullptr, config));
    if (IsSwing())
        Messenger::Broadcast(MessengerEventDef::SwingStartSitted, config);
}

void SitDownState::Enter()
{
    CharacterState::Enter();
    if (!config)
        return Log::Error("config == null");
    PlayerCtrl->Nav()->SetEnabled(false);
    if (const SceneObject* point = Point("BreakPoint")) {
        Body().SetPosition(point->Position());
        Body().SetRotation(LookRotation(point->Forward()));
    }
    // Set for this type alone, but EndSitDownState clears it for every type.
    if (config->f_Type == 0)
        PlayerCtrl->isSitDownIng = true;
    PrepareAndFade(config->f_IdleAction);
    Messenger::Broadcast(MessengerEventDef::ResetChairShader);
}

// Comes after the idle clip has been loaded, which may be some frames after Enter.
void SitDownState::OnClipStarted()
{
    if (IsSwing())
        Messenger::Broadcast(MessengerEventDef::SwingIdleSitted, PlayerCtrl.Get(), config);
}

void EndSitDownState::Enter()
{
    CharacterState::Enter();
    PlayerCtrl->isSitDownIng = false;
    m_beginPos = Body().Position();
    // The last use of this pooled object may have left 1 here, which would end the slide at once.
    m_part = 0;
    PrepareAndFade(AnimationDefine::idle);
    if (IsSwing())
        Messenger::Broadcast(MessengerEventDef::SwingEndSitted, config);
}

void EndSitDownState::Update()
{
    constexpr float kSeconds = 0.4f;
    // Frames of 0.1 s give 0.25, 0.5, 0.75 and 1. The cap keeps the body from passing the point,
    // and the time runs on even when there is no MovePoint.
    m_part = std::min(m_part + Clock::Delta() / kSeconds, 1.0f);
    if (const SceneObject* place = Point("MovePoint"))
        Body().SetPosition(glm::mix(m_beginPos, place->Position(), m_part));
    if (m_part >= 1)
        PlayerCtrl->PlayIdleAnim();
}

void EndSitDownState::Exit()
{
    CharacterState::Exit();
    // A change in the middle of the slide skips the rest of the way, so the next state does not
    // start inside the chair.
    GoTo("MovePoint");
}

// ---- One-off interactions

void RoomOnceInteraction::Enter()
{
    CharacterState::Enter();
    m_isPlayEndEffect = false;
    if (const SceneObject* point = Point("beginPos"))
        PlaceAt(*point);
    FitBoyToProp(*PlayerCtrl);
    FollowBoneWithCamera(isSelf, true);
    if (config)
        PrepareAndFade(config->f_StartAction);
    else
        OnClipStarted();
}

void RoomOnceInteraction::OnClipStarted() { TimeClip(kInteractionFade); }

void RoomOnceInteraction::Update()
{
    // The timer already ends 0.05 s before the clip, so 0.45 s more make the lead of 0.5 s: a clip
    // of 3 s has its timer at 2.95 and the effect at 2.5. The exchange comes after the time test,
    // so the flag is set only when the moment is reached, and the effect starts once per entry.
    if (IsClipOver(kEndEffectLead - kInteractionFade) && !std::exchange(m_isPlayEndEffect, true) && endEffect) {
        // Switching it off first restarts an effect that is still active from an earlier use.
        endEffect->SetActive(false);
        endEffect->SetActive(true);
    }
    if (!IsClipOver())
        return;
    GoTo("endPos");
    PlayerCtrl->PlayIdleAnim();
}

void RoomOnceInteraction::Exit()
{
    CharacterState::Exit();
    FollowBoneWithCamera(isSelf, false);
}

void RoomOnceInteraction2::Enter()
{
    CharacterState::Enter();
    if (const SceneObject* point = Point("BreakPoint"))
        PlaceAt(*point);
    if (config)
        PrepareAndFade(config->f_StartAction);
    else
        OnClipStarted();
}

void RoomOnceInteraction2::OnClipStarted()
{
    TimeClip(kInteractionFade);
    // The prop appears together with the clip, not while that is still loading.
    if (m_prop)
        PlayerCtrl->LoadCardAnimationItem(m_prop, m_prop->Name());
}

void RoomOnceInteraction2::Update()
{
    if (!IsClipOver())
        return;
    GoTo("MovePoint");
    PlayerCtrl->PlayIdleAnim();
}

void RoomOnceInteraction2::Exit()
{
    CharacterState::Exit();
    PlayerCtrl->DestroyCardAnimationItem();
    // Otherwise the spare state in the pool would go on holding the template.
    m_prop = nullptr;
}

// ---- Rides

void RideSeatState::Enter()
{
    CharacterState::Enter();
    // An enabled agent would work against the ride, which carries the figure. Exit leaves the
    // agent off; derived states switch it on after they have placed the body.
    PlayerCtrl->Nav()->SetEnabled(false);
    PlayerCtrl->isSitDownIng = true;
    if (!sitPos)
        return;
    Body().SetPosition(sitPos->Position());
    Body().SetRotation(LookRotation(sitPos->Forward()));
}

void RideSeatState::Exit()
{
    CharacterState::Exit();
    PlayerCtrl->isSitDownIng = false;
}

void SitDownWheelState::Enter()
{
    RideSeatState::Enter();
    // A girl on the left plays motianlun_g_02, a boy on the right motianlun_b_01.
    PrepareAndFade(Format("motianlun_{0}_0{1}", PlayerCtrl->IsGirl() ? "g" : "b", isLeft ? 2 : 1));
}

void SitDownWheelState::LateUpdate()
{
    // The seat moves on every frame. Only its position is followed, so the figure keeps the
    // rotation it had on entry.
    if (sitPos)
        Body().SetPosition(sitPos->Position());
}

void SitDownWheelState::Exit()
{
    RideSeatState::Exit();
    // The body has to be on the ground before the agent is enabled, or the agent would start from
    // the seat.
    Body().SetLocalPosition(standUpPos);
    PlayerCtrl->Nav()->SetEnabled(true);
}

void PropSeatState::Enter()
{
    RideSeatState::Enter();
    FitBoyToProp(*PlayerCtrl);
}

void PropSeatState::Exit()
{
    RideSeatState::Exit();
    if (standUpPos)
        Body().SetPosition(standUpPos->Position());
    PlayerCtrl->Nav()->SetEnabled(true);
}

void SitDownSeesawState::LoadAnim(std::string_view name)
{
    if (!IsEnter())
        return;
    isLoadAnim = false;
    m_animName = name;
    // If A is asked for and then B, the answer for A finds another name in m_animName and is
    // dropped. The callback is copied before the call because it may leave the state, and Exit
    // clears the member. The flag is set first, so the callback can call PlayerAnim directly.
    PlayerCtrl->PrepareAnim(name, m_entry([this, asked = m_animName] {
        if (const Callback<> onLoaded = loadAnimCallback; asked == m_animName && onLoaded) {
            isLoadAnim = true;
            onLoaded();
        }
    }));
}

void SitDownSeesawState::PlayerAnim()
{
    if (isLoadAnim)
        CrossFade(m_animName);
}

void SitDownSeesawState::Exit()
{
    PropSeatState::Exit();
    isLoadAnim = false;
    loadAnimCallback = nullptr;
}

void SitDownMuwuState::PlayAnim(std::string_view name)
{
    if (!IsEnter())
        return;
    m_entry.End(); // an earlier clip that is still loading is no longer wanted
    PrepareAndFade(name);
}

void SitDownCopterState::Enter()
{
    constexpr std::string_view kFlight = "Take 001";
    // Must be read before the base's Enter, which moves the body to the seat.
    m_beginPos = Body().Position();
    m_beginQua = Body().Rotation();
    RideSeatState::Enter();
    LateUpdate();
    PrepareAndFade("youlun_feiji_01");
    // If no flight clip can be played, both stay 0 and Update ends the trip as soon as time has
    // passed.
    m_nowTime = m_endTime = 0;
    if (AnimationState* flight = copterAnim ? copterAnim->State(kFlight) : nullptr; flight && flight->m_speed > 0) {
        copterAnim->Stop();
        // Length counts in clip time, flyTime in real seconds. A clip of 20 s at speed 2 takes 10
        // s; with 3 s flown, 7 remain and the clip is set to 6.
        m_endTime = flight->Length() / flight->m_speed - flyTime;
        copterAnim->CrossFade(kFlight);
        flight->m_time = flyTime * flight->m_speed;
    }
    FitBoyToProp(*PlayerCtrl);
    FollowBoneWithCamera(isSelf, true);
}

void SitDownCopterState::Update()
{
    m_nowTime += Clock::Delta();
    if (m_nowTime > m_endTime)
        PlayerCtrl->PlayIdleAnim();
}

void SitDownCopterState::LateUpdate()
{
    if (sitPos)
        PlaceAt(*sitPos);
}

void SitDownCopterState::Exit()
{
    RideSeatState::Exit();
    Body().SetPosition(m_beginPos);
    Body().SetRotation(m_beginQua);
    FollowBoneWithCamera(isSelf, false);
}

} // namespace Dance::Behavior
