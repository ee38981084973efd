#pragma once
#include "client/core/Core.h"
#include "client/ui/message/CountedWait.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// A wait mask that ends by itself. Only scripts use it; they make the window in Create.
class UI_QVUnforceMsgwaitWnd : public Component {
    WIDGET(SceneObject, m_root);
    WIDGET(SceneObject, m_points);

public:
    static constexpr float AutoBreakTime = 20;
    static constexpr float ActiveRootDelayTime = 5;

    static bool IsShowing();
    static void Create();
    static void Show(); // counted: each wants its Hide
    static void Hide();
    static void Clear();

    void ShowOne();
    void HideOne();
    void ClearCount();
    void SetIsBlock(bool value);
    void SetIsShowPoints(bool value);

    void Awake() override;
    void Update() override;

private:
    CountedWait m_wait{ActiveRootDelayTime, AutoBreakTime};
};

} // namespace Modules::UI
