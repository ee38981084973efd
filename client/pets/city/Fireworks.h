#pragma once
#include "client/room/world/WorldFinds.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"

namespace Room {

/// The fireworks that stand in a room until somebody lights them. Whoever does is shown the sky, and gets a present.
class Fireworks : public WorldFinds {
public:
    static constexpr float LookFireworkH = 36, LookFireworkDis = 10, LookFireworkTimeDis = 6;

    explicit Fireworks(RoomBase& room) : WorldFinds(room) {}

    /// Places the fireworks that the world tour knows, and follows it from now on.
    void Begin(const SceneObject& stage);
    static void ClickFirework(u16 point) { Click(point, "该烟花已被点燃！"); }

private:
    SceneObject* ModelOf(const Item_t_world_firework& row) const override;
    void Light(u16 point, u8 id, bool isOwn);
    Task<> PlayOneFireworkEffect(Ref<SceneObject> firework, Row<Item_t_world_firework> row);
    Task<> PlaySelfLightFireworkEffect(
        Ref<SceneObject> firework, Row<Item_t_world_firework> row, Modules::UI::UnseenRewards present);
    Task<> PlayCameraEffectOfLightFirework(Ref<SceneObject> target);
    SceneObject* BeginSalute(const SceneObject& firework, const Item_t_world_firework& row) const;

    Ref<SceneObject> m_models, m_salutes;
};

} // namespace Room
