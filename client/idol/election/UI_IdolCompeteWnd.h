/*
 * Holds the widgets and the state of a window with two panels, of which one shows at a time. The
 * Show methods fill a panel from ClientIdol, the Refresh methods adjust it, and the On methods
 * answer taps and messages. The handlers go by m_currentCompeteType to know which panel they
 * touch.
 */
#pragma once
#include "client/idol/election/IdolElectionCells.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"

namespace GMClient {
// Naming the underlying type lets the enum be used here without its header; it has to match the
// definition.
enum class ERequestToStartRes : u8;
}

namespace Modules::UI {

/// The first half of the weekly election: the sign-up, and the weed-out with its songs and its ranking.
class UI_IdolCompeteWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureBg);
    WIDGET(UIButton, m_btnBack);
    WIDGET(SceneObject, m_signUpPanel);
    // Of this and the next two exactly one is active, as RefreshSignUpBtnState sees to.
    WIDGET(SceneObject, m_btnSignUp);
    WIDGET(SceneObject, m_btnSigned);
    WIDGET(SceneObject, m_btnCantSignUp);
    WIDGET(UI_LabelCountDown, m_labelSignUpTimeTip);
    WIDGETS(UI_IdolSoundItem, m_signUpSongs, 3);

    WIDGET(SceneObject, m_competePanel);
    WIDGET(UI_LabelCountDown, m_labelCompeteTimeTip);
    // Must have as many cells as m_signUpSongs, since OnHideWnd cleans both in one loop.
    WIDGETS(UI_IdolSoundItem, m_competeSongs, 3);
    WIDGET(SceneObject, m_rankGrid);
    WIDGET(SceneObject, m_rankPattern);
    WIDGET(SceneObject, m_mineGroup);
    WIDGET(UITexture, m_mineLogo);
    WIDGET(UILabel, m_mineName);
    WIDGET(UILabel, m_mineCharm);
    WIDGET(UILabel, m_mineCall);
    WIDGET(UILabel, m_mineRank);
    WIDGET(IdolStreakBadge, m_btnMineDebuff);
    // Takes the place of m_mineGroup when there is no entry to show.
    WIDGET(UILabel, m_labelNotSignUp);

    WIDGET(SceneObject, m_btnReward);
    WIDGET(IdolRewardPanel, m_rewardPanel);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void ShowSignUpPanel();
    void ShowCompetePanel();
    void RefreshSignUpBtnState(bool isSignedUp);
    void RefreshCompeteUI();
    void ShowMyGroupRankMessage(bool isSignedUp);
    void HideStartButtons();
    void OnClickSignUp();
    void OnSignUpCompeteFinish(u32 code);
    void OnStartDanceRes(ERequestToStartRes result);
    void OnGetCompeteMessageFinish();
    void OnGetCompeteMessageFailed();
    void MineBeRemovedGroup();

    // The part on screen, which can lag behind ClientIdol's m_competeType until the next answer is
    // handled.
    IdolCompeteType m_currentCompeteType{};
    CellList<UI_IdolRankItem> m_ranks;
    ImageSlot m_background;
    IdolLogo m_logo;
    std::shared_ptr<Endable> m_refreshing; // The wait mask after a dance.
};

/// Opens the history of one group, or of two that have met.
void ShowBattleHistory(const std::vector<IdolBattleHistory>& groups, UIFlag previous);

} // namespace Modules::UI
