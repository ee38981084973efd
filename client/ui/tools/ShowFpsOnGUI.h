#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"

/// Shows how many frames a second there are, in the top left corner.
class ShowFpsOnGUI : public Component {
public:
    float fpsMeasuringDelta = 2;
    int TargetFrame = 30;
    SETTINGS(fpsMeasuringDelta, TargetFrame)

    void Start() override;
    void Update() override;
    void OnDestroy() override;

private:
    Ref<UILabel> m_label;
    float m_timePassed = 0;
    int m_FrameCount = 0;
    float m_FPS = 0;
};
