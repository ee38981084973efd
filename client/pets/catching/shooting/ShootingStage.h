#pragma once
#include "client/figures/preview/models/ModelView.h"
#include "client/pets/spirits/RoomSpirit.h"
#include "client/ui/widgets/ScreenPicture.h"

namespace Common {
class ModelAssetItem;
}
namespace engine {
class Animation;
}

namespace Quovella {

/// The scene of a shooting game. It lies far from every room, before a camera of its own that looks along z.
class ShootingStage : public Owner {
public:
    ShootingStage(std::string name, const Vec3& cameraPos);
    ~ShootingStage() override;

    SceneObject& Root() const { return *m_objRoot; }
    Camera& GetCamera() const { return *m_view.GetCamera(); }
    void ShowOn(UITexture& widget) const { GetCamera().Object().Need<ScreenPicture>().ShowOn(widget); } // It covers the screen.
    /// Returns where a point of the scene lies on the whole screen, in widget units.
    Vec3 WidgetPos(const Vec3& point) const;

private:
    Ref<SceneObject> m_objRoot;
    ModelView m_view;
};

/// A wild spirit that stands and flits before the camera of a shooting game, always at the same distance.
class WanderingSpirit : public Component {
public:
    static constexpr float Speed = 6; // Units a second.

    /// Shows the spirit so many times as large as in a room. The callback also runs if it cannot be loaded.
    void Load(u32 spiritID, float size, Callback<> onLoaded);

    u32 SpiritID() const { return m_roomSpirit->SpiritID; }
    SceneObject* SpiritObj() const { return m_roomSpirit ? m_roomSpirit->SpiritObject() : nullptr; }
    const Item_t_spirit& Config() const;
    Vec3 CenterPos() const; // In the world.

    void Update() override;
    int LateOrder() const override { return 101; } // after the foot has followed the hips
    void LateUpdate() override;

protected:
    virtual void OnLoaded() {}
    virtual Vec3 GetRandomPos() const = 0; // In the parent's space.

    Vec2 WalkRange() const; // As the table has it, in hundredths of a unit.
    Vec3 m_srcPos{0};

private:
    float GetRandomDuration() const;
    void ProcessState();
    void KeepPlaying(std::string_view clip);

    Own<Room::RoomSpirit> m_roomSpirit;
    Row<Item_t_spirit> m_config;
    Ref<Animation> m_anim;
    Vec3 m_moveDir{0};
    float m_timer = 0; // The seconds that are left of standing or moving.
    bool m_isMoving = false;
};

} // namespace Quovella
