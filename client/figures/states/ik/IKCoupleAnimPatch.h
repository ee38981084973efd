#pragma once
#include "client/figures/states/ik/IKActionPatch.h"

namespace Dance::Behavior {

/// A bone whose pull has a curve of its own over the clip.
class IKCoupleBone : public IKPositionOffsetBone {
public:
    Curve Weight; // Over the clip's normalised time.
    FIELDS(Source, TargetBone, PosOffset, TargetBoneCoordinate, Weight)

    void Update(float normalizedTime) override;
};

/// Keeps hands, feet and mouths of two lovers of different sizes together during a couple's card. Without a mouth's
/// parent no mouth is aimed.
class IKCoupleAnimPatchConfig : public IKActionPatchConfig, public IKBonesOfPairs<IKCoupleBone>, public IKMouthAim {
public:
    Curve KissCurve;
    FIELDS(Tip, BoyAskerBones, GirlReceiverBones, GirlAskerBones, BoyReceiverBones, MouthParent, MouthLocalPos, MouthRotateEuler,
        AimAxis, Bones, KissCurve)

    IKActionPatch& GetOrCreate(SceneObject& obj) const override;
};

class IKCoupleAnimPatch : public IKActionPatch {
public:
    IKPatchType Type() const override { return IKPatchType::CoupleAnim; }

protected:
    void OnBegin() override;
    void OnExecute(eCharState state, float normalizedTime) override;
    void OnExit() override;

private:
    Ref<FullBodyIK> m_ik;
    Ref<AimIK> m_aimIk;
    std::vector<IKCoupleBone> m_bones;
};

} // namespace Dance::Behavior
