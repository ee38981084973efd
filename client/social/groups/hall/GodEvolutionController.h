#pragma once
#include "client/assets/AssetItems.h"
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
class UITexture;
} // namespace engine
namespace NewPlayer {
class Player;
}

/// The show in which a guardian god evolves: the old one stands in a column of light, and the new one comes out of a flash. A
/// camera of its own draws it for a window, so its object lies far from everything else.
class GodEvolutionController : public Component {
public:
    static GodEvolutionController& Create(const Vec3& place);

    /// The callback runs when the effect and both gods have loaded or failed. The show goes on without whoever is missing.
    void Init(u32 nowGodId, u32 nextGodId, Callback<> loadComplete);
    Task<> Show();
    void Hide(); // It gives everything back.
    bool HasStage() const { return bool(m_ca); } // It has none until the show has loaded, and without its effect.
    void ShowOn(engine::UITexture& widget) const; // It covers the screen.

    void Awake() override;
    void OnDestroy() override { Hide(); }

private:
    static Own<NewPlayer::Player> LoadGod(u32 godId);
    Task<> StageWhenLoaded(Callback<> loadComplete);
    void Stage();

    Ref<SceneObject> m_godRoot;
    Ref<engine::Camera> m_ca;
    Own<EffectAssetItem> m_evolveAsset;
    Own<NewPlayer::Player> m_curGod, m_nextGod;
};
