#pragma once
#include "client/dance/dancers/IDancerController.h"
#include "engine/scene/SceneObject.h"

namespace Dance {
class DanceAnimController;
class DanceSong;
} // namespace Dance

/// Plays one song in a preview scene and lets one avatar dance to it, apart from any round.
class DanceMusic : public Component {
public:
    u32 musicID = 10008;
    i32 difficulty = 2;
    SETTINGS(musicID, difficulty)
    Ref<NewPlayer::Player> selfChar; // The scene provides it, and the component steps it. Loading waits for its body.

    DanceMusic();
    ~DanceMusic() override;

    void Initial(u32 songID, i32 level);
    void Update() override;

private:
    Task<> Load();

    Own<Dance::DanceSong> m_song;
    Own<Dance::IDancerController> m_figure;
    Own<Dance::DanceAnimController> m_danceAnimController;
    Lifetime m_loading;
};
