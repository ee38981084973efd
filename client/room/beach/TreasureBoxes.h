#pragma once
#include "client/room/world/WorldFinds.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"

namespace Room {

/// The boxes on the sea bed. A small one opens for whoever taps it; a big one takes three players.
class TreasureBoxes : public WorldFinds {
public:
    explicit TreasureBoxes(RoomBase& room) : WorldFinds(room) {}

    /// Places the boxes that the world tour knows, and follows it from now on.
    void Begin(const SceneObject& stage);
    static void ClickBox(u16 point) { Click(point, "该宝箱已被打开！"); }

private:
    SceneObject* ModelOf(const Item_t_world_firework& row) const override;
    bool ShowsNames() const override;
    void OnSelfOpenBox(u16 point, u8 id, i32 openers);
    void Open(u16 point, u8 id, bool showsReward);
    /// The task's end shows the reward.
    static Task<> PlayOpenBoxAnimAndDestroy(
        Ref<SceneObject> box, Row<Item_t_world_firework> row, Modules::UI::UnseenRewards reward);

    Ref<SceneObject> m_smallBox, m_bigBox;
};

} // namespace Room
