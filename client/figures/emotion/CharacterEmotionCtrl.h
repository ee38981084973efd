#pragma once
#include "client/core/Core.h"

struct CharacterEmotion;
namespace engine {
class AnimationState;
}
namespace NewPlayer {
class ICharacterEmotion;
}

/// Moves a character's face with its body clip, and lets it blink. It is a member of the character.
class CharacterEmotionCtrl {
public:
    using Emotions = std::vector<CharacterEmotion>;
    static constexpr int kBlinkShape = 8;

    bool EnableEyeBlink = true;

    explicit CharacterEmotionCtrl(NewPlayer::ICharacterEmotion& iChar) : m_iCharacter(iChar) {}
    void SetFaceState(bool isStatic) { m_isStaticFace = isStatic; }
    /// Clears the face, which then follows the clip's time. The list is one of ClientEmotion, or null.
    void SetEmotionData(AnimationState* state, const Emotions* emotionList);
    /// Clears the face, which then follows the times given to UpdateFaceEmotionByTime.
    void SetAnimatorEmotionData(const Emotions* emotionList);
    void Update();
    void UpdateFaceEmotionByTime(float nowTime);
    void resetEyeBlink();

private:
    void ApplyKeys(float seconds, bool withEyes);
    void UpdateEyeBlink();

    NewPlayer::ICharacterEmotion& m_iCharacter;
    bool m_isStaticFace = false;
    Ref<AnimationState> m_animState;
    const Emotions* m_emotionList = nullptr;
    bool m_isPlayAnimator = false;
    bool m_isEyeBlink = false;
    float m_eyeBlinkTime = 0; // What is left of the blink.
    double m_nextBlinkDecision = 0;
};
