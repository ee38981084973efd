#pragma once
#include "client/protocol/room/RoomRecords.h"
#include "client/role/clock/Deadline.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIDropDown.h"

struct Item_t_quest_encounter;
namespace GMClient {
struct GameMsg_S2C_Meet_NotifyMeetRes;
struct MeetInfo;
} // namespace GMClient

namespace Modules::UI {

/// What the player wishes of a meeting: with whom, and whether the search begins by itself after the login.
class SetNodeCtrl : public Component {
    WIDGET(UIButton, m_toggleBtn);
    WIDGET(SceneObject, m_toggleMark);
    WIDGET(UIDropDown, m_sexFilter);

public:
    void Awake() override;
    void Show();

private:
    void OnClickToggleBtn();
    void OnSexChosen(int sex);
};

/// The search by hand: ready, running, or resting after a search that was cancelled.
class HandComeAcrossCtrl : public Component {
    WIDGET(SceneObject, infoNode);
    WIDGET(UIButton, startBtn);
    WIDGET(UILabel, timesLbl);
    WIDGET(SetNodeCtrl, m_settings);
    WIDGET(SceneObject, timerNode);
    WIDGET(UILabel, labelTimer);
    WIDGET(UIButton, cancelMeetBtn);
    WIDGET(SceneObject, cdNode);
    WIDGET(UILabel, cdTimer);

public:
    void Awake() override;
    void RefreshUI(Callback<> onOver);

private:
    Deadline m_countdown;
};

/// What the two do after they have met: three quests, and then perhaps a heart.
class ResultNodeCtrl : public Component {
    WIDGET(SceneObject, m_taskInfo);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, descLbl);
    WIDGET(UILabel, numLbl);
    WIDGET(RewardList, m_rewards);
    WIDGET(UIButton, goBtn);
    WIDGET(SceneObject, m_overTask);
    WIDGET(UILabel, tipsLbl);
    WIDGET(UIButton, heartBtn);
    WIDGET(UIButton, dropBtn);
    WIDGET(SceneObject, m_canDropNode);
    WIDGET(UILabel, canDropTimer);
    WIDGET(UILabel, autoDropTimer);

public:
    void Awake() override;
    void ShowTaskInfo(u32 taskId);
    void ShowOverTaskInfo();
    void RefreshBeLikedTips();

private:
    void CalTimeDownd();
    void OnClickGo();

    Row<Item_t_quest_encounter> m_currMeetTaskCfg;
    Deadline m_canDrop, m_autoDrop;
};

/// The server pairs a single player with somebody. It opens with a ComeAcrossWndExtend, or without data.
class UI_ComeAcrossWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(PersonCell, m_selfHead);
    WIDGET(SceneObject, m_otherRoot);
    WIDGET(PersonCell, m_otherHead);
    WIDGET(SceneObject, m_unknown);
    WIDGET(HandComeAcrossCtrl, handCtrl);
    WIDGET(SceneObject, autoCtrl); // It circles while the search runs.
    WIDGET(ResultNodeCtrl, resultCtrl);

public:
    struct ComeAcrossWndExtend {
        bool isEnterMeetRoom = false;
    };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

    void RefreshUIStatus();
    void RefreshHandComeAcrossStatus(bool isAuto); // For scripts: an automatic search leaves nothing to press.
    void EnterRoom();

private:
    void ShowHeads();
    void ShowTaskInfo(u32 taskId);
    void RefreshOverTaskNodeStatus(bool active);
    void RefreshMeetRes(const GameMsg_S2C_Meet_NotifyMeetRes& msg);
    void OnQuickEnterRoomFail(EQuickEnterRoomRes result);

    std::shared_ptr<WaitMask> m_entering;
};

/// Tells that two who met have become lovers or friends, and closes by itself.
class UI_ComeAcrossResWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(SceneObject, m_lovers);
    WIDGET(SceneObject, m_friends);

public:
    static void Create(int meetRes);

    void OnShowWnd(const UIWndData& wndData) override;
};

} // namespace Modules::UI
