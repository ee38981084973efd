#pragma once
#include "client/core/Core.h"
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/animation/TransformTweens.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The banner of the administrators' notices. It opens for the first one, lets one after the other pass, and closes.
/// While the chat window is open, it stands beside the lines there.
class UI_MarqueeWnd : public Component {
    WIDGET(UIPanel, root);
    WIDGET(TweenHeight, thSpBG); // of the background: opens and closes the banner
    WIDGET(UIPanel, panel); // the text passes through its clip region
    WIDGET(UILabel, lblContent); // rests with its beginning at the region's right end
    WIDGET(UIAnimation::Actions::ActionRunner, aRunner);
    WIDGET(UIAnimation::Tween::TweenTransformMoveTo, tweenMoveTo);

public:
    float oneSecondMovePixel = 100;
    Vec3 m_besideChat{0}; // from its usual place
    SETTINGS(oneSecondMovePixel, m_besideChat)

    void Awake() override;
    void Update() override;

private:
    void OnMargueeInfo();
    void OnIsOpenMarqueeUI(bool isOpen);
    void OnCleanMarqueeUI();
    void DisplayNext();
    void Close();
    void HideRoot();

    bool m_isDisplaying = false; // open or opening
    Vec3 m_usualPlace{0};
};

} // namespace Modules::UI
