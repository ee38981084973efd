#pragma once
#include "client/figures/preview/controls/PreviewGestures.h"
#include "client/figures/preview/models/ModelView.h"

/// A model that a window shows, with a camera of its own. The UIPlayerManager owns it; a window gives it back by its number.
class ViewedModel : public Owner {
public:
    const u32 number; // Unique while the program runs.

    /// The callback also runs if the model cannot be loaded. There is no Root then.
    virtual void BeginLoad(Callback<> loadFinish) = 0;
    virtual SceneObject* Root() const = 0; // The finger turns it.
    Camera* GetCamera() const { return m_view.GetCamera(); } // Null until the model stands there.
    void Destroy();

protected:
    explicit ViewedModel(SceneObject& holder);
    Camera& CreateCamera(const ModelView::Lens& lens);

    const Ref<SceneObject> m_parent;

private:
    ModelView m_view;
};

/// Shows such a model on a texture widget, and the finger turns it. It gives the model back when another one comes or when it
/// goes.
class ViewedModelCtrl : public PreviewGestures {
public:
    bool m_CanRotate = true;
    float m_DragLimit = 0.5f; // Degrees for each pixel.
    MORE_SETTINGS(PreviewGestures, m_CanRotate, m_DragLimit)

    void Clear();
    void OnDestroy() override { Clear(); }

protected:
    /// Empties the widget and returns what shows the next model when it comes.
    template <class Model>
    Callback<Model*> Await(u32 id, Callback<> onShown)
    {
        Clear();
        m_id = id;
        return m_loading([this, onShown](Model* model) {
            SetTarget(model);
            onShown();
        });
    }
    u32 Id() const { return m_id; } // Of the model that is shown or awaited; 0 for none.
    ViewedModel* Target() const { return m_target.Get(); }

private:
    void SetTarget(ViewedModel* model);
    virtual void GiveBack(u32 number) = 0;
    void Turn(float pixels) override;
    void Lift(float) override {}
    void Spread(float) override {}
    void Wheel(float) override {}

    Ref<ViewedModel> m_target;
    u32 m_id = 0;
    Lifetime m_loading;
};
