/*
 * Each fixed step asks Physics what touches the object's own collider, keeps the contacts that
 * involve a trigger, and compares them with the previous step's list to report only the new ones.
 */
#include "engine/physics/TriggerListener.h"

#include <algorithm>

#include "engine/physics/Physics.h"

namespace engine {

COMPONENT(TriggerListener)

void TriggerListener::FixedUpdate()
{
    const Ref<Collider> own = Object().Get<Collider>();
    // The list is emptied even on the early return, so a contact that outlasts a spell of
    // inactivity is reported anew.
    const std::vector<Ref<Collider>> earlier = std::exchange(m_contacts, {});
    if (!own || !own->IsActive())
        return;
    std::vector<Ref<Collider>> entered;
    for (Collider* other : Physics::Touching(*own, m_layers)) {
        if (&other->Object() == &Object() || !(own->m_isTrigger || other->m_isTrigger))
            continue;
        m_contacts.emplace_back(other);
        if (std::ranges::none_of(earlier, [&](const Ref<Collider>& known) { return known == other; }))
            entered.emplace_back(other);
    }
    // Handlers run after the list is complete, and everything is tested again before each, since
    // the one before may have destroyed it.
    const Ref<TriggerListener> self = this;
    for (const Ref<Collider>& other : entered)
        if (self && IsActive() && own && own->IsActive() && other && other->IsActive())
            OnTriggerEnter(*other);
}

} // namespace engine
