/*
 * Shows the scenes of the world tour as a row of cards. Opening the window draws no cards but
 * requests the scenes' pay records; the answer runs ShowCards, which hands each card its row of
 * the table. Later changes take the same way round, so the cards are drawn from fresh records.
 */
#include "client/progress/travel/UI_TravelWorldWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/HelpTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/events/Messenger.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/progress/travel/UI_Cell_WorldEntry.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_TravelWorldWnd, ui_travel_world)

/* static */ void UI_TravelWorldWnd::Create()
{
    if (FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_TravelWorld))
        UIManager::Open(UIFlag::ui_travel_world, {.data = i32{0}});
    else
        TellKey("All_SystemUnopened", Tell::Tip);
}

void UI_TravelWorldWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_TravelWorldWnd::Close});
    BtnHelp->OnClick([] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::TravelWorld}); });
    m_imageAsset.Show(*m_textureBackground, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "bg_travel_world"));
    m_entryList.Make(*m_grid, *m_entry);
}

void UI_TravelWorldWnd::RegisterMessage()
{
    Messenger::AddListener(ClientWorld::Str_GetScenePayRes, {m_shown, this, &UI_TravelWorldWnd::ShowCards});
    // A used ticket or a new day changes who has access, so the records are requested again and
    // their answer redraws the cards.
    for (const Event<>& event : {ClientWorld::Str_UseTicketRes, OnNewDay})
        Messenger::AddListener(event, m_shown([] { ClientWorld::Singleton().SendMsg_GetScenePay(); }));
}

void UI_TravelWorldWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_offsetIndex = wndData.Number<i32>().value_or(0);
    ClientWorld::Singleton().SendMsg_GetScenePay();
}

void UI_TravelWorldWnd::ShowCards()
{
    const auto& scenes = Config_t_scene_pay::Singleton().Array;
    const auto fill = [&](SceneObject& card, int index) {
        card.SetName(std::to_string(scenes.at(index).f_SceneID));
        card.Get<UI_Cell_WorldEntry>()->Reset(&scenes.at(index));
    };
    // A card that is already chosen stays chosen on a redraw. Otherwise the number from the window
    // data counts from 1: 3 gives index 2, while 0 or a missing number gives index 0.
    m_entryList.Show(scenes.size(), fill, m_entryList.Chosen() >= 0 ? m_entryList.Chosen() : std::max(m_offsetIndex, 1) - 1);
}

} // namespace Modules::UI
