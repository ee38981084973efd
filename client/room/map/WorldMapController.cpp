/*
 * Holds the map's model and its view, and passes calls on to the view while there is one.
 * LoadModel queues its callbacks, OnLoaded builds the view and answers them, and Destroy drops the
 * queue, the asset and the view together.
 */
#include "client/room/map/WorldMapController.h"

#include "client/assets/AssetItems.h"
#include "client/role/clock/ServerClock.h"
#include "client/room/map/UI_WorldMapWnd.h"
#include "client/room/map/WorldMapView.h"
#include "client/ui/requests/Ask.h"
#include "engine/scene/Template.h"

WorldMapController::WorldMapController() = default;
WorldMapController::~WorldMapController() = default;

WorldMapView* WorldMapController::View() const { return m_view.Get(); }
bool WorldMapController::Showing() const { return m_view && m_view->Show(); }

void WorldMapController::LoadModel(Callback<> callback)
{
    if (m_view)
        return callback();
    m_waiting.push_back(std::move(callback));
    // The mask doubles as the sign that a load is running, so a second caller only joins the
    // queue.
    if (m_mask)
        return;
    m_mask = std::make_unique<Modules::UI::WaitMask>();
    const bool isDay = ServerClock::IsItDaytime();
    m_asset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, isDay ? WorldMapView::AssetName : WorldMapView::AssetName2);
    m_asset->Load({this, &WorldMapController::OnLoaded});
}

void WorldMapController::OnLoaded()
{
    m_mask.reset();
    if (m_asset->Prefab()) {
        SceneObject& map = Instantiate(*m_asset->Prefab());
        map.SetName("WorldMap2(Clone)");
        map.SetPosition({-300, 200, 0});
        m_view = &map.Add<WorldMapView>();
    } else {
        Modules::UI::TellKey("Window_LoadFailed", Modules::UI::Tell::Tip);
    }
    // The queue is emptied before the callbacks run, so one that calls LoadModel again after a
    // failure adds to a fresh list and not to the one being walked.
    for (const Callback<>& callback : std::exchange(m_waiting, {}))
        callback();
}

void WorldMapController::Destroy()
{
    // Callers still waiting are dropped without an answer.
    m_waiting.clear();
    m_mask.reset();
    Retire(std::move(m_asset));
    if (!m_view)
        return;
    engine::Destroy(&m_view->Object());
    Modules::UI::UI_WorldMapWnd::Destroy();
}

void WorldMapController::SetActive(bool active)
{
    if (m_view)
        m_view->SetShow(active);
}

void WorldMapController::DragMap(float x)
{
    if (m_view)
        m_view->DragMap(x);
}
