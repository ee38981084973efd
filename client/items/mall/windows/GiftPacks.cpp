/*
 * Turns a pack's table rows into what can be displayed: the list of items its drops can give and
 * the clothes for a model. Boys and girls have separate drop and preview columns, so the sex picks
 * the column at each table read. Drop IDs flow from DropsOf into ShowContents, while
 * PreviewClothes creates items from PreviewIDs and may add the player's own pieces. Nothing is
 * kept between calls.
 */
#include "client/items/mall/windows/GiftPacks.h"

#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/SuitRules.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/couples/postures/UI_LoversClothsShowWnd.h"
#include "client/views/goods/RewardList.h"

std::vector<u32> GiftPacks::DropsOf(u32 packID, Sex_Type sex)
{
    const Row<Item_t_gift> gift = Config_t_gift::Singleton().GetConfig(packID);
    if (!gift)
        return {};
    return sex == Sex_Type::Boy ? gift->DropMaleIds() : gift->DropFemaleId();
}

void GiftPacks::ShowContents(RewardList& list, const std::vector<u32>& dropIDs)
{
    std::vector<TableText::RewardItem> contents;
    // The first reward of an item wins: if two drops give item 7, once with 1 piece and once with
    // 5, only the first entry stays.
    for (const u32 id : dropIDs)
        if (const Row<Item_t_drop> drop = Config_t_drop::Singleton().GetConfig(id))
            for (const TableText::RewardItem& reward : drop->DropData())
                if (std::ranges::count(contents, reward.ItemID, &TableText::RewardItem::ItemID) == 0)
                    contents.push_back(reward);
    list.Show(contents);
    // The kept entry holds the amount of just one of the possible rewards, so showing it would
    // mislead.
    for (int i = 0; i < list.Count(); ++i)
        list[i].HideAmounts();
}

std::vector<u32> GiftPacks::PreviewIDs(u32 packID, Sex_Type sex)
{
    const Row<Item_t_gift> gift = Config_t_gift::Singleton().GetConfig(packID);
    return gift ? ReadNumbers<u32>(sex == Sex_Type::Boy ? gift->f_PreviewIDM : gift->f_PreviewIDF, "|") : std::vector<u32>();
}

ItemList GiftPacks::PreviewClothes(u32 packID, Sex_Type sex)
{
    ItemList clothes;
    for (const u32 id : PreviewIDs(packID, sex))
        if (const Shared<ClientItemData> item = ClientItemData::CreateItem(id))
            clothes.push_back(item);
    if (!IsOwnSex(sex))
        return clothes;
    // This must look at the pack's clothes alone, before the player's own pieces join the list.
    const auto keepsHair = std::ranges::none_of(clothes,
        [](const Shared<ClientItemData>& item) { return SuitRules::Displaces(item->GetClothPos(), ItemCloth_3rdType::Hair); });
    // Empty entries go in either case. The size is captured now, because the insertion below would
    // make the list look filled.
    const auto isKept = [&, hasClothes = !clothes.empty()](const Shared<ClientItemData>& worn) {
        return worn && (!hasClothes || worn->IsTattooByBag() || worn->IsCosmeticsByBag() ||
                           (keepsHair && worn->GetClothPos() == ItemCloth_3rdType::Hair));
    };
    ItemList own = ClientClothGroups::Singleton().GetCurrentEquipedCloth();
    std::erase_if(own, std::not_fn(isKept));
    clothes.insert(clothes.begin(), own.begin(), own.end());
    return clothes;
}

u32 GiftPacks::LoversClothsIndex(const ItemList& clothes)
{
    // The first matching piece decides, and index 0 counts as no match.
    for (const Shared<ClientItemData>& item : clothes)
        if (const u32 index = Config_t_lovers_intimacy::Singleton().GetLoversClothsIndex(item->m_nItemID))
            return index;
    return 0;
}

void GiftPacks::ShowLoversCloths(u32 index) { Modules::UI::UI_LoversClothsShowWnd::CreateUI(index); }

bool GiftPacks::IsOwnSex(Sex_Type sex) { return sex == ClientPlayer::Singleton().RoleInfo()->RoleSex(); }

NewPlayer::UIPlayerLook GiftPacks::ModelOf(Sex_Type sex)
{
    return IsOwnSex(sex) ? NewPlayer::UIPlayerLook::Self() : NewPlayer::UIPlayerLook::Dummy(sex);
}
