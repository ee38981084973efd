#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

namespace engine {
class Animation;
class SceneObject;
} // namespace engine
namespace NewPlayer {
class Player;
}
namespace Dance::Behavior {
class IDanceAnimController;
}
namespace Dance::DanceAnim {
struct DanceAnimData;
}

namespace Dance {

/// Dance clips come in one version for each body.
ENUM(DanceBody, u8, Male, Female, Baby)

/// A figure that can dance: an avatar or a baby.
class IDancerController : public Owner {
public:
    virtual DanceBody Body() const = 0;
    virtual SceneObject* ModelObj() const = 0; // It is null while there is no body.
    virtual Animation* ModelAnim() const = 0;
    virtual void LoadShadow() = 0;
    /// The clip's first beat lies at animTime of the song.
    virtual void PlayDanceAnim(const Shared<const DanceAnim::DanceAnimData>& animConfig, float animTime, float bpm,
        Behavior::IDanceAnimController& animCtrl) = 0;
    virtual void PlayDanceIdleAnim() = 0;
    virtual void PlayDanceMissAnim(Behavior::IDanceAnimController& animCtrl) = 0;
    virtual void PlayIntervalAnim(std::string_view name, float intervalTime) = 0;
};

/// Returns an avatar as a dancing figure. Its operations do nothing once the avatar is gone.
Own<IDancerController> AsDancer(NewPlayer::Player& avatar);

} // namespace Dance
