#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

/// A cell that moves along a curve while its list scrolls.
class UI_CellDrag : public Component {
public:
    bool m_IsLeft = false; // on a circle; else on a hyperbola beside it
    float m_Radius = 350;
    float m_CenterPointX = -380;
    SETTINGS(m_IsLeft, m_Radius, m_CenterPointX)

    Ref<UIScrollView> m_Scroll; // the ones above the cell unless set
    Ref<UIGrid> m_Grid;

    void ResetTime() { m_LeftTime = 1; } // cells were moved: it follows for another second

    void Start() override;
    void OnEnable() override { ResetTime(); }
    void Update() override;

private:
    void OnDragStart() { m_Begin = true; }
    void OnStopped() { m_Begin = false; }

    bool m_Begin = false; // the list moves
    float m_LeftTime = 1;
};
