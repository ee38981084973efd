/*
 * Lends out scene objects and takes them back, creating new ones only when no spare is left. Take
 * moves a copy from its kind's stock to m_taken, and Give uses that record to find the way back.
 * References to objects destroyed elsewhere are dropped along the way.
 */
#include "client/ui/bricks/PoolByKind.h"

#include "engine/scene/Template.h"

void PoolByKind::AddKind(int kind, SceneObject& pattern, SceneObject& parent, int ahead)
{
    AddKind(kind, Template::Of(pattern), parent, ahead);
}

void PoolByKind::AddKind(int kind, Shared<const Template> original, SceneObject& parent, int ahead)
{
    // Adding a known kind again replaces its stock and destroys the old spares; copies that are
    // out join the new stock when given back.
    for (const Ref<SceneObject>& spare : std::exchange(m_kinds[kind], Stock{std::move(original), &parent}).m_spare)
        Destroy(spare.Get());
    // All are taken before the first is given back, or Take would hand out the same spare each
    // time.
    std::vector<SceneObject*> made;
    while (std::ssize(made) < ahead)
        made.push_back(Take(kind));
    for (SceneObject* object : made)
        Give(object);
}

SceneObject* PoolByKind::Take(int kind)
{
    const auto found = m_kinds.find(kind);
    if (found == m_kinds.end() || !found->second.m_parent)
        return nullptr;
    Stock& stock = found->second;
    SceneObject* object = nullptr;
    // The last pop also removes the live copy that was found; those before it were dead
    // references.
    for (; !object && !stock.m_spare.empty(); stock.m_spare.pop_back())
        object = stock.m_spare.back().Get();
    if (!object && stock.m_original) {
        object = &Instantiate(*stock.m_original, stock.m_parent.Get());
        object->SetLayerOfTree(stock.m_parent->Layer());
    }
    if (object) {
        m_taken.emplace_back(object, kind);
        object->SetActive(true);
    }
    return object;
}

void PoolByKind::Give(SceneObject* object)
{
    std::erase_if(m_taken, [](const auto& taken) { return !taken.first; });
    const auto found = std::ranges::find_if(m_taken, [&](const auto& taken) { return taken.first == object; });
    if (found == m_taken.end())
        return;
    // Looked up before the erase, which ends the entry that holds the kind.
    Stock& stock = m_kinds.at(found->second);
    m_taken.erase(found);
    stock.m_spare.emplace_back(object);
    object->SetActive(false);
    if (stock.m_parent && object->Parent() != stock.m_parent.Get())
        object->SetParent(stock.m_parent.Get(), Keep::Local);
}

void PoolByKind::GiveAll()
{
    // Walks over a copy, since Give erases from m_taken.
    for (const auto& [object, kind] : std::vector(m_taken))
        Give(object.Get());
}

void PoolByKind::Clear()
{
    // Must come first: only copies back in stock are destroyed below.
    GiveAll();
    for (const auto& [kind, stock] : std::exchange(m_kinds, {}))
        for (const Ref<SceneObject>& spare : stock.m_spare)
            Destroy(spare.Get());
}
