/*
 * Lets the player shift the note timing by milliseconds, with two buttons or a slider, and try it
 * against a metronome. OnShow mutes the music and loads the note; OnNoteLoaded starts the clip and
 * RepeatPlayBeat, which times each circle by currentValue. Buttons save at once, a drag saves when
 * it ends. OnDisable gives the music back and drops note and clip.
 */
#include "client/guide/settings/UISettingCtrl_Adjust.h"

#include "client/assets/EffectNameDefine.h"
#include "client/guide/audio/AudioDefine.h"
#include "client/guide/audio/AudioManager.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/ui/UIFlag.h"
#include "engine/assets/Assets.h"

namespace {

constexpr float kOffsetSpan = ClientSetting::MaxOffsetTime - ClientSetting::MinOffsetTime;
// The clip's length counts as 8 beats, a circle ends every 4 beats and starts 1.5 beats ahead. For
// a clip of 4 s a beat is 0.5 s, so circles end 2 s apart and run about 0.75 s.
constexpr double kMetronomeBeats = 8, kBeatsPerNote = 4, leadNoteBeat = 1.5;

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
    // Shown once and hidden at once, so that OnTweenFinished only has to restart it.
    m_boom.Show(EffectAssetHelp::Subfolder_UI_Dance, EffectNameDefine::UI_BubbleNote_Boom_Common, Object());
    m_boom.Hide();
    AudioManager::InitAndroidAudio(AudioDefine::Effect_SingleNote_Normal);
}

void UI_SingleNote_Adjust::OnDestroy() { AudioManager::DeleteAndroidAudio(AudioDefine::Effect_SingleNote_Normal); }

void UI_SingleNote_Adjust::Play(float seconds)
{
    tweenScale_circle->m_duration = seconds;
    tweenScale_circle->ResetToBeginning();
    tweenScale_circle->PlayForward();
}

void UI_SingleNote_Adjust::OnTweenFinished()
{
    AudioManager::PlayAndroidAudio(AudioDefine::Effect_SingleNote_Normal, eAudioChannel::Sound_Effect);
    m_boom.Restart();
}

void UISettingCtrl_Adjust::Awake()
{
    btnSub->OnClick({this, &UISettingCtrl_Adjust::OnClickSubOneValue});
    btnAdd->OnClick({this, &UISettingCtrl_Adjust::OnClickAddOneValue});
    sliderBar->m_onChange.Set({this, &UISettingCtrl_Adjust::SliderOnChange});
    sliderBar->m_onDragFinished.Add({this, &UISettingCtrl_Adjust::SliderOnDragFinished});
}

void UISettingCtrl_Adjust::OnShow()
{
    isShow = true;
    MuteMusicForMetronome(true);
    currentValue = ClientSetting::Singleton().BubbleOffsetTime();
    RefreshValue();
    if (!clipBeat)
        clipBeat = Assets::Builtin<SoundClip>("Music/metronome");
    // A note that is loading or loaded is kept. A clip of length 0 has to stop here: all marks in
    // RepeatPlayBeat would be equal, and once they had passed it would loop without ever waiting.
    if (m_asset || !clipBeat || clipBeat->Length() <= 0)
        return;
    m_asset = New<WidgetAssetItem>(UIFlag::ui_dance_bubble, "ui_single_note_adjust");
    m_asset->Load({this, &UISettingCtrl_Adjust::OnNoteLoaded});
}

void UISettingCtrl_Adjust::OnDisable()
{
    // Only a panel that has muted the music unmutes it, and only once.
    if (std::exchange(isShow, false))
        MuteMusicForMetronome(false);
    if (noteAdjust)
        engine::Destroy(&noteAdjust->Object());
    m_asset.reset();
    audioSource->SetClip(nullptr);
    clipBeat = nullptr;
}

void UISettingCtrl_Adjust::OnNoteLoaded()
{
    if (!m_asset->Prefab())
        return;
    noteAdjust = &m_asset->Instantiate(*noteTrans).Need<UI_SingleNote_Adjust>();
    audioSource->SetClip(clipBeat);
    audioSource->Play();
    ActiveLife().Run(RepeatPlayBeat());
}

// Each circle is timed from the metronome's start, so the rounding of waits to frames does not add up.
Task<> UISettingCtrl_Adjust::RepeatPlayBeat()
{
    const double oneBeatTime = clipBeat->Length() / kMetronomeBeats, start = SoundDevice::Time();
    for (double mark = kBeatsPerNote * oneBeatTime;; mark += kBeatsPerNote * oneBeatTime) {
        // Reads currentValue at every call, so a change moves even the circle being waited for.
        // With 100 and a mark of 2 s, the hit falls 2.1 s after start.
        const auto timeToHit = [&] { return start + mark + currentValue / 1000.0 - SoundDevice::Time(); };
        while (timeToHit() > leadNoteBeat * oneBeatTime)
            co_await NextFrame();
        // A hit that is already past, as after a long frame, is left out, and the loop goes on to
        // the next mark.
        if (timeToHit() > 0)
            noteAdjust->Play(static_cast<float>(timeToHit()));
    }
}

void UISettingCtrl_Adjust::RefreshValue()
{
    lblValue->SetText(std::to_string(currentValue));
    sliderBar->Set(static_cast<float>(currentValue - ClientSetting::MinOffsetTime) / kOffsetSpan, false);
}

void UISettingCtrl_Adjust::Step(i32 milliseconds)
{
    ClientSetting& setting = ClientSetting::Singleton();
    // Steps from the saved value, not from currentValue, which a drag may have moved without
    // saving. The clamp holds the result at either end of the range.
    currentValue =
        std::clamp(setting.BubbleOffsetTime() + milliseconds, ClientSetting::MinOffsetTime, ClientSetting::MaxOffsetTime);
    setting.SetBubbleOffsetTime(currentValue);
    RefreshValue();
}

void UISettingCtrl_Adjust::OnClickSubOneValue() { Step(-ClientSetting::OffsetTimeStep); }
void UISettingCtrl_Adjust::OnClickAddOneValue() { Step(ClientSetting::OffsetTimeStep); }

void UISettingCtrl_Adjust::SliderOnChange()
{
    // The reverse of RefreshValue: 0 gives MinOffsetTime, 1 gives MaxOffsetTime. It rounds, since
    // cutting off would turn a product of 29.99 into 29.
    currentValue = static_cast<i32>(std::nearbyint(sliderBar->Value() * kOffsetSpan)) + ClientSetting::MinOffsetTime;
    lblValue->SetText(std::to_string(currentValue));
}

void UISettingCtrl_Adjust::SliderOnDragFinished()
{
    SliderOnChange();
    ClientSetting::Singleton().SetBubbleOffsetTime(currentValue);
}

} // namespace Modules::UI
