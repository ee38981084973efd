#pragma once
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/player/preview/controls/PreviewGestures.h"

/// Shows a spirit on a texture widget, and the finger turns it. It gives the spirit back when another one comes or when it goes.
class UISpiritTextureCtrl : public PreviewGestures {
public:
    bool m_CanRotate = true;
    float m_DragLimit = 0.5f; // Degrees for each pixel.
    MORE_SETTINGS(PreviewGestures, m_CanRotate, m_DragLimit)

    UISpirit* TargetSpirit() const { return targetSpirit.Get(); }
    void SetTargetSpirit(UISpirit* value);
    /// Asks for a spirit and shows it when it has come. The callback also runs if it cannot be loaded.
    void ShowSpirit(u32 spiritID, Callback<> onShown = {});
    void Clear();

    void OnDestroy() override { Clear(); }

private:
    void Turn(float pixels) override;
    void Lift(float) override {}
    void Spread(float) override {}
    void Wheel(float) override {}

    Ref<UISpirit> targetSpirit;
    Lifetime m_loading;
};
