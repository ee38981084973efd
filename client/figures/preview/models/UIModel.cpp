/*
 * Keeps a model below a root of its own, with the camera beside that root under the same parent,
 * so turning the root leaves the camera still. Destroy takes down the whole arrangement, the
 * parent included.
 */
#include "client/figures/preview/models/UIModel.h"

namespace NewPlayer {

UIModel::UIModel(SceneObject& parent) : m_Parent(&parent), m_AllRoot(&SceneObject::Create("AllRoot", &parent))
{
    m_AllRoot->SetLayer(parent.Layer());
}

void UIModel::LoadModel(const std::string& assetName, Callback<UIModel*> complete)
{
    DestroyAsset();
    const auto onShown = [this, complete](SceneObject* shown) {
        if (shown)
            shown->SetLocalAngles(Vec3(0));
        complete(shown ? this : nullptr);
    };
    m_Model.Show(
        New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, assetName), *m_AllRoot, {.m_onShown = m_life(onShown)});
}

Camera& UIModel::SetCameraSetting(const ModelView::Lens& lens, int width, int height)
{
    // A newly opened camera meets a straight model, while a later call for another size keeps the
    // turn the finger has made.
    if (!m_view.GetCamera())
        m_AllRoot->SetLocalAngles(Vec3(0));
    Camera& camera = m_view.Open(*m_Parent, lens);
    m_view.SetSize(width, height);
    return camera;
}

void UIModel::Destroy()
{
    Leave();
    // The load callback uses this object, so it is cut off before the model and the parent go.
    m_life.End();
    DestroyRoleCamera();
    DestroyAsset();
    engine::Destroy(m_Parent.Get());
}

} // namespace NewPlayer
