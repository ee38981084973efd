/*
 * Loads the track chart of a song with the line textures, and picks a texture by combo level or by
 * the kind of held note. LoadAsset only queues the chart. LoadTextures adds the images to the same
 * loads, then starts and awaits them together.
 */
#include "client/dance/track/TrackLineAssets.h"

#include "client/config/dance/MusicTables.h"
#include "client/ui/windows/TextureFolders.h"

namespace Dance::MusicTool {

namespace {

constexpr std::string_view kTrackTextures[] = {"TrackLine_1", "TrackLine_2", "TrackLine_3", "TrackLine_4", "TrackLongLine_Red",
    "TrackLongLine_Blue", "TrackLongLine_Yellow"};
// These are positions in kTrackTextures, so both must keep the same order.
enum TrackTexture : std::size_t { kTopLevelLine = 3, kRedLongLine, kBlueLongLine, kYellowLongLine };

} // namespace

Task<> TrackLineAssets::LoadAsset(u32 musicID)
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(musicID);
    m_trackLineAsset = &m_loads.Add(New<TrackLineAssetItem>(song ? ChartName(song->f_NodeFile) : ""));
    co_await LoadTextures();
    if (!HasChart())
        Log::Warning("The song {0} has no track chart, so it is danced without notes", musicID);
}

Task<> TrackLineAssets::LoadTextures()
{
    for (const std::string_view name : kTrackTextures)
        m_textures.push_back(&m_loads.Add(New<ImageAssetItem>(Modules::UI::TextureFolders::Str_TrackLineFolderName, name)));
    m_loads.Start();
    co_await m_loads.Ended();
}

const TrackDanceEditorData& TrackLineAssets::Chart() const
{
    // It is static because the caller gets a reference that outlives this call.
    static const TrackDanceEditorData kEmpty;
    return HasChart() ? *m_trackLineAsset->AssetData() : kEmpty;
}

Shared<const Texture> TrackLineAssets::LineTexture(i32 comboLevel) const
{
    // Levels past 3 share the last line, so level 5 gives TrackLine_4. A negative level becomes a
    // huge size and ends there too.
    return m_textures.at(std::min<std::size_t>(static_cast<std::size_t>(comboLevel), kTopLevelLine))->TexObject();
}

Shared<const Texture> TrackLineAssets::GetLongLineTexture(eTrackChannelType channel, eTrackDirection dir) const
{
    const TrackTexture texture = channel == eTrackChannelType::LongBoth ? kYellowLongLine
                                 : dir == eTrackDirection::Left         ? kBlueLongLine
                                                                        : kRedLongLine;
    return m_textures.at(texture)->TexObject();
}

} // namespace Dance::MusicTool
