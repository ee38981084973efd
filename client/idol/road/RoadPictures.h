#pragma once
#include "client/assets/AssetItems.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

// These make the asset item for an ImageSlot: a window's backdrop, and a country, city or event.
inline Own<ImageAssetItem> Backdrop(std::string_view name) { return New<ImageAssetItem>(UIManager::Str_BGTxFolderName, name); }
inline Own<ImageAssetItem> RoadPicture(std::string_view name)
{
    return New<ImageAssetItem>(UIManager::Str_IdolRoadCountryAndCity, name);
}

} // namespace Modules::UI
