/*
 * Shows what a new dance group costs and hands the typed name to the current room's director. The
 * window sends nothing to the server itself and does not check the name; it waits for
 * CreateDanceGroupRes and closes when that reports success.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/room/directors/Director_Room.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Asks for the name of a new dance group. The room's director checks it and founds the group.
class UI_CreateDanceRegimentWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, cancelBtn);
    WIDGET(UIButton, okBtn);
    WIDGET(UIInput, inPut);
    WIDGET(UILabel, priceLbl);
    WIDGET(UISprite, m_currency);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ClickOkBtn();
};
WINDOW(UI_CreateDanceRegimentWnd, ui_create_dance_regiment, ui_dance_regiment)

void UI_CreateDanceRegimentWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_CreateDanceRegimentWnd::Close});
    cancelBtn->OnClick({this, &UI_CreateDanceRegimentWnd::Close});
    okBtn->OnClick({this, &UI_CreateDanceRegimentWnd::ClickOkBtn});
}

void UI_CreateDanceRegimentWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Without a price row the label and the sprite keep what they showed before.
    if (const Row<Item_t_sundry> price = CommonFunc::GetSundryConfigByType(SundryType::CreateDGPrice)) {
        priceLbl->SetText(Format("x{0}", price->f_Value));
        m_currency->SetSprite(CommonClass::GetCurrencySpriteName(price->f_CurrencyType));
    }
}

void UI_CreateDanceRegimentWnd::RegisterMessage()
{
    // A reply with another code than 0 leaves the window open with the typed name in place, so the
    // player can change it and try again.
    Messenger::AddListener(MessengerEventDef::CreateDanceGroupRes, m_shown([this](const GameMsg_S2C_DanceGroup_CreateRes& reply) {
        if (reply.m_nMsgCode == 0)
            Close();
    }));
}

void UI_CreateDanceRegimentWnd::ClickOkBtn()
{
    // Without a current room director the click does nothing and the window stays open.
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        director->CreateDanceGroup(inPut->Value());
}

} // namespace Modules::UI
