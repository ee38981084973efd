/*
 * Lets a baby dance through the interface that dancers share, by handing the calls on to the baby.
 * AsDancer wraps the baby in an adapter that refers to it without owning it, and the calls are
 * dropped while there is no model to move.
 */
#include "client/pets/babies/BabyDancer.h"

#include "client/figures/babies/Baby.h"
#include "client/figures/clips/IDanceAnimController.h"

namespace Dance {

namespace {

class DancingBaby : public IDancerController {
public:
    explicit DancingBaby(Baby& baby) : m_baby(&baby) {}

    DanceBody Body() const override { return DanceBody::Baby; }
    SceneObject* ModelObj() const override { return m_baby ? m_baby->ModelObj() : nullptr; }
    Animation* ModelAnim() const override { return m_baby ? m_baby->BabyAnim() : nullptr; }
    void LoadShadow() override
    {
        // This one test covers both cases, since ModelObj gives null for a missing baby as well as
        // for a missing model. The calls through m_baby below rely on it too.
        if (ModelObj())
            m_baby->LoadShadow();
    }
    void PlayDanceAnim(const Shared<const DanceAnim::DanceAnimData>& animConfig, float animTime, float bpm,
        Behavior::IDanceAnimController& animCtrl) override
    {
        if (ModelObj())
            m_baby->PlayDanceAnim(animConfig, animTime, bpm, &animCtrl);
    }
    void PlayDanceIdleAnim() override
    {
        if (ModelObj())
            m_baby->PlayDanceIdleAnim();
    }
    void PlayDanceMissAnim(Behavior::IDanceAnimController&) override {} // A baby dances on after a miss.
    void PlayIntervalAnim(std::string_view name, float intervalTime) override
    {
        if (ModelObj())
            m_baby->PlayIntervalAnim(name, intervalTime);
    }

private:
    // May become empty during the adapter's life, so test it, or ModelObj, before each use.
    const Ref<Baby> m_baby;
};

} // namespace

Own<IDancerController> AsDancer(Baby& baby) { return New<DancingBaby>(baby); }

} // namespace Dance
