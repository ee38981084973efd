#pragma once
#include <map>

#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

struct Item_t_world_firework;
namespace Modules::UI {
class UI_Billboard_ModelName;
}

namespace Room {

class RoomBase;

/// The fireworks that stand in a room until somebody lights them. Whoever does is shown the sky, and gets a present.
class Fireworks : public Owner {
public:
    static constexpr std::string_view kTag = "Firework"; // A firework's object bears this tag, and its point as its name.
    static constexpr float LookFireworkH = 36, LookFireworkDis = 10, LookFireworkTimeDis = 6;

    explicit Fireworks(RoomBase& room) : m_room(room) {}

    /// Places the fireworks that the world tour knows, and follows it from now on.
    void Begin(const SceneObject& stage);
    void Dispose();
    static void ClickFirework(u16 point);

private:
    struct Firework {
        Ref<SceneObject> m_object;
        Ref<Modules::UI::UI_Billboard_ModelName> m_plate;
    };

    void OnRefreshFireworkPos(const std::vector<u16>& points);
    void Light(u16 point, u8 id, bool isOwn);
    /// Forgets the firework of a point and returns its object, or null if there is none.
    SceneObject* Take(u16 point);
    Task<> PlayOneFireworkEffect(Ref<SceneObject> firework, Row<Item_t_world_firework> row);
    Task<> PlaySelfLightFireworkEffect(Ref<SceneObject> firework, Row<Item_t_world_firework> row);
    Task<> PlayCameraEffectOfLightFirework(Ref<SceneObject> target);
    SceneObject* BeginSalute(const SceneObject& firework, const Item_t_world_firework& row) const;

    RoomBase& m_room;
    Ref<SceneObject> m_models, m_salutes, m_points, fireworkParent;
    std::map<u16, Firework> dicFirework;
};

} // namespace Room
