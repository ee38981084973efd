// How Player is steered: on foot, in the water, in the air and to seats.

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/AnimationCard.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/CustomController.h"
#include "client/ui/message/UIMessageMgr.h"

namespace NewPlayer {

using Dance::Behavior::CharacterStateFactory;

namespace {

constexpr float kPlainFlySpeed = 2;

Row<Item_t_equip> WingOf(const Player& player)
{
    // The lookup gives null when no wing is worn, and so does this function; its callers test the
    // row before they read it.
    const u32* wing = player.OriginCostumeDic().Find(ItemCloth_3rdType::Wing);
    return wing ? Config_t_equip::Singleton().GetConfig(*wing) : nullptr;
}

} // namespace

// ---- What it is doing

bool Player::IsRideVehicle() const { return IsIn({eCharState::RideIdle, eCharState::RideMove}) || IsPassenger(); }
bool Player::IsPassenger() const { return IsIn({eCharState::PassengerIdle, eCharState::PassengerMove}); }
bool Player::IsFly() const { return IsIn({eCharState::Hover, eCharState::Fly}); }
bool Player::IsFishing() const { return IsIn({eCharState::FishingSwing, eCharState::FishingIdle, eCharState::FishingComplete}); }

bool Player::IsInLanding() const
{
    return IsIn({eCharState::FlightLanding, eCharState::VehicleLanding, eCharState::AskerCardAnimLanding,
        eCharState::ReceiveCardAnimLanding});
}

bool Player::IsAnimCardAsker() const
{
    return IsIn({eCharState::AskerCardAnimBegin, eCharState::AskerCardAnimIdle, eCharState::AskerCardAnimMove,
        eCharState::AskerCardAnimEnd, eCharState::AskerCardAnimLanding});
}

bool Player::IsInSitDownState() const
{
    // OnceAnim counts as part of sitting down, so CanMove() also refuses while any other clip of
    // that state plays.
    return IsIn({eCharState::OnceAnim, eCharState::Rotate, eCharState::BeginSitDown, eCharState::SitDownWheel});
}

bool Player::CanMove() const
{
    // The receiver of a movable card is taken along by the asker and cannot steer for himself. The
    // asker of the same card can.
    const bool isCarried = PlayingCard && PlayingCard->AnimType() == eCardAnimType::Movable && !IsAnimCardAsker();
    return stateController && !isCarried && !IsInLanding() && !IsInSitDownState() &&
           !IsIn({eCharState::OnceInteraction, eCharState::OnceInteraction2});
}

bool Player::CanMagicWand() const
{
    // The question has a visible effect: a riding avatar gets a message box with each call, so
    // this is not meant for polling every frame.
    if (IsRideVehicle())
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Localise("无法变身，请先取消骑乘状态"));
    return !IsRideVehicle() && !IsIn({eCharState::UseMagicWand});
}

// ---- Moving

bool Player::MoveTo(const Vec3& pos, bool isRun, Callback<> finishMove)
{
    if (!m_isLoadComplete || !stateController || IsPassenger() || (PlayingCard && !IsAnimCardAsker()) ||
        !std::isfinite(glm::length(pos)))
        return false;
    if (CustomController* probe = gameObject->Get<CustomController>())
        probe->SetOff();
    if (auto* jump = stateController->CurrAs<Dance::Behavior::QVJumpHotSpringState>()) {
        // The jump goes on and merely learns its new goal. The answer is false because no move has
        // begun yet.
        jump->SetMoveDestPos(pos);
        return false;
    }
    if (IsRideVehicle()) {
        PlayerVehicle* mount = CurrentVehicle();
        if (mount)
            mount->MoveTo(pos);
        return mount;
    }
    // A flying avatar with a card passes on to the choice below and flies like one without.
    if (PlayingCard && !IsFly())
        return MoveWithCard(pos);

    // The first match decides: flight comes before the hot spring, and that before the sea. isRun
    // matters only on land, so a run asked for in the sea becomes Swimming.
    const eCharState way = IsFly()         ? eCharState::Fly
                           : IsInHotSpring ? eCharState::HotSpringMove
                           : IsInSea       ? eCharState::Swimming
                           : isRun         ? eCharState::Run
                                           : eCharState::Walk;
    // The states for these two ways are made without an action on arrival. It is cleared here so
    // that a new goal for a running state behaves the same.
    if (way == eCharState::HotSpringMove || way == eCharState::Swimming)
        finishMove = nullptr;
    // A state that already goes this way only gets a new goal, so its clip does not start over
    // with each click. The cast relies on all five ways being kinds of GoToState.
    if (way == CurrentState())
        stateController->CurrAs<Dance::Behavior::GoToState>()->ResetTargetPos(pos, std::move(finishMove));
    else if (way == eCharState::Fly)
        ChangeState(CharacterStateFactory::GetFlyState(pos, FlySpeed(), std::move(finishMove)));
    else if (way == eCharState::HotSpringMove)
        ChangeState(CharacterStateFactory::GetHotSpringMoveState(pos));
    else if (way == eCharState::Swimming)
        ChangeState(CharacterStateFactory::GetSwimmingState(pos));
    else if (way == eCharState::Run)
        ChangeState(CharacterStateFactory::GetRunState(pos, std::move(finishMove)));
    else
        ChangeState(CharacterStateFactory::GetWalkState(pos, std::move(finishMove)));
    return true;
}

// Expects a card and a controller, both of which MoveTo() has checked before.
bool Player::MoveWithCard(const Vec3& pos)
{
    // A card that is ending lets go of its partner on leaving that state, so it cannot walk on.
    if (PlayingCard->AnimType() != eCardAnimType::Movable ||
        IsIn({eCharState::AskerCardAnimEnd, eCharState::AskerCardAnimLanding}))
        return false;
    // On a further goal only the asker's state is told. The partner follows the asker's object, so
    // his state is entered once and needs no goal; a baby is led only when there is no partner.
    if (auto* move = stateController->CurrAs<Dance::Behavior::AskerCardAnimMoveState>())
        move->ResetTargetPos(pos);
    else
        ChangeState(CharacterStateFactory::GetAskerCardAnimMoveState(PlayingCard, pos));
    if (PlayingCardPartner && !PlayingCardPartner->IsIn({eCharState::ReceiveCardAnimMove}))
        PlayingCardPartner->ChangeState(CharacterStateFactory::GetReceiveCardAnimMoveState(PlayingCard, gameObject));
    else if (!PlayingCardPartner && PlayingCardBaby)
        PlayingCardBaby->PlayCardAnimMoveState(*PlayingCard, *gameObject);
    return true;
}

void Player::StopMove()
{
    // States not listed are left alone, so a call does not disturb an avatar that sits, lands or
    // plays a clip.
    switch (CurrentState()) {
    case eCharState::Walk:
    case eCharState::Run:
    case eCharState::HotSpringMove:
    case eCharState::Swimming: return PlayIdleAnim();
    // In the air the stop leads to hovering, because idle would end the flight.
    case eCharState::Fly: return ChangeState(CharacterStateFactory::GetHoverState());
    case eCharState::RideMove:
        if (PlayerVehicle* mount = CurrentVehicle())
            mount->Stop();
        return;
    case eCharState::AskerCardAnimMove:
        // The card is read from the state before the change replaces that state. If the card has
        // gone, there is nothing to hold, and the avatar goes to idle.
        if (const Ref<Dance::AnimationCard> card = stateController->CurrAs<Dance::Behavior::CharacterCardAnimState>()->Card)
            return ChangeState(CharacterStateFactory::GetAskerCardAnimIdleState(card));
        return PlayIdleAnim();
    default: return;
    }
}

// ---- Flight and sea

float Player::FlySpeed() const
{
    const Row<Item_t_equip> wing = WingOf(*this);
    // A wing without a speed above 0 gets the plain speed, as does an avatar without a wing, so a
    // flight cannot stand still for lack of a value.
    return wing && wing->f_Speed > 0 ? wing->f_Speed : kPlainFlySpeed;
}

bool Player::IsCanFly() const
{
    const Row<Item_t_equip> wing = WingOf(*this);
    return !IsInHotSpring && wing && wing->f_CanAction == 1;
}

void Player::Fly()
{
    if (!IsFly() && IsCanFly())
        ChangeState(CharacterStateFactory::GetHoverState());
}

void Player::Land()
{
    if (IsFly())
        PlayIdleAnim();
}

void Player::Flighting(bool isVehicle, bool isUseAnimCard)
{
    if (isVehicle && CurrentVehicle()) {
        // The mount may be moving already; it is stopped so that the flight starts from rest. If a
        // vehicle is asked for but none is there, the wings are tried below.
        RideOnVehicle();
        if (IsIn({eCharState::RideMove}))
            CurrentVehicle()->Stop();
    } else if (!isUseAnimCard) {
        Fly();
    }
}

void Player::LandingOnGround(const Vec3& landingPos, u32 roleID)
{
    // The card for two is asked for first, because each of its partners needs the landing of his
    // own role. Next comes the mount, and last the avatar alone.
    if (PlayingCard && PlayingCard->CardID() == Dance::AnimationCard::DoubleFlightCardID) {
        if (IsAnimCardAsker())
            ChangeState(CharacterStateFactory::GetAskerCardAnimLandingState(PlayingCard, landingPos, roleID));
        else
            ChangeState(CharacterStateFactory::GetReceiveCardAnimLandingState(PlayingCard, landingPos, roleID));
    } else if (IsRideVehicle() && CurrentVehicle()) {
        ChangeState(CharacterStateFactory::GetVehicleLandingAnimState(CurrentVehicle(), landingPos, roleID));
    } else {
        ChangeState(CharacterStateFactory::GetFlightLandingAnimState(landingPos, roleID));
    }
}

bool Player::IsCanFlighting(u32& itemID, bool rides) const
{
    // The result is 0 whenever the answer is false, so no old value is left with the caller.
    itemID = 0;
    for (const ItemCloth_3rdType slot : {ItemCloth_3rdType::Wing, ItemCloth_3rdType::Vehicle}) {
        // A rider's wing is passed over. With wing 5 and vehicle 9 both fit for flight, the answer
        // is 5 on foot and 9 when riding.
        const u32* worn = slot == ItemCloth_3rdType::Wing && rides ? nullptr : OriginCostumeDic().Find(slot);
        if (worn && Config_t_activateflying::Singleton().IsFlightItem(*worn)) {
            itemID = *worn;
            return true;
        }
    }
    return false;
}

void Player::EnterSea(bool iRenYu)
{
    // Both marks are set before the idle state is entered, so that it can already choose what fits
    // the water.
    IsInSea = true;
    isUseRenYu = iRenYu;
    PlayIdleAnim();
}

void Player::ExitSea()
{
    // The marks fall first here too; otherwise the new idle state would still find the avatar in
    // the sea.
    IsInSea = isUseRenYu = false;
    PlayIdleAnim();
}

// ---- Seats and props

void Player::BeginSitDown(SceneObject* chairTrans, Row<Item_t_scene_interaction> config)
{
    // Sitting down begins with the turn, whose state counts as sitting down in IsInSitDownState(),
    // so CanMove() already refuses. KeepSitDown() skips the turn and seats the avatar at once.
    ChangeState(CharacterStateFactory::GetRotateState(chairTrans, config));
}

void Player::KeepSitDown(SceneObject* chairTrans, Row<Item_t_scene_interaction> config)
{
    ChangeState(CharacterStateFactory::GetSitDownState(chairTrans, config));
}

void Player::EndSitDown(SceneObject* chairTrans, Row<Item_t_scene_interaction> config)
{
    ChangeState(CharacterStateFactory::GetEndSitDownState(chairTrans, config));
}

void Player::PlayRoomInterection(
    bool isSelf, SceneObject* chairTrans, SceneObject* endEffect, Row<Item_t_scene_interaction> config)
{
    ChangeState(CharacterStateFactory::GetOnceInteractionState(isSelf, chairTrans, endEffect, config));
}

} // namespace NewPlayer
