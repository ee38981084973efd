#pragma once
#include <span>

#include "client/core/Core.h"

enum class Sex_Type : int;

namespace Quovella {

ENUM(FacePart, i32, Face, Eye, Nose, Mouth)
ENUM(Somatotype, i32, Head, UpperBody, UpperLimb, Hips, LowerLimb)
ENUM(PartDetail, i32, EyeSize, EyeSpacing, EyeCorner, EyeOpen, PupillaSize, PupillaUpDown, PupillaLeftRight, NoseBridge, NoseTip,
    NoseWing, NoseLen, UpperLip, LowerLip, MouthSize, MouthCorner, ChinWidth, ChinLength, ChinFrontBehind, FaceFatOrThin,
    EyebrowHeight, MalarBoneHighLow, MalarBoneSize, Head, Neck, UpperBody, Shoulder, Hips, Waist, UpperArmLen, UpperArmThick,
    ForearmLen, ForearmThick, Hand, ThighLen, ThighThick, CalfLen, CalfThick, Foot)
/// The shapes of the face mesh that pinching drives. Those below them are expressions.
ENUM(FaceBlendShapeIndex, i32, EyeBig = 16, EyeSmall, EyeSpacingBig, EyeSpacingSmall, EyeCornerUp, EyeCornerLow, EyeOpenBig,
    EyeOpenSmall, PupillaSmall, PupillaBig, PupillaUp, PupillaDown, PupillaLeft, PupillaRight, NoseBridgeBig, NoseBridgeSmall,
    NoseWingHigh, NoseWingLow, NoseTipBig, NoseTipSmall, NoseLong, NoseShort, MouthCornerUp, MouthCornerLow, UpperLipSmall,
    UpperLipBig, LowerLipSmall, LowerLipBig, MouthBig, MouthSmall, ChinWide, ChinNarrow, ChinLong, ChinShort, ChinFront,
    ChinBehind, FaceFat, FaceThin, EyebrowHigh, EyebrowLow, MalarBoneHigh, MalarBoneLow, MalarBoneSize)

/// The vocabulary of pinching: details, their groups and names, and the shapes and bones that they drive. An argument outside
/// its enumeration throws.
class QVPinchFaceHelper {
public:
    struct Shapes {
        std::optional<FaceBlendShapeIndex> m_first; // It is driven below 50. Without it the second takes the value as it is.
        FaceBlendShapeIndex m_second;
    };
    struct BoneData {
        std::vector<std::string_view> m_bones;
        Vec3 m_min, m_max; // An axis on which both are 1 is not driven.
        float m_length = 0; // The standing height that a change of 1 in the x scale adds.

        bool Drives(int axis) const { return m_min[axis] != 1 || m_max[axis] != 1; }
    };

    static std::span<const FacePart> ListFaceParts();
    static std::span<const Somatotype> ListSomatotype();
    static std::span<const PartDetail> AllDetails();
    static const std::vector<PartDetail>& GetFacePartDetails(FacePart part);
    static const std::vector<PartDetail>& GetSomatotypeDetails(Somatotype part);

    static bool IsBelongToFaceDetail(PartDetail detail) { return detail >= PartDetail::EyeSize && detail < PartDetail::Head; }
    static bool IsPinchFaceBlendShapeIndex(int index);

    // These return text keys, so that labels follow the language.
    static std::string_view GetFacePartName(FacePart part);
    static std::string_view GetSomatotypeName(Somatotype part);
    static std::string_view GetPartDetailName(PartDetail detail);

    static Shapes GetShapes(PartDetail detail);
    static const BoneData& GetBoneData(PartDetail detail, Sex_Type sex);
    /// Returns the value of a body detail at which its bones keep their size.
    static u32 NaturalValue(PartDetail detail, Sex_Type sex);
};

} // namespace Quovella
