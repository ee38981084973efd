#pragma once
#include <map>

#include "client/core/IClentDataProcesser.h"

struct Item_t_baby_anim_emotion;

/// A blend shape's weight goes from one value to another, between two frames or two times.
struct CharacterEmotionTransition {
    float StartFrame = 0, EndFrame = 0, StartValue = 0, EndValue = 0;

    /// From the end on it is the end value, also for a ramp without length.
    float At(float frame) const
    {
        return frame >= EndFrame ? EndValue : std::lerp(StartValue, EndValue, (frame - StartFrame) / (EndFrame - StartFrame));
    }
};

/// What one blend shape does during a clip.
struct CharacterEmotion {
    int EmotionIndex = 0;
    bool isEyeBlink = false;
    bool isStayEmotion = false; // It holds StayValue for the whole clip.
    float StayValue = 0;
    std::vector<CharacterEmotionTransition> Transitions; // Ascending by their start.
};
using CharacterEmotions = std::vector<CharacterEmotion>;

namespace ClientData {

/// The faces that go with body clips, gathered from the tables on first use. The lists never change or move after that.
class ClientEmotion : public CSingleton<ClientEmotion>, public IClentDataProcesser {
public:
    using BabyRows = std::vector<Row<Item_t_baby_anim_emotion>>;

    // The finders return null for a clip without a face.
    /// A list for the sex itself comes before one for both sexes.
    const CharacterEmotions* GetEmotion(u8 sex, std::string_view animName);
    bool IsUseEmotion(u8 sex, std::string_view animName) { return GetEmotion(sex, animName); }
    const BabyRows* GetBabyEmotion(u8 sex, std::string_view animName);
    bool HasBabyEmotion(u8 sex, std::string_view animName) { return GetBabyEmotion(sex, animName); }

private:
    template <class List>
    using BySexAndClip = std::map<std::pair<u8, std::string_view>, List>; // The names lie in the tables' texts.

    std::optional<BySexAndClip<CharacterEmotions>> m_avatars;
    std::optional<BySexAndClip<BabyRows>> m_babies;
};

} // namespace ClientData
