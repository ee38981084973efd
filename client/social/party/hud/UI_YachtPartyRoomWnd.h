#pragma once
#include "client/role/clock/Deadline.h"
#include "client/room/hud/cards/ActionAskQueue.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

namespace ClientData {
struct ClientPartyGame;
}

namespace Modules::UI {

class UI_Cell_RoomPlayerInfo;

/// Tells for two seconds who has won a blessing game, and what.
class PartyGameEndWnd : public Component {
    WIDGET(SceneObject, noWinnerTips);
    WIDGET(SceneObject, hasWinner);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblGoldReward);
    WIDGET(UILabel, lblGemReward);

public:
    void Show(const ClientPartyGame& lastGame);
    void Hide();
};

/// The head-up display of a yacht party: its hosts and guests, the pot, the hosts' buttons and the blessing game.
class UI_YachtPartyRoomWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(UILabel, m_RoomNum);
    WIDGET(UISprite, m_RoomTypeSprite);
    WIDGET(PersonCell, m_birthdayHost);
    WIDGETS(PersonCell, m_weddingHosts, 2);
    WIDGET(SceneObject, m_potPanel);
    WIDGET(UILabel, m_RewardGoldLabel);
    WIDGET(UILabel, m_RewardGemLabel);

    WIDGET(SceneObject, m_downRow);
    WIDGET(UIGrid, m_BtnGrid);
    WIDGET(SceneObject, m_RewardBtn);
    WIDGET(SceneObject, m_InviteBtn);
    WIDGET(SceneObject, m_GiftBtn);
    WIDGET(SceneObject, m_LoveMoreBtn);
    WIDGET(SceneObject, m_StartPartyBtn);
    WIDGET(SceneObject, m_FunctionSelectObj);
    WIDGET(SceneObject, m_StandUpBtn);
    WIDGET(SceneObject, m_SendWishBtn);
    WIDGET(UISprite, m_sendCD);
    WIDGET(SceneObject, m_toHost); // It turns round the button of the wishes.

    WIDGET(UIWrapContentHelper, m_CellContent);
    WIDGET(SceneObject, m_playerCell);
    WIDGET(TweenPosition, tp_PlayerPanel);
    WIDGET(SceneObject, btnOpenPlayerPanelSpr);
    WIDGET(SceneObject, playerPanelCollider);

    WIDGET(SceneObject, gameTimeRoot);
    WIDGET(UILabel, lblLeftTime);
    WIDGET(UILabel, lblHighScore);
    WIDGET(PartyGameEndWnd, gameEndWnd);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;
    /// The room's other controls and the name plates come and go with this window.
    void SetActiveByRoot(bool state) override;

private:
    void ShowHosts();
    void OnGetPlayerInfo();
    void RefreshPartyGameReward();
    void RefreshPartyBtn();
    void RefreshPlayers();
    void OnClickBtnOpenPlayerPanel();
    void OnStartPartyClick();
    void OnClickSendWish();
    void PointToHost();
    void ChangeDownBtnRootActive(bool active);
    void OnChangeSkyWheelView(bool isSitting);

    void OnPartyGameStart();
    void OnRefreshPartyGameScore();
    void OnPartyGameEnd(const ClientPartyGame& lastGame);

    RowList<UI_Cell_RoomPlayerInfo> m_ListCell;
    std::vector<Shared<RoomPlayerData>> m_listPlayer;
    Shared<OtherPlayerInfo> m_player1, m_player2; // The profiles of the hosts.
    ActionAskQueue m_invitations;
    EffectSlot m_startPartyAsset;
    Deadline m_clock;
    std::optional<double> m_sendTime; // When the last wish was thrown.
    bool m_isShowBubbleScreen = false;
};

} // namespace Modules::UI
