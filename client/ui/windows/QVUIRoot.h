#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIRoot.h"

namespace Quovella {

/// The parent of every window. It is created from its built-in template on first use and never destroyed.
class QVUIRoot : public Component {
public:
    static QVUIRoot& Singleton();

    Camera* UICamera();
    UIRoot& WidgetRoot();
    SceneObject* Billboard() const; // the layer of plates over heads
    void SetBillboard(SceneObject* billboard);

    Vec2 WidgetSize(); // of the whole screen, in widget units
    Vec3 TransformScreenPosToWidgetPos(const Vec3& screenPos);
    Vec3 TransformViewPointToWidgetPos(const Vec3& viewPos);
    /// Hides all plates, or only those that follow what this camera sees, and later shows again what it has hidden.
    void SetIsBillboardShow(bool show, const Camera* seenBy = nullptr);
    void HideBillboards(Lifetime& life); // until it ends
    void KeepHidden(const SceneObject& plate); // the caller has hidden it meanwhile, so it is not shown again

    void AutoScale();
    void ResetFPS();

    void Awake() override;
    void Update() override; // the window may be resized

private:
    Vec2 m_fittedScreen{0};
    Ref<Camera> m_uiCamera;
    Ref<UIRoot> m_uiRoot;
    Ref<SceneObject> m_billboard;
    std::vector<Ref<SceneObject>> m_list; // plates hidden until they may show again
};

} // namespace Quovella
