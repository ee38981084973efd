#pragma once
#include "client/role/room/RoomCommonDef.h"
#include "client/role/room/RoomEvents.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// One button of the ring. It knows what the local player may do to the one who is shown, and does it.
class QuickActionBtnItemCtrl : public Component {
    WIDGET(UISprite, m_Btn);
    WIDGET(UISprite, m_Icon);
    WIDGET(UILabel, actionText);

public:
    void InitInfo(Shared<RoomPlayerData> data, QuickActionType actionType, const Vec3& pos);
    void SetBtnState(bool isCanClick);

private:
    bool CanBePressed() const;
    void OnClickBtn();
    void AskToAppoint();
    void AskToKick();
    void OpenWindow();

    QuickActionType m_ActionType = QuickActionType::None;
    Shared<RoomPlayerData> m_RoomPlayerData;
};

/// A ring of actions around a participant's photo. It is opened with the Shared<RoomPlayerData>.
class UI_QucikActionWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BgBtn);
    WIDGET(PersonCell, m_person);
    WIDGET(SceneObject, itemParentObj);
    WIDGET(SceneObject, itemObj);
    WIDGET(TweenScale, root);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void RegisterMessage() override;

    void SendChangeRoomHost(i16 newHostPos);
    void QuitPlayerIsHideQuickWndByPos(u32 delID);
    void HidePanel();

private:
    void ShowPlayer(const UIWndData& wndData);
    void Reveal();
    void BuildRing();
    void OnClickBg();
    void OnChangeHostFail(EChangeRoomHostRes result);

    Shared<RoomPlayerData> m_PlayerData;
    CellList<QuickActionBtnItemCtrl> m_quickActionItemList;
    ProfileRequest m_profile;
    std::shared_ptr<Endable> m_appointing; // The wait mask.
};

} // namespace Modules::UI
