#pragma once
#include "client/pets/babies/views/UIBabyImageRenderer.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A picture of a baby in a window. A drag turns the baby.
class UI_BabyTexture : public Component, public UITouchHandler {
public:
    BabyTextureType type{};
    SETTINGS(type)

    /// Makes the renderer if there is none. The widget does so itself when it is made.
    void CreateBabyRenderer();
    UIBabyImageRenderer* BabyRenderer() const { return m_babyRenderer.Get(); }
    UITexture& UITextureObj() const { return Object().Need<UITexture>(); }
    void Clean();

    void Awake() override { CreateBabyRenderer(); }
    void OnDrag(const Vec2& pixels) override;
    void OnDestroy() override { Clean(); }

private:
    Ref<UIBabyImageRenderer> m_babyRenderer;
};

} // namespace Modules::UI
