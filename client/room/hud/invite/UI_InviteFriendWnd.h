#pragma once
#include <set>

#include "client/protocol/room/RoomRecords.h"
#include "client/room/hud/invite/PlayerInviteEnterRoom.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

class UI_InviteFriendWnd;

/// A player who can be ticked for an invitation, unless the last one is less than 15 seconds old.
class UI_Cell_InviteFriendItem : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, posNameLbl);
    WIDGET(UISprite, constellationSpi);
    WIDGET(SceneObject, checkBox);
    WIDGET(SceneObject, m_ticked);
    WIDGET(UILabel, timeCountDownLbl);

public:
    void ShowUI(const PlayerInviteEnterRoom& data, UI_InviteFriendWnd& inviteWnd);
    void Update() override;

private:
    void CheckColdDown();
    void CheckBoxChange();

    u32 m_roleId = 0;
    Ref<UI_InviteFriendWnd> m_wnd;
};

/// The host invites free players, friends or members of the dance group into the room. The yacht's window derives from it.
class UI_InviteFriendWnd : public QVNormalWnd {
    WIDGET(SceneObject, objBackBtn);
    WIDGET(UIWrapContentHelper, cellContent);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, m_nobody);
    WIDGET(SceneObject, inviteBtn);
    WIDGET(UI_TagManager, m_tabs);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    bool IsSatisfy(u32 roleID, u32 unlockLevel) const;
    /// Returns the seconds until the player can be invited again. They go on counting when the window is closed.
    static double SecondsUntilNextInvitation(u32 roleID);
    bool IsTicked(u32 roleID) const { return m_inviteePlayerRoleIdList.contains(roleID); }
    void RefereshHadInvitedPlayerList(bool isAdd, u32 roleID);

protected:
    /// The answer is RefreshInvitePlayersTimeCountDown.
    virtual void SendInvitations(const std::vector<u32>& roleIds);

private:
    void ShowCurrentTypeItem(int tab);
    void RefreshInviteePlayerList(const std::vector<PlayerInviteEnterRoom>& list);
    void ClickInviteBtn();
    void RefreshItemTimeCountDown();

    RowList<UI_Cell_InviteFriendItem> m_listContentCell;
    std::vector<PlayerInviteEnterRoom> m_invitePlayerList;
    std::set<u32> m_inviteePlayerRoleIdList;
    ERoomInviteType m_inviteeType{};
};

} // namespace Modules::UI
