#include "client/dance/lessons/GuidTrackDanceNoteCtrl.h"
#include "client/dance/lessons/LessonWnd.h"
#include "client/dance/lessons/UI_DanceTrackGuide.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

/// Teaches the track mode. It watches the practice track, and shows a note's hint while the track waits at that note.
class UI_TrackDanceGuideWnd : public LessonWnd {
    std::string_view Welcome() const override { return "欢迎来到轨迹教学，接下来我们便来学习这种轻松有趣的游戏模式吧！"; }
    std::vector<LessonStep> Steps() const override;
    void Perform(const LessonStep& step, SceneObject& target) override;
    bool HasHappened(const LessonStep& step) const override;

    static GuidTrackDanceNoteCtrl* TrackCtrl();
};

WINDOW(UI_TrackDanceGuideWnd, ui_track_dance_guide, ui_novice_guide)

/* static */ GuidTrackDanceNoteCtrl* UI_TrackDanceGuideWnd::TrackCtrl()
{
    const auto* window = dynamic_cast<UI_DanceTrackGuide*>(UIManager::GetUIWnd(UIFlag::ui_dance_track_guide));
    return window ? window->TrackCtrl() : nullptr;
}

std::vector<LessonStep> UI_TrackDanceGuideWnd::Steps() const
{
    using enum LessonStep::Verb;
    using enum UI_DanceGuideWidget::FingerType;
    using enum NoviceGuideConfig::ContentPos;
    constexpr std::string_view left = "m_buttonLeft", right = "m_buttonRight";
    std::vector<LessonStep> steps = {{StartTrack}};
    // A hint stays until the track runs again and has reached the beat.
    const auto teach = [&](float beat, std::initializer_list<LessonStep> hands) {
        steps.push_back({AwaitPause});
        steps.insert(steps.end(), hands);
        steps.insert(steps.end(), {{.m_verb = AwaitBeat, .m_beat = beat}, {Unpoint}});
    };
    teach(0, {{Point, left, "当节拍器与蓝色音符重合时，点击屏幕左侧", LeftClick, TopRight}});
    teach(0, {{Point, right, "当节拍器与红色音符重合时，点击屏幕右侧", RightClick, TopLeft}});
    teach(0, {{Point, left, "当节拍器与黄色音符重合时，同时点击屏幕左、右两侧", LeftClick, TopRight}, {PointToo, right}});
    teach(0, {{Point, left, "当节拍器与绿色音符重合时，在屏幕的任意位置，沿着箭头方向滑动", LeftHandUpSlide, TopRight}});
    teach(18, {{Point, left, "当节拍器与蓝色音符的头部重合时，按住屏幕左侧", LeftPress, TopRight}});
    teach(24, {{Point, right, "当节拍器与红色音符的头部重合时，按住屏幕右侧", RightPress, TopLeft}});
    teach(30, {{Point, left, "当节拍器与黄色音符的头部重合时，同时按住屏幕左、右两侧", LeftPress, TopRight},
                  {PointToo, right, {}, RightPress}});
    steps.insert(steps.end(), {{.m_verb = AwaitBeat, .m_beat = 36}, {CloseTrack}});
    return steps;
}

void UI_TrackDanceGuideWnd::Perform(const LessonStep& step, SceneObject& target)
{
    if (step.m_verb == LessonStep::CloseTrack)
        UIManager::HideUIWnd(UIFlag::ui_dance_track_guide);
    else if (step.m_verb != LessonStep::StartTrack)
        LessonWnd::Perform(step, target);
    else if (GuidTrackDanceNoteCtrl* track = TrackCtrl())
        track->SetPlaying(true);
}

bool UI_TrackDanceGuideWnd::HasHappened(const LessonStep& step) const
{
    const GuidTrackDanceNoteCtrl* track = TrackCtrl();
    if (!track) // Its window failed to load, so there is nothing to wait for.
        return true;
    if (step.m_verb == LessonStep::AwaitPause)
        return !track->IsPlaying();
    return track->IsPlaying() && track->CurrentBeatIndex() >= step.m_beat;
}

} // namespace Modules::UI
