/*
 * Opens the lane tool on one chart, lets it play by itself, and restarts the song.
 */
#include "client/ui/AuthoringTool.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

const std::vector<Station> kLaneToolStations = {
    {"open", "the lane tool opens in place of the login",
     [](Tour& tour) {
         AuthoringTool::Choose("lanes", "first_steps");
         tour.Read("first_steps: 0 /");
     }},
    {"auto", "the notes hit themselves",
     [](Tour& tour) {
         // Auto stays on after this station, so the combo after the restart grows without a press
         // from the tour.
         tour.Touch("lane_tool/Auto");
         tour.Until("a combo of ten", [] { return Tour::TextOf("ui_dance_vos/lblCombo") == "10"; });
     }},
    {"restart", "the song begins anew",
     [](Tour& tour) {
         tour.Touch("lane_tool/Restart");
         // The counter must be back at zero before a new combo is awaited.
         tour.Read("first_steps: 0 /");
         tour.Until("a combo of two", [] { return Tour::TextOf("ui_dance_vos/lblCombo") == "2"; });
     }},
};
const Chapter kLaneToolChapter("tool-lanes", "", kLaneToolStations);

} // namespace

} // namespace World
