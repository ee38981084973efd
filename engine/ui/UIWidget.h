#pragma once
#include "engine/base/Signal.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIPanel.h"

namespace engine {

ENUM(Pivot, u8, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
ENUM(AspectMode, u8, Free, FromWidth, FromHeight)
ENUM(AnchorUpdate, u8, OnEnable, OnUpdate, OnStart)

/// One side of a widget tied to a place of another one: the part (0 to 1) of its width or height, plus units.
struct UIAnchor {
    std::string m_target;                                      // a path from the widget's object; "" for none, ".." its parent
    float m_part = 0;
    int m_offset = 0;
    FIELDS(m_target, m_part, m_offset)
};

/// Anything with a size that the interface shows. Its object's position is the widget's pivot.
class UIWidget : public Component {
public:
    int m_width = 100;
    int m_height = 100;
    int m_depth = 0;
    Pivot m_pivot = Pivot::Center;
    Color m_color;
    AspectMode m_aspectMode = AspectMode::Free;
    float m_aspect = 1;
    bool m_resizesCollider = true;                             // its BoxCollider keeps the widget's size
    UIAnchor m_left, m_right, m_bottom, m_top;
    AnchorUpdate m_anchorUpdate = AnchorUpdate::OnUpdate;
    void Settings(Archive& archive) override;                  // who adds settings calls this first

    // Setters redraw; members may be read directly.
    void SetWidth(int width) { SetSize(width, m_height); }
    void SetHeight(int height) { SetSize(m_width, height); }
    void SetSize(int width, int height);
    void SetDepth(int depth);
    void SetColor(const Color& color);
    void SetAlpha(float alpha);
    void SetPivot(Pivot pivot);                                // the widget stays where it is seen
    void UpdateAnchors();
    void MarkChanged();

    Vec2 PivotOffset() const;                                  // 0 to 1 from the bottom left
    Vec2 LocalMin() const;                                     // the corners around the object's position
    Vec2 LocalMax() const;
    std::array<Vec3, 4> WorldCorners() const;                  // bottom left, top left, top right, bottom right
    float FinalAlpha() const;
    bool IsVisible() const;
    UIPanel* Panel() const { return m_panel.Get(); }

    /// Adds its quads, in local units. Nothing for a widget that only takes room or touches.
    struct Geometry {
        Shared<const Texture> m_texture;
        Blend m_blend = Blend::Normal;
        std::vector<UIVertex> m_vertices;
    };
    virtual void Fill(std::vector<Geometry>&) {}
    virtual void MakePixelPerfect() {}                         // the size that its picture or text has

    Signal<UIWidget*> m_onChange;                              // its size changed

    void OnEnable() override;
    void OnDisable() override;
    void OnSettings() override { MarkChanged(); }

protected:
    friend class UIPanel;
    friend class UISystem;

    Ref<UIPanel> m_panel;
    std::vector<Geometry> m_geometry;                          // kept until the widget changes
    bool m_isChanged = true;
};

} // namespace engine
