#pragma once
#include "client/pets/catching/PaidTry.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_LotteryLine.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_DoSlotMachineRes;
}

namespace Modules::UI {

/// The catch game with a slot machine. The server draws the prize, and the reels show pictures that fit it.
class UI_SpiritLotteryWnd : public QVNormalWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(UIButton, btnGo);
    WIDGET(UIButton, btnRule);
    WIDGET(SceneObject, ruleRoot);
    WIDGET(UITexture, txBG);
    WIDGET(UITexture, txLotteryBG);
    WIDGET(SceneObject, freeRoot);
    WIDGET(SceneObject, pricesRoot);
    WIDGET(UILabel, lblPrices);
    WIDGET(UISprite, spCurrency);
    WIDGETS(UI_LotteryLine, lines, 3);

public:
    /// Returns the pictures on which the reels stop: three alike, two alike or none, by the reward level.
    static std::array<int, 3> DrawResult(u8 rewardLevel);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    virtual void OnClickBtnGO();

protected:
    Task<> BeginRoll(u8 rewardLevel, UnseenRewards rewards);

private:
    void OnLoadBGFinished();
    void RefreshPrices();
    void OnClickBtnRule();
    void OnDoSlotMachineRes(const GameMsg_S2C_Sprite_DoSlotMachineRes& msg);
    void OnRollingFinish();
    void OnRewardWndClose();

    ImageSlot m_bgAsset, m_lotteryAsset;
    std::vector<UITweener*> m_tweeners; // Of the rules.
    TryPrice m_nowNeedPrices;
    int m_doCount = 0, m_pictures = 0, m_rollingCount = 0;
    u8 m_leftCount = 0;
    bool m_isSpinning = false; // The player has yet to see the prize.
    bool m_isShowRule = true, m_hasWonChip = false;
};

} // namespace Modules::UI
