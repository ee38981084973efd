#pragma once
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The way into the duel with the witch: an announcement, a warning, and a white flash over the change to the stage.
class UI_SpiritChallengeWitchWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, txRoot);
    WIDGET(SceneObject, warningRoot);
    WIDGET(TweenAlpha, taWhite);

public:
    bool IsHide3DScene() const override { return false; } // The witch appears behind it.
    void OnShowWnd(const UIWndData& wndData) override;
    Task<> PlayAnimation(); // Until the announcement is over.
    void PlayWhiteAnim();
};

} // namespace Modules::UI
