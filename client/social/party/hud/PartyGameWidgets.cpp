// The countdown before a blessing game, and what it shows over the players' heads.

#include "client/social/party/hud/UI_YachtPlayerHeadInfo.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

COMPONENT(UI_YachtPlayerHeadInfo)

/// Counts five seconds down before the guests throw their wishes.
class UI_Yacht_PartyReadyTimeWnd : public QVNormalWnd {
    WIDGET(UISprite, m_TimerSprite);

public:
    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        ShowTime();
        // The 5 is already on the screen, so the ticks show 4, 3, 2 and 1. The fifth tick reaches
        // 0 and closes the window before a picture for 0 is asked for.
        Every(1, 1, m_shown([this] { --m_cdTime < 1 ? Close() : ShowTime(); }));
    }

private:
    void ShowTime() { m_TimerSprite->SetSprite(Format("y_num_countdown_{0}", m_cdTime)); }

    int m_cdTime = 5;
};
WINDOW(UI_Yacht_PartyReadyTimeWnd, ui_yacht_partyreadytime, ui_select_room)

void UI_YachtPlayerHeadInfo::SetName(const std::string& text) { m_PlayerName->SetText(text); }

void UI_YachtPlayerHeadInfo::SetScore(u32 score)
{
    m_Score->SetText(std::to_string(score));
    // The exchange stores the new score and yields the old one, so the animation plays only when
    // the number has changed.
    if (std::exchange(m_currentScore, score) == score)
        return;
    tsScore->ResetToBeginning();
    tsScore->PlayForward();
}

void UI_YachtPlayerHeadInfo::SetAimShow(bool isShow)
{
    Aim->SetActive(isShow);
    scoreRoot->SetActive(!isShow);
    // The effect is made on first use and hangs on Aim, so later calls just switch it with its
    // parent.
    if (isShow && m_targetEffectAsset.IsEmpty())
        m_targetEffectAsset.Show(EffectAssetHelp::Subfolder_Scene, "FX_zhufuguangbo_003", *Aim, {.m_position = {0, 18, 0}});
}

} // namespace Modules::UI
