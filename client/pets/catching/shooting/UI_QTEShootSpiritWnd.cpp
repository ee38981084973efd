/*
 * Shows the timed throwing game: it creates the game when the window opens, draws the ring and the
 * hit points over the game's picture, and passes clicks on as throws. The game answers through
 * OnShoot, which plays the effect and sound of the score and then redraws the hit points or closes
 * the window. The spirit loads after the window is shown, so Update waits for it before it draws
 * anything of it. The guide's variant replaces only the creation of the game and the check for
 * balls.
 */
#include "client/pets/catching/shooting/UI_QTEShootSpiritWnd.h"

#include "client/assets/EffectNameDefine.h"
#include "client/core/helpers/Occupied.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/catching/SpiritGames.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// The guide's spirit costs no balls, and the server hears nothing of it.
class UI_QTEShootSpiritGuideWnd : public UI_QTEShootSpiritWnd {
public:
    void OnClickShoot() override { CurrentGame()->Shoot(); }

protected:
    Own<Game> MakeGame(u32 spiritID) override { return New<Quovella::QTEShootSpiritGuideGame>(*this, spiritID); }
};

WINDOW(UI_QTEShootSpiritWnd, ui_qv_qte_shoot_spirit, ui_spirit)
WINDOW(UI_QTEShootSpiritGuideWnd, ui_qv_qte_shoot_spirit_guide, ui_spirit)

void UI_QTEShootSpiritWnd::InitWndOnAwake()
{
    // The order must follow the Score enum, since the score is used as the index: Good, for
    // example, is 1 and gets the Cool effect. The sounds in OnShoot follow the same order.
    static constexpr std::string_view kEffects[] = {EffectNameDefine::UI_BubbleNote_Bad, EffectNameDefine::UI_BubbleNote_Cool,
        EffectNameDefine::UI_BubbleNote_Great, EffectNameDefine::UI_BubbleNote_Perfect, EffectNameDefine::UI_BubbleNote_Miss};
    QVFullScreenWnd::InitWndOnAwake();
    m_btnClose->OnClick({this, &UI_QTEShootSpiritWnd::OnClickClose});
    m_btnShoot->OnClick({this, &UI_QTEShootSpiritWnd::OnClickShoot});
    engine::OnClick(*m_btnShoot2, {this, &UI_QTEShootSpiritWnd::OnClickShoot});
    m_hpPips.Make(m_gridHp->Object(), m_goHp->Object());
    for (std::size_t score = 0; score < m_effects.size(); ++score) {
        // Each effect is set up once and hidden at once, so that ShowEffect only has to move and
        // restart it.
        m_effects[score].Show(EffectAssetHelp::Subfolder_UI_Dance, kEffects[score], *m_panel, {.m_seconds = 1});
        m_effects[score].Hide();
    }
}

void UI_QTEShootSpiritWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    SpiritCatch::KeepDuring(m_shown);
    Occupied::During(m_shown);
    Messenger::AddListener(ClientItem::Str_OnRefreshSpiritBall, {m_shown, this, &UI_QTEShootSpiritWnd::RefreshSpiritBall});
    m_background.Show(*m_texBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_ShootSpirit"));
    m_isInited = false;
    // The ring would have no place yet. UpdateCircle turns it on once the spirit has come.
    m_goCircle->SetActive(false);
    m_game = MakeGame(wndData.Number<u32>().value_or(0));
    m_game->Stage().ShowOn(*m_textureGame);
    RefreshSpiritBall();
}

void UI_QTEShootSpiritWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_textureGame->SetTexture(nullptr);
    m_background.Clear();
    // OnShoot can close the window from inside a call of the game, so destroying the game right
    // here could pull it away from under its own running code.
    Retire(std::move(m_game));
}

Own<UI_QTEShootSpiritWnd::Game> UI_QTEShootSpiritWnd::MakeGame(u32 spiritID) { return New<Game>(*this, spiritID); }

// ---- What is shown

void UI_QTEShootSpiritWnd::Update()
{
    if (m_game && m_game->IsFailed()) {
        TellKey("Window_LoadFailed", Tell::Tip);
        return Close();
    }
    if (!m_game || !m_game->Spirit())
        return;
    UpdateCircle();
    // The hit points are first drawn in the first frame that has a spirit. Later only a hit
    // redraws them.
    if (!std::exchange(m_isInited, true))
        ResetWnd();
}

void UI_QTEShootSpiritWnd::UpdateCircle()
{
    const Quovella::QTEShootedSpirit& spirit = *m_game->Spirit();
    m_goCircle->SetActive(true);
    // The spirit keeps moving, so its centre is converted from the world to widget units again in
    // each frame.
    m_goCircle->SetLocalPosition(m_game->Stage().WidgetPos(spirit.CenterPos()));
    m_goScalingCircle->SetLocalScale({spirit.JudgeCircleScale(), spirit.JudgeCircleScale(), 1});
}

void UI_QTEShootSpiritWnd::ResetWnd()
{
    const Quovella::QTEShootedSpirit& spirit = *m_game->Spirit();
    // One pip stands for one hit point, and pip i is full while CurHp is greater than i. With 3 of
    // 5 left, pips 0 to 2 show hp1, and 3 and 4 show hp2.
    m_hpPips.Show(
        spirit.MaxHp(), [&](UISprite& pip, int i) { pip.SetSprite(spirit.CurHp <= static_cast<u32>(i) ? "hp2" : "hp1"); });
    RefreshSpiritBall();
}

void UI_QTEShootSpiritWnd::RefreshSpiritBall() { m_labelSpiritBall->SetText(ToText(SpiritBalls::Count())); }

void UI_QTEShootSpiritWnd::ShowEffect(Game::Score score)
{
    EffectSlot& effect = m_effects.at(static_cast<std::size_t>(score));
    // An effect that is not there is skipped, and the throw still counts.
    if (!effect.Shown())
        return;
    effect.Shown()->SetLocalPosition(m_game->Stage().WidgetPos(m_game->Spirit()->CenterPos()));
    effect.Restart();
}

// ---- What the player does

void UI_QTEShootSpiritWnd::OnClickShoot()
{
    if (SpiritBalls::Count() > 0)
        m_game->Shoot();
    else
        SpiritBalls::CheckOrTurnBuy({});
}

void UI_QTEShootSpiritWnd::OnClickClose()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("您确定要退出吗？"), {this, &UI_QTEShootSpiritWnd::Close});
}

void UI_QTEShootSpiritWnd::OnShoot(const GameMsg_S2C_Sprite_ShootSpiritRes* ret, Game::Score score)
{
    static constexpr std::string_view kSounds[] = {AudioDefine::Effect_Au_Bad, AudioDefine::Effect_Au_Cool,
        AudioDefine::Effect_Au_Great, AudioDefine::Effect_Au_Perfect3, AudioDefine::Effect_Au_Miss};
    // The effect and the sound come before the reply is looked at, so the player gets them even
    // when the server refuses the throw.
    ShowEffect(score);
    AudioManager::PlayAudio(kSounds[static_cast<std::size_t>(score)], eAudioChannel::Sound_UI);
    if (score == Game::Score::Miss)
        return;
    if (ret && ret->m_nMsgCode != 0)
        return GameHelper::ShowErrorCodeWnd(ret->m_nMsgCode);
    if (ret && !ret->m_listItems.empty())
        UI_ItemRewardWnd::Create(ret->m_listItems);
    // IsDead reads CurHp, so the game must have stored the new hit points before it calls OnShoot.
    // The null reply of the guide's game takes this path too.
    if (!m_game->Spirit()->IsDead())
        return ResetWnd();
    UIMessageMgr::ShowMessageTipsById("恭喜您成功捕捉到精灵！");
    Close();
}

} // namespace Modules::UI
