/*
 * Starts the novice guide from a given list of steps and plays through it by tapping what it
 * shows. TryStart comes last, after the switch is on and the progress is filled.
 */
#include "world/tour/windows/GuideSteps.h"

#include "client/config/app/StartupTables.h"
#include "client/guide/novice/NoviceGuide.h"

namespace World {

void StartNoviceGuide(std::vector<RoleProgress::GuideStep> saved)
{
    Config_t_qv_game_config::Singleton().IsOpenNoviceGuide = true;
    RoleProgress progress;
    progress.m_listGuide = std::move(saved);
    NoviceGuide::TryStart(progress);
}

void ReadGuideDialog(Tour& tour, const std::string& key)
{
    tour.ReadKey(key);
    tour.Touch("ui_novice_guide/m_buttonFullScreen");
}

void TouchGuideTarget(Tour& tour) { tour.Touch("ui_novice_guide/m_copyHolder/#1"); }

} // namespace World
