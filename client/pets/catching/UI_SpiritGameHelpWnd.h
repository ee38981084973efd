#pragma once
#include "client/pets/catching/SpiritGames.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_DoTestRes;
enum class ERequestToStartRes : u8;
enum class ESpriteCatchRes : u8;
} // namespace GMClient

namespace Modules::UI {

/// Explains the game in which a wild spirit is caught, asks the server for the try, and opens that game.
class UI_SpiritGameHelpWnd : public UI_PopupWnd {
    WIDGET(UITexture, txBG);
    WIDGET(UITexture, txHelp);
    WIDGET(UILabel, lblTitle);
    WIDGET(UILabel, lblRules);
    WIDGET(UILabel, lblSpiritBallCount);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void OnClickBtnOk() override;

private:
    void RefreshSpiritBalls();
    void OnSpiritCatchRes(ESpriteCatchRes res);
    void OnDoTestRes(const GameMsg_S2C_Sprite_DoTestRes& msg);
    void OnStartDanceRes(ERequestToStartRes res);
    void Refuse(std::string_view reason);
    void OpenGame(UIFlag game, std::any data);
    void BeginDance();

    ImageSlot m_bgAsset, m_helpAsset;
    SpiritGameExData m_gameExData;
};

} // namespace Modules::UI
