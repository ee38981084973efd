#pragma once
#include "client/core/events/Messenger.h"
#include "client/ui/windows/UIWndBase.h"

inline constexpr Event<> StopRecordVoiceMsg{"StopRecordVoiceMsg"}; // Only scripts raise it.

namespace Modules::UI {

/// The button of a voice message. Its bars light one after the other while the message plays.
class UI_Chat_VoiceMsgBtnCtrl : public Component {
    WIDGETS(SceneObject, signArray, 3);

public:
    bool isPlaying = false;
    SETTINGS(isPlaying)

    void StateSignState(bool isShow);
    void Update() override;

private:
    float m_time = 0.29f;
    int m_index = 0;
};

} // namespace Modules::UI
