/*
 * Lets the player aim by dragging and shows how each series of throws ends. A drag is summed up in
 * pixels and turned into two weights from 0 to 1, x for the force and y for the angle; they set
 * the row of points on the screen and, when the drag ends, go to the game as the throw. The game
 * answers through OnShootFinished, which closes the window or pauses the game and offers another
 * series. Rewards are gathered over all series and shown when the window hides.
 */
#include "client/pets/catching/shooting/UI_ShootSpiritWnd.h"

#include "client/assets/AssetItems.h"
#include "client/core/helpers/Occupied.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/role/record/Purse.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// The guide's game has one series, of which the server hears nothing.
class UI_ShootSpiritGuideWnd : public UI_ShootSpiritWnd {
protected:
    bool IsGuide() const override { return true; }
};

WINDOW(UI_ShootSpiritWnd, ui_qv_shoot_spirit)
WINDOW(UI_ShootSpiritGuideWnd, ui_qv_shoot_spirit_guide)

namespace {

constexpr float MaxWeightPixels = 60; // A drag of so many pixels has the full effect.

} // namespace

void UI_ShootSpiritWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    btnClose->OnClick({this, &UI_ShootSpiritWnd::Close});
    UIEventListener& touches = UIEventListener::Get(*m_btnShoot);
    touches.m_onDrag.Set(m_life([this](SceneObject*, Vec2 pixels) { OnDrag(pixels); }));
    touches.m_onDragEnd.Set(m_life([this] { OnDragEnd(); }));
}

void UI_ShootSpiritWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    SpiritCatch::KeepDuring(m_shown);
    Occupied::During(m_shown);
    m_assetImage.Show(*texBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_ShootSpirit"));
    ResetWeight();
    m_isInited = false;
    m_game = New<Quovella::ShootSpiritGame>(*this, wndData.Number<u32>().value_or(0), IsGuide());
    m_game->Stage().ShowOn(*m_textureGame);
}

void UI_ShootSpiritWnd::OnHideWnd()
{
    // Doing this on hiding covers every way of closing the window. The exchange also empties the
    // list for the next showing.
    if (!m_listRewards.empty())
        UI_ItemRewardWnd::Create(std::exchange(m_listRewards, {}));
    QVFullScreenWnd::OnHideWnd();
    m_textureGame->SetTexture(nullptr);
    m_assetImage.Clear();
    Retire(std::move(m_game));
}

void UI_ShootSpiritWnd::Update()
{
    if (m_game && m_game->IsFailed()) {
        TellKey("Window_LoadFailed", Tell::Tip);
        return Close();
    }
    // The points are placed once, as soon as there is an archer, because BallStartWidgetPos reads
    // the archer without a check.
    if (!m_isInited && m_game && m_game->Archer()) {
        m_isInited = true;
        m_parentPoints->SetLocalPosition(m_game->BallStartWidgetPos());
    }
}

// ---- Aiming

void UI_ShootSpiritWnd::SetWeight(const Vec2& weight)
{
    constexpr float kMaxAngle = Quovella::ShootSpiritGame::MaxAngle;
    m_weight = glm::clamp(weight, Vec2(0), Vec2(1));
    const std::vector<SceneObject*> points = m_parentPoints->Children();
    // The fraction is cut off: with 10 points, a force weight of 0.35 shows 3 of them.
    const int shown = static_cast<int>(m_weight.x * static_cast<float>(points.size()));
    for (int i = 0; i < std::ssize(points); ++i)
        points[static_cast<std::size_t>(i)]->SetActive(i < shown);
    // The game turns the weight into an angle by the same formula, so the points show the true
    // starting direction. A weight of 0.75 gives 40 degrees upwards.
    m_parentPoints->SetLocalAngles({0, 0, glm::mix(-kMaxAngle, kMaxAngle, m_weight.y)});
}

void UI_ShootSpiritWnd::ResetWeight()
{
    SetWeight({0, 0.5f});
    // The sum starts at (0, 30), which stands for a level throw, so the first small drag does not
    // make the angle jump.
    m_startDelta = m_weight * MaxWeightPixels;
}

void UI_ShootSpiritWnd::OnDrag(const Vec2& pixels)
{
    if (!m_game || !m_game->CanShoot())
        return;
    m_startDelta += pixels;
    // x is negated, so pulling to the left adds force: a drag of (-30, 15) makes the sum (-30, 45)
    // and the weights 0.5 and 0.75. The sum itself is not clamped, so a pull of 90 pixels must go
    // back by 30 before the force drops.
    SetWeight(Vec2(-m_startDelta.x, m_startDelta.y) / MaxWeightPixels);
}

void UI_ShootSpiritWnd::OnDragEnd()
{
    // The game refuses the throw by itself if it is paused or the avatar is busy, and the aim is
    // reset in either case.
    if (m_game)
        m_game->Shoot(m_weight.x, m_weight.y);
    ResetWeight();
}

// ---- The end of a series

/* static */ void UI_ShootSpiritWnd::Tell(bool isShooted)
{
    UIMessageMgr::ShowMessageTipsById(isShooted ? "恭喜您成功射到精灵！" : "很遗憾，您没有射到精灵");
}

void UI_ShootSpiritWnd::OnShootFinished(bool isShooted, const GameMsg_S2C_Sprite_ShootSpiritRes* ret)
{
    if (ret && ret->m_nMsgCode != 0)
        return GameHelper::ShowErrorCodeWnd(ret->m_nMsgCode);
    if (ret)
        m_listRewards.insert(m_listRewards.end(), ret->m_listItems.begin(), ret->m_listItems.end());
    // The guide's game, a hit and a spirit without hit points end the game. Only a lost series
    // with hit points left goes on to the question below.
    if (!ret || isShooted || ret->m_nLeftHp == 0) {
        Tell(isShooted);
        return Close();
    }
    // No throw or report gets through while the question is open. OnClickRetry ends the pause,
    // which also clears the count of fallen balls.
    m_game->SetPause(true);
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("很遗憾，您没有射到精灵，是否再接再励？"),
        {m_shown, this, &UI_ShootSpiritWnd::OnClickRetry}, {this, &UI_ShootSpiritWnd::Close});
}

/// The server charges with the next report, and refuses it if the player is too poor.
void UI_ShootSpiritWnd::OnClickRetry()
{
    const TryPrice price(SundryType::ShootingPrice, 0);
    // The price is captured by value, because the message box may run this after the function has
    // returned.
    const auto goOn = [this, price] {
        Purse::CheckCurrencyEnoughAndTurnBuy(price.m_currency, u64{price.m_amount});
        m_game->SetPause(false);
    };
    if (price.m_amount == 0)
        return goOn();
    GameHelper::ShowMsgBoxWithCurrency(Format(Localization::Get("本次需花费[ff0000]{0}[-]####，点击确定继续"), price.m_amount),
        price.m_currency, m_shown(goOn), {this, &UI_ShootSpiritWnd::Close});
}

} // namespace Modules::UI
