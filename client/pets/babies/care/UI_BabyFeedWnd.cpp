/*
 * Shows how far one baby has grown, or how much vitality a child has left, and feeds it from a
 * grid of food cells. OnShowWnd reads the baby's stage once into m_isChild, and that flag then
 * picks the food list, the texts and the maximum. A click on a cell leads to a purchase or to a
 * feed request, whose answer comes to OnFed. Changes from elsewhere arrive through OnBabyChanged.
 * Both ways either redraw with ResetValue or end in OnGrown, which closes the window.
 */
#include "client/pets/babies/care/UI_BabyFeedWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/pets/BabyTables.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_BabyFeedItem)
WINDOW(UI_BabyFeedWnd, ui_baby_feed, ui_baby_house)

namespace {

constexpr u16 kGrowthFood = 5, kVitalityFood = 6; // Values of f_AssignmentType.

} // namespace

void UI_BabyFeedItem::Awake() { engine::OnClick(Object(), {this, &UI_BabyFeedItem::Click}); }

void UI_BabyFeedItem::ResetSelf()
{
    BabyGoodsCell::ResetSelf();
    const Row<Item_t_item> food = Config_t_item::Singleton().GetConfig(ItemId());
    // A missing row falls back to the growth text with 0. A vitality food whose f_Assignment is 20
    // fills {0} and reads "+20".
    const std::string_view effect = food && food->f_AssignmentType == kVitalityFood ? "活力值 +{0}" : "成长值 +{0}";
    m_labelValue->SetText(Format(Localization::Get(effect), food ? food->f_Assignment : 0));
}

/* static */ void UI_BabyFeedWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_feed, {.data = babyID}); }

void UI_BabyFeedWnd::InitWndOnAwake()
{
    OnClick(m_textureModel->Object(), {this, &UI_BabyFeedWnd::Hide});
    m_btnClose->OnClick({this, &UI_BabyFeedWnd::Hide});
    // The text is chosen at the click, not here, because m_isChild is not set before OnShowWnd.
    m_helpBtn->OnClick(m_life([this] {
        TellKey(m_isChild ? "喂养儿童宝宝，可以[ff0000]恢复[-]活力值。活力值，可用于学习、旅行。"
                          : "喂养婴儿宝宝，可以[ff0000]增加[-]成长值。成长值升满后，婴儿宝宝自动成长为儿童宝宝。",
            Tell::Box);
    }));
    // Hide only starts the animation. The window itself closes when the animation reports that it
    // is hidden.
    m_anim->SetOnHide({this, &UI_BabyFeedWnd::Close});
    m_food.Make(*m_grid, *m_objItem);
    m_textureModel->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot()); // This window is not seen yet.
}

void UI_BabyFeedWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyFeedWnd::OnBabyChanged});
}

void UI_BabyFeedWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Data without a number becomes ID 0, and an ID that finds no baby closes the window before
    // anything is drawn.
    m_babyID = wndData.Number<u32>().value_or(0);
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    if (!baby)
        return Close();
    m_isChild = baby->EnumStage() == BabyInfo::Stage::Child;
    m_babyTexture->ShowOnFoot(*baby);
    ResetValue();
    const Rows<Item_t_item> food = Config_t_item::Singleton().GetAssignmentList(m_isChild ? kVitalityFood : kGrowthFood);
    m_food.Show(food.size(), [&](UI_BabyFeedItem& cell, int i) {
        cell.ShowAndReset(food[i]->f_ItemID, m_life([this, &cell] { OnClickItem(cell); }));
    });
}

void UI_BabyFeedWnd::ResetValue()
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    // Without a baby or rules the last texts and bar stay as they were.
    if (!baby || !rules)
        return;
    m_labelName->SetText(baby->ColoredName());
    const u32 full = m_isChild ? rules->f_VitalityValue : rules->f_GrowthValue;
    m_labelValue->SetText(Format(Localization::Get(m_isChild ? "活力值：{0}/{1}" : "成长值：{0}/{1}"), baby->m_nValue, full));
    // A maximum of 0 shows a full bar instead of dividing by zero. A value of 30 out of 120 gives
    // 0.25.
    m_valueBar->Set(full == 0 ? 1 : static_cast<float>(baby->m_nValue) / static_cast<float>(full));
}

/// The partner feeds it too.
void UI_BabyFeedWnd::OnBabyChanged()
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    // m_isChild still holds the stage from the opening, so a mismatch means that the baby has
    // grown up meanwhile.
    if (baby && !m_isChild && baby->EnumStage() == BabyInfo::Stage::Child)
        return OnGrown();
    ResetValue();
}

/// Children eat other things.
void UI_BabyFeedWnd::OnGrown()
{
    TellKey("已成长为儿童", Tell::Tip);
    Close();
}

void UI_BabyFeedWnd::OnClickItem(UI_BabyFeedItem& item)
{
    if (!item.IsHeld())
        return item.Buy();
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    // The limit holds for children alone. With f_VitalityValue at 100, a child at 100 is refused
    // and one at 99 may still eat. The null tests come first, so the comparison never touches a
    // missing row.
    if (Refused({{m_isChild && baby && rules && baby->m_nValue >= rules->f_VitalityValue, "活力值已满", Tell::Box}}))
        return;
    ClientBaby::Singleton().Feed(m_babyID, item.ItemId(), 1, {m_shown, this, &UI_BabyFeedWnd::OnFed});
}

void UI_BabyFeedWnd::OnFed(u32 code, bool hasGrown)
{
    if (code != 0)
        return TellCode(code, Tell::Box);
    // A grown baby skips the redraw and the eating animation, since OnGrown closes the window.
    if (hasGrown)
        return OnGrown();
    ResetValue();
    m_babyTexture->BabyRenderer()->PlayEatAnim(m_isChild);
    TellKey("喂养成功", Tell::Tip);
}

void UI_BabyFeedWnd::Hide() { m_anim->Hide(); }

} // namespace Modules::UI
