#pragma once
#include <array>

#include "client/core/Core.h"
#include "engine/base/Task.h"

namespace engine {
class Animation;
class AudioSource;
class Camera;
class SceneObject;
class SoundClip;
} // namespace engine

namespace Common {
class StageAssetItem;
}

namespace NewPlayer {
class Player;
}

namespace SelectRole {

/// Four characters on a stage; a tap flies the camera to one of them, who presents himself, and the next tap flies it back.
///
/// Its owner starts, steps and disposes it, and broadcasts taps as RaySelectRoleUI. The owner's back button follows
/// SelectRole_RefershCancelBtnState and broadcasts SelectRole_CameraGoback.
class SelectRole : public Owner {
public:
    static constexpr u32 roleCount = 4;

    static u32 currSelectRoleIndex(); // the role in close-up, from 1 on, or 0; it outlasts the scene

    SelectRole();
    ~SelectRole() override;

    void Start();
    void Update();
    void Dispose();

    void OnClickRay(const Ray& ray);
    void CameraGoback();

    // Run on the scene's life, these end with it.
    Task<> YiledPlayAudio(); // resumes the music
    Task<> YiledStopAudio();
    Task<> YiledPlayCharacterAudio(float delay, int role); // the music gives way to a role's voice

private:
    Task<> LoadAssets();
    Task<> LoadUI();
    bool LoadStageComplete(); // false: it is no stage for this scene
    void LoadCharacter();
    void LoadCharacterCallback();
    void PlayCharacterAni();
    Task<> FadeMusicOut();

    Ref<Camera> m_MainCamera; // off while the scene lasts
    Ref<SceneObject> m_stageRoot, m_lightObject, m_stageObject, m_characterRoot;
    Own<StageAssetItem> m_stageAsset;
    Ref<Animation> m_cameraAnimation;
    Ref<AudioSource> m_MusicAudio, m_CharacterAudio;
    std::array<Shared<const SoundClip>, roleCount> m_voices; // each from its first use on
    std::array<Own<NewPlayer::Player>, roleCount> m_characterArray;
    u32 m_loadedRoleCount = 0;
    bool m_isLoading = false; // the loading screen waits for this scene
    bool m_isLoadCharacter = false;
    bool m_isCameraKeepNear = false;
    float m_currWaitTime = 0; // how long the presentation takes; 0 without one
    float m_timeCount = 0; // real seconds since it began
};

} // namespace SelectRole
