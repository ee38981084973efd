/*
 * Builds a mount's model beside its rider and plays its clips, delayed effects and sounds.
 * CreateModel finds the clip player and the effects, then places the mount with ResetPos and
 * starts its sounds if the wearer wants them. The clip and sound methods do nothing when the model
 * has no such part, so they may be called at any time.
 */
#include "client/player/costume/PlayerVehicle.h"

#include "client/config/items/CostumeTables.h"
#include "client/player/avatar/Player.h"
#include "client/player/costume/VehicleEffectAudio.h"
#include "client/ui/widgets/effects/TimedObjects.h"
#include "engine/motion/Animation.h"

namespace NewPlayer {

// Null without a wearer, and also when the wearer is no Player.
Player* PlayerVehicle::Rider() const { return dynamic_cast<Player*>(owner); }
Player* PlayerVehicle::Passenger() const { return passenger.Get(); }
bool PlayerVehicle::HasSecondSeat() const { return equipConfig && equipConfig->f_RidePosition == 1; }

void PlayerVehicle::CreateModel()
{
    // A model that stands is kept, so a repeated call does not build a second one.
    if (CostumeObj || !Instantiate())
        return;
    CostumeObj->SetName(std::string(equipConfig->f_Model));
    itemAnim = CostumeObj->Get<Animation>();
    if (itemAnim)
        itemAnim->Stop();
    const std::vector<DelayEnable*> delayed = CostumeObj->AllBelow<DelayEnable>(Inactive::Include);
    effectObj.assign(delayed.begin(), delayed.end());
    // The clips and effects are gathered before this test, so a mount without a rider has them
    // too; it just gets no place and no sound.
    if (!owner || !owner->gameObject)
        return;
    CostumeObj->SetLayerOfTree(owner->gameObject->Layer());
    // As a sibling of the rider's body the mount shares its parent, so the local values that
    // ResetPos copies mean the same place for both.
    CostumeObj->SetParent(owner->gameObject->Parent(), Keep::Local);
    ResetPos();
    if (owner->IsPlayVehicleEffect) {
        InitEffectSound();
        PlayPutonEffectSound();
    }
}

void PlayerVehicle::ResetPos()
{
    if (!owner || !owner->gameObject || !CostumeObj)
        return;
    CostumeObj->SetLocalScale(owner->gameObject->LocalScale());
    CostumeObj->SetLocalRotation(owner->gameObject->LocalRotation());
    CostumeObj->SetLocalPosition(owner->gameObject->LocalPosition());
}

// ---- Clips

AnimationState* PlayerVehicle::GetIdleAnimState() const { return itemAnim ? itemAnim->State("idle") : nullptr; }

AnimationState* PlayerVehicle::GetMoveAnimState() const
{
    AnimationState* move = itemAnim ? itemAnim->State("move") : nullptr;
    // A mount without a "move" clip moves with its idle clip; PlayMoveAnim makes the same choice.
    return move ? move : GetIdleAnimState();
}

AnimationState* PlayerVehicle::PlayIdleAnim() { return PlayClip("idle"); }
AnimationState* PlayerVehicle::PlayMoveAnim() { return PlayClip(itemAnim && itemAnim->State("move") ? "move" : "idle"); }

/// The riding states ask in every frame, so the delayed effects restart only when the clip begins; else they would never show.
AnimationState* PlayerVehicle::PlayClip(std::string_view name)
{
    if (!itemAnim)
        return nullptr;
    if (!itemAnim->IsPlaying(name))
        for (const Ref<DelayEnable>& effect : effectObj)
            if (effect) {
                effect->Object().SetActive(false);
                effect->Object().SetActive(true);
            }
    itemAnim->CrossFade(name);
    return itemAnim->State(name);
}

// ---- Sounds

void PlayerVehicle::InitEffectSound()
{
    // Made at most once, and only when the config names a sound. It must come before the first
    // play call, which is silent without it.
    if (effectAudio || !CostumeObj || (equipConfig->f_PutonEffAudio.empty() && equipConfig->f_MoveEffAudio.empty()))
        return;
    effectAudio = &CostumeObj->Add<VehicleEffectAudio>();
    effectAudio->Init(equipConfig);
}

void PlayerVehicle::PlayPutonEffectSound()
{
    if (effectAudio)
        effectAudio->PlayPutonEffectAudio();
}

void PlayerVehicle::PlayVehicleMoveEffectSound()
{
    if (effectAudio)
        effectAudio->PlayMoveEffectAudio();
}

void PlayerVehicle::StopVehicleMoveEffectSound()
{
    if (effectAudio)
        effectAudio->StopMoveEffectAudio();
}

} // namespace NewPlayer
