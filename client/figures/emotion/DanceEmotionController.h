#pragma once
#include "client/assets/AssetItems.h"
#include "client/figures/emotion/ClientEmotion.h"

namespace engine {
class AudioSource;
class AssetSource;
} // namespace engine
namespace NewPlayer {
class Player;
}

namespace Dance {

/// One expression in a song's facial track. Its times are seconds of the song.
struct DanceEmotionData {
    int BlendShapes = 0; // It counts from 1.
    float BeginTime = 0, EndTime = 0;
    std::vector<CharacterEmotionTransition> ListData;
};

/// A song's facial track.
struct DanceEmotionConfig {
    static constexpr float kFrameSeconds = 0.0333f;

    std::string MusicName;
    std::vector<DanceEmotionData> ListData; // Ascending by their begin.

    static Shared<const DanceEmotionConfig> Decode(const AssetSource& source);
};

class MusicEmotionAssetItem : public NamedAssetItem<DanceEmotionConfig> {
public:
    /// The name is that of the loaded chart.
    explicit MusicEmotionAssetItem(std::string_view musicName);
    const Shared<const DanceEmotionConfig>& AssetData() const { return AssetObj(); }
};

/// Finds out what a song's facial track wants of a face.
class DanceEmotionPlayer {
public:
    void BeginEmotion(Shared<const DanceEmotionConfig> track);
    /// Hands over the weight of each blend shape that plays, counted from 0.
    void UpdateAt(float nowAudioTime, const std::function<void(int shape, float weight)>& set);

private:
    Shared<const DanceEmotionConfig> m_track;
    std::size_t m_next = 0;
    std::vector<const DanceEmotionData*> m_executedList;
};

/// Plays a song's facial track on one dancer. It acts while the music plays and the dancer's own expressions are switched off
/// (Player::SetIsUseCharacterEmotion). The round calls Update every frame.
class DanceEmotionController {
public:
    /// Whether the dancer's face can show a track.
    static bool Suits(const NewPlayer::Player& dancer);

    void Init(NewPlayer::Player& dancer, AudioSource* music);
    void BeginEmotion(Shared<const DanceEmotionConfig> track) { m_track.BeginEmotion(std::move(track)); }
    void Update();
    void UpdateAt(float nowAudioTime);

private:
    Ref<NewPlayer::Player> m_character;
    Ref<AudioSource> m_audio;
    DanceEmotionPlayer m_track;
};

} // namespace Dance
