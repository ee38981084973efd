/*
 * Keeps one object and one name plate for each point where the world tour has a find. Begin places
 * the known finds and listens for changes, OnRefreshPoints replaces the finds of the points it is
 * given, and Take removes one from the map. Derived rooms choose the model and whether names show.
 */
#include "client/room/world/WorldFinds.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_ModelName.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/scene/Template.h"

namespace Room {

void WorldFinds::Begin(SceneObject& points, SceneObject& parent)
{
    m_points = &points;
    m_parent = &parent;
    // OnRefreshPoints reads both references, so they are set before the listener exists and before
    // the first call.
    Messenger::AddListener(ClientWorld::Str_RefreshFireworkPoint, {this, &WorldFinds::OnRefreshPoints});
    OnRefreshPoints(ClientWorld::Singleton().FireworkPosList());
}

void WorldFinds::Dispose()
{
    // Listening ends first, so no message can add a find while the map is being emptied.
    m_life.End();
    while (!m_finds.empty())
        Take(m_finds.begin()->first);
}

SceneObject* WorldFinds::ObjectAt(u16 point) const
{
    return m_finds.contains(point) ? m_finds.at(point).m_object.Get() : nullptr;
}

SceneObject* WorldFinds::Take(u16 point)
{
    // The extracted node keeps the entry alive until the end of the method, although the map has
    // already forgotten it.
    const auto taken = m_finds.extract(point);
    if (!taken)
        return nullptr;
    if (taken.mapped().m_plate)
        AppInterface::GetGUIModule().BillboardUI().RecycleModelUI(taken.mapped().m_plate);
    return taken.mapped().m_object.Get();
}

void WorldFinds::OnRefreshPoints(const std::vector<u16>& points)
{
    constexpr float kPlateOffset = 0.1f;
    for (const u16 point : points) {
        // The old find goes first in any case. If the point has no firework any more, it simply
        // stays empty; points not in the list keep theirs.
        Destroy(Take(point));
        const Row<Item_t_world_firework> row = ClientWorld::Singleton().GetFirework(point);
        SceneObject* model = row ? ModelOf(*row) : nullptr;
        // The point is also the child's index: with 5 children, points 0 to 4 have a place and
        // point 5 is skipped.
        if (!model || point >= m_points->ChildCount())
            continue;
        SceneObject& find = Instantiate(*model, m_parent.Get());
        find.SetName(std::to_string(point));
        find.SetTag(std::string(kTag));
        find.SetLayer(static_cast<int>(CameraLayer::Feedback));
        find.SetPosition(m_points->ChildAt(point).Position());
        find.SetRotation(m_points->ChildAt(point).Rotation());
        find.SetActive(true);
        auto& plate =
            AppInterface::GetGUIModule().BillboardUI().GetModelTopUI(find.Child("TopPos"), &m_room.CurrentCamera(), kPlateOffset);
        m_finds[point] = {&find, &plate, row};
    }
    // New plates have no text yet, so all of them are brought up to date once the map is complete.
    RefreshPlates();
}

void WorldFinds::RefreshPlates()
{
    for (const auto& [point, find] : m_finds)
        ShowsNames() ? find.m_plate->ShowKey(find.m_row->f_Name_old) : find.m_plate->Object().SetActive(false);
}

/* static */ void WorldFinds::Click(u16 point, std::string_view tipKey)
{
    // Without a firework on record nothing is sent, only the tip is shown. Click never removes the
    // find itself.
    if (ClientWorld::Singleton().GetFirework(point))
        ClientWorld::Singleton().SendMsgLightFirework(point);
    else
        Modules::UI::TellKey(tipKey, Modules::UI::Tell::Tip);
}

} // namespace Room
