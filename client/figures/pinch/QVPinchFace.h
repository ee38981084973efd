#pragma once
#include <map>

#include "client/role/bag/ItemKinds.h"
#include "client/role/look/PinchValues.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

enum class Sex_Type : int;
struct Item_t_pinch_face_preset_face;
struct Item_t_pinch_face_preset_somatotype;
namespace engine {
class MeshRenderer;
}
namespace NewPlayer {
class IDanceClubBasePlayer;
}

namespace Quovella {

enum class PartDetail : i32;

/// Shapes the body on whose root it sits: face details drive blend shapes, and body details scale bones.
class QVPinchFace : public Component {
public:
    using Data = PinchValues;
    using Outfit = std::map<ItemCloth_3rdType, i64>;
    static constexpr std::string_view IdleAnim = "pinch_daiji";

    Data SrcData; // What it reverts to and compares with.
    bool IsInited = false; // All values have been applied once.
    bool IsOnNavMesh = true;

    /// The owner must outlive the body.
    static QVPinchFace& Attach(SceneObject& body, NewPlayer::IDanceClubBasePlayer& owner);
    void Init(NewPlayer::IDanceClubBasePlayer& owner);
    std::optional<u32> FaceItemID() const;
    Sex_Type Sex() const;

    // ---- The source's values. They fall back to the worn face's defaults, to 50, or to the bones' natural size.

    u32 GetValue(PartDetail detail) const;
    u32 GetDefaultValue(PartDetail detail) const;
    static const Data::Details* GetFaceDefaultPinchData(u32 faceItemID); // Null without a row.
    static Data::Details GetDefaultFashionData(u32 modelIndex);

    // ---- The applied values, from 0 to 100

    u32 GetDetail(PartDetail detail) const;
    void SetDetail(PartDetail detail, u32 value);
    Signal<> m_onReset; // All values of the face or the body have come anew. Another face, too, brings its own.
    void RevertAll(); // Both act a moment later.
    void Revert(bool isFace);
    void Default(bool isFace);
    void Random();
    void ApplyFacePreset(const Item_t_pinch_face_preset_face& row);
    void ApplySomatoPreset(const Item_t_pinch_face_preset_somatotype& row);

    /// Returns the applied values that differ from the source.
    Data::Details Changes() const;
    bool IsChanged() const { return !Changes().empty(); }
    /// Which requests a save has sent, and so which replies will come.
    struct Sent {
        bool m_outfit = false, m_face = false;
    };
    /// Without an outfit, a changed body is saved with the clothes that the player wears now.
    Sent SaveToServer(const std::optional<Outfit>& outfit);
    static Sent SavePinchData(const std::optional<Outfit>& outfit, const Data::Details& changes);

    // ---- The stance

    void LetFootCloseGround(bool isOnNavMesh);
    void PrepareForPinch();
    static float GetBoneOffset(PartDetail detail, Sex_Type sex, const SceneObject& root);
    /// Returns how much higher than usual the shaped legs and hips make a body stand.
    static float GetNavAgentOffset(const SceneObject& root, Sex_Type sex);

private:
    using Source = u32 (QVPinchFace::*)(PartDetail) const;

    const Data::Details* GetFaceData() const;
    MeshRenderer* RendererFace() const;
    void InitFaceDelay();
    void Apply(PartDetail detail, u32 value);
    void ApplySide(bool isFace, Source valueOf);
    void RealRevertAll();
    void RealRevertFace() { ApplySide(true, &QVPinchFace::GetValue); }
    void RealRevertSomato() { ApplySide(false, &QVPinchFace::GetValue); }
    void SetBlendShapeWeight(int index, float value);
    void SetBoneScale(PartDetail detail, u32 value);
    Vec3 GetLossyScale(const SceneObject& bone) const;
    void SetTransformLossyScale(SceneObject& bone, const Vec3& scale);
    void OnDataSaved();

    NewPlayer::IDanceClubBasePlayer* m_owner = nullptr;
    std::map<PartDetail, u32> m_dicDetails;
    std::map<std::string_view, Ref<SceneObject>> m_dicBones;
    std::map<const SceneObject*, Vec3> m_dicBoneLossyScale; // In the body's space, so that the body may be scaled as a whole.
    Lifetime m_saving;
};

} // namespace Quovella
