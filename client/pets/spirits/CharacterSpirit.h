#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

struct Item_t_spirit;

namespace NewPlayer {
class Player;
}

namespace Dance {

/// What an avatar needs of the spirit that it leads.
/// TODO(pets): the spirit's model and its states take the place of this interface.
class CharacterSpirit : public Owner {
public:
    Row<Item_t_spirit> config;
    Ref<SceneObject> gameObject; // It is null until the model has loaded.

    virtual void SpiritTakeOut(NewPlayer::Player& owner) = 0;
    virtual void Update() = 0;
    virtual void Destroy() = 0;
    virtual void FollowCharacter() = 0;
    virtual void ResetPosition() = 0;

    virtual void BeginAvatar() = 0;
    virtual void BeginAvatarByUI() = 0;
    virtual void EndAvatar() = 0;
    virtual void EndAvatarByUI() = 0;

    virtual void PlayIdleAnim() = 0;
    virtual void PlayMoveAnim() = 0;
};

} // namespace Dance
