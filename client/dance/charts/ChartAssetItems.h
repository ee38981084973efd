#pragma once
#include "client/assets/AssetItems.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/charts/VOSMusicData.h"

namespace Common {

/// The name under which a song's charts are found: its f_NodeFile without the extension. It is empty for a song that
/// has no chart, and an item with that name fails to load.
std::string_view ChartName(std::string_view nodeFile);

template <class Chart>
class ChartAssetItem : public NamedAssetItem<Chart> {
public:
    const std::string& MusicName() const { return this->Name(); }
    const Shared<const Chart>& AssetData() const { return this->AssetObj(); }

protected:
    using NamedAssetItem<Chart>::NamedAssetItem;
};

class MusicDataAssetItem : public ChartAssetItem<Dance::MusicTool::MusicData> {
public:
    explicit MusicDataAssetItem(std::string_view musicName);
};

class TrackLineAssetItem : public ChartAssetItem<Dance::MusicTool::TrackDanceEditorData> {
public:
    explicit TrackLineAssetItem(std::string_view musicName);
};

class VOSMusicAssetItem : public ChartAssetItem<Dance::MusicTool::VOSMusicData> {
public:
    explicit VOSMusicAssetItem(std::string_view musicName);
};

} // namespace Common
