#include "client/ui/UIFlag.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

const std::vector<Station> kSettingsStations = {
    {"music", "she chooses the background music",
     [](Tour& tour) {
         tour.Touch("ui_world_chat_ctrl/m_BtnOpenMusicBox");
         tour.Touch("ui_music_player/Song2");
         tour.Wait(3);
     },
     true},
    {"next", "and goes on to the next song",
     [](Tour& tour) {
         tour.Touch("ui_music_player/afterBtnObj");
         tour.Read("City Asleep");
     }},
};
const Chapter kSettingsChapter("settings", "rich", kSettingsStations);

} // namespace

} // namespace World
