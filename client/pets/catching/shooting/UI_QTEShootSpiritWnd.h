#pragma once
#include "client/pets/catching/shooting/QTEShootSpiritGame.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The window of the game in which balls are thrown at a spirit at the right moment.
class UI_QTEShootSpiritWnd : public QVFullScreenWnd, public Quovella::QTEShootSpiritGame::IHandler {
    WIDGET(SceneObject, m_panel);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnShoot);
    WIDGET(SceneObject, m_btnShoot2);
    WIDGET(UITexture, m_textureGame);
    WIDGET(UITexture, m_texBG);
    WIDGET(SceneObject, m_goCircle);
    WIDGET(SceneObject, m_goScalingCircle);
    WIDGET(UIGrid, m_gridHp);
    WIDGET(UISprite, m_goHp);
    WIDGET(UILabel, m_labelSpiritBall);

public:
    using Game = Quovella::QTEShootSpiritGame;

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;
    virtual void OnClickShoot();
    void OnShoot(const GameMsg_S2C_Sprite_ShootSpiritRes* ret, Game::Score score) override;

    Game* CurrentGame() const { return m_game.get(); } // Null while the window is hidden.

protected:
    virtual Own<Game> MakeGame(u32 spiritID);

private:
    void OnClickClose();
    void RefreshSpiritBall();
    void UpdateCircle();
    void ResetWnd();
    void ShowEffect(Game::Score score);

    Own<Game> m_game;
    ImageSlot m_background;
    CellList<UISprite> m_hpPips;
    std::array<EffectSlot, 5> m_effects; // They are indexed by the score.
    bool m_isInited = false; // The hit points are shown.
};

} // namespace Modules::UI
