#pragma once
#include "client/assets/AssetItems.h"
#include "client/core/Core.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The note of the beat-offset page. It bursts when its circle has closed. It makes no sound of its own, which would reach the
/// player as late as the metronome and so always seem to be right.
class UI_SingleNote_Adjust : public Component {
    WIDGET(TweenScale, tweenScale_circle);

public:
    void Play(float seconds);

    void Awake() override;

private:
    void OnTweenFinished();

    EffectSlot m_boom;
};

/// The page on which the player moves the beat offset until the note bursts on the beat that he hears, or taps to that beat.
class UISettingCtrl_Adjust : public Component {
    WIDGET(UIButton, btnSub);
    WIDGET(UIButton, btnAdd);
    WIDGET(UILabel, lblValue);
    WIDGET(UISlider, sliderBar);
    WIDGET(SceneObject, noteTrans);
    WIDGET(SceneObject, m_tapArea);
    WIDGET(AudioSource, audioSource);

public:
    /// Mutes the music and starts the metronome. Both last until the page is hidden.
    void OnShow();

    void Awake() override;
    void OnDisable() override;

private:
    void RefreshValue();
    void Store(i32 milliseconds);
    void OnPressBeat(SceneObject* area, bool isDown);
    void OnClickSubOneValue();
    void OnClickAddOneValue();
    void SliderOnChange();
    void SliderOnDragFinished();
    void OnNoteLoaded();
    Task<> RepeatPlayBeat();

    i32 m_currentValue = 0;
    double m_metronomeBegan = 0; // It is on the sound device's clock.
    std::vector<i32> m_taps; // These are the latest ones, in milliseconds after the accented beat.
    bool m_isShow = false;
    Shared<const SoundClip> m_clipBeat;
    Own<WidgetAssetItem> m_asset;
    Ref<UI_SingleNote_Adjust> m_noteAdjust;
};

} // namespace Modules::UI
