/*
 * Gives each viewed model a number and a square picture, and lets a widget hold one model at a
 * time. Clear leads back to the empty widget: it ends the pending load, returns the model by its
 * number and takes the texture away.
 */
#include "client/figures/preview/models/ViewedModel.h"

#include "client/core/Singleton.h"
#include "engine/ui/UITexture.h"

namespace {

struct ModelNumbers : CSingleton<ModelNumbers> {
    u32 counter = 0;
};

} // namespace

// The counter rises before it is read, so numbers start at 1.
ViewedModel::ViewedModel(SceneObject& holder) : number(++ModelNumbers::Singleton().counter), m_parent(&holder) {}

Camera& ViewedModel::CreateCamera(const ModelView::Lens& lens)
{
    constexpr int kPixels = 720;
    // This reaches what stands below the holder at this moment, so the model should be there
    // before the camera is made.
    m_parent->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    Camera& camera = m_view.Open(*m_parent, lens);
    m_view.SetSize(kPixels, kPixels);
    return camera;
}

void ViewedModel::Destroy()
{
    Leave();
    m_life.End();
    m_view.Close();
    engine::Destroy(m_parent.Get());
}

// ---- On a widget

void ViewedModelCtrl::SetTarget(ViewedModel* model)
{
    m_target = model;
    SetCamera(model ? model->GetCamera() : nullptr);
}

void ViewedModelCtrl::Clear()
{
    // This comes first, so that a model still on its way cannot fill the widget after it was
    // cleared.
    m_loading.End();
    m_id = 0;
    if (m_target)
        GiveBack(m_target->number);
    if (Object().Get<UITexture>())
        SetTarget(nullptr);
}

void ViewedModelCtrl::Turn(float pixels)
{
    if (m_CanRotate && m_target)
        TurnAround(m_target->Root(), pixels * m_DragLimit);
}
