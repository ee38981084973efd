#pragma once
#include "client/progress/travel/ClientWorld.h"
#include "client/room/world/ActionAskQueue.h"
#include "client/ui/UIWndBase.h"
#include "client/ui/widgets/lists/RowList.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

struct Item_t_world_npc;

namespace Modules::UI {

class UI_Cell_NPCInfo;
class UI_Cell_RoomPlayerInfo;

/// What the windows of the town and the beach share: the room's number, the way out, the countdown of the daily event,
/// the panels of players and characters, and the invitations to joint actions.
class WorldRoomWnd : public QVNormalWnd, public LanguageFollower {
protected:
    WIDGET(SceneObject, btnClose);
    WIDGET(UILabel, lblNextRfTime);
    WIDGET(SceneObject, btnQuickEnterCtrl);
    WIDGET(SceneObject, btnInvite);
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
    void OnLanguageSwitched() override { RefreshRoomID(); }
    void Update() override;

protected:
    virtual std::optional<WorldEvent> DailyEvent() const { return {}; }
    virtual void RefreshRefreshTipsLabel(); // Each second.
    virtual std::string_view RoomNameKey() const { return "房间{0}"; }
    virtual void Leave() = 0; // The player has confirmed the way out.

    ActionAskQueue m_invitations;

private:
    void OnClickBtnClose();
    void RefreshRoomID();
    void RefreshPlayerPanel();
    void FillPlayer(UI_Cell_RoomPlayerInfo& cell, int index);
    void FillNpc(UI_Cell_NPCInfo& cell, int index);

    RowList<UI_Cell_RoomPlayerInfo> m_ListCell;
    RowList<UI_Cell_NPCInfo> m_ListCellNpc;
    std::vector<Shared<RoomPlayerData>> listPlayer;
    std::vector<Row<Item_t_world_npc>> npcConfigList;
};

} // namespace Modules::UI
