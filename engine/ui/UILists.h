#pragma once
#include "engine/ui/UIControls.h"

namespace engine {

ENUM(ScrollMovement, u8, Horizontal, Vertical, Both)

/// What widgets cover, in the units of some object.
struct WidgetBounds {
    Vec2 m_min{0}, m_max{0};
    bool m_isEmpty = true;
    void Add(const Vec2& point);
    Vec2 Size() const { return m_max - m_min; }
    Vec2 Center() const { return (m_min + m_max) * 0.5f; }
};
/// Of the object's widget and all below it, seen from the other object.
WidgetBounds BoundsOf(const SceneObject& object, const SceneObject& seenFrom, Inactive inactive = Inactive::Skip);

/// Moves a clipped panel under the finger. The clip offset goes the other way, so the window stays in its place.
class UIScrollView : public Component {
public:
    ScrollMovement m_movement = ScrollMovement::Vertical;
    bool m_keepsInside = true; // springs back from beyond its content
    bool m_onlyWhenLarger = false; // a content that fits does not move
    float m_momentumAmount = 35;
    float m_dampening = 9;
    float m_wheelStep = 60;
    SETTINGS(m_movement, m_keepsInside, m_onlyWhenLarger, m_momentumAmount, m_dampening, m_wheelStep)

    UIPanel& Panel() const;
    void MoveBy(const Vec3& units);
    void SetPosition(const Vec2& part); // 0 the start, 1 the end of the content
    Vec2 Position() const;
    void ResetPosition(); // back to the start
    bool RestrictWithinBounds(bool instant); // true when it had to move
    void SpringTo(const Vec3& localPosition, float strength = 8);
    void StopSpring();
    Vec3 m_momentum{0}; // units per second
    bool IsDragging() const { return m_isPressed; }
    bool IsMoving() const { return m_isMoving; } // dragged, gliding or on a spring

    // Content: what all widgets below the panel cover, in the panel's units.
    Vec2 ContentMin() const;
    Vec2 ContentMax() const;
    void InvalidateBounds();

    // What drag forwarders tell it.
    void Press(bool isDown);
    void Drag(const Vec2& pixels); // once the touch has moved further than the threshold
    void Wheel(float delta);

    Signal<> m_onDragStarted;
    Signal<> m_onPressEnded;
    Signal<> m_onMomentumMove;
    Signal<> m_onStoppedMoving;

    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

private:
    const WidgetBounds& Content() const;
    Vec2 ViewMin() const; // the region that shows whole widgets, in the panel's units
    Vec2 ViewMax() const;
    Vec2 Overshoot() const; // how far the panel would have to move to be inside again
    Vec3 AlongMovement(const Vec3& units) const;
    bool MayMove() const;
    void MeasureThrow();
    void Glide(float seconds);

    mutable WidgetBounds m_content;
    mutable i64 m_contentFrame = -1; // when it was measured
    Vec3 m_moved{0}; // under the finger since the last frame
    Vec3 m_springTarget{0};
    float m_springStrength = 0; // 0: no spring
    bool m_isPressed = false;
    bool m_isDragged = false;
    bool m_isMoving = false;
};

/// Hands the touches of its object on to a scroll view: the nearest one above unless bound.
class UIDragScrollView : public Component, public UITouchHandler {
public:
    OPTIONAL_WIDGET(UIScrollView, m_scrollView);
    void OnEnable() override;
    void OnDisable() override;
    void OnPress(bool isDown) override;
    void OnDrag(const Vec2& pixels) override;
    void OnScroll(float delta) override;

private:
    bool m_isDown = false;
};

/// Brings the child nearest to the middle of the view there when a drag ends, and says which.
class UICenterOnChild : public Component {
public:
    float m_strength = 8;
    SETTINGS(m_strength)

    SceneObject* Centered() const { return m_centered.Get(); }
    void CenterOn(SceneObject* child);
    void Recenter();

    Signal<SceneObject*> m_onCenter; // the chosen child, as soon as it is chosen
    Signal<> m_onFinished; // the movement has ended

    void OnEnable() override;
    void Update() override;

private:
    Ref<SceneObject> m_centered;
    Ref<UIScrollView> m_scrollView;
    bool m_isOnTheWay = false;
    bool m_isNew = false;
};

ENUM(GridArrangement, u8, Horizontal, Vertical, CellSnap)

/// Puts the active children into rows of equal cells, or, with CellSnap, each onto the nearest cell.
class UIGrid : public Component {
public:
    GridArrangement m_arrangement = GridArrangement::Horizontal;
    int m_maxPerLine = 0; // 0: one line
    float m_cellWidth = 200;
    float m_cellHeight = 200;
    Pivot m_pivot = Pivot::TopLeft;
    bool m_movesSmoothly = false;
    bool m_hidesInactive = true; // inactive children take no cell
    SETTINGS(m_arrangement, m_maxPerLine, m_cellWidth, m_cellHeight, m_pivot, m_movesSmoothly, m_hidesInactive)

    void Reposition();
    std::vector<SceneObject*> GetChildList() const; // in their order, without those that take no cell
    virtual void ResetPosition(const std::vector<SceneObject*>& children);
    static bool IsNameBefore(const SceneObject* one, const SceneObject* other);

    void Start() override { Reposition(); }

    Signal<> m_onReposition;

protected:
    void MoveChild(SceneObject& child, const Vec3& position) const;
};

/// Puts the active children one after the other, each with the room that its widgets cover.
class UITable : public Component {
public:
    int m_columns = 1; // 0: one row
    Vec2 m_padding{0}; // between the children
    SETTINGS(m_columns, m_padding)

    void Reposition();
    void Start() override { Reposition(); }

    Signal<> m_onReposition;
};

/// A long list with few rows: a row that leaves the view comes in again at the other end, with other content.
/// A row's real index is its place divided by the item's size: 0, -1, -2 … downwards, 0, 1, 2 … to the right.
class UIWrapContent : public Component {
public:
    int m_itemSize = 100;
    int m_minIndex = 0;
    int m_maxIndex = 0;
    bool m_isBounded = false; // rows stay between the two indices, and those left over hide;
                              // always so when the two differ
    SETTINGS(m_itemSize, m_minIndex, m_maxIndex, m_isBounded)

    /// Fills a row: the object, its place in the sorted list of rows, the real index.
    Signal<SceneObject*, int, int> m_onInitializeItem;

    virtual void SortBasedOnScrollMovement(); // takes the children as rows, in the order of their places
    virtual void ResetChildPositions(); // lays the rows out from the start and fills them
    virtual void WrapContent(); // moves rows that left the view
    void RefreshAll(); // fills every row again where it stands
    const std::vector<Ref<SceneObject>>& Rows() const { return m_rows; }
    int RealIndex(const SceneObject& row) const;

    void Start() override;

protected:
    bool FindScrollView(); // and listens to its panel
    virtual void OnClipMove();
    void UpdateItem(SceneObject& row, int place);
    bool IsBounded() const { return m_isBounded || m_minIndex != m_maxIndex; }
    bool IsInBounds(int index) const { return !IsBounded() || (index >= m_minIndex && index <= m_maxIndex); }

    std::vector<Ref<SceneObject>> m_rows;
    Ref<UIScrollView> m_scrollView;
    Ref<UIPanel> m_panel;
    bool m_isHorizontal = false;
};

} // namespace engine
