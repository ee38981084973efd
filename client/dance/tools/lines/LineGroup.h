#pragma once
#include "client/dance/charts/TrackRounds.h"
#include "engine/draw/lines/ScreenLine.h"
#include "engine/ui/UITouch.h"

namespace Dance::MusicTool::Editor {

inline constexpr Vec2 kSheetSize{1280, 720};

Vec2 RotatePoint(const Vec2& v, const Vec2& o, float angle); // The angle is in degrees, counter-clockwise.
Vec2 ScalePoint(const Vec2& v, const Vec2& o, float s);
/// Returns the middle of the points' bounding box.
Vec2 CalculateCenterPoint(const std::vector<Vec2>& points);
/// Returns points at an even spacing along a line, and its end.
std::vector<Vec2> EvenPoints(const LinePointData& line, float spacing);

/// The sheet that the line tools draw on, with the patterns of their handles. Its space is that of the track charts.
class TrackPrefabMain : public Component {
public:
    WIDGET(SceneObject, canvasTransform);
    WIDGET(SceneObject, anchorPoint);
    WIDGET(SceneObject, controlPoint);
    float lineWidth = 5, longLineWidth = 5;
    SETTINGS(lineWidth, longLineWidth)
    Callback<> m_onHandleDragged; // Whoever changes the lines from a copy of their old shape has to copy them anew.

    /// Draws a line on the sheet, or below a child of it.
    ScreenLine& NewLine(std::string name, std::vector<Vec2> points, SceneObject* parent = nullptr) const;
    Vec2 ToSheet(const Vec2& screenPos) const;
};

/// One editable line. A curve has four control points for each section: start anchor, start control, end anchor, end control.
class LineGroup : public Owner {
public:
    using Mapping = std::function<Vec2(const Vec2&)>;

    /// A curve is rebuilt from its control points, of which it needs four. The number ends the names of the drawn lines.
    LineGroup(const TrackPrefabMain& sheet, const TrackRoundLine& record, i32 number);
    ~LineGroup() override;
    static TrackRoundLine NewCurve(i32 segments);

    const eLineType LineType;
    i32 segments;
    float Ratio; // A camera line starts at this fraction of the round's line.
    Ref<ScreenLine> line, ctrl; // Only a curve has a control line.
    std::vector<Ref<SceneObject>> allCtrlObjs;

    i32 numbOfCurve() const { return ctrl ? static_cast<i32>(ctrl->m_points.size() / 4) : 1; }
    TrackRoundLine Record() const;
    void SetActive(bool isActive);

    /// Appends a section to a curve that has room for it. With staysOnSheet it turns back at the sheet's edge.
    void AddSection(bool staysOnSheet);
    /// Computes the drawn curve anew from its control points.
    void FillCurve();
    /// Turns the drawn line round. A curve's control points keep their order, and it stays reversed when it is computed anew.
    void Reverse();
    /// Moves a control point. An anchor takes its controls along.
    void UpdateLineGroup(i32 objectNumber, Vec2 pos);

    void TakeSnapshot();
    /// Places all points and handles where the mapping sends those of the snapshot.
    void Place(const Mapping& mapping);
    void Transform(const Mapping& mapping);

private:
    void Draw();

    const TrackPrefabMain& m_sheet;
    std::vector<Vec2> m_orginLinePos, m_originCtrlPos;
    bool m_isReversed = false;
};

/// Lets the pointer drag a control point of a curve.
class TrackCurveLineCtrl : public Component, public UITouchHandler {
public:
    i32 objectNumber = 0;
    Ref<LineGroup> Group;

    void OnDrag(const Vec2& pixels) override;
};

} // namespace Dance::MusicTool::Editor
