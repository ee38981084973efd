#include "client/assets/AssetItems.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/levels/ExtraDataLevelUp.h"
#include "client/role/record/ClientPlayer.h"
#include "client/sound/AudioManager.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// The banner that announces a new level. It closes at a tap, or by itself after a few seconds.
class UI_LevelUpWnd : public QVFullScreenWnd {
    WIDGET(UILabel, lblLevel);
    WIDGET(UITexture, m_Tex_Line);
    WIDGET(UITexture, m_Tex_BG); // What was on the screen before, blurred.
    WIDGET(SceneObject, m_fullScreenClick);
    WIDGET(SceneObject, m_effectRoot);

public:
    // The banner may come at any time, so it leaves the scene and the windows below it as they are.
    bool IsNeedSortDepth() const override { return false; }
    bool IsHide3DScene() const override { return false; }
    bool IsHideAllPreWnd() const override { return false; }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;

private:
    static constexpr float kSecondsShown = 5;

    std::optional<ExtraDataLevelUp> m_currData;
    ImageSlot m_lineTexAsset;
    EffectSlot m_confetti;
};
WINDOW(UI_LevelUpWnd, ui_level_up)

void UI_LevelUpWnd::InitWndOnAwake()
{
    OnClick(m_Tex_BG->Object(), {this, &UI_LevelUpWnd::Close});
    OnClick(*m_fullScreenClick, {this, &UI_LevelUpWnd::Close});
}

void UI_LevelUpWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const ExtraDataLevelUp* data = wndData.Get<ExtraDataLevelUp>())
        m_currData = *data;
    else if (wndData.ExData().has_value())
        m_currData.reset();
    m_Tex_BG->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    m_lineTexAsset.Show(*m_Tex_Line, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "levelup_lowtex"));
    AudioManager::PlayAudio("shengji", eAudioChannel::Sound_Effect);
}

void UI_LevelUpWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    m_confetti.Show("ui/level/", "level_up", *m_effectRoot);
    lblLevel->SetText(m_currData ? std::to_string(m_currData->newLevel) : "");
    if (m_currData)
        After(kSecondsShown, {m_shown, this, &UI_LevelUpWnd::Close});
}

void UI_LevelUpWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_Tex_BG->SetTexture(nullptr);
    ClientPlayer& player = ClientPlayer::Singleton();
    player.OriginLevel = player.NowLevel = 0; // Otherwise the next scene would announce this level again.
    player.IsShowingLevelUpTips = false;
    Messenger::Broadcast(MessengerEventDef::CheckIsGoeNewAchievement);
}

} // namespace Modules::UI
