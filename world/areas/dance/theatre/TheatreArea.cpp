/*
 * Runs the solo songs of the theatre from the request to the reward. StartMusic checks the
 * player's level, the previous song and the chosen friends, then opens a room and stores the song
 * and its assistants there as a Performance. When the results arrive, Settle grades the score
 * against the chart, gives the award and updates the player's TheatreProgress, which the album and
 * reward requests read. Results from other rooms, and one step of the novice guide, can pass an
 * album's first song. Rooms whose dance is over are closed at each step and when a player enters a
 * lobby.
 */
#include "client/config/dance/SettlementTable.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/StarlightTheatreDance.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/core/Doings.h"

namespace World {

namespace {

struct AlbumProgress {
    std::vector<PerformMusicInfo> m_songs; // Only played songs have a record.
    // Holds the indices of the rewards already claimed, as sent in the reward request.
    std::vector<u8> m_gotReward;
    FIELDS(m_songs, m_gotReward)
};

struct TheatreProgress {
    // The key is the album id. Reads go through ProgressIn, which adds no entry, while writes use
    // the index operator, which does.
    std::map<u32, AlbumProgress> m_albums;
    std::vector<u32> m_assisted; // Each friend assists once a day.
    FIELDS(m_albums, m_assisted)
};

/// What is danced in a theatre room.
struct Performance {
    // Points to a row of the config table and owns nothing.
    const Item_t_perform_music* m_song = nullptr;
    std::vector<u32> m_assistants;
};

bool IsPassingGrade(u8 grade)
{
    // S is the lowest passing number and C the highest. A new record has grade 0, which is below S
    // and so doesn't pass.
    return grade >= static_cast<u8>(eSettlementLevel::S) && grade <= static_cast<u8>(eSettlementLevel::C);
}

/// A lesson that was passed elsewhere begins no album. The client leads to the last one that has begun.
bool IsBegun(const AlbumProgress& album)
{
    return std::ranges::any_of(album.m_songs, [](const PerformMusicInfo& song) { return song.m_nMaxScore > 0; });
}

// Totals are worked out from the song records on each request and never stored. The two songs of
// the rich preset, 7650 at S and 15820 at A, give a total of 23470 with two passed and one S.
PerformAlbumInfo SumUpAlbum(u32 albumId, const AlbumProgress& album)
{
    PerformAlbumInfo info{.m_nAlbumID = static_cast<i16>(albumId), .m_gotReward = album.m_gotReward};
    for (const PerformMusicInfo& song : album.m_songs) {
        info.m_nTotalScore += song.m_nMaxScore;
        info.m_nPassedCount += IsPassingGrade(song.m_nGrade);
        info.m_nSCount += song.m_nGrade == static_cast<u8>(eSettlementLevel::S);
        info.m_nACCount += song.m_bAllCombo;
        info.m_nAPCount += song.m_bAllPerfect;
    }
    return info;
}

} // namespace

/// Keeps the progress in the starlight theatre and pays its rewards. A song is danced in a room that the client is not told of.
class TheatreArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Perform_GetAlbumInfo, GameMsg_C2S_Perform_GetMusicInfo, GameMsg_C2S_Perform_GetAlbumReward,
            GameMsg_C2S_Perform_GetAssisted, GameMsg_C2S_Perform_StartMusic>(this);
        // A player who quits a song may ask for the town before the next step.
        Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType) { CloseFinishedRooms(); });
        // A theatre room has one dancer, so the first result is the player's. It is handed on by
        // reference because Settle replaces its grade.
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
            if (room.m_type != ERoomType::Perform)
                PassLessons(room, results);
            else if (!results.empty())
                Settle(room, results.front());
        });
        State<Doings>().After<GameMsg_C2S_NewPlayerGuide>([this](Player& player, const GameMsg_C2S_NewPlayerGuide& step) {
            constexpr u8 kSystem = 1, kAfterLesson = 2; // The guide of a new player begins with the lesson of the bubbles.
            if (step.m_systemId == kSystem && step.m_moduleId == kAfterLesson)
                PassLesson(player, static_cast<u8>(eDanceGameMode::Bubble));
        });
    }

    void Prepare(Player& player, Preset preset) override
    {
        constexpr u32 kFirstAlbum = 101;
        // The passing grade on song 0 opens song 1, and the one on song 1 opens song 2.
        if (preset == Preset::Rich)
            player.State<TheatreProgress>().m_albums[kFirstAlbum].m_songs = {
                {0, true, 7650, false, static_cast<u8>(eSettlementLevel::S)},
                {1, false, 15820, false, static_cast<u8>(eSettlementLevel::A)}};
    }

    void OnNewDay(Player& player) override { player.State<TheatreProgress>().m_assisted.clear(); }

    void Step() override { CloseFinishedRooms(); }

    GameMsg_S2C_Perform_GetAlbumInfoRes On(Player& player, const GameMsg_C2S_Perform_GetAlbumInfo& request)
    {
        GameMsg_S2C_Perform_GetAlbumInfoRes reply;
        // The loop runs over the player's albums and not over the request, so an id that is asked
        // for twice is answered once, and an album without progress is left out.
        for (const auto& [albumId, album] : player.State<TheatreProgress>().m_albums)
            if (std::ranges::count(request.m_listID, static_cast<i16>(albumId)) > 0 && IsBegun(album))
                reply.m_listInfos.push_back(SumUpAlbum(albumId, album));
        return reply;
    }

    GameMsg_S2C_Perform_GetMusicInfoRes On(Player& player, const GameMsg_C2S_Perform_GetMusicInfo& request)
    {
        GameMsg_S2C_Perform_GetMusicInfoRes reply;
        reply.m_listInfos = ProgressIn(player, request.m_nAlbumID).m_songs;
        return reply;
    }

    GameMsg_S2C_Perform_GetAlbumRewardRes On(Player& player, const GameMsg_C2S_Perform_GetAlbumReward& request)
    {
        const Row<Item_t_perform_album> album = Table<Config_t_perform_album>().GetById(request.m_nAlbumID);
        Require(bool(album));
        const u8 index = request.m_nRewardIndex;
        const auto rewards = Split(player.Sex() == Sex_Type::Boy ? album->f_RewardMale : album->f_RewardFemale, "|");
        // This works on a copy, so a refused request leaves no empty album behind in the progress.
        const PerformAlbumInfo info = SumUpAlbum(album->f_AlbumID, ProgressIn(player, request.m_nAlbumID));
        // Rewards and conditions are matched by position, so the index must lie within both lists.
        Require(index < rewards.size() && index < album->RewardConditions().size());
        // The condition is a number of songs graded S: with a condition of 5, four such songs are
        // refused.
        Require(info.m_nSCount >= album->RewardConditions()[index]);
        Require(std::ranges::count(info.m_gotReward, index) == 0, kAlreadyDone);
        // The claim is noted under the same index that the check above looks for, which is what
        // stops a second payment.
        player.State<TheatreProgress>().m_albums[album->f_AlbumID].m_gotReward.push_back(index);
        player.Give(rewards[index]);
        return {};
    }

    GameMsg_S2C_Perform_GetAssistedRes On(Player& player, const GameMsg_C2S_Perform_GetAssisted&)
    {
        GameMsg_S2C_Perform_GetAssistedRes reply;
        reply.m_setRoleID = player.State<TheatreProgress>().m_assisted;
        return reply;
    }

    GameMsg_S2C_Perform_StartMusicRes On(Player& player, const GameMsg_C2S_Perform_StartMusic& request)
    {
        constexpr std::size_t kMostAssistants = 3;
        constexpr i32 kFriend = 1;
        const Item_t_perform_music& song = RequireOpenSong(player, request.m_nAlbumID, request.m_nOrderID);
        GameMsg_S2C_Perform_StartMusicRes reply;
        std::vector<u32>& assistants = reply.m_setAssistPlayer;
        // The friends are checked here but not yet marked as used. Settle does that from the list
        // kept in the room.
        for (const auto& [roleId, type] : request.m_mapAssistPlayer) {
            Require(type == kFriend && player.State<FriendBook>().m_friends.contains(roleId), kNotFriends);
            Require(std::ranges::count(player.State<TheatreProgress>().m_assisted, roleId) == 0, kAlreadyDone);
            assistants.push_back(roleId);
        }
        Require(assistants.size() <= kMostAssistants);

        // The player leaves the old room after all the checks, so a refused request leaves them
        // where they were.
        Get<Rooms>().Leave(player, ERoomQuitType::ERoomQuitType_SwitchRoom);
        GameRoom& room = Get<Rooms>().Open(ERoomType::Perform, 0);
        room.m_members.push_back({.m_player = &player});
        room.m_dance = {GameRoom::kRandomStage, song.f_MusicStar, song.f_MusicMode, song.f_MusicID};
        // Settle takes the song and the friends from here, so this is filled in before the round
        // begins.
        room.State<Performance>() = {&song, assistants};
        Get<DanceRounds>().Begin(room);
        // The bonus and the pay flag are set on the round after Begin has run. With two assistants
        // and an addition of 50 for each, the bonus is 100.
        DanceRound& round = room.State<DanceRound>();
        round.m_bonus =
            static_cast<u32>(assistants.size()) * Table<Config_t_perform_assist>().GetByRoleType(kFriend)->f_ScoreAddition;
        round.m_paysGains = false;
        return reply;
    }

private:
    void CloseFinishedRooms()
    {
        // The players are gathered first, so that nobody leaves a room while the list of rooms is
        // still being walked.
        std::vector<Player*> finished;
        for (GameRoom& room : Get<Rooms>().All())
            if (room.m_type == ERoomType::Perform && (!room.m_isDancing || room.State<DanceRound>().m_dancers.empty()))
                finished.push_back(room.m_members.front().m_player);
        for (Player* player : finished)
            Get<Rooms>().Leave(*player, ERoomQuitType::ERoomQuitType_SwitchRoom);
    }

    // Returns a copy, which is empty for an album the player has no progress in. Changes made to
    // it are not kept.
    static AlbumProgress ProgressIn(Player& player, i16 albumId)
    {
        const std::map<u32, AlbumProgress>& albums = player.State<TheatreProgress>().m_albums;
        const auto found = albums.find(static_cast<u32>(albumId));
        return found != albums.end() ? found->second : AlbumProgress();
    }

    const Item_t_perform_music& RequireOpenSong(Player& player, i16 albumId, u8 order) const
    {
        // If several themes list the album, the player must reach the level of each of them.
        for (const Item_t_perform_theme& theme : Table<Config_t_perform_theme>().Array)
            if (std::ranges::count(theme.AlbumIds(), static_cast<u32>(albumId)) > 0)
                Require(player.Level() >= theme.f_UnlockLevel, kLevelTooLow);
        const auto opensIt = [order](const PerformMusicInfo& song) {
            // Song 3 needs a passing grade on song 2. The sum is an int, so an order of 255 gives
            // 256 and doesn't wrap round to 0.
            return song.m_nOrderID + 1 == order && IsPassingGrade(song.m_nGrade);
        };
        Require(order == 0 || std::ranges::any_of(ProgressIn(player, albumId).m_songs, opensIt));
        for (const Row<Item_t_perform_music>& song : Table<Config_t_perform_music>().GetMusicsByAlbum(static_cast<u32>(albumId)))
            if (song->f_MusicIndex == order)
                return *song;
        // Reached when the album has no song with this order, even if the checks above let it
        // through.
        throw Refusal(kNotPossible);
    }

    /// An album begins with its mode's lesson. Who has had it from the guide, or has danced well in that mode, may skip it.
    void PassLesson(Player& player, u32 mode)
    {
        for (const Item_t_perform_music& song : Table<Config_t_perform_music>().Array)
            if (song.f_MusicIndex == 0 && song.f_MusicMode == mode)
                if (auto& songs = player.State<TheatreProgress>().m_albums[song.f_AlbumID].m_songs; songs.empty())
                    songs.push_back({.m_nGrade = static_cast<u8>(eSettlementLevel::C)});
    }

    void PassLessons(GameRoom& room, const std::vector<DancingResult>& results)
    {
        EachOf(results, [&](const DancingResult& result) {
            // Residents are passed over, and so are players whose grade in that round didn't pass.
            if (Player& player = RequirePlayer(result.m_nRoleID); !player.IsResident() && IsPassingGrade(result.m_nGrade))
                PassLesson(player, room.State<DanceRound>().m_dance.m_nMusicMode);
        });
    }

    i32 ScoreFor(eSettlementLevel grade, const Item_t_perform_music& song, const Dance::MusicTool::MusicData& chart) const
    {
        return Dance::StarlightTheatreDance::GetLevelScore(
            grade, song, chart, *Table<Config_t_settlement_coefficient>().Config());
    }

    u8 GradeOf(const Item_t_perform_music& song, i32 score, const SongPlan& plan) const
    {
        using enum eSettlementLevel;
        // Goes from the best grade down and stops at the first one whose score is reached. If S
        // needs 9000 and A needs 7000, then 8000 gives A. Without a chart there is nothing to
        // measure by, and the grade is D.
        for (const eSettlementLevel grade : {S, A, B, C})
            if (plan.m_chart && score >= ScoreFor(grade, song, *plan.m_chart))
                return static_cast<u8>(grade);
        return static_cast<u8>(D);
    }

    void Settle(GameRoom& room, DancingResult& result)
    {
        constexpr std::size_t kLessonShare = 4; // One note in so many must be hit.
        Player& player = *room.m_members.front().m_player;
        const Performance& performance = room.State<Performance>();
        const Item_t_perform_music& song = *performance.m_song;
        const SongPlan& plan = room.State<DanceRound>().m_plan;
        TheatreProgress& progress = player.State<TheatreProgress>();
        std::vector<PerformMusicInfo>& records = progress.m_albums[song.f_AlbumID].m_songs;
        auto record = std::ranges::find(records, song.f_MusicIndex, &PerformMusicInfo::m_nOrderID);
        // Inserting may move the vector's storage and leave the old iterator dangling, so the one
        // that insert returns is taken over.
        if (record == records.end())
            record = records.insert(record, {.m_nOrderID = static_cast<u8>(song.f_MusicIndex)});

        // A bad hit still counts as a hit; a miss doesn't.
        const std::size_t hits = result.m_nPerfect + result.m_nGreat + result.m_nCool + result.m_nBad;
        i32 score = result.m_nMark; // An album begins with a lesson, and who has followed that has cleared the song.
        // In a lesson with 40 steps, 10 hits are enough. The score is then lifted to what C needs,
        // and a higher score stays as it is.
        if (song.f_MusicIndex == 0 && plan.m_chart && hits * kLessonShare >= plan.m_steps.size())
            score = std::max(score, ScoreFor(eSettlementLevel::C, song, *plan.m_chart));
        result.m_nGrade = GradeOf(song, score, plan);
        // The old best score decides between the first award and the usual one, so this must come
        // before the record is updated. It is the score and not the grade that is tested: a lesson
        // passed elsewhere has a score of 0, and still earns the first award if C needs more than
        // that.
        if (IsPassingGrade(result.m_nGrade))
            player.Give(
                std::string_view(IsPassingGrade(GradeOf(song, record->m_nMaxScore, plan)) ? song.f_Award : song.f_FirstAward));
        record->m_nMaxScore = std::max(record->m_nMaxScore, score);
        // Lower numbers are better, so a 2 replaces a 3. Grade 0 means none yet and needs its own
        // case, or the minimum would stay at 0 for good.
        record->m_nGrade = record->m_nGrade == 0 ? result.m_nGrade : std::min(record->m_nGrade, result.m_nGrade); // S is 1.
        // Having no misses isn't enough: the hits must also cover the whole plan, so a dance with
        // steps left unjudged doesn't count. Once earned, both flags stay set.
        const bool isAllCombo = result.m_nMiss == 0 && hits >= plan.m_steps.size();
        record->m_bAllCombo |= isAllCombo;
        record->m_bAllPerfect |= isAllCombo && result.m_nCool + result.m_nBad == 0;
        // The friends are used up whether or not the song was passed. StartMusic refuses them
        // until OnNewDay clears the list.
        progress.m_assisted.insert(progress.m_assisted.end(), performance.m_assistants.begin(), performance.m_assistants.end());
    }
};

AREA(TheatreArea)

} // namespace World
