#pragma once
#include "client/core/Core.h"

namespace engine {
class Texture;
}

/// The video behind the login screen. The player of it comes here.
class VideManager {
public:
    static Shared<const Texture> videoTexture() { return {}; } // none while there is no video
};
