#pragma once
#include "client/config/social/DanceGroupTables.h"
#include "client/figures/preview/models/ViewedModel.h"
#include "engine/base/Task.h"

namespace NewPlayer {
class Player;
}

/// A guardian god that a window shows.
class UISacrificeBoss : public ViewedModel {
public:
    UISacrificeBoss(SceneObject& holder, u32 godId);
    ~UISacrificeBoss() override;

    void BeginLoad(Callback<> loadFinish) override { m_life.Run(Load(std::move(loadFinish))); }
    SceneObject* Root() const override;

private:
    Task<> Load(Callback<> loadFinish);
    void OnLoadComplete();

    const Row<Item_t_god> m_currGodCfg;
    Own<NewPlayer::Player> m_model;
};

class UISacrificeBossTextureCtrl : public ViewedModelCtrl {
public:
    ViewedModel* TargetBoss() const { return Target(); }
    u32 GodId() const { return Id(); } // The god that is shown or awaited; 0 for none.
    /// The callback also runs if the god cannot be loaded.
    void ShowBoss(u32 godId, Callback<> onShown = {});

private:
    void GiveBack(u32 number) override;
};
