/*
 * Takes a baby through the phases of an action card. Each phase fades to the card's clip for its
 * State and may load a prop. The begin phase either finishes a card that is played once, or hands
 * over to the idle phase; the move and end phases are entered from elsewhere. The begin and end
 * phases both finish through FinishCard, which ends in Rest.
 */
#include "client/config/player/ProfileTables.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/babies/costume/BabyParts.h"
#include "client/figures/babies/states/BabyStateController.h"

// The phases of a baby's action card.

namespace {

namespace acts {
// This card's prop name gets a suffix for its phase, so "x" becomes "x_qishi", "x_daiji" and
// "x_jieshu". The move phase takes no prop.
constexpr u32 kWithPropForEachPhase = 5037;
constexpr u32 kRepeated[] = {5038, 5039};
constexpr double kPause = 1;

// Any state but the three named gives the end clip.
std::string BabyAnimationCard::Clips::*PhaseClip(eBabyState state)
{
    using Clips = BabyAnimationCard::Clips;
    switch (state) {
    case eBabyState::CardBegin: return &Clips::m_begin;
    case eBabyState::CardIdle: return &Clips::m_idle;
    case eBabyState::CardMove: return &Clips::m_move;
    default: return &Clips::m_end;
    }
}
} // namespace acts

} // namespace

void BabyCardState::Enter()
{
    BabyState::Enter();
    if (Card)
        CrossFade(Card->ClipFor(*PlayerCtrl, acts::PhaseClip(State)));
}

bool BabyCardState::HasPropForEachPhase() const { return Card && Card->CardID() == acts::kWithPropForEachPhase; }

void BabyCardState::TakeProp(std::string_view phase) const
{
    if (!Card || Card->PropName(false).empty())
        return;
    if (HasPropForEachPhase())
        PlayerCtrl->LoadCardAnimationItem(Format("{0}{1}", Card->PropName(false), phase));
    else if (State == eBabyState::CardBegin)
        PlayerCtrl->LoadCardAnimationItem(Card->PropName(false));
}

void BabyCardState::DropProp() const { PlayerCtrl->DestroyCardAnimationItem(); }

void BabyCardState::FinishCard() const
{
    PlayerCtrl->ChangeRideState(true);
    PlayerCtrl->Rest();
}

// ---- Begin

void BabyCardAnimBeginState::Enter()
{
    // Update calls Enter for a replay too. Without this reset the time would still be past, and
    // the card would restart on every frame.
    m_replayAt.reset();
    if (AnimationState* clip =
            Card ? PlayerCtrl->ClipState(Card->ClipFor(*PlayerCtrl, &BabyAnimationCard::Clips::m_begin)) : nullptr)
        clip->m_time = 0;
    BabyCardState::Enter();
    TimeClip(kEarlier);
    TakeProp("_qishi");
}

void BabyCardAnimBeginState::Update()
{
    if (m_replayAt) {
        if (Clock::Time() >= *m_replayAt)
            Enter();
        return;
    }
    if (!IsClipOver())
        return;
    if (!Card)
        return PlayerCtrl->Rest();
    if (Card->AnimType() != eCardAnimType::Once)
        return PlayerCtrl->ChangeState(BabyStateFactory::GetBabyCardIdleState(Card));
    if (Card->IsDoubleAnim())
        PlayerCtrl->ResetPosByBonePos();
    // Such a card stays in this state and starts again: a clip that is over at 10 s replays on the
    // first update from 11 s on. A baby that is following finishes the card instead.
    if (!PlayerCtrl->IsFollowing() && std::ranges::count(acts::kRepeated, Card->CardID()) != 0) {
        m_replayAt = Clock::Time() + acts::kPause;
        // No Exit runs before the replay, so the prop goes now and Enter takes it again.
        return DropProp();
    }
    FinishCard();
}

void BabyCardAnimBeginState::Exit()
{
    // A card that goes on to another phase keeps its prop.
    if (Card && Card->AnimType() == eCardAnimType::Once)
        DropProp();
    BabyCardState::Exit();
}

// ---- The loop, the walk and the end

void BabyCardAnimIdleState::Enter()
{
    BabyCardState::Enter();
    TakeProp("_daiji");
}

void BabyCardAnimIdleState::Exit()
{
    if (HasPropForEachPhase())
        DropProp();
    BabyCardState::Exit();
}

void BabyCardAnimMoveState::LateUpdate()
{
    if (!TargetTrans)
        return;
    PlayerCtrl->gameObject->SetPosition(TargetTrans->Position());
    PlayerCtrl->gameObject->SetRotation(TargetTrans->Rotation());
}

void BabyCardAnimEndState::Enter()
{
    BabyCardState::Enter();
    TimeClip(kEarlier);
    TakeProp("_jieshu");
}

void BabyCardAnimEndState::Update()
{
    if (!IsClipOver())
        return;
    PlayerCtrl->ResetPosByBonePos();
    FinishCard();
}

void BabyCardAnimEndState::Exit()
{
    // Whatever prop is left from the earlier phases goes here too.
    DropProp();
    BabyCardState::Exit();
}
