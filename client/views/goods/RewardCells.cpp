/*
 * Fills the small cells that show a reward as a picture and a count. The task cell and the
 * received-item cell also keep the item for their buttons: the first opens the details itself, the
 * second leaves that to whoever listens to its broadcast. They treat missing data differently: the
 * received-item cell hides, while the other two return early and stay as they were.
 */
#include "client/views/goods/RewardCells.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(RewardItemCtrl)
COMPONENT(UI_Cell_ItemReward)
COMPONENT(UI_Cell_LockLevelReward)
COMPONENT(UI_CurrencyItem)

void RewardItemCtrl::Start() { engine::OnClick(*m_Btn, {this, &RewardItemCtrl::OnClickTipBtn}); }

void RewardItemCtrl::InitRewardItem(const Shared<ClientItemData>& item, std::string_view backgroundSprite)
{
    if (!item)
        return;
    m_CountLbl->SetText(Format("x{0}", item->m_nCount));
    m_ItemData = item;
    if (m_IconTex)
        m_IconElem.Show(*m_IconTex, ItemPicture(item->m_ConfigData));
    // An empty sprite name, which is the default, keeps the background of the layout.
    if (m_BGSp && !backgroundSprite.empty())
        m_BGSp->SetSprite(backgroundSprite);
    Object().SetActive(true);
}

void RewardItemCtrl::OnClickTipBtn()
{
    // The button works from Start on, so it can be tapped before InitRewardItem has supplied an
    // item.
    if (m_ItemData)
        UIManager::Open(UIFlag::ui_item_info, {.data = m_ItemData, .previous = UIFlag::ui_task});
    else
        Log::Error("Task UI - RewardItemCtrl: OnClickTipBtn, the m_ItemData is null, please chech again ...");
}

void RewardItemCtrl::Hide()
{
    Object().SetActive(false);
    Clear();
}

void UI_Cell_ItemReward::Awake() { engine::OnClick(*m_BtnTip, {this, &UI_Cell_ItemReward::ClickBtnTip}); }

void UI_Cell_ItemReward::ShowUI(const RewardItemElem& reward)
{
    // The item is created without count or duration. It serves the table lookup, the currency test
    // and the tip, while the labels read the reward itself.
    m_Item = ClientItemData::CreateItem(reward.m_nItemID);
    if (!m_Item) {
        Log::Warning("reward {0} has no row in t_item: its cell is hidden", reward.m_nItemID);
        HideUI();
        return;
    }
    m_LabelCount->SetText(Format("x{0}", reward.m_nCount));
    m_LabelMature->SetText(CommonFunc::GetMatureDaysStr(reward.m_nMatune));
    // Common currency offers no tip, so its button is switched off.
    m_BtnTip->SetActive(!m_Item->IsExpendable2ndType_ByType(ItemExpendable_2ndType::CurrencyCommon));
    m_IconElem.Show(*m_TxItemIcon, ItemPicture(m_Item->m_ConfigData));
    Object().SetActive(true);
}

void UI_Cell_ItemReward::HideUI()
{
    m_Item = nullptr;
    Object().SetActive(false);
    m_IconElem.Clear();
}

void UI_Cell_ItemReward::ClickBtnTip() { Messenger::Broadcast(MessengerEventDef::ItemRewardOnClikItemTip, m_Item); }

void UI_CurrencyItem::Show(const TableText::RewardItem& reward)
{
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(reward.ItemID);
    if (!row)
        return;
    // The picture comes straight from f_IconName, whereas ItemPicture(row) would ask
    // ClientItem::GetItemIconName.
    m_CurrencyAsset.Show(*m_SpriteCurrency, ItemPicture(row->f_IconName));
    m_LabelCount->SetText(Format("X{0}", reward.ItemCount));
}

} // namespace Modules::UI
