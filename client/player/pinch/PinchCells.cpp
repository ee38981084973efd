/*
 * Fills the cells of the face-shaping window: slider rows, presets and make-up. A slider row
 * writes its value straight into the avatar's shape, while the other cells only display what they
 * are given.
 */
#include "client/player/pinch/PinchCells.h"

#include "client/assets/AssetItems.h"
#include "client/figures/pinch/QVPinchFace.h"
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "client/items/mall/ClientMall.h"
#include "client/role/bag/ClientItem.h"

namespace Modules::UI {

COMPONENT(UI_Cell_PinchRow)
COMPONENT(UI_Cell_PinchPreset)
COMPONENT(UI_Cell_MakeUp)

void UI_Cell_PinchRow::ShowHeading(std::string_view key)
{
    Object().SetName("Part");
    m_heading->SetActive(true);
    m_detail->SetActive(false);
    m_partName->SetKey(key);
}

void UI_Cell_PinchRow::ShowDetail(Quovella::QVPinchFace& pinch, Quovella::PartDetail detail)
{
    Object().SetName(Format("{0}", detail));
    m_heading->SetActive(false);
    m_detail->SetActive(true);
    m_detailName->SetKey(Quovella::QVPinchFaceHelper::GetPartDetailName(detail));
    // The old callback still holds the detail that this row showed before, so it goes before the
    // slider is moved.
    m_slider->m_onChange.Clear();
    // Details are whole numbers in hundredths of the slider: 37 is shown at 0.37. Rounding on the
    // way back keeps it 37 where cutting off could give 36.
    m_slider->Set(static_cast<float>(pinch.GetDetail(detail)) / 100, false);
    m_value->SetText(std::to_string(pinch.GetDetail(detail)));
    m_slider->m_onChange.Set(m_life([this, detail, shaped = Ref(&pinch)] {
        const auto value = static_cast<u32>(std::lround(m_slider->Value() * 100));
        m_value->SetText(std::to_string(value));
        // The avatar may be gone while its row is still on the screen.
        if (shaped)
            shaped->SetDetail(detail, value);
    }));
}

void UI_Cell_PinchPreset::Show(u32 id, std::string name, std::string_view icon)
{
    Object().SetName(std::to_string(id));
    m_name->SetText(std::move(name));
    m_picture.Show(*m_icon, New<ImageAssetItem>(PresetIconSubFolder, icon));
}

void UI_Cell_MakeUp::Show(u32 itemId)
{
    OnShow(itemId);
    const bool isOwned = ClientItem::Singleton().GetItemAllCount(itemId) > 0;
    // In order of names the owned pieces come first: a_1203 stands before b_1101.
    Object().SetName(Format("{0}_{1}", isOwned ? "a" : "b", itemId));
    m_owned->SetActive(isOwned);
    m_price->SetActive(!isOwned);
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(itemId);
    // Goods that are not sold, or have no permanent price, show 0.
    const auto price = goods ? goods->GetGoodsPrices(ePriceType::ePriceType_Permanent) : std::nullopt;
    m_amount->SetText(std::to_string(price ? price->m_OriginalPrice : 0));
    m_currency->SetSprite(goods ? MallCurrencySprite(goods->m_CurrencyType) : "");
}

} // namespace Modules::UI
