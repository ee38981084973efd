/*
 * Plays a lesson as one coroutine that walks through the rows a derived window supplies, waiting
 * for time, for the player or for a track, and otherwise acting on an object of the window. Input
 * reaches the coroutine through two counters: callbacks raise m_index, and a wait uses up one
 * action by raising m_usedActions. The coroutine and the listener for the end of the dance are
 * bound to m_shown. StartGuide must reset the counters before the coroutine starts.
 */
#include "client/dance/lessons/LessonWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/lessons/DanceGuide.h"
#include "client/dance/lessons/LessonEvents.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void CloseWithRound(UIWndBase& window)
{
    // Without a round nothing is registered, and the window then has to be closed by other means.
    if (Dance::ICoreGame* round = AppInterface::GetDanceModule().DanceLogic())
        round->GetLife().AtEnd([lesson = Ref<UIWndBase>(&window)] {
            // The window may be gone before the round ends, so the reference is tested first.
            if (lesson)
                lesson->Close();
        });
}

void OfferToLeave(SceneObject& button, Lifetime& shown)
{
    // The click and the confirmation are both wrapped in the same lifetime. It is captured by
    // reference, so it must outlive the handler.
    OnClick(button, shown([&shown] {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("Leave the lesson?|要退出教学吗？"), shown([] { AppInterface::GetDanceModule().FinishDance(); }));
    }));
}

void LessonWnd::InitWndOnStart()
{
    QVNormalWnd::InitWndOnStart();
    m_guideWidget->OnClickDialogEvent = {this, &LessonWnd::OnClickDialog};
}

void LessonWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    Messenger::AddListener(MessengerEventDef::NoviceGuide_EndDance, {m_shown, this, &LessonWnd::OnDanceEnd});
    OfferToLeave(*m_btnLeave, m_shown);
    CloseWithRound(*this);
    StartGuide();
}

void LessonWnd::StartGuide()
{
    // Equal counters mean that no action is pending, so both are reset together.
    m_index = m_usedActions = 0;
    m_danceEnd = false;
    m_shown.Run(GuideEtor());
}

Task<> LessonWnd::GuideEtor()
{
    co_await Seconds(1.5);
    m_guideWidget->SetActiveGreyBackground(true);
    co_await Say(Welcome(), GuiderActionType::MaiMeng);
    co_await Seconds(1);

    // The rows hold string views and are read across many frames, so the texts that Steps returns
    // must outlive the lesson, as literals do.
    const std::vector<LessonStep> steps = Steps();
    for (const LessonStep& step : steps) {
        // The waiting verbs are handled here because Perform cannot suspend. For the others an
        // empty target stands for the window itself, and an unknown name costs only its own row.
        if (step.m_verb == LessonStep::Wait)
            co_await Seconds(step.m_seconds);
        else if (step.m_verb == LessonStep::Await)
            co_await AwaitPlayer();
        else if (step.m_verb == LessonStep::AwaitPause || step.m_verb == LessonStep::AwaitBeat)
            while (!HasHappened(step))
                co_await NextFrame();
        else if (step.m_verb == LessonStep::Say)
            co_await Say(step.m_text, GuiderActionType::ComeOn);
        else if (SceneObject* target = step.m_target.empty() ? &Object() : Object().FindBelow(step.m_target))
            Perform(step, *target);
        else
            Log::Error("the lesson's window has no object {0}, so its step is left out", step.m_target);
    }

    m_guideWidget->HideTextAndFinger();
    co_await Say("太棒了，你已经完全学会了，现在开始练习吧", GuiderActionType::Happy);
    co_await ShowRewards();
    m_guideWidget->SetActiveGreyBackground(false);
    if (!dynamic_cast<Dance::DanceGuide*>(AppInterface::GetDanceModule().DanceLogic())) // The song that follows has a way out.
        m_btnLeave->SetActive(false);
    Messenger::Broadcast(ClientRoom::str_EndGuideDance_New);
    Messenger::Broadcast(MessengerEventDef::NoviceGuide_BeginCountDown);
}

void LessonWnd::Perform(const LessonStep& step, SceneObject& target)
{
    using UIAnimation::Actions::ActionRunner;
    switch (step.m_verb) {
    case LessonStep::Point: return m_guideWidget->ShowTextAndFinger(step.m_finger, target, step.m_text, step.m_side, true);
    case LessonStep::PointToo: return m_guideWidget->ShowFinger(step.m_finger, target, false);
    case LessonStep::Frame: return m_guideWidget->ShowFrame2(target);
    case LessonStep::Unpoint: return m_guideWidget->HideTextAndFinger();
    case LessonStep::Show: return target.SetActive(true);
    case LessonStep::Hide: return target.SetActive(false);
    case LessonStep::Run: target.Need<ActionRunner>().Run(); return;
    case LessonStep::Pause: return target.Need<ActionRunner>().Pause();
    case LessonStep::Brighten: return m_guideWidget->SetActiveGreyBackground(false);
    // The verbs that each window defines for itself end up here unless an override of Perform
    // catches them first.
    default: return Log::Error("this lesson does not know the step {0}", static_cast<i32>(step.m_verb));
    }
}

Task<> LessonWnd::ShowRewards() { co_return; }

Task<> LessonWnd::AwaitPlayer()
{
    // With m_index at 3 and m_usedActions at 2 the loop is skipped and both stand at 3, so the
    // next wait needs a new action.
    while (m_index == m_usedActions)
        co_await NextFrame();
    ++m_usedActions;
}

Task<> LessonWnd::Say(std::string_view text, GuiderActionType action)
{
    m_guideWidget->ShowDialog(text, action);
    co_await AwaitPlayer();
    m_guideWidget->HideDialog(); // An early action passes the dialog, which must not stay over the keys then.
}

void LessonWnd::OnDanceEnd()
{
    // The flag turns the next tap on the dialog into the end of the round.
    m_danceEnd = true;
    ShowClosingDialog();
}

void LessonWnd::ShowClosingDialog() { m_guideWidget->ShowDialog("真棒！顺利出师。", GuiderActionType::Surprise); }

void LessonWnd::OnClickDialog()
{
    CountAction();
    if (m_danceEnd)
        AppInterface::GetDanceModule().FinishDance();
}

} // namespace Modules::UI
