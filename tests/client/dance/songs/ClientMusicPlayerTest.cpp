/*
 * Checks which songs are offered and in what order, against a small table of eight. DemoSongs
 * fills the table and registers the one shared player, and the tests then ask it for a room's
 * list, for the next or previous song, or for a random tune. Songs are compared by their ids.
 */
#include <doctest/doctest.h>

#include "client/config/dance/MusicTables.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/dance/songs/RoomSongs.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "tests/client/config/TableFixture.h"

namespace {

using SongIds = std::vector<u32>;

SongIds IdsOfSongs(const SongList& songs)
{
    SongIds ids;
    // The flag is asked first, so the musicConfig of the random entry is not read; it becomes 0.
    for (const Shared<SongItemData>& song : songs)
        ids.push_back(song->isRandom ? 0 : song->musicConfig->f_MusicId);
    return ids;
}

ClientMusicPlayer& DemoSongs()
{
    DemoContent::LoadTables();
    GiveTable("t_music", "f_MusicId f_Name_old f_BPM f_Languages f_ModeLimit f_IsNew f_Death f_LoversMode f_Place f_Star1",
        {"10001 a 120 1 1|2|3 1 0 1 0 9|1|2", "10002 b 96 1 1|2|3 0 0 1 1 10|1|1", "10003 c 140 2 1|2|3 2 0 0 1 2|1|3",
            "10004 d 108 3 1|2|3 0 0 1 2 1", "10005 e 128 1 1|2 0 0 1 2 1", "10006 f 150 3 1|2|3 1 0 0 0 1",
            "10007 g 180 0 1|2 0 1 0 0 1", "10019 h 112 2 1|2|3 0 0 1 1 1"});
    // Registering comes after the tables, so that the player's entries match them.
    ClientMusicPlayer::Singleton().Register();
    return ClientMusicPlayer::Singleton();
}

} // namespace

TEST_CASE("a room's song list is filtered by tab, mode and couple, and sorted as the room wants")
{
    Game game;
    const ClientMusicPlayer& player = DemoSongs();
    const auto list = [&](MusicLanguage language, i32 mode, bool isCouple = false) {
        return IdsOfSongs(player.GetSetRoomSongListByLanguage(language, mode, 1, isCouple));
    };
    // Songs with an f_IsNew of 1 lead, then the one with 2, then the others, by id within each
    // group.
    CHECK(list(MusicLanguage::ALL, 1) == SongIds{0, 10001, 10006, 10003, 10002, 10004, 10005, 10007, 10019});
    // 10005 has the same language but allows modes 1 and 2 alone, so it drops out.
    CHECK(list(MusicLanguage::Chinese, 3) == SongIds{0, 10001, 10002});
    CHECK(list(MusicLanguage::EuropeAmerica, 1, true) == SongIds{0, 10004});
    CHECK(list(MusicLanguage::Death, 1) == SongIds{0, 10007});
    // No song allows this mode, and the random entry remains.
    CHECK(list(MusicLanguage::ALL, 99) == SongIds{0});

    RoomSongs::Singleton().listCollectMusic = {10001, 10002, 10003};
    RoomSongs::Singleton().SortBy(MusicSortType::BMPUp);
    // The collected songs come without a random entry, here by beats of 96, 120 and 140.
    CHECK(list(MusicLanguage::Collect, 1) == SongIds{10002, 10001, 10003});
    RoomSongs::Singleton().SortBy(MusicSortType::StarUp); // as many as the song has in this mode
    // f_Star1 holds one number for each mode. In mode 1 they are 2, 9 and 10, compared as numbers,
    // since as text 10 would come first; in mode 3 they are 1, 2 and 3.
    CHECK(list(MusicLanguage::Collect, 1) == SongIds{10003, 10001, 10002});
    CHECK(list(MusicLanguage::Collect, 3) == SongIds{10002, 10001, 10003});
}

TEST_CASE("next and previous go round the current list, or round the songs of the place")
{
    Game game;
    ClientMusicPlayer& player = DemoSongs();
    const auto step = [&](bool isPrevious) {
        // The result becomes the current song, as the next switch starts from there.
        player.currSongItemData = player.SwitchBGMConfig(isPrevious);
        return player.currSongItemData->musicConfig->f_MusicId;
    };
    player.RefreshCurrBGMDataList(MusicLanguage::ALL);
    const SongIds all = IdsOfSongs(player.currBGMDataList);
    player.currSongItemData = player.currBGMDataList.at(0);
    CHECK(step(true) == all.back());
    CHECK(step(false) == all.at(0));
    CHECK(step(false) == all.at(1));
    player.bgmPlayMode = BGMPlayMode::RepeatOne;
    CHECK(step(false) == all.at(1));

    player.CurrentMusicPlace = 1;
    // Three songs have an f_Place of 1, so the fourth step is back at the first. The place also
    // overrules RepeatOne, which is still set. Braces guarantee that the steps run from left to
    // right.
    CHECK(SongIds{step(false), step(false), step(false), step(false)} == SongIds{10002, 10003, 10019, 10002});

    player.CurrentMusicPlace = 0;
    player.bgmPlayMode = BGMPlayMode::Sequential;
    player.GetNewBGMDataList(); // Its entries are not numbered for it.
    CHECK(step(false) == IdsOfSongs(player.currBGMDataList).at(0));
}

TEST_CASE("no background tune comes twice in a row, unless it is the only one")
{
    Game game;
    ClientMusicPlayer& player = DemoSongs();
    for (u32 last = 0, round = 0; round < 40; ++round) {
        player.RandomSongAndPlay({}, true);
        // The exchange gives the previous id and stores the new one. No song has the id 0, so the
        // first round passes. Ids are compared because the entries are replaced after each round.
        CHECK(player.currSongItemData->musicConfig->f_MusicId !=
              std::exchange(last, player.currSongItemData->musicConfig->f_MusicId));
        player.Register(); // A new login brings new entries.
    }
    player.bgmPlayMode = BGMPlayMode::Random;
    player.currBGMDataList = {player.currSongItemData};
    // With a single entry there is no other song to move to, so the switch has to give the same
    // one back.
    CHECK(player.SwitchBGMConfig(false) == player.currSongItemData);
}
