/*
 * Fills the two soap dialogs of the hot spring, one for throwing and one for showing a find. The
 * throw dialog hands each cell a callback; a cell draws its config row and calls back with its
 * level once the group check at the click has passed, and the dialog then sends that level with
 * the typed text. The pick-up dialog takes the server's reply as its window data and keeps the
 * thrower's id and name for the OK button.
 */
#include "client/social/groups/hall/SoapWindows.h"

#include "client/assets/AssetItems.h"
#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/hall/GroupPrice.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(Cell_ThrowSoapItem)
WINDOW(UI_ThrowSoapWnd, ui_throw_soap, ui_dance_regiment)
WINDOW(UI_PickUpSoapWnd, ui_pickup_soap, ui_dance_regiment)

// ---- Throwing

void Cell_ThrowSoapItem::InitData(Callback<u8> onThrow)
{
    // The level is the row's key. Without a row the cell's widgets stay as they are, and no click
    // handler is bound here.
    const auto soap = Config_t_dance_company_soap::Singleton().GetConfig(static_cast<u32>(index));
    if (!soap)
        return;
    titleLbl->SetText(soap->f_SoapName());
    currencySp->SetSprite(MallCurrencySprite(soap->f_SoapCurrency));
    costLbl->SetText(std::to_string(soap->f_SoapNum));
    btnUse->OnClick(m_life([this, soap, onThrow] {
        if (MayDoGroupActivity(eBaseBuildType::ThrowSoap, soap->f_SoapCurrency, soap->f_SoapNum))
            onThrow(static_cast<u8>(index));
    }));
    // Only the first reward is shown. With an empty list or an unknown item, icon and name stay as
    // they are, but the button is already bound, so the soap can still be thrown.
    const std::vector<TableText::RewardItem> rewards = TableText::ParseRewards(soap->f_SoapReward);
    const auto item = rewards.empty() ? nullptr : Config_t_item::Singleton().GetConfig(rewards.front().ItemID);
    if (!item)
        return;
    m_iconElem.Show(*rewardIconTx, GameHelper::LoadItemIcon(item));
    rewardNameLbl->SetText(Format("{0} x{1}", item->f_Name(), rewards.front().ItemCount));
}

/* static */ void UI_ThrowSoapWnd::CreateUI() { UIManager::Open(UIFlag::ui_throw_soap); }

void UI_ThrowSoapWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    for (int soap = 0; soap < itemArray.size(); ++soap)
        itemArray[soap].InitData(m_shown([this](u8 level) { SendThrowSoap(level); }));
    // Of 5 throws with 2 used, 3 are left; with 7 used, the clamp gives 0 rather than -2.
    const i32 most = GroupFacilities::GetMaxCount(eBaseBuildType::ThrowSoap);
    leftCountLbl->SetText(
        Format(Localization::Get("今日剩余{0}次"), std::clamp(most - GroupFacilities::Singleton().ThrowSoapCount, 0, most)));
}

void UI_ThrowSoapWnd::SendThrowSoap(u8 level) { GroupFacilities::Singleton().SendMsgThrowSoap(level, contentInput->Value()); }

// ---- Picking up

/* static */ void UI_PickUpSoapWnd::CreateUI(const GameMsg_S2C_DanceGroup_PickUpSoapRes& reply)
{
    UIManager::Open(UIFlag::ui_pickup_soap, {.data = reply});
}

void UI_PickUpSoapWnd::OnShowWnd(const UIWndData& wndData)
{
    static constexpr std::string_view soapFontColor[] = {"[00aeff]", "[ff00f0]", "[ffad00]"};
    UI_PopupWnd::OnShowWnd(wndData);
    const auto* reply = wndData.Get<GameMsg_S2C_DanceGroup_PickUpSoapRes>();
    if (!reply)
        return;
    const DanceGroupSoapData& soap = reply->m_soap;
    if (const auto row = Config_t_dance_company_soap::Singleton().GetConfig(soap.m_nSoapLv)) {
        // One number picks both the sprite and the name's colour, counting from 1: 2 gives soap_2
        // and the second colour. For 0 or 4 there is no colour tag, and the check keeps look - 1
        // inside the array.
        const u32 look = row->f_Files;
        soapIconSp->SetSprite(Format("new/soap_{0}", look));
        tipsLbl->SetText(Format(Localization::Get("[585858]大惊喜！您捡到了 {0} 丢的{1}{2}[-]！[-]"),
            ChatCommonDef::ColoredName(ChatCommonDef::NameColor_Chat, static_cast<Sex_Type>(soap.m_nSex), soap.m_strName),
            look >= 1 && look <= std::size(soapFontColor) ? soapFontColor[look - 1] : "", row->f_SoapName()));
        contentLbl->SetText(
            soap.m_strContent.empty() ? Localization::Get("我们的缘分，皂滑弄人！") : PlainText(soap.m_strContent));
        m_senderRoleID = soap.m_nRoleID;
        m_senderName = soap.m_strName;
    } else {
        Log::Error("PickUp Soap Not Find Lvl: {0}", soap.m_nSoapLv);
    }
    // Rewards are shown even if the soap's level has no row.
    if (!reply->m_listItems.empty())
        UI_ItemRewardWnd::Create(reply->m_listItems);
}

void UI_PickUpSoapWnd::OnClickBtnOk()
{
    if (m_senderRoleID != 0)
        PlayerActions::FriendApply(m_senderRoleID, Sex_Type::Both, m_senderName);
}

} // namespace Modules::UI
