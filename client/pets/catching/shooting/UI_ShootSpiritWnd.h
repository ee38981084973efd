#pragma once
#include "client/pets/catching/PaidTry.h"
#include "client/pets/catching/shooting/ShootSpiritGame.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The window of the throwing game. A drag on the button aims: to the left for force, and up or down for the angle. The release
/// throws.
class UI_ShootSpiritWnd : public QVFullScreenWnd, public Quovella::ShootSpiritGame::IHandler {
    WIDGET(UIButton, btnClose);
    WIDGET(UITexture, texBG);
    WIDGET(UITexture, m_textureGame);
    WIDGET(SceneObject, m_btnShoot);
    WIDGET(SceneObject, m_parentPoints);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;
    void OnShootFinished(bool isShooted, const GameMsg_S2C_Sprite_ShootSpiritRes* ret) override;

    Quovella::ShootSpiritGame* Game() const { return m_game.get(); } // Null while the window is hidden.
    const Vec2& Weight() const { return m_weight; } // The force and the angle, from 0 to 1.
    void OnDrag(const Vec2& pixels);
    void OnDragEnd();

protected:
    virtual bool IsGuide() const { return false; }

private:
    void SetWeight(const Vec2& weight);
    void ResetWeight();
    void OnClickRetry();
    static void Tell(bool isShooted);

    Own<Quovella::ShootSpiritGame> m_game;
    ImageSlot m_assetImage;
    std::vector<RewardItemElem> m_listRewards;
    Vec2 m_weight{0}, m_startDelta{0};
    bool m_isInited = false;
};

} // namespace Modules::UI
