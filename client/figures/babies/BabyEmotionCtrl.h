#pragma once
#include "client/assets/AssetItems.h"
#include "client/config/SexType.h"
#include "client/figures/emotion/ClientEmotion.h"
#include "client/protocol/pets/BabyRecords.h"

namespace engine {
class AnimationState;
class MeshRenderer;
} // namespace engine

/// A baby's face: a picture for each emotion of the playing clip. It blinks while the clip has none.
class BabyEmotionCtrl : public Owner {
public:
    BabyEmotionCtrl(Sex_Type sex, BabyInfo::Stage stage) : m_sex(sex), m_stage(stage) {}

    void BeginLoad();
    /// Null for a face that does not move.
    void ResetSmr(MeshRenderer* smr);
    /// The baby has begun a clip.
    void SetEmotionData(AnimationState* state, std::string_view animName);
    void Update();
    void Destroy();

private:
    using Rows = ClientData::ClientEmotion::BabyRows;

    void ArmBlink();
    void StepEmotion();
    void StepBlink();
    void ShowRow(const Item_t_baby_anim_emotion& row, float frame);
    void Show(const Shared<const Texture>& picture, int size, int index);
    void ShowDefaultFace();

    const Sex_Type m_sex;
    const BabyInfo::Stage m_stage;
    Ref<MeshRenderer> m_face;
    Shared<const Texture> m_defaultPicture;
    bool m_isDefault = true;

    Ref<AnimationState> m_clip;
    const Rows* m_rows = nullptr; // Null for a clip without emotions.
    std::map<std::string, Own<ImageAssetItem>, std::less<>> m_pictures;

    Own<ImageAssetItem> m_blink;
    std::optional<double> m_blinkBegan;
    double m_nextBlink = 0;
    int m_blinkIndex = 0;
};
