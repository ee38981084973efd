#pragma once
#include "client/social/groups/god/BossExpCtrl.h"
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/ui/bricks/ImageSlot.h"

namespace GMClient {
struct GameMsg_S2C_God_AddExpRes;
}

ENUM(ePearlType, i32, None, Black, White, Yellow)

namespace Modules::UI {

class UI_SacrificeWnd;

/// One kind of pearl. A tap offers one. A held button offers them faster and faster, and sends them all when it is let go.
class SacrificeItemCtrl : public Component {
    WIDGET(UIButton, tipsBtn);
    WIDGET(UIButton, sacriBtn);
    WIDGET(UILabel, countLbl);
    WIDGET(UILabel, expLbl);

public:
    ePearlType pearlType = ePearlType::None;
    SETTINGS(pearlType)

    void Awake() override;
    void Update() override;

    void ShowInfo(UI_SacrificeWnd& wnd);
    void SacrificeRes(bool isAccepted); // The answer to an offering, perhaps of another pearl.

private:
    void RefresnCount(bool isRefresh);
    void SacrificeOneTime();
    void OnPressBtn(bool isPress);
    void OnClickBtn();
    void OnClickTipBtn();

    Ref<UI_SacrificeWnd> m_currWnd;
    u32 m_currItemId = 0, m_perItemAddExp = 0;
    u32 m_itemTotalCount = 0; // What the bag holds beyond the batch.
    u8 m_sacrificeCount = 0; // The batch.
    bool m_isBeginSacrifice = false; // The button is held.
    bool m_wasHeld = false; // The press was long enough to offer pearls, so the click after it offers none.
    bool m_isRefreshCount = false; // This pearl was offered in the request whose answer is awaited.
    float m_pressTime = 0, m_timeOfAdd = 0; // Seconds since the last pearl, and until the next one.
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

    void OnRefreshBossExp(u32 godId, u32 exp, u16 level);

private:
    void ShowGod();
    void SendMsgAddGodExpRes(const GameMsg_S2C_God_AddExpRes& res);

    std::array<ImageSlot, 3> m_backgrounds;
};

} // namespace Modules::UI
