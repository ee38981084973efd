#pragma once
#include "client/room/hud/cards/ActionCardCells.h"
#include "client/room/hud/cards/ActionCardData.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The sliding panel of the action cards. It is opened with the role id of the partner, or with the player's own.
class UI_ActionCardWnd : public QVNormalWnd {
    WIDGET(SceneObject, closeUIBtn);
    WIDGET(TweenPosition, tweenPos);
    WIDGET(UIWrapContentHelper, wrapContent);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, m_noCards);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(UIGrid, gridTag);

public:
    /// It travels through a quick purchase, after which the room offers to use the card.
    struct QuickUseACardExtend : Owner {
        u32 roleID = 0;
        Row<Item_t_animation_card> cardConfig;
    };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;

    void OnChangeTag(int index);
    void HidePanel();
    /// Slides the panel out, closes the window, and then calls back.
    void SlideOut(Callback<> onHidden);

    /// Every use of a card in a room passes here. It refuses, changes the outfit or asks the server.
    static void JudgeUseCard(u32 roleID, Row<Item_t_animation_card> card);
    /// Asks whether the card that was just bought shall be used. Anything but a QuickUseACardExtend is ignored.
    static void OfferBoughtCard(Owner* purchase);

private:
    void SetPartner(const UIWndData& wndData);
    Rows<Item_t_animation_card> CardsOf(eActionCardType tab) const;

    u32 m_currRoleId = 0;
    bool m_isClickSelf = true;
    bool m_isInHotSpring = false;
    Rows<Item_t_animation_card> m_currActCardCfgList;
    RowList<ActionCardItemCtrl> m_cells;
};

} // namespace Modules::UI
