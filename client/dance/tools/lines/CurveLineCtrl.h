#pragma once
#include "client/dance/tools/lines/LineGroup.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Dance::MusicTool::Editor {

struct CurveLineData {
    std::string CurveName;
    std::vector<Vec2> PointsList;
    FIELDS(CurveName, PointsList)
};

/// A panel that scales or rotates one line. Only one of its two sections is open, and each opening starts from the line as
/// it is then.
class CurveTransform : public Component {
    WIDGET(UIToggle, isOpenScale);
    WIDGET(UIToggle, isOpenRotate);
    WIDGET(UISlider, m_amount);
    WIDGET(UILabel, m_amountText);

public:
    void Awake() override;
    void BeginTransform(LineGroup& group);
    void EndTransform();

private:
    void OnSectionChange();
    void OnAmountChange();

    Ref<LineGroup> m_line;
    Vec2 m_centerPos{0};
};

/// The tool that draws one curve with handles.
class CurveLineCtrl : public Component {
    WIDGET(TrackPrefabMain, m_sheet);
    WIDGET(CurveTransform, m_transform);
    WIDGET(UIButton, m_btnAdd);
    WIDGET(UIButton, m_btnFewer);
    WIDGET(UIButton, m_btnMore);
    WIDGET(UILabel, m_segmentsText);
    WIDGET(UIToggle, m_isTransforming);
    WIDGET(UIButton, m_btnExit);

public:
    i32 segments = 60;
    Own<LineGroup> m_curve;

    void Start() override;
    void CreateCruve();
    void AddPoint();
    /// Rebuilds the curve with the present number of segments, unless they are too many.
    void ChangeSegments();

private:
    void StepSegments(i32 step);
    void OnTransformToggle();
};

} // namespace Dance::MusicTool::Editor
