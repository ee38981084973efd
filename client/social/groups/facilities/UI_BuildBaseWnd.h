#pragma once
#include "client/social/groups/GroupFacilities.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
enum class eBaseBuildType : i32;
}
namespace GMClient {
struct GameMsg_S2C_DanceGroup_UpdateFacilityRes;
}

namespace Modules::UI {

/// One way to work on a facility: its price, what it adds and what the player gets for it.
class BuildItemCtrl : public Component {
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, buildTypeLbl);
    WIDGET(UILabel, costLbl);
    WIDGET(UILabel, rewardValLbl);
    WIDGET(UISprite, iconSpr);
    WIDGET(UISprite, moneyIconSpr);
    WIDGET(UIButton, useBtn);

public:
    int index = 1; // The row of t_dance_company_facilities.
    SETTINGS(index)

    void InitInfo(eBaseBuildType buildType);
    u32 RewardCount() const { return m_rewardCount; }

    Signal<int> m_onUsed; // The player has asked for it, and can pay.

private:
    u32 m_rewardCount = 0;
};

/// Lets the player build up the base, care for the tree or clean the hot spring.
class UI_BuildBaseWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_shade); // It is there only when the window stands alone.
    WIDGET(SceneObject, m_frame);
    WIDGET(UIButton, closeBtn);
    WIDGET(UILabel, m_facilityLbl);
    WIDGET(UILabel, tipsLbl);
    WIDGETS(BuildItemCtrl, itemArray, 3);

public:
    /// Shows the facility, also when the window is open already.
    static void Open(eBaseBuildType facility, Lifetime& opener); // The opener may go while the window still loads.

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void SetBaseInfo(eBaseBuildType facility);
    void RefreshCountInfo();
    void SendMsgUpdateFacilityRes(const GameMsg_S2C_DanceGroup_UpdateFacilityRes& result);

    eBaseBuildType m_baseBuildType{};
    int m_used = 0; // The option whose answer is awaited.
};

} // namespace Modules::UI
