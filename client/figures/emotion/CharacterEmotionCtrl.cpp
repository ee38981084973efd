/*
 * Moves a character's face by the keys of a clip and makes it blink at random. Setting an emotion
 * list clears the face and picks the clock: with an animation state, Update reads that state's
 * time, and otherwise the times come in through UpdateFaceEmotionByTime. Update leaves out ramps
 * marked as eye blinks.
 */
#include "client/figures/emotion/CharacterEmotionCtrl.h"

#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/emotion/ClientEmotion.h"
#include "engine/base/Random.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace {

constexpr float AnimSpeed = 30; // The keys count frames at this rate.
constexpr float Eye_Blink_Time = 0.2f, Try_Blink_Eye_Interval = 1.5f, eyeOpenHold = 0.3f;
constexpr float kBlinkStepSeconds = 0.05f, kBlinkStepWeight = 25;

} // namespace

void CharacterEmotionCtrl::SetEmotionData(AnimationState* state, const Emotions* emotionList)
{
    m_emotionList = emotionList;
    // The state is dropped along with the list, because ApplyKeys reads the list without a null
    // test.
    m_animState = emotionList ? state : nullptr;
    m_iCharacter.CleaAllEmotionState();
}

void CharacterEmotionCtrl::SetAnimatorEmotionData(const Emotions* emotionList)
{
    SetEmotionData(nullptr, emotionList);
    m_isPlayAnimator = emotionList && !emotionList->empty();
}

void CharacterEmotionCtrl::Update()
{
    if (m_isStaticFace)
        return;
    if (m_animState)
        ApplyKeys(m_animState->m_time, false);
    if (EnableEyeBlink)
        UpdateEyeBlink();
}

void CharacterEmotionCtrl::UpdateFaceEmotionByTime(float nowTime)
{
    if (m_emotionList && m_isPlayAnimator && nowTime > 0)
        ApplyKeys(nowTime, true);
}

void CharacterEmotionCtrl::ApplyKeys(float seconds, bool withEyes)
{
    const float frame = seconds * AnimSpeed;
    for (const CharacterEmotion& emotion : *m_emotionList) {
        if (emotion.isStayEmotion) {
            m_iCharacter.SetEmotionState(emotion.EmotionIndex, emotion.StayValue);
        } else if (withEyes || !emotion.isEyeBlink) {
            // The ramp before the first later start is the current one. With starts at 0, 30 and
            // 60, 1.5 seconds is frame 45 and picks the ramp from 30. Before the first start the
            // shape is left as it is.
            const auto next = std::ranges::upper_bound(emotion.Transitions, frame, {}, &CharacterEmotionTransition::StartFrame);
            if (next != emotion.Transitions.begin())
                m_iCharacter.SetEmotionState(emotion.EmotionIndex, std::prev(next)->At(frame));
        }
    }
}

void CharacterEmotionCtrl::resetEyeBlink()
{
    m_eyeBlinkTime = Eye_Blink_Time;
    m_isEyeBlink = false;
}

void CharacterEmotionCtrl::UpdateEyeBlink()
{
    if (!m_isEyeBlink) {
        if (Clock::Time() >= m_nextBlinkDecision) {
            const float draw = Random::Range(0.0f, 1.0f);
            // One draw decides both things: 0.5 blinks and waits 2 seconds, 0.2 does not blink and
            // waits 1.7.
            m_nextBlinkDecision = Clock::Time() + Try_Blink_Eye_Interval + draw;
            m_isEyeBlink = draw > eyeOpenHold;
        }
        return;
    }
    // With 0.18 seconds left the weight is 100, with 0.12 it is 75, and at the end it is 0.
    m_eyeBlinkTime -= Clock::Delta();
    // The eyes shut at once and open in three steps.
    m_iCharacter.SetEmotionState(
        kBlinkShape, std::clamp(std::ceil(m_eyeBlinkTime / kBlinkStepSeconds), 0.0f, 4.0f) * kBlinkStepWeight);
    if (m_eyeBlinkTime <= 0)
        resetEyeBlink();
}
