#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"

namespace ClientData {
class RoomPlayerData;
}

namespace Modules::UI {

/// Another dancer who takes part in the challenge.
class UI_Cell_StarSignBeginPlayer : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, m_groupName);

public:
    void Show(const Shared<RoomPlayerData>& player); // Null hides the cell.
};

/// Presents the dancers and the boss before a boss round, and then starts the round by itself.
class UI_StarSignBeginWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_background);
    WIDGET(SceneObject, m_effectRoot);
    WIDGETS(UI_Cell_StarSignBeginPlayer, m_players, 5);
    WIDGET(PreviewHolder, m_self);
    WIDGET(UILabel, m_selfName);
    WIDGET(PreviewHolder, m_boss);
    WIDGET(UILabel, m_bossName);
    WIDGET(UILabel, m_signName);
    WIDGET(UILabel, m_labelMode);
    WIDGET(UILabel, m_labelSong);
    WIDGET(UILabel, m_labelStar);
    WIDGET(UILabel, m_labelRatio);
    WIDGET(UILabel, m_labelCountDown);

public:
    /// Opens it over the waiting room. If it cannot be shown, the round starts at once.
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowPlayers();
    void ShowDance();
    void TickCountDown();

    i32 m_coldDownTime = 0;
    ImageSlot m_backgroundImage;
    EffectSlot m_entrance;
};

} // namespace Modules::UI
