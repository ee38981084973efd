#pragma once
#include "client/dance/notes/BubbleCritBallController.h"
#include "client/dance/notes/Cell_CritBall.h"

namespace engine {
class TweenPosition;
}

namespace Dance {

/// A critical ball that bobs in the air until it flies back.
class Cell_CritCrystal : public Cell_CritBall {
public:
    void Appear(const Curve& curve, const Vec3& begin, const Vec3& end) override;
    void Flyback(SceneObject& endTrans, Callback<> onFinished) override;

private:
    Ref<TweenPosition> m_tpRoot;
};

namespace MusicTool {

/// Surrounds the dancer with a blue crystal for each hit of a critical run.
class TrackCritCrystalController : public BubbleCritBallController {
public:
    TrackCritCrystalController() : BubbleCritBallController("_blue") {}

    Task<> Init(Ref<SceneObject> targetBone) { return BubbleCritBallController::Init(nullptr, targetBone, {}); }

protected:
    Cell_CritBall& CellOf(SceneObject& ball) const override;
    void Launch(Cell_CritBall& ball) const override;
};

} // namespace MusicTool
} // namespace Dance
