// TODO(player): the behaviour states replace these bodies. Until then an avatar stands idle whenever no clip plays.

#include "client/player/avatar/Player.h"
#include "engine/motion/Animation.h"

namespace NewPlayer {

void Player::InitState() { CharacterCrossAnim(AnimationDefine::idle); }
void Player::DropState() { isInitState = false; }
void Player::PlayOnceAnim(std::string_view animName) { PlayCommonAnim(animName); }

void Player::StepBehaviour()
{
    if (isInitState && charAnim->IsEnabled() && !charAnim->IsPlaying())
        InitState();
}

void Player::LateStepBehaviour() {}
void Player::DestroyBehaviour() {}
void Player::OnCostumeAnimChanged(eCostumesAnimType, bool) {}
bool Player::IsInOnceAnim() const { return charAnim && charAnim->IsPlaying() && !IsAnimPlay(AnimationDefine::idle); }
void Player::EndOnceAnim() {}

} // namespace NewPlayer
