#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "engine/base/Task.h"

struct Item_t_spirit;
namespace engine {
class Animation;
class Camera;
} // namespace engine
namespace Modules::UI {
class UI_Billboard_SpiritTopUI;
}

namespace Room {

class RoomSpiritStateController;

/// A spirit's model in a scene. Its owner steps it. A wild one stands at its point, plays now and then, and never goes far.
class RoomSpirit : public Owner {
public:
    const u32 SpiritID;
    const u16 Point; // Its place among the city's points.

    RoomSpirit(Row<Item_t_spirit> config, SceneObject& point, u16 number = 0);
    ~RoomSpirit() override;

    /// The callback also runs if the model cannot be loaded. SpiritObject is null then.
    void BeginLoad(Callback<> onLoaded);
    void Update();
    SceneObject* SpiritObject() const { return m_object.Get(); }
    SceneObject& PosObject() const { return *m_posTrans; }
    Row<Item_t_spirit> ConfigData() const { return m_config; }
    Animation* SpiritAnim() const;
    RoomSpiritStateController& StateCtrl() const { return *m_spiritStateCtrl; }

    /// Lets the spirit live at its point, with a shadow and a name plate.
    void LiveWild(Camera& camera);
    /// Lets the spirit walk from one of the holder's children to the next for as long as it exists.
    void MoveFreely(SceneObject& points);

    SceneObject* TopTrans() const; // The point for its name plate, or null.
    SceneObject& FootTrans(); // The point on the ground below it. The model must have loaded.
    void LoadShadow();
    void ShowTopUI(Camera* camera);
    void HideTopUI();
    void ShowCatchEffect(); // Somebody is catching it.

private:
    Task<> Wander(Ref<SceneObject> points);

    const Row<Item_t_spirit> m_config;
    Ref<SceneObject> m_posTrans, m_object, m_foot;
    Own<ModelAssetItem> m_spiritAsset;
    Own<RoomSpiritStateController> m_spiritStateCtrl;
    EffectSlot m_shadow;
    Ref<Modules::UI::UI_Billboard_SpiritTopUI> m_topUI;
};

} // namespace Room
