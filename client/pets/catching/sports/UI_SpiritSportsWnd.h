/*
 * Declares the window in which the player backs a runner, may raise the stake and watches the
 * race. Its message handlers and its coroutines SetUp and Race pass work to each other through the
 * fields at the end. The end of a race, for example, reaches Race as a flag and not as a call.
 */
#pragma once
#include "client/pets/catching/PaidTry.h"
#include "client/pets/catching/sports/SpiritSportsController.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_DoSportsMeetingRes;
struct GameMsg_S2C_Sprite_SportsBettingRes;
} // namespace GMClient

namespace Modules::UI {

/// The catch game in which two runners race. The player backs one of them, and may raise the prize with gems before the start.
/// The server decides who wins, and the window stages a race that ends so.
class UI_SpiritSportsWnd : public QVFullScreenWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(UITexture, texBG);
    WIDGET(UITexture, texModel);
    WIDGET(UITexture, txChipIcon);
    WIDGET(SceneObject, chooseRoot);
    WIDGETS(UIButton, btnChoose, 2);
    WIDGETS(SceneObject, beginPos, 2);
    WIDGET(SceneObject, endPos);
    WIDGET(SceneObject, chooseTrans);
    WIDGET(UIButton, btnOpenRightPanel);
    WIDGET(SceneObject, m_rightPanel);
    WIDGET(UIButton, btnDoubleReward);
    WIDGET(UILabel, lblrewardLevelUpPrices);
    WIDGET(SceneObject, rewardLevelUpObj);
    WIDGET(UILabel, lblCurrentRewardRatio);
    WIDGET(UILabel, beginRunner);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;

private:
    Task<> SetUp(u32 catchID);
    void RefreshRatioPrices();
    void ChooseOne(int runner);
    void UpdateChooseArrowPos();
    void OnClickBtnDoubleReward();
    void OnClickOpenRightPanel();
    void OnSportsBettingRes(const GameMsg_S2C_Sprite_SportsBettingRes& msg);
    void OnDoSportsMeetingRes(const GameMsg_S2C_Sprite_DoSportsMeetingRes& msg);
    Task<> Race(u8 rewardLevel, UnseenRewards rewards);
    void OnGameEndHandle();
    void OnRewardWndClose();
    void RefreshPrices();
    void ChooseAgain();

    // Null until SetUp has the places of the markers, and again after OnHideWnd.
    Own<SpiritSportsController> m_gameCtrl;
    ImageSlot m_txAsset, m_chipAsset;
    // Entry 0 is the price of going from the single to the double prize, entry 1 from double to
    // triple, and so on.
    std::vector<u32> m_ratioPrices;
    // The first number is the present multiple of the prize, from 1 to 5. The chosen runner is 1
    // or 2. The last number counts the races the server has granted.
    int m_currentRewardLevelUpCount = 1, m_chooseIndex = 1, m_nowRunCount = 0;
    u8 m_leftCount = 0;
    bool m_isRaceOver = false;
};

} // namespace Modules::UI
