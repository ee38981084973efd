#pragma once
#include "client/config/TableText.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One kind of ticket. Its button uses a ticket that the player owns, and otherwise buys one.
class UI_TravelWorld_Ticket : public Component {
    WIDGET(UILabel, m_ticketName);
    WIDGET(UILabel, Price);
    WIDGET(UISprite, Gem);
    WIDGET(UIButton, BtnBuyOrActive);
    WIDGET(UILabel, BtnText);
    WIDGET(UITexture, Icon);

public:
    void Reset(const TableText::RewardItem& ticket, i32 index, u32 sceneID);

private:
    ImageSlot m_imageAsset;
};

/// The entry tickets of a paid scene. Its data is the scene's id.
class UI_BuyTicket : public QVNormalWnd {
    WIDGET(UIButton, BtnClose);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, m_pattern);

public:
    static void Create(u32 sceneID);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void InitTickets(u32 sceneID);

private:
    CellList<UI_TravelWorld_Ticket> m_tickets;
};

} // namespace Modules::UI
