/*
 * Supplies the script of the bubble lesson and gives the note verbs their meaning. For each bubble
 * the player reads a dialog, watches the ring close once and then plays the note while a hand
 * points at it. The end of the demonstration and the played note both arrive as CountAction, which
 * releases the Await row that follows each of them.
 */
#include "client/dance/lessons/UI_BubbleDanceGuideWnd.h"

#include "client/dance/lessons/GuideNotes.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/role/room/ClientRoom.h"

namespace Modules::UI {

WINDOW(UI_BubbleDanceGuideWnd, ui_dance_bubble_guide, ui_novice_guide)

std::string_view UI_BubbleDanceGuideWnd::Welcome() const
{
    return "欢迎来到泡泡教学，接下来我们便来学习这种简单好玩的游戏模式吧！";
}

std::vector<LessonStep> UI_BubbleDanceGuideWnd::Steps() const
{
    using enum LessonStep::Verb;
    using enum UI_DanceGuideWidget::FingerType;
    std::vector<LessonStep> steps;
    // The single bubble becomes eight rows: ShowNote, Say, Demonstrate, Await, Point, ArmNote,
    // Await and a delay of one second. The double bubble has nine, as it needs a second hand.
    const auto teach = [&](std::string_view note, std::string_view dialog, std::initializer_list<LessonStep> hands) {
        steps.insert(steps.end(), {{ShowNote, note}, {Say, {}, dialog}, {Demonstrate, note}, {Await}});
        steps.insert(steps.end(), hands);
        steps.insert(steps.end(), {{ArmNote, note}, {Await}, LessonStep::Delay(1)});
    };
    teach("m_noteSingle", "这是单键泡泡", {{Point, "m_noteSingle", "当节拍器与泡泡的外圈重合时，是最佳点击时间。"}});
    teach("m_noteDouble", "这是双键泡泡",
        {{Point, "m_note1", "当节拍器与泡泡外圈重合时，同时点击两个泡泡。", LeftClick}, {PointToo, "m_note2"}});
    teach("m_noteLong", "这是长按泡泡", {{Point, "m_noteLong", "当节拍器与泡泡外圈重合时按住泡泡。", RightPress}});
    teach("m_noteSlide", "这是滑键泡泡",
        {{Point, "m_noteSlide", "当节拍器与泡泡的外圈重合时，沿着箭头方向滑动", RightHandRightSlide,
            UI_DanceGuideWidget::ContentPos::Left}});
    return steps;
}

void UI_BubbleDanceGuideWnd::OnShowWnd(const UIWndData& wndData)
{
    LessonWnd::OnShowWnd(wndData);
    Messenger::AddListener(ClientRoom::str_NotifyEndDancing, {m_shown, this, &UI_BubbleDanceGuideWnd::NotifyEndDancing});
}

void UI_BubbleDanceGuideWnd::Perform(const LessonStep& step, SceneObject& target)
{
    // This is null for a target without a note. Such rows, and rows that merely point at a note,
    // go on to the shared verbs.
    GuideNote* note = target.Get<GuideNote>();
    if (step.m_verb == LessonStep::ShowNote) {
        // Touches stay off until ArmNote, so that the player cannot play the note during its
        // demonstration.
        target.Need<GuideNote>().SetButtonEnable(false);
        if (GuideSingleNote* single = target.Get<GuideSingleNote>())
            single->SetShowStar(false);
        note->Show();
    } else if (note && step.m_verb == LessonStep::Demonstrate) {
        note->PlayAnim(m_shown([this] { CountAction(); }));
    } else if (note && step.m_verb == LessonStep::ArmNote) {
        // A tap or a swipe reports through the one callback, a chord or a hold through the other.
        note->SetOnClickDone({m_shown, this, &UI_BubbleDanceGuideWnd::OnNotePlayed});
        note->SetOnHide({m_shown, this, &UI_BubbleDanceGuideWnd::OnNotePlayed});
        // The callbacks are set and the timer is stopped before touches are let in, so even an
        // immediate touch is judged as perfect and reported.
        note->WaitOnBeat();
        note->SetButtonEnable(true);
    } else {
        LessonWnd::Perform(step, target);
    }
}

void UI_BubbleDanceGuideWnd::OnNotePlayed()
{
    m_guideWidget->HideTextAndFinger();
    CountAction();
}

Task<> UI_BubbleDanceGuideWnd::ShowRewards()
{
    // The rewards come from the running guide, so the lesson ends without this dialog when there
    // is no guide or nothing to give.
    if (!NoviceGuide::IsRunning())
        co_return;
    const std::vector<TableText::RewardItem> rewards = NoviceGuide::Instance()->GetBubbleGuideRewards();
    if (rewards.empty())
        co_return;
    m_guideWidget->ShowDialog("完成练习，可以获得时装奖励哦：", GuiderActionType::Happy, rewards);
    co_await AwaitPlayer();
}

void UI_BubbleDanceGuideWnd::OnDanceEnd()
{
    LessonWnd::OnDanceEnd();
    SceneObject::Create("dance_end_obj", m_noteDouble->Parent());
}

void UI_BubbleDanceGuideWnd::NotifyEndDancing() { ShowClosingDialog(); }

} // namespace Modules::UI
