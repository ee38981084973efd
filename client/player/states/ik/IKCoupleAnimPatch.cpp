/*
 * Pulls the bones of one lover towards the other while a couple's clip plays, and turns the mouth
 * to the partner's. OnBegin picks and binds the bones, OnExecute sets their weights from curves
 * over the clip's normalised time and solves, and OnExit switches the solvers off.
 */
#include "client/player/states/ik/IKCoupleAnimPatch.h"

#include "engine/motion/ik/AimIK.h"

namespace Dance::Behavior {

void IKCoupleBone::Update(float normalizedTime) { IKPositionOffsetBone::Update(Weight.Evaluate(normalizedTime)); }

IKActionPatch& IKCoupleAnimPatchConfig::GetOrCreate(SceneObject& obj) const
{
    return IKActionPatchConfig::GetOrCreate(obj, IKPatchType::CoupleAnim);
}

void IKCoupleAnimPatch::OnBegin()
{
    // The old bones are cleared before the assignment below overwrites them. The new ones are
    // copies, so binding them leaves the shared config untouched.
    const auto& config = dynamic_cast<const IKCoupleAnimPatchConfig&>(*Config);
    std::ranges::for_each(m_bones, &IKCoupleBone::Clear);
    if (IsAsker)
        m_bones = IsBoy() ? config.BoyAskerBones : config.GirlAskerBones;
    else
        m_bones = IsBoy() ? config.BoyReceiverBones : config.GirlReceiverBones;
    if (m_bones.empty())
        return;
    m_ik = &Self->Need<FullBodyIK>();
    m_ik->SetEnabled(true);
    for (IKCoupleBone& bone : m_bones)
        bone.Initialize(*m_ik, *Target);
    if (config.MouthParent.empty())
        return;
    const auto mouthOf = [&](SceneObject& lover) {
        return &IKKissPatch::TryGetMouth(lover, config.MouthParent, config.MouthLocalPos, config.MouthRotateEuler);
    };
    m_aimIk = &Self->Need<AimIK>();
    m_aimIk->m_aimed = mouthOf(*Self);
    m_aimIk->m_target = mouthOf(*Target);
    m_aimIk->m_axis = config.AimAxis;
    // The aim starts without effect. OnExecute raises the weight along KissCurve.
    m_aimIk->m_weight = 0;
    m_aimIk->m_chain = AimChain(*Self, config.Bones);
    m_aimIk->SetEnabled(true);
}

void IKCoupleAnimPatch::OnExecute(eCharState, float normalizedTime)
{
    // m_ik can be left from an earlier run, so the bones are checked as well.
    if (m_bones.empty() || !m_ik)
        return;
    for (IKCoupleBone& bone : m_bones)
        bone.Update(normalizedTime);
    // The solver needs this frame's weights, so the bones are updated first.
    m_ik->Solve();
    if (m_aimIk)
        m_aimIk->m_weight = dynamic_cast<const IKCoupleAnimPatchConfig&>(*Config).KissCurve.Evaluate(normalizedTime);
}

void IKCoupleAnimPatch::OnExit()
{
    if (m_ik)
        m_ik->SetEnabled(false);
    std::ranges::for_each(m_bones, &IKCoupleBone::Clear);
    if (!m_aimIk)
        return;
    m_aimIk->SetEnabled(false);
    // The solver component outlives the patch's run, so it lets go of the partner here.
    m_aimIk->m_target = nullptr;
}

} // namespace Dance::Behavior
