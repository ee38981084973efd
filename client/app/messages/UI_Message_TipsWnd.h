#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

class UIWndBase;

/// Short notices: the tip, the stamp of a finished purchase, and the window that a new level brings.
class UI_Message_TipsWnd : public Component {
    WIDGET(SceneObject, m_BG); // the tip
    WIDGET(UILabel, m_Conent);
    WIDGET(SceneObject, m_BuyRoot); // the stamp
    WIDGET(UITexture, txCompleteBuy);
    OPTIONAL_WIDGET(SceneObject, levelUpObj); // shown by scripts alone; may be missing,
    OPTIONAL_WIDGET(SceneObject, levelupObj); // like the effect that they play under the empty mask

public:
    float m_ShowDuration = 2; // seconds, once a tip is open
    SETTINGS(m_ShowDuration)

    void ShowTips(const std::string& content); // a localisation key or a text

    void CloseLevelUpObj();
    void CloseLevelUpEffect();

    void Awake() override;
    bool Receive(std::string_view operation, std::string_view argument) override;

private:
    void HideTips();
    void OnTipOpened();

    void OnShowMsgBuyComplete();
    void OnBuyTextureShown();
    void OnStampOpened();
    void HideStamp();

    void OnWndShow(UIWndBase* wnd);
    void OnRefreshLevel(u16 oldLevel, u16 newLevel);

    ImageSlot m_completeBuyAsset; // while the stamp is there
    u16 m_announcedLevel = 0; // last
};

} // namespace Modules::UI
