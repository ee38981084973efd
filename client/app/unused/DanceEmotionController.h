#pragma once
#include "client/figures/emotion/DanceEmotionController.h"

namespace engine {
class MeshRenderer;
class SceneObject;
} // namespace engine

namespace Dance::DanceAnim {

/// Plays a song's facial track on a bare model, by the time of the music's own source. Its owner calls Update every frame.
class DanceEmotionController {
public:
    void Init(const SceneObject& model, AudioSource& audio);
    void BeginEmotion(Shared<const DanceEmotionConfig> track) { m_track.BeginEmotion(std::move(track)); }
    void Update();

private:
    Ref<MeshRenderer> m_face;
    Ref<AudioSource> m_audio;
    DanceEmotionPlayer m_track;
};

} // namespace Dance::DanceAnim
