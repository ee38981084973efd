#pragma once
#include "client/core/Core.h"
#include "engine/base/Singleton.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scene.h"

/// Holds the video behind the login screen, and gives the sound on its object the volume of the music.
class VideManager : public Component {
public:
    static VideManager* instance() { return Single<Scene>().FindComponent<VideManager>(); } // none without a video

    Shared<const Texture> videoTexture; // what it is drawn into

    void Awake() override;
};
