#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// Takes the picture of the screen that the player shares.
class UI_Baby_ShareCamera : public Component {
public:
    static constexpr std::string_view kFile = "BabyShare.png"; // In the data folder.

    /// Leaves out a margin of 50 pixels at the sides, and of 30 above and below. The callback learns whether there is a file.
    Task<> CaptureCamera(int width, int height, Callback<bool> callback);
};

} // namespace Modules::UI
