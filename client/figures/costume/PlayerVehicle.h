#pragma once
#include "client/figures/costume/ModelPart.h"

class DelayEnable;
class VehicleEffectAudio;

namespace engine {
class Animation;
class AnimationState;
} // namespace engine

namespace NewPlayer {

class Player;

/// A mount. Its object stands beside the rider, plays its own clips, and drives the states of rider and passenger.
/// Others keep a Ref to it: it ends when it is taken out of the outfit.
class PlayerVehicle : public ModelPart {
public:
    explicit PlayerVehicle(const DiscolorCustomData& request) : ModelPart(request, eCostumeType::Vehicle) {}

    /// The wearer mounts. A mount keeps its first rider until it is taken off.
    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    /// Builds the mount's object. Ceremonies call this to show a mount without a rider.
    void CreateModel();
    /// Moves the mount to where its rider stands.
    void ResetPos();

    Player* Rider() const;
    Player* Passenger() const;
    bool HasPassenger() const { return Passenger(); }
    void PassengerOn(Player& player);
    void PassengerDown();

    void MoveTo(const Vec3& pos);
    void Stop();

    // These return null if the mount has no such clip. A mount without "move" plays "idle" in its place.
    AnimationState* PlayIdleAnim();
    AnimationState* PlayMoveAnim();
    AnimationState* GetIdleAnimState() const;
    AnimationState* GetMoveAnimState() const;

    void InitEffectSound();
    void PlayPutonEffectSound();
    void PlayVehicleMoveEffectSound();
    void StopVehicleMoveEffectSound();

private:
    AnimationState* PlayClip(std::string_view name);
    bool HasSecondSeat() const;
    void Seat(Player* rider);

    Ref<Animation> m_itemAnim;
    std::vector<Ref<DelayEnable>> m_effectObj;
    Ref<Player> m_passenger;
    Ref<VehicleEffectAudio> m_effectAudio;
};

} // namespace NewPlayer
