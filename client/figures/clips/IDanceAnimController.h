#pragma once
#include "client/core/Core.h"

namespace engine {
class Animation;
}

namespace Dance::Behavior {

/// What the dance states ask of whoever chooses a dancer's clips.
class IDanceAnimController : public Owner {
public:
    virtual Animation* GetItemAnimation(std::string_view animName, bool isBaby) = 0; // of the clip's prop, or null
    virtual void ChangeNextAnim() = 0;
    virtual void ReturnToDanceAnim() = 0; // after a show-time clip or a miss
    virtual bool IsPlayingShowTimeAnim() const = 0;
};

} // namespace Dance::Behavior
