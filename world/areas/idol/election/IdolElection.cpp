/*
 * Runs a weekly contest of idol groups: sign-up, a weed-out, four knock-out rounds and a champion
 * who holds the throne. One ElectionBook holds the week; dance results reach it through the
 * callback in Start and AddScore, while the scores of residents and guests are computed on demand.
 * MomentNow reads the stage from the calendar table, and requests and Bracket go by it.
 * BracketAfter stores places and winners when first asked for them, so a round must be over before
 * it is asked for. BeginWeek swaps in a new book after Reward and Throne have read the old one.
 */
#include "world/areas/idol/election/IdolElection.h"

#include "client/config/TableText.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/idol/groups/IdolTables.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/areas/idol/rooms/IdolRooms.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"

namespace World {

namespace {

using enum EIdolBattleStage;

constexpr std::size_t kLastSixteen = 16;
constexpr u8 kOutsideBest = 17;

// The state of one week. m_winners holds indexes into m_places, not group numbers, so the two have
// to be cleared together. m_champion and m_streak describe the throne as it stood when the book
// began.
struct ElectionBook {
    i64 m_week = 0;
    std::vector<u32> m_joined;
    OrderedMap<u32, u32> m_scores; // By group and stage.
    OrderedMap<u32, std::vector<u32>> m_danced; // The songs of each group.
    std::vector<u32> m_places; // The last sixteen, once they are known.
    std::vector<std::vector<u32>> m_winners; // Their places, for each round of the playoffs that is over.
    bool m_isRewarded = false;
    u32 m_champion = 0;
    u32 m_streak = 0;
    FIELDS(m_week, m_joined, m_scores, m_danced, m_places, m_winners, m_isRewarded, m_champion, m_streak)

    static u32 KeyOf(u32 group, EIdolBattleStage stage) { return group * 10 + static_cast<u32>(stage); }
};

/// The groups from other cities cannot be visited; they only compete.
constexpr u32 kFirstGuest = 9001;
constexpr std::string_view kGuests[] = {"Harbour Lights", "Seventh Sky", "星河少年", "Velvet Beat", "Paper Lanterns", "柠檬汽水",
    "Nova Club", "Echo Lane", "Silver Steps", "晚风乐团", "Tiny Thunder", "Blue Hour", "Cloud Nine", "北极星"};

constexpr std::size_t kRounds = 4; // Of the playoffs.

EIdolBattleStage StageOf(std::size_t round)
{
    return static_cast<EIdolBattleStage>(static_cast<std::size_t>(EIdolBattleStage_Sixteen) + round);
}

// The result depends on the arguments alone, so it need not be stored and stays the same through
// the week. A charm of 60 gives between 54000 and 73999; from a lead of 23 points in charm on, the
// varying part cannot turn the order.
u32 ShareOf(u32 id, i64 week, EIdolBattleStage stage, u32 charm)
{
    return charm * 900 + static_cast<u32>((id * 7919 + week * 104'729 + static_cast<u32>(stage) * 3571) % 20'000);
}

} // namespace

void IdolElection::Start()
{
    Handle<GameMsg_C2S_Idol_BattleInfo, GameMsg_C2S_Idol_BattleJoin, GameMsg_C2S_Idol_SearchBattleGroup,
        GameMsg_C2S_Idol_BattleWeedOut, GameMsg_C2S_Idol_BattleChampion>(this);
    // A finished round gives one score to the whole group: marks of 5000, 3000 and -1 add up to
    // 8000. The group is that of the room's first member, so the room must still have one; without
    // a group nothing is booked.
    Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
        if (room.m_type != ERoomType::IdolCompeteRoom && room.m_type != ERoomType::IdolPlayoffRoom)
            return;
        u32 total = 0;
        for (const DancingResult& result : results)
            total += static_cast<u32>(std::max(result.m_nMark, 0));
        if (const IdolGroup* group = Get<IdolGroups>().Of(*room.m_members.front().m_player))
            AddScore(group->m_id, room.State<DanceRound>().m_dance.m_nMusicID, total);
    });
}

// BeginWeek comes first, so that the stage is applied to the book of the right week. Reward is
// called again at each step of the champion's moment and itself sees to it that it pays once.
void IdolElection::Step()
{
    BeginWeek();
    const EIdolBattleStage now = MomentNow().m_current;
    if (now == EIdolBattleStage_Champion) {
        Reward();
    } else if (now == EIdolBattleStage_Apply) { // The week may have begun on Sunday, where everything seemed decided.
        ElectionBook& book = State<ElectionBook>();
        book.m_places.clear();
        book.m_winners.clear();
        book.m_isRewarded = false;
    }
}

// Days 3 to 9 give 1, and day 10, the next Sunday, gives 2.
i64 IdolElection::Season() const { return (GetWorld().ThisSeason() + 4) / 7; } // Day 0 was a Thursday.

// Row 1 of the calendar is the sign-up, counted from the beginning of the season. If it opens on a
// Monday, the Sunday before still belongs to the last week, and the result is Season() - 1.
i64 IdolElection::Week() const
{
    const Row<Item_t_teambattle_time> signUp = Table<Config_t_teambattle_time>().GetConfig(1);
    const DateTime now = GetWorld().DateNow();
    const bool hasOpened = now - SeasonBegin(now) >= static_cast<double>(signUp->f_StartDay * kDay + signUp->f_StartTime_Second);
    return hasOpened ? Season() : Season() - 1;
}

/// Until sign-up opens, the last week's results can be seen.
void IdolElection::BeginWeek()
{
    ElectionBook& book = State<ElectionBook>();
    const i64 ahead = book.m_week - Week();
    if (ahead == 0 || ahead == 1) // Earlier versions began the week on Sunday.
        return;
    Reward(); // The world may not have run since the final.
    // Throne reads the old book, so it must be asked before the assignment, which drops the
    // sign-ups, scores and dances and carries over the throne alone.
    const IdolBattleDebuff throne = Throne();
    book = {.m_week = Week(), .m_champion = throne.m_nGroupID, .m_streak = throne.m_nWinStreak};
}

/// Who has taken part gets a mail for the place in the qualifiers, and one for how far the group came in the playoffs.
void IdolElection::Reward()
{
    if (std::exchange(State<ElectionBook>().m_isRewarded, true))
        return;
    constexpr u32 kTitle = 24115; // The texts for the two parts follow.
    constexpr u32 kQualifiers = 1; // A value of f_BattleType.
    const std::vector<IdolBattleGroupStage> bracket = BracketAfter(kRounds); // In the order of the qualifiers.
    for (const u32 id : State<ElectionBook>().m_joined) {
        const IdolGroup* const group = Get<IdolGroups>().Find(id);
        const auto place = std::ranges::find(bracket, id, &IdolBattleGroupStage::groupId);
        // The third entry of the bracket has index 2 and so rank 3. A group that missed the last
        // sixteen gets rank 17 and stage 0.
        const u32 rank = static_cast<u32>(place - bracket.begin()) + 1;
        const u32 stage = place == bracket.end() ? 0 : static_cast<u32>(place->stage);
        for (const Item_t_teambattle_reward& row : Table<Config_t_teambattle_reward>().Array) {
            // The first and last number are the bounds, both included, so a single number matches
            // just itself. A group that was dismissed after its sign-up is null here and gets
            // nothing.
            const std::vector<u32> range = TableText::ParseUIntArray(row.f_Ranking);
            const u32 reached = row.f_BattleType == kQualifiers ? rank : stage;
            if (!group || range.empty() || reached < range.front() || reached > range.back())
                continue;
            for (Player* member : Get<IdolGroups>().MembersOf(*group))
                if (!member->IsResident())
                    SendMail(*member, Sentence(kTitle), Sentence(kTitle + row.f_BattleType, {group->m_name}),
                        TableText::ParseRewardItems(row.f_Reward));
        }
    }
}

/// From Sunday on it belongs to the winner. In the first week a group of residents sits there already.
IdolBattleDebuff IdolElection::Throne()
{
    const ElectionBook& book = State<ElectionBook>();
    const auto streak = static_cast<u8>(book.m_streak);
    // During the book's own season the throne is the one stored when the book began, even if the
    // final is over. From Sunday until sign-up opens the book is a season behind, and the winner
    // is read from the bracket.
    if (book.m_week == Season())
        return {book.m_champion, streak};
    const std::vector<IdolBattleGroupStage> bracket = BracketAfter(kRounds);
    const auto winner = std::ranges::find(bracket, EIdolBattleStage_Champion, &IdolBattleGroupStage::stage);
    // Guests and dismissed groups are not found, which leaves the throne empty with 0. A winner
    // who sat there already goes from a streak of 2 to 3, for instance; a new one starts at 1.
    const u32 champion = winner != bracket.end() && Get<IdolGroups>().Find(winner->groupId) ? winner->groupId : 0;
    return {champion, static_cast<u8>(champion == book.m_champion ? streak + 1 : 1)};
}

u32 IdolElection::Champion() { return Throne().m_nGroupID; }

// The new week is opened first if it is due, or the entry would be lost with the old book. A
// second call for a group changes nothing. Whether sign-up is open is for the caller to check.
void IdolElection::SignUp(u32 groupId)
{
    BeginWeek();
    std::vector<u32>& joined = State<ElectionBook>().m_joined;
    if (std::ranges::count(joined, groupId) == 0)
        joined.push_back(groupId);
}

void IdolElection::AddScore(u32 groupId, u32 musicId, u32 score)
{
    ElectionBook& book = State<ElectionBook>();
    // The last row that fits counts, so the table has to rise by f_ChampionNum. With rows for 1
    // and 3 wins, a streak of 4 takes the second; if that says 80, a score of 5000 is booked as
    // 4000.
    u64 percent = 100;
    for (const Item_t_teambattle_debuff& row : Table<Config_t_teambattle_debuff>().Array)
        if (groupId == book.m_champion && row.f_ChampionNum <= book.m_streak)
            percent = row.f_MarkDiscount;
    // The stage is that of the moment when the results come in. The song is noted once for the
    // round, however many danced, and the requests compare these notes with their limits.
    book.m_scores[ElectionBook::KeyOf(groupId, MomentNow().m_current)] += static_cast<u32>(score * percent / 100);
    book.m_danced[groupId].push_back(musicId);
}

// ---- The calendar

IdolElection::Moment IdolElection::MomentNow() const
{
    constexpr EIdolBattleStage kStages[] = {EIdolBattleStage_Apply, EIdolBattleStage_WeedOut, EIdolBattleStage_Sixteen,
        EIdolBattleStage_Eight, EIdolBattleStage_Four, EIdolBattleStage_Two};
    const DateTime now = GetWorld().DateNow();
    const Config_t_teambattle_time& calendar = Table<Config_t_teambattle_time>();
    u32 left = 0;
    // The row in the calendar is the index in kStages plus one. If row 3 holds, the current stage
    // is Sixteen and the previous one WeedOut.
    for (u32 stage = 1; stage <= std::size(kStages); ++stage)
        if (calendar.IsInTime(stage, now, left))
            return {stage == 1 ? EIdolBattleStage_Reset : kStages[stage - 2], kStages[stage - 1], static_cast<u32>(Now()) + left};
    // The gaps between neighbouring rows are a Settlement, and m_previous then tells which stage
    // has just ended.
    for (u32 stage = 1; stage < std::size(kStages); ++stage)
        if (calendar.IsDuringTime(stage, stage + 1, now, left))
            return {kStages[stage - 1], EIdolBattleStage_Settlement, static_cast<u32>(Now()) + left};
    // What remains is the gap from the final to the next sign-up. The call is needed for left
    // alone, which is raised to at least 1 so that the end lies after the present.
    calendar.IsDuringTime(std::size(kStages), 1, now, left);
    return {EIdolBattleStage_Two, EIdolBattleStage_Champion, static_cast<u32>(Now()) + std::max(left, 1u)};
}

// ---- Who competes

u32 IdolElection::Contender::Score() const
{
    u32 sum = 0;
    for (const IdolMemberHistory& member : m_members)
        sum += member.score;
    return sum;
}

/// Residents dance without being seen. Persons bring a little by themselves, and the first of them what the group has danced.
IdolElection::Contender IdolElection::ContenderOf(const IdolGroup& group, EIdolBattleStage stage)
{
    const ElectionBook& book = State<ElectionBook>();
    const u32* const score = book.m_scores.Find(ElectionBook::KeyOf(group.m_id, stage));
    u32 danced = score ? *score : 0;
    Contender contender{group.m_id, group.m_name, group.m_isCustomLogo, 0, {}};
    for (Player* member : Get<IdolGroups>().MembersOf(group)) {
        const u32 charm = Get<IdolGroups>().ValuesOf(*member).charm;
        contender.m_charm += charm;
        // The exchange hands the danced score to the first person and leaves 0 for the rest, so
        // that the sum counts it once. With 300000 danced and two persons of charm 70 and 50, the
        // shares are 307000 and 5000.
        const u32 share =
            member->IsResident() ? ShareOf(member->Id(), book.m_week, stage, charm) : charm * 100 + std::exchange(danced, 0);
        contender.m_members.push_back({member->Id(), member->Name(), static_cast<u8>(member->Sex()), charm, share});
    }
    return contender;
}

/// In the playoffs the guests fall behind, because only a group of this city can take the throne.
IdolElection::Contender IdolElection::GuestAt(u32 place, EIdolBattleStage stage) const
{
    constexpr std::string_view kNames[] = {"Aki", "Bo", "Cleo", "Dara", "Emil", "Fay", "Gus"};
    const u32 id = kFirstGuest + place;
    Contender guest{id, std::string(kGuests[place]), true, 0, {}};
    // Size and charm follow from the place, so a guest looks the same on each request. The first
    // guest, 9001, has two members with charms of 91 and 108.
    for (u32 member = 0; member < 2 + place % 3; ++member) {
        const u32 charm = 60 + (id * 31 + member * 17) % 60;
        const u32 share = ShareOf(id + member, State<ElectionBook>().m_week, stage, charm);
        guest.m_charm += charm;
        // Steps of three through seven names give up to four members different names. After the
        // weed-out a share of 100000 shrinks to 75000.
        guest.m_members.push_back({id * 10 + member, std::string(kNames[(place + member * 3) % std::size(kNames)]),
            static_cast<u8>((place + member) % 2), charm, stage > EIdolBattleStage_WeedOut ? share * 3 / 4 : share});
    }
    return guest;
}

// A group led by a resident needs no sign-up. The city's groups are put before the guests, and the
// stable sort in Ranking keeps them there when scores are equal.
std::vector<IdolElection::Contender> IdolElection::ContendersIn(EIdolBattleStage stage)
{
    std::vector<Contender> contenders;
    const std::vector<u32>& joined = State<ElectionBook>().m_joined;
    for (const IdolGroup* group : Get<IdolGroups>().All())
        if (RequirePlayer(group->Leader()).IsResident() || std::ranges::count(joined, group->m_id) > 0)
            contenders.push_back(ContenderOf(*group, stage));
    for (u32 place = 0; place < std::size(kGuests); ++place)
        contenders.push_back(GuestAt(place, stage));
    return contenders;
}

/// The highest score of the weed-out comes first. There are at least sixteen contenders.
std::vector<IdolElection::Contender> IdolElection::Ranking()
{
    std::vector<Contender> ranking = ContendersIn(EIdolBattleStage_WeedOut);
    std::ranges::stable_sort(ranking, std::greater(), &Contender::Score);
    return ranking;
}

std::vector<IdolBattleGroupStage> IdolElection::Bracket()
{
    // A pause counts the stage before it as finished: one round is over in the stage of the eight,
    // two in the pause after it, four at the champion's moment. The pause after the weed-out is
    // the first time with a bracket, and no round has been played then.
    const Moment now = MomentNow();
    const bool isPause = now.m_current == EIdolBattleStage_Settlement;
    const EIdolBattleStage reached = isPause ? now.m_previous : now.m_current;
    if (reached < EIdolBattleStage_Sixteen && !(isPause && reached == EIdolBattleStage_WeedOut))
        return {};
    // Without the test for last < first, the subtraction would wrap around in the pause after the
    // weed-out.
    const std::size_t first = static_cast<std::size_t>(EIdolBattleStage_Sixteen), last = static_cast<std::size_t>(reached);
    return BracketAfter(last < first ? 0 : std::min(last - first + isPause, kRounds));
}

/// What has been decided stays so, whoever joins or leaves a group later.
std::vector<IdolBattleGroupStage> IdolElection::BracketAfter(std::size_t rounds)
{
    ElectionBook& book = State<ElectionBook>();
    if (book.m_places.empty())
        for (const Contender& one : Ranking())
            if (book.m_places.size() < kLastSixteen)
                book.m_places.push_back(one.m_id);

    std::vector<IdolBattleGroupStage> bracket;
    for (const u32 group : book.m_places)
        bracket.push_back({group, EIdolBattleStage_Sixteen});
    for (std::size_t round = 0; round < rounds; ++round) {
        // Rounds are stored in order, so a size equal to round means that this one is still
        // undecided. WinnersOf needs the stages that the earlier turns of the loop have set.
        if (book.m_winners.size() == round)
            book.m_winners.push_back(WinnersOf(bracket, round));
        // Losers keep the stage in which they went out; Reward and MayDance read it from there.
        for (const u32 place : book.m_winners[round])
            bracket[place].stage = StageOf(round + 1);
    }
    return bracket;
}

/// The client draws the bracket by places: neighbours but one meet first, and places of the same parity up to the semi-finals.
std::vector<u32> IdolElection::WinnersOf(const std::vector<IdolBattleGroupStage>& bracket, std::size_t round)
{
    constexpr std::size_t kPlaces[kRounds] = {4, 8, 16, 16}; // So many places send one winner of each parity on.
    OrderedMap<u32, u32> scores;
    for (const Contender& one : ContendersIn(StageOf(round)))
        scores.Set(one.m_id, one.Score());
    const auto scoreOf = [&](u32 place) {
        const u32* const score = scores.Find(bracket[place].groupId); // A group that was dismissed since has none.
        return score ? *score : 0;
    };
    std::map<std::size_t, u32> winners; // By the match.
    for (u32 place = 0; place < bracket.size(); ++place) {
        if (bracket[place].stage != StageOf(round))
            continue;
        // The block of places picks a pair of matches and the parity one of the two. In round 0,
        // places 9 and 11 both get 9 / 4 * 2 + 1 = 5. The final has one even and one odd place, so
        // both are put into match 0.
        const std::size_t match = round + 1 == kRounds ? 0 : place / kPlaces[round] * 2 + place % 2;
        const auto [winner, isFirst] = winners.try_emplace(match, place);
        // On a tie the lower place goes on, which is the better one of the weed-out.
        if (!isFirst && scoreOf(place) > scoreOf(winner->second))
            winner->second = place;
    }
    std::vector<u32> places;
    for (const auto& [match, place] : winners)
        places.push_back(place);
    return places;
}

// ---- Requests

GameMsg_S2C_Idol_BattleInfoRes IdolElection::On(Player& player, const GameMsg_C2S_Idol_BattleInfo&)
{
    const ElectionBook& book = State<ElectionBook>();
    const Moment now = MomentNow();
    const IdolGroup* const own = Get<IdolGroups>().Of(player);
    GameMsg_S2C_Idol_BattleInfoRes reply;
    reply.preStage = now.m_previous;
    reply.currentStage = now.m_current;
    reply.endTime = now.m_end;
    reply.isJoin = own && std::ranges::count(book.m_joined, own->m_id) > 0;
    reply.m_debuff = Throne();
    // In a pause the songs of the stage just ended are shown. f_BattleStage is one less than the
    // value of the enum, hence the + 1 here and the - 1 in SongsOf.
    for (const Item_t_teambattle_music* song :
        SongsOf(now.m_current == EIdolBattleStage_Settlement ? now.m_previous : now.m_current))
        reply.musicList.push_back({song->f_MusicID, static_cast<u8>(song->f_DefaultPattern),
            static_cast<u8>(song->f_DefaultDifficulty), static_cast<EIdolBattleStage>(song->f_BattleStage + 1),
            static_cast<u8>(own ? DancesOf(own->m_id, song->f_MusicID) : 0)});
    if (now.m_current == EIdolBattleStage_Apply)
        return reply;

    const std::vector<Contender> ranking = Ranking();
    u8 rank = 0;
    for (const Contender& one : ranking) {
        const bool isOwn = own && one.m_id == own->m_id;
        // The counter also rises for groups that are skipped, so the player's own group in place
        // 23 is still sent, under the key 17.
        if (++rank > kLastSixteen && !isOwn)
            continue;
        IdolBattleGroupInfo info{one.m_id, one.m_name, one.m_isCustomLogo, one.m_charm, one.Score(), {}};
        for (const IdolMemberHistory& member : one.m_members)
            info.scoreDic.Set(member.roleId, member.score);
        reply.groupRankDic.Set(std::min(rank, kOutsideBest), info);
    }
    reply.playoffGroupStage = Bracket();
    return reply;
}

GameMsg_S2C_Idol_BattleJoinRes IdolElection::On(Player& player, const GameMsg_C2S_Idol_BattleJoin&)
{
    const IdolGroup& group = Get<IdolGroups>().RequireLed(player);
    Require(MomentNow().m_current == EIdolBattleStage_Apply);
    Require(std::ranges::count(State<ElectionBook>().m_joined, group.m_id) == 0, kAlreadyDone);
    SignUp(group.m_id);
    return {};
}

/// Before the weed-out its songs can be seen already.
std::vector<const Item_t_teambattle_music*> IdolElection::SongsOf(EIdolBattleStage stage) const
{
    const u32 wanted =
        std::clamp(static_cast<u32>(stage), static_cast<u32>(EIdolBattleStage_WeedOut), static_cast<u32>(EIdolBattleStage_Two)) -
        1;
    std::vector<const Item_t_teambattle_music*> songs;
    for (const Item_t_teambattle_music& song : Table<Config_t_teambattle_music>().Array)
        if (song.f_BattleStage == wanted)
            songs.push_back(&song);
    return songs;
}

u32 IdolElection::DancesOf(u32 groupId, u32 musicId)
{
    const std::vector<u32>* const danced = State<ElectionBook>().m_danced.Find(groupId);
    return danced ? static_cast<u32>(std::ranges::count(*danced, musicId)) : 0;
}

bool IdolElection::MayDance(Player& player, EIdolBattleStage stage)
{
    // A beaten group keeps an earlier stage in the bracket and fails the comparison. In the
    // weed-out there is no bracket yet, so the sign-up decides.
    const u32 group = Get<IdolGroups>().RequireGroup(player).m_id;
    if (stage == EIdolBattleStage_WeedOut)
        return std::ranges::count(State<ElectionBook>().m_joined, group) > 0;
    return std::ranges::any_of(Bracket(), [&](const auto& place) { return place.groupId == group && place.stage == stage; });
}

GameMsg_S2C_Idol_BattleWeedOutRes IdolElection::On(Player& player, const GameMsg_C2S_Idol_BattleWeedOut& request)
{
    Require(MomentNow().m_current == EIdolBattleStage_WeedOut && MayDance(player, EIdolBattleStage_WeedOut));
    const auto songs = SongsOf(EIdolBattleStage_WeedOut);
    const auto song = std::ranges::find(songs, request.musicId, &Item_t_teambattle_music::f_MusicID);
    Require(song != songs.end());
    Require(DancesOf(Get<IdolGroups>().RequireGroup(player).m_id, request.musicId) == 0, kDoneByMember);
    Get<IdolRooms>().DanceAlone(player, {GameRoom::kRandomStage, static_cast<u8>((*song)->f_DefaultDifficulty),
                                            static_cast<u8>((*song)->f_DefaultPattern), request.musicId, 1});
    return {};
}

GameMsg_S2C_Idol_BattleChampionRes IdolElection::On(Player& player, const GameMsg_C2S_Idol_BattleChampion&)
{
    const EIdolBattleStage stage = MomentNow().m_current;
    Require(stage >= EIdolBattleStage_Sixteen && stage <= EIdolBattleStage_Two && MayDance(player, stage));
    // The stage needs at least one song in the table, because at throws on an empty list. The
    // limit below counts the dances of the whole group, not of the player.
    const Item_t_teambattle_music& song = *SongsOf(stage).at(0);
    Require(
        DancesOf(Get<IdolGroups>().RequireGroup(player).m_id, song.f_MusicID) < ElectionRules::kMostPlayoffDances, kDoneByMember);
    Get<IdolRooms>().Admit(player, ERoomType::IdolPlayoffRoom, static_cast<u32>(stage),
        {GameRoom::kRandomStage, static_cast<u8>(song.f_DefaultDifficulty), static_cast<u8>(song.f_DefaultPattern),
            song.f_MusicID, 1});
    return {};
}

GameMsg_S2C_Idol_SearchBattleGroupRes IdolElection::On(Player&, const GameMsg_C2S_Idol_SearchBattleGroup& request)
{
    GameMsg_S2C_Idol_SearchBattleGroupRes reply;
    reply.stage = request.stage;
    // Numbers that belong to no contender are left out without an error, so the reply can be
    // shorter than the request.
    for (const Contender& one : ContendersIn(request.stage))
        if (std::ranges::count(request.battleGroupList, one.m_id) > 0)
            reply.battleGroupList.push_back({one.m_id, one.m_name, one.m_isCustomLogo, one.m_charm, one.Score(), one.m_members});
    // The client compares the groups in the order in which it has asked for them.
    std::ranges::stable_sort(reply.battleGroupList, {}, [&](const IdolBattleHistory& one) {
        return std::ranges::find(request.battleGroupList, one.groupId) - request.battleGroupList.begin();
    });
    return reply;
}

AREA(IdolElection)

} // namespace World
