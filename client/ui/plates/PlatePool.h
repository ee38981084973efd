#pragma once
#include <deque>

#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Common {
class WidgetAssetItem;
}
namespace engine {
class Camera;
}

namespace Modules::UI {

class UI_Billboard;

/// A pool of the plates of one kind, reused in the order of their return. A plate requested while the template is loading works
/// at once, and gets its look when the template has loaded.
class PlatePool : public Owner {
public:
    static constexpr std::string_view kPackage = "ui_billboard"; // that the templates are in

    PlatePool(std::string_view assetName, const std::type_info& type, SceneObject& parent);
    ~PlatePool() override;

    UI_Billboard& Get(SceneObject* followTrans, Camera* ca, const Vec3& offset);
    void Recycle(UI_Billboard* plate); // ignores a plate that is destroyed, foreign or already in the pool
    const Shared<const Template>& Prefab() const;

private:
    UI_Billboard& Make();
    void OnLoaded();

    const std::type_info& m_type;
    const Ref<SceneObject> m_parent;
    Own<WidgetAssetItem> m_asset;
    std::deque<Ref<UI_Billboard>> m_free;
    std::vector<Ref<UI_Billboard>> m_plain; // wait for the template
};

} // namespace Modules::UI
