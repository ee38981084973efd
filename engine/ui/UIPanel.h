#pragma once
#include "engine/base/Signal.h"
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
    static std::vector<UIPanel*> All();                        // active ones, by depth

    void SetClipOffset(const Vec2& offset);                    // tells m_onClipMove
    void SetAlpha(float alpha);
    Vec2 ViewSize() const;                                     // the clip region's, or the whole screen's
    ClipRegion WorldClip() const;                              // with the regions of the panels above
    float FinalAlpha() const;
    bool IsVisible(const UIWidget& widget) const;

    /// Effects that draw between the panels: an automatic panel reserves queues for them right after its own.
    struct Effect {
        virtual ~Effect() = default;
        virtual int QueueCount() const = 0;
        virtual void SetQueue(int first) = 0;
    };
    void AddEffect(Effect& effect);
    void RemoveEffect(Effect& effect);

    const std::vector<DrawCall>& DrawCalls() const { return m_drawCalls; }
    void MarkChanged() { m_isChanged = true; }                 // some widget looks different or moved
    Signal<UIPanel*> m_onClipMove;

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class UIWidget;
    friend class UISystem;
    void Rebuild();

    std::vector<UIWidget*> m_widgets;                          // active ones, by depth
    std::vector<DrawCall> m_drawCalls;
    std::vector<Effect*> m_effects;
    bool m_isChanged = true;
    bool m_isUnsorted = false;
};

} // namespace engine
