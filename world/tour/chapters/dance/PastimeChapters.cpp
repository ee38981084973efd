/*
 * Tries out two pastimes beside the ordinary rounds: drumming for coins, followed by idle dancing
 * on the beach, and the background song player. Both chapters steer by the client's own data, such
 * as note times, audio position and coin counts, and wait until the screen or the world agrees.
 * The stations of a chapter follow one another without a reset, so the drums run through one song,
 * and the song player's cell and position carry over from touch to touch.
 */
#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/dance/drums/UI_DanceTaiko.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UISprite.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/Drums.h"
#include "world/tour/harness/Words.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/SpiritCity.h"

namespace World {

namespace {

// Used for the drums in the spirit city and again for the stage on the beach.
constexpr u8 kDrumPosition = 2;

const std::vector<Station> kDrumStations = {
    {"choice", "a dance position offers the drums in three levels",
        [](Tour& tour) {
            VisitSpiritCity(tour);
            TakeDancePosition(tour, kDrumPosition);
            tour.Touch("ui_japan_dancesetting/diffRoot/3");
        },
        true},
    {"notes", "she drums, and her combo grows",
        [](Tour& tour) {
            tour.Touch("ui_japan_dancesetting/btnOK");
            // The client must show the position as hers before the drums are looked for, since the
            // touch on OK has yet to be answered.
            tour.Until(
                "her position", [&] { return ClientWorld::Singleton().GetDancePosRoleID(kDrumPosition) == tour.Me().Id(); });
            // This stops a tenth of a second after the thirteenth note is due: for a note at 9.4
            // it drums until 9.5. A song with fewer notes throws at at(12).
            DrumUntil(tour, UntilDrumming(tour).Controller().Notes().at(12).judgeTime + 0.1f);
            tour.Until(
                "her combo", [] { return Tour::Sees("ui_dance_taiko/m_ComboNode"); }, 1);
        },
        false, 0},
    {"roll", "a long note asks for a roll",
        [](Tour& tour) {
            // Takes the first long note in the list that is more than a second ahead, and stops
            // 0.3 seconds short of it. With the song at 30, a note at 30.8 is passed over, and one
            // at 31.5 is chosen and drummed up to 31.2. The return ends the station, so the throw
            // is reached only if none is left.
            const float now = AudioManager::GetAudioTime(eAudioChannel::BGM);
            for (const Dance::MusicTool::TaikoNote& note : TheDrums().Controller().Notes())
                if (note.noteType == eTaikoNoteType::Long && note.judgeTime > now + 1)
                    return DrumUntil(tour, note.judgeTime - 0.3f);
            throw std::runtime_error("the song has no long note");
        },
        false, 0},
    {"whole song", "her soul has passed the marks by the song's end",
        [](Tour& tour) {
            DrumUntil(tour, TheDrums().Controller().Notes().back().hideTime);
            tour.Until(
                "an unbroken combo", [] { return Tour::Sees("ui_dance_taiko/m_ComboNode"); }, 1);
        }},
    {"paid", "she rests, and the marks pay sakura coins",
        [](Tour& tour) {
            // The coins are counted before the drums are closed, because the payment comes with
            // the closing and would otherwise be part of the starting sum.
            const u64 coins = tour.Me().Count(eConsumeItemType::SakuraCoin);
            tour.Touch("ui_dance_taiko/btnClose");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Until(
                "the coins", [&] { return tour.Me().Count(eConsumeItemType::SakuraCoin) > coins; }, 5);
            tour.UntilGone("ui_dance_taiko");
        }},
    {"idle", "two minutes of idle dancing pay four rainbow coins",
        [](Tour& tour) {
            VisitBeach(tour);
            DanceOnStage(tour, kDrumPosition);
            const u64 coins = tour.Me().Count(eConsumeItemType::RainbowCoin);
            // The label shows the day's total and not the gain: with 6 already earned today it has
            // to read 10/120.
            const std::string count = Format("{0}/120", ClientWorld::Singleton().todayRainBowValue + 4);
            // Label and purse must both be right in the same poll, and the purse exactly, so a
            // fifth coin would not pass. The limit of 125 seconds leaves five beyond the two
            // minutes.
            tour.Until(
                "four coins",
                [&] {
                    return Tour::TextOf("ui_dance_onhook/lblLimitUp") == count &&
                           tour.Me().Count(eConsumeItemType::RainbowCoin) == coins + 4;
                },
                125);
        }},
};
const Chapter kDrumChapter("drums", "rich", kDrumStations);

double SongPlayerPosition() { return AudioManager::GetAudioSource(eAudioChannel::BGM)->Position(); }

const std::vector<Station> kSongPlayerStations = {
    {"list", "she chooses a background song",
        [](Tour& tour) {
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenMusicBox");
            tour.Touch("ui_music_player/Song2");
            tour.Wait(3);
        },
        true},
    {"next", "the next song plays, and its cell is the chosen one",
        [](Tour& tour) {
            tour.Touch("ui_music_player/afterBtnObj");
            // The cells count from zero, so the fourth song is Song3. Song2 is checked as well,
            // because its old mark has to go when the new one comes.
            tour.Until(
                "the fourth song alone to be marked",
                [] {
                    return Tour::Sees("Song3/m_SelectedNode") && !Tour::Sees("Song2/m_SelectedNode") &&
                           Words::AreIn(Tour::TextOf("ui_music_player/songNameLbl"), "City Asleep");
                },
                1);
            tour.Wait(1);
        }},
    {"seek", "a touch on the middle of the bar jumps to the middle of the song",
        [](Tour& tour) {
            tour.Touch("ui_music_player/songSlider");
            // The middle at 38.5 means a song of about 77 seconds. Positions between 37.5 and 39.5
            // pass, which leaves room for the song playing on while the wait polls.
            tour.Until(
                "second 38", [] { return std::abs(SongPlayerPosition() - 38.5) < 1; }, 1);
        }},
    {"favourite", "the star makes it a favourite",
        [](Tour& tour) {
            tour.Touch("ui_music_player/Song3/Collect");
            // The id is taken from the song that is playing, which the next station made the one
            // in cell Song3. The wait then wants both the stored favourite and the star in full
            // white.
            const u32 song = ClientMusicPlayer::Singleton().currSongItemData->musicConfig->f_MusicId;
            tour.Until(
                "the lit star",
                [&] {
                    return RoomSongs::Singleton().CheckIsCollectMusicById(song) &&
                           Tour::Seek("Song3/collectSpr")->Need<UISprite>().m_color == Color{1, 1, 1, 1};
                },
                5);
        }},
    {"runs out", "at its end the list begins again",
        [](Tour& tour) {
            // The seek left the song near 38.5 of about 77 seconds, so some 38 remain, which fits
            // into the 45 allowed. Without that seek the limit would be too short.
            tour.Until(
                "the first song", [] { return Tour::Sees("Song0/m_SelectedNode"); }, 45);
        }},
};
const Chapter kSongPlayerChapter("song_player", "rich", kSongPlayerStations);

} // namespace

} // namespace World
