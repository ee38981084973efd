#pragma once
#include "client/config/social/DanceGroupTables.h"
#include "client/player/preview/controls/PreviewGestures.h"
#include "client/player/preview/models/ModelView.h"
#include "engine/base/Task.h"

namespace NewPlayer {
class Player;
}

/// A guardian god that a window shows, with a camera of its own. The UIPlayerManager owns it; a window gives it back by its
/// number.
class UISacrificeBoss : public Owner {
public:
    const u32 number; // Unique while the program runs.

    UISacrificeBoss(SceneObject& holder, u32 godId);
    ~UISacrificeBoss() override;

    /// The callback also runs if there is no such god or no model. There is no Root then.
    void BeginLoad(Callback<> loadFinish);
    void Destroy();

    SceneObject* Root() const; // The control turns it.
    Camera* bossCamera() const { return m_view.GetCamera(); } // Null until the god stands there.

private:
    Task<> Load(Callback<> loadFinish);
    void OnLoadComplete();

    Ref<SceneObject> parent;
    const Row<Item_t_god> currGodCfg;
    Own<NewPlayer::Player> model;
    ModelView m_view;
};

/// Shows a guardian god on a texture widget, and the finger turns it. It gives the god back when another one comes or when it
/// goes.
class UISacrificeBossTextureCtrl : public PreviewGestures {
public:
    UISacrificeBoss* TargetBoss() const { return targetBoss.Get(); }
    u32 GodId() const { return m_godId; } // The god that is shown or awaited; 0 for none.
    void SetTargetBoss(UISacrificeBoss* value);
    /// Asks for a god. The callback also runs if it cannot be loaded.
    void ShowBoss(u32 godId, Callback<> onShown = {});
    void Clear();

    void OnDestroy() override { Clear(); }

private:
    void Turn(float pixels) override;
    void Lift(float) override {}
    void Spread(float) override {}
    void Wheel(float) override {}

    Ref<UISacrificeBoss> targetBoss;
    u32 m_godId = 0;
    Lifetime m_loading;
};
