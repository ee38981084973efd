#pragma once
#include "client/dance/lanes/UI_VOSTatget.h"
#include "client/dance/notes/ChallengeEffect.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/motion/Curve.h"

namespace Modules::UI {

/// The window of the lane mode.
class UI_DanceVOS : public UIWndBase {
    WIDGET(UI_VOSTatget, target);
    WIDGET(SceneObject, m_effectRoot);

public:
    Curve m_Curve; // The critical balls bounce by it.
    SETTINGS(m_Curve)

    UI_VOSTatget& GetTarget() const;

    void SetWndFlag() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void OnShowUltimateChallengeEffect();

private:
    Dance::ChallengeEffect m_challenge;
};

} // namespace Modules::UI
