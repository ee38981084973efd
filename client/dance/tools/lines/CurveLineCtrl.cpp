/*
 * Edits a single curve on a sheet, and scales or rotates it with a panel. Adding a section,
 * changing the segments or dragging a handle changes the curve's LineGroup and then goes through
 * OnTransformToggle, which makes an open panel take a new snapshot. The panel computes each slider
 * position from that snapshot and not from the last result, so moving the slider back restores the
 * shape. CreateCruve has to run before the handlers that use m_curve.
 */
#include "client/dance/tools/lines/CurveLineCtrl.h"

#include "client/ui/tools/AuthoringTool.h"
#include "engine/scene/Loop.h"

namespace Dance::MusicTool::Editor {

namespace {

constexpr float kSmallestCurveScale = 0.1f, kLargestCurveScale = 5;
constexpr i64 kMostCurveVertices = 65'534;
constexpr i32 kSegmentsStep = 5;

} // namespace

COMPONENT(CurveTransform)
COMPONENT(CurveLineCtrl)
AUTHORING_TOOL(curve, "dance_tools@curve_tool")

void CurveTransform::Awake()
{
    for (UIToggle* section : {isOpenScale.Get(), isOpenRotate.Get()})
        section->m_onChange.Set({this, &CurveTransform::OnSectionChange});
    m_amount->m_onChange.Set({this, &CurveTransform::OnAmountChange});
}

void CurveTransform::BeginTransform(LineGroup& group)
{
    m_line = &group;
    Object().SetActive(true);
    isOpenScale->Set(false, false);
    isOpenRotate->Set(false, false);
    // Called directly, so that the new line gets its snapshot even if both sections were closed
    // already.
    OnSectionChange();
}

void CurveTransform::EndTransform()
{
    m_line = nullptr;
    Object().SetActive(false);
}

void CurveTransform::OnSectionChange()
{
    const bool isScaling = isOpenScale->Value(), isRotating = isOpenRotate->Value();
    isOpenScale->Object().SetActive(!isRotating);
    isOpenRotate->Object().SetActive(!isScaling);
    m_amount->Object().SetActive(isScaling || isRotating);
    // The slider starts where the scale is 1: 0.9 / 4.9 is about 0.184, and 0.1 + 0.184 * 4.9
    // gives 1 again. A rotation starts at 0.
    m_amount->Set(isScaling ? (1 - kSmallestCurveScale) / (kLargestCurveScale - kSmallestCurveScale) : 0, false);
    m_amountText->SetText(isScaling ? "1" : isRotating ? "0" : "");
    if (!m_line)
        return;
    m_line->TakeSnapshot();
    m_centerPos = CalculateCenterPoint(m_line->line->m_points);
}

void CurveTransform::OnAmountChange()
{
    const bool isScaling = isOpenScale->Value();
    if (!m_line || (!isScaling && !isOpenRotate->Value()))
        return;
    const float amount =
        isScaling ? std::lerp(kSmallestCurveScale, kLargestCurveScale, m_amount->Value()) : 360 * m_amount->Value();
    m_amountText->SetText(ToText(std::round(amount * 100) / 100));
    m_line->Place([&](const Vec2& point) { return (isScaling ? ScalePoint : RotatePoint)(point, m_centerPos, amount); });
}

// ---- CurveLineCtrl

void CurveLineCtrl::Start()
{
    m_btnAdd->OnClick({this, &CurveLineCtrl::AddPoint});
    m_btnFewer->OnClick(m_life([this] { StepSegments(-kSegmentsStep); }));
    m_btnMore->OnClick(m_life([this] { StepSegments(kSegmentsStep); }));
    m_isTransforming->m_onChange.Set({this, &CurveLineCtrl::OnTransformToggle});
    m_sheet->m_onHandleDragged = {this, &CurveLineCtrl::OnTransformToggle};
    m_btnExit->OnClick([] { Loop::Quit(); });
    CreateCruve();
    m_transform->EndTransform();
}

void CurveLineCtrl::CreateCruve()
{
    m_curve = New<LineGroup>(*m_sheet, LineGroup::NewCurve(segments), 0);
    m_segmentsText->SetText(ToText(segments));
}

void CurveLineCtrl::AddPoint()
{
    m_curve->AddSection(true);
    OnTransformToggle();
}

void CurveLineCtrl::ChangeSegments()
{
    // The product is taken in 64 bits so that it cannot overflow. With one section, 16,383
    // segments give 65,532 and pass, while 16,384 give 65,536 and are refused.
    if (segments < 1 || i64{segments} * m_curve->numbOfCurve() * 4 > kMostCurveVertices)
        return;
    m_curve->segments = segments;
    m_curve->FillCurve();
    OnTransformToggle();
}

void CurveLineCtrl::StepSegments(i32 step)
{
    segments += step;
    ChangeSegments();
    // The count is read back from the curve, which keeps its old one after a refusal: at 5
    // segments a step of -5 asks for 0, and the number and its label return to 5.
    m_segmentsText->SetText(ToText(segments = m_curve->segments));
}

// It also starts the panel anew when the curve has other points than its snapshot.
void CurveLineCtrl::OnTransformToggle()
{
    if (m_isTransforming->Value())
        m_transform->BeginTransform(*m_curve);
    else
        m_transform->EndTransform();
}

} // namespace Dance::MusicTool::Editor
