#pragma once
#include "client/figures/costume/ModelPart.h"

class DelayEnable;

namespace engine {
class Animation;
class AnimationState;
} // namespace engine

/// A rigid accessory of a child, on the bone that its slot names.
class BabyEquip : public NewPlayer::ModelPart {
public:
    explicit BabyEquip(const NewPlayer::DiscolorCustomData& request) : ModelPart(request, NewPlayer::eCostumeType::Equip) {}

    void PutOn(NewPlayer::ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void SwitchOptimize() override;
};

/// Something that a child rides. It stays visible when accessories are hidden.
class BabyVehicle : public BabyEquip {
public:
    using BabyEquip::BabyEquip;

    bool IsRideOn() const { return m_isRideOn; }
    /// The vehicle is hidden while nobody rides it.
    void ChangeRideState(bool isRideOn);
    // These return null if the vehicle has no such clip. Without "move" it plays "idle".
    AnimationState* PlayIdleAnim();
    AnimationState* PlayMoveAnim();

    void PutOn(NewPlayer::ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void SwitchOptimize() override {}

private:
    AnimationState* Play(std::string_view clip, bool restartsEffects);
    void TellWearer(NewPlayer::ICharacterCostumeFun* wearer) const;

    bool m_isRideOn = true;
    Ref<Animation> m_itemAnim;
    std::vector<Ref<DelayEnable>> m_delayEffectObj;
};
