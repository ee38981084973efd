/*
 * Works out a box's world volume afresh at each call and keeps the active boxes in a shared list
 * of their own, apart from the other colliders.
 */
#include "engine/scene/BoxCollider.h"

#include "engine/base/Singleton.h"

namespace engine {

COMPONENT(BoxCollider)

namespace {

struct Colliders {
    std::vector<BoxCollider*> m_all;
};

} // namespace

const std::vector<BoxCollider*>& BoxCollider::All() { return Single<Colliders>().m_all; }

RoundedBox BoxCollider::Volume() const
{
    // A mirroring scale must not give a negative half: size 2 at scale -3 gives 3.
    return {Object().ToWorld(m_center), Object().Rotation(), glm::abs(m_size * Object().Scale()) * 0.5f};
}

void BoxCollider::OnEnable() { Single<Colliders>().m_all.push_back(this); }
void BoxCollider::OnDisable() { std::erase(Single<Colliders>().m_all, this); }

} // namespace engine
