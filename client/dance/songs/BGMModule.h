#pragma once
#include "client/core/IModule.h"

namespace engine {
class AudioSource;
}

namespace BGM {

/// Keeps the background music going outside dance rounds: one random song after the other. Whatever has ended it, the next
/// song follows, unless the player has paused the music.
class GameBGM : public Owner {
public:
    void Start();
    void Dispose();
    void Update();
    void SetActive(bool isActive);

    void ReplayMucicBG(); // pauses the music, or lets it go on
    void RefreshMusicCtrlState(); // starts the song player's current song
    void RecoverBGMState(); // puts back the song and the position that the song player has recorded

    Ref<AudioSource> BGMSource() const;

private:
    void BGMSourceUpdate();
    void OnAudioDeviceChanged();
    void RequestFirstSong();

    bool m_isActive = false;
    double m_nextTry = 0; // on the frames' unscaled clock
    double m_patience = 0; // It grows while no song comes, because a slow link must get the time to load one.
    i32 m_counter = 0;
    bool m_wasPlaying = false; // in the last frame
    double m_lastPosition = 0;
};

class BGMModule : public IModule {
public:
    void Start() override { m_gameBGM->Start(); }
    void Update() override { m_gameBGM->Update(); }
    void Dispose() { m_gameBGM->Dispose(); }
    GameBGM& GetBGM() { return *m_gameBGM; }

private:
    Own<GameBGM> m_gameBGM = New<GameBGM>();
};

} // namespace BGM
