/*
 * Offers the items that shorten a baby's running lesson. OnShowWnd notes the baby and fills the
 * cells, and a click either buys an item that is not held or asks ClientBaby to use it. Success
 * hides the window and broadcasts Baby_OnStudySpeedRes, to which the study window listens so that
 * it can redraw or finish the lesson.
 */
#include "client/pets/babies/study/UI_BabyStudyToolWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_BabyStudyToolItem)
WINDOW(UI_BabyStudyToolWnd, ui_baby_study_tool, ui_baby_house)

void UI_BabyStudyToolItem::ResetSelf()
{
    BabyGoodsCell::ResetSelf();
    const Row<Item_t_item> tool = Config_t_item::Singleton().GetConfig(ItemId());
    // The table holds seconds and the division drops the rest: 1800 shows 30 minutes, 90 shows 1.
    // An unknown item shows 0.
    m_labelValue->SetText(Format(Localization::Get("加速{0}分钟"), tool ? tool->f_Assignment / 60 : 0));
}

/* static */ void UI_BabyStudyToolWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_study_tool, {.data = babyID}); }

void UI_BabyStudyToolWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    engine::OnClick(*m_btnModel, {this, &UI_BabyStudyToolWnd::Hide});
    m_tools.Make(*m_grid, *m_objItem);
}

void UI_BabyStudyToolWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, m_shown([this] {
        // A record that cannot be found leaves the window open; only a baby known to be idle
        // closes it.
        if (const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID); baby && !baby->isStudy())
            Hide(); // The lesson has ended.
    }));
}

void UI_BabyStudyToolWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr u32 kForLessons = 7; // A value of f_AssignmentType.
    BabyDialog::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    const Rows<Item_t_item> tools = Config_t_item::Singleton().GetAssignmentList(kForLessons);
    m_tools.Show(tools.size(), [&](UI_BabyStudyToolItem& cell, int i) {
        cell.ShowAndReset(tools[i]->f_ItemID, m_life([this, &cell] { OnClickUse(cell); }));
    });
}

void UI_BabyStudyToolWnd::OnClickUse(UI_BabyStudyToolItem& item)
{
    if (!item.IsHeld())
        return item.Buy();
    // Looked up at the click, since the request also names the ability being studied at that
    // moment.
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    if (!baby)
        return;
    const auto onShortened = [this](u32 code) {
        // A refusal only shows the tip, and the window stays open.
        if (code != 0)
            return TellCode(code, Tell::Tip);
        Hide();
        TellKey("加速成功", Tell::Tip);
        Messenger::Broadcast(MessengerEventDef::Baby_OnStudySpeedRes);
    };
    ClientBaby::Singleton().BabyStudySpeed(m_babyID, item.ItemId(), baby->studyingType(), m_shown(onShortened));
}

} // namespace Modules::UI
