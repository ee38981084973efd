#pragma once
#include <optional>

#include "engine/ui/UILists.h"

namespace engine {

/// Shows and sets how far a scroll view is scrolled: 0 at the start (top or left), 1 at the end. It stands on the
/// widget of its track, and sizes and moves the thumb within it. Without a view it only holds a value.
class UIScrollBar : public Component, public UITouchHandler {
public:
    bool m_isVertical = true;
    bool m_hidesWhenFitting = true;
    WIDGET(UIWidget, m_thumb);
    OPTIONAL_WIDGET(UIScrollView, m_scrollView);
    SETTINGS(m_isVertical, m_hidesWhenFitting)

    void SetScrollView(UIScrollView* view) { m_scrollView = view; }

    float Value() const { return m_value; }
    void Set(float value, bool notify = true); // scrolls the view
    float BarSize() const { return m_size; } // the part of the content that is seen

    Signal<UIScrollBar*> m_onChange;

    void Awake() override;
    void LateUpdate() override;
    int LateOrder() const override { return 600; } // after the view has moved
    void OnPress(bool isDown) override;
    void OnDrag(const Vec2& pixels) override;

private:
    /// Lengths along the bar's axis, in the units of the view's panel.
    struct Extent {
        float m_view = 0;
        float m_room = 0; // how far it can scroll
        float m_scrolled = 0;
    };
    Extent Measure() const;
    void Drive();
    void Show();
    float ThumbPart() const;
    float TouchedPart() const; // of the track, from its start

    float m_value = 0;
    float m_size = 1;
    float m_grip = 0; // from the thumb's start to the finger, as a part of the track
    std::optional<float> m_trackAlpha; // the track's own, while the bar is hidden
    bool m_isSet = false; // the content may still be laid out in this frame, so the value is applied once more
};

} // namespace engine
