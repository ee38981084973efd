#pragma once
#include "client/dance/round/ModeDance.h"

namespace engine {
class AudioSource;
}

namespace Dance {

/// A tutorial round: a lesson, a count-down, and one song that the player dances alone. The server neither starts nor ends it.
class DanceGuide : public ModeDance {
public:
    DanceGuide(eDanceGameMode mode, Own<DancePlay> play, UIFlag lessonWindow);

    void Start(const DanceParameter& param) override;
    void Dispose() override;
    void BeginShowTime() override {}
    void QuitShowTime() override {}

protected:
    void RegisterMessenger() override;
    Task<bool> LoadUI() override;
    void SendPreparingProgress(float rate, bool autoClose) override;
    void SendMsgWaitToStart() override;
    void BeginGame() override;
    void CameraBeginMove() override;
    void OnPlayEnd() override { OnDanceEnd(); }
    void GoBack() override {} // The lesson's director returns to the city when the round is gone.
    virtual void BeginDance();

private:
    void BeginCountDown();
    Task<> ShowPracticeWnd();
    void OnDanceEnd();

    const UIFlag m_lessonWindow;
    Ref<AudioSource> m_audioSource; // It plays the waiting music.
};

} // namespace Dance
