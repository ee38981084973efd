/*
 * Dresses a preview figure in the wearable part of a blind-box style. Show collects the clothes
 * with ClothesOf and then takes one of two ways: a series with f_Baby set goes to UI_BabyTexture,
 * and the rest are worn by an avatar in the PreviewHolder. Both ways use the same holder, so
 * LeavePreview is called before an avatar is shown and again in Clear.
 */
#include "client/progress/blindboxes/StylePreview.h"

#include "client/config/TableText.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/figures/preview/Framing.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/pets/babies/views/ChildSex.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"

namespace Modules::UI {

namespace {

/// The player's own figure, or a standard one of the other sex.
PreviewHolder::Look FigureOf(Sex_Type sex)
{
    // A boy who looks at a girls' style gets the dummy; his own sex, or Both, gives his own
    // figure.
    if (sex != Sex_Type::Both && sex != ClientPlayer::Singleton().RoleInfo()->RoleSex())
        return PreviewHolder::Look::Dummy(sex);
    PreviewHolder::Look look = PreviewHolder::Look::Self();
    look.dataPinchFace.reset();
    look.leadingSpirit = nullptr;
    return look;
}

} // namespace

/* static */ std::vector<u32> StylePreview::ClothesOf(const Item_t_blindbox& style)
{
    std::vector<u32> clothes;
    // Contents that make no item or are not equipment are left out, so the result may be empty.
    for (const TableText::RewardItem& content : TableText::ParseRewards(style.f_ContainItemID))
        if (const Shared<ClientItemData> item = ClientItemData::CreateItem(content.ItemID); item && item->IsEquip())
            clothes.push_back(content.ItemID);
    return clothes;
}

/* static */ void StylePreview::Show(
    PreviewHolder& preview, const Item_t_blindbox& style, const Item_t_blindbox_series& series, Sex_Type sex)
{
    const std::vector<u32> clothes = ClothesOf(style);
    if (series.f_Baby != 0) {
        UI_BabyTexture::ShowChildIn(preview, sex == Sex_Type::Both ? ChildSex() : sex, clothes);
        return;
    }
    UI_BabyTexture::LeavePreview(preview);
    const PreviewHolder::Items outfit = PreviewHolder::Look::Items(clothes);
    // A figure that is present or on its way only changes clothes. The look, and with it the sex,
    // is chosen only for an empty holder.
    if (preview.Preview() || preview.IsBusy()) {
        preview.Wear(outfit);
    } else {
        PreviewHolder::Look look = FigureOf(sex);
        look.costumes = outfit;
        look.isPlayCostumsAnim = true;
        preview.Show(look);
    }
    ViewWorn(preview, outfit);
}

/* static */ void StylePreview::Clear(PreviewHolder& preview)
{
    preview.Clear();
    UI_BabyTexture::LeavePreview(preview);
}

/* static */ bool StylePreview::IsForPlayer(const Item_t_blindbox_series& series)
{
    return series.f_Baby != 0 || series.f_Gender == Sex_Type::Both ||
           series.f_Gender == ClientPlayer::Singleton().RoleInfo()->RoleSex();
}

} // namespace Modules::UI
