/*
 * Shows a tour page by page, with a text box that slides in and a frame and highlight around the
 * widget it speaks of. Create passes the pages through UIManager to OnShowWnd, and OnReadShow
 * shows the first. A tap raises m_Index and calls StartStepDelay again, which closes the window
 * once the pages run out. Update keeps the frame on m_target while there is one.
 */
#include "client/guide/novice/UI_OptionalNoviceGuideWnd.h"

#include "client/config/TableText.h"
#include "client/config/progress/CalendarTables.h"
#include "client/guide/novice/GuideTargets.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace {
// The slide time is also how long ClickClose waits before it closes the window.
constexpr float kPageSlideSeconds = 0.25f, kPageStartY = -60;
constexpr int kPageFramePadding = 20, kPageTextMargin = 24;
} // namespace

namespace Modules::UI {

WINDOW(UI_OptionalNoviceGuideWnd, ui_optional_novice_guide, ui_novice_guide)

/* static */ void UI_OptionalNoviceGuideWnd::Create(Pages data)
{
    if (!data.empty())
        UIManager::Open(UIFlag::ui_optional_novice_guide, {.data = std::move(data)});
}

void UI_OptionalNoviceGuideWnd::InitWndOnAwake()
{
    OnClick(*m_buttonFullScreen, {this, &UI_OptionalNoviceGuideWnd::OnClickFullScreenButton});
    OnClick(*m_BtnClose, {this, &UI_OptionalNoviceGuideWnd::ClickClose});
}

void UI_OptionalNoviceGuideWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const Pages* pages = wndData.Get<Pages>())
        m_currentStep = *pages;
    // Each showing starts at the first page.
    m_Index = 0;
}

void UI_OptionalNoviceGuideWnd::OnReadShow() { StartStepDelay(); }

void UI_OptionalNoviceGuideWnd::StartStepDelay()
{
    // Covers an empty list as well as the tap after the last page. A tap while the window slides
    // out takes the index past the size, hence the >=.
    if (m_Index >= m_currentStep.size())
        return ClickClose();
    const Item_t_novice_guide_premium& page = *m_currentStep[m_Index];
    TableText::Parse3DPos(page.f_TextPos, m_TextPos);
    // With fewer than two numbers the box keeps its present size. A size of 400 by 200 leaves 352
    // by 176 for the text.
    if (const std::vector<int> size = ReadNumbers<int>(page.f_TextSize, ","); size.size() >= 2) {
        m_TextBg->SetSize(size[0], size[1]);
        m_labelContent->SetSize(size[0] - 2 * kPageTextMargin, size[1] - kPageTextMargin);
    }
    m_labelContent->SetText(page.f_Content());
    // Only the height changes during the slide. ClickClose uses the same x to slide the box back.
    m_objDialog->SetLocalPosition({m_TextPos.x, kPageStartY, 0});
    TweenPosition::Begin(*m_objDialog, kPageSlideSeconds, m_TextPos);
    ShowFingerInUI(page);
}

// A page frames something only when f_HightLight is 1 and the target has a UIWidget. Otherwise the
// frame goes off and the highlight gets a zero size.
void UI_OptionalNoviceGuideWnd::ShowFingerInUI(const Item_t_novice_guide_premium& page)
{
    const SceneObject* target = page.f_HightLight == 1 ? FindGuideTarget(page.f_TargetUI) : nullptr;
    if (page.f_HightLight == 1 && !target)
        Log::Error("!targetUIObj： {0}", std::string_view(page.f_TargetUI));
    m_target = target ? target->Get<UIWidget>() : nullptr;
    m_frameOfTarget->Object().SetActive(bool(m_target));
    if (m_target)
        FollowTarget();
    else
        HighlightBackground(*m_textureBackground, Vec2(0), Vec2(0));
}

// Needs m_target, which both callers test. A widget of 100 by 40 gets a frame of 120 by 60, and
// the highlight reads its size back from the frame so that the two match.
void UI_OptionalNoviceGuideWnd::FollowTarget()
{
    const Vec2 place(Object().ToLocal(m_target->Object().Position()));
    m_frameOfTarget->Object().SetLocalPosition(Vec3(place, 0));
    m_frameOfTarget->SetSize(m_target->m_width + kPageFramePadding, m_target->m_height + kPageFramePadding);
    HighlightBackground(*m_textureBackground, place, Vec2(m_frameOfTarget->m_width, m_frameOfTarget->m_height));
}

void UI_OptionalNoviceGuideWnd::Update()
{
    if (m_target)
        FollowTarget();
}

void UI_OptionalNoviceGuideWnd::OnClickFullScreenButton()
{
    ++m_Index;
    StartStepDelay();
}

void UI_OptionalNoviceGuideWnd::ClickClose()
{
    // A tap during the slide then finds no further page to show.
    m_Index = m_currentStep.size();
    // Cleared first, or Update would bring the highlight back while the box slides out.
    m_target = nullptr;
    m_frameOfTarget->Object().SetActive(false);
    HighlightBackground(*m_textureBackground, Vec2(0), Vec2(0));
    TweenPosition::Begin(*m_objDialog, kPageSlideSeconds, {m_TextPos.x, kPageStartY, 0});
    After(kPageSlideSeconds, {m_shown, this, &UI_OptionalNoviceGuideWnd::Close});
}

} // namespace Modules::UI
