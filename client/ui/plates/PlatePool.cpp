/*
 * Hands out plates that follow a scene object and takes them back. Get prefers a returned plate
 * and otherwise calls Make, which copies the template or, before it has loaded, builds a plain
 * plate and notes it in m_plain. OnLoaded furnishes the noted ones; Recycle hides a plate and
 * queues it.
 */
#include "client/ui/plates/PlatePool.h"

#include <algorithm>

#include "client/assets/AssetItems.h"
#include "client/ui/plates/LateTemplate.h"
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UIWidget.h"

namespace Modules::UI {

PlatePool::PlatePool(std::string_view assetName, const std::type_info& type, SceneObject& parent)
    : m_type(type), m_parent(&parent), m_asset(New<WidgetAssetItem>(kPackage, assetName))
{
    m_asset->Load({this, &PlatePool::OnLoaded});
}

PlatePool::~PlatePool() = default;

const Shared<const Template>& PlatePool::Prefab() const { return m_asset->Prefab(); }

UI_Billboard& PlatePool::Get(SceneObject* followTrans, Camera* ca, const Vec3& offset)
{
    // Plates destroyed while pooled are dropped first, so that the front one is alive.
    std::erase_if(m_free, [](const Ref<UI_Billboard>& plate) { return !plate; });
    Ref<UI_Billboard> plate;
    if (m_free.empty()) {
        plate = &Make();
    } else {
        plate = m_free.front();
        m_free.pop_front();
    }
    plate->Follow(followTrans, ca, offset);
    return *plate;
}

UI_Billboard& PlatePool::Make()
{
    if (!Prefab()) {
        UI_Billboard& plate = dynamic_cast<UI_Billboard&>(MakePlain(*Kind::Find(m_type), *m_parent));
        m_plain.emplace_back(&plate);
        return plate;
    }
    SceneObject& object = AddChild(*m_parent, *Prefab());
    object.SetActive(false);
    UI_Billboard* plate = object.Get<UI_Billboard>();
    if (!plate)
        throw std::runtime_error(Format("the template '{0}' has no {1}", object.Name(), Kind::Find(m_type)->m_name));
    return *plate;
}

void PlatePool::OnLoaded()
{
    // If no template came, the plain plates stay in use as they are.
    if (!Prefab())
        return;
    for (const Ref<UI_Billboard>& plate : std::exchange(m_plain, {}))
        if (plate) {
            Furnish(*plate, *Prefab());
            // The template brought new objects into the plate, which need the parent's layer too.
            plate->Object().SetLayerOfTree(m_parent->Layer());
        }
}

void PlatePool::Recycle(UI_Billboard* plate)
{
    const bool isOurs = plate && plate->Object().Parent() == m_parent.Get();
    // A plate queued twice would be handed to two callers at once.
    if (!isOurs || std::ranges::find(m_free, plate, &Ref<UI_Billboard>::Get) != m_free.end())
        return;
    plate->Hide();
    m_free.emplace_back(plate);
}

} // namespace Modules::UI
