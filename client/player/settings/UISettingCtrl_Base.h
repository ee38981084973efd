/*
 * Declares a settings page: its widgets, the two start-up methods it overrides, and private
 * handlers for a check box, the two update buttons, the quit button and a finish step. Sliders,
 * Add and Reduce buttons and labels come in threes, numbered alike from 1 to 3.
 */
#pragma once
#include "client/core/Core.h"
#include "client/ui/widgets/UICheckBox.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The page of the basic settings. Every change is stored at once.
class UISettingCtrl_Base : public Component {
    WIDGET(UISlider, m_BGMSlider);
    WIDGET(UISlider, m_SoundUISlider);
    WIDGET(UISlider, m_SoundEffectSlider);
    WIDGET(UIButton, m_Button_Add_1);
    WIDGET(UIButton, m_Button_Add_2);
    WIDGET(UIButton, m_Button_Add_3);
    WIDGET(UIButton, m_Button_Reduce_1);
    WIDGET(UIButton, m_Button_Reduce_2);
    WIDGET(UIButton, m_Button_Reduce_3);
    WIDGET(UILabel, m_Label_1);
    WIDGET(UILabel, m_Label_2);
    WIDGET(UILabel, m_Label_3);
    WIDGETS(UIToggle, toggle, 4); // The levels of quality.
    WIDGET(UIToggle, toggleA1);
    WIDGET(UIToggle, toggleA2);
    WIDGET(UIToggle, toggleA3);
    WIDGET(UIToggle, toggleA4);
    WIDGET(UIToggle, toggleO1);
    WIDGET(UIToggle, toggleO2);
    WIDGET(UIToggle, toggleO3);
    // A UICheckBox, unlike the toggles around it. OnToggleO4Change therefore receives a UICheckBox
    // pointer.
    WIDGET(UICheckBox, toggleO4);
    WIDGET(UIToggle, toggleO5);
    WIDGET(UIButton, m_btnUpdateBundle);
    WIDGET(UIButton, m_btnTips4UpdateBundle);
    WIDGET(UIButton, m_BtnQuitGame);

public:
    void Awake() override;
    void Start() override;

private:
    void OnToggleO4Change(UICheckBox* checkBox);
    void OnClickTipsUpdateBundle();
    void OnClickUpdateBundle();
    void OnFinished();
    void OnClickQuitGame();

    // Empty until the first switch, so no special time value has to stand for "not yet".
    std::optional<double> m_clickTime; // When the VIP badge was last switched.
};

} // namespace Modules::UI
