#pragma once
#include "engine/base/Signal.h"
#include "engine/base/Singleton.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class UIWidget;

ENUM(Clipping, u8, None, Hard, Soft)
ENUM(QueueMode, u8, Automatic, StartAt, Explicit)

/// A part of the interface that is drawn together. Higher panels cover lower ones; within one the widgets' depth counts.
/// A panel can show only a region: the offset moves that region against the panel's own place, so a list scrolls by
/// moving the panel up and its offset down.
class UIPanel : public Component {
public:
    int m_depth = 0;
    float m_alpha = 1;
    Clipping m_clipping = Clipping::None;
    Vec2 m_clipCenter{0};
    Vec2 m_clipSize{300, 200};
    Vec2 m_clipSoftness{4, 4};
    Vec2 m_clipOffset{0};
    QueueMode m_queueMode = QueueMode::Automatic;
    int m_startQueue = 3000;
    SETTINGS(m_depth, m_alpha, m_clipping, m_clipCenter, m_clipSize, m_clipSoftness, m_clipOffset, m_queueMode, m_startQueue)

    /// The panel that the object's widgets belong to: on it or above it.
    static UIPanel* Of(const SceneObject& object);
    static std::vector<UIPanel*> Below(const SceneObject& root, Inactive inactive);
    static std::vector<UIPanel*> All(); // active ones, by depth

    void SetClipOffset(const Vec2& offset); // tells m_onClipMove
    void SetAlpha(float alpha);
    Vec2 ViewSize() const; // the clip region's, or the whole screen's
    ClipRegion WorldClip() const; // with the regions of the panels above, in draw calls' units
    float FinalAlpha() const; // with what it hangs below
    bool IsVisible(const UIWidget& widget) const; // some of it lies in the clip region and is not transparent
    bool IsAbove(const UIPanel& other) const; // drawn later

    /// Effects that draw between the panels: an automatic panel reserves queues for them right after its own.
    struct Effect {
        virtual ~Effect() = default;
        virtual int QueueCount() const = 0; // asked after SetQueue
        virtual void SetQueue(int first) = 0;
    };
    void AddEffect(Effect& effect);
    void RemoveEffect(Effect& effect);

    const std::vector<DrawCall>& DrawCalls() const { return m_drawCalls; }
    void MarkChanged() { m_isChanged = true; } // some widget looks different or moved
    Signal<UIPanel*> m_onClipMove;

    const std::vector<UIWidget*>& Widgets() const { return m_widgets; } // active ones, in no certain order

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnSettings() override { MarkChanged(); }

private:
    friend class UIWidget;
    friend class UISystem;

    struct Box {
        Vec2 m_min, m_max;
        bool Overlaps(const Box& other) const;
    };
    /// What it hangs below, found anew when one of the objects above is another.
    struct Above {
        u64 m_parents = 0;
        Ref<UIPanel> m_panel;
        Ref<UIWidget> m_widget; // between it and that panel
    };

    static u64 MarkOfParents(const SceneObject& object); // differs when one of the objects above is another
    const Above& WhatIsAbove() const;
    void FollowWidgets(); // notices what moved, died or changed its parents
    void FollowSurroundings(); // the same for its own clip region and alpha
    void Rebuild();
    void SortWidgets();
    void AddWidget(UIWidget& widget, float alpha);
    int CallFor(const Shared<const Texture>& texture, Blend blend, const Shared<const Material>& material, const Box& box);
    void TakeWidgetsOver();

    std::vector<UIWidget*> m_widgets;
    std::vector<DrawCall> m_drawCalls;
    std::vector<Box> m_callBoxes; // what each draw call covers
    std::vector<DrawCall> m_spareCalls; // keep their memory for the next time
    std::vector<Effect*> m_effects;
    mutable Above m_above;
    ClipRegion m_drawnClip;
    float m_drawnAlpha = -1;
    u64 m_joined = 0; // of panels with one depth, the later one is higher
    bool m_isChanged = true;
    bool m_isUnsorted = false;
};

} // namespace engine
