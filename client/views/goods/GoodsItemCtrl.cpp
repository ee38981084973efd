/*
 * Turns several kinds of reward data into one filled icon. The overloads for a table reward and a
 * received reward build a ClientItemData and pass it on; the overload that takes one, and the
 * spirit branch of the hatch overload, reduce their input to a Look, which Init applies to the
 * widgets. m_itemData has to be set before Init runs, because Init, ShowTime and the tap handler
 * read the item from it and not from the Look. An icon can be filled again, so Init switches parts
 * off as well as on.
 */
#include "client/views/goods/GoodsItemCtrl.h"

#include "client/assets/EffectNameDefine.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/scene/Template.h"
#include "engine/ui/UILists.h"

COMPONENT(GoodsItemCtrl)

namespace {

// With this f_ProduceType the ItemID of the product is looked up in t_spirit; with another value
// it is an item.
constexpr u16 kProducesSpirit = 1;
// The rare effect has its full scale of 1.25 on a background 96 wide and shrinks or grows with the
// width: 72 gives 1.25 * 72 / 96 = 0.9375.
constexpr float kTemplateWidth = 96, kRareEffectScale = 1.25f;

} // namespace

GoodsItemCtrl& GoodsItemCtrl::Create(SceneObject& parent)
{
    return *Ref<GoodsItemCtrl>(AddChild(parent, *Template()).Get<GoodsItemCtrl>());
}

void GoodsItemCtrl::Show(const Shared<ClientItemData>& data, bool isReceived, bool isShowName, bool isShowCount)
{
    // Null data yields an empty row, so the one test below covers both a missing item and an item
    // without a table row.
    const Row<Item_t_item> row = data ? data->m_ConfigData : Row<Item_t_item>();
    if (!row) {
        Log::Warning("an item without a row in t_item cannot be shown: its icon is hidden");
        Hide();
        return;
    }
    m_itemData = data;
    Init({row->f_Name(), ClientItem::GetItemIconName(row), data->m_nCount, row->f_LabelType, row->f_EffectOfItemFrame == 1},
        isReceived, isShowName, isShowCount);
}

void GoodsItemCtrl::Show(const TableText::RewardItem& reward, bool isReceived, bool isShowName, bool isShowCount)
{
    // Limits come before the narrowing casts. A negative time or count becomes 0, where a plain
    // cast to u32 would turn -1 into 4294967295, and a longer time stops at the largest i32.
    const auto seconds = static_cast<i32>(std::clamp<i64>(reward.HoldTime, 0, std::numeric_limits<i32>::max()));
    Show(ClientItemData::CreateItem(reward.ItemID, static_cast<u32>(std::max(reward.ItemCount, 0)), seconds), isReceived,
        isShowName, isShowCount);
}

void GoodsItemCtrl::Show(const RewardItemElem& reward, bool isReceived, bool isShowName, bool isShowCount)
{
    Show(ClientItemData::CreateItem(reward.m_nItemID, reward.m_nCount, reward.m_nMatune), isReceived, isShowName, isShowCount);
}

void GoodsItemCtrl::Show(const Item_t_spirit_hatch& row, bool isReceived, bool isShowName, bool isShowCount)
{
    // Each row holds one product per sex, and whatever is not Boy gets the second.
    const TableText::RewardItem& reward = OwnSex() == Sex_Type::Boy ? row.ProduceItem_M() : row.ProduceItem_F();
    if (row.f_ProduceType != kProducesSpirit) {
        Show(reward, isReceived, isShowName, isShowCount);
        return;
    }
    const Row<Item_t_spirit> spirit = Config_t_spirit::Singleton().GetConfig(reward.ItemID);
    if (!spirit) {
        Log::Warning("spirit {0} has no row in t_spirit: its icon is hidden", reward.ItemID);
        Hide();
        return;
    }
    // A spirit has no ClientItemData. The null also keeps Init from using the item of an earlier
    // Show, and turns off the duration, the flight tag and the details on a tap.
    m_itemData = nullptr;
    // A spirit counts as one piece of grade 0, so its tile is itemLevel_0.
    Init({spirit->f_SpiritName(), spirit->f_SpiritResources, 1, 0, spirit->f_EffectOfItemFrame == 1}, isReceived, isShowName,
        isShowCount);
}

void GoodsItemCtrl::Init(const Look& look, bool isReceived, bool isShowName, bool isShowCount)
{
    // A bingo number replaces the whole common node, which is why the picture, name, count and
    // duration are set only in the other branch.
    const bool isBingo = m_itemData && m_itemData->IsBingoNum();
    m_bingoNumberNode->SetActive(isBingo);
    commonGoodNode->SetActive(!isBingo);
    m_receivedSpirit->SetActive(isReceived);
    // This also runs for a bingo number, with false, so that an effect left by a rare item
    // disappears.
    ShowRareEffect(look.m_isRare && !isBingo);
    if (isBingo) {
        m_bingoNumberLabel->SetText(m_itemData->m_ConfigData->f_Name_old);
    } else {
        // Exactly one of the two backgrounds is active: m_goodBg for a rare item, the grade tile
        // for the others.
        m_goodBg->SetActive(look.m_isRare);
        DefaultBG().SetActive(!look.m_isRare);
        // Once ChangeBG has been called, the grade no longer chooses the sprite.
        if (!m_hasOwnBackground)
            m_defaultBg->SetSprite(ItemGradeSprite(look.m_grade));
        m_imageAsset.Show(*m_itemTexture, ItemPicture(look.m_picture));
        if (m_nameObj)
            m_nameObj->SetActive(isShowName);
        if (m_nameLabel)
            m_nameLabel->SetText(look.m_name);
        m_countLabel->SetText(isShowCount ? std::to_string(look.m_count) : "");
        if (m_newSpirit)
            m_newSpirit->SetActive(false);
        if (m_itemData)
            engine::OnClick(Object(), {this, &GoodsItemCtrl::OnClickShowItemInfo});
        ShowTime();
    }
    if (tagFlight)
        tagFlight->SetActive(m_itemData && IsFlightItem(m_itemData->m_nItemID));
    Object().SetActive(true);
}

void GoodsItemCtrl::ShowRareEffect(bool isRare)
{
    // The scale is worked out only when the slot is empty. A later rare item restarts the effect
    // with the scale it already has.
    if (!isRare)
        m_effect.Hide();
    else if (m_effect.IsEmpty())
        ShowEffectOver(m_effect, EffectNameDefine::UI_RewardRare, *m_itemTexture,
            kRareEffectScale * static_cast<float>(m_defaultBg->m_width) / kTemplateWidth);
    else
        m_effect.Restart();
}

void GoodsItemCtrl::ShowTime()
{
    // Only equipment shows a duration. The label is switched off for the rest, since the icon may
    // have shown equipment before.
    const bool isShown = m_itemData && m_itemData->IsEquip();
    m_dayLabel->Object().SetActive(isShown);
    if (!isShown)
        return;
    // The expiry is a moment for a stack in the bag, and a duration for an item that is only shown.
    bool isOverdue = false;
    m_dayLabel->SetText(m_itemData->IsOwn() ? BagWndData_Def::GetStringOfLeftTime(m_itemData->m_nExpiredTime, isOverdue)
                                            : CommonFunc::GetMatureDaysStr(m_itemData->m_nExpiredTime));
}

bool GoodsItemCtrl::IsFlightItem(u32 itemID)
{
    // While the flight system is closed, no item bears the tag, whatever the table says.
    return FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_Flight) &&
           Config_t_activateflying::Singleton().IsFlightItem(itemID);
}

void GoodsItemCtrl::Hide()
{
    Object().SetActive(false);
    ClearIcon();
}

void GoodsItemCtrl::HideAmounts()
{
    m_countLabel->SetText("");
    m_dayLabel->Object().SetActive(false);
}

UIDragScrollView& GoodsItemCtrl::dragScrollView() const { return Object().Need<UIDragScrollView>(); }

void GoodsItemCtrl::AddScrollView(UIScrollView& view)
{
    dragScrollView().m_scrollView = &view;
    dragScrollView().SetEnabled(true);
}

void GoodsItemCtrl::ChangeBG(Shared<const SpriteAtlas> atlas, std::string_view spriteName)
{
    // Nothing resets this flag, so the new background lasts as long as the icon does, through
    // later calls of Show.
    m_hasOwnBackground = true;
    if (atlas)
        m_defaultBg->SetAtlas(std::move(atlas));
    m_defaultBg->SetSprite(spriteName);
}

void GoodsItemCtrl::OnClickShowItemInfo()
{
    // The handler may have been attached for an earlier item while the icon now shows a spirit, so
    // null is an ordinary case here.
    if (m_itemData)
        Modules::UI::UIManager::Open(UIFlag::ui_item_info, {.data = m_itemData});
}
