#pragma once
#include "client/player/preview/models/ModelView.h"

namespace Room {
class RoomSpirit;
}

/// A spirit that a window shows, with a camera of its own. The UIPlayerManager owns it; a window gives it back by its number.
class UISpirit : public Owner {
public:
    const u32 number; // Unique while the program runs.

    UISpirit(SceneObject& holder, u32 spiritID);
    ~UISpirit() override;

    /// The callback also runs if the model cannot be loaded. There is no Root then.
    void BeginLoad(Callback<> callback);
    void Destroy();

    SceneObject* Root() const; // The control turns it.
    Camera* SpiritCamera() const { return m_view.GetCamera(); }

private:
    void CreateCamera();

    Ref<SceneObject> parent;
    Own<Room::RoomSpirit> model;
    ModelView m_view;
};
