#pragma once
#include <map>

#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

struct Item_t_world_firework;
namespace Modules::UI {
class UI_Billboard_ModelName;
}

namespace Room {

class RoomBase;

/// What the world tour has laid out in a room until somebody taps it: fireworks, or boxes on the sea bed.
class WorldFinds : public Owner {
public:
    static constexpr std::string_view kTag = "Firework"; // A find's object bears this tag, and its point as its name.

    void Dispose();

protected:
    explicit WorldFinds(RoomBase& room) : m_room(room) {}

    /// Places the finds that the world tour knows, and follows it from now on. Child n of the points is the place of point n.
    void Begin(SceneObject& points, SceneObject& parent);
    virtual SceneObject* ModelOf(const Item_t_world_firework& row) const = 0; // null if the room has none for it
    virtual bool ShowsNames() const { return true; }
    void RefreshPlates();
    SceneObject* ObjectAt(u16 point) const; // null if there is no find
    /// Forgets the find of a point and returns its object, or null if there is none.
    SceneObject* Take(u16 point);
    /// Asks for the find. The tip tells a player who comes too late.
    static void Click(u16 point, std::string_view tipKey);

    RoomBase& m_room;

private:
    struct Find {
        Ref<SceneObject> m_object;
        Ref<Modules::UI::UI_Billboard_ModelName> m_plate;
        Row<Item_t_world_firework> m_row;
    };

    void OnRefreshPoints(const std::vector<u16>& points);

    Ref<SceneObject> m_points, m_parent;
    std::map<u16, Find> m_finds;
};

} // namespace Room
