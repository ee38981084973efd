/*
 * Changes the picture on a baby's face by writing a texture, a sheet size and an index to the
 * face's material. SetEmotionData looks up the rows of a new clip; from then on Update either
 * picks a row by the clip's time or, without rows, runs a blink timer. Both paths end in Show, and
 * m_isDefault records whether the face's own picture is up, so that it is restored only when
 * needed. ResetSmr must have given a face before anything is drawn.
 */
#include "client/figures/babies/BabyEmotionCtrl.h"

#include "client/config/dance/MusicTables.h"
#include "engine/base/Random.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace {

namespace faces {
constexpr float kFramesPerSecond = 30;
constexpr float kBlinkFrames = 5;
constexpr int kBlinkPictures = 4, kSheetSize = 2;

std::string_view BlinkSheet(Sex_Type sex, BabyInfo::Stage stage)
{
    const bool isBoy = sex == Sex_Type::Boy;
    if (stage == BabyInfo::Stage::Baby)
        return isBoy ? "bbaby_allbody_zhayan" : "gbaby_allbody_zhayan";
    return isBoy ? "child_face_18000_zhayan" : "child_face_38000_zhayan";
}
} // namespace faces

} // namespace

void BabyEmotionCtrl::BeginLoad()
{
    m_blink = New<ImageAssetItem>(ImageAssetHelp::Subfolder_BabyFace, faces::BlinkSheet(m_sex, m_stage));
    m_blink->Load();
}

void BabyEmotionCtrl::ResetSmr(MeshRenderer* smr)
{
    // For the same renderer the default picture must not be read again: its material may be
    // showing an emotion or a blink just now, which would then be taken for the default.
    if (smr == m_face.Get())
        return;
    m_face = smr;
    m_isDefault = true;
    m_defaultPicture = smr && smr->SharedMaterial() ? smr->SharedMaterial()->GetTexture("_MainTex") : nullptr;
}

void BabyEmotionCtrl::SetEmotionData(AnimationState* state, std::string_view animName)
{
    m_clip = state;
    const Rows* before = std::exchange(m_rows, ClientEmotion::Singleton().GetBabyEmotion(static_cast<u8>(m_sex), animName));
    if (!m_rows && !before)
        return; // A blink goes on.
    // Drops a half-finished blink and sets the next one 4 to 8 seconds ahead.
    ArmBlink();
    if (!m_rows)
        return ShowDefaultFace();
    // Pictures are kept by name until Destroy, so clips that share an emotion load it once.
    for (const Row<Item_t_baby_anim_emotion> row : *m_rows)
        if (Own<ImageAssetItem>& picture = m_pictures[std::string(row->f_EmotionName)]; !picture) {
            picture = New<ImageAssetItem>(ImageAssetHelp::Subfolder_BabyFace, row->f_EmotionName);
            picture->Load();
        }
    // The list must not be empty here. A row from frame 0 is shown at once, without waiting for
    // the next Update.
    if (m_rows->front()->f_BeginFrame == 0)
        ShowRow(*m_rows->front(), 0);
    else
        ShowDefaultFace();
}

void BabyEmotionCtrl::Update()
{
    if (!m_face)
        return;
    if (m_rows)
        StepEmotion();
    else
        StepBlink();
}

void BabyEmotionCtrl::Destroy()
{
    m_face = nullptr;
    m_defaultPicture = nullptr;
    m_rows = nullptr;
    m_pictures.clear();
    m_blink.reset();
}

// ---- Emotions

void BabyEmotionCtrl::StepEmotion()
{
    if (!m_clip)
        return;
    const float frame = m_clip->m_time * faces::kFramesPerSecond;
    const Item_t_baby_anim_emotion* shown = nullptr;
    // Both ends count and the last match wins: with rows 0 to 10 and 10 to 20, frame 10 shows the
    // second.
    for (const Row<Item_t_baby_anim_emotion> row : *m_rows)
        if (static_cast<float>(row->f_BeginFrame) <= frame && frame <= static_cast<float>(row->f_EndFrame))
            shown = &*row;
    if (shown)
        ShowRow(*shown, frame);
    else
        ShowDefaultFace();
}

void BabyEmotionCtrl::ShowRow(const Item_t_baby_anim_emotion& row, float frame)
{
    const auto picture = m_pictures.find(row.f_EmotionName);
    // Until the picture has loaded, the face keeps what it shows; later updates try again.
    if (picture == m_pictures.end() || !picture->second->TexObject())
        return;
    const auto ratio = static_cast<float>(row.f_FrameRatio);
    const bool isFlipBook = row.f_Dynamic == 1 && ratio > 0;
    // The pictures repeat every f_FrameRatio frames. With begin 30, ratio 20 and count 4, frame 55
    // gives 25 mod 20 = 5, and 5 * 4 / 20 = index 1. A ratio of 0 would divide by zero, so it
    // stays on index 0.
    const float passed = isFlipBook ? std::fmod(std::max(frame - static_cast<float>(row.f_BeginFrame), 0.0f), ratio) : 0;
    Show(picture->second->TexObject(), row.f_Dynamic == 1 ? faces::kSheetSize : 1,
        isFlipBook ? static_cast<int>(passed * static_cast<float>(row.f_FrameCount) / ratio) : 0);
    m_isDefault = false;
}

// ---- Blinking

void BabyEmotionCtrl::ArmBlink()
{
    m_blinkBegan.reset();
    m_blinkIndex = 0;
    m_nextBlink = Clock::Time() + Random::Range(4.0f, 8.0f);
}

void BabyEmotionCtrl::StepBlink()
{
    const double now = Clock::Time();
    if (!m_blinkBegan) {
        if (m_nextBlink < now) {
            m_blinkBegan = now;
            // Counted from the start of this blink, and at least 4 seconds off, so two blinks
            // cannot overlap.
            m_nextBlink = now + Random::Range(4.0f, 8.0f);
        }
        return;
    }
    const float frame = static_cast<float>(now - *m_blinkBegan) * faces::kFramesPerSecond;
    if (frame > faces::kBlinkFrames) {
        m_blinkBegan.reset();
        return ShowDefaultFace();
    }
    // Frame 3 gives 2.4, so index 2. Frame 5 exactly would give 4, one past the last picture,
    // hence the cap.
    const int index = std::min(static_cast<int>(frame * faces::kBlinkPictures / faces::kBlinkFrames), faces::kBlinkPictures - 1);
    if (std::exchange(m_blinkIndex, index) == index || !m_blink || !m_blink->TexObject())
        return;
    Show(m_blink->TexObject(), faces::kSheetSize, index);
    m_isDefault = false;
}

// ---- The picture

void BabyEmotionCtrl::ShowDefaultFace()
{
    // The exchange comes last, so that the flag does not change while there is no face or picture
    // to restore.
    if (!m_face || !m_defaultPicture || std::exchange(m_isDefault, true))
        return;
    Show(m_defaultPicture, 1, 0);
}

void BabyEmotionCtrl::Show(const Shared<const Texture>& picture, int size, int index)
{
    const Shared<Material> material = m_face ? m_face->SharedMaterial() : nullptr;
    if (!material)
        return;
    material->SetTexture("_MainTex", picture);
    material->SetFloat("_SizeXY", static_cast<float>(size));
    material->SetFloat("_Index", static_cast<float>(index));
}
