#pragma once
#include "client/core/Core.h"
#include "engine/ui/UISprite.h"

class UIOverlappedGrid;

/// A cell of such a grid. The grid tells it what it shows.
class UIOverlappedCell : public Component {
public:
    virtual void OnCellCreate(UIOverlappedGrid& parent, int nCellIndex) = 0; // its place among the cells
    virtual void OnCellSelect(int nCellIndex) = 0; // it lies on top and shows this item
    virtual void OnCellRefresh(int nCellIndex) = 0;
    virtual void OnCellShow(int nCellIndex) = 0; // it can be seen, on top or below
    virtual void OnCellHide() = 0;
};

/// A stack of which one cell is seen. While the player drags it aside, its neighbour shows below; let go far enough from
/// the middle it slides out, and the neighbour takes its place. To the Positive side, right or down, lies the item before,
/// to the Negative side the next one.
///
/// Static: each item has its own cell. Dynamic: two or more cells show any number of items, once SyncCell has named it.
/// The owner hands on the touches of its surface to Press and Drag.
class UIOverlappedGrid : public Component {
public:
    CLASS_ENUM(DragMode, int, Horizontal, Vertical)
    CLASS_ENUM(CellMode, int, Static, Dynamic)
    CLASS_ENUM(ScrollShow, int, None, Always, Dragging)
    CLASS_ENUM(ScrollMode, int, Horizontal, Vertical)
    CLASS_ENUM(SwitchDirection, int, None, Negative, Positive)

    Vec3 m_OverlapCenter{0}; // where hidden cells rest
    DragMode m_DragMode = DragMode::Horizontal;
    CellMode m_CellMode = CellMode::Static;
    ScrollShow m_ScrollShow = ScrollShow::None;
    ScrollMode m_ScrollMode = ScrollMode::Horizontal;
    float m_ScrollLen = 0;
    float m_BoundsDis = 200; // how far the top cell moves
    float m_ExtraDepth = 0.1f; // of the top cell before the others
    float m_SwitchDis = 50; // from here on it slides out
    float m_Speed = 20; // of the slide, in units per frame
    float m_Inertia = 0.3f; // how much of the movement counts as a throw
    bool m_Zoom = false; // the neighbour grows from this size
    float m_ZoomOnShow = 0.1f;
    bool m_Alpha = false; // and fades in from this alpha
    float m_AlphaOnShow = 0.1f;
    OPTIONAL_WIDGET(SceneObject, m_ScrollPos); // where the thumb's way begins; it goes right or down
    OPTIONAL_WIDGET(UISprite, m_ScrollSprite); // the thumb: shows which item of how many it is
    OPTIONAL_WIDGET(SceneObject, m_CellPrefab);
    SETTINGS(m_OverlapCenter, m_DragMode, m_CellMode, m_ScrollShow, m_ScrollMode, m_ScrollLen, m_BoundsDis, m_ExtraDepth,
        m_SwitchDis, m_Speed, m_Inertia, m_Zoom, m_ZoomOnShow, m_Alpha, m_AlphaOnShow)

    CellMode Mode() const { return m_CellMode; }
    bool Sliding() const { return m_isSliding; }
    bool Pressed() const { return m_isPressed; }

    void InitGrid(int nCellCount); // makes so many cells
    void ReInitGrid(); // begins anew with the cells that are there
    void SyncCell(int nCellIndex, int nCellCount); // the item on top, and how many there are
    void ShowGrid();
    void RefreshCell();

    void Press(bool pressed);
    void Drag(const Vec2& delta);
    void DragNext(); // shows the neighbour; the top cell stays
    void DragPrevious();

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    // Distances from the middle are single numbers, above 0 to the Positive side.
    static SwitchDirection SideOf(float distance);
    Vec3 PlaceOf(float distance) const;

    void Init(int nCellCount, bool needInit);
    void ClearGrid(bool needClear);
    void AddCell();
    bool CanSwitch(SwitchDirection direction) const;
    bool ShowNeighbour(SwitchDirection direction); // None hides the neighbour; returns false if there is no such neighbour
    void MoveTop(float distance);
    void MoveBy(float way);
    void LetGo();
    void Slide();
    void Arrive();
    void LiftTop();
    void UpdateNeighbour();
    void RestoreLooks();
    void UpdateScroll();
    void PlaceThumb() const;

    void ShowCell(int cell, int index) const;
    void SelectCell(int cell, int index);
    void HideCell(int cell) const;
    SceneObject* CellAt(int cell) const;
    UIOverlappedCell* Told(int cell) const;

    std::vector<Ref<SceneObject>> m_cells;
    int m_top = -1; // the cell on top; -1: none
    int m_neighbour = -1; // the one that shows below it
    int m_currentIndex = 0; // their items
    int m_neighbourIndex = -1;
    int m_itemCount = 0;
    float m_distance = 0; // of the top cell
    float m_throw = 0; // how much farther it would go
    float m_slideTo = 0;
    int m_touches = 0;
    bool m_isReady = false;
    bool m_needSync = true;
    bool m_isPressed = false;
    bool m_isSliding = false;
    Vec3 m_lastHit{0}; // in the world, on the grid's plane

    std::vector<std::pair<Ref<UIWidget>, float>> m_alphas; // as they were before the grid changed them
    std::vector<std::pair<Ref<SceneObject>, Vec3>> m_scales;
    std::vector<std::pair<Ref<UIWidget>, int>> m_widgetDepths;
    std::vector<std::pair<Ref<UIPanel>, int>> m_panelDepths;

    Vec3 m_scrollWay{0}; // the thumb's whole way, in the world
    Vec3 m_scrollScale{1}; // of a thumb that fills it
    int m_shownIndex = 0, m_shownCount = 0; // what the thumb shows
};
