#pragma once
#include "client/social/groups/god/BossExpCtrl.h"
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/ui/bricks/BatchButton.h"
#include "client/ui/bricks/ImageSlot.h"

namespace GMClient {
struct GameMsg_S2C_God_AddExpRes;
}

ENUM(ePearlType, i32, None, Black, White, Yellow)

namespace Modules::UI {

class UI_SacrificeWnd;

/// One kind of pearl. A tap offers one, and a held button many.
class SacrificeItemCtrl : public Component {
    WIDGET(UIButton, tipsBtn);
    WIDGET(UIButton, sacriBtn);
    WIDGET(UILabel, countLbl);
    WIDGET(UILabel, expLbl);

public:
    ePearlType pearlType = ePearlType::None;
    SETTINGS(pearlType)

    void Awake() override;

    void ShowInfo(UI_SacrificeWnd& wnd);
    void SacrificeRes(bool isAccepted); // The answer to an offering, perhaps of another pearl.
    void OnBagChanged();
    bool IsEnoughResource() const; // These two are there for scripts.
    void OnMallBuyResCallback();

private:
    void RefresnCount(bool isRefresh);
    void OnPressBtn(SceneObject* go, bool isPress);
    void OnClickBtn();
    void SacrificeOneTime();
    void ShowBatch(u32 pearls);
    void Offer(u32 pearls);
    void OnClickTipBtn();

    Ref<UI_SacrificeWnd> m_currWnd;
    u32 m_currItemId = 0, m_perItemAddExp = 0;
    u32 m_itemTotalCount = 0; // What the bag holds beyond the batch.
    BatchButton m_batch;
    u32 m_sacrificeCount = 0; // In the batch, until its answer has come.
    bool m_isOffered = false; // The answer is still to come.
};

/// Pearls give the guardian god experience. While a button is held, the window shows how far they would bring it.
class UI_SacrificeWnd : public UI_GuardianAngleParentWnd {
    WIDGET(SceneObject, m_shade);
    WIDGET(SceneObject, m_frame);
    WIDGET(UILabel, tipsLbl);
    WIDGET(UITexture, texBg_01);
    WIDGET(UITexture, texBg_02);
    WIDGET(UITexture, texBg_03);
    WIDGET(BossExpCtrl, expRinglike);
    WIDGET(BossExpCtrl, expStrip);
    WIDGETS(SacrificeItemCtrl, sacrificeItemArray, 3);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void ResetUIData() override; // The answer was lost with the old connection.

    void OnRefreshBossExp(u32 godId, u32 exp, u16 level);

private:
    void ShowGod();
    void SendMsgAddGodExpRes(const GameMsg_S2C_God_AddExpRes& res);

    std::array<ImageSlot, 3> m_backgrounds;
};

} // namespace Modules::UI
