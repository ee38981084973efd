/*
 * Turns a song's name into the address of each kind of chart asset, and keeps the name itself for
 * the item.
 */
#include "client/dance/charts/ChartAssetItems.h"

#include "engine/base/Text.h"

namespace Common {

std::string_view ChartName(std::string_view nodeFile)
{
    constexpr std::size_t kExtension = 4;
    // The length is capped so that a name of under four characters becomes empty instead of
    // wrapping the subtraction.
    return nodeFile.substr(0, nodeFile.size() - std::min(nodeFile.size(), kExtension));
}

MusicDataAssetItem::MusicDataAssetItem(std::string_view musicName) : ChartAssetItem("music_data@" + ToLower(musicName), musicName)
{}

TrackLineAssetItem::TrackLineAssetItem(std::string_view musicName) : ChartAssetItem("track_data@" + ToLower(musicName), musicName)
{}

VOSMusicAssetItem::VOSMusicAssetItem(std::string_view musicName)
    : ChartAssetItem(AssetAddress(Format("AssetData/vosdata/{0}_vos_asset", musicName)), musicName)
{}

} // namespace Common
