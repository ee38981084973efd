/*
 * Dyes one cloth live on a preview. Edit lays out a button and a slider cell for each area and
 * puts the cloth on anew; OnClothReady then receives its Discolor, remembers the colours and loads
 * them into the sliders. From then on a moved slider colours the cloth through changleColorBack,
 * Save sends the colours to ClientDiscolor, and Stop puts the remembered ones back.
 */
#include "client/items/outfits/dye/DyeEditor.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/scene/Named.h"
#include "client/figures/costume/Discolor.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_DisColorItem)
COMPONENT(DyeEditor)

void UI_Cell_DisColorItem::Awake()
{
    constexpr float kStep = 0.01f;
    for (int i = 0; i < m_Slider.size(); ++i) {
        UISlider* slider = &m_Slider[i];
        slider->m_onChange.Set({this, &UI_Cell_DisColorItem::OnChange});
        // Set without the false raises m_onChange, so a click recolours the cloth just as dragging
        // does.
        OnClick(m_AddBtn[i], m_life([slider] { slider->Set(slider->Value() + kStep); }));
        OnClick(m_ReduceBtn[i], m_life([slider] { slider->Set(slider->Value() - kStep); }));
    }
}

void UI_Cell_DisColorItem::SetData(const Vec4& color)
{
    for (int i = 0; i < m_Slider.size(); ++i)
        m_Slider[i].Set(color[i], false);
    // The sliders were set silently, so the finished colour is reported once and not after each
    // slider.
    OnChange();
}

/* static */ std::string UI_Cell_DisColorItem::GetSliderValueString(float value)
{
    // The stored middle shows as 0, and the integer division drops the rest: 99 above the middle
    // shows 1, and 49 below it shows 0.
    return std::to_string((static_cast<int>(ClientDiscolor::ToStored(value)) - ClientDiscolor::colorFloatToInt / 2) / 50);
}

void UI_Cell_DisColorItem::OnChange()
{
    for (int i = 0; i < m_Slider.size(); ++i)
        m_label[i].SetText(GetSliderValueString(m_Slider[i].Value()));
    changleColorBack(PackColor());
}

/* static */ DyeCost DyeCost::Of(u32 clothId)
{
    const Row<Item_t_discolor> row = Config_t_discolor::Singleton().GetConfig(clothId);
    // A cloth without a row gets zeros, which IsShort counts as short, so Save refuses it.
    if (!row)
        return {};
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(row->consumeItemId());
    return {row->consumeItemId(), stack ? stack->m_nCount : 0, static_cast<u32>(std::max(row->consumeItemCount(), 0))};
}

// Owning 3 of 5 gives "[FE5AA3]3[-]/5", and owning 5 of 5 gives "[3FFFB4]5[-]/5".
std::string DyeCost::Text() const { return Format("{0}{1}[-]/{2}", IsShort() ? "[FE5AA3]" : "[3FFFB4]", m_owned, m_needed); }

void DyeEditor::Awake()
{
    m_areas.Make(*m_AreaGrid, *m_CellAreaBtn);
    m_colors.Make(*m_CellRoot, *m_CellDisColorItem);
    OnClick(*m_btnReset, {this, &DyeEditor::ResetColors});
    OnClick(*m_SpriteSave, {this, &DyeEditor::Save});
}

void DyeEditor::Edit(const Shared<ClientItemData>& item, PreviewHolder& preview, Callback<> onSaved)
{
    // The previous item must get its colours back before m_item and the cells are given to the new
    // one.
    Stop();
    m_item = item;
    m_onSaved = std::move(onSaved);
    m_configDiscolor = Config_t_discolor::Singleton().GetConfig(item->m_nItemID);
    const std::size_t count = m_configDiscolor ? m_configDiscolor->ChannelData().size() : 0;
    m_areas.Show(count, [this](SceneObject& button, int i) {
        button.GetBelow<UILabel>()->SetText(Localization::Get("区域") + std::to_string(i + 1));
        OnClick(button, m_life([this, i] { SelectArea(i); }));
    });
    m_colors.Show(count, [this](UI_Cell_DisColorItem& cell, int i) {
        cell.SetData(Vec4(0.5f));
        // The callback looks m_discolor up at each change, because the cloth arrives after the
        // cells are made.
        cell.changleColorBack = m_editing([this, area = m_configDiscolor->ChannelData()[i]](const Vec4& color) {
            if (m_discolor)
                m_discolor->SetDiscolor(area.materialId, area.channelId, color);
        });
    });
    m_areaNotice->SetActive(count > defualtAreaCount);
    SelectArea(0);
    FollowBag({m_editing, this, &DyeEditor::ShowCost});
    preview.Preview()->PutOffOneCostumes(item); // A cloth reports its dye only when it is put on.
    preview.Preview()->PutOnOneCostumesWithDiscolor(item, {m_editing, this, &DyeEditor::OnClothReady});
}

void DyeEditor::Stop()
{
    // This comes first: it recolours the cloth through m_discolor and the callbacks of m_editing,
    // which the next lines end.
    ResetColors();
    m_editing.End();
    m_discolor = nullptr;
    m_item = nullptr;
}

void DyeEditor::OnClothReady(Discolor* applier)
{
    // A repeated report of the same Discolor is dropped, or colours still being edited would be
    // remembered as the original ones.
    if (!applier || !m_configDiscolor || m_discolor == applier)
        return;
    m_discolor = applier;
    m_originalColor.clear();
    for (const DiscolorChannelData& area : m_configDiscolor->ChannelData())
        m_originalColor.push_back(applier->GetColor(area.materialId, area.channelId));
    ResetColors();
}

void DyeEditor::SelectArea(int index)
{
    m_areas.Each([index](SceneObject& button, int i) { Named(button, "Selected").SetActive(i == index); });
    m_colors.Each([index](UI_Cell_DisColorItem& cell, int i) { cell.Object().SetActive(i == index); });
    m_colors.Arrange();
}

void DyeEditor::ShowCost()
{
    const DyeCost cost = DyeCost::Of(m_item->m_nItemID);
    m_LabelCost->SetText(cost.Text());
    if (const Row<Item_t_item> dye = Config_t_item::Singleton().GetConfig(cost.m_itemId))
        m_IconElem.Show(*m_TxCost, ItemPicture(dye));
}

void DyeEditor::ResetColors()
{
    // SetData also calls changleColorBack, so the cloth changes along with the sliders. Once
    // m_discolor is set, m_originalColor has an entry for each area.
    if (m_discolor)
        m_colors.Each([this](UI_Cell_DisColorItem& cell, int i) { cell.SetData(m_originalColor.at(i)); });
}

void DyeEditor::Save()
{
    if (!m_discolor)
        return;
    OrderedMap<u8, Vec4> colors;
    bool isChanged = false;
    m_colors.Each([&](const UI_Cell_DisColorItem& cell, int i) {
        colors.Set(static_cast<u8>(i), cell.PackColor());
        // The fourth part is always 0 and is left out. The comparison uses the stored form, so a
        // move too small to alter the stored number is no change.
        for (int part = 0; part < 3; ++part)
            isChanged |=
                ClientDiscolor::ToStored(cell.PackColor()[part]) != ClientDiscolor::ToStored(m_originalColor.at(i)[part]);
    });
    if (!Refused({{DyeCost::Of(m_item->m_nItemID).IsShort(), "红曜石不足"}, {!isChanged, "数据未变化，无需保存"}}))
        ClientDiscolor::Singleton().UpdateDiscolorData(m_item->m_nSingleID, colors, {m_editing, this, &DyeEditor::OnSaved});
}

void DyeEditor::OnSaved()
{
    // The saved colours become the ones to go back to. Without this, the next Stop would put the
    // old dye on the preview again.
    m_colors.Each([this](const UI_Cell_DisColorItem& cell, int i) { m_originalColor.at(i) = cell.PackColor(); });
    UIMessageMgr::ShowMessageTipsById("染色成功");
    m_onSaved();
}

} // namespace Modules::UI
