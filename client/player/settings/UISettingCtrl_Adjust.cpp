/*
 * Lets the player tune the beat offset by buttons, slider or taps while a metronome plays and a
 * note bursts in time with it. OnShow loads the note, OnNoteLoaded starts the metronome, and
 * RepeatPlayBeat then times one circle after another by the sound device's clock. All inputs
 * change m_currentValue, which the running loop reads afresh, so the next burst moves at once.
 * OnDisable undoes all this, and a later OnShow starts anew.
 */
#include "client/player/settings/UISettingCtrl_Adjust.h"

#include "client/assets/EffectNameDefine.h"
#include "client/core/UIFlag.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace {

constexpr float kOffsetSpan = ClientSetting::MaxOffsetTime - ClientSetting::MinOffsetTime;
constexpr double kMetronomeBeats = 8, kBeatsPerNote = 4, leadNoteBeat = 1.5;
constexpr std::size_t kTapsHeeded = 5;

void MuteMusicForMetronome(bool isMuted)
{
    if (const Ref<AudioSource> music = AudioManager::GetAudioSource(eAudioChannel::BGM))
        music->SetMuted(isMuted);
}

} // namespace

namespace Modules::UI {

COMPONENT(UI_SingleNote_Adjust)
COMPONENT(UISettingCtrl_Adjust)

void UI_SingleNote_Adjust::Awake()
{
    tweenScale_circle->m_onFinished.Set({this, &UI_SingleNote_Adjust::OnTweenFinished});
    // Shows the effect once and hides it at once, so that it is already set up when the circle
    // closes and Restart is called.
    m_boom.Show(EffectAssetHelp::Subfolder_UI_Dance, EffectNameDefine::UI_BubbleNote_Boom_Common, Object());
    m_boom.Hide();
}

void UI_SingleNote_Adjust::Play(float seconds)
{
    tweenScale_circle->m_duration = seconds;
    tweenScale_circle->ResetToBeginning();
    tweenScale_circle->PlayForward();
}

void UI_SingleNote_Adjust::OnTweenFinished() { m_boom.Restart(); }

void UISettingCtrl_Adjust::Awake()
{
    btnSub->OnClick({this, &UISettingCtrl_Adjust::OnClickSubOneValue});
    btnAdd->OnClick({this, &UISettingCtrl_Adjust::OnClickAddOneValue});
    sliderBar->m_onChange.Set({this, &UISettingCtrl_Adjust::SliderOnChange});
    sliderBar->m_onDragFinished.Add({this, &UISettingCtrl_Adjust::SliderOnDragFinished});
    AudioManager::Follow(*audioSource, eAudioChannel::BGM);
    UIEventListener::Get(*m_tapArea).m_onPress.Set({this, &UISettingCtrl_Adjust::OnPressBeat});
}

void UISettingCtrl_Adjust::OnShow()
{
    m_isShow = true;
    MuteMusicForMetronome(true);
    m_currentValue = ClientSetting::Singleton().BubbleOffsetTime();
    RefreshValue();
    if (!m_clipBeat)
        m_clipBeat = Assets::Builtin<SoundClip>("Music/metronome");
    // Choosing the tab again while the note is loaded or loading must not start a second one. A
    // clip of length 0 would give marks that never advance, and the beat loop would spin without
    // ever waiting for a frame.
    if (m_asset || !m_clipBeat || m_clipBeat->Length() <= 0)
        return;
    m_asset = New<WidgetAssetItem>(UIFlag::ui_dance_bubble, "ui_single_note_adjust");
    m_asset->Load({this, &UISettingCtrl_Adjust::OnNoteLoaded});
}

void UISettingCtrl_Adjust::OnDisable()
{
    // The page can be disabled without ever having been shown, and then the music was not muted
    // here.
    if (std::exchange(m_isShow, false))
        MuteMusicForMetronome(false);
    // The note goes before the asset it was made from is released.
    if (m_noteAdjust)
        engine::Destroy(&m_noteAdjust->Object());
    m_asset.reset();
    m_taps.clear();
    audioSource->SetClip(nullptr);
    m_clipBeat = nullptr;
}

void UISettingCtrl_Adjust::OnNoteLoaded()
{
    // If loading failed, no metronome starts, and m_noteAdjust stays null, which makes OnPressBeat
    // ignore taps.
    if (!m_asset->Prefab())
        return;
    m_noteAdjust = &m_asset->Instantiate(*noteTrans).Need<UI_SingleNote_Adjust>();
    audioSource->SetClip(m_clipBeat);
    ActiveLife().Run(RepeatPlayBeat());
}

// Each circle is timed from the metronome's start, so the rounding of waits to frames does not add up.
Task<> UISettingCtrl_Adjust::RepeatPlayBeat()
{
    // A clip of 4 s gives beats of 0.5 s. The first mark is then at 2 s, and with an offset of 100
    // ms the note bursts 2.1 s after the start. Its circle begins to close 0.75 s earlier, at
    // about 1.35 s.
    const double oneBeatTime = m_clipBeat->Length() / kMetronomeBeats;
    // Starting one buffer ahead names a moment that the device has yet to play.
    m_metronomeBegan = SoundDevice::Time() + SoundDevice::BufferLength();
    audioSource->PlayAt(m_metronomeBegan);
    for (double mark = kBeatsPerNote * oneBeatTime;; mark += kBeatsPerNote * oneBeatTime) {
        const auto timeToHit = [&] { return m_metronomeBegan + mark + m_currentValue / 1000.0 - SoundDevice::Time(); };
        while (timeToHit() > leadNoteBeat * oneBeatTime)
            co_await NextFrame();
        // After a long stall the mark may have passed. It is skipped without waiting, and the loop
        // moves on to the next one.
        if (timeToHit() > 0)
            m_noteAdjust->Play(static_cast<float>(timeToHit()));
    }
}

void UISettingCtrl_Adjust::RefreshValue()
{
    lblValue->SetText(std::to_string(m_currentValue));
    sliderBar->Set(static_cast<float>(m_currentValue - ClientSetting::MinOffsetTime) / kOffsetSpan, false);
}

void UISettingCtrl_Adjust::Store(i32 milliseconds)
{
    ClientSetting& setting = ClientSetting::Singleton();
    setting.SetBubbleOffsetTime(milliseconds);
    // Reads the value back, so the page shows what the setting really holds.
    m_currentValue = setting.BubbleOffsetTime();
    RefreshValue();
}

void UISettingCtrl_Adjust::OnClickSubOneValue()
{
    // Steps from the stored value, as m_currentValue can differ from it during a drag.
    Store(ClientSetting::Singleton().BubbleOffsetTime() - ClientSetting::OffsetTimeStep);
}
void UISettingCtrl_Adjust::OnClickAddOneValue()
{
    Store(ClientSetting::Singleton().BubbleOffsetTime() + ClientSetting::OffsetTimeStep);
}

// Whoever taps to the accented beat tells how late he hears it. The middle one of the latest taps forgives a slip.
void UISettingCtrl_Adjust::OnPressBeat([[maybe_unused]] SceneObject* area, bool isDown)
{
    if (!isDown || !m_noteAdjust)
        return;
    const double pressed = SoundDevice::Time() - Clock::Delta() / 2; // A frame brings the presses since the last one.
    const double accents = m_clipBeat->Length() * kBeatsPerNote / kMetronomeBeats;
    if (m_taps.size() == kTapsHeeded)
        m_taps.erase(m_taps.begin());
    // The remainder is taken to the nearest accent, so early taps come out negative. With accents
    // every 2 s, a tap at 4.12 s counts as 120 and one at 3.95 s as -50.
    m_taps.push_back(static_cast<i32>(std::lround(std::remainder(pressed - m_metronomeBegan, accents) * 1000)));
    std::vector<i32> sorted = m_taps;
    std::ranges::sort(sorted);
    // Of -50, 90, 110, 120 and 400 this picks 110. With an even number of taps it is the upper of
    // the middle two.
    Store(sorted[sorted.size() / 2]);
}

void UISettingCtrl_Adjust::SliderOnChange()
{
    // Turns the slider's 0 to 1 into whole milliseconds. With limits of -200 and 200, a position
    // of 0.75 gives 300 - 200 = 100.
    m_currentValue = static_cast<i32>(std::nearbyint(sliderBar->Value() * kOffsetSpan)) + ClientSetting::MinOffsetTime;
    lblValue->SetText(std::to_string(m_currentValue));
}

void UISettingCtrl_Adjust::SliderOnDragFinished()
{
    SliderOnChange();
    // The setting is written only here, at the end of a drag; until then just the label and the
    // note follow the slider.
    ClientSetting::Singleton().SetBubbleOffsetTime(m_currentValue);
}

} // namespace Modules::UI
