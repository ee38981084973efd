#pragma once
#include "client/core/Core.h"
#include "engine/motion/Curve.h"
#include "engine/motion/ik/FullBodyIK.h"

namespace engine {
class AssetSource;
}

namespace Dance::Behavior {

class IKActionPatch;

ENUM(IKPatchType, int, PositionOffset, Kiss, CoupleAnim)

/// Pulls one effector of a character to a point on its partner.
class IKPositionOffsetBone {
public:
    FullBodyEffector Source = FullBodyEffector::Body;
    std::string TargetBone;
    Vec3 PosOffset{0};
    bool TargetBoneCoordinate = false; // the offset turns with that bone, and not with the partner's root
    FIELDS(Source, TargetBone, PosOffset, TargetBoneCoordinate)

    virtual ~IKPositionOffsetBone() = default;
    void Initialize(FullBodyIK& solver, SceneObject& target);
    virtual void Update(float weight);
    void Clear();

protected:
    Ref<FullBodyIK> m_solver;
    Ref<SceneObject> m_tarBone, m_coordinateNode;
};

/// The settings of one patch: a JSON asset whose "Type" chooses the class, and whose other keys are that class's fields.
class IKActionPatchConfig {
public:
    std::string Tip; // a designer's note

    virtual ~IKActionPatchConfig() = default;
    static Shared<const IKActionPatchConfig> Decode(const AssetSource& source);

    virtual IKActionPatch& GetOrCreate(SceneObject& obj) const = 0;
    static IKActionPatch& GetOrCreate(SceneObject& obj, IKPatchType type);
};

/// The bones of each part in an action for two. "Boy" stands for the larger character of the pair, and "Girl" for the smaller
/// one.
template <class Bone>
class IKBonesOfPairs {
public:
    std::vector<Bone> BoyAskerBones, GirlReceiverBones, GirlAskerBones, BoyReceiverBones;

    const std::vector<Bone>& Of(bool isAsker, bool isBoy) const
    {
        if (isAsker)
            return isBoy ? BoyAskerBones : GirlAskerBones;
        return isBoy ? BoyReceiverBones : GirlReceiverBones;
    }
};

/// How a character's mouth is aimed at its partner's.
class IKMouthAim {
public:
    std::string MouthParent;
    Vec3 MouthLocalPos{0}, MouthRotateEuler{0}, AimAxis{0, 0, 1};
    std::vector<std::string> Bones; // the chain that aims the mouth
};

class IKPositionOffsetPatchConfig : public IKActionPatchConfig, public IKBonesOfPairs<IKPositionOffsetBone> {
public:
    Curve WeightBegin, WeightMedium, WeightEnd; // over the clip's normalised time
    FIELDS(Tip, BoyAskerBones, GirlReceiverBones, GirlAskerBones, BoyReceiverBones, WeightBegin, WeightMedium, WeightEnd)

    IKActionPatch& GetOrCreate(SceneObject& obj) const override;
};

class IKKissPatchConfig : public IKPositionOffsetPatchConfig, public IKMouthAim {
public:
    float Weight = 1;
    float DelaySeconds = 0;
    FIELDS(MouthParent, MouthLocalPos, MouthRotateEuler, AimAxis, Bones, Weight, DelaySeconds)

    IKActionPatch& GetOrCreate(SceneObject& obj) const override;
};

/// The asset "ik_list", which names the patches that have a configuration, and the cache of those.
class IKActionPatchList {
public:
    std::vector<std::string> Patches;
    FIELDS(Patches)
    static Shared<const IKActionPatchList> Decode(const AssetSource& source);

    /// The callback gets the configuration or null, at once when the answer is known.
    static void GetPatchConfig(std::string name, Callback<Shared<const IKActionPatchConfig>> callback);
    static void ReleaseAll();
};

} // namespace Dance::Behavior
