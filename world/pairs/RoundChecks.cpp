/*
 * Compares what the dance windows show with what the server's round holds, and returns a sentence
 * for each difference; an empty list means that none was found. The checks cover the beginning,
 * the scores, the poses and the results, and the last two need the list of results as well. The
 * screen is read through PartsOf and TextIn, while HasWon and IsVictory hold the rules by which a
 * pose or a message of victory is judged.
 */
#include "world/pairs/RoundChecks.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/hud/panels/UI_DancerHeadInfo.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/settlement/UI_SettlementCellInfo.h"
#include "client/figures/avatar/Player.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/role/room/ClientRoom.h"
#include "engine/base/Text.h"
#include "engine/motion/Animation.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "world/tour/Finger.h"

namespace World {

namespace {

using Modules::UI::UI_DancerHeadInfo;
using Modules::UI::UI_SettlementCellInfo;

template <class Part>
std::vector<const Part*> PartsOf(const char* window)
{
    SceneObject* const object = Finger::Seek(window);
    return object ? object->AllBelow<const Part>() : std::vector<const Part*>();
}

// A missing label gives an empty text, which equals no score, so it is reported like a wrong one.
std::string TextIn(const Component& part, const char* name)
{
    SceneObject* const label = part.Object().FindBelow(name);
    return label ? label->Need<UILabel>().Text() : "";
}

/// Couples are a matter of the room and the mode: in a race everybody rides alone.
bool IsForCouples(const GameRoom& room, const DanceRound& round)
{
    return room.m_teamType == ERoomTeamType::ERoomTeamType_Couple && !round.IsRace();
}

// The dancer must be among the results, except in a star sign room, where the round decides. The
// first place wins, but not for somebody who danced alone and got a D. With two dancers the first
// wins even with a D.
bool HasWon(const GameRoom& room, const DanceRound& round, const std::vector<DancingResult>& results, const RoundDancer& dancer)
{
    if (room.m_type == ERoomType::StarSignRoom)
        return round.HasWon(dancer);
    const auto own = std::ranges::find(results, dancer.m_player->Id(), &DancingResult::m_nRoleID);
    const bool hasFailedAlone = results.size() == 1 && own->m_nGrade == static_cast<int>(eSettlementLevel::D);
    return own->m_nPlace == 1 && !hasFailedAlone;
}

/// The results tell idols whether their notice is done. Whoever is first of them cheers all the same.
bool IsVictory(
    const GameRoom& room, const DanceRound& round, const std::vector<DancingResult>& results, const RoundDancer& dancer)
{
    const Row<Item_t_notice> notice = NoticeOf(room);
    if (!notice)
        return HasWon(room, round, results, dancer);
    // The average, rounded down, has to reach the target: 100 and 201 points make 301 / 2 = 150,
    // which meets a target of 150 but not one of 151. So the answer is the same for each dancer.
    // There must be at least one result.
    i64 total = 0;
    for (const DancingResult& one : results)
        total += one.m_nMark;
    return total / std::ssize(results) >= TargetOf(*notice, round);
}

/// He gets the points of a step when that is over, which may be as late as the beginning of the next one.
i32 LeastScoreOfBoss(const DanceRound& round)
{
    if (round.m_phase == DanceRound::Phase::None)
        return round.m_bossScores.back();
    const auto isOver = [](const Dance::MusicTool::ScoreStep& step) {
        return step.m_time <= AppInterface::GetDanceModule().DanceMusicTime();
    };
    const std::vector<Dance::MusicTool::ScoreStep>& steps = round.m_plan.m_steps;
    // Counts the steps whose time has come; they must be in order of time. The last of these may
    // not have been credited yet, so the one before it gives the least score. With steps at 10, 20
    // and 30 and the music at 25, the count is 2, and the step at 10 is taken. Below 2 the least
    // is 0.
    const auto begun = std::ranges::partition_point(steps, isOver) - steps.begin();
    return begun < 2 ? 0 : round.m_bossScores[static_cast<std::size_t>(steps[static_cast<std::size_t>(begun) - 2].m_node)];
}

} // namespace

// In a room for a notice, m_extend is the key of its row. Elsewhere the null makes IsVictory go by
// HasWon.
Row<Item_t_notice> NoticeOf(const GameRoom& room)
{
    return room.m_type == ERoomType::IdolNoticeRoom ? Config_t_notice::Singleton().GetConfig(room.m_extend) : nullptr;
}

i64 TargetOf(const Item_t_notice& notice, const DanceRound& round)
{
    return ClientIdol::GetNoticeScore(static_cast<i32>(notice.f_Grade), static_cast<u8>(notice.f_Difficulty),
        static_cast<i32>(notice.f_Pattern), *round.m_plan.m_chart);
}

std::vector<std::string> WrongBeginning(GameRoom& room)
{
    std::vector<std::string> wrong;
    const bool isForCouples = IsForCouples(room, room.State<DanceRound>());
    const auto heads = PartsOf<UI_DancerHeadInfo>("ui_dance");
    for (const UI_DancerHeadInfo* head : heads) {
        const std::string place = TextIn(*head, "label_Rank");
        if (const std::string score = TextIn(*head, "lbl_Score"); score != "0")
            wrong.push_back(Format("{0} begins with {1} points", TextIn(*head, "lbl_Name"), score));
        // Two heads meet twice here, but just one order has place < next, so a mistake is reported
        // once. A greater y is higher: place 1 at y -50 and place 2 at y 0 are wrong.
        for (const UI_DancerHeadInfo* other : heads)
            if (const std::string next = TextIn(*other, "label_Rank");
                !isForCouples && place < next && head->Object().LocalPosition().y < other->Object().LocalPosition().y)
                wrong.push_back(Format("the place {0} stands below the place {1}", place, next));
    }
    for (const char* team : {"ui_dance/team1/lblHeartValue", "ui_dance/team2/lblHeartValue"})
        if (Finger::Sees(team) && Finger::TextOf(team) != "0")
            wrong.push_back(Format("{0} begins with {1} hearts", team, Finger::TextOf(team)));
    return wrong;
}

std::vector<std::string> WrongScores(GameRoom& room)
{
    std::vector<std::string> wrong;
    DanceRound& round = room.State<DanceRound>();
    const auto heads = PartsOf<UI_DancerHeadInfo>("ui_dance");
    for (const RoundDancer& dancer : round.m_dancers) {
        const auto head = std::ranges::find(heads, dancer.m_player->Id(), &UI_DancerHeadInfo::RoleID);
        if (head == heads.end())
            wrong.push_back(Format("no score of {0} on the screen", dancer.m_player->Name()));
        else if (const std::string shown = TextIn(**head, "lbl_Score"); shown != ToText(dancer.m_score))
            wrong.push_back(Format("{0} has {1}, the screen shows {2}", dancer.m_player->Name(), dancer.m_score, shown));
    }
    // In a round for couples somebody who has left may stay on the screen, if one of the two marks
    // is shown. In other rounds each head needs a dancer.
    const bool hasMark = Finger::Sees("ui_dance/leftExitTag") || Finger::Sees("ui_dance/rightExitTag");
    for (const UI_DancerHeadInfo* head : heads) {
        const auto isHead = [&](const RoundDancer& dancer) { return dancer.m_player->Id() == head->RoleID; };
        if (std::ranges::none_of(round.m_dancers, isHead) && !(IsForCouples(room, round) && hasMark))
            wrong.push_back(Format("{0}, who has left, is on the screen without a mark", TextIn(*head, "lbl_Name")));
    }
    if (!round.m_bossScores.empty() && !round.IsRace()) {
        const std::string shown = Finger::TextOf("ui_dance/m_bossScore");
        // The screen may run ahead of the least score, but not beyond the target: with 300 of
        // 1000, the numbers from 300 to 1000 pass.
        if (const i32 least = LeastScoreOfBoss(round);
            ParseOrZero<i32>(shown) < least || ParseOrZero<i32>(shown) > *round.m_target)
            wrong.push_back(Format("the boss has {0} of {1}, the screen shows {2}", least, *round.m_target, shown));
    }
    return wrong;
}

std::vector<std::string> WrongPoses(GameRoom& room, const std::vector<DancingResult>& results)
{
    std::vector<std::string> wrong;
    const DanceRound& round = room.State<DanceRound>();
    const Dance::ICoreGame& dance = *Ref(AppInterface::GetDanceModule().DanceLogic());
    const bool isTied = !IsForCouples(room, round) && std::ranges::count(results, 1, &DancingResult::m_nPlace) > 1; // One cheers.
    for (const RoundDancer& dancer : round.m_dancers)
        for (const Own<Dance::DancerController>& shown : dance.DancersCtrl()) {
            const auto state = shown->player ? shown->player->CurrentAnimState() : nullptr;
            const std::string clip = state ? ToLower(state->Name()) : "none";
            const auto own = std::ranges::find(results, dancer.m_player->Id(), &DancingResult::m_nRoleID);
            // A child's figure is not judged, nor a dancer without a result. This has to come
            // before HasWon, which needs one.
            if (shown->RoleId() != dancer.m_player->Id() || shown->IsBabyModel || own == results.end())
                continue;
            const bool cheers = clip.find("shengli") != clip.npos;
            // The first place is asked for as well, since in a star sign room HasWon does not look
            // at places.
            const bool wins = own->m_nPlace == 1 && HasWon(room, round, results, dancer);
            // When several share the first place, a winner who does not cheer is excused. A cheer
            // without a victory is reported even then.
            if (cheers != wins && !(wins && isTied))
                wrong.push_back(
                    Format("{0} has the place {1}, and plays {2}", dancer.m_player->Name(), int{own->m_nPlace}, clip));
        }
    return wrong;
}

std::vector<std::string> WrongResults(GameRoom& room, const std::vector<DancingResult>& results, const Player& me)
{
    std::vector<std::string> wrong;
    DanceRound& round = room.State<DanceRound>();
    const auto rows = PartsOf<UI_SettlementCellInfo>("ui_settlement");
    if (rows.size() != results.size())
        wrong.push_back(Format("the results have {0} rows for {1} dancers", rows.size(), results.size()));
    for (std::size_t index = 0; index < std::min(rows.size(), results.size()); ++index) {
        const std::string name = TextIn(*rows[index], "m_NameLbl"), score = TextIn(*rows[index], "m_ScoreLbl"),
                          place = TextIn(*rows[index], "m_labelRank");
        // Name, points and place must fit one and the same dancer, so points beside the wrong name
        // are found.
        const auto isRow = [&](const RoundDancer& dancer) {
            const auto own = std::ranges::find(results, dancer.m_player->Id(), &DancingResult::m_nRoleID);
            return own != results.end() && dancer.m_player->Name() == name && ToText(own->m_nMark) == score &&
                   ToText(int{own->m_nPlace}) == place;
        };
        if (std::ranges::none_of(round.m_dancers, isRow))
            wrong.push_back(Format("the results give {0} {1} points and the place {2}", name, score, place));
        if (index > 0 && place < TextIn(*rows[index - 1], "m_labelRank"))
            wrong.emplace_back("the results are not in order");
    }
    // Equal points are left alone. 500 points on place 2 and 400 on place 1 are reported.
    for (const DancingResult& one : results)
        for (const DancingResult& other : results)
            if (!IsForCouples(room, round) && one.m_nMark > other.m_nMark && one.m_nPlace > other.m_nPlace)
                wrong.push_back(Format("{0} points are placed behind {1}", one.m_nMark, other.m_nMark));

    const RoundDancer* mine = round.Find(me);
    const bool hasNoChildren = IsForCouples(room, round) || round.IsRace() || room.IsForIdols();
    const bool isChild = !hasNoChildren && ClientRoom::Singleton().GetSelfRoomData()->IsBabyView();
    // Here being equal is the mistake: a child danced and there is no picture, or none danced and
    // there is one.
    if (mine && isChild == PartsOf<Modules::UI::UI_BabyTexture>("ui_settlement").empty())
        wrong.emplace_back(
            isChild ? "the results do not show the child who danced" : "the results show a child who did not dance");
    if (Finger::Sees("ui_settlement/m_WinLoseSp") != (mine != nullptr))
        wrong.emplace_back(mine ? "the results do not say whether she has won" : "the results tell a spectator of a victory");
    else if (mine) {
        const std::string shown = Ref(Finger::Seek("ui_settlement/m_WinLoseSp"))->Need<UISprite>().m_spriteName;
        // IsVictory is asked and not HasWon, because idols fulfil or miss a notice together. Any
        // sprite other than "win" counts as a defeat.
        if ((shown == "win") != IsVictory(room, round, results, *mine))
            wrong.push_back("the results say: " + shown);
    }
    return wrong;
}

} // namespace World
