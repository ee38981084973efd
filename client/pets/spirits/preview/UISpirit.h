#pragma once
#include "client/figures/preview/models/ViewedModel.h"

namespace Room {
class RoomSpirit;
}

/// A spirit that a window shows.
class UISpirit : public ViewedModel {
public:
    UISpirit(SceneObject& holder, u32 spiritID);
    ~UISpirit() override;

    void BeginLoad(Callback<> callback) override;
    SceneObject* Root() const override;

private:
    void CreateSpiritCamera();

    const Own<Room::RoomSpirit> m_model;
};

class UISpiritTextureCtrl : public ViewedModelCtrl {
public:
    ViewedModel* TargetSpirit() const { return Target(); }
    /// The callback also runs if the spirit cannot be loaded.
    void ShowSpirit(u32 spiritID, Callback<> onShown = {});

private:
    void GiveBack(u32 number) override;
};
