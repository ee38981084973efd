/*
 * Runs a theatre round in one of four modes, grades it and leads the player back to the song list.
 * The modes differ in the play object they hand to the shared base, and the track mode also counts
 * combos its own way. Start unpacks the TheatreSong, which the score bar, the settlement and the
 * way back all read later. The server's result is kept while the song runs, because GoBack needs
 * it to tell a first clear. From there the work passes to a coroutine that no longer needs the
 * round.
 */
#include "client/dance/theatre/StarlightTheatreDance.h"

#include "client/app/statistics/UserDataAnalyze.h"
#include "client/config/RowChecks.h"
#include "client/config/dance/SettlementTable.h"
#include "client/dance/arrows/audition/AuditionDance.h"
#include "client/dance/arrows/dynamic/DynamicDance.h"
#include "client/dance/bubble/BubbleDance.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TotalScores.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEnd.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/ClientStarlightTheatre.h"
#include "client/dance/theatre/Director_StarlightDance.h"
#include "client/dance/theatre/UI_StarlightTheatreDanceWnd.h"
#include "client/dance/track/TrackDance.h"
#include "client/dance/track/TrackNoteController.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"

namespace Dance {

using Modules::UI::UIManager;

namespace {

using Coefficients = Item_t_settlement_coefficient;

using GradeColumns = std::array<Cell Coefficients::*, 5>; // S to D
// The rows are the modes 1 to 4. The columns that are named "Trajectory" do serve the bubble mode.
constexpr GradeColumns kModeGrades[] = {
    {&Coefficients::f_TrajectorySEvaluateSection, &Coefficients::f_TrajectoryAEvaluateSection,
        &Coefficients::f_TrajectoryBEvaluateSection, &Coefficients::f_TrajectoryCEvaluateSection,
        &Coefficients::f_TrajectoryDEvaluateSection},
    {&Coefficients::f_AUSEvaluateSection, &Coefficients::f_AUAEvaluateSection, &Coefficients::f_AUBEvaluateSection,
        &Coefficients::f_AUCEvaluateSection, &Coefficients::f_AUDEvaluateSection},
    {&Coefficients::f_DynamicSEvaluateSection, &Coefficients::f_DynamicAEvaluateSection, &Coefficients::f_DynamicBEvaluateSection,
        &Coefficients::f_DynamicCEvaluateSection, &Coefficients::f_DynamicDEvaluateSection},
    {&Coefficients::f_SEvaluateSection, &Coefficients::f_AEvaluateSection, &Coefficients::f_BEvaluateSection,
        &Coefficients::f_CEvaluateSection, &Coefficients::f_DEvaluateSection},
};

// The modes count from 1, so mode 4 reads row 3. Throwing here keeps a bad mode from reading past
// the table.
const GradeColumns& GradesOf(i32 mode)
{
    if (mode < 1 || mode > std::ssize(kModeGrades))
        throw std::logic_error(Format("Unknown music mode: {0}", mode));
    return kModeGrades[mode - 1];
}

// True for the last song of an album, unless that album closes a theme and so has no next one
// there. In a theme with albums 1, 2 and 3, the last song of album 2 qualifies, and that of album
// 3 does not.
bool UnlocksNextAlbum(const Item_t_perform_music& song)
{
    const auto endsWithAlbum = [&](const Item_t_perform_theme& theme) {
        return !theme.AlbumIds().empty() && theme.AlbumIds().back() == song.f_AlbumID;
    };
    const Rows<Item_t_perform_music> songs = Config_t_perform_music::Singleton().GetMusicsByAlbum(song.f_AlbumID);
    return !songs.empty() && songs.back()->f_MusicIndex == song.f_MusicIndex &&
           std::ranges::none_of(Config_t_perform_theme::Singleton().Array, endsWithAlbum);
}

} // namespace

// ---- The four modes

struct StarlightTheatreBubbleDance : StarlightTheatreDance {
    using Analyze = Quovella::UserDataAnalyze;

    StarlightTheatreBubbleDance() : StarlightTheatreDance(eDanceGameMode::StarlightTheatreBubble, New<BubblePlay>())
    {
        Analyze::TryMaskAtGuiding(Analyze::ActionType::NoviceGuide_EnterStarlight);
    }
    void BeginGame() override
    {
        // The step is marked before the base begins the game, and Dispose likewise marks the end
        // before the base tears down.
        Analyze::TryMaskAtGuiding(Analyze::ActionType::NoviceGuide_StarlightStartDance);
        StarlightTheatreDance::BeginGame();
    }
    void Dispose() override
    {
        Analyze::TryMaskAtGuiding(Analyze::ActionType::NoviceGuide_StarlightEndDance);
        StarlightTheatreDance::Dispose();
    }
};
SOLO_ROUND(StarlightTheatreBubbleDance, StarlightTheatreBubble)

struct StarlightTheatreAuditionDance : StarlightTheatreDance {
    StarlightTheatreAuditionDance() : StarlightTheatreDance(eDanceGameMode::StarlightTheatreAudition, New<AuditionPlay>()) {}
};
SOLO_ROUND(StarlightTheatreAuditionDance, StarlightTheatreAudition)

struct StarlightTheatreDynamicDance : StarlightTheatreDance {
    StarlightTheatreDynamicDance() : StarlightTheatreDance(eDanceGameMode::StarlightTheatreDynamic, New<DynamicPlay>()) {}
};
SOLO_ROUND(StarlightTheatreDynamicDance, StarlightTheatreDynamic)

struct StarlightTheatreTrackDance : StarlightTheatreDance {
    StarlightTheatreTrackDance() : StarlightTheatreDance(eDanceGameMode::StarlightTheatreTrack, New<TrackPlay>()) {}
    // Takes the count from the notes instead of from the rounds. Without a note controller the
    // count is 0.
    u32 TotalComboCount() const override
    {
        const MusicTool::TrackNoteController* notes = static_cast<TrackPlay&>(Play()).NoteCtrl();
        return notes ? notes->TotalComboNum : 0;
    }
};
SOLO_ROUND(StarlightTheatreTrackDance, StarlightTheatreTrack)

// ---- Grades

/* static */ i32 StarlightTheatreDance::GetLevelScore(
    eSettlementLevel level, const Item_t_perform_music& performMusic, const MusicTool::MusicData& chart)
{
    return GetLevelScore(level, performMusic, chart, *Config_t_settlement_coefficient::Singleton().Config());
}

/* static */ i32 StarlightTheatreDance::GetLevelScore(eSettlementLevel level, const Item_t_perform_music& performMusic,
    const MusicTool::MusicData& chart, const Item_t_settlement_coefficient& grades)
{
    const std::vector<i32>& totals = MusicTool::TotalScoresOf(chart, performMusic.f_MusicMode);
    // Stars count from 1 and the chart's totals from 0, so a song with 3 stars reads totals[2].
    const i32 index = performMusic.f_MusicStar - 1;
    if (index < 0 || index >= std::ssize(totals)) {
        Log::Error("index >= totalScore.Length, index: {0}, total score length: {1}", index, totals.size());
        return 1;
    }
    // The table's mode number travels as an eDanceGameMode only to fit the parameter, and GradesOf
    // gets the plain number back.
    const i64 percent = GetScoreLevelPercent(static_cast<eDanceGameMode>(performMusic.f_MusicMode), level, grades);
    // The product is formed in 64 bits, since 90 times a total of 30,000,000 exceeds an i32. The
    // division drops the fraction: 75 percent of 1,001 gives 750.
    return static_cast<i32>(std::min<i64>(percent * totals[index] / 100, std::numeric_limits<i32>::max()));
}

/* static */ i32 StarlightTheatreDance::GetScoreLevelPercent(
    eDanceGameMode mode, eSettlementLevel level, const Item_t_settlement_coefficient& grades)
{
    // None and Max are members of the enum but no grades, so they get a message of their own
    // before the range check.
    if (level == eSettlementLevel::None || level == eSettlementLevel::Max)
        throw std::logic_error(Format("Unexpected eSettlementLevel: {0}", level));
    if (level < eSettlementLevel::S || level > eSettlementLevel::D)
        throw std::logic_error(Format("Unknown eSettlementLevel: {0}", static_cast<i32>(level)));
    // Fallbacks from S to D, for a cell that cannot be read. The order must match GradeColumns,
    // since one index serves both.
    constexpr i32 kUsualPercent[] = {90, 75, 60, 40, 0};
    const auto place = static_cast<std::size_t>(level) - 1;
    // The index binds before the member access: GradesOf yields a row, place picks a column in it,
    // and grades supplies that column's cell.
    const Cell text = grades.*GradesOf(static_cast<i32>(mode))[place];
    return ReadOr(
        kUsualPercent[place], "the table t_settlement_coefficient has a bad grade: ", [text] { return DecodePercent(text); });
}

/* static */ i32 StarlightTheatreDance::DecodePercent(std::string_view text)
{
    // Only the first piece counts, so "[90,100]" gives 90. A text without any piece makes at(0)
    // throw.
    return ParseStrict<i32>(Split(text, "|,[]", Empty::Drop).at(0));
}

// ---- The round

void StarlightTheatreDance::Start(const DanceParameter& param)
{
    // The cast throws if the extra data holds anything but a TheatreSong, so whoever starts the
    // round must fill it.
    m_songInfoContent = std::any_cast<TheatreSong>(param.ExtraData);
    DanceParameter own = param;
    own.gameType = eDanceGameType::None;
    // The parameter is a copy, but its dancers are shared, so the cleared team colour shows
    // wherever else the same data is held.
    for (const Shared<RoomPlayerData>& dancer : own.DancePlayerDataList)
        dancer->TeamColor = ERoomTeamColor::ERoomTeamColor_None;
    ModeDance::Start(own);
}

void StarlightTheatreDance::RegisterMessenger()
{
    Messenger::AddListener(ClientRoom::str_NotifyEndDancing, m_life([this](const std::vector<DancingResult>& results) {
        // Results that arrive before the game begins or after the song has ended are ignored. A
        // later one in between replaces the earlier.
        if (m_isBeginDancing && !m_isSongEnd)
            m_listResult = results;
    }));
    ModeDance::RegisterMessenger();
}

// The caller's second argument is ignored, and the loading window is given true every time.
void StarlightTheatreDance::SendPreparingProgress(float rate, bool) { Modules::UI::UIMessageMgr::ShowLoadingWnd(rate, true); }

Task<bool> StarlightTheatreDance::LoadUI()
{
    // The base loads first, and if it fails the score bar is not opened at all.
    const bool hasPlay = co_await ModeDance::LoadUI();
    if (!hasPlay)
        co_return false;
    const Modules::UI::OpenOptions options{
        .data = Modules::UI::UI_StarlightTheatreDanceWnd::Content{m_songInfoContent.Config, musicData()}};
    co_await UIManager::OpenAsync(UIFlag::ui_starlight_theatre_dance, options);
    co_return true; // The song can be danced without its score bar.
}

void StarlightTheatreDance::OpenSettlementWnd(const Shared<SettlementInfo>& info)
{
    // A best score below 0 is raised to 0 first, because the cast to u32 would turn -1 into
    // 4,294,967,295.
    const auto content = MakeShared<StarlightSettlement>(StarlightSettlement{m_danceParam.DancePlayerDataList, info,
        m_songInfoContent.Config, static_cast<u32>(std::max(m_songInfoContent.BestScore(), 0)),
        static_cast<u32>(m_songInfoContent.PassScore()), TotalComboCount()});
    UIManager::HideUIWnd(UIFlag::ui_starlight_theatre_dance);
    // The task runs under m_life and holds its own share of the content.
    m_life.Run(OpenSettlementLater(content));
}

void StarlightTheatreDance::Dispose()
{
    // A round can be disposed of without reaching the settlement, so the score bar is hidden here
    // as well.
    UIManager::HideUIWnd(UIFlag::ui_starlight_theatre_dance);
    ModeDance::Dispose();
}

// ---- The way back

bool StarlightTheatreDance::IsFirstClear() const
{
    // Needs a received result, a mark that reaches the pass score, and a song not cleared before.
    // With a pass score of 500, a mark of exactly 500 counts. An empty result list gives false
    // before front is touched.
    return !m_listResult.empty() && m_listResult.front().m_nMark >= m_songInfoContent.PassScore() &&
           !m_songInfoContent.IsCleared();
}

void StarlightTheatreDance::GoBack()
{
    // The city loads when this round is gone, so the way back hangs on the theatre's data.
    Lifetime& life = ClientStarlightTheatre::Singleton().GetLife();
    // The song and the first clear are worked out now and captured by value, since the callback
    // may run when this round's members no longer exist.
    const Callback<> backToSongs = life(
        [&life, song = m_songInfoContent.Config, isFirstClear = IsFirstClear()] { life.Run(BackToSongWnd(song, isFirstClear)); });
    // Director_StarlightDance listens for this and hands the callback to the main city.
    Messenger::Broadcast(QVGameEvent::Event_OnGoBackFromStarlightDance, backToSongs);
}

/* static */ Task<> StarlightTheatreDance::BackToSongWnd(Row<Item_t_perform_music> song, bool isFirstClear)
{
    const Modules::UI::OpenOptions backToAlbum{
        .data = Config_t_perform_album::Singleton().GetById(static_cast<i32>(song->f_AlbumID)), .isReturn = true};
    // The theatre window is opened and awaited first, so the song window comes second and lands on
    // the album just played.
    co_await UIManager::OpenAsync(UIFlag::ui_starlight_theatre);
    co_await UIManager::OpenAsync(UIFlag::ui_starlight_theatre_song, backToAlbum);
    if (isFirstClear && UnlocksNextAlbum(*song))
        Modules::UI::TellKey("下一个专辑解锁了。", Modules::UI::Tell::Box);
    // Fetches the album anew, since the cached record dates from before this round. The reply then
    // reaches listeners through StarlightAlbumsChanged.
    ClientStarlightTheatre::Singleton().RequestAlbumInfo(song->f_AlbumID);
}

} // namespace Dance
