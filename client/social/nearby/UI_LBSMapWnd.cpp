/*
 * Runs the map window: it starts a location each time it is shown and keeps a marker for each role
 * passed to OnAddMarker. New markers join a queue, Update asks for one profile at a time, and
 * either the answer or a timeout ends the request through EndRequest, which drops the front of the
 * queue. Meanwhile m_gettingPlayerData keeps Update from starting another.
 */
#include "client/social/nearby/UI_LBSMapWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/room/map/WorldMapController.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(LBSMapInput)
WINDOW(UI_LBSMapWnd, ui_lbsmap, ui_society)

void LBSMapInput::OnPress(bool pressed)
{
    if (m_handler)
        m_handler->OnPress(pressed);
}

void UI_LBSMapWnd::InitWndOnAwake()
{
    // The map has to exist before the window is shown or touched, because StartLocation and
    // OnPress both go straight to m_lbsMap.
    m_lbsMap = &LBSMap::Create(Object(), *this);
    OnClick(*m_btnClose, {this, &UI_LBSMapWnd::OnClickClose});
    m_btnLocation->OnClick({this, &UI_LBSMapWnd::StartLocation});
    m_input->Initialize(this);
    m_markerTemplate->SetIsShow(false);
    m_objDistrctRoot->SetIsShow(ShowDistrict);
    ClientTask::Singleton().SendMsgGetQuestAction(EQuestAction::EQuestAction_UseLBS);
}

void UI_LBSMapWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    WorldMapController& map = AppInterface::GetGUIModule().WorldMapCtrl();
    m_hadWorldMap = map.Showing();
    if (m_hadWorldMap)
        map.SetActive(false);
    StartLocation();
}

void UI_LBSMapWnd::RegisterMessage()
{
    Messenger::AddListener(ClientProfiles::Str_OnGetOtherPlayerInfoHandle, {m_shown, this, &UI_LBSMapWnd::OnGetPlayerInfoRes});
}

void UI_LBSMapWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // The exchange clears the flag, so the world map comes back once, and only if OnShowWnd was
    // what hid it.
    if (std::exchange(m_hadWorldMap, false))
        AppInterface::GetGUIModule().WorldMapCtrl().SetActive(true);
}

void UI_LBSMapWnd::OnClickClose()
{
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_society)
        UIManager::Open(previous);
}

void UI_LBSMapWnd::StartLocation() { m_lbsMap->LocationAsync({m_shown, this, &UI_LBSMapWnd::OnLocationFinished}); }

void UI_LBSMapWnd::OnLocationFinished(bool succeed, Vec2 lnglat)
{
    m_animWindow->Stop();
    m_animWindow->Run();
    if (ShowDistrict)
        m_objDistrctRoot->ShowPlace(*m_lbsMap, succeed ? std::optional(lnglat) : std::nullopt);
}

// ---- The players

void UI_LBSMapWnd::OnAddMarker(u32 roleId, SceneObject* markerObj)
{
    // A role keeps its one marker. RemoveMarker only hides it, so a role that is added again finds
    // it here, and it is shown again without being queued for a second profile.
    const auto known =
        std::ranges::find_if(m_markers, [roleId](const auto& marker) { return marker && marker->RoleId() == roleId; });
    const bool isNew = known == m_markers.end();
    if (isNew) {
        m_markers.emplace_back(m_markerTemplate->Copy<LBSMapMarker>(*m_transMarkers));
        m_markers.back()->RemoveMarker = [](LBSMapMarker* marker) { marker->SetIsShow(false); };
        m_toGetDataMarkers.push_back(m_markers.back());
    }
    LBSMapMarker& marker = isNew ? *m_markers.back() : **known;
    marker.Initialize(*m_lbsMap, roleId, markerObj);
    marker.SetIsShow(true);
}

/// The profiles are fetched one after the other, while the player can use the map.
void UI_LBSMapWnd::Update()
{
    if (m_toGetDataMarkers.empty() || m_gettingPlayerData)
        return;
    m_gettingPlayerData = true;
    // The timer has to be set before the branches below. Two of them can reach EndRequest at once,
    // which ends m_patience; a timer set after that would later drop some other marker from the
    // queue.
    After(TimedRequest::kPatience, {m_patience, this, &UI_LBSMapWnd::EndRequest});
    const Ref<LBSMapMarker> marker = m_toGetDataMarkers.front();
    if (!marker)
        EndRequest();
    else if (const Shared<OtherPlayerInfo> fresh = ClientProfiles::Singleton().GetOtherPlayerInfo(marker->RoleId()))
        OnGetPlayerInfoRes(fresh);
    else
        ClientProfiles::Singleton().GetOtherPlayerInfoInBackground(marker->RoleId());
}

void UI_LBSMapWnd::OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& info)
{
    // A profile that is not the front marker's is ignored, such as one that comes after the
    // timeout has dropped its marker. Otherwise it would end the request of another player.
    if (m_toGetDataMarkers.empty() || !m_toGetDataMarkers.front() || m_toGetDataMarkers.front()->RoleId() != info->RoleID())
        return;
    m_toGetDataMarkers.front()->Reset(info);
    EndRequest();
    SortMarkers();
}

/// A player whose profile does not come stays on the map without a name.
void UI_LBSMapWnd::EndRequest()
{
    m_patience.End();
    m_gettingPlayerData = false;
    if (!m_toGetDataMarkers.empty())
        m_toGetDataMarkers.pop_front();
}

/// A marker that is lower on the screen lies above the others.
void UI_LBSMapWnd::SortMarkers()
{
    std::vector<Ref<LBSMapMarker>> byHeight = m_markers;
    // Sorts by falling y: heights 300, 100 and 200 get the orders 1, 3 and 2. The stable sort
    // leaves markers of equal height in the order in which they were made.
    std::ranges::stable_sort(
        byHeight, std::greater<>(), [](const Ref<LBSMapMarker>& marker) { return marker->Object().Position().y; });
    for (std::size_t i = 0; i < byHeight.size(); ++i)
        byHeight[i]->SetOrder(static_cast<int>(i) + 1);
}

} // namespace Modules::UI
