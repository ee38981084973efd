#pragma once
#include <array>
#include <optional>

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
    std::string m_target; // a path from the widget's object: "" for none, ".." its parent
    float m_part = 0;
    int m_offset = 0;
    Ref<SceneObject> m_object; // the target, once it is found
    FIELDS(m_target, m_part, m_offset)
};

/// 0 to 1 from the bottom left.
Vec2 PivotOffsetOf(Pivot pivot);

/// Anything with a size that the interface shows. Its object's position is the widget's pivot.
class UIWidget : public Component {
public:
    int m_width = 100;
    int m_height = 100;
    int m_depth = 0;
    Pivot m_pivot = Pivot::Center;
    Color m_color;
    AspectMode m_aspectMode = AspectMode::Free;
    float m_aspect = 1; // width / height
    bool m_resizesCollider = true; // its BoxCollider keeps the widget's size
    UIAnchor m_left, m_right, m_bottom, m_top;
    AnchorUpdate m_anchorUpdate = AnchorUpdate::OnUpdate;
    SETTINGS(m_width, m_height, m_depth, m_pivot, m_color, m_aspectMode, m_aspect, m_resizesCollider, m_left, m_right, m_bottom,
        m_top, m_anchorUpdate) // A derived class adds its own with MORE_SETTINGS(UIWidget, …).

    // Setters redraw; members may be read directly.
    void SetWidth(int width) { SetSize(width, m_height); }
    void SetHeight(int height) { SetSize(m_width, height); }
    void SetSize(int width, int height);
    void SetDepth(int depth);
    void SetColor(const Color& color);
    void SetAlpha(float alpha);
    void SetPivot(Pivot pivot); // the widget stays where it is seen
    void MarkChanged();

    /// Ties all four sides to the other object's widget, clip region or, at the root, screen. Null unties them.
    void SetAnchor(SceneObject* target, int left = 0, int bottom = 0, int right = 0, int top = 0);
    void UpdateAnchors();

    Vec2 PivotOffset() const { return PivotOffsetOf(m_pivot); }
    Vec2 LocalMin() const; // the corners around the object's position
    Vec2 LocalMax() const;
    std::array<Vec3, 4> WorldCorners() const; // bottom left, top left, top right, bottom right
    float FinalAlpha() const; // with the widgets and panels that it hangs below
    bool IsVisible() const;
    UIPanel* Panel() const { return m_panel.Get(); }
    int DrawQueue() const; // of the draw call that shows it; -1 while there is none

    /// Adds its quads, in local units. Nothing for a widget that only takes room or touches.
    struct Geometry {
        Shared<const Texture> m_texture;
        Blend m_blend = Blend::Normal;
        std::vector<UIVertex> m_vertices;
        Shared<const Material> m_material;
    };
    virtual void Fill(std::vector<Geometry>&) {}
    virtual void MakePixelPerfect() {} // the size that its picture or text has
    virtual void OnLanguage() {} // texts may read differently now

    Signal<UIWidget*> m_onChange; // its size changed

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void OnSettings() override;

protected:
    bool m_isSharp = false; // stands on whole pixels

    /// The place for a widget's quads with this picture; memory of the last time is used again.
    static std::vector<UIVertex>& QuadsFor(
        std::vector<Geometry>& out, const Shared<const Texture>& texture, Blend blend = Blend::Normal);
    static void AddQuad(std::vector<UIVertex>& quads, const Vec2& min, const Vec2& max, const Vec2& uvMin, const Vec2& uvMax,
        u32 bottomColor, u32 topColor);

private:
    friend class UIPanel;
    friend class UISystem;
    friend class UIEventListener;

    /// Where the anchored sides shall be, seen from the parent.
    struct Sides {
        std::optional<float> m_left, m_right, m_bottom, m_top;
    };

    bool IsAnchored() const;
    void FollowAnchors(bool follow); // in every frame from now on
    SceneObject* AnchorObject(UIAnchor& anchor) const;
    Sides AnchoredSides();
    void JoinPanel();
    void LeavePanel();
    bool FollowPlace(); // true when it moved
    void Refill();
    void FitCollider();

    Ref<UIPanel> m_panel;
    UIWidget* m_above = nullptr; // the next one up in the same panel: its alpha counts here too
    std::vector<Geometry> m_geometry; // kept until the widget changes
    Vec2 m_drawnMin{0}, m_drawnMax{0}; // what the geometry covers
    u64 m_placeVersion = 0;
    u64 m_parents = 0; // a mark of the objects above: differs when one of them changed
    Vec2 m_fittedCenter{0}, m_fittedSize{0}; // the collider has them unless somebody gave it others
    int m_drawCall = -1;
    bool m_isChanged = true;
    bool m_followsAnchors = false;
    bool m_isInPlace = false; // its anchors were followed in this layout
};

/// Copies a tree to below the parent as cells want it: under its own name, on the parent's layer and in its origin.
SceneObject& AddChild(SceneObject& parent, const SceneObject& original);
SceneObject& AddChild(SceneObject& parent, const Template& original);

} // namespace engine
