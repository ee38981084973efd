#pragma once
#include "client/role/room/RoomCommonDef.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The refusal that a seated player gets for all that needs standing up.
inline constexpr std::string_view kStandUpFirst = "您当前的状态无法执行此操作，请先切换至站立状态再试。";

/// The strip of controls over every room: mount, wings, flight, the running action card, the spirit's skills and the baby.
class UI_RoomCommonWnd : public QVNormalWnd {
    WIDGET(SceneObject, rootNode);
    WIDGET(UIGrid, m_Grid);
    WIDGET(UISprite, btnRemove);
    WIDGET(UISprite, btnRideSpr);
    WIDGET(UISprite, btnFlySpr);
    WIDGET(UISprite, btnSpiritSpr);
    WIDGET(UISprite, btnBabySpr);
    WIDGETS(UISprite, btnSpiritSkill, 4);
    WIDGET(UISprite, btnBabyCarry);
    WIDGET(UISprite, btnBabyView);
    WIDGET(UISprite, btnMagicChangeCloth);
    WIDGET(SceneObject, spiritExtendCollider);
    WIDGET(SceneObject, btnQuickCarry);
    WIDGET(SceneObject, m_skillPanel);
    WIDGET(SceneObject, m_babyPanel);
    WIDGET(UISprite, btnFlight);
    WIDGET(SceneObject, btnGoUp);
    WIDGET(SceneObject, btnGoDown);

public:
    CLASS_ENUM(UIFlightState, u8, Activate = 1, TakeOff, Landing)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

    /// Switches one of the leading spirit's skills on or off, or tells the player why that cannot be.
    static void JudgeUseSkill(eSpiritSkillType type);

private:
    /// The texts and the move type in which the mount's button differs from that of the wings.
    struct Transport;

    void RefreshPlayerActionState();
    void RefreshRootStatus(bool isHide);
    void CheckBabyViewState();
    void RefreshFlightUI();
    void ShowFlightButton(UIFlightState state);
    void OnClickBtnFight();
    void Land();
    void TakeOff();
    void SwitchTransport(const Transport& transport, bool isEquipped);
    void OpenPanel(SceneObject& panel);
    void OnClickBtnCloseExtendBtn();
    void UpdateSpiritSkillBtn();
    void OnClickSpiritSkill(int index);
    void OnClickBtnBabyView();

    bool m_isUsingBabyView = false;
    std::optional<double> m_tipsTime; // When the player was last told that nothing is equipped.
    bool m_canClickBtnRideOn = false, m_canClickBtnFly = false;
    UIFlightState m_currentFlightState = UIFlightState::Activate;
    u32 m_flightItemID = 0;
};

} // namespace Modules::UI
