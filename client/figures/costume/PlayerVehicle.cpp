/*
 * Builds a mount's scene object, keeps it in line with its rider, and plays its clips and sounds.
 * CreateModel comes first: it fills in the animation, the delayed effects and the audio component
 * that the later calls work on, and those calls do nothing while their part is absent. Both clip
 * requests run through PlayClip, which also restarts the effects.
 */
#include "client/figures/costume/PlayerVehicle.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/VehicleEffectAudio.h"
#include "client/ui/widgets/effects/TimedObjects.h"
#include "engine/motion/Animation.h"

namespace NewPlayer {

Player* PlayerVehicle::Rider() const { return dynamic_cast<Player*>(m_owner); }
Player* PlayerVehicle::Passenger() const { return m_passenger.Get(); }
bool PlayerVehicle::HasSecondSeat() const { return equipConfig && equipConfig->f_RidePosition == 1; }

void PlayerVehicle::CreateModel()
{
    // An object that already exists ends the call, so asking again neither builds a second model
    // nor repeats the put-on sound.
    if (CostumeObj || !Instantiate())
        return;
    CostumeObj->SetName(std::string(equipConfig->f_Model));
    m_itemAnim = CostumeObj->Get<Animation>();
    if (m_itemAnim)
        m_itemAnim->Stop();
    // Effects that are switched off at this moment must be found too, or PlayClip could not
    // restart them.
    const std::vector<DelayEnable*> delayed = CostumeObj->AllBelow<DelayEnable>(Inactive::Include);
    m_effectObj.assign(delayed.begin(), delayed.end());
    // A mount shown without a rider ends here: it has its clips, but takes no layer or parent from
    // anyone and gets no sound.
    if (!m_owner || !m_owner->gameObject)
        return;
    CostumeObj->SetLayerOfTree(m_owner->gameObject->Layer());
    // ResetPos copies local values, and these mean the same place only if mount and rider hang
    // under the same parent.
    CostumeObj->SetParent(m_owner->gameObject->Parent(), Keep::Local);
    ResetPos();
    if (m_owner->IsPlayVehicleEffect) {
        InitEffectSound();
        PlayPutonEffectSound();
    }
}

void PlayerVehicle::ResetPos()
{
    if (!m_owner || !m_owner->gameObject || !CostumeObj)
        return;
    CostumeObj->SetLocalScale(m_owner->gameObject->LocalScale());
    CostumeObj->SetLocalRotation(m_owner->gameObject->LocalRotation());
    CostumeObj->SetLocalPosition(m_owner->gameObject->LocalPosition());
}

// ---- Clips

AnimationState* PlayerVehicle::GetIdleAnimState() const { return m_itemAnim ? m_itemAnim->State("idle") : nullptr; }

AnimationState* PlayerVehicle::GetMoveAnimState() const
{
    AnimationState* move = m_itemAnim ? m_itemAnim->State("move") : nullptr;
    return move ? move : GetIdleAnimState();
}

AnimationState* PlayerVehicle::PlayIdleAnim() { return PlayClip("idle"); }
// The test is the one in GetMoveAnimState, so both settle on the same clip.
AnimationState* PlayerVehicle::PlayMoveAnim() { return PlayClip(m_itemAnim && m_itemAnim->State("move") ? "move" : "idle"); }

/// The riding states ask in every frame, so the delayed effects restart only when the clip begins; else they would never show.
AnimationState* PlayerVehicle::PlayClip(std::string_view name)
{
    if (!m_itemAnim)
        return nullptr;
    if (!m_itemAnim->IsPlaying(name))
        for (const Ref<DelayEnable>& effect : m_effectObj)
            if (effect) {
                effect->Object().SetActive(false);
                effect->Object().SetActive(true);
            }
    m_itemAnim->CrossFade(name);
    return m_itemAnim->State(name);
}

// ---- Sounds

void PlayerVehicle::InitEffectSound()
{
    // One component serves both sounds, so a single name in the config is enough to add it.
    if (m_effectAudio || !CostumeObj || (equipConfig->f_PutonEffAudio.empty() && equipConfig->f_MoveEffAudio.empty()))
        return;
    m_effectAudio = &CostumeObj->Add<VehicleEffectAudio>();
    m_effectAudio->Init(equipConfig);
}

void PlayerVehicle::PlayPutonEffectSound()
{
    if (m_effectAudio)
        m_effectAudio->PlayPutonEffectAudio();
}

void PlayerVehicle::PlayVehicleMoveEffectSound()
{
    if (m_effectAudio)
        m_effectAudio->PlayMoveEffectAudio();
}

void PlayerVehicle::StopVehicleMoveEffectSound()
{
    if (m_effectAudio)
        m_effectAudio->StopMoveEffectAudio();
}

} // namespace NewPlayer
