/*
 * Plays a short tour of the map of nearby players: open it from the friends window, drag it,
 * choose a player, look up the profile and return. The marker of resident 0 ties the stations
 * together, being first looked for, then measured during the drag and at last touched.
 */
#include "client/core/UIFlag.h"
#include "client/platform/DesktopPlatform.h"
#include "world/tour/Chapter.h"
#include "world/tour/Tour.h"

namespace World {

namespace {

// Markers are named by player id, not by the resident's index: a resident with id 7 has the path
// ui_lbsmap/7_marker.
std::string NearbyMarker(Tour& tour, std::size_t resident)
{
    return Format("ui_lbsmap/{0}_marker", tour.Resident(resident).Id());
}

const std::vector<Station> kNearbyStations = {
    {"map", "players around her on the map",
        [](Tour& tour) {
            DesktopPlatform::Install(); // It grants the permission.
            tour.Touch("ui_world/m_btnSocity");
            tour.Touch("ui_society/m_BtnOpenMap");
            tour.UntilShown(UIFlag::ui_lbsmap);
            tour.Find(NearbyMarker(tour, 0));
            tour.Wait(1); // The names come one by one.
        },
        true},
    {"moved", "the ground follows the finger",
        [](Tour& tour) {
            const SceneObject& marker = tour.Find(NearbyMarker(tour, 0));
            const Vec2 before = Finger::PlaceOf(marker);
            // The finger travels 120 across and 80 along the other axis, about 144 in all, so the
            // 50 asked for below leaves ample slack. The frames in between let the press and the
            // move be handled as separate events.
            Finger::Press({200, 250});
            tour.Frames(2);
            Finger::Move({80, 330});
            tour.Frames(2);
            Finger::Release({80, 330});
            // The marker is measured anew on each poll, while before is a copy taken ahead of the
            // press.
            tour.Until("the map to move", [&] { return glm::distance(Finger::PlaceOf(marker), before) > 50; });
        }},
    {"ring", "a player can be written to, befriended and more", [](Tour& tour) { tour.Touch(NearbyMarker(tour, 0)); }},
    {"profile", "or looked up",
        [](Tour& tour) {
            tour.Touch("ui_lbsmap_quick_action/personal/m_Btn");
            tour.UntilShown(UIFlag::ui_other_player_info_new);
            tour.UntilPreviews();
        }},
    {"back", "and the map leads back to the friends",
        [](Tour& tour) {
            tour.Touch("ui_other_player_info_new/m_BtnClose");
            tour.Touch("ui_lbsmap/m_btnClose");
            tour.UntilShown(UIFlag::ui_society);
        }},
};
const Chapter kNearby("nearby", "rich", kNearbyStations);

} // namespace

} // namespace World
