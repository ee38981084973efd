#pragma once
#include "client/role/clock/Deadline.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_LotteryLine.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

enum class AdvertisementResult : int;
namespace GMClient {
struct GameMsg_S2C_UseQVSlotMachineRes;
}

namespace Modules::UI {

/// The slot machine that takes an advertisement for a spin. The server draws the prize, and the reels show its pictures.
class UI_QVAdsSlotMachine : public QVFullScreenWnd {
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnGo);
    WIDGET(SceneObject, m_btnCannotGo);
    WIDGET(UIButton, m_btnRule);
    WIDGET(SceneObject, m_ruleRoot);
    WIDGET(UITexture, m_txLotteryBG);
    WIDGET(UITexture, m_txBG);
    WIDGETS(UI_LotteryLine, m_lines, 3);
    WIDGET(UILabel, m_BeginDraw);
    WIDGET(UILabel, m_drawTimes);
    WIDGET(UILabel, m_FreeTips);

public:
    /// Returns the pictures, one for each reel, with which a slot can end: "[0,0,0]|[1,1,1]" has two such groups.
    static std::vector<std::array<int, 3>> Combinations(std::string_view logic);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void RefreshTimeDrawsData();
    void ShowTimes();
    void OnClickBtnGO();
    void OnFilmShown(AdvertisementResult result);
    void OnSpin(const GameMsg_S2C_UseQVSlotMachineRes& reply);
    Task<> Roll(std::array<int, 3> pictures, UnseenRewards prize);
    void ShowPrize(std::vector<RewardItemElem> prize);
    void OnRewardWndClose();
    void OnClickBtnRule();

    ImageSlot m_background, m_machine;
    std::vector<UITweener*> m_tweeners; // Of the rules.
    Deadline m_rest;
    bool m_isSpinning = false; // The player has yet to see the prize.
    bool m_isShowRule = false;
};

} // namespace Modules::UI
