/*
 * Runs the dance rounds of the rooms, from the host's start to the return to waiting. Begin
 * settles what chance decides and enters Loading, OpenScene enters Dancing, and BackToWaiting ends
 * the round. In both phases m_awaited holds the persons whose report is still missing: reports and
 * withdrawals shrink it, and Proceed moves on when it is empty. Step drops those who take too
 * long, and paces rounds in which only residents dance. Delayed work goes through During, which
 * ties it to the round's serial.
 */
#include "world/areas/dance/round/DanceRounds.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ItemTables.h"
#include "client/config/room/SceneTables.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/charts/VOSMusicData.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/room/CoupleTeam.h"
#include "client/sound/AudioManager.h"
#include "engine/assets/Assets.h"
#include "engine/io/Files.h"
#include "world/DemoWorld.h"

namespace World {

namespace {

using RoundPhase = DanceRound::Phase;

constexpr u32 kDanceStageType = 2;
// If a room leaves the mode to chance, one from 1 to this number is drawn. Higher modes have to be
// chosen.
constexpr u8 kModesByChance = 6;
// In seconds. Whoever has not reported by then is dropped by Step.
constexpr double kLongestLoading = 90;
// The server is not told when the opening show ends, which leads into the song. A vote makes the show longer, as each dancer or
// couple is shown before it.
constexpr double kOpeningShow = 8.6, kVote = 4, kShowPerDancer = 2.5;

/// What chance has chosen for a room, the newest first. It brings none of them again soon.
struct LastSongs {
    std::vector<u32> m_songs;
};

bool AllowsMode(const Item_t_music& song, u8 mode)
{
    // Whole parts are compared, so mode 1 does not match a part such as 12. The mode is widened to
    // i32 so that it is written as a number and not as a character.
    const std::vector<std::string_view> modes = Split(song.f_ModeLimit, "|");
    return std::ranges::find(modes, ToText(i32{mode})) != modes.end();
}

/// A chart that is missing or broken stays null. The clients find that out for themselves, and quit.
template <class Chart>
void ReadChart(const std::string& file, Shared<const Chart>& chart)
{
    // A failure must not escape, since it would break off Begin halfway. A broken chart is logged,
    // while a missing one is passed over silently.
    try {
        if (const std::optional<std::string> text = Files::Read(file))
            chart = DecodeAsset<Chart>({file, *text});
    } catch (const std::exception& error) {
        Log::Error("the chart {0} cannot be used: {1}", file, error.what());
    }
}

/// So many seconds after its end somebody may still be busy with the song: few if another person waits for him, and many if
/// nobody does, as in a lesson that is read slowly.
double LongestOvertime(const DanceRound& round)
{
    // A person who is no longer awaited has finished and is waiting for the rest. Residents do not
    // count, as nobody is kept waiting by them.
    const auto waits = [&](const RoundDancer& dancer) {
        return !dancer.m_player->IsResident() && !round.m_awaited.contains(dancer.m_player->Id());
    };
    // If one of two persons has finished, the other gets 30 seconds. A person who dances alone, or
    // only with residents, gets 120.
    return std::ranges::any_of(round.m_dancers, waits) ? 30 : 120;
}

} // namespace

AREA(DanceRounds)

bool DanceRound::IsRace() const { return static_cast<eDanceGameMode>(m_dance.m_nMusicMode) == eDanceGameMode::Ride; }

// The pointer leads into m_dancers, so it is valid only until dancers are added or removed.
RoundDancer* DanceRound::Find(const Player& player)
{
    const auto found = std::ranges::find(m_dancers, &player, &RoundDancer::m_player);
    return found != m_dancers.end() ? &*found : nullptr;
}

void DanceRounds::Start()
{
    Handle<GameMsg_C2S_RequestToStart, GameMsg_C2S_PreparingProgress, GameMsg_C2S_WaitToStart, GameMsg_C2S_DancingVote,
        GameMsg_C2S_SyncRoundMark, GameMsg_C2S_UpdateEffect, GameMsg_C2S_WaitToEnd, GameMsg_C2S_QuitHalfway,
        GameMsg_C2S_ChangeDropSettings>(this);
    // Leaving the room by whatever way also ends the player's part in the round, just as a request
    // to quit does.
    Get<Rooms>().m_onLeaving.push_back([this](GameRoom& room, Player& player) { Withdraw(room, player); });
}

/// Whoever has spent energy begins the day with a full measure.
void DanceRounds::OnNewDay(Player& player)
{
    player.State<DailyDanceGains>() = {};
    // Only the missing part is given: with a limit of 100, a player with 40 gets 60. Whoever has
    // the limit or more is left as is.
    const u64 energy = player.Count(eConsumeItemType::Apt);
    if (const u32 full = TuningNumber(Table<Config_t_system_config>(), SystemSetting::kAptLimit); energy < full)
        player.Give(eConsumeItemType::Apt, full - energy);
}

GameMsg_S2C_ChangeDropSettingsRes DanceRounds::On(Player& player, const GameMsg_C2S_ChangeDropSettings& request)
{
    player.State<DropSettings>() = {request.m_bDropStars, request.m_bDropStarSign};
    return {};
}

// Finds the room of a running round by membership, so spectators are found too. The phase has to
// match, which makes the handlers ignore messages that come too early or too late.
GameRoom* DanceRounds::RoomIn(const Player& player, RoundPhase phase)
{
    for (GameRoom& room : Get<Rooms>().All())
        if (room.m_isDancing && room.Find(player.Id()) && room.State<DanceRound>().m_phase == phase)
            return &room;
    return nullptr;
}

// Runs the call later, but only if the same round is still going on. The room's id and the serial
// are kept instead of a reference, because by then the room may be gone or may be dancing another
// round. The round's serial must be set before this is used.
void DanceRounds::During(GameRoom& room, double seconds, std::function<void(GameRoom&)> call)
{
    Later(seconds, [this, id = room.m_id, serial = room.State<DanceRound>().m_serial, call] {
        if (GameRoom* room = Get<Rooms>().Find(id); room && room->m_isDancing && room->State<DanceRound>().m_serial == serial)
            call(*room);
    });
}

// ---- Starting

std::optional<GameMsg_S2C_RequestToStartFail> DanceRounds::On(Player& player, const GameMsg_C2S_RequestToStart&)
{
    using enum ERequestToStartRes;
    GameRoom& room = Get<Rooms>().Require(player, ERequestToStartRes_NotInRoom);
    Require(room.IsHost(player), ERequestToStartRes_NoPrivilege);
    Require(!room.m_isDancing, ERequestToStartRes_InDancing);
    const std::vector<RoomMember*> dancers = room.Dancers();
    Require(!dancers.empty(), ERequestToStartRes_NotEnoughDancer);
    // The host need not be ready, as the request to start says as much.
    for (const RoomMember* dancer : dancers)
        Require(dancer->m_isHost || dancer->m_state == ERoomRoleState::ERoomRoleState_Ready, ERequestToStartRes_NotAllReady);
    if (Room::IsForCouples(room.m_teamType, static_cast<eDanceGameMode>(room.m_dance.m_nMusicMode))) {
        Require(dancers.size() >= 2, ERequestToStartRes_NotEnoughDancer);
        const auto reds = std::ranges::count(dancers, ERoomTeamColor::ERoomTeamColor_Red, &RoomMember::m_color);
        // Two dancers make a couple whatever their colours. Four need two reds, and other numbers,
        // such as 3, are refused.
        Require(dancers.size() == 2 || (dancers.size() == 4 && reds == 2), ERequestToStartRes_TeamPlayerNumNotEqual);
    }
    // The hooks run after all checks of the request and before the room counts as dancing.
    for (const auto& hook : m_beforeStart)
        hook(room);
    Begin(room);
    return {};
}

// Works on a copy, so the room keeps its wish for chance and the next round draws again. The mode
// is settled before the song, because the songs are filtered by it.
DanceInfo DanceRounds::Resolve(GameRoom& room)
{
    DanceInfo dance = room.m_dance;
    const auto pick = [this](const auto& list) {
        // An empty list refuses the start, as there is nothing to roll for.
        Require(!list.empty(), ERequestToStartRes::ERequestToStartRes_NotInRoom);
        return list[Roll(static_cast<u32>(list.size()))];
    };
    const Config_t_music& music = Table<Config_t_music>();
    const Row<Item_t_music> chosen = music.GetConfig(dance.m_nMusicID);
    if (dance.m_nMusicMode == 0) {
        std::vector<u8> modes;
        // If the song is fixed, only modes that it allows take part in the draw.
        for (u8 mode = 1; mode <= kModesByChance; ++mode)
            if (!chosen || AllowsMode(*chosen, mode))
                modes.push_back(mode);
        dance.m_nMusicMode = pick(modes);
    }
    // A music number without a row in the table means that chance picks the song.
    if (!chosen) {
        const bool isForCouples = Room::IsForCouples(room.m_teamType, static_cast<eDanceGameMode>(dance.m_nMusicMode));
        std::vector<u32> songs;
        for (const Item_t_music& song : music.Array)
            if (!song.f_Hide && !song.f_Death && AllowsMode(song, dance.m_nMusicMode) && (!isForCouples || song.f_LoversMode))
                songs.push_back(song.f_MusicId);
        std::vector<u32>& last = room.State<LastSongs>().m_songs;
        // At most half as many songs are remembered as can be chosen, so some always remain. With
        // 10 songs the last 5 are barred. With a single song the memory is emptied, and that song
        // may come again.
        last.resize(std::min(last.size(), songs.size() / 2));
        std::erase_if(songs, [&](u32 song) { return std::ranges::count(last, song) > 0; });
        last.insert(last.begin(), dance.m_nMusicID = pick(songs));
    }
    std::vector<i32> stages;
    for (const Item_t_scene& scene : Table<Config_t_scene>().Array)
        if (scene.f_SceneType == kDanceStageType)
            stages.push_back(static_cast<i32>(scene.f_SceneID));
    if (dance.m_nScene == 0 || dance.m_nScene == GameRoom::kRandomStage)
        dance.m_nScene = pick(stages);
    // Level 0 stands for chance and becomes 1, 2 or 3.
    if (dance.m_nMusicLevel == 0)
        dance.m_nMusicLevel = static_cast<u8>(1 + Roll(3));
    return dance;
}

// The song must exist in the table, which Resolve has made sure of. The chart for lanes or track
// is read only in the mode that uses it.
SongPlan DanceRounds::PlanOf(const DanceInfo& dance, bool isForCouples)
{
    const Row<Item_t_music> song = Table<Config_t_music>().GetConfig(dance.m_nMusicID);
    const std::string name = ToLower(ChartName(song->f_NodeFile)), folder = GetWorld().ContentFolder();
    const auto mode = static_cast<eDanceGameMode>(dance.m_nMusicMode);
    SongPlan::Sheets sheets;
    ReadChart(Format("{0}/music_data/{1}.chart", folder, name), sheets.m_song);
    if (mode == eDanceGameMode::VOS)
        ReadChart(Format("{0}/assetdata/vosdata/{1}_vos_asset.chart", folder, name), sheets.m_lanes);
    if (mode == eDanceGameMode::Track)
        ReadChart(Format("{0}/track_data/{1}.chart", folder, name), sheets.m_track);
    // Without the song's chart the plan is empty, but the round goes on until the clients quit.
    if (!sheets.m_song)
        return {};
    return {sheets, dance, song->f_Death == 1, isForCouples};
}

void DanceRounds::Begin(GameRoom& room)
{
    // Comes first because it can refuse. At this point neither the round nor the room has been
    // changed.
    const DanceInfo dance = Resolve(room);
    // The whole record is replaced, so nothing of the last round remains. The new serial also
    // silences calls that were scheduled for it.
    DanceRound& round = room.State<DanceRound>() = {.m_serial = ++m_lastSerial, .m_dance = dance};
    round.m_phase = RoundPhase::Loading;
    round.m_isForCouples = Room::IsForCouples(room.m_teamType, static_cast<eDanceGameMode>(dance.m_nMusicMode));
    round.m_plan = PlanOf(dance, round.m_isForCouples);
    round.m_paysGains = !room.IsForIdols();
    round.m_since = Time();
    while (round.m_key.Reveal().size() < 32)
        round.m_key.Reveal() += static_cast<char>('a' + Roll(26));
    // Has to be set before the first scheduled call runs, since During skips rooms that are not
    // dancing.
    room.m_isDancing = true;
    const std::vector<RoomMember*> dancers = room.Dancers();
    for (const RoomMember* dancer : dancers)
        round.m_dancers.push_back({dancer->m_player, Room::CoupleTeam(dancer->m_color, dancers.size())});
    // All members who are persons are awaited while loading, spectators included. Residents have
    // no client that loads.
    for (const RoomMember& member : room.m_members)
        if (!member.m_player->IsResident())
            round.m_persons.insert(member.m_player->Id());
    round.m_awaited = round.m_persons;

    GameMsg_S2C_Preparing preparing;
    preparing.m_info = dance;
    preparing.m_strCheckCode = round.m_key;
    room.Send(preparing);
    if (room.m_type == ERoomType::StarSignRoom) // Its clients start the round when the script has come.
        ScriptBoss(room);

    for (const RoundDancer& dancer : round.m_dancers) {
        // Residents appear to load for 0.4 to 1.3 seconds, in four steps. With 0.8 seconds they
        // report 25, 50, 75 and 100 percent after 0.2, 0.4, 0.6 and 0.8 seconds.
        const double seconds = 0.4 + Roll(10) / 10.0;
        for (u8 rate = 25; dancer.m_player->IsResident() && rate <= 100; rate += 25) {
            GameMsg_C2S_PreparingProgress progress;
            progress.m_nRate = rate;
            During(room, seconds * rate / 100, [resident = dancer.m_player, progress](GameRoom&) { resident->Ask(progress); });
        }
    }
    // If there are no persons, no report would ever come to move the round on, so this call sends
    // the room back to waiting.
    During(room, 0, [this](GameRoom& room) { Proceed(room); });
}

void DanceRounds::On(Player& player, const GameMsg_C2S_PreparingProgress& request)
{
    GameMsg_S2C_PreparingProgress progress;
    progress.m_nRoleID = player.Id();
    progress.m_nRate = std::min<u8>(request.m_nRate, 100);
    if (GameRoom* room = RoomIn(player, RoundPhase::Loading))
        room->Send(progress, &player);
}

void DanceRounds::On(Player& player, const GameMsg_C2S_WaitToStart&)
{
    // Only counts while loading. A late report would otherwise strike a dancer from those who are
    // awaited at the end of the song.
    if (GameRoom* room = RoomIn(player, RoundPhase::Loading)) {
        room->State<DanceRound>().m_awaited.erase(player.Id());
        Proceed(*room);
    }
}

// Moves the round on if nothing holds it up, and does nothing otherwise, so it may be called after
// each change.
void DanceRounds::Proceed(GameRoom& room)
{
    DanceRound& round = room.State<DanceRound>();
    const auto isPerson = [](const RoundDancer& dancer) { return !dancer.m_player->IsResident(); };
    if (round.m_persons.empty() || round.m_dancers.empty())
        BackToWaiting(room);
    else if (round.m_phase == RoundPhase::Loading && round.m_awaited.empty())
        OpenScene(room);
    else if (round.m_phase == RoundPhase::Dancing && round.m_awaited.empty() && std::ranges::any_of(round.m_dancers, isPerson))
        Finish(room);
}

void DanceRounds::OpenScene(GameRoom& room)
{
    DanceRound& round = room.State<DanceRound>();
    round.m_phase = RoundPhase::Dancing;
    // The clock starts anew, as Step measures the dance from here and not from the loading.
    round.m_since = Time();
    ScoreBoss(room, round);
    GameMsg_S2C_EnterDancingScene opening;
    opening.m_bVoteOpen = round.m_dancers.size() > 1 && room.m_type == ERoomType::Normal;
    room.Send(opening);

    const std::size_t count = round.m_dancers.size();
    // Four single dancers take 10 seconds and two couples 5. With a vote the opening then lasts
    // 8.6 + 10 + 4 = 22.6 or 8.6 + 5 + 4 = 17.6 seconds.
    const double parade = kShowPerDancer * static_cast<double>(round.m_isForCouples ? count / 2 : count);
    round.m_opening = kOpeningShow + (opening.m_bVoteOpen ? parade + kVote : 0);
    if (round.IsRace()) { // A race starts with this notice, and not by itself after the show.
        if (count == 1)
            round.m_opening = 0; // A lone rider has seen the show already.
        During(room, round.m_opening, [](GameRoom& room) { room.Send(GameMsg_S2C_StartDancing()); });
    } else {
        room.Send(GameMsg_S2C_StartDancing());
    }
    // Added only after the race's notice has been scheduled, which must not wait for the lead-in.
    // From here on m_opening is the time from m_since to the start of the song.
    round.m_opening += AudioManager::kLeadIn;
    for (std::size_t index = 0; index < count; ++index) {
        Player* dancer = round.m_dancers[index].m_player;
        if (!dancer->IsResident()) {
            // Now only persons who dance are awaited. Spectators do not hold up the end.
            round.m_awaited.insert(dancer->Id());
        } else if (opening.m_bVoteOpen) {
            GameMsg_C2S_DancingVote vote;
            // The offset lies between 1 and count - 1, so a resident never picks himself: with 4
            // dancers, index 2 leads to 3, 0 or 1. An open vote means at least two dancers, so the
            // roll has a range.
            vote.m_nTargetRoleID = round.m_dancers[(index + 1 + Roll(static_cast<u32>(count - 1))) % count].m_player->Id();
            During(room, parade + Roll(30) / 10.0, [dancer, vote](GameRoom&) { dancer->Ask(vote); });
        }
    }
}

// ---- Dancing

void DanceRounds::On(Player& player, const GameMsg_C2S_DancingVote& request)
{
    GameRoom* room = RoomIn(player, RoundPhase::Dancing);
    const Player* target = FindPlayer(request.m_nTargetRoleID);
    if (!room || !target || target == &player || !room->State<DanceRound>().Find(*target))
        return;
    // Each player has one vote in a round. The checks above come first, so a vote for a wrong
    // target does not use it up.
    if (!room->State<DanceRound>().m_voters.insert(player.Id()).second)
        return;
    GameMsg_S2C_NotifyDancingVote notice;
    notice.m_nUpdateRoleID = target->Id();
    room->Send(notice);
}

void DanceRounds::On(Player& player, const GameMsg_C2S_UpdateEffect& request)
{
    GameMsg_S2C_UpdateEffect effect;
    effect.m_nRoleID = player.Id();
    effect.m_nEffectLv = request.m_nEffectLv;
    if (GameRoom* room = RoomIn(player, RoundPhase::Dancing))
        room->Send(effect, &player);
}

void DanceRounds::Step()
{
    // The ids are collected first, because dropping players can remove rooms from the list while
    // it is being walked.
    std::vector<u32> dancing;
    for (const GameRoom& room : Get<Rooms>().All())
        if (room.m_isDancing)
            dancing.push_back(room.m_id);
    for (const u32 id : dancing) {
        GameRoom& room = *Get<Rooms>().Find(id);
        DanceRound& round = room.State<DanceRound>();
        const double seconds = Time() - round.m_since;
        if (round.m_phase == RoundPhase::None)
            continue;
        // Somebody is still awaited, so only the time limit matters. With an opening of 20 seconds
        // and a song of 200, a dancer is dropped after 250 seconds if another person waits, or
        // else after 340.
        if (!round.m_awaited.empty()) {
            const double songEnd = round.m_opening + round.m_plan.m_seconds;
            if (seconds > (round.m_phase == RoundPhase::Loading ? kLongestLoading : songEnd + LongestOvertime(round)))
                DropLaggards(room);
        } else if (round.m_phase == RoundPhase::Dancing) {
            // Only residents dance, so the clock paces them in place of a person's reports.
            const double songTime = seconds - round.m_opening;
            // Counts the steps whose time has come. During the opening songTime is negative, so
            // steps of the song are not due yet.
            const auto due =
                std::ranges::count_if(round.m_plan.m_steps, [&](const auto& step) { return step.m_time <= songTime; });
            DanceAlong(room, static_cast<std::size_t>(due), static_cast<u16>(due));
            if (songTime > round.m_plan.m_seconds)
                Finish(room);
        }
    }
}

// ---- Ending

void DanceRounds::On(Player& player, const GameMsg_C2S_WaitToEnd&)
{
    if (GameRoom* room = RoomIn(player, RoundPhase::Dancing)) {
        room->State<DanceRound>().m_awaited.erase(player.Id());
        Proceed(*room);
    }
}

void DanceRounds::On(Player& player, const GameMsg_C2S_QuitHalfway&)
{
    // RoomIn looks for one phase at a time, so both are tried. A player without a running round is
    // ignored.
    for (const RoundPhase phase : {RoundPhase::Loading, RoundPhase::Dancing})
        if (GameRoom* room = RoomIn(player, phase))
            return Withdraw(*room, player);
}

void DanceRounds::Withdraw(GameRoom& room, Player& player)
{
    DanceRound& round = room.State<DanceRound>();
    // This also runs when somebody leaves a room that has no round, where there is nothing to
    // withdraw from.
    if (round.m_phase == RoundPhase::None)
        return;
    round.m_persons.erase(player.Id());
    round.m_awaited.erase(player.Id());
    if (const RoundDancer* dancer = round.Find(player)) {
        // The gains of those who quit are summed up by team colour, as the dancer's own entry is
        // about to disappear.
        auto& [love, score] = round.m_leftBehind[dancer->m_color];
        love += dancer->m_love;
        score += dancer->m_score;
        // The pointer is turned into an index for erase. The dancer must not be used after this
        // line.
        round.m_dancers.erase(round.m_dancers.begin() + (dancer - round.m_dancers.data()));
        GameMsg_S2C_QuitHalfway notice;
        notice.m_nRoleID = player.Id();
        room.Send(notice, &player);
    }
    During(room, 0, [this](GameRoom& room) { Proceed(room); }); // The player may be about to leave the room.
}

void DanceRounds::DropLaggards(GameRoom& room)
{
    GameMsg_S2C_NotifyDancingKick notice;
    const std::set<u32>& awaited = room.State<DanceRound>().m_awaited;
    // Copied before anybody leaves, because each Leave leads to Withdraw, which erases from the
    // awaited set.
    notice.m_listPlayers.assign(awaited.begin(), awaited.end());
    room.Send(notice);
    for (const u32 roleId : notice.m_listPlayers) // The room may be gone after the last of them.
        Get<Rooms>().Leave(RequirePlayer(roleId), ERoomQuitType::ERoomQuitType_DancingKick);
}

void DanceRounds::BackToWaiting(GameRoom& room)
{
    DanceRound& round = room.State<DanceRound>();
    // With this phase RoomIn no longer finds the room and Withdraw does nothing. Clearing
    // m_isDancing below also stops the calls that are still scheduled.
    round.m_phase = RoundPhase::None;
    round.m_since = Time();
    round.m_key = {};
    room.m_isDancing = false;
    for (RoomMember* dancer : room.Dancers())
        Get<Rooms>().SetState(
            room, *dancer, dancer->m_isHost ? ERoomRoleState::ERoomRoleState_Ready : ERoomRoleState::ERoomRoleState_Wait);
}

} // namespace World
