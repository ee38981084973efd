#pragma once
#include "client/ui/animation/ActionRunner.h"

/// A panel that one animation brings in and another one takes out.
class BackAndForthWindow : public Component {
    WIDGET(UIAnimation::Actions::ActionRunner, m_showAnim);
    WIDGET(UIAnimation::Actions::ActionRunner, m_hideAnim);

public:
    bool m_showOnEnable = true;
    bool m_stopOnDisable = true;
    SETTINGS(m_showOnEnable, m_stopOnDisable)

    void SetOnShow(Callback<> onShow) { m_onShow = std::move(onShow); } // it is in
    void SetOnHide(Callback<> onHide) { m_onHide = std::move(onHide); } // it is out

    void Show(); // both begin with the next frame
    void Hide();

    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    void OnShown() { m_onShow(); }
    void OnHidden() { m_onHide(); }

    Ref<UIAnimation::Actions::ActionRunner> m_animToPlay; // waits until its object is active
    Callback<> m_onShow, m_onHide;
};
