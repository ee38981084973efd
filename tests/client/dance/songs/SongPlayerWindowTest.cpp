/*
 * Plays songs through the real music window and reads the outcome from the player singleton, the
 * window's labels and the shared BGM audio source. The first test is one long session, so each
 * step starts from the song, play mode and pause state that the previous steps left. The second
 * opens the rank window on the first configured song and compares its star sprites.
 */
#include "client/config/dance/MusicTables.h"
#include "client/core/UIFlag.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UISprite.h"
#include "tests/InGame.h"

TEST_CASE("The song player chooses, pauses and seeks, and goes on by its play mode when a song ends")
{
    InGame game("rich");
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    const Ref<AudioSource> music = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const auto place = [&] {
        return std::ranges::find(player.currBGMDataList, player.currSongItemData) - player.currBGMDataList.begin();
    };
    // The drag starts only once the song has passed 0.5 seconds. The slider then jumps close to
    // the end, and a position under 5 shows that playback has begun again from the start.
    const auto playToTheEnd = [&] {
        game.Until("the song", [&] { return music->IsPlaying() && music->Position() > 0.5; });
        game.Drag("ui_music_player/songSlider", {400, 0});
        game.Until(
            "the next song", [&] { return music->Position() < 5; }, 3);
    };
    game.Wait(2);
    game.Touch("ui_world_chat_ctrl/m_BtnOpenMusicBox");
    game.Touch("ui_music_player/Song0");
    game.Touch("ui_music_player/Song2");
    game.Wait(4.5);
    CHECK(place() == 2);
    CHECK(game.Reads(player.currSongItemData->musicConfig->f_Name()));
    game.Picture("song_player");

    game.Touch("ui_music_player/palyBtnObj");
    // The time is read after the pause, so three more seconds must leave this very text unchanged.
    const std::string pausedAt = game.TextOf("ui_music_player/songTimeLbl");
    game.Wait(3);
    CHECK(!music->IsPlaying());
    CHECK(game.TextOf("ui_music_player/songTimeLbl") == pausedAt);
    game.Touch("ui_music_player/palyBtnObj");

    playToTheEnd();
    CHECK(place() == 3);
    game.Touch("ui_music_player/forwardSongBtnObj");
    CHECK(place() == 2);
    // Two presses reach the mode that repeats one song: the next end leaves the place at 2, where
    // the first end went from 2 to 3.
    game.Touch("ui_music_player/playModeBtnObj");
    game.Touch("ui_music_player/playModeBtnObj");
    playToTheEnd();
    CHECK(place() == 2);

    // A song that has run out does not disable the play button.
    game.Wait(2);
    game.Touch("ui_music_player/palyBtnObj");
    game.Touch("ui_music_player/palyBtnObj");
    CHECK(music->IsPlaying());

    game.Touch("ui_music_player/Song1/Collect");
    game.Frames(2);
    CHECK(!game.Sees(game.kTip));
    // The first collect was answered and gave no tip. This one gets no reply, so after ten seconds
    // a tip must appear and the wait mask must be gone.
    game.GetWorld().Ignore<GameMsg_C2S_CollectMusic_Modify>();
    game.Touch("ui_music_player/Song2/Collect");
    game.Wait(10.5);
    CHECK(game.Sees(game.kTip));
    CHECK(!game.Sees(game.kWaitMask));
    game.Touch("ui_music_player/Tab4");
    CHECK(!game.Sees("ui_music_player/m_noSongs"));
    // The full list is emptied before the tab changes, because the tab fills its rows when it is
    // chosen.
    player.allBGMDataList.clear();
    game.Touch("ui_music_player/Tab3");
    CHECK(game.Sees("ui_music_player/m_noSongs"));
}

TEST_CASE("The song's rank window shows the song and marks the chosen level")
{
    InGame game("rich");
    const Item_t_music& song = Config_t_music::Singleton().Array.at(0);
    game.Open(UIFlag::ui_song_rank, {.data = song.f_MusicId});
    CHECK(game.Reads(Format("BPM:{0}", song.f_BPM)));
    game.Touch("ui_song_rank/diffStarArray1");
    // Level 1 is chosen, so star 0 is lit, star 1 carries the mark and star 2 stays gray.
    int star = 0;
    for (const char* sprite : {"star1", "star2", "start_gray"})
        CHECK(game.Seek(Format("ui_song_rank/diffStarArray{0}", star++))->Need<UISprite>().m_spriteName == sprite);
    game.Picture("song_rank");
}
