#pragma once
#include <deque>

#include "client/social/nearby/DistrictPicker.h"
#include "client/social/nearby/LBSMapMarker.h"
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Tells whether the map's touch area is held.
class LBSMapInput : public Component, public UITouchHandler {
public:
    struct IHandler {
        virtual ~IHandler() = default;
        virtual void OnPress(bool pressed) = 0;
    };

    void Initialize(IHandler* handler) { m_handler = handler; }
    void OnPress(bool pressed) override;

private:
    IHandler* m_handler = nullptr;
};

/// The map of the players around the device.
class UI_LBSMapWnd : public QVFullScreenWnd, public LBSMap::IMarkable, public LBSMapInput::IHandler {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UIButton, m_btnLocation);
    WIDGET(LBSMapInput, m_input);
    WIDGET(UIAnimation::Actions::ActionRunner, m_animWindow);
    WIDGET(UI_LBSDistrictPicker, m_objDistrctRoot);
    WIDGET(SceneObject, m_transMarkers);
    WIDGET(LBSMapMarker, m_markerTemplate);

public:
    bool ShowDistrict = false; // Whether the player can look at other places by name.
    SETTINGS(ShowDistrict)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;

    void OnAddMarker(u32 roleId, SceneObject* markerObj) override;
    void OnPress(bool pressed) override { m_lbsMap->SetInputEnable(pressed); }

private:
    void StartLocation();
    void OnLocationFinished(bool succeed, Vec2 lnglat);
    void OnClickClose();
    void OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& info);
    void EndRequest();
    void SortMarkers();

    Ref<LBSMap> m_lbsMap;
    std::vector<Ref<LBSMapMarker>> m_markers; // All that were made, shown or not.
    std::deque<Ref<LBSMapMarker>> m_toGetDataMarkers; // They wait for their profiles. The first one's is under way.
    Lifetime m_patience;
    bool m_gettingPlayerData = false;
    bool m_hadWorldMap = false;
};

} // namespace Modules::UI
