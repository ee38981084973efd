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

/// The plates of one kind. Those given back come out again in their order. A plate asked for while the template still
/// loads works already, and gets its look when that has come.
class PlatePool : public Owner {
public:
    static constexpr std::string_view kPackage = "ui_billboard"; // that the templates are in

    PlatePool(std::string_view assetName, const std::type_info& type, SceneObject& parent);
    ~PlatePool() override;

    UI_Billboard& Get(SceneObject* followTrans, Camera* ca, const Vec3& offset);
    void Recycle(UI_Billboard* plate); // ignored: one that is gone, foreign or here already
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
