/*
 * Hangs rigid accessories and vehicles on a child's model and takes them off again. The base PutOn
 * creates the object, looks up the bone and offset for its slot in a table and hangs it there; the
 * vehicle runs that first and then collects its clip player and delayed effects. Both work on
 * CostumeObj and m_owner, which PutOff clears. A vehicle also tells its wearer when its ride state
 * changes or it is taken off, so that a baby can choose a clip to match.
 */
#include "client/figures/babies/costume/BabyParts.h"

#include "client/figures/babies/Baby.h"
#include "client/figures/costume/Garment.h"
#include "client/ui/widgets/effects/TimedObjects.h"
#include "engine/motion/Animation.h"

namespace {

struct BabyAnchor {
    ItemCloth_3rdType m_slot;
    std::string_view m_bone; // Empty: the model itself.
    Vec3 m_position, m_angles;
};

// The first row with the item's slot decides. A slot without a row leaves the object unhung, with
// a warning in the log.
constexpr BabyAnchor kBabyAnchors[] = {
    {ItemCloth_3rdType::Top, "Bip001 Head", {0.5617f, 0.0229f, 0}, {-90, 90, 0}},
    {ItemCloth_3rdType::LeftShoulder, "Bip001 Spine1", {0.4385f, -0.023f, 0}, {-87.378f, 90, 0}},
    {ItemCloth_3rdType::RightShoulder, "Bip001 Spine1", {0.438f, -0.023f, 0}, {-87.378f, 90, 0}},
    {ItemCloth_3rdType::Wing, "Bip001 Spine1", {0.4385f, -0.023f, 0}, {-87, 90, 0}},
    {ItemCloth_3rdType::LeftHand, "Bip001 L Hand", {-0.099f, 0.4347f, -0.0219f}, {1.689f, -178.33f, 146.17f}},
    {ItemCloth_3rdType::RightHand, "Bip001 R Hand", {0.1815f, 0.384f, -0.0258f}, {-31.1f, -58.4278f, 177.297f}},
    {ItemCloth_3rdType::Vehicle, "", {0, 0, 0}, {0, 0, 0}},
};

} // namespace

void BabyEquip::PutOn(NewPlayer::ICharacterCostumeFun& wearer)
{
    if (IsPutOn() || !wearer.gameObject)
        return;
    m_owner = &wearer;
    if (!Instantiate())
        return;
    const auto* anchor = std::ranges::find(kBabyAnchors, ItemType, &BabyAnchor::m_slot);
    // Null stands for both failures, a slot without a row and a bone that the wearer lacks.
    SceneObject* bone = anchor == std::end(kBabyAnchors) ? nullptr
                        : anchor->m_bone.empty()         ? &*wearer.gameObject
                                                         : wearer.GetBone(anchor->m_bone);
    if (bone)
        NewPlayer::HangBelow(*CostumeObj, *bone, anchor->m_position, anchor->m_angles, wearer.gameObject->Layer());
    else
        Log::Warning("can't find character equip root bone. id:{0}, type:{1}", ItemID, NameOf(ItemType));
    SwitchOptimize();
}

void BabyEquip::PutOff()
{
    engine::Destroy(std::exchange(CostumeObj, nullptr).Get());
    m_owner = nullptr;
}

void BabyEquip::SwitchOptimize()
{
    if (m_owner && CostumeObj)
        CostumeObj->SetActive(!m_owner->IsOpenOptimize);
}

// ---- Vehicles

void BabyVehicle::PutOn(NewPlayer::ICharacterCostumeFun& wearer)
{
    if (IsPutOn())
        return;
    BabyEquip::PutOn(wearer);
    if (!CostumeObj)
        return;
    m_itemAnim = CostumeObj->Get<Animation>();
    const std::vector<DelayEnable*> delayed = CostumeObj->AllBelow<DelayEnable>(Inactive::Include);
    m_delayEffectObj.assign(delayed.begin(), delayed.end());
    // The ride state may have been set before there was an object, since ChangeRideState keeps the
    // flag even then. It is applied here.
    ChangeRideState(m_isRideOn);
}

/// The wearer chooses its clip once the vehicle is no longer there.
void BabyVehicle::PutOff()
{
    // The base call clears m_owner, so the wearer has to be kept first.
    NewPlayer::ICharacterCostumeFun* wearer = m_owner;
    BabyEquip::PutOff();
    m_itemAnim = nullptr;
    m_delayEffectObj.clear();
    TellWearer(wearer);
}

void BabyVehicle::TellWearer(NewPlayer::ICharacterCostumeFun* wearer) const
{
    // The cast gives null for a null wearer and for one that is no Baby, and neither is told.
    if (auto* baby = dynamic_cast<Baby*>(wearer))
        baby->CheckAndChangeAnimState();
}

void BabyVehicle::ChangeRideState(bool isRideOn)
{
    m_isRideOn = isRideOn;
    if (!CostumeObj)
        return;
    CostumeObj->SetActive(isRideOn);
    TellWearer(m_owner);
}

AnimationState* BabyVehicle::Play(std::string_view clip, bool restartsEffects)
{
    if (!m_itemAnim || !m_itemAnim->State(clip))
        return nullptr;
    if (restartsEffects)
        for (const Ref<DelayEnable>& effect : m_delayEffectObj)
            if (effect) {
                // Switched off and on again so that each effect starts anew with the clip.
                effect->Object().SetActive(false);
                effect->Object().SetActive(true);
            }
    m_itemAnim->CrossFade(clip);
    return m_itemAnim->State(clip);
}

// Asking again while "idle" is playing fades to it once more but leaves the effects alone.
AnimationState* BabyVehicle::PlayIdleAnim() { return Play("idle", m_itemAnim && !m_itemAnim->IsPlaying("idle")); }

AnimationState* BabyVehicle::PlayMoveAnim()
{
    return m_itemAnim && m_itemAnim->State("move") ? Play("move", true) : PlayIdleAnim();
}
