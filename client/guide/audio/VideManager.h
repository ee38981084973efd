#pragma once
#include "client/core/Core.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scene.h"

/// The video behind the login screen. Nothing plays one yet: its player and its sound come here.
class VideManager : public Component {
public:
    static VideManager* instance() { return Single<Scene>().FindComponent<VideManager>(); } // none without a video

    Shared<const Texture> videoTexture; // what it is drawn into
};
