/*
 * Lets the player choose how many packs of a stack to open and sends the request to use them.
 * UseGiftWnd::Open picks the window by the gift row's type; the base class then keeps the item,
 * runs the count picker and handles the server's answer, while the subclasses fill in the contents
 * through ShowContents and send the request through Use. A successful answer closes the window.
 * Cells do not call their window but broadcast Messenger events, for which the window listens.
 */
#include "client/items/packs/UseGiftWnd.h"

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/items/packs/PackContents.h"
#include "client/jumps/ScriptFunction.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_Bag_UseCommonGift, ui_use_common_gift, ui_bag)
WINDOW(UI_Bag_UseRandomGift, ui_use_random_gift, ui_bag)
WINDOW(UI_Bag_UseOptionalGift, ui_use_selectable_gift, ui_bag)
COMPONENT(UI_Cell_Gift_Item)

namespace {

Row<Item_t_gift> GiftRowOf(const ClientItemData& pack) { return Config_t_gift::Singleton().GetConfig(pack.ItemID()); }
} // namespace

// ---- UseGiftWnd

/* static */ void UseGiftWnd::Open(const Shared<ClientItemData>& pack)
{
    // The order must follow the table's f_Type: 0 is common, 1 random and 2 selectable. A type of
    // 3 or more fails the size check and opens nothing.
    constexpr UIFlag kWindowOfType[] = {UIFlag::ui_use_common_gift, UIFlag::ui_use_random_gift, UIFlag::ui_use_selectable_gift};
    if (const Row<Item_t_gift> gift = GiftRowOf(*pack); gift && gift->f_Type < std::size(kWindowOfType))
        UIManager::Open(kWindowOfType[gift->f_Type], {.data = pack});
}

void UseGiftWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_count.Bind({.m_fewest = m_BtnMin.Get(), .m_most = m_BtnMax.Get(), .m_slider = m_SliderCount.Get()});
    m_count.m_onChange.Add({this, &UseGiftWnd::ShowUseCount});
}

void UseGiftWnd::RegisterMessage()
{
    // OnUseItemRes is virtual, so this one listener also reaches the overrides. A subclass must
    // not register its own for the same event, or the answer would be handled twice.
    Messenger::AddListener(ClientItem::Str_OnUseItemResHandle, {m_shown, this, &UseGiftWnd::OnUseItemRes});
    Messenger::AddListener(MessengerEventDef::GiftSelectableShowItemInfo,
        m_shown([](const Shared<ClientItemData>& item) { UI_ItemInfoWnd::Create(item); }));
}

void UseGiftWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    const auto* item = wndData.Get<Shared<ClientItemData>>();
    // Without a usable item m_Item is not set here, and a window that has none ignores the OK
    // button.
    if (!item || !*item || !(*item)->IsValid())
        return;
    // The item must be set first, because SetUseCount reads its stack size through MaxCount.
    // ShowContents comes last so that a subclass can replace the count of 1.
    m_Item = *item;
    SetUseCount(1);
    m_LabelItemName->SetText(m_Item->ConfigData()->f_Name());
    m_IconElem.Show(*m_TxItemIcon, ItemPicture(m_Item->ConfigData()));
    ShowContents();
}

void UseGiftWnd::OnClickBtnOk()
{
    if (m_Item)
        Use();
}

void UseGiftWnd::OnUseItemRes(bool isDone)
{
    // After a failure the window stays open with the same item and count.
    if (isDone)
        CloseWnd();
}

// The picker's range ends at the stack size or at MAXUSECOUNT, whichever is smaller. Without an
// item it is 1, which keeps the range from 1 to 1 valid.
u32 UseGiftWnd::MaxCount() const { return m_Item ? std::min(m_Item->Count(), ClientItem::MAXUSECOUNT) : 1; }

void UseGiftWnd::SetUseCount(u32 count)
{
    m_count.Set(1, static_cast<int>(MaxCount()), static_cast<int>(count));
    // The label also shows the maximum, so it is redrawn here even if the picker's value stays the
    // same.
    ShowUseCount();
}

void UseGiftWnd::ShowUseCount() { m_LabelUseCount->SetText(Format("{0}/{1}", UseCount(), MaxCount())); }
// The request names the bag entry by its SingleID, not by its item id. Callers must make sure that
// m_Item is set; OnClickBtnOk does so before Use.
void UseGiftWnd::Send(u32 option) { ClientItem::Singleton().UseItem(m_Item->SingleID(), UseCount(), option); }

// ---- UI_Bag_UseCommonGift

/* static */ void UI_Bag_UseCommonGift::CreateWnd(const Shared<ClientItemData>& item)
{
    UIManager::Open(UIFlag::ui_use_common_gift, {.data = item});
}

void UI_Bag_UseCommonGift::ShowContents()
{
    m_LabelDescription->SetText(m_Item->ConfigData()->f_Description());
    if (m_Item->IsExpendableOther_ByGene(EGeneID::DanceGroupBuildItem)) {
        m_LabelTitle->SetKey("舞团成长加速器");
        // These items start at the highest count instead of the 1 that OnShowWnd has set.
        SetUseCount(ClientItem::MAXUSECOUNT);
    } else if (!m_Item->IsExpendableOther_ByGene(EGeneID::Title)) {
        // Items with the Title gene get neither text and keep the title that the label already
        // has.
        m_LabelTitle->SetKey(m_Item->IsExpendableOther_ByGene(EGeneID::SpiritId) ? "获得精灵" : "普通礼包");
    }
}

void UI_Bag_UseCommonGift::Use()
{
    const Row<Item_t_gift> gift = GiftRowOf(*m_Item);
    if (gift && ClientItem::IsPtItem(m_Item->ItemID())) {
        const u64 perPack = TableText::ParseRewardItem(gift->f_RewardFemaleItem).m_nCount;
        // With 900 energy, 50 a pack and 3 packs the sum is 1050. Under a limit of 1000 the player
        // is asked first and told that 50 will be lost; a sum of exactly 1000 is sent at once. As
        // perPack is a u64, the product cannot wrap at 32 bits.
        const u64 energy = ClientPlayer::Singleton().RoleInfo()->Apt() + perPack * UseCount();
        if (const u32 limit = Purse::TotalAptUpperLimit(); energy > limit)
            return UIMessageMgr::ShowMessageBoxOKCancel(
                Format(Localization::Get("能量上限：{0}，购买后将溢出 [ff0000]{1}[-] 点，是否继续？"), limit, energy - limit),
                m_shown([this] { Send(); }));
    }
    Send();
}

void UI_Bag_UseCommonGift::OnUseItemRes(bool isDone)
{
    // The base closes the window first, yet the tips below still read m_Item and the count, so
    // closing must leave both in place.
    UseGiftWnd::OnUseItemRes(isDone);
    if (!isDone || !m_Item)
        return;
    const GeneData gene = m_Item->GetGeneData().value_or(GeneData());
    if (m_Item->IsExpendableOther_ByGene(EGeneID::DanceGroupBuildItem))
        UIMessageMgr::ShowMessageTips(Format(Localization::Get("DanceGroup_AddBuildExp"), i64{gene.perAddExp} * UseCount()));
    else if (gene.geneId == static_cast<i32>(EGeneID::SpiritId))
        if (const Row<Item_t_spirit> spirit = Config_t_spirit::Singleton().GetConfig(gene.gene2rdType))
            UIMessageMgr::ShowMessageTips(Format(Localization::Get("UseItemGetSpirit"), spirit->f_SpiritName(), UseCount()));
}

// ---- UI_Cell_Gift_Item

void UI_Cell_Gift_Item::InitUI(const Shared<ClientItemData>& item, bool isCountShown)
{
    ShowItem(item);
    ShowCount(isCountShown ? Format("x{0}", item->Count()) : "");
    // Common currency has no button for item details.
    m_BtnTip->SetActive(!item->IsExpendable2ndType_ByType(ItemExpendable_2ndType::CurrencyCommon));
    OnClick(*m_BtnTip, m_life([this] { Messenger::Broadcast(MessengerEventDef::GiftSelectableShowItemInfo, m_ItemData); }));
}

// ---- UI_Bag_UseRandomGift

/* static */ void UI_Bag_UseRandomGift::CreateWnd(const Shared<ClientItemData>& item)
{
    UIManager::Open(UIFlag::ui_use_random_gift, {.data = item});
}

/* static */ ItemList UI_Bag_UseRandomGift::PossibleItems(const std::vector<u32>& dropIDs)
{
    ItemList items;
    for (const u32 id : dropIDs) {
        const Row<Item_t_drop> drop = Config_t_drop::Singleton().GetConfig(id);
        if (!drop)
            continue;
        for (const Shared<ClientItemData>& item : PackContents::ItemsOf(drop->f_ItemId)) {
            // The count is not compared: of two entries that differ only in it, the first one
            // listed stays.
            const auto isSame = [&](const Shared<ClientItemData>& listed) {
                return listed->ItemID() == item->ItemID() && listed->MatureTimestamp() == item->MatureTimestamp();
            };
            if (std::ranges::none_of(items, isSame))
                items.push_back(item);
        }
    }
    // Pairs sort in descending order, so permanent items come first, with equipment ahead of the
    // rest, and then timed ones from the longest to the shortest. Permanent equipment (1, 1)
    // precedes another permanent item (1, 0), then times of 700 (0, 700) and 100 (0, 100). Equal
    // pairs keep the order of the drop lists.
    std::ranges::stable_sort(items, std::greater(), [](const Shared<ClientItemData>& item) {
        const bool isPermanent = item->MatureTimestamp() < 1;
        return std::pair(isPermanent, isPermanent ? i32{item->IsEquip()} : item->MatureTimestamp());
    });
    return items;
}

void UI_Bag_UseRandomGift::ShowContents()
{
    const Row<Item_t_gift> gift = GiftRowOf(*m_Item);
    const ItemList items =
        gift ? PossibleItems(OwnSex() == Sex_Type::Boy ? gift->DropMaleIds() : gift->DropFemaleId()) : ItemList();
    m_cells.Make(*centerGrid, *m_cellPattern);
    // This is a cell index that stays inside the list: 1 item gives 0, 3 give 1, and 4 or more
    // give 2.
    const int nearestToMiddle = std::min(2, static_cast<int>(items.size()) / 2);
    m_cells.Show(
        items.size(), [&](SceneObject& cell, int i) { cell.Need<UI_Cell_Gift_Item>().InitUI(items[i], false); }, nearestToMiddle);
    itemArrow->SetActive(items.size() > 3);
}

void UI_Bag_UseRandomGift::Update()
{
    constexpr float kSmallest = 0.5f;
    const float reach = 2 * centerGrid->Need<UIGrid>().m_cellWidth;
    // The cells' positions are local to the grid, so the marker is converted into the same space.
    // This is done anew each time because scrolling moves the two against each other.
    const float middle = centerGrid->ToLocal(m_middle->Position()).x;
    m_cells.Cells().Each([&](SceneObject& cell, int) {
        // The size falls evenly from 1 in the middle to 0.5 at two cell widths and stays there
        // beyond. With cells 100 wide, one that is 50 off has a share of 50 / 200 = 0.25 and a
        // scale of 0.875.
        const float scale = std::lerp(1.0f, kSmallest, std::min(std::abs(cell.LocalPosition().x - middle) / reach, 1.0f));
        if (cell.LocalScale().x != scale)
            cell.SetLocalScale({scale, scale, 1});
    });
}

void UI_Bag_UseRandomGift::Use()
{
    // This has to come before the request, since the bag can hold the new pieces once the server
    // has answered.
    PackContents::NoteWhatIsNew(m_Item->ItemID());
    Send();
}

void UI_Bag_UseRandomGift::OnUseItemRes(bool isDone)
{
    UseGiftWnd::OnUseItemRes(isDone);
    // The hook is optional: without the script function nothing more happens.
    if (const ScriptValue hook = ScriptFunction("ClientActivity", "OnUseEggWelfare"); hook && m_Item)
        hook.Call(m_Item->ItemID(), UseCount());
}

// ---- UI_Bag_UseOptionalGift

/* static */ void UI_Bag_UseOptionalGift::CreateWnd(const Shared<ClientItemData>& item)
{
    UIManager::Open(UIFlag::ui_use_selectable_gift, {.data = item});
}

void UI_Bag_UseOptionalGift::RegisterMessage()
{
    // The base's listeners are still needed for the server's answer and the item details.
    UseGiftWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::GiftSelectableSelectedItem, {m_shown, this, &UI_Bag_UseOptionalGift::OnSelect});
}

void UI_Bag_UseOptionalGift::ShowContents()
{
    const Row<Item_t_gift> gift = GiftRowOf(*m_Item);
    if (!gift)
        return Log::Error("UI_Bag_UseGift_Selectable get Item_t_gift is null!! ID: {0}", m_Item->ItemID());
    const auto rewards = TableText::ParseRewardItems(ForOwnSex(gift->f_RewardMaleItem, gift->f_RewardFemaleItem));
    ItemList items;
    // The server is sent a position in the table's list, so m_choices keeps it for each cell. If
    // the second of three rewards gives no item, the cells stand for 0 and 2, and a click on the
    // second cell selects 2.
    for (i32 i = 0; i < std::ssize(rewards); ++i)
        if (const Shared<ClientItemData> item = PackContents::ItemOf(rewards[i])) {
            items.push_back(item);
            m_choices.push_back(i);
        }
    m_ListItems.Make(*m_CellParent, *m_cellPattern);
    m_ListItems.Show(items.size(), [&](UI_Cell_Gift_Item& cell, int i) {
        cell.InitUI(items[i], true);
        OnClick(cell.Object(),
            m_life([choice = m_choices[i]] { Messenger::Broadcast(MessengerEventDef::GiftSelectableSelectedItem, choice); }));
    });
    // The first reward shown is selected from the start, so OK works without a click.
    OnSelect(m_choices.empty() ? 0 : m_choices.front());
}

void UI_Bag_UseOptionalGift::OnSelect(i32 index)
{
    m_NowSelectIndex = index;
    // The index is a position in the table's list, not a cell number, so it is compared through
    // m_choices.
    m_ListItems.Each([&](UI_Cell_Gift_Item& cell, int i) { cell.SetSelected(m_choices[i] == index); });
}

void UI_Bag_UseOptionalGift::Use() { Send(static_cast<u32>(m_NowSelectIndex)); }

} // namespace Modules::UI
