// The looks of voice messages. Recording and playing belong to the platform's voice service.

#include "client/social/chat/windows/VoiceWidgets.h"

#include "engine/scene/Clock.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Shows that a voice message is being recorded, and how much of its time has passed.
class UI_MicTipWnd : public QVNormalWnd {
    WIDGET(UISprite, micSpr);
    WIDGET(UISprite, circleSpr);

public:
    void RegisterMessage() override;
    void Update() override;

private:
    float m_currTime = 0;
};
WINDOW(UI_MicTipWnd, ui_mic_voice_tip)

void UI_MicTipWnd::RegisterMessage()
{
    m_currTime = 0;
    Messenger::AddListener(StopRecordVoiceMsg, {m_shown, this, &UI_MicTipWnd::Close});
}

void UI_MicTipWnd::Update()
{
    constexpr float maxVoiceTime = 30, kPulseSeconds = 5;
    if (m_currTime >= maxVoiceTime)
        return Close();
    m_currTime += Clock::Delta();
    micSpr->SetFillAmount(std::fmod(m_currTime, kPulseSeconds) / kPulseSeconds);
    circleSpr->SetFillAmount(m_currTime < 1 ? 0 : m_currTime / maxVoiceTime);
}

COMPONENT(UI_Chat_VoiceMsgBtnCtrl)

void UI_Chat_VoiceMsgBtnCtrl::StateSignState(bool isShow)
{
    for (const auto& bar : signArray)
        bar->SetActive(isShow);
}

void UI_Chat_VoiceMsgBtnCtrl::Update()
{
    constexpr float intervalTime = 0.3f;
    if (!isPlaying || (m_time += Clock::Delta()) < intervalTime)
        return;
    m_time = 0;
    if (m_index < std::size(signArray))
        return signArray[m_index++].SetActive(true);
    m_index = 0;
    StateSignState(false);
}

} // namespace Modules::UI
