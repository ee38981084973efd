#include "client/dance/lessons/UI_DanceGuideWidget.h"

#include "client/guide/novice/GuiderPicture.h"
#include "client/ui/animation/SlidingPanel.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

constexpr i32 kAboveBackdrop = 1000, kFrameMargin = 40;

/// Puts the frame around the target's touch area, or around its first widget if it has none.
void PlaceFrame(UISprite& frame, const SceneObject& target)
{
    Vec3 center = target.Position();
    Vec2 size{0};
    if (const BoxCollider* box = target.GetBelow<BoxCollider>(Inactive::Include)) {
        center = box->Object().ToWorld(box->m_center);
        size = box->m_size;
    } else if (const UIWidget* widget = target.GetBelow<UIWidget>(Inactive::Include)) {
        center = widget->Object().Position();
        size = {widget->m_width, widget->m_height};
    }
    frame.Object().SetActive(true);
    frame.Object().SetPosition(center);
    frame.SetSize(static_cast<i32>(size.x) + kFrameMargin, static_cast<i32>(size.y) + kFrameMargin);
}

} // namespace

COMPONENT(UI_DanceGuideWidget)

void UI_DanceGuideWidget::Start() { OnClick(*m_buttonDialog, {this, &UI_DanceGuideWidget::OnClickDialog}); }
void UI_DanceGuideWidget::SetActiveGreyBackground(bool isActive) { m_greyBackground->SetActive(isActive); }

// ---- The dialog

void UI_DanceGuideWidget::ShowDialog(
    std::string_view content, GuiderActionType actionType, const std::vector<TableText::RewardItem>& goods)
{
    m_isDialogUp = true;
    m_hasDialogArrived = false;
    m_actionDialog->SetOnShow(m_life([this] { m_hasDialogArrived = true; }));
    SlidePanelInAnew(*m_actionDialog);

    m_labelDialog->Object().SetActive(goods.empty());
    m_labelDialog->SetKey(content);
    if (m_labelDialogAndGoods) {
        m_labelDialogAndGoods->Object().SetActive(!goods.empty());
        m_labelDialogAndGoods->SetKey(content);
    }
    if (m_gridGoods)
        m_gridGoods->Show(goods);

    m_guider.Show(*m_textureGuider, GuiderPicture("coach", actionType));
    m_buttonDialog->SetActive(false);
    m_dialogDelay.End();
    m_dialogDelay.Run(AllowTaps());
}

Task<> UI_DanceGuideWidget::AllowTaps()
{
    co_await Seconds(0.4);
    if (m_buttonDialog)
        m_buttonDialog->SetActive(m_isDialogUp);
}

void UI_DanceGuideWidget::HideDialog()
{
    m_buttonDialog->SetActive(false);
    if (std::exchange(m_isDialogUp, false))
        m_actionDialog->Hide();
}

void UI_DanceGuideWidget::OnClickDialog()
{
    if (!m_hasDialogArrived)
        return;
    HideDialog();
    OnClickDialogEvent();
}

// ---- Pointing

void UI_DanceGuideWidget::ShowFinger(FingerType fingerType, SceneObject& target, bool useFrame1)
{
    SceneObject& finger = m_fingers[static_cast<i32>(fingerType)];
    UISprite& frame = useFrame1 ? *m_frameOfTarget1 : *m_frameOfTarget2;
    PlaceFrame(frame, target);
    finger.SetActive(true);
    finger.SetPosition(frame.Object().Position());
    Highlight(&target);
}

void UI_DanceGuideWidget::ShowTextAndFinger(
    FingerType fingerType, SceneObject& target, std::string_view content, ContentPos contentPos, bool useFrame1)
{
    ShowFinger(fingerType, target, useFrame1);
    const UISprite& frame = useFrame1 ? *m_frameOfTarget1 : *m_frameOfTarget2;
    const Vec2 frameHalf = Vec2(frame.m_width, frame.m_height) / 2.0f;
    const Vec2 hintHalf = Vec2(m_spriteNearButton->m_width, m_spriteNearButton->m_height) / 2.0f;
    const Vec2 apart = frameHalf + hintHalf;
    const float flush = frameHalf.y - hintHalf.y;
    const std::array<std::pair<Vec2, i32>, 6> offsetsAndTriangles = {{{{0, apart.y}, 1}, {{0, -apart.y}, 0}, {{-apart.x, 0}, 3},
        {{apart.x, 0}, 2}, {{-apart.x, flush}, 3}, {{apart.x, flush}, 2}}};
    if (contentPos > ContentPos::TopRight)
        throw std::logic_error(Format("Unknown content pos: {0}", NameOf(contentPos)));
    const auto [offset, triangle] = offsetsAndTriangles.at(static_cast<std::size_t>(contentPos));

    // A hint at the screen's edge moves inwards, and its triangle stays at the target.
    Vec3 place = frame.Object().LocalPosition() + Vec3(offset, 0);
    const float reach = std::max(static_cast<float>(Object().Need<UIWidget>().m_width) / 2 - hintHalf.x - 8, 0.0f);
    const float wantedX = std::exchange(place.x, std::clamp(place.x, -reach, reach));
    m_spriteNearButton->Object().SetActive(true);
    m_spriteNearButton->Object().SetLocalPosition(place);
    m_labelNearButton->SetKey(content);
    for (i32 index = 0; index < m_triangles.size(); ++index)
        m_triangles[index].SetActive(index == triangle);
    if (SceneObject& pointer = m_triangles[triangle]; offset.x == 0)
        pointer.SetLocalPosition({wantedX - place.x, pointer.LocalPosition().y, 0});
}

void UI_DanceGuideWidget::HideFinger()
{
    for (const Ref<SceneObject>& finger : m_fingers)
        finger->SetActive(false);
    m_frameOfTarget1->Object().SetActive(false);
    HideFrame2();
    Highlight(nullptr);
}

void UI_DanceGuideWidget::HideTextAndFinger()
{
    HideFinger();
    m_spriteNearButton->Object().SetActive(false);
}

void UI_DanceGuideWidget::ShowFrame2(const SceneObject& target) { PlaceFrame(*m_frameOfTarget2, target); }
void UI_DanceGuideWidget::HideFrame2() { m_frameOfTarget2->Object().SetActive(false); }

void UI_DanceGuideWidget::Highlight(SceneObject* target)
{
    OffsetDepth(m_target.Get(), -kAboveBackdrop);
    m_target = target;
    OffsetDepth(target, kAboveBackdrop);
}

/* static */ void UI_DanceGuideWidget::OffsetDepth(SceneObject* object, i32 offset)
{
    if (object)
        for (UIWidget* widget : object->AllBelow<UIWidget>(Inactive::Include))
            widget->SetDepth(widget->m_depth + offset);
}

} // namespace Modules::UI
