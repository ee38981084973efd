#pragma once
#include "client/config/ConfigTable.h"

struct Item_t_star_sign;
namespace Common {
class ImageAssetItem;
}

// What the lobby needs to know of the player's star signs.
// TODO(progress): ClientStarSign keeps the player's progress. Until then only the signs that follow no other are open.

Rows<Item_t_star_sign> OpenStarSigns();
u32 CurrentStarSignId(); // It is 0 if no sign is open.
Own<ImageAssetItem> StarSignPicture(u32 signId);
