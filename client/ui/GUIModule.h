#pragma once
#include "client/core/IModule.h"

namespace NewPlayer {
class UIPlayer;
}

namespace Modules::UI {

/// Steps what stands behind the windows. Scripts, red dots and the models inside windows come here.
class GUIModule : public Common::IModule {
public:
    void Update() override;

    void DestoryPlayerManagerGameObject();
    void DestroyBillboardUI();

    /// Makes a view of the local player as he is now: model, clothes, face, leading spirit with its skills, and the
    /// entrance motion. The callback gets it when it has loaded, none when it cannot. Comes with the avatars.
    void ShowSelfUIPlayer(Callback<NewPlayer::UIPlayer*> callback);
    void DestroyUICharacter(u32 number);
};

} // namespace Modules::UI
