#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/ui/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/GuideSteps.h"
#include "world/tour/Town.h"

namespace World {

namespace {

const std::vector<Station> kNoviceStations = {
    {"welcome", "the guide greets a new player",
     [](Tour& tour) {
         StartNoviceGuide();
         tour.ReadKey("novice_1_1_1");
     }},
    {"bag", "and points at the bag",
     [](Tour& tour) {
         ReadGuideDialog(tour, "novice_1_1_1");
         tour.ReadKey("novice_1_1_2");
     }},
    {"back", "then at the way back",
     [](Tour& tour) {
         TouchGuideTarget(tour);
         ReadGuideDialog(tour, "novice_1_1_3");
         tour.ReadKey("novice_1_1_4");
     }},
    {"hall", "and at the dance hall",
     [](Tour& tour) {
         TouchGuideTarget(tour);
         tour.ReadKey("novice_1_2_1");
     }},
    {"hint", "at level 2 a finger hints at the map",
     [](Tour& tour) {
         TouchGuideTarget(tour);
         ReadGuideDialog(tour, "novice_1_2_2");
         Modules::UI::UIManager::HideUIWnd(UIFlag::ui_select_room);
         tour.Me().Give(eConsumeItemType::Exp, Config_t_level::Singleton().GetConfig(2)->f_RoleExp);
         tour.Until("the hint", [&] { return tour.Sees("ui_novice_guide/m_fingerRightClick"); });
     }},
    {"mall", "on the map the guide shows the mall",
     [](Tour& tour) {
         OpenMap(tour);
         tour.ReadKey("novice_2_1_2");
     }},
    {"opened", "after the guide, the new level's functions are announced",
     [](Tour& tour) {
         tour.Touch("ui_novice_guide/m_buttonWorldMapBuilding");
         ReadGuideDialog(tour, "novice_2_1_3");
         tour.Until("the guide's end", [] { return !NoviceGuide::Instance(); });
         Modules::UI::UIManager::HideUIWnd(UIFlag::ui_mall);
         tour.UntilShown(UIFlag::ui_new_fun_tip);
     }},
};
const Chapter kNoviceChapter("novice", "new", kNoviceStations);

} // namespace

} // namespace World
