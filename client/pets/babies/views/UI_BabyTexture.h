#pragma once
#include "client/pets/babies/views/UIBabyImageRenderer.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITouch.h"

class PreviewHolder;

namespace Modules::UI {

/// A picture of a baby in a window. A drag turns the baby. It fits any widget: what does not belong to its shape is cut off.
class UI_BabyTexture : public Component, public UITouchHandler {
public:
    BabyTextureType type{};
    SETTINGS(type)

    /// Makes the renderer if there is none. The widget does so itself when it is made.
    void CreateBabyRenderer();
    UIBabyImageRenderer* BabyRenderer() const { return m_babyRenderer.Get(); }
    /// Lets a child stand in the place of a preview's avatar, until LeavePreview.
    static UI_BabyTexture& ShowChildIn(PreviewHolder& preview, Sex_Type sex, const std::vector<u32>& clothes);
    static void LeavePreview(PreviewHolder& preview);

    /// Shows a baby without its vehicle.
    void ShowOnFoot(const BabyInfo& baby);
    static std::vector<u32> ClothesOnFoot(const BabyInfo& baby);
    UITexture& UITextureObj() const { return Object().Need<UITexture>(); }
    void Clean();

    void Awake() override { CreateBabyRenderer(); }
    void OnDrag(const Vec2& pixels) override;
    void OnDestroy() override { Clean(); }

private:
    Ref<UIBabyImageRenderer> m_babyRenderer;
};

} // namespace Modules::UI
