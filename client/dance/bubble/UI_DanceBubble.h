#pragma once
#include "client/dance/notes/ChallengeEffect.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/motion/Curve.h"

namespace Modules::UI {

/// The overlay of the bubble mode. The bubbles themselves lie in the dance window.
class UI_DanceBubble : public QVNormalWnd {
    WIDGET(SceneObject, effectsRoot);
    WIDGET(SceneObject, targetUI); // What a spirit's ordeal asks for.

public:
    Curve ballBounceCurve;
    SETTINGS(ballBounceCurve)

    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void OnShowUltimateChallengeEffect();

private:
    Dance::ChallengeEffect m_challenge;
};

} // namespace Modules::UI
