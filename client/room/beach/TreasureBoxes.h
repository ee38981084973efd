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

/// The boxes on the sea bed. A small one opens for whoever taps it; a big one takes three players.
class TreasureBoxes : public Owner {
public:
    static constexpr std::string_view kTag = "Firework"; // A box's object bears this tag, and its point as its name.

    explicit TreasureBoxes(RoomBase& room) : m_room(room) {}

    /// Places the boxes that the world tour knows, and follows it from now on.
    void Begin(const SceneObject& stage);
    void Dispose();
    static void ClickBox(u16 point);

private:
    struct Box {
        Ref<SceneObject> m_object;
        Ref<Modules::UI::UI_Billboard_ModelName> m_plate;
        Row<Item_t_world_firework> m_row;
    };

    void OnRefreshBoxPos(const std::vector<u16>& points);
    void RefreshPlates();
    void OnSelfOpenBox(u16 point, u8 id, i32 openers);
    void Open(u16 point, u8 id, bool showsReward);
    /// Forgets the box of a point and returns its object, or null if there is none.
    SceneObject* Take(u16 point);
    static Task<> PlayOpenBoxAnimAndDestroy(Ref<SceneObject> box, Row<Item_t_world_firework> row, bool showsReward);

    RoomBase& m_room;
    Ref<SceneObject> m_smallBox, m_bigBox, m_points, boxParent;
    std::map<u16, Box> dicBoxObj;
};

} // namespace Room
