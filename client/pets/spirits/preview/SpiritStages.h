#pragma once
#include "client/config/ConfigTable.h"
#include "client/figures/preview/models/ModelView.h"
#include "client/pets/spirits/RoomSpirit.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// Several spirits before one camera, for a window. They stand far from every scene.
class SpiritStage : public Owner {
public:
    SpiritStage();
    ~SpiritStage() override;

    /// Ends when every spirit stands there or has failed.
    Task<> Load();
    Shared<const Texture> Picture() const;

protected:
    struct Place {
        u32 m_spiritID;
        float m_x;
    };
    void Put(const std::vector<Place>& places);
    /// So much of the picture's height lies below the spirits' feet.
    void OpenCamera(float width, float height, int pixelsWide, int pixelsHigh, float below = 0);
    SceneObject* Spirit(std::size_t place) const; // Null if there is none, or it could not be loaded.
    SceneObject& Holder() const { return *m_holder; }

private:
    Ref<SceneObject> m_holder;
    std::vector<Own<Room::RoomSpirit>> m_spirits; // By place; null where no spirit is known.
    int m_pending = 0;
    ModelView m_view;
};

/// Plays an evolution: the spirit spins in a growing light until its next form stands there.
class SpiritEvolutionController : public SpiritStage {
public:
    SpiritEvolutionController(u32 frontID, u32 nextID);
    Task<> Show();

private:
    EffectSlot m_light, m_burst;
};

/// All forms of a spirit side by side.
class SpiritEvolveChainController : public SpiritStage {
public:
    explicit SpiritEvolveChainController(const Rows<Item_t_spirit>& chain);
};

} // namespace Modules::UI
