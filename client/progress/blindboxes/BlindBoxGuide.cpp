/*
 * Opens the optional guide at the row for the page that ClientBlindBox holds, so that page must be
 * set before either method runs.
 */
#include "client/progress/blindboxes/BlindBoxGuide.h"

#include "client/config/progress/CalendarTables.h"
#include "client/guide/novice/UI_OptionalNoviceGuideWnd.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/settings/Setting.h"

constexpr u32 kGuideSystem = 1;

/* static */ void BlindBoxGuide::Show()
{
    Modules::UI::UI_OptionalNoviceGuideWnd::Create(Config_t_novice_guide_premium::Singleton().GetConfig(
        kGuideSystem, static_cast<u32>(ClientBlindBox::Singleton().GuideModule())));
}

/* static */ void BlindBoxGuide::ShowOnce(std::string_view page)
{
    const std::string key = std::string(page) + "_{0}";
    const Setting<bool> wasShown(key, false, SettingScope::Role);
    if (wasShown.IsSet())
        return;
    // The mark is set before the tour opens, so a tour left halfway does not return by itself.
    wasShown.Set(true);
    Show();
}
