#pragma once
#include "engine/base/Signal.h"
#include "engine/scene/Collider.h"

namespace engine {

/// Hears when the collider on its object begins to touch another one, if at least one of the two is a trigger.
/// It looks in the fixed step and reports each contact once. A handler may hide or destroy either object.
class TriggerListener : public Component {
public:
    u32 m_layers = 0xFFFFFFFF; // of the other colliders, one bit each
    SETTINGS(m_layers)

    Signal<Collider*> m_onEnter;
    virtual void OnTriggerEnter(Collider& other) { m_onEnter(&other); }

    void FixedUpdate() override;
    void OnDisable() override { m_contacts.clear(); }

private:
    std::vector<Ref<Collider>> m_contacts;
};

} // namespace engine
