#pragma once
#include "client/assets/AssetItems.h"

namespace engine {
class Animation;
class AnimationState;
} // namespace engine

namespace Quovella {

class QVPlayer;

/// One clip of a mini-game's player. It is loaded when the body lacks it, and does nothing until it is there.
class QVAnimClip : public Owner {
public:
    static constexpr float ExitTime = 0.95f; // from this part of its length on, a clip counts as over

    QVAnimClip(QVPlayer& partyPlayer, std::string animName);

    const std::string& Name() const { return m_animName; }
    AnimationState* State() const; // null without the clip
    float Seconds() const;
    bool IsPlaying() const;
    void SetSpeed(float speed);

    void Play(float speed);
    void PlayLoop(float speed); // for every frame: it plays the clip again whenever that is over
    void PlayOnce(float speed);
    void Resume(float startNorTime, float speed);
    void Stop(); // all clips of the body
    void Release();

private:
    Animation* ComAnimation() const;
    void OnLoaded();

    QVPlayer& m_player;
    const std::string m_animName;
    Own<AnimAssetItem> m_asset;
};

} // namespace Quovella
