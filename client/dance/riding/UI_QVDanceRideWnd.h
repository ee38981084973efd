#pragma once
#include "client/assets/AssetItems.h"
#include "client/dance/riding/RidingEvents.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

class AutoHideEffect;

/// The controls of the riding race: the two hit buttons, the camera, the boost and the place of the ring. It also shows
/// the effects of hits and the show-time bar. It speaks with the race only through events.
class UI_QVDanceRideWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_panel);
    WIDGET(SceneObject, m_btnLeft);
    WIDGET(SceneObject, m_btnRight);
    WIDGET(SceneObject, m_litLeft);
    WIDGET(SceneObject, m_litRight);
    WIDGET(SceneObject, m_btnCamera);
    WIDGET(UISlider, m_barShowTime);
    WIDGET(UILabel, m_labelShowTime);
    WIDGET(UISlider, m_sliderCircleOffset);
    WIDGET(SceneObject, m_btnBombGas);
    WIDGET(UILabel, m_labelBombGas);

public:
    using EffectType = RideEffectType;

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void Update() override;

private:
    void BindHitButton(SceneObject& button, SceneObject& light, Quovella::RidingClickType down, Quovella::RidingClickType up);
    void AddEffect(EffectType type);
    void ShowEffect(EffectType type, Vec3 screenPos, float duration, bool createNew);
    void OnShowTimeBegin(float duration);
    void OnPlayerResetBombGas(i32 count);

    std::map<EffectType, Own<EffectAssetItem>> m_dicAssetEffect;
    std::map<EffectType, std::vector<Ref<AutoHideEffect>>> m_dicEffectObjs;
    float m_showTimeDuration = 0;
    double m_showTimeEnd = 0; // in real seconds, like the song's
};

} // namespace Modules::UI
