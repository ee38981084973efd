#pragma once
#include "client/assets/Loads.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/dancers/IDancerController.h"
#include "client/figures/clips/DanceAnimData.h"

struct Item_t_music;

namespace Dance {

struct DanceEmotionConfig;

/// The timing of one dance clip.
class DanceAnimAssetItem : public NamedAssetItem<DanceAnim::DanceAnimData> {
public:
    explicit DanceAnimAssetItem(std::string_view danceAnimName);
    const Shared<const DanceAnim::DanceAnimData>& AssetData() const { return AssetObj(); }
};

/// Loads and holds all that dancing to one song needs. The owner runs the steps in their order, or LoadSolo for all of them.
/// A missing chart or sound fails its step; a missing timing, clip or prop costs only the cues that name it.
class DanceSong : public Owner {
public:
    Task<bool> LoadChart(u32 musicID);
    /// Empties the audio cache first, which also stops the music that plays.
    Task<bool> LoadAudio();
    /// Loads the timing and the props of the cues' clips, and with partners those of the second dancers too.
    Task<> LoadTimings(std::vector<MusicTool::DanceBeatAnim> cues, bool withPartners, std::vector<DanceBody> bodies);
    Task<> LoadClips();
    Task<> LoadEmotions(); // Only rounds need them.
    Task<bool> LoadSolo(u32 musicID, std::vector<DanceBody> bodies);
    /// What to tell the player when a dance could not be loaded. It names the song if that is at fault.
    std::string WhyFailed() const;

    void Play() const;

    const Shared<MusicTool::MusicData>& Chart() const { return m_musicData; } // It is a copy, and null before it has loaded.
    const std::string& MusicName() const { return m_musicDataAsset->MusicName(); }

    const Shared<const DanceEmotionConfig>& Emotions() const { return m_emotions; } // It is null for a song without them.

    // These hold only what has loaded, by name.
    using Timings = std::map<std::string, Shared<const DanceAnim::DanceAnimData>, std::less<>>;
    const Timings& GetTimings() const { return m_animDataDic; }
    std::map<std::string, Shared<const AnimationClip>> Clips(DanceBody body) const;
    std::map<std::string, Shared<const Template>> Props(DanceBody body) const;

    /// Returns the name of the prop that a clip is danced with, or an empty one.
    static std::string PropOf(std::string_view animName, bool isBaby);

private:
    Row<Item_t_music> m_row;
    bool m_hasSound = false;
    Own<MusicDataAssetItem> m_musicDataAsset;
    Shared<MusicTool::MusicData> m_musicData;
    std::vector<DanceBody> m_bodies;
    Timings m_animDataDic;
    Shared<const DanceEmotionConfig> m_emotions;
    Loads m_timingLoads, m_clipLoads; // They keep the items below.
    std::map<DanceBody, std::map<std::string, const AnimAssetItem*>> m_clips;
    std::map<bool, std::map<std::string, const ModelAssetItem*>> m_props; // The key tells whether they are the babies'.
};

} // namespace Dance
