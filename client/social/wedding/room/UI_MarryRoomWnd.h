#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/hud/cards/ActionAskQueue.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

class UI_MarryRoomWnd;

/// A seat of the wedding: the couple has the first two, the attendants the next two.
class UI_Cell_MarryPlayerList : public Component {
    WIDGET(SceneObject, infoObj);
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, lblName);
    OPTIONAL_WIDGET(UILabel, lblPosition);
    OPTIONAL_WIDGET(SceneObject, btnAddPos); // An empty seat of an attendant can be given to a guest.

public:
    void Show(i32 pos, const Shared<RoomPlayerData>& player, UI_MarryRoomWnd& wnd);
    void Hide() { Object().SetActive(false); }
};

/// Lets the host choose the guest who becomes an attendant.
class UI_MarryPromotePosCtrl : public Component {
    WIDGET(TweenPosition, tpPromotePos);
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, btnOK);
    WIDGET(SceneObject, colliderObj);
    WIDGET(SceneObject, listGrid);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, m_noGuests);

public:
    void Awake() override;
    void Show();
    void Hide();
    void Refresh(); // It does nothing while the panel is hidden.

private:
    void ChoosePlayer(u32 roleID);
    void Promote();

    CellList<SceneObject> m_players;
    std::vector<u32> m_guests;
    u32 m_chooseRoleID = 0;
};

/// The overlay of the wedding room: its seats, and the host's buttons.
class UI_MarryRoomWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, m_before);
    WIDGET(SceneObject, m_after);
    WIDGET(UISprite, btnBegin);
    WIDGET(UISprite, btnInvite);
    WIDGET(UIWidget, btnFunCtrl);
    WIDGET(UIToggle, changeGuestsToggle);
    WIDGET(UIGrid, masterGrid);
    WIDGET(SceneObject, m_guestsPage);
    WIDGET(UIGrid, guestsGrid);
    WIDGETS(UI_Cell_MarryPlayerList, masterPlayers, 4);
    WIDGETS(UI_Cell_MarryPlayerList, guests, 8);
    WIDGET(SceneObject, m_noGuests);
    WIDGET(UI_MarryPromotePosCtrl, promotePosCtrl);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void SetActiveByRoot(bool state) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void ClickAddPos();
    static void ClickPlayerIcon(u32 roleID);

private:
    void InitPlayerListUI();
    void ShowPage();
    void ChangeBtnState();
    void OnClickBegin();
    void OnClickInvite();
    static bool CheckIsEquipRing(const RoomPlayerData& player);
    static void QuitRoom();

    ActionAskQueue m_invitations;
};

} // namespace Modules::UI
