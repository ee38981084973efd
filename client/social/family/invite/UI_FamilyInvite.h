#pragma once
#include "client/protocol/social/FriendRecords.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace GMClient {
struct GameMSG_S2C_RequestSingleListResult;
struct GameMsg_S2C_FindPlayerRes;
} // namespace GMClient

namespace Modules::UI {

class UI_FamilyInvite;

/// A candidate for the family, or for the player's heart.
class UI_Cell_FamilyInvite : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, lblStar);
    WIDGET(UILabel, lblPos);
    WIDGET(SceneObject, btnInvite);
    WIDGET(UILabel, lblInvite);

public:
    void Show(const BasePlayerInfo& candidate, UI_FamilyInvite& wnd);
};

/// Invites somebody into an empty slot of the family. For the lover's slot it lists single players instead, and the choice
/// leads to the window of the confession.
class UI_FamilyInvite : public UI_PopupWnd {
    WIDGET(UILabel, lblTitle);
    WIDGET(UIWrapContentHelper, cellContent);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(SceneObject, searchRoot);
    WIDGET(UIInput, inputSearch);
    WIDGET(SceneObject, btnSearch);
    WIDGET(SceneObject, btnReset);
    WIDGET(SceneObject, btnID);
    WIDGET(SceneObject, btnName);
    WIDGET(SceneObject, noFindTips);

public:
    static void CreateWnd(bool isLovers);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

    bool IsForLovers() const { return m_isLovers; }
    void InvitePlayer(const BasePlayerInfo& candidate);

private:
    void OnSingles(const GameMSG_S2C_RequestSingleListResult& reply);
    void OnSuggestions(const std::vector<BasePlayerInfo>& suggested);
    void SetFindType(eFindFriendType type);
    void Search();
    void OnFindPlayer(const GameMsg_S2C_FindPlayerRes& reply);
    void ShowList(std::vector<BasePlayerInfo> candidates);

    RowList<UI_Cell_FamilyInvite> m_cells;
    std::vector<BasePlayerInfo> m_inviteList, m_originList; // The second one has the server's suggestions.
    eFindFriendType m_findType = eFindFriendType::eFindFriendType_RoleID;
    double m_nextSearch = 0;
    bool m_isLovers = false;
};

} // namespace Modules::UI
