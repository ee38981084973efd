#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

struct Item_t_spirit;
namespace Common {
class ModelAssetItem;
}

namespace Room {

/// A spirit's model in a scene.
/// TODO(pets): the wild spirit's states, its shadow and its name plate.
class RoomSpirit : public Owner {
public:
    const u32 SpiritID;

    RoomSpirit(Row<Item_t_spirit> config, SceneObject& point);
    ~RoomSpirit() override;

    /// The callback also runs if the model cannot be loaded. SpiritObject is null then.
    void BeginLoad(Callback<> onLoaded);
    SceneObject* SpiritObject() const { return m_object.Get(); }
    /// Lets the spirit walk from one of the holder's children to the next for as long as it exists.
    void MoveFreely(SceneObject& points);

private:
    Task<> Wander(Ref<SceneObject> points);

    Ref<SceneObject> PosTrans, m_object;
    Own<ModelAssetItem> spiritAsset;
};

} // namespace Room
