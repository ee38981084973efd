#pragma once
#include "client/player/states/ik/IKActionPatch.h"

namespace Dance::Behavior {

/// A bone whose pull has a curve of its own over the clip.
class IKCoupleBone : public IKPositionOffsetBone {
public:
    Curve Weight; // Over the clip's normalised time.
    FIELDS(Source, TargetBone, PosOffset, TargetBoneCoordinate, Weight)

    void Update(float normalizedTime) override;
};

/// Keeps hands, feet and mouths of two lovers of different sizes together during a couple's card.
class IKCoupleAnimPatchConfig : public IKActionPatchConfig {
public:
    // "Boy" stands for the larger character of the pair, and "Girl" for the smaller one.
    std::vector<IKCoupleBone> BoyAskerBones, GirlReceiverBones, GirlAskerBones, BoyReceiverBones;
    std::string MouthParent; // Without it no mouth is aimed.
    Vec3 MouthLocalPos{0}, MouthRotateEuler{0}, AimAxis{0, 0, 1};
    std::vector<std::string> Bones; // The chain that aims the mouth.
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
