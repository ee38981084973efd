#include "world/areas/idol/election/IdolElection.h"

#include "client/core/DateTime.h"
#include "client/idol/groups/IdolTables.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/idol/groups/IdolGroups.h"

namespace World {

namespace {

using enum EIdolBattleStage;

constexpr std::size_t kLastSixteen = 16;
constexpr u8 kOutsideBest = 17;

struct ElectionBook {
    i64 m_week = 0;
    std::vector<u32> m_joined;
    OrderedMap<u32, u32> m_scores; // By group.
    OrderedMap<u32, std::vector<u32>> m_danced; // The songs of each group.
    u32 m_champion = 0;
    u32 m_streak = 0;
    FIELDS(m_week, m_joined, m_scores, m_danced, m_champion, m_streak)
};

/// The groups from other cities cannot be visited; they only compete.
constexpr u32 kFirstGuest = 9001;
constexpr std::string_view kGuests[] = {"Harbour Lights", "Seventh Sky", "星河少年",   "Velvet Beat",  "Paper Lanterns",
                                        "柠檬汽水",       "Nova Club",   "Echo Lane",  "Silver Steps", "晚风乐团",
                                        "Tiny Thunder",   "Blue Hour",   "Cloud Nine", "北极星"};

u32 ShareOf(u32 id, i64 week, u32 charm) { return charm * 900 + static_cast<u32>((id * 7919 + week * 104'729) % 20'000); }

} // namespace

void IdolElection::Start()
{
    Handle<GameMsg_C2S_Idol_BattleInfo, GameMsg_C2S_Idol_BattleJoin, GameMsg_C2S_Idol_SearchBattleGroup>(this);
}

void IdolElection::Step() { BeginWeek(); }

i64 IdolElection::Week() const { return (Today() + 4) / 7; } // Day 0 was a Thursday.

/// The winner of the old week takes the throne. In the first week the residents' best group sits there already.
void IdolElection::BeginWeek()
{
    ElectionBook& book = State<ElectionBook>();
    if (book.m_week == Week())
        return;
    const std::vector<Contender> ranking = Ranking();
    const auto winner = std::ranges::find_if(ranking, [this](const Contender& one) { return Get<IdolGroups>().Find(one.m_id); });
    const u32 champion = winner == ranking.end() ? 0 : winner->m_id;
    book.m_streak = champion == book.m_champion ? book.m_streak + 1 : 1;
    book.m_champion = champion;
    book.m_week = Week();
    book.m_joined.clear();
    book.m_scores.Clear();
    book.m_danced.Clear();
}

u32 IdolElection::Champion() { return State<ElectionBook>().m_champion; }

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
    book.m_scores[groupId] += score;
    book.m_danced[groupId].push_back(musicId);
}

// ---- The calendar

IdolElection::Moment IdolElection::MomentNow() const
{
    constexpr EIdolBattleStage kStages[] = {EIdolBattleStage_Apply, EIdolBattleStage_WeedOut, EIdolBattleStage_Sixteen,
                                            EIdolBattleStage_Eight, EIdolBattleStage_Four,    EIdolBattleStage_Two};
    const DateTime now = DateTime::FromSeconds(static_cast<double>(Now() + DemoWorld::kTimeZone * 3600));
    const Config_t_teambattle_time& calendar = Table<Config_t_teambattle_time>();
    u32 left = 0;
    for (u32 stage = 1; stage <= std::size(kStages); ++stage)
        if (calendar.IsInTime(stage, now, left))
            return {stage == 1 ? EIdolBattleStage_Reset : kStages[stage - 2], kStages[stage - 1], static_cast<u32>(Now()) + left};
    for (u32 stage = 1; stage < std::size(kStages); ++stage)
        if (calendar.IsDuringTime(stage, stage + 1, now, left))
            return {kStages[stage - 1], EIdolBattleStage_Settlement, static_cast<u32>(Now()) + left};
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

/// Residents dance without being seen. A person's share is what the group has danced, and a part of it is there from the
/// start, so that an early look at the ranking is not empty.
IdolElection::Contender IdolElection::ContenderOf(const IdolGroup& group)
{
    const ElectionBook& book = State<ElectionBook>();
    const u32* const danced = book.m_scores.Find(group.m_id);
    Contender contender{group.m_id, group.m_name, group.m_isCustomLogo, 0, {}};
    for (Player* member : Get<IdolGroups>().MembersOf(group)) {
        const u32 charm = Get<IdolGroups>().ValuesOf(*member).charm;
        contender.m_charm += charm;
        const u32 share = member->IsResident() ? ShareOf(member->Id(), book.m_week, charm) : danced ? *danced : charm * 300;
        contender.m_members.push_back({member->Id(), member->Name(), static_cast<u8>(member->Sex()), charm, share});
    }
    return contender;
}

IdolElection::Contender IdolElection::GuestAt(u32 place) const
{
    constexpr std::string_view kNames[] = {"Aki", "Bo", "Cleo", "Dara", "Emil", "Fay", "Gus"};
    const u32 id = kFirstGuest + place;
    Contender guest{id, std::string(kGuests[place]), false, 0, {}};
    for (u32 member = 0; member < 2 + place % 3; ++member) {
        const u32 charm = 60 + (id * 31 + member * 17) % 60;
        guest.m_charm += charm;
        guest.m_members.push_back({id * 10 + member, std::string(kNames[(place + member * 3) % std::size(kNames)]),
                                   static_cast<u8>((place + member) % 2), charm, ShareOf(id + member, Week(), charm)});
    }
    return guest;
}

/// The highest score comes first. There are at least sixteen contenders.
std::vector<IdolElection::Contender> IdolElection::Ranking()
{
    std::vector<Contender> ranking;
    const std::vector<u32>& joined = State<ElectionBook>().m_joined;
    for (const IdolGroup* group : Get<IdolGroups>().All())
        if (RequirePlayer(group->Leader()).IsResident() || std::ranges::count(joined, group->m_id) > 0)
            ranking.push_back(ContenderOf(*group));
    for (u32 place = 0; place < std::size(kGuests); ++place)
        ranking.push_back(GuestAt(place));
    std::ranges::stable_sort(ranking, std::greater(), &Contender::Score);
    return ranking;
}

/// The client draws the bracket by places: neighbours but one meet first, and places of the same parity up to the semi-finals.
std::vector<IdolBattleGroupStage> IdolElection::Bracket(const std::vector<Contender>& ranking, EIdolBattleStage current) const
{
    constexpr std::size_t kPlaces[] = {4, 8, 16, 32}; // So many places send one winner of each parity on.
    const Moment now = MomentNow();
    const EIdolBattleStage reached = current == EIdolBattleStage_Settlement ? now.m_previous : current;
    if (reached < EIdolBattleStage_Sixteen && !(current == EIdolBattleStage_Settlement && reached == EIdolBattleStage_WeedOut))
        return {};
    const std::size_t rounds = current == EIdolBattleStage_Settlement && reached >= EIdolBattleStage_Sixteen
                                   ? static_cast<std::size_t>(reached) - static_cast<std::size_t>(EIdolBattleStage_Sixteen) + 1
                                   : static_cast<std::size_t>(std::max(reached, EIdolBattleStage_Sixteen)) -
                                         static_cast<std::size_t>(EIdolBattleStage_Sixteen);
    std::vector<IdolBattleGroupStage> bracket;
    for (std::size_t place = 0; place < std::min(ranking.size(), kLastSixteen); ++place) {
        std::size_t stage = 0;
        const auto wins = [&](std::size_t round) {
            for (std::size_t rival = 0; rival < place; ++rival) // The better ranks come first.
                if (round == 3 || (rival / kPlaces[round] == place / kPlaces[round] && rival % 2 == place % 2))
                    return false;
            return true;
        };
        while (stage < rounds && wins(stage))
            ++stage;
        bracket.push_back(
            {ranking[place].m_id, static_cast<EIdolBattleStage>(static_cast<std::size_t>(EIdolBattleStage_Sixteen) + stage)});
    }
    return bracket;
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
    reply.m_debuff = {book.m_champion, static_cast<u8>(book.m_streak)};
    const std::vector<u32>* const danced = own ? book.m_danced.Find(own->m_id) : nullptr;
    for (const Item_t_teambattle_music& song : Table<Config_t_teambattle_music>().Array)
        reply.musicList.push_back({song.f_MusicID, static_cast<u8>(song.f_DefaultPattern),
                                   static_cast<u8>(song.f_DefaultDifficulty),
                                   static_cast<EIdolBattleStage>(song.f_BattleStage + 1),
                                   static_cast<u8>(danced ? std::ranges::count(*danced, song.f_MusicID) : 0)});
    if (now.m_current == EIdolBattleStage_Apply)
        return reply;

    const std::vector<Contender> ranking = Ranking();
    u8 rank = 0;
    for (const Contender& one : ranking) {
        const bool isOwn = own && one.m_id == own->m_id;
        if (++rank > kLastSixteen && !isOwn)
            continue;
        IdolBattleGroupInfo info{one.m_id, one.m_name, one.m_isCustomLogo, one.m_charm, one.Score(), {}};
        for (const IdolMemberHistory& member : one.m_members)
            info.scoreDic.Set(member.roleId, member.score);
        reply.groupRankDic.Set(std::min(rank, kOutsideBest), info);
    }
    reply.playoffGroupStage = Bracket(ranking, now.m_current);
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

GameMsg_S2C_Idol_SearchBattleGroupRes IdolElection::On(Player&, const GameMsg_C2S_Idol_SearchBattleGroup& request)
{
    GameMsg_S2C_Idol_SearchBattleGroupRes reply;
    reply.stage = request.stage;
    for (const Contender& one : Ranking())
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
