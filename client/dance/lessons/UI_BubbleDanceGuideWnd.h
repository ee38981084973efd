#pragma once
#include "client/dance/lessons/LessonWnd.h"

namespace Modules::UI {

/// Teaches the four kinds of bubble. Each is shown once and then waits for the player.
class UI_BubbleDanceGuideWnd : public LessonWnd {
    WIDGET(SceneObject, m_noteDouble);

public:
    void OnShowWnd(const UIWndData& wndData) override;

private:
    std::string_view Welcome() const override;
    std::vector<LessonStep> Steps() const override;
    void Perform(const LessonStep& step, SceneObject& target) override;
    Task<> ShowRewards() override;
    void OnDanceEnd() override;
    void NotifyEndDancing();
    void OnNotePlayed();
};

} // namespace Modules::UI
