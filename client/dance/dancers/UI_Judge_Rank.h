#pragma once
#include "client/dance/charts/JudgeWindows.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// A judge word of a note pool. It reports once when its time is over, and starts anew whenever it is enabled.
class UI_Judge_Rank : public Component {
public:
    float life = 0.3f; // seconds
    eNoteJudgeLevel Rank{};
    Callback<UI_Judge_Rank&> finishCallback;

    void OnEnable() override;
    void Update() override;

private:
    double m_startTime = 0;
    bool m_isNotify = false;
};

} // namespace Modules::UI
