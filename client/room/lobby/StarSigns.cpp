/*
 * Builds the image item for a star sign's picture by formatting the id into the sprite name.
 */
#include "client/room/lobby/StarSigns.h"

#include "client/assets/AssetItems.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/ui/windows/TextureFolders.h"

Own<ImageAssetItem> StarSignPicture(u32 signId)
{
    return New<ImageAssetItem>(
        Modules::UI::TextureFolders::Str_StarSignFolderName, Format(StarSignCommonDef::Str_StarSignSName, signId));
}
