/*
 * Runs a duel with a witch in time with the music. Init lays out all exchanges and draws a move of
 * the witch for each. Update follows the music's clock, shows one exchange at a time and closes it
 * when the player has hit the beat or its time is up. CheckHitRoundLevel then plays the two moves
 * against each other, changes the health and broadcasts what the window has to show. The result
 * goes out when a fighter falls or the music ends.
 */
#include "client/pets/catching/witch/AuditionWitchController.h"

#include "client/config/SystemConfigTable.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/MusicData.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/settings/ClientSetting.h"
#include "engine/base/Random.h"

eChallengeWitchAttType AuditionWitchGroup::CompletedRow() const
{
    const auto complete = std::ranges::find_if(rows, &AuditionGroup::IsAllHit);
    // The position of the first completed row is itself the action, so the order of the rows must
    // match the values of eChallengeWitchAttType.
    return complete == rows.end() ? eChallengeWitchAttType::None : static_cast<eChallengeWitchAttType>(complete - rows.begin());
}

namespace Dance {

namespace {

constexpr u16 kExchangeBeats = 8;

/// The rows grow by an arrow each time, and the last three lengths come three times.
std::vector<MusicTool::ArrowRound> ExchangesOf(i32 difficulty)
{
    std::vector<MusicTool::ArrowRound> table;
    // Difficulty 2 gives rows of 2, 3 and 4 arrows once each, then of 5, 6 and 7 three times each,
    // which makes 12 exchanges. Values outside 1 to 3 count as the nearer end.
    const int first = std::clamp<i32>(difficulty, 1, 3);
    for (int step = 0; step < 6; ++step)
        table.insert(table.end(), step < 3 ? 1 : 3, {static_cast<u8>(first + step), kExchangeBeats});
    return table;
}

} // namespace

void AuditionWitchController::Init()
{
    // CreateGroupData places the exchanges from this time, so it must be known first.
    m_musicBeginTime = MusicTool::ArrowStart(m_musicData, ClientSetting::Singleton().BubbleOffsetTime());
    CreateGroupData();
    m_tuning = DuelRules::Read();
    // One move for each exchange, so that Update can index both lists with m_current.
    while (m_witchGroupList.size() < m_totalGroup.size())
        m_witchGroupList.push_back(m_tuning.DrawWitchMove());
    CurrentSelfHp = CurrentWitchHp = m_tuning.MaxHp;
    ShowHp();
}

void AuditionWitchController::CreateGroupData()
{
    const MusicTool::JudgeWindows windows = MusicTool::JudgeWindows::Make(Config_t_system_config::Singleton().AuJudgeRange());
    const float length = static_cast<float>(m_musicData.LastBeatTime - m_musicData.AuFirstBeatTime) / 1000;
    for (const MusicTool::PlacedRound& round : MusicTool::PlaceRounds(ExchangesOf(m_round.Difficulty()), m_oneBeatTime, length)) {
        const auto group = std::make_shared<AuditionWitchGroup>();
        // The rows of an exchange are equally long, and each has its own random arrows from the
        // directions 1 to 4, as the upper bound is left out.
        for (AuditionGroup& row : group->rows)
            while (row.arrowsList.size() < round.level)
                row.arrowsList.push_back({static_cast<AuditionArrowsDirection>(Random::Range(1, 5))});
        group->levelState = static_cast<AuditionLevelState>(round.level);
        group->beat = round.beat;
        group->groupIndex = TotalComboCount();
        group->rangeList = windows;
        // The arrows appear a beat before their round, but not before 0. If the music begins at 3,
        // with an offset of 4, beats of 0.5, a lead of 2 and a last window ending at beat 1, they
        // come at 6.5 and go at 6.5 + 2 + 0.5 = 9 seconds.
        group->displayTime = std::max(0.0f, m_musicBeginTime + round.offset - m_oneBeatTime);
        group->hideTime = group->displayTime + m_leadDisplayTime + windows.m_ranges.back().EndBeat * m_oneBeatTime;
        m_totalGroup.push_back(group);
    }
}

// Null before the lead-in and after the last exchange. The pointer is borrowed from the list,
// which Stop clears.
const AuditionWitchGroup* AuditionWitchController::CurrGroup() const
{
    return m_hasBegun && m_current < m_totalGroup.size() ? m_totalGroup[m_current].get() : nullptr;
}

void AuditionWitchController::Update()
{
    if (IsEnd)
        return;
    ReadClock();
    if (HasMusicEnded()) {
        IsEnd = true;
        Messenger::Broadcast(MessengerEventDef::AuditionHideUI);
        // When the music runs out, equal health is a win for the player.
        return SendResult(CurrentSelfHp >= CurrentWitchHp);
    }
    if (!m_hasBegun) {
        if (m_sourceTime < m_musicBeginTime - m_leadDisplayTime)
            return;
        m_hasBegun = true;
        ShowWitchNextSkill(0);
        Messenger::Broadcast(MessengerEventDef::AuditionDisplayUI, m_leadDisplayTime, m_musicBeginTime - m_leadDisplayTime);
    }
    if (!CurrGroup())
        return;
    // The copy keeps the exchange alive if a listener to the broadcasts below calls Stop, which
    // clears the list.
    const std::shared_ptr<AuditionWitchGroup> group = m_totalGroup[m_current];
    if (!group->isShow && m_sourceTime >= group->displayTime) {
        group->isShow = true;
        Messenger::Broadcast(MessengerEventDef::AuditionDisplayArrowsByWitch, *group, m_oneBeatTime);
    } else if (group->isShow && (group->isHitBeat || m_sourceTime >= group->hideTime)) {
        Messenger::Broadcast(MessengerEventDef::AuditionHideArrows);
        // The index moves on before the body of the call runs, so the
        // ShowWitchNextSkill(m_current) in there announces the following move.
        CheckHitRoundLevel(*group, m_witchGroupList[m_current++]);
    }
}

void AuditionWitchController::ShowWitchNextSkill(std::size_t exchange) const
{
    Messenger::Broadcast(MessengerEventDef::OnShowWitchNextSkillType,
        exchange < m_witchGroupList.size() ? m_witchGroupList[exchange].action : eChallengeWitchAttType::None);
}

void AuditionWitchController::ShowHp() const
{
    Messenger::Broadcast(MessengerEventDef::ChallengeWitchRefreshSelfHp, CurrentSelfHp, m_tuning.MaxHp);
    Messenger::Broadcast(MessengerEventDef::ChallengeWitchRefreshWitchHp, CurrentWitchHp, m_tuning.MaxHp);
}

/// The player acts first, so a player who falls together with the witch has won.
void AuditionWitchController::CheckHitRoundLevel(AuditionWitchGroup& group, DuelMove witch)
{
    CountJudgement(group.judgeLevel);
    if (group.judgeLevel == eNoteJudgeLevel::Miss) {
        // A miss cancels the player's action even if a row was completed, so his turn below does
        // nothing.
        group.attackType = eChallengeWitchAttType::None;
        Messenger::Broadcast(MessengerEventDef::AuditionHitMiss);
    }
    Messenger::Broadcast(MessengerEventDef::AuditionShowJudgeLevel, group.judgeLevel, m_perfectComboNum);
    // Counts the witch's perfects in a row and falls to 0 after any other level. The number goes
    // into a copy of her move, so the drawn list stays as it was.
    m_witchPerfectNum = witch.level == eNoteJudgeLevel::Perfect ? m_witchPerfectNum + 1 : 0;
    witch.perfects = m_witchPerfectNum;
    const DuelMove self{group.attackType, group.judgeLevel, m_perfectComboNum};

    struct Side {
        i32& m_hp;
        i32 m_change = 0; // It is shown over the fighter.
        bool m_isCritical = false;
    } player{CurrentSelfHp}, rival{CurrentWitchHp};
    const auto act = [&](const DuelMove& move, const DuelMove& other, Side& actor, Side& target) {
        if (move.action == eChallengeWitchAttType::Remedy) {
            const i32 heal = m_tuning.Heal(move);
            actor.m_hp = std::min(m_tuning.MaxHp, actor.m_hp + heal);
            // The full heal is shown even if the health is capped: at 90 of 100, a heal of 20
            // leaves 100 and shows 20.
            actor.m_change = heal;
            // A fighter shows only the last change. If the player lands a critical hit and the
            // witch then heals, her health takes both, but the heal is shown, and it must not be
            // marked as critical.
            actor.m_isCritical = false;
        } else if (move.action == eChallengeWitchAttType::Attack) {
            const DuelRules::Hit hit = m_tuning.Attack(move, other);
            target.m_hp = std::max(0, target.m_hp - hit.m_damage);
            target.m_change = -hit.m_damage;
            target.m_isCritical = hit.m_isCritical;
        }
    };
    act(self, witch, player, rival);
    // Read between the two turns: a witch at 20 who takes 25 stands at 0, and a Remedy of hers
    // right afterwards raises her health without undoing the win.
    const bool isWon = CurrentWitchHp == 0;
    act(witch, self, rival, player);

    ShowHp();
    ShowWitchNextSkill(m_current);
    Messenger::Broadcast(MessengerEventDef::OnShowSelfChangeHp, player.m_change, player.m_isCritical);
    Messenger::Broadcast(MessengerEventDef::OnShowWitchChangeHp, rival.m_change, rival.m_isCritical);
    Messenger::Broadcast(MessengerEventDef::OnShowChallengeWitchAttackType, self.action, witch.action);
    if (isWon || CurrentSelfHp == 0)
        SendResult(isWon);
}

void AuditionWitchController::SendResult(bool isWin)
{
    // Only the first call broadcasts, so a duel decided by a blow gets no second result when the
    // music ends.
    if (!std::exchange(m_isSendResult, true))
        Messenger::Broadcast(MessengerEventDef::OnChallengeWitchResult, isWin);
}

void AuditionWitchController::Stop()
{
    Messenger::Broadcast(MessengerEventDef::AuditionHideUI); // The window lets go of its group.
    m_totalGroup.clear();
    ArrowsController::Stop();
}

} // namespace Dance
