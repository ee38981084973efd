#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UIControls.h"

class WorldMapView;

namespace Modules::UI {

/// The flat layer over the world map: a name plate on each building, with its lock and its red dot.
class UI_WorldMapWnd : public UIWndBase, public ILittleRedPointable, public LanguageFollower {
    WIDGETS(SceneObject, m_names, 16); // In the order of the building types.
    WIDGET(UIButton, m_btnBack);

public:
    static void Create();
    static void Destroy();

    void SetWndFlag() override { m_UIID = UIFlag::ui_world_map; }
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnHideWnd() override;
    void OnLanguageSwitched() override { RefreshMapLockStatus(); }
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    /// Puts each plate over its building, and hides those that have none.
    void Reset(const WorldMapView& map);

private:
    void RefreshMapLockStatus();
};

} // namespace Modules::UI
