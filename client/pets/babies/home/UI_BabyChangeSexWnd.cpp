/*
 * Lets the parents use items that shift the chance of a boy or a girl. Create opens the window and
 * hands it the caller's callback, which OnHideWnd runs when the window goes. A click on a cell is
 * tested against the limits first, then leads to a purchase or to a request. After a success the
 * embryo window, if there is one, redraws its rate bar.
 */
#include "client/pets/babies/home/UI_BabyChangeSexWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/home/UI_BabyEmbryoWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_BabyChangeSexItem)
WINDOW(UI_BabyChangeSexWnd, ui_baby_change_sex, ui_baby_house)

void UI_BabyChangeSexItem::Awake() { engine::OnClick(Object(), {this, &UI_BabyChangeSexItem::Click}); }

void UI_BabyChangeSexItem::ResetSelf()
{
    BabyGoodsCell::ResetSelf();
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(ItemId());
    // Only the boy item gets "Sex_0". Whatever else the list holds is drawn with "Sex_1".
    m_spriteSex->SetSprite(ItemId() == UI_BabyChangeSexWnd::ChangeBoyBornRateItemID ? "Sex_0" : "Sex_1");
    m_labelValue->SetText(Format("+{0}%", row ? row->f_Assignment : 0));
}

/* static */ void UI_BabyChangeSexWnd::Create(u32 babyID, Callback<> onHide)
{
    // The callback can be stored only once the window exists. If something else or nothing came,
    // it runs here instead, so the caller's bar does not wait for a window that never hides.
    const auto onOpen = [onHide](UIWndBase* window) {
        if (auto* sexes = dynamic_cast<UI_BabyChangeSexWnd*>(window)) {
            sexes->m_onHide = onHide;
        } else {
            UIMessageMgr::ShowMessageTipsById("Window_LoadFailed");
            onHide();
        }
    };
    UIManager::Open(UIFlag::ui_baby_change_sex, {.data = babyID, .onOpened = ClientBaby::Singleton().GetLife()(onOpen)});
}

void UI_BabyChangeSexWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    m_items.Make(*m_grid, *m_objItem);
}

void UI_BabyChangeSexWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr u32 kForSex = 4; // A value of f_AssignmentType.
    BabyDialog::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    const Rows<Item_t_item> items = Config_t_item::Singleton().GetAssignmentList(kForSex);
    m_items.Show(items.size(), [&](UI_BabyChangeSexItem& cell, int i) {
        cell.ShowAndReset(items[i]->f_ItemID, m_life([this, &cell] { OnClickItem(cell); }));
    });
}

void UI_BabyChangeSexWnd::OnHideWnd()
{
    BabyDialog::OnHideWnd();
    // The member is emptied before the call, so a second hide cannot run the same callback again.
    std::exchange(m_onHide, {})();
}

void UI_BabyChangeSexWnd::OnClickItem(UI_BabyChangeSexItem& item)
{
    const Shared<BabyInfo> embryo = ClientBaby::Singleton().GetBabyByID(m_babyID);
    // Before birth m_nSex is the boy's chance in percent. At 100 the boy item is refused, at 0 the
    // girl item. This comes before the purchase, so nobody is led to buy an item that has no room
    // to work.
    if (!embryo || Refused({{item.ItemId() == ChangeBoyBornRateItemID && embryo->m_nSex > 99, "男孩出生概率已达最大"},
                       {item.ItemId() == ChangeGirlBornRateItemID && embryo->m_nSex == 0, "女孩出生概率已达最大"}}))
        return;
    if (!item.IsHeld())
        return item.Buy();
    ClientBaby::Singleton().BabySex(m_babyID, item.ItemId(), 1, m_shown([](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        if (auto* embryoWnd = UIManager::GetUIWnd<UI_BabyEmbryoWnd>(UIFlag::ui_baby_embryo))
            embryoWnd->ResetRateBar();
    }));
}

} // namespace Modules::UI
