/*
 * Turns the values of the pinching enumerations into the data they stand for: group names and
 * members, text keys, blend shapes and bone scale ranges. Everything is read from static tables
 * indexed by the enumerators' numbers, so table rows and enumerators have to change together. The
 * lookups go through EntryOf, which subtracts the first enumerator of the table and throws when
 * the result is out of range. Nothing changes after start-up, and returned references and spans
 * point into static storage.
 */
#include "client/figures/pinch/QVPinchFaceHelper.h"

#include "client/config/SexType.h"
#include "client/config/items/CostumeTables.h"

namespace Quovella {

namespace {

struct DetailGroup {
    std::string_view m_name;
    std::vector<PartDetail> m_details;
};
struct FaceDetail {
    std::string_view m_name;
    QVPinchFaceHelper::Shapes m_shapes;
};
struct BodyDetail {
    using BoneData = QVPinchFaceHelper::BoneData;
    std::string_view m_name;
    BoneData m_boy;
    // It replaces the boy's record as a whole and is not merged with it, so the bones and the
    // standing height have to be repeated even where they are equal.
    std::optional<BoneData> m_girl = {}; // Only where she differs.
};

using Detail = PartDetail;
using Shape = FaceBlendShapeIndex;

// Rows follow the order of FacePart, which indexes them. The details inside a row are listed by
// hand and may stand in any order.
const DetailGroup kFaceGroups[] = {
    {"脸", {Detail::FaceFatOrThin, Detail::EyebrowHeight, Detail::MalarBoneHighLow, Detail::MalarBoneSize, Detail::ChinWidth,
               Detail::ChinLength, Detail::ChinFrontBehind}},
    {"眼睛", {Detail::EyeSize, Detail::EyeSpacing, Detail::EyeCorner, Detail::EyeOpen, Detail::PupillaSize, Detail::PupillaUpDown,
                 Detail::PupillaLeftRight}},
    {"鼻子", {Detail::NoseBridge, Detail::NoseTip, Detail::NoseWing, Detail::NoseLen}},
    {"嘴唇", {Detail::UpperLip, Detail::LowerLip, Detail::MouthSize, Detail::MouthCorner}},
};
const DetailGroup kBodyGroups[] = {
    {"头", {Detail::Head, Detail::Neck}},
    {"上半身", {Detail::UpperBody, Detail::Shoulder}},
    {"上肢", {Detail::UpperArmLen, Detail::UpperArmThick, Detail::ForearmLen, Detail::ForearmThick, Detail::Hand}},
    {"臀", {Detail::Hips, Detail::Waist}},
    {"下肢", {Detail::ThighLen, Detail::ThighThick, Detail::CalfLen, Detail::CalfThick, Detail::Foot}},
};

// Both lists are in the order of PartDetail.
constexpr FaceDetail kFaceDetails[] = {
    {"眼睛大小", {Shape::EyeSmall, Shape::EyeBig}},
    {"眼睛间距", {Shape::EyeSpacingSmall, Shape::EyeSpacingBig}},
    {"眼角方向", {Shape::EyeCornerLow, Shape::EyeCornerUp}},
    {"挣眼大小", {Shape::EyeOpenSmall, Shape::EyeOpenBig}},
    {"瞳孔大小", {Shape::PupillaSmall, Shape::PupillaBig}},
    {"瞳孔上下", {Shape::PupillaUp, Shape::PupillaDown}},
    {"瞳孔左右", {Shape::PupillaLeft, Shape::PupillaRight}},
    {"鼻梁", {Shape::NoseBridgeSmall, Shape::NoseBridgeBig}},
    {"鼻头", {Shape::NoseTipSmall, Shape::NoseTipBig}},
    {"鼻翼", {Shape::NoseWingLow, Shape::NoseWingHigh}},
    {"鼻子长短", {Shape::NoseShort, Shape::NoseLong}},
    {"上唇", {Shape::UpperLipSmall, Shape::UpperLipBig}},
    {"下唇", {Shape::LowerLipSmall, Shape::LowerLipBig}},
    {"嘴巴大小", {Shape::MouthSmall, Shape::MouthBig}},
    {"嘴角上下", {Shape::MouthCornerLow, Shape::MouthCornerUp}},
    {"下巴宽度", {Shape::ChinNarrow, Shape::ChinWide}},
    {"下巴长度", {Shape::ChinShort, Shape::ChinLong}},
    {"下巴前后", {Shape::ChinBehind, Shape::ChinFront}},
    {"脸胖瘦", {Shape::FaceThin, Shape::FaceFat}},
    {"眉毛高低", {Shape::EyebrowLow, Shape::EyebrowHigh}},
    {"颧骨高低", {Shape::MalarBoneLow, Shape::MalarBoneHigh}},
    {"颧骨凸", {std::nullopt, Shape::MalarBoneSize}},
};
// These lists have to stay above kBodyDetails, which copies them: such objects are initialised in
// the order of their definition within a source file.
const std::vector<std::string_view> kUpperArms = {"Bip001 L UpperArm", "Bip001 R UpperArm"},
                                    kForearms = {"Bip001 L Forearm", "Bip001 R Forearm"},
                                    kThighs = {"Bip001 L Thigh", "Bip001 R Thigh"}, kCalves = {"Bip001 L Calf", "Bip001 R Calf"},
                                    kFeet = {"Bip001 R Foot", "Bip001 L Foot"};
const BodyDetail kBodyDetails[] = {
    {"头", {{"Bip001 Head"}, Vec3(0.9f), Vec3(1.3f)}, {{{"Bip001 Head"}, Vec3(0.88f), Vec3(1.3f)}}},
    {"脖子", {{"Bip001 Neck"}, Vec3(0.88f), Vec3(1.12f)}},
    {"上半身", {{"Bip001 Spine1"}, Vec3(0.85f), Vec3(1.15f)}},
    {"肩膀", {{"Bip001 L Clavicle", "Bip001 R Clavicle"}, Vec3(0.88f), Vec3(1.12f)}},
    {"臀", {{"Bip001 Pelvis"}, Vec3(0.8f), Vec3(1.12f), -0.1f}},
    {"腰", {{"Bip001 Spine"}, Vec3(0.82f), Vec3(1.18f), 0.1f}, {{{"Bip001 Spine"}, Vec3(0.82f), Vec3(1.18f), 0.09f}}},
    {"上臂长度", {kUpperArms, {0.95f, 1, 1}, {1.3f, 1, 1}}},
    {"上臂粗细", {kUpperArms, {1, 0.88f, 0.88f}, {1, 1.3f, 1.3f}}},
    {"小臂长度", {kForearms, {0.7f, 1, 1}, {1.3f, 1, 1}}},
    {"小臂粗细", {kForearms, {1, 0.7f, 0.7f}, {1, 1.3f, 1.3f}}},
    {"手", {{"Bip001 L Hand", "Bip001 R Hand"}, Vec3(0.7f), Vec3(1.3f)}},
    {"大腿长度", {kThighs, {0.7f, 1, 1}, Vec3(1), 0.42f}, {{kThighs, {0.7f, 1, 1}, Vec3(1), 0.426f}}},
    {"大腿粗细", {kThighs, {1, 0.8f, 0.8f}, {1, 1.2f, 1.2f}}},
    {"小腿长度", {kCalves, {0.7f, 1, 1}, {1.3f, 1, 1}, 0.44f}, {{kCalves, {0.7f, 1, 1}, {1.3f, 1, 1}, 0.42f}}},
    {"小腿粗细", {kCalves, {1, 0.85f, 0.85f}, {1, 1.15f, 1.15f}}, {{kCalves, {1, 0.85f, 0.85f}, Vec3(1)}}},
    {"脚", {kFeet, Vec3(0.7f), Vec3(1.3f), 0.1f}, {{kFeet, Vec3(0.7f), Vec3(1.3f), 0.116f}}},
};

template <class Entry, std::size_t N, class Kind>
const Entry& EntryOf(const Entry (&table)[N], Kind value, std::string_view error, Kind first = {})
{
    // Signed 64-bit arithmetic keeps a value below the first one negative instead of wrapping.
    // Hips is 26 and Head is 22, so Hips reads row 4 of the body table, while EyeSize gives -22
    // and throws.
    const i64 index = static_cast<i64>(value) - static_cast<i64>(first);
    if (index < 0 || index >= static_cast<i64>(N))
        throw std::logic_error(Format("{0}{1}", error, value));
    return table[index];
}

// Lists the enumerators by casting 0 to N - 1, so it suits only enumerations that start at 0
// without gaps, and N has to grow with the enumeration. As a static constant it outlives the spans
// made from it.
template <class Kind, std::size_t N>
constexpr std::array<Kind, N> kValuesOf = [] {
    std::array<Kind, N> values{};
    for (std::size_t i = 0; i < N; ++i)
        values[i] = static_cast<Kind>(i);
    return values;
}();

// The type of the argument picks the table, so a face part cannot be looked up among the body
// groups by mistake.
const DetailGroup& GroupOf(FacePart part) { return EntryOf(kFaceGroups, part, "Unknown face part: "); }
const DetailGroup& GroupOf(Somatotype part) { return EntryOf(kBodyGroups, part, "Unknown Somatotype: "); }

} // namespace

/* static */ std::span<const FacePart> QVPinchFaceHelper::ListFaceParts() { return kValuesOf<FacePart, 4>; }
/* static */ std::span<const Somatotype> QVPinchFaceHelper::ListSomatotype() { return kValuesOf<Somatotype, 5>; }
/* static */ std::span<const PartDetail> QVPinchFaceHelper::AllDetails() { return kValuesOf<PartDetail, 38>; }
/* static */ const std::vector<PartDetail>& QVPinchFaceHelper::GetFacePartDetails(FacePart part)
{
    return GroupOf(part).m_details;
}
/* static */ const std::vector<PartDetail>& QVPinchFaceHelper::GetSomatotypeDetails(Somatotype part)
{
    return GroupOf(part).m_details;
}
/* static */ std::string_view QVPinchFaceHelper::GetFacePartName(FacePart part) { return GroupOf(part).m_name; }
/* static */ std::string_view QVPinchFaceHelper::GetSomatotypeName(Somatotype part) { return GroupOf(part).m_name; }

/* static */ bool QVPinchFaceHelper::IsPinchFaceBlendShapeIndex(int index)
{
    // The test covers 16 to 58, both included. It relies on EyeBig staying the first pinching
    // shape and MalarBoneSize the last.
    return index >= static_cast<int>(Shape::EyeBig) && index <= static_cast<int>(Shape::MalarBoneSize);
}

/* static */ std::string_view QVPinchFaceHelper::GetPartDetailName(PartDetail detail)
{
    constexpr std::string_view kError = "Unknown part detail: ";
    // Values outside PartDetail, negative ones too, do not count as face details. They reach the
    // body table and throw there.
    return IsBelongToFaceDetail(detail) ? EntryOf(kFaceDetails, detail, kError).m_name
                                        : EntryOf(kBodyDetails, detail, kError, Detail::Head).m_name;
}

/* static */ QVPinchFaceHelper::Shapes QVPinchFaceHelper::GetShapes(PartDetail detail)
{
    return EntryOf(kFaceDetails, detail, "Unknown PartDetail: ").m_shapes;
}

/* static */ const QVPinchFaceHelper::BoneData& QVPinchFaceHelper::GetBoneData(PartDetail detail, Sex_Type sex)
{
    // Without this check an unknown sex would quietly receive the boy's data, as Both does on
    // purpose below.
    if (sex < Sex_Type::Boy || sex > Sex_Type::Both)
        throw std::logic_error(Format("Unknown sex: {0}", sex));
    const BodyDetail& entry = EntryOf(kBodyDetails, detail, "Unknown PartDetail: ", Detail::Head);
    return sex == Sex_Type::Girl && entry.m_girl ? *entry.m_girl : entry.m_boy;
}

/* static */ u32 QVPinchFaceHelper::NaturalValue(PartDetail detail, Sex_Type sex)
{
    const BoneData& data = GetBoneData(detail, sex);
    // The first driven axis is enough, because all driven axes of a row share one range. Every row
    // has to drive at least one, or the division below would be by zero.
    const int axis = data.Drives(0) ? 0 : data.Drives(1) ? 1 : 2;
    // Saved values are compared with this one, so the order of the single-precision operations must stay.
    return static_cast<u32>((1 - data.m_min[axis]) * 100 / (data.m_max[axis] - data.m_min[axis]));
}

} // namespace Quovella
