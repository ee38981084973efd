#pragma once
#include "client/assets/Loads.h"
#include "client/dance/charts/ChartAssetItems.h"

namespace Dance::MusicTool {

/// Holds what the lines of one song need: its track chart and the seven textures.
class TrackLineAssets : public Owner {
public:
    Task<> LoadAsset(u32 musicID);
    /// Loads no chart, for a caller that has its own line.
    Task<> LoadTextures();

    bool HasChart() const { return m_trackLineAsset && m_trackLineAsset->AssetData(); }
    /// Returns an empty chart if the song has none.
    const TrackDanceEditorData& Chart() const;
    Shared<const Texture> LineTexture(i32 comboLevel) const;
    Shared<const Texture> GetLongLineTexture(eTrackChannelType channel, eTrackDirection dir) const;

private:
    Loads m_loads;
    const TrackLineAssetItem* m_trackLineAsset = nullptr;
    std::vector<const ImageAssetItem*> m_textures;
};

} // namespace Dance::MusicTool
