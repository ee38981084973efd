#pragma once
#include "client/core/Core.h"

namespace Common {
class ImageAssetItem;
}

Own<ImageAssetItem> StarSignPicture(u32 signId); // 0 stands for all signs.
