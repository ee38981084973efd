/*
 * Opens a window with a fish's name, description, picture, waters and model. Both forms of Create
 * end in the one that passes the item as window data, and OnShowWnd must read it back as the same
 * type. It fills the widgets and asks the control for the model; hiding clears the control again
 * and tells listeners that the window has closed.
 */
#include "client/pets/fishing/windows/UI_FishInfoWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_FishInfoWnd, ui_fish_info, ui_fishing)

namespace {

/// The names of the waters in which the fish lives.
std::string WatersOf(u32 fishID)
{
    std::string waters;
    const Config_t_fishing_catch& table = Config_t_fishing_catch::Singleton();
    for (const Row<Item_t_fishing_catch>& row : table.AllFishingCatch()) {
        const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(row->f_SceneID);
        // A scene without a row in the scene table is left out. Two waters come out as "A · B",
        // with the separator only from the second on.
        if (scene && std::ranges::count(table.GetFishingCatchBySceneID(row->f_SceneID, true), fishID) > 0)
            waters += (waters.empty() ? "" : " · ") + scene->f_SceneName();
    }
    return waters;
}

} // namespace

/* static */ void UI_FishInfoWnd::Create(const Shared<ClientItemData>& item, std::string_view specialDropTip)
{
    if (!item)
        return;
    // The tip is written into the shared item itself, so other holders of the item see it too, and
    // an empty tip replaces an earlier one.
    item->SpecialDropItemTip = specialDropTip;
    UIManager::Open(UIFlag::ui_fish_info, {.data = item});
}

/* static */ void UI_FishInfoWnd::Create(u32 itemID, u32 count, i32 expiry, std::string_view specialDropTip)
{
    Create(ClientItemData::CreateItem(itemID, count, expiry), specialDropTip);
}

void UI_FishInfoWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    OnClick(*m_outside, {this, &UI_FishInfoWnd::CloseWindow});
}

void UI_FishInfoWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    const auto* item = wndData.Get<Shared<ClientItemData>>();
    // Three cases end here: data of another type, a null item, and an item without a row in the
    // tables. The row is read without a test further down.
    if (!item || !*item || !(*item)->ConfigData()) {
        Log::Error("the fish's window was opened without a known item, so it closes again");
        return Close();
    }
    const Row<Item_t_item> row = (*item)->ConfigData();
    m_LabelName->SetText(row->f_Name());
    m_LabelContent->SetText(UI_ItemInfoWnd::GetDescription(**item));
    m_icon.Show(*m_TxIcon, ItemPicture(row));
    const std::string waters = WatersOf(row->f_ItemID);
    // A fish without known waters hides the whole section rather than showing an empty label.
    m_ObjGetPath->SetActive(!waters.empty());
    m_LabelDrop->SetText(waters);
    // A fish that is not in the handbook has no model to load, so the window then shows only its
    // texts and picture.
    if (const Row<Item_t_fishing_handbook> fish = Config_t_fishing_handbook::Singleton().GetConfig(row->f_ItemID))
        m_FishCtr->ShowFish(std::string(fish->f_Fish_Res), row->f_ItemID);
}

void UI_FishInfoWnd::OnHideWnd()
{
    UI_VagueBackgroundWnd::OnHideWnd();
    // The control owns the fish, so this destroys the model and drops a load that is still
    // running.
    m_FishCtr->Clear();
    Messenger::Broadcast(MessengerEventDef::ItemInfoWndClose);
}

} // namespace Modules::UI
