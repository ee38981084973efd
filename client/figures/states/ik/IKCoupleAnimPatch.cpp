/*
 * Corrects the poses of a couple's card, where each effector and the mouth aim follow their own
 * curves over the clip, whatever the state.
 */
#include "client/figures/states/ik/IKCoupleAnimPatch.h"

#include "engine/motion/ik/AimIK.h"

namespace Dance::Behavior {

// The base takes a weight, but this override takes the clip time: if the curve gives 0.8 at time
// 0.5, the effector pulls with 0.8.
void IKCoupleBone::Update(float normalizedTime) { IKPositionOffsetBone::Update(Weight.Evaluate(normalizedTime)); }

IKActionPatch& IKCoupleAnimPatchConfig::GetOrCreate(SceneObject& obj) const
{
    return IKActionPatchConfig::GetOrCreate(obj, IKPatchType::CoupleAnim);
}

void IKCoupleAnimPatch::OnBegin()
{
    const auto& config = dynamic_cast<const IKCoupleAnimPatchConfig&>(*Config);
    std::ranges::for_each(m_bones, &IKCoupleBone::Clear);
    m_bones = config.Of(IsAsker, IsBoy());
    if (m_bones.empty())
        return;
    m_ik = &Self->Need<FullBodyIK>();
    m_ik->SetEnabled(true);
    for (IKCoupleBone& bone : m_bones)
        bone.Initialize(*m_ik, *Target);
    // The aim starts with weight 0, and OnExecute then sets it from KissCurve on each call.
    if (!config.MouthParent.empty())
        m_aimIk = &IKKissPatch::AimMouth(*Self, *Target, config, 0);
}

void IKCoupleAnimPatch::OnExecute(eCharState, float normalizedTime)
{
    if (m_bones.empty() || !m_ik)
        return;
    for (IKCoupleBone& bone : m_bones)
        bone.Update(normalizedTime);
    m_ik->Solve();
    if (m_aimIk)
        m_aimIk->m_weight = dynamic_cast<const IKCoupleAnimPatchConfig&>(*Config).KissCurve.Evaluate(normalizedTime);
}

void IKCoupleAnimPatch::OnExit()
{
    if (m_ik)
        m_ik->SetEnabled(false);
    std::ranges::for_each(m_bones, &IKCoupleBone::Clear);
    // The aim is null if no mouth was set up, which StopAiming accepts.
    IKKissPatch::StopAiming(m_aimIk.Get());
}

} // namespace Dance::Behavior
