#pragma once
#include "client/assets/AssetItems.h"

namespace Modules::UI {

// The ten grades of the ranked challenge.
Own<ImageAssetItem> GradePicture(i32 grade);
std::string GradeTitle(i32 grade);

} // namespace Modules::UI
