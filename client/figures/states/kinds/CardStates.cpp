/*
 * Holds the states of avatars that play an animation card, alone or with a partner. A table gives
 * each state its role, its clip and its part in the pose patch, and the shared base starts the
 * clip from it. Each phase then watches its clip or movement and changes to the next state. Card,
 * partner, baby and prop are kept on PlayerCtrl across the phases, so only a phase that finishes
 * the card releases them.
 */
#include "client/figures/states/kinds/CardStates.h"

#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/states/AnimationCard.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/StateEvents.h"
#include "client/figures/states/ik/IKActionPatch.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Loop.h"

namespace Dance::Behavior {

namespace {

constexpr float kCardFade = 0.2f, kCoupleFade = 0.1f;
constexpr float kCardWalkSpeed = 1.5f;
constexpr float kStepAside = 0.8f;

struct CardPhase {
    eCharState m_asker, m_receiver;
    std::string AnimationCard::Clips::*m_clip; // null: the clip of the shared landing
    bool m_beginsPatch, m_endsPatch; // a card that is played once ends it in every phase
};
// Each row pairs the asker's state with the receiver's for one phase, and a state may stand in one
// row only, since the first match wins.
constexpr CardPhase kCardPhases[] = {
    {eCharState::AskerCardAnimBegin, eCharState::ReceiveCardAnimBegin, &AnimationCard::Clips::m_begin, true, false},
    {eCharState::AskerCardAnimIdle, eCharState::ReceiveCardAnimIdle, &AnimationCard::Clips::m_idle, false, false},
    {eCharState::AskerCardAnimMove, eCharState::ReceiveCardAnimMove, &AnimationCard::Clips::m_move, false, false},
    {eCharState::AskerCardAnimEnd, eCharState::ReceiveCardAnimEnd, &AnimationCard::Clips::m_end, false, true},
    {eCharState::AskerCoupleAnimIdle, eCharState::ReceiveCoupleAnimIdle, &AnimationCard::Clips::m_begin, true, true},
    {eCharState::AskerCoupleAnimOnce, eCharState::ReceiveCoupleAnimOnce, &AnimationCard::Clips::m_begin, true, false},
    {eCharState::AskerCardAnimLanding, eCharState::ReceiveCardAnimLanding, nullptr, false, false},
};

const CardPhase& PhaseOf(eCharState state)
{
    // The search result is dereferenced directly, so each state handled here must have a row in
    // the table.
    return *std::ranges::find_if(
        kCardPhases, [&](const CardPhase& phase) { return phase.m_asker == state || phase.m_receiver == state; });
}

} // namespace

// ---- What all phases share

AnimationState* CharacterCardAnimState::AnimState() const { return m_clip.Get(); }
bool CharacterCardAnimState::IsAsker() const { return PhaseOf(State).m_asker == State; }
// A state without a card counts as played once, so it ends by itself instead of going on to an
// idle loop.
bool CharacterCardAnimState::IsPlayedOnce() const { return !Card || Card->AnimType() == eCardAnimType::Once; }

std::string CharacterCardAnimState::AnimName() const
{
    // The table picks the member and the role picks the set: AskerCardAnimIdle plays the asker's
    // m_idle, ReceiveCardAnimEnd the receiver's m_end.
    if (const auto clip = PhaseOf(State).m_clip)
        return Card ? Card->ClipsOf(IsAsker()).*clip : "";
    return IsAsker() ? "flight_jieshu2_01" : "flight_jieshu2_02";
}

void CharacterCardAnimState::Enter()
{
    IKActionCharacterState::Enter();
    if (PhaseOf(State).m_clip)
        CrossFade(AnimName());
    else
        PrepareAndFade(AnimName()); // no card brings the landing's clips
}

void CharacterCardAnimState::TakeProp() const
{
    if (Card && !Card->PropName(IsAsker()).empty())
        PlayerCtrl->LoadCardAnimationItem(Card->Prop(IsAsker()), Card->PropName(IsAsker()));
}

void CharacterCardAnimState::Release() const
{
    PlayerCtrl->PlayingCard = nullptr;
    PlayerCtrl->PlayingCardPartner = nullptr;
    PlayerCtrl->PlayingCardBaby = nullptr;
    PlayerCtrl->DestroyCardAnimationItem();
}

/// Both bodies stand in one place during a card, so the asker makes room afterwards.
void CharacterCardAnimState::StepAside() const
{
    // From x = 2, with the right side towards +x, the asker walks to x = 1.2.
    Change(CharacterStateFactory::GetWalkState(Body().Position() - Body().Right() * kStepAside, {}));
}

std::string CharacterCardAnimState::IKPathcName() const { return Card ? Format("Card_{0}", Card->CardID()) : ""; }
float CharacterCardAnimState::NomalizedTime() const { return m_clip ? m_clip->NormalizedTime() : 0; }

void CharacterCardAnimState::EnterIK(IKActionPatch& patch)
{
    // A patch that arrives after the begin phase is over has not been begun yet.
    const Ref<NewPlayer::Player>& partner = PlayerCtrl->PlayingCardPartner;
    // Without a partner the target is null, so NeedIK is false and the patch corrects nothing.
    if (PhaseOf(State).m_beginsPatch || !patch.Self)
        patch.Begin(IsAsker(), &Body(), partner ? partner->gameObject.Get() : nullptr);
}

void CharacterCardAnimState::EndIK()
{
    // The patch outlives a change between two card states, so that it need not begin again. A
    // looping card keeps it from begin to idle, but a change from idle to walking ends it.
    const bool goesOn = dynamic_cast<const CharacterCardAnimState*>(PlayerCtrl->stateController->NextState().get());
    if (IsPlayedOnce() || PhaseOf(State).m_endsPatch || !goesOn)
        IKActionCharacterState::EndIK();
}

// ---- Begin and end

void CardBeginState::Enter()
{
    CharacterCardAnimState::Enter();
    TimeClip(kCardFade);
    TakeProp();
}

void CardBeginState::Update()
{
    CharacterCardAnimState::Update();
    if (!IsClipOver())
        return;
    // A looping card goes on to the idle of its role. Of cards played once, only the asker of a
    // card for two, without a baby, steps aside; everyone else goes idle on the spot.
    if (!IsPlayedOnce() && IsAsker())
        Change(CharacterStateFactory::GetAskerCardAnimIdleState(Card));
    else if (!IsPlayedOnce())
        Change(CharacterStateFactory::GetReceiveCardAnimIdleState(Card));
    else if (IsAsker() && Card && Card->IsDoubleAnim() && !Card->IsForBaby())
        StepAside();
    else
        PlayerCtrl->PlayIdleAnim();
}

void CardBeginState::Exit()
{
    CharacterCardAnimState::Exit();
    // A looping card still needs its partner and prop in the next phases, and CardEndState
    // releases them.
    if (IsPlayedOnce())
        Release();
}

void CardEndState::Enter()
{
    CharacterCardAnimState::Enter();
    TimeClip(kCardFade);
}

void CardEndState::Update()
{
    CharacterCardAnimState::Update();
    // The asker of a SingleLoop card, or an avatar without a card, leaves at once and does not
    // wait for a clip.
    const bool hasNoEnding = !Card || (IsAsker() && Card->AnimType() == eCardAnimType::SingleLoop);
    if (!hasNoEnding && !IsClipOver())
        return;
    // hasNoEnding must be tested first, because it covers the missing card that the later tests
    // would dereference.
    if (!hasNoEnding && IsAsker() && !Card->IsForBaby() && !PlayerCtrl->IsInHotSpring)
        StepAside();
    else
        PlayerCtrl->PlayIdleAnim();
}

void CardEndState::Exit()
{
    CharacterCardAnimState::Exit();
    Release();
}

// ---- Moving

void AskerCardAnimMoveState::ResetTargetPos(const Vec3& pos)
{
    // The destination changes only if the mover accepts it, so Step is not handed a point that the
    // mover refused.
    if (m_mover.Retarget(pos))
        DestPosition = pos;
}

void AskerCardAnimMoveState::Enter()
{
    CharacterCardAnimState::Enter();
    const float walkSpeed = ClientPlayer::Singleton().DefaultWalkSpeed();
    // In flight the avatar moves straight at its flying speed. On the ground it follows a path at
    // the default walk speed, or at 1.5 if that is not positive.
    if (PlayerCtrl->IsInFlight)
        m_mover.BeginStraight(*PlayerCtrl->Nav(), PlayerCtrl->FlySpeed());
    else
        m_mover.BeginPath(*PlayerCtrl->Nav(), walkSpeed > 0 ? walkSpeed : kCardWalkSpeed, DestPosition);
}

void AskerCardAnimMoveState::Update()
{
    CharacterCardAnimState::Update();
    if (m_mover.Step(DestPosition))
        PlayerCtrl->StopMove();
}

void AskerCardAnimMoveState::Exit()
{
    CharacterCardAnimState::Exit();
    m_mover.End();
    // Both steps below pass the card on, and the baby's call dereferences it.
    if (!Card)
        return;
    // A partner who has been told to end or to land meanwhile is left to that.
    const Ref<NewPlayer::Player> partner = PlayerCtrl->PlayingCardPartner;
    if (partner && partner->IsIn({eCharState::ReceiveCardAnimMove}))
        partner->ChangeState(CharacterStateFactory::GetReceiveCardAnimIdleState(Card));
    if (PlayerCtrl->PlayingCardBaby)
        PlayerCtrl->PlayingCardBaby->PlayCardAnimIdleState(*Card);
}

void ReceiveCardAnimMoveState::Enter()
{
    CharacterCardAnimState::Enter();
    // The receiver is carried along with TargetTrans, so its own agent must not steer it as well.
    PlayerCtrl->Nav()->SetEnabled(false);
    // Placing it now avoids a first frame at the old spot.
    LateUpdate();
}

void ReceiveCardAnimMoveState::LateUpdate()
{
    if (TargetTrans)
        PlaceAt(*TargetTrans);
}

void ReceiveCardAnimMoveState::Exit()
{
    CharacterCardAnimState::Exit();
    // A last placement leaves the receiver where the target stands at the end of the move.
    LateUpdate();
}

// ---- Couples

void CoupleOnceState::Enter()
{
    CharacterCardAnimState::Enter();
    TimeClip(kCoupleFade);
    TakeProp();
}

void CoupleOnceState::Update()
{
    CharacterCardAnimState::Update();
    // The callback is copied because it may change the state, and Exit then clears the member
    // while the call is still running. A clip that is missing or was stopped also counts as the
    // end.
    if (const Callback<> onEnd = callback; IsClipOver() || !m_clip || !m_clip->IsPlaying())
        onEnd();
}

void CoupleOnceState::Exit()
{
    CharacterCardAnimState::Exit();
    callback = nullptr;
    Release();
}

// ---- Landing

void CardLandingState::Enter()
{
    CharacterCardAnimState::Enter();
    // The flag must be down on each entry, or a state that is entered again would neither stop nor
    // report.
    m_isStop = false;
    PlayerCtrl->Nav()->SetEnabled(false);
}

void CardLandingState::Update()
{
    CharacterCardAnimState::Update();
    if (Mover::StepStraight(Body(), landingPos, LandingState::kSpeed))
        DoStop();
}

void CardLandingState::DoStop()
{
    // StopCardAnimation below may leave this state and so run Exit. With the flag already up, Exit
    // skips its own release and report, and a second DoStop does nothing.
    if (std::exchange(m_isStop, true))
        return;
    NewPlayer::Player& player = *PlayerCtrl;
    player.StopCardAnimation();
    // If StopCardAnimation has already changed the state, that choice stands.
    if (IsEnter()) // its card is gone
        player.PlayIdleAnim();
    player.PlayingCard = nullptr;
    player.PlayingCardPartner = nullptr;
    // The report comes last, so listeners find the card and the partner already cleared.
    Report();
}

void CardLandingState::Exit()
{
    CharacterCardAnimState::Exit();
    // Past this point the landing was interrupted before DoStop, so the release and the report
    // fall to Exit.
    if (std::exchange(m_isStop, true))
        return;
    Release();
    // Listeners may change this avatar's state, which they must not do in the middle of a change.
    if (const u32 role = std::exchange(roleID, 0); role != 0)
        After(0, PlayerCtrl->GetLife()([role] { Messenger::Broadcast(MessengerEventDef::OnPlayCardAnimLandingOver, role); }));
}

void CardLandingState::Report()
{
    // The role is zeroed as it is read, so one landing is reported at most once; 0 means there is
    // nothing to report.
    if (const u32 role = std::exchange(roleID, 0); role != 0)
        Messenger::Broadcast(MessengerEventDef::OnPlayCardAnimLandingOver, role);
}

} // namespace Dance::Behavior
