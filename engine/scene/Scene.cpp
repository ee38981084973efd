/*
 * Searches the tree below the roots and drives components through their steps. A component enters
 * by Join, waits in m_new until StartNew calls its Start, and from then on stands in both
 * m_stepping and m_late, which Each walks for the fixed, normal and late steps. An ended component
 * leaves an empty reference behind, which Each passes over until CloseGaps sweeps it out. Start,
 * step, pause and focus hooks run guarded, so an error in one does not cost the others their turn.
 */
#include "engine/scene/Scene.h"

#include <algorithm>

#include "engine/scene/Loop.h"

namespace engine {

std::vector<SceneObject*> Scene::Roots() const
{
    std::vector<SceneObject*> roots;
    roots.reserve(m_roots.size());
    for (const Own<SceneObject>& root : m_roots)
        roots.push_back(root.get());
    return roots;
}

SceneObject* Scene::Find(std::string_view name) const
{
    SceneObject* found = nullptr;
    for (const Own<SceneObject>& root : m_roots) {
        const bool goOn = root->Walk(Inactive::Skip, [&](SceneObject& object) {
            if (object.Name() == name)
                found = &object;
            return !found;
        });
        if (!goOn)
            return found;
    }
    // Only when no active object bears the whole name is it split: "a/b/c" looks for an active "a"
    // at any depth, then for "b/c" below it through Child, which accepts inactive objects too.
    const std::size_t slash = name.find('/');
    if (slash != std::string_view::npos)
        if (const SceneObject* first = Find(name.substr(0, slash)))
            return first->Child(name.substr(slash + 1));
    return nullptr;
}

void Scene::Clear()
{
    // Roots() is a copy, since Destroy takes each root out of m_roots.
    for (SceneObject* root : Roots())
        if (!root->IsKeptOnSceneLoad())
            Destroy(root);
}

bool Scene::Send(std::string_view object, std::string_view operation, std::string_view argument)
{
    SceneObject* found = Find(object);
    return found && found->Send(operation, argument);
}

void Scene::Pause(bool paused)
{
    for (const Ref<Component> component : FindComponents<Component>())
        if (component)
            Loop::Guarded("a pause", [&] { component->OnApplicationPause(paused); });
}

void Scene::Focus(bool focused)
{
    for (const Ref<Component> component : FindComponents<Component>())
        if (component)
            Loop::Guarded("a change of focus", [&] { component->OnApplicationFocus(focused); });
}

void Scene::Join(Component& component)
{
    if (!component.m_isStarted)
        m_new.emplace_back(&component);
}

void Scene::StartNew()
{
    // The search in m_late below reads the number of the entries it meets, so empty references
    // must go first.
    CloseGaps();
    // One that is started may add others; they start in this frame too.
    for (std::size_t i = 0; i < m_new.size(); ++i) {
        Component* component = m_new[i].Get();
        if (!component || component->m_isStarted || !component->IsActive())
            continue;
        // Set before Start, so that a second entry of the same component is skipped and a Start
        // that throws is not repeated.
        component->m_isStarted = true;
        m_stepping.emplace_back(component);
        // Equal numbers keep the order of their start: a new 0 among 0, 0, 5 goes to the third
        // place.
        const auto later = std::ranges::upper_bound(
            m_late, component->LateOrder(), {}, [](const Ref<Component>& other) { return other->LateOrder(); });
        m_late.emplace(later, component);
        Loop::Guarded("the start of a component", [&] { component->Start(); });
    }
    // Inactive ones that were passed over go too, and need another Join to be started.
    m_new.clear();
}

template <class Step>
void Scene::Each(const char* what, u8 step, const Step& call)
{
    std::vector<Ref<Component>>& list = step == Component::kLate ? m_late : m_stepping;
    for (std::size_t i = 0, count = list.size(); i < count; ++i) {
        Component* component = list[i].Get();
        if (component && (component->m_steps & step) != 0 && component->m_wasEnabled)
            Loop::Guarded(what, [&] { call(*component); });
    }
}

void Scene::CloseGaps()
{
    if (!std::exchange(m_hasGaps, false))
        return;
    std::erase(m_stepping, nullptr);
    std::erase(m_late, nullptr);
}

void Scene::FixedUpdate()
{
    Each("a fixed step", Component::kFixed, [](Component& component) { component.FixedUpdate(); });
}

void Scene::Update()
{
    Each("a step", Component::kUpdate, [](Component& component) { component.Update(); });
}

void Scene::LateUpdate()
{
    Each("a late step", Component::kLate, [](Component& component) { component.LateUpdate(); });
}

} // namespace engine
