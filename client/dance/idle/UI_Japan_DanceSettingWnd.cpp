/*
 * Collects a position from CreateUI and a level from the toggles, then draws a random song on
 * confirming and sends the request to begin the dance.
 */
#include "client/dance/idle/UI_Japan_DanceSettingWnd.h"

#include "client/config/dance/MusicTables.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"

namespace Modules::UI {

WINDOW(UI_Japan_DanceSettingWnd, ui_japan_dancesetting, ui_travel_world)

/* static */ void UI_Japan_DanceSettingWnd::CreateUI(u8 pos) { UIManager::Open(UIFlag::ui_japan_dancesetting, {.data = pos}); }

void UI_Japan_DanceSettingWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    for (const SceneObject* child : diffRoot->Children())
        if (UIToggle* toggle = child->Get<UIToggle>())
            toggle->m_onChange.Set({this, &UI_Japan_DanceSettingWnd::ChangeDiff});
}

void UI_Japan_DanceSettingWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    if (const u8* pos = wndData.Get<u8>())
        m_choosePos = *pos;
}

void UI_Japan_DanceSettingWnd::ChangeDiff(UIToggle* toggle)
{
    // A toggle that reports being off is passed over. The name "2" selects level 2, and a name
    // that is not a number keeps the former level.
    if (toggle->Value())
        m_chooseDiff = Parse<i32>(toggle->Object().Name()).value_or(m_chooseDiff);
}

void UI_Japan_DanceSettingWnd::OnClickBtnOk()
{
    constexpr i32 kOnHookLevel = 4;
    UI_PopupWnd::OnClickBtnOk();
    m_randomMusicID = Config_t_music::Singleton().RandomJapanMusic();
    // Level 4 makes the first argument true; levels 1 to 3 make it false.
    ClientWorld::Singleton().SendMsgBeginTaikoDance(m_chooseDiff == kOnHookLevel, m_randomMusicID, m_chooseDiff, m_choosePos);
}

} // namespace Modules::UI
