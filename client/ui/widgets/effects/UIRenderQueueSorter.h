#pragma once
#include "client/core/Core.h"
#include "engine/draw/ObjectRenderer.h"
#include "engine/ui/UIWidget.h"

// Effects among the widgets: the interface is drawn by queues, and these get the right ones.

/// Keeps the meshes and particles below its object right above one widget. Others who share their materials move with them.
class UIRenderQueueSorter : public Component {
public:
    void SetSource(UIWidget* source) { m_source = source; }
    void SetOffset(int offset) { m_offset = offset; } // queues above the widget

    void Initialize(); // finds them; also whenever it is enabled
    void AddRenderer(ObjectRenderer* renderer);
    void ClearAllRenderers() { m_renderers.clear(); }

    void OnEnable() override { Initialize(); }
    void LateUpdate() override;

private:
    Ref<UIWidget> m_source;
    int m_offset = 0;
    std::vector<Ref<ObjectRenderer>> m_renderers;
};

/// Keeps the meshes and particles below its object above all widgets of their panel, and below the next one. They keep their
/// order.
class UIParticlesEffectAutoSort : public Component, public UIPanel::Effect {
public:
    void Start() override;
    void OnDestroy() override;

    int UpdateRendererQueue(int rq); // from this queue on; how many it takes
    int QueueCount() const override { return m_totalRenderQ; }
    void SetQueue(int first) override { UpdateRendererQueue(first); }

protected:
    virtual Shared<Material> MaterialOf(ObjectRenderer& renderer, int index) const { return renderer.SharedMaterial(index); }

private:
    Ref<UIPanel> m_panel;
    std::vector<Shared<Material>> m_mats;
    int m_beginRenderQ = -1;
    int m_totalRenderQ = 0;
};

/// The same with materials of its own: other users of them stay where they are.
class UISelfParticalEffectAutoSort : public UIParticlesEffectAutoSort {
protected:
    Shared<Material> MaterialOf(ObjectRenderer& renderer, int index) const override { return renderer.OwnMaterial(index); }
};

/// Shows its object for some time.
class UIParticleCtrl : public Component {
public:
    Callback<UIParticleCtrl*> finishCallback; // the time is over

    void Play(float duration); // from the effect's beginning
    void HideImmediate(); // notifies no listener
    void Update() override;

private:
    bool m_isPlay = false;
    double m_endTime = 0;
};
