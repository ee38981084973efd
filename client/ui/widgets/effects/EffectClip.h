#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"

#include <optional>

namespace engine {
class Material;
class UIPanel;
class UIRoot;
} // namespace engine

namespace Modules::UI {

/// Cuts the meshes and particles below its object off at the edges of the scrolling panels that it lies in. It gives them
/// the twins of their shaders that can do it.
class EffectClip : public Component {
public:
    UIRoot* ObjUIRoot();
    const std::vector<Shared<Material>>& Materials();
    const std::vector<Ref<UIPanel>>& Panels();

    Vec4 CalcClipArea(); // left, bottom, right and top in the world, of all panels
    Vec4 CalcClipArea(const UIPanel& panel);

    void Awake() override;
    void Update() override;

private:
    void SetArea();

    std::optional<std::vector<Shared<Material>>> m_materials;
    std::optional<std::vector<Ref<UIPanel>>> m_uiPanels;
    Ref<UIRoot> m_uiRoot;
};

/// An effect out of a pool: shown at a point for some time. Below 0 seconds it stays.
class AutoHideEffect : public UI_BaseWidget {
public:
    void ShowEffectInUI(float holdTime, const Vec3& screenPos);
    void ShowEffectInWorld(float holdTime, const Vec3& worldPos);
    void Update() override;

private:
    float m_holdTime = 0;
};

} // namespace Modules::UI
