#pragma once
#include "client/assets/AssetItems.h"
#include "client/guide/novice/GuiderAction.h"

/// Returns the picture of a guide character ("guide" or "coach") in the mood that suits the action.
Own<ImageAssetItem> GuiderPicture(std::string_view character, GuiderActionType action);
