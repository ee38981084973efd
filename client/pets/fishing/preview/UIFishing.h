#pragma once
#include "client/figures/preview/controls/PreviewGestures.h"
#include "client/figures/preview/models/ModelView.h"

namespace Common {
class ModelAssetItem;
}

/// A fish that a window shows, with a camera of its own. Whoever has asked for it destroys it.
class UIFishing : public Component {
public:
    UIFishing();
    ~UIFishing() override;

    /// Makes the fish on this object, behind the wait mask. The callback gets null if the model cannot be loaded.
    static void Show(SceneObject& holder, const std::string& fishName, u32 fishID, Callback<UIFishing*> complete);
    /// Counts one more user of the camera.
    Camera& CreateRoleCamera(int width = 1080, int height = 720);
    void DestroyRoleCamera() { m_view.Close(); }
    void Destroy();

    SceneObject* Model() const { return m_model.Get(); }
    SceneObject& FishingModelTrans() const { return *m_allRoot; } // The control turns it.
    Camera* GetCamera() const { return m_view.GetCamera(); }

private:
    void BeginLoad(const std::string& fishName, u32 fishID, Callback<> onLoaded);

    Ref<SceneObject> m_allRoot, m_model;
    Own<ModelAssetItem> m_ModelAsset;
    ModelView m_view;
};

/// Shows a fish on a texture widget. The finger turns it, lifts the camera and zooms.
class UIFishingTextureCtrl : public PreviewGestures {
public:
    float m_Vertical = 600; // Pixels for the whole way of a slider.
    float m_DragLimit = 0.5f; // Degrees for each pixel.
    MORE_SETTINGS(PreviewGestures, m_Vertical, m_DragLimit)

    UIFishing* TargetFishing() const { return m_targetFishing.Get(); }
    void SetTargetFishing(UIFishing* value);
    /// Asks for a fish, and destroys the one that was shown.
    void ShowFish(const std::string& fishName, u32 fishID);
    void Clear();

    void OnDestroy() override { Clear(); }

private:
    void Turn(float pixels) override;
    void Lift(float pixels) override;
    void Spread(float pixels) override;
    void Wheel(float delta) override;
    void RePosition();

    float m_xDistance = 0; // From near to far, 0 to 1.
    float m_yDistance = 0; // From the bottom to the top.
    Ref<UIFishing> m_targetFishing;
    Lifetime m_loading;
};
