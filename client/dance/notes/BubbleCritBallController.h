#pragma once
#include "client/assets/Loads.h"
#include "client/ui/bricks/PoolByKind.h"
#include "engine/base/Task.h"
#include "engine/motion/Curve.h"

namespace Dance {
class Cell_CritBall;
}

namespace Dance::MusicTool {

/// Shows a ball for each counted critical hit, and flies them all into the dancer when the run ends. It only listens to
/// events, so it serves every mode. All of its objects go with it.
class BubbleCritBallController : public Owner {
public:
    static constexpr std::size_t kMostBalls = 50;

    /// The suffix is added to the names of the three effects.
    explicit BubbleCritBallController(std::string effectSuffix = {}) : m_suffix(std::move(effectSuffix)) {}
    ~BubbleCritBallController() override;

    /// Loads the effects and begins to listen. A missing effect is left out.
    Task<> Init(Ref<SceneObject> foot, Ref<SceneObject> bipRoot, Curve curve);
    std::size_t BallCount() const { return m_appearBallList.size(); }

protected:
    /// Returns the component that moves a ball, and adds it to a new one.
    virtual Cell_CritBall& CellOf(SceneObject& ball) const;
    /// Sets a ball going. The root bone exists.
    virtual void Launch(Cell_CritBall& ball) const;

    Ref<SceneObject> m_footTrans, m_bipRootTrans;
    Curve m_ballAnimCurve;

private:
    void AppearOneCritBall();
    void CollectAllCritBall(i32 count, i32 scores);
    void OnBallArrived();

    const std::string m_suffix;
    Loads m_loads;
    PoolByKind m_pool;
    Ref<SceneObject> m_root, m_critBoomEffObj;
    std::vector<Ref<Cell_CritBall>> m_appearBallList;
    i32 m_beginCollectCount = 0, m_nowCollectCount = 0;
    i32 m_totalScores = 0;
};

} // namespace Dance::MusicTool
