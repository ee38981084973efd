/*
 * Holds the widgets, row lists and data behind the two sliding panels, and leaves the wording of
 * the room's title to derived windows. Row n of a list shows element n of the vector that belongs
 * to it, so a vector and its list's count have to change together.
 */
#pragma once
#include "client/room/hud/cards/ActionAskQueue.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

struct Item_t_world_npc;

namespace Modules::UI {

class UI_Cell_NPCInfo;
class UI_Cell_RoomPlayerInfo;

/// What the windows of all open-world rooms share: the room's number and the way to another line, the panels of players and
/// characters, and the invitations to joint actions.
class RoomListsWnd : public QVNormalWnd, public LanguageFollower {
protected:
    WIDGET(SceneObject, btnChangeRoom);
    WIDGET(UILabel, lblRoomID);
    WIDGET(UIWrapContentHelper, m_CellContent);
    WIDGET(SceneObject, m_playerCell);
    WIDGET(TweenPosition, tp_PlayerPanel);
    WIDGET(UIWidget, btnOpenPlayerPanelSpr);
    WIDGET(SceneObject, playerPanelCollider);
    WIDGET(UIWrapContentHelper, m_ShopCellContent);
    WIDGET(SceneObject, m_npcCell);
    WIDGET(TweenPosition, tp_ShopPanel);
    WIDGET(UIWidget, btnOpenShopPanelSpr);
    WIDGET(SceneObject, ShopPanelCollider);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    // The title is text with the number already put in, so it must be built again in the new
    // language.
    void OnLanguageSwitched() override { RefreshRoomID(); }

protected:
    // An override must return a text key whose translation contains {0}, the place of the room's
    // number.
    virtual std::string_view RoomNameKey() const { return "房间{0}"; }

    ActionAskQueue m_invitations;

private:
    void OpenFishing();
    void RefreshRoomID();
    void RefreshPlayerPanel();
    void FillPlayer(UI_Cell_RoomPlayerInfo& cell, int index);
    void FillNpc(UI_Cell_NPCInfo& cell, int index);

    RowList<UI_Cell_RoomPlayerInfo> m_ListCell;
    RowList<UI_Cell_NPCInfo> m_ListCellNpc;
    // Taken anew from the room's record on show and on each refresh; it doesn't follow the record
    // by itself.
    std::vector<Shared<RoomPlayerData>> m_listPlayer;
    // The characters of the current stage only. If it is empty, the button for their panel is
    // hidden.
    std::vector<Row<Item_t_world_npc>> m_npcConfigList;
};

} // namespace Modules::UI
