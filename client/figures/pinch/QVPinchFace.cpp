/*
 * Shapes an avatar from slider values of 0 to 100: face details become blend shape weights of the
 * face mesh, body details become bone scales. Init takes the owner's saved values and polls until
 * the face is there, then applies them; a value that is not saved falls back to a default. SrcData
 * holds what is saved and m_dicDetails what is applied, so a save sends only the differences
 * between them. Changes to the body are followed by a correction of the stance.
 */
#include "client/figures/pinch/QVPinchFace.h"

#include "client/config/items/CostumeTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/QVGameEvent.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerCloth.h"
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/OwnShape.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Loop.h"

namespace Quovella {

COMPONENT(QVPinchFace)

namespace {

constexpr float kMoment = 0.01f;
// At 50 a detail with two shapes has both at 0, since 100 - 2 * 50 = 0 and 2 * 50 - 100 = 0.
constexpr u32 kAsModelled = 50, kMostValue = 100;

const u32* ValueIn(const PinchValues::Details* details, PartDetail detail)
{
    return details ? details->Find(static_cast<u32>(detail)) : nullptr;
}

Vec3 ScaleWithin(const SceneObject& bone, const SceneObject& root)
{
    // Multiplies the local scales from the bone up to the root, which is left out, so the avatar's
    // own size in the scene has no influence. A bone of 1.2 below one of 0.5 gives 0.6.
    Vec3 scale(1);
    for (const SceneObject* at = &bone; at && at != &root; at = at->Parent())
        scale *= at->LocalScale();
    return scale;
}

/// Garments carry copies of the skeleton, so the search keeps to the body's own where there is one.
SceneObject* FindBone(const SceneObject& root, std::string_view name)
{
    const SceneObject* skeleton = root.Child(NewPlayer::Player::BipName);
    return (skeleton ? *skeleton : root).FindBelow(name);
}

} // namespace

/* static */ QVPinchFace& QVPinchFace::Attach(SceneObject& body, NewPlayer::IDanceClubBasePlayer& owner)
{
    QVPinchFace& pinch = body.Need<QVPinchFace>();
    pinch.Init(owner);
    return pinch;
}

void QVPinchFace::Init(NewPlayer::IDanceClubBasePlayer& owner)
{
    IsInited = false;
    IsOnNavMesh = true;
    m_owner = &owner;
    SrcData = owner.DataPinchFace();
    // Polls because the face may arrive later than this component.
    Every(kMoment, 0.1f, {this, &QVPinchFace::InitFaceDelay});
}

void QVPinchFace::InitFaceDelay()
{
    const auto* player = dynamic_cast<NewPlayer::Player*>(m_owner);
    if (!RendererFace() && !(player && player->IsDone())) // An avatar whose face has failed goes on with its bones alone.
        return;
    // Stops the polling, so the values are applied once for each Init.
    Cancel({this, &QVPinchFace::InitFaceDelay});
    if (player && player->CurrentCostumeDic().empty())
        IsInited = true; // A god wears nothing, and lacks the bones of a dancer.
    else
        RevertAll();
}

std::optional<u32> QVPinchFace::FaceItemID() const { return m_owner ? m_owner->CurFaceID() : std::nullopt; }
// A missing owner, or any value other than 1, counts as Boy.
Sex_Type QVPinchFace::Sex() const { return m_owner && m_owner->Sex() == 1 ? Sex_Type::Girl : Sex_Type::Boy; }

MeshRenderer* QVPinchFace::RendererFace() const
{
    // A Player knows its face. For other owners the first direct child with "face" in its name
    // decides, and the result is null if that child has no renderer.
    if (const auto* player = dynamic_cast<NewPlayer::Player*>(m_owner))
        return player->FaceRenderer();
    for (const SceneObject* child : Object().Children())
        if (ToLower(child->Name()).find("face") != std::string::npos)
            return child->Get<MeshRenderer>();
    return nullptr;
}

// ---- The source's values

/* static */ const PinchValues::Details* QVPinchFace::GetFaceDefaultPinchData(u32 faceItemID)
{
    const auto row =
        Config_t_qv_equip_default_pinchface::Singleton().FirstRow(&Item_t_qv_equip_default_pinchface::f_ItemID, faceItemID);
    return row ? &row->DicPinchFace() : nullptr;
}

/* static */ PinchValues::Details QVPinchFace::GetDefaultFashionData(u32 modelIndex)
{
    const Row<Item_t_default_fashion> fashion = Config_t_default_fashion::Singleton().GetConfig(modelIndex);
    return fashion ? GameHelper::ParseDic(fashion->f_PinchFace) : Data::Details();
}

const PinchValues::Details* QVPinchFace::GetFaceData() const
{
    // Without values per face item, the face details lie in PinchData beside those of the body.
    // With them, a worn face that has no entry yields null, and so the defaults.
    if (!SrcData.FaceData)
        return &SrcData.PinchData;
    const std::optional<u32> face = FaceItemID();
    return face ? SrcData.FaceData->Find(*face) : nullptr;
}

u32 QVPinchFace::GetValue(PartDetail detail) const
{
    const u32* value = ValueIn(QVPinchFaceHelper::IsBelongToFaceDetail(detail) ? GetFaceData() : &SrcData.PinchData, detail);
    return value ? *value : GetDefaultValue(detail);
}

u32 QVPinchFace::GetDefaultValue(PartDetail detail) const
{
    // A body detail has a natural value for the sex. A face detail takes the default of the worn
    // face item, then 50.
    if (!QVPinchFaceHelper::IsBelongToFaceDetail(detail))
        return QVPinchFaceHelper::NaturalValue(detail, Sex());
    const std::optional<u32> face = FaceItemID();
    const u32* value = face ? ValueIn(GetFaceDefaultPinchData(*face), detail) : nullptr;
    return value ? *value : kAsModelled;
}

// ---- The applied values

u32 QVPinchFace::GetDetail(PartDetail detail) const { return m_dicDetails.contains(detail) ? m_dicDetails.at(detail) : 0; }

void QVPinchFace::SetDetail(PartDetail detail, u32 value)
{
    Apply(detail, value);
    // Only body details can shift the soles, so a face detail skips the stance.
    if (!QVPinchFaceHelper::IsBelongToFaceDetail(detail))
        LetFootCloseGround(IsOnNavMesh);
}

void QVPinchFace::Apply(PartDetail detail, u32 value)
{
    if (!QVPinchFaceHelper::IsBelongToFaceDetail(detail)) {
        SetBoneScale(detail, value);
    } else if (const auto [first, second] = QVPinchFaceHelper::GetShapes(detail); first) {
        // The two shapes pull opposite ways. A value of 20 gives 60 and -60, a value of 80 gives
        // -60 and 60; SetBlendShapeWeight clamps the negative one to 0, so one of them acts at a
        // time.
        SetBlendShapeWeight(static_cast<int>(*first), 100 - 2 * static_cast<float>(value));
        SetBlendShapeWeight(static_cast<int>(second), 2 * static_cast<float>(value) - 100);
    } else {
        SetBlendShapeWeight(static_cast<int>(second), static_cast<float>(value));
    }
    // Recorded even when no mesh or bone took the value, so Changes still reports it.
    m_dicDetails[detail] = value;
}

void QVPinchFace::SetBlendShapeWeight(int index, float value)
{
    MeshRenderer* face = RendererFace();
    if (!face || !face->GetMesh())
        return;
    const auto count = std::ssize(face->GetMesh()->BlendShapes());
    if (index < count)
        face->SetBlendShapeWeight(index, std::clamp(value, 0.0f, 100.0f));
    else
        Log::Error("i < r.sharedMesh.blendShapeCount, i: {0}, shape count: {1}", index, count);
}

void QVPinchFace::SetBoneScale(PartDetail detail, u32 value)
{
    const QVPinchFaceHelper::BoneData& data = QVPinchFaceHelper::GetBoneData(detail, Sex());
    // Values above 100 count as 100, which keeps t between 0 and 1.
    const float t = static_cast<float>(std::min(value, kMostValue)) / 100;
    for (const std::string_view name : data.m_bones) {
        Ref<SceneObject>& bone = m_dicBones[name];
        // A bone that was not found leaves an empty entry, and is searched for again next time.
        if (!bone)
            bone = FindBone(Object(), name);
        if (!bone) {
            Log::Error("Cann't find bone: {0}", name);
            continue;
        }
        // Starts from the present scale, because another detail may drive the other axes of the
        // same bone. For a driven axis from 0.8 to 1.2, a value of 75 gives 0.8 + 0.4 * 0.75 =
        // 1.1.
        Vec3 scale = GetLossyScale(*bone);
        for (int axis = 0; axis < 3; ++axis)
            if (data.Drives(axis))
                scale[axis] = data.m_min[axis] + (data.m_max[axis] - data.m_min[axis]) * t;
        // Recorded before the children are handled, as their local scales are divided by this one.
        m_dicBoneLossyScale[bone.Get()] = scale;
        SetTransformLossyScale(*bone, scale);
        // Direct child bones get back their recorded scale, or 1. Under a bone at 1.1, a child
        // without a record gets a local scale of 1 / 1.1, about 0.91. Children with other names
        // grow with the bone.
        for (SceneObject* child : bone->Children()) // A thicker upper arm does not thicken the forearm.
            if (ToLower(child->Name()).starts_with("bip"))
                SetTransformLossyScale(*child, m_dicBoneLossyScale.contains(child) ? m_dicBoneLossyScale.at(child) : Vec3(1));
    }
}

Vec3 QVPinchFace::GetLossyScale(const SceneObject& bone) const
{
    const auto recorded = m_dicBoneLossyScale.find(&bone);
    // The recorded scale is the one that was asked for; only a bone without a record is measured
    // up the tree.
    return recorded != m_dicBoneLossyScale.end() ? recorded->second : ScaleWithin(bone, Object());
}

void QVPinchFace::SetTransformLossyScale(SceneObject& bone, const Vec3& scale)
{
    // To reach 1.2 under a parent at 0.8, the local scale must be 1.5. The bone needs a parent,
    // and no axis of that parent's scale may be 0.
    bone.SetLocalScale(scale / GetLossyScale(*bone.Parent()));
}

void QVPinchFace::ApplySide(bool isFace, Source valueOf)
{
    // Details of a side may come in any order: when a parent bone is scaled after its child bone,
    // SetBoneScale restores the child.
    for (const PartDetail detail : QVPinchFaceHelper::AllDetails())
        if (QVPinchFaceHelper::IsBelongToFaceDetail(detail) == isFace)
            Apply(detail, (this->*valueOf)(detail));
    // Done once for the whole side, where SetDetail would do it for each detail.
    if (!isFace)
        LetFootCloseGround(IsOnNavMesh);
    // Raised once per side, so RealRevertAll raises it twice.
    m_onReset();
}

// Takes effect after a short delay, so the old values still apply when this returns. Default, in
// contrast, works at once.
void QVPinchFace::RevertAll() { After(kMoment, {this, &QVPinchFace::RealRevertAll}); }
void QVPinchFace::Revert(bool isFace)
{
    After(kMoment, {this, isFace ? &QVPinchFace::RealRevertFace : &QVPinchFace::RealRevertSomato});
}
void QVPinchFace::Default(bool isFace) { ApplySide(isFace, &QVPinchFace::GetDefaultValue); }

void QVPinchFace::RealRevertAll()
{
    RealRevertFace();
    RealRevertSomato();
    // Set last, when both sides carry their values.
    IsInited = true;
}

void QVPinchFace::Random()
{
    for (const PartDetail detail : QVPinchFaceHelper::AllDetails())
        SetDetail(detail, static_cast<u32>(engine::Random::Range(0, 101)));
}

void QVPinchFace::ApplyFacePreset(const Item_t_pinch_face_preset_face& row)
{
    // The detail is counted up from EyeSize, so these 22 columns must stand in the order of
    // PartDetail without a gap. One more enum value in between would shift all later columns to
    // the wrong detail.
    int detail = static_cast<int>(PartDetail::EyeSize);
    for (const u32 value : {row.f_EyeSize, row.f_EyeSpacing, row.f_EyeCorner, row.f_EyeOpen, row.f_PupillaSize,
             row.f_PupillaUpDown, row.f_PupillaLeftRight, row.f_NoseBridge, row.f_NoseTip, row.f_NoseWing, row.f_NoseLen,
             row.f_UpperLip, row.f_LowerLip, row.f_MouthSize, row.f_MouthCorner, row.f_ChinWidth, row.f_ChinLength,
             row.f_ChinFrontBehind, row.f_FaceFatOrThin, row.f_EyebrowHeight, row.f_MalarBoneHighLow, row.f_MalarBoneSize})
        SetDetail(static_cast<PartDetail>(detail++), value);
}

void QVPinchFace::ApplySomatoPreset(const Item_t_pinch_face_preset_somatotype& row)
{
    // Counts up in the same way from Head, over 16 columns.
    int detail = static_cast<int>(PartDetail::Head);
    for (const u32 value : {row.f_Head, row.f_Neck, row.f_UpperBody, row.f_Shoulder, row.f_Hips, row.f_Waist, row.f_UpperArmlen,
             row.f_UpperArmThick, row.f_Forearmlen, row.f_ForearmThick, row.f_Hand, row.f_ThighLen, row.f_ThighThick,
             row.f_CalfLen, row.f_CalfThick, row.f_Foot})
        SetDetail(static_cast<PartDetail>(detail++), value);
}

// ---- Saving

PinchValues::Details QVPinchFace::Changes() const
{
    Data::Details changes;
    // GetValue includes the defaults, so a slider that was moved and put back, or that rests on
    // its default without a saved entry, adds nothing.
    for (const auto& [detail, value] : m_dicDetails)
        if (value != GetValue(detail))
            changes.Set(static_cast<u32>(detail), value);
    return changes;
}

QVPinchFace::Sent QVPinchFace::SaveToServer(const std::optional<Outfit>& outfit)
{
    // Ends the listeners of an earlier save, so one answer is not handled twice. The new ones are
    // in place before the requests go out.
    m_saving.End();
    Messenger::AddListener(QVGameEvent::Event_OnChangePinchFaceRet, {m_saving, this, &QVPinchFace::OnDataSaved});
    Messenger::AddListener(ClientClothGroups::Str_UpdateCurrentClothGroupRes, {m_saving, this, &QVPinchFace::OnDataSaved});
    return SavePinchData(outfit, Changes());
}

/* static */ QVPinchFace::Sent QVPinchFace::SavePinchData(const std::optional<Outfit>& outfit, const Data::Details& changes)
{
    // Split because the two sides travel in different requests: the face in its own message, the
    // body together with an outfit.
    const Data::Details face = OwnShape::SideOf(changes, true), body = OwnShape::SideOf(changes, false);
    ClientClothGroups& groups = ClientClothGroups::Singleton();
    // An empty outfit is saved only if it takes something off.
    const Sent sent{!body.empty() || (outfit && (!outfit->empty() || !groups.currentEquipedCloth().empty())), !face.empty()};
    // Body values need an outfit beside them; when none is given, the one worn now goes along.
    if (!body.empty())
        groups.UpdateClothGroupAndSomato(outfit.value_or(groups.currentEquipedCloth()), body);
    else if (sent.m_outfit)
        groups.UpdateClothGroup(*outfit);
    if (sent.m_face)
        AppInterface::Requests<PlayerRequests>().SendMsgChangePinchFace(face);
    return sent;
}

void QVPinchFace::OnDataSaved()
{
    // The role's record becomes the new source, so values it now contains no longer count as
    // changes. Without a role the old source stays.
    if (const Shared<RoleInfoData> role = ClientPlayer::Singleton().m_RoleInfo)
        SrcData = *role->DataPinchFace();
}

// ---- The stance

void QVPinchFace::LetFootCloseGround(bool isOnNavMesh)
{
    // Remembered, because SetDetail and ApplySide pass it in again after later changes.
    IsOnNavMesh = isOnNavMesh;
    const auto* player = dynamic_cast<NewPlayer::Player*>(m_owner);
    if (!player)
        return;
    // On the nav mesh the worn cloth parts apply the foot offset. Elsewhere the body's local
    // height is set directly, and x and z are kept.
    if (isOnNavMesh) {
        for (const auto& [slot, part] : player->CurrentCostumeDic())
            if (auto* cloth = dynamic_cast<NewPlayer::PlayerCloth*>(part))
                cloth->ApplyFootOffset();
    } else {
        const Vec3 place = Object().LocalPosition();
        Object().SetLocalPosition({place.x, player->GetFootOffset(), place.z});
    }
}

void QVPinchFace::PrepareForPinch()
{
    auto* player = dynamic_cast<NewPlayer::Player*>(m_owner);
    if (!player)
        return;
    // Set before the idle animation is started, so that it can use the new clip. A player in
    // another state is not interrupted.
    player->m_animCard_Stand = IdleAnim;
    if (player->IsIn({eCharState::Idle}))
        player->PlayIdleAnim();
}

/* static */ float QVPinchFace::GetBoneOffset(PartDetail detail, Sex_Type sex, const SceneObject& root)
{
    const QVPinchFaceHelper::BoneData& data = QVPinchFaceHelper::GetBoneData(detail, sex);
    const SceneObject* bone = FindBone(root, data.m_bones.front());
    // The length gained or lost against scale 1: a bone of 0.4 at 1.1 gives 0.04, at 0.9 it gives
    // -0.04. Only the detail's first bone is measured, and a missing one adds 0.
    return bone ? data.m_length * (ScaleWithin(*bone, root).x - 1) : 0;
}

/* static */ float QVPinchFace::GetNavAgentOffset(const SceneObject& root, Sex_Type sex)
{
    // Adds up the parts from waist to foot with their signs, so longer thighs and shorter calves
    // can cancel out. It reads the bones' present scales, so the details must have been applied
    // before.
    float offset = 0;
    for (const PartDetail detail :
        {PartDetail::Waist, PartDetail::Hips, PartDetail::ThighLen, PartDetail::CalfLen, PartDetail::Foot})
        offset += GetBoneOffset(detail, sex, root);
    return offset;
}

} // namespace Quovella
