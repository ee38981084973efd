#pragma once
#include "client/protocol/room/RoomRecords.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
struct GameMsg_S2C_GetRoomListRes;
} // namespace GMClient

namespace Modules::UI {

/// One line of an open-world room, and how full it is.
class UI_ChangeRoomWidget : public Component {
    WIDGET(SceneObject, m_objUnselected);
    WIDGET(SceneObject, m_objSelected);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelState);
    WIDGET(UISlider, m_bar);

public:
    static std::string_view GetState(float load); // It returns a text key.
    void ShowUI(const RoomBriefInfo& info, bool isSelected);
};

/// Lists the parallel rooms of the kind that the player is in, and moves the player to another one.
class UI_ChangeRoomWnd : public QVNormalWnd {
    WIDGET(UILabel, lblRoomName);
    WIDGET(UIButton, btnOK);
    WIDGET(UIButton, btnCancel);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_template);

public:
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void AskNextPage();
    void OnGetRoomListRes(const GameMsg_S2C_GetRoomListRes& reply);
    void FillCell(UI_ChangeRoomWidget& cell, int index);
    void OnClickBtnOK();
    void OnSwithchRoomSuc();
    void OnSwithchRoomFail(u32 code);

    RowList<UI_ChangeRoomWidget> m_WidgetList;
    std::vector<RoomBriefInfo> m_RoomList;
    u32 m_curRoomID = 0;
    i32 m_curPage = -1;
    u32 m_totalCount = 0;
    std::optional<WaitMask> m_listing;
};

} // namespace Modules::UI
