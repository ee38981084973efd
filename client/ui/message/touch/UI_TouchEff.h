#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Common {
class EffectAssetItem;
}

namespace Modules::UI {

/// The spark wherever the screen is tapped.
class UI_TouchEff : public Component {
public:
    static UI_TouchEff* Ins(); // null before the message windows are there

    void HideTouchEff(); // before the screen is captured

    UI_TouchEff();
    ~UI_TouchEff() override;
    void Awake() override;

private:
    void OnLoaded();
    void OnClickAnywhere();

    Own<EffectAssetItem> m_touchAsset;
    Ref<SceneObject> m_touchObj; // hidden between the taps
};

} // namespace Modules::UI
