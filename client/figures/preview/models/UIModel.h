#pragma once
#include "client/figures/preview/models/ModelView.h"
#include "client/ui/bricks/EffectSlot.h"

namespace NewPlayer {

/// A plain model in a window, such as a display piece. The UIPlayerManager owns it.
class UIModel : public Owner {
public:
    explicit UIModel(SceneObject& parent);

    SceneObject* ModelTrans() const { return m_AllRoot.Get(); } // The control turns it.
    SceneObject* Model() const { return m_Model.Shown(); }
    /// Replaces the model. The callback gets null if the load fails.
    void LoadModel(const std::string& assetName, Callback<UIModel*> complete);

    /// Only the first call applies the lens; every call gives the camera a new texture.
    Camera& SetCameraSetting(const ModelView::Lens& lens, int width, int height);
    void DestroyRoleCamera() { m_view.Close(); }
    void DestroyAsset() { m_Model.Clear(); }
    void Destroy();

private:
    Ref<SceneObject> m_Parent, m_AllRoot;
    EffectSlot m_Model;
    ModelView m_view;
};

} // namespace NewPlayer
