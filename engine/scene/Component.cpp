/*
 * Finds component classes by name, type or identifier, and drives each component through its
 * hooks. Refresh compares the activity that is due with the one last announced and runs the hooks
 * for the difference; Perish ends the component for good. Bound members register with their owner
 * here and can be created and filled from a Kind.
 */
#include "engine/scene/Component.h"

#include <typeindex>
#include <unordered_map>

#include "engine/base/Format.h"
#include "engine/base/Singleton.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

// The linker defines these two symbols as the bounds of the section named kinds, into which
// COMPONENT puts its entries.
extern "C" const engine::Kind __start_kinds[];
extern "C" const engine::Kind __stop_kinds[];

namespace engine {

namespace {

struct KindIndex {
    KindIndex()
    {
        for (const Kind& kind : Kind::All()) {
            // emplace keeps the first entry when a key comes twice.
            m_byName.emplace(kind.m_name, &kind);
            m_byType.emplace(std::type_index(*kind.m_type), &kind);
            if (kind.m_id != 0)
                m_byId.emplace(kind.m_id, &kind);
        }
    }
    std::unordered_map<std::string_view, const Kind*> m_byName;
    std::unordered_map<std::type_index, const Kind*> m_byType;
    std::unordered_map<int, const Kind*> m_byId;
};

template <class Map, class Key>
const Kind* In(const Map& map, const Key& key)
{
    const auto found = map.find(key);
    return found == map.end() ? nullptr : found->second;
}

} // namespace

std::span<const Kind> Kind::All() { return {__start_kinds, __stop_kinds}; }
const Kind* Kind::Find(std::string_view name) { return In(Single<KindIndex>().m_byName, name); }
const Kind* Kind::Find(const std::type_info& type) { return In(Single<KindIndex>().m_byType, std::type_index(type)); }
const Kind* Kind::FindById(int id) { return In(Single<KindIndex>().m_byId, id); }

Component::~Component() = default;

bool Component::IsActive() const { return m_isEnabled && m_object && m_object->IsActive(); }

// Before the component has an object only the flag changes; without a change no hook runs.
void Component::SetEnabled(bool enabled)
{
    if (std::exchange(m_isEnabled, enabled) != enabled && m_object)
        Refresh();
}

void Component::Refresh()
{
    if (m_isGone)
        return;
    // Awake depends on the object alone, so a disabled component on an active object is awakened
    // too, but gets no OnEnable. The flag is set first, so that a nested Refresh does not awaken
    // it again.
    if (!m_isAwake && m_object->IsActive()) {
        m_isAwake = true;
        Loop::Guarded(typeid(*this).name(), [&] { Awake(); });
    }
    const bool isActive = m_isAwake && IsActive(); // Awake may have switched it off
    if (isActive == m_wasEnabled)
        return;
    // Recorded before the hook runs: if OnEnable switches the component off, the nested Refresh
    // sees it as enabled and runs OnDisable.
    m_wasEnabled = isActive;
    if (isActive) {
        Single<Scene>().Join(*this);
        Loop::Guarded(typeid(*this).name(), [&] { OnEnable(); });
    } else {
        // Work tied to the active life ends before OnDisable runs.
        m_active.End();
        Loop::Guarded(typeid(*this).name(), [&] { OnDisable(); });
    }
}

void Component::Perish()
{
    // From here on a second Perish and any Refresh do nothing, even when called from the hooks
    // below.
    if (std::exchange(m_isGone, true))
        return;
    if (std::exchange(m_wasEnabled, false)) {
        m_active.End();
        Loop::Guarded(typeid(*this).name(), [&] { OnDisable(); });
    }
    // A component that never awoke gets no OnDestroy.
    if (m_isAwake)
        Loop::Guarded(typeid(*this).name(), [&] { OnDestroy(); });
    m_life.End();
    Single<Scene>().Forget();
}

BoundBase::BoundBase(Component& owner, const char* name, bool isOptional) : m_owner(owner), m_name(name), m_isOptional(isOptional)
{
    owner.m_bindings.push_back(this);
}

SceneObject* BoundBase::BoundObject(int index) const
{
    Owner* bound = BoundOwner(index);
    // A bound component yields the object it sits on; otherwise the bound owner must itself be an
    // object. An unbound place gives null.
    const Component* component = dynamic_cast<Component*>(bound);
    return component ? &component->Object() : dynamic_cast<SceneObject*>(bound);
}

void BoundBase::Make(int index, SceneObject& object)
{
    // The component has to be on the object before Bind looks for it there.
    if (const Kind* kind = Kind::Find(Type())) // There is none for an interface or an object.
        object.Add(*kind->m_make());
    Bind(index, object);
}

void BoundBase::ThrowUnbound() const
{
    throw Gone(Format("{0} has no {1}: its template binds none", typeid(m_owner).name(), m_name));
}

} // namespace engine
