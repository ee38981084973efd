/*
 * Changes the music, the volume, the beat offset and the language, then restarts the game to see
 * that the settings were kept. The last two stations check the values that the earlier ones set by
 * tapping, so the number of taps on the plus and minus buttons and the expected figures belong
 * together. The stations share one open settings window, which has to be opened anew after the
 * restart.
 */
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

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
    {"basics", "she turns the music down",
        [](Tour& tour) {
            tour.Touch("ui_music_player/goBackBtnObj");
            OpenOwnProfile(tour);
            tour.Touch("TabSetting/#1");
            // One tap, whose result is checked after the restart as a volume of 75. A second tap
            // here would need another figure there.
            tour.Touch("m_UISettingCtrl/m_Button_Reduce_1");
        }},
    {"beat", "moves the beat offset",
        [](Tour& tour) {
            tour.Touch("m_UISettingCtrl/TabAdjust");
            // One tap as well, read back in the last station as an offset of 10.
            tour.Touch("m_UISettingCtrl/btnAdd");
            tour.Wait(1);
        }},
    {"notes", "looks at the notes of the lanes", [](Tour& tour) { tour.Touch("m_UISettingCtrl/TabNotes"); }},
    {"language", "and switches to Chinese",
        [](Tour& tour) {
            tour.Touch("m_UISettingCtrl/TabBase");
            tour.Touch("m_UISettingCtrl/m_btnDropDown");
            tour.TouchText("中文简体");
            // This caption is Chinese for picture quality, so finding it shows that the window has
            // changed its language.
            tour.Read("画面质量");
        }},
    {"restarted", "after a restart the language and the volume are as she left them",
        [](Tour& tour) {
            // Names the same player as the chapter does, so that she meets her own settings again.
            tour.Restart("rich");
            OpenOwnProfile(tour);
            tour.Touch("TabSetting/#1");
            tour.Read("画面质量");
            tour.Until("the music at 75", [] {
                // Checks the label and the sound source, since either could be right alone. The
                // label counts in hundredths, so 75 stands for 0.75, and the small tolerance
                // allows for rounding of floats: 0.7505 passes, 0.752 doesn't.
                return Tour::TextOf("m_UISettingCtrl/m_Label_1") == "75" &&
                       std::abs(AudioManager::GetAudioSource(eAudioChannel::BGM)->m_volume - 0.75f) < 0.001f;
            });
        }},
    {"offset", "and so is the beat offset",
        [](Tour& tour) {
            // Relies on the settings window that the station before left open.
            tour.Touch("m_UISettingCtrl/TabAdjust");
            tour.Until("an offset of 10", [] { return Tour::TextOf("m_UISettingCtrl/lblValue") == "10"; });
        }},
};
const Chapter kSettingsChapter("settings", "rich", kSettingsStations);

} // namespace

} // namespace World
