// How a baby follows, flies, dances and plays action cards.

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/babies/costume/BabyAnimationCard.h"
#include "client/figures/babies/costume/BabyParts.h"
#include "client/figures/babies/states/BabyStateController.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Colliders.h"

void Baby::ChangeState(Shared<BabyState> state)
{
    // The local copy keeps the controller alive through the whole call, even if the change of
    // state makes the baby let go of m_states.
    if (const Shared<BabyStateController> states = m_states)
        states->ChangeState(std::move(state));
}

eBabyState Baby::CurrentState() const
{
    return m_states && m_states->CurrState() ? m_states->CurrState()->State : eBabyState::None;
}

void Baby::BabyFollow(NewPlayer::Player& owner)
{
    // IsFollowing needs both the flag and a living player, so once the player is gone Rest falls
    // back to the idle state.
    m_isFollowState = true;
    m_followPlayer = &owner;
    ChangeState(BabyStateFactory::GetBabyFollowState(&owner));
}

void Baby::Rest()
{
    if (IsFollowing())
        ChangeState(BabyStateFactory::GetBabyFollowState(m_followPlayer));
    else
        ChangeState(BabyStateFactory::GetIdleState());
}

void Baby::UsingBabyView(NewPlayer::Player& owner, bool isUsing)
{
    if (!gameObject || !owner.gameObject)
        return;
    if (isUsing) {
        // Keep::Local and the two zeros put the baby exactly on its owner. On the way back
        // Keep::World leaves it where it stood, now beside the owner under the same parent.
        gameObject->SetParent(owner.gameObject.Get(), Keep::Local);
        gameObject->SetLocalPosition(Vec3(0));
        gameObject->SetLocalAngles(Vec3(0));
        // m_followPlayer stays set, but without the flag Rest picks the idle state instead of
        // following.
        m_isFollowState = false;
        ChangeState(BabyStateFactory::GetBabyViewState(&owner));
    } else {
        gameObject->SetParent(owner.gameObject->Parent(), Keep::World);
        BabyFollow(owner);
    }
    if (CapsuleCollider* capsule = gameObject->Get<CapsuleCollider>())
        capsule->SetEnabled(!isUsing);
}

void Baby::CheckAndChangeAnimState()
{
    if (!m_states)
        return;
    // The follow state chooses its own clip. Otherwise only the idle and view states start theirs
    // again, so Fly or Land does not break off a dance or a card.
    if (auto* follow = m_states->CurrAs<BabyFollowState>())
        follow->ChangeFollowType();
    else if (CurrentState() == eBabyState::Idle || CurrentState() == eBabyState::BabyView)
        PlayIdleAnim();
}

// ---- Movement

float Baby::GetMoveSpeed() const
{
    if (!IsChild())
        return 1.3f;
    // Wings count before a vehicle. A child with neither, or whose garment has no row in the
    // tables, moves at 2.
    const NewPlayer::PlayerCostumeBase* bearer = m_isFly             ? GetCurCloth(ItemCloth_3rdType::Wing)
                                                 : IsRideOnVehicle() ? GetCurCloth(ItemCloth_3rdType::Vehicle)
                                                                     : nullptr;
    return bearer && bearer->equipConfig ? bearer->equipConfig->f_Speed : 2;
}

bool Baby::IsCanFly() const
{
    const Row<Item_t_equip> wing = Config_t_equip::Singleton().GetConfig(WornItem(ItemCloth_3rdType::Wing));
    return wing && wing->f_CanAction == 1 && !IsRideOnVehicle();
}

void Baby::Fly()
{
    // The order of the two tests matters: a refused call never reaches the exchange, so m_isFly
    // stays false. A call while already flying returns without starting the clips again.
    if (!IsCanFly() || std::exchange(m_isFly, true))
        return;
    SetGait("Child_daiji_fly", "Child_paobu_fly");
    CheckAndChangeAnimState();
}

void Baby::Land()
{
    // Unlike Fly, this does not ask for wings, so a baby can still land after they have been taken
    // off.
    if (!std::exchange(m_isFly, false))
        return;
    SetGait("Child_daiji", "Child_paobu");
    CheckAndChangeAnimState();
}

// ---- Dancing

void Baby::PlayDanceAnim(Shared<const Dance::DanceAnim::DanceAnimData> animConfig, float animTime, float bpm,
    Dance::Behavior::IDanceAnimController* animCtrl)
{
    ChangeState(BabyStateFactory::GetBabyDanceAnimState(std::move(animConfig), animTime, bpm, animCtrl));
}

void Baby::PlayDanceIdleAnim() { ChangeState(BabyStateFactory::GetBabyDanceIdleState()); }

void Baby::PlayIntervalAnim(std::string_view name, float intervalTime)
{
    ChangeState(BabyStateFactory::GetDanceIntervalAnimState(name, intervalTime));
}

// ---- Action cards

bool Baby::IsPlayCardAnim() const
{
    // This relies on the order of eBabyState: the card states must lie together, from CardBegin to
    // CardMove.
    const eBabyState state = CurrentState();
    return state >= eBabyState::CardBegin && state <= eBabyState::CardMove;
}

/// Only the newest wish is served, and none whose baby or partner has gone while the card loaded.
void Baby::PlayCardAnimation(BabyAnimationCard& card, NewPlayer::Player* owner)
{
    if (!card.IsForBaby())
        return;
    // Ends the wait for an earlier card, so that its callback cannot start it after this one.
    // StopCardAnimation does the same for a card that is still loading.
    m_cardWait.End();
    // An empty reference alone could mean that no partner was asked for or that the partner has
    // gone. hasOwner tells the two apart: the first plays, the second does not.
    const auto play = [this, &card, hasOwner = owner != nullptr, partner = Ref<NewPlayer::Player>(owner)] {
        if (!gameObject || (hasOwner && (!partner || !partner->gameObject)))
            return;
        ChangeRideState(false);
        card.AddClips(*this);
        // Must be set before the begin state, because BabyAnimationCard::ClipFor reads it to
        // choose between the two variants of a clip.
        PlayingCardSexType = partner ? partner->Sex() : kNoAsker;
        ChangeState(BabyStateFactory::GetBabyCardBeginState(&card));
        if (!partner || !card.IsDoubleAnim())
            return;
        partner->PlayBabyCardAnimation(card, this);
        // In a double card both figures share one place and one rotation, taken from the partner.
        gameObject->SetPosition(partner->gameObject->Position());
        gameObject->SetRotation(partner->gameObject->Rotation());
    };
    card.LoadAnimation(m_cardWait(play));
}

void Baby::StopCardAnimation(const Dance::AnimationCard& card, NewPlayer::Player* owner)
{
    if (!card.IsForBaby())
        return;
    m_cardWait.End();
    if (owner)
        owner->StopCardAnimation();
    // A card that was still loading has not yet taken the baby off its vehicle, so there is
    // nothing to undo.
    if (!IsPlayCardAnim())
        return;
    const auto* played = m_states->CurrAs<BabyCardState>();
    // Stay and Movable cards leave through their end state. A Once card has only a single clip, so
    // the baby mounts its vehicle again and rests at once.
    if (card.AnimType() != eCardAnimType::Once && played && played->Card)
        return ChangeState(BabyStateFactory::GetBabyCardEndState(played->Card));
    ChangeRideState(true);
    Rest();
}

void Baby::PlayCardAnimMoveState(Dance::AnimationCard& card, SceneObject& followed)
{
    auto* babyCard = dynamic_cast<BabyAnimationCard*>(&card);
    // Repeated calls while the baby moves do not restart the move state. The idle counterpart has
    // no such test and enters a new state at each call.
    if (babyCard && CurrentState() != eBabyState::CardMove)
        ChangeState(BabyStateFactory::GetBabyCardMoveState(babyCard, &followed));
}

void Baby::PlayCardAnimIdleState(Dance::AnimationCard& card)
{
    if (auto* babyCard = dynamic_cast<BabyAnimationCard*>(&card))
        ChangeState(BabyStateFactory::GetBabyCardIdleState(babyCard));
}

void Baby::LoadCardAnimationItem(std::string_view itemName)
{
    DestroyCardAnimationItem();
    if (!gameObject)
        return;
    // For "ball@hand@Bip001" the bone is "Bip001". Without a mark, or if the bone is not found,
    // the prop hangs on the model itself.
    const std::size_t mark = itemName.rfind('@');
    SceneObject* bone = mark == std::string_view::npos ? nullptr : GetBone(itemName.substr(mark + 1));
    m_prop.Show(
        New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, itemName), bone ? *bone : *gameObject, {.m_scale = Vec3(1)});
}

void Baby::ResetPosByBonePos()
{
    const SceneObject* hips = GetBone("Bip001");
    if (!hips || !m_anim)
        return;
    // Both values are read before the idle clip is sampled, since sampling poses the bones anew
    // and the place where the last clip left them would be lost.
    const Vec3 place = hips->Position();
    const Vec3 ahead = hips->Rotation() * Vec3(0, 0, 1);
    m_anim->Stop();
    m_anim->Play(m_idle);
    m_anim->Sample();
    // The height stays the model's own; taking it from the hips would lift the model off the
    // ground.
    gameObject->SetPosition({place.x, gameObject->Position().y, place.z});
    // Only the heading is kept: (1, 0, 0) gives atan2(1, 0), a quarter turn about the vertical
    // axis. If the hips point almost straight up or down there is no heading, and the rotation
    // stays.
    if (std::abs(ahead.x) + std::abs(ahead.z) > 0.01f)
        gameObject->SetRotation(glm::angleAxis(std::atan2(ahead.x, ahead.z), Vec3(0, 1, 0)));
}
