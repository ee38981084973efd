#pragma once
#include "client/core/Core.h"

namespace Common {
class ModelAssetItem;
}
namespace Modules::UI {
class WaitMask;
}
class WorldMapView;

/// Loads, shows and destroys the 3D map of the city's buildings.
class WorldMapController : public Owner {
public:
    WorldMapController();
    ~WorldMapController() override;

    WorldMapView* View() const; // It is null until the model has loaded.
    bool Showing() const;

    /// Loads the day's or the night's model unless there is a view. The callback also runs if the load fails.
    void LoadModel(Callback<> callback = {});
    void Destroy();
    void SetActive(bool active);
    void DragMap(float x);

private:
    void OnLoaded();

    Own<ModelAssetItem> m_asset;
    Ref<WorldMapView> m_view;
    std::vector<Callback<>> m_waiting;
    std::unique_ptr<Modules::UI::WaitMask> m_mask;
};
