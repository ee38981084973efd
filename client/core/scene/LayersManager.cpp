/*
 * Awake copies the scene's two masks into shared ones, so the component that wakes last decides
 * them for all readers.
 */
#include "client/core/scene/LayersManager.h"

#include "engine/base/Singleton.h"

COMPONENT(LayersManager)

namespace {

struct Masks {
    u32 m_collision = 0;
    u32 m_walkable = 0;
};

} // namespace

u32& LayersManager::colLayers() { return Single<Masks>().m_collision; }
u32& LayersManager::walk() { return Single<Masks>().m_walkable; }

void LayersManager::Awake()
{
    colLayers() = collisionLayers;
    walk() = walkable;
}
