/*
 * Lets the player fill four places of a bag and send the baby off with them. A tap on a place
 * opens the item picker with the matching stacks from the player's bag, and the choice comes back
 * as the message Baby_AddTravelTool. OnClickTravel checks the energy and the food, then hands the
 * chosen item ids to ClientBaby. The baby is looked up by id each time it is needed, so that its
 * present energy counts.
 */
#include "client/pets/babies/journeys/UI_Baby_TravelPrepareWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/pets/BabyTables.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/journeys/UI_Baby_ShowItemWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_Baby_TravelAddTool)
WINDOW(UI_Baby_TravelPrepareWnd, ui_baby_travel_prepare, ui_baby_house)

void UI_Cell_Baby_TravelAddTool::Awake() { engine::OnClick(Object(), {this, &UI_Cell_Baby_TravelAddTool::ShowToolItem}); }

u32 UI_Cell_Baby_TravelAddTool::GetSelectId() const { return m_selectData ? m_selectData->ItemID() : 0; }

void UI_Cell_Baby_TravelAddTool::ShowToolItem()
{
    // Drops the listener of an earlier tap. Without this, two taps would leave two listeners and
    // the choice would be handled twice.
    m_picker.End();
    // All four places use the same message. Each listens from its own tap until the first answer,
    // so the choice reaches the place that asked for it.
    Messenger::AddListener(MessengerEventDef::Baby_AddTravelTool, {m_picker, this, &UI_Cell_Baby_TravelAddTool::OnSelectedItem});
    UI_Baby_ShowItemWnd::Create(
        type, ClientItem::Singleton().Where([this](const ClientItemData& item) { return item.IsExpendableOf({type}); }));
}

void UI_Cell_Baby_TravelAddTool::OnSelectedItem(const Shared<ClientItemData>& item)
{
    m_picker.End();
    // No choice, or an item of the same id, leaves the place as it was. Nothing here empties a
    // place once it is filled.
    if (!item || item->ItemID() == GetSelectId())
        return;
    m_selectData = item;
    m_addBtn->SetActive(false);
    m_toolName->SetText(item->ConfigData()->f_Name());
    m_imageAsset.Show(*m_toolIcon, ItemPicture(item->ConfigData()));
}

/* static */ void UI_Baby_TravelPrepareWnd::Create(u32 babyid)
{
    UIManager::Open(UIFlag::ui_baby_travel_prepare, {.data = babyid});
}

void UI_Baby_TravelPrepareWnd::InitWndOnAwake()
{
    using enum ItemExpendable_2ndType;
    BabyDialog::InitWndOnAwake();
    m_travelBtn->OnClick({this, &UI_Baby_TravelPrepareWnd::OnClickTravel});
    // The picker filters by these types, so they have to be set before a place can be tapped.
    m_foodCell->type = BabyFood;
    m_luckyCell->type = BabyLucky;
    m_toolCell->type = BabyTool;
    m_godCell->type = BabyGod;
}

void UI_Baby_TravelPrepareWnd::RegisterMessage()
{
    // The window hides when the journey is confirmed by this message, not at the tap on the
    // button.
    Messenger::AddListener(MessengerEventDef::Baby_OnTravelSucRes, {m_shown, this, &UI_Baby_TravelPrepareWnd::Hide});
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_Baby_TravelPrepareWnd::ShowEnergy});
}

void UI_Baby_TravelPrepareWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    // Without the baby or the table of rules there is no cost to show or to check, so the window
    // closes at once. Data without a number gives the id 0.
    if (!ClientBaby::Singleton().GetBabyByID(m_babyID) || !rules) {
        Log::Error("UI_Baby_TravelPrepareWnd m_babyInfo null");
        return Close();
    }
    // Set before ShowEnergy, which prints it as the second number.
    m_travelEnergy = rules->f_VitalityCost_Travel;
    ShowEnergy();
}

/// The partner may feed the child meanwhile.
void UI_Baby_TravelPrepareWnd::ShowEnergy()
{
    // If the baby is no longer found, the label keeps its last text.
    if (const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID))
        m_energyLabel->SetText(Format(Localization::Get("活力值：{0}/{1}"), baby->m_nValue, m_travelEnergy));
}

void UI_Baby_TravelPrepareWnd::OnClickTravel()
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    // The test for null must stand first, because the list reads the baby's energy. Energy equal
    // to the cost is enough: at a cost of 20, a value of 20 passes and 19 is refused.
    if (!baby || Refused({{baby->m_nValue < m_travelEnergy, "活力值不足，请先喂养"},
                     {m_foodCell->GetSelectId() == 0, "请放入旅行必备的口粮"}}))
        return;
    std::vector<u32> itemList;
    // Empty places are skipped, so a position in the list does not tell the place. Food 101 and
    // tool 303 alone give {101, 303}. Food comes first, as the check above demands it.
    for (const UI_Cell_Baby_TravelAddTool* place : {m_foodCell.Get(), m_luckyCell.Get(), m_toolCell.Get(), m_godCell.Get()})
        if (place->GetSelectId() != 0)
            itemList.push_back(place->GetSelectId());
    ClientBaby::Singleton().StartTravel(m_babyID, itemList);
}

} // namespace Modules::UI
