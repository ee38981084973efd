// How a mount drives the states of its rider and its passenger.

#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/CharacterStateController.h"

namespace NewPlayer {

void PlayerVehicle::PutOn(ICharacterCostumeFun& wearer)
{
    if (!m_owner)
        m_owner = &wearer;
    // Seating does not wait for this: the wearer enters the riding state even while the mount has
    // no object yet.
    if (IsLoadComplete)
        CreateModel();
    // A wearer who already rides is left alone, so putting the mount on again does not break off a
    // move.
    if (auto* rider = dynamic_cast<Player*>(&wearer); rider && !rider->IsIn({eCharState::RideIdle, eCharState::RideMove}))
        Seat(rider);
}

void PlayerVehicle::PutOff()
{
    if (IsPutOn()) {
        engine::Destroy(std::exchange(CostumeObj, nullptr).Get());
        // Rider() reads m_owner, so the rider must go back to idle before the owner is cleared.
        if (Player* rider = Rider(); rider && rider->stateController)
            rider->PlayIdleAnim();
        m_owner = nullptr;
    }
    // After the block above there is no rider any more, so PassengerDown cannot seat one again on
    // a mount that is going away.
    PassengerDown();
    m_itemAnim = nullptr;
    m_effectObj.clear();
}

void PlayerVehicle::Seat(Player* rider)
{
    if (rider)
        rider->ChangeState(Dance::Behavior::CharacterStateFactory::GetRideIdleState(this));
}

void PlayerVehicle::PassengerOn(Player& player)
{
    m_passenger = &player;
    player.ChangeState(Dance::Behavior::CharacterStateFactory::GetPassengerIdleState(this));
    if (HasSecondSeat()) // The rider sits differently then.
        Seat(Rider());
}

void PlayerVehicle::PassengerDown()
{
    // The seat is emptied before the state changes, so code that runs during the change already
    // sees no passenger.
    if (Player* leaving = std::exchange(m_passenger, nullptr).Get()) {
        // The player may point to another mount by now, and that link must stay.
        if (leaving->AskerVehicle == this)
            leaving->AskerVehicle = nullptr;
        if (leaving->stateController)
            leaving->PlayIdleAnim();
    }
    if (Rider() && HasSecondSeat())
        Seat(Rider());
}

void PlayerVehicle::MoveTo(const Vec3& pos)
{
    using Dance::Behavior::CharacterStateFactory;
    Player* rider = Rider();
    if (!rider || !rider->gameObject)
        return;
    // A rider on the move keeps the running state and only gets a new target.
    if (rider->IsIn({eCharState::RideMove})) {
        rider->stateController->CurrAs<Dance::Behavior::RideMoveState>()->ResetTargetPos(pos);
    } else {
        rider->ChangeState(CharacterStateFactory::GetRideMoveState(this, pos));
    }
    // A passenger who already moves is not given the new position here.
    if (m_passenger && !m_passenger->IsIn({eCharState::PassengerMove}))
        m_passenger->ChangeState(CharacterStateFactory::GetPassengerMoveState(this, rider->gameObject, pos));
}

void PlayerVehicle::Stop()
{
    if (!m_owner)
        return;
    Seat(Rider());
    if (m_passenger)
        m_passenger->ChangeState(Dance::Behavior::CharacterStateFactory::GetPassengerIdleState(this));
}

} // namespace NewPlayer
