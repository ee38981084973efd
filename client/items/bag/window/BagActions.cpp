/*
 * Carries out what the buttons of a bag cell ask for: using, previewing, resolving, presenting and
 * renewing an item. OnClickUse picks the way by the item's kind and falls back on the link in its
 * table row. Using a title item takes two steps: the click keeps the item in m_currUsingItemData
 * and sends the request, and OnUseItemRes takes it out again when the answer comes.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/items/bag/window/UI_BagWnd.h"
#include "client/items/packs/UseGiftWnd.h"
#include "client/items/presents/UI_ConfirmPresentGiftWnd.h"
#include "client/jumps/CommonFunJump.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/player/rename/UI_FixNameWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

void UI_BagWnd::OnClickUse(const Shared<ClientItemData>& item)
{
    const auto hasGene = [&](EGeneID gene) { return item->IsExpendableOther_ByGene(gene); };
    // The order of the branches matters: an item that can be dyed goes to the dye shop even if a
    // later test would match it too. The shop hides the bag, so the step goes through LeaveTo,
    // which asks about an unsaved look.
    if (item->canDiscolor()) {
        LeaveTo(m_shown([item] {
            UIManager::Open(UIFlag::ui_magic_shop, {.data = item, .hides = UIFlag::ui_bag, .previous = UIFlag::ui_bag});
        }));
    } else if (item->IsExpendableOf({ItemExpendable_2ndType::Packet, ItemExpendable_2ndType::BabyGift})) {
        UseGiftWnd::Open(item);
    } else if (hasGene(EGeneID::DanceGroupBuildItem)) {
        if (!Refused({{!ClientDanceRegiment::Singleton().IsJoinDanceGroup(), "还未加入家族，不能使用该道具"}}))
            UI_Bag_UseCommonGift::CreateWnd(item);
    } else if (hasGene(EGeneID::Title)) {
        if (item->GetMaxStackCount() != 1)
            return;
        // Kept before the request goes out, so that OnUseItemRes can name the new title.
        m_currUsingItemData = item;
        ClientItem::Singleton().UseItem(item->SingleID(), 1);
    } else if (hasGene(EGeneID::SpiritId)) {
        UI_Bag_UseCommonGift::CreateWnd(item);
    } else if (hasGene(EGeneID::AddBeautify)) {
        ClientItem::Singleton().UseItem(item->SingleID(), 1);
    } else if (item->ItemID() == Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::CardForRename)) {
        UI_FixNameWnd::CreateUI(true);
    } else {
        GoWhereItIsUsed(*item, UIFlag::ui_bag);
    }
}

/* static */ void UI_BagWnd::GoWhereItIsUsed(const ClientItemData& item, UIFlag window)
{
    // A link that is not a number, or that has no row, leads nowhere and the click has no effect.
    // A link of "12" looks up row 12 and jumps to the f_TraceID of that row.
    if (const std::optional<u32> link = Parse<u32>(item.ConfigData()->f_Link))
        if (const Row<Item_t_guidance_of_growth> row = Config_t_guidance_of_growth::Singleton().GetConfig(*link))
            CommonFunJump::FunWndSkip(row->f_TraceID, window);
}

void UI_BagWnd::OnUseItemRes(bool isDone)
{
    // Taken out even when the use has failed. Otherwise the next successful use of some other item
    // would announce this title.
    const Shared<ClientItemData> titleItem = std::exchange(m_currUsingItemData, nullptr);
    if (!isDone)
        return;
    ShowCurrentTypeItem();
    if (titleItem)
        if (const Row<Item_t_title> title = Config_t_title::Singleton().GetConfig(titleItem->GetGeneData()->gene2rdType))
            TellText(Format(Localization::Get("UseItemGetNewTitle"), title->f_TitleName()), Tell::Tip);
}

void UI_BagWnd::OnClickTip(const Shared<ClientItemData>& item) { UI_SpiritPreviewWnd::ExplainItem(item); }

void UI_BagWnd::OnClickResolve(UI_Cell_BagItem* cell)
{
    const Shared<ClientItemData> item = cell->ItemData();
    if (Refused(
            {{ClientClothGroups::Singleton().IsInClothGroups(item->SingleID()), "Resolve_Error_InMagicClothGroup", Tell::Box}}))
        return;
    // The cell shows its resolve button, tinted black, on items that cannot be resolved too, so
    // the click has to be stopped here.
    if (!item->CanResolve())
        return;
    UIManager::Open(UIFlag::ui_item_resolve, {.data = item, .previous = UIFlag::ui_bag});
    // A tap on a worn piece takes it off, so the avatar does not go on wearing what is about to be
    // resolved.
    if (IsTryOnByItem(item))
        OnClickItem(cell);
}

void UI_BagWnd::OnClickPresent(UI_Cell_BagItem* cell) { UI_ConfirmPresentGiftWnd::CreateForItem(cell->ItemData()->ItemID()); }

void UI_BagWnd::OnClickRenew(const Shared<ClientItemData>& item)
{
    if (item->CanRenew())
        UIManager::Open(UIFlag::ui_item_renew, {.data = item, .previous = UIFlag::ui_bag});
}

} // namespace Modules::UI
