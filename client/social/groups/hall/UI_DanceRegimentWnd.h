#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/room/world/RoomListsWnd.h"
#include "client/social/groups/hall/BlessBagItemCtrl.h"
#include "client/social/groups/hall/CatchGame.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "engine/ui/UIControls.h"

struct Item_t_god_constant;

namespace Modules::UI {

/// The window of the dance group's hall. Its buttons lead to everything that members do there. In the hot spring it shows the
/// soaps and the experience gained, and during the blessing ceremony the bags that the group has earned.
class UI_DanceRegimentWnd : public RoomListsWnd, public ILittleRedPointable {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, handleBtn);
    WIDGET(UIButton, BtnHelp);
    // The fold with what members do
    WIDGET(SceneObject, extendNode);
    WIDGET(TweenPosition, tweenPos);
    WIDGET(UIButton, btnShowClothNode);
    WIDGET(UIButton, btnHideClothNode);
    WIDGET(SceneObject, commonBtnCtrl);
    WIDGET(UIButton, baseBtn);
    WIDGET(UIButton, facilityBtn);
    WIDGET(UIButton, cardBtn);
    WIDGET(UIButton, treeSignBtn);
    WIDGET(UIButton, spaBtn);
    // The hot spring
    WIDGET(SceneObject, hotSpringBtnCtrl);
    WIDGET(UIButton, btnThrowSoap);
    WIDGET(UIButton, btnPickUpSoap);
    WIDGET(UIButton, btnBubbles);
    WIDGET(GroupCatchGame, m_bubbleGame);
    WIDGET(UIButton, btnRemove);
    WIDGET(UILabel, throwCountLbl);
    WIDGET(UILabel, pickUpCountLbl);
    WIDGET(SceneObject, hotSpringExpRoot);
    WIDGET(UILabel, hotSpringExpLbl);
    WIDGET(UILabel, hotSpringAddExpLbl);
    // The guardian god and its blessing
    WIDGET(SceneObject, guardianAngleNode);
    WIDGET(UIButton, guardianAngleBtn);
    WIDGET(UI_LabelCountDown, labelCountDown);
    WIDGET(SceneObject, timeCounterNode);
    WIDGET(UILabel, timeCounterLbl);
    WIDGET(SceneObject, godBtnNode);
    WIDGET(UIButton, goBlessBtn);
    WIDGET(UIButton, overBlessBtn);
    WIDGET(SceneObject, blessBagNode);
    WIDGETS(BlessBagItemCtrl, blessBagArray, 5);
    WIDGET(UISlider, bleeExpValSpr);
    WIDGET(UIButton, blessTipsBtn);

public:
    /// Whoever lets the player out of the hall. The current director does.
    class IHandler {
    public:
        virtual ~IHandler() = default;
        virtual void QuitDanceGroup() = 0;
    };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void SetActiveByRoot(bool state) override;
    void Update() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void Unfold(bool isOpen);

    // The hot spring
    void OpenHotSpringFun(bool isEnter);
    void EnterHotSpringRes(bool isEnter, u32 dailyExp);
    void BeginDailyExp(u32 dailyExp);
    void OnRefreshRoleExp();
    void RefreshSoapCount();
    void OnClickPickUpSoap();
    void ActionBuildOrRemoveRes();

    // The guardian god and its blessing (HallBlessing.cpp)
    void BindBlessing();
    void RegisterBlessing();
    void ShowEnterGodFunTimeCounter();
    void ShowTimeCounter();
    void RefresnBlessBagsStatus(bool isShowBlessUI);
    void RefreshBlessBagInfo(u32 godId);
    void RefreshBlessBagsStatus();
    void RefreshBlessExp();
    void ShowExtraReward();
    void JoinBlessSuc();
    void ShowBlessTips();

    bool m_isInHotSpring = false;
    u32 m_dailyExp = 0; // The experience of today's baths before this one or, if the day has changed during it, 0.
    u32 m_enterExp = 0; // The player's experience at that moment.
    u32 m_expUpperLimit = 0;
    float m_godTimeCounter = 0;
    u32 m_blessPoints = 0; // As the window has seen them last.
};

} // namespace Modules::UI
