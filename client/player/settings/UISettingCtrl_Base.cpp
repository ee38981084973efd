/*
 * Connects the basic settings page to the stores behind it: picture quality, chat channels,
 * personal options, volumes and the hiding of VIP status. Awake gives the boxes their starting
 * states, and Start wires the buttons and the volume sliders. Most changes go straight into their
 * store. The VIP box instead sends a request to the server and takes its final state from
 * ClientVIP when the callback runs.
 */
#include "client/player/settings/UISettingCtrl_Base.h"

#include "client/config/app/GameConfig.h"
#include "client/core/app/GameApp.h"
#include "client/platform/VoskSDKManager.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/settings/ClientQuality.h"
#include "client/settings/ClientSetting.h"
#include "client/social/chat/ClientChat.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace {

constexpr float kVolumeStep = 0.05f;
constexpr double kVipSwitchPause = 5;

/// Makes a slider, its two buttons and its label the control of one channel's volume.
void BindVolume(Lifetime& life, eAudioChannel channel, UISlider& slider, UIButton& reduce, UIButton& add, UILabel& label)
{
    // Rounds to the nearest percent, since a float such as 0.35 times 100 can land just under 35
    // and would be cut to 34.
    const auto show = [&slider, &label] { label.SetText(std::to_string(std::lround(slider.Value() * 100))); };
    // The present volume goes in before the listener is added, so opening the page does not store
    // it again.
    slider.Set(AudioManager::GetAudioVolume(channel), false);
    show();
    slider.m_onChange.Add(life([&slider, channel, show] {
        AudioManager::SetAudioVol(channel, slider.Value());
        show();
    }));
    // The buttons only move the slider; its change listener then stores the volume and updates the
    // label. One press takes 0.50 to 0.45, shown as 45.
    reduce.OnClick(life([&slider] { slider.Set(slider.Value() - kVolumeStep); }));
    add.OnClick(life([&slider] { slider.Set(slider.Value() + kVolumeStep); }));
}

} // namespace

namespace Modules::UI {

COMPONENT(UISettingCtrl_Base)

void UISettingCtrl_Base::Awake()
{
    const auto bind = [this](UIToggle& box, bool isOn, std::function<void(bool)> store) {
        box.m_startsActive = isOn;
        box.m_onChange.Add(m_life([store](UIToggle* changed) { store(changed->Value()); }));
    };
    for (i32 level = 0; level < 4; ++level)
        bind(toggle[level], ClientQuality::Singleton().GetQuality() == level, [level](bool isOn) {
            // A box also reports being switched off. On a change from level 1 to level 3, the
            // report of box 1 is dropped and that of box 3 stores 3.
            if (isOn)
                ClientQuality::Singleton().SetQuality(level);
        });

    bind(*toggleA1, ClientChat::GetCurrChannelState(), ClientChat::SetCurrChannelState);
    bind(*toggleA2, ClientChat::GetDanceGroupChannelState(), ClientChat::SetDanceGroupChannelState);
    bind(*toggleA3, ClientChat::GetHornChannelState(), ClientChat::SetHornChannelState);
    bind(*toggleA4, ClientChat::GetPerChannelState(), ClientChat::SetPerChannelState);

    ClientSetting* setting = &ClientSetting::Singleton();
    // Binding the object gives these member setters the same shape as the static chat functions
    // above, so one helper serves both.
    bind(*toggleO1, setting->GetAcceptInvitation(), std::bind_front(&ClientSetting::SetAcceptInvitation, setting));
    bind(*toggleO2, setting->GetAutoPrepare(), std::bind_front(&ClientSetting::SetAutoPrepare, setting));
    bind(*toggleO3, setting->GetTopUIOnoff(), std::bind_front(&ClientSetting::SetTopUIOnoff, setting));
    bind(*toggleO5, setting->GetLoveLetter(), std::bind_front(&ClientSetting::SetLoveLetter, setting));
    // This box bypasses the helper because its change needs a pause between requests and an answer
    // from the server.
    toggleO4->startsActive = ClientVIP::Singleton().IsHideVIP();
}

void UISettingCtrl_Base::Start()
{
    toggleO4->onChange = {this, &UISettingCtrl_Base::OnToggleO4Change};
    m_btnUpdateBundle->OnClick({this, &UISettingCtrl_Base::OnClickUpdateBundle});
    m_btnTips4UpdateBundle->OnClick({this, &UISettingCtrl_Base::OnClickTipsUpdateBundle});
    m_BtnQuitGame->OnClick({this, &UISettingCtrl_Base::OnClickQuitGame});
    BindVolume(m_life, eAudioChannel::BGM, *m_BGMSlider, *m_Button_Reduce_1, *m_Button_Add_1, *m_Label_1);
    BindVolume(m_life, eAudioChannel::Sound_UI, *m_SoundUISlider, *m_Button_Reduce_2, *m_Button_Add_2, *m_Label_2);
    BindVolume(m_life, eAudioChannel::Sound_Effect, *m_SoundEffectSlider, *m_Button_Reduce_3, *m_Button_Add_3, *m_Label_3);
}

void UISettingCtrl_Base::OnToggleO4Change(UICheckBox* checkBox)
{
    const double now = Clock::SinceStart();
    // The time is empty until the first change, which therefore passes. After a change at 10 s,
    // one at 13 s is refused and one at 15 s is accepted. A refusal leaves the stored time alone,
    // so it does not lengthen the wait.
    if (m_clickTime && now - *m_clickTime < kVipSwitchPause) {
        UIMessageMgr::ShowMessageTipsById("您的操作太频繁了，请稍后再试！");
        // The click has already flipped the box, so it is flipped back to match the state last
        // requested or confirmed.
        return checkBox->Set(!checkBox->value(), false);
    }
    m_clickTime = now;
    // The box is set from ClientVIP's state, not from the click, so it returns to the old state if
    // the change was not taken over. Wrapping the callback in m_life ties it to this component.
    ClientVIP::Singleton().SendMsgSetHideVIP(
        checkBox->value(), m_life([this] { toggleO4->Set(ClientVIP::Singleton().IsHideVIP(), false); }));
}

void UISettingCtrl_Base::OnClickTipsUpdateBundle()
{
    UIMessageMgr::ShowMessageTipsById("下载整体资源，可跳过游戏加载时间！能使游戏操作更加顺畅哟！");
}

// A script patch supplies the download, and calls OnFinished at its end.
void UISettingCtrl_Base::OnClickUpdateBundle() {}

void UISettingCtrl_Base::OnFinished() { UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("资源已更新到最新！")); }

void UISettingCtrl_Base::OnClickQuitGame()
{
    // The callback captures nothing, so it does not depend on this page still existing when the
    // player answers. With the SDK switched on, only its logout is called here, and BackToLogin is
    // left out.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("是否返回到登录页面"), [] {
        if (GameConfig::OpenVoskSDK())
            VoskSDKManager::Singleton().Logout();
        else
            Quovella::GameApp::Singleton().BackToLogin();
    });
}

} // namespace Modules::UI
