#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Animation;
}
namespace NewPlayer {
class Player;
}

namespace Room {

/// Turns its object towards where its navigation agent is heading.
class LookAt : public Component {
public:
    void Update() override;
};

/// Rocks a piece of furniture while an avatar sits on it.
class SwingController {
public:
    explicit SwingController(SceneObject* root);

    void Start() const { Play("qiuqian_qishi"); }
    /// Restarts the seated avatar's clip too, so that both swing in step.
    void Idle(NewPlayer::Player* character, std::string_view animName) const;
    void End() const { Play("qiuqian_jieshu"); }

private:
    void Play(std::string_view clip) const;

    Ref<Animation> m_swingAnim;
};

} // namespace Room
