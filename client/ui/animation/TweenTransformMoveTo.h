#pragma once
#include "client/ui/animation/TweenActionBase.h"

namespace UIAnimation::Tween {

/// Moves its object from where it is to a place beside it.
class TweenTransformMoveTo : public Actions::TweenActionBase {
public:
    Vec3 toPosition{0};                                        // local
    MORE_SETTINGS(TweenActionBase, toPosition)

    void Awake() override;
    void Prepare() override;
    void ResetStatus() override;

protected:
    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;

private:
    Vec3 originalPosition{0};
    Vec3 fromPosition{0};
};

} // namespace UIAnimation::Tween
