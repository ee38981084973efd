/*
 * Fills the two kinds of cells of the formula windows. A formula cell shows its product, choice
 * and lock; a material cell keeps its need and compares it with the unequipped items on every
 * call, so its answers follow the bag without being filled again.
 */
#include "client/items/workshop/synthesis/SynthesisCells.h"

#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/role/bag/ClientItem.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_SynthesisItem)
COMPONENT(UI_Cell_SynthesisNeedItem)

void UI_Cell_SynthesisItem::ShowUI(const ClientFormulaData& formula, bool isChosen, bool isLocked)
{
    ShowItem(formula.SynthesisItem());
    // The handler reads m_ItemData at the click, so it opens the item that the cell holds then.
    OnClick(*m_BtnTip, m_life([this] { UI_ItemInfoWnd::Create(m_ItemData); }));
    m_SpriteSelect->SetActive(isChosen);
    m_TxIcon->SetColor(isLocked ? Color{0.5f, 0.5f, 0.5f, 1} : Color{1, 1, 1, 1});
    m_SpriteLock->SetActive(isLocked);
    m_LabelLockTip->SetText(formula.unlockTip());
    m_LabelCanCompose->SetActive(!isLocked && formula.HasMaterials());
}

void UI_Cell_SynthesisNeedItem::Show(const FormulaNeedData& need)
{
    m_NeedData = need;
    m_material->Show(ClientItemData::CreateItem(need.m_NeedID), false, false, false);
}

u32 UI_Cell_SynthesisNeedItem::OwnCount() const { return ClientItem::Singleton().GetUnEquipedItemAllCount(m_NeedData.m_NeedID); }

bool UI_Cell_SynthesisNeedItem::CheckMaterialIsEnought(u32 amount)
{
    const u32 owned = OwnCount();
    // Widened first, since amount times need can exceed 32 bits.
    const u64 total = u64{amount} * m_NeedData.m_NeedCount;
    m_LabelNumb->SetText(Format(owned < total ? Str_MatUnenough : Str_MatEnough, owned, total));
    return owned >= total;
}

u32 UI_Cell_SynthesisNeedItem::MaxCount() const
{
    const u32 owned = OwnCount();
    // The division rounds down: 7 owned at 3 each give 2, and 2 owned give 0, so callers must
    // expect 0.
    return owned == 0 ? 1 : m_NeedData.m_NeedCount == 0 ? 0 : owned / m_NeedData.m_NeedCount;
}

void UI_Cell_SynthesisNeedItem::FlyTo(const SceneObject& product)
{
    m_flight.Start(m_material->Object(), *m_trailHolder, product);
}

} // namespace Modules::UI
